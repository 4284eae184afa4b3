// A place on a wall where a painting can hang.
#pragma once

#include "town/Interiors.h"

class ExtensionManager;
class TweenPosition;
class WorldSprite;

class WallPaintingManager : public Component {
public:
    void Initialize(const std::vector<int>& releaseId);
    bool isRelease() const { return released; }          // its floor is owned
    void ResetSprite();                                  // as it is stored
    void SetPaintingSprite(const Mst_Building* painting);        // none: the bare wall
    void SetArrowObject(bool active);                    // it can be chosen
    void Click();

    // ---- set in the scene
    Link<ExtensionManager> extensionManager;
    int floorId = 1, floorIndex = 0;                     // which place on that floor
    Link<WorldSprite> paintingRenderer, frameRenderer;
    Link<SceneObject> baseObject;                        // shown while it can be chosen
    Link<TweenPosition> arrowObject;
    Link<SceneObject> touch;

    FIELDS(WallPaintingManager, extensionManager, floorId, floorIndex, paintingRenderer, frameRenderer, baseObject, arrowObject,
           touch)
    CALLS(WallPaintingManager, Click)

private:
    InteriorLoader paintingLoader;
    bool released = false, choosing = false;
};
