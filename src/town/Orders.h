// The wishes of the cats at home. Each cat has one open group of one to three lines: be cared for at a bed, get four pansies, win a
// new stage. Everybody who lets the player do such a thing tells OrderManager::OrderAddProgress; the board (OrderManager) shows the
// groups and pays for them. They stand in the inventory, a row for each line.
#pragma once

#include "data/Mst_Building.h"
#include "data/RewardCategory.h"
#include "data/SaveDataTypes.h"
#include "data/UserItems.h"
#include "engine/Picture.h"

#include <string>
#include <vector>

namespace Orders {
ENUM(Kind, None, Care, Funiture, Puzzle, Plant, Cooking)
using Group = std::vector<OrderRow>;             // the lines of one group, in their order

// Complete groups first. Those of cats that are away stay as they are, and are left out.
std::vector<Group> Open();
bool IsDone(const OrderRow& line);
bool IsDone(const Group& group);

// Cats that live in the home room.
std::vector<CatRow> Cats();
// The number that tells the cat from others of its kind; 0 when that one has gone.
int IdentityOf(const OrderRow& line);

std::string NameOf(const OrderRow& line);        // of the cat that wishes it
PictureRef PictureOf(const OrderRow& line);      // of what it wishes for

// What a group brings. Experience is for whoever calls Receive: a new level wants to be celebrated.
struct Reward {
    int exp = 0, love = 0, coins = 0, diamonds = 0, hearts = 0;
};
Reward RewardOf(const Group& group);
bool Receive(const Group& group);                // pays once; false: not done, or paid before
int PriceOf(const OrderRow& line);               // diamonds that grant the rest of it; 0: only work does

// A new wish for the cat that has waited longest; none when each has one. What it asks for can be had: furniture that the shop has at
// this level, flowers and dishes whose planters, kitchens and recipes are known.
Group Create();

// Advances what the player has worked for. True: a whole group is done now.
struct Report {
    Kind kind;
    int itemId = 0, number = 1;
    bool completeAtOnce = false;
    int catNo = -1, identityNo = 0;              // who was cared for
    int group = -1;                              // only of this group
};
bool Advance(const Report& report);

// ---- draws
struct Choices;
int WeightString(const std::string& weighted);   // "2_5,3_1" is mostly 2; 1 when nothing has a weight
// What can be asked for now.
struct Choices {
    std::vector<int> cares;                      // types of care furniture, one for each piece that is to be had
    std::vector<std::vector<int>> plants;        // the flowers of each planter that is to be had
    std::vector<int> dishes;                     // with a known recipe, a kitchen, and flowers that can be grown
    bool stages = false;                         // there are some to win
    static Choices Now();
    int Draw(Kind kind) const;                   // 0: nothing of this kind; -1: any
};
// All that differs from kind to kind. A new kind is a row of this table (Orders.cpp).
struct Nature {
    Kind kind;
    PictureRef (*picture)(int target);
    const char *text, *times;                    // keys: {0} is the target; {1} how many times, where it is more than one
    RewardCategory shelf;                        // where the shop has what it takes; None: the shop doesn't help
    bool work;                                   // a piece of furniture does it
    MakerType maker;                             // the type of that piece; none: the target says it
    int rate;                                    // so many for each that is drawn
    int (*draw)(const Choices& choices);         // see Choices::Draw
};
const Nature& NatureOf(Kind kind);
inline const Nature& NatureOf(const OrderRow& line) { return NatureOf(Kind(line.kind)); }
Group Draw(const Choices& choices, const HomeLevel& level, int floors);        // the lines, for any cat
}
