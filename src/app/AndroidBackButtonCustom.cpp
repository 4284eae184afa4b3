/*
 * Execute offers the key to the front window first and only then to ModeBack. There a feature that
 * has signed in may take it; otherwise the active scene's name decides where it leads, and a scene
 * not named here stays.
 */
#include "app/AndroidBackButtonCustom.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "data/SaveData.h"

#include <algorithm>

COMPONENT(AndroidBackButtonCustom)

namespace {
auto& Features() {                               // they sign in before the game begins
    // Built at the first call, so a sign-in during static initialisation finds the list ready.
    static std::vector<std::function<bool()>> features;
    return features;
}
}

bool AndroidBackButtonCustom::SignIn(std::function<bool()> takes) {
    Features().push_back(std::move(takes));
    return true;
}

void AndroidBackButtonCustom::ModeBack() {
    const std::string& scene = World::activeScene();
    const bool arrives = SceneManager2::instance && SceneManager2::instance->isChanging();       // what it opens by itself comes only then
    // While a scene change runs, the key is swallowed before a feature is asked.
    if (arrives || std::ranges::any_of(Features(), [](const auto& takes) { return takes(); })) {
        return;
    }
    if (scene == "Ranking") {
        SceneManager2::To("StageSelect000");
    } else if (scene == "StageSelect000") {
        SceneManager2::To(SaveData::instance && SaveData::instance->data.cageStartFlag ? "Cage" : "Title");
    } else if (scene == "Babyroom") {
        SceneManager2::To("Cage");
    } else if (scene == "Cage") {
        SceneManager2::To("Title");
    }
}

void AndroidBackButtonCustom::Execute() {
    if (!MessageWindow::GoBack()) {
        ModeBack();
    }
}
