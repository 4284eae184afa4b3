// How rewards look and what they are called, and the shelves of the furniture shop.
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Preferences.h"
#include "engine/Sprite.h"
#include "net/AtlasList.h"
#include "room/CatManager.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/CoinShop.h"
#include "shop/Grants.h"

using enum RewardCategory;
using Channel = LocalizationCustom::LocalizeType;

namespace {
// A picture of the atlas "normal", and the text key of the name; either may be missing.
const struct Reward {
    // One row for a category, as the search stops at the first match.
    RewardCategory category;
    // An empty name makes GetItemNameCity return "". CatEffect has no sprite here because LookOf
    // builds its picture's name from the id before this table is asked.
    const char *sprite, *name;
} kRewards[] = {
    {Coin, "coin", "85"},
    {ContinueTicket, "moves_up", "continue tickets"},
    {LifeUp, "life", "84"},
    {Hammer, "item_puzzle_1", "90"},
    {Rainbow, "block_19_1", "438"},
    {LifeLimitPlus, "add_life", ""},
    {Bomb, "block_1_2", "440"},
    {Cross, "block_1_5", "442"},
    {Diamond, "diamond", "49"},
    {StageUnlock, "frame_6_1", ""},
    {DifficultStageUnlock, "frame_6_6", ""},
    {EventContinueTicket, "continue_event", ""},
    {Badge, "event_badge", ""},
    {MovePlus, "move_plus", ""},
    {Shuffle, "item_puzzle_2", "517"},
    {CatCapacityMission, "pict_5", ""},
    {CatEffect, "", "1079"},
    {CollectionGachaTicket, "ticket_collection", ""},
    {DressGachaTicket, "ticket_dress", ""},
    {Recipe, "pict_3", ""},
    {ColorHammer, "item_puzzle_3", "840"},
    {StageStar, "result_star_1", "802"},
};

const struct Shelf {
    // Ties a category to all that its shelf needs: the tab's picture, the key of its label, the
    // upload name and a good of the catalogue. A new shelf needs a row here, or the lookups below
    // answer with "", Max or 0.
    RewardCategory category;
    const char *tab, *label, *upload;
    // The row of the catalogue that stands for the shelf. For Goods this is Restaurant, not the
    // item that is itself called Goods.
    CatalogueItem itemType;
    const char *older, *olderEnd = "";           // names of the pictures of older room items: bed_3, wheel_3_1
} kShelves[] = {
    {Cat, "s_bt_dog", "28", "c", CatalogueItem::Cat1, ""},
    {Building, "s_bt_bed", "65", "h", CatalogueItem::Building, "bed_"},
    {Maker, "s_bt_pool", "66", "t", CatalogueItem::Maker, "pool_"},
    {Decoration, "s_bt_decoration", "70", "deco_state", CatalogueItem::Decoration1, "decorate_"},
    {Interior, "s_bt_toy", "87", "d", CatalogueItem::Interior, "toy_"},
    {Goods, "s_bt_bowl", "63", "b", CatalogueItem::Restaurant, "bowl_"},
    {Post, "s_bt_flooring", "68", "f", CatalogueItem::Post, "flooring_"},
    {Food, "s_bt_food", "64", "fd", CatalogueItem::Food1, "food_"},
    {RewardCategory::Shop, "s_bt_garden", "69", "w", CatalogueItem::BackGround1, "back_ground_"},
    {Order, "s_bt_fence", "67", "wd", CatalogueItem::Fence1, "fence_"},
    {Hurdle, "s_bt_hurdle", "86", "m", CatalogueItem::Hurdle1, "hurdle_"},
    {Wheel, "s_bt_wheel", "71", "wh", CatalogueItem::Wheel1, "wheel_", "_1"},
    {Slide, "s_bt_attraction", "88", "s", CatalogueItem::Slide1, "attraction_"},
    {Swing, "s_bt_swing", "89", "sw", CatalogueItem::Swing1, "swing_", "_1"},
    {Recipe, "", "", "", CatalogueItem::Recipe, ""},
};

// Returns the first row with the category, or nullptr. The pointer leads into the table behind the
// span, so it stays valid after the span is gone; both tables here are constant and last as long
// as the program.
template <class Row> const Row* Find(std::span<const Row> rows, RewardCategory category) {
    const auto found = std::ranges::find(rows, category, &Row::category);
    return found == rows.end() ? nullptr : &*found;
}
const Reward* FindReward(RewardCategory category) { return Find(std::span<const Reward>(kRewards), category); }
const Shelf* FindShelf(RewardCategory category) { return Find(std::span<const Shelf>(kShelves), category); }

// Relies on the order of the enumerators: a category inserted between Building and Goods counts as
// furniture from then on. GetItemNum uses a different range, up to Interior.
bool IsFurniture(RewardCategory category) { return category >= Building && category <= Goods; }
int CoinPackNo(RewardCategory category) {        // from 1; 0: it is none
    // The six packs must have consecutive values. CoinPack3 lies 2 above CoinPack1 and gives 3,
    // which leaves 0 free to mean no pack.
    return category >= CoinPack1 && category <= CoinPack6 ? int(category) - int(CoinPack1) + 1 : 0;
}
std::string CollectionPiece(int piece) {         // four on a sheet
    // Pieces count from 1, hence the subtraction before dividing and the addition after it: piece
    // 4 is c_1_4, piece 5 is c_2_1 and piece 6 is c_2_2.
    return "c_" + NumberText((piece - 1) / 4 + 1) + "_" + NumberText((piece - 1) % 4 + 1);
}
// The category's number is part of the stored key, so renumbering the enumerators would give a tab
// the seen mark of another.
std::string TabKey(RewardCategory category) { return "FurnitureShopTabKey" + NumberText(int(category)); }

// The atlas and the name of the picture in it, kept together because the same name means nothing
// in another atlas.
struct Look {
    AtlasRef atlas;
    std::string name;
};
// Finds the picture for everything but cats, which SetSpriteName handles itself. Groups of
// categories are tested before single ones, and what is left is looked up in kRewards. Only
// Collection makes use of hide here.
Look LookOf(RewardCategory category, int id, bool hide) {
    // Unlike GetItemNameCity, this also works before the save exists; the atlas lookups are then
    // given nullptr instead of a row.
    const SaveData* save = SaveData::instance ? &*SaveData::instance : nullptr;
    const std::string number = NumberText(id);
    if (IsFurniture(category)) {
        return {AtlasList::GetBuildingAtlas(save ? save->GetMstBuilding(id) : nullptr), "building_" + number};
    }
    if (Grants::IsOldRoomItem(category)) {
        const AtlasRef atlas = FindAtlas("shopAtlas");
        const std::string name = BuyDiamondWindow::GetShopItemSpriteName(category, id);
        // The name is built by rule, so the picture may not exist. Passing on "" in that case
        // keeps SetSpriteName's promise to return an empty name.
        return {atlas, atlas && atlas->Find(name) ? name : ""};
    }
    if (const int pack = CoinPackNo(category)) {
        return {FindAtlas("normal"), "shop_icon_coin_" + NumberText(pack)};
    }
    switch (category) {
    case Food: return {FindAtlas("backgroundAtlas"), "type_food_" + number};
    case FeatherToy: return {FindAtlas("normal"), "feather_toy_" + number};
    case CatEffect:
        return {AtlasList::GetCatEffectAtlas(save ? save->GetMstCatEffect(id) : nullptr), "Cat_Effect_" + number};
    case Collection: return {FindAtlas("collectionAtlas"), hide ? "c_roulette_icon" : CollectionPiece(id)};
    default: {
        const Reward* reward = FindReward(category);
        return {FindAtlas("normal"), reward ? reward->sprite : ""};
    }
    }
}
}

