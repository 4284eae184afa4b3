#include "room/NewCats.h"

#include "data/SaveData.h"
#include "engine/Preferences.h"
#include "engine/Text.h"
#include "net/UserStatus.h"

#include <algorithm>

namespace {
// By the number of the kind, from 1 on; kinds that came later are missing at its end. What was there at the first look is known.
constexpr const char *kKey = "SaveNewHamsterKey_Fix1", *kSeen = "0", *kUnseen = "-1";

std::vector<std::string> Load() {
    if (Preferences::Has(kKey)) {
        return Split(Preferences::GetText(kKey), "_");
    }
    std::vector<std::string> kinds;
    for (const Mst_Cat& kind : SaveData::instance->mst_catList) {
        if (kind.id > 0) {
            kinds.resize(std::max(kinds.size(), std::size_t(kind.id)), kUnseen);
            kinds[std::size_t(kind.id) - 1] = SaveData::instance->CheckHaveCat(kind.id) ? kSeen : kUnseen;
        }
    }
    Preferences::SetText(kKey, Join(kinds, "_"));
    return kinds;
}
bool Unseen(const std::vector<std::string>& kinds, int kind) {
    return std::size_t(kind) > kinds.size() || kinds[std::size_t(kind) - 1] == kUnseen;
}

const bool kForgets = UserStatus::SignIn([](bool otherPlayer) {                      // who knows all that they bring
    if (otherPlayer) {
        Preferences::Delete(kKey);
    }
});
}

bool NewCats::IsNew(int kind) {
    return kind > 0 && SaveData::instance->CheckHaveCat(kind) && Unseen(Load(), kind);
}
bool NewCats::Any() {
    return std::ranges::any_of(SaveData::instance->oRMAccess->List<CatRow>(), [kinds = Load()](const CatRow& cat) {
        return cat.identityNo == 0 && !cat.young() && cat.room != int(UserItemUse::Sell) && Unseen(kinds, cat.id);
    });
}
void NewCats::See(int kind) {
    if (IsNew(kind)) {
        std::vector<std::string> kinds = Load();
        kinds.resize(std::max(kinds.size(), std::size_t(kind)), kUnseen);
        kinds[std::size_t(kind) - 1] = kSeen;
        Preferences::SetText(kKey, Join(kinds, "_"));
    }
}
