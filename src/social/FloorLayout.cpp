#include "social/FloorLayout.h"

#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "town/FloorManager.h"

#include <algorithm>
#include <cmath>

std::vector<FloorLayout::Entry> FloorLayout::Read(const std::string& text) {
    constexpr std::size_t most = 400;            // no floor has room for more
    std::vector<Entry> entries;
    for (const std::string& part : Split(text, ",")) {
        std::vector<int> numbers;
        for (const std::string& number : Split(part, "_")) {
            numbers.push_back(ReadInt(number).value_or(0));
        }
        if (numbers.size() >= 4 && numbers[0] > 0 && IsPlace(numbers[1]) && IsPlace(numbers[2]) && entries.size() < most) {
            entries.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
        }
    }
    return entries;
}

bool FloorLayout::HasRoom(Vec2 place) {
    constexpr float share = 0.88f;
    return std::abs(place.x) / FloorManager::Width + std::abs(place.y) / FloorManager::Height < share / 2;
}

std::string FloorLayout::Write(const std::vector<Entry>& entries) {
    std::string text;
    for (const Entry& entry : entries) {
        text += text.empty() ? "" : ",";
        for (const int number : {entry.itemId, entry.x, entry.y}) {
            text += NumberText(number) + "_";
        }
        text += NumberText(entry.mirrored);
    }
    return text;
}

std::optional<Vec2> FloorLayout::GetFloorPosition(int floorId) {
    static const int floors[] = {1, 2, 3, 4, 5, 6, 8, 9, 13, 7, 10, 12, 14, 18, 19, 25};
    if (std::ranges::find(floors, floorId) == std::end(floors)) {
        return {};
    }
    const int row = FloorManager::Row(floorId), place = floorId - row * (row - 1) / 2;       // from 1
    return Vec2(float(2 * place - row - 1) * FloorManager::Width / 2, -float(row - 1) * FloorManager::Height / 2);
}

FormFields FloorLayout::Own(int floorId) {
    using enum ORMAccess::CategoryType;
    const SaveData& save = *SaveData::instance;
    const auto known = [&save](const auto& row) { return row.use == UserItemUse::Cage1 && save.GetMstBuilding(row.id); };
    FormFields form = {{"deviceId", Global::deviceId}, {"floorId", floorId}};
    for (const auto& [category, key] : {std::pair(Building, "building"), {Maker, "maker"}, {Decoration, "decoration"}, {Goods, "goods"}}) {
        std::vector<Entry> entries;
        for (const PlacedRow& row : save.oRMAccess->List<PlacedRow>(category)) {
            if (known(row) && row.floor == floorId) {
                entries.push_back({row.id, row.x, row.y, row.mirrored});
            }
        }
        if (!entries.empty()) {
            form.push_back({key, Write(entries)});
        }
    }
    std::vector<Entry> interiors;
    for (const int place : {floorId, 0}) {                     // the floor's own, then the walls
        for (const Tbl_User_Item& raw : save.oRMAccess->GetInteriorDataList(place)) {
            if (const auto row = FromUserItem<InteriorRow>(raw); known(row)) {
                interiors.push_back({row.id, row.floor, row.slot, row.mirrored});
            }
        }
    }
    if (!interiors.empty()) {
        form.push_back({"interior", Write(interiors)});
    }
    return form;
}
