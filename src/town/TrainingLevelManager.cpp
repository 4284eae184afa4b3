#include "town/TrainingLevelManager.h"

#include "data/SaveData.h"

int TrainingLevelManager::ChangeLevelNum() {
    if (!SaveData::instance) {
        return 1;
    }
    int level = 0;
    for (const Mst_Training& row : SaveData::instance->trainingList) {
        level++;
        if (row.exp > SaveData::instance->data.trainingExp) {
            break;
        }
    }
    return level ? level : 1;
}
