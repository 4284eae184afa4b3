/*
 * Describes each messaging app by package, name and link, and lets both managers share the same
 * lookup and sending code. Sending hands the link, the text and the receiver's call to the device.
 * It does not look for the app first, so a caller who wants to know asks IsExistApplication
 * beforehand.
 */
#include "util/ShareLinks.h"

#include "engine/Device.h"
#include "util/UserData.h"

using namespace Velm::Android;

COMPONENT(ShareButton)
COMPONENT(LineSendMessageButton)
COMPONENT(TweetButton)

namespace {
struct App {
    const char *package, *name, *link;

    bool exists() const {
        // Either match is enough; the name is looked up only when the package is not found.
        return UserData::IsExistApplicationFromPackageName(package) || UserData::IsExistApplicationFromApplicationName(name);
    }
    void Send(const std::string& text, const Link<SceneObject>& target, const std::string& methodName) const {
        Device::Current().OpenApp(link, text, Call{target, methodName});
    }
};
constexpr App kLine{"jp.naver.line.android", "line", "line://msg/text/"};
constexpr App kTwitter{"com.twitter.android", "twitter", "twitter://post?message="};
}

bool LineManager::IsExistApplication() { return kLine.exists(); }
void LineManager::SendMessage(const std::string& text, const Link<SceneObject>& target, const std::string& methodName) {
    kLine.Send(text, target, methodName);
}
bool TwitterManager::IsExistApplication() { return kTwitter.exists(); }
void TwitterManager::Tweet(const std::string& text, const Link<SceneObject>& target, const std::string& methodName) {
    kTwitter.Send(text, target, methodName);
}
