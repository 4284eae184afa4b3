/*
 * Keeps the objects of the running scene and calls their components. A component passes through
 * Activate (OnWake, OnEnable) and RunStarts (OnStart), is then visited in each step while it is
 * on, and leaves through Disable or End. Callbacks may create, hide or destroy others at any
 * moment, so the loops here work on copies, on lists moved out, or by an index that is kept right.
 * End only marks a component; memory is freed later in FreeDestroyed. Callbacks run through
 * Guarded, so an exception from one is logged and the rest go on.
 */
#include "engine/World.h"

#include "engine/Component.h"
#include "engine/Later.h"
#include "engine/Log.h"
#include "engine/OfScene.h"
#include "engine/Picture.h"
#include "engine/SceneFile.h"
#include "engine/Time.h"

#include <algorithm>
#include <cmath>

float Time::scale = 1;
std::int64_t Time::frame = 0;
double Time::seconds = 0;

namespace {
// Components that are visited each frame, by the order of their class, then in the order of making.
struct Steppers {
    struct Entry {
        int order;
        std::int64_t serial;
        Component* component;
        // Erase searches by this order, so an entry's order and serial must stay the same while it
        // is listed.
        bool operator<(const Entry& other) const { return std::tie(order, serial) < std::tie(other.order, other.serial); }
    };
    std::vector<Entry> entries;
    std::size_t next = 0;          // while they run: the one whose turn comes

    void Insert(Entry entry) {
        auto place = std::lower_bound(entries.begin(), entries.end(), entry);
        // One that sorts before the present place moves the rest up, so `next` follows, or a
        // component would be visited twice. The new one then waits for the next round; one at or
        // after `next` still gets its turn in this round.
        if (std::size_t(place - entries.begin()) < next) {
            next++;
        }
        entries.insert(place, entry);
    }
    void Erase(const Entry& entry) {
        auto place = std::lower_bound(entries.begin(), entries.end(), entry);
        if (place != entries.end() && place->component == entry.component) {
            // The reverse of Insert: without this the component after the erased one would miss
            // its turn.
            if (std::size_t(place - entries.begin()) < next) {
                next--;
            }
            entries.erase(place);
        }
    }
};

struct Pending {
    std::string scene;
    std::shared_ptr<SceneLoad> load;
};

std::vector<SceneObject*> rootObjects;
Steppers steppers, lateSteppers;
std::vector<Link<Component>> waitingForStart, pausers;
std::vector<std::shared_ptr<RunningRoutine>> routines;
std::vector<std::pair<Link<SceneObject>, float>> endingLater;
std::vector<Object*> buried;
std::optional<Pending> pendingScene;
std::string activeSceneName;
std::int64_t drawnFrames = 0;
bool treeNumbered = false;
std::int64_t treeChangeCount = 0;

// Returns false after an exception, so that a caller can drop what threw. Without an object the
// log says "game".
template <class Callback> bool Guarded(const SceneObject* object, const char* what, Callback&& callback) {
    try {
        callback();
        return true;
    } catch (const std::exception& error) {
        Log::Error((object ? object->Path() : std::string("game")) + " " + what + ": " + error.what());
        return false;
    }
}
}

std::vector<SceneObject*>& World::Roots() { return rootObjects; }
const std::vector<SceneObject*>& World::roots() { return rootObjects; }
const std::string& World::activeScene() { return activeSceneName; }

void World::Guard(const SceneObject* object, const char* what, const std::function<void()>& callback) {
    Guarded(object, what, callback);
}

// ------------------------------------------------------------------------------------------------ life of components

void World::Activate(std::vector<Component*> appeared) {
    // Stable, so components of equal wakeOrder keep the order they came in.
    std::stable_sort(appeared.begin(), appeared.end(), [](Component* a, Component* b) {
        return a->typeInfo().wakeOrder < b->typeInfo().wakeOrder;
    });
    for (Component* component : appeared) {
        // Asked again for each, since an earlier OnWake may have hidden or ended this one. The
        // flag is set before the call, so a nested Activate can't wake it twice.
        if (!component->woken && !component->gone && component->owner->shownNow) {
            component->woken = true;
            if (component->typeInfo().pauses) {
                pausers.emplace_back(component);
            }
            Guarded(component->owner, "OnWake", [&] { component->OnWake(); });
        }
    }
    // A second loop, so that the whole batch has had its OnWake before the first OnEnable.
    for (Component* component : appeared) {
        if (component->shown || component->gone || !component->woken || !component->activeAndEnabled()) {
            continue;
        }
        component->shown = true;
        // One that has had its OnStart steps again at once. A new one begins to step in RunStarts,
        // so no OnStep comes before its OnStart.
        if (component->started) {
            StartStepping(*component);
        } else {
            waitingForStart.emplace_back(component);
        }
        Guarded(component->owner, "OnEnable", [&] { component->OnEnable(); });
    }
}

