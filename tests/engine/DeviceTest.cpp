// Dialogs, links and notifications, as the game asks for them and as it hears the answer.
#include "Game.h"

#include "engine/Device.h"

#include <algorithm>

namespace {
class Asker : public Component {
public:
    void Yes(const std::string& text) { heard += text; }
    void No() { heard += "no"; }
    std::string heard;
    FIELDS(Asker, heard)
    CALLS(Asker, Yes, No)
};
COMPONENT(Asker)
}

TEST(Device, AnswersComeOnALaterFrameAndOnce) {
    auto& object = SceneObject::Create("Shop");
    auto& asker = object.AddComponent<Asker>();
    auto& device = TestDevice::Current();
    device.Ask({"Quit", "Exit the app?", {{"Yes", {object, "Yes", "5", true}, "https://example.com"}, {"No", {object, "No"}}}});
    device.Answer("Yes");
    EXPECT_EQ(asker.heard, "");
    Steps(2);
    EXPECT_EQ(asker.heard, "5");
    EXPECT_EQ(device.links, std::vector<std::string>{"https://example.com"});

    device.OpenApp("line://msg/text/", "a b#c", {object, "Yes"});
    EXPECT_EQ(device.links.back(), "line://msg/text/a%20b%23c");
    device.AskNotificationPermission();
    EXPECT_EQ(device.notificationPermission(), NotificationPermission::Pending);
    Steps(1);
    EXPECT_EQ(asker.heard, "5-1");
    EXPECT_EQ(device.notificationPermission(), NotificationPermission::Allowed);

    // Whoever is gone hears nothing.
    device.Ask({"", "", {{"No", {object, "No"}}}});
    device.Answer("No");
    object.Destroy();
    Steps(1);
}

TEST(Device, OnlyHarmlessLinksAreOpened) {
    auto& device = TestDevice::Current();
    for (const char* link : {"HTTPS://example.com", "http://example.com", "mailto:a@b.c", "market://details?id=x",
                             "file:///etc/passwd", "javascript:alert(1)", "line://msg", "--help", "/bin/sh", ""}) {
        device.OpenLink(link);
    }
    EXPECT_EQ(device.links.size(), 4u);
}
