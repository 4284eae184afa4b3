#include "engine/Particles.h"

#include "engine/Canvas.h"
#include "engine/Random.h"
#include "engine/Shape.h"
#include "engine/Time.h"

#include <cmath>

COMPONENT(Particles)

namespace {
constexpr float kDegree = 3.14159265f / 180;
std::vector<Link<Particles>> running;

float Chance(Vec2 range) { return Random::Look(range.x, range.y); }
}

void Particles::OnEnable() {
    if (playOnShow) {
        Play();
    }
}
void Particles::OnDisable() { Clear(); }

void Particles::Play() {
    if (!activeAndEnabled()) {
        return;
    }
    if (!playing) {
        playing = true;
        running.emplace_back(this);
        ComeIntoView();
    }
    coming = true;
    playedFor = owed = 0;
    if (delay <= 0) {
        Burst();
    }
}
void Particles::material(Material value) {
    look = std::move(value);
    queue(look.queue);
}
void Particles::Stop() { coming = false; }
void Particles::Clear() {
    coming = playing = false;
    flying.clear();
    LeaveView();
    std::erase(running, this);
}

void Particles::PlayBelow(const SceneObject& object) {
    for (const auto& particles : object.GetComponentsBelow<Particles>()) {
        particles->Play();
    }
}

void Particles::Burst() {
    for (int i = 0; i < burst; i++) {
        Begin();
    }
}
void Particles::Begin() {
    Particle one;
    one.at = {Chance({-0.5f, 0.5f}) * area.x, Chance({-0.5f, 0.5f}) * area.y};
    float angle = outwards ? std::atan2(one.at.y, one.at.x) : Chance(direction) * kDegree;
    one.speed = Vec2(std::cos(angle), std::sin(angle)) * Chance(speed);
    one.life = std::max(Chance(lifetime), 0.001f);
    one.size = Chance(size);
    one.turn = Chance(turn);
    one.spin = Chance(spin);
    one.color = colors.empty() ? Color() : colors[std::size_t(Chance({0, float(colors.size()) - 0.01f}))];
    if (!local) {
        const Placement& world = object().world();
        auto turned = [&](Vec2 way) { return Vec2(world.x) * way.x + Vec2(world.y) * way.y; };
        one.at = turned(one.at) + Vec2(world.origin);
        one.speed = turned(one.speed);
        one.size *= std::abs(object().worldScale().x);
    }
    flying.push_back(one);
}

void Particles::Step(float seconds) {
    float before = playedFor - delay;
    playedFor += seconds;
    float now = playedFor - delay;
    if (coming && now >= 0) {
        if (before < 0 && delay > 0) {
            Burst();
        }
        for (owed += rate * seconds; owed >= 1; owed--) {
            Begin();
        }
        if (now >= duration) {
            if (loop) {
                playedFor = delay;
                Burst();
            } else {
                coming = false;
            }
        }
    }
    float fall = gravity * seconds * (local ? 1 : std::abs(object().worldScale().y));
    float kept = std::pow(1 - std::min(drag, 1.0f), seconds);
    std::size_t alive = 0;
    for (Particle& one : flying) {
        one.age += seconds;
        if (one.age < one.life) {
            one.speed.y -= fall;
            one.speed *= kept;
            one.at += one.speed * seconds;
            one.turn += one.spin * seconds;
            flying[alive++] = one;
        }
    }
    flying.resize(alive);
    if (!coming && flying.empty()) {
        playing = false;
        LeaveView();
    }
}

void Particles::Run() {
    for (std::size_t i = 0; i < running.size(); i++) {
        if (running[i]) {
            running[i]->Step(Time::delta());
        }
    }
    std::erase_if(running, [](const auto& particles) { return !particles || !particles->playing; });
}

void Particles::Draw(View& view) {
    const PictureRef& picture = look.picture;
    if (!picture || !picture->texture || flying.empty()) {
        return;
    }
    Placement world = local ? object().world() : Placement();
    std::vector<Quad> quads;
    Shape::Simple(*picture, {-0.5f, -0.5f, 1, 1}, false, quads);
    Vec2 proportion = picture->size / std::max(picture->size.x, picture->size.y);
    const View::Axes axes = view.On(world);
    for (const Particle& one : flying) {
        float age = one.age / one.life;
        float side = one.size * (sizeOverLife.keys().empty() ? 1 : sizeOverLife.At(age));
        Color color = one.color * look.color;
        color.a = std::min(color.a * (alphaOverLife.keys().empty() ? 1 : alphaOverLife.At(age)), 1.0f) * view.alpha;
        if (side <= 0 || color.a <= 0) {
            continue;
        }
        const std::uint32_t rgba = Packed(color);
        float sine = std::sin(one.turn * kDegree), cosine = std::cos(one.turn * kDegree);
        view.canvas.Add(picture->texture.get(), look.blend, [&](Vertex* to) {
            for (std::size_t i = 0; i < 4; i++) {
                Vec2 at = quads[0][i].at * proportion * side;
                Vec2 turned(at.x * cosine - at.y * sine, at.x * sine + at.y * cosine);
                to[i] = {axes.At(one.at + turned), rgba, quads[0][i].uv};
            }
        });
    }
}
