// The device as a desktop can be one: its own notifications and browser; dialogs are the game's; sharing goes to the clipboard.
#include "engine/Clock.h"
#include "engine/Component.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Later.h"
#include "engine/Log.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>

#include <map>
#include <utility>

// Handed on to started programs, which find the player's desktop session through it.
extern char** environ;

namespace {
// From the language codes that SDL reports to names; facts passes on a code that is not listed as
// it is.
const std::map<std::string, const char*> kLanguages = {
    {"ja", "Japanese"}, {"en", "English"}, {"zh", "Chinese"}, {"ko", "Korean"}, {"fr", "French"}, {"de", "German"},
    {"es", "Spanish"}, {"it", "Italian"}, {"pt", "Portuguese"}, {"ru", "Russian"}, {"th", "Thai"}, {"vi", "Vietnamese"},
};

// Depends on Step being called regularly: Notify only puts a notification into a list, Step sends
// it when its time has come, and Step also clears up after the programs started for that.
// Questions and progress go on to dialogs, and without one they are dropped.
class DesktopDevice : public Device {
public:
    void Ask(Question question) override {
        if (dialogs) {
            dialogs->Ask(std::move(question));
        }
    }
    void CloseQuestions() override {
        if (dialogs) {
            dialogs->CloseQuestions();
        }
    }
    void ShowProgress(const std::string& title, const std::string& message) override {
        if (dialogs) {
            dialogs->ShowProgress(title, message);
        }
    }
    void CloseProgress() override {
        if (dialogs) {
            dialogs->CloseProgress();
        }
    }

    void Notify(const std::string& title, const std::string& text, int seconds) override {
        // Kept in memory only, so what is still waiting when the program ends is never shown.
        waiting.push_back({Clock::realSeconds() + seconds, title, text});
    }
    // Reaches only those still waiting; one already handed to the desktop stays.
    void CancelNotifications() override { waiting.clear(); }
    // Nobody is really asked: from here on the permission counts as given.
    void AskNotificationPermission() override { asked = true; }
    NotificationPermission notificationPermission() const override {
        return asked ? NotificationPermission::Allowed : NotificationPermission::NotRequested;
    }

    // Whichever app it is for, a text can be pasted there.
    void OpenApp(const std::string&, const std::string& text, Call answer) override {
        answer.text = Copy(text) ? "-1" : "0";
        answer.withText = true;
        Later([answer = std::move(answer)] { answer.Run(); });
    }
    void Share(const std::string& text, const std::string& link, const std::string& picturePath) override {
        // The line break comes only between two parts that are both there.
        Copy(text + (text.empty() || link.empty() ? "" : "\n") + link);
        if (!picturePath.empty()) {
            KeepPicture(picturePath);
        }
    }
    void keepScreenOn(bool on) override { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

    Facts facts() const override {
        Facts facts;
        utsname system{};
        if (uname(&system) == 0) {
            facts.system = std::string(system.sysname) + " " + system.release;
            facts.model = system.machine;
        }
        if (SDL_Locale* locales = SDL_GetPreferredLocales()) {
            // SDL lists the locales by preference and ends with an entry without a language. Only
            // the first is read, and in an empty list that is the end entry, hence the checks for
            // null.
            if (locales->language) {
                auto known = kLanguages.find(locales->language);
                facts.language = known == kLanguages.end() ? locales->language : known->second;
            }
            facts.country = locales->country ? locales->country : "";
            SDL_free(locales);
        }
        facts.memory = SDL_GetSystemRAM();
        return facts;
    }
    bool HasApp(const std::string&) const override { return true; }       // see OpenApp
    Reachability reachability() const override {
        ifaddrs* all = nullptr;
        bool found = false;
        if (getifaddrs(&all) == 0) {
            for (ifaddrs* one = all; one; one = one->ifa_next) {
                const unsigned wanted = IFF_UP | IFF_RUNNING;
                // Up and running must be set and loopback clear, and an interface may have no
                // address at all. This shows a network connection, not that anything beyond it
                // answers.
                found |= one->ifa_addr && (one->ifa_flags & (wanted | IFF_LOOPBACK)) == wanted &&
                         (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
            }
            freeifaddrs(all);
        }
        return found ? Reachability::LocalNetwork : Reachability::None;
    }

    void Step() override {
        // Backwards, so that erasing an entry moves only those already visited.
        for (std::size_t i = waiting.size(); i-- > 0;) {
            if (waiting[i].at <= Clock::realSeconds()) {
                // The "--" ends the options, so a title that begins with a dash is still taken as
                // text.
                Run({"notify-send", "--app-name=Purrloft", "--", waiting[i].title, waiting[i].text});
                waiting.erase(waiting.begin() + std::ptrdiff_t(i));
            }
        }
        // waitpid gives 0 while the program runs. Its number means that it has ended and is now
        // cleared away, and -1 that there is nothing to wait for; both leave the list.
        std::erase_if(helpers, [](pid_t helper) { return waitpid(helper, nullptr, WNOHANG) != 0; });
    }

protected:
    void Open(const std::string& link) override {
        if (SDL_OpenURL(link.c_str()) != 0) {
            Log::Warning("nothing opens " + link);
        }
    }

private:
    // A picture goes to where the player keeps pictures, and that place opens: from there it can be sent anywhere.
    void KeepPicture(const std::string& path) {
        const char* home = std::getenv("HOME");
        const std::string folder = std::string(home ? home : "/tmp") + "/Pictures/Purrloft";
        // The path needs a slash: "/a/b/cat.png" gives "/cat.png", while without one substr would
        // throw. The folder opens only after a successful copy and with a real screen; the
        // driver's name is null without video, so that is checked before it becomes a string.
        if (Files::Copy(path, folder + path.substr(path.rfind('/'))) && SDL_GetCurrentVideoDriver() &&
            std::string(SDL_GetCurrentVideoDriver()) != "offscreen") {
            Open("file://" + folder);
        }
    }

    struct Waiting {
        double at;
        std::string title, text;
    };

    bool Copy(const std::string& text) {
        const bool done = SDL_SetClipboardText(text.c_str()) == 0;
        if (done && copied) {
            Later(copied);
        }
        return done;
    }
    // Another program, without a shell, so that no text can be taken for a command.
    void Run(const std::vector<std::string>& words) {
        // These point into words, which outlives the call, and the null after them marks the end
        // of the list.
        std::vector<char*> arguments;
        for (const std::string& word : words) {
            arguments.push_back(const_cast<char*>(word.c_str()));
        }
        arguments.push_back(nullptr);
        pid_t helper = 0;
        // Returns without waiting for the program to finish, so the game doesn't stall; Step
        // collects it later. If it can't be started, that is only logged and the notification is
        // lost.
        if (posix_spawnp(&helper, arguments[0], nullptr, nullptr, arguments.data(), environ) == 0) {
            helpers.push_back(helper);
        } else {
            Log::Info(words[0] + " is not there");
        }
    }

    bool asked = false;
    std::vector<Waiting> waiting;
    // Started by Run and not yet collected by Step.
    std::vector<pid_t> helpers;
};
}

std::unique_ptr<Device> MakeDesktopDevice() { return std::make_unique<DesktopDevice>(); }
