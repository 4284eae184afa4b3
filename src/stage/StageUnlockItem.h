// One row of the rewards that wait at the next stages.
#pragma once

#include "engine/Component.h"

class Label;
class Sprite;
struct Mst_Stage_Item;

class StageUnlockItem : public Component {
public:
    static std::string GetStageItemSpriteName(bool recipe) { return recipe ? "pict_3" : "pict_5"; }
    static std::string GetStageItemDes(bool recipe);

    void Init(const Mst_Stage_Item* reward, int newestStage);          // none: an empty row

    Link<Sprite> itemSprite, checkSprite;
    Link<Label> itemNameLabel, stageNoLabel;
    FIELDS(StageUnlockItem, itemSprite, checkSprite, itemNameLabel, stageNoLabel)
};
