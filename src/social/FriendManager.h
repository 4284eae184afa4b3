// Friends and what happens between them.
#pragma once

class FriendManager {
public:
    // Tells a friend of the strokes that their cats were given. Nothing to tell outside a visit.
    static void StrokeAnimal(int userId, int otherOS) {}
};
