// What diamonds and coins buy.
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Text.h"
#include "net/DiamondShop.h"
#include "play/StageModeManager.h"
#include "shop/BuyDiamondButton.h"

using Category = BuyDiamondWindow::Category;
using Channel = LocalizationCustom::LocalizeType;
using enum CurrencyType;

// Texts are keys of the text table. For cats and furniture the number says which one is granted.
std::vector<BuyDiamondButton::Item> BuyDiamondButton::itemList = {
    {"485", "486", "continue", "", Diamond, 25, 1, Category::ContinueTicket},                   // ContinueTicket
    {"487", "488", "life", "", Diamond, 25, 5, Category::LifeUp},                               // LifeUp
    {"489", "490", "sword", "", Diamond, 21, 3, Category::Hammer},                              // Hammer
    {"491", "492", "block_19_1", "", Diamond, 18, 3, Category::Rainbow},                        // Rainbow
    {"493", "494", "add_life", "", Diamond, 150, 3, Category::LifeLimitPlus},                   // LifeLimitPlus
    {"495", "496", "block_21_1", "", Diamond, 15, 3, Category::Slow},                           // Slow
    {"497", "498", "block_16_1", "", Diamond, 15, 3, Category::Bomb},                           // Bomb
    {"499", "500", "block_14_1", "", Diamond, 15, 3, Category::Cross},                          // Cross
    {"501", "502", "frame_6_lock", "", Diamond, 10, 1, Category::StageUnlock},                  // StagePlayUnlock
    {"503", "504", "continue_event", "", Diamond, 25, 1, Category::EventContinueTicket},        // EventContinueTicket
    {"505", "506", "sword", "", Diamond, 20, 1, Category::Hammer},                              // HammerOne
    {"507", "508", "block_19_1", "", Diamond, 13, 1, Category::Rainbow},                        // RainbowOne
    {"509", "510", "block_21_1", "", Diamond, 5, 1, Category::Slow},                            // SlowOne
    {"511", "512", "block_16_1", "", Diamond, 10, 1, Category::Bomb},                           // BombOne
    {"513", "514", "block_14_1", "", Diamond, 10, 1, Category::Cross},                          // CrossOne
    {"515", "516", "", "", Diamond, 6, 1, Category::MovePlus},                                  // MovePlus
    {"517", "518", "shuffle", "", Diamond, 13, 1, Category::Shuffle},                           // Shuffle
    {"519", "520", "cat_face", "", Diamond, 10, 1, Category::Skill},                            // Skill
    {"521", "522", "ham_level_star", "", Diamond, 8, 0, Category::TrainingStamina},             // TrainingStamina
    {"523", "524", "c_roulette_icon", "Item", Coin, 300, 0, Category::CollectionGacha},         // CollectionGacha
    {"", "525", "c_roulette_icon", "Item", Diamond, 8, 0, Category::DressUpGacha},              // DressUpGacha
    {"", "526", "life", "", Diamond, 30, 3600, Category::StageFree},                            // StageFree
    {"", "527", "ham_level_star", "", Diamond, 30, 120, Category::StrokeFree},                  // StrokeFree
    {"", "", "", "", Coin, 100, 1, Category::WheelGame},                                        // WheelGameEasy
    {"", "", "", "", Coin, 300, 2, Category::WheelGame},                                        // WheelGameNormal
    {"", "", "", "", Coin, 500, 3, Category::WheelGame},                                        // WheelGameHard
    {"", "528", "", "", Coin, 50, 1, Category::WheelGameReStartOne},                            // WheelGameReStartOne
    {"", "529", "", "", Coin, 50, 1, Category::WheelGameSlow},                                  // WheelGameSlow
    {"530", "531", "ribbon", "Animetion", Diamond, 10, 1, Category::DressCapacity},             // DressCapacity
    {"532", "533", "syringe", "Item", Coin, 3, 1, Category::DiseaseMedicine},                   // DiseaseMedicine
    {"", "", "", "", Diamond, 10, 1, Category::GuildCreate},                                    // GuildCreate
    {"", "", "", "", Coin, 100, 1, Category::Recipe},                                           // Recipe
    {"", "", "", "", Coin, 50000, 1, Category::Extension},                                      // Extension
    {"534", "535", "cat_face", "", Diamond, 120, 1, Category::CityAnimalCapacity},              // CityAnimalCapacity
    {"534", "535", "cat_face", "", Diamond, 10, 1, Category::CatCapacity},                      // CatCapacity2
    {"534", "535", "cat_face", "", Diamond, 15, 1, Category::CatCapacity},                      // CatCapacity3
    {"534", "535", "cat_face", "", Diamond, 20, 1, Category::CatCapacity},                      // CatCapacity4
    {"534", "535", "cat_face", "", Diamond, 25, 1, Category::CatCapacity},                      // CatCapacity5
    {"534", "535", "cat_face", "", Diamond, 30, 1, Category::CatCapacity},                      // CatCapacity6
    {"534", "535", "cat_face", "", Diamond, 40, 1, Category::CatCapacity},                      // CatCapacity7
    {"534", "535", "cat_face", "", Diamond, 60, 1, Category::CatCapacity},                      // CatCapacity8
    {"534", "535", "cat_face", "", Diamond, 90, 1, Category::CatCapacity},                      // CatCapacity9
    {"534", "535", "cat_face", "", Diamond, 130, 1, Category::CatCapacity},                     // CatCapacity10
    {"534", "535", "cat_face", "", Diamond, 180, 1, Category::CatCapacity},                     // CatCapacity11
    {"534", "535", "cat_face", "", Diamond, 240, 1, Category::CatCapacity},                     // CatCapacity12
    {"536", "537", "cat_face", "", Diamond, 10, 5, Category::BabyCatCapacity},                  // BabyCapacity
    {"538", "539", "cat_face", "", Diamond, 10, 0, Category::CouplingShortening},               // CouplingShortening
    {"Hamster16", "Hamster16", "", "", Diamond, 20, 16, Category::Cat, 10},                     // Cat1
    {"Hamster33", "Hamster33", "", "", Diamond, 20, 33, Category::Cat, 0, 10},                  // Cat2
    {"Hamster17", "Hamster17", "", "", Diamond, 20, 17, Category::Cat, 15},                     // Cat3
    {"Hamster34", "Hamster34", "", "", Diamond, 20, 34, Category::Cat, 0, 20},                  // Cat4
    {"Hamster18", "Hamster18", "", "", Diamond, 20, 18, Category::Cat, 20},                     // Cat5
    {"Hamster35", "Hamster35", "", "", Diamond, 20, 35, Category::Cat, 0, 30},                  // Cat6
    {"Hamster19", "Hamster19", "", "", Diamond, 20, 19, Category::Cat, 25},                     // Cat7
    {"Hamster36", "Hamster36", "", "", Diamond, 20, 36, Category::Cat, 0, 40},                  // Cat8
    {"Hamster47", "Hamster47", "", "", Diamond, 20, 47, Category::Cat, 35},                     // Cat9
    {"Hamster48", "Hamster48", "", "", Diamond, 20, 48, Category::Cat, 50},                     // Cat10
    {"Hamster49", "Hamster49", "", "", Diamond, 20, 49, Category::Cat, 0, 60},                  // Cat11
    {"", "Bed1", "shop_icon_bed_1", "Shop", Coin, 100, 1, Category::Building},                  // Building
    {"", "Bowl1", "shop_icon_bowl_1", "Shop", Coin, 0, 1, Category::Goods},                     // Restaurant
    {"", "Pool1", "shop_icon_pool_1", "Shop", Coin, 200, 1, Category::Maker},                   // Maker
    {"", "Ground1", "shop_icon_flooring_1", "Shop", Coin, 0, 1, Category::Post},                // Post
    {"", "Food1", "shop_icon_food_1", "Shop", Coin, 0, 1, Category::Food},                      // Food1
    {"", "BackGround1", "shop_icon_back_ground_1", "Shop", Coin, 0, 1, Category::Shop},         // BackGround1
    {"", "Fence1", "shop_icon_fence_1", "Shop", Coin, 0, 1, Category::Order},                   // Fence1
    {"", "Decoration1", "shop_icon_decoration_1", "Shop", Coin, 100, 1, Category::Decoration},  // Decoration1
    {"", "Wheel1", "shop_icon_wheel_1", "Shop", Coin, 150, 1, Category::Wheel},                 // Wheel1
    {"", "Hurdle1", "shop_icon_hurdle_1", "Shop", Coin, 1200, 1, Category::Hurdle},             // Hurdle1
    {"", "Crop", "", "", Coin, 100, 1, Category::Interior},                                     // Interior
    {"", "Slide1", "shop_icon_attraction_1", "Shop", Coin, 2400, 1, Category::Slide},           // Slide1
    {"", "Swing1", "shop_icon_swing_1", "Shop", Coin, 1500, 1, Category::Swing},                // Swing1
    {"", "", "", "", Coin, 100, 1, Category::ExtensionFloor},                                   // ExtensionFloor
    {"", "", "", "", Coin, 100, 1, Category::Goods},                                            // Goods
    {"", "817", "", "", Diamond, 50, 1, Category::ColorHammer},                                 // ColorHammerOne
    {"MAX", "ダミー", "diamond", "", Diamond, 100, 1, Category::None},                             // Max
};

