// The rows of the inventory by what their columns mean, a record for each kind of thing:
//
//     for (CatRow& cat : rows.List<CatRow>()) {
//         rows.Set(cat, &CatRow::love, cat.love + 1);                // changes the record and what is stored
//     }
//     rows.Insert(PlacedRow{.category = UserItemCategory::Goods, .id = 300, .x = 12, .floor = 1});
//
// The raw row, Tbl_User_Item, does all the SQL (ORMAccess.h). Columns that a record doesn't name are stored as 0, so each
// record names all that its kind uses.
#pragma once

#include "data/Tbl_User_Item.h"

#include <tuple>

// What a row is. The worn accessories are kept under 15 to 17 as well, as head, body and face.
ENUM(UserItemCategory,
     Cat = 1, Building, Maker, Decoration, Interior, Goods, Shop, Order, Sale, RequestItem, Slide, Swing,
     Head, Clothes, Face, Fruit, Vegetables, RecipeFood, BabyroomBuilding, CatEffect, Max)
// Where it is. Cats in a room have the room's number, from Cage1 on.
ENUM(UserItemUse, Building = -6, Sell, CouplingEnd, Coupling, Waiting, Get, Cage1)
// What is placed says by this whether it was in use when it was put away.
ENUM(UserItemLastUse, NotUse, Use, LastUse)

template <class Row, class Value, class Stored> struct UserItemColumn {
    Value Row::* member;
    Stored Tbl_User_Item::* stored;
};
#define USER_ITEM(Row, ...) static constexpr auto Columns() { using Self_ = Row; return std::tuple(__VA_ARGS__); }
#define COLUMN(member, stored) UserItemColumn{&Self_::member, &Tbl_User_Item::stored}

struct CatRow {
    static constexpr auto category = UserItemCategory::Cat;
    int id = 0, identityNo = 0;
    int room = int(UserItemUse::Get);          // from 0 on: the room it lives in; below: a UserItemUse
    std::string name;
    int strokes = 0, meals = 0;
    int growth = 0;                            // 1 to 99: a kitten
    bool young() const { return growth != 0 && growth < 100; }
    int form = 0;                              // 1: raised in the baby room; 2: and small for good
    bool raised() const { return form > 0; }
    bool small() const { return form == 2; }
    int love = 0;                              // of the town
    static constexpr int fullLove = 100;
    bool skillUnlocked = false;
    int feelingTime = 0, skillRest = 0, coupleRest = 0;        // seconds
    USER_ITEM(CatRow, COLUMN(id, item_id), COLUMN(identityNo, state03), COLUMN(room, use_flag), COLUMN(name, name),
              COLUMN(strokes, state01), COLUMN(meals, state02), COLUMN(growth, state04), COLUMN(form, state05),
              COLUMN(love, state06), COLUMN(skillUnlocked, state07), COLUMN(feelingTime, state08),
              COLUMN(skillRest, state09), COLUMN(coupleRest, state10))
};

// Care furniture, kitchens and planters, decorations, goods, and what stands in the baby room.
struct PlacedRow {
    UserItemCategory category = UserItemCategory::Goods;
    int id = 0, identityNo = 0;
    UserItemUse use = UserItemUse::Cage1;
    int x = 0, y = 0;
    UserItemLastUse lastUse = UserItemLastUse::NotUse;
    int catIdentityNo = 0;                     // of the cat that it cares for; for a kitchen, how many dishes
    int restTime = 0;                          // seconds until it is done
    bool mirrored = false;
    int createNo = 0;                          // what it makes, or which cat it cares for
    int floor = 0;
    USER_ITEM(PlacedRow, COLUMN(category, category_id), COLUMN(id, item_id), COLUMN(identityNo, state03),
              COLUMN(use, use_flag), COLUMN(x, state01), COLUMN(y, state02), COLUMN(lastUse, state05),
              COLUMN(catIdentityNo, state06), COLUMN(restTime, state07), COLUMN(mirrored, state08),
              COLUMN(createNo, state09), COLUMN(floor, state10))
};

// Walls, floors, fences and paintings.
struct InteriorRow {
    static constexpr auto category = UserItemCategory::Interior;
    int id = 0, identityNo = 0;
    UserItemUse use = UserItemUse::Get;
    int floor = 0;                             // 0: the walls
    int slot = 0;                              // of a painting
    int maxTime = 0, restTime = 0;
    bool mirrored = false;
    USER_ITEM(InteriorRow, COLUMN(id, item_id), COLUMN(identityNo, state03), COLUMN(use, use_flag), COLUMN(floor, state01),
              COLUMN(slot, state02), COLUMN(maxTime, state06), COLUMN(restTime, state07), COLUMN(mirrored, state08))
};

// The older kinds: shop, slide and swing.
struct TimedRow {
    UserItemCategory category = UserItemCategory::Shop;
    int id = 0, identityNo = 0;
    UserItemUse use = UserItemUse::Get;
    int place = 0;
    int maxTime = 0, restTime = 0;
    USER_ITEM(TimedRow, COLUMN(category, category_id), COLUMN(id, item_id), COLUMN(identityNo, state03), COLUMN(use, use_flag),
              COLUMN(place, state01), COLUMN(maxTime, state06), COLUMN(restTime, state07))
};

