#include "event/RankingManager.h"

#include "data/Global.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "stage/WorldManager.h"

using namespace Velmora::Scenic::WWW::Json;

void RankingManager::SetScoreNewVersion() {
    const bool normal = WorldManager::worldMode == WorldManager::Mode::Normal;
    if (normal || WorldManager::worldMode == WorldManager::Mode::Difficult) {
        JsonManager::Create(URL::UpdateUserScore2(), {{"device_id", Global::deviceId},
                                                      {"category_id", normal ? "2" : "1"},
                                                      {"user_score", WorldManager::getStageStarsNum()},
                                                      {"user_score2", WorldManager::GetStageStarsCount()}})->Start();
    }
}
