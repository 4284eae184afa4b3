// One row of the master data that the server delivers. Its `data` holds the fields of a master record in their order,
// joined by "[spl]".
#pragma once

#include "engine/Numbers.h"
#include "engine/Reflect.h"
#include "engine/Text.h"

#include <stdexcept>

struct Mst_Srv {
    static constexpr std::string_view Separator = "[spl]";
    static constexpr int kMost = 100'000'000;         // of a number, so that what is reckoned with it can't overflow

    int id = 0;
    std::string data;
    int version = 0;                  // of the row, as the server counts
    int need_ver = 0;                 // the lowest app version that may use it

    std::vector<std::string> GetSplitData() const { return Split(data, Separator); }

    // The id and up to `most` parts into the fields that Row lists itself, but for its id. Missing parts leave fields as
    // they are. A part that should be a number and isn't, or is a huge one, throws: such a row must not be used.
    template <class Row> void Fill(Row& row, std::size_t most = 100) const {
        row.id = id;
        Filling<Row> filling{row, *this, GetSplitData(), most};
        Row::template ListFields<Row>(filling);
    }

    FIELDS(Mst_Srv, id, data, version, need_ver)

private:
    template <class Row> struct Filling {
        Row& row;
        const Mst_Srv& from;
        std::vector<std::string> parts;
        std::size_t most, next = 0;

        template <auto member> void Member(std::string_view name) {
            if (name == "id" || next >= parts.size() || next >= most) {
                return;
            }
            const std::string& part = parts[next++];
            auto& field = row.*member;
            if constexpr (std::is_same_v<std::decay_t<decltype(field)>, std::string>) {
                field = part;
            } else if (auto number = ReadInt(part); number && *number >= -kMost && *number <= kMost) {
                field = *number;
            } else {
                throw std::invalid_argument("row " + NumberText(from.id) + ": " + std::string(name) + " is \"" + part + "\"");
            }
        }
    };
};
