/*
 * Stores the rows that the server delivers, in one table for each category, and the version number
 * of each category in mst_version. GetMstName turns a category into its table for reading,
 * deleting and replacing. Rows and versions are written by separate calls, so neither follows the
 * other by itself. Without a database, reads are empty and writes do nothing.
 */
#include "data/ORMAccessSrv.h"

#include "data/ConnectionManager.h"
#include "net/Post.h"

COMPONENT(ORMAccessSrv, wakeOrder = -40)

// The delivered rows outlive updates of the game; a damaged file starts empty and is delivered again.
bool ORMAccessSrv::OnCreate() {
    if (SingletonDontDestroy::OnCreate()) {
        return true;
    }
    if (dbManager) {
        dbManager->Bring(database);
    }
    return false;
}

std::string ORMAccessSrv::GetMstName(Category category) {
    // The order must follow Category, which starts at 1: Recipe is 5 and takes entry 4.
    static constexpr const char* kTables[] = {"mst_asset", "mst_localize", "mst_building", "mst_item", "mst_recipe",
                                              "mst_cat", "mst_cat_effect", "mst_baby_care", "mst_puzzle_stage",
                                              "mst_stage_item"};
    // Names are joined into the SQL text, as a table can't be a bound value, so a category outside
    // the list throws before it indexes the array.
    if (category < Category::Asset || category >= Category::Max) {
        throw std::out_of_range("the server delivers no category " + ToText(category));
    }
    return kTables[int(category) - 1];
}

std::vector<Mst_Version> ORMAccessSrv::GetMstVersion() {
    return dbManager ? dbManager->database().Query<Mst_Version>("SELECT * FROM mst_version")
                     : std::vector<Mst_Version>();
}
void ORMAccessSrv::ReplaceVersion(int id, int version) {
    if (dbManager) {
        dbManager->Execute("REPLACE INTO mst_version (id, version) VALUES (?, ?)", id, version);
    }
}

std::vector<Mst_Srv> ORMAccessSrv::GetMstSrv(Category category) {
    // A row with need_ver 30 stays hidden from version 29 and appears from 30 on, without a new
    // delivery.
    return dbManager
               ? dbManager->database().Query<Mst_Srv>("SELECT * FROM " + GetMstName(category) + " WHERE need_ver <= ?",
                                                      Velmora::Scenic::WWW::Json::Post::AppVerCode)
               : std::vector<Mst_Srv>();
}
void ORMAccessSrv::DeleteMstSrv(Category category) {
    if (dbManager) {
        dbManager->Execute("DELETE FROM " + GetMstName(category));
    }
}
void ORMAccessSrv::ReplaceMstSrv(Category category, const Mst_Srv& row) {
    if (dbManager) {
        dbManager->Execute("REPLACE INTO " + GetMstName(category) +
                               " (id, data, version, need_ver) VALUES (?, ?, ?, ?)",
                           row.id, row.data, row.version, row.need_ver);
    }
}
// Stored rows that the list lacks stay; DeleteMstSrv clears them. An empty list changes nothing.
void ORMAccessSrv::ReplaceMstSrv(Category category, const std::vector<Mst_Srv>& rows) {
    for (const Mst_Srv& row : rows) {
        ReplaceMstSrv(category, row);
    }
}
