#include "engine/SceneObject.h"

#include "engine/Component.h"
#include "engine/World.h"

#include <algorithm>

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    auto* object = new SceneObject();
    object->name = std::move(name);
    if (parent) {
        object->layer = parent->layer;
    }
    object->Attach(parent);
    return *object;
}

SceneObject& SceneObject::CreateTemplate(std::string name) {
    auto* object = new SceneObject();
    object->name = std::move(name);
    return *object;
}

SceneObject::~SceneObject() {
    for (Component* part : parts) {
        delete part;
    }
    for (SceneObject* child : below) {
        delete child;
    }
}

// --------------------------------------------------------------------------------------------------------- the tree

void SceneObject::Attach(SceneObject* newParent) {
    above = newParent;
    (newParent ? newParent->below : World::Roots()).push_back(this);
    rooted = !newParent;
    placeKnown = false;
    UpdateShown();
}

void SceneObject::Detach() {
    auto& list = above ? above->below : World::Roots();
    list.erase(std::remove(list.begin(), list.end(), this), list.end());
    above = nullptr;
    rooted = false;
}

void SceneObject::SetParent(SceneObject* newParent, bool keepWorldPlace) {
    if (newParent == above || (newParent && newParent->IsBelow(*this))) {
        return;
    }
    Vec3 oldPosition = position(), oldAngles = eulerAngles(), oldScale = worldScale();
    bool wasShown = shownNow;
    Detach();
    above = newParent;
    (newParent ? newParent->below : World::Roots()).push_back(this);
    rooted = !newParent;
    Moved();
    if (keepWorldPlace) {
        Vec3 outer = newParent ? newParent->worldScale() : Vec3(1);
        for (int axis = 0; axis < 3; axis++) {
            size[axis] = outer[axis] != 0 ? oldScale[axis] / outer[axis] : 0;
        }
        eulerAngles(oldAngles);
        position(oldPosition);
    }
    if (wasShown != (ownActive && (!above || above->shownNow))) {
        UpdateShown();
    }
    World::TreeChanged();
}

void SceneObject::KeepAcrossScenes() {
    SetParent(nullptr, true);
    outlives = true;
}

int SceneObject::siblingIndex() const {
    auto& list = above ? above->below : World::Roots();
    return int(std::find(list.begin(), list.end(), this) - list.begin());
}

void SceneObject::siblingIndex(int index) {
    auto& list = above ? above->below : World::Roots();
    list.erase(std::remove(list.begin(), list.end(), this), list.end());
    list.insert(list.begin() + std::clamp(index, 0, int(list.size())), this);
    World::TreeChanged();
}

Found<SceneObject> SceneObject::Child(std::string_view childName) const {
    for (SceneObject* child : below) {
        if (child->name == childName) {
            return child;
        }
    }
    return nullptr;
}

namespace {
// The nearest one: level by level, each in tree order.
SceneObject* FindEnding(std::vector<SceneObject*> level, std::string_view path, bool hiddenToo) {
    for (std::vector<SceneObject*> next; !level.empty(); level.swap(next), next.clear()) {
        for (SceneObject* object : level) {
            if (!hiddenToo && !object->activeInHierarchy()) {
                continue;
            }
            if (object->PathEndsWith(path)) {
                return object;
            }
            next.insert(next.end(), object->children().begin(), object->children().end());
        }
    }
    return nullptr;
}
}

bool SceneObject::PathEndsWith(std::string_view path) const {
    bool fromRoot = path.starts_with('/');
    for (const SceneObject* at = this; at; at = at->above) {
        auto cut = path.rfind('/');
        if (at->name != path.substr(cut == std::string_view::npos ? 0 : cut + 1)) {
            return false;
        }
        if (cut == std::string_view::npos || cut == 0) {
            return !fromRoot || !at->above;
        }
        path = path.substr(0, cut);
    }
    return false;
}

Found<SceneObject> SceneObject::Find(std::string_view path, bool hiddenToo) const {
    if (path.starts_with('/')) {
        return World::Find(path, hiddenToo);
    }
    const SceneObject* start = this;
    while (start && (path == ".." || path.starts_with("../"))) {
        start = start->above;
        path.remove_prefix(path == ".." ? 2 : 3);
    }
    if (!start || path.empty() || path == ".") {
        return const_cast<SceneObject*>(start);
    }
    return FindEnding(start->below, path, hiddenToo);
}

Found<SceneObject> World::Find(std::string_view nameOrPath, bool hiddenToo) {
    return nameOrPath.empty() ? nullptr : FindEnding(roots(), nameOrPath, hiddenToo);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* at = this; at; at = at->above) {
        if (at == &other) {
            return true;
        }
    }
    return false;
}

