// Making, copying, ending and finding scene objects.
#pragma once

#include "engine/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace Velm {
class GameObjectCustom {
public:
    [[maybe_unused]] static Link<SceneObject> CreateFromResources(const std::string& path);    // a template; none when there is none
    // Hidden, renamed, taken out of its tree at once; gone after that time.
    static void Destroy(const Link<SceneObject>& object, float time = 0);
    static Link<SceneObject> Clone(const Link<SceneObject>& object, SceneObject* parent = nullptr,
                                   std::optional<bool> active = {});
    // Replaces every entry by a copy of it and lists the components of that class on the copies.
    template <class T>
    [[maybe_unused]] static std::vector<Link<T>> GetCloneBaseList(std::vector<Link<SceneObject>>& list, SceneObject* parent) {
        std::vector<Link<T>> all;
        for (auto& entry : list) {
            if (entry) {
                entry = Clone(entry, parent);
                all.push_back(Link<T>::From(entry->GetComponent<T>()));
            }
        }
        return all;
    }
};
}

namespace Velmora::Basic {
using GameObject = Velm::GameObjectCustom;
}
namespace Vm {
using GameObjectExtensions = Velm::GameObjectCustom;
}

class GameObjectExtensions {
public:
    // "A/B": the first object at or below `self` whose path ends so; the first segment need not be `self`.
    static Link<SceneObject> FindDeep(SceneObject& self, const std::string& name, bool includeInactive);
};
class ComponentExtensions {
public:
    [[maybe_unused]] static Link<SceneObject> FindDeep(Component& self, const std::string& name, bool includeInactive) {
        return GameObjectExtensions::FindDeep(self.object(), name, includeInactive);
    }
};
