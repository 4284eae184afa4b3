// Sales that run out, and the post box's slots for asking friends.
#include "data/SaveData.h"
#include "engine/Time.h"

#include <algorithm>

// Writes the sale's state and tells whether it is over, by time or by buying. An identityNo above
// 0 marks a sale that repeats, and its number goes up when a run ends. With run 2 bought at 40
// seconds left, run 3 is stored with -1. A sale with run 0 bought then stores 40 and stays at 0.
// Both return true, and the caller takes the sale off the list.
bool SaleRestTime::SaveSaleRestTime(bool buy) {
    int seconds = TimerSeconds(restTime);
    bool ended = seconds <= 0 || buy, repeats = identityNo > 0;
    if (repeats && ended) {
        identityNo++;                              // the next run
    }
    // One that comes only once keeps the time that was left when it was bought.
    int left = seconds > 0 && !(repeats && buy) ? seconds : -1;
    ORMAccess& access = *SaveData::instance->oRMAccess;
    // The new run number goes in first, because the state is then written under that number.
    access.UpdateIdentityNo(ORMAccess::CategoryType::Sale, id, identityNo);
    access.UpdateDataState(ORMAccess::CategoryType::Sale, id, identityNo, 1, left);
    return ended;
}
bool SaleRestTime::CheckTime() {
    // While time is left nothing is written, so this can run every frame.
    if (restTime > 0) {
        return false;
    }
    restTime = -1;
    return SaveSaleRestTime(false);
}

void SaveData::LoadSaleRestTime() {
    saleRestTimeList.clear();
    for (const SaleRow& row : oRMAccess->List<SaleRow>()) {
        // A repeating sale waits for its next run with no time left. A single sale can have time
        // left though it was bought, so the bought mark must be checked too.
        if (row.restTime > 0 && (row.run != 0 || !row.bought)) {
            saleRestTimeList.emplace_back(row.id, row.run, float(row.restTime));
        }
    }
}
void SaveData::InitSaleRestTime(float minusTime) {
    // The test also changes the sale. That works because erase_if calls it exactly once for each
    // element, so the time is taken off once.
    std::erase_if(saleRestTimeList, [=](SaleRestTime& sale) {
        sale.restTime -= minusTime;
        return sale.CheckTime();
    });
}
void SaveData::UpdateSaleRestTime() { InitSaleRestTime(Time::delta()); }
bool SaveData::CheckAndAddSaleRestTime(int id, int identityNo, float restTime) {
    if (GetSaleRestTime(id)) {
        return false;
    }
    // Puts the sale in memory only. The list may move as it grows, so pointers from
    // GetSaleRestTime must not be kept across this.
    saleRestTimeList.emplace_back(id, identityNo, restTime);
    return true;
}
SaleRestTime* SaveData::GetSaleRestTime(int id) {
    auto found = std::ranges::find(saleRestTimeList, id, &SaleRestTime::id);
    return found == saleRestTimeList.end() ? nullptr : &*found;
}
void SaveData::RemoveSaleRestTime(int id, bool buy) {
    if (SaleRestTime* sale = GetSaleRestTime(id)) {
        // Must come before the erase, for the pointer leads into the list.
        sale->SaveSaleRestTime(buy);
        saleRestTimeList.erase(saleRestTimeList.begin() + (sale - saleRestTimeList.data()));
    }
}
void SaveData::SaveSaleRestTimeAll() {
    // Writes every sale, also those still running, and drops the ones that are over.
    std::erase_if(saleRestTimeList, [](SaleRestTime& sale) { return sale.SaveSaleRestTime(false); });
}

// ----------------------------------------------------------------------------------------------------- asking for items

void SaveData::LoadRequestItemData() {
    requestItemDataList.clear();
    const auto rows = oRMAccess->List<RequestRow>();
    for (const RequestRow& row : rows) {
        requestItemDataList.emplace_back(row.item, row.slot, float(row.restTime));
    }
    // Only when there are no rows at all: makes slots 0 to 3, empty, in the database and in memory
    // alike.
    for (int slot = 0; rows.empty() && slot < 4; slot++) {
        oRMAccess->Insert(RequestRow{.slot = slot});
        requestItemDataList.emplace_back(0, slot, 0.0f);
    }
}
void SaveData::InitRequestItemData(float minusTime) {
    for (RequestItemData& slot : requestItemDataList) {
        // Slots with no time left are skipped.
        if (slot.time > 0) {
            slot.Change(minusTime);
        }
    }
}
void SaveData::UpdateRequestItemData() { InitRequestItemData(Time::delta()); }
RequestItemData SaveData::GetRequestItemData(int index) const {
    auto found = std::ranges::find(requestItemDataList, index, &RequestItemData::index);
    // An unknown index gives an empty slot with that index, so callers always get a value. It is a
    // copy, so changes must go through SetRequestItemData.
    return found == requestItemDataList.end() ? RequestItemData(0, index, 0) : *found;
}
// Sets one field, chosen by the member pointer, and marks the slot for SaveRequestItemData. An
// unknown index is ignored.
template <class Value> void SaveData::SetRequest(int index, Value RequestItemData::* field, Value value) {
    auto found = std::ranges::find(requestItemDataList, index, &RequestItemData::index);
    if (found != requestItemDataList.end()) {
        (*found).*field = value;
        found->change = true;
    }
}
void SaveData::SetRequestItemData(int index, int mstId) { SetRequest(index, &RequestItemData::mstId, mstId); }
// The cast is needed: the field is a double, and the template takes a single type for both field
// and value.
void SaveData::SetRequestItemData(int index, float time) { SetRequest(index, &RequestItemData::time, double(time)); }
void SaveData::SaveRequestItemData() {
    for (RequestItemData& slot : requestItemDataList) {
        // Slots without the mark cost no write.
        if (slot.change) {
            oRMAccess->UpdateDataItemOrder({.category_id = int(Category::RequestItem), .item_id = slot.index,
                                            .state06 = slot.mstId, .state07 = TimerSeconds(slot.time)});
        }
    }
}
