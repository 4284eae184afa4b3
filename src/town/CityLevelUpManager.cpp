#include "town/CityLevelUpManager.h"

#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "app/UINotice.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Animator.h"
#include "engine/Label.h"
#include "engine/Time.h"
#include "net/DiamondShop.h"
#include "room/CageWindowManager.h"

COMPONENT(CityLevelUpManager)

void CityLevelUpManager::OnStart() {
    if (animator) {
        defaultAnimatorPos = animator->object().localPosition();
    }
}

void CityLevelUpManager::AddExp(int exp, float delay) {
    SaveData& player = *SaveData::instance;
    const Mst_User_Level* before = player.GetLevel().currentLevel;
    player.data.trainingExp += exp;
    if (!player.userLevelList.empty()) {
        player.data.trainingExp = std::min(player.data.trainingExp, player.userLevelList.back().exp);
    }
    const Mst_User_Level* after = player.GetLevel().currentLevel;
    if (!before || !after || before->id == after->id) {
        return;
    }
    currentLevel = after->id;
    buildingLimit->active(false);
    treeLimit->active(false);
    cropLimit->active(false);
    extensionLimit->active(after->extended_lv > before->extended_lv && after->extended_lv > 0);
    extensionLimitNum->text("1");

    std::vector<Link<SceneObject>> shown{buildingLimit, treeLimit, cropLimit, extensionLimit};
    std::erase_if(shown, [](const auto& one) { return !one->active(); });
    for (std::size_t k = 0; k < shown.size(); k++) {
        shown[k]->localPosition({OffsetX * float(k) - OffsetX / 2 * float(shown.size() - 1), 0, 0});
    }
    text->text(shown.empty() ? "Lv." + NumberText(before->id) + " → Lv." + NumberText(after->id)
                             : "\n" + LocalizationCustom::Get("61"));
    noReleaseObject->active(shown.empty());
    releaseObject->active(!shown.empty());

    UINotice::SetNotice(UINoticeType::Shop, std::ranges::any_of(player.buildingList, [&](const Mst_Building& building) {
        return building.release_lv == currentLevel;
    }));
    player.data.diamondPoint += diamondVolume;
    openDelay = std::max(delay, 0.0f);
    if (openDelay == 0) {
        LevelUp();
    }
}

void CityLevelUpManager::OnStep() {
    if (openDelay > 0) {
        openDelay = std::max(openDelay - Time::delta(), 0.0f);
        if (openDelay == 0) {
            LevelUp();
        }
    }
}

void CityLevelUpManager::LevelUp() {
    if (animator) {
        animator->object().localPosition(defaultAnimatorPos);
    }
    messageWindow->Open();
    SoundManager::PlaySE("CityLevelUp");
    int& hearts = SaveData::instance->data.chancePoint;
    hearts = std::max(hearts, 5);
}

bool CityLevelUpManager::GetWindowActive() const { return messageWindow && messageWindow->GetWindowActiveInHierarchy(); }

void CityLevelUpManager::CheckReview() {
    if (!DiamondShop::ReviewLevel()) {
        return;
    }
    const int interval = DiamondShop::ReviewLevelNo() ? DiamondShop::ReviewLevelNoNext() : DiamondShop::ReviewLevelNext();
    const int since = currentLevel - DiamondShop::ReviewLevelNum();
    if (since == 0 || (since > 0 && interval != 0 && since % interval == 0)) {
        CageWindowManager::OpenReviewWindow(
            DiamondShop::ReviewLevelURL(),
            LocalizationCustom::Japanese() ? DiamondShop::ReviewLevelTitleJP() : DiamondShop::ReviewLevelTitleEN(), false);
    }
}