// ------------------------------------------------------------------------------------------------------------- rewards

std::string BuyDiamondWindow::SetSpriteName(Sprite& sprite, Category category, int itemId, bool hide) {
    // The sprite may have shown something else before, so its colour is sorted out first. A hidden
    // cat turns black, black left from an earlier shadow turns white, and another tint stays. The
    // alpha is kept each time: (0, 0, 0, 0.5) becomes (1, 1, 1, 0.5) when the next reward isn't
    // hidden.
    const Color seen = sprite.color();
    const bool shadow = category == Cat && hide;
    sprite.color(shadow ? Color(0, 0, 0, seen.a) : seen == Color(0, 0, 0, seen.a) ? Color(1, 1, 1, seen.a) : seen);
    if (category == Cat) {
        if (SaveData::instance && SaveData::instance->GetMstCat(itemId)) {
            CatManager::SetImageQuil(sprite, itemId);
        } else {
            // Clears the name, so an unknown id doesn't go on showing the previous reward.
            sprite.spriteName("");
        }
    } else {
        const Look look = LookOf(category, itemId, hide);
        sprite.atlas(look.atlas);
        sprite.spriteName(look.name);
    }
    // Read back from the sprite because CatManager picks the picture of a cat, and its name isn't
    // known here.
    return sprite.spriteName();
}

