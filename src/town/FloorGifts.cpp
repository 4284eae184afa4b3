#include "town/FloorGifts.h"

#include "app/SceneParts.h"
#include "engine/Numbers.h"
#include "shop/BuyDiamondWindow.h"

COMPONENT(FloorGifts)

void FloorGifts::Set(const ExtensionReward* reward) {
    Show(rewardObject, reward);
    constexpr float lower = 110;                     // without the cards
    high = high.value_or(sheet->localPosition().y);
    sheet->localPosition({0, *high - (reward ? 0 : lower), 0});
    rest->localPosition({0, reward ? 0 : lower, 0});
    for (std::size_t i = 0; i < rewardSprites.size(); i++) {
        const bool given = reward && i < reward->rewards.size();
        Show(rewardSprites[i], given);
        if (given) {
            const auto& gift = reward->rewards[i];
            BuyDiamondWindow::SetSpriteName(*rewardSprites[i], gift.rankCategory, gift.rankItem);
            rewardSprites[i]->FitInto(84);
            numLabels[i]->text("x" + AmountText(gift.rankVolume));
        }
    }
}
