// A facility of the plaza. It is locked, under construction, or built on one of three levels; then it has room for 4, 9 or
// 16 cats, each on a place of its own. What they do there is for the eight kinds to say.
#pragma once

#include "engine/Component.h"
#include "social/ParadiseStatus.h"

class ParadiseCatManager;
class ParadiseManager;

class ParadiseAreaBase : public Component {
public:
    static constexpr int catNums[] = {4, 9, 16}, Levels = 3;         // places by level

    virtual int buildingId() const = 0;
    // True: it is under construction. The templates stand in its place while it is not built.
    bool Initialize(const ParadiseBuildingStatus& status, DateTime serverTime, const Link<SceneObject>& construction,
                    const Link<SceneObject>& lock);
    bool isConstruct = false, isLock = true;
    bool IsOpen() const { return !isConstruct && !isLock; }
    int level() const { return buildingStatus.level; }
    ParadiseBuildingStatus buildingStatus;

    void Click();                                                    // the player taps it

    // ---- who is in it
    std::vector<Link<ParadiseCatManager>> useCatList;                // in the order of coming
    bool isUse = false;                                              // the player's own cat, too
    bool CheckUse(const ParadiseCatManager& cat) const;
    bool ContainsIndex(int index) const;
    int GetEmptyNum() const;
    void StartUse(ParadiseCatManager& cat);
    void StartUserUse(ParadiseCatManager& cat);
    void FinishUse(ParadiseCatManager& cat);                         // where the cat goes then is for the caller to say
    void FinishUserUse(ParadiseCatManager& cat);

    // Set in the scene.
    Link<ParadiseManager> paradiseManager;
    std::vector<Link<SceneObject>> levelObjects;
    FIELDS(ParadiseAreaBase, paradiseManager, levelObjects, isConstruct, isLock, isUse)
    CALLS(ParadiseAreaBase, Click)

protected:
    virtual void Initialize() {}                                     // the level is known
    virtual void StartAnimation(ParadiseCatManager& cat) = 0;
    virtual void FinishAnimation(ParadiseCatManager& cat) {}
    void OrderByArea(ParadiseCatManager& cat) const;                 // it is drawn with the facility
    template <class T> const T& OfLevel(const T* rows) const { return rows[level() - 1]; }

private:
    void SetLevelActive(int level);
    int SortingOrder() const;
};
