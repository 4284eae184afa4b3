/*
 * Answers lookups in the master tables from a local copy of the shipped file. On waking, the copy
 * is renewed if the noted version or fingerprint no longer fits; the getters then read from it.
 * Their statements run through Rows, which turns a missing database or a failed query into an
 * empty list, and FirstRow builds on it to give one row or none. Two macros write the getters that
 * differ only in row type and table.
 */
#include "data/ORMAccessMst.h"

#include "data/ConnectionManager.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"

#include <algorithm>
#include <cstdlib>

COMPONENT(ORMAccessMst, wakeOrder = -40)

namespace {
// Raising this makes players' copies be renewed at the next start, even if the shipped bytes are
// the same.
constexpr int kVersion = 72;                     // of the tables' form
constexpr const char* kVersionKey = "DBVer";
constexpr const char* kContentKey = "DBVerContent";

// Tells one content of the shipped file from another.
std::string Fingerprint(std::string_view bytes) {
    // This is 64-bit FNV-1a: each byte is mixed in by xor, then the sum is multiplied and wraps
    // around, which unsigned arithmetic allows. The result may print as a negative number; that
    // does no harm, as it is only compared for equality.
    std::uint64_t sum = 14695981039346656037u;
    // The bytes must be unsigned: a signed 0xFF would be widened to -1 and flip all the bits of
    // the sum instead of the low eight.
    for (unsigned char byte : bytes) {
        sum = (sum ^ byte) * 1099511628211u;
    }
    return NumberText(std::int64_t(sum));
}
}

bool ORMAccessMst::OnCreate() {
    if (SingletonDontDestroy::OnCreate()) {
        return true;
    }
    if (dbManager) {
        BringNewerFile();
    }
    return false;
}

// The game reads its master data from a copy in the player's folder. The copy follows the shipped file; what it is a copy
// of is noted only once it is whole.
void ORMAccessMst::BringNewerFile() {
    auto shipped = Files::Read(Files::contentFolder() + "/" + database);
    std::string content = shipped ? Fingerprint(*shipped) : "";
    int version = Preferences::GetInt(kVersionKey, 1);
    // Either reason is enough: a noted 71 is below 72 even with equal bytes, and another
    // fingerprint counts even at 72. Where no version was noted, the default 1 makes the copy
    // count as outdated.
    bool newer = version < kVersion || Preferences::GetText(kContentKey) != content;
    // Bring is called at each start, but the notes are written only after a renewal that
    // succeeded, so a failed one is tried again next time.
    if (dbManager->Bring(database, newer) && newer) {
        // A higher number that is already noted stays: 75 is not lowered to 72.
        Preferences::SetInt(kVersionKey, std::max(kVersion, version));
        Preferences::SetText(kContentKey, content);
        Preferences::Save();
    }
}

// Callers can't tell a failed read from an empty table; only the log shows the difference.
// Exceptions other than DatabaseError pass through.
template <class Row, class... Values>
std::vector<Row> ORMAccessMst::Rows(std::string_view sql, const Values&... values) {
    try {
        return dbManager ? dbManager->database().Query<Row>(sql, values...) : std::vector<Row>();
    } catch (const DatabaseError& error) {       // a table that is missing must not keep the player's state from loading
        Log::Error(error.what());
        return {};
    }
}
template <class Row, class... Values>
std::optional<Row> ORMAccessMst::FirstRow(std::string_view sql, const Values&... values) {
    auto rows = Rows<Row>(sql, values...);
    return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
}

// ---------------------------------------------------------------------------------------------------------------- cats

Mst_Cat ORMAccessMst::GetMstCat(int id) {
    return FirstRow<Mst_Cat>("SELECT * FROM mst_cat WHERE id = ?", id).value_or(Mst_Cat());
}
std::vector<Mst_Cat> ORMAccessMst::GetMstCatAll() { return Rows<Mst_Cat>("SELECT * FROM mst_cat"); }
// The negative numbers of SpecialStageNo are left out by the comparison with 0.
std::vector<Mst_Cat> ORMAccessMst::GetMstCatStageCondition() {
    return Rows<Mst_Cat>("SELECT * FROM mst_cat WHERE stage_no >= 0");
}
// Where several cats share a stage, this gives whichever row comes first, as the statement sets no
// order; GetMstCatStageConditionAll gives them all.
std::optional<Mst_Cat> ORMAccessMst::GetMstCatStageCondition(int stageNo) {
    return FirstRow<Mst_Cat>("SELECT * FROM mst_cat WHERE stage_no = ?", stageNo);
}
std::vector<Mst_Cat> ORMAccessMst::GetMstCatStageConditionAll(int stageNo) {
    return Rows<Mst_Cat>("SELECT * FROM mst_cat WHERE stage_no = ?", stageNo);
}

