// The town's counts: one list for each kind of item, kept in the record as a text.
#include "data/Lists.h"
#include "data/SaveData.h"
#include "engine/Log.h"

#include <algorithm>

namespace {
using ItemCategory = SaveData::ItemCategory;

// Ties a category to its list in SaveData and its text in PlayerRecord through member pointers, so
// one function body can serve all the lists. A category without a row here has no counts.
struct TownList {
    ItemCategory category;
    std::vector<int> SaveData::* list;
    std::string PlayerRecord::* text;
    std::string_view name;                       // in the record and on the server
};
// The order of the rows is also the order in which the lists are loaded and sent to the server.
constexpr TownList kTownLists[] = {
    {ItemCategory::plant, &SaveData::plantList, &PlayerRecord::cityPlant, "cityPlant"},
    {ItemCategory::food, &SaveData::foodList, &PlayerRecord::cityFood, "cityFood"},
    {ItemCategory::recipe, &SaveData::recipeList, &PlayerRecord::cityRecipe, "cityRecipe"},
    {ItemCategory::collection, &SaveData::collectionList, &PlayerRecord::cityCollection, "cityCollection"},
    {ItemCategory::collectionRank, &SaveData::collectionRankList, &PlayerRecord::cityCollectionRank,
     "cityCollectionRank"},
    {ItemCategory::featherToy, &SaveData::featherToyList, &PlayerRecord::cityFeatherToy, "cityFeatherToy"},
    {ItemCategory::cityMission, &SaveData::cityMissionList, &PlayerRecord::cityMission, "cityMission"},
};
const TownList* Find(ItemCategory category) {
    auto found = std::ranges::find(kTownLists, category, &TownList::category);
    return found == std::end(kTownLists) ? nullptr : found;
}

// For these two categories callers pass an item id, which must first be turned into a place; for
// the others the number passed is already the place.
bool ByItemId(ItemCategory category) { return category == ItemCategory::plant || category == ItemCategory::food; }
// Places start at 1, so place 1 is list[0]; 0 or a place past the end gives null. The pointer
// holds only until the list is resized or replaced.
int* Entry(std::vector<int>& list, int itemNo) {
    return itemNo >= 1 && itemNo <= int(list.size()) ? &list[std::size_t(itemNo - 1)] : nullptr;
}
}

const std::vector<int>& SaveData::GetItemCityList(ItemCategory category) const {
    // Static, so that the reference returned for a category without a list stays valid after the
    // call.
    static const std::vector<int> none;
    const TownList* town = Find(category);
    return town ? this->*town->list : none;
}
// Changes only the list in memory; the text in the record follows with SaveItemCityList.
void SaveData::SetItemCityList(ItemCategory category, const std::vector<int>& list) {
    if (const TownList* town = Find(category)) {
        this->*town->list = list;
    }
}
void SaveData::SaveItemCityList(ItemCategory category) {
    // An empty list is not written, so a list that was not filled yet can't wipe the text in the
    // record.
    if (const TownList* town = Find(category); town && !(this->*town->list).empty()) {
        data.*town->text = JoinNumbers(this->*town->list);
    }
}
void SaveData::LoadItemCityList(ItemCategory category) {
    if (const TownList* town = Find(category)) {
        auto list = SplitNumbers(data.*town->text);
        // Pads with zeros up to the number of master rows, so that items added since the text was
        // written have an entry. Three stored numbers and five rows give two zeros at the end; a
        // longer list is not cut.
        list.resize(std::max(list.size(), std::size_t(GetMstItemListCount(category))));
        this->*town->list = std::move(list);
    }
}
void SaveData::LoadItemCityList() {
    for (const TownList& town : kTownLists) {
        LoadItemCityList(town.category);
    }
    // The size is tested before plantList[1], the entry of place 2, is read.
    if (data.tutorial <= 27 && plantList.size() > 1 && plantList[1] == 0) {
        AddItemCity(ItemCategory::plant, 2, 1, true);
    }
    // Repeating this at each load does no harm: AddItemCityNew changes only an entry that is 0.
    AddItemCityNew(ItemCategory::recipe, 1);
    AddItemCityNew(ItemCategory::recipe, 2);
}
// Takes the text over, then writes it again from the loaded list, so that the record holds the
// padded form.
void SaveData::RestoreItemCityList(ItemCategory category, const std::string& itemData) {
    if (const TownList* town = Find(category)) {
        data.*town->text = itemData;
        LoadItemCityList(category);
        SaveItemCityList(category);
    }
}

