// Which of the player's own rooms visitors like best.
#include "social/FriendManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Preferences.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "social/PopularityFloorItem.h"

#include <algorithm>

using Velmora::Scenic::WWW::Json::URL;

namespace {
constexpr const char* firstPopularityKey = "FriendManager.FirstPopularity";
}

// Until the votes have been seen once.
bool FriendManager::activePopularityFlag() const { return Preferences::GetInt(firstPopularityKey) == 0; }

void FriendManager::OpenPopularity() {
    Fetch<VoteFloorJson>(*this, URL::GetVoteData(), {{"deviceId", Global::deviceId}}, [this](const VoteFloorJson& votes, bool wanted) {
        ShowVotes(votes);
        if (wanted) {
            Preferences::SetInt(firstPopularityKey, 1);
            Preferences::Save();
            Show(popularityFlag, false);
            popularityWindow->Open();
        }
    });
}

void FriendManager::ShowVotes(const VoteFloorJson& votes) {
    const std::vector<int> open = SaveData::instance->GetExtensionFloorList(false);
    std::vector<int> floors;
    for (const Link<PopularityFloorItem>& item : popularityFloorItems) {
        floors.push_back(item->floorId);
    }
    const std::vector<int> ranks = votes.Ranks(floors, open);
    for (std::size_t i = 0; i < floors.size(); i++) {
        popularityFloorItems[i]->SetInfo(std::ranges::find(open, floors[i]) != open.end(), ranks[i]);
    }
    Show(unVoteObject, std::ranges::none_of(votes.voteFloor, [](const VoteFloorDto& floor) { return floor.voteCount > 0; }));
}

void FriendManager::OpenClearPopularity() { clearPopularityWindow->Open(); }

void FriendManager::ClearPopularity() {
    Fetch<VoteFloorJson>(*this, URL::ResetVoteFloor(), {{"deviceId", Global::deviceId}}, [this](const VoteFloorJson&, bool) { ShowVotes({}); });
}
