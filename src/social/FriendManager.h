// The friends' window at home: friends, the stamps that they have sent, who came by, and people to find. It leads to the
// friend shop and to the votes for the player's own rooms. The server keeps all of it; each page asks anew.
//
// What visits report about a friend's home is static: it works without the window.
#pragma once

#include "app/ServerList.h"
#include "data/Need.h"
#include "net/JsonOperation.h"
#include "social/FriendInfo.h"
#include "social/FriendShop.h"
#include "social/StampData.h"

#include <functional>
#include <optional>

class Label;
class MessageWindow;
class PopularityFloorItem;
class SendStampManager;
class Sprite;
class Tabs;
class TextInput;
struct VoteFloorJson;

class FriendManager : public Component {
public:
    using FriendInfoDto = ::FriendInfoDto;
    using FriendInfoJson = ::FriendInfoJson;

    // ---- reports to somebody whose home is visited
    static void VisitFriend(int friendId, int otherOS);        // the player is there
    static void StrokeAnimal(int friendId, int otherOS);       // … and has stroked the cats. Nothing outside a visit
    inline static int StrokeCount = 0;                         // such strokes, not yet told

    inline static bool AutoOpen = false;                       // the window opens after a visit, where it was left

    // Prices in the social shops: 0 coins, 1 diamonds, 2 friend points. "" for others.
    static std::string GetMoneyTypeSpriteName(int moneyType);

    // ---- the window and its pages
    static constexpr int needLevel = Need::HomeLevel(3);
    static bool CheckLevel(int required, const Link<MessageWindow>& tooEarly);       // else the window says so
    void OpenFriendWindow();
    void OpenMyList();
    void OpenStampList();
    void OpenVisitor();
    void OpenRecommend();
    void Search();                               // for what the field says
    void OpenSearch(const std::string& friendName);
    void OpenLetter();                           // who came since the last time; each letter pays

    // ---- friends come and go
    void AddFriend(int friendId, int otherOS);
    void AddFriend();                            // whose home is visited
    void OpenCancleMyList(const FriendInfoDto& info, int otherOS);
    void DeleteFriend();

    // ---- stamps (FriendManagerStamps.cpp)
    void AddStampFriend(int friendId, int otherOS) { AddFriend(friendId, otherOS); }
    void ReplyStamp(int friendId, int otherOS, const std::string& friendName);
    void FinishSendReply(int friendId, int otherOS, bool rewarded, int friendPoint);

    // ---- the friend shop (FriendManagerShop.cpp)
    void OpenFriendShop();
    void OpenConfirmation(const FriendShopDto& offer);
    void BuyFriendItem();

    // ---- votes for the player's own rooms (FriendManagerVotes.cpp)
    void OpenPopularity();
    void OpenClearPopularity();
    void ClearPopularity();

    // ---- set in the scene
    Link<SceneObject> visitedObject;             // letters wait; the way to the window tells it, too
    Link<SceneObject> newItemFlag, popularityFlag;
    Link<MessageWindow> friendWindow, notEnoughLevelWindow, stampRewardWindow, cancelMyListWindow, overFriendWindow, letterWindow;
    Link<Sprite> formerFriend;                   // the face of who is to go
    Link<Label> stampRewardLabel, myListNum, addFriendPointLabel;
    std::vector<Link<Label>> friendPointNumList;
    Link<Tabs> tabs;
    std::vector<Link<SceneObject>> pages;        // in the order of the tabs
    Link<ServerList> myList, stampList, visitorList, foundList, letterList;
    Link<TextInput> input;
    Link<SendStampManager> sendStampManager;

    Link<MessageWindow> friendShopWindow, confirmationWindow, buyFailureWindow;
    Link<Sprite> itemIcon;
    Link<Label> itemName, itemNumText, priceLabel;
    Link<SceneObject> buildingObject;            // on what will lie in the box of furniture
    Link<ServerList> friendShopList;             // rows of three offers

    Link<MessageWindow> popularityWindow, clearPopularityWindow;
    std::vector<Link<PopularityFloorItem>> popularityFloorItems;
    Link<SceneObject> unVoteObject;

    FIELDS(FriendManager, visitedObject, newItemFlag, popularityFlag, friendWindow, notEnoughLevelWindow,
           stampRewardWindow, cancelMyListWindow, overFriendWindow, letterWindow, formerFriend, stampRewardLabel, myListNum,
           addFriendPointLabel, friendPointNumList, tabs, pages, myList, stampList, visitorList, foundList, letterList, input,
           sendStampManager, friendShopWindow, confirmationWindow, buyFailureWindow, itemIcon, itemName, itemNumText,
           priceLabel, buildingObject, friendShopList, popularityWindow, clearPopularityWindow, popularityFloorItems, unVoteObject)
    CALLS(FriendManager, OpenFriendWindow, OpenMyList, OpenStampList, OpenVisitor, OpenRecommend, Search, OpenLetter,
          AddFriend, DeleteFriend, OpenFriendShop, BuyFriendItem, OpenPopularity, OpenClearPopularity, ClearPopularity)

    void OnStart() override;
    void OnStep() override;

    void SetFriendPoint(int point);              // in all windows that show them

private:
    enum class Page { MyList, Stamps, Visitors, Find };
    inline static Page lastPage = Page::MyList;
    struct Person {
        FriendInfoDto info;
        int otherOS = 0;
    };
    using People = std::vector<Person>;

    void ShowPage(Page page);
    void Turn(Page page);
    void Load(const Link<ServerList>& list, People& people, const std::string& url, FormFields question,
              std::function<void(const FriendInfoJson&)> then = {});
    void ShowPeople(const Link<ServerList>& list, People& people);
    void ShowFriendCount();
    void LoadOffers();
    void ShowOffers(const FriendShopJson& answer);
    void ShowPurchase(const FriendShopDto& offer, const FriendShopJson& answer, bool late, bool looks);
    void ShowVotes(const VoteFloorJson& votes);
    bool activePopularityFlag() const;

    People friends, visitors, found, letters;
    StampDataJo stamps;
    FriendShopJson shop;
    std::optional<FriendShopDto> wanted;
    std::optional<Person> currentDeleteFriend;
    int maxNum = 0;                              // so many friends can one have
    bool visited = false;                        // letters wait
};
