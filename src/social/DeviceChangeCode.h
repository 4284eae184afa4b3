// Moving to another phone by code: the old one gets a code for a change, the new one takes both codes.
#pragma once

#include "app/Errand.h"
#include "engine/Component.h"

class Label;
class MessageWindow;
class TextInput;

class DeviceChangeCode : public Component {
public:
    // One question at a time, and a mark that turns meanwhile: also on the other ways to a new phone.
    static void Wait(std::optional<Errand>& errand, const Link<SceneObject>& mark, bool waits);

    void OpenChangeWindow();                     // on the new phone
    void DeviceLoadChangeCode();                 // on the old one: all is sent to the server, then it gives a code
    void DeviceExecuteDeviceChange();

    // ---- set in the scene
    Link<MessageWindow> changeWindow, codeWindow, errorWindow;
    Link<TextInput> uiInputChangeCode, uiInputInvitationCode;
    Link<Label> changeCodeLabel, invitationCodeLabel, expirationDateLabel;
    Link<SceneObject> waiting;

    FIELDS(DeviceChangeCode, changeWindow, codeWindow, errorWindow, uiInputChangeCode, uiInputInvitationCode, changeCodeLabel,
           invitationCodeLabel, expirationDateLabel, waiting)
    CALLS(DeviceChangeCode, OpenChangeWindow, DeviceLoadChangeCode, DeviceExecuteDeviceChange)

private:
    void AskForCode();
    void AskForHome(const std::string& invitation, const std::string& code);
    void Fail(const std::string& key);           // "": without a word
    void Wait(bool waits) { Wait(errand, waiting, waits); }
    std::optional<Errand> errand;                // while it lasts, nothing else can be touched
};
