// The friend shop: rewards for friend points. The server keeps the points and the daily limits; what was bought is granted
// here.
#include "social/FriendManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UpdateWindow.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/World.h"
#include "net/Deal.h"
#include "net/Post.h"
#include "net/URL.h"
#include "room/WindowQueue.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Offers.h"
#include "social/FriendShopItem.h"
#include "social/StampShopWindow.h"
#include "town/OrderManager.h"

using Velmora::Scenic::WWW::Json::Post;
using Velmora::Scenic::WWW::Json::URL;

namespace {
bool IsFurniture(RewardCategory category) { return category >= RewardCategory::Building && category <= RewardCategory::Goods; }
ObtainedItem Reward(const FriendShopDto& offer) { return {RewardCategory(offer.category), offer.itemId, offer.volume}; }

// The server has taken the points, so what they paid for is granted wherever the player is by then.
bool Bought(const FriendShopDto& offer, FriendShopJson& answer) {
    if (answer.int2 != 1) {
        return false;
    }
    StampShopWindow::Forget();                   // it tells of friend points, too
    if (IsFurniture(RewardCategory(offer.category))) {
        OrderManager::OrderAddProgress(OrderManager::OrderType::Funiture, 0, 1);
    }
    const ObtainedItem reward = Reward(offer);
    const int amount = Offers::AmountOf(reward), grants = IsFurniture(reward.category) ? amount : 1;       // each reward is one piece; "x3" was paid for
    for (int i = 0; i < grants; i++) {
        BuyDiamondWindow::GetItem(reward.category, reward.id, amount);
    }
    int before = answer.int1;
    Raise(before, offer.buyPrice);
    BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::FriendShop), .count = offer.category, .before = offer.itemId,
                                         .after = offer.volume, .money = offer.buyPrice, .moneyBefore = before, .moneyAfter = answer.int1});
    return true;
}
const Deal<FriendShopDto, FriendShopJson> kPurchase("friend shop", URL::BuyFriendShop, Bought);
}

void FriendManager::OpenFriendShop() {
    friendShopWindow->Open();
    LoadOffers();
}

void FriendManager::LoadOffers() {
    friendShopList->Load<FriendShopJson>(URL::LoadMstFriendShop(), {{"deviceId", Global::deviceId}, {"appVer", Post::AppVerCode}},
                                         [this](const FriendShopJson& answer) {
        int& seen = SaveData::instance->data.newestFriendShopFlag;
        seen = std::max(seen, answer.int2);
        SaveData::instance->Save();
        ShowOffers(answer);
    });
}

void FriendManager::ShowOffers(const FriendShopJson& answer) {
    if (AssetBundleLoadManager::CheckUpdateVersion(answer.versionList)) {
        friendShopWindow->CloseWhenOpened();
        WindowQueue::Open(WindowQueue::Turn::Own, *this, UpdateWindow::Open);
        return;
    }
    shop = answer;
    std::erase_if(shop.friendShop, [](const FriendShopDto& offer) {
        return offer.needVer > Post::AppVerCode || !Offers::CanBeGiven(Reward(offer)) || !IsAmount(offer.buyPrice);
    });
    Show(newItemFlag, false);
    if (!answer.friendShop.empty()) {
        SetFriendPoint(answer.int1);
    }
    friendShopList->Show(int(shop.friendShop.size()), [this](SceneObject& cell, int place) {
        cell.GetComponent<FriendShopItem>()->Init(*this, shop.friendShop[std::size_t(place)]);
    });
}

void FriendManager::OpenConfirmation(const FriendShopDto& offer) {
    wanted = offer;
    const auto category = RewardCategory(offer.category);
    const bool recipe = category == RewardCategory::Recipe;
    const std::string name = BuyDiamondWindow::GetItemNameCity(category, offer.itemId);
    Write(itemName, LocalizationCustom::Get(recipe ? "700" : "699") + name + LocalizationCustom::Get(recipe ? "701" : "732"));
    Write(itemNumText, offer.volume > 0 ? "x" + AmountText(offer.volume) : "");
    Write(priceLabel, AmountText(offer.buyPrice));
    BuyDiamondWindow::SetSpriteName(*itemIcon, category, offer.itemId);
    itemIcon->FitInto(104);
    Show(buildingObject, IsFurniture(category) || category == RewardCategory::FeatherToy);
    confirmationWindow->Open();
}

void FriendManager::BuyFriendItem() {
    if (wanted) {
        kPurchase.Ask({{"deviceId", Global::deviceId}, {"mstShopId", wanted->id}}, *wanted,
                      [self = Link<FriendManager>(*this), offer = *wanted, errand = Errand::Begin()](FriendShopJson& answer, bool late) {
            if (self) {
                self->ShowPurchase(offer, answer, late, errand.End());
            }
        });
    }
}

// By now the player may look at another offer, or at something else.
void FriendManager::ShowPurchase(const FriendShopDto& offer, const FriendShopJson& answer, bool late, bool looks) {
    if (answer.int2 == 1) {
        SoundManager::PlaySE("BuyShop");
        if (looks) {
            confirmationWindow->CloseWhenOpened();
        }
        late ? LoadOffers() : ShowOffers(answer);
        if (looks && RewardCategory(offer.category) == RewardCategory::Cat) {
            SceneManager2::To(World::activeScene());           // it is there
        }
    } else if (looks) {
        buyFailureWindow->text(LocalizationCustom::Get(answer.int2 == 2 ? "801" : "804"));
        buyFailureWindow->Open();
    }
}
