#include "room/CatSkillIcon.h"

#include "app/SceneParts.h"
#include "data/CatNames.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "room/CatManager.h"
#include "room/CatSkillSelectWindow.h"

COMPONENT(CatSkillIcon)

void CatSkillIcon::Init(const CatRow& row, bool used) {
    cat = row;
    const SaveData& save = *SaveData::instance;
    const Mst_Cat& kind = *save.GetMstCat(cat.id);
    CatManager::SetImageQuil(*animalIcon, cat.id);
    WriteName(animalName, NameOf(cat));
    skillLabel->text(save.GetSkillDescription(kind.skill_id - 1));
    skillScoreLabel->text(save.GetSkillDescription(kind.skill_score_id - 1));
    priceLabel->text(AmountText(kind.skill_value));
    frame->spriteName(used ? "row_sun" : "row");
    check->active(used && cat.skillUnlocked);
    price->active(!cat.skillUnlocked);
}

void CatSkillIcon::Select() { window->SelectCatSkill(cat); }
