// Calls on somebody who stands in none of the player's lists: a few homes to choose from. Petting the cats there fills a meter,
// and a full one brings a heart, three times a day. The visit itself is that of PostManager; members of guilds are visited this
// way, too.
#pragma once

#include "app/ServerList.h"

class MessageWindow;
class Sprite;

class VisitManager : public Component {
public:
    static constexpr float FriendStrokeValueMax = 1000;
    static constexpr int HeartsADay = 3;

    static void SetVisitCage(int userId);        // … and the strokes there count
    static bool VisitMode();                     // such a home is shown
    MEMBER_ENUM(StrokeType, Stroke, Eat)
    static void AddFriendStrokeValue(StrokeType type);

    void OpenVisitWindow();
    void OpenFinish();                           // the heart has been seen

    // ---- set in the scene
    Link<MessageWindow> visitWindow, visitDesWindow, getItemWindow;
    Link<ServerList> list;
    Link<SceneObject> finger;                    // points to the way here
    Link<SceneObject> friendHeartMeterObject, friendHeartSprite, target;       // the heart flies from the meter to the target
    Link<Sprite> friendStrokeMeterSprite;

    FIELDS(VisitManager, visitWindow, visitDesWindow, getItemWindow, list, finger, friendHeartMeterObject, friendHeartSprite, target,
           friendStrokeMeterSprite)
    CALLS(VisitManager, OpenVisitWindow, OpenFinish)

    void OnStart() override;
    void OnStep() override;

private:
    struct UserInfo {
        int userId = 0;
        std::string userName;
        int catId = 1, bedId = 1;
        FIELDS(UserInfo, userId, userName, catId, bedId)
    };
    struct VisitUser {
        std::vector<UserInfo> userList;
        FIELDS(VisitUser, userList)
    };
    friend class VisitUserButton;

    Routine GiveHeart();
    std::vector<UserInfo> users;
    inline static int UserId = 0;                // whose home was chosen here
    inline static float FriendStrokeValue = 0;
    bool FriendHeartGet = false;                 // one for each visit
};

// One of the homes to choose from: who lives there, and on what its cat sleeps.
class VisitUserButton : public Component {
public:
    void Init(const VisitManager::UserInfo& user, int place);
    void OnClick() { VisitManager::SetVisitCage(userId); }

    Link<Sprite> cat, bed, back;
    Link<Label> userName;
    FIELDS(VisitUserButton, cat, bed, back, userName)
    CALLS(VisitUserButton, OnClick)

private:
    int userId = 0;
};
