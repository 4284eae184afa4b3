// The ground of the home: which floors are owned, what they cost, and how they and the walls are dressed. It keeps the camera
// over them, and tells cats and furniture whether they stand on one of them.
#pragma once

#include "town/FloorManager.h"

class TouchMove;

class ExtensionManager : public Component {
public:
    inline static Link<ExtensionManager> Instance;               // of the home scene
    inline static bool SelectInterior = false;                   // an interior is being placed …
    inline static bool IsRemoveFloorInterior = false;            // … or taken away
    void CreateInstance() { Instance = *this; }

    void Set();                                                  // takes over the list of owned floors
    // The first floor whose diamond, made wider by so much, holds the point. None: it lies beside them all.
    Link<FloorManager> FloorAt(Vec3 localPos, float wider = 0) const;
    bool IsCheckInsideFloor(Vec3 localPos);                      // on an owned floor, not at its edge
    // Only x and y count; a point on an edge is outside.
    static bool HittestPointPolygon(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3 point);

    void SetWall();                                              // the wallpaper as it is stored

    // ---- set in the scene
    std::vector<Link<FloorManager>> floorManagers;
    Link<TouchMove> touchMove;
    Link<SceneObject> wallParent;                                // every sprite below shows the wallpaper

    FIELDS(ExtensionManager, floorManagers, touchMove, wallParent)

    void OnStart() override;
    void OnStep() override;

private:
    void ShowWall(int buildingId);
    std::string prevExtension;
    bool isInit = false;
    InteriorLoader wallLoader;
};
