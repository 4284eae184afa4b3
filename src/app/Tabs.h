// A row of tabs: its children, in their order. It only shows which one is chosen; what a tab opens is for its button.
//
//     { "name": "Tabs", "Tabs": {}, "children": [ { "use": "Tab", "text": "friends", "onClick": "~.OpenMyList" }, … ] }
#pragma once

#include "engine/Component.h"

class Tabs : public Component {
public:
    int chosen() const { return place; }
    void chosen(int tab);                        // from 0; -1: none

    FIELDS(Tabs, chosen)

private:
    int place = 0;
};
