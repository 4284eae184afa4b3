/*
 * Each button first asks whether its app is installed and otherwise opens its error window through
 * TellMissing. The two Custom buttons settle labels and texts here and leave the sending to their
 * base classes. NormalTweetButton calls the app managers itself and gets the outcome back in
 * TweetSuccses.
 */
#include "social/ShareButtons.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "engine/TextInput.h"
#include "net/URL.h"
#include "social/InviteShareButton.h"

COMPONENT(LineSendMessageButtonCustom)
COMPONENT(TweetButtonCustom)
COMPONENT(NormalTweetButton)

using Velm::Android::LineManager;
using Velm::Android::TwitterManager;

namespace {
void TellMissing(const Link<MessageWindow>& window, const std::string& text) {
    // A button without an error window stays silent.
    if (window) {
        window->text(text);
        window->Open();
    }
}
}

void LineSendMessageButtonCustom::OnStart() {
    object().active(LocalizationCustom::Japanese());
    Write(buttonLabel, LocalizationCustom::Japanese() ? "トーク" : "Talk");
}
void LineSendMessageButtonCustom::OnClick() {
    if (LineManager::IsExistApplication()) {
        LineSendMessageButton::OnClick();
    } else {
        TellMissing(errorWindow, LocalizationCustom::Japanese() ? "インストールしてないよ！" : "Not installed!");
    }
}

void TweetButtonCustom::OnStart() { Write(buttonLabel, LocalizationCustom::Get("460")); }
void TweetButtonCustom::OnClick() {
    if (!TwitterManager::IsExistApplication()) {
        TellMissing(errorWindow, LocalizationCustom::Get("461"));
        return;
    }
    if (!LocalizationCustom::Japanese()) {
        // `text` itself is replaced before the base class's OnClick runs: textEn if there is one,
        // else the built sentence with the store's address and the tag. Japanese players keep the
        // text that was set.
        text = !textEn.empty() ? textEn
                               : "Enjoy Purrloft!!\n" + Velmora::Scenic::WWW::Json::URL::StoreURL() + "\n\n" + InviteShareButton::tag;
    }
    TweetButton::OnClick();
}

void NormalTweetButton::OnStart() {
    if (input) {
        input->SetQuietly(text);
    }
}
void NormalTweetButton::OnClick() {
    // Read at the click, so it holds what the player has typed by then.
    const std::string& shared = input ? input->value() : text;
    // `twitterOnly` picks one app for good: if that one is missing, the other isn't tried and the
    // message appears. The method is passed by name, so that string must keep the exact spelling
    // found in CALLS.
    if (twitterOnly && TwitterManager::IsExistApplication()) {
        TwitterManager::Tweet(shared, object(), "TweetSuccses");
    } else if (!twitterOnly && LineManager::IsExistApplication()) {
        LineManager::SendMessage(shared, object(), "TweetSuccses");
    } else {
        TellMissing(errorWindow, LocalizationCustom::Get("461"));
    }
}
void NormalTweetButton::TweetSuccses(const std::string& result) {
    // Any other result, a missing target or an empty name ends here without a call.
    if (result == TwitterManager::TweetResult::Success && target && !methodName.empty()) {
        Send(target, methodName);
    }
}
