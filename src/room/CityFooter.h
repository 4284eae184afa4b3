// The bar at the home's lower edge leads to the puzzle, and tells of new collections in the shop.
#pragma once

#include "engine/Component.h"

class Label;

class CityFooter : public Component {
public:
    void StageStart() { StageStartStatic(); }
    static void StageStartStatic();

    Link<Label> stageLabel;                      // which stage comes next
    Link<SceneObject> shopNoticeObject;          // until the player has opened the latest collection

    FIELDS(CityFooter, stageLabel, shopNoticeObject)
    CALLS(CityFooter, StageStart, OnLocalize)

    void OnStart() override;
    void OnStep() override;
    void OnLocalize();

private:
    int latestCollection = 0;
};