std::string BuyDiamondWindow::GetItemNameCity(Category category, int itemNo) {
    const SaveData& save = *SaveData::instance;
    if (IsFurniture(category)) {
        const Mst_Building* building = save.GetMstBuilding(category, itemNo);
        return building ? building->GetName(Channel::Normal) : "";
    }
    if (const int pack = CoinPackNo(category)) {
        const std::string name = LocalizationCustom::Get("779") + NumberText(pack);
        const auto& packs = CoinShop::coinInfoList;
        // The list of packs may be shorter than the pack's number, and then the name goes without
        // an amount. Otherwise pack 3 reads entry 2, as the packs count from 1 and the list from
        // 0.
        return pack > int(packs.size()) ? name : name + " (x" + AmountText(packs[std::size_t(pack - 1)].num) + ")";
    }
    switch (category) {
    case Cat: {
        const Mst_Cat* cat = save.GetMstCat(itemNo);
        return cat ? cat->GetName(Channel::Normal) : "";
    }
    case Food: return save.GetMstItemName(itemNo);                                     // given by its id
    case Recipe: return save.GetMstItemName(SaveData::ItemCategory::food, itemNo);     // by its place in the list
    case FeatherToy: {
        const Mst_Feather_Toy* toy = save.GetFeatherToyFromId(itemNo);
        return toy ? LocalizationCustom::Get(toy->name) : "";
    }
    default: {
        const Reward* reward = FindReward(category);
        // An empty name isn't passed to the text table; the answer is simply "".
        return reward && *reward->name ? LocalizationCustom::Get(reward->name) : "";
    }
    }
}

void BuyDiamondWindow::NotSupport(Sprite& sprite, Label& name) {
    sprite.picture(FindPicture("normal/block_24_1"));
    name.text(LocalizationCustom::Get("364"));
}

std::string BuyDiamondWindow::GetItemSpriteName(Category category, int itemId) {
    const Shelf* shelf = FindShelf(category);
    // For Wheel and id 3 this joins "wheel_", "3" and "_1". Cat and Recipe have a shelf but no
    // older pictures, so they give "" like a category without a shelf.
    return shelf && *shelf->older ? shelf->older + NumberText(itemId) + shelf->olderEnd : "";
}
std::string BuyDiamondWindow::GetShopItemSpriteName(Category category, int itemId) {
    // Bed 1 becomes shop_icon_bed_1, the name that the catalogue uses too. Where there is no older
    // name, the bare prefix comes back, which is why LookOf checks the atlas.
    return "shop_icon_" + GetItemSpriteName(category, itemId);
}

// ------------------------------------------------------------------------------------------------------------- shelves

CatalogueItem BuyDiamondWindow::GetItemType(Category category) {
    const Shelf* shelf = FindShelf(category);
    return shelf ? shelf->itemType : ItemType::Max;
}

int BuyDiamondWindow::GetItemNum(Category category) {
    // Without a save there is nothing to count, and -1 sets that apart from an empty shelf.
    if (!SaveData::instance) {
        return -1;
    }
    // The lists that can be counted come first: their categories have shelves as well and would
    // otherwise be answered with Infinite below.
    if (category >= Building && category <= Interior) {
        return int(SaveData::instance->GetBuildingList(category).size());
    }
    if (category == Recipe) {
        return int(SaveData::instance->mstRecipeList.size());
    }
    return FindShelf(category) ? Infinite : 0;
}

std::string BuyDiamondWindow::GetItemName(Category category) {
    const Shelf* shelf = FindShelf(category);
    return shelf && *shelf->label ? LocalizationCustom::Get(shelf->label, Channel::Button) : "";
}
std::string BuyDiamondWindow::GetItemPost(Category category) {
    const Shelf* shelf = FindShelf(category);
    return shelf ? shelf->upload : "";
}
void BuyDiamondWindow::SetTabLabel(const Link<Label>& label, Category category) {
    if (label) {
        label->text(GetItemName(category));
    }
}
void BuyDiamondWindow::SetTabSprite(const Link<Sprite>& sprite, Category category) {
    if (sprite) {
        const Shelf* shelf = FindShelf(category);
        sprite->atlas(FindAtlas("tabs"));
        sprite->spriteName(shelf ? shelf->tab : "");
    }
}

// To announce new goods, raise the 0. With 1 here and 0 stored, GetTabIsNew is true until
// UpdateTabKeyValue stores the 1. The -1 for other categories lies below a stored 0, so they don't
// show as new.
int BuyDiamondWindow::GetTabNewValue(Category category) { return category >= Cat && category <= Swing ? 0 : -1; }
int BuyDiamondWindow::GetTabKeyValue(Category category) { return Preferences::GetInt(TabKey(category)); }
void BuyDiamondWindow::UpdateTabKeyValue(Category category) {
    // Stores the current edition instead of a plain yes, so a later, higher one makes the tab new
    // again.
    Preferences::SetInt(TabKey(category), GetTabNewValue(category));
}
