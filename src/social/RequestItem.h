// One of the four wishes that a player can have at the post box: empty, chosen, sent, or not open yet.
#pragma once

#include "data/SaveDataTypes.h"
#include "engine/Component.h"

class Button;
class Label;
class PostManager;
class Sprite;

class RequestItem : public Component {
public:
    using Data = RequestItemData;
    // So many helps open each slot.
    static constexpr int LockNumList[] = {0, 0, 100, 400};
    static int GetSlotCount();                   // the last open one, from 0

    void Init(PostManager& post, int index);
    void Select();
    void SetSelected(bool chosen);
    bool forDishes() const { return index % 2 == 1; }          // the others ask for flowers
    Data data() const;

    int index = 0;

    // ---- set in the scene
    Link<Sprite> card, requestIcon;
    Link<SceneObject> emptyObject;               // nothing is wished for yet
    Link<SceneObject> lockObject, conditionObject, requestObject;      // shut; how much is missing; on its way
    Link<Label> conditionNumLabel, restTimeLabel;
    Link<Button> button;

    FIELDS(RequestItem, index, card, emptyObject, requestIcon, lockObject, conditionObject, requestObject, conditionNumLabel, restTimeLabel, button)
    CALLS(RequestItem, Select)

    void OnStep() override;

private:
    Link<PostManager> postManager;
    bool locked = false, selected = false;
    int shownItem = -1;
};
