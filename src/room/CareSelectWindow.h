// Which cat a piece of care furniture shall take: a bar with those that live at home. One that wishes for just this care has a
// heart; one that is being cared for already can't be chosen.
#pragma once

#include "data/UserItems.h"
#include "engine/Component.h"

class CareSelectWindow;
class CatManager;
class FurnitureManager;
class Label;
class MessageWindow;
class ScrollView;
class Sprite;

class CareSelectButton : public Component {
public:
    void SetInfo(const CatRow& cat, bool wishes);
    void SelectCat();
    void ShowChosen(bool chosen);
    bool busy = false;
    CatRow catData;

    // ---- set in the scene
    Link<CareSelectWindow> careSelectWindow;
    Link<SceneObject> card;                          // what rises when it is chosen
    Link<Sprite> frame, back, catSprite;
    Link<SceneObject> orderFlag, lockObject, babyIcon;
    Link<Label> nameLabel;
    FIELDS(CareSelectButton, careSelectWindow, card, frame, back, catSprite, orderFlag, lockObject, babyIcon, nameLabel)
    CALLS(CareSelectButton, SelectCat)
};

class CareSelectWindow : public Component {
public:
    inline static Link<CareSelectWindow> Instance;   // of the home scene
    void Open(FurnitureManager& furniture);
    bool Open(int type);                             // the first free one of this type; false: there is none
    void SelectCat(CareSelectButton& button);
    void Choose(int catNo, int identityNo);          // nobody while it is busy: the player had this one in mind
    void StartCare();                                // the button
    void CloseFinish();
    static bool IsChoosing() { return Instance && Instance->furnitureManager; }

    // ---- set in the scene
    Link<MessageWindow> animalSelectWindow;
    Link<CareSelectButton> careSelectButtonBase;
    Link<ScrollView> uIScrollView;
    Link<Label> titleLabel, startLabel;
    Link<SceneObject> startButton;
    FIELDS(CareSelectWindow, animalSelectWindow, careSelectButtonBase, uIScrollView, titleLabel, startLabel, startButton)
    CALLS(CareSelectWindow, StartCare, CloseFinish)

    void OnWake() override { Instance = *this; }

private:
    void ShowCats();
    void BringIntoView();                            // who is chosen
    void Choose(const Link<CareSelectButton>& button);
    Link<CatManager> preview;                        // how it would look
    Link<FurnitureManager> furnitureManager;
    std::vector<Link<CareSelectButton>> careSelectButtonList;
    Link<CareSelectButton> selectCat;
};
