// The round tabs for the kinds of things on a shelf, in the shop and in the item box. They scroll sideways.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

class Grid;
class Label;
class ScrollView;
class Sprite;
class TypeTabs;

class TypeTabItem : public Component {
public:
    void OnClick();                                  // of touches

    Link<TypeTabs> tabs;
    Link<Sprite> tabSprite;
    Link<Label> limitLabel;                          // how many stand in the home, and may
    int tabId = 0;

    FIELDS(TypeTabItem, tabs, tabSprite, limitLabel, tabId)
    CALLS(TypeTabItem, OnClick)
};

class TypeTabs : public Component {
public:
    void Set(RewardCategory shelf, const std::vector<int>& kinds, int selected);
    void Choose(int tabId);
    int selected() const { return chosen; }

    Link<TypeTabItem> typeTabItemBase;               // hidden
    Link<Grid> typeTabGrid;
    Link<ScrollView> typeTabDraggablePanel;
    CallList onChoose;

    FIELDS(TypeTabs, typeTabItemBase, typeTabGrid, typeTabDraggablePanel, onChoose)

    void OnStep() override;

private:
    std::vector<Link<TypeTabItem>> typeTabItemList;
    RewardCategory shown = RewardCategory::None;
    int chosen = -1;
};
