// Small rules that several features share: the play lock, floors, counters and levels.
#include "data/Lists.h"
#include "data/SaveData.h"
#include "engine/Text.h"
#include "net/DiamondShop.h"

#include <algorithm>
#include <ranges>

// ------------------------------------------------------------------------------------------- the play lock of the map

int SaveData::CheckPlayLockStageMinNum() const {
    // Gives the first stage of the stretch before the current lock. If the start were 20, the
    // second 40 and the span 15, a lock at 20 would give 1, one at 40 would give 20, and one at 55
    // would give 55 - 15 = 40.
    return data.playLockStage <= playLockStageStart    ? 1
           : data.playLockStage <= playLockStageSecond ? playLockStageStart
                                                       : data.playLockStage - playLockStageSpan;
}
int SaveData::CheckPlayLockStageMaxNum() const {
    // This is how many stages the stretch has, not its last stage. With the same numbers it is 19
    // for stages 1 to 19, 20 for 20 to 39, and 15 for 40 to 54. Both methods must split the cases
    // alike.
    return data.playLockStage <= playLockStageStart    ? playLockStageStart - 1
           : data.playLockStage <= playLockStageSecond ? playLockStageSecond - playLockStageStart
                                                       : playLockStageSpan;
}
int SaveData::CalcPlayLockStageStarNum() const {
    int sum = 0, first = CheckPlayLockStageMinNum(), number = CheckPlayLockStageMaxNum();
    // Stages that have no entry in stageStars yet add nothing, so the loop stops at the end of the
    // list.
    for (int stage = first; stage < first + number && stage <= int(data.stageStars.size()); stage++) {
        sum += data.stageStars[std::size_t(stage - 1)];
    }
    return sum;
}
int SaveData::CalcNeedPlayLockStageStarNum() const {
    // Fractions are dropped: 19 stages at 2.5 stars each make 47.5, so 47 stars are enough.
    return int(float(CheckPlayLockStageMaxNum()) * GetPlayLockStageUnlockStar());
}

// -------------------------------------------------------------------------------------------------------------- floors

int SaveData::GetExtension(bool visitMode) const { return visitMode ? SharedState::FriendExtension : data.extension; }
std::string SaveData::GetExtensionFloor(bool visitMode) const {
    return visitMode ? SharedState::FriendExtensionFloor : data.extensionFloor;
}
std::vector<int> SaveData::GetExtensionFloorList(bool visitMode) const {
    std::vector<int> floors;
    for (const std::string& part : Split(GetExtensionFloor(visitMode), ",")) {
        // A part that cannot be read becomes 0 and is not skipped, so the places and the count of
        // floors stay as in the text.
        floors.push_back(ReadInt(part).value_or(0));
    }
    return floors;
}
int SaveData::GetExtensionFloorCount(bool visitMode) const { return int(GetExtensionFloorList(visitMode).size()); }
// Changes only the record in memory. It does not save, nor look whether the floor is there
// already.
void SaveData::AddExtensionFloor(int floorId) { data.extensionFloor += "," + NumberText(floorId); }

// ------------------------------------------------------------------------------------------------- counters and options

bool SaveData::AddHarvestCount() {
    // The harvest is counted even when the question is switched off.
    data.harvestCount++;
    int since = data.harvestCount - DiamondShop::ReviewHarvestNum();
    int step = DiamondShop::ReviewHarvestNo() ? DiamondShop::ReviewHarvestNoNext() : DiamondShop::ReviewHarvestNext();
    // True at the first number and then at every step after it: with 10 and a step of 5, at 10, 15
    // and 20. A step of 0 asks just once, and the test for it also keeps the remainder from
    // dividing by zero.
    return DiamondShop::ReviewHarvest() && (since == 0 || (since > 0 && step != 0 && since % step == 0));
}

bool SaveData::GetHarvestNotification(HarvestNotificationType type) const {
    // The bits mark what is switched off, so a record with 0 has all notifications on.
    return !(data.harvestNotification & int(type));
}
void SaveData::SetHarvestNotification(HarvestNotificationType type, bool active) {
    // Turning one on clears its bit, turning it off sets it. The other bits stay.
    data.harvestNotification = active ? data.harvestNotification & ~int(type) : data.harvestNotification | int(type);
    Save();
}

int SaveData::GetPlusContinue(bool oldStage) const { return oldStage ? data.plusContinueOldStage : data.plusContinue; }
void SaveData::SetPlusContinue(bool oldStage, int num) {
    (oldStage ? data.plusContinueOldStage : data.plusContinue) = std::clamp(num, 0, PlusContinueMax);
}