// Routines stop when the object is hidden, but go on when only the component is switched off.
// `shown` is cleared before OnDisable, so a nested call doesn't repeat it.
void World::Disable(Component& component) {
    if (!component.owner->shownNow) {
        StopRoutines(component);
    }
    if (component.shown && !component.activeAndEnabled()) {
        component.shown = false;
        StopStepping(component);
        Guarded(component.owner, "OnDisable", [&] { component.OnDisable(); });
    }
}

// Runs once for a component, whoever calls it again. OnDisable comes before OnDestroy, and a
// component that was never woken gets neither.
void World::End(Component& component) {
    if (component.gone) {
        return;
    }
    component.gone = true;
    StopRoutines(component);
    if (component.shown) {
        component.shown = false;
        StopStepping(component);
        Guarded(component.owner, "OnDisable", [&] { component.OnDisable(); });
    }
    if (component.woken) {
        Guarded(component.owner, "OnDestroy", [&] { component.OnDestroy(); });
    }
}

void World::StartStepping(Component& component) {
    const TypeInfo& type = component.typeInfo();
    if (type.steps) {
        steppers.Insert({type.stepOrder, component.serial, &component});
    }
    if (type.lateSteps) {
        lateSteppers.Insert({type.stepOrder, component.serial, &component});
    }
}
void World::StopStepping(Component& component) {
    const TypeInfo& type = component.typeInfo();
    if (type.steps) {
        steppers.Erase({type.stepOrder, component.serial, &component});
    }
    if (type.lateSteps) {
        lateSteppers.Erase({type.stepOrder, component.serial, &component});
    }
}

void World::RunStarts() {
    // An OnStart may make further components; these are started in the same call, in another round
    // of the loop.
    while (!waitingForStart.empty()) {
        auto starting = std::move(waitingForStart);
        waitingForStart.clear();
        std::erase_if(starting, [](const auto& component) { return !component; });
        std::stable_sort(starting.begin(), starting.end(), [](const auto& a, const auto& b) {
            return a->typeInfo().wakeOrder < b->typeInfo().wakeOrder;
        });
        for (const auto& component : starting) {
            // One that was switched off meanwhile is passed over; Activate lists it anew when it
            // comes back. One that went off and on again may be listed twice, and `started` lets
            // only the first count.
            if (component && component->shown && !component->started) {
                Component* started = component.get();
                started->started = true;
                // Before OnStart, so that a component that switches itself off in there is taken
                // off the step list again.
                StartStepping(*started);
                Guarded(started->owner, "OnStart", [&] { started->OnStart(); });
            }
        }
    }
}

void World::RunSteps() {
    for (steppers.next = 0; steppers.next < steppers.entries.size();) {
        // `next` goes on before the call. If the component at 2 removes itself, `next` is 3, Erase
        // sets it back to 2, and there its follower now stands.
        Component* component = steppers.entries[steppers.next++].component;
        Guarded(component->owner, "OnStep", [&] { component->OnStep(); });
    }
    // Back to 0, so that changes between rounds don't shift it.
    steppers.next = 0;
}
void World::RunLateSteps() {
    for (lateSteppers.next = 0; lateSteppers.next < lateSteppers.entries.size();) {
        Component* component = lateSteppers.entries[lateSteppers.next++].component;
        Guarded(component->owner, "OnLateStep", [&] { component->OnLateStep(); });
    }
    lateSteppers.next = 0;
}

void World::Pause() {
    // A copy, since OnPause may wake components that join `pausers`. They are paused in the
    // reverse of the order in which they woke, and resumed in that order.
    auto all = pausers;
    for (auto component = all.rbegin(); component != all.rend(); ++component) {
        if (*component) {
            Component* alive = component->get();
            Guarded(alive->owner, "OnPause", [&] { alive->OnPause(); });
        }
    }
}
void World::Resume() {
    std::erase_if(pausers, [](const auto& component) { return !component; });
    auto all = pausers;
    for (const auto& component : all) {
        if (component) {
            Component* alive = component.get();
            Guarded(alive->owner, "OnResume", [&] { alive->OnResume(); });
        }
    }
}

