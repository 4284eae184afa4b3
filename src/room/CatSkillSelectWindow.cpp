#include "room/CatSkillSelectWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/CatNames.h"
#include "data/Need.h"
#include "data/SaveData.h"
#include "engine/Grid.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/ScrollView.h"
#include "room/CatManager.h"
#include "room/CatSkillIcon.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"

#include <algorithm>

COMPONENT(CatSkillSelectWindow)

namespace {
constexpr const char *kNo = "SaveSkillCatNoKey", *kIdentity = "SaveSkillCatIdentityKey", *kKnown = "SaveSkillCatTapKey";
constexpr std::size_t kStages = Need::Stage(10); // that must have been won
bool Is(const CatRow& cat, int no, int identity) { return cat.id == no && cat.identityNo == identity; }
}

// By their kinds.
std::vector<CatRow> CatSkillSelectWindow::Cats() {
    if (!SaveData::instance) {                   // a board without a player
        return {};
    }
    const SaveData& save = *SaveData::instance;
    std::vector<CatRow> cats = save.oRMAccess->List<CatRow>();
    std::erase_if(cats, [&](const CatRow& cat) {
        const Mst_Cat* kind = save.GetMstCat(cat.id);
        return cat.room != int(UserItemUse::Cage1) || cat.love < CatManager::fullLove || !kind || kind->skill_id < 1;
    });
    std::ranges::stable_sort(cats, {}, &CatRow::id);
    return cats;
}

void CatSkillSelectWindow::OnStart() {
    UseCat.reset();
    if (const auto cats = Cats(); !cats.empty() && SaveData::instance->data.stageStars.size() >= kStages) {
        auto chosen = std::ranges::find_if(cats, [](const CatRow& cat) {
            return Is(cat, Preferences::GetInt(kNo, -1), Preferences::GetInt(kIdentity, -1));
        });
        if (chosen == cats.end()) {
            chosen = std::ranges::find_if(cats, &CatRow::skillUnlocked);
        }
        Use(chosen == cats.end() ? cats.front() : *chosen);
    }
    catSkillObject->active(bool(UseCat));
}

void CatSkillSelectWindow::Use(const CatRow& cat) {
    UseCat = cat;
    Preferences::SetInt(kNo, cat.id);
    Preferences::SetInt(kIdentity, cat.identityNo);
    if (cat.skillUnlocked) {
        Preferences::SetInt(kKnown, 1);
    }
    CatManager::SetImageQuil(*catSkillButton, cat.id);
    Show(baloon, Preferences::GetInt(kKnown) == 0);
}

void CatSkillSelectWindow::OnStep() {
    if (UseCat) {
        const int rest = int(SaveData::instance->GetSkillCoolTime(UseCat->id, UseCat->identityNo));
        catSkillButton->alpha(rest > 0 || !UseCat->skillUnlocked ? 0.5f : 1);
        Write(restTimeLabel, rest > 0 ? SaveData::TimeConvertToString(rest) : "");
    }
}

void CatSkillSelectWindow::Introduce() {
    if (SaveData::instance->data.stageStars.size() < kStages) {
        return;
    }
    CatManager::SetImageQuil(*introducedCat, UseCat ? UseCat->id : 1);
    introduction->text(LocalizationCustom::Get(!UseCat ? "helper wanted" : UseCat->skillUnlocked ? "helper ready" : "helper learns"));
    introduction->Open();
}
void CatSkillSelectWindow::Introduced() {
    if (UseCat && !UseCat->skillUnlocked) {
        Open();
    }
}

void CatSkillSelectWindow::Open() {
    CreateCatIcon();
    catSelectWindow->Open();
    scrollView->Reset();
}

void CatSkillSelectWindow::CreateCatIcon() {
    const std::vector<CatRow> cats = Cats();
    while (catIconList.size() < cats.size()) {
        catIconList.emplace_back(*catIconBase->object().Copy().GetComponent<CatSkillIcon>());
    }
    for (std::size_t i = 0; i < catIconList.size(); i++) {
        SceneObject& icon = catIconList[i]->object();
        icon.active(i < cats.size());
        if (i < cats.size()) {
            icon.name = CardOf(cats[i]);
            catIconList[i]->Init(cats[i], UseCat && Is(cats[i], UseCat->id, UseCat->identityNo));
        }
    }
    catIconBase->object().active(false);
    grid->LayOut();
}

void CatSkillSelectWindow::SelectCatSkill(const CatRow& cat) {
    if (cat.skillUnlocked) {
        Use(cat);
        CreateCatIcon();
        SoundManager::PlaySE("StrokeCry");
        return;
    }
    const SaveData& save = *SaveData::instance;
    const Mst_Cat& kind = *save.GetMstCat(cat.id);
    pupil = cat;
    CatManager::SetImageQuil(*unlockCatIcon, cat.id);
    unlockText->text(save.GetSkillDescription(kind.skill_id - 1));
    coinValueLabel->text(AmountText(kind.skill_value));
    unlockWindow->Open();
}

void CatSkillSelectWindow::Unlock() {
    SaveData& save = *SaveData::instance;
    const auto cat = pupil ? save.oRMAccess->Find<CatRow>(pupil->id, pupil->identityNo) : std::nullopt;
    pupil.reset();
    if (!cat || cat->skillUnlocked) {
        return;
    }
    const Mst_Cat& kind = *save.GetMstCat(cat->id);
    if (!shop->CheckCurrency(true, CurrencyType::Coin, kind.skill_value)) {
        return;
    }
    int& coins = Grants::Balance(CurrencyType::Coin);
    Grants::Raise(coins, -kind.skill_value);
    save.oRMAccess->UnlockSkill(ORMAccess::CategoryType::Cat, cat->id, cat->identityNo);
    save.Save();
    save.LoadUserCat();
    BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::SkillUnlock), .id = kind.id, .before = kind.skill_id,
                                         .after = kind.skill_score_id, .money = kind.skill_value, .moneyBefore = coins + kind.skill_value,
                                         .moneyAfter = coins});
    SoundManager::PlaySE("ReleaseNewCat");
    Use(*save.oRMAccess->Find<CatRow>(cat->id, cat->identityNo));
    CreateCatIcon();
}
