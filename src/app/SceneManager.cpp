#include "app/SceneManager.h"

#include "data/Global.h"
#include "engine/Sprite.h"
#include "engine/Time.h"

#include <cmath>

COMPONENT(SceneManager)
COMPONENT(LoadManager)

void SceneManager::OnWake() { Global::scene = *this; }

void SceneManager::OnStart() {
    for (const Screen& screen : sceneObject) {
        if (screen.gameObject) {
            screen.gameObject->active(false);
        }
    }
    if (develop) {
        SceneChange(scene == Scene::None ? Scene::Title : scene);
    }
}

void SceneManager::SceneChange(Scene screen) {
    if (load) {
        scene = screen;
        load->StartFadeOut();
    }
}

void SceneManager::SetScene() {
    for (const Screen& screen : sceneObject) {
        if (screen.scene == scene && screen.gameObject) {
            if (current) {
                current->active(false);
            }
            current = screen.gameObject;
            current->active(true);
            return;
        }
    }
}

void LoadManager::StartFadeOut() {
    object().active(true);
    StopRoutines();                              // a newer wish replaces the running one
    StartRoutine(Change());
}

Routine LoadManager::Change() {
    background->enabled(true);
    co_await Fade(0, 1);
    scene->SetScene();
    co_await Fade(1, 0);
    background->enabled(false);
    object().active(false);
}

Routine LoadManager::Fade(float from, float to) {
    for (float time = 0; time < FADE_TIME; time += Time::unscaledDelta()) {
        background->color({0, 0, 0, std::lerp(from, to, time / FADE_TIME)});
        co_await NextFrame();
    }
    background->color({0, 0, 0, to});
}