// Can be called before there is an instance, and gives the default then.
int SaveData::StaminaTime() { return instance ? instance->data.staminaTime : DefaultStaminaTime; }
int SaveData::TrainingLevel() const {
    // The exp of a row is where its level ends. With rows of 100, 300 and 600 and 150 earned, the
    // second row is the first above it, so the level is 2.
    const auto reached = std::ranges::find_if(trainingList, [&](const Mst_Training& row) { return row.exp > data.trainingExp; });
    // Past the last row the level stays at the last one. The inner max keeps the upper bound at 1
    // for an empty list, as clamp must not get bounds the wrong way round.
    return std::clamp(int(reached - trainingList.begin()) + 1, 1, std::max(int(trainingList.size()), 1));
}
int SaveData::TrainingStamina() const {
    // Only full points count: a timer at 250 with 100 seconds a point gives 2.
    return StaminaTime() > 0 ? int(data.trainingStaminaTimer / float(StaminaTime())) : 0;
}
bool SaveData::StaminaMax() const {
    // TrainingLevel stays between 1 and the number of rows, so the index fits once the list is
    // known not to be empty.
    return trainingList.empty() ||
           TrainingStamina() >= trainingList[std::size_t(TrainingLevel() - 1)].stamina;
}

// -------------------------------------------------------------------------------------------------- star level, home level

void SaveData::SetLevelFromStar(bool save) {
    int stars = StarSum();
    data.level = 1;
    // Relies on rows with rising stars, for it stops at the first one out of reach. If even the
    // first is too high, the level stays 1.
    for (const Mst_Level& row : oRMAccessMst->GetMstLevelAll()) {
        if (row.star > stars) {
            break;
        }
        data.level = row.id;
    }
    // The pointers to the current and next level must follow the new number before anything reads
    // them.
    LoadLevel();
    if (save) {
        Save();
    }
}
void SaveData::LoadLevel() {
    currentLevel = oRMAccessMst->GetMstLevel(data.level);
    nextLevel = oRMAccessMst->GetMstLevel(data.level + 1);
    // Has to be settled before nextLevel is filled in below, since a missing next row is the only
    // sign of the last level.
    levelMax = !nextLevel;
    if (levelMax) {
        nextLevel = currentLevel;
    }
}

SaveData::Level SaveData::GetLevel() const {
    Level level;
    // Goes from the top down, so nextLevel ends as the lowest row not yet reached. With rows of 0,
    // 100 and 300 and 150 earned, it passes 300 as next and stops at 100 as current. At the top
    // next stays null, and below the first row current does.
    for (const Mst_User_Level& row : std::views::reverse(userLevelList)) {
        if (row.exp <= data.trainingExp) {
            level.currentLevel = &row;
            break;
        }
        level.nextLevel = &row;
    }
    return level;
}
int SaveData::GetCurrentLevelNum() const {
    const Mst_User_Level* level = GetLevel().currentLevel;
    return level ? level->id : 1;
}
int SaveData::GetNextExp() const {
    const Level level = GetLevel();
    // The whole distance between the two levels, not what is still to earn: 300 - 100 = 200,
    // wherever the player stands between them.
    return level.currentLevel && level.nextLevel ? level.nextLevel->exp - level.currentLevel->exp : 0;
}
bool SaveData::GetExpMax(int& expMax) const {
    // Without rows the result is false and expMax keeps the caller's value.
    if (!userLevelList.empty()) {
        expMax = userLevelList.back().exp;
    }
    return !userLevelList.empty();
}
int SaveData::GetNextExtensionLevel(int currentExtension) const {
    auto found = std::ranges::find_if(userLevelList, [=](const Mst_User_Level& row) {
        return row.extended_lv >= currentExtension;
    });
    // No row reaches that extension, so there is no level to name.
    return found == userLevelList.end() ? -1 : found->id;
}
const Mst_User_Level* SaveData::GetMstUserLevelFromId(int id) const {
    for (const Mst_User_Level& row : std::views::reverse(userLevelList)) {
        if (row.id == id) {
            return &row;
        }
    }
    return nullptr;
}

// ---------------------------------------------------------------------------------------- older collections, stage coins

void SaveData::SaveCollectionNumList() {
    // An empty list is not written, so saving before the load cannot wipe the text.
    if (!collectionNumList.empty()) {
        data.collectionNum = JoinNumbers(collectionNumList);
    }
}
void SaveData::LoadCollectionNumList() {
    collectionNumList = SplitNumbers(data.collectionNum);
    collectionNumList.resize(std::max(collectionNumList.size(), std::size_t(SharedState::Collection_Type_Num)));
}
int SaveData::GetHaveCollection() const {
    // Counts the kinds that the player has, not the pieces: 3, 0, 1 gives 2.
    return int(std::ranges::count_if(collectionNumList, [](int count) { return count > 0; }));
}
const Mst_Stage_Coin* SaveData::GetStageCoin(int stageNo) const {
    if (stageCoinList.empty()) {
        return nullptr;
    }
    bool known = stageNo >= 1 && stageNo <= int(stageCoinList.size());
    // Any stage number outside the list, also 0 or less, uses the last row. With three rows, stage
    // 2 gives the second and stage 7 the third.
    return known ? &stageCoinList[std::size_t(stageNo - 1)] : &stageCoinList.back();
}
int SaveData::GetStageCoinNum(const Mst_Stage_Coin* row, int stars) {
    // No row, or a star count other than 1 to 3, gives no coins.
    return !row ? 0 : stars == 1 ? row->star1 : stars == 2 ? row->star2 : stars == 3 ? row->star3 : 0;
}
