// The settings that the server tunes: prices, switches, waits. Each is a property that reads and writes its preference
// at once; until the server has answered, it has the value given here. Beside them stand the switches of this run,
// which are on only while the latest answer says so.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Preferences.h"
#include "engine/Reflect.h"

#include <string>
#include <vector>

namespace Velmora::Scenic::WWW::Json {
class JsonOperation;
}

// A pack of coins for diamonds.
struct DiamondInfo {
    int valueJP = 0;                             // the price in diamonds
    int num = 0;                                 // the coins
    std::string descriptionJP, descriptionEN;    // a label for Japan and one for elsewhere
    std::string itemSpriteName;
    int index = 0;
    bool saleFlag = false;
};

class DiamondShop {
    static constexpr const char* kLoginBonus =
        "1_100_ _ &1_100_ _ &1_100_ _ &1_100_ _ &1_100_ _ &1_100_ _ &1_300_+200_+200";

public:
    // Asks for them, at each start and by each header bar. An answer that can't be read changes nothing.
    static void LoadProductInfo();
    static void SuccessLoadProductInfo(Velmora::Scenic::WWW::Json::JsonOperation& reply);
    static void InitFlag();                                           // the switches of this run as they are at first

    // Some prices stand in the shop's catalogue, too. It signs in to take them over, at the start and with each answer.
    static bool SignIn(void (*takePrices)());

    inline static std::vector<DiamondInfo> CoinPacks = {              // CoinShop. The smallest says "+0%", too
        {25, 5000, "+0%", "+0%", "shop_icon_coin_1"},      {50, 10500, "+5%", "+5%", "shop_icon_coin_2"},
        {105, 22500, "+7%", "+7%", "shop_icon_coin_3"},    {230, 51000, "+11%", "+11%", "shop_icon_coin_4"},
        {500, 115000, "+15%", "+15%", "shop_icon_coin_5"}, {1000, 250000, "+25%", "+25%", "shop_icon_coin_6"},
    };

    // ---- switches of this run
    inline static bool EventButtonActive = false, WeeklyEventButtonActive = false, BattleEventButtonActive = false;
    inline static bool DifficultStageButtonActive = false, VisitButtonActive = false, RaceButtonActive = false;
    inline static bool DifficultStageFree = false;                    // difficult stages cost no heart
    inline static bool FacebookFlag = false;
    inline static bool ResultSocialFlag = false;                      // a result can be shared, with this link
    inline static std::string ResultSocialURL, ResultSocialURLiOS;
    inline static bool StrokeCoinFlag = true, GachaButtonFlag = true, InviteButtonFlag = false;
    inline static bool PurrloftRouletteActive = false;                // a video shortens the room roulette's wait
    inline static int PurrloftRouletteGaccaId = 1;
    inline static bool CoinSaleFlag = false, RecoveryStaminaFlag = true;
    inline static bool ShowroomFlag = false, MissionFlag = false;
    inline static bool BannerForceHide = false;                       // BannerAdBalance: no banner, whatever else holds
    inline static int ShowroomNoticeSpan = -1;                        // hours

    // ---- settings
#define NUMBER(name, key, otherwise)                                                                                   \
    static int name() { return Preferences::GetInt(key, otherwise); }                                                  \
    static void name(int value) { Preferences::SetInt(key, value); }
#define REAL(name, key, otherwise)                                                                                     \
    static float name() { return Preferences::GetFloat(key, otherwise); }                                              \
    static void name(float value) { Preferences::SetFloat(key, value); }
#define TEXT(name, key, otherwise)                                                                                     \
    static std::string name() { return Preferences::GetText(key, otherwise); }                                         \
    static void name(const std::string& value) { Preferences::SetText(key, value); }
#define SWITCH(name, key, otherwise)                                                                                   \
    static bool name() { return Preferences::GetInt(key, otherwise) == 1; }                                            \
    static void name(bool on) { Preferences::SetInt(key, on); }
// On until it is switched off: stored the other way round.
#define ON_SWITCH(name, key)                                                                                           \
    static bool name() { return Preferences::GetInt(key) == 0; }                                                       \
    static void name(bool on) { Preferences::SetInt(key, !on); }

