// A shelf of the shop or of the item box: a tab with its name. The owner hears OpenShelf with the shelf's number.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

class Label;
class Sprite;

class TabItem : public Component {
public:
    void Set(bool on);
    void OnClick();                                  // of touches

    RewardCategory category = RewardCategory::Building;
    Link<SceneObject> owner;
    Link<Sprite> tabSprite;
    Link<Label> tabLabel;
    Link<SceneObject> newSprite;                     // something new stands there

    FIELDS(TabItem, category, owner, tabSprite, tabLabel, newSprite)
    CALLS(TabItem, OnClick)
};
