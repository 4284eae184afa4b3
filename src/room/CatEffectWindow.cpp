/*
 * Lets the player put effects on cats and buy more of them from a list that the server sends. The
 * list is kept in catEffectJson, while the player's copies are rows in the save; Initialize reads
 * both and redraws the selected cat, the row of cats and the open tab, so handlers change state
 * first and call it afterwards. Who wears what stands in the effect's row, as catNo and
 * catIdentityNo, not in the cat's. A purchase runs from ClickEffectItem through CheckPurchase,
 * which sets currentCatEffect, to ClickPurchase; Bought books the item and ShowPurchase brings the
 * window up to date.
 */
#include "room/CatEffectWindow.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/Tabs.h"
#include "app/UINotice.h"
#include "app/UpdateWindow.h"
#include "data/Amount.h"
#include "data/CatNames.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Grid.h"
#include "engine/Numbers.h"
#include "engine/ScrollView.h"
#include "net/AtlasList.h"
#include "net/Deal.h"
#include "net/Post.h"
#include "net/URL.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/WindowQueue.h"
#include "room/CatEffectItem.h"
#include "room/CatManager.h"
#include "shop/BuyDiamondWindow.h"
#include "social/FriendInfo.h"
#include "social/FriendManager.h"
#include "social/ParadiseManager.h"
#include "social/PostManager.h"
#include "social/SocialPrice.h"
#include "social/StampShopWindow.h"

#include <algorithm>

COMPONENT(CatEffectWindow)

using Velmora::Scenic::WWW::Json::Post;
using Velmora::Scenic::WWW::Json::URL;

namespace {
std::vector<CatEffectRow> Effects() { return SaveData::instance->oRMAccess->List<CatEffectRow>(); }
// An offer that needs a higher version than the app has is neither listed nor counted as news.
bool Fits(const CatEffectDto& offer) { return offer.needVer <= Post::AppVerCode; }

// Given wherever the player is by then.
bool Bought(const CatEffectDto& offer, FriendInfoJson& answer) {
    StampShopWindow::Forget();                   // it tells of friend points, too
    // An answer of 2 means that nothing was bought: no item is booked and the result is false.
    // ShowPurchase opens buyFailureWindow for the same value.
    if (answer.receiveReward != 2) {
        const auto [before, after] = offer.price().paid();
        BuyDiamondWindow::GetItem(RewardCategory::CatEffect, offer.mstId, 1);
        BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::CatEffect), .id = offer.id, .type = offer.moneyType,
                                             .money = offer.money, .moneyBefore = before, .moneyAfter = after});
    }
    return answer.receiveReward != 2;
}
// Booking is tied to the deal, not to the window's callback, because that callback does nothing
// once the window is gone.
const Deal<CatEffectDto, FriendInfoJson> kPurchase("sparkles", URL::BuyCatEffect, Bought);
}

void CatEffectWindow::ShowEffect(const Link<Sprite>& sprite, int effectId) {
    const Mst_Cat_Effect* effect = SaveData::instance->GetMstCatEffect(effectId);
    Show(sprite, effect);
    if (effect && sprite) {
        sprite->atlas(AtlasList::GetCatEffectAtlas(effect));
        // Effect 12 takes the picture Cat_Effect_12, from the atlas set one line above.
        sprite->spriteName("Cat_Effect_" + NumberText(effectId));
    }
}

// The scale multiplies the cat's own size: 0.8 for a cat whose ScaleOf is 0.5 gives 0.4. The
// sprite has to exist, while baby may be an empty link, as CheckPurchase passes it.
void CatEffectWindow::ShowCat(const Link<Sprite>& sprite, const Link<SceneObject>& baby, const CatRow& cat, float scale) {
    CatManager::SetImageQuil(*sprite, cat.id);
    sprite->object().localScale(Vec3(scale * (CatManager::ScaleOf(cat))));
    Show(baby, cat.raised());
}

// ------------------------------------------------------------------------------------------------------ what is on sale

