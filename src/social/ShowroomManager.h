// Rooms of other players float by: the server's choice in the showroom, those that players show themselves in the shareroom. A tap
// on one tells whose it is, and leads to that home. Each is a scene of its own, for which the list is fetched first.
#pragma once

#include "engine/Clock.h"
#include "engine/Component.h"
#include "social/ShowroomData.h"

#include <memory>

class Label;
class MessageWindow;
class ShowroomFloor;
class TouchMove;

class ShowroomManager : public Component {
public:
    // ---- the ways there
    void VisitShowroom() { Visit(false); }
    void VisitShareroom() { Visit(true); }
    inline static bool ShowroomMode = false, ShareroomMode = false;          // the player is there, or in a home that was found there
    static std::string WayBack();                // the scene to which a visit returns

    // The showroom changes every few hours: news until the player has been there.
    static DateTime NowShowroomDatetime();
    static DateTime OldShowroomDatetime();

    // ---- in the scenes
    void BackCage();
    void SetUserInfo(const UserShowroomDto& room);
    int NextGuest();                             // of thirty cats, each comes once before any comes again
    void Visit();

    Link<ShowroomFloor> room;                    // the template
    Link<TouchMove> touchMove;
    Link<SceneObject> sky;                       // follows the view, a little slower
    Link<MessageWindow> infoWindow;
    Link<Sprite> catIconSprite;
    Link<Label> userNameLavel;
    Link<SceneObject> buttonObject;
    bool share = false;                          // the shareroom: one below the other

    FIELDS(ShowroomManager, room, touchMove, sky, infoWindow, catIconSprite, userNameLavel, buttonObject, share)
    CALLS(ShowroomManager, VisitShowroom, VisitShareroom, BackCage, Visit)

    void OnStart() override;
    void OnLateStep() override;

private:
    void Visit(bool share);
    inline static std::shared_ptr<const UserShowroomJson> ShowroomJson, ShareroomJson;
    UserShowroomDto currentUserShowroomDto;
    int guest = 0;
    float skyLag = 0;                            // the share of the way by which it stays behind
};
