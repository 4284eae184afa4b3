// Which cat helps with its skill in the stages: one of those at home that love the player fully. The player's last choice
// counts as long as that cat is there; else the first that knows its skill comes along. A skill is learned once, for coins.
//
// The window stands on the world map; its button shows who comes along, and for how long she still rests.
#pragma once

#include "data/UserItems.h"
#include "engine/Component.h"

#include <optional>

class BuyDiamondWindow;
class CatSkillIcon;
class Grid;
class Label;
class MessageWindow;
class ScrollView;
class Sprite;

class CatSkillSelectWindow : public Component {
public:
    inline static std::optional<CatRow> UseCat;      // none: nobody

    void Open();
    void Introduce();                                          // she offers her help, or says how a cat comes to it
    void Introduced();
    void SelectCatSkill(const CatRow& cat);                    // or asks whether it shall learn its skill
    void Unlock();                                             // yes

    // Set in the scene.
    Link<MessageWindow> catSelectWindow, unlockWindow, introduction;
    Link<CatSkillIcon> catIconBase;                            // hidden: every row of the list is a copy of it
    Link<Grid> grid;
    Link<ScrollView> scrollView;
    Link<SceneObject> catSkillObject, baloon;                  // the button; its mark, until a skill has been learned
    Link<Sprite> catSkillButton, unlockCatIcon, introducedCat; // faces
    Link<Label> restTimeLabel, unlockText, coinValueLabel;
    Link<BuyDiamondWindow> shop;
    FIELDS(CatSkillSelectWindow, catSelectWindow, unlockWindow, catIconBase, grid, scrollView, catSkillObject, baloon, catSkillButton,
           unlockCatIcon, restTimeLabel, unlockText, coinValueLabel, shop, introduction, introducedCat)
    CALLS(CatSkillSelectWindow, Open, Introduced, Unlock)

    void OnStart() override;
    void OnStep() override;

private:
    static std::vector<CatRow> Cats();
    void Use(const CatRow& cat);
    void CreateCatIcon();
    std::vector<Link<CatSkillIcon>> catIconList;
    std::optional<CatRow> pupil;                               // who may learn its skill
};
