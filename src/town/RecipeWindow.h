// What a kitchen can cook: a row for each recipe, with what it takes. Flowers that are missing can be had for diamonds, for as
// long as they would take to grow.
//
// An event may order several of its dish at once: OpenOrder asks for them, and the rest is the same.
#pragma once

#include "engine/Component.h"

#include <array>

class BuyDiamondWindow;
class FurnitureManager;
class Label;
class MessageWindow;
class RecipeWindow;
class ScrollView;
class Sprite;
struct Mst_Item;
struct Mst_Recipe;

class RecipeItem : public Component {
public:
    void Init(const Mst_Recipe& newRecipe, bool locked, bool isNew);
    void Refresh();                                  // the counts, and what it costs now
    void SetCreateFood();                            // its button

    struct Material {
        const Mst_Item* item = nullptr;              // none: an empty place
        int needed = 0, missing = 0;
    };
    static std::array<Material, 4> Materials(const Mst_Recipe& recipe, int dishes = 1);
    static int DiamondsFor(const std::array<Material, 4>& materials);          // what is missing

    const Mst_Recipe* recipe = nullptr;

    // ---- set in the scene
    Link<RecipeWindow> recipeWindow;
    Link<Sprite> recipeItemSprite;
    Link<Label> recipeNameLabel, recipeHaveNumLabel, recipeTimeLabel, recipeMoneyLabel, diamondLabel, lockLabel;
    Link<SceneObject> newLabel, lockObject, openObject, haveObject, enoughButton, missingButton;
    std::vector<Link<Sprite>> materialCards, recipeMaterialSpriteList;
    std::vector<Link<Label>> recipeMaterialNumList;
    FIELDS(RecipeItem, recipeWindow, recipeItemSprite, recipeNameLabel, recipeHaveNumLabel, recipeTimeLabel, recipeMoneyLabel,
           diamondLabel, lockLabel, newLabel, lockObject, openObject, haveObject, enoughButton, missingButton, materialCards,
           recipeMaterialSpriteList, recipeMaterialNumList)
    CALLS(RecipeItem, SetCreateFood)
};

class RecipeWindow : public Component {
public:
    inline static Link<RecipeWindow> instance;       // of the home scene
    void Open(FurnitureManager& kitchen);
    void ScrollTo(int dish);                         // in the open list

    // It costs no coins. `answered` hears true in the step in which the stove is lit for it, before that is stored; false after a no.
    void OpenOrder(FurnitureManager& kitchen, const Mst_Recipe& recipe, int dishes, std::function<void(bool cooks)> answered = [](bool) {});

    void SetCreateFood(RecipeItem& row);             // asks
    void CheckOrder();                               // cooks what was ordered, or says what is missing
    void RefuseOrder();
    void CheckMaterial();                            // cooks, if all is there
    Link<SceneObject> GetButton(const Mst_Recipe& recipe) const;       // that cooks it, while the list is open
    void CreateByDiamond();                          // pays for what is missing, and cooks

    // ---- set in the scene
    Link<MessageWindow> messageWindow, confirmationMessageWindow, chargeMessageWindow, orderWindow;
    Link<Sprite> orderSprite;
    Link<Label> orderLabel;
    std::vector<Link<SceneObject>> orderMaterials;
    Link<BuyDiamondWindow> buyDiamondWindow;
    Link<RecipeItem> recipeItemBase;
    Link<ScrollView> uIScrollView;
    Link<Sprite> createFoodSprite;
    Link<Label> createFoodNameLabel, materialValueLabel;
    std::vector<Link<Sprite>> notEnoughMaterialSpriteList;
    std::vector<Link<Label>> notEnoughMaterialNumList;
    FIELDS(RecipeWindow, messageWindow, confirmationMessageWindow, chargeMessageWindow, orderWindow, orderSprite, orderLabel,
           orderMaterials, buyDiamondWindow, recipeItemBase,
           uIScrollView, createFoodSprite, createFoodNameLabel, materialValueLabel, notEnoughMaterialSpriteList, notEnoughMaterialNumList)
    CALLS(RecipeWindow, CheckMaterial, CheckOrder, RefuseOrder, CreateByDiamond)

    void OnWake() override { instance = *this; }
    void OnStep() override;

private:
    std::vector<const Mst_Recipe*> Recipes() const;
    bool StartCreateFood(int diamonds);
    void ShowMissing();

    Link<FurnitureManager> selectKitchen;
    std::vector<Link<RecipeItem>> recipeItemList;
    std::array<RecipeItem::Material, 4> Materials() const;
    int coins() const;

    const Mst_Recipe* chosen = nullptr;
    int ordered = 0;                                 // dishes; 0: one, for the player's own coins
    std::function<void(bool)> orderAnswered = [](bool) {};
    float updateTimer = 0;
};
