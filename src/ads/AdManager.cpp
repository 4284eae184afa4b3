#include "ads/AdManager.h"

#include "app/MainManager.h"
#include "data/Global.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "net/Unanswered.h"

#include <algorithm>

COMPONENT(AdManager)

using Velmora::Scenic::WWW::Json::URL;

namespace {
constexpr const char* kKept = "Velm.AdManager.OldAdTableKey";
constexpr std::size_t kColumns = 12;

// Commas stand between the values. One within a text is kept as a character that no text has.
constexpr const char* kComma = "\x1f";
std::string Swap(const std::string& text, const char* from, const char* to) { return Join(Split(text, from), to); }
}

// ----------------------------------------------------------------------------------------------------------- the table

const AdTable& AdManager::Table() {
    if (!table) {
        table = ReadKept();
    }
    return *table;
}

AdTable AdManager::ReadKept() {
    const std::string kept = Preferences::GetText(kKept);
    if (kept.empty()) {
        return DefaultTable();
    }
    const std::vector<std::string> values = Split(kept, ",");
    AdTable read;
    for (std::size_t i = 0; i + kColumns <= values.size(); i += kColumns) {
        const auto number = [&](std::size_t column) { return ReadInt(values[i + column]).value_or(0); };
        const auto text = [&](std::size_t column) { return Swap(values[i + column], kComma, ","); };
        read.list.push_back({.id = number(0), .active = number(1), .state01 = number(2), .state02 = number(3), .state03 = number(4),
                             .state04 = number(5), .state05 = number(6), .string01 = text(7), .string02 = text(8),
                             .string03 = text(9), .string04 = text(10), .string05 = text(11)});
    }
    return read;
}

void AdManager::Keep() {
    std::vector<std::string> values;
    for (const AdTable::Status& row : table->list) {
        for (const int number : {row.id, row.active, row.state01, row.state02, row.state03, row.state04, row.state05}) {
            values.push_back(NumberText(number));
        }
        for (const std::string& text : {row.string01, row.string02, row.string03, row.string04, row.string05}) {
            values.push_back(Swap(text, ",", kComma));
        }
    }
    Preferences::SetText(kKept, Join(values, ","));
    Preferences::Save();
}

void AdManager::Use(AdTable newTable) {
    table = std::move(newTable);
    Keep();
}

// Once a run, as soon as the player has said what may be known of them.
void AdManager::OnStep() {
    if (loaded || !MainManager::CheckedATT) {
        return;
    }
    loaded = true;
    Load();
}

void AdManager::Load() {
    Ask<AdTable>(URL::LoadAdTable(), {{"a", "a"}}, [](const AdTable& read) {
        connected = read.status || !read.list.empty();
        if (connected) {
            Use(read);
        }
        Begin();
    }, [] {
        Begin();                                 // with the last one that came
        Unanswered::Keep(Load);
    });
}
void AdManager::Begin() {
    if (const auto execute = std::exchange(StartExecute, nullptr)) {
        execute(Table());
    }
    for (const AdTable::Status& row : Table().list) {
        int* const percent = row.id == int(AdSetting::Mediation)             ? &BannerPercent
                             : row.id == int(AdSetting::ResultInterstitical) ? &ResultInterstatialPercent
                             : row.id == int(AdSetting::TVCMInterstitial)    ? &ChangeSceneInterstatial
                                                                             : nullptr;
        if (percent && row.active) {
            *percent = row.state01;
        }
    }
}

// ------------------------------------------------------------------------------------------------------------ choosing

const AdTable::Status* AdManager::GetAdStatus(int position) {
    const auto& rows = Table().list;
    return position >= 0 && position < int(rows.size()) ? &rows[std::size_t(position)] : nullptr;
}

const AdTable::Status* AdManager::Row(int id) {
    const auto& rows = Table().list;
    const auto found = std::ranges::find(rows, id, &AdTable::Status::id);
    return found == rows.end() ? nullptr : &*found;
}

bool AdManager::AdEnabled(AdSetting place) {
    return std::ranges::any_of(Table().list, [&](const auto& row) { return row.id == int(place) && row.active == 1; });
}

AdManager::Chosen AdManager::Judge(int id) {
    constexpr int abroad = 1000, taiwan = 2000;
    const std::string country = Lowercase(Global::country);
    const AdTable::Status* row = Row(id);
    if (const AdTable::Status* other = country != "jp" ? Row(id + abroad) : nullptr) {
        row = other;
    }
    if (const AdTable::Status* other = country == "tw" ? Row(id + taiwan) : nullptr) {
        row = other;
    }
    if (!row || !row->active) {
        return {0, row ? std::optional(*row) : std::nullopt};
    }
    const int percent[] = {row->state01, row->state02, row->state03, row->state04, row->state05,
                           row->state06, row->state07, row->state08, row->state09, row->state10};
    int remaining = 100;
    for (int slot = 0; slot < int(std::size(percent)); slot++) {
        if (percent[slot] < 1) {
            continue;
        }
        if (Random::Range(0, remaining) < percent[slot]) {
            return {slot + 1, *row};
        }
        remaining -= percent[slot];
    }
    return {0, *row};
}
