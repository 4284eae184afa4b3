/*
 * Holds the server's texts by key, rebuilt from its master data by Load. They carry no header of
 * their own: they are read with the column numbers of LocalizationCustom, so the order of
 * languages must agree.
 */
#include "data/LocalizationCustom.h"
#include "data/ORMAccessSrv.h"
#include "data/SaveData.h"

namespace {
std::map<std::string, std::vector<std::string>> delivered;
}

void LocalizationSrv::Load() {
    delivered.clear();
    // Without save data or its server access the map stays empty, and GetOr falls back to the
    // game's texts.
    auto* server = SaveData::instance ? SaveData::instance->oRMAccessSrv.get() : nullptr;
    for (const Mst_Srv& row : server ? server->GetMstSrv(ORMAccessSrv::Category::Localize) : std::vector<Mst_Srv>()) {
        auto parts = row.GetSplitData();
        if (parts.size() >= 2 && !parts[0].empty()) {
            delivered.try_emplace(parts[0], parts.begin() + 1, parts.end());        // the first row of a key counts
        }
    }
}

std::string LocalizationSrv::Get(const std::string& key, LocalizationCustom::LocalizeType channel) {
    auto texts = delivered.find(key);
    int column = LocalizationCustom::GetLanguageIndex(channel);
    bool known = texts != delivered.end() && column >= 0 && column < int(texts->second.size());
    return known ? texts->second[std::size_t(column)] : key;
}

std::string LocalizationSrv::GetOr(const std::string& key, LocalizationCustom::LocalizeType channel) {
    std::string text = Get(key, channel);
    // Getting the key back means nothing was delivered, so a delivered text equal to its key leads
    // to the game's own, too.
    return text == key ? LocalizationCustom::Get(key, channel) : text;
}
