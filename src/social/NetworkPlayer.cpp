#include "social/NetworkPlayer.h"

#include "engine/Numbers.h"
#include "engine/Text.h"
#include "social/NetworkManagerCustom.h"
#include "social/ParadiseManager.h"

#include <algorithm>

namespace {
// A call is its name and its values, with a tab between two of them.
void Send(const char* name, std::vector<std::string> values = {}) {
    for (std::string& value : values) {
        std::erase_if(value, [](unsigned char letter) { return letter < ' '; });
    }
    values.insert(values.begin(), name);
    NetworkManagerCustom::Send(Join(values, "\t"));
}

std::optional<Vec3> ReadPlace(const std::string& x, const std::string& y) {
    const auto right = ReadFloat(x), up = ReadFloat(y);
    if (!right || !up || !ParadiseManager::CheckOutPlaza({*right, *up, 0})) {
        return {};
    }
    return Vec3(*right, *up, 0);
}
}

unsigned NetworkPlayer::GetNetworkId() { return NetworkManagerCustom::networkId(); }
void NetworkPlayer::SetReady(bool isReady) { Send("Ready", {isReady ? "1" : "0"}); }
void NetworkPlayer::CreateCat(int catId, int size, int effectId, Vec3 place, const std::string& country, const std::string& name) {
    constexpr std::size_t longest = 60;          // bytes
    std::string shown = name;
    while (shown.size() > longest) {
        shown = Characters(shown, 0, CharacterCount(shown) - 1);
    }
    Send("CreateCat", {NumberText(catId), NumberText(size), NumberText(effectId), NumberText(place.x), NumberText(place.y), "0", country,
                       shown});
}
void NetworkPlayer::DeleteCat() { Send("DeleteCat"); }
void NetworkPlayer::MoveCat(Vec3 place) { Send("MoveCat", {NumberText(place.x), NumberText(place.y), "0"}); }
void NetworkPlayer::SendMessage(int type, int id, int value) { Send("SendMessage", {NumberText(type), NumberText(id), NumberText(value)}); }
void NetworkPlayer::SetPoint(int point) { Send("SetPoint", {NumberText(point)}); }

void NetworkPlayer::Receive(unsigned player, const std::string& call) {
    const Link<ParadiseManager> plaza = ParadiseManager::Instance;
    const std::vector<std::string> values = Split(call, "\t");
    const std::string& name = values[0];
    const auto whole = [&](std::size_t i) { return ReadInt(values[i]).value_or(-1); };
    if (!plaza) {
        return;
    }
    if (name == "CreateCat" && values.size() == 9) {
        if (const auto place = ReadPlace(values[4], values[5])) {
            plaza->CreateCat(player, whole(1), whole(2), whole(3), *place, values[7], values[8]);
        }
    } else if (name == "MoveCat" && values.size() == 4) {
        if (const auto place = ReadPlace(values[1], values[2])) {
            plaza->MoveCat(player, *place);
        }
    } else if (name == "SendMessage" && values.size() == 4) {
        plaza->ReceiveMessage(player, whole(1), whole(2), whole(3));
    } else if (name == "SetPoint" && values.size() == 2) {
        plaza->ReceivePoint(whole(1));
    } else if (name == "DeleteCat" || name == "Leave") {
        plaza->DeleteCat(player);
    }
}
