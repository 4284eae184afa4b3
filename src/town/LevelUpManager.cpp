#include "town/LevelUpManager.h"

#include "app/FingerPrefs.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "data/Amount.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "stage/WorldManager.h"

COMPONENT(LevelUpManager)

void LevelUpManager::LevelUp() {
    SaveData& player = *SaveData::instance;
    if (!levelUp && !player.levelMax && player.nextLevel &&
        WorldManager::getStageStarsNumAll() >= player.nextLevel->star) {
        player.LoadLevel();
        levelUp = true;
    }
}

void LevelUpManager::Open() {
    activeFalsePanel->active(true);
    levelUpWindow->Open();
    SoundManager::PlaySE("LevelUp");
}

void LevelUpManager::Create() {
    SaveData& player = *SaveData::instance;
    SaveData::Data& data = player.data;
    levelText->text(NumberText(data.level) + "　→　" + NumberText(data.level + 1));
    itemNumText->text("x " + NumberText(player.nextLevel ? player.nextLevel->item_num : 0));
    itemSprite->enabled(bool(player.nextLevel));
    if (player.nextLevel) {
        using ItemType = ORMAccessMst::ItemType;
        if (player.nextLevel->item_type == int(ItemType::Coin)) {
            itemSprite->spriteName("coin");
            Raise(data.coinNum, player.nextLevel->item_num);
        } else if (player.nextLevel->item_type == int(ItemType::Diamond)) {
            itemSprite->spriteName("diamond");
            Raise(data.diamondPoint, player.nextLevel->item_num);
        }
        data.chancePoint = std::max(data.chancePoint, 5);
    }
    // Stored together with its reward, which else would be given again.
    data.level++;
    player.LoadLevel();
    player.Save();
}

void LevelUpManager::Close() { levelUpWindow->Close(); }

void LevelUpManager::CheckUnlock() {
    const SaveData::Data& data = SaveData::instance->data;
    if (data.newUser != 1 || !MainManager::instance || !MainManager::instance->catFlag) {
        return;
    }
    const auto unlock = std::ranges::find_if(
        levelUnlockList, [&](const LevelUnlock& one) { return !one.isDeleted && one.level == data.level; });
    if (unlock == levelUnlockList.end()) {
        return;
    }
    levelUpUnlockWindow->text(LocalizationCustom::Get(unlock->text));
    const std::string picture = unlock->spriteName.empty() ? "" : LocalizationCustom::Get(unlock->spriteName);
    unlockItemSprite->alpha(picture.empty() ? 0 : 1);
    if (!picture.empty()) {
        unlockItemSprite->spriteName(picture);
        unlockItemSprite->MakePixelPerfect();
    }
    if (unlock->dispObject) {
        unlock->dispObject->active(true);
    }
    Send(unlock->sendObject, unlock->methodName, unlock->stringParam);
    levelUpUnlockWindow->Open();
    levelUpWindow->closeFinishMethodList.Clear();        // what follows waits for this window instead
}

void LevelUpManager::Finish() { activeFalsePanel->active(false); }

void LevelUpManager::PointAt(std::string feature) {
    if (const auto type = FromText<FingerPrefs::FingerType>(feature)) {
        FingerPrefs::SetFingerPrefsKey(*type);
    }
}
