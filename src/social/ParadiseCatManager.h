// A cat of the plaza: the player's own, another player's, or one that the game plays itself. It walks about like the cats
// at home; beside that it has a plate with its flag and name, and says things in balloons.
#pragma once

#include "room/CatManager.h"

class ParadiseManager;
class ParadiseTextItem;
class Sprite;
class StampLoader;

class ParadiseCatManager : public CatManager {
public:
    static constexpr int TextNum = 2;                        // balloons with phrases at a time
    static constexpr float TextSpan = 60, DispTime = 5;      // between two of them; seconds that everything is seen

    int networkId = 0;                                       // other players' are above 0, those of the game's below
    bool isMyCat = false;
    void SetProfile(const std::string& country, const std::string& name);

    // To a place in the plaza, in one go.
    void SetTouchVelocity(Vec3 place, bool checkLoveMax = false) override;

    void ShowText(const std::string& text);
    void ShowStamp(int id);
    void ShowEmotion(int id);
    void ShowProfile();
    void StopText();
    void Hear(std::function<void()> shown);                  // somebody else's word: one after the other
    void SetMyCatObject(bool shown);                         // points at the own cat for a while

    // ---- in a facility
    void EnterArea(SceneObject& parent, Vec3 place, MotionType motion);
    int areaIndex = 0;                                       // its place there
    bool useAreaSortingOrder = false;
    int areaSortingOrder = 0;

    // ---- set in the scene
    Link<ParadiseManager> paradiseManager;
    Link<SceneObject> sortingParent;                         // the plaza: what stands lower there is in front
    Link<SceneObject> textParent, stampParent, profileObject, myCatObject, ring, plate;
    Link<ParadiseTextItem> textObjectBase;
    Link<StampLoader> stampLoader;
    Link<Sprite> emotionSprite, plateCard;
    std::vector<Link<Sprite>> flagSprites;
    std::vector<Link<Label>> nameLabels;
    Link<SceneObject> waterline;

    FIELDS(ParadiseCatManager, paradiseManager, sortingParent, textParent, stampParent, profileObject, myCatObject, ring, plate,
           textObjectBase, stampLoader, emotionSprite, plateCard, flagSprites, nameLabels, waterline, networkId, isMyCat)

    void OnStep() override;
    void SetSortingOrder() override;
    void TouchEventDown() override;
    void TouchEventMove() override;
    void TouchEventStationary() override;
    void TouchEventUp() override;
    void InitStationary() override;

protected:
    bool IsInside(Vec3 place) const override;

private:
    void ShowOnly(const Link<SceneObject>& shown);
    void ShowHeard();
    Routine HideLater(Link<SceneObject> shown);

    bool isProfileTouch = false;                             // a tap on somebody else's cat is under way
    std::vector<Link<ParadiseTextItem>> textObjectList;      // the oldest first
    RoutineHandle hiding;
    std::vector<std::function<void()>> heard;                // not yet shown
    float talks = 0;                                         // the last one can still be read
};
