#include "stage/Heart.h"

#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Panel.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "shop/BuyDiamondButton.h"

COMPONENT(Heart)

namespace {
constexpr int kBeforeWindows = 150;
constexpr float kParticlesZ = -500;

Sprite& CopyOf(Sprite& base, const std::string& name) {
    SceneObject& copy = base.object().Copy();
    copy.name = name;
    copy.active(true);
    return *copy.GetComponent<Sprite>();
}
void PlayAt(const Link<Particles>& particles, SceneObject& place, SceneObject* parent) {
    if (particles) {
        const Vec3 at = place.position();
        particles->object().parent(parent);
        particles->object().position({at.x, at.y, kParticlesZ});
        particles->Play();
    }
}
}

std::string Heart::ShownNumber(int keptBack) {
    return NumberText(std::max(SaveData::instance->data.chancePoint - HeartAnimeNum - keptBack, 0));
}
std::string Heart::MinutesText(float seconds) { return NumberText(int(seconds) / 60, 2) + ":" + NumberText(int(seconds) % 60, 2); }
std::string Heart::RestTime() { return MinutesText(SaveData::instance->data.addChanceTimer); }
std::string Heart::TimeText() {
    const SaveData::Data& data = SaveData::instance->data;
    if (data.stageFreeTimer > 0) {
        return MinutesText(data.stageFreeTimer);
    }
    return data.chancePoint >= SaveData::chanceMax + data.addChance ? "FULL" : RestTime();
}

void Heart::BuyHeartAnimeFlag(bool bought) {
    const std::string& scene = World::activeScene();
    buyHeartAnimeFlag = bought && (buyHeartAnimeFlag || scene == "Cage" || scene == "StageSelect000");
}

void Heart::OnStart() {
    for (int i = 1; i <= slots; i++) {
        if (heartFrame) {
            CopyOf(*heartFrame, "heart_frame_" + std::to_string(i));
        }
        heartList.push_back(CopyOf(*heartBase, "heart_" + std::to_string(i)));
    }
    heartBase->object().active(false);
    Show(heartFrame, false);
    for (const auto& heart : buyHeartList) {
        heart->object().active(false);
    }
}

void Heart::OnStep() {
    if (!SaveData::instance) {
        return;
    }
    const bool freePlay = free || SaveData::instance->data.stageFreeTimer > 0;
    const int shown = std::max(SaveData::instance->data.chancePoint, int(freePlay));
    for (int i = 0; i < int(heartList.size()); i++) {
        const Link<Sprite>& heart = heartList[std::size_t(i)];
        heart->object().active(i < shown);
        if (heartFree && i < shown) {
            const Vec3 place = heartFree->object().localPosition();
            heartFree->object().localPosition({heart->object().localPosition().x, place.y, place.z});
        }
    }
    Show(heartFree, freePlay);
    if (std::exchange(buyHeartAnimeFlag, false)) {
        BuyHeartAnime();
    }
}

// ------------------------------------------------------------------------------------------------------ the last one flies

void Heart::PlayAnimation(Link<SceneObject> targetObject, const std::string& targetFunc, Link<SceneObject> fallTarget,
                          bool freeNow) {
    landed = {std::move(targetObject), targetFunc};
    Show(animeFilter, true);
    const int last = std::clamp(SaveData::instance->data.chancePoint, 1, int(heartList.size()));
    Sprite& leaving = *heartList[std::size_t(last - 1)];
    Sprite& copy = CopyOf(leaving, leaving.object().name + "_copy");
    moveHeart = copy;
    if (freeNow || SaveData::instance->data.stageFreeTimer > 0) {
        copy.picture(FindPicture("normal/life_0"));
    } else {
        leaving.alpha(0);
    }
    PlayAt(heartLoopParticle, copy.object(), &copy.object());
    copy.object().AddComponent<Panel>().depth(kBeforeWindows);         // the button stands in one
    const Vec3 target = fallTarget->position();
    Tween::MoveTo(copy.object(), {target.x, target.y},
                  {.duration = 1.25f, .curve = Curve::InOutCubic, .world = true, .then = {this, &Heart::PlayParticle}});
    Tween::ScaleTo(copy.object(), copy.object().localScale() * 3.0f, {.duration = 1.25f, .curve = Curve::InCubic});
}

void Heart::PlayParticle() {
    PlayAt(heartParticle, moveHeart->object(), moveHeart->object().parent());
    SoundManager::PlaySE("HeartSound");
    Tween::TurnTo(moveHeart->object(), 720, {.duration = 0.3f, .then = {this, [this] { landed.Run(); }}});
    Tween::ScaleTo(moveHeart->object(), 0, {.duration = 1.5f});
}

// ------------------------------------------------------------------------------------------------- bought ones drop in

void Heart::BuyHeartAnime() {
    const int bought = BuyDiamondButton::itemList[std::size_t(BuyDiamondButton::ItemType::LifeUp)].addNum;
    HeartAnimeNum = std::min(bought, int(buyHeartList.size()));        // each picture that lands counts one
    const Vec3 slot = heartBase->object().localPosition();
    for (int i = 0; i < HeartAnimeNum; i++) {
        SceneObject& heart = buyHeartList[std::size_t(i)]->object();
        heart.active(true);
        heart.localPosition({heart.localPosition().x, slot.y - float(heartBase->height() * (i + 1)), slot.z});
        Tween::MoveTo(heart, Axes::Y(0), {.duration = 0.5f, .curve = Curve::InCirc, .delay = 0.2f * float(i),
                                          .then = {this, &Heart::PlaySound}});
    }
}

void Heart::PlaySound() {
    SoundManager::PlaySE("HeartSound");
    if (buyHeartParticle) {
        buyHeartParticle->Clear();
        buyHeartParticle->Play();
    }
    HeartAnimeNum = std::max(HeartAnimeNum - 1, 0);
}
