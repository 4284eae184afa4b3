/*
 * Lets another player's cat come by, wish for dishes and pay for them. GetOtherUserData asks the
 * server for a person, SetEmergencyOrder makes an order for that person out of the player's own
 * dishes, and the order then lives in the saved data, where the windows read it. OnStep drives
 * this: while nobody is present it tries for a new order, and when a visitor has gone it clears
 * the cat and the window away. Check sends the order off, Pay books it, and the answer starts the
 * search for the next person.
 */
#include "town/EmergencyOrderManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/Need.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "net/AtlasList.h"
#include "net/Deal.h"
#include "net/URL.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/CityTutorial.h"
#include "shop/BuyDiamondWindow.h"
#include "social/PostManager.h"
#include "town/CityMissionManager.h"
#include "town/CreateFurniture.h"
#include "town/FurnitureManager.h"
#include "town/OrderManager.h"

COMPONENT(EmergencyOrderManager)

using namespace Velmora::Scenic::WWW::Json;

namespace {
constexpr const char* kCheckKey = "EmergencyOrderManager.VisitorCheckKey";
constexpr int kStay = 3600;                      // seconds

SaveData::Data& Player() { return SaveData::instance->data; }

struct VisitorJson {
    struct Person {
        int friendId = 0, iconId = 0;
        std::string friendName;
        FIELDS(Person, friendId, iconId, friendName)
    };
    std::vector<Person> friendInfo;
    FIELDS(VisitorJson, friendInfo)
};

bool CanCome() {
    constexpr int startLevel = Need::HomeLevel(3);
    // A kitchen must stand in the home, as the wishes are for cooked food. The list of makers is
    // filled by CreateFurniture::Init, so nobody comes before that has run.
    return !PostManager::Visiting() && Player().emergencyOrderInTimer <= 0 && SaveData::instance->GetCurrentLevelNum() >= startLevel &&
           CityTutorial::GetPaperFlag(CityTutorial::PaperTutorialType::Friend) &&                // knows whose cats come
           std::ranges::any_of(CreateFurniture::makerList, [](const Link<FurnitureManager>& maker) {
               return maker && maker->mstBuilding && maker->mstBuilding->Is(MakerType::Kitchen);
           });
}
// A seventh of the item's time, rounded: a time of 70 is worth 10 coins. An unknown item is worth
// nothing.
int ValueOf(int itemId) {
    const Mst_Item* item = SaveData::instance->GetMstItem(itemId);
    return item ? RoundToInt(float(item->time) / 7) : 0;
}

struct Served {                                  // the visitor may have left before the answer
    int userId = 0, coins = 0, dish1 = 0, number1 = 0, dish2 = 0, number2 = 0;
    DealCost cost() const { return {.item = dish1, .pieces = number1, .item2 = dish2, .pieces2 = number2}; }
    FIELDS(Served, userId, coins, dish1, number1, dish2, number2)
};
// Books from the copy made when the player served, not from the order as it stands now. The dishes
// aren't taken here; they are the cost of the deal.
void Pay(const Served& served, Nothing&) {
    SaveData& save = *SaveData::instance;
    SaveData::Data& player = save.data;
    const int before = player.coinNum;
    Raise(player.coinNum, served.coins);
    player.chancePoint++;
    player.emergencyDailyCount++;
    // Another visitor may have come by now, whose order must stay.
    if (player.emergencyOrderUserId == served.userId) {
        save.EmergencyOrderReset();
    }
    constexpr int visitor = 95;
    BuyDiamondWindow::SendUserItemsData({.category = visitor, .type = player.emergencyDailyCount, .after = player.diamondPoint, .money = served.coins,
                                         .moneyBefore = before, .moneyAfter = player.coinNum});
    CityMissionManager::AddMissionProgress(CityMissionManager::MissionType::Visitor);
}
const Deal<Served, Nothing> kServed("visitor", URL::FinishVisitor, Pay, DealBase::Twice::Harmless);

// Dishes laid aside for an unanswered deal are added to those at hand; otherwise the window would
// seem to lack them. With 4 cooked and 3 laid aside, Have gives 1 and this gives 4 again. A dish
// may stand in either place of the order, so both are looked at.
int Ready(int dish) {                            // with those that lie aside for this visitor
    int ready = EmergencyOrderManager::Have(dish);
    for (const Served& served : kServed.Unanswered()) {
        if (served.userId == Player().emergencyOrderUserId) {
            ready += (served.dish1 == dish ? served.number1 : 0) + (served.dish2 == dish ? served.number2 : 0);
        }
    }
    return ready;
}
}

