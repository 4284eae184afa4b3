// A cat from elsewhere comes by and would like to eat. The server says whose cat it is, the game what it wishes for: dishes that the
// player has. It stays for an hour. Who serves it in time gets coins and a heart, and after a while the next one comes.
#pragma once

#include "engine/Component.h"

class CageManager;
class Label;
class MessageWindow;
class Sprite;

class EmergencyOrderManager : public Component {
public:
    inline static bool IsCheck = false;          // the player has looked at the wish: the cat may walk about
    static bool Present();                       // a visitor is here
    static std::string RestTime();

    void OpenEmergencyOrder();
    void Check();                                // serves the dishes
    [[maybe_unused]] void CloseEmergencyOrder();
    void Visit();                                // the visitor's own home

    // ---- items of the town that somebody asks for; an id of 0 is nothing
    static int Have(int itemId);
    static bool CheckNum(int itemId, int needed) { return itemId == 0 || Have(itemId) >= needed; }
    static int GetCoinNum();                     // that the visitor pays

    // Set in the scene.
    Link<CageManager> cageManager;
    Link<MessageWindow> messageWindow, successWindow, failureWindow;     // failure: some of what it asks for is missing
    Link<Sprite> buttonImage;
    std::vector<Link<Sprite>> animalImages;      // of the visitor: while it asks, and when it thanks
    Link<SceneObject> newMark;                   // on the button, until the wish was looked at
    std::vector<Link<SceneObject>> wishes;       // its lines
    Link<SceneObject> reward;
    Link<Label> restTimeLabel, ownerLabel;
    Link<Label> emergencyUserNameLabel;          // on the button: whose cat it is

    FIELDS(EmergencyOrderManager, cageManager, messageWindow, successWindow, failureWindow, buttonImage, animalImages, newMark, wishes, reward,
           restTimeLabel, ownerLabel, emergencyUserNameLabel)
    CALLS(EmergencyOrderManager, OpenEmergencyOrder, Check, CloseEmergencyOrder, Visit)

    void OnStart() override;
    void OnStep() override;

private:
    void GetOtherUserData();                     // asks for the next visitor, or shows the one that is here
    bool SetEmergencyOrder();                    // the one that was asked for comes in
    void ShowWishes();
    static std::string Owner();

    int emergencyUserId = 0, emergencyAnimalId = 0;            // who comes next
    std::string emergencyUserName;
    bool shown = false;                          // the cat is in the room
};
