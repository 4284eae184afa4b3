#include "play/StageModeManager.h"

void StageModeManager::InitCoin() {}
int StageModeManager::GetCityCoin(int row, int newStars) const { return 0; }
bool StageModeManager::CheckConditionAll(const Mst_Cat& cat, const std::vector<int>& compared) { return false; }
bool StageModeManager::CheckCondition(int pattern, int value, const std::vector<int>& compared) { return false; }
void StageModeManager::InitMstCat(std::optional<Mst_Cat>& cat, int stageNumber) {}
void StageModeManager::GetCat() {}
void StageModeManager::GetTreasure() {}
void StageModeManager::CheckGetCityItem() {}
void StageModeManager::ClearPlusChancePoint() {}
void StageModeManager::CheckItemGet() {}
void StageModeManager::GetDiamond() {}
void StageModeManager::OpenItemGetWindow(const std::string& spriteName, const std::string& name, const std::string& text,
                                         int count) {}
void StageModeManager::AdCmGetCoin() {}
void StageModeManager::AdCmWindowClose() {}
