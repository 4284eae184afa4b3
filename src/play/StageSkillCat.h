// The cat on the cushion in the bar: she runs to a block, scratches, and it goes off as her skill has it. Then she rests; while
// she does, diamonds wake her. A second skill of hers may add to the score.
#pragma once

#include "data/MasterRows.h"
#include "play/StagePart.h"

#include <optional>

class Block;
class BuyDiamondButton;
class CatManager;
class MessageWindow;

class StageSkillCat : public StagePart {
public:
    void CallCat();                                    // a touch on her
    void CheckYes();                                   // the question's answer
    bool busy() const { return skillTargetSelect || skillStart; }
    bool PutBack();                                    // the back key: she has asked where, and doesn't any more
    int GetSkillBonusPoint() const;                    // for the result; 0 without such a skill

    bool skillTargetSelect = false;                    // the player chooses a block
    bool skillStart = false;                           // she is on her way there
    std::optional<Mst_Skill> mstSkill, mstSkillScore;

    // ---- set in the scene
    Link<SceneObject> skillCatObject;                  // all of it
    Link<CatManager> skillCat;
    Link<MessageWindow> skillCheckWindow;
    Link<Label> skillRestTimeLabel, skillPriceLabel, skillCheckPriceLabel;
    Link<Sprite> restGauge;                            // full: she is ready
    Link<SceneObject> skillPriceObject, skillCheckPrice;
    Link<BuyDiamondButton> buySkillButton;             // what waking her costs

    FIELDS(StageSkillCat, skillTargetSelect, skillStart, skillCatObject, skillCat, skillCheckWindow, skillRestTimeLabel,
           skillPriceLabel, skillCheckPriceLabel, restGauge, skillPriceObject, skillCheckPrice, buySkillButton)
    CALLS(StageSkillCat, CallCat, CheckYes)

    void Begin() override;
    void Frame() override;

private:
    void InitSkillCat();
    void SetSkillTargetSelect(bool flag);
    static bool CheckNotSkillTargetBlock(const Block& block);
    Routine SkillStart(Link<Block> chosen);            // none: she finds some
    std::vector<Link<Block>> FindTargets() const;
    Routine RunTo(Vec3 place);
    bool Pay();
    float RestTime() const;
    bool CanPay() const;

    Vec3 home{0, 0, 0};
    bool away = false;                                 // from her cushion
};
