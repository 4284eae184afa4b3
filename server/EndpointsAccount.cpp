// Accounts with a name and a password, and identities of other services: both lead a player to a new device.
#include "server/EndpointTables.h"

namespace standin {
namespace {

std::string AccountName(const Call& call) { return "account:" + call.Text("name"); }

std::string TakeoverName(const Call& call) {
    return "takeover:" + call.Text("takeoverType") + ":" + call.Text("takeoverId");
}

void Describe(Call& call, const Player& player) {
    call.reply["userName"] = UserName(player);
    call.reply["iconId"] = IconId(player);
}

// The player behind this name when the password is right; else the reply says no.
std::optional<Player> Enter(Call& call) {
    const auto login = call.players.FindLogin(AccountName(call));
    if (login && CheckPassword(call.Text("password"), login->password)) return call.players.FindNumber(login->player);
    call.reply["error"] = "wrong name or password";
    return std::nullopt;
}

void GetAccount(Call& call) {
    const auto login = call.players.FindLogin(AccountName(call));
    const auto owner = login ? call.players.FindNumber(login->player) : std::nullopt;
    call.reply["exists"] = owner.has_value();
    call.reply["login"] = owner && owner->device == call.device();
    if (owner) Describe(call, *owner);
}

void SignUp(Call& call) {
    if (!call.player) call.reply["error"] = "unknown device";
    else if (call.Text("name").empty() || call.Text("password").empty()) call.reply["error"] = "empty";
    else if (call.players.FindLogin(AccountName(call))) call.reply["error"] = "taken";
    else call.players.SaveLogin(AccountName(call), {call.player->number, HashPassword(call.Text("password"))});
}

void Login(Call& call) {
    const auto owner = Enter(call);
    if (!owner) return;
    if (call.device().empty()) {
        call.reply["error"] = "no device";
        return;
    }
    Describe(call, *owner);
    MoveHere(call, *owner);
}

void ChangeName(Call& call) {
    const auto owner = Enter(call);
    const std::string newName = "account:" + call.Text("newName");
    if (!owner) return;
    if (call.Text("newName").empty() || call.players.FindLogin(newName)) {
        call.reply["error"] = "taken";
        return;
    }
    call.players.SaveLogin(newName, *call.players.FindLogin(AccountName(call)));
    call.players.RemoveLogin(AccountName(call));
}

void ChangePassword(Call& call) {
    const auto owner = Enter(call);
    if (!owner) return;
    if (call.Text("newPassword").empty()) call.reply["error"] = "empty";
    else call.players.SaveLogin(AccountName(call), {owner->number, HashPassword(call.Text("newPassword"))});
}

void GetUserFromTakeoverId(Call& call) {
    const auto login = call.players.FindLogin(TakeoverName(call));
    const auto owner = login ? call.players.FindNumber(login->player) : std::nullopt;
    call.reply["deviceId"] = owner ? owner->device : "";
    if (owner) Describe(call, *owner);
}

void SetTakeoverId(Call& call) {
    if (!call.player || call.Text("takeoverId").empty()) call.reply["error"] = "unknown device";
    else call.players.SaveLogin(TakeoverName(call), {call.player->number, ""});
}

void ChangeGenerateId(Call& call) {
    const auto login = call.players.FindLogin(TakeoverName(call));
    const auto owner = login ? call.players.FindNumber(login->player) : std::nullopt;
    if (!owner || call.device().empty()) {
        call.reply["error"] = "unknown";
        return;
    }
    Describe(call, *owner);
    MoveHere(call, *owner);
    call.reply["deviceId"] = call.device();
}

}

const std::map<std::string_view, Handler> accountEndpoints = {
    {"/Account/GetAccount", GetAccount},
    {"/Account/SignUp", SignUp},
    {"/Account/Login", Login},
    {"/Account/ChangeName", ChangeName},
    {"/Account/ChangePassword", ChangePassword},
    {"/Takeover/GetUserFromTakeoverId", GetUserFromTakeoverId},
    {"/Takeover/SetTakeoverId", SetTakeoverId},
    {"/Takeover/ChangeGenerateId", ChangeGenerateId},
};

}
