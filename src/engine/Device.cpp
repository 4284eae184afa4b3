/*
 * Holds the one device that the game talks to and the behaviour its forms share: the filter on
 * links, a sign-in that comes back empty, and the memory count. The test device writes requests
 * into its lists and hands its answers to Later, so that none arrives inside the call that asked.
 */
#include "engine/Device.h"

#include "engine/Component.h"
#include "engine/Later.h"
#include "engine/Log.h"
#include "engine/Text.h"

#include <unistd.h>

#include <algorithm>
#include <fstream>

std::unique_ptr<Device> MakeDesktopDevice();

namespace {
// Use passes through here too, so the desktop device is made first even when another one replaces
// it at once.
std::unique_ptr<Device>& Used() {
    static std::unique_ptr<Device> device = MakeDesktopDevice();
    return device;
}

void Later(Call call) {
    ::Later([call = std::move(call)] { call.Run(); });
}
}

Device& Device::Current() { return *Used(); }
void Device::Use(std::unique_ptr<Device> device) { Used() = std::move(device); }

void Device::OpenLink(const std::string& link) {
    const std::string start = Lowercase(link.substr(0, link.find(':') + 1));
    if (start == "https:" || start == "http:" || start == "mailto:" || start == "market:") {
        Open(link);
    } else {
        Log::Warning("this link is not opened: " + link);
    }
}

void Device::SignIn(std::function<void(const Identity&)> answer) {
    ::Later([answer = std::move(answer)] { answer({}); });
}

std::int64_t Device::memoryInUse() {
    std::int64_t whole = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return resident * sysconf(_SC_PAGESIZE);
}

void TestDevice::Answer(const std::string& choice) {
    if (questions.empty()) {
        throw std::runtime_error("nothing was asked");
    }
    // A copy, because pop_back destroys the original while its choice is still needed.
    const Question question = questions.back();
    for (const Choice& one : question.choices) {
        if (one.text == choice) {
            questions.pop_back();
            Later(one.call);
            if (!one.link.empty()) {
                OpenLink(one.link);
            }
            return;
        }
    }
    throw std::runtime_error("\"" + question.message + "\" has no choice \"" + choice + "\"");
}
void TestDevice::AskNotificationPermission() {
    // permissionAnswer is read when the later call runs, so a test may still change it while this
    // is Pending.
    permission = NotificationPermission::Pending;
    ::Later([] { Current().permission = Current().permissionAnswer; });
}
void TestDevice::OpenApp(const std::string& link, const std::string& text, Call answer) {
    links.push_back(link + EscapeLink(text));
    answer.text = "-1";
    answer.withText = true;
    Later(std::move(answer));
}
bool TestDevice::HasApp(const std::string& packageOrName) const {
    return std::find(apps.begin(), apps.end(), packageOrName) != apps.end();
}
void TestDevice::SignIn(std::function<void(const Identity&)> answer) {
    ::Later([answer = std::move(answer), who = identity.value_or(Identity())] { answer(who); });
}
