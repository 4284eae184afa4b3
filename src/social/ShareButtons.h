// Tell others about the game through one certain app; each says so when the phone doesn't have it. The phone's own way to share is
// InviteShareButton.
#pragma once

#include "util/ShareLinks.h"

class Label;
class MessageWindow;
class TextInput;

// For players who read Japanese; others don't see it.
class LineSendMessageButtonCustom : public Velm::Android::LineSendMessageButton {
public:
    void OnClick();

    Link<Label> buttonLabel;
    Link<MessageWindow> errorWindow;
    FIELDS(LineSendMessageButtonCustom, buttonLabel, errorWindow)
    CALLS(LineSendMessageButtonCustom, OnClick)

    void OnStart() override;
};

class TweetButtonCustom : public Velm::Android::TweetButton {
public:
    void OnClick();

    std::string textEn;                          // in place of `text` for who doesn't read Japanese; "": as below
    Link<Label> buttonLabel;
    Link<MessageWindow> errorWindow;
    FIELDS(TweetButtonCustom, textEn, buttonLabel, errorWindow)
    CALLS(TweetButtonCustom, OnClick)

    void OnStart() override;
};

// Either of the two apps, with a text that the player may change. After a success `methodName` of `target` is called.
class [[maybe_unused]] NormalTweetButton : public Component {
public:
    void OnClick();
    void TweetSuccses(const std::string& result);

    std::string text;
    Link<TextInput> input;                       // none: the text stays
    Link<MessageWindow> errorWindow;
    Link<SceneObject> target;
    std::string methodName;
    bool twitterOnly = false;                    // else the other one
    FIELDS(NormalTweetButton, text, input, errorWindow, target, methodName, twitterOnly)
    CALLS(NormalTweetButton, OnClick, TweetSuccses)

    void OnStart() override;
};
