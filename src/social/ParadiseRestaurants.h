// The two restaurants: every guest has a bowl, which is there as long as the guest.
#pragma once

#include "social/ParadiseAreaBase.h"

class ParadiseRestaurant : public ParadiseAreaBase {
public:
    std::vector<Link<SceneObject>> restaurantObjects;    // by level: it holds the places, and each of them a bowl
    FIELDS(ParadiseRestaurant, restaurantObjects)

protected:
    virtual bool GuestsLookRight() const = 0;
    void Initialize() override;
    void StartAnimation(ParadiseCatManager& cat) override;
    void FinishAnimation(ParadiseCatManager& cat) override;

private:
    SceneObject& Place(int index) const;
};

class ParadiseAreaRestaurant1 : public ParadiseRestaurant {
public:
    int buildingId() const override { return 3; }
    FIELDS(ParadiseAreaRestaurant1)

protected:
    bool GuestsLookRight() const override { return true; }
};

class ParadiseAreaRestaurant2 : public ParadiseRestaurant {
public:
    int buildingId() const override { return 8; }
    FIELDS(ParadiseAreaRestaurant2)

protected:
    bool GuestsLookRight() const override { return false; }
};
