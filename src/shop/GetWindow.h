// "You got these!": shows what the player has just been given. Whoever opens it has granted that before.
//
//     getWindow->Open({{RewardCategory::Diamond, 0, 10}, {RewardCategory::Building, 9, 1}});
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

class Label;
class MessageWindow;
class ScrollView;
class Sprite;

struct ObtainedItem {
    RewardCategory category = RewardCategory::None;
    int id = 0, volume = 1;
};

// How it looks, so large. A thing to wear is worn, where the sprite has a "Wearer". `hide` keeps it a secret.
void SetSprite(Sprite& sprite, const ObtainedItem& item, int size, bool hide = false);
std::string NameOf(const ObtainedItem& item);
bool IsCounted(const ObtainedItem& item);        // its number says something

class GetItem : public Component {
public:
    void Initialize(const ObtainedItem& reward);

    Link<Sprite> itemSprite;
    Link<Label> nameLabel, volumeLabel;
    FIELDS(GetItem, itemSprite, nameLabel, volumeLabel)
};

class GetWindow : public Component {
public:
    // Nothing happens without any. title: what they are for, if it isn't just "You got these!"
    void Open(std::vector<ObtainedItem> rewards, const std::string& title = "");

    Link<MessageWindow> window;
    Link<ScrollView> scrollPanel;
    Link<GetItem> itemBase;                          // hidden
    Link<SceneObject> buildingObject;                // tells where furniture went
    FIELDS(GetWindow, window, scrollPanel, itemBase, buildingObject)

private:
    std::vector<Link<GetItem>> itemList;
};
