// The tower: cats climb from the ground to a board of their own, rest, and climb down again.
#pragma once

#include "social/ParadiseAreaBase.h"

class ParadiseAreaAthletic1 : public ParadiseAreaBase {
public:
    struct AthleticPos {
        bool noMove = false;                     // whoever has it stays up there
        Vec3 top{0, 0, 0}, bottom{0, 0, 0};
        FIELDS(AthleticPos, noMove, top, bottom)
    };
    struct AthleticPlace {
        std::vector<AthleticPos> athleticPos;    // one for each place
        FIELDS(AthleticPlace, athleticPos)
        float MaxPosY() const;
    };
    int buildingId() const override { return 5; }

    std::vector<AthleticPlace> athleticPlaces;   // by level
    FIELDS(ParadiseAreaAthletic1, athleticPlaces)
    void OnStep() override;

protected:
    void StartAnimation(ParadiseCatManager& cat) override;
    void FinishAnimation(ParadiseCatManager& cat) override;

private:
    struct AnimationCat {
        Link<ParadiseCatManager> cat;
        AthleticPos athleticPos;
        bool isUp = false, isStop = false;
        float animTime = 0;                      // seconds left
    };
    void ChangeAnim(AnimationCat& one);
    void Place(const AnimationCat& one, Vec3 place) const;
    std::vector<AnimationCat> animationCatList;
};
