#include "app/MainManager.h"

#include "app/InformationDialog.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/TitleManager.h"
#include "data/Global.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Game.h"
#include "engine/Input.h"
#include "engine/Preferences.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "net/AssetBundleLoadManager.h"
#include "net/DiamondShop.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "net/Unanswered.h"
#include "net/UserStatus.h"
#include "util/ATTManager.h"
#include "util/LocalNotification.h"

#include <algorithm>

using namespace Velmora::Scenic::WWW::Json;
using LocalizeType = LocalizationCustom::LocalizeType;
using Notice = InformationDialog::IncentiveParamsType;

COMPONENT(MainManager, wakeOrder = -10)

using Act = void (*)();
static constinit Act acts[std::size_t(MainManager::Moment::Max)] = {};

bool MainManager::SignIn(Moment moment, Act act) {
    acts[std::size_t(moment)] = act;
    return true;
}
void MainManager::Tell(Moment moment) { acts[std::size_t(moment)](); }

// Each start of the game, in this order. Requests only begin here; what they bring comes later.
void MainManager::Init() {
    static constexpr struct {
        const char* what;
        void (*run)(MainManager&);
    } kStart[] = {
        {"crash report", [](MainManager& app) { app.CheckCrash(); }},
        {"time away", [](MainManager& app) { app.InitChancePoint(); }},
        {"the player's state to the server", [](MainManager&) { UserStatus::SaveUserStatus(); }},
        {"how ads are tuned", [](MainManager& app) { app.InitAdvertisement(); }},
        {"a newer version, news, gifts", [](MainManager& app) { app.OpenInformationDialog(int(Notice::TitleVerCheck)); }},
        {"the window for lack of hearts may open again", [](MainManager&) { Tell(Moment::StartNoLife); }},
        {"play period", [](MainManager& app) { app.InitUserLogin(); }},
        {"what has changed so far is kept", [](MainManager&) { SaveData::instance->Save(); }},
        {"reminders are out of date", [](MainManager&) { Vm::LocalNotification::CancelAllLocalNotifications(); }},
        {"permission to remind", [](MainManager& app) { app.StartRoutine(app.RequestNotificationPermissionAsync()); }},
        {"settings", [](MainManager&) { DiamondShop::LoadProductInfo(); }},
        {"the room's roulette", [](MainManager&) { Tell(Moment::StartRoulette); }},
    };
    for (const auto& step : kStart) {
        World::Guard(&object(), step.what, [&] { step.run(*this); });
    }
}

void MainManager::OnWake() {
    if (instance) {
        object().Destroy();
        return;
    }
    instance = *this;
    object().KeepAcrossScenes();
    InitLanguage();
    LocalizationCustom::GetLanguage(LocalizeType::Normal);       // what the server is asked first goes by it, too, and that is before any text
}

void MainManager::OnStart() {
    if (firstScene.empty() || !SaveData::instance) {
        return;
    }
    Device::Current().keepScreenOn(true);
    Device::copied = [] {
        if (instance) {
            instance->copied->Open();
        }
    };
    Game::onClose([] { instance ? instance->ApplicationQuit() : Game::Quit(); });
    ATTManager::Check([this] {
        Init();
        CheckedATT = true;
    });
}

// From the third frame on the start leads through the delivery to the title; then the clocks run.
void MainManager::OnStep() {
    UpdateDisplayFillter();
    if (!onTheWay) {
        UpdateSceneChange();
        return;
    }
    UpdatePlayTime();
    UpdateChancePoint();
    UpdateTrainingStamina();
    UpdateSpecialAd();
    UpdateFirstUser();
}

void MainManager::UpdateSceneChange() {
    if (CheckedATT && ++sceneChangeFrame >= 3) {
        onTheWay = true;
        AssetBundleLoadManager::LoadScene(firstScene);
    }
}

// A brand-new player who sees the title begins at home.
void MainManager::UpdateFirstUser() {
    if (UserStatus::FirstUserFlag && !TitleManager::SceneChangeFlag && World::activeScene() == "Title") {
        SaveData::instance->data.cageStartFlag = true;
    }
}

// ----------------------------------------------------------------------------------------------------------- languages

