// A stage is won. From the last move to the result: flowers go into their box, cats celebrate and set off special blocks
// with the moves that are left, and the rest of the moves turns into points.
#pragma once

#include "play/StagePart.h"
#include "room/CatManager.h"

class Particles;

class StageClear : public StagePart {
public:
    static constexpr int PlusPoint = 3000;             // for each move that is left
    static constexpr int SpecialCreateNum = 2;         // blocks that a cat sets off at once

    Routine Celebrate();
    int PointsToCome() const;                          // at least, for the moves that are left

    // ---- set in the scene
    Link<Sprite> flowerBox, catClearLogo;
    Link<Particles> flowerBoxParticle, scoreParticle;
    Link<SceneObject> catObject, clearCatObject;       // the cat on the board; the logo with the cats of the house
    Link<CatManager> catIcon;
    std::vector<Link<CatManager>> clearCatIconList;
    Link<Label> plusScoreLabel;

    FIELDS(StageClear, flowerBox, catClearLogo, flowerBoxParticle, scoreParticle, catObject, clearCatObject, catIcon,
           clearCatIconList, plusScoreLabel)

    void Begin() override;
    void Frame() override;

private:
    Routine FlowerAnimation();
    Routine CatClearLogo();
    Routine CatAnimation();
    Routine PlusScoreAnimation(int oneByOne);
    Wait BoardRests() const;
    void LetTheBoardRun();
    void SetExplosionAnime(int turnsLeft);
    bool CheckCatEatEnd() const;

    Vec3 defaultScale{1, 1, 1};
    bool clearLogoFlag = false;                        // it was shown
    bool tapped = false, hurried = false;              // by a touch that began after the last move
};