// ---------------------------------------------------------------------------------------------------------- routines

namespace {
void Resume(const std::shared_ptr<RunningRoutine>& routine) {
    Component* owner = routine->owner;
    Guarded(&owner->object(), "routine", [&] { routine->Resume(); });
    // Noted after the run: a routine that starts within RunEndOfFrame and waits for the end of a
    // frame then waits for the next one, though the same loop reaches it.
    routine->waitingSinceDrawn = drawnFrames;
}
}

RoutineHandle World::StartRoutine(Component& owner, Routine routine, std::shared_ptr<void> kept) {
    if (owner.gone) {
        return {};
    }
    auto running = std::make_shared<RunningRoutine>(std::move(routine), &owner);
    running->kept = std::move(kept);
    owner.hasRoutines = true;
    // Listed before it first runs, so that StopRoutines finds it even if its own code ends or
    // hides the owner.
    routines.push_back(running);
    // Under a hidden object it doesn't begin yet; RunRoutines begins it once the object is shown.
    if (owner.owner->shownNow) {
        ::Resume(running);
    }
    return RoutineHandle(running);
}

void World::StopRoutines(Component& owner) {
    if (!owner.hasRoutines) {
        return;
    }
    bool waits = false;
    for (const auto& routine : routines) {
        // Those that haven't begun survive a hiding, as they are still waiting for the object to
        // be shown; when the owner is gone they stop too. They are only marked here, since this
        // may be called from a loop over `routines`.
        if (routine->owner == &owner && (routine->begun || owner.gone)) {
            routine->stopped = true;
        }
        waits |= routine->owner == &owner && !routine->stopped;
    }
    owner.hasRoutines = waits;
}

void World::RunRoutines() {
    for (std::size_t i = 0; i < routines.size(); i++) {
        // A copy of the pointer keeps the routine alive, and the index stays right, when its code
        // starts others and the list grows.
        auto routine = routines[i];
        if (routine->stopped || routine->stack.empty() || routine->resuming) {
            continue;
        }
        if (!routine->begun) {
            if (routine->owner->owner->shownNow) {
                ::Resume(routine);
            }
        } else if (!routine->wait->endOfFrame && routine->waitingSince < Time::frame) {
            bool ready = false;
            // A condition that throws ends its routine; else it would be asked, and logged, again
            // in each step.
            routine->stopped |= !Guarded(routine->owner->owner, "routine", [&] { ready = routine->wait->done(); });
            if (ready && !routine->stopped) {
                ::Resume(routine);
            }
        }
    }
    std::erase_if(routines, [](const auto& routine) { return routine->stopped || routine->stack.empty(); });
    // The list is taken out first, because Destroy may lead to new DestroyLater calls. With 0.5
    // seconds at normal scale the 30th step leaves about 0, which is not above kSameMoment, so the
    // object goes in that step.
    for (auto& [object, left] : std::exchange(endingLater, {})) {
        if (object && left - Time::delta() > Time::kSameMoment) {
            endingLater.push_back({object, left - Time::delta()});
        } else if (object) {
            object->Destroy();
        }
    }
}

void World::RunEndOfFrame() {
    // Counts drawn frames, not steps: a routine is resumed here at most once for each, however
    // many steps ran between.
    drawnFrames++;
    for (std::size_t i = 0; i < routines.size(); i++) {
        auto routine = routines[i];
        if (!routine->stopped && routine->begun && !routine->stack.empty() && routine->wait->endOfFrame &&
            routine->waitingSinceDrawn < drawnFrames) {
            ::Resume(routine);
        }
    }
}

// ----------------------------------------------------------------------------------------------------------- the end

void World::Bury(Object* object) { buried.push_back(object); }
// The seconds are scaled ones, counted down in RunRoutines.
void World::DestroyLater(SceneObject& object, float seconds) { endingLater.push_back({Link<SceneObject>(object), seconds}); }

void World::FreeDestroyed() {
    if (buried.empty()) {
        return;
    }
    // Routines hold a bare pointer to their owner, so the finished ones must go before the owners
    // are deleted.
    std::erase_if(routines, [](const auto& routine) { return routine->stopped || routine->stack.empty(); });
    // Moved out, so that anything buried by a destructor waits for the next call instead of
    // changing the list under the loop.
    auto ended = std::move(buried);
    buried.clear();
    for (Object* object : ended) {
        delete object;
    }
}

void World::Clear() {
    // Relies on Destroy to take the root out of `rootObjects`; else this would not end.
    while (!rootObjects.empty()) {
        rootObjects.back()->Destroy();
    }
    FreeDestroyed();
}

