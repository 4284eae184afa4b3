// The things that come with a floor, as a window shows them: three cards, or none, and then the window is lower.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

#include <array>
#include <optional>

class Label;
class Sprite;

struct ExtensionReward {
    int floorNum;                                    // how many floors are owned then
    struct Reward {
        RewardCategory rankCategory;
        int rankItem, rankVolume;
    };
    std::array<Reward, 3> rewards;
};

class FloorGifts : public Component {
public:
    void Set(const ExtensionReward* reward);         // none: that floor brings nothing

    Link<SceneObject> rewardObject;                  // the cards and what is written over them
    std::vector<Link<Sprite>> rewardSprites;
    std::vector<Link<Label>> numLabels;
    Link<SceneObject> sheet, rest;                   // the whole window; what stands below the cards

    FIELDS(FloorGifts, rewardObject, rewardSprites, numLabels, sheet, rest)

private:
    std::optional<float> high;                       // where the sheet stands with gifts
};