void CatEffectWindow::GetCatEffectJson() {
    // The order counts: without a deviceId the test ends before isLoading is set, so a later call
    // can still ask. Otherwise exchange marks the request as running and tells whether one already
    // was, which keeps a second from starting beside it.
    if (Global::deviceId.empty() || std::exchange(isLoading, true)) {
        return;
    }
    // Runs after a stored answer, and is also handed to Ask by itself, in which case catEffectJson
    // keeps what it held. It clears isLoading before the early return, or no later call could ask
    // again.
    const auto show = [this] {
        isLoading = false;
        // OnStart asks while the window is still closed; then the list and the notices are enough
        // and nothing is drawn.
        if (!dressUpWindow->openFlag()) {
            return;
        }
        if (catEffectJson && AssetBundleLoadManager::CheckUpdateVersion(catEffectJson->versionList)) {
            dressUpWindow->CloseWhenOpened();
            WindowQueue::Open(WindowQueue::Turn::Own, *this, UpdateWindow::Open);
        } else {
            Initialize();
        }
    };
    Ask<CatEffectJson>(*this, URL::GetCatEffect(), {{"deviceId", Global::deviceId}}, [this, show](const CatEffectJson& answer) {
        // The list has to be stored first, since both SetNoticeObject and show read it.
        catEffectJson = std::make_shared<CatEffectJson>(answer);
        SetNoticeObject();
        show();
    }, show);
}

// Gives 0 without an answer or without a fitting offer. With offers 4, 7 and 9, of which 9 needs a
// newer app, the result is 7.
int CatEffectWindow::NewestOffer() const {
    int newest = 0;
    if (catEffectJson) {
        for (const CatEffectDto& offer : catEffectJson->catEffectList) {
            newest = std::max(newest, Fits(offer) ? offer.id : 0);
        }
    }
    return newest;
}

// A player who has never seen the shop finds nothing new in it.
void CatEffectWindow::SetNoticeObject() {
    // This refers into the save, so assigning to it changes the stored number. With 5 known and 7
    // newest the notices appear; once CreateEffectShopList has raised it to 7 and called here
    // again, they go.
    int& known = SaveData::instance->data.newestEffectShopFlag;
    const int newest = NewestOffer();
    if (known <= 0) {
        known = newest;
    }
    for (const Link<SceneObject>& notice : noticeObjects) {
        Show(notice, known < newest);
    }
    UINotice::SetNotice(UINoticeType::CatEffect, known < newest);
    SaveData::instance->Save();
}

// ----------------------------------------------------------------------------------------------------------- the window

void CatEffectWindow::Open() {
    if (catEffectJson && AssetBundleLoadManager::CheckUpdateVersion(catEffectJson->versionList)) {
        UpdateWindow::Open();
        return;
    }
    CageWindowManager::CancelFunctionStatic();
    GetCatEffectJson();                          // friend points come and go elsewhere, too
    isShop = true;
    tried = 0;
    // Kept before Initialize draws the shop and raises the stored number; taken later, it would
    // leave no offer marked as new.
    seen = SaveData::instance->data.newestEffectShopFlag;
    InitializeSelectCat();
    // On the plaza there is no row of cats, and Initialize does not fill it there either.
    animalListObject->active(!paradiseManager);
    dressUpWindow->Open();
    effectList->Forget();
    Initialize();
}

// Its place in the row of cats comes into view.
void CatEffectWindow::OpenInRoom(const CatRow& cat) {
    // Hides the member of the same name: here it is the number of places that need no scrolling.
    constexpr int seen = 6;
    Open();
    // Has to follow Open, which selects the favourite cat and would undo this choice.
    ClickAnimalItem(cat);
    ScrollView& list = *animalListObject->GetComponent<ScrollView>();
    list.Reset();
    // A cat at index 8 moves the row by 8 + 1 - 6 = 3 cells, which makes it the last of the six in
    // view. The first six stay where they are.
    for (std::size_t i = seen; i < catEffectAnimalItemList.size(); i++) {
        if (catEffectAnimalItemList[i]->Shows(cat)) {
            list.Scroll({-float(i + 1 - seen) * animalGrid->cell.x, 0});
        }
    }
}

void CatEffectWindow::ChangeTab(bool shop) {
    if (isShop == shop) {
        return;
    }
    isShop = shop;
    tried = 0;
    // Open has asked already, so this is a second try after a request that brought no list. While
    // one is still running, GetCatEffectJson ignores the call.
    if (shop && !catEffectJson) {
        GetCatEffectJson();
    }
    effectList->Forget();
    Initialize();
}

