// A flower or a dish that the player can ask for; a dish with what it is made of.
#pragma once

#include "engine/Component.h"

class Label;
class PostManager;
class Sprite;

class RequestBoxItem : public Component {
public:
    void Init(PostManager& post, int mstId, bool chosen);
    void Click();

    Link<Sprite> card, icon;
    Link<Label> nameLabel, countLabel;
    Link<SceneObject> check;
    std::vector<Link<Sprite>> ingredients;
    std::vector<Link<Label>> ingredientNums;

    FIELDS(RequestBoxItem, card, icon, nameLabel, countLabel, check, ingredients, ingredientNums)
    CALLS(RequestBoxItem, Click)

private:
    Link<PostManager> postManager;
    int mstId = 0;
};
