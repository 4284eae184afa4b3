// What the phone does for the game outside its own picture: dialogs, notifications, links, sharing, and what is known
// about it. One interface; a desktop form, which is used unless another is set, and one for tests and scripts.
// Answers come as calls on a later frame, never inside the call that asked, and exactly once.
#pragma once

#include "engine/Calls.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

ENUM(Reachability, None, Mobile, LocalNetwork)
ENUM(NotificationPermission, NotRequested, Allowed, Denied, DeniedForGood, Pending, Blocked)

class Device {
public:
    static Device& Current();
    static void Use(std::unique_ptr<Device> device);

    // ---- dialogs
    struct Choice {
        std::string text;
        Call call;                        // when it is chosen
        std::string link;                 // opened when it is chosen
    };
    struct Question {                     // an alert, an option menu, the question before the end
        std::string title, message;
        std::vector<Choice> choices;
    };
    virtual void Ask(Question question) = 0;
    virtual void CloseQuestions() = 0;    // they stay unanswered
    virtual void ShowProgress(const std::string& title, const std::string& message) = 0;
    virtual void CloseProgress() = 0;
    class Dialogs;
    inline static Dialogs* dialogs = nullptr;    // the game's own, where the device has none

    // ---- notifications. Each call makes a new one, at a time when the game may be in the background.
    virtual void Notify(const std::string& title, const std::string& text, int seconds) = 0;
    virtual void CancelNotifications() = 0;
    virtual void AskNotificationPermission() = 0;
    virtual NotificationPermission notificationPermission() const = 0;

    // ---- the world outside. Links come from servers, too: only web, mail and store links are opened.
    void OpenLink(const std::string& link);
    // Hands a text to another app through one of the game's own links, like "line://msg/text/", which it stands behind.
    // The answer gets "-1" after a success, else "0".
    virtual void OpenApp(const std::string& link, const std::string& text, Call answer) = 0;
    virtual void Share(const std::string& text, const std::string& link, const std::string& picturePath) = 0;
    // Tells the player that a text lies on the clipboard now, where the device has no better way to share. The game says how.
    inline static std::function<void()> copied;
    virtual void keepScreenOn(bool on) = 0;

    // ---- who the player is for another service. The token is for our server, which asks that service whether it is true.
    struct Identity {
        std::string userId, accessToken;             // "": cancelled, or it failed
    };
    virtual bool canSignIn() const { return false; }
    virtual void SignIn(std::function<void(const Identity&)> answer);

    // ---- facts: "", 0, -1 or false where nothing is known
    struct Facts {
        std::string deviceId, advertisingId, model, system, language, country, simCountry;
        std::string package = "com.velmora.purrloft", company = "Velmora", product = "Purrloft", version = "3.0.14";
        int versionCode = 109, systemLevel = -1;
        std::string installReferrer;      // where the game was installed from: "text,click,begin"; "" when nobody knows
        int memory = 0;                   // in MB
    };
    virtual Facts facts() const = 0;
    virtual bool HasApp(const std::string& packageOrName) const = 0;
    virtual Reachability reachability() const = 0;
    static std::int64_t memoryInUse();    // bytes

    virtual void Step() {}                // once a frame, also while the game is paused
    virtual ~Device() = default;

protected:
    virtual void Open(const std::string& link) = 0;
};

class Device::Dialogs {
public:
    virtual void Ask(Question question) = 0;
    virtual void CloseQuestions() = 0;
    virtual void ShowProgress(const std::string& title, const std::string& message) = 0;
    virtual void CloseProgress() = 0;

protected:
    ~Dialogs() = default;
};

// Notes down what the game asked for, and answers when it is told.
class TestDevice : public Device {
public:
    struct Notification { std::string title, text; int seconds; };
    struct Shared { std::string text, link, picturePath; };
    std::vector<Question> questions;      // unanswered
    std::vector<Notification> notifications;
    std::vector<std::string> links;
    std::vector<Shared> shared;
    std::string progress;                 // its message while it shows
    NotificationPermission permission = NotificationPermission::NotRequested;
    NotificationPermission permissionAnswer = NotificationPermission::Allowed;
    Reachability reach = Reachability::LocalNetwork;
    std::vector<std::string> apps;
    Facts known;
    bool screenStaysOn = false;
    std::optional<Identity> identity;     // who signs in; none: the device has no such service

    static TestDevice& Current() { return dynamic_cast<TestDevice&>(Device::Current()); }
    void Answer(const std::string& choice);                    // to the last question, by the text of the choice

    void Ask(Question question) override { questions.push_back(std::move(question)); }
    void CloseQuestions() override { questions.clear(); }
    void ShowProgress(const std::string&, const std::string& message) override { progress = message; }
    void CloseProgress() override { progress.clear(); }
    void Notify(const std::string& title, const std::string& text, int seconds) override {
        notifications.push_back({title, text, seconds});
    }
    void CancelNotifications() override { notifications.clear(); }
    void AskNotificationPermission() override;
    NotificationPermission notificationPermission() const override { return permission; }
    void OpenApp(const std::string& link, const std::string& text, Call answer) override;
    void Share(const std::string& text, const std::string& link, const std::string& picturePath) override {
        shared.push_back({text, link, picturePath});
    }
    void keepScreenOn(bool on) override { screenStaysOn = on; }
    bool canSignIn() const override { return identity.has_value(); }
    void SignIn(std::function<void(const Identity&)> answer) override;
    Facts facts() const override { return known; }
    bool HasApp(const std::string& packageOrName) const override;
    Reachability reachability() const override { return reach; }

protected:
    void Open(const std::string& link) override { links.push_back(link); }
};
