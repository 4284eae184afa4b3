// The master rows in memory: loaded at start, topped up by what the server delivers, then only read.
#include "data/ORMAccessSrv.h"
#include "data/SaveData.h"
#include "engine/Log.h"

#include <algorithm>

namespace {
// Gives a pointer into the list, or null when nothing fits. Constness follows the list, so Merge
// can write through the result while the const getters cannot. For a list of pointers the result
// is a pointer to a pointer.
template <class List, class Fits> auto First(List& list, Fits fits) -> decltype(&*list.begin()) {
    auto found = std::find_if(list.begin(), list.end(), fits);
    return found == list.end() ? nullptr : &*found;
}
template <class Row> const Row* ById(const std::deque<Row>& list, int id) {
    return First(list, [id](const Row& row) { return row.id == id; });
}

// A row with a known id takes the place of the old one, for players' counts are kept by place; others come last.
template <class Row, class Take>
void Merge(ORMAccessSrv& server, ORMAccessSrv::Category category, std::deque<Row>& list, Take take) {
    // Each delivered row is looked up by id in the list as it stands by then, so an id delivered
    // twice ends up as one row, with the later one in force.
    for (const Mst_Srv& row : server.GetMstSrv(category)) {
        try {
            Row* known = First(list, [&](const Row& old) { return old.id == row.id; });
            // The new row is made in full before the list is touched. If making it throws
            // invalid_argument, the old row stays as it was and the loop goes on with the next
            // one.
            Row made = known ? take(*known, row) : Row(row);
            if (known) {
                *known = std::move(made);
                continue;
            }
            // Only a warning: with 20 as the last id, a delivered 15 still goes to the end, though
            // a list sorted by id would have it earlier.
            if (!list.empty() && row.id < list.back().id) {
                Log::Warning("delivered " + ToText(category) + " " + NumberText(row.id) + " has a lower id than those "
                             "before it: counts that players have may move");
            }
            // A deque keeps its elements where they are when one is added at the end, so pointers
            // to rows that were handed out before stay valid. A vector could move them all.
            list.push_back(std::move(made));
        } catch (const std::invalid_argument& error) {
            Log::Warning("a delivered " + ToText(category) + " is left out: " + error.what());
        }
    }
}
template <class Row> void Merge(ORMAccessSrv& server, ORMAccessSrv::Category category, std::deque<Row>& list) {
    Merge(server, category, list, [](const Row&, const Mst_Srv& row) { return Row(row); });
}

template <class Row> void Fill(std::deque<Row>& list, const std::vector<Row>& rows) {
    // Replaces all rows, so every pointer into the old list is dead afterwards. The lists of
    // pointers must be built again.
    list.assign(rows.begin(), rows.end());
}

// Only ever makes the counts longer, with 0 for each new place. What the player has is never cut
// off.
void Grow(std::vector<int>& counts, std::size_t size) { counts.resize(std::max(counts.size(), size)); }
}

// Fills the lists from the master database, then sorts buildings and items into their lists of
// pointers. That second step has to come last, because it points into the rows just filled.
void SaveData::LoadMasters() {
    Fill(mstRecipeList, oRMAccessMst->GetMstRecipeAll());
    Fill(mstFeatherToyList, oRMAccessMst->GetMstFeatherToyAll());
    Fill(buildingList, oRMAccessMst->GetMstBuildingAll());
    Fill(mstItemList, oRMAccessMst->GetMstItemAll());
    Fill(userLevelList, oRMAccessMst->GetMstUserLevelAll());
    Fill(mstStageItemList, oRMAccessMst->GetMstStageItemAll());
    Fill(trainingList, oRMAccessMst->GetMstTrainingAll());
    Fill(skillList, oRMAccessMst->GetMstSkillAll());
    Fill(mst_collectionList, oRMAccessMst->GetMstCollectionAll());
    Fill(stageCoinList, oRMAccessMst->GetMstStageCoinAll());
    LoadBuildingList();
    LoadMstItemList();
}

void SaveData::LoadBuildingList() {
    // The category number of a building is the index here, so the order must match
    // BuildingCategory: 0 goes to careList, 1 to makerList, and so on.
    std::vector<const Mst_Building*>* lists[] = {&careList, &makerList, &decorationList, &interiorList, &goodsList};
    for (auto* list : lists) {
        list->clear();
    }
    for (const Mst_Building& building : buildingList) {
        // Keeps the index below within the five lists. A building left out here can still be found
        // by its id in buildingList.
        if (ORMAccessMst::ConvertBuildingCategory(building.category) != BuildingCategory::none) {
            lists[building.category]->push_back(&building);
        }
    }
}

