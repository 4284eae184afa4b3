// What the server keeps of the record, changes of the whole state, and the small reports that SaveData sends itself.
#include "data/ConnectionManager.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"

#include <map>

using namespace Velmora::Scenic::WWW::Json;

namespace {
const std::map<int, const RecordField*>& Slots() {
    static const auto slots = [] {
        std::map<int, const RecordField*> all;
        for (const RecordField& field : RecordFields()) {
            if (field.backup >= 0) {
                all[field.backup] = &field;
            }
        }
        return all;
    }();
    return slots;
}
std::string Digits(const std::vector<int>& stars) {
    std::string text;
    for (int one : stars) {
        text += NumberText(one);
    }
    return text;
}
std::string Key(const char* list, int dialog) { return list + NumberText(dialog); }
constexpr const char* kAccepted = "dialog_ok_id_list_Key";
constexpr const char* kDeclined = "dialog_no_id_list_Key";
constexpr const char* kAdvertisingId = "SaveData.InsertAdvertisingIdKey";
}

std::string SaveData::JoinUserItems() const {
    std::string text;
    for (const auto& [slot, field] : Slots()) {
        text += (text.empty() ? "" : "_") + NumberText(field->Number(data));
    }
    return text;
}
void SaveData::SetUserItems(int index, int itemNum) {
    const auto slot = Slots().find(index);
    if (slot != Slots().end()) {
        slot->second->Number(data, itemNum);
    }
}

std::string SaveData::JoinNormalStageStars() const { return Digits(data.stageStars); }
std::string SaveData::JoinEventStageStars() const { return Digits(stageStarsData.eventStage1); }
std::string SaveData::JoinDifficultStageStars() const { return Digits(stageStarsData.difficult); }

bool SaveData::Rebuild(const std::function<void()>& change) {
    if (!oRMAccess || !oRMAccess->dbManager) {
        return false;
    }
    ConnectionManager& connection = *oRMAccess->dbManager;
    const auto readAnew = [this] {
        buildingItemList.clear();              // else their old times would be stored before the new ones are read
        LoadStars();
        LoadCat();
        LoadFeelingTimeCat();
        LoadPlayer();
    };
    Save();
    if (!connection.Commit()) {
        return false;
    }
    loaded = false;                            // until all is read, a save would write what is still of the old home over the new one
    bool changed = false;
    try {
        change();
        readAnew();
        SetLevelFromStar(false);
        SaveRecord();
        SaveTimers();
        changed = connection.Commit();
    } catch (const std::exception& error) {
        Log::Warning(std::string("the player's state stays as it was: ") + error.what());
    }
    if (!changed) {
        connection.Forget();
        oRMAccess->ForgetStored();
        LoadRecord();
        readAnew();
    }
    loaded = true;
    return changed;
}

void SaveData::AddPlayLockStage(PlayUnlockType playUnlockType) {
    const int old = data.playLockStage;
    data.playLockStage = old == playLockStageStart ? playLockStageSecond : old + playLockStageSpan;
    data.playLockTimer = InitLockTime;
    playLockFlag = false;
    playUnlockFlag = true;
    const bool strokes = playUnlockType == PlayUnlockType::Stroke;
    data.unlockStroke += strokes;
    JsonManager::Create(URL::InsertUserAction(),
                        {{"device_id", Global::deviceId}, {"action_category", 9}, {"action_state01", old},
                         {"action_state02", int(playUnlockType)}, {"action_state03", strokes ? data.unlockStroke : 0},
                         {"app_ver", Post::AppVer()}})->Start();
    Save();
}

bool SaveData::SendGetCatData(int itemNo, int identityNo, int scale, Category category,
                              std::function<void()> successAction) {
    static bool waiting = false;
    const bool asks = successAction != nullptr;
    if (asks && std::exchange(waiting, true)) {
        return false;
    }
    JsonManager::Create(URL::InsertUserAction2(), [successAction](JsonOperation&) {
        if (successAction) {
            successAction();
        }
    },
                        nullptr, [asks](JsonOperation&) { waiting = waiting && !asks; },
                        {{"device_id", Global::deviceId}, {"action_state01", int(category)}, {"action_state02", itemNo},
                         {"action_state03", identityNo}, {"user_state01", scale}, {"action_category", 6},
                         {"app_ver", Post::AppVer()}})->Start();
    return true;
}
void SaveData::AddChancePoint(int add) {
    if (instance) {
        instance->data.chancePoint += add;
        instance->Save();
    }
}

void SaveData::InsertAdvertisingId() {
    const std::string id = Device::Current().facts().advertisingId;
    if (id.empty() || Preferences::GetInt(kAdvertisingId) == 1) {
        return;
    }
    JsonManager::Create(URL::InsertAdvertisingId(), [](JsonOperation&) { Preferences::SetInt(kAdvertisingId, 1); },
                        {{"advertisingId", id}})->Start();
}

void SaveData::SaveDialogOkIdList(int index, int flag) { Preferences::SetInt(Key(kAccepted, index), flag); }
bool SaveData::GetDialogOkIdList(int index) { return Preferences::GetInt(Key(kAccepted, index)) > 0; }
void SaveData::SaveDialogNoIdList(int index) { Preferences::SetInt(Key(kDeclined, index), GetDialogNo(index) + 1); }
int SaveData::GetDialogNo(int index) { return Preferences::GetInt(Key(kDeclined, index)); }
bool SaveData::GetDialogNoIdList(int index) { return GetDialogNo(index) > 4; }

std::vector<Tbl_User_Item> SaveData::GetRunOrderList() const {
    return oRMAccess->GetDataItemList(Category::Order, ORMAccess::UseFlagType(0));
}

std::string SaveData::TimeConvertToString(int time) {
    return NumberText(time / 3600, 2) + ":" + NumberText(time / 60 % 60, 2) + ":" + NumberText(time % 60, 2);
}
