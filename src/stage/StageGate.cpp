/*
 * Stops the player at a stage named in the saved data and runs the window in which the gate is
 * opened. Open starts the guard's timer if need be and raises playLockFlag; while that is up and
 * the window is seen, OnStep redraws the ways from the save. The buttons go through Press, which
 * either starts Unlock or tells what is missing. Unlock pays, records the opened gate in the save,
 * and runs `opened` after the window has closed.
 */
#include "stage/StageGate.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Amount.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "net/DiamondShop.h"
#include "room/CatManager.h"
#include "shop/BuyCheckWindow.h"
#include "stage/ReadyWindow.h"
#include "stage/StageMapManager.h"
#include "stage/StageSelectManager.h"
#include "stage/WorldManager.h"

COMPONENT(StageGate)

namespace {
PlayerRecord& Player() { return SaveData::instance->data; }
constexpr Color kInk{0.29f, 0.2f, 0.15f, 1}, kPale{0.62f, 0.57f, 0.52f, 1};
}

// Whatever was cleared behind it: stars from elsewhere bring nobody past the gate.
bool StageGate::IsLocked(int stage) {
    // With the gate at stage 30, 29 is free, and 30 and what follows are held; the other world
    // modes have no gate.
    return WorldManager::worldMode() == WorldManager::Mode::Normal && stage >= Player().playLockStage;
}
std::string StageGate::WayToNewestStage() {
    const int newest = ReadyWindow::GetNewStage();
    if (!IsLocked(newest)) {
        return "Stage";
    }
    WorldManager::SetStageNumber(newest);
    StageMarks& marks = WorldManager::Marks();
    marks.ReadyWindowStartOpen = !marks.autoNextStageOpen;             // else the map shows the way there first
    return "StageSelect000";
}

int StageGate::StrokeTarget(int lifted) {
    constexpr int first[] = {100, 500, 1000, 5000, 10000, 15000, 30000, 60000};
    constexpr int count = int(std::size(first)), later = 100000, step = 50000;
    // A table for the first eight gates, then a straight line: 7 lifted needs 60000, 8 needs
    // 100000, 9 needs 150000. A negative count is read as 0.
    return lifted < count ? first[std::max(lifted, 0)] : later + step * (lifted - count);
}

void StageGate::Open() {
    // A timer above the initial value is set already and goes on, so opening the window again
    // doesn't start the sleep anew.
    if (Player().playLockTimer <= SaveData::InitLockTime) {
        Player().playLockTimer = SaveData::instance->GetPlayLockTime();
        SaveData::instance->Save();
    }
    SaveData::instance->playLockFlag = true;
    door->spriteName("gate_shut");
    const bool diamonds = DiamondShop::StageUnlockDiamond();
    unlockDiamondObject->active(diamonds);
    unlockDiamondObject->parent()->localPosition({0, diamonds ? 0.0f : -46.0f, 0});        // the others stand in the middle
    Show(unlockDiamondSaleAnime, DiamondShop::StageUnlockSale());
    playLockWindow->Open();
    // OnStep returns at once unless the flag is up and the window is open or moving, so it comes
    // last. Called here, it fills in the figures without waiting for the next step.
    OnStep();
}

// Ready: the row shines and its button is the one to press. Else that is grey, and tells what is missing.
void StageGate::ShowWay(SceneObject& way, const std::string& state, float share) {
    const bool ready = share >= 1;
    way.GetComponent<Sprite>()->spriteName(ready ? "row_sun" : "row");
    way.Find("State")->GetComponent<Label>()->text(state);
    // The meter is optional: a way without one shows its figures alone.
    if (SceneObject* meter = way.Find("Meter/Fill")) {
        meter->GetComponent<Sprite>()->fillAmount(share);
    }
    way.Find("Open")->GetComponent<Sprite>()->spriteName(ready ? "button_coral" : "button_grey");
    Label& letters = *way.Find("Open/Label")->GetComponent<Label>();
    letters.color(ready ? Color(1, 1, 1) : kPale);
    letters.edge(ready ? 3 : 0);
}

