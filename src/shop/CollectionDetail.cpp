/*
 * Fills the window for one entry of the collections. Open sets what both kinds share, then hands
 * over to ShowItem for a flower or dish, or to ShowSeries for furniture. Counts, ranks and rewards
 * come from the static methods of CollectionListWindow, so nothing is kept here between calls.
 */
#include "shop/CollectionDetail.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/RecycledRows.h"
#include "net/AtlasList.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/CollectionListWindow.h"

COMPONENT(CollectionDetail)

namespace {
using Collection = CollectionListWindow;
std::string Text(const std::string& key) { return LocalizationCustom::Get(key); }
}

void CollectionDetail::Open(int id) {
    constexpr int size = 96;
    const bool furniture = id > Collection::OldItemNum;
    const int rank = Collection::GetRank(id), need = Collection::GetNextNeed(id);
    Collection::SetIcon(*icon, id);
    icon->FitInto(size);
    for (std::size_t i = 0; i < rankStars.size(); i++) {
        rankStars[i]->spriteName(int(i) < rank ? "star_1" : "star_2");
    }
    currentLabel->text("x" + NumberText(Collection::Count(id)));
    // The need is 0 only at the last rank, where a fixed text takes the place of the number.
    nextLabel->text(need > 0 ? Text("861") + " " + AmountText(need) : Text("452"));
    completeObject->active(rank == Collection::MaxRank);
    harvest->active(!furniture);
    series->active(furniture);
    if (furniture) {
        // Series ids follow directly on the items, so id 43 is color 3.
        ShowSeries(id - Collection::OldItemNum);
    } else {
        ShowItem(id);
    }
    window->Open();
}

void CollectionDetail::ShowItem(int id) {
    constexpr int size = 170;
    // The row is used without a check, so the id must belong to an item in the tables.
    const Mst_Item& item = *SaveData::instance->GetMstItem(id);
    const bool food = item.category == int(SaveData::ItemCategory::food);
    titleLabel->text(item.GetName(LocalizationCustom::LocalizeType::Normal));
    harvestLabel->text(Text(food ? "858" : "857"));
    // Food is made in a kitchen, anything else in a planter. If no maker is found, the picture is
    // hidden.
    const Mst_Building* made = SaveData::instance->GetMaker(food ? MakerType::Kitchen : MakerType::Planter, item);
    harvestSprite->object().active(made);
    if (made) {
        harvestSprite->picture(AtlasList::BuildingPicture(made));
        harvestSprite->FitInto(size);
    }
}

void CollectionDetail::ShowSeries(int color) {
    constexpr int size = 48, rewardSize = 62;
    titleLabel->text(Text("fc" + NumberText(color)));
    // Reward counts ranks from 0, so MaxRank - 1 is the third, the one that gives a piece instead
    // of coins. Color 3 asks for Reward(43, 2) and gets Goods 504.
    const ObtainedItem gift = Collection::Reward(Collection::OldItemNum + color, Collection::MaxRank - 1);
    SetSprite(*rewardIcon, gift, rewardSize);
    rewardName->text(BuyDiamondWindow::GetItemNameCity(gift.category, gift.id));
    const int left = Collection::GetLastNeed(Collection::OldItemNum + color);
    rewardLabel->text(left > 0 ? LocalizationCustom::Format("pieces to go", LocalizationCustom::LocalizeType::Normal, {NumberText(left)}) : Text("894"));
    const auto buildings = SaveData::instance->GetMstBuildingFromColor(color);
    // The list is captured by value, so the callback stays valid after this method has returned.
    pieces->Show(int(buildings.size()), [buildings](SceneObject& place, int index) {
        const Mst_Building* building = buildings[std::size_t(index)];
        Sprite& picture = *place.Find("Picture")->GetComponent<Sprite>();
        picture.picture(AtlasList::BuildingPicture(building));
        picture.FitInto(size);
        // Color, alpha and card are set for both cases, so a place that is filled again keeps
        // nothing from the piece before.
        const bool held = Collection::IsHeld(*building);
        picture.color(held ? Color(1, 1, 1) : Color(0.74f, 0.65f, 0.54f));
        picture.alpha(held ? 1 : 0.35f);
        place.GetComponent<Sprite>()->spriteName(held ? "card_mint" : "card_sand");
    });
}