// The bool exists only so that SignIn gets the callback while the program's static variables are
// being set up; nothing here reads it. It has to stay below itemList: the statics of one source
// file are built from top to bottom, so the list is complete before a callback that writes to it
// is handed over.
static const bool kTakesPrices = DiamondShop::SignIn([] {
    using Shop = DiamondShop;
    // A plain local table, filled anew on each call, so the prices are the ones DiamondShop holds
    // at that moment. Made static, it would keep those of the first call. A good without a row
    // here keeps its price from itemList: HammerOne gets a new price, while the pack Hammer stays
    // at 21 diamonds. StageFree and StrokeFree are missing because BuyDiamondWindow reprices them
    // itself in each step.
    const struct {
        // Used as an index into itemList, not searched for by category. That matters where several
        // rows share a category, as Hammer and HammerOne do.
        CatalogueItem good;
        int price;
        // False means coins, so an update can change the currency as well as the number. LifeUp
        // starts at 25 diamonds; a price of 500 with false here turns it into 500 coins.
        // StagePlayUnlock passes a fixed true and stays with diamonds.
        bool diamond;
    } prices[] = {
        {CatalogueItem::LifeUp, Shop::HeartPrice(), Shop::HeartPriceTypeDiamond()},
        {CatalogueItem::HammerOne, Shop::HammerPrice(), Shop::HammerPriceTypeDiamond()},
        {CatalogueItem::Shuffle, Shop::ShufflePrice(), Shop::ShufflePriceTypeDiamond()},
        {CatalogueItem::ContinueTicket, Shop::ContinuePrice(), Shop::ContinuePriceTypeDiamond()},
        {CatalogueItem::EventContinueTicket, Shop::ContinuePrice(), Shop::ContinuePriceTypeDiamond()},
        {CatalogueItem::StagePlayUnlock, Shop::StageUnlockDiamondNum(), true},
        {CatalogueItem::TrainingStamina, Shop::RecoveryStaminaPrice(), Shop::RecoveryStaminaPriceTypeDiamond()},
    };
    // The two kinds of continue ticket are separate goods with separate counters, but both rows
    // read ContinuePrice, so this loop keeps them at one price.
    for (const auto& [good, price, diamond] : prices) {
        BuyDiamondButton::UpdatePrice(good, price, diamond);
    }
});

