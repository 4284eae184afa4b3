// The card of one cat of the player: its name, how much it loves the player, what it eats and can do. From here it moves in
// or out, and gets a dish. CageWindowManager::OpenCatInfoWindow opens it.
#pragma once

#include "data/UserItems.h"
#include "engine/Component.h"

#include <optional>

class AnimalSpriteAnime;
class Button;
class CageManager;
class Label;
class MessageWindow;
class Sprite;
struct Mst_Cat;

class CatInfoWindow : public Component {
public:
    void Open(int catNo, int identityNo);
    void Stroke();                               // its portrait likes it, too, and one hears more about it
    void ToggleHome();
    void ToggleFavorite();
    void OpenCatNameInputWindow();
    void Feed();
    void OpenSparkles();                         // what it wears
    void SayGoodBye();                           // to a small one
    void PairUp();

    // ---- set in the scene
    Link<MessageWindow> catStatusWindow, animalsCareWindow;
    Link<CageManager> cageManager;
    Link<AnimalSpriteAnime> portrait;
    Link<Label> titleLabel, breedLabel, strokeNumLabel, eatNumLabel, dishLabel, loveLabel, aboutLabel, homeLabel, skillLabel, skillScoreLabel, skillRestLabel, feedLove, feedExp;
    Link<Sprite> loveBarSprite, dishSprite, feedSprite;
    Link<SceneObject> favoriteMark, babyMark, heart, skillRow, skillScoreRow, skillRest;
    Link<SceneObject> homeButton, sellButton, mixButton;
    Link<Button> feedButton;
    CallList onFeed;                             // closes what else is open
    FIELDS(CatInfoWindow, catStatusWindow, animalsCareWindow, cageManager, portrait, titleLabel, breedLabel,
           strokeNumLabel, eatNumLabel, dishLabel, loveLabel, aboutLabel, homeLabel, skillLabel, skillScoreLabel, skillRestLabel, feedLove, feedExp, loveBarSprite,
           dishSprite, feedSprite, favoriteMark, babyMark, heart, skillRow, skillScoreRow, skillRest, feedButton, homeButton, sellButton, mixButton,
           onFeed)
    CALLS(CatInfoWindow, Stroke, ToggleHome, ToggleFavorite, OpenCatNameInputWindow, Feed, OpenSparkles, SayGoodBye, PairUp)

    void OnStep() override;

private:
    void UpdateStatus();
    int Dish() const;                            // what the player would give it: its favourite, if there is one; 0: nothing
    std::optional<CatRow> cat;
    const Mst_Cat* kind = nullptr;
    float updateTimer = 0, purrTimer = 0;
    bool ofTaste = false;                        // what is told about it is its favourite dish
};
