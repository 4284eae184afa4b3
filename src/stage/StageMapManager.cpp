#include "stage/StageMapManager.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Numbers.h"
#include "engine/Particles.h"
#include "engine/Screen.h"
#include "engine/Sprite.h"
#include "engine/ScrollView.h"
#include "engine/Texture.h"
#include "engine/Tween.h"
#include "room/CatManager.h"
#include "room/NameInputWindow.h"
#include "stage/ReadyWindow.h"
#include "stage/StageIcon.h"
#include "stage/StageIconPack.h"
#include "stage/StageSelectManager.h"
#include "stage/WorldManager.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

COMPONENT(StageMapManager)

namespace {
constexpr float kPage = StageMapData::PageHeight;
constexpr float kFoot = 130;                     // of the ground below the first page that may be seen
constexpr float kCloudHeight = 340, kCloudOverlap = 55;
constexpr int kPacks = 3;                        // as many pages as the tallest window can show at once
constexpr int kFingerStages = 2;                 // up to so many cleared stages a finger shows the way
constexpr float kCatSpeed = 150;

float PageY(int page) { return float(page) * kPage; }
}

void StageMapManager::SetNextStageMotion() { WorldManager::Marks().autoNextStageOpen = true; }

int StageMapManager::Land(int page) {
    constexpr int feast = 3;                               // an event is celebrated from there on: under the cherry trees, in two lands
    const int first = WorldManager::worldMode() == WorldManager::Mode::Event1 ? feast : 0;
    return (first + page) % int(StageMapData::Get().pages.size()) + 1;
}
std::string StageMapManager::GroundPicture(int land) {
    using Mode = WorldManager::Mode;
    const char* name = WorldManager::worldMode() == Mode::Difficult ? "bg_d_" : WorldManager::worldMode() == Mode::Event1 ? "bg_e_" : "map_";
    return "Sprite/Map/" + (name + NumberText(land));
}
int StageMapManager::LastPage(int cleared, int stages) {
    return std::max(std::min(cleared / NormalStageNum + 1, (stages - 1) / NormalStageNum), 0);
}
Vec2 StageMapManager::PlaceOf(int stage) {
    const int page = (stage - 1) / NormalStageNum;
    return PageOf(page).stages[std::size_t((stage - 1) % NormalStageNum)] + Vec2(0, PageY(page));
}

int StageMapManager::CurrentStage() const {
    const int newest = std::max(ReadyWindow::GetNewStage(), 1), looked = WorldManager::GetStageNumber();
    return WorldManager::Marks().autoNextStageOpen || looked < 1 || looked > newest ? newest : looked;
}

void StageMapManager::OnStart() {
    const int stage = CurrentStage();
    WorldManager::SetStageNumber(stage);
    limitStageNo = LastPage(WorldManager::GetStageStarsCount(), WorldManager::GetStageTotal());
    underSprite->picture(FindPicture(GroundPicture(0)));
    // The last stage of all stands free below the clouds, and the land behind it begins there.
    constexpr float free = 130;
    const int stages = std::max(WorldManager::GetStageTotal(), 1);
    const bool end = limitStageNo == (stages - 1) / NormalStageNum;
    lastGround = limitStageNo + end;
    const float edge = end ? PlaceOf(stages).y + free : PageY(limitStageNo) + kPage / 2 - kCloudOverlap;
    cloudSprite->localPosition({0, edge + kCloudHeight / 2, 0});
    for (int i = 0; i < kPacks; i++) {
        packs.push_back(Link<StageIconPack>(pack->object().Copy().GetComponent<StageIconPack>()));
    }
    pack->object().active(false);
    using Mode = WorldManager::Mode;
    const char* light = WorldManager::worldMode() == Mode::Normal ? "" : WorldManager::worldMode() == Mode::Difficult ? "_2" : "_3";
    for (const auto& cloud : clouds) {
        cloudPlaces.push_back(cloud->localPosition().y);
        cloud->GetComponent<Sprite>()->picture(FindPicture("map/object_" + cloud->name + light));
    }
    FitCamera();
    LookAt(stage);
    ShowPages();
    InitCatIcon(stage);
    ShowFinger();
    if (std::exchange(WorldManager::Marks().autoNextStageOpen, false)) {
        StartRoutine(NextStageMotion(stage));
    }
}