void SaveData::LoadMstItemList() {
    mstPlantList.clear();
    mstFoodList.clear();
    // The pointers are added in the order of mstItemList, so the place of a plant or food here
    // agrees with the itemNo that GetMstItem counts.
    for (const Mst_Item& item : mstItemList) {
        if (item.category == int(ItemCategory::plant)) {
            mstPlantList.push_back(&item);
        } else if (item.category == int(ItemCategory::food)) {
            mstFoodList.push_back(&item);
        }
    }
}

void SaveData::AddSrvBuilding() {
    Merge(*oRMAccessSrv, ORMAccessSrv::Category::Building, buildingList);
    // Even a row replaced in place may have changed its category, so the lists are sorted afresh
    // and not just added to.
    LoadBuildingList();
}
void SaveData::AddSrvItem() {
    Merge(*oRMAccessSrv, ORMAccessSrv::Category::Item, mstItemList);
    // Must come before the counts grow, since their new sizes are taken from the lists that it
    // builds.
    LoadMstItemList();
    Grow(foodList, mstFoodList.size());
    Grow(plantList, mstPlantList.size());
}
void SaveData::AddSrvRecipe() {
    Merge(*oRMAccessSrv, ORMAccessSrv::Category::Recipe, mstRecipeList);
    Grow(recipeList, mstRecipeList.size());
}
void SaveData::AddSrvStageItem() { Merge(*oRMAccessSrv, ORMAccessSrv::Category::StageItem, mstStageItemList); }
void SaveData::AddSrvCatEffect() { Merge(*oRMAccessSrv, ORMAccessSrv::Category::CatEffect, mst_cat_effectList); }
void SaveData::AddSrvCat() {
    // Only a few fields are delivered: a known cat keeps its needs, skills and stage.
    Merge(*oRMAccessSrv, ORMAccessSrv::Category::Cat, mst_catList, [](Mst_Cat cat, const Mst_Srv& row) {
        // Works on a copy of the known cat, which Merge puts back only if Deliver did not throw. A
        // cat with a new id is made from the delivered row alone.
        cat.Deliver(row);
        return cat;
    });
}

// ---------------------------------------------------------------------------------------------------- cats and recipes

const Mst_Cat* SaveData::GetMstCat(int catNo) const {
    // The number of a cat is its image_id here, not the id by which Merge matches rows.
    return First(mst_catList, [catNo](const Mst_Cat& cat) { return cat.image_id == catNo; });
}
const Mst_Cat_Effect* SaveData::GetMstCatEffect(int id) const { return ById(mst_cat_effectList, id); }
const Mst_Recipe* SaveData::GetRecipeFromId(int id) const { return ById(mstRecipeList, id); }
const Mst_Recipe* SaveData::GetRecipeFromItemId(int itemId) const {
    return First(mstRecipeList, [itemId](const Mst_Recipe& recipe) { return recipe.item_id == itemId; });
}
const Mst_Feather_Toy* SaveData::GetFeatherToyFromId(int id) const { return ById(mstFeatherToyList, id); }

// ----------------------------------------------------------------------------------------------------------- buildings

SaveData::BuildingCategory SaveData::ChangeCategoryToBuildingCategory(RewardCategory category) {
    // Reward categories for buildings follow RewardCategory::Building in the order of
    // BuildingCategory. Building itself gives 0, and the one before it gives -1, which falls out
    // of range and becomes max. GetBuildingList answers max with an empty list, so lookups then
    // find nothing.
    int number = int(category) - int(RewardCategory::Building);
    return number >= 0 && number < int(BuildingCategory::max) ? BuildingCategory(number) : BuildingCategory::max;
}

const std::vector<const Mst_Building*>& SaveData::GetBuildingList(BuildingCategory category) const {
    // Lives as long as the program, so that a reference to it can be returned.
    static const std::vector<const Mst_Building*> none;
    switch (category) {
    case BuildingCategory::building: return careList;
    case BuildingCategory::maker: return makerList;
    case BuildingCategory::decoration: return decorationList;
    case BuildingCategory::interior: return interiorList;
    case BuildingCategory::goods: return goodsList;
    default: return none;
    }
}
const std::vector<const Mst_Building*>& SaveData::GetBuildingList(RewardCategory category) const {
    return GetBuildingList(ChangeCategoryToBuildingCategory(category));
}

const Mst_Building* SaveData::GetMstBuilding(int id) const { return ById(buildingList, id); }
const Mst_Building* SaveData::GetMstBuilding(BuildingCategory category, int id) const {
    auto* found = First(GetBuildingList(category), [id](const Mst_Building* building) { return building->id == id; });
    // The list holds pointers, so the hit is a pointer to one of them and must be tested for null
    // before it is followed.
    return found ? *found : nullptr;
}
const Mst_Building* SaveData::GetMstBuilding(RewardCategory category, int id) const {
    return GetMstBuilding(ChangeCategoryToBuildingCategory(category), id);
}
const Mst_Building* SaveData::GetMstBuilding(int category, int type, int color) const {
    // If several buildings share category, type and color, the first in the order of the master
    // list is taken.
    return First(buildingList, [=](const Mst_Building& building) {
        return building.category == category && building.type == type && building.color == color;
    });
}