    // Ads: from how many cleared stages on, and who is in the test group
    NUMBER(AdDispStage, "AdDispStageKey", 99999)
    NUMBER(BannerAdDispStage, "BannerAdDispStageKey", 99999)
    NUMBER(AdUserNo, "AdUserNoKey", -1)
    ON_SWITCH(BannerDispStored, "BannerDispKey")
    SWITCH(BannerNoDispAdUserStored, "BannerNoDispAdUserKey", false)
    NUMBER(RecoveryStaminaVideoValue, "RecoveryStaminaVideoValueKey", 10)

    // The video for more coins after a clear: after how many stages, in percent
    NUMBER(VideoCoinStage, "VideoCoinStageKey", 0)
    NUMBER(VideoCoinDisp, "VideoCoinDispKey", 0)
    NUMBER(VideoCoinParcent, "VideoCoinParcentKey", 0)
    NUMBER(VideoDiamondParcent, "VideoDiamondParcentKey", 0)
    SWITCH(VideoCoin, "VideoCoinKey", false)

    // Lifting the play lock
    NUMBER(StageUnlockDiamondNum, "StageUnlockDiamondNumKey", 10)
    ON_SWITCH(StageUnlockDiamond, "StageUnlockDiamondKey")
    SWITCH(StageUnlockSale, "StageUnlockSaleKey", false)

    // Free play and free strokes for a while
    NUMBER(FreeStageTime, "FreeStageTimeKey", 3600)
    NUMBER(FreeStagePrice, "FreeStagePriceKey", 30)
    ON_SWITCH(FreeStagePriceTypeDiamond, "FreeStagePriceTypeDiamondKey")
    ON_SWITCH(FreeStage, "FreeStageKey")
    NUMBER(FreeStrokeTime, "FreeStrokeTimeKey", 120)
    NUMBER(FreeStrokePrice, "FreeStrokePriceKey", 30)
    ON_SWITCH(FreeStrokePriceTypeDiamond, "FreeStrokePriceTypeDiamondKey")
    ON_SWITCH(FreeStroke, "FreeStrokeKey")

    // Breeding
    TEXT(MixTime, "MixTimeDefaultKey", "8_100&4_50&2_20&1_10")        // hours_percent of birth, joined by "&"
    REAL(MixTimeMagni, "MixTimeMagniKey", 1)                          // for each hour that is left

    // Training and the dress-up
    NUMBER(DressUpUnlockLevel, "DressUpUnlockLevelKey", 10)           // the training level that opens it
    NUMBER(DressCapacityPrice, "DressCapacityPriceKey", 10)
    ON_SWITCH(DressCapacityPriceTypeDiamond, "DressCapacityPriceTypeDiamondKey")
    NUMBER(StaminaPlusSec, "StaminaPlusSecKey", 1)                    // for a stroke

    // Login bonus
    TEXT(LoginBonusItemString, "LoginBonusItemKey", kLoginBonus)     // 0 diamonds or 1 coins_number_label_English label

    // Needs and illness of cats, seconds
    NUMBER(FeelingTime, "FeelingTimeKey", 3600)
    NUMBER(DiseaseTime, "DiseaseTimeKey", 432000)
    NUMBER(FeelingRandomTime, "FeelingRandomTimeKey", 600)
    TEXT(FeelingExpAndCoinString, "FeelingExpAndCoinKey", "1_1")      // experience_coins
    NUMBER(MedicinePrice, "MedicinePriceKey", 3)
    ON_SWITCH(MedicinePriceTypeDiamond, "MedicinePriceTypeDiamondKey")

