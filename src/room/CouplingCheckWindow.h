// Two cats that sleep side by side and dream of a kitten. Pairs come with what a player brings from an older game; meanwhile
// neither can move. Once the time is over, or paid for, the player wakes them: they are back among the others, with their kitten.
#pragma once

#include "data/UserItems.h"
#include "engine/Component.h"

class AnimalSpriteAnime;
class BuyDiamondButton;
class Label;
class MessageWindow;
class Sprite;

class CouplingCheckWindow : public Component {
public:
    static bool OpenFor(const CatRow& cat);      // false: this one is awake
    void BuyShort();                             // ends the dream now
    void Next();                                 // wakes them

    // ---- set in the scene. Of the pair, the left one comes first
    Link<MessageWindow> window, bornWindow;
    Link<Sprite> bornSprite;
    Link<Label> bornLabel;
    std::vector<Link<AnimalSpriteAnime>> icons;
    std::vector<Link<Label>> names;
    Link<Sprite> heartSprite, gaugeSprite;
    Link<Label> restTimeLabel, priceLabel, desLabel;
    Link<SceneObject> buyShortObject, nextObject;
    Link<BuyDiamondButton> buyShortButton;
    FIELDS(CouplingCheckWindow, window, bornWindow, bornSprite, bornLabel, icons, names, heartSprite, gaugeSprite, restTimeLabel,
           priceLabel, desLabel, buyShortObject, nextObject, buyShortButton)
    CALLS(CouplingCheckWindow, BuyShort, Next)

    void OnStep() override;

private:
    void Open();
    static void Bear(int kind);
    static int Price();                          // diamonds, for each hour that is left
    static std::vector<CatRow> Pair();
};
