// A cat in the list of those that may come along to the stages, with what it can do there.
#pragma once

#include "data/UserItems.h"
#include "engine/Component.h"

class CatSkillSelectWindow;
class Label;
class Sprite;

class CatSkillIcon : public Component {
public:
    void Init(const CatRow& row, bool used);
    void Select();

    // Set in the scene.
    Link<CatSkillSelectWindow> window;
    Link<Sprite> frame, animalIcon;
    Link<Label> animalName, skillLabel, skillScoreLabel, priceLabel;
    Link<SceneObject> check, price;
    FIELDS(CatSkillIcon, window, frame, animalIcon, animalName, skillLabel, skillScoreLabel, priceLabel, check, price)
    CALLS(CatSkillIcon, Select)

private:
    CatRow cat;
};
