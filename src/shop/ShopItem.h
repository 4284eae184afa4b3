// A tile of the shop: one piece of furniture or one recipe. ShopWindow fills the few that are seen.
#pragma once

#include "engine/Component.h"

class Button;
class Label;
class ShopWindow;
class Sprite;
struct Mst_Building;
struct Mst_Recipe;
struct Mst_Shop_Item;

class ShopItem : public Component {
public:
    void Init(const Mst_Shop_Item* item, bool newRelease);      // none: an empty place
    void OpenConfirmationWindow();                   // of touches

    // ---- set in the scene
    Link<ShopWindow> shopWindow;
    Link<Button> buttonCollider;
    Link<Sprite> itemSprite, backSprite, payIcon;
    Link<Label> nameLabel, priceLabel, unlockLevelLabel, createNumLabel;
    Link<SceneObject> priceObject, lockObject, soldOutObject, newReleaseObject, createObject, putOnFunction, soundFunction;

    FIELDS(ShopItem, shopWindow, buttonCollider, itemSprite, backSprite, payIcon, nameLabel, priceLabel, unlockLevelLabel,
           createNumLabel, priceObject, lockObject, soldOutObject, newReleaseObject, createObject, putOnFunction, soundFunction)
    CALLS(ShopItem, OpenConfirmationWindow)

private:
    void SetBuilding(const Mst_Building& building);
    void SetRecipe(const Mst_Recipe& recipe);
    void ShowState(bool locked, bool soldOut);
    const Mst_Shop_Item* shown = nullptr;
};
