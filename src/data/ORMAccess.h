// The player's database: the inventory, the stars of the stages, the progress of events and the rows of the player's
// record. Each call is one statement. SaveData holds the link that everybody uses.
//
// Without a database, reads are empty, single rows are none and writes do nothing.
#pragma once

#include "data/RewardCategory.h"
#include "data/UserItems.h"
#include "data/UserRows.h"
#include "util/Singleton.h"

#include <map>
#include <optional>

class ConnectionManager;
struct Tbl_Event;

class ORMAccess : public Velm::SingletonDontDestroy<ORMAccess> {
public:
    using CategoryType = UserItemCategory;
    using UseFlagType = UserItemUse;
    using State05Type = UserItemLastUse;
    // The states of a cat, by column. Its love stands in column 6; what it rests after a skill and what is left of a
    // breeding have columns of their own.
    MEMBER_ENUM(StateType,
                Stroke = 1, Eat, IdentityNo, Scale, CoupleTime, SkillTime, SkillUnlock, FeelingTime,
                SkillRest, CoupleRest, Love = 6)

    // ---- the inventory's records (see UserItems.h)
    template <class Row> std::vector<Row> List(CategoryType category = Row().category) {        // by id
        std::vector<Row> rows;
        for (const Tbl_User_Item& raw : GetDataItemList(category)) {
            rows.push_back(FromUserItem<Row>(raw));
        }
        return rows;
    }
    template <class Row> std::optional<Row> Find(int id, int copy = 0, CategoryType category = Row().category) {
        auto raw = FindCopy(category, id, KeyColumn<Row>(), copy);
        return raw ? std::optional(FromUserItem<Row>(*raw)) : std::nullopt;
    }
    template <class Row> void Insert(const Row& row) { InsertNewOrder({ToUserItem(row)}); }
    // One value of a copy, in the record and where it is stored.
    template <class Row, class Value> void Set(Row& row, Value Row::* member, const std::type_identity_t<Value>& value) {
        row.*member = value;
        if constexpr (std::is_same_v<Value, std::string>) {
            SetName(ToUserItem(row), KeyColumn<Row>());
        } else {
            SetColumn(ToUserItem(row), KeyColumn<Row>(), StoredColumn(member));
        }
    }

    // ---- reading the raw rows, by item id
    std::vector<Tbl_User_Item> GetDataItemList(CategoryType category);
    std::vector<Tbl_User_Item> GetDataItemList(CategoryType category, UseFlagType useFlag);
    std::vector<Tbl_User_Item> GetDataItemList(CategoryType category, UseFlagType useFlag, int itemId);
    std::vector<Tbl_User_Item> GetDataItemList(CategoryType category, int itemId);      // every copy of one item
    std::optional<Tbl_User_Item> GetDataItemOne(CategoryType category, int itemId, int identityNo);
    std::optional<Tbl_User_Item> GetDataItemOne(CategoryType category, int itemId);
    std::optional<Tbl_User_Item> GetDataItemOne(CategoryType category, UseFlagType useFlag);
    [[maybe_unused]] int GetDataItemOneId(CategoryType category, UseFlagType useFlag);    // -1: none
    [[maybe_unused]] int GetDataItemRandomOneId(CategoryType category, UseFlagType useFlag);    // -1: none
    [[maybe_unused]] std::vector<Tbl_User_Item> GetEquipAccesoryList();
    std::vector<Tbl_User_Item> GetInteriorDataList(int floorId);                        // on show; floor 0 is the wall

    // ---- new rows
    int InsertDataItem(CategoryType category, int itemId, int state01, int state02, int identityNo, int state04,
                       int state05, int state06, int state07, int state08, int state09, int state10,
                       UseFlagType useFlag);                                            // itemId; -1: no database
    void InsertNewOrder(const std::vector<Tbl_User_Item>& rows);
    void UpdateOrInsertDataItem(CategoryType category, int itemId, int identityNo, UseFlagType useFlag);

    // ---- changing the rows of one copy
    void UpdateDataItem(CategoryType category, int itemId, int identityNo, UseFlagType useFlag);
    void UpdateDataItem(CategoryType category, int itemId, int identityNo, UseFlagType useFlag, State05Type state05);
    void UpdateDataItem(CategoryType category, int itemId, int identityNo, UseFlagType useFlag, int x, int y, int state05);
    void UpdateDataItem(CategoryType category, int itemId, int identityNo, UseFlagType useFlag, int x, int y, int reverse,
                        int maxTime, int restTime, int state09, int state10);
    void UpdateUserItem(const Tbl_User_Item& row);                                      // all but the name
    void UpdateName(CategoryType category, int itemId, int identityNo, const std::string& name);
    void UpdateDataState(CategoryType category, int itemId, int identityNo, int stateNo, int value);
    void UpdateDataState(CategoryType category, int itemId, int identityNo, int state04, int stateNo, int value);
    [[maybe_unused]] int AddDataState(CategoryType category, int itemId, int identityNo, int stateNo, int value);    // the sum, or -1
    [[maybe_unused]] void UpdateDataState10(CategoryType category, int itemId, int identityNo, int value);
    void UpdatePosition(CategoryType category, int itemId, int identityNo, Vec2 place, State05Type state05, int floorId);
    [[maybe_unused]] void UpdatePositionAndRestTime(CategoryType category, int itemId, int identityNo, Vec2 place, int restTime);
    void UpdateCityRestTime(CategoryType category, int itemId, int identityNo, int state06, int restTime);
    void UpdateCityRestTimeAndFoodNo(CategoryType category, int itemId, int identityNo, int state06, int restTime,
                                     int createNo);
    [[maybe_unused]] void UpdateCityReverce(CategoryType category, int itemId, int identityNo, bool reverse);
    void UpdateRestTime(CategoryType category, int itemId, int identityNo, int coupleRest, UseFlagType useFlag);
    void UpdateSkillRestTime(CategoryType category, int itemId, int identityNo, int skillRest);
    void UnlockSkill(CategoryType category, int itemId, int identityNo);