// ------------------------------------------------------------------------------------------------------------- entries

// The place of a plant or food in its category's list, from 1; 0 for an item that this version doesn't know.
int SaveData::PlaceOfItem(const Mst_Item* item) const {
    // Counts the rows of the item's category up to and including the item: with rows plant, food,
    // plant, the third row has place 2. Rows are compared by address, so the item must point into
    // mstItemList; a copy gives 0, and so does null.
    int place = 0;
    for (const Mst_Item& other : mstItemList) {
        place += item && other.category == item->category;
        if (&other == item) {
            return place;
        }
    }
    return 0;
}

int SaveData::GetItemCityNum(ItemCategory category, int itemNo) const {
    if (ByItemId(category)) {
        return GetItemCityNumFromItemId(itemNo);
    }
    auto& list = GetItemCityList(category);
    return itemNo >= 1 && itemNo <= int(list.size()) ? list[std::size_t(itemNo - 1)] : 0;
}
// One entry holds the received missions as bits, mission n in bit n - 1. A value of 5, binary 101,
// means FinishOrder (1) and Shop (3). The mission must be at least 1, since None would shift by a
// negative count.
bool SaveData::MissionReceived(CityMissionType mission) const {
    const int received = GetItemCityNum(ItemCategory::cityMission, int(CityMissionType::Received));
    return (received >> (int(mission) - 1) & 1) != 0;
}
int SaveData::GetItemCityNumFromItemId(int itemId) const {
    const Mst_Item* item = GetMstItem(itemId);
    int place = PlaceOfItem(item);
    // The category comes from the item's own row. An unknown id leads to None, which has no list,
    // and so to a count of 0.
    auto& list = GetItemCityList(item ? ItemCategory(item->category) : ItemCategory::None);
    return place >= 1 && place <= int(list.size()) ? list[std::size_t(place - 1)] : 0;
}

// With add, num is added to the size of the entry, otherwise it replaces it; the result stops at
// 0. An entry of -1 plus 2 becomes 3 and is no longer marked as new. An unknown category or place
// changes and saves nothing.
void SaveData::SetEntry(ItemCategory category, int place, bool add, int num, bool save) {
    const TownList* town = Find(category);
    int* entry = town ? Entry(this->*town->list, place) : nullptr;
    if (entry) {
        *entry = std::max(0, num + (add ? std::abs(*entry) : 0));      // a new one counts as much as a seen one
        // The text is brought up to date even without save, so a caller can make several changes
        // and leave Save to the last.
        SaveItemCityList(category);
        if (save) {
            Save();
        }
    }
}
void SaveData::SetEntry(int itemId, bool add, int num, bool save) {
    if (const Mst_Item* item = GetMstItem(itemId)) {
        SetEntry(ItemCategory(item->category), PlaceOfItem(item), add, num, save);
    } else {
        Log::Warning("this version knows no item " + NumberText(itemId));
    }
}
void SaveData::AddItemCity(ItemCategory category, int itemNo, int add, bool save) {
    // For plants and foods the category given here goes no further: the row of the item id decides
    // which list changes.
    if (ByItemId(category)) {
        AddItemCityFromItemId(itemNo, add, save);
    } else {
        SetEntry(category, itemNo, true, add, save);
    }
}
void SaveData::AddItemCityFromItemId(int itemId, int add, bool save) {
    SetEntry(itemId, true, add, save);
}
void SaveData::SetItemCity(ItemCategory category, int itemNo, int num, bool save) {
    if (ByItemId(category)) {
        SetItemCityFromItemId(itemNo, num, save);
    } else {
        SetEntry(category, itemNo, false, num, save);
    }
}
void SaveData::SetItemCityFromItemId(int itemId, int num, bool save) {
    SetEntry(itemId, false, num, save);
}
// Changes no count: it only writes the list into its text again, and doesn't call Save.
void SaveData::SetItemCity(ItemCategory category, int itemNo) {
    if (itemNo >= 1 && itemNo <= int(GetItemCityList(category).size())) {
        SaveItemCityList(category);
    }
}