// A running order alone isn't enough: if CanCome fails, for instance for want of a kitchen, nobody
// is present although the order stays saved.
bool EmergencyOrderManager::Present() { return CanCome() && Player().emergencyOrderOutTimer > 0 && Player().emergencyOrderUserId > 0; }
std::string EmergencyOrderManager::RestTime() { return SaveData::TimeConvertToString(int(Player().emergencyOrderOutTimer)); }
int EmergencyOrderManager::Have(int itemId) {
    return SaveData::instance->GetMstItem(itemId) ? SaveData::instance->GetItemCityNumFromItemId(itemId) : 0;
}

int EmergencyOrderManager::GetCoinNum() {
    constexpr float lessEachTime = 0.1f, least = 0.5f;
    const SaveData::Data& player = Player();
    const int value = ValueOf(player.emergencyOrderMstItemId1) * player.emergencyOrderNeedNum1 +
                      ValueOf(player.emergencyOrderMstItemId2) * player.emergencyOrderNeedNum2;
    // Each visitor served today takes a tenth off, down to half: a value of 200 pays 140 after
    // three and 100 from the fifth on. Even worthless dishes pay 1.
    return std::max(RoundToInt(std::max(1 - lessEachTime * float(player.emergencyDailyCount), least) * float(value)), 1);
}

// ---------------------------------------------------------------------------------------------------- visitors come and go

void EmergencyOrderManager::OnStart() {
    // Kept in the preferences, so the mark of a new visitor doesn't return after a restart once
    // the window was opened.
    IsCheck = Preferences::GetInt(kCheckKey) == 1;
    if (!PostManager::Visiting()) {
        GetOtherUserData();
    }
}

// Does one of two things. If an order is running, its cat is put into the room; otherwise the
// server is asked for a person, who is only remembered until SetEmergencyOrder uses them.
void EmergencyOrderManager::GetOtherUserData() {
    if (Player().emergencyOrderUserId > 0 && Player().emergencyOrderOutTimer > 0) {
        cageManager->CreateVisitorCat(Player().emergencyOrderAnimalId, Player().emergencyUserName);
        // Tells OnStep that there is a cat to remove later.
        shown = true;
        return;
    }
    Ask<VisitorJson>(*this, URL::GetVisitor(), {{"deviceId", Global::deviceId}}, [this](VisitorJson& found) {
        // If nobody is found, emergencyUserId stays as it was; while it is 0, SetEmergencyOrder
        // gives up at once.
        if (!found.friendInfo.empty()) {
            const VisitorJson::Person& person = found.friendInfo.front();
            emergencyUserId = person.friendId;
            // An icon without a cat of its own in the data falls back to cat 1.
            emergencyAnimalId = SaveData::instance->GetMstCat(person.iconId) ? person.iconId : 1;
            emergencyUserName = person.friendName;
        }
    });
}

bool EmergencyOrderManager::SetEmergencyOrder() {
    SaveData& save = *SaveData::instance;
    if (emergencyUserId == 0) {
        return false;
    }
    constexpr int skipped = 50;                  // in 100, after the first one of the day
    // The count is of visitors served, so until the first one was served no order is left to
    // chance.
    if (save.data.emergencyDailyCount > 0 && Random::Range(0, 100) < skipped) {
        save.EmergencyOrderReset();
        return false;
    }
    // The total is shared out in whole numbers: 9 for two kinds allows up to 4 of each.
    const int kinds = Random::Range(1, 3), each = Random::Range(5, 11) / kinds;
    constexpr int ordinary = 40;                 // above it are the items of events
    std::vector<std::pair<int, int>> wishes;
    for (const ItemSort& dish : save.GetItemCitySort(SaveData::ItemCategory::food)) {
        if (int(wishes.size()) < kinds && dish.index <= ordinary && dish.num > 0) {
            // Between 15 and 25 percent of the stock, rounded up: of 10 dishes 2 or 3. As the
            // stock is above 0, the share is at least 1 and never more than the player has.
            const int share = int(std::ceil(Random::Range(0.15f, 0.25f) * float(dish.num)));
            wishes.emplace_back(dish.index, std::min(each, share));
        }
    }
    // No ordinary dish is in stock. The person is kept, so a later step can try again.
    if (wishes.empty()) {
        return false;
    }
    // A single wish gets a second of item 0 and number 0, which ShowWishes hides and GetCoinNum
    // counts as nothing.
    wishes.resize(2);
    save.data.emergencyOrderMstItemId1 = wishes[0].first, save.data.emergencyOrderNeedNum1 = wishes[0].second;
    save.data.emergencyOrderMstItemId2 = wishes[1].first, save.data.emergencyOrderNeedNum2 = wishes[1].second;
    save.data.emergencyOrderAnimalId = emergencyAnimalId;
    save.data.emergencyOrderUserId = emergencyUserId;
    save.data.emergencyUserName = emergencyUserName;
    save.data.emergencyOrderOutTimer = kStay;
    save.Save();
    IsCheck = false;
    Preferences::SetInt(kCheckKey, 0);
    // With the order now in the saved data this takes the first way and brings the cat, so it must
    // come after the fields are set.
    GetOtherUserData();
    return true;
}

