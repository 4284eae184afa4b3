// The master data that the server has delivered: one table for each category, with the version of each. The delivery
// scene writes it; SaveData and the features merge its rows into what the game ships.
#pragma once

#include "data/Mst_Srv.h"
#include "util/Singleton.h"

class ConnectionManager;

// Which version of a category is stored.
struct Mst_Version {
    int id = 0, version = 0;
    FIELDS(Mst_Version, id, version)
};

class ORMAccessSrv : public Velm::SingletonDontDestroy<ORMAccessSrv> {
public:
    MEMBER_ENUM(Category,
                Asset = 1, Localize, Building, Item, Recipe, Cat, CatEffect, BabyCare, PuzzleStage, StageItem, Max)

    std::vector<Mst_Version> GetMstVersion();
    void ReplaceVersion(int id, int version);

    std::vector<Mst_Srv> GetMstSrv(Category category);                  // the rows that this version of the game may use
    void DeleteMstSrv(Category category);
    void ReplaceMstSrv(Category category, const Mst_Srv& row);
    void ReplaceMstSrv(Category category, const std::vector<Mst_Srv>& rows);

    static std::string GetMstName(Category category);                   // its table

    std::string database;           // what the game ships: the tables without rows
    Link<ConnectionManager> dbManager;
    FIELDS(ORMAccessSrv, database, dbManager)

    bool OnCreate() override;
};