// Changes the shared catalogue itself, so the new price holds for whoever reads the list from then
// on. Use Priced instead when one sale alone needs another price. Besides the callback above,
// Reprice in the buying window calls this for the two free play goods.
void BuyDiamondButton::UpdatePrice(ItemType itemType, int price, bool diamond) {
    // The enumerator's value is the row's index, so the enumerators and the rows of itemList must
    // keep the same order: HammerOne is the eleventh row and needs the value 10. A row put in the
    // middle shifts all later goods. A value past the end makes at() throw std::out_of_range
    // instead of writing outside the list; Reprice relies on this when it indexes with [] right
    // afterwards.
    Item& item = itemList.at(std::size_t(itemType));
    item.itemPrice = price;
    // Only price and currency change. The amount granted, addNum, stays as it was, so a caller
    // whose amount varies too has to set it separately, as Reprice does with the length of free
    // play.
    item.currency = diamond ? Diamond : Coin;
}

// Gives a good at a price worked out elsewhere and leaves the catalogue alone.
// Priced(ItemType::Recipe, 250, Coin) returns the Recipe row at 250 coins, while itemList goes on
// saying 100. Title, text, picture, category and amount come from the catalogue unchanged. The
// price isn't checked, so 0 and negative numbers pass through.
BuyDiamondButton::Item BuyDiamondButton::Priced(ItemType itemType, int price, CurrencyType currency) {
    // Held by value on purpose: as a reference to the catalogue's row, the assignments below would
    // change the price for everyone.
    Item item = GetItem(itemType);
    item.itemPrice = price;
    item.currency = currency;
    return item;
}