// One line of a wish. Lines of one group share the id and are told apart by `index`.
struct OrderRow {
    static constexpr auto category = UserItemCategory::Order;
    static constexpr auto key = &Tbl_User_Item::state01;
    int group = 0, index = 0;
    int receipt = 0;                           // 0: open; else the serial number of its receipt
    std::string reward;
    int catNo = 0, catIdentityNo = 0;          // whose wish it is
    int kind = 0, target = 0;
    int needed = 0, progress = 0;
    int exp = 0, love = 0, diamond = 0;        // that it brings
    USER_ITEM(OrderRow, COLUMN(group, item_id), COLUMN(index, state01), COLUMN(receipt, use_flag), COLUMN(reward, name),
              COLUMN(catNo, state02), COLUMN(kind, state03), COLUMN(target, state04), COLUMN(needed, state05),
              COLUMN(progress, state06), COLUMN(exp, state07), COLUMN(catIdentityNo, state08), COLUMN(love, state09),
              COLUMN(diamond, state10))
};

// An offer that runs out. Its run counts how often it has come.
struct SaleRow {
    static constexpr auto category = UserItemCategory::Sale;
    static constexpr std::nullptr_t key = nullptr;
    int id = 0, run = 0;
    int restTime = 0, maxTime = 0;             // seconds
    int price = 0, scene = 0;
    int bought = 0, buttonSeen = 0, windowSeen = 0;            // how often
    USER_ITEM(SaleRow, COLUMN(id, item_id), COLUMN(run, state03), COLUMN(restTime, state01), COLUMN(maxTime, state02),
              COLUMN(price, state06), COLUMN(scene, state07), COLUMN(bought, state08), COLUMN(buttonSeen, state09),
              COLUMN(windowSeen, state10))
};

// A slot of the post box: what friends are asked for.
struct RequestRow {
    static constexpr auto category = UserItemCategory::RequestItem;
    static constexpr std::nullptr_t key = nullptr;
    int slot = 0, item = 0, restTime = 0;
    USER_ITEM(RequestRow, COLUMN(slot, item_id), COLUMN(item, state06), COLUMN(restTime, state07))
};

// Head, clothes and face of the hamster. As an accessory, the count is its level.
struct DressRow {
    UserItemCategory category = UserItemCategory::Head;
    int id = 0, identityNo = 0;
    int use = 0;                               // 1: owned, -1: worn
    int count = 0;
    USER_ITEM(DressRow, COLUMN(category, category_id), COLUMN(id, item_id), COLUMN(identityNo, state03), COLUMN(use, use_flag),
              COLUMN(count, state01))
};

// Sparkles and the like, and who wears them.
struct CatEffectRow {
    static constexpr auto category = UserItemCategory::CatEffect;
    int id = 0, identityNo = 0;
    UserItemUse use = UserItemUse::Get;
    int catNo = 0, catIdentityNo = 0;          // 0: nobody
    USER_ITEM(CatEffectRow, COLUMN(id, item_id), COLUMN(identityNo, state03), COLUMN(use, use_flag), COLUMN(catNo, state01),
              COLUMN(catIdentityNo, state02))
};
#undef COLUMN
#undef USER_ITEM

// ---- between a record and the raw row

template <class Row> Tbl_User_Item ToUserItem(const Row& row) {
    Tbl_User_Item raw;
    raw.category_id = int(row.category);
    std::apply([&](auto... column) {
        ((raw.*column.stored = static_cast<std::remove_cvref_t<decltype(raw.*column.stored)>>(row.*column.member)), ...);
    }, Row::Columns());
    return raw;
}
template <class Row> Row FromUserItem(const Tbl_User_Item& raw) {
    Row row;
    std::apply([&](auto... column) {
        ((row.*column.member = static_cast<std::remove_cvref_t<decltype(row.*column.member)>>(raw.*column.stored)), ...);
    }, Row::Columns());
    return row;
}
// The column that a member stands in.
template <class Row, class Value> int Tbl_User_Item::* StoredColumn(Value Row::* member) {
    int Tbl_User_Item::* found = nullptr;
    std::apply([&](auto... column) {
        auto look = [&](auto one) {
            if constexpr (std::is_same_v<decltype(one.member), Value Row::*> &&
                          std::is_same_v<decltype(one.stored), int Tbl_User_Item::*>) {
                found = one.member == member ? one.stored : found;
            }
        };
        (look(column), ...);
    }, Row::Columns());
    return found;
}
// What tells copies apart, beside the id: the identity number unless the record says otherwise.
template <class Row> constexpr int Tbl_User_Item::* KeyColumn() {
    if constexpr (requires { Row::key; }) {
        return Row::key;
    } else {
        return &Tbl_User_Item::state03;
    }
}