// The best friend, or whoever else is there.
void CatEffectWindow::InitializeSelectCat() {
    const SaveData& save = *SaveData::instance;
    // A favourite of 0 or less is looked up as cat 1.
    currentTblCat = save.oRMAccess->Find<CatRow>(std::max(save.data.favoriteAnimalId, 1), save.data.favoriteAnimalIdentityNo);
    if (!currentTblCat || currentTblCat->room == int(UserItemUse::Sell)) {
        // This may find nothing either. currentTblCat is then empty, which Initialize and
        // CheckEquip have to allow for.
        currentTblCat = save.oRMAccess->Find<CatRow>(1);
    }
}

void CatEffectWindow::Initialize() {
    // Both tabs read these counts, so they are renewed before either is drawn.
    SetPossessionList();
    const std::vector<CatEffectRow> effects = Effects();
    Show(selectAnimalSprite, bool(currentTblCat));
    if (currentTblCat) {
        const CatRow& cat = *currentTblCat;
        ShowCat(selectAnimalSprite, selectBabySprite, cat, 1.02f);
        WriteName(nameLabel, NameOf(cat));
        // An effect that is being tried goes before the one that the cat really wears; 0 in tried
        // means that none is.
        ShowEffect(selectEffectSprite, tried ? tried : CageManager::GetEquipEffectId(effects, cat.id, cat.identityNo));
    }
    Write(friendCoinLabel, catEffectJson ? AmountText(catEffectJson->friendPoint) : "---");
    tabs->chosen(isShop ? 1 : 0);
    if (!paradiseManager) {
        CreateAnimalList();
    }
    if (isShop) {
        CreateEffectShopList();
    } else {
        CreateEffectBoxList();
    }
}

// Each row is one copy. Three rows of effect 5, one of them with a catNo above 0, give num 3 and
// use 1. Effects without master data are left out and so get no cell in the box.
void CatEffectWindow::SetPossessionList() {
    possessionEffectList.clear();
    for (const CatEffectRow& effect : Effects()) {
        if (SaveData::instance->GetMstCatEffect(effect.id)) {
            PossessionEffect& owned = possessionEffectList[effect.id];
            owned.num++;
            owned.use += effect.catNo > 0;
        }
    }
}

void CatEffectWindow::CreateAnimalList() {
    std::vector<CatRow> cats = SaveData::instance->oRMAccess->List<CatRow>();
    std::erase_if(cats, [](const CatRow& cat) { return cat.room == int(UserItemUse::Sell) || !SaveData::instance->GetMstCat(cat.id); });
    std::ranges::sort(cats, {}, [](const CatRow& cat) { return std::pair(cat.id, cat.identityNo); });
    const std::vector<CatEffectRow> effects = Effects();
    catEffectAnimalItemBase->object().active(false);
    // Cells are reused, not destroyed. With 5 cells and 3 cats the last two are switched off; with
    // 7 cats two copies are added, each exactly at index i. A copy is switched on below, as the
    // cell it comes from is hidden.
    for (std::size_t i = 0; i < std::max(cats.size(), catEffectAnimalItemList.size()); i++) {
        if (i == catEffectAnimalItemList.size()) {
            catEffectAnimalItemList.emplace_back(*catEffectAnimalItemBase->object().Copy().GetComponent<CatEffectAnimalItem>());
        }
        CatEffectAnimalItem& item = *catEffectAnimalItemList[i];
        item.object().active(i < cats.size());
        if (i < cats.size()) {
            item.object().name = CardOf(cats[i]);
            item.Initialize(cats[i], CageManager::GetEquipEffectId(effects, cats[i].id, cats[i].identityNo));
            item.SetSelect(currentTblCat);
        }
    }
    animalGrid->LayOut();
}

