// What machines and wheels hold. A row is a prize or a price, as the server's list has them; the game has lists of its own, too.
// A prize is drawn in two steps: a group by its weight, then one of the group's pieces.
#pragma once

#include "shop/GetWindow.h"

#include <optional>
#include <vector>

struct RouletteList {
    int id = 0, gacca_id = 0;                    // the machine or wheel
    int piece_id = 0;                            // its group. 0: the price; -3: comes for group 3 when nothing of that is left
    int piece_weight = 0, weight = 0;            // within the group; the group's own, or the price
    int e_cat = 0, e_id = 0, e_vol = 0;          // what it is; a thing to wear is its kind and number
    int rare = 0;                                // 1 to 4: the capsule's colour
    FIELDS(RouletteList, id, gacca_id, piece_id, piece_weight, weight, e_cat, e_id, e_vol, rare)

    ObtainedItem prize() const { return {RewardCategory(e_cat), e_id, std::max(e_vol, 1)}; }
};

class PrizeGroups {
public:
    static constexpr int WheelShare = 2, FirstWheelGame = 101;         // numbers of boards
    static const std::vector<RouletteList>& Capsules();        // the game's own lists
    static const std::vector<RouletteList>& CollectionWheel();
    static const RouletteList* Price(const std::vector<RouletteList>& list, int gacha);

    struct Group {
        std::vector<RouletteList> rows;          // at least one; the first has the group's weight
        int weight() const { return rows[0].weight; }
    };
    struct Drawn {
        std::size_t group, piece;
        int chance;                              // how likely it was, in thousandths
    };
    using LeftOut = bool (*)(const RouletteList& row);
    PrizeGroups(const std::vector<RouletteList>& list, int gacha, LeftOut leftOut);
    std::optional<Drawn> Draw() const;           // none: there is nothing in it
    const RouletteList& at(const Drawn& drawn) const { return groups[drawn.group].rows[drawn.piece]; }

    std::vector<Group> groups;                   // by their numbers
};
