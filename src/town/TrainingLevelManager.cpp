/*
 * Runs the bar and the windows for training level and stamina. Stamina is kept in the save as a
 * timer, trainingStaminaTimer, in which each point takes StaminaTime(). OnStep drives the display:
 * a new stroke or the shared flag rise brings the bar up for a while, and only a visible bar is
 * redrawn. It also looks at each step whether stamina has run out and an offer is due, which
 * StaminaWindowFlag holds to one until stamina is full or has been bought. OpenSuccessWindow fills
 * the timer and saves first; the animation after it only changes what is shown, through
 * recoveryCount.
 */
#include "town/TrainingLevelManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Amount.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Time.h"
#include "net/DiamondShop.h"
#include "room/CageWindowManager.h"
#include "room/PeekingCat.h"
#include "room/WindowQueue.h"
#include "shop/BuyDiamondButton.h"
#include "social/PostManager.h"
#include "stage/Heart.h"

COMPONENT(TrainingLevelManager)

int TrainingLevelManager::ChangeLevelNum() { return SaveData::instance ? SaveData::instance->TrainingLevel() : 1; }

// Levels count from 1, the list from 0. Without a list the most is 0, so no stamina at all counts
// as full and nothing is offered.
int TrainingLevelManager::MaxStamina() {
    const auto& levels = SaveData::instance->trainingList;
    return levels.empty() ? 0 : levels[std::size_t(ChangeLevelNum() - 1)].stamina;
}

bool TrainingLevelManager::GiveCoin(int coinNum, bool staminaDown) {
    SaveData& save = *SaveData::instance;
    // Stamina is only looked at here, not taken away. Running free strokes stand in for it when it
    // is empty.
    if (PostManager::Visiting() || !DiamondShop::StrokeCoinFlag ||
        (staminaDown && save.TrainingStamina() <= 0 && save.data.strokeFreeTimer <= 0)) {
        return false;
    }
    Raise(save.data.coinNum, coinNum);
    // The flag is static because this method has no bar at hand; the next OnStep picks it up.
    rise = true;
    return true;
}

void TrainingLevelManager::OnStart() {
    // OnStep moves the bar relative to this height, so it must be read before the first move.
    restY = bar->localPosition().y;
    // Strokes made before the scene began must not bring the bar up.
    strokes = SaveData::instance->loginStrokeNum;
    recoveryButton->seller = []() -> std::optional<BuyDiamondButton::Item> {
        return SaveData::instance->TrainingStamina() < MaxStamina() ? std::optional(BuyDiamondButton::GetItem(CatalogueItem::TrainingStamina)) : std::nullopt;
    };
    // The flag is static and may already be set from before; it must not be cleared here, only
    // added to.
    StaminaWindowFlag |= SaveData::instance->TrainingStamina() <= 0;             // nobody comes home to an offer
    bar->active(false);
}

void TrainingLevelManager::OnStep() {
    constexpr float stays = 3, moving = 0.25f, way = 90;
    const int strokesNow = SaveData::instance->loginStrokeNum;
    // When the stroke count has changed, rise is not looked at and stays set until the next step,
    // where it merely starts the three seconds again.
    if (std::exchange(strokes, strokesNow) != strokesNow || std::exchange(rise, false)) {
        shownFor = stays;
    }
    shownFor = std::max(shownFor - Time::delta(), 0.0f);
    const float change = Time::delta() / moving;
    // A full way takes a quarter of a second: a step of 0.05 s moves height by 0.2. While visiting
    // or with full hands the bar sinks, though shownFor keeps running down.
    height = std::clamp(height + (shownFor > 0 && !PostManager::Visiting() && !CageWindowManager::HandsFull() ? change : -change), 0.0f, 1.0f);
    bar->active(height > 0);
    neighbour->Cover(height > 0);
    if (height > 0) {
        const float hidden = 1 - height;
        // The square lets the bar slow down as it arrives: at height 0.5 it is 90 * 0.25 = 22.5
        // below its rest.
        bar->localPosition({bar->localPosition().x, restY - way * hidden * hidden, 0});
        ShowStamina();
        ShowLevel();
    }
    OfferStamina();
    if (recoveryWindow->openFlag() && SaveData::instance->TrainingStamina() >= MaxStamina()) {
        recoveryWindow->CloseWhenOpened();       // it has filled up by itself
    }
}

void TrainingLevelManager::ShowStamina() {
    SaveData& save = *SaveData::instance;
    // While the animation runs, its count replaces the stored points, which are already filled up.
    const bool fills = recoveryCount >= 0;
    const int points = fills ? recoveryCount : save.TrainingStamina(), most = MaxStamina(), each = SaveData::StaminaTime();
    const bool free = save.data.strokeFreeTimer > 0;
    // Outside the animation the meter follows the timer itself, so it also grows between two
    // points.
    const float full = float(most * each), fill = fills ? float(points) / float(most) : full > 0 ? float(save.data.trainingStaminaTimer) / full : 0;
    // Each call closes a fifth of the gap: from 0 towards 1 it goes 0.2, 0.36, 0.488.
    trainingLife->fillAmount(trainingLife->fillAmount() + (fill - trainingLife->fillAmount()) * 0.2f);
    staminaNumLabel->text(free ? LocalizationCustom::Get("free") : NumberText(points) + "/" + NumberText(most));
    // Time to the next point. With 5 points of 60 each and the timer at 130, 300 - 130 = 170
    // leaves 50, and the point comes at 180. The inner max keeps the modulo from dividing by zero.
    const int rest = std::max(int(full - float(save.data.trainingStaminaTimer)), 0) % std::max(each, 1);
    staminaTimeLabel->text(free ? Heart::MinutesText(float(save.data.strokeFreeTimer)) : points < most && !fills ? Heart::MinutesText(float(rest)) : "");
    Show(staminaPlusButton, points < most && !fills && !free && DiamondShop::RecoveryStaminaFlag);
}

