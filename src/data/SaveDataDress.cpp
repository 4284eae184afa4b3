// What the hamster owns and wears, kept in the record as texts and in inventory rows beside them.
#include "data/Global.h"
#include "data/Lists.h"
#include "data/SaveData.h"
#include "net/Deal.h"
#include "net/URL.h"

#include <algorithm>

using namespace Velmora::Scenic::WWW::Json;

namespace {
// Ties a kind of dress to its list in memory and its text in the record, so that one piece of code
// serves all three kinds.
struct DressKind {
    std::vector<int> SaveData::* list;
    std::string PlayerRecord::* text;
};
// Find uses the DressType as the index here, so the rows must stand in the order of that enum.
constexpr DressKind kKinds[] = {{&SaveData::headDressList, &PlayerRecord::headDress},
                                {&SaveData::clothesDressList, &PlayerRecord::clothesDress},
                                {&SaveData::faceDressList, &PlayerRecord::faceDress}};
const DressKind* Find(DressType type) {
    return type >= DressType::head && type < DressType::Max ? &kKinds[int(type)] : nullptr;
}
const Report kDresses("dresses", URL::UpdateDressStatus, Report::Counts::Latest);
// The sign of an entry tells whether the dress is worn, its size how many are owned: -2 is two
// owned and worn, 2 is two owned and not worn, 0 is none.
SaveData::UseFlag Worn(int entry) { return entry < 0 ? SaveData::UseFlag::Use : SaveData::UseFlag::Have; }
}

const std::vector<int>& SaveData::GetDressList(DressType type) const {
    static const std::vector<int> none;
    const DressKind* kind = Find(type);
    return kind ? this->*kind->list : none;
}
void SaveData::SetDressList(DressType type, const std::vector<int>& list) {
    if (const DressKind* kind = Find(type)) {
        this->*kind->list = list;
    }
}

int SaveData::GetDress(DressType type, int itemNo) const {
    auto& list = GetDressList(type);
    // Item numbers start at 1, places in the list at 0. A number outside the list reads as none
    // owned.
    return itemNo >= 1 && itemNo <= int(list.size()) ? list[std::size_t(itemNo - 1)] : 0;
}
int SaveData::GetUseDress(DressType type) const {
    auto& list = GetDressList(type);
    auto worn = std::ranges::find_if(list, [](int entry) { return entry < 0; });
    // Gives the item number of the first worn entry, or 0 when nothing is worn: in 1, 0, -2 the
    // worn one is at place 2, which gives 3.
    return worn == list.end() ? 0 : int(worn - list.begin()) + 1;
}
int SaveData::GetDressUseNum() const {
    return CheckDressUse(DressType::head) + CheckDressUse(DressType::clothes) +
           CheckDressUse(DressType::face);
}
bool SaveData::CheckDressHaveOnce(DressType type) const {
    return std::ranges::any_of(GetDressList(type), [](int entry) { return entry != 0; });
}

void SaveData::GetDressItem(DressType type, int itemNo) {
    const DressKind* kind = Find(type);
    if (!kind || itemNo < 1 || itemNo > int((this->*kind->list).size())) {
        return;
    }
    int& entry = (this->*kind->list)[std::size_t(itemNo - 1)];
    // Counts away from zero so that a worn dress stays worn: -1 becomes -2, and 1 becomes 2.
    entry += entry < 0 ? -1 : 1;
    SaveDressDatabase(type, itemNo, std::abs(entry), Worn(entry));
    SaveDressList(type);
}

void SaveData::SetDress(DressType type, int itemNo, UseFlag useFlag) {
    const DressKind* kind = Find(type);
    if (!kind || itemNo < 1 || itemNo > int((this->*kind->list).size())) {
        return;
    }
    auto& list = this->*kind->list;
    // Only one dress of a type is worn at a time, so putting one on first takes off the others,
    // each with its own row updated. With any other flag the loop does not run.
    for (int other = 1; useFlag == UseFlag::Use && other <= int(list.size()); other++) {
        if (int& entry = list[std::size_t(other - 1)]; entry < 0) {
            entry = -entry;
            SaveDressDatabase(type, other, entry, UseFlag::Have);
        }
    }
    int& entry = list[std::size_t(itemNo - 1)];
    // The count is taken without its sign, for the flag then sets the sign anew.
    int owned = std::abs(entry);
    entry = int(useFlag) * owned;
    SaveDressDatabase(type, itemNo, owned, useFlag);
    SaveDressList(type);
}

void SaveData::SaveDressDatabase(DressType type, int itemNo, int itemNum, UseFlag useFlag) {
    // The inventory categories of the dresses follow Head in the order of DressType.
    auto category = Category(int(Category::Head) + int(type));
    auto flag = ORMAccess::UseFlagType(int(useFlag));
    if (oRMAccess->GetDataItemList(category, itemNo).empty()) {
        oRMAccess->Insert(DressRow{.category = category, .id = itemNo, .use = int(useFlag), .count = itemNum});
    } else {
        oRMAccess->UpdateDataItem(category, itemNo, flag, itemNum);
    }
}

void SaveData::SaveDressList(DressType type) {
    // An empty list means nothing was loaded, and writing it would wipe the text in the record.
    if (const DressKind* kind = Find(type); kind && !(this->*kind->list).empty()) {
        data.*kind->text = JoinNumbers(this->*kind->list);
    }
}
void SaveData::LoadDressList(DressType type) {
    if (const DressKind* kind = Find(type)) {
        auto list = SplitNumbers(data.*kind->text);
        // Short texts are filled up with zeros to kDressesOfAType, so that every known dress has a
        // place to count in. A longer text keeps all its entries.
        list.resize(std::max(list.size(), std::size_t(kDressesOfAType)));
        this->*kind->list = std::move(list);
    }
}
// Adds the three texts to the caller's params if there are any, or else reports them itself. A
// player who owns no dress at all sends nothing either way. The texts come from the record, so
// SaveDressList must have run after the last change.
void SaveData::SaveServerDressList(std::vector<std::string>* params) {
    std::vector<std::string> form;
    bool any = false;
    for (const auto& [key, type] : {std::pair("h", DressType::head), {"c", DressType::clothes}, {"f", DressType::face}}) {
        any |= CheckDressHaveOnce(type);
        std::string text = data.*Find(type)->text;
        // Cuts the underscores at the end only. A text of nothing but underscores becomes empty,
        // since npos + 1 wraps to 0.
        text.erase(text.find_last_not_of('_') + 1);
        form.push_back(key);
        form.push_back(text);
    }
    if (any && params) {
        params->insert(params->end(), form.begin(), form.end());
    } else if (any) {
        // The form holds key and text in turn, so its six entries make three pairs beside the
        // device id.
        kDresses.Tell({{"device_id", Global::deviceId}, {form[0], form[1]}, {form[2], form[3]}, {form[4], form[5]}});
    }
}
// Takes over a whole text: the list is read from it, each owned dress gets its inventory row, and
// the text is written back at full length.
void SaveData::RestoreDressList(DressType type, const std::string& dressData) {
    const DressKind* kind = Find(type);
    if (!kind) {
        return;
    }
    data.*kind->text = dressData;
    LoadDressList(type);
    for (int itemNo = 1; itemNo <= int((this->*kind->list).size()); itemNo++) {
        if (int entry = GetDress(type, itemNo)) {
            SaveDressDatabase(type, itemNo, std::abs(entry), Worn(entry));
        }
    }
    SaveDressList(type);
}