    // The race: a day, and points by place
    NUMBER(RaceDaily, "RaceDailyKey", 3)
    TEXT(RacePointEasy, "RacePoint_Easy_Key", "15&8&3&1")
    TEXT(RacePointNormal, "RacePoint_Normal_Key", "30&16&6&1")
    TEXT(RacePointHard, "RacePoint_Hard_Key", "45&24&9&1")

    // Prices, their currencies and sale marks
    NUMBER(HeartPrice, "HeartPriceKey", 25)
    ON_SWITCH(HeartPriceTypeDiamond, "HeartPriceTypeDiamondKey")
    SWITCH(HeartSale, "HeartSaleKey", false)
    NUMBER(HammerPrice, "HammerPriceKey", 20)
    ON_SWITCH(HammerPriceTypeDiamond, "HammerPriceTypeDiamondKey")
    SWITCH(HammerSale, "HammerSaleKey", false)
    NUMBER(ShufflePrice, "ShufflePriceKey", 13)
    ON_SWITCH(ShufflePriceTypeDiamond, "ShufflePriceTypeDiamondKey")
    SWITCH(ShuffleSale, "ShuffleSaleKey", false)
    NUMBER(ContinuePrice, "ContinuePriceKey", 25)
    ON_SWITCH(ContinuePriceTypeDiamond, "ContinuePriceTypeDiamondKey")
    SWITCH(ContinueSale, "ContinueSaleKey", false)
    NUMBER(RecoveryStaminaPrice, "RecoveryStaminaPriceKey", 8)
    ON_SWITCH(RecoveryStaminaPriceTypeDiamond, "RecoveryStaminaPriceTypeDiamondKey")
    SWITCH(RecoveryStaminaSale, "RecoveryStaminaSaleKey", false)

    // Waits, seconds
    NUMBER(CollectionGachaTime, "CollectionGachaTimeKey", 0)
    NUMBER(PurrloftRouletteTime, "PurrloftRouletteTimeKey", 0)
    NUMBER(PurrloftRouletteShorter, "PurrloftRouletteShorterKey", 1800)

    // The question for a review, after harvests and at levels
    NUMBER(ReviewHarvestNum, "ReviewHarvestNumKey", 9999999)
    NUMBER(ReviewHarvestNext, "ReviewHarvestNextKey", 9999999)
    NUMBER(ReviewHarvestNoNext, "ReviewHarvestNoNextKey", 9999999)
    TEXT(ReviewHarvestURL, "ReviewHarvestURLKey", "")
    TEXT(ReviewHarvestTitleJP, "ReviewHarvestTitleJPKey", "")
    TEXT(ReviewHarvestTitleEN, "ReviewHarvestTitleENKey", "")
    SWITCH(ReviewHarvest, "ReviewHarvestKey", false)
    SWITCH(ReviewHarvestNo, "ReviewHarvestNoKey", true)               // the last answer was No, not Later
    NUMBER(ReviewLevelNum, "ReviewLevelNumKey", 9999999)
    NUMBER(ReviewLevelNext, "ReviewLevelNextKey", 9999999)
    NUMBER(ReviewLevelNoNext, "ReviewLevelNoNextKey", 9999999)
    TEXT(ReviewLevelURL, "ReviewLevelURLKey", "")
    TEXT(ReviewLevelTitleJP, "ReviewLevelTitleJPKey", "")
    TEXT(ReviewLevelTitleEN, "ReviewLevelTitleENKey", "")
    SWITCH(ReviewLevel, "ReviewLevelKey", false)
    SWITCH(ReviewLevelNo, "ReviewLevelNoKey", true)

    // Links of the title
    TEXT(TwitterURL, "DiamondShop.TwitterKey", "")
    TEXT(FacebookURL, "DiamondShop.FacebookKey", "")
#undef NUMBER
#undef REAL
#undef TEXT
#undef SWITCH
#undef ON_SWITCH

