// The post box, and the visit to a friend's home that starts there.
#pragma once

#include <string>

class PostManager {
public:
    inline static bool VisitMode = false;        // a friend's home is being visited
    // Of the visited home; nothing outside a visit.
    inline static int FriendExtension = 0;
    inline static std::string FriendExtensionFloor;
    inline static int UserId = 0, OtherOS = 0;
};
