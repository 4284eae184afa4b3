/*
 * Translates the fields of a PlayerRecord into the whole numbers and texts that the tables hold,
 * and back. A row of the table holds a member pointer in a variant; std::visit picks the branch by
 * the field's C++ type, and the row's form settles what the type leaves open, such as a switch
 * that is stored inverted. Loading and saving walk RecordFields and use the Number pair or the
 * StoredText pair, as isText says.
 */
#include "data/PlayerRecord.h"

#include "engine/Clock.h"
#include "engine/Numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {
// Clamps before the cast, because converting a double outside the range of int is undefined: 3e9
// becomes 2147483647. NaN would pass through the clamp, so it is caught first.
template <class T> int Whole(T value) {
    if (std::isnan(double(value))) {
        return 0;
    }
    return int(
        std::clamp(double(value), double(std::numeric_limits<int>::min()), double(std::numeric_limits<int>::max())));
}

// A failed read writes the old value back, so the field keeps what it had.
template <class T> bool Take(const std::optional<T>& read, T& to) {
    to = read.value_or(to);
    return read.has_value();
}
}

// 59.9 gives 59 and 0 gives 0, but 0.4 gives 1 where a plain cut would give 0.
int TimerSeconds(double time) { return time > 0 && time < 1 ? 1 : Whole(time); }

std::span<const RecordField> RecordFields() {
    // Built at the first call and kept for the whole run, so the returned span stays valid.
    static const std::vector<RecordField> fields = {
#define FIELD(name, newPlayer, form, key, backup)                                                                      \
    {#name, &PlayerRecord::name, RecordFormKind::form, key, backup},
#include "data/PlayerRecord.inc"
#undef FIELD
    };
    return fields;
}

int RecordField::Number(const PlayerRecord& record) const {
    return std::visit([&](auto place) -> int {
        const auto& value = record.*place;
        using Value = std::decay_t<decltype(value)>;
        if constexpr (std::is_same_v<Value, std::string>) {
            return 0;
        } else if constexpr (std::is_same_v<Value, double>) {
            // LongReal is cut plainly, so 0.4 gives 0; the other doubles count as timers and give
            // 1.
            return form == RecordFormKind::LongReal ? Whole(value) : TimerSeconds(value);
        } else if constexpr (std::is_same_v<Value, bool>) {
            // The comparison inverts an OffSwitch: true is stored as 0 and false as 1, while a
            // Flag keeps its sense.
            return value != (form == RecordFormKind::OffSwitch);
        } else {
            return Whole(value);
        }
    }, member);
}

void RecordField::Number(PlayerRecord& record, int number) const {
    std::visit([&](auto place) {
        auto& value = record.*place;
        using Value = std::decay_t<decltype(value)>;
        if constexpr (std::is_same_v<Value, bool>) {
            // The same inversion backwards: a stored 0 makes an OffSwitch true and a Flag false.
            value = (number != 0) != (form == RecordFormKind::OffSwitch);
        } else if constexpr (!std::is_same_v<Value, std::string>) {
            value = Value(number);
        }
    }, member);
}

std::string RecordField::StoredText(const PlayerRecord& record) const {
    // The member is not read at all; each call gives the current time.
    if (form == RecordFormKind::SaveInstant) {
        return NumberText(Clock::Now().ticks);
    }
    return std::visit([&](auto place) -> std::string {
        const auto& value = record.*place;
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::string>) {
            return value;
        } else if constexpr (std::is_same_v<std::decay_t<decltype(value)>, double>) {
            return form == RecordFormKind::Real ? NumberText(float(value)) : NumberText(value);
        } else {
            return NumberText(value);
        }
    }, member);
}

bool RecordField::StoredText(PlayerRecord& record, const std::string& text) const {
    return std::visit([&](auto place) {
        auto& value = record.*place;
        using Value = std::decay_t<decltype(value)>;
        if constexpr (std::is_same_v<Value, std::string>) {
            value = text;
            return true;
        } else if constexpr (std::is_same_v<Value, double>) {
            return Take(ReadDouble(text), value);
        } else if constexpr (std::is_same_v<Value, std::int64_t>) {
            return Take(ReadLong(text), value);
        } else {
            // The int and bool fields have no text form and stay as they are.
            return false;
        }
    }, member);
}
