// The player's record: one field for each row of PlayerRecord.inc, and the table that loading, saving and the backup on
// the server walk. SaveData owns the one live record; others know it as SaveData::Data.
#pragma once

#include "engine/Reflect.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// How a field is stored: its type in the record, and its form in the tables.
namespace RecordForm {
// In Tbl_Data_Int
using Whole = int;
using Flag = bool;              // 1 = true
using OffSwitch = bool;         // 0 = true: what such a switch turns off is stored as "is on"
using Seconds = double;         // whole seconds; wider than they need, for a float loses what a frame takes off hours
// In Tbl_Data_Str
using Text = std::string;
using TextOrNone = std::string; // an empty one is stored as NULL
using Real = double;            // as a float
using LongReal = double;
using Ticks = std::int64_t;
using SaveInstant = std::int64_t;   // not the field: the moment of the save
}
enum class RecordFormKind { Whole, Flag, OffSwitch, Seconds, Text, TextOrNone, Real, LongReal, Ticks, SaveInstant };

struct PlayerRecord {
#define FIELD(name, newPlayer, form, key, backup) RecordForm::form name = newPlayer;
#include "data/PlayerRecord.inc"
#undef FIELD
    std::vector<int> stageStars;        // stars of the main world's stages in order; kept in Tbl_Stage

    using FieldsBase = void;
    using Self = PlayerRecord;
    template <class Owner, class Rows> static void ListFields(Rows& rows) {
#define FIELD(name, newPlayer, form, key, backup) rows.template Member<&Owner::name>(#name);
#include "data/PlayerRecord.inc"
#undef FIELD
        rows.template Member<&Owner::stageStars>("stageStars");
    }
};

// One row of the table.
struct RecordField {
    using Member = std::variant<int PlayerRecord::*, bool PlayerRecord::*, double PlayerRecord::*, std::int64_t PlayerRecord::*,
                                std::string PlayerRecord::*>;
    std::string_view name;
    Member member;
    RecordFormKind form;
    int key;
    int backup;

    bool isText() const { return form >= RecordFormKind::Text; }        // kept in Tbl_Data_Str

    // The value as a whole number, as Tbl_Data_Int and the backup hold it. A timer that runs is never 0, which would
    // mean that it has ended.
    int Number(const PlayerRecord& record) const;
    void Number(PlayerRecord& record, int value) const;

    // The value as Tbl_Data_Str holds it. One that can't be read leaves the field alone and is false.
    std::string StoredText(const PlayerRecord& record) const;
    bool StoredText(PlayerRecord& record, const std::string& text) const;
};

// All rows, in the order of the file: first the numbers, then the texts, each by key.
std::span<const RecordField> RecordFields();

// Whole seconds of a countdown, cut; at least 1 while it runs.
int TimerSeconds(double time);
