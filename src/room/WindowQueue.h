// Windows that open by themselves wait here for one another, and for the player: each opens when nothing else is open or in hand.
// What the player taps opens at once, of course, and needs no turn.
//
//     WindowQueue::Open(WindowQueue::Turn::News, *this, [this] { ShowWindow(); });
#pragma once

#include "engine/Component.h"

class WindowQueue : public Component {
public:
    // Of several that wait, who comes first: what the player has come for and has achieved, a new day, what there is to take, what there is to read.
    enum class Turn { Own, Level, Wish, Day, Gift, News, Offer };

    // Who asks again meanwhile changes what it has asked for. It ends with the scene, or with who has asked.
    static void Open(Turn turn, Component& asker, std::function<void()> open);
    static void Forget(const Component& asker);              // the player was faster
    static bool IsEmpty();
    static bool Comes();                                     // one opens in a moment

    FIELDS(WindowQueue)
    void OnStep() override;

private:
    struct Entry {
        Turn turn;
        Link<Component> asker;
        std::function<void()> open;
    };
    inline static Link<WindowQueue> queue;                   // of the scene, from the first one that waits
    static bool Free();

    std::vector<Entry> waiting;
    float rest = 0;                                          // seconds that nothing has been open
};
