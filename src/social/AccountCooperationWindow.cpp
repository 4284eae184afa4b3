#include "social/AccountCooperationWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/TextInput.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "social/DeviceChangeCode.h"
#include "social/FriendInfo.h"

#include <algorithm>

COMPONENT(AccountCooperationWindow)

using Velmora::Scenic::WWW::Json::URL;

namespace {
constexpr const char* kService = "Facebook";
std::string Text(const char* key) { return LocalizationCustom::Get(key); }
}

std::string AccountTakeoverJson::GetUserName() const {
    return PlayerName(userName);
}

void AccountCooperationWindow::OnStart() { Show(serviceItem, Device::Current().canSignIn()); }

void AccountCooperationWindow::Connect(bool busy) { DeviceChangeCode::Wait(errand, waiting, busy); }

// One question at a time.
void AccountCooperationWindow::Ask(const std::string& url, FormFields form, Answer then) {
    if (errand) {
        return;
    }
    Connect(true);
    form.insert(form.begin(), {"generateId", Global::deviceId});
    Vm::Json::JsonController<AccountTakeoverJson>(url, [this, then](AccountTakeoverJson& reply) {
        Connect(false);
        then(reply);
    }, [this] { Refuse("350"); }, std::move(form), this);
}

// What leads to this home, or takes it to another phone, once the server has the whole of it.
void AccountCooperationWindow::AskWhenWhole(const std::string& url, FormFields form, Answer then) {
    if (errand) {
        return;
    }
    Connect(true);
    UserStatus::SaveWhole([self = Link<AccountCooperationWindow>(*this), url, form, then](bool whole) {
        if (self) {
            self->Connect(false);
            if (whole) {
                self->Ask(url, form, then);
            } else if (!UserStatus::isForced()) {              // else another home is just coming
                self->OpenInformation(Text("350"));
            }
        }
    });
}

// Nobody moves here, unless that has happened before.
void AccountCooperationWindow::Refuse(const char* key) {
    Connect(true);
    UserStatus::FindWhoHasCome([self = Link<AccountCooperationWindow>(*this), key] {
        if (self) {
            self->Connect(false);
            self->OpenInformation(Text(key));
        }
    });
}

void AccountCooperationWindow::OpenInformation(const std::string& text) {
    informationWindow->text(text);
    informationWindow->Open();
}

// ----------------------------------------------------------------------------------------------- a name and a password

void AccountCooperationWindow::ClickMethodItem(const std::string& method) {
    if (errand) {
        return;
    }
    takeoverType = FromText<TakeoverType>(method).value_or(TakeoverType::VmAccount);
    if (takeoverType == TakeoverType::VmAccount) {
        nameInput->SetQuietly("");
        nameWindow->Open();
        return;
    }
    Connect(true);
    Device::Current().SignIn([self = Link<AccountCooperationWindow>(*this)](const Device::Identity& identity) {
        if (!self) {
            return;
        }
        self->Connect(false);
        self->takeoverId = identity.userId;
        self->accessToken = identity.accessToken;
        if (identity.userId.empty()) {
            self->OpenInformation(Text("828"));
        } else {
            self->confirmationWindow->text(kService + std::string("\n\n") + Text("829"));
            self->confirmationWindow->Open();
        }
    });
}

void AccountCooperationWindow::GetAccount() {
    if (nameInput->value().empty()) {
        return;
    }
    accountName = nameInput->value();
    Ask(URL::Account("GetAccount"), {{"name", accountName}}, [this](const AccountTakeoverJson& player) {
        nameWindow->CloseWhenOpened();
        signUp = !player.exists;
        if (player.exists && player.login) {
            Refuse("826");
        } else if (player.exists) {
            OpenAccount(player);
        } else {
            confirmationWindow->text(Text("947") + "\n\n" + Text("829"));
            confirmationWindow->Open();
        }
    });
}

void AccountCooperationWindow::OpenAccount(const AccountTakeoverJson& player) {
    WriteName(namelabel, player.GetUserName());
    ShowFace(favoriteSprite, std::max(player.iconId, 1));
    accountWindow->Open();
}

void AccountCooperationWindow::OpenPasswordInput() {
    passwordInput->SetQuietly("");
    passwordInput->placeholder(Text(signUp ? "new password" : "password"));
    passwordWindow->Open();
}

bool AccountCooperationWindow::CheckPassword(const std::string& password) {
    return std::ranges::all_of(password, [](unsigned char letter) { return letter < 128 && std::isalnum(letter); });
}

void AccountCooperationWindow::FinishInputPassword() {
    const std::string password = passwordInput->value();
    if (password.empty() || errand) {
        return;
    }
    const FormFields form = {{"name", accountName}, {"password", password}};
    passwordInput->SetQuietly("");               // nothing keeps it
    if (!signUp) {
        AskWhenWhole(URL::Account("Login"), form, [this](const AccountTakeoverJson& player) { Move(player); });
    } else if (!CheckPassword(password)) {
        OpenInformation(Text("letters and digits"));
    } else {
        AskWhenWhole(URL::Account("SignUp"), form, [this](const AccountTakeoverJson&) {
            passwordWindow->CloseWhenOpened();
            OpenInformation(Text("827"));
        });
    }
}

// The phone takes over that player's home; the delivery brings it.
void AccountCooperationWindow::Move(const AccountTakeoverJson& player) {
    UserStatus::LoadDataForcing(player.GetUserName());
}

// ------------------------------------------------------------------------------------------ an identity of another service

void AccountCooperationWindow::CheckUserAccount() {
    if (takeoverType == TakeoverType::VmAccount) {
        OpenPasswordInput();
        return;
    }
    const FormFields identity = {{"takeoverType", int(takeoverType)}, {"takeoverId", takeoverId}, {"accessToken", accessToken}};
    Ask(URL::Takeover("GetUserFromTakeoverId"), identity, [this, identity](const AccountTakeoverJson& player) {
        if (player.deviceId.empty()) {
            AskWhenWhole(URL::Takeover("SetTakeoverId"), identity,
                         [this](const AccountTakeoverJson&) { OpenInformation(kService + std::string("\n\n") + Text("827")); });
        } else if (player.deviceId == Global::deviceId) {
            Refuse("826");
        } else {
            OpenAccount(player);
        }
    });
}

void AccountCooperationWindow::ChangeAccount() {
    if (takeoverType == TakeoverType::VmAccount) {
        OpenPasswordInput();
        return;
    }
    AskWhenWhole(URL::Takeover("ChangeGenerateId"),
                 {{"takeoverType", int(takeoverType)}, {"takeoverId", takeoverId}, {"accessToken", accessToken}},
                 [this](const AccountTakeoverJson& player) { Move(player); });
}
