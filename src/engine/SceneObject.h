// An object of a scene: a name, a place in the tree, an own active state, a transform and components.
// It is made by code (SceneObject::Create, Copy) or by a scene file, and lives until Destroy or the end of its scene.
#pragma once

#include "engine/Link.h"
#include "engine/Types.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Component;
struct TypeInfo;
template <class T> const TypeInfo& TypeOf();

// Where a child's axes and origin lie in another space. `At` turns a point of the inner space into the outer one.
struct Placement {
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, origin{0, 0, 0};
    Vec3 At(Vec3 point) const { return origin + x * point.x + y * point.y + z * point.z; }
};

class SceneObject final : public Object {
public:
    // ---- making and ending
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    static SceneObject& CreateTemplate(std::string name);     // stands in no scene: never shown, copied from
    // The whole tree with the described fields of its components, under the original's parent unless one is given.
    // Links inside the tree lead into the copy. If it is shown, it has woken when the call returns.
    SceneObject& Copy() const;
    SceneObject& Copy(SceneObject* parent) const;
    void Destroy();                          // gone at once for everybody; its memory stays until the frame ends
    void DestroyAfter(float seconds);
    void KeepAcrossScenes();                 // moves it to the root; it and all below outlive scene changes
    void persistent(bool keep) { outlives = keep; }

    // ---- what it is
    std::string name;
    std::string tag;
    int layer = 0;                           // tells areas apart; see Area
    bool active() const { return ownActive; }
    void active(bool shown);                 // setting the state that holds already does nothing
    bool activeInHierarchy() const { return shownNow; }
    std::string Path() const;                // "/UI/Menu/Settings"

    // ---- the tree
    SceneObject* parent() const { return above; }
    void parent(SceneObject* newParent) { SetParent(newParent, true); }     // keeps the place in the world
    void SetParent(SceneObject* newParent, bool keepWorldPlace);
    const std::vector<SceneObject*>& children() const { return below; }
    int siblingIndex() const;
    void siblingIndex(int index);
    Found<SceneObject> Child(std::string_view childName) const;             // a direct child
    // "A/B/C": the nearest object below this one whose path ends so. ".." goes up, "/" starts at the root.
    Found<SceneObject> Find(std::string_view path, bool hiddenToo = true) const;
    bool PathEndsWith(std::string_view path) const;      // "/A/B" only fits from the root on
    bool IsBelow(const SceneObject& other) const;                           // or is it

    // ---- components
    template <class T> T& AddComponent() { return static_cast<T&>(AddComponent(T::StaticType())); }
    template <class T> T& GetOrAddComponent() {
        T* found = GetComponent<T>();
        return found ? *found : AddComponent<T>();
    }
    Component& AddComponent(const TypeInfo& type);
    void RemoveComponent(Component& component);
    const std::vector<Component*>& components() const { return parts; }
    template <class T> Found<T> GetComponent() const;
    template <class T> Found<T> GetComponentAbove() const;                  // here or above
    template <class T> Found<T> GetComponentBelow(bool hiddenToo = false) const;        // here or below, depth first
    template <class T> std::vector<Link<T>> GetComponentsBelow(bool hiddenToo = false) const;

    // ---- the transform. Angles are degrees, turned about z first, then x, then y. Each write holds at once.
    Vec3 localPosition() const { return place; }
    void localPosition(Vec3 value);
    Vec3 localScale() const { return size; }
    void localScale(Vec3 value);
    Vec3 localEulerAngles() const;           // 0 to 360
    void localEulerAngles(Vec3 value);
    Vec3 writtenEulerAngles() const { return turn; }                        // as they were set
    Vec3 position() const { return world().origin; }
    void position(Vec3 value);
    Vec3 eulerAngles() const;                // of the world
    void eulerAngles(Vec3 value);
    Vec3 worldScale() const;                 // signs of mirrored axes are kept
    const Placement& world() const { return placeKnown ? worldPlace : FindPlace(); }
    Vec3 TransformPoint(Vec3 local) const { return world().At(local); }
    // Never NaN: an axis of scale 0 gives 0.
    Vec3 InverseTransformPoint(Vec3 worldPoint) const;

    // The place among all shown objects, in tree order; drawing and searches sort by it.
    std::int64_t treePlace() const;

private:
    friend class World;
    friend class Component;
    friend class Drawing;
    SceneObject() = default;
    ~SceneObject() override;
    SceneObject* CopyTree(SceneObject* newParent, std::vector<std::pair<Component*, Component*>>& pairs) const;
    void Attach(SceneObject* newParent);
    void Detach();
    void UpdateShown();
    void Moved();
    const Placement& FindPlace() const;
    bool EndTree();                          // false: nothing was left to end
    template <class T, class Visit> bool Walk(bool hiddenToo, Visit&& visit) const;

    SceneObject* above = nullptr;
    std::vector<SceneObject*> below;
    std::vector<Component*> parts;
    Vec3 place{0, 0, 0}, turn{0, 0, 0}, size{1, 1, 1};
    mutable Placement worldPlace;
    mutable bool placeKnown = false;
    mutable std::int64_t number = 0;         // treePlace
    bool ownActive = true, shownNow = false, outlives = false;
    bool rooted = false;                     // stands at the top of a loaded scene; a template in no scene does not
    bool ending = false;
    std::uint16_t gathers = 0;               // Drawing's: this is a panel, or cameras of its own draw it
    static inline bool zMoved = false;       // somebody's z changed, and so may the order of drawing
};

template <class T> Found<T> SceneObject::GetComponent() const {
    for (Component* part : parts) {
        if (T* found = dynamic_cast<T*>(part)) {
            return found;
        }
    }
    return nullptr;
}
template <class T> Found<T> SceneObject::GetComponentAbove() const {
    for (const SceneObject* object = this; object; object = object->above) {
        if (T* found = object->GetComponent<T>()) {
            return found;
        }
    }
    return nullptr;
}
template <class T, class Visit> bool SceneObject::Walk(bool hiddenToo, Visit&& visit) const {
    if (!hiddenToo && !shownNow) {
        return false;
    }
    for (Component* part : parts) {
        if (T* found = dynamic_cast<T*>(part); found && visit(found)) {
            return true;
        }
    }
    for (SceneObject* child : below) {
        if (child->Walk<T>(hiddenToo, visit)) {
            return true;
        }
    }
    return false;
}
template <class T> Found<T> SceneObject::GetComponentBelow(bool hiddenToo) const {
    T* first = nullptr;
    Walk<T>(hiddenToo, [&](T* found) { first = found; return true; });
    return first;
}
template <class T> std::vector<Link<T>> SceneObject::GetComponentsBelow(bool hiddenToo) const {
    std::vector<Link<T>> all;
    Walk<T>(hiddenToo, [&](T* found) { all.push_back(Link<T>::From(found)); return false; });
    return all;
}
