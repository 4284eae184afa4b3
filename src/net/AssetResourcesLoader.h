// Brings one asset by its name, out of the game's own resources, else out of the package of that name:
//
//     AssetResourcesLoader<PictureRef> loader{URL::AssetBundle(), "Sprite/Interior/"};      a member of a component
//     loader.Load("building_233", [this](const PictureRef& picture) { floor->picture(picture); });
//
// `finish` is always called, with none when there is no such asset: at once when it is at hand. Who asks again before
// the answer hears of the latest one only, and nothing is heard when the loader is gone.
#pragma once

#include "net/AssetBundle.h"
#include "net/Resources.h"

class PackageOfAsset {
public:
    // The version is the one in the server's list, unless it is given.
    static void Load(const std::string& folder, const std::string& name, int version,
                     std::function<void(Vm::AssetBundle::AssetBundleLoader&)> finish);
};

template <class T> class AssetResourcesLoader {
public:
    explicit AssetResourcesLoader(std::string url, std::string resourcesPath = "")
        : Url(std::move(url)), ResourcesPath(std::move(resourcesPath)) {}
    AssetResourcesLoader(const AssetResourcesLoader& other) : AssetResourcesLoader(other.Url, other.ResourcesPath) {}

    void Load(const std::string& name, std::function<void(const T&)> finish, int version = -1) {
        latest.reset();
        if (!ResourcesPath.empty()) {
            if (T own = Resources::Load<T>(ResourcesPath + name)) {
                finish(own);
                return;
            }
        }
        latest = std::make_shared<int>();
        PackageOfAsset::Load(Url, name, version, [this, name, finish, asked = std::weak_ptr(latest)](auto& loader) {
            if (!asked.expired()) {
                latest.reset();
                finish(Take(loader, name));
            }
        });
    }
    [[maybe_unused]] bool IsLoading() const { return latest != nullptr; }
    void Forget() { latest.reset(); }            // an answer that is on its way comes too late

private:
    static T Take(Vm::AssetBundle::AssetBundleLoader& loader, const std::string& name) {
        if constexpr (std::is_same_v<T, PictureRef>) {
            return loader.Picture(name);
        } else if constexpr (std::is_same_v<T, Sound>) {
            return loader.Clip(name);
        } else {
            return loader.Object(name);
        }
    }

    std::string Url, ResourcesPath;
    std::shared_ptr<int> latest;                 // while an answer is awaited
};