void EmergencyOrderManager::OnStep() {
    // A new order is only tried while nobody is present, so a running one is never overwritten.
    const bool present = Present() || (CanCome() && SetEmergencyOrder());
    if (present) {
        buttonImage->spriteName("face_" + NumberText(Player().emergencyOrderAnimalId));
        Show(newMark, !IsCheck);
        Write(restTimeLabel, RestTime());
        // The exchange lets the farewell happen once, not at each step without a visitor.
        WriteName(emergencyUserNameLabel, Owner());
    } else if (std::exchange(shown, false)) {
        cageManager->DeleteVisitorCat();
        messageWindow->CloseWhenOpened();
    }
}

// ----------------------------------------------------------------------------------------------------------- the window

void EmergencyOrderManager::ShowWishes() {
    const SaveData::Data& player = Player();
    const std::pair<int, int> asked[] = {{player.emergencyOrderMstItemId1, player.emergencyOrderNeedNum1},
                                         {player.emergencyOrderMstItemId2, player.emergencyOrderNeedNum2}};
    // `asked` has two entries, so the scene must not link more than two lines.
    for (std::size_t i = 0; i < wishes.size(); i++) {
        const auto& [item, needed] = asked[i];
        wishes[i]->active(item > 0);
        if (item > 0) {
            OrderManager::ShowLine(*wishes[i], AtlasList::ItemPicture(SaveData::instance->GetMstItem(item)), SaveData::instance->GetMstItemName(item), Ready(item), needed);
        }
    }
    OrderManager::ShowReward(*reward, {.coins = GetCoinNum(), .hearts = 1});
}

std::string EmergencyOrderManager::Owner() { return PlayerName(Player().emergencyUserName); }

void EmergencyOrderManager::OpenEmergencyOrder() {
    if (!Present()) {
        return;
    }
    CageWindowManager::CancelFunctionStatic();
    // Takes the new mark away; SetEmergencyOrder brings it back with the next visitor.
    IsCheck = true;
    Preferences::SetInt(kCheckKey, 1);
    for (const auto& image : animalImages) {
        CatManager::SetImageQuil(*image, Player().emergencyOrderAnimalId);
    }
    WriteName(ownerLabel, Owner());
    ShowWishes();
    messageWindow->Open();
}
void EmergencyOrderManager::CloseEmergencyOrder() { messageWindow->CloseWhenOpened(); }

void EmergencyOrderManager::Check() {
    if (!Present()) {
        return;
    }
    const SaveData::Data& player = Player();
    // Reward and wishes are fixed here, so a change while the answer is on its way doesn't alter
    // what is paid.
    const Served served{player.emergencyOrderUserId, GetCoinNum(), player.emergencyOrderMstItemId1, player.emergencyOrderNeedNum1,
                        player.emergencyOrderMstItemId2, player.emergencyOrderNeedNum2};
    const bool asked = kServed.Ask({{"deviceId", Global::deviceId}, {"visitorId", served.userId}}, served,
                                   [self = Link<EmergencyOrderManager>(*this), errand = Errand::Begin()](const Nothing&, bool) {
        if (errand.End()) {
            SoundManager::PlaySE("OrderRewardReceive");
            self->messageWindow->CloseWhenOpened();
            self->successWindow->Open();
        }
        if (self) {
            // Forgets the person served before asking again. If the server finds nobody, no order
            // is made for the same person once more.
            self->emergencyUserId = 0;
            self->GetOtherUserData();
        }
    });
    // Nothing was sent, so the errand and its windows don't come into play.
    if (!asked) {
        failureWindow->Open();                   // so the button is never grey: it tells what to cook
    }
}

void EmergencyOrderManager::Visit() { PostManager::VisitFromUserId(Player().emergencyOrderUserId, 0); }
