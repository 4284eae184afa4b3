/*
 * Draws one stage's place on the map and answers taps on it. Init gathers the state in a fixed
 * order, stars and lock first, then cat or present, then the gate; ShowLook reads all of it and
 * turns it into pictures, so it comes last. ShowClosed and Open call ShowLook again to play the
 * opening of a stage, and StarsFall lets its stars drop in. LoadStage asks for the ready window,
 * and SetStageData makes this stage the current one.
 */
#include "stage/StageIcon.h"

#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "engine/TweenComponents.h"
#include "event/EventRecords.h"
#include "shop/BuyDiamondWindow.h"
#include "stage/Event1StageData.h"
#include "stage/StageGate.h"
#include "stage/StageMapData.h"
#include "stage/StageMapManager.h"
#include "stage/StageSelectManager.h"
#include "stage/WorldManager.h"

#include <cmath>

COMPONENT(StageIcon)

namespace {
struct Look {
    const char* picture;                         // none: the cushion of its land
    int width, height;
    float letters;
    Color edge;
};
const Look kClosed{"map/stage_closed", 53, 58, 0, {}}, kSecret{"map/stage_secret", 74, 81, 0, {}},
    kHere{"map/stage_here", 94, 100, 32, {0.69f, 0.27f, 0.23f, 1}}, kCleared{nullptr, 64, 70, 21, {0.29f, 0.2f, 0.15f, 1}};
}

bool StageIcon::HasGate(int stage) {
    constexpr int first = SaveData::playLockStageStart, second = SaveData::playLockStageSecond;
    // One single gate, then a regular series: if second were 50 and the span 20, gates would stand
    // at 50, 70, 90 and so on.
    return stage == first || (stage >= second && (stage - second) % SaveData::playLockStageSpan == 0);
}

void StageIcon::Init(int stage, int image) {
    // InitGate takes the depth of an open gate from this, and ShowLook the cat's side, so it is
    // set before both.
    next = StageMapManager::PlaceOf(stage + 1) - StageMapManager::PlaceOf(stage);
    stageIndex = stage;
    imageIndex = image;
    object().active(stage <= WorldManager::GetStageTotal());
    object().name = NumberText(stage, 3);
    if (object().active()) {
        InitLock();
        InitCat();
        InitGate();
        ShowLook();
    }
}

void StageIcon::InitLock() {
    const std::vector<int>& all = *WorldManager::GetStageStars();
    // Outside the list a stage counts as unwon, so stage 1 can ask about stage 0. With stars {3,
    // 1}, stage 2 is cleared, 3 is open and 4 is closed.
    const auto won = [&](int stage) { return stage >= 1 && stage <= int(all.size()) ? all[std::size_t(stage - 1)] : 0; };
    starTotal = won(stageIndex);
    clearFlag = starTotal > 0;
    unlockFlag = stageIndex == 1 || won(stageIndex - 1) > 0;
}

// The cat of a stage of the main world or the star world; on an event's map a present, which may be a cat, too.
void StageIcon::InitCat() {
    catNo = 0;
    treasureFlag = false;
    if (WorldManager::worldMode() == WorldManager::Mode::Event1) {
        InitTreasure();
        return;
    }
    const bool difficult = WorldManager::worldMode() == WorldManager::Mode::Difficult;
    // Both worlds share one table of cats; the star world's stages stand DifficultCats further on.
    // The first match wins, and catNo 0 means none.
    const int row = stageIndex + (difficult ? WorldManager::DifficultCats : 0);
    for (const Mst_Cat& one : SaveData::instance->mst_catList) {
        if (catNo == 0 && one.stage_no == row) {
            catNo = one.image_id;
        }
    }
    openFlag = catNo > 0 && SaveData::instance->CheckHaveCat(catNo);
}

void StageIcon::InitTreasure() {
    const EventRewardDto* present = Event1StageData::Treasure(stageIndex);
    treasureFlag = present != nullptr;
    if (!present) {
        return;
    }
    treasureCategory = RewardCategory(present->presentCatId);
    treasureId = present->presentId;
    treasureNum = present->presentVolume;
    // A cat as a present fills the same two fields as InitCat, so ShowLook can draw her like a
    // stage's own cat. openFlag is read only where catNo is above 0.
    if (treasureCategory == RewardCategory::Cat) {
        catNo = treasureId;
        openFlag = SaveData::instance->CheckHaveCat(catNo);
    }
}

void StageIcon::InitGate() {
    const SaveData& save = *SaveData::instance;
    const bool stands = WorldManager::worldMode() == WorldManager::Mode::Normal && HasGate(stageIndex);
    gateFlag = stands && StageGate::IsLocked(stageIndex);
    gate->object().active(stands);
    gate->spriteName(gateFlag ? "gate_shut" : "gate_open");
    const Vec3 place = gate->object().localPosition();
    gate->object().localPosition({place.x, place.y, gateFlag ? 0 : std::max(next.y, 0.0f) * StageMapData::Nearness + 0.1f});       // behind the stage to which it led
    // IsLocked holds for the gates further on as well, so their gateFlag is set too; the note
    // belongs to the one that opens next.
    gateNote->active(gateFlag && stageIndex == save.data.playLockStage);
    gateStars->text(NumberText(save.CalcPlayLockStageStarNum()) + "/" + NumberText(save.CalcNeedPlayLockStageStarNum()));
}

