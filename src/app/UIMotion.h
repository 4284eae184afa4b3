// Small motions that scenes put on their objects. What breathes is in Breathing.h; buttons give under the finger by
// themselves.
#pragma once

#include "engine/Component.h"

class Animator;
class Sprite;

// Starts what a scene has prepared, switched off, on this object and below, and takes movements to their end.
class [[maybe_unused]] TweenManager : public Component {
public:
    void OnActiveAll();                          // movements, size, text; particles below
    void OnActiveTweenAll();                     // the same for each such component below
    static void TweenSkipAll(const SceneObject& object);       // what moves below it arrives at once

    FIELDS(TweenManager)
    CALLS(TweenManager, OnActiveAll, OnActiveTweenAll)
};

// A flip book of names: each picture stays for its time.
class [[maybe_unused]] SpriteChangeAnimation : public Component {
public:
    struct ChangeSprite {
        float changeTime = 0;
        std::string changeSpriteName;
        FIELDS(ChangeSprite, changeTime, changeSpriteName)
    };
    std::vector<ChangeSprite> changeList;
    Link<Sprite> changeSprite;

    void OnStep() override;
    FIELDS(SpriteChangeAnimation, changeList, changeSprite)

private:
    float timer = 0;
    std::size_t num = 0;
};

// A gauge whose colour tells how full it is. Between two entries the colours blend.
class [[maybe_unused]] SpriteCollorChangeFill : public Component {
public:
    struct ChangeColorList {
        Color color;
        float changenum = 0;                     // at this fill; rising from entry to entry
        FIELDS(ChangeColorList, color, changenum)
    };
    std::vector<ChangeColorList> changeColorList;
    Link<Sprite> changeSprite;

    void OnStep() override;
    FIELDS(SpriteCollorChangeFill, changeColorList, changeSprite)
};

// A mark that turns while something is on its way: once round a second.
class [[maybe_unused]] ProgressBar : public Component {
public:
    static constexpr float SPEED = -1;
    void ReStart() { start = true; }
    void InitStart() { start = true; }
    void Stop() { start = false; }
    void Finish() { start = false; }
    bool start = false;

    void OnStart() override { start = true; }
    void OnStep() override;
    FIELDS(ProgressBar, start)
    CALLS(ProgressBar, ReStart, InitStart, Stop, Finish)
};

// Plays one animation while a finger rests on its object, and another when it goes. A Button gives by itself; this is
// for what wants to do more.
class [[maybe_unused]] ButtonTapAnimation : public Component {
public:
    Link<Animator> anim;
    std::string downAnim, tapAnim;               // names of animations

    void OnPress(bool down) { down ? DownAnimation() : TapAnimation(); }
    void OnDragOut() { TapAnimation(); }
    void DownAnimation();
    void TapAnimation();

    void OnEnable() override;
    FIELDS(ButtonTapAnimation, anim, downAnim, tapAnim)
    CALLS(ButtonTapAnimation, OnPress, OnDragOut)

private:
    void Play(const std::string& animation);
    bool tapEnable = false;                      // down, and not yet up again
};

// One button opens and shuts a panel. Its animation names "MovementSpeed" as what it is sped by; pressed on the way, it
// turns round.
class [[maybe_unused]] InterchangeButton : public Component {
public:
    static constexpr const char* SpeedParamName = "MovementSpeed";
    void OpenInterchange();

    Link<Animator> animator;
    FIELDS(InterchangeButton, animator)
    CALLS(InterchangeButton, OpenInterchange)
};