const Mst_Building* SaveData::GetMaker(MakerType type, const Mst_Item& made) const {
    // The color of a maker stands for the type of the item that it makes, so the item's type is
    // looked up as the color.
    return GetMstBuilding(int(BuildingCategory::maker), int(type), made.type);
}
std::vector<const Mst_Building*> SaveData::GetMstBuildingFromType(BuildingCategory category, int type) const {
    std::vector<const Mst_Building*> found;
    std::ranges::copy_if(GetBuildingList(category), std::back_inserter(found),
                         [type](const Mst_Building* building) { return building->type == type; });
    return found;
}
std::vector<const Mst_Building*> SaveData::GetMstBuildingFromColor(int color) const {
    std::vector<const Mst_Building*> found;
    // Only these two lists are searched: makers, interiors and goods never show up, whatever their
    // color.
    for (auto* list : {&careList, &decorationList}) {
        std::ranges::copy_if(*list, std::back_inserter(found),
                             [color](const Mst_Building* building) { return building->color == color; });
    }
    return found;
}
std::vector<const Mst_Building*> SaveData::GetMstBuildingFromReleaseLv(int releaseLv) const {
    std::vector<const Mst_Building*> found;
    // Goes through all buildings, also those that are in none of the category lists. The level
    // itself counts as released.
    for (const Mst_Building& building : buildingList) {
        if (building.release_lv <= releaseLv) {
            found.push_back(&building);
        }
    }
    return found;
}
int SaveData::GetCreateTime(RewardCategory category, int id) const {
    const Mst_Building* building = GetMstBuilding(category, id);
    // An unknown id gives 0, the same as a building that takes no time.
    return building ? building->create_time : 0;
}

// --------------------------------------------------------------------------------------------------------------- items

SaveData::ItemCategory SaveData::GetMstItemCategory(Category category) {
    // Only Maker has an item category to go with it. All others give None, for which
    // GetMstItemList returns an empty list.
    return category == Category::Maker ? ItemCategory::food : ItemCategory::None;
}
const std::vector<const Mst_Item*>& SaveData::GetMstItemList(ItemCategory category) const {
    static const std::vector<const Mst_Item*> none;
    return category == ItemCategory::plant ? mstPlantList : category == ItemCategory::food ? mstFoodList : none;
}
int SaveData::GetMstItemListCount(ItemCategory category) const {
    // Plants, foods, recipes and toys are counted from the loaded rows, so deliveries raise them.
    // The collection and city mission counts are fixed and must be changed by hand.
    switch (category) {
    case ItemCategory::plant: return int(mstPlantList.size());
    case ItemCategory::food: return int(mstFoodList.size());
    case ItemCategory::recipe: return int(mstRecipeList.size());
    case ItemCategory::collection:
    case ItemCategory::collectionRank: return 56;
    case ItemCategory::featherToy: return int(mstFeatherToyList.size());
    case ItemCategory::cityMission: return 11;
    default: return 0;
    }
}

const Mst_Item* SaveData::GetMstItem(int id) const { return ById(mstItemList, id); }
const Mst_Item* SaveData::GetMstItem(ItemCategory category, int itemNo) const {
    // Counts itemNo down within the category, from 1. For 2, the first item that fits makes it 1
    // and the second makes it 0, which is the hit. The category must be tested first, or other
    // items would count too. For 0 or less it never reaches 0, so the result is null.
    return First(mstItemList, [&](const Mst_Item& item) { return item.category == int(category) && --itemNo == 0; });
}
std::string SaveData::GetMstItemName(int id) const {
    const Mst_Item* item = GetMstItem(id);
    // An unknown item gives an empty name, so callers need no test for null.
    return item ? item->GetName(LocalizationCustom::LocalizeType::Normal) : "";
}
std::string SaveData::GetMstItemName(ItemCategory category, int itemNo) const {
    const Mst_Item* item = GetMstItem(category, itemNo);
    return item ? item->GetName(LocalizationCustom::LocalizeType::Normal) : "";
}
int SaveData::GetMstItemTime(ItemCategory category, int itemNo) const {
    const Mst_Item* item = GetMstItem(category, itemNo);
    return item ? item->time : 0;
}
int SaveData::GetMstItemMstId(ItemCategory category, int itemNo) const {
    const Mst_Item* item = GetMstItem(category, itemNo);
    // An unknown item gives 0.
    return item ? item->id : 0;
}
