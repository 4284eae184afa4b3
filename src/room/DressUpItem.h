// One thing to wear in the hamster's dressing room. The player may have several of it: they make it better in the race.
#pragma once

#include "engine/Component.h"
#include "room/DressUp.h"

class DressUpWindow;
class HamsterPicture;
class Label;
class Sprite;

class DressUpItem : public Component {
public:
    void Show(DressUp::Type category, int itemNo, bool isNew);
    void Click();
    DressUp::Type category = DressUp::Type::head;
    int itemNo = 0;

    // ---- set in the scene
    Link<DressUpWindow> dressUpWindow;
    Link<HamsterPicture> hamsterAnimation;
    Link<Sprite> frame;
    Link<SceneObject> itemSprite;                // nobody knows yet what it is
    Link<SceneObject> checkSprite, newSprite, itemNumObject;
    Link<Label> itemNumLabel;
    FIELDS(DressUpItem, dressUpWindow, hamsterAnimation, frame, itemSprite, checkSprite, newSprite, itemNumObject, itemNumLabel)
    CALLS(DressUpItem, Click)
};
