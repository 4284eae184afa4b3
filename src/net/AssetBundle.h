// Packages from the file server, each brought once and shared by all who ask: cats' pictures, sounds, atlases.
//
//     using namespace Vm::AssetBundle;
//     AssetBundleLoaderManager::LoadAssetBundleFromCacheOrDownload(
//         {URL::AssetBundle() + "chara_12", 6}, [this](AssetBundleLoader& loader) { if (loader.AssetBundle) … }, this);
#pragma once

#include "engine/Link.h"
#include "engine/Picture.h"
#include "engine/Sound.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Component;
class Package;
class PackageLoad;

namespace Vm::AssetBundle {

struct AssetBundleLoadParameter {
    std::string Url;
    int Version = 1;
};

// One package on its way or here.
class AssetBundleLoader {
public:
    const AssetBundleLoadParameter parameter;
    std::shared_ptr<Package> AssetBundle;        // none until complete, and after a failure
    std::string error;                           // why there is none
    bool IsComplete = false;
    float Progress() const;                      // 0 to 1

    AtlasRef Atlas();                            // the one that the package is named after; none without it
    PictureRef Picture(const std::string& name); // of that atlas, by itself, or the one that the package is named after
    Sound Clip(const std::string& name) const;
    Link<SceneObject> Object(const std::string& name);       // a template, to be copied, that shows pictures of that atlas

    explicit AssetBundleLoader(AssetBundleLoadParameter parameter) : parameter(std::move(parameter)) {}

private:
    friend class AssetBundleLoaderManager;
    struct Listener {
        std::function<void(AssetBundleLoader&)> finish;
        Link<Component> owner;
        bool owned;
    };
    void Finish(std::string error);

    std::shared_ptr<PackageLoad> load;           // while it is under way
    std::weak_ptr<const ::Atlas> atlas;          // it goes when no scene shows it any more, and is read anew for the next one
    std::vector<Listener> listeners;
};

class AssetBundleLoaderManager {
public:
    static constexpr int LoadLimit = 30;         // so many at once; the others wait in their order

    using Finish = std::function<void(AssetBundleLoader&)>;
    // `finish` is called once, with a package or an error: within this call when the package is here already. It is
    // dropped with its owner, if it has one. An older version makes room for a newer one; its listeners hear "Stop".
    static std::shared_ptr<AssetBundleLoader> LoadAssetBundleFromCacheOrDownload(
        const AssetBundleLoadParameter& parameter, Finish finish = nullptr, Component* owner = nullptr);
    [[maybe_unused]] static std::shared_ptr<Package> LoadAssetBundleFromCache(const std::string& url);    // none unless it is here

    // What was taken out of a package stays; the file stays on the disk.
    static void RemoveAssetBundleLoaderFromCache(const std::string& url);
    static void RemoveAllAssetBundleLoaderFromCache();
    static bool Idle();                          // nothing is on its way

private:
    friend class AssetBundleThread;
    static void Step();
};
}
