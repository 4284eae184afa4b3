// Friends and what happens between them.
#pragma once

class FriendManager {
public:
    // ---- reports to somebody whose home is visited
    static void VisitFriend(int friendId, int otherOS);        // the player is there
    static void StrokeAnimal(int friendId, int otherOS);       // … and has stroked the cats. Nothing outside a visit
    inline static int StrokeCount = 0;                         // such strokes, not yet told

    inline static bool AutoOpen = false;                       // the friends' window opens after a visit
};
