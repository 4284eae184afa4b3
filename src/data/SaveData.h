// Everything that belongs to the player: the record, the lists and the timers, with the master rows that they refer to.
// There is one, from the scene "Start" on, and everybody reaches it through SaveData::instance. Who changes the record
// calls Save; inventory rows are changed through oRMAccess.
//
// Rows and records are shared with the callers: a `const Mst_…*` stays good for the whole run, and is none when there is
// no such row.
#pragma once

#include "data/Mst_Sale.h"
#include "data/ORMAccessMst.h"
#include "data/PlayerRecord.h"
#include "data/SaveDataTypes.h"
#include "engine/Clock.h"

#include <deque>

class ORMAccessSrv;

class SaveData : public Component {
public:
    using Data = PlayerRecord;
    using BuildingItem = ::BuildingItem;
    using SaleRestTime = ::SaleRestTime;
    using StrokeCoolTimeCat = ::StrokeCoolTimeCat;
    using SkillCoolTimeCat = ::SkillCoolTimeCat;
    using FeelingTimeCat = ::FeelingTimeCat;
    using FeelingType = ::FeelingType;
    using CouplingCat = ::CouplingCat;
    using Mix = ::Mix;
    using StageStarsData = ::StageStarsData;
    using Level = HomeLevel;
    using ItemSort = ::ItemSort;
    using UseFlag = DressUse;
    using HarvestNotificationType = ::HarvestNotificationType;
    using Category = ORMAccess::CategoryType;
    using BuildingCategory = ORMAccessMst::BuildingCategory;
    using ItemCategory = ORMAccessMst::MstItemCategory;
    template <class Row> using Masters = std::deque<Row>;      // rows keep their places when others join

    inline static Link<SaveData> instance;
    inline static bool StageFreePlay = false;                  // the next stage costs no heart

    // ---- the record (SaveData.cpp)
    Data data;
    void Save();                           // the record and all timers
    void Save(bool) { Save(); }
    void SaveOtherData();                  // the timers that stand in inventory rows
    void StageSave(int gameMode, int stage, int stars);
    std::vector<int>* StageStars(int gameMode);                // of that world, by stage; none for another
    int StarSum() const;                                       // of the main world
    void LoadStageStars();                                     // what is stored, into the lists that are empty
    [[maybe_unused]] void ScoreSave(int score) { oRMAccess->UpdateDataScore(score); }
    [[maybe_unused]] std::vector<Tbl_Score> GetScore() { return oRMAccess->GetDataScore(); }
    std::optional<tbl_user> oldUser;       // of a version long ago; there is none any more
    void UpdateItemUseFlag(Category category, int itemNo, int identityNo, ORMAccess::UseFlagType useFlag,
                           ORMAccess::State05Type state05 = ORMAccess::State05Type::NotUse);
    // The player's database can't be read. It stays as it is, and nothing of this run is stored.
    bool unreadable() const { return cannotRead; }
    // Without its master data there is no game: the disk didn't take it.
    bool hasMasters() const;

    // ---- the backup on the server, and small reports to it (SaveDataBackup.cpp)
    std::string JoinUserItems() const;                 // all numbers of the record, by their slots, joined by "_"
    void SetUserItems(int index, int itemNum);         // one slot; others than the known ones are ignored
    std::string JoinNormalStageStars() const;          // a digit for each stage
    std::string JoinEventStageStars() const;
    std::string JoinDifficultStageStars() const;
    // A change of everything at once, as by a restore: `change` writes rows and `data`, then all that is made of them is
    // read anew. When it throws, or can't be stored, nothing has changed, and the answer is false.
    bool Rebuild(const std::function<void()>& change);
    enum class PlayUnlockType { Time = 1, Star, Ticket, Diamond, Facebook, Stroke };
    void AddPlayLockStage(PlayUnlockType playUnlockType);      // lifts the play lock, up to the next one
    // A new copy was got. Who wants to hear that the server knows it gets false while another one still waits for that.
    static bool SendGetCatData(int itemNo, int identityNo, int scale, Category category,
                               std::function<void()> successAction = nullptr);
    [[maybe_unused]] static void AddChancePoint(int add);    // hearts
    static void InsertAdvertisingId();                 // once; a failed report is tried again at the next start
    static void SaveDialogOkIdList(int index, int flag);       // the player's answers to the server's notices
    static bool GetDialogOkIdList(int index);
    static void SaveDialogNoIdList(int index);
    static int GetDialogNo(int index);
    static bool GetDialogNoIdList(int index);          // declined five times
    [[maybe_unused]] std::vector<Tbl_User_Item> GetRunOrderList() const;
    static std::string TimeConvertToString(int time);  // 3725 is 01:02:05

