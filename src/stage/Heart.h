// The hearts that a scene shows: as many as the player has, up to `slots`, which lie beside or on one another as the
// scene wants it. The last one flies to the play button of the map; hearts that were bought drop in one by one.
#pragma once

#include "engine/Component.h"
#include "engine/OfScene.h"

class Particles;
class Sprite;

class Heart : public Component {
public:
    // Hearts that the player has, but that are still dropping in: counters leave them out.
    inline static OfScene<int> HeartAnimeNum;
    static std::string ShownNumber(int keptBack = 0);
    static std::string MinutesText(float seconds);     // "12:05"
    static std::string RestTime();                     // until the next one comes: "12:05"
    static std::string TimeText();                     // the same, or what is left of free play, or that all are there

    // A pack was bought: its hearts drop in where they can be seen, at home and on the map.
    static bool BuyHeartAnimeFlag() { return buyHeartAnimeFlag; }
    static void BuyHeartAnimeFlag(bool bought);

    // A heart flies to a place, then the method of that object is called. One that costs nothing stays in its slot, too.
    void PlayAnimation(Link<SceneObject> targetObject, const std::string& targetFunc, Link<SceneObject> fallTarget,
                       bool free);
    void Free() { free = true; }                       // all plays of this scene are free

    // Set in the scene.
    int slots = 5;
    Link<Sprite> heartBase, heartFrame;                // copied for each slot
    Link<Sprite> heartFree;                            // the mark of free play, over the last heart
    Link<SceneObject> animeFilter;                     // keeps fingers away during the flight
    Link<Particles> heartParticle, heartLoopParticle, buyHeartParticle;
    std::vector<Link<Sprite>> buyHeartList;            // those that drop in

    FIELDS(Heart, slots, heartBase, heartFrame, heartFree, animeFilter, heartParticle, heartLoopParticle, buyHeartParticle,
           buyHeartList)
    CALLS(Heart, PlayParticle, PlaySound)

    void OnStart() override;
    void OnStep() override;
    void PlayParticle();                               // the flight has ended
    void PlaySound();                                  // a bought heart has landed

private:
    void BuyHeartAnime();
    inline static bool buyHeartAnimeFlag = false;
    bool free = false;
    std::vector<Link<Sprite>> heartList;
    Link<Sprite> moveHeart;                            // the one that flies
    Call landed;
};
