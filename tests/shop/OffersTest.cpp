// No offer of any shop brings more, or less, than it says: each is bought as a player buys it, and then everything is counted.
#include "social/Neighbourhood.h"

#include "data/Mst_Building.h"
#include "data/Mst_Recipe.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "net/URL.h"
#include "room/CatEffectWindow.h"
#include "shop/BuyDiamondButton.h"
#include "shop/CoinShop.h"
#include "shop/SaleManager.h"
#include "shop/ShopPurchase.h"
#include "shop/ShopWindow.h"
#include "social/FriendManager.h"
#include "social/StampShopWindow.h"

#include <map>

namespace {
using enum RewardCategory;
PlayerRecord& Player() { return SaveData::instance->data; }

// How many the player has of everything that is sold, "Food 24" or "Coin"; only what there is.
using Things = std::map<std::string, int>;
std::string Name(RewardCategory category, int id) { return ToText(category) + (id > 0 ? " " + NumberText(id) : ""); }
Things Owned() {
    SaveData& save = *SaveData::instance;
    const PlayerRecord& data = save.data;
    Things all{{"Coin", data.coinNum}, {"Diamond", data.diamondPoint}, {"ContinueTicket", data.continuePoint}, {"LifeUp", data.chancePoint},
               {"Hammer", data.hammerPoint}, {"Rainbow", data.rainbowPoint}, {"Bomb", data.bombPoint}, {"Cross", data.crossPoint},
               {"Slow", data.slowPoint}, {"MovePlus", data.movePlus}, {"Shuffle", data.shuffleNum}, {"ColorHammer", data.colorhammerPoint},
               {"EventContinueTicket", data.eventContinueTicket}, {"LifeLimitPlus", data.addChance}, {"DressCapacity", data.dressCapacity},
               {"CollectionGachaTicket", data.collectionGachaTicket}, {"DressGachaTicket", data.dressGachaTicket},
               {"WheelGameReStartOne", data.wheelGameReStartOne}, {"WheelGameSlow", data.wheelGameSlow}, {"CatCapacity", data.catCapacityCurrent},
               {"BabyCatCapacity", data.babyCatCapacityCurrent}, {"CityAnimalCapacity", data.catCapacityBuy}, {"Extension", data.extension}};
    for (const RewardCategory category : {Cat, Building, Maker, Decoration, Interior, Goods, CatEffect}) {
        const auto rows = category == CatEffect ? ORMAccess::CategoryType::CatEffect : ORMAccess::CategoryType(int(category) - int(Cat) + 1);
        for (const Tbl_User_Item& row : save.oRMAccess->GetDataItemList(rows)) {
            all[Name(category, row.item_id)] += row.use_flag != int(UserItemUse::Sell);
        }
    }
    for (int item = 1; item < 200; item++) {
        all[Name(Food, item)] = save.GetItemCityNumFromItemId(item);
    }
    for (int place = 1; place < 100; place++) {
        all[Name(Recipe, place)] = save.GetItemCityNum(SaveData::ItemCategory::recipe, place) != 0;
        all[Name(FeatherToy, place)] = std::abs(save.GetItemCityNum(SaveData::ItemCategory::featherToy, place));
    }
    for (const StampDto& stamp : StampShopWindow::GetSendable()) {
        all[Name(StampShop, stamp.id)] = 1;
    }
    return all;
}
Things Change(const Things& before) {
    Things changes = Owned();
    for (const auto& [name, number] : before) {
        changes[name] -= number;
    }
    std::erase_if(changes, [](const auto& thing) { return thing.second == 0; });
    return changes;
}

// Votes of many days, until there are so many friend points.
void EarnPoints(const Neighbourhood& home, int points) {
    const auto ask = [&](const std::string& path, served::Form form = {}) {
        form.insert(form.begin(), {"deviceId", Global::deviceId});
        return served::Reply(home.server, path, form);
    };
    while (ask("/Friend/GetCatEffect")["friendPoint"] < points) {
        for (int neighbour = 1; neighbour <= 15; neighbour++) {
            ask("/Friend/VoteFloor2", {{"friendId", std::to_string(neighbour)}, {"floorId", "1"}});
        }
        served::Ask(home.server.address() + "/standin/ahead", {{"by", "1d"}});
    }
}

// "x3" is three, and what shows no number is one.
int Shown(const std::string& label) {
    const std::string text = Get<Label>(label).text();
    return text.empty() ? 1 : std::stoi(text.substr(1));
}
}

