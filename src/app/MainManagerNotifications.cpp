// Reminders for a player who has left: what is ready at home, and that the cats are waiting.
#include "app/MainManager.h"

#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Preferences.h"
#include "util/LocalNotification.h"

namespace {
constexpr float kDay = 86400, kShortest = 300;
constexpr const char* kDenied = "UiF5oJUY8JlSXWoo";

// A harvest that is ready in a moment is not worth a call.
float Harvest(SaveData::HarvestNotificationType kind, float seconds) {
    return seconds >= kShortest && SaveData::instance->GetHarvestNotification(kind) ? seconds : 0;
}
}

void MainManager::SetNotification() {
    using Kind = SaveData::HarvestNotificationType;
    const SaveData& save = *SaveData::instance;
    const PlayerRecord& data = save.data;
    const int missing = data.addChance + SaveData::chanceMax - data.chancePoint;
    const double full = data.addChanceTimer + (missing - 1) * SaveData::addChanceTime;
    const struct {
        const char* text;
        double seconds;                  // 0: not now
    } reminders[] = {
        {"620", !data.notificationFlag && missing > 0 ? full : 0},
        {"621", data.pushNotificationFlag ? 3 * kDay : 0},
        {"622", data.pushNotificationFlag ? 7 * kDay : 0},
        {"749", Harvest(Kind::Cool, save.GetCareBuildingItemRestTime(false))},
        {"750", Harvest(Kind::Kitchen, save.GetMakerBuildingItemRestTime(int(MakerType::Kitchen)))},
        {"751", Harvest(Kind::Planter, save.GetMakerBuildingItemRestTime(int(MakerType::Planter)))},
        {"922", data.babyNotificationFlag && data.babyCareType == 0 ? data.babyRestTime : 0},
    };
    const std::string title = LocalizationCustom::Get("39");
    Vm::LocalNotification::CancelAllLocalNotifications();
    for (const auto& [text, seconds] : reminders) {
        if (seconds > 0) {
            Vm::LocalNotification::SetNotificationAndroid(title, LocalizationCustom::Get(text), int(seconds));
        }
    }
}

// Who has said no is never asked again.
Routine MainManager::RequestNotificationPermissionAsync() {
    if (Preferences::GetInt(kDenied) == 1) {
        co_return;
    }
    Device& device = Device::Current();
    device.AskNotificationPermission();
    co_await Until([&device] { return device.notificationPermission() != NotificationPermission::Pending; });
    const auto answer = device.notificationPermission();
    if (answer == NotificationPermission::Denied || answer == NotificationPermission::DeniedForGood) {
        Preferences::SetInt(kDenied, 1);
    }
}
