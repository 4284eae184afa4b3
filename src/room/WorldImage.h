// Stories in pictures that fade in over one another. They wait for nobody and go at the end.
#pragma once

#include "engine/Component.h"

class Panel;
class Sprite;

// How the cats came to live here: before the player names the home.
class WorldImage : public Component {
public:
    void StartWorldImage();

    // ---- set in the scene; what fades in is invisible there
    Link<Panel> _panel;
    Link<Sprite> _phase1Sprite, _phase1CatSprite, _phase2Sprite, _phase3Sprite, _phase3TapSprite, _phase4Sprite, _phase4Effect1Sprite,
        _phase4Effect2Sprite, _phase5Sprite;
    Link<SceneObject> earlier;                       // all that the last picture covers
    FIELDS(WorldImage, _panel, earlier, _phase1Sprite, _phase1CatSprite, _phase2Sprite, _phase3Sprite, _phase3TapSprite, _phase4Sprite, _phase4Effect1Sprite,
           _phase4Effect2Sprite, _phase5Sprite)
    CALLS(WorldImage, StartWorldImage)

private:
    Routine Tell();
    int tapCount = 0;                                // how often the knock has been shown
};

// A second one, whose pictures move a little, and in which many cats come across. Whoever has its scene starts it.
class [[maybe_unused]] WorldImage2 : public Component {
public:
    void StartWorldImage();

    // ---- set in the scene
    Link<Panel> _panel;
    Link<Sprite> _phase1Sprite, _phase2Sprite, _phase3Sprite, _phase4Sprite, _whiteSprite;
    Link<SceneObject> _catsSprite;
    Vec2 startPos{0, 0}, finishPos{0, 0};            // of the cats
    FIELDS(WorldImage2, _panel, _phase1Sprite, _phase2Sprite, _phase3Sprite, _phase4Sprite, _whiteSprite, _catsSprite, startPos, finishPos)
    CALLS(WorldImage2, StartWorldImage)

    void OnStep() override;

private:
    Routine Tell();
    Routine WakeUp();
    int idx = 0;                                     // which of its two pictures each one shows
    float changeCount = 0;
};
