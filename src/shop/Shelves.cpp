#include "shop/Shelves.h"

#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "net/AtlasList.h"

#include <algorithm>
#include <set>

using enum RewardCategory;

std::vector<const Mst_Building*> Shelves::Goods(RewardCategory shelf) {
    const SaveData& save = *SaveData::instance;
    std::vector<const Mst_Building*> goods;
    if (shelf == Decoration) {
        goods = save.GetBuildingList(Maker);
    }
    const auto& own = save.GetBuildingList(shelf);
    goods.insert(goods.end(), own.begin(), own.end());
    return goods;
}

std::vector<ORMAccess::CategoryType> Shelves::Rows(RewardCategory shelf) {
    const auto own = ORMAccess::ConvertToCategoryType(shelf);
    return shelf == Decoration ? std::vector{ORMAccess::CategoryType::Maker, own} : std::vector{own};
}

int Shelves::KindOf(ORMAccessMst::BuildingCategory category, int type) {
    if (category != ORMAccessMst::BuildingCategory::decoration) {
        return type;
    }
    std::set<int> makers;
    for (const Mst_Building* maker : SaveData::instance->GetBuildingList(Maker)) {
        makers.insert(maker->type);
    }
    return type + int(makers.size());
}

int Shelves::KindOf(const Mst_Building& building) {
    return KindOf(ORMAccessMst::BuildingCategory(building.category), building.type);
}

std::vector<int> Shelves::Kinds(RewardCategory shelf) {
    std::set<int> kinds{All, InUse};
    for (const Mst_Building* building : Goods(shelf)) {
        kinds.insert(KindOf(*building));
    }
    return {kinds.begin(), kinds.end()};
}

std::string Shelves::Where(RewardCategory thing) {
    const char* shelf = thing == Building ? "care" : thing == Maker || thing == Decoration ? "cosy" : thing == RewardCategory::Goods ? "toys" : thing == Interior ? "walls" : nullptr;
    using Channel = LocalizationCustom::LocalizeType;
    return shelf ? LocalizationCustom::Format("waits on shelf", Channel::Normal, {LocalizationCustom::Get("furnish", Channel::Button), LocalizationCustom::Get(shelf)}) : "";
}

std::string Shelves::Picture(RewardCategory shelf, int kind) {
    if (kind <= InUse) {
        return kind == InUse ? "bt_detail_tab_use" : "bt_detail_tab_all";
    }
    const int row = shelf == Building                ? 1
                    : shelf == Decoration            ? 2
                    : shelf == Interior              ? 3
                    : shelf == RewardCategory::Goods ? 4
                                                     : 5;
    return "bt_detail_tab_" + NumberText(row) + "_" + NumberText(kind);
}

std::string Shelves::Name(const Mst_Building& building) { return building.GetName(LocalizationCustom::LocalizeType::Normal); }
namespace {
void Fit(Sprite& sprite, const PictureRef& picture, int most) {
    sprite.picture(picture);
    if (picture) {
        sprite.FitInto(std::min(most, int(std::max(picture->size.x, picture->size.y))));
    }
}
}

void Shelves::ShowPicture(Sprite& sprite, const Mst_Building& building, int most) {
    Fit(sprite, AtlasList::BuildingPicture(&building), most);
}
void Shelves::ShowPicture(Sprite& sprite, const Mst_Item* item, int most) {
    Fit(sprite, AtlasList::ItemPicture(item), most);
}
