#include "shop/GetWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "engine/Numbers.h"
#include "engine/ScrollView.h"
#include "engine/Tween.h"
#include "room/DressUp.h"
#include "shop/BuyDiamondWindow.h"

#include <algorithm>

COMPONENT(GetItem)
COMPONENT(GetWindow)

void SetSprite(Sprite& sprite, const ObtainedItem& item, int size, bool hide) {
    const bool dress = item.category == RewardCategory::DressUpGacha && DressUp::Exists(DressType(item.id), item.volume);
    if (dress) {
        sprite.picture(FindPicture("hamster/" + DressUp::SpriteName(DressType(item.id), item.volume)));
    } else {
        BuyDiamondWindow::SetSpriteName(sprite, item.category, item.id, hide);
    }
    sprite.FitInto(size);
    if (SceneObject* wearer = sprite.object().Find("Wearer")) {
        wearer->active(dress);
        wearer->GetComponent<Sprite>()->FitInto(size);
    }
}
std::string NameOf(const ObtainedItem& item) {
    switch (item.category) {
    case RewardCategory::DressUpGacha: return LocalizationCustom::Get("dress up");
    case RewardCategory::Collection: return LocalizationCustom::Get("album stamps");
    case RewardCategory::CatCapacityMission: return LocalizationCustom::Get("98");       // one more cat may live here
    default: return BuyDiamondWindow::GetItemNameCity(item.category, item.id);
    }
}
bool IsCounted(const ObtainedItem& item) { return item.volume > 1 && item.category != RewardCategory::DressUpGacha; }

void GetItem::Initialize(const ObtainedItem& reward) {
    if (itemSprite) {
        SetSprite(*itemSprite, reward, reward.category == RewardCategory::DressUpGacha ? 120 : 92);
    }
    Write(nameLabel, NameOf(reward));
    Write(volumeLabel, "x" + AmountText(reward.category == RewardCategory::DressUpGacha ? 1 : std::max(reward.volume, 1)));
}

void GetWindow::Open(std::vector<ObtainedItem> rewards, const std::string& title) {
    if (rewards.empty()) {
        return;
    }
    Write(window->titleLabel, title.empty() ? LocalizationCustom::Get("you got these") : title);
    Show(buildingObject, std::ranges::any_of(rewards, [](const ObtainedItem& reward) {
        return reward.category >= RewardCategory::Building && reward.category <= RewardCategory::Goods;
    }));
    constexpr float appears = 0.3f, after = 0.12f;
    const bool scrolls = rewards.size() > 3;         // then the fourth shows its edge
    const float step = scrolls ? 135 : 142;
    itemBase->object().active(false);
    while (itemList.size() < rewards.size()) {
        itemList.emplace_back(itemBase->object().Copy().GetComponent<GetItem>());
    }
    const float first = scrolls ? -150 : -step / 2 * float(rewards.size() - 1);
    for (std::size_t i = 0; i < itemList.size(); i++) {
        SceneObject& tile = itemList[i]->object();
        tile.active(i < rewards.size());
        if (i < rewards.size()) {
            tile.localPosition({first + step * float(i), tile.localPosition().y, 0});
            tile.localScale({1, 1, 1});
            itemList[i]->Initialize(rewards[i]);
            Tween::ScaleFrom(tile, 0, {.duration = appears, .curve = Curve::OutBack, .delay = after * float(i + 1)});
        }
    }
    scrollPanel->Reset();
    window->Open();
}
