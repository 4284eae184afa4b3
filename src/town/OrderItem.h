// A note on the board of wishes. When its wish is paid, a stamp falls on it, the cat walks off, and comes back with a new one.
#pragma once

#include "app/Errand.h"
#include "engine/Component.h"
#include "town/Orders.h"

class Label;
class OrderManager;
class Sprite;

class OrderItem : public Component {
public:
    void Init(const Orders::Group& wish);        // none: a free place
    void ClickOrder();
    Routine UpdateAnimation(Errand next);

    const Orders::Group& wish() const { return orderList; }
    int group() const { return orderList.empty() ? 0 : orderList.front().group; }          // 0: it is free

    // Set in the scene.
    Link<OrderManager> orderManager;
    Link<SceneObject> taken, free;               // the note, and what it shows without a cat
    Link<Sprite> cat, bubble;
    Link<Label> name;
    std::vector<Link<SceneObject>> hopeIcons;
    Link<SceneObject> reward, collect;           // collect stands there instead when all is done
    Link<SceneObject> noticeSprite, completionMark;
    Link<SceneObject> careSprite;                // a piece of furniture is at work for the cat

    FIELDS(OrderItem, orderManager, taken, free, cat, bubble, name, hopeIcons, reward, collect, noticeSprite, completionMark, careSprite)
    CALLS(OrderItem, ClickOrder)

    void OnWake() override;
    void OnStep() override;                      // the care may end meanwhile
    void OnDisable() override;                   // the board was closed: nobody is left on the way

private:
    void SetCareNotice();
    float home = 0;                              // the cat's place
    int steps = 0;
    Orders::Group orderList;
};
