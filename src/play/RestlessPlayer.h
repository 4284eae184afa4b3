// Plays a stage by chance as somebody who can't wait: fingers, tools, the cat's skill, pauses and calls at any moment, also while
// everything still falls. Tells what went wrong: something that counts was lost, what was paid for didn't happen, or the play went
// on in a pause. Tests and tools/restless play so.
#pragma once

#include "puzzle/BlockManager.h"

#include <map>

class MessageWindow;
class StageModeManager;

class RestlessPlayer {
public:
    explicit RestlessPlayer(BlockManager& board);      // with tools, diamonds, and a cat that knows a skill
    static void GetReady();                            // before the board opens

    std::string Play(int steps);                       // until something is wrong or the stage is decided; "": all is well
    int touches = 0, paid = 0;                         // tools, and the cat

private:
    void Act();
    void Step(int count = 1);
    void Touch(Vec2 from, Vec2 to);
    void Tap(const SceneObject& object);
    void Answer();
    void Look();
    void Expect(bool holds, const std::string& otherwise);
    const Block& Cell() const;
    std::map<BlockType, int> Becoming() const;
    int Spent() const;
    bool AnyWindow() const;
    std::string Cells() const;
    int Keys() const;
    template <class Fits> int Count(Fits&& fits) const;

    BlockManager& board;
    StageModeManager& play;
    std::vector<Link<MessageWindow>> windows;          // all of the scene
    std::string done, fault;                           // the last of what the player did
    struct Moment {
        int spent = 0, moves = 0;
        float time = 0;
        bool paused = false, waited = false, decided = false;
        std::string cells;                             // of a board that has to stand still
        std::map<BlockType, int> becomes;
    } before;
    std::map<BlockType, int> promised;                 // so many of these lie there when all changes are made
    int keys = 0, left = 0;                            // steps
    bool rested = false;
};
