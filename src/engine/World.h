// All loaded scenes: their objects, the life of components, and the changes from scene to scene.
#pragma once

#include "engine/Routine.h"
#include "engine/SceneObject.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A scene that loads in the background. The game allows its activation, usually at progress 0.9.
struct SceneLoad {
    std::string scene;
    float progress = 0;       // 0 to 0.9 while loading, 1 when the new objects have woken and started
    bool allowed = false;
    bool done = false;
};

class World {
public:
    // ---- scenes. A change happens at the end of the step in which it was asked for, so a running call ends normally.
    static bool LoadScene(const std::string& name);            // false: there is no such scene, or one is on its way
    static std::shared_ptr<SceneLoad> LoadSceneInBackground(const std::string& name);
    static const std::string& activeScene();

    // ---- searches in tree order, by a path the nearest to the root first; shown objects only, unless hidden ones are asked for
    static Found<SceneObject> Find(std::string_view nameOrPath, bool hiddenToo = false);
    template <class T> static Found<T> FindComponent(bool hiddenToo = false);
    template <class T> static std::vector<Link<T>> FindComponents(bool hiddenToo = false);
    static Component* FindComponentByClass(std::string_view className);    // hidden ones too
    static const std::vector<SceneObject*>& roots();
    static std::int64_t treeChanges();         // grows when objects come, go, move in the tree, are shown or hidden

    // ---- one frame, called by Game::Step in this order
    static void RunStarts();
    static void RunSteps();
    static void RunRoutines();
    static void RunLateSteps();
    static void ChangeScene();
    static void FreeDestroyed();
    static void RunEndOfFrame();      // routines that wait for the end of the drawn frame

    static void Pause();              // OnPause in reverse wake order
    static void Resume();             // OnResume in wake order
    static void Clear();              // destroys everything, at the end of the program

    // Runs a callback and logs what it throws, with the path of the object.
    static void Guard(const SceneObject* object, const char* what, const std::function<void()>& callback);

private:
    friend class SceneObject;
    friend class Component;
    static void Activate(std::vector<Component*> appeared);     // wakes and enables what has just been shown
    static void Disable(Component& component);
    static RoutineHandle StartRoutine(Component& owner, Routine routine, std::shared_ptr<void> kept);
    static void StopRoutines(Component& owner);
    static void StartStepping(Component& component);
    static void StopStepping(Component& component);
    static void End(Component& component);                      // disable and destroy callbacks, before the links end
    static void Bury(Object* object);
    static void DestroyLater(SceneObject& object, float seconds);
    static void TreeChanged();
    static void NumberTree();
    static std::vector<SceneObject*>& Roots();
};

template <class T> Found<T> World::FindComponent(bool hiddenToo) {
    for (SceneObject* root : roots()) {
        if (T* found = root->GetComponentBelow<T>(hiddenToo)) {
            return found;
        }
    }
    return nullptr;
}
template <class T> std::vector<Link<T>> World::FindComponents(bool hiddenToo) {
    std::vector<Link<T>> all;
    for (SceneObject* root : roots()) {
        auto some = root->GetComponentsBelow<T>(hiddenToo);
        all.insert(all.end(), some.begin(), some.end());
    }
    return all;
}
