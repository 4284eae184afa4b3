// Guests of the town event. After some deliveries one comes by, stays for ten minutes, and would like some of the dish. Who serves
// it gets points for the ranking. The server sends the guests and counts the points; who is here stands in the player's record.
#pragma once

#include "engine/Component.h"
#include "net/JsonController.h"

class EventTopWindow;
class Label;
class MessageWindow;
class Sprite;

// Answers about guests are lists of numbers; see the two functions that read them.
struct EventVisitorJson : Vm::Json::JsonBase {
    std::vector<int> valueList;
    int GetValue(int idx) const { return idx >= 1 && idx <= int(valueList.size()) ? valueList[std::size_t(idx - 1)] : 0; }     // from 1
    FIELDS(EventVisitorJson, valueList)
};

class EventVisitor : public Component {
public:
    static bool Present();
    void Delivered();                                  // a kitchen has handed over the dish
    void CheckCreateVisitor();                         // asks for a guest when it is time

    void Open();                                       // who is here, or who may come
    void ClickRespond();                               // serves it
    void Cook();                                       // to the kitchen, for more
    // The event's cats side by side, those outside behind the others.
    static void ShowGuests(const std::vector<Link<SceneObject>>& places);

    // ---- set in the scene
    Link<EventTopWindow> topWindow;
    Link<MessageWindow> visitorWindow, nobodyWindow, failureWindow, successWindow;
    std::vector<Link<SceneObject>> visitorOnObjects;   // shown while a guest is here
    std::vector<Link<Sprite>> visitorFaces;
    std::vector<Link<SceneObject>> nobodyCats;
    Link<Sprite> visitorCatSprite, successVisitorSprite;
    Link<Label> visitorCommentLabel, visitorTimeLabel, visitorPointLabel, getPointLabel;
    Link<SceneObject> roomGuest;                       // it waits in the room
    Link<SceneObject> visitorLine;                     // what it would like, and how much of it the player has
    FIELDS(EventVisitor, topWindow, visitorWindow, nobodyWindow, failureWindow, successWindow, visitorOnObjects, visitorFaces, nobodyCats,
           visitorCatSprite, successVisitorSprite, visitorCommentLabel, visitorTimeLabel, visitorPointLabel, getPointLabel, roomGuest, visitorLine)
    CALLS(EventVisitor, Open, ClickRespond, Cook)

    void OnStart() override;
    void OnStep() override;

private:
    static void Arrive(const EventVisitorJson& reply);
    void ShowInRoom() const;
    void ShowWish() const;

    int visitorCommentIdx = 0;
    bool isConnect = false;
};
