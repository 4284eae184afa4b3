// Saving the player's state, which happens after almost every tap. The files lie in memory, so no disk is measured.
#include "Compare.h"
#include "data/SaveData.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/World.h"

#include <sqlite3.h>

namespace {
constexpr int kBuildings = 60;
int turn = 0;
int Flag() { return turn / 2 % 2; }             // every second turn is the other side's

// Everything that a save stores becomes different.
void ChangeAll() {
    SaveData& save = *SaveData::instance;
    Game::Step();
    turn++;
    for (const RecordField& field : RecordFields()) {
        if (field.isText()) {
            field.StoredText(save.data, std::to_string(turn));
        } else {
            field.Number(save.data, Flag());
        }
    }
    for (auto& item : save.buildingItemList) {
        item->restTime = float(turn + 1);
    }
}
void Save() {
    SaveData::instance->Save();
    World::RunEndOfFrame();
}

struct Statement {
    sqlite3_stmt* handle = nullptr;
    Statement(sqlite3* database, const char* sql) { sqlite3_prepare_v2(database, sql, -1, &handle, nullptr); }
    ~Statement() { sqlite3_finalize(handle); }
    void Run() {
        sqlite3_step(handle);
        sqlite3_reset(handle);
    }
};

Measured saves([] {
    Files::playerFolder("/dev/shm/save-bench");
    World::LoadScene("Start");
    Game::Step();
    for (int copy = 1; copy <= kBuildings; copy++) {
        SaveData::instance->oRMAccess->InsertDataItem(ORMAccess::CategoryType::Building, 1, 0, 0, copy, 0, 1, 0, 0, 0,
                                                      0, 0, ORMAccess::UseFlagType::Cage1);
    }
    SaveData::instance->LoadBuildingItem();
    Save();

    sqlite3* database = nullptr;
    sqlite3_open((Files::databaseFolder() + "/user.db").c_str(), &database);
    sqlite3_exec(database, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL", nullptr, nullptr, nullptr);
    {
        Statement begin(database, "BEGIN"), commit(database, "COMMIT");
        Statement number(database, "UPDATE Tbl_Data_Int SET Data = ? WHERE Id = ?");
        Statement text(database, "UPDATE Tbl_Data_Str SET Data = ? WHERE Id = ?");
        Statement building(database, "UPDATE Tbl_User_Item SET state06 = ?, state07 = ?, state09 = ? "
                                     "WHERE item_id = ? AND category_id = ? AND state03 = ?");
        auto statements = [&] {
            std::string value = std::to_string(turn);
            begin.Run();
            for (const RecordField& field : RecordFields()) {
                Statement& update = field.isText() ? text : number;
                if (field.isText()) {
                    sqlite3_bind_text(update.handle, 1, value.data(), int(value.size()), SQLITE_STATIC);
                } else {
                    sqlite3_bind_int(update.handle, 1, Flag());
                }
                sqlite3_bind_int(update.handle, 2, field.key);
                update.Run();
            }
            for (const auto& item : SaveData::instance->buildingItemList) {
                int place = 0;
                for (int bound : {item->catIdentityNo, turn, item->createNo, item->itemNo, int(item->categoryType),
                                  item->identityNo}) {
                    sqlite3_bind_int(building.handle, ++place, bound);
                }
                building.Run();
            }
            commit.Run();
        };
        Compare("a save with every value changed, against its bare statements", Save, statements, 1.3, ChangeAll);
        Compare("a save after one tap, against the same", [] {
            SaveData::instance->data.coinNum++;
            Save();
        }, statements, 0, [] { Game::Step(); });
    }
    sqlite3_close(database);
    World::Clear();
    Files::DeleteFolder("/dev/shm/save-bench");
});
}
