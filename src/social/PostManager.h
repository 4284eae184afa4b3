// Visits to other players' homes: every "visit" button calls VisitFromUserId. When the answer is there, the home scene
// opens anew and shows that player's cats, things and floors; what it shows comes from room/HomeRows.h.
//
// The post box will join this class. All of the visit is static and lives as long as the run; nothing of it is stored.
#pragma once

#include "engine/Component.h"

#include <memory>

struct CityData;
namespace Velmora::Scenic::WWW::Json { class JsonOperation; }

class PostManager : public Component {
public:
    // Somebody else's home is shown: nothing in it is changed, and nothing is written to the player's own rows.
    static bool Visiting() { return VisitMode; }

    static void VisitFromUserId(int userId, int otherOS);      // otherOS: as the list says that the player was found in

    // The window that opens again when the player is back.
    MEMBER_ENUM(WindowType, Post, Friend, Ranking)
    static void SetAutoOpen(WindowType type);
    static bool GetAutoOpen();
    inline static bool AutoOpen = false;

    static void SetUserIcon();                   // others see the player's favourite cat

    // ---- of the visit
    inline static bool VisitMode = false;
    inline static bool VisitOperation = false;                 // the answer is awaited
    inline static bool VoteMode = false;                       // a floor is being chosen for the vote
    inline static std::shared_ptr<const CityData> FriendCityData;              // the last visited home
    inline static int UserId = 0, OtherOS = 0;                 // who lives there; 0 at home
    inline static bool IsFriend = false, SameUser = false;     // SameUser: visited twice in a row
    inline static int FriendExtension = 0;
    inline static std::string FriendExtensionFloor, FriendComment;
    inline static int StrokeMax = 0;                           // as many of the cats can be stroked for a reward
    // -1: not offered, or done; else what it brings.
    inline static int VoteRewardNum = -1, SendStampRewardNum = -1;

    // ---- for scripts and tests: visits that player
    void DebugVisit();
    int debugVistUserId = 0;
    FIELDS(PostManager, debugVistUserId)
    CALLS(PostManager, DebugVisit)

private:
    static void VisitSuccess(Velmora::Scenic::WWW::Json::JsonOperation& reply, int userId, int otherOS);
    inline static bool setIconId = false;        // an icon is on its way
};