// Chosen by the country at the very first start. An older version may have left a choice of its own.
void MainManager::InitLanguage() {
    constexpr const char* kChosen = "Setting_Language_Init_Flag_Key";
    constexpr std::pair<LocalizeType, const char*> kOlderChoices[] = {
        {LocalizeType::Normal, "Setting_Language_Key"}, {LocalizeType::Button, "Setting_Language_Button_Key"}};
    const std::string country = Lowercase(Global::country);
    if (Preferences::Has(kChosen)) {
        return;
    }
    Preferences::SetInt(kChosen, 1);
    if (country.empty()) {
        return;
    }
    for (const auto& [channel, older] : kOlderChoices) {
        std::string language = country == "jp"   ? "Japanese"
                               : country == "cn" ? "Chinese"
                               : country == "tw" ? "Taiwan"
                                                 : "English";
        if ((country == "jp" || country == "us") && Preferences::Has(older)) {
            language = Preferences::GetInt(older) == 0 ? "Japanese" : "English";
        }
        LocalizationCustom::SetLanguage(language, channel);
    }
}

void MainManager::AndroidBackButtonNeutral() { Device::Current().OpenLink(backButtonNeutralUrl); }

std::string MainManager::GetTweetButtonLabel() { return LocalizationCustom::Get("460", LocalizeType::Button); }

// -------------------------------------------------------------------------------------------------------- crash report

// A start soon after the last one: perhaps the game had crashed.
void MainManager::CheckCrash() {
    constexpr int kCrashTime = 600;
    std::int64_t& loginTime = SaveData::instance->data.loginTime;
    const std::int64_t now = Clock::Now().ticks, span = (now - loginTime) / TimeSpan::kSecond;
    if (loginTime >= 1 && now >= loginTime && span <= kCrashTime) {
        const auto facts = Device::Current().facts();
        JsonManager::Create(URL::SendCrashLog(), {{"deviceId", Global::deviceId}, {"span", span}, {"model", facts.model},
                                                  {"os", facts.system}})->Start();
    }
    loginTime = now;
}

// ----------------------------------------------------------------------------------------------------------------- ads

void MainManager::InitAdvertisement() {
    Ask<AdList>(*this, URL::LoadAdStatus(), {{"device_id", Global::deviceId}, {"country_code", Global::country}}, [this](const AdList& list) { adList = list; },
                [] { Unanswered::Keep([] { instance->InitAdvertisement(); }); });
}
const MainManager::AdList::Ad* MainManager::GetAdFlag(int id) const {
    if (!adList) {
        return nullptr;
    }
    const auto found = std::ranges::find(adList->adList, id, &AdList::Ad::id);
    return found == adList->adList.end() ? nullptr : &*found;
}

void MainManager::PlaySpecialAd(int) {
    specialAdPlay |= int(SaveData::instance->data.stageStars.size()) >= DiamondShop::AdDispStage() - 1;
}
void MainManager::UpdateSpecialAd() {
    if (std::exchange(specialAdPlay, false)) {
        Tell(Moment::SpecialAd);
    }
}

// ----------------------------------------------------------------------------------------------- what blocks all input

void MainManager::OpenInformationDialog(int occasion) {
    if (informationDialog) {
        informationDialog->OpenInformationDialog(InformationDialog::IncentiveParamsType(occasion));
    }
}

void MainManager::DisplayFillter(bool blocked) {
    constexpr float kDisplayFillterTime = 3;
    if (blocked) {
        Input::LetGo();                              // else a finger that is down already would go on behind what opens, or on what shuts
    }
    const auto& changes = SceneManager2::instance;
    if (displayFillter && (blocked || !changes || !changes->isChanging())) {       // windows may end their motion meanwhile
        displayFillter->active(blocked || leavingTimer > 0);
        displayFillterTimer = blocked ? kDisplayFillterTime : 0;
    }
}
void MainManager::KeepTouchesOff(float seconds) {
    const bool held = std::ranges::any_of(Input::touches(), [](const Touch& touch) { return !touch.ending(); });
    if (instance && instance->displayFillter && !held && seconds > 0) {
        instance->leavingTimer = std::max(instance->leavingTimer, seconds);
        instance->displayFillter->active(true);
    }
}

void MainManager::UpdateDisplayFillter() {
    const auto runsOut = [](float& timer) { return timer > 0 && (timer -= Time::delta()) <= 0; };
    const bool waited = runsOut(displayFillterTimer), gone = runsOut(leavingTimer);
    if (waited || (gone && displayFillterTimer <= 0)) {
        DisplayFillter(false);
    }
}
