/*
 * Fills one reward row from a table entry: picture, stage number, a check, and the food's name for
 * a recipe.
 */
#include "stage/StageUnlockItem.h"

#include "data/LocalizationCustom.h"
#include "data/MasterRows.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"

COMPONENT(StageUnlockItem)

static constexpr float kAboveTheName = 17;

std::string StageUnlockItem::GetStageItemDes(bool recipe) { return LocalizationCustom::Get(recipe ? "724" : "728"); }

void StageUnlockItem::Init(const Mst_Stage_Item* reward, int newestStage) {
    object().active(reward);
    if (!reward) {
        return;
    }
    const bool recipe = reward->recipe == 1;
    itemSprite->spriteName(GetStageItemSpriteName(recipe));
    stageNoLabel->text("Stage" + NumberText(reward->stage));
    // At newestStage 8, stage 7 is checked and stage 8 is not.
    checkSprite->object().active(reward->stage < newestStage);
    SceneObject& stage = stageNoLabel->object();
    // The y is set for both kinds, so a row filled again with the other kind doesn't keep the
    // raised place.
    stage.localPosition({stage.localPosition().x, recipe ? kAboveTheName : 0, 0});
    if (itemNameLabel) {
        itemNameLabel->text(recipe ? SaveData::instance->GetMstItemName(SaveData::ItemCategory::food, reward->recipe_id)
                                   : "");
    }
}
