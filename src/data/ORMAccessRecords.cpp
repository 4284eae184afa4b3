// The small tables of the player's database: stars, events and the rows of the player's record.
#include "data/Global.h"
#include "data/ORMAccessStatements.h"
#include "data/SaveData.h"
#include "data/Tbl_Event.h"
#include "engine/Clock.h"

namespace {
// These rows share Tbl_Stage with the other modes, so DeleteStage removes them too, while
// DeleteStageType can remove one mode alone.
constexpr int kPlayerMade = 100;          // Game_Mode of stages that players made

// Mind the order of the values: the updates take the data first and then the id, the inserts the
// id first.
constexpr const char* kUpdateInt = "UPDATE Tbl_Data_Int SET Data = ? WHERE Id = ?";
constexpr const char* kInsertInt = "INSERT INTO Tbl_Data_Int VALUES (?, ?)";
constexpr const char* kUpdateStr = "UPDATE Tbl_Data_Str SET Data = ? WHERE Id = ?";
constexpr const char* kInsertStr = "INSERT INTO Tbl_Data_Str VALUES (?, ?)";
}

std::vector<Tbl_Stage> ORMAccess::GetStageList(int gameMode) {
    return Rows<Tbl_Stage>("SELECT * FROM Tbl_Stage WHERE Game_Mode = ?", gameMode);
}
Tbl_Stage ORMAccess::GetStage(int gameMode, int stageId) {
    return FirstRow<Tbl_Stage>("SELECT * FROM Tbl_Stage WHERE Game_Mode = ? AND Stage_Id = ?", gameMode, stageId)
        .value_or(Tbl_Stage());
}
// The newest stage is the one with the highest id, not the row written last.
Tbl_Stage ORMAccess::GetNewestStage(int gameMode) {
    return FirstRow<Tbl_Stage>("SELECT * FROM Tbl_Stage WHERE Game_Mode = ? ORDER BY Stage_Id DESC LIMIT 1", gameMode)
        .value_or(Tbl_Stage());
}
// Looks for the row first to choose between update and insert. The stars are stored as given, even
// when they are fewer than before.
void ORMAccess::UpdateStage(int gameMode, int stageId, int stars) {
    if (LoadStage(gameMode, stageId)) {
        Change("UPDATE Tbl_Stage SET Stage_Data = ? WHERE Game_Mode = ? AND Stage_Id = ?", stars, gameMode, stageId);
    } else {
        Change("INSERT INTO Tbl_Stage VALUES (?, ?, ?)", gameMode, stageId, stars);
    }
}
void ORMAccess::DeleteStage() { Change("DELETE FROM Tbl_Stage"); }
void ORMAccess::DeleteStageType(int gameMode) { Change("DELETE FROM Tbl_Stage WHERE Game_Mode = ?", gameMode); }
bool ORMAccess::UpdateStageCreate(int stageId, int stars) {
    // This must be asked before UpdateStage, which creates the row. The test of dbManager keeps
    // the answer false without a database, where the lookup finds nothing either.
    bool first = dbManager && !LoadStageCreate(stageId);
    UpdateStage(kPlayerMade, stageId, stars);
    return first;
}
std::optional<Tbl_Stage> ORMAccess::LoadStageCreate(int stageId) { return LoadStage(kPlayerMade, stageId); }
std::optional<Tbl_Stage> ORMAccess::LoadStage(int gameMode, int stageId) {
    return FirstRow<Tbl_Stage>("SELECT * FROM Tbl_Stage WHERE Game_Mode = ? AND Stage_Id = ?", gameMode, stageId);
}

// -------------------------------------------------------------------------------------------------- scores and events

std::vector<Tbl_Score> ORMAccess::GetDataScore() {
    return Rows<Tbl_Score>("SELECT * FROM Tbl_Score ORDER BY Score DESC");
}
// Adds a row with each call and never changes an earlier one. The values go in by position, so
// their order must match the table's columns.
void ORMAccess::UpdateDataScore(int score) {
    Change("INSERT INTO Tbl_Score VALUES (?, ?, ?, ?)", score,
           SaveData::instance ? SaveData::instance->data.userName : "", Global::country,
           Clock::Now().Text("yyyy-MM-dd HH:mm:ss"));
}
// Events live in the score table: Score holds the event's id, Name its count and CountryCode its
// info. DeleteScore therefore clears events along with scores.
std::vector<Tbl_Event> ORMAccess::GetEventData() { return Rows<Tbl_Event>("SELECT * FROM Tbl_Score"); }
std::optional<Tbl_Event> ORMAccess::GetEventData(int eventId) {
    return FirstRow<Tbl_Event>("SELECT * FROM Tbl_Score WHERE Score = ?", eventId);
}
void ORMAccess::UpdateEventData(const Tbl_Event& row) {
    Change("UPDATE Tbl_Score SET Name = ?, CountryCode = ? WHERE Score = ?", row.Name, row.CountryCode, row.Score);
}
void ORMAccess::InsertEventData(int eventId) { Change("INSERT INTO Tbl_Score (Score) VALUES (?)", eventId); }
void ORMAccess::InsertEventData(const Tbl_Event& row) {
    Change("INSERT INTO Tbl_Score (Score, Name, CountryCode) VALUES (?, ?, ?)", row.eventId(), row.count(),
           row.getInfo());
}
void ORMAccess::DeleteScore() { Change("DELETE FROM Tbl_Score"); }