    // ---- master rows (SaveDataMasters.cpp)
    Masters<Mst_Cat> mst_catList;
    Masters<Mst_Cat_Effect> mst_cat_effectList;
    Masters<Mst_Building> buildingList;
    Masters<Mst_Item> mstItemList;
    Masters<Mst_Recipe> mstRecipeList;
    Masters<Mst_Stage_Item> mstStageItemList;
    Masters<Mst_Feather_Toy> mstFeatherToyList;
    Masters<Mst_User_Level> userLevelList;
    Masters<Mst_Training> trainingList;
    Masters<Mst_Skill> skillList;
    Masters<Mst_Collection> mst_collectionList;
    Masters<Mst_Stage_Coin> stageCoinList;
    std::vector<Mst_Sale> mstSaleList;     // as the server's latest answer has them
    void LoadBuildingList();               // buildingList by category
    void LoadMstItemList();                // mstItemList by category
    void AddSrvBuilding();                 // what the server has delivered joins the lists
    void AddSrvItem();
    void AddSrvRecipe();
    void AddSrvStageItem();
    void AddSrvCat();
    void AddSrvCatEffect();
    const Mst_Cat* GetMstCat(int catNo) const;
    const Mst_Cat_Effect* GetMstCatEffect(int id) const;
    const Mst_Recipe* GetRecipeFromId(int id) const;
    const Mst_Recipe* GetRecipeFromItemId(int itemId) const;
    const Mst_Feather_Toy* GetFeatherToyFromId(int id) const;
    const std::vector<const Mst_Building*>& GetBuildingList(BuildingCategory category) const;
    const std::vector<const Mst_Building*>& GetBuildingList(RewardCategory category) const;
    static BuildingCategory ChangeCategoryToBuildingCategory(RewardCategory category);
    const Mst_Building* GetMstBuilding(int id) const;
    const Mst_Building* GetMstBuilding(BuildingCategory category, int id) const;
    const Mst_Building* GetMstBuilding(RewardCategory category, int id) const;
    const Mst_Building* GetMstBuilding(int category, int type, int color) const;
    const Mst_Building* GetMaker(MakerType type, const Mst_Item& made) const;          // that makes it
    std::vector<const Mst_Building*> GetMstBuildingFromType(BuildingCategory category, int type) const;
    std::vector<const Mst_Building*> GetMstBuildingFromColor(int color) const;         // care furniture, then decorations
    std::vector<const Mst_Building*> GetMstBuildingFromReleaseLv(int releaseLv) const;
    [[maybe_unused]] int GetCreateTime(RewardCategory category, int id) const;
    [[maybe_unused]] int ItemNum() const { return int(mstItemList.size()); }
    [[maybe_unused]] static ItemCategory GetMstItemCategory(Category category);
    const std::vector<const Mst_Item*>& GetMstItemList(ItemCategory category) const;   // plants or foods
    int GetMstItemListCount(ItemCategory category) const;      // how many entries the town's list of it has
    const Mst_Item* GetMstItem(int id) const;
    const Mst_Item* GetMstItem(ItemCategory category, int itemNo) const;               // the n-th of its category, from 1
    std::string GetMstItemName(int id) const;
    std::string GetMstItemName(ItemCategory category, int itemNo) const;
    [[maybe_unused]] int GetMstItemTime(ItemCategory category, int itemNo) const;
    int GetMstItemMstId(ItemCategory category, int itemNo) const;

