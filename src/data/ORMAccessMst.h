// The master data that the game ships: cats, levels, buildings, items, recipes … Read only. SaveData caches most tables
// at start; ask it first.
#pragma once

#include "data/MasterRows.h"
#include "data/Mst_Building.h"
#include "data/Mst_Cat.h"
#include "data/Mst_Recipe.h"
#include "util/Singleton.h"

#include <optional>

class ConnectionManager;

class ORMAccessMst : public Velm::SingletonDontDestroy<ORMAccessMst> {
public:
    // Mst_Cat::stage_no of cats that no stage gives.
    MEMBER_ENUM(SpecialStageNo,
                EventOnly = -1, Purchase = -2, Mix = -3, StageStart = -4, StageContinue = -5, Badge = -6, Love = -7,
                Diamond = -8, Invite = -9, Gacha = -10, Collection = -11)
    MEMBER_ENUM(ConditionType, Stage = 1)
    MEMBER_ENUM(ItemType, Diamond = 1, Coin)
    MEMBER_ENUM(SkillType, Random = 1, Choose, Score)
    MEMBER_ENUM(SkillBlock, One = 1, Plus, LineY, LineX, Bomb)
    MEMBER_ENUM(BuildingCategory, none = -1, building, maker, decoration, interior, goods, max)
    MEMBER_ENUM(BuildingCreateCategory, coin, item, none, vegetables, none2, none3, none4, none5)
    // Also the town's lists of counts; see SaveData::GetItemCityList.
    MEMBER_ENUM(MstItemCategory, plant = 1, food, recipe, collection, collectionRank, featherToy, cityMission, None)

    Mst_Cat GetMstCat(int id);                                          // an empty one when there is none
    std::vector<Mst_Cat> GetMstCatAll();
    std::vector<Mst_Cat> GetMstCatStageCondition();                     // the cats that stages give
    std::optional<Mst_Cat> GetMstCatStageCondition(int stageNo);
    std::vector<Mst_Cat> GetMstCatStageConditionAll(int stageNo);

    // By id. Whole tables are in the order of the ids.
    std::optional<Mst_Level> GetMstLevel(int id);
    std::vector<Mst_Level> GetMstLevelAll();
    std::vector<Mst_User_Level> GetMstUserLevelAll();
    std::vector<Mst_Building> GetMstBuildingAll();
    std::vector<Mst_Item> GetMstItemAll();
    std::vector<Mst_Recipe> GetMstRecipeAll();
    std::vector<Mst_Stage_Item> GetMstStageItemAll();
    std::vector<Mst_Feather_Toy> GetMstFeatherToyAll();
    std::optional<Mst_Skill> GetMstSkill(int id);
    std::vector<Mst_Skill> GetMstSkillAll();
    std::optional<Mst_Mix> GetMstMix(int id);
    std::vector<Mst_Mix> GetMstMixAll();
    std::optional<Mst_Training> GetMstTraining(int id);
    std::vector<Mst_Training> GetMstTrainingAll();
    std::optional<Mst_Collection> GetMstCollection(int id);
    std::vector<Mst_Collection> GetMstCollectionAll();
    std::vector<Mst_Stage_Coin> GetMstStageCoinAll();

    [[maybe_unused]] std::optional<Mst_Race_Rival> GetRaceMst_Rival(int id);
    std::vector<Mst_Race_Rival> GetRaceMst_RivalList(int difficult);    // three by chance; none when there are fewer
    std::optional<Mst_Accessory> GetRaceMst_Paramater(int type, int id, int level);
    // The sum of what the hamster wears. A level is how many of it the player has, below 0 while worn; above 10 counts as 10.
    Mst_Accessory GetRaceMst_ParamaterAll(int head_id, int head_level, int face_id, int face_level, int body_id,
                                          int body_level);

    static BuildingCategory ConvertBuildingCategory(int category);      // none for what is no category

    std::string database;           // the shipped file, in the game's content
    Link<ConnectionManager> dbManager;
    FIELDS(ORMAccessMst, database, dbManager)

    bool OnCreate() override;

private:
    void BringNewerFile();
    template <class Row, class... Values> std::vector<Row> Rows(std::string_view sql, const Values&... values);
    template <class Row, class... Values> std::optional<Row> FirstRow(std::string_view sql, const Values&... values);
};
