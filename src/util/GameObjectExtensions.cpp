/*
 * Copies scene objects, ends them at once or after a delay, and looks them up by the end of their
 * path. Copying answers with an empty link when there is no source, so callers have to check the
 * result.
 */
#include "util/GameObjectExtensions.h"

#include "engine/SceneFile.h"
#include "util/Debug.h"

#include <algorithm>

namespace Velm {
Link<SceneObject> GameObjectCustom::CreateFromResources(const std::string& path) {
    SceneObject* original = SceneFile::FindTemplate(path);
    if (!original) {
        Debug::Log("Prefabが存在しないか、Pathが間違っています。\nPath : " + path);
        return nullptr;
    }
    return original->Copy(nullptr);
}

void GameObjectCustom::Destroy(const Link<SceneObject>& object, float time) {
    if (!object) {
        return;
    }
    if (time <= 0) {
        object->Destroy();
        return;
    }
    // During the delay the new name keeps a search for the old one from finding it.
    object->active(false);
    object->name = "__DestroyGameObject";
    object->SetParent(nullptr, false);
    object->DestroyAfter(time);
}

Link<SceneObject> GameObjectCustom::Clone(const Link<SceneObject>& object, SceneObject* parent,
                                          std::optional<bool> active) {
    if (!object) {
        return nullptr;
    }
    // Without a given parent the copy is placed beside the original, under the same parent.
    SceneObject& copy = object->Copy(parent ? parent : object->parent());
    if (active) {
        copy.active(*active);
    }
    return copy;
}
}

Link<SceneObject> GameObjectExtensions::FindDeep(SceneObject& self, const std::string& name, bool includeInactive) {
    // `self` is tested before the search below it; when inactive it counts only with
    // includeInactive.
    if (self.PathEndsWith(name) && (includeInactive || self.activeInHierarchy())) {
        return self;
    }
    return self.Find(name, includeInactive);
}