// ------------------------------------------------------------------------------------------------------------ scenes

namespace {
bool IsScene(const std::string& name) {
    if (SceneFile::Exists(name)) {
        return true;
    }
    Log::Warning("there is no scene \"" + name + "\"" + DidYouMean(name, SceneFile::Names()));
    return false;
}
}

bool World::LoadScene(const std::string& name) {
    // While one change is pending, another is refused and the first stays. Nothing is built before
    // ChangeScene.
    if (!IsScene(name) || pendingScene) {
        return false;
    }
    pendingScene = Pending{name, std::make_shared<SceneLoad>()};
    pendingScene->load->allowed = true;
    return true;
}

std::shared_ptr<SceneLoad> World::LoadSceneInBackground(const std::string& name) {
    if (!LoadScene(name)) {
        return nullptr;
    }
    // LoadScene has just allowed the change; this holds it back until the caller sets `allowed` on
    // the load it gets.
    pendingScene->load->allowed = false;
    pendingScene->load->scene = name;
    return pendingScene->load;
}

void World::ChangeScene() {
    if (!pendingScene) {
        return;
    }
    if (!pendingScene->load->allowed) {
        // Stays at 0.9 while the change isn't allowed and goes to 1 when the scene stands.
        pendingScene->load->progress = 0.9f;
        return;
    }
    // Taken out before anything is built, so that the new scene's own callbacks can ask for the
    // next change.
    const Pending change = *std::exchange(pendingScene, std::nullopt);
    std::vector<SceneObject*> built;
    try {
        // Built before the old scene is touched: if this throws, the old one plays on, and `done`
        // frees whoever waits for the load.
        built = SceneFile::Build(change.scene);
    } catch (const std::exception& error) {
        Log::Error(error.what());
        change.load->done = true;
        return;
    }
    Time::scale = 1;
    // Goes through a copy, as destroying roots changes the list.
    for (SceneObject* root : std::vector(rootObjects)) {
        if (!root->outlives) {
            root->Destroy();
        }
    }
    activeSceneName = change.scene;
    Scenes::begun++;
    Later(DropUnusedPictures);                   // when what showed them has gone
    std::vector<Component*> appeared;
    auto show = [&](auto& self, SceneObject& object) -> void {
        // Marks all visible objects before the first OnWake, so that it finds the whole scene in
        // place. Below an inactive object nothing is marked or collected.
        object.shownNow = true;
        appeared.insert(appeared.end(), object.parts.begin(), object.parts.end());
        for (SceneObject* child : object.below) {
            if (child->ownActive) {
                self(self, *child);
            }
        }
    };
    for (SceneObject* root : built) {
        root->rooted = true;
        rootObjects.push_back(root);
        if (root->ownActive) {
            show(show, *root);
        }
    }
    TreeChanged();
    Activate(std::move(appeared));
    // Run here, so that the first OnStart calls are over before the load is reported as done.
    RunStarts();
    change.load->progress = 1;
    change.load->done = true;
}

// ---------------------------------------------------------------------------------------------------------- searches

Component* World::FindComponentByClass(std::string_view className) {
    Component* first = nullptr;
    for (SceneObject* root : rootObjects) {
        root->Walk<Component>(true, [&](Component* component) {
            // Goes up through the base classes, so the name of a base also finds a component of a
            // derived class.
            for (const TypeInfo* type = &component->typeInfo(); type && !first; type = type->base) {
                first = type->name == className ? component : nullptr;
            }
            return first != nullptr;
        });
        if (first) {
            break;
        }
    }
    return first;
}

void World::TreeChanged() {
    // NumberTree counts again only after this, so whatever changes the order or visibility of
    // objects has to come through here.
    treeNumbered = false;
    treeChangeCount++;
}
std::int64_t World::treeChanges() { return treeChangeCount; }
void World::NumberTree() {
    if (treeNumbered) {
        return;
    }
    treeNumbered = true;
    std::int64_t next = 0;
    auto count = [&next](auto& self, const std::vector<SceneObject*>& objects) -> void {
        for (SceneObject* object : objects) {
            if (object->shownNow) {
                // A parent comes before its children and these before the next sibling: root A
                // with B and C, then root D, get 1, 2, 3 and 4. Hidden objects keep their old
                // numbers, which then mean nothing.
                object->number = ++next;
                self(self, object->below);
            }
        }
    };
    count(count, rootObjects);
}
