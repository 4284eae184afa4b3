// Films for a reward: a window with a gauge, which each film that is seen to its end fills a little. When it is full, the reward is
// granted, and the offer rests for a while. How many films it takes, and when there are some, the server says: see DiamondShop.
// The template FilmOffer brings it with its window, FilmSign the button that leads there.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"
#include "engine/OfScene.h"
#include "net/DiamondShop.h"

class Label;
class MessageWindow;
class Sprite;

class OrvidAdsButton : public Component {
public:
    inline static OfScene<bool> VideoPlaying;    // one is shown; the back key waits
    inline static OfScene<bool> AnimationFlag;   // the last film fills the gauge; so does it then

    bool open() const;                           // there are films to be seen
    static float rest();                         // seconds until the next may be
    void OpenInfo();
    void OnClick();                              // watch one

    // Set in the scene.
    DiamondShop::HeartType heartType = DiamondShop::HeartType::Life;
    RewardCategory category = RewardCategory::LifeUp;    // None: the calls below are all that it brings
    int itemNum = 1;
    Link<MessageWindow> infoWindow, getItemWindow, noFilmWindow;
    Link<Sprite> heartSprite;                    // the gauge
    Link<Label> restNumLabel;
    Link<SceneObject> animationFilter;           // takes all touches while the last film fills the gauge
    CallList resultTouchMessage;                 // after the reward
    bool resultTouchMessageOnly = false;         // each film is a reward of its own: no gauge, nothing is counted

    FIELDS(OrvidAdsButton, heartType, category, itemNum, infoWindow, getItemWindow, noFilmWindow, heartSprite, restNumLabel, animationFilter,
           resultTouchMessage, resultTouchMessageOnly, heartDispPercent)
    CALLS(OrvidAdsButton, OpenInfo, OnClick)

    void OnStep() override;
    void OnPause() override { slept = !VideoPlaying; }       // a phone's film pauses the game, too

private:
    int Needed() const;
    void CountView();
    void Grant();
    float heartDispPercent = 0;
    bool slept = false;                          // since it was looked at
};