void CatEffectWindow::CreateEffectShopList() {
    // Waiting is shown only while a request is running; if that brings nothing, the list is drawn
    // empty.
    if (!catEffectJson && isLoading) {
        effectList->Ask("sparkles");
        return;
    }
    offers.clear();
    if (catEffectJson) {
        std::ranges::copy_if(catEffectJson->catEffectList, std::back_inserter(offers), [](const CatEffectDto& offer) {
            // An offer is dropped unless its effect has master data, its moneyType is 0 to 2 and
            // its price passes IsAmount.
            return Fits(offer) && SaveData::instance->GetMstCatEffect(offer.mstId) && offer.moneyType >= 0 && offer.moneyType <= 2 &&
                   IsAmount(offer.money);
        });
        int& known = SaveData::instance->data.newestEffectShopFlag;
        // The number never falls here: if 9 is known and the newest offer is now 7, it stays 9.
        // SetNoticeObject then hides the notices and saves.
        known = std::max(known, NewestOffer());
        SetNoticeObject();
    }
    // The minus puts the highest needVer first, and equal ones go by rising id. Offers 8 (needVer
    // 3), 2 and 1 (both needVer 5) come out as 1, 2, 8.
    std::ranges::sort(offers, {}, [](const CatEffectDto& offer) { return std::pair(-offer.needVer, offer.id); });
    effectList->empty = "313";
    effectList->Show(int(offers.size()), [this](SceneObject& cell, int place) {
        const CatEffectDto& offer = offers[std::size_t(place)];
        // Uses find because operator[] would add an entry with no copies, which the box would show
        // as a cell.
        const auto owned = possessionEffectList.find(offer.mstId);
        // With seen at 0 nothing is marked as new; with seen at 5, offer 7 is and offer 5 is not.
        cell.GetComponent<CatEffectItem>()->InitializeShop(offer, owned == possessionEffectList.end() ? PossessionEffect() : owned->second,
                                                           seen > 0 && offer.id > seen, currentTblCat);
    });
}

void CatEffectWindow::CreateEffectBoxList() {
    effectList->empty = "996";
    effectList->Show(int(possessionEffectList.size()), [this](SceneObject& cell, int place) {
        // The map is ordered by effect id, so place 0 is the lowest id that the player owns.
        const auto& [effect, owned] = *std::next(possessionEffectList.begin(), place);
        // This concerns the selected cat alone, whereas owned.use counts the copies on all cats.
        const bool worn = currentTblCat && CageManager::GetEquipEffectId(Effects(), currentTblCat->id, currentTblCat->identityNo) == effect;
        cell.GetComponent<CatEffectItem>()->InitializeBox(effect, owned, worn, currentTblCat);
    });
}

void CatEffectWindow::ClickAnimalItem(const CatRow& cat) {
    // Copied before Initialize, because the argument can lie in a cell that is about to be filled
    // anew. An effect being tried stays on and is shown on the new cat.
    currentTblCat = cat;
    Initialize();
}
void CatEffectWindow::TryOn(int effectId) {
    // A second tap on the same effect ends the trial: 4 after 4 gives 0, while 6 after 4 gives 6.
    tried = tried == effectId ? 0 : effectId;
    Initialize();
}
void CatEffectWindow::ClickEffectItem(int effectId) {
    if (!isShop) {
        CheckEquip(effectId);
    } else if (catEffectJson && possessionEffectList[effectId].num < catEffectJson->buyMax) {
        // With a buyMax of 3, a player with 2 copies gets here and one with 3 gets the message, as
        // does anyone while there is no list.
        CheckPurchase(effectId);
    } else {
        OpenError("803");
    }
    // Looking up an effect with operator[] above may have added an empty entry; counting anew
    // removes it before the box can show it.
    SetPossessionList();
}
void CatEffectWindow::OpenError(const std::string& key) {
    errorWindow->text(LocalizationCustom::Get(key));
    errorWindow->Open();
}

// -------------------------------------------------------------------------------------------------------------- wearing

void CatEffectWindow::RemoveEffect(const CatRow& cat) {
    // The loop variable is a copy, so a change reaches the save only through UpdateUserItem. There
    // is no break: every row that names this cat is cleared.
    for (CatEffectRow effect : Effects()) {
        if (effect.catNo == cat.id && effect.catIdentityNo == cat.identityNo) {
            effect.use = UserItemUse::Get;
            effect.catNo = effect.catIdentityNo = 0;
            SaveData::instance->oRMAccess->UpdateUserItem(ToUserItem(effect));
        }
    }
}

