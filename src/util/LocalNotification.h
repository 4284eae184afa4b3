// Reminders that the device shows while the game is closed or in the background.
#pragma once

#include "engine/Device.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Text.h"

#include <algorithm>

namespace Vm {
class LocalNotification {
public:
    static void SetNotificationAndroid(const std::string& title, const std::string& text, int delayTime) {
        Device::Current().Notify(title, text, delayTime);
    }
    static void CancelAllLocalNotifications() { Device::Current().CancelNotifications(); }

    // Notifications that were recorded by a number of their own. The phone's newer service gives none, so the list is
    // empty unless an older version left one.
    [[maybe_unused]] static void CancelLocalNotification(int id) {
        std::vector<int> left = Ids();
        if (const auto found = std::ranges::find(left, id); found != left.end()) {
            left.erase(found);
            Ids(left);
        }
    }
    static std::vector<int> Ids() {
        std::vector<int> ids;
        for (const std::string& part : Split(Preferences::GetText(kIds), ",")) {
            if (const auto id = ReadInt(part)) {
                ids.push_back(*id);
            }
        }
        return ids;
    }
    [[maybe_unused]] static void AddIds(int id) {
        std::vector<int> ids = Ids();
        if (std::ranges::find(ids, id) == ids.end()) {
            ids.push_back(id);
            Ids(ids);
        }
    }

private:
    static constexpr const char* kIds = "Vm.LocalNotification.IdsKey";
    static void Ids(const std::vector<int>& ids) {
        std::vector<std::string> texts;
        for (const int id : ids) {
            texts.push_back(std::to_string(id));
        }
        ids.empty() ? Preferences::Delete(kIds) : Preferences::SetText(kIds, Join(texts, ","));
        Preferences::Save();
    }
};
}
