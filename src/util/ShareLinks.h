// Short texts for friends, through the app that the player has for them. Its answer comes as a call by name with "-1"
// after a success, else "0".
#pragma once

#include "engine/Component.h"

namespace Velm::Android {
class LineManager {
public:
    static bool IsExistApplication();
    static void SendMessage(const std::string& text, const Link<SceneObject>& target, const std::string& methodName);
};

class TwitterManager {
public:
    struct TweetResult {
        static constexpr const char *Success = "-1", *Failure = "0";
    };
    static bool IsExistApplication();
    static void Tweet(const std::string& text, const Link<SceneObject>& target, const std::string& methodName);
};

// Buttons that do it. Without a target the answer comes to the button's own object.
class ShareButton : public Component {
public:
    std::string text;
    Link<SceneObject> target;
    std::string method;
    FIELDS(ShareButton, text, target, method)

protected:
    Link<SceneObject> Receiver() const { return target ? target : Link<SceneObject>(object()); }
};
class LineSendMessageButton : public ShareButton {
public:
    void OnClick() { LineManager::SendMessage(text, Receiver(), method); }
    FIELDS(LineSendMessageButton)
    CALLS(LineSendMessageButton, OnClick)
};
class TweetButton : public ShareButton {
public:
    void OnClick() { TwitterManager::Tweet(text, Receiver(), method); }
    FIELDS(TweetButton)
    CALLS(TweetButton, OnClick)
};
}
