#include "room/CatEffectItem.h"

#include "app/SceneParts.h"
#include "engine/Numbers.h"
#include "social/FriendManager.h"

COMPONENT(CatEffectItem)
COMPONENT(CatEffectAnimalItem)

void CatEffectItem::InitializeCommon(int effect, CatEffectWindow::PossessionEffect owned, const std::optional<CatRow>& cat) {
    effectId = effect;
    CatEffectWindow::ShowEffect(effectSprite, effect);
    CatEffectWindow::ShowCat(catSprite, {}, cat.value_or(CatRow{.id = 1}), 0.42f);
    possessionObject->active(owned.num > 0);
    possessionLabel->text(NumberText(owned.use) + "/" + NumberText(owned.num));
}

void CatEffectItem::InitializeShop(const CatEffectDto& offer, CatEffectWindow::PossessionEffect owned, bool isNew,
                                   const std::optional<CatRow>& cat) {
    InitializeCommon(offer.mstId, owned, cat);
    forSale = true;
    card->spriteName("row");
    purchaseObject->active(true);
    moneyTypeSprite->spriteName(FriendManager::GetMoneyTypeSpriteName(offer.moneyType));
    moneyLabel->text(AmountText(offer.money));
    newObject->active(isNew);
    for (const auto& action : {putOnObject, takeOffObject, allWornObject}) {
        action->active(false);
    }
}

void CatEffectItem::InitializeBox(int effect, CatEffectWindow::PossessionEffect owned, bool worn, const std::optional<CatRow>& cat) {
    InitializeCommon(effect, owned, cat);
    forSale = false;
    card->spriteName(worn ? "row_sun" : "row");
    purchaseObject->active(false);
    newObject->active(false);
    takeOffObject->active(worn);
    putOnObject->active(!worn && owned.use < owned.num);
    allWornObject->active(!worn && owned.use >= owned.num);
}

void CatEffectItem::Look() {
    if (forSale) {
        catEffectWindow->TryOn(effectId);
    } else {
        Click();
    }
}

void CatEffectAnimalItem::Initialize(const CatRow& cat, int effectId) {
    tblCat = cat;
    CatEffectWindow::ShowCat(catSprite, babySprite, cat, 0.36f);
    CatEffectWindow::ShowEffect(effectSprite, effectId);
}

void CatEffectAnimalItem::SetSelect(const std::optional<CatRow>& cat) {
    frame->spriteName(cat && Shows(*cat) ? "row_sun" : "row");
}
