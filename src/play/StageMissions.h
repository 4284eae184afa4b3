// The goals of a stage: an icon with a counter for each that is still open. Nothing is won before `missionList` is empty.
#pragma once

#include "play/StagePart.h"

class StageMissions : public StagePart {
public:
    std::vector<Link<SceneObject>> missionList;        // icons of the open ones
    std::vector<Link<SceneObject>> colorIcons;
    std::vector<Link<Label>> colorRestLabels;
    std::vector<int> colorRestTotals;                  // blocks to clear, by colour
    void UpdateMission();                              // looks at the board
    bool NearlyDone() const;                           // little is left to do
    void UpdateMissionLayout(std::vector<Link<SceneObject>> icons);

    // ---- set in the scene
    Link<SceneObject> clearBlockA, clearBlockB, clearBlockC, plateIcon, enemyIcon, flowerIcon, ribbonIcon, loopPlateIcon,
        cloverIcon, colorIconOriginal, restScoreRoot;
    Link<SceneObject> scorePlace;                      // the score's line below the icons: it takes their place, too
    Link<Label> clearBlockARestLabel, clearBlockBRestLabel, clearBlockCRestLabel, plateRestLabel, enemyRestLabel,
        flowerRestLabel, ribbonRestLabel, loopPlateRestLabel, cloverRestLabel, restScoreLabel, restScoreLabelMax,
        restScoreLabelBig;
    Link<Sprite> flowerSprite;
    float layoutWidth = 0, layoutLeftPos = 0;          // from icon to icon; where the row begins

    FIELDS(StageMissions, missionList, clearBlockA, clearBlockB, clearBlockC, plateIcon, enemyIcon, flowerIcon, ribbonIcon,
           loopPlateIcon, cloverIcon, colorIconOriginal, restScoreRoot, scorePlace, clearBlockARestLabel,
           clearBlockBRestLabel, clearBlockCRestLabel, plateRestLabel, enemyRestLabel, flowerRestLabel, ribbonRestLabel,
           loopPlateRestLabel, cloverRestLabel, restScoreLabel, restScoreLabelMax, restScoreLabelBig, flowerSprite,
           layoutWidth, layoutLeftPos)

    void Begin() override;
    void Frame() override { UpdateMission(); }

private:
    void UpdateScoreMission();
    void PlaceScore();
    bool scoreAlone = false;
    Vec3 besideGoals;                                  // the score's place there
};
