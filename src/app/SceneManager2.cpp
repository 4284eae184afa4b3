#include "app/SceneManager2.h"

#include "app/Errand.h"
#include "app/MainManager.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Clock.h"
#include "engine/Package.h"
#include "engine/Panel.h"
#include "engine/Screen.h"
#include "engine/Time.h"
#include "net/Resources.h"

#include <algorithm>
#include <optional>

COMPONENT(SceneManager2)

namespace {
// Whether the new scene lacks nothing any more. Who returns to a full home on a slow phone sees its last cats a little later.
// While the clock is held there is nothing to wait for: every picture is whole.
class Arrival {
public:
    bool IsComplete() {
        constexpr double longest = 2;             // seconds
        constexpr int settled = 2;                // pictures: what has just come is missing in the first one
        before = PackageLoad::Opening() ? Screen::wholePictures() : before;
        asked = asked.value_or(Clock::realSeconds());                  // the game's own seconds are longer on a slow phone
        return Screen::wholePictures() >= before + settled || Clock::realSeconds() - *asked >= longest || Clock::held();
    }

private:
    int before = Screen::wholePictures();
    std::optional<double> asked;
};
Arrival arrival;
}

void SceneManager2::OnWake() {
    if (instance) {
        object().RemoveComponent(*this);
        return;
    }
    instance = *this;
    object().KeepAcrossScenes();
    fadeTimer = fadeTime;                         // the run begins in the dark
    if (!fadeSprite) {
        Debug::LogError("fadeSprite");
    }
}

void SceneManager2::Load(const std::string& sceneName) {
    if (!nextSceneName.empty()) {
        return;
    }
    Errand::SceneLeaves();
    const std::string& leaving = World::activeScene();
    isSave = leaving == "Cage" || leaving == "Babyroom" || leaving == "Paradise" || leaving == "Stage";
    Time::scale = 1;
    Resources::CleanCache();
    Resources::LoadStop = true;                   // the next scene's ResourcesManager lifts it
    nextSceneName = sceneName;
    if (MainManager::instance) {
        MainManager::instance->DisplayFillter(true);
    }
    Show(loading, true);
    step = Step::Fadeout;
}

void SceneManager2::Fade(float change) {
    fadeTimer = std::clamp(fadeTimer + change, 0.0f, fadeTime);
    for (const auto& panel : {fadeSprite, tutorial}) {
        if (panel) {
            panel->alpha = fadeTime > 0 ? fadeTimer / fadeTime : float(change > 0);
        }
    }
}

// The two saves take a frame each, so that no single one is long, and both are done before the next scene may begin.
void SceneManager2::OnStep() {
    constexpr float patience = 0.4f;              // most answers come sooner
    waited = Errand::LeadsAway() ? waited + Time::unscaledDelta() : 0;
    Show(way, waited > patience);
    switch (step) {
    case Step::None: break;
    case Step::Fadeout:
        Fade(Time::delta());
        if (fadeTimer >= fadeTime) {
            loadingScene = World::LoadSceneInBackground(nextSceneName);
            step = loadingScene ? Step::SaveOther : Step::NewScene;
        }
        break;
    case Step::SaveOther:
        if (isSave) {
            SaveData::instance->SaveOtherData();
        }
        step = Step::Save;
        break;
    case Step::Save:
        if (isSave) {
            SaveData::instance->Save();
        }
        step = Step::Release;
        break;
    case Step::Release:
        if (loadingScene->progress >= 0.9f) {
            loadingScene->allowed = true;
            step = Step::WaitForScene;
        }
        break;
    case Step::WaitForScene:
        if (loadingScene->done) {
            step = Step::NewScene;
        }
        break;
    case Step::NewScene:
        if (!loadingScene || loadingScene->progress < 1) {
            Resources::LoadStop = false;          // it can't be loaded, and the old scene goes on
        }
        loadingScene = nullptr;
        nextSceneName.clear();
        arrival = {};
        step = Step::Fadein;
        break;
    case Step::Fadein:
        if (fadeTimer >= fadeTime && !arrival.IsComplete()) {
            break;
        }
        Fade(-Time::delta());
        if (fadeTimer <= 0) {
            step = Step::FadeinComplete;
        }
        break;
    case Step::FadeinComplete:
        step = Step::None;
        Show(loading, false);
        if (MainManager::instance) {
            MainManager::instance->DisplayFillter(false);
        }
        if (auto finish = std::exchange(FadeinFinish, nullptr)) {
            finish();
        }
        break;
    }
}