void StageIcon::ShowLook() {
    const bool here = unlockFlag && !clearFlag, secret = catNo > 0 && !openFlag && !unlockFlag;
    // Cleared wins over open, open over secret, secret over closed. Secret is a stage not yet open
    // whose cat the player doesn't have.
    const Look& look = clearFlag ? kCleared : here ? kHere : secret ? kSecret : kClosed;
    sprite->picture(FindPicture(look.picture ? look.picture : "normal/frame_6_" + NumberText(imageIndex)));
    sprite->width(look.width);
    sprite->height(look.height);
    sprite->object().active(!gateFlag);
    // Open calls this with the cushion turned and partly shrunk, so angle and scale start afresh.
    sprite->object().localEulerAngles({0, 0, 0});
    sprite->object().localScale({1, 1, 1});
    number->object().active(look.letters > 0);
    number->text(NumberText(stageIndex));
    number->size(look.letters);
    number->edgeColor = look.edge;
    glow->object().active(here && !gateFlag);
    breath->enabled(here && !gateFlag);
    touch->enabled(unlockFlag);

    // Her face looks over the edge; as a shadow, until she lives with the player.
    cat->object().active(catNo > 0 && !secret);
    if (cat->object().active()) {
        cat->picture(FindPicture("backgroundAtlas/peek_" + NumberText(catNo)));
        cat->color(openFlag ? Color(1, 1, 1) : Color(0.29f, 0.2f, 0.15f));
        cat->width(40);
        cat->height(32);
    } else if (treasureFlag && !clearFlag) {
        // A cat present of a secret stage comes here too, as her face was switched off above. The
        // present shows until the stage is cleared.
        cat->object().active(true);
        BuyDiamondWindow::SetSpriteName(*cat, treasureCategory, treasureId);
        cat->color({1, 1, 1});
        cat->FitInto(38);
    }
    const float top = float(look.height) / 2;
    const bool above = std::abs(next.x) < 50 && next.y > 0 && next.y < 100;     // there the next number stands: she looks round the corner
    // With the next stage at (30, 80) and the look kHere, 94 by 100, she moves to x = -48.88, away
    // from the next one, and y = 38, and is tilted by 50 degrees. A present that is no cat stays
    // upright.
    cat->object().localPosition(above ? Vec3(std::copysign(float(look.width) * 0.52f, -next.x), top - 12, 0) : Vec3(0, top + 3, 0));
    cat->object().localEulerAngles({0, 0, above && catNo > 0 ? std::copysign(50.0f, next.x) : 0});
    for (std::size_t i = 0; i < stars.size(); i++) {
        stars[i]->object().active(clearFlag);
        stars[i]->spriteName(int(i) < starTotal ? "star_1" : "star_2");
    }
}

std::string StageIcon::GetDescriptionText() const {
    if (treasureFlag) {
        return LocalizationCustom::Get("396");
    }
    const Mst_Cat* waits = SaveData::instance->GetMstCat(catNo);
    return waits ? LocalizationCustom::Get(waits->description) : "";
}

// --------------------------------------------------------------------------------------------------------------- taps

void StageIcon::LoadStage() {
    // The exchange stands last, so ReadyActive is raised only for an open stage with a manager
    // there. A second tap finds it raised and does nothing.
    if (unlockFlag && StageMapManager::stageSelectManager && !std::exchange(StageSelectManager::ReadyActive, true)) {
        StageMapManager::stageSelectManager->OpenReadyWindow(Link<StageIcon>(this));
    }
}
void StageIcon::SetStageData() {
    WorldManager::SetStageNumber(stageIndex);
    object().GetComponentAbove<StageMapManager>()->MoveCatIconPoint(stageIndex);
}

// ------------------------------------------------------------------------------------------------- before the player's eyes

void StageIcon::ShowClosed() {
    // unlockFlag is lowered for the drawing alone. Touch was switched off by that drawing and
    // stays off until ShowLook runs again.
    const bool open = std::exchange(unlockFlag, false);
    ShowLook();
    unlockFlag = open;
}

Routine StageIcon::Open() {
    SceneObject& cushion = sprite->object();
    Tween::ScaleTo(cushion, 0, {.duration = 1.5f, .delay = 0.5f});
    co_await Tween::TurnTo(cushion, 720, {.duration = 1, .delay = 0.5f});
    SoundManager::PlaySE("StageOpen");
    // The turn ends at 1.5 s, the shrinking only at 2 s; left running, it would work against
    // ScaleFrom below.
    Tween::Stop(cushion);
    ShowLook();
    // ShowLook may just have switched this on; it rests until the cushion has bounced in.
    breath->enabled(false);
    co_await Tween::ScaleFrom(cushion, 0, {.duration = 1.5f, .curve = Curve::OutBounce});
    breath->enabled(unlockFlag && !clearFlag);
}

Routine StageIcon::StarsFall() {
    constexpr float between = 0.2f;
    // Hidden first, so that stars drawn by ShowLook don't stand there before their turn.
    for (const auto& star : stars) {
        star->object().active(false);
    }
    for (std::size_t i = 0; i < stars.size(); i++) {
        SceneObject& star = stars[i]->object();
        star.active(true);
        Tween::ScaleFrom(star, 3, {.duration = 0.3f, .curve = Curve::InCubic});
        Tween::MoveFrom(star, star.localPosition() + Vec3(0, 60, 0), {.duration = 0.3f, .curve = Curve::InCubic});
        if (int(i) < starTotal) {
            SoundManager::PlaySE("Star");
        }
        // Shorter than the 0.3 s of a fall, so the falls overlap. Three stars start at 0, 0.2 and
        // 0.4 s; the routine ends at 0.6 s, the last one lands at 0.7 s.
        co_await Seconds(between);
    }
}