    // ---- changing several rows at once
    void UpdateDataUseFlag(CategoryType category, int itemId, int useFlag);             // every copy
    void UpdateIdentityNo(CategoryType category, int itemId, int identityNo);           // every copy gets the same
    void UpdateDataItem(CategoryType category, int itemId, UseFlagType useFlag, int state01);     // every copy
    void UpdateDataItemOrder(const Tbl_User_Item& row);                                 // every copy
    [[maybe_unused]] void UpdateOrderData(const Tbl_User_Item& row);                    // the copies with its state01
    [[maybe_unused]] void UpdateWallData(int itemId, UseFlagType useFlag);
    void UpdateInteriorData(int itemId, int identityNo, int floorId, UseFlagType useFlag, int floorIndex);
    void DeleteUserItem();                                                              // the whole inventory
    void DeleteUserItem(CategoryType category);

    // Building to Goods of the shop; Max for everything else.
    static CategoryType ConvertToCategoryType(RewardCategory category);

    // ---- stars of stages
    std::vector<Tbl_Stage> GetStageList(int gameMode);                                  // as they were stored
    [[maybe_unused]] Tbl_Stage GetStage(int gameMode, int stageId);                     // an empty row when there is none
    [[maybe_unused]] Tbl_Stage GetNewestStage(int gameMode);
    void UpdateStage(int gameMode, int stageId, int stars);
    void DeleteStage();
    void DeleteStageType(int gameMode);
    bool UpdateStageCreate(int stageId, int stars);                                     // true: its first result
    std::optional<Tbl_Stage> LoadStageCreate(int stageId);

    // ---- scores, and the events that use their rows
    std::vector<Tbl_Score> GetDataScore();
    void UpdateDataScore(int score);
    std::vector<Tbl_Event> GetEventData();
    std::optional<Tbl_Event> GetEventData(int eventId);
    void UpdateEventData(const Tbl_Event& row);
    void InsertEventData(int eventId);
    void InsertEventData(const Tbl_Event& row);
    void DeleteScore();

    // ---- the player's record, a row for each key
    std::vector<Tbl_Data_Int> GetDataInt();
    Tbl_Data_Int GetDataInt(int id);                                                    // an empty row when there is none
    [[maybe_unused]] void UpdateDataInt2(int id, int data);
    [[maybe_unused]] void InsertDataInt2(int id, int data);
    std::vector<Tbl_Data_Str> GetDataStr();
    Tbl_Data_Str GetDataStr(int id);
    [[maybe_unused]] void UpdateDataStr2(int id, const std::string& data);
    [[maybe_unused]] void InsertDataStr2(int id, const std::string& data);
    // Write a key only when it differs from what is stored. An empty text can be stored as NULL.
    void StoreInt(int id, int data);
    void StoreStr(int id, const std::string& data, bool noneWhenEmpty);
    void ForgetStored() { storedKnown = false; }           // after some of it was undone

    bool Commit();                                         // at once, in place of at the frame's end; false: not stored
    // From here on as if there were no database: what can't be read must not be written over.
    void Disconnect();

    Link<ConnectionManager> dbManager;
    FIELDS(ORMAccess, dbManager)

    bool OnCreate() override;

private:
    template <class Row, class... Values> std::vector<Row> Rows(std::string_view sql, const Values&... values);
    template <class Row, class... Values> std::optional<Row> FirstRow(std::string_view sql, const Values&... values);
    template <class... Values> void Change(std::string_view sql, const Values&... values);
    using Column = int Tbl_User_Item::*;
    std::optional<Tbl_User_Item> FindCopy(CategoryType category, int itemId, Column key, int copy);      // key none: the first
    void SetColumn(const Tbl_User_Item& row, Column key, Column column);
    void SetName(const Tbl_User_Item& row, Column key);
    // "Update Tbl_User_Item set …" of one copy.
    template <class... Values>
    void Set(std::string_view what, CategoryType category, int itemId, int identityNo, const Values&... values);

    std::optional<Tbl_Stage> LoadStage(int gameMode, int stageId);
    void ReadStored();
    // What the key rows hold; none where doubled rows differ.
    std::map<int, std::optional<int>> storedInts;
    std::map<int, std::optional<std::string>> storedStrs;
    bool storedKnown = false;
};
