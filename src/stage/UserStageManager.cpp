/*
 * Asks the server for posted stages and lays out an entry for each one that is whole. The list is
 * emptied when the request goes out and again when a reply is shown, so a second reply replaces
 * the entries of the first.
 */
#include "stage/UserStageManager.h"

#include "data/Global.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "stage/UserStage.h"

COMPONENT(UserStageManager)

void UserStageManager::Clear() {
    for (const auto& stage : stageList) {
        if (stage) {
            stage->object().Destroy();
        }
    }
    stageList.clear();
}
void UserStageManager::LoadUserStage() {
    Clear();
    Ask<StageDataList>(*this, Velmora::Scenic::WWW::Json::URL::LosdPostingStageList(), {{"device_id", Global::deviceId}},
                       [this](StageDataList& reply) { Show(reply); });
}

// What players send may be damaged: such a stage is left out.
void UserStageManager::Show(const StageDataList& reply) {
    Clear();
    const Vec3 first = stageBase->object().localPosition();
    for (const StageData& row : reply.stageList) {
        if (!UserStage::IsWhole(row.stage_data)) {
            continue;
        }
        // Counts the entries kept, not the rows sent, so a damaged stage leaves no gap.
        const int place = int(stageList.size());
        UserStage& stage = *stageBase->object().Copy().GetComponent<UserStage>();
        // Place 3 stands at -first.x, one OffsetY below the top row.
        stage.object().localPosition({place % 2 ? -first.x : first.x, first.y - OffsetY * float(place / 2), first.z});
        stage.data = row.stage_data;
        stage.userName = row.user_name;
        stage.id = row.id;
        stage.object().active(true);
        // Init reads data and userName, so both are set before it.
        stage.Init();
        stageList.push_back(Link<UserStage>(stage));
    }
    stageBase->object().active(false);
}