TEST(Offers, ForFriendPointsBringWhatTheyShow) {
    Neighbourhood home;
    EarnPoints(home, 1000);
    FriendShopJson shop;
    FromJson(Json::Parse(served::Reply(home.server, "/Friend/LoadMstFriendShop", {{"deviceId", Global::deviceId}}).dump()), shop);
    std::vector<FriendShopDto> offers = shop.friendShop;
    ASSERT_FALSE(offers.empty());
    for (const auto& [category, id] : {std::pair(Goods, 322), {Interior, 236}, {Food, 24}, {FeatherToy, 2}, {Hammer, 0}}) {
        for (const int volume : {0, 1, 3}) {     // other servers may offer these, at the price of the second one here
            offers.push_back({.id = 2, .category = int(category), .itemId = id, .buyPrice = 20, .volume = volume});
        }
    }
    for (const FriendShopDto& offer : offers) {
        const std::string what = Name(RewardCategory(offer.category), offer.itemId);
        SCOPED_TRACE(what + ", amount " + NumberText(offer.volume));
        Get<FriendManager>("Friends").OpenConfirmation(offer);
        Neighbourhood::Settle();
        const int shown = Shown("Friends/Buy/Frame/Content/Number");
        const Things before = Owned();
        Neighbourhood::Press("Friends/Buy/Frame/Content/Price");
        EXPECT_EQ(Change(before), Things({{what, shown}}));
        Neighbourhood::CloseAll();
    }
}

TEST(Offers, OfStampsAndSparklesBringWhatTheyShow) {
    Neighbourhood home;
    EarnPoints(home, 300);
    Player().coinNum = 20000;
    Player().diamondPoint = 100;
    const char* const money[] = {"Coin", "Diamond", ""};
    StampShopWindow& stamps = Get<StampShopWindow>("Stamp shop");
    stamps.Open();
    Neighbourhood::Settle();
    const auto shop = StampShopWindow::StampShopData->stampShopList;
    ASSERT_FALSE(shop.empty());
    for (const StampShopDto& offer : shop) {
        SCOPED_TRACE(offer.name);
        const Things before = Owned();
        stamps.ClickStampItem(offer.id);
        Neighbourhood::Settle();
        Neighbourhood::Press("Stamp shop/Buy/Frame/Content/Price");
        Things expected{{Name(StampShop, offer.firstStamp()), 1}};
        if (offer.moneyType != 2) {
            expected[money[offer.moneyType]] = -offer.money;
        }
        EXPECT_EQ(Change(before), expected);
    }
    Neighbourhood::CloseAll();

    CatEffectWindow& sparkles = Get<CatEffectWindow>("Sparkles");
    CatEffectJson effects;
    FromJson(Json::Parse(served::Reply(home.server, "/Friend/GetCatEffect", {{"deviceId", Global::deviceId}}).dump()), effects);
    ASSERT_FALSE(effects.catEffectList.empty());
    for (const CatEffectDto& offer : effects.catEffectList) {
        SaveData::instance->mst_cat_effectList.emplace_back().id = offer.mstId;        // as the delivery brings it
    }
    sparkles.OpenInRoom();
    Neighbourhood::Settle();
    StampShopWindow::StampShopData = nullptr;    // each purchase forgets it, since it tells of friend points, too
    for (const CatEffectDto& offer : effects.catEffectList) {
        const std::string what = Name(CatEffect, offer.mstId);
        SCOPED_TRACE(what);
        const Things before = Owned();
        sparkles.ClickEffectItem(offer.mstId);
        Neighbourhood::Settle();
        Neighbourhood::Press("Sparkles/Buy/Frame/Content/Price");
        Things expected{{what, 1}};
        if (offer.moneyType != 2) {
            expected[money[offer.moneyType]] = -offer.money;
        }
        EXPECT_EQ(Change(before), expected);
    }
}

// Furniture, what works, decoration, wallpapers, goods and recipes: the whole book of the furniture shop.
TEST(Offers, OfTheFurnitureShopBringOneEach) {
    Neighbourhood home(30);
    ShopPurchase& purchase = *Get<ShopWindow>("/Shop").purchase;
    std::vector<const Mst_Shop_Item*> offers;
    SaveData& save = *SaveData::instance;
    for (const RewardCategory shelf : {Building, Maker, Decoration, Interior, Goods}) {
        for (const Mst_Building* building : save.GetBuildingList(shelf)) {
            if (building->isSold() && !ShopPurchase::IsSoldOut(*building)) {
                offers.push_back(building);
            }
        }
    }
    ASSERT_GT(offers.size(), 100u);
    for (const Mst_Recipe& recipe : save.mstRecipeList) {
        if (!ShopPurchase::IsSoldOut(recipe)) {
            offers.push_back(&recipe);
        }
    }
    for (const Mst_Shop_Item* offer : offers) {
        const Mst_Recipe* recipe = ShopPurchase::AsRecipe(*offer);
        const auto* building = recipe ? nullptr : static_cast<const Mst_Building*>(offer);
        const std::string what = Name(recipe ? Recipe : RewardCategory(int(Building) + building->category), offer->id);
        SCOPED_TRACE(what);
        Player().coinNum = 1000000;
        Player().diamondPoint = 1000;
        const Things before = Owned();
        purchase.SetPriceAndBuy(*offer);
        if (building && !ShopPurchase::IsAtLimit(*building)) {
            purchase.BuySuccess();               // it was put down
        }
        const int price = recipe ? ShopPurchase::PriceOf(*recipe) : building->money;
        EXPECT_EQ(Change(before), Things({{what, 1}, {building && building->money_type == 1 ? "Diamond" : "Coin", -price}}));
    }
}

