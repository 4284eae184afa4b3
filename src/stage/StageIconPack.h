// A page of the world map: its ground with the road, what stands beside that, and the icons of its 25 stages. The map has a
// few of them, which take the place of any page that comes into sight.
#pragma once

#include "engine/Component.h"

class MapScenery;
class Sprite;
class StageIcon;

class StageIconPack : public Component {
public:
    void Show(int page);                         // counted from 0, upwards
    void SetStageIndex();                        // its icons follow the player's progress anew
    StageIcon* Icon(int stage) const;            // none: the stage stands elsewhere

    int page = -1;

    // Set in the scene.
    Link<Sprite> ground;
    Link<MapScenery> scenery;                    // copied for each thing
    Link<StageIcon> icon;                        // copied for each stage

    FIELDS(StageIconPack, page, ground, scenery, icon)

private:
    std::vector<Link<MapScenery>> things;
    std::vector<Link<StageIcon>> stageIconList;
};
