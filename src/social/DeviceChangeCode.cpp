#include "social/DeviceChangeCode.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/TextInput.h"
#include "net/Service.h"
#include "net/UserStatus.h"

COMPONENT(DeviceChangeCode)

namespace {
struct ChangeCode {
    std::string newDeviceChangeCode, expirationDatetime;
    FIELDS(ChangeCode, newDeviceChangeCode, expirationDatetime)
};
struct IsComplete {
    bool isComplete = false;
    int errorCode = 0;
    FIELDS(IsComplete, isComplete, errorCode)
};

// Long numbers are read and typed in threes.
std::string InThrees(const std::string& code) {
    std::string text;
    for (std::size_t i = 0; i < code.size(); i++) {
        text += (i > 0 && i % 3 == 0 ? " " : "") + code.substr(i, 1);
    }
    return text;
}
std::string WithoutBlanks(std::string code) {
    std::erase(code, ' ');
    return code;
}
}

void DeviceChangeCode::Wait(std::optional<Errand>& errand, const Link<SceneObject>& mark, bool waits) {
    if (errand) {
        errand->End();
    }
    errand = waits ? std::optional(Errand::Begin()) : std::nullopt;
    Show(mark, waits);
}
void DeviceChangeCode::Fail(const std::string& key) {
    Wait(false);
    if (!key.empty()) {
        errorWindow->text(LocalizationCustom::Get(key));
        errorWindow->Open();
    }
}

void DeviceChangeCode::DeviceLoadChangeCode() {
    if (errand) {
        return;
    }
    Wait(true);
    UserStatus::SaveWhole([self = Link<DeviceChangeCode>(*this)](bool whole) {
        if (self) {                              // the answer may come to another scene
            whole ? self->AskForCode() : self->Fail("457");
        }
    });
}

void DeviceChangeCode::AskForCode() {
    const auto answered = [this](Velm::JsonOperation& reply) {
        const auto code = reply.GetJson<ChangeCode>();
        if (!code || code->newDeviceChangeCode.empty() || code->expirationDatetime.empty()) {
            Fail("457");
            return;
        }
        Fail("");
        const DateTime until = DateTime::Parse(code->expirationDatetime);
        Write(changeCodeLabel, InThrees(code->newDeviceChangeCode));
        Write(invitationCodeLabel, InThrees(SaveData::instance->data.resisteredId));
        Write(expirationDateLabel, LocalizationCustom::Get("454") + " " +
                                       (until.isNever() ? code->expirationDatetime : until.Text("yyyy/MM/dd HH:mm")));
        codeWindow->Open();
    };
    Service::DeviceLoadChangeCode({.success = answered, .failure = [this](Velm::JsonOperation&) { Fail("457"); }, .owner = this},
                                  Global::deviceId);
}

void DeviceChangeCode::OpenChangeWindow() {
    for (const auto& [input, example] : {std::pair(uiInputChangeCode, "123 456 789"), {uiInputInvitationCode, "987 654 321"}}) {
        input->SetQuietly("");
        input->placeholder(LocalizationCustom::Get("627") + example);
    }
    changeWindow->Open();
}

void DeviceChangeCode::DeviceExecuteDeviceChange() {
    const std::string invitation = WithoutBlanks(uiInputInvitationCode->value()), code = WithoutBlanks(uiInputChangeCode->value());
    if (invitation.empty() || code.empty() || errand) {
        return;                                  // without both codes the button does nothing
    }
    Wait(true);
    // Whoever lives here goes to the other phone, so the server needs the whole of this home, too.
    UserStatus::SaveWhole([self = Link<DeviceChangeCode>(*this), invitation, code](bool whole) {
        if (self && whole) {
            self->AskForHome(invitation, code);
        } else if (self) {
            self->Fail(UserStatus::isForced() ? "" : "350");   // another home may be just coming
        }
    });
}

void DeviceChangeCode::AskForHome(const std::string& invitation, const std::string& code) {
    const auto fail = [this](const char* key) {
        UserStatus::FindWhoHasCome([self = Link<DeviceChangeCode>(*this), key] {
            if (self) {
                self->Fail(key);
            }
        });
    };
    const auto answered = [this, fail](Velm::JsonOperation& reply) {
        const auto change = reply.GetJson<IsComplete>();
        if (change && change->isComplete && change->errorCode < 1) {
            Fail("");
            UserStatus::LoadDataForcing();
        } else {
            fail(!reply.error().empty() ? "350" : change && change->errorCode == 2 ? "458" : "459");
        }
    };
    Service::DeviceExecuteDeviceChange({.success = answered, .failure = [fail](Velm::JsonOperation&) { fail("350"); }, .owner = this},
                                       Global::deviceId, invitation, code);
}
