// The floors of the home: diamonds of 12 x 12 tiles, laid out in a pyramid. A new player owns the first one.
// ExtensionManager knows which are owned, keeps the camera over them, and tells cats and furniture whether they stand
// on one of them.
#pragma once

#include "engine/Component.h"

class TouchMove;

class FloorManager : public Component {
public:
    static constexpr float Width = 948, Height = 480;
    static constexpr float TileWidth = 79, TileHeight = 40;
    static constexpr float Buffer = 25;          // who stands nearer to the edge counts as outside

    int floorId = 1;
    bool isRelease() const { return released; }  // owned
    void Initialize(const std::vector<int>& releaseId);
    // Strictly inside the floor's diamond, made wider by so much.
    bool Holds(Vec3 localPos, float wider = 0) const;

    FIELDS(FloorManager, floorId)

private:
    bool released = false;
};

class ExtensionManager : public Component {
public:
    inline static Link<ExtensionManager> Instance;               // of the home scene
    inline static bool SelectInterior = false;                   // an interior is being placed …
    inline static bool IsRemoveFloorInterior = false;            // … or taken away
    void CreateInstance() { Instance = *this; }

    void Set();                                                  // takes over the list of owned floors
    bool IsCheckInsideFloor(Vec3 localPos);                      // on an owned floor, not at its edge
    // Only x and y count; a point on an edge is outside.
    static bool HittestPointPolygon(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3 point);

    std::vector<Link<FloorManager>> floorManagers;
    Link<TouchMove> touchMove;

    void OnStart() override { Set(); }
    void OnStep() override;

    FIELDS(ExtensionManager, floorManagers, touchMove)

private:
    std::string prevExtension;
    bool isInit = false;
};
