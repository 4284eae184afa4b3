// What an animal of the home does on a thing by itself: it runs in the wheel, swings, slides, drinks, sleeps in its house.
// The moving object of such a thing, "Animation/Building_<id>", carries one. Who has nothing to do and is near may walk over and
// begin, and stays as long as its motion lasts; meanwhile the thing's Animator plays "run", else "stop".
#pragma once

#include "data/SaveDataTypes.h"
#include "room/CatManager.h"

class FurnitureManager;

class PlayThing : public Component {
public:
    // An animal has nothing to do, or has come to where it went. False: nor has it now.
    static bool Play(CatManager& cat, bool came);
    static bool Gives(FeelingType need);             // something in the home does

    int sortingOrder() const;                        // of the thing, and so of who is on it
    void Leave(CatManager& cat);                     // it does something else now

    // ---- set in the template
    CatManager::MotionType motion = CatManager::MotionType::Swing;
    Link<SceneObject> seat;                          // where its feet are, also while that moves
    Vec2 entry{0, 0};                                // … and before and after it, beside the thing
    bool through = false;                            // it comes out where the seat has gone
    FeelingType need = FeelingType::None;            // what it does an animal good for
    std::string sound;                               // each second
    Link<Animator> animator;
    FIELDS(PlayThing, motion, seat, entry, through, need, sound, animator)

    void OnEnable() override;
    void OnStep() override;
    void OnDisable() override;

protected:
    virtual void Begin(CatManager& cat);
    bool IsUsed() const;

private:
    bool Invites(const CatManager& cat) const;
    Vec3 Entry(const CatManager& cat) const;         // in the room

    inline static std::vector<Link<PlayThing>> all;
    Link<FurnitureManager> thing;
    Link<CatManager> user;
    float soundTime = 0;
};
