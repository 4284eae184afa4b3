// Reminders that the device shows while the game is closed or in the background.
#pragma once

#include "engine/Device.h"

namespace Vm {
class LocalNotification {
public:
    static void SetNotificationAndroid(const std::string& title, const std::string& text, int delayTime) {
        Device::Current().Notify(title, text, delayTime);
    }
    static void CancelAllLocalNotifications() { Device::Current().CancelNotifications(); }
};
}
