// The stars of a stage's result. They land one a second; those that the player didn't have yet then fly to the level
// meter. The end of both is told by the names that the two templates carry.
#pragma once

#include "engine/Component.h"

class Particles;
class Sprite;
class StarManager;

// One star. As a template it stands hidden where the first of the three belongs.
class StarBase : public Component {
public:
    static constexpr float defaultScale = 0.36f, defaultScaleCenter = 0.36f;     // of `star`, once it has landed

    void Land(float scale);                      // when it is shown
    void Fly();                                  // when it is shown, to the meter

    Link<Sprite> star;
    Link<SceneObject> scaleObject, rotateObject;
    Link<SceneObject> moveTarget;                // the meter's place
    Link<SceneObject> onCompleteTarget;
    std::string onComplete;                      // called there when the last star has ended
    Link<Particles> bonusParticle, heartParticle;
    Link<StarManager> starManager;
    bool last = false, newStar = false;

    FIELDS(StarBase, star, scaleObject, rotateObject, moveTarget, onCompleteTarget, onComplete, bonusParticle, heartParticle,
           starManager)

private:
    void FinishNewStarTween();
    void Complete();
};

class StarManager : public Component {
public:
    void InitStar(int stars, int previousStars);         // of this play, and those that the stage had
    void StartNewStarTween();
    bool newStarFlag = false;                            // there is one to fly

    // Set in the scene.
    Link<StarBase> starBase, newStarBase;
    Link<SceneObject> starFrame;
    Link<Sprite> starFrameBase;                          // an empty place for a star

    void OnStep() override { UpdateStar(); }

    FIELDS(StarManager, starBase, newStarBase, starFrame, starFrameBase, starTotal, prevStarTotal, starCount)

private:
    void UpdateStar();
    SceneObject& Place(SceneObject& base, int index, const char* name) const;

    std::vector<Link<StarBase>> starList, newStarList;
    std::vector<Link<SceneObject>> starLFrameist;
    int starTotal = 0, prevStarTotal = 0, starCount = 0;
    float starDiray = 1;                                 // seconds between two stars
    float starTimer = 0, wakuTimer = 0;
};
