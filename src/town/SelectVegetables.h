// What shall grow in a planter: a bar with a tile for each flower. A tap on one asks and plants it; a finger that drags one out
// of the bar plants it in every empty planter of that kind that it passes.
#pragma once

#include "app/BarSlide.h"
#include "engine/Component.h"
#include "engine/Input.h"
#include "engine/OfScene.h"

class Collider;
class FurnitureManager;
class Label;
class MessageWindow;
class Panel;
class SelectVegetables;
class Sprite;
struct Mst_Item;

class SelectVegetablesButton : public Component {
public:
    void Init(const Mst_Item& plant);
    void OnPress(bool down);
    void OnClick();
    const Mst_Item* plantItem = nullptr;

    // ---- set in the scene
    Link<SelectVegetables> selectVegetables;
    Link<Sprite> card, icon;
    Link<Label> time, haveNum;
    FIELDS(SelectVegetablesButton, selectVegetables, card, icon, time, haveNum)
    CALLS(SelectVegetablesButton, OnPress, OnClick)
};

class SelectVegetables : public Component {
public:
    inline static Link<SelectVegetables> Instance;   // of the home scene
    void Open(FurnitureManager& planter);
    void Cancel();
    static bool IsChoosing() { return Instance && Instance->open; }
    static void CancelStatic() {
        if (Instance) {
            Instance->Cancel();
        }
    }

    void SelectPlant(const Mst_Item& plant);         // asks
    void StartPlant();                               // plants it
    Link<SceneObject> GetButton(const Mst_Item& plant) const;    // while it is offered

    inline static OfScene<const Mst_Item*> CropData;             // at the finger
    void SetCrop(const Mst_Item* plant);

    // ---- set in the scene
    Link<Panel> panel;                               // its place at the start is where it opens
    Link<SceneObject> cancelCollider, held;          // held: the flower at the finger
    Link<Sprite> heldSprite, createPlantSprite;
    Link<Label> createPlantNameLabel;
    Link<MessageWindow> confirmWindow;
    Link<SelectVegetablesButton> selectVegetablesButtonBase;
    FIELDS(SelectVegetables, panel, cancelCollider, held, heldSprite, createPlantSprite, createPlantNameLabel, confirmWindow,
           selectVegetablesButtonBase)
    CALLS(SelectVegetables, Cancel, StartPlant)

    void OnWake() override { Instance = *this; }
    void OnStart() override;
    void OnStep() override;

private:
    void Sow(Vec2 place);

    std::vector<Link<SelectVegetablesButton>> selectVegetablesButtonList;
    Link<FurnitureManager> selectPlanter;
    const Mst_Item* selectPlant = nullptr;
    Finger finger;                                   // that holds a flower
    Vec3 defaultPos{0, 0, 0};
    BarSlide slide;
    bool open = false;
};
