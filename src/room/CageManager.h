// The controller of the home scene: makes its cats out of the player's rows, lets the furniture be placed, and answers
// what cats, props and windows ask: who is in this room, whether a window blocks touches, what the finger holds.
#pragma once

#include "data/Tbl_User_Item.h"
#include "engine/Component.h"

class CatManager;
class CreateFurniture;
class ExtensionManager;
class MessageWindow;
class TouchMove;

class CageManager : public Component {
public:
    inline static int catNum = 0;                                    // cats that are shown in the room

    static std::vector<Tbl_User_Item> GetCageCats(int cageNo);       // the rows of the cats in that room
    static std::vector<Tbl_User_Item> GetCageCatsShuffle(int cageNo);
    static int GetEquipEffectId(const std::vector<Tbl_User_Item>& effects, int catId, int identityNo);     // 0: none

    std::vector<Link<CatManager>> GetCatManagerList() const;         // all animals of the room, hidden ones too
    Link<CatManager> GetCatManager(int catNo, int identityNo) const;
    Vec3 GetRandomPosition();                                        // somewhere on the owned floors
    bool IsSeen(Vec3 place) const;                                   // a cat that stands there is well in view

    // ---- may a touch of the room act?
    bool CheckWindowOpen() const;                                    // a window that blocks the room is open
    bool CheckCatsCatch() const;                                     // the finger holds an animal

    void DoubleTouch(Vec3 touchPos);                                 // calls one cat to that place in the world

    // ---- set in the scene
    Link<CatManager> catBase;                                        // hidden: every actor is a copy of it
    Link<ExtensionManager> extensionManager;
    Link<CreateFurniture> createFurniture;
    Link<TouchMove> touchMove;
    int cageNo = 0;                                                  // the room that the scene shows; 0 is the home
    // Cats from the neighbourhood, who come by while fewer than so many are there. New friends without a room always do.
    std::vector<int> neighbours;
    int company = 0;

    FIELDS(CageManager, catBase, extensionManager, createFurniture, touchMove, cageNo, neighbours, company)

    void OnEnable() override;
    void OnLateStep() override;

private:
    void CreateCat();
    void CreateNeighbours();
    CatManager& CreateActor(const std::string& name, int catNo, int identityNo);
    bool CheckCatCapacity(int n) const;

    bool initialize = false;
    std::vector<Link<MessageWindow>> messageWindowList;
    std::vector<Link<CatManager>> catList, neighbourList;
};
