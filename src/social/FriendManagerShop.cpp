// The friend shop: rewards for friend points. The server keeps the points and the daily limits; what was bought is granted
// here.
#include "social/FriendManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/UpdateWindow.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "shop/BuyDiamondButton.h"
#include "shop/BuyDiamondWindow.h"
#include "social/FriendShopItem.h"
#include "social/StampShopWindow.h"
#include "town/OrderManager.h"

using Velmora::Scenic::WWW::Json::Post;
using Velmora::Scenic::WWW::Json::URL;

namespace {
bool IsFurniture(RewardCategory category) { return category >= RewardCategory::Building && category <= RewardCategory::Goods; }
}

void FriendManager::OpenFriendShop() {
    friendShopWindow->Open();
    if (!friendShopList->Ask("shop")) {
        return;
    }
    const auto answered = [this](Velm::JsonOperation& reply) {
        if (const auto answer = reply.GetJson<FriendShopJson>()) {
            ShowOffers(*answer);
        } else {
            friendShopList->Fail("shop");
        }
    };
    Velm::JsonManager::Create(URL::LoadMstFriendShop(), answered,
                              [this](Velm::JsonOperation&) { friendShopList->Fail("shop"); }, nullptr,
                              {{"deviceId", Global::deviceId}, {"appVer", Post::AppVerCode}})->Start(*this);
}

void FriendManager::ShowOffers(const FriendShopJson& answer) {
    if (AssetBundleLoadManager::CheckUpdateVersion(answer.versionList)) {
        friendShopWindow->CloseWhenOpened();
        UpdateWindow::Open();
        return;
    }
    shop = answer;
    std::erase_if(shop.friendShop, [](const FriendShopDto& offer) {
        return offer.needVer > Post::AppVerCode || !IsAmount(std::max(offer.volume, 0)) || !IsAmount(offer.buyPrice);
    });
    int& seen = SaveData::instance->data.newestFriendShopFlag;
    for (const FriendShopDto& offer : answer.friendShop) {
        seen = std::max(seen, offer.id);
    }
    Show(newItemFlag, false);
    SetFriendPoint(answer.int1);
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
    Write(itemNumText, offer.volume > 0 ? "x" + NumberText(offer.volume) : "");
    Write(priceLabel, NumberText(offer.buyPrice));
    BuyDiamondWindow::SetSpriteName(*itemIcon, category, offer.itemId);
    itemIcon->FitInto(104);
    confirmationWindow->Open();
}

void FriendManager::BuyFriendItem() {
    if (!wanted || std::exchange(buyConnect, true)) {
        return;
    }
    const FriendShopDto offer = *wanted;
    const auto answered = [this, offer](Velm::JsonOperation& reply) {
        buyConnect = false;
        const auto answer = reply.GetJson<FriendShopJson>();
        if (!answer) {
            return;
        }
        if (answer->int2 != 1) {
            buyFailureWindow->text(LocalizationCustom::Get(answer->int2 == 2 ? "801" : "804"));
            buyFailureWindow->Open();
            return;
        }
        BuySuccess(offer, answer->int1);
        confirmationWindow->CloseWhenOpened();
        ShowOffers(*answer);
        StampShopWindow::StampShopData = nullptr;              // it tells of friend points, too
    };
    Velm::JsonManager::Create(URL::BuyFriendShop(), answered, [this](Velm::JsonOperation&) { buyConnect = false; }, nullptr,
                              {{"deviceId", Global::deviceId}, {"mstShopId", offer.id}})->Start(*this);
}

void FriendManager::BuySuccess(const FriendShopDto& offer, int friendPoint) {
    const auto category = RewardCategory(offer.category);
    // Where the amount tells which one it is, the pieces are counted apart.
    const bool byId = IsFurniture(category) || category == RewardCategory::FeatherToy || category == RewardCategory::Food ||
                      category == RewardCategory::Recipe || category == RewardCategory::CatEffect || offer.volume <= 0;
    if (IsFurniture(category)) {
        OrderManager::OrderAddProgress(OrderManager::OrderType::Funiture, 0, 1);
    }
    buyDiamondButtonDummy->AddItem(category, byId ? offer.itemId : offer.volume, true, true,
                                   category == RewardCategory::Food ? std::max(1, offer.volume) : 1);
    BuyDiamondWindow::SendUserItemsData(int(RewardCategory::FriendShop), 0, 0, offer.category, offer.itemId, offer.volume,
                                        offer.buyPrice, friendPoint + offer.buyPrice, friendPoint);
    SaveData::instance->Save();
}