void StageGate::OnStep() {
    const SaveData& save = *SaveData::instance;
    const bool shown = playLockWindow->GetWindowActiveInHierarchy() || playLockWindow->isAnimated();
    if (!shown || !save.playLockFlag) {                    // while the doors swing, the next gate's figures would stand there
        return;
    }
    const int first = save.CheckPlayLockStageMinNum(), stars = save.CalcPlayLockStageStarNum(),
              needed = save.CalcNeedPlayLockStageStarNum(), strokes = StrokeTarget(Player().unlockStroke);
    // Nothing needed counts as fulfilled, which also avoids dividing by zero. A surplus such as
    // 750 of 500 stops at 1.
    const auto share = [](int have, int need) { return need > 0 ? std::min(float(have) / float(need), 1.0f) : 1.0f; };
    // CheckPlayLockStageMaxNum is used as a number of stages: 20 of them from stage 31 on end at
    // 31 + 20 - 1 = 50.
    unlockStarObject->Find("Title")->GetComponent<Label>()->text(
        LocalizationCustom::Get("417") + NumberText(first) + "～" +
        NumberText(first + save.CheckPlayLockStageMaxNum() - 1) + LocalizationCustom::Get("418"));
    ShowWay(*unlockStarObject, NumberText(stars) + "/" + NumberText(needed), share(stars, needed));
    ShowWay(*unlockStrokeObject, AmountText(CatManager::StrokeNum) + "/" + AmountText(strokes),
            share(CatManager::StrokeNum, strokes));
    // Rounded up, so that the clock reaches 0 just when the time button's own test, playLockTimer
    // <= 0, holds; 0.2 seconds still show as 1. 3725 splits into 1 hour, 2 minutes and 5 seconds.
    const int rest = int(std::ceil(std::max(Player().playLockTimer, 0.0)));
    ShowWay(*unlockTimeObject, NumberText(rest / 3600, 2) + ":" + NumberText(rest / 60 % 60, 2) + ":" + NumberText(rest % 60, 2),
            rest > 0 ? 0 : 1);
    unlockDiamondLabel->text(NumberText(DiamondShop::StageUnlockDiamondNum()));
}

// -------------------------------------------------------------------------------------------------------- the four ways

// Once one of them has opened the gate, none of them does anything, though it is still seen while the doors swing.
void StageGate::Press(SaveData::PlayUnlockType way, bool enough, const std::string& missing) {
    // Without this, a press while Unlock is under way could charge diamonds a second time and open
    // the next gate as well.
    if (!SaveData::instance->playLockFlag || playLockWindow->isAnimated()) {
        return;
    }
    if (enough) {
        StartRoutine(Unlock(way));
    } else if (way == SaveData::PlayUnlockType::Diamond) {
        // `missing` isn't used for diamonds: that shortage leads to the buying check, not to a
        // message.
        buyCheckWindow->Open(CurrencyType::Diamond);
    } else {
        playLockTextWindow->text(LocalizationCustom::Get(missing));
        playLockTextWindow->Open();
    }
}

// Stars, strokes and time are tested anew by the same comparisons as in OnStep, so a shining row
// and a working button go together.
void StageGate::StageUnlockStarButton() {
    const SaveData& save = *SaveData::instance;
    Press(SaveData::PlayUnlockType::Star, save.CalcPlayLockStageStarNum() >= save.CalcNeedPlayLockStageStarNum(), "420");
}
void StageGate::StageUnlockStrokeButton() {
    Press(SaveData::PlayUnlockType::Stroke, CatManager::StrokeNum >= StrokeTarget(Player().unlockStroke), "421");
}
void StageGate::StageUnlockTimeButton() { Press(SaveData::PlayUnlockType::Time, Player().playLockTimer <= 0, "634"); }
void StageGate::StageUnlockDiamondButton() {
    Press(SaveData::PlayUnlockType::Diamond, Player().diamondPoint >= DiamondShop::StageUnlockDiamondNum(), "");
}

// Paid and opened in one step. While the doors swing, the window is still there, but this gate is open already.
Routine StageGate::Unlock(SaveData::PlayUnlockType way) {
    SaveData& save = *SaveData::instance;
    if (way == SaveData::PlayUnlockType::Diamond) {
        // Nothing is awaited between paying and AddPlayLockStage, so no other step finds the
        // diamonds gone and the gate still shut.
        Raise(save.data.diamondPoint, -DiamondShop::StageUnlockDiamondNum());
    }
    save.AddPlayLockStage(way);
    save.playUnlockFlag = false;
    SoundManager::PlaySE("StageLockOpen");
    door->spriteName("gate_open");
    co_await Tween::ScaleFrom(door->object(), {0.8f, 1.1f, 1}, {.duration = 0.5f, .curve = Curve::OutBack});
    // Awaited so that the listeners of `opened` don't run under a window that is still closing.
    co_await playLockWindow->CloseWhenOpened();
    opened.Run();
}