std::string SceneObject::Path() const { return (above ? above->Path() : "") + "/" + name; }

std::int64_t SceneObject::treePlace() const {
    World::NumberTree();
    return number;
}

// --------------------------------------------------------------------------------------------------- shown or hidden

void SceneObject::active(bool shown) {
    if (ownActive != shown) {
        ownActive = shown;
        UpdateShown();
    }
}

void SceneObject::UpdateShown() {
    std::vector<Component*> changed;
    auto update = [&changed](auto& self, SceneObject& object, bool shown) -> void {
        if (object.shownNow == shown) {
            return;
        }
        object.shownNow = shown;
        changed.insert(changed.end(), object.parts.begin(), object.parts.end());
        for (SceneObject* child : object.below) {
            self(self, *child, shown && child->ownActive);
        }
    };
    bool shown = ownActive && (above ? above->shownNow : rooted);
    World::TreeChanged();
    update(update, *this, shown);
    if (shown) {
        World::Activate(std::move(changed));
    } else {
        for (Component* component : changed) {
            World::Disable(*component);
        }
    }
}

// -------------------------------------------------------------------------------------------------------- components

Component& SceneObject::AddComponent(const TypeInfo& type) {
    if (!type.create) {
        throw std::runtime_error(std::string(type.name) + " cannot be made by its name");
    }
    static std::int64_t lastSerial = 0;
    Component* component = type.create();
    component->owner = this;
    component->serial = ++lastSerial;
    parts.push_back(component);
    if (shownNow) {
        World::Activate({component});
    }
    return *component;
}

void SceneObject::RemoveComponent(Component& component) {
    World::End(component);
    component.EndLife();
    if (std::erase(parts, &component)) {
        World::Bury(&component);
    }
}

// ------------------------------------------------------------------------------------------------- copies and the end

SceneObject* SceneObject::CopyTree(SceneObject* newParent, std::vector<std::pair<Component*, Component*>>& pairs) const {
    auto* copy = new SceneObject();
    copy->name = name;
    copy->tag = tag;
    copy->layer = layer;
    copy->place = place;
    copy->turn = turn;
    copy->size = size;
    copy->ownActive = ownActive;
    copy->above = newParent;
    Copying::SetTwin(const_cast<SceneObject&>(*this), copy);
    copy->parts.reserve(parts.size());
    for (Component* part : parts) {
        Component& made = copy->AddComponent(part->typeInfo());
        made.switchedOn = part->switchedOn;
        Copying::SetTwin(*part, &made);
        pairs.push_back({part, &made});
    }
    copy->below.reserve(below.size());
    for (SceneObject* child : below) {
        copy->below.push_back(child->CopyTree(copy, pairs));
    }
    return copy;
}

SceneObject& SceneObject::Copy() const { return Copy(above); }

SceneObject& SceneObject::Copy(SceneObject* newParent) const {
    std::vector<std::pair<Component*, Component*>> pairs;
    SceneObject* copy = CopyTree(nullptr, pairs);
    for (auto [from, to] : pairs) {
        CopyFields(from->typeInfo(), from->TypedPointer(), to->TypedPointer());
    }
    auto forget = [](auto& self, const SceneObject& object) -> void {
        Copying::SetTwin(const_cast<SceneObject&>(object), nullptr);
        for (Component* part : object.parts) {
            Copying::SetTwin(*part, nullptr);
        }
        for (SceneObject* child : object.below) {
            self(self, *child);
        }
    };
    forget(forget, *this);
    copy->Attach(newParent);
    return *copy;
}

void SceneObject::Destroy() {
    if (destroyed() || ending) {
        return;
    }
    while (EndTree()) {}           // again: callbacks may have made more below it
    Detach();
    auto endLives = [](auto& self, SceneObject& object) -> void {
        object.shownNow = false;
        object.EndLife();
        for (Component* part : object.parts) {
            part->EndLife();
        }
        for (SceneObject* child : object.below) {
            self(self, *child);
        }
    };
    endLives(endLives, *this);
    World::TreeChanged();
    World::Bury(this);
}

void SceneObject::DestroyAfter(float seconds) { World::DestroyLater(*this, seconds); }

bool SceneObject::EndTree() {
    bool any = !std::exchange(ending, true);
    for (std::size_t i = 0; i < parts.size(); i++) {
        any |= !parts[i]->gone;
        World::End(*parts[i]);
    }
    for (std::size_t i = 0; i < below.size(); i++) {
        any |= below[i]->EndTree();
    }
    return any;
}