// The currency is asked for at each call, because an update may move a good from diamonds to
// coins. Whatever isn't Coin gets the diamond, the same choice that the window's ShowPrice makes.
std::string BuyDiamondButton::GetCurrencyTypeSpriteName(ItemType itemType) {
    return GetCurrencyType(itemType) == Coin ? "coin" : "diamond";
}
// The item's text is a key, so it is looked up at each call and not kept.
std::string BuyDiamondButton::GetDescriptionText(ItemType itemType) {
    return LocalizationCustom::Get(GetItem(itemType).text);
}
// The description for a single line. Breaks are cut out, not replaced by a space: "one\ntwo"
// becomes "onetwo". Both characters are removed, so Windows line ends leave no stray \r behind.
// The text is a copy, and the table's own entry keeps its breaks.
std::string BuyDiamondButton::GetDescriptionTextNonNewLine(ItemType itemType) {
    std::string text = GetDescriptionText(itemType);
    std::erase_if(text, [](char letter) { return letter == '\n' || letter == '\r'; });
    return text;
}
// Puts the label together from the amount, the text of key 363, the currency's name and the text
// of key 644, in this fixed order. The amount comes from the good but the currency from the
// caller, so the caller must pass the one that the amount is meant in; a mismatch isn't noticed.
// The names, keys 85 and 49, are taken from the Button channel like the rest.
std::string BuyDiamondButton::GetPriceButtonText(ItemType itemType, CurrencyType currency) {
    const auto get = [](const char* key) { return LocalizationCustom::Get(key, Channel::Button); };
    return AmountText(GetPriceButton(itemType)) + get("363") + (currency == Coin ? get("85") : get("49")) + get("644");
}

// How many the player holds, read straight from the save, which must exist by now. The answer -1
// means that the good has no count here, which differs from 0, a counted good that has run out.
// The single goods, such as HammerOne, have no case of their own and also give -1, so ask with the
// pack's type, Hammer.
int BuyDiamondButton::GetItemPossession(ItemType itemType) {
    const PlayerRecord& data = SaveData::instance->data;
    switch (itemType) {
    case ItemType::ContinueTicket: return data.continuePoint;
    case ItemType::LifeUp: return data.chancePoint;
    case ItemType::Hammer: return data.hammerPoint;
    case ItemType::Rainbow: return data.rainbowPoint;
    // A limit and not a stock: the common maximum plus what this player has added. With a
    // chanceMax of 5 and an addChance of 3 the answer is 8.
    case ItemType::LifeLimitPlus: return SaveData::chanceMax + data.addChance;
    case ItemType::Slow: return data.slowPoint;
    case ItemType::Bomb: return data.bombPoint;
    case ItemType::Cross: return data.crossPoint;
    case ItemType::EventContinueTicket: return data.eventContinueTicket;
    default: return -1;
    }
}

// Swaps the ordinary continue ticket for the event's own while an event is played and returns
// other types unchanged. Calling it on its own result changes nothing. The stage rules are read
// only for ContinueTicket. Tickets of the two kinds are counted in different fields and have
// different categories, so the result should serve for the price, the count and the grant alike;
// mixing them would show one counter and fill the other.
BuyDiamondButton::ItemType BuyDiamondButton::GetItemType(ItemType itemType) {
    return itemType == ItemType::ContinueTicket && StageModeManager::Rules().event ? ItemType::EventContinueTicket : itemType;
}
