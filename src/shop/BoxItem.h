// A thing in the item box: furniture with all its copies, a teaser, a dish or flower, or one of the ways to clear the home.
#pragma once

#include "data/Tbl_User_Item.h"
#include "engine/Component.h"

class BoxWindow;
class Button;
class Label;
class Sprite;
struct Mst_Building;
struct Mst_Feather_Toy;
struct Mst_Item;

struct BoxThing {
    enum class Clear { None, Floor, Fence, Painting };

    const Mst_Building* building = nullptr;
    const Mst_Item* item = nullptr;
    const Mst_Feather_Toy* toy = nullptr;
    Clear clear = Clear::None;
    int itemNum = 0, itemMaxNum = 0;                 // in the box; with those in use. Without copies: how many
    std::vector<Tbl_User_Item> userItemList;         // its rows in the box

    std::string Name() const;
    void ShowPicture(Sprite& sprite, int most) const;
};

class BoxItem : public Component {
public:
    void Init(const BoxThing* thing, bool covered);  // none: an empty place
    void Click();                                    // of touches

    Link<BoxWindow> boxWindow;
    Link<Button> buttonCollider;
    Link<Sprite> icon;
    Link<Label> name, num;

    FIELDS(BoxItem, boxWindow, buttonCollider, icon, name, num)
    CALLS(BoxItem, Click)

private:
    const BoxThing* shown = nullptr;
};

// Three things on one plank.
class BoxRow : public Component {
public:
    std::vector<Link<BoxItem>> items;
    FIELDS(BoxRow, items)
};
