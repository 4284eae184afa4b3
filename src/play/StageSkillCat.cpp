#include "play/StageSkillCat.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Input.h"
#include "engine/Tween.h"
#include "play/StageHelpers.h"
#include "play/StageResult.h"
#include "puzzle/BlockManager.h"
#include "room/CatManager.h"
#include "room/CatSkillSelectWindow.h"
#include "shop/BuyCheckWindow.h"
#include "shop/BuyDiamondButton.h"
#include "shop/Grants.h"

#include <cmath>

COMPONENT(StageSkillCat)

namespace {
using Motion = CatManager::MotionType;
constexpr float kFastest = 450, kQuickest = 0.35f;     // units a second; seconds of the shortest run
constexpr float kScratches = 0.75f;

const std::optional<CatRow>& Cat() { return CatSkillSelectWindow::UseCat; }
template <class List> std::optional<Mst_Skill> Skill(const List& skills, int place) {
    return place >= 1 && place <= int(skills.size()) ? std::optional<Mst_Skill>(skills[std::size_t(place - 1)]) : std::nullopt;
}
BlockType Made(int block) {
    using Shape = ORMAccessMst::SkillBlock;
    switch (Shape(block)) {
    case Shape::Plus: return BlockType::PlusRelease;
    case Shape::LineY: return BlockType::LineYRelease;
    case Shape::LineX: return BlockType::LineXRelease;
    case Shape::Bomb: return BlockType::Bomb;
    default: return BlockType::Normal;
    }
}
}

void StageSkillCat::Begin() {
    home = skillCat->object().localPosition();
    if (SaveData::instance) {                          // else: a board without a player
        InitSkillCat();
    }
}

void StageSkillCat::InitSkillCat() {
    const bool first = SaveData::instance->data.stageStars.size() <= 7;
    const bool there = Cat() && Cat()->skillUnlocked && !first && !Play::Rules().rival;
    skillCatObject->active(there);
    if (!there) {
        return;
    }
    skillCat->posStopFlag = true;
    skillCat->SetCat(*Cat(), true);
    skillCat->SetDefaultScale();
    const SaveData& player = *SaveData::instance;
    for (const Mst_Cat& cat : player.mst_catList) {
        if (cat.id == Cat()->id) {
            mstSkill = Skill(player.skillList, cat.skill_id);
            mstSkillScore = Skill(player.skillList, cat.skill_score_id);
            break;
        }
    }
}

float StageSkillCat::RestTime() const { return SaveData::instance->GetSkillCoolTime(Cat()->id, Cat()->identityNo); }
bool StageSkillCat::CanPay() const {
    const auto good = buySkillButton->itemType;
    return RestTime() <= 0 || Grants::Balance(BuyDiamondButton::GetCurrencyType(good)) >= BuyDiamondButton::GetPrice(good);
}

void StageSkillCat::Frame() {
    if (!skillCatObject->active()) {
        return;
    }
    const float rest = RestTime();
    Write(skillRestTimeLabel, rest > 0 ? SaveData::TimeConvertToString(int(rest)) : LocalizationCustom::Get("skill ready"));
    restGauge->fillAmount(rest > 0 && mstSkill ? 1 - rest / float(mstSkill->time * 60) : 1);
    const std::string price = NumberText(BuyDiamondButton::GetPrice(buySkillButton->itemType));
    Show(skillPriceObject, rest > 0);
    Write(skillPriceLabel, price);
    Show(skillCheckPrice, rest > 0);
    Write(skillCheckPriceLabel, price);
    if (!away) {
        const Motion now = rest > 0 ? Motion::Sleep : Motion::Stroke;
        if (skillCat->motionType != now) {
            skillCat->ChangeMotion(now);
        }
    }
    if (play->TooLate() && skillCheckWindow->openFlag()) {
        skillCheckWindow->CloseWhenOpened();
    }
    if (!skillTargetSelect) {
        return;
    }
    Link<Block> block;
    if (play->TooLate()) {
        SetSkillTargetSelect(false);
    } else if (play->helpers->TouchesBlock(block) && !CheckNotSkillTargetBlock(*block)) {
        SetSkillTargetSelect(false);
        StartRoutine(SkillStart(block));
    }
}

bool StageSkillCat::PutBack() {
    const bool asked = skillTargetSelect;
    SetSkillTargetSelect(false);
    return asked;
}

