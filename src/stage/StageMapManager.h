// The road of the world map: pages of 25 stages, a land each, that stand on one another. It scrolls; only the pages in sight
// exist. Clouds hide what comes after the next page. The player's cat waits beside the stage that was looked at last.
//
// After the first clear of a stage the next visit shows what has changed: the stars fall into place, the next stage opens,
// the cat walks over, and the ready window of that stage opens.
#pragma once

#include "engine/Component.h"
#include "stage/StageMapData.h"

class Camera;
class CatManager;
class Collider;
class DraggableCamera;
class Particles;
class Sprite;
class StageIcon;
class StageIconPack;
class StageSelectManager;

class StageMapManager : public Component {
public:
    static constexpr int stageMax = 400;                   // stages of a map of the main world
    static constexpr int NormalStageNum = 25;              // of a page
    inline static Link<StageSelectManager> stageSelectManager;
    static void SetNextStageMotion();                      // the newest stage has just opened: the next visit shows it
    static int Land(int page);                             // that the page shows in this world: the number of its pictures
    static const StageMapData::Page& PageOf(int page) { return StageMapData::Get().pages[std::size_t(Land(page) - 1)]; }
    static std::string GroundPicture(int land);            // 0: what lies below the first page
    static Vec2 PlaceOf(int stage);                        // where its cushion lies
    static int LastPage(int cleared, int stages);          // that a player with so many cleared stages may see

    void MoveCatIconPoint(int stage);                      // the cat goes there
    Vec2 MascotPlace() const { return mascotPlace; }       // beside the same stage
    void ShowProgress();                                   // a gate was opened, a stage was given
    StageIcon* Icon(int stage) const;                      // none: it isn't in sight

    int limitStageNo = 0;                                  // the last page that is shown

    // Set in the scene.
    Link<Camera> camera;
    Link<DraggableCamera> draggableCamera;
    Link<Collider> bounds;                                 // where the camera may go
    Link<StageIconPack> pack;                              // copied
    Link<Sprite> underSprite;                              // below the first page
    Link<SceneObject> cloudSprite;                         // over the upper edge of the last page
    std::vector<Link<SceneObject>> clouds;                 // that drift by at half the map's speed
    Link<CatManager> catIcon;
    Link<SceneObject> finger;                              // points at the first stages …
    Link<SceneObject> homeFinger;                          // … and, as long as the player has no name, at the way home
    Link<Particles> stageParticle;
    std::vector<Link<Sprite>> signs;                       // at the lower edge, in front of the map

    FIELDS(StageMapManager, limitStageNo, camera, draggableCamera, bounds, pack, underSprite, cloudSprite, clouds, catIcon, finger,
           homeFinger, stageParticle, signs)

    void OnStart() override;
    void OnStep() override;

private:
    int CurrentStage() const;
    void FitCamera();
    void LookAt(int stage);
    bool SignsHideStages() const;
    void ShowPages();
    void InitCatIcon(int stage);
    void ShowFinger();
    Vec3 BesideStage(int stage);
    Routine NextStageMotion(int stage);

    int lastGround = 0;                                    // the last page of which something can be seen
    std::vector<Link<StageIconPack>> packs;
    std::vector<float> cloudPlaces;
    float halfView = kScreenHeight / 2;                    // of what the window shows, in units of the map
    Vec2 mascotPlace{0, 0};
    int ahead = -1;                                        // the page whose ground is decoded early
};
