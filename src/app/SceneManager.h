// Switches between whole screens that stand in one scene, through black. Buttons reach it as Global::scene. Scenes
// themselves change through SceneManager2.
#pragma once

#include "engine/Component.h"

class Sprite;

class LoadManager;

class [[maybe_unused]] SceneManager : public Component {
public:
    MEMBER_ENUM(Scene, None, Main, Title, Game, Ranking)
    struct Screen {
        Scene scene = Scene::None;
        Link<SceneObject> gameObject;
        FIELDS(Screen, scene, gameObject)
    };

    void SceneChange(Scene screen);

    // Set in the scene. Without `develop` no screen shows until one is asked for.
    std::vector<Screen> sceneObject;
    Scene scene = Scene::None;                   // the current one, or the first
    bool develop = false;
    Link<LoadManager> load;

    void OnWake() override;
    void OnStart() override;

    FIELDS(SceneManager, sceneObject, scene, develop, load)

private:
    friend class LoadManager;
    void SetScene();
    Link<SceneObject> current;
};

// Darkens, has the screen changed, and clears. It takes real time, whatever the game's own does.
class [[maybe_unused]] LoadManager : public Component {
public:
    static constexpr float FADE_TIME = 0.5f;

    void StartFadeOut();

    Link<Sprite> background;                     // covers the screen
    Link<SceneManager> scene;

    FIELDS(LoadManager, background, scene)

private:
    Routine Change();
    Routine Fade(float from, float to);
};
