// The clocks that run in every scene, the time that the player was away, and the way out.
#include "app/MainManager.h"

#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Clock.h"
#include "engine/Game.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "util/LocalNotification.h"

using namespace Velmora::Scenic::WWW::Json;

namespace {
constexpr float kChallengeStageSpan = 1800;
constexpr int kNeedStage = 10;

// Waits that only run down, in the game and while it is closed. Below 0: one that has not begun.
constexpr double PlayerRecord::* kWaits[] = {
    &PlayerRecord::stageFreeTimer, &PlayerRecord::strokeFreeTimer, &PlayerRecord::lifeVideoTimer,
    &PlayerRecord::rouletteVideoTimer, &PlayerRecord::collectionGachaTimer, &PlayerRecord::dustTimer,
    &PlayerRecord::playLockTimer};

void CountWaits(PlayerRecord& data, float seconds) {
    for (double PlayerRecord::* wait : kWaits) {
        if (data.*wait > 0) {
            data.*wait = std::max(0.0, data.*wait - seconds);
        }
    }
}

int HeartsMax(const PlayerRecord& data) { return data.addChance + SaveData::chanceMax; }
int SecondsOfRun() { return int(Clock::realSeconds()); }
}

// ------------------------------------------------------------------------------------------------------- the time away

// Away is the time since the last save, which was the last moment when all clocks were right. It counts once: from here
// on the player is back.
void MainManager::InitChancePoint() {
    PlayerRecord& data = SaveData::instance->data;
    const std::int64_t now = Clock::Now().ticks;
    const std::int64_t away = (now - data.logoutTime) / TimeSpan::kSecond;
    data.logoutTime = now;
    if (away >= 1) {
        const float seconds = float(away);
        CountWaits(data, seconds);
        SaveData::instance->InitTimeAway(seconds);
        data.addChanceTimer -= seconds;
        data.challengeStageTimer -= seconds;
        if (data.challengeStageTimer <= 0) {
            SetChallengeStage();
        }
    }
    while (data.addChanceTimer < 0) {
        if (data.chancePoint >= HeartsMax(data)) {
            data.addChanceTimer = SaveData::addChanceTime;
            break;
        }
        data.chancePoint++;
        data.addChanceTimer += SaveData::addChanceTime;
    }
}

// ---------------------------------------------------------------------------------------------------------- each frame

void MainManager::UpdatePlayTime() {
    playTimeTotal += Time::delta();
    SaveData::instance->minusTime += Time::delta();
    SaveData::instance->diamondMinusTime += Time::delta();
}

void MainManager::UpdateChancePoint() {
    PlayerRecord& data = SaveData::instance->data;
    if (data.chancePoint >= HeartsMax(data)) {
        data.addChanceTimer = SaveData::addChanceTime;
    } else if ((data.addChanceTimer -= Time::delta()) < 0) {
        data.chancePoint++;
        data.addChanceTimer = SaveData::addChanceTime;
        SaveData::instance->Save();
    }
    CountWaits(data, Time::delta());
    if (data.challengeStageTimer > 0 && (data.challengeStageTimer -= Time::delta()) <= 0) {
        SetChallengeStage();
        SaveData::instance->Save();
    }
}

// Stamina is kept as the seconds that it took to come, up to what the training level allows.
void MainManager::UpdateTrainingStamina() {
    SaveData& save = *SaveData::instance;
    if (!save.trainingList.empty()) {
        const auto& level = save.trainingList[std::size_t(save.TrainingLevel() - 1)];
        const double most = double(level.stamina * SaveData::StaminaTime());
        double& stamina = save.data.trainingStaminaTimer;
        stamina = std::max(stamina, std::min(stamina + Time::delta(), most));
    }
}

// One of the later stages that the player knows with all stars, and not the same twice if there is another.
void MainManager::SetChallengeStage() {
    PlayerRecord& data = SaveData::instance->data;
    std::vector<int> candidates;
    for (int i = kNeedStage; i < int(data.stageStars.size()); i++) {
        if (data.stageStars[std::size_t(i)] == 3) {
            candidates.push_back(i + 1);
        }
    }
    if (candidates.size() > 1) {
        std::erase(candidates, data.challengeStageId);
    }
    if (!candidates.empty()) {
        data.challengeStageId = candidates[std::size_t(Random::Range(0, int(candidates.size())))];
    }
    data.challengeStageTimer = kChallengeStageSpan;
}

// ---------------------------------------------------------------------------------------------- coming, resting, going

void MainManager::InitUserLogin() {
    SaveData::instance->data.loginTotal++;
    playTimeTotal = SaveData::instance->data.playTime;
    startTime = SecondsOfRun();
    playing = true;
}

// The play period is closed first, so that what is stored and sent holds it.
void MainManager::Leave() {
    if (!std::exchange(playing, false)) {
        return;
    }
    SaveUserLogin();
    SaveData::instance->Save();
    Preferences::Save();
    UserStatus::SaveUserStatus();
    SetNotification();
}

void MainManager::OnResume() {
    if (CheckedATT) {
        playTimeTotal = SaveData::instance->data.playTime;
        startTime = SecondsOfRun();
        playing = true;
        InitChancePoint();
        Vm::LocalNotification::CancelAllLocalNotifications();
    }
}

// What was sent here is still waited for, for a few seconds, when the scenes have gone.
void MainManager::ApplicationQuit() {
    World::Guard(&object(), "the way out", [this] { Leave(); });
    Game::Quit();
}

void MainManager::SaveUserLogin() {
    SaveData& save = *SaveData::instance;
    const int seconds = SecondsOfRun() - startTime;
    save.data.playTime += seconds;
    save.data.logoutTime = Clock::Now().ticks;
    JsonManager::Create(URL::InsertUserLogin(), {{"device_id", Global::deviceId}, {"total_playtime", seconds},
                                                 {"user_value01", save.loginStrokeNum},
                                                 {"user_value02", save.loginEatNum}, {"app_ver", Post::AppVer()}})
        ->Start();
    save.loginStrokeNum = save.loginEatNum = 0;
}