// The number in the name of a good is what comes: of all that the catalogue has and that is counted.
TEST(Offers, OfTheCatalogueBringTheNumberInTheirName) {
    Home home;
    const Link<BuyDiamondWindow> window = Get<BuyDiamondWindow>("/BuyWindow");
    BuyDiamondButton& button = SceneObject::Create("Button").AddComponent<BuyDiamondButton>();
    button.buyDiamondWindow = window;
    button.immediateFlag = true;
    int sold = 0;
    for (CatalogueItem good{}; good < CatalogueItem::Max; good = CatalogueItem(int(good) + 1)) {
        SCOPED_TRACE(ToText(good));
        const BuyDiamondButton::Item& item = BuyDiamondButton::GetItem(good);
        Player().coinNum = 100000;
        Player().diamondPoint = 1000;
        const Things before = Owned();
        if (!before.contains(Name(item.category, 0))) {
            continue;
        }
        const std::string title = LocalizationCustom::Get(item.title);
        const auto digit = title.find_first_of("0123456789");
        const bool several = digit != std::string::npos && good != CatalogueItem::MovePlus;      // which is one thing for three moves
        button.itemType = good;
        button.OpenBuyWindow();
        Things expected{{Name(item.category, 0), several ? std::stoi(title.substr(digit)) : 1},
                        {item.currency == CurrencyType::Coin ? "Coin" : "Diamond", -item.itemPrice}};
        if (good == CatalogueItem::LifeLimitPlus) {
            expected["LifeUp"] = item.addNum;    // the new places come filled
        }
        EXPECT_EQ(Change(before), expected);
        sold++;
    }
    EXPECT_GT(sold, 20);

    CoinShop& exchange = Get<CoinShop>("/BuyWindow/Coin exchange/Frame/Content/Packs");
    for (const DiamondInfo& pack : CoinShop::coinInfoList) {
        Player().diamondPoint = 10000;
        const Things before = Owned();
        exchange.BuyCoin(pack);
        EXPECT_EQ(Change(before), Things({{"Coin", pack.num}, {"Diamond", -pack.valueJP}}));
    }
}

TEST(Offers, ForAWhileBringAllTheirPieces) {
    Neighbourhood home;
    SaleManager& sales = Get<SaleManager>("/Offer");
    SaveData& save = *SaveData::instance;
    const std::vector<Mst_Sale> offers = save.mstSaleList;
    ASSERT_FALSE(offers.empty());
    Player().tutorial = 30;
    for (Mst_Sale offer : offers) {
        SCOPED_TRACE(offer.title_en);
        offer.scene = offer.conditions_1 = offer.conditions_2 = offer.conditions_3 = offer.loop = 0;
        save.mstSaleList = {offer};
        Player().diamondPoint = 1000;
        Things expected{{"Diamond", -offer.after}};
        for (const ObtainedItem& item : SaleManager::ReadItems(offer.item_info)) {
            expected[Name(item.category, item.id)] += item.volume;
        }
        const Things before = Owned();
        sales.Check();
        sales.Buy();
        EXPECT_EQ(Change(before), expected);
    }
}

// Its sign doesn't pop in each time the player comes home: the latest answer counts until the server has given another one.
TEST(Offers, ForAWhileAreThereOnArrival) {
    Neighbourhood home;
    SaleManager& sales = Get<SaleManager>("/Offer");
    SaveData& save = *SaveData::instance;
    Player().tutorial = 30;
    const auto timesSeen = [&](int id) { return save.oRMAccess->Find<SaleRow>(id)->buttonSeen; };
    Mst_Sale offer;
    offer.id = 901;
    offer.sale_time = 3600;
    save.mstSaleList = {offer};
    sales.Check();
    ASSERT_NE(SaleManager::RestTime(), "");
    const int seen = timesSeen(offer.id);
    sales.OnStart();
    EXPECT_NE(SaleManager::RestTime(), "");
    EXPECT_EQ(timesSeen(offer.id), seen);

    offer.id = 902;                              // it may open its window, and so comes with an answer
    save.mstSaleList = {offer};
    sales.OnStart();
    EXPECT_EQ(SaleManager::RestTime(), "");

    Neighbourhood::Settle();                     // both answers have come
    save.mstSaleList = {offer};
    sales.Check();
    ASSERT_NE(SaleManager::RestTime(), "");
    Velmora::Scenic::WWW::Json::URL::hosts("http://127.0.0.1:1");
    sales.OnStart();
    EXPECT_NE(SaleManager::RestTime(), "");
    WaitUntil([] { return SaleManager::RestTime().empty(); }, "the end of what no server offers");
}