void CatEffectWindow::CheckEquip(int effectId) {
    if (!currentTblCat) {
        return;
    }
    const CatRow& cat = *currentTblCat;
    std::vector<CatEffectRow> effects = Effects();
    if (CageManager::GetEquipEffectId(effects, cat.id, cat.identityNo) == effectId) {
        RemoveEffect(cat);
        // From here on effectId is what the cat wears afterwards, and 0 tells the managers below
        // that it wears nothing.
        effectId = 0;
    } else {
        // Only a copy that nobody wears will do; none is taken from another cat. The search comes
        // before RemoveEffect, so that a cat keeps its present effect when there is no free copy.
        const auto free = std::ranges::find_if(effects, [&](const CatEffectRow& effect) { return effect.id == effectId && effect.catNo == 0; });
        if (free == effects.end()) {
            OpenError("997");
            return;
        }
        // Leaves the local list alone, so free stays valid, and its row is not touched because it
        // names no cat. Without this step the cat would have two rows.
        RemoveEffect(cat);
        free->use = UserItemUse::Cage1;
        free->catNo = cat.id;
        free->catIdentityNo = cat.identityNo;
        SaveData::instance->oRMAccess->UpdateUserItem(ToUserItem(*free));
    }
    if (cageManager) {
        cageManager->SetCatEffect(cat.id, cat.identityNo, effectId);
    }
    if (paradiseManager) {
        paradiseManager->SetCatEffect(cat.id, cat.identityNo, effectId);
    }
    PostManager::SetUserIcon();
    Initialize();
}

// --------------------------------------------------------------------------------------------------------------- buying

void CatEffectWindow::CheckPurchase(int effectId) {
    const auto offer = std::ranges::find(offers, effectId, &CatEffectDto::mstId);
    if (offer == offers.end()) {
        return;
    }
    // A copy, since offers is rebuilt whenever the shop is drawn, which may happen while the
    // player still decides.
    currentCatEffect = *offer;
    const PossessionEffect owned = possessionEffectList[effectId];
    ShowPicture(moneyTypeSprite, FriendManager::GetMoneyTypeSpriteName(offer->moneyType));
    Write(moneyLabel, AmountText(offer->money));
    // Worn copies stand before owned ones: one worn of three reads 1/3. Without a copy the label
    // is empty.
    Write(possessionLabel, owned.num > 0 ? NumberText(owned.use) + "/" + NumberText(owned.num) : "");
    ShowEffect(effectSprite, effectId);
    // Without a selected cat, a plain cat 1 serves as the model.
    ShowCat(modelSprite, {}, currentTblCat.value_or(CatRow{.id = 1}), 0.8f);
    purchaseWindow->Open();
}

void CatEffectWindow::ClickPurchase() {
    if (!currentCatEffect) {
        return;
    }
    // The server gets the offer's id, not the mstId of the effect. Window and errand are captured
    // because the answer comes later, when the window may be gone.
    const bool asked = kPurchase.Ask({{"deviceId", Global::deviceId}, {"mstShopId", currentCatEffect->id}}, *currentCatEffect,
                                     [self = Link<CatEffectWindow>(*this), errand = Errand::Begin()](FriendInfoJson& answer, bool late) {
        if (self) {
            self->ShowPurchase(answer, late, errand.End());
        }
    });
    if (!asked) {
        currentCatEffect->price().TellLack(*buyDiamondWindow);
    }
}

// By now the player may look at another offer, or at something else.
void CatEffectWindow::ShowPurchase(const FriendInfoJson& answer, bool late, bool looks) {
    // After a late answer the whole list is fetched anew and the answer's friend points are not
    // used; otherwise these alone are replaced.
    if (late) {
        GetCatEffectJson();
    } else if (catEffectJson) {
        catEffectJson->friendPoint = answer.friendPoint;
    }
    // Windows are closed or opened only if the errand still counts; the data above is renewed
    // either way.
    if (looks) {
        purchaseWindow->CloseWhenOpened();
        if (answer.receiveReward == 2) {
            buyFailureWindow->Open();
        }
    }
    // Needed even then, since a bought copy changes the counts that are read from the save.
    Initialize();
}
