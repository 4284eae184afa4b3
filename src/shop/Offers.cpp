#include "shop/Offers.h"

#include "data/Amount.h"
#include "data/SaveData.h"

#include <algorithm>

using enum RewardCategory;

namespace {
int Amount(const ObtainedItem& offer) { return offer.volume > 0 || Offers::IsNamed(offer.category) ? offer.volume : offer.id; }
}

bool Offers::IsNamed(RewardCategory category) {
    return (category >= Cat && category <= FeatherToy) || category == CatEffect || category == Recipe || category == Collection ||
           category == DressUpGacha;
}
bool Offers::IsPiece(RewardCategory category) { return IsNamed(category) && category != Food && category != FeatherToy; }
int Offers::AmountOf(const ObtainedItem& offer) { return std::max(Amount(offer), 1); }
bool Offers::CanBeGiven(const ObtainedItem& offer) {
    return IsPiece(offer.category) ? Amount(offer) <= MostPieces : IsAmount(Amount(offer));
}

bool Offers::IsKnown(const ObtainedItem& offer) {
    const SaveData& save = *SaveData::instance;
    switch (offer.category) {
    case Cat: return save.GetMstCat(offer.id);
    case Building:
    case Maker:
    case Decoration:
    case Interior:
    case Goods: return save.GetMstBuilding(offer.id);
    case Food: return !save.GetMstItemName(offer.id).empty();
    case Recipe: return save.GetMstItem(SaveData::ItemCategory::food, offer.id);
    case FeatherToy: return save.GetFeatherToyFromId(offer.id);
    case CatEffect: return save.GetMstCatEffect(offer.id);
    case Collection: return offer.id >= 1 && offer.id <= int(save.collectionNumList.size());
    default: return true;
    }
}
