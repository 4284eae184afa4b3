// A button that leads to films for a reward. It shows while there are some; where they rest, it is dim and counts down.
//     { "use": "FilmSign", "offer": "/Film" }
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

class BuyDiamondWindow;
class Collider;
class Label;
class OrvidAdsButton;
class Sprite;

class FilmSign : public Component {
public:
    // Set in the scene.
    Link<OrvidAdsButton> offer;
    Link<SceneObject> buttonObject, timeObject;
    Link<Label> timeLabel;
    Link<Collider> boxCollider;
    std::vector<Link<Sprite>> halfAlphaSpriteList;
    bool cageHideButton = true;                          // not at home, whose own buttons lead there
    Link<BuyDiamondWindow> buyDiamondWindow;             // and only while this is on sale there
    CatalogueItem dispItemType = CatalogueItem::Max;

    FIELDS(FilmSign, offer, buttonObject, timeObject, timeLabel, boxCollider, halfAlphaSpriteList, cageHideButton, buyDiamondWindow, dispItemType)
    void OnStep() override;
};
