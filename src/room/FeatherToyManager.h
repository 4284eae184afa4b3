// The teaser: the item box hands one over, it hangs in the room until a finger takes it to a cat. That cat plays with it and
// loves the player more for it; the teaser is used up.
#pragma once

#include "engine/Component.h"
#include "engine/Input.h"
#include "engine/OfScene.h"

class CatManager;
class Collider;
class Sprite;
class TouchMove;
struct Mst_Feather_Toy;

class FeatherToyManager : public Component {
public:
    inline static Link<FeatherToyManager> Instance;
    inline static OfScene<bool> IsUse, IsPress;      // one is out; … and at the finger

    void SetFeatherToy(const Mst_Feather_Toy* toy);
    void SetFeatherToy(const std::string& id);       // by name
    void Press(bool isDown);
    void Use(CatManager& cat);                       // the finger has brought it there
    void Cancel();
    static void CancelStatic();

    static std::string GetImageNameQuil(int id);     // in the atlas "normal"
    static std::string GetSpritePath(int id);        // as a cat holds it

    Link<Sprite> featherToySprite;                   // with its touch box
    Link<SceneObject> fingerObject;                  // points at it until it is taken
    Link<TouchMove> touchMove;
    FIELDS(FeatherToyManager, featherToySprite, fingerObject, touchMove)
    CALLS(FeatherToyManager, SetFeatherToy, Cancel)

    void OnStart() override { Instance = *this; }
    void OnStep() override;

private:
    SceneObject& Toy() const;
    Finger finger;                                   // that holds it
    const Mst_Feather_Toy* currentFeatherToy = nullptr;
    float fingerAngle = 0;                           // in turns
};

// On the touch box.
class FeatherToyItem : public Component {
public:
    void OnPress(bool isDown) { FeatherToyManager::Instance->Press(isDown); }
    FIELDS(FeatherToyItem)
    CALLS(FeatherToyItem, OnPress)
};
