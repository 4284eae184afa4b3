// Two cats that sleep side by side and dream of a kitten: one pair at a time, of grown cats that love the player fully. How long
// they sleep says how likely the kitten is. Meanwhile neither can move. Once the time is over, or paid for, the player wakes them:
// they are back among the others, and so is their kitten.
#pragma once

#include "data/Need.h"
#include "data/UserItems.h"
#include "engine/Component.h"

class AnimalSpriteAnime;
class BuyDiamondButton;
class CageManager;
class Label;
class MessageWindow;
class Sprite;

// The two of them, side by side.
class CouplingBed : public Component {
public:
    void Show(const std::vector<CatRow>& pair);
    Routine Wake(int kitten, float size);        // their heart beats, and out of it hops the kitten; 0: nobody
    void Move(const std::vector<int>& how);
    std::vector<int> frames;                     // what they do until then
    std::vector<Link<AnimalSpriteAnime>> icons;
    std::vector<Link<Label>> names;
    Link<SceneObject> heart;
    Link<Sprite> kittenSprite;
    FIELDS(CouplingBed, frames, icons, names, heart, kittenSprite)
};

// How long may they dream?
class MagniTime : public Component {
public:
    void Show(int hours, int percent, bool chosen);
    Link<Sprite> frame, heart;
    Link<Label> timeLabel, magniLabel;
    Link<SceneObject> check;
    FIELDS(MagniTime, frame, heart, timeLabel, magniLabel, check)
};

class CouplingCheckWindow : public Component {
public:
    static constexpr int needLevel = Need::StarLevel(3);
    static bool MayPair(const CatRow& cat);
    static bool Dreams(const CatRow& cat);       // with its pair, also once the dream is over: until they are woken
    void BeginPair(const CatRow& first);         // lets the player choose the other one, or shows who dreams already
    void OpenChoice(const std::vector<CatRow>& pair);
    void SetMagniTime(const std::string& index);
    void SaveMagni();                            // sweet dreams

    static bool OpenFor(const CatRow& cat);      // false: this one is awake
    void BuyShort();                             // ends the dream now
    void Next();                                 // wakes them

    // ---- set in the scene. Of the pair, the left one comes first
    Link<MessageWindow> window, bornWindow, choiceWindow, fullWindow;
    Link<BuyDiamondButton> placesButton;         // room for more kittens
    Link<SceneObject> babyFooterObject;          // on the tile of the cats: how long they still sleep
    Link<CouplingBed> bed, choiceBed;
    std::vector<Link<MagniTime>> magniTimeList;
    Link<Sprite> bornSprite;
    Link<Label> bornLabel;
    Link<Sprite> heartSprite, gaugeSprite;
    Link<Label> restTimeLabel, priceLabel, desLabel;
    Link<SceneObject> buyShortObject, nextObject;
    Link<BuyDiamondButton> buyShortButton;
    Link<CageManager> cageManager;
    FIELDS(CouplingCheckWindow, window, bornWindow, choiceWindow, fullWindow, placesButton, babyFooterObject, bed, choiceBed, magniTimeList, cageManager, bornSprite, bornLabel,
           heartSprite, gaugeSprite, restTimeLabel, priceLabel, desLabel, buyShortObject, nextObject, buyShortButton)
    CALLS(CouplingCheckWindow, BuyShort, Next, SetMagniTime, SaveMagni)

    void OnStep() override;

private:
    void Open();
    static int CheckNewCat();                    // a kind that is only born, and that the player lacks; mostly 0
    static void Bear(int kind, bool newCat);
    static int Price();                          // diamonds, for each hour that is left
    static std::vector<CatRow> Pair();
    void ShowFooter() const;
    void TellOfBirth();
    RoutineHandle birth;                         // is being seen
    std::vector<CatRow> chosen;
    int magniIndex = 0;
};