    // ---- videos for a reward, each kind with its own settings
    MEMBER_ENUM(HeartType, Life, Stamina, Disease)
    MEMBER_ENUM(OrvidAdsType, None, Daily, Start, AnyTime, Max)
    static OrvidAdsType GetOrvidAdsType(HeartType kind);
    static void SetOrvidAdsType(HeartType kind, OrvidAdsType type);
    static int GetOrvidAdsDailyDispNum(HeartType kind);            // offers a day
    static void SetOrvidAdsDailyDispNum(HeartType kind, int number);
    static int GetOrvidAdsHeartMaxNum(HeartType kind);             // videos for one reward
    static void SetOrvidAdsHeartMaxNum(HeartType kind, int number);
    static int GetOrvidAdsHeartTime(HeartType kind);               // seconds until the next offer
    static void SetOrvidAdsHeartTime(HeartType kind, int seconds);
    static bool GetOrvidAdsStart(HeartType kind);                  // the offer of this run is still open
    static void SetOrvidAdsStart(HeartType kind, bool open);

    // Whether one of this kind is to be had now: something must be lacking, and the ration not used up.
    static bool GetNoDispSpecialFlag(HeartType kind);              // nothing is lacking
    static bool GetOrvidAdsActive(HeartType kind);
    static void SetOrvidAdsActive(HeartType kind, bool active);    // false: the offer was taken
    [[maybe_unused]] static bool GetOrvidAdsActiveAll();           // any of them
    static int GetOrvidAdsDaily(HeartType kind);                   // offers taken today
    static void SetOrvidAdsDaily(HeartType kind, int number);
    static void InitOrvidAdsDailyAll();                            // a new day
    static int GetHeartNum(HeartType kind);                        // videos seen towards the next reward
    static void SetHeartNum(HeartType kind, int number);
    [[maybe_unused]] static int GetOrvidAdsItemNum(HeartType kind);
    static bool GetHeartTypeItemGetFlag(HeartType kind);           // its reward has been given in this run
    static void SetHeartTypeItemGetFlag(HeartType kind, bool got);

    // ---- what depends on the player, too
    static bool AdUserCheck();                                     // belongs to the test group
    static bool BannerDisp();
    static bool BannerNoDispAdUser();                              // has bought something, which frees from banners
    static bool StageClearAfterCage();

    // ---- what the texts above hold
    struct MagniTime {
        int time, magni;                       // hours of a breeding, percent of birth
    };
    struct LoginBonusItem {
        bool diamond;                          // else coins
        int itemNum;
        std::string des, desEn;
    };
    struct ExpAndCoin {
        int exp = 0, coin = 0;
    };
    inline static std::vector<MagniTime> magniTimeList;
    inline static std::vector<LoginBonusItem> LoginBonusItemList;  // entry i is day i + 1
    static void SetMixTime();                                      // fills magniTimeList
    static void GetMixTime(int index, int& time, int& magni);      // 0 and 0 outside the list
    static void SetLoginBonusList();                               // fills LoginBonusItemList
    static ExpAndCoin FeelingExpAndCoin();                         // for answering a cat's need

    static bool CheckSale(CatalogueItem type) {
        return type == CatalogueItem::TrainingStamina && RecoveryStaminaSale();
    }
    // ---- of this run only: how often the result of a stage shows an icon for goods, percent and number
    inline static int ResultHeaderPercentage = 0, ResultHeaderNum = 0;
    inline static int ResultFooterAdPercentage = 0, ResultFooterAdNum = 0;
    inline static int ResultFooterNormalPercentage = 0, ResultFooterNormalNum = 0;

    // Where an offer wall may be entered. Nothing switches one on.
    MEMBER_ENUM(TapjoyPlace, DiamondShop, NoLife, StageSelect, FurnitureShop, NormalShop, CoinShop, DiamondShopBar)
    struct TapjoyAndCAReward {
        bool show = false;
        int caRewardPercentage = 0;
        TapjoyPlace tapjoyPlace{};
    };
    inline static std::vector<TapjoyAndCAReward> TapjoyAndCARewardList;          // by place
    static void InitTapjoyAndCAReward();

    static bool TryPerceInt(const std::string& text, int& value);  // value is 0 when it is no number
};