// ---------------------------------------------------------------------------------------------- the player's record

std::vector<Tbl_Data_Int> ORMAccess::GetDataInt() {
    return Rows<Tbl_Data_Int>("SELECT * FROM Tbl_Data_Int ORDER BY Id");
}
std::vector<Tbl_Data_Str> ORMAccess::GetDataStr() {
    return Rows<Tbl_Data_Str>("SELECT * FROM Tbl_Data_Str ORDER BY Id");
}
Tbl_Data_Int ORMAccess::GetDataInt(int id) {
    return FirstRow<Tbl_Data_Int>("SELECT * FROM Tbl_Data_Int WHERE Id = ?", id).value_or(Tbl_Data_Int());
}
Tbl_Data_Str ORMAccess::GetDataStr(int id) {
    return FirstRow<Tbl_Data_Str>("SELECT * FROM Tbl_Data_Str WHERE Id = ?", id).value_or(Tbl_Data_Str());
}

// This and the three functions below write past the remembered values, so they drop them first;
// the next StoreInt or StoreStr then reads the tables again.
void ORMAccess::UpdateDataInt2(int id, int data) {
    ForgetStored();
    Change(kUpdateInt, data, id);
}
void ORMAccess::InsertDataInt2(int id, int data) {
    ForgetStored();
    Change(kInsertInt, id, data);
}
void ORMAccess::UpdateDataStr2(int id, const std::string& data) {
    ForgetStored();
    Change(kUpdateStr, data, id);
}
void ORMAccess::InsertDataStr2(int id, const std::string& data) {
    ForgetStored();
    Change(kInsertStr, id, data);
}

// Fills both maps once, so that a series of Store calls needs no query for each key. They hold
// until ForgetStored.
void ORMAccess::ReadStored() {
    if (storedKnown) {
        return;
    }
    auto note = [](auto& stored, const auto& rows) {
        stored.clear();
        for (const auto& row : rows) {
            auto [place, isNew] = stored.try_emplace(row.Id, row.Data);
            // Doubled rows with equal data count as one. Rows 3 and 5 under the same id leave
            // none, and a third row can't bring a value back.
            if (!isNew && place->second != row.Data) {
                place->second.reset();
            }
        }
    };
    note(storedInts, GetDataInt());
    note(storedStrs, GetDataStr());
    // Set last, so that a read that throws leaves the maps marked as unknown.
    storedKnown = true;
}

void ORMAccess::StoreInt(int id, int data) {
    if (!dbManager) {
        return;
    }
    ReadStored();
    // An absent key gets an entry without a value here, and isNew remembers that it needs an
    // insert.
    auto [stored, isNew] = storedInts.try_emplace(id);
    if (isNew) {
        Change(kInsertInt, id, data);
    } else if (stored->second != data) {
        // An entry of none differs from any number, so doubled rows are always written. With 3 and
        // 5 stored under one id, storing 5 sets both to 5, since the update matches by id alone.
        Change(kUpdateInt, data, id);
    }
    stored->second = data;
}

void ORMAccess::StoreStr(int id, const std::string& data, bool noneWhenEmpty) {
    if (!dbManager) {
        return;
    }
    ReadStored();
    auto [stored, isNew] = storedStrs.try_emplace(id);
    if (!isNew && stored->second == data) {
        return;
    }
    // Only the database gets the NULL.
    auto value = noneWhenEmpty && data.empty() ? SqlValue(nullptr) : SqlValue(data);
    if (isNew) {
        Change(kInsertStr, id, value);
    } else {
        Change(kUpdateStr, value, id);
    }
    // The map keeps the text itself, so storing an empty text again compares equal and returns
    // early.
    stored->second = data;
}
