// What ships with the game, by path and type: PictureRef, AtlasRef, Sound, Link<SceneObject> (a template, to be copied)
// or Asset (the bytes of a picture, with its name). What doesn't exist is an empty one, without a word.
//
//     if (auto picture = Resources::Load<PictureRef>("Sprite/Interior/building_233")) { … }
#pragma once

#include "engine/Component.h"

#include <any>
#include <map>
#include <string>
#include <typeindex>

class Atlas;
class Sound;
struct Asset;
struct Picture;

class Resources {
public:
    // While a scene is being left, only what is kept already is given out, so that nothing is loaded for objects that
    // are about to go.
    inline static bool LoadStop = false;

    template <class T> static T Load(const std::string& path);             // looked for each time
    template <class T> static T Load(const std::string& path, bool honourStop) {     // kept until CleanCache
        std::any& kept = cache[{typeid(T), path}];
        if (!kept.has_value() && !(honourStop && LoadStop)) {
            if (T found = Load<T>(path)) {
                kept = found;
            }
        }
        return kept.has_value() ? std::any_cast<T>(kept) : T();
    }
    static void CleanCache() { cache.clear(); }                            // at each change of scene

private:
    inline static std::map<std::pair<std::type_index, std::string>, std::any> cache;
};

template <> std::shared_ptr<const Picture> Resources::Load(const std::string& path);
template <> std::shared_ptr<const Atlas> Resources::Load(const std::string& path);
template <> Sound Resources::Load(const std::string& path);
template <> Link<SceneObject> Resources::Load(const std::string& path);
template <> Asset Resources::Load(const std::string& path);

// Stands in every scene: loading goes on from when it wakes.
class ResourcesManager : public Component {
public:
    void OnWake() override { Resources::LoadStop = false; }
    FIELDS(ResourcesManager)
};
