// The form through which a player writes to the makers: it opens the phone's mail program with a letter that says what
// is asked, and from which device. There is one where the server has told the address to write to.
#pragma once

#include "engine/Component.h"

class Collider;
class Label;
class PopupList;
class TextInput;
class TweenScale;

class ContactManager : public Component {
public:
    inline static bool ContactFlag = false;      // the server has told an address
    inline static std::string MAIL_ADRESS = "support@purrloft.example";

    void OpenMailer();                           // the "send" button

    // Set in the scene; each may be missing.
    Link<PopupList> popupList;                   // what it is about
    Link<TextInput> gmailInput;                  // where to answer
    Link<Label> desLabel, errorLabel;
    Link<TweenScale> errorTween;
    Link<Collider> yesCollider;                  // of the "send" button: off while the list covers it
    Link<SceneObject> contactButton, inviteButton;

    void OnEnable() override { SetText(); }
    void OnStep() override;

    FIELDS(ContactManager, popupList, gmailInput, desLabel, errorLabel, errorTween, yesCollider, contactButton,
           inviteButton)
    CALLS(ContactManager, OpenMailer, SetText)

    void SetText();

private:
    void GmailError();
};
