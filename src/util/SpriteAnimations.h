// Flip books on sprites: lists of frames, and named patterns of numbered pictures. Scenes set them up.
#pragma once

#include "engine/Component.h"
#include "engine/Picture.h"

#include <functional>

class Sprite;

namespace Velm {
// Begins with its first frame at every showing; without `roop` it holds the last one. Empty frames, which have neither
// time nor picture, are skipped.
class [[maybe_unused]] SimpleAnimation : public Component {
public:
    bool play = true, roop = false, makePixelPerfect = false;
    Link<Sprite> sprite;
    int currentIndex = 0;

    FIELDS(SimpleAnimation, play, roop, makePixelPerfect, sprite)

    void OnEnable() override;
    void OnStep() override;

protected:
    virtual int FrameCount() const = 0;
    virtual bool IsEmpty(int index) const = 0;
    virtual float FrameTime(int index) const = 0;
    virtual void ShowFrame(int index) = 0;

private:
    void ShowFrom(int index);
    float elapsed = 0;
};

class [[maybe_unused]] QuilSpriteSimpleAnimation : public SimpleAnimation {
public:
    struct Status {
        float time = 0;                                      // seconds that it stays
        std::string spriteName;
        FIELDS(Status, time, spriteName)
    };
    std::vector<Status> statusList;
    FIELDS(QuilSpriteSimpleAnimation, statusList)

protected:
    int FrameCount() const override { return int(statusList.size()); }
    bool IsEmpty(int index) const override {
        return statusList[index].time == 0 && statusList[index].spriteName.empty();
    }
    float FrameTime(int index) const override { return statusList[index].time; }
    void ShowFrame(int index) override;
};

class [[maybe_unused]] Quil2DSpriteSimpleAnimation : public SimpleAnimation {
public:
    struct Status {
        float time = 0;
        PictureRef sprite;
        FIELDS(Status, time, sprite)
    };
    std::vector<Status> statusList;
    FIELDS(Quil2DSpriteSimpleAnimation, statusList)

protected:
    int FrameCount() const override { return int(statusList.size()); }
    bool IsEmpty(int index) const override { return statusList[index].time == 0 && !statusList[index].sprite; }
    float FrameTime(int index) const override { return statusList[index].time; }
    void ShowFrame(int index) override;
};

class [[maybe_unused]] QuilSpriteAnimation : public Component {
public:
    struct Pattern {
        std::string patternName;
        std::string spriteName;                              // frame n shows this and the number n, from 1 on
        int animationCount = 0;                              // frames
        float animationSpeed = 0;                            // seconds a frame
        bool roop = false;
        Link<SceneObject> finishGameObject;                  // told when the order leaves this pattern
        std::string finishSendMessage;
        FIELDS(Pattern, patternName, spriteName, animationCount, animationSpeed, roop, finishGameObject,
               finishSendMessage)
    };

    int ChangeAnimation(const std::string& name);            // its place in the list; 0 when there is none
    void ChangeAnimation(int index);
    void Play();
    void Pause() { pause = true; }
    void Stop();
    void SetRandomAnimationSpeed();                          // so that copies run out of step

    std::string initAnimation;
    bool play = true;
    bool order = false;                                      // after a pattern comes the next one of the list
    bool roop = false;                                       // and after the last one the first
    std::vector<Pattern> patternList;
    Link<Sprite> sprite;
    Link<SceneObject> finishGameObject;
    std::string finishSendMessage;
    std::function<void()> finish;

    int animationCount = 0;                                  // the frame shown, from 0
    float animationSpeed = 0;                                // seconds that it has been shown
    bool stop = false, pause = false;

    FIELDS(QuilSpriteAnimation, initAnimation, play, order, roop, patternList, sprite, finishGameObject,
           finishSendMessage)
    CALLS(QuilSpriteAnimation, ChangeAnimation, Play, Pause, Stop, SetRandomAnimationSpeed)

    void OnWake() override { orderCount = ChangeAnimation(initAnimation); }
    void OnStep() override;

private:
    void NextFrame(const Pattern& pattern);
    void ShowFrame();
    int currentPattern = -1, orderCount = 0;
};
}