void StageMapManager::OnStep() {
    FitCamera();
    ShowPages();
    const float way = camera->object().localPosition().y - cloudSprite->localPosition().y;
    for (std::size_t i = 0; i < clouds.size(); i++) {
        const Vec3 place = clouds[i]->localPosition();
        clouds[i]->localPosition({place.x, cloudPlaces[i] + way / 2, place.z});
    }
}

// The pages are as wide as the screen; a wider window shows them larger. A slimmer one shows more above and below.
void StageMapManager::FitCamera() {
    const Rect window = Screen::visible();
    const float larger = std::max(window.width / kScreenWidth, 1.0f);
    camera->size = kScreenHeight / 2 / larger;
    halfView = window.height / 2 / larger;
    const float more = halfView - camera->size;
    const float low = -kPage / 2 - kFoot + more, high = cloudSprite->localPosition().y + kCloudHeight / 2 - more;
    bounds->center = {0, (low + high) / 2, 0};
    bounds->size = {kScreenWidth, high - low, 0};
}

// At the stage, or so near to it that players find each older one: none lies under a sign.
void StageMapManager::LookAt(int stage) {
    constexpr float step = 5, farthest = 200;
    const float way = bounds->size.y / 2 - camera->size;
    const auto look = [&](float aside) {
        camera->object().localPosition({0, std::clamp(PlaceOf(stage).y + aside, bounds->center.y - way, bounds->center.y + way), 0});
    };
    for (float aside = 0; aside <= farthest; aside += step) {
        for (const float one : {-aside, aside}) {
            look(one);
            if (!SignsHideStages()) {
                return;
            }
        }
    }
    look(0);
}

bool StageMapManager::SignsHideStages() const {
    constexpr float cushion = 24;                // from its middle, with most of its ears and stars
    const float larger = kScreenHeight / 2 / camera->size;
    const Vec2 foot = Picking::ToScreen(object());
    return std::ranges::any_of(signs, [&](const Link<Sprite>& sign) {
        const Vec2 at = Picking::ToScreen(sign->object()), size = Vec2(sign->width(), sign->height()) / 2.0f + cushion * larger;
        for (int stage = ReadyWindow::GetNewStage(); stage > 0; stage--) {
            const Vec2 away = glm::abs(foot + PlaceOf(stage) * larger - at);
            if (away.x < size.x && away.y < size.y) {
                return true;
            }
        }
        return false;
    });
}

void StageMapManager::ShowPages() {
    const float at = camera->object().localPosition().y;
    const int first = std::max(int(std::floor((at - halfView) / kPage + 0.5f)), 0);
    const int last = std::min(int(std::floor((at + halfView) / kPage + 0.5f)), lastGround);
    for (int i = 0; i < kPacks; i++) {
        StageIconPack& one = *packs[std::size_t(i)];
        const int page = first + ((i - first) % kPacks + kPacks) % kPacks;       // the only one in sight that is this pack's
        if (page > last) {
            one.object().active(false);
        } else if (one.page != page || !one.object().active()) {
            one.Show(page);
        }
    }
    const int next = at > PageY(first) + kPage / 2 ? last + 1 : first - 1;
    if (next != ahead && next >= 0 && next <= lastGround) {
        ahead = next;
        DecodeEarly({GroundPicture(Land(next))});
    }
}

StageIcon* StageMapManager::Icon(int stage) const {
    for (const auto& one : packs) {
        if (StageIcon* icon = one->Icon(stage)) {
            return icon;
        }
    }
    return nullptr;
}

void StageMapManager::ShowProgress() {
    for (const auto& one : packs) {
        if (one->page >= 0) {
            one->SetStageIndex();
        }
    }
}

// ------------------------------------------------------------------------------------------------------------- the cat

namespace {
// Of the places round a stage the one that is farthest from all that stands there.
Vec2 FreeGround(Vec2 at, const std::vector<Vec2>& things, float away, float edge) {
    constexpr int tries = 16;
    Vec2 best = at;
    float most = -1;
    for (int i = 0; i < tries; i++) {
        const float angle = float(i) * 2 * std::numbers::pi_v<float> / tries;
        const Vec2 place = at + away * Vec2(std::cos(angle), std::sin(angle));
        float nearest = std::numeric_limits<float>::max();
        for (const Vec2& thing : things) {
            nearest = std::min(nearest, glm::length(place - thing));
        }
        if (nearest > most && std::abs(place.x) < edge) {
            most = nearest;
            best = place;
        }
    }
    return best;
}
}