void TrainingLevelManager::ShowLevel() {
    const auto& levels = SaveData::instance->trainingList;
    const int level = ChangeLevelNum(), exp = SaveData::instance->data.trainingExp;
    if (levels.empty()) {
        return;
    }
    // Each exp in the list is the total at which that level ends. If level 2 ends at 100 and level
    // 3 at 250, a total of 175 at level 3 shows 75/150 and a half-full meter.
    const int before = level > 1 ? levels[std::size_t(level - 2)].exp : 0, next = levels[std::size_t(level - 1)].exp;
    const bool top = level == int(levels.size());
    nowLevel->text(NumberText(level));
    empirical->text(top ? "MAX" : AmountText(exp - before) + "/" + AmountText(next - before));
    meterSprite->fillAmount(top ? 1 : float(exp - before) / float(next - before));
}

// Once, when the last of it has gone.
void TrainingLevelManager::OfferStamina() {
    const int points = SaveData::instance->TrainingStamina();
    if (points >= MaxStamina()) {
        // The flag falls only at full stamina, so a few points gained and used up again bring no
        // second offer.
        StaminaWindowFlag = false;
    } else if (points <= 0 && !StaminaWindowFlag && DiamondShop::RecoveryStaminaFlag && !PostManager::Visiting()) {
        // Set before queueing, because OnStep comes here again at the next step and would queue
        // another window.
        StaminaWindowFlag = true;
        WindowQueue::Open(WindowQueue::Turn::Offer, *this, [this] {
            // The window may have waited its turn, and stamina may have come back meanwhile.
            if (SaveData::instance->TrainingStamina() <= 0) {
                OpenRecoveryWindow();
            }
        });
    }
}

// Straight to the purchase: what else there is to choose lies behind the "+".
void TrainingLevelManager::OpenRecoveryWindow() {
    recoveryButton->OpenBuyWindow();
    // Also counts when the player opened it, so OfferStamina doesn't follow with its own.
    StaminaWindowFlag = true;
}
void TrainingLevelManager::OpenChoice() {
    freeButton->active(DiamondShop::FreeStroke());
    recoveryWindow->Open();
}

void TrainingLevelManager::OpenTrainingLevelUpWindow() {
    if (trainingLevelUpWindow->openFlag()) {
        return;
    }
    const int level = ChangeLevelNum();
    const auto text = [](const char* key) { return LocalizationCustom::Get(key); };
    // The level that unlocks dressing up has a text of its own; the others share one.
    trainingLevelUpWindow->text(text("344") + " " + NumberText(level) + text("345") + "\n" + text(level == DiamondShop::DressUpUnlockLevel() ? "258" : "630"));
    trainingLevelUpWindow->Open();
    SoundManager::PlaySE("TrainingLevelUp", true);
}

void TrainingLevelManager::OpenSuccessWindow() {
    SaveData& save = *SaveData::instance;
    const double most = double(MaxStamina() * SaveData::StaminaTime());
    // Taken and cleared at once, so that the next purchase isn't counted as a video.
    const bool video = std::exchange(Video, false);
    const double more = video ? double(DiamondShop::RecoveryStaminaVideoValue() * SaveData::StaminaTime()) : most;
    StaminaWindowFlag = false;
    // A purchase adds the full amount, a video only its points. With a most of 300 and the timer
    // at 130, a purchase stops at 300; a video worth 120 gives 250.
    save.data.trainingStaminaTimer = std::clamp(double(save.data.trainingStaminaTimer) + more, 0.0, most);
    save.Save();
    const bool coins = BuyDiamondButton::GetCurrencyType(CatalogueItem::TrainingStamina) == CurrencyType::Coin;
    recoverySuccess->text(LocalizationCustom::Get(video ? "521" : coins ? "113" : "257"));
    rise = true;
    if (video || save.data.strokeFreeTimer > 0) {
        recoverySuccess->Open();
    } else {
        StartRoutine(StaminaRecoveryAnimation(Errand::Begin()));
    }
}

Routine TrainingLevelManager::StaminaRecoveryAnimation(Errand thanks) {
    const int points = SaveData::instance->TrainingStamina();
    for (recoveryCount = 0; recoveryCount < points; recoveryCount++) {
        // The whole count takes about a second, however many points there are: 20 points wait 0.05
        // s each.
        co_await Seconds(1 / float(points));
    }
    // Must be reset even if the window stays shut, or ShowStamina would go on showing the count.
    recoveryCount = -1;
    if (thanks.End()) {                          // else the player has gone on, and has seen it fill up
        recoverySuccess->Open();
    }
}