void StageSkillCat::CallCat() {
    if (play->TooLate() || away || play->helpers->acts || !mstSkill) {
        return;
    }
    if (skillTargetSelect) {
        SetSkillTargetSelect(false);
        return;
    }
    play->helpers->Disarm();
    if (!CanPay()) {
        play->helpers->TooPoor(*buySkillButton);
        return;
    }
    skillCheckWindow->text(SaveData::instance->GetSkillDescription(mstSkill->id - 1));
    skillCheckWindow->Open();
}

void StageSkillCat::CheckYes() {
    using Type = ORMAccessMst::SkillType;
    if (play->TooLate() || busy() || away || !mstSkill) {
        return;
    }
    if (Type(mstSkill->type) == Type::Random) {
        StartRoutine(SkillStart(nullptr));
    } else {
        SetSkillTargetSelect(true);
    }
}

std::vector<Link<Block>> StageSkillCat::FindTargets() const {
    using Shape = ORMAccessMst::SkillBlock;
    auto targets = play->blockManager->GetNormalBlock(std::max(mstSkill->power, 1), Shape(mstSkill->block) == Shape::LineY,
                                                      Shape(mstSkill->block) == Shape::LineX);
    std::erase_if(targets, [](const Link<Block>& block) { return CheckNotSkillTargetBlock(*block); });     // behind a door
    return targets;
}

void StageSkillCat::SetSkillTargetSelect(bool flag) {
    if (std::exchange(skillTargetSelect, flag) == flag) {
        return;
    }
    if (flag) {
        play->helpers->Mark([](const Block& block) { return !CheckNotSkillTargetBlock(block); },
                            LocalizationCustom::Get("skill where"), "");
    } else {
        play->helpers->Unmark();
    }
}

bool StageSkillCat::CheckNotSkillTargetBlock(const Block& block) {
    const bool plain = block.type() == BlockType::Normal || block.type() == BlockType::Ribbon1 || block.type() == BlockType::Ribbon2;
    return !plain || !block.canSwap() || !block.releasable();
}

// She runs, however far it is, scratches, and the blocks go off or change. Paid is in that moment; until then the board waits.
Routine StageSkillCat::SkillStart(Link<Block> chosen) {
    skillStart = away = true;
    co_await Until([this] { return play->TooLate() || play->WaitsForHelp(); });
    auto targets = chosen ? std::vector{chosen} : FindTargets();
    if (play->TooLate() || targets.empty()) {
        skillStart = away = false;
        co_return;
    }
    const SceneObject& parent = *skillCat->object().parent();
    co_await RunTo(parent.InverseTransformPoint(targets.front()->object().position()));
    skillCat->ChangeMotion(Motion::Scratch);
    co_await Seconds(kScratches);
    co_await Until([this] { return play->resultFlag || !play->Interrupted(); });
    std::erase_if(targets, [](const Link<Block>& block) { return CheckNotSkillTargetBlock(*block); });
    if (!play->resultFlag && !targets.empty() && Pay()) {
        const BlockType made = Made(mstSkill->block);
        for (const auto& block : targets) {
            if (mstSkill->change == 1) {
                block->TypeChangeTweenStart(made, false);
            } else if (made != BlockType::Normal) {
                block->ReleaseAs(made);
            } else {
                block->ReleaseTweenStart();
            }
        }
    }
    skillStart = false;
    co_await RunTo(home);
    away = false;
}

Routine StageSkillCat::RunTo(Vec3 place) {
    SceneObject& cat = skillCat->object();
    const Vec3 way = place - cat.localPosition();
    skillCat->SetDirection(way.x);
    skillCat->ChangeMotion(Motion::TouchRun);
    skillCat->motionTime = 0;                          // until she is there
    const float seconds = std::max(std::hypot(way.x, way.y) / kFastest, kQuickest);
    co_await Tween::MoveTo(cat, Vec2(place), {.duration = seconds, .curve = Curve::Linear});
}

bool StageSkillCat::Pay() {
    using Use = BuyDiamondWindow::ItemId;
    if (!CanPay()) {
        return false;
    }
    const bool woken = RestTime() > 0;
    if (woken) {
        buySkillButton->MinusPrice();
    }
    buySkillButton->BuySuccessSkill(*mstSkill, *Cat(), play->stageNo, false, woken ? Use::Buy : Use::Use);
    SaveData::instance->UseSkill(Cat()->id, Cat()->identityNo, mstSkill->time * 60);
    SaveData::instance->Save();
    return true;
}

int StageSkillCat::GetSkillBonusPoint() const {
    return mstSkillScore ? std::max(int(float(play->result->scoreOrigin) * float(mstSkillScore->power) / 100) / 10 * 10, 10) : 0;
}
