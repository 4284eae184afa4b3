/*
 * Brings the player's state into memory at wake, runs its timers down in each step and writes it
 * back. Load starts with LoadRecord, which replaces the whole of data, stars included, so whatever
 * fills data has to follow it. Save stores the record and then the timers kept outside it;
 * SaveOtherData stores those timers alone. Both go through Guarded, which logs a DatabaseError
 * instead of passing it to the caller.
 */
#include "data/SaveData.h"

#include "data/ConnectionManager.h"
#include "data/Global.h"
#include "data/ORMAccessSrv.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "util/Debug.h"
#include "util/UserData.h"

#include <numeric>

COMPONENT(SaveData, wakeOrder = -30)

std::string SaveData::Fault() const {
    return oRMAccess && oRMAccessMst && oRMAccessSrv ? "" : "the player's state needs its three databases";
}

void SaveData::OnWake() {
    // A second copy leaves before it touches Global or loads anything, so the live record is not
    // disturbed.
    if (instance) {
        object().RemoveComponent(*this);
        return;
    }
    instance = this;
    object().KeepAcrossScenes();
    // Must come before Load: LoadRecord sets it only when the record holds an id.
    Global::deviceId = "";
    Global::country = Velm::Android::UserData::CountryCode();
    InsertAdvertisingId();
    try {
        Load();
    } catch (const DatabaseError& error) {
        // What can't be read must not be written over, so this run goes on without the player's database.
        Log::Error(std::string("the player's database can't be read and is left as it is: ") + error.what());
        oRMAccess->Disconnect();
        // Starts over from a new player's record, so nothing half read by the failed attempt stays
        // in data.
        Load();
    }
    Debug::Log("deviceId = " + Global::deviceId);
    Debug::Log("country = " + Global::country);
}

// The player's own database is not asked: the game can run without it, but not without these two.
bool SaveData::hasMasters() const {
    return oRMAccessMst->dbManager->HasTables() && oRMAccessSrv->dbManager->HasTables();
}

void SaveData::Load() {
    // Set before LoadRecord, which then stops after making a new player's record.
    cannotRead = !oRMAccess->dbManager;
    LoadRecord();
    const auto cats = oRMAccessMst->GetMstCatAll();
    // Has to be filled before LoadCat, which does nothing while this list is empty.
    mst_catList.assign(cats.begin(), cats.end());
    LoadCat();
    LoadStars();
    LoadMasters();
    LoadPlayer();
    // Comes last: when the first Load throws midway, this stays false and Save does nothing.
    loaded = true;
}

void SaveData::LoadStars() {
    // LoadStageStars skips lists that have entries, so they are emptied here to be read anew.
    data.stageStars.clear();
    stageStarsData = {};
    LoadStageStars();
}

// Mode 0 is the main world and 1 to 8 are places in kOthers, counted from 1: mode 3 is kOthers[2],
// saturday_sunday. Any other mode gives null. The pointer leads into the live lists, so writing
// through it changes the state.
std::vector<int>* SaveData::StageStars(int gameMode) {
    using Stars = StageStarsData;
    static constexpr std::vector<int> Stars::* kOthers[] = {&Stars::difficult, &Stars::eventStage1, &Stars::saturday_sunday,
                                                            &Stars::monday, &Stars::tuesday, &Stars::wednesday,
                                                            &Stars::thursday, &Stars::friday};
    return gameMode == 0                                          ? &data.stageStars
           : gameMode > 0 && gameMode <= int(std::size(kOthers)) ? &(stageStarsData.*kOthers[gameMode - 1])
                                                                  : nullptr;
}
int SaveData::StarSum() const { return std::accumulate(data.stageStars.begin(), data.stageStars.end(), 0); }
void SaveData::LoadStageStars() {
    constexpr int most = 100000;                       // a stored number beyond is damaged
    // Ends at mode 9, the first for which StageStars gives null.
    for (int mode = 0; std::vector<int>* stars = StageStars(mode); mode++) {
        if (!stars->empty()) {
            continue;
        }
        for (const Tbl_Stage& row : oRMAccess->GetStageList(mode)) {
            // An id of 0 would wrap round to a huge index below, and an enormous one would make
            // the list grow to that size.
            if (row.Stage_Id < 1 || row.Stage_Id > most) {
                continue;
            }
            // Rows may come in any order, as the list never shrinks. With rows for stages 1 and 4
            // only, it has four entries, and those of stages 2 and 3 are 0.
            stars->resize(std::max(stars->size(), std::size_t(row.Stage_Id)));     // 0: not cleared
            (*stars)[std::size_t(row.Stage_Id - 1)] = row.Stage_Data;
        }
    }
}

void SaveData::LoadPlayer() {
    LoadLevel();
    LoadBuildingItem();
    LoadItemCityList();
    LoadCollectionNumList();
    for (auto type : {DressType::head, DressType::clothes, DressType::face}) {
        LoadDressList(type);
    }
    LoadSaleRestTime();
    LoadRequestItemData();
    CheckStageItemRecipe();
}

