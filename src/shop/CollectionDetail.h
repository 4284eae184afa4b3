// A closer look at one entry of the collections: how often, what the next rank needs, where it is made; of a series of furniture
// which pieces the player has had, and what the last rank gives.
#pragma once

#include "engine/Component.h"

class Label;
class MessageWindow;
class RecycledRows;
class Sprite;

class CollectionDetail : public Component {
public:
    void Open(int id);

    // Set in the scene.
    Link<MessageWindow> window;
    Link<Sprite> icon, harvestSprite, rewardIcon;
    Link<Label> titleLabel, currentLabel, nextLabel, harvestLabel, rewardLabel, rewardName;
    std::vector<Link<Sprite>> rankStars;
    Link<SceneObject> harvest, series;           // one of them is shown
    Link<SceneObject> completeObject;
    Link<RecycledRows> pieces;
    FIELDS(CollectionDetail, window, icon, harvestSprite, rewardIcon, titleLabel, currentLabel, nextLabel, harvestLabel, rewardLabel, rewardName,
           rankStars, harvest, series, completeObject, pieces)

private:
    void ShowItem(int id);
    void ShowSeries(int color);
};
