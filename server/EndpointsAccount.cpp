// What leads a player to a new device: an account with a name and a password, an identity of another service, a code.
#include "server/EndpointTables.h"
#include "server/Database.h"

#include <algorithm>

namespace standin {
namespace {

// Guessing gets slow: after five wrong answers in a row the next one has to wait, each time twice as long. Nobody is kept
// out for more than an hour.
constexpr std::int64_t Longest = 3600;
bool MayGuess(Call& call, const std::string& name) {
    Query row(call.database, "SELECT until FROM attempt WHERE name = ?", name);
    return !row.Next() || row.Number(0) <= call.now || row.Number(0) > call.now + Longest;
}

void Guessed(Call& call, const std::string& name, bool right) {
    constexpr std::int64_t Free = 5, First = 30;
    if (right) {
        call.database.Run("DELETE FROM attempt WHERE name = ?", name);
        return;
    }
    Query row(call.database, "SELECT wrong FROM attempt WHERE name = ?", name);
    const std::int64_t wrong = row.Next() ? row.Number(0) + 1 : 1;
    const std::int64_t wait = wrong < Free ? 0 : std::min(Longest, First << std::min<std::int64_t>(wrong - Free, 10));
    call.database.Run("REPLACE INTO attempt VALUES (?, ?, ?)", name, wrong, call.now + wait);
}

std::string AccountName(const Call& call) { return "account:" + call.Text("name"); }

std::string TakeoverName(const Call& call) {
    return "takeover:" + call.Text("takeoverType") + ":" + call.Text("takeoverId");
}

// Whoever knows somebody's id there isn't that person. This stands for asking the other service whether the token is theirs.
bool IsSignedIn(Call& call) {
    const bool signedIn = !call.Text("takeoverId").empty() && call.Text("accessToken") == "token of " + call.Text("takeoverId");
    if (!signedIn) {
        call.reply["error"] = "not signed in";
    }
    return signedIn;
}

void Describe(Call& call, const Player& player) {
    call.reply["userName"] = UserName(player);
    call.reply["iconId"] = IconId(player);
}

void Move(Call& call, const Player& player) {
    if (MayMoveHere(call, player)) {
        MoveHere(call, player);
    } else {
        call.reply["error"] = "a copy is missing";
    }
}

// The player behind this name when the password is right; else the reply says no.
std::optional<Player> Enter(Call& call) {
    const std::string name = AccountName(call);
    const auto login = call.players.FindLogin(name);
    if (login && !MayGuess(call, name)) {
        call.reply["error"] = "too many tries";
        return std::nullopt;
    }
    const bool right = login && CheckPassword(call.Text("password"), login->password);
    if (login) {
        Guessed(call, name, right);
    }
    if (right) {
        return call.players.FindNumber(login->player);
    }
    call.reply["error"] = "wrong name or password";
    return std::nullopt;
}

void GetAccount(Call& call) {
    const auto login = call.players.FindLogin(AccountName(call));
    const auto owner = login ? call.players.FindNumber(login->player) : std::nullopt;
    call.reply["exists"] = owner.has_value();
    call.reply["login"] = owner && owner->device == call.device();
    if (owner) {
        Describe(call, *owner);
    }
}

// Letters and digits, as the game has them entered.
bool IsPassword(const std::string& text) {
    return !text.empty() && text.size() <= 128 && std::ranges::all_of(text, [](unsigned char letter) { return std::isalnum(letter); });
}

bool IsName(const std::string& text) { return !text.empty() && text.size() <= 128; }

// Who heard no answer may say the same again.
void SignUp(Call& call) {
    const auto login = call.players.FindLogin(AccountName(call));
    if (!call.player) {
        call.reply["error"] = "unknown device";
    } else if (!IsName(call.Text("name")) || !IsPassword(call.Text("password"))) {
        call.reply["error"] = "not a name and a password";
    } else if (login && (login->player != call.player->number || !CheckPassword(call.Text("password"), login->password))) {
        call.reply["error"] = "taken";
    } else if (!login) {
        call.players.SaveLogin(AccountName(call), {call.player->number, HashPassword(call.Text("password"))});
    }
}

void Login(Call& call) {
    const auto owner = Enter(call);
    if (!owner) {
        return;
    }
    if (call.device().empty()) {
        call.reply["error"] = "no device";
        return;
    }
    Describe(call, *owner);
    Move(call, *owner);
}

void ChangeName(Call& call) {
    const auto owner = Enter(call);
    const std::string newName = "account:" + call.Text("newName");
    if (!owner) {
        return;
    }
    if (!IsName(call.Text("newName")) || call.players.FindLogin(newName)) {
        call.reply["error"] = "taken";
        return;
    }
    call.players.SaveLogin(newName, *call.players.FindLogin(AccountName(call)));
    call.players.RemoveLogin(AccountName(call));
}

void ChangePassword(Call& call) {
    const auto owner = Enter(call);
    if (!owner) {
        return;
    }
    if (!IsPassword(call.Text("newPassword"))) {
        call.reply["error"] = "not a password";
    } else {
        call.players.SaveLogin(AccountName(call), {owner->number, HashPassword(call.Text("newPassword"))});
    }
}

void GetUserFromTakeoverId(Call& call) {
    call.reply["deviceId"] = "";
    if (!IsSignedIn(call)) {
        return;
    }
    const auto login = call.players.FindLogin(TakeoverName(call));
    const auto owner = login ? call.players.FindNumber(login->player) : std::nullopt;
    if (owner) {
        call.reply["deviceId"] = owner->device;
    }
    if (owner) {
        Describe(call, *owner);
    }
}

void SetTakeoverId(Call& call) {
    if (!IsSignedIn(call)) {
        return;
    }
    if (!call.player) {
        call.reply["error"] = "unknown device";
    } else {
        call.players.SaveLogin(TakeoverName(call), {call.player->number, ""});
    }
}

void ChangeGenerateId(Call& call) {
    if (!IsSignedIn(call)) {
        return;
    }
    const auto login = call.players.FindLogin(TakeoverName(call));
    const auto owner = login ? call.players.FindNumber(login->player) : std::nullopt;
    if (!owner || call.device().empty()) {
        call.reply["error"] = "unknown";
        return;
    }
    Describe(call, *owner);
    Move(call, *owner);
    call.reply["deviceId"] = call.device();
}

// A code is good for one change within a week. Only its hash is kept.
void LoadChangeCode(Call& call) {
    if (!call.player) {
        return;
    }
    const std::time_t until = call.now + 7 * 86400;
    const std::string code = RandomDigits(9);
    call.player->state["change"] = {{"code", HashPassword(code)}, {"until", until}};
    call.reply["newDeviceChangeCode"] = code;
    call.reply["expirationDatetime"] = DateText(until);
}

void ExecuteDeviceChange(Call& call) {
    enum { Done = 0, WrongCode = 1, OwnCode = 2, NoCopy = 3 } result = WrongCode;
    const std::string invitation = call.Text("invitation_code"), guess = "change:" + invitation;
    std::optional<Player> owner = call.players.FindInvitation(invitation);
    const Json change = owner ? owner->state.value("change", Json::object()) : Json::object();
    if (!change.empty() && !call.device().empty() && change.value("until", std::time_t(0)) >= call.now) {
        if (!MayGuess(call, guess)) {
            call.reply["error"] = "too many tries";
            return;
        }
        const bool right = CheckPassword(call.Text("change_code"), change.value("code", ""));
        Guessed(call, guess, right);
        if (right) {
            result = owner->device == call.device() ? OwnCode : MayMoveHere(call, *owner) ? Done : NoCopy;
        }
    }
    if (result == Done) {
        owner->state.erase("change");
        call.players.Save(*owner);
        MoveHere(call, *owner);
    }
    call.reply["isComplete"] = result == Done;
    call.reply["errorCode"] = int(result);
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
    {"/device/loadChangeCode", LoadChangeCode},
    {"/device/executeDeviceChange", ExecuteDeviceChange},
};

}