// --------------------------------------------------------------------------------------------------------- other tables

#define TABLE(Row, table, All)                                                                                         \
    std::vector<Row> ORMAccessMst::All() { return Rows<Row>("SELECT * FROM " table " ORDER BY id"); }
// Adds a lookup by id to what TABLE writes. The table's name must be a string literal, because it
// is joined to the SQL text by placing literals side by side.
#define TABLE_AND_ROW(Row, table, One, All)                                                                            \
    std::optional<Row> ORMAccessMst::One(int id) { return FirstRow<Row>("SELECT * FROM " table " WHERE id = ?", id); } \
    TABLE(Row, table, All)

TABLE(Mst_User_Level, "mst_user_level", GetMstUserLevelAll)
TABLE(Mst_Building, "mst_building", GetMstBuildingAll)
TABLE(Mst_Item, "mst_item", GetMstItemAll)
TABLE(Mst_Recipe, "mst_recipe", GetMstRecipeAll)
TABLE(Mst_Stage_Item, "mst_stage_item", GetMstStageItemAll)
TABLE(Mst_Stage_Coin, "mst_stage_coin", GetMstStageCoinAll)
TABLE(Mst_Feather_Toy, "mst_feather_toy", GetMstFeatherToyAll)
TABLE_AND_ROW(Mst_Level, "mst_level", GetMstLevel, GetMstLevelAll)
TABLE_AND_ROW(Mst_Skill, "mst_skill", GetMstSkill, GetMstSkillAll)
TABLE_AND_ROW(Mst_Mix, "mst_mix", GetMstMix, GetMstMixAll)
TABLE_AND_ROW(Mst_Training, "mst_training", GetMstTraining, GetMstTrainingAll)
TABLE_AND_ROW(Mst_Collection, "mst_collection", GetMstCollection, GetMstCollectionAll)

// ---------------------------------------------------------------------------------------------------------- the race

std::optional<Mst_Race_Rival> ORMAccessMst::GetRaceMst_Rival(int id) {
    return FirstRow<Mst_Race_Rival>("SELECT * FROM mst_race_rival WHERE id = ?", id);
}
std::vector<Mst_Race_Rival> ORMAccessMst::GetRaceMst_RivalList(int difficult) {
    // The database shuffles the fitting rows and keeps three, so a rival can't appear twice unless
    // its row does. With two fitting rows the result is empty, not a shorter list.
    auto rivals = Rows<Mst_Race_Rival>("SELECT * FROM mst_race_rival WHERE difficult = ? ORDER BY RANDOM() LIMIT 3",
                                       difficult);
    return rivals.size() < 3 ? std::vector<Mst_Race_Rival>() : rivals;
}
std::optional<Mst_Accessory> ORMAccessMst::GetRaceMst_Paramater(int type, int id, int level) {
    return FirstRow<Mst_Accessory>("SELECT * FROM mst_accessory WHERE type = ? AND id = ? AND level = ?", type, id,
                                   level);
}
Mst_Accessory ORMAccessMst::GetRaceMst_ParamaterAll(int head_id, int head_level, int face_id, int face_level,
                                                    int body_id, int body_level) {
    struct Worn { int type, id, level; };
    Mst_Accessory sum;
    // Each part is looked up under its own type number: 15 for the head, 17 for the face, 16 for
    // the body. The pairing matters, the order doesn't.
    for (auto [type, id, level] :
         {Worn{15, head_id, head_level}, {17, face_id, face_level}, {16, body_id, body_level}}) {
        // A level of -12 becomes 12 and then 10, while -3 becomes 3. A part without a matching row
        // adds nothing to the sum.
        if (auto row = GetRaceMst_Paramater(type, id, std::min(std::abs(level), 10))) {
            sum.speed += row->speed;
            sum.stamina += row->stamina;
            sum.guts += row->guts;
            sum.gluttonous += row->gluttonous;
        }
    }
    return sum;
}

// The accepted numbers are 0 to 4, building to goods; 5 is max itself and gives none, as does
// anything negative.
ORMAccessMst::BuildingCategory ORMAccessMst::ConvertBuildingCategory(int category) {
    return category >= 0 && category < int(BuildingCategory::max) ? BuildingCategory(category) : BuildingCategory::none;
}
