// Where cats lie or sit still: two hot springs, and the corner with cushions.
#pragma once

#include "social/ParadiseAreaBase.h"

// Places in rings round a middle.
class ParadiseAreaRings : public ParadiseAreaBase {
public:
    struct Rings {
        std::vector<int> nums;                   // places on each ring, the innermost first
        std::vector<float> spans;                // from the ring before it
        Vec3 offset{0, 0, 0};
    };
    FIELDS(ParadiseAreaRings)

protected:
    void Initialize() override;
    Vec3 Place(int index) const;
    virtual const Rings& LevelRings() const = 0;

private:
    std::vector<float> startAngles;              // of each ring, in degrees
};

class ParadiseAreaHotSpring1 : public ParadiseAreaRings {
public:
    int buildingId() const override { return 1; }
    FIELDS(ParadiseAreaHotSpring1)

protected:
    const Rings& LevelRings() const override;
    void StartAnimation(ParadiseCatManager& cat) override;
};

class ParadiseAreaRefresh1 : public ParadiseAreaRings {
public:
    int buildingId() const override { return 7; }
    FIELDS(ParadiseAreaRefresh1)

protected:
    const Rings& LevelRings() const override;
    void StartAnimation(ParadiseCatManager& cat) override;
};

// Places in rows between three corners.
class ParadiseAreaHotSpring2 : public ParadiseAreaBase {
public:
    struct HotSpringPlace2 {
        float gap = 15;                          // how far a cat may sit beside its place
        int grid = 2;                            // places in a row
        Vec3 top{0, 0, 0}, left{0, 0, 0}, right{0, 0, 0};
        FIELDS(HotSpringPlace2, gap, grid, top, left, right)
    };
    int buildingId() const override { return 6; }
    Vec3 Place(int index) const;

    std::vector<HotSpringPlace2> hotSpringPlaces;        // by level
    FIELDS(ParadiseAreaHotSpring2, hotSpringPlaces)

protected:
    void StartAnimation(ParadiseCatManager& cat) override;
};