// The cat, and the mascot at its own side: neither hides a number, nor who waits there.
Vec3 StageMapManager::BesideStage(int stage) {
    constexpr float height = 34;
    const Vec2 at = PlaceOf(stage);
    std::vector<Vec2> things;
    if (const StageIcon* icon = Icon(stage); icon && (icon->catNo > 0 || icon->treasureFlag)) {
        things.push_back(at + Vec2(0, 66));      // a cat or a present looks over its edge
    }
    const bool gates = WorldManager::worldMode() == WorldManager::Mode::Normal;
    for (int other = std::max(stage - 6, 1); other <= stage + 6; other++) {
        if (other != stage) {
            things.push_back(PlaceOf(other));
        }
        if (gates && StageIcon::HasGate(other)) {
            for (const float x : {-45.0f, 0.0f, 45.0f}) {
                things.push_back(PlaceOf(other) + Vec2(x, 80));        // its guard sleeps all along the top
            }
        }
    }
    const int page = (stage - 1) / NormalStageNum;
    for (const StageMapData::Scenery& thing : PageOf(page).scenery) {
        things.push_back(thing.at + Vec2(0, PageY(page)));
    }
    Vec2 cat = FreeGround(at, things, 84, 190);
    things.push_back(cat);
    mascotPlace = FreeGround(at, things, 72, 216) - Vec2(0, height);
    cat.y -= height;                             // its feet
    return {cat, cat.y * StageMapData::Nearness};
}

void StageMapManager::InitCatIcon(int stage) {
    catIcon->object().active(!WorldManager::GetStageStars(WorldManager::Mode::Normal)->empty());
    if (!catIcon->object().active()) {
        return;
    }
    catIcon->ChangeCatCage();
    const int from = WorldManager::Marks().autoNextStageOpen ? std::max(stage - 1, 1) : stage;
    catIcon->object().localPosition(BesideStage(from));
    catIcon->SetDirection(PlaceOf(from).x - catIcon->object().localPosition().x);
}

void StageMapManager::MoveCatIconPoint(int stage) {
    SceneObject& cat = catIcon->object();
    const Vec3 goal = BesideStage(stage), way = goal - cat.localPosition();
    const float length = glm::length(Vec2(way));
    if (!cat.active() || length < 1) {
        return;
    }
    catIcon->SetDirection(way.x);
    catIcon->ChangeMotion(CatManager::MotionType::Walk);
    Tween::MoveTo(cat, goal, {.duration = std::min(length / kCatSpeed, 2.0f), .curve = Curve::InOutQuad, .then = {this, [this, stage] {
        catIcon->SetDirection(PlaceOf(stage).x - catIcon->object().localPosition().x);
        catIcon->ChangeMotion(CatManager::MotionType::None);
    }}});
}

void StageMapManager::ShowFinger() {
    const int cleared = WorldManager::GetStageStarsCount();
    const bool nameless = !NameInputWindow::AlreadyNameInputFlag();                // one hand is enough
    Show(homeFinger, nameless);
    finger->active(cleared <= kFingerStages && !WorldManager::Marks().autoNextStageOpen && !nameless);
    const Vec2 at = PlaceOf(cleared + 1);
    finger->localPosition({at.x + 46, at.y - 34, 0});
}

// --------------------------------------------------------------------------------------------------- the next stage opens

Routine StageMapManager::NextStageMotion(int stage) {
    const Link<StageIcon> won = Link<StageIcon>::From(Icon(stage - 1)), next = Link<StageIcon>::From(Icon(stage));
    const bool opens = next && next->unlockFlag && !next->clearFlag;
    if (opens) {
        next->ShowClosed();
    }
    if (won) {
        co_await won->StarsFall();
    }
    if (opens) {
        MoveCatIconPoint(stage);
        if (!next->gateFlag) {
            stageParticle->object().localPosition({PlaceOf(stage), -1000});
            stageParticle->Play();
            co_await next->Open();
        }
    }
    ShowProgress();
    ShowFinger();
    stageSelectManager->SetNextStageReadyWindow();
}
