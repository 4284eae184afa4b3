// One floor of the home: a diamond of 12 x 12 tiles with a ground and a fence of its own, or meadow that can be bought.
// ExtensionManager tells it which.
#pragma once

#include "town/Interiors.h"

class ExtensionManager;
class Label;
class TweenPosition;
class WorldSprite;

class FloorManager : public Component {
public:
    static constexpr float Width = 948, Height = 480;
    static constexpr float TileWidth = 79, TileHeight = 40;
    static constexpr float Buffer = 25;          // who stands nearer to the edge counts as outside

    // Floors lie in a pyramid: the first row holds floor 1, the second 2 and 3, the third 4 to 6 …
    static int Row(int floorId);

    bool isRelease() const { return released; }  // owned
    void Initialize(const std::vector<int>& releaseId);
    // Strictly inside the floor's diamond, made wider by so much.
    bool Holds(Vec3 localPos, float wider = 0) const;

    // ---- ground that isn't owned yet
    void ShowOffer(bool next, int price);        // next: it lies beside owned ground. Price 0: too early, no sign
    void ShowSign(bool shown);
    void TapFloorExtension();                    // the player wants it
    void SetWarningText(const std::string& text);          // rises over the ground and fades

    void DropIn();                               // it has just been bought

    // ---- choosing a floor
    void SetArrowObject(bool active);            // it can be tapped
    void TapInteriorCollider();

    // ---- how it looks
    void ResetSprite();                          // as it is stored
    void SetFloorSprite(int buildingId);
    void SetFenceSprite(int buildingId);         // 0 or less: none

    // ---- set in the scene
    Link<ExtensionManager> extensionManager;
    int floorId = 1;
    std::vector<Link<SceneObject>> stairs, stepCollider;     // shown while it is owned; while it is not
    Link<SceneObject> stairFenceL, stairFenceR;  // towards the row before it: they go when both floors are owned
    Link<SceneObject> meadow;                    // what grows there before
    Link<WorldSprite> floorSprite;
    std::vector<Link<WorldSprite>> fenceSprite;
    Link<SceneObject> floorCollider;             // takes taps while it isn't owned
    Link<SceneObject> plot, sign;                // ground for sale
    Link<Label> priceLabel;
    Link<Label> warningLabel;
    Link<SceneObject> interiorCollider;          // takes taps while a floor is to be chosen
    Link<TweenPosition> arrowObject;

    FIELDS(FloorManager, extensionManager, floorId, stairs, stepCollider, stairFenceL, stairFenceR, meadow,
           floorSprite, fenceSprite, floorCollider, plot, sign, priceLabel, warningLabel,
           interiorCollider, arrowObject)
    CALLS(FloorManager, TapFloorExtension, TapInteriorCollider)

    void OnStep() override;

private:
    static constexpr float warningBottom = -50, warningTop = 50;
    void PlaceWarning(float height);
    bool released = false;
    float warningCount = -1;                     // seconds since it appeared; below 0: there is none
    InteriorLoader floorLoader, fenceLoader;
};
