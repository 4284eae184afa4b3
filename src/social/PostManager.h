// Visits to other players' homes: every "visit" button calls VisitFromUserId. When the answer is there, the home scene
// opens anew and shows that player's cats, things and floors; what it shows comes from room/HomeRows.h. All of the visit is
// static and lives as long as the run; nothing of it is stored.
//
// And the post box at home, through which players ask one another for flowers and dishes (PostBox.cpp).
#pragma once

#include "app/ServerList.h"
#include "data/Need.h"
#include "data/SaveDataTypes.h"
#include "engine/OfScene.h"
#include "social/PostData.h"

#include <memory>
#include <optional>

class MessageWindow;
class RequestItem;
class Sprite;
class Tabs;
struct CityData;

class PostManager : public Component {
public:
    // Somebody else's home is shown: nothing in it is changed, and nothing is written to the player's own rows.
    static bool Visiting() { return VisitMode; }

    MEMBER_ENUM(WindowType, Post, Friend, Ranking)
    // otherOS: as the list says that the player was found in. back: the window that opens again when the player is home again.
    static void VisitFromUserId(int userId, int otherOS, std::optional<WindowType> back = {});
    static void SetAutoOpen(WindowType type);
    [[maybe_unused]] static bool GetAutoOpen();
    inline static bool AutoOpen = false;

    static void SetUserIcon();                   // others see the player's favourite cat

    // ---- of the visit
    inline static bool VisitMode = false;
    inline static OfScene<bool> VoteMode;                      // a floor is being chosen for the vote
    inline static std::shared_ptr<const CityData> FriendCityData;              // the last visited home
    inline static int UserId = 0, OtherOS = 0;                 // who lives there; 0 at home
    inline static bool IsFriend = false, SameUser = false;     // SameUser: visited twice in a row
    inline static int& FriendExtension = SharedState::FriendExtension;
    inline static std::string& FriendExtensionFloor = SharedState::FriendExtensionFloor;
    inline static std::string FriendComment;
    inline static int StrokeMax = 0;                           // as many of the cats can be stroked for a reward
    // -1: not offered, or done; else what it brings.
    inline static int VoteRewardNum = -1, SendStampRewardNum = -1;

    // ---- for scripts and tests: visits that player
    [[maybe_unused]] void DebugVisit();
    int debugVistUserId = 0;

    // ---- the post box
    static constexpr int needLevel = Need::HomeLevel(5);
    static constexpr float RequestTime = 21600;                // seconds until a sent wish can be sent again
    void Click();                                              // opens it, and takes out what was given

    // ---- the player's own wishes
    void OpenRequestWindow();
    void Select(RequestItem& slot);
    void SetRequestItem(int mstId);
    void Request();

    // ---- helping others
    void OpenReceiveRequestWindow();
    void CheckReceiveRequest(const ReceiveData& request);
    void ReceiveOK();
    void OpenThankYouWindow();

    // ---- set in the scene
    Link<MessageWindow> postmanWindow, notEnoughLevelWindow;
    Link<Label> speech;                                        // what the box says
    Link<Sprite> box;                                          // its flag is up while something waits
    Link<Tabs> tabs;
    std::vector<Link<SceneObject>> pages;
    Link<SceneObject> letterButton;                            // the mark that letters wait
    std::vector<Link<RequestItem>> requestItemList;
    Link<RecycledRows> materialBox, recipeBox;
    Link<Label> emptyBox;                                      // the player has none of them
    Link<SceneObject> requestButton;
    Link<MessageWindow> requestGetItemWindow;
    Link<ServerList> requestGetItemList;
    Link<ServerList> receiveItemList;
    Link<Label> receiveRequestLimitLabel, receiveRequestOkTitle, receiveRequestItemNum;
    Link<Sprite> receiveRequestItemIcon;
    Link<MessageWindow> receiveRequestOkWindow, receiveRequestMessage;
    Link<MessageWindow> thankYouWindow;
    Link<ServerList> letterItemList;
    Link<Label> dearText, coinNum, diamondNum;
    Link<SceneObject> diamondObject, letter;

    FIELDS(PostManager, debugVistUserId, postmanWindow, notEnoughLevelWindow, speech, box, tabs, pages, letterButton, requestItemList,
           materialBox, recipeBox, emptyBox, requestButton, requestGetItemWindow, requestGetItemList, receiveItemList,
           receiveRequestLimitLabel, receiveRequestOkTitle, receiveRequestItemNum, receiveRequestItemIcon, receiveRequestOkWindow,
           receiveRequestMessage, thankYouWindow, letterItemList, dearText, coinNum, diamondNum, diamondObject, letter)
    CALLS(PostManager, DebugVisit, Click, OpenRequestWindow, Request, OpenReceiveRequestWindow, ReceiveOK, OpenThankYouWindow)

    void OnStart() override;
    void OnStep() override;

private:
    void CheckPost();                                          // what waits
    void FetchGifts();
    void ShowGifts(std::vector<ReceiveData> given, bool wanted);
    void Turn(int page);
    void ShowBox();
    void LoadRequests();
    void ShowRequests();
    void ShowHelp(const ReceiveData& wish, const CheckList& answer, bool late, bool wanted);
    void ShowLetters(const std::vector<ReceiveData>& written, bool wanted);
    int CountOwned(const ReceiveData& wish);                    // none: the box says so
    void SetDailyLimit(const std::vector<int>& limits);
    void Tell(const std::string& key);

    CheckList checkList;                                       // what waits in the box
    std::vector<ReceiveData> requests;                         // what others wish for
    std::vector<ReceiveData> gifts, letters;                   // as they are shown
    std::vector<int> choices;                                  // what can be asked for
    Link<RequestItem> currentRequestItem;
    std::optional<ReceiveData> currentReceiveItem;
    int dailyLimit = 0;
    bool request = false;                                      // a wish is on its way

    static void ShowHome(std::shared_ptr<const CityData> home, int userId, int otherOS, std::optional<WindowType> back);
};
