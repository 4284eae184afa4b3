// The post box, and the visit to a friend's home that starts there.
#pragma once

#include <memory>
#include <string>

struct CityData;

class PostManager {
public:
    inline static bool VisitMode = false;        // a friend's home is being visited
    // Somebody else's home is shown: nothing in it is changed, and nothing is written.
    static bool Visiting() { return VisitMode; }
    inline static std::shared_ptr<const CityData> FriendCityData;              // the last visited home
    // Of the visited home; nothing outside a visit.
    inline static int FriendExtension = 0;
    inline static std::string FriendExtensionFloor;
    inline static int UserId = 0, OtherOS = 0;
};