// Marks an entry of 0 as new by storing -1. An entry that already has a count, or is already new,
// stays as it is, and then nothing is saved.
void SaveData::AddItemCityNew(ItemCategory category, int itemNo) {
    const TownList* town = Find(category);
    if (int* entry = town ? Entry(this->*town->list, itemNo) : nullptr; entry && *entry == 0) {
        *entry = -1;
        SaveItemCityList(category);
        Save();
    }
}
// Turns the mark into a plain count, so -1 becomes 1. Until then the entry is negative and the
// checks for counts above 0 pass over it.
void SaveData::ClearItemCityNew(ItemCategory category, int itemNo) {
    const TownList* town = Find(category);
    if (int* entry = town ? Entry(this->*town->list, itemNo) : nullptr; entry && *entry < 0) {
        *entry = -*entry;
        SaveItemCityList(category);
        Save();
    }
}

// --------------------------------------------------------------------------------------------------------- whole lists

int SaveData::CheckItemCityHaveTypeNum(ItemCategory category) const {
    return int(std::ranges::count_if(GetItemCityList(category), [](int count) { return count > 0; }));
}
bool SaveData::CheckItemCityHaveOnce(ItemCategory category) const { return CheckItemCityHaveTypeNum(category) > 0; }

std::vector<ItemSort> SaveData::GetItemCitySort(ItemCategory category) const {
    std::vector<ItemSort> owned;
    int place = 0;
    for (int count : GetItemCityList(category)) {
        // Counted before the test, so that entries left out still take up their place.
        place++;
        if (count > 0) {
            owned.push_back({GetMstItemMstId(category, place), count});
        }
    }
    // Stable, so equal counts keep the order of the list: counts 2, 0, 5, 2 come out as places 3,
    // 1, 4.
    std::ranges::stable_sort(owned, std::greater(), &ItemSort::num);
    return owned;
}
std::string SaveData::GetItemCitywSortString(ItemCategory category) const {
    std::string text;
    for (const ItemSort& item : GetItemCitySort(category)) {
        text += (text.empty() ? "" : ",") + JoinNumbers({item.index, item.num});
    }
    return text;
}

void SaveData::SaveServerItemCityList(std::vector<std::string>& params) const {
    // Sends nothing at all when there is no train reward and no list has a count above 0; entries
    // that are still marked as new don't count here.
    if (data.trainReward.empty() && std::ranges::none_of(kTownLists, [this](const TownList& town) {
            return CheckItemCityHaveOnce(town.category);
        })) {
        return;
    }
    // Names and values alternate in params, so both must be pushed together. Underscores at the
    // end are cut: "3_1_" becomes "3_1". A text of underscores alone becomes empty, because npos +
    // 1 wraps to 0.
    auto add = [&](std::string_view name, const std::string& text) {
        params.emplace_back(name);
        params.push_back(text.substr(0, text.find_last_not_of('_') + 1));
    };
    for (const TownList& town : kTownLists) {
        add(town.name, data.*town.text);
    }
    add("trainReward", data.trainReward);
}

void SaveData::CheckStageItemRecipe() {
    for (const Mst_Stage_Item& reward : mstStageItemList) {
        // stageStars has one entry for each stage, so its size is the highest stage that counts.
        // Calling this again is harmless, as only recipes at 0 are marked as new.
        if (reward.recipe == 1 && reward.stage <= int(data.stageStars.size())) {
            AddItemCityNew(ItemCategory::recipe, reward.recipe_id);
        }
    }
}
