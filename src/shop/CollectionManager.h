// The album of stamps: 44 pieces that the capsule machine gives. It shows which ones the player has, hints at the others, and
// brings a new cat for 5, 10, 20, 30 and 40 of them.
#pragma once

#include "data/SaveDataTypes.h"
#include "engine/Component.h"

class Label;
class MessageWindow;
class RecycledRows;
class Sprite;

class CollectionManager : public Component {
public:
    static constexpr int Collection_Type_Num = SharedState::Collection_Type_Num;
    struct ItemGetInfo {
        int cat, collectionNum;                  // who comes, for how many kinds
    };
    static constexpr ItemGetInfo itemGetInfoList[] = {{25, 5}, {26, 10}, {27, 20}, {51, 30}, {52, 40}};
    static bool GetItemCheck(int id);            // that cat waits to be fetched

    void OpenCollectionWindow();
    void OpenHamsterGetWindow(std::string id);   // fetches a cat, from 1, or says how many stamps are missing

    // Set in the scene.
    Link<MessageWindow> collectionWindow, tooEarlyWindow;
    Link<RecycledRows> rows;
    std::vector<Link<Sprite>> gifts;             // the cats above the stamps; each has a "Badge"
    Link<Sprite> meter;
    Link<Label> count;

    FIELDS(CollectionManager, collectionWindow, tooEarlyWindow, rows, gifts, meter, count)
    CALLS(CollectionManager, OpenCollectionWindow, OpenHamsterGetWindow)

private:
    void ShowGifts();
};

// A stamp's place in it.
class CollectionItem : public Component {
public:
    void Init(int kind, int have, bool isNew);
    void OpenItemMessageWindow();                // tells where a missing one can be found

    Link<Sprite> sprite, place;
    Link<Label> numLabel;
    Link<SceneObject> number, newSprite, strip;  // strip: behind each row of four
    Link<MessageWindow> hint;
    FIELDS(CollectionItem, sprite, place, numLabel, number, newSprite, strip, hint)
    CALLS(CollectionItem, OpenItemMessageWindow)

private:
    int type = 0, getNum = 0;
};