    // ---- the town's counts (SaveDataTown.cpp). An entry is how many there are; negative: the same, and new.
    //      `itemNo` counts from 1 in the category's list, but for plants and foods it is the item's id.
    std::vector<int> plantList, foodList, recipeList, collectionList, collectionRankList, featherToyList, cityMissionList;
    const std::vector<int>& GetItemCityList(ItemCategory category) const;
    [[maybe_unused]] void SetItemCityList(ItemCategory category, const std::vector<int>& list);
    void SaveItemCityList(ItemCategory category);              // into the record
    void LoadItemCityList(ItemCategory category);
    void LoadItemCityList();                                   // all, and what everybody has from the start
    [[maybe_unused]] void RestoreItemCityList(ItemCategory category, const std::string& itemData);
    int GetItemCityNum(ItemCategory category, int itemNo) const;
    int GetItemCityNumFromItemId(int itemId) const;
    bool MissionReceived(CityMissionType mission) const;
    void AddItemCity(ItemCategory category, int itemNo, int add, bool save);
    void AddItemCityFromItemId(int itemId, int add, bool save);
    void SetItemCity(ItemCategory category, int itemNo, int num, bool save);
    void SetItemCityFromItemId(int itemId, int num, bool save);
    void SetItemCity(ItemCategory category, int itemNo);       // only packs the list again
    // From here on `itemNo` is a place in the list for plants and foods, too.
    void AddItemCityNew(ItemCategory category, int itemNo);
    void ClearItemCityNew(ItemCategory category, int itemNo);
    bool CheckItemCityHaveOnce(ItemCategory category) const;
    int CheckItemCityHaveTypeNum(ItemCategory category) const;
    std::vector<ItemSort> GetItemCitySort(ItemCategory category) const;                // what there is, most first
    std::string GetItemCitywSortString(ItemCategory category) const;
    void SaveServerItemCityList(std::vector<std::string>& params) const;
    void CheckStageItemRecipe();                               // recipes that cleared stages have earned

    // ---- buildings at work (SaveDataBuildings.cpp)
    std::vector<std::shared_ptr<BuildingItem>> buildingItemList;
    bool workDone = false;                                     // one has been finished in this frame
    void LoadBuildingItem();                                   // writes the running timers first: a restore clears the list
    void LoadBuildingItem(Category category);
    void SaveBuildingItem();
    [[maybe_unused]] void SaveBuildingItemTransaction() { SaveBuildingItem(); }
    void AddBuildingItem(Category category, int itemNo, int identityNo, int restTime, int createNo, int catIdentityNo);
    void RemoveBuildingItem(Category category, int itemNo, int identityNo);
    void InitBuildingItem(float minusTime, bool zeroFlag);     // time away
    std::shared_ptr<BuildingItem> GetBuildingItem(Category category, int itemNo, int identityNo) const;
    bool CheckExistBuildingItem(Category category, int itemNo, int identityNo) const;
    bool CheckExistBuildingItem(Category category) const;
    [[maybe_unused]] bool CheckExistCare(Category category, int type) const;
    bool CheckRunCare(Category category, int type, int catId) const;
    bool CheckRunCare(const CatRow& cat) const;
    [[maybe_unused]] bool CheckUnuseCare(Category category, int type) const;
    [[maybe_unused]] bool CheckRestaurantCooking() const;
    [[maybe_unused]] float GetBuildingItemRestTime(Category category) const;    // the longest one
    float GetCareBuildingItemRestTime(bool isRun) const;
    float GetMakerBuildingItemRestTime(int type) const;

    // ---- cats (SaveDataCats.cpp)
    std::vector<CatRow> tbl_user_catList;                      // every cat's row, by cat number
    int loginStrokeNum = 0, loginEatNum = 0;                   // since the last login report
    void LoadUserCat();                                        // after every change of a cat's row
    bool IsCatIn(int room, int catNo, int identityNo) const;   // does that very cat stand there?
    bool CheckHaveCat(int catNo);                              // a grown one
    int GetCatCapacity() const;
    int GetBabyCatNum() const;
    bool GetDefaultItem(Category category, int itemNo, Vec2 pos, bool r, bool get);    // once; false: it is there
    bool GetDefaultItem(Category category, Vec2 pos, bool r) { return GetDefaultItem(category, 1, pos, r, false); }

