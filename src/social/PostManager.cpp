#include "social/PostManager.h"

#include "app/AndroidBackButtonCustom.h"
#include "app/Errand.h"
#include "app/SceneManager2.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "event/RankingManager.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "room/CageManager.h"
#include "shop/BuyDiamondWindow.h"
#include "social/CityData.h"
#include "social/FriendManager.h"

using Velmora::Scenic::WWW::Json::URL;

static const Report kIcon("favourite cat", URL::SetUserIcon, Report::Counts::Latest);
static const bool kTakesBackKey = AndroidBackButtonCustom::SignIn([] { return PostManager::Visiting() && World::activeScene() == "Cage"; });
static const bool kForgets = UserStatus::SignIn([](bool) {       // who came by in the old home is at home in the new one
    PostManager::VisitMode = false;
    PostManager::UserId = 0;
});

void PostManager::DebugVisit() {
    VisitFromUserId(debugVistUserId, 0, WindowType::Post);
}

void PostManager::VisitFromUserId(int userId, int otherOS, std::optional<WindowType> back) {
    if (userId <= 0) {
        return;
    }
    FriendManager::StrokeAnimal(UserId, OtherOS);
    FetchWay<CityData>(URL::FGetCityData2(), {{"deviceId", Global::deviceId}, {"userId", userId}, {"otherOS", otherOS}},
                       [=](CityData& home) { ShowHome(std::make_shared<CityData>(std::move(home)), userId, otherOS, back); });
}

void PostManager::ShowHome(std::shared_ptr<const CityData> home, int userId, int otherOS, std::optional<WindowType> back) {
    SameUser = userId == UserId;
    UserId = userId;
    OtherOS = otherOS;
    FriendCityData = home;
    FriendExtension = home->extension;
    FriendExtensionFloor = home->extensionFloor.empty() ? "1" : home->extensionFloor;      // everybody has the first one
    FriendComment = home->userComment;
    IsFriend = home->isFriend == 1;
    StrokeMax = SameUser ? 0 : home->strokeMax;
    VoteRewardNum = home->voteRewardNum;
    SendStampRewardNum = home->sendStampRewardNum;
    VisitMode = true;
    if (back) {
        SetAutoOpen(*back);
    }
    SceneManager2::To("Cage");
    const SaveData::Data& player = SaveData::instance->data;
    BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::Visit), .count = UserId, .moneyBefore = player.coinNum,
                                         .moneyAfter = player.diamondPoint});
    FriendManager::VisitFriend(UserId, OtherOS);
}

void PostManager::SetAutoOpen(WindowType type) {
    AutoOpen = type == WindowType::Post;
    FriendManager::AutoOpen = type == WindowType::Friend;
    RankingManager::AutoOpen = type == WindowType::Ranking;
}
bool PostManager::GetAutoOpen() { return AutoOpen || FriendManager::AutoOpen || RankingManager::AutoOpen; }

void PostManager::SetUserIcon() {
    SaveData& save = *SaveData::instance;
    const int iconId = std::max(save.data.favoriteAnimalId, 1), copy = save.data.favoriteAnimalIdentityNo;
    const auto cat = save.oRMAccess->Find<CatRow>(iconId, copy);
    const int effect = cat ? CageManager::GetEquipEffectId(save.oRMAccess->List<CatEffectRow>(), iconId, copy) : 0;
    kIcon.Tell({{"deviceId", Global::deviceId}, {"iconId", iconId}, {"size", cat && cat->small() ? 1 : 0}, {"effect", effect}});
}
