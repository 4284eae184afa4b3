// Moving to another phone with a name and a password, or with the identity of another service: whoever is new is signed up, and
// who is known moves here.
#pragma once

#include "app/Errand.h"
#include "engine/Component.h"
#include "net/JsonController.h"

class Label;
class MessageWindow;
class Sprite;
class TextInput;

// A player behind a name or an identity.
struct AccountTakeoverJson : Vm::Json::JsonBase {
    bool login = false;                          // it is this device's own
    bool exists = false;
    std::string deviceId;                        // of an identity: whose it is; "": nobody's yet
    std::string userName;
    int iconId = 1;                              // the favourite cat

    std::string GetUserName() const;             // never empty
    FIELDS(AccountTakeoverJson, login, exists, deviceId, userName, iconId)
};

class AccountCooperationWindow : public Component {
public:
    void ClickMethodItem(const std::string& method);           // "2" another service, "3" a name and a password
    void GetAccount();                           // whose name is it?
    void CheckUserAccount();                     // yes, sign up
    void ChangeAccount();                        // yes, that's me
    void FinishInputPassword();

    // ---- set in the scene
    Link<MessageWindow> nameWindow, passwordWindow, confirmationWindow, accountWindow, informationWindow;
    Link<TextInput> nameInput, passwordInput;
    Link<Label> namelabel;
    Link<Sprite> favoriteSprite;
    Link<SceneObject> serviceItem;               // only where the device can sign in somewhere
    Link<SceneObject> waiting;

    FIELDS(AccountCooperationWindow, nameWindow, passwordWindow, confirmationWindow, accountWindow, informationWindow, nameInput,
           passwordInput, namelabel, favoriteSprite, serviceItem, waiting)
    CALLS(AccountCooperationWindow, ClickMethodItem, GetAccount, CheckUserAccount, ChangeAccount, FinishInputPassword)

    void OnStart() override;

private:
    MEMBER_ENUM(TakeoverType, GooglePlayGamesId = 1, FacebookUserId, VmAccount)
    using Answer = std::function<void(AccountTakeoverJson&)>;

    static bool CheckPassword(const std::string& password);    // letters and digits
    void Ask(const std::string& url, FormFields form, Answer then);
    void AskWhenWhole(const std::string& url, FormFields form, Answer then);
    void Refuse(const char* key);
    void OpenAccount(const AccountTakeoverJson& player);
    void OpenInformation(const std::string& text);
    void OpenPasswordInput();
    void Move(const AccountTakeoverJson& player);
    void Connect(bool busy);

    TakeoverType takeoverType = TakeoverType::VmAccount;
    bool signUp = false;                         // the name is new
    std::string accountName, takeoverId, accessToken;
    std::optional<Errand> errand;                // while it lasts, nothing else can be touched
};