    // ---- what cats rest and need (SaveDataCatTimers.cpp)
    static inline const std::vector<int> StrokeCoolTimeList = {30, 60, 120, 240, 480, 960, 1920};
    static inline const std::vector<int> StrokeExpList = {1, 2, 3, 4, 5, 6, 0};
    std::vector<StrokeCoolTimeCat> strokeCoolTimeCatList;
    std::vector<SkillCoolTimeCat> skillCoolTimeCatList;
    std::vector<FeelingTimeCat> feelingTimeCatList;
    std::vector<CouplingCat> couplingCatList;
    bool couplingFinish = false;                               // the last breeding has ended
    bool emergencyOK = false;
    int cageNo = 0;                                            // the home room: only its cats rest from strokes
    void LoadStrokeCoolTimeCat();
    void CheckAndAddStrokeCoolTimeCat(int catNo, int identityNo);
    void SetNextStrokeCoolTime(int catNo, int identityNo);
    bool GetStrokeCoolTimeEnd(int catNo, int identityNo) const;
    int GetStrokeExp(int catNo, int identityNo) const;
    static int GetStrokeExp(int index);
    static int GetStrokeCoolTime(int index);
    void UseSkill(int catNo, int identityNo, int restTime);
    float GetSkillCoolTime(int catNo, int identityNo) const;
    void LoadSkillCoolTimeCat();
    void InitSkillCoolTimeCat(float minusTime, bool zeroFlag);
    void MinusSkillCoolTimeCat(float minusTime, bool zeroFlag, int catNo, int identityNo);
    void SaveSkillCoolTimeCat();
    std::string GetSkillDescription(int skillId) const;        // a place in skillList, from 0
    void CageInFeelingTimeCat(int catNo, int identityNo);
    void CageOutFeelingTimeCat(int catNo, int identityNo);
    void ResetFeelingTime(int catNo, int identityNo);
    FeelingType GetFeelingType(int catNo, int identityNo) const;
    bool CheckExistFeelingType(FeelingType type) const;
    static FeelingType CheckFeelingType(int feelingTime);
    void LoadFeelingTimeCat();
    void InitFeelingTimeCat(float minusTime, bool zeroFlag);
    void UpdateFeelingTimeCat();                               // the time until a cat needs something
    void SaveFeelingTimeCat();
    void InitCouplingCat(float minusTime, bool zeroFlag);
    void SaveCouplingCat();
    float CalcCouplingRestTime() const;
    static float CouplingTime();                               // seconds of a whole breeding

    // ---- sales and requests (SaveDataSales.cpp)
    std::vector<SaleRestTime> saleRestTimeList;
    std::vector<RequestItemData> requestItemDataList;
    DateTime userInsertTime, serverNowTime, diamondServerNowTime;      // as the server's sale lists told them
    double minusTime = 0, diamondMinusTime = 0;                // seconds since then
    void LoadSaleRestTime();
    void InitSaleRestTime(float minusTime);
    bool CheckAndAddSaleRestTime(int id, int identityNo, float restTime);
    SaleRestTime* GetSaleRestTime(int id);                     // good until the list changes
    void RemoveSaleRestTime(int id, bool buy);
    void SaveSaleRestTimeAll();
    void LoadRequestItemData();
    void InitRequestItemData(float minusTime);
    RequestItemData GetRequestItemData(int index) const;
    void SetRequestItemData(int index, int mstId);
    void SetRequestItemData(int index, float time);
    void SaveRequestItemData();
    [[maybe_unused]] void SaveRequestItemDataTransaction() { SaveRequestItemData(); }

    // ---- timers of the record, per frame and for time away (SaveDataTimers.cpp)
    void InitTimeAway(float seconds);                          // all of them, and the lists above
    void MinusEmergencyOrder(float time);
    void MinusEmergencyCare(float time);
    void MinusEventVisitor(float time);
    void InitBabyCare(float minusTime);
    void EmergencyOrderReset();
    void InitializeEventVisitor();
    inline static std::function<int()> DrawVisitor;            // how many dishes bring the next one: the event says it

    // ---- what the hamster wears (SaveDataDress.cpp). An entry is how many there are, negative while worn.
    std::vector<int> headDressList, clothesDressList, faceDressList;
    const std::vector<int>& GetDressList(DressType type) const;
    [[maybe_unused]] void SetDressList(DressType type, const std::vector<int>& list);
    int GetDress(DressType type, int itemNo) const;
    int GetUseDress(DressType type) const;                 // 0: nothing is worn
    bool CheckDressUse(DressType type) const { return GetUseDress(type) > 0; }
    int GetDressUseNum() const;
    bool CheckDressHaveOnce(DressType type) const;
    void GetDressItem(DressType type, int itemNo);         // one more
    void SetDress(DressType type, int itemNo, UseFlag useFlag);
    void SaveDressDatabase(DressType type, int itemNo, int itemNum, UseFlag useFlag);
    void SaveDressList(DressType type);                    // into the record
    void LoadDressList(DressType type);
    [[maybe_unused]] void RestoreDressList(DressType type, const std::string& dressData);
    [[maybe_unused]] void SaveServerDressList(std::vector<std::string>* params = nullptr);    // onto a form's keys and values, or sent alone

