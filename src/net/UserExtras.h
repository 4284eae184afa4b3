// What the forms of UserBackup have no place for: dresses, the baby room's furniture, orders, collection counts, the stars
// of events' and players' stages, how long cats still rest or dream of a kitten. It travels as one more field of the same forms, which
// older games pass over. The coins and all other numbers go with it a second time, and so do the stars: of the two forms of an upload
// one may get lost, and what was bought belongs to what it had cost, what was won to what it brought.
#pragma once

#include "data/Tbl_User_Item.h"
#include "data/UserRows.h"

#include <map>
#include <string>
#include <vector>

struct UserExtras {
    std::map<std::string, std::string> record;       // by field, as the player's database has them
    std::vector<Tbl_User_Item> items;
    std::vector<Tbl_Stage> stages;
    struct Rest {
        int id = 0, identityNo = 0;              // of the cat
        int couple = 0, skill = 0;               // seconds
        FIELDS(Rest, id, identityNo, couple, skill)
    };
    std::vector<Rest> rests;
    FIELDS(UserExtras, record, items, stages, rests)

    static UserExtras OfPlayer();
    static UserExtras Read(const std::string& text); // throws when it isn't as it was sent; without a text it is empty
    void Write() const;                              // each kind that is here takes the place of the player's own
};
