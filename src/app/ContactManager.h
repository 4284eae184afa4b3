// The forms through which a player writes to the makers: they open the phone's mail program with a letter that says what
// is asked, and from which device.
#pragma once

#include "engine/Component.h"

class Collider;
class Label;
class PopupList;
class TextInput;
class TweenScale;

namespace Vm {
// The same form for a game with texts of its own: a class derives from this one and says them.
class [[maybe_unused]] ContactManagerUGUIBase : public Component {
public:
    struct Topic {
        std::string name, description;
    };
    virtual std::vector<Topic> Category() const = 0;
    virtual std::string TitleText() const = 0;
    virtual std::string DescriptionText() const = 0;
    virtual std::string ErrorText() const = 0;
    virtual std::string ExampleMailAddress() const = 0;
    virtual std::string Caution() const = 0;
    virtual std::string GenerateId() const = 0;  // the player's ids: the server's, and the one that friends see
    virtual std::string PublicId() const = 0;

    std::string MailAddress() const;             // to write to: kept for each class
    void MailAddress(const std::string& address);
    void OpenMailer();

    // Set in the scene; each may be missing.
    std::string _mailAddressDfault;
    Link<PopupList> _dropdown;
    Link<TextInput> _gmailInputField;
    Link<Label> _titleText, _descriptionText, _exampleMailAddressText, _errorText;

    void OnEnable() override { Initialize(); }
    FIELDS(ContactManagerUGUIBase, _mailAddressDfault, _dropdown, _gmailInputField, _titleText, _descriptionText,
           _exampleMailAddressText, _errorText)
    CALLS(ContactManagerUGUIBase, Initialize, OpenMailer)

    void Initialize();

private:
    Routine ErrorGmail();
};
}

// The game's own. There is one where the server has told the address to write to.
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
    CALLS(ContactManager, OpenMailer, SetText, Open)

    void SetText();
    void Open() { SetText(); }                   // its window does: in today's language, without the last error

private:
    void GmailError();
};