    // ---- locks, floors, levels, counters (SaveDataRules.cpp)
    static constexpr int chanceMax = 5;
    static constexpr float addChanceTime = 1800;
    static constexpr int babyCatCapacityMax = 30, catCapacityBuyMax = 3;
    static constexpr int playLockStageStart = 35, playLockStageSecond = 60, playLockStageSpan = 15;
    static constexpr float playLockStageUnlockStar = 2.4f, playLockTime = 86400, InitLockTime = -1;
    static constexpr int FriendStrokeGetNumMax = 3, FacebookInviteNumMax = 3, PlusContinueMax = 5;
    static constexpr int DefaultStaminaTime = 180, MaxDust = 5, FurnitureColorNum = 16, EmergencyOKIndex = 3, NoSumMax = 5;
    StageStarsData stageStarsData;
    bool playLockFlag = false, playUnlockFlag = false;         // the lock is shown; it was lifted
    float GetPlayLockStageUnlockStar() const { return playLockStageUnlockStar; }
    float GetPlayLockTime() const { return playLockTime; }
    int CheckPlayLockStageMinNum() const;
    int CheckPlayLockStageMaxNum() const;
    int CalcPlayLockStageStarNum() const;
    int CalcNeedPlayLockStageStarNum() const;
    [[maybe_unused]] int GetExtension(bool visitMode) const;
    std::string GetExtensionFloor(bool visitMode) const;
    std::vector<int> GetExtensionFloorList(bool visitMode) const;
    int GetExtensionFloorCount(bool visitMode) const;
    void AddExtensionFloor(int floorId);
    [[nodiscard]] bool AddHarvestCount();                      // true: now is the time to ask for a review
    bool GetHarvestNotification(HarvestNotificationType type) const;
    void SetHarvestNotification(HarvestNotificationType type, bool active);
    int GetPlusContinue(bool oldStage) const;
    void SetPlusContinue(bool oldStage, int num);
    int TrainingLevel() const;                                 // from 1
    int TrainingStamina() const;
    static int StaminaTime();
    bool StaminaMax() const;

    // The star level …
    std::optional<Mst_Level> currentLevel, nextLevel;
    bool levelMax = false;
    void SetLevelFromStar(bool save);
    void LoadLevel();
    // … and the home level.
    Level GetLevel() const;
    int GetCurrentLevelNum() const;
    [[maybe_unused]] int GetNextExp() const;
    [[maybe_unused]] bool GetExpMax(int& expMax) const;
    int GetNextExtensionLevel(int currentExtension) const;
    [[maybe_unused]] const Mst_User_Level* GetMstUserLevelFromId(int id) const;

    std::vector<int> collectionNumList;                        // the older collections
    void SaveCollectionNumList();
    void LoadCollectionNumList();
    int GetHaveCollection() const;
    [[maybe_unused]] const Mst_Stage_Coin* GetStageCoin(int stageNo) const;
    [[maybe_unused]] static int GetStageCoinNum(const Mst_Stage_Coin* row, int stars);

    // ---- set in the scene
    Link<ORMAccess> oRMAccess;
    Link<ORMAccessMst> oRMAccessMst;
    Link<ORMAccessSrv> oRMAccessSrv;

    FIELDS(SaveData, data, oRMAccess, oRMAccessMst, oRMAccessSrv)
    CALLS(SaveData, Save, SaveOtherData)

    std::string Fault() const override;
    void OnWake() override;
    void OnStep() override;
    void OnPause() override { Save(); }

private:
    void LoadCat();
    void Load();
    void LoadRecord();
    void LoadMasters();
    void LoadPlayer();             // what is made of the player's rows and record
    void LoadStars();
    template <class Store> void Guarded(Store store);
    void SaveRecord();
    void SaveTimers();
    int PlaceOfItem(const Mst_Item* item) const;
    void SetEntry(ItemCategory category, int place, bool add, int num, bool save);
    void SetEntry(int itemId, bool add, int num, bool save);
    template <class Fits> bool AnyBuildingItem(Category category, int type, Fits fits) const;
    template <class Fits> float LongestRestTime(Category category, Fits fits) const;
    void UpdateBuildingItem();
    void UpdateStrokeCoolTimeCat();
    void UpdateSkillCoolTimeCat();
    void MinusSkillCoolTime(std::size_t place, float minusTime, bool zeroFlag);
    void UpdateSaleRestTime();
    template <class Value> void SetRequest(int index, Value RequestItemData::* field, Value value);
    void UpdateRequestItemData();

    bool cannotRead = false, loaded = false;
    std::vector<const Mst_Building*> careList, makerList, decorationList, interiorList, goodsList;
    std::vector<const Mst_Item*> mstPlantList, mstFoodList;
};