// A value that can't be read keeps that of a new player; all others are loaded.
void SaveData::LoadRecord() {
    data = Data();
    if (cannotRead) {
        return;
    }
    // The flag in the key keeps the two tables apart, so a number row and a text row with the same
    // id find different fields. Rows whose id no field has are passed over.
    std::map<std::pair<bool, int>, const RecordField*> fields;
    for (const RecordField& field : RecordFields()) {
        fields[{field.isText(), field.key}] = &field;
    }
    for (const Tbl_Data_Int& row : oRMAccess->GetDataInt()) {
        if (auto field = fields.find({false, row.Id}); field != fields.end()) {
            field->second->Number(data, row.Data);
        }
    }
    for (const Tbl_Data_Str& row : oRMAccess->GetDataStr()) {
        if (auto field = fields.find({true, row.Id});
            field != fields.end() && !field->second->StoredText(data, row.Data)) {
            Log::Warning("the stored " + std::string(field->second->name) + " is no number: " + row.Data);
        }
    }
    if (!data.deviceId.empty()) {
        Global::deviceId = data.deviceId;
    }
}

// The cats, and what every player has from the first start on.
void SaveData::LoadCat() {
    if (!SharedState::catFlag || mst_catList.empty()) {
        return;
    }
    // Given before LoadUserCat, so that the list made from the cat rows includes it.
    GetDefaultItem(Category::Cat, 1, {0, 0}, false, false);
    LoadUserCat();
    LoadStrokeCoolTimeCat();
    LoadSkillCoolTimeCat();
    LoadFeelingTimeCat();
    // Cleared first, or a second Load would enter each breeding cat twice.
    couplingCatList.clear();
    for (const CatRow& cat : oRMAccess->List<CatRow>()) {
        if (cat.room == int(UserItemUse::Coupling)) {
            couplingCatList.push_back({cat.id, cat.identityNo, double(cat.coupleRest)});
        }
    }
    struct First {
        Category category;
        int itemNo;
        Vec2 place;
        bool mirrored, boxed;
    };
    // This runs at every load. GetDefaultItem gives an item once, so a player who has these
    // already gets no second set.
    for (const First& first : {First{Category::Building, 1, {79, 20}, true, false},
                               {Category::Building, 2, {158, -20}, false, false},
                               {Category::Building, 3, {-79, -100}, false, false},
                               {Category::Maker, 98, {-197, -40}, false, false},
                               {Category::Interior, 233, {0, 0}, false, false},
                               {Category::Interior, 234, {1, 0}, false, false},
                               {Category::Interior, 235, {1, 0}, false, true}}) {
        GetDefaultItem(first.category, first.itemNo, first.place, first.mirrored, first.boxed);
    }
    loginEatNum = loginStrokeNum = 0;
}

void SaveData::Save() {
    if (!loaded) {
        return;            // while loading, a save would move logoutTime on before the time away has been counted
    }
    Guarded([this] {
        SaveRecord();
        SaveTimers();      // or the time until now would be lost to them: logoutTime has just moved on
    });
}
void SaveData::SaveOtherData() {
    Guarded([this] { SaveTimers(); });
}
// A damaged row must not keep who saves from going on.
template <class Store> void SaveData::Guarded(Store store) {
    // Only DatabaseError is held back; other exceptions still reach the caller.
    try {
        store();
    } catch (const DatabaseError& error) {
        oRMAccess->ForgetStored();
        Log::Error(std::string("the player's state could not be stored: ") + error.what());
    }
}

void SaveData::SaveRecord() {
    SaveCollectionNumList();
    // The dress lists are packed into data here, so this must precede the loop that stores its
    // fields; otherwise the previous lists would be stored.
    for (auto type : {DressType::head, DressType::clothes, DressType::face}) {
        SaveDressList(type);
    }
    for (const RecordField& field : RecordFields()) {
        if (field.isText()) {
            oRMAccess->StoreStr(field.key, field.StoredText(data), field.form == RecordFormKind::TextOrNone);
        } else {
            oRMAccess->StoreInt(field.key, field.Number(data));
        }
    }
}

void SaveData::SaveTimers() {
    SaveBuildingItem();
    SaveSaleRestTimeAll();
    SaveRequestItemData();
    SaveSkillCoolTimeCat();
    SaveFeelingTimeCat();
    SaveCouplingCat();
}

// Writes the row only. The list in memory changes through StageStars, and an error from the
// database is not caught here as it is in Save.
void SaveData::StageSave(int gameMode, int stage, int stars) {
    oRMAccess->UpdateStage(gameMode, stage, stars);
}

void SaveData::UpdateItemUseFlag(Category category, int itemNo, int identityNo, ORMAccess::UseFlagType useFlag,
                                 ORMAccess::State05Type state05) {
    // The cat rows are also held in tbl_user_catList, so that list is read again after the change.
    // For a cat, state05 is not passed on.
    if (category == Category::Cat) {
        oRMAccess->UpdateDataItem(category, itemNo, identityNo, useFlag);
        LoadUserCat();
    } else {
        oRMAccess->UpdateDataItem(category, itemNo, identityNo, useFlag, state05);
    }
}

void SaveData::OnStep() {
    float time = Time::delta();
    UpdateBuildingItem();
    UpdateStrokeCoolTimeCat();
    UpdateSkillCoolTimeCat();
    UpdateFeelingTimeCat();
    // The Init functions take off whatever time they are given; here that is one frame.
    InitCouplingCat(time, false);
    UpdateSaleRestTime();
    UpdateRequestItemData();
    MinusEmergencyOrder(time);
    MinusEmergencyCare(time);
    InitBabyCare(time);
    MinusEventVisitor(time);
}
