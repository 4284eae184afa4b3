// Plays one stage: the ready window starts it, and the board tells it of moves.
#pragma once

#include "play/GameManager.h"

class Label;
class Sprite;

class StageModeManager : public GameManager {
public:
    // What is played instead of a stage of a world.
    inline static bool CreateFlag = false;             // a player's own stage
    inline static bool TryFlag = false;                // one that is tried out
    inline static bool BattleFlag = false, GuildFlag = false, WeeklyEvent = false;

    void Create();                                     // begins the play, once
    void Stalemate();                                  // no move is left

    int restTouchTotal = 0;                            // moves of the stage; 0: no limit
    bool restTouchInit = false;
    int restTouchPlus = 0;                             // more, from boosters
    int restTouchValue = 0;                            // left
    int restTouch() const { return restTouchValue; }
    void restTouch(int value) { restTouchValue = value; }

    bool ColorFlower = false;                          // the stage has coloured flowers
    Link<Sprite> flowerSprite;

    void OnWake() override;

    FIELDS(StageModeManager, restTouchTotal, restTouch, ColorFlower, flowerSprite)
    CALLS(StageModeManager, BlockReleaseBonus, Stop, StopFinish, Stalemate)

private:
    bool create = false;
};
