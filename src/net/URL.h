// Where the game's servers are, and each of their endpoints. One setting names them: a single address that stands for
// all three hosts, or three with blanks between: main, common, files. Without "http" before it, an address is https;
// plain http reaches this machine only.
#pragma once

#include <string>

namespace Velmora::Scenic::WWW::Json {
class URL {
public:
    static void hosts(const std::string& addresses);

    static std::string AWSMain() { return host[0]; }
    static std::string AWSCommon() { return host[1]; }
    static std::string FileServer() { return host[2] + "/Purrloft/"; }
    static std::string AssetBundle() { return FileServer() + "AssetBundles/Android/"; }     // a package's name follows
    static std::string StoreURL();                                                          // the game in the store

    static std::string Account(const std::string& add) { return host[0] + "/Account/" + add; }
    static std::string InstallReferrer(const std::string& add) { return host[0] + "/InstallReferrer/" + add; }
    static std::string Takeover(const std::string& add) { return host[0] + "/Takeover/" + add; }
    static std::string Paradise(const std::string& add) { return host[1] + "/Paradise/" + add; }
    static std::string LoginParadise() { return host[1] + "/Paradise/Login"; }
    static std::string AddParadisePoint() { return host[1] + "/Paradise/AddParadisePoint"; }

    static std::string NativeAd() { return host[0] + "/ad"; }      // of the network whose films the plaza shows
#define ENDPOINT(name, path) static std::string name() { return host[0] + path; }
    // /user/
    ENDPOINT(UpdateUserStatus, "/user/updateUserStatus")
    ENDPOINT(LoadAdStatus, "/user/loadAdStatus")
    ENDPOINT(LoadAdStatusById, "/user/loadAdStatusById")
    ENDPOINT(LoadIncentiveFlgResource, "/user/loadIncentiveFlgResource")
    ENDPOINT(UtilFlags, "/user/checkUtil")
    ENDPOINT(RequestPresentList, "/user/requestPresentList")
    ENDPOINT(RequestPresentHistory, "/user/requestPresentHistory")
    ENDPOINT(RequestPresentItem, "/user/requestPresentItem")
    ENDPOINT(LoadUserStatusJoin, "/user/loadUserStatusJoin")
    ENDPOINT(UpdateJoinStatus, "/user/updateJoinStatus")
    ENDPOINT(LoadProductInfo, "/user/loadProductInfo")
    ENDPOINT(LoadGaccaList, "/user/loadGaccaList")
    ENDPOINT(LoadMstSale, "/user/loadMstSale2")
    ENDPOINT(UpdateFurnitureStatus, "/user/updateFurnitureStatus")
    ENDPOINT(UpdateDecorationStatus, "/user/updateUserDecoration")
    ENDPOINT(GetFBAlreadyInvitedIds, "/user/getFBInvitedFriendIdList")
    ENDPOINT(InsertFBInvitation, "/user/insertUserFBInvitation")
    ENDPOINT(InsertDeviceToken, "/user/updateDeviceTokenStatus")
    ENDPOINT(GetAdId, "/user/getAdId")
    ENDPOINT(LoadWheelGameList, "/user/loadWheelGameList")
    ENDPOINT(UpdateUserCollection, "/user/updateUserCollection")
    ENDPOINT(UpdateDressStatus, "/user/updateDressStatus")
    ENDPOINT(SubmitInviteCode, "/user/submitInviteCode")
    ENDPOINT(LoadInviteRewardList, "/user/loadInviteRewardList")
    ENDPOINT(LosdPostingStageList, "/user/losdPostingStageList")
    ENDPOINT(InsertPostingStage, "/user/insertPostingStage")
    ENDPOINT(UpdatePostingStage, "/user/updatePostingStage")
    // /history/
    ENDPOINT(InsertUserLogin, "/history/insertUserLogin")
    ENDPOINT(InsertUserAction, "/history/insertUserAction")
    ENDPOINT(InsertUserAction2, "/history/insertUserAction2")
    ENDPOINT(InsertUserAction2_2, "/history/insertUserAction2_2")
    ENDPOINT(InsertUserAction_2, "/history/insertUserAction_2")
    ENDPOINT(InsertUserItems, "/history/insertUserItems")
    // /device/
    ENDPOINT(DeviceLoadChangeCode, "/device/loadChangeCode")
    ENDPOINT(DeviceExecuteDeviceChange, "/device/executeDeviceChange")
    // /referrer/
    ENDPOINT(LoadAdReferrerType, "/referrer/loadAdReferrerType")
    // /battle/
    ENDPOINT(UpdateUserScore2, "/battle/updateUserScore2")
    ENDPOINT(LoadUserRank2, "/battle/loadUserRank2")
    ENDPOINT(InsertUserScore, "/battle/insertUserScore")
    ENDPOINT(LoadDateTime, "/battle/loadDateTime")
    ENDPOINT(LoadRankingList, "/battle/loadRankingList")
    ENDPOINT(LoadStarRankingList, "/battle/loadStarRankingList")
    ENDPOINT(LoadCurrentEvent, "/battle/LoadCurrentEvent")
    ENDPOINT(LoadEventRewards, "/battle/LoadEventRewards")
    ENDPOINT(LoadEventUserRank, "/battle/LoadEventUserRank")
    ENDPOINT(InsertEventUserScore, "/battle/insertEventUserScore")
    ENDPOINT(LoadBadgeRankingList, "/battle/loadBadgeRankingList")
    ENDPOINT(LoadNadeEsaRank, "/battle/loadNadeEsaRank")
    // /Post/
    ENDPOINT(CheckPost, "/Post/CheckPost")
    ENDPOINT(CheckRequest, "/Post/CheckRequest")
    ENDPOINT(CheckLetter, "/Post/CheckLetter")
    ENDPOINT(InsertRequest, "/Post/InsertRequest")
    ENDPOINT(GetRequestList, "/Post/GetRequestList")
    ENDPOINT(ExecuteRequest, "/Post/ExecuteRequest")
    // /User/
    ENDPOINT(SetIconId, "/User/SetIconId")
    ENDPOINT(SetComment, "/User/SetComment")
    ENDPOINT(SetUserIcon, "/User/SetUserIcon")
    ENDPOINT(SendCrashLog, "/User/SendCrashLog")
    ENDPOINT(InsertAdvertisingId, "/User/InsertAdvertisingId")
    // /Friend/
    ENDPOINT(GetFriendList, "/Friend/GetFriendList")
    ENDPOINT(GetRecommendedFriend, "/Friend/GetRecommendedFriend")
    ENDPOINT(LoadMstFriendShop, "/Friend/LoadMstFriendShop")
    ENDPOINT(BuyFriendShop, "/Friend/BuyFriendShop")
    ENDPOINT(GetVisitedHistory, "/Friend/GetVisitedHistory")
    ENDPOINT(GetVoteData, "/Friend/GetVoteData")
    ENDPOINT(ResetVoteFloor, "/Friend/ResetVoteFloor")
    ENDPOINT(CheckVisitedUser2, "/Friend/CheckVisitedUser2")
    ENDPOINT(OpenFriend2, "/Friend/OpenFriend2")
    ENDPOINT(SearchFriend2, "/Friend/SearchFriend2")
    ENDPOINT(GetStampData2, "/Friend/GetStampData2")
    ENDPOINT(AddFriend2, "/Friend/AddFriend2")
    ENDPOINT(FGetCityData2, "/Friend/GetCityData2")
    ENDPOINT(VisitFriend2, "/Friend/VisitFriend2")
    ENDPOINT(StrokeAnimal2, "/Friend/StrokeAnimal2")
    ENDPOINT(VoteFloor2, "/Friend/VoteFloor2")
    ENDPOINT(GetVisitor, "/Friend/GetVisitor")
    ENDPOINT(FinishVisitor, "/Friend/FinishVisitor")
    ENDPOINT(GetStampShop, "/Friend/GetStampShop")
    ENDPOINT(BuyStampShop, "/Friend/BuyStampShop")
    ENDPOINT(SendStamp3, "/Friend/SendStamp3")
    ENDPOINT(GetCatEffect, "/Friend/GetCatEffect")
    ENDPOINT(BuyCatEffect, "/Friend/BuyCatEffect")
    ENDPOINT(GetParadiseReward, "/Friend/GetParadiseReward")
    // /Showroom/
    ENDPOINT(GetShowroomData, "/Showroom/GetShowroomData")
    // /Shareroom/
    ENDPOINT(CreateShareroom, "/Shareroom/CreateShareroom")
    ENDPOINT(GetShareroomData, "/Shareroom/GetShareroomData")
    // /Babyroom/
    ENDPOINT(StartNewBaby, "/Babyroom/StartNewBaby")
    ENDPOINT(FinishBabyCare, "/Babyroom/FinishBabyCare")
    // /News/
    ENDPOINT(GetNews, "/News/GetNews")
    ENDPOINT(SetRead, "/News/SetRead")
    // /Event/
    ENDPOINT(GetEvent, "/Event/GetEvent")
    ENDPOINT(CreateEventVisitor, "/Event/CreateEventVisitor")
    ENDPOINT(FinishEventVisitor, "/Event/FinishEventVisitor")
    ENDPOINT(GetEventRank, "/Event/GetRank")
    ENDPOINT(GetEventTutorial, "/Event/GetEventTutorial")
    // /Version/
    ENDPOINT(GetVersion, "/Version/GetVersion")
    ENDPOINT(GetMstData, "/Version/GetMstData")
    // /ad/
    ENDPOINT(LoadAdTable, "/ad/loadAdTable")
    // /battle_w/
    ENDPOINT(WLoadEventInfo, "/battle_w/loadEventInfo")
    ENDPOINT(WLoadEventRewards, "/battle_w/loadEventRewards")
    ENDPOINT(WLoadEventUserRank, "/battle_w/loadEventUserRank")
    ENDPOINT(WInsertUserScore, "/battle_w/insertUserScore")
    ENDPOINT(WLoadDateTime, "/battle_w/loadDateTime")
    // /battle_3/
    ENDPOINT(BLoadEventInfo, "/battle_3/loadEventInfo")
    ENDPOINT(BLoadEventRewards, "/battle_3/loadEventRewards")
    ENDPOINT(BLoadEventUserRank, "/battle_3/loadEventUserRank")
    ENDPOINT(BInsertUserScore, "/battle_3/insertUserScore")
    // /battle_r/
    ENDPOINT(LoadCurrentRace, "/battle_r/loadEventInfo")
    ENDPOINT(LoadRaceRewards, "/battle_r/loadEventRewards")
    ENDPOINT(LoadRaceUserRank, "/battle_r/loadEventUserRank")
    ENDPOINT(InsertRaceUserScore, "/battle_r/insertUserScore")
    // /guild_2/
    ENDPOINT(GuildMy, "/guild_2/my")
    ENDPOINT(GuildLeague, "/guild_2/league")
    ENDPOINT(GuildTop, "/guild_2/top")
    ENDPOINT(GuildGuild, "/guild_2/guild")
    ENDPOINT(GuildList, "/guild_2/list")
    ENDPOINT(GuildMList, "/guild_2/mlist")
    ENDPOINT(GuildPic, "/guild_2/pic")
    ENDPOINT(GuildGen, "/guild_2/gen")
    ENDPOINT(GuildDel, "/guild_2/del")
    ENDPOINT(GuildInj, "/guild_2/inj")
    ENDPOINT(GuildWtd, "/guild_2/wtd")
    ENDPOINT(GuildIng, "/guild_2/ing")
    ENDPOINT(GuildRank, "/guild_2/rank")
    ENDPOINT(GuildEvInfo, "/guild_2/evInfo")
    ENDPOINT(GuildLoadEventRewards, "/guild_2/loadEventRewards")
    ENDPOINT(GuildLoadEventUserRank, "/guild_2/loadEventUserRank")
    ENDPOINT(GuildSendScore, "/guild_2/sendScore")
    // /friend/
    ENDPOINT(UpdateUserOuchiInfo, "/friend/updateUserOuchiInfo")
    ENDPOINT(LoadUserOuchiInfo, "/friend/loadUserOuchiInfo")
    ENDPOINT(LoadOuchiUserList, "/friend/loadOuchiUserList")
    // /facebook/
    ENDPOINT(InsertFacebook, "/facebook/insertFacebook")
    ENDPOINT(UpdateFacebookUser, "/facebook/updateFacebookUser")
#undef ENDPOINT

private:
    inline static std::string host[3];           // no slash at the end
};
}
