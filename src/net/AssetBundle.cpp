#include "net/AssetBundle.h"

#include "engine/Component.h"
#include "engine/Package.h"
#include "engine/SceneFile.h"
#include "engine/Texture.h"
#include "engine/World.h"
#include "util/Debug.h"

#include <algorithm>
#include <map>

namespace Vm::AssetBundle {

// Looks at the downloads once a frame, as long as the game runs.
class AssetBundleThread : public Component {
public:
    void OnStep() override { AssetBundleLoaderManager::Step(); }
    FIELDS(AssetBundleThread)
};
COMPONENT(AssetBundleThread)

namespace {
std::map<std::string, std::shared_ptr<AssetBundleLoader>> cache;             // by address
std::vector<std::shared_ptr<AssetBundleLoader>> underWay;                    // in the order asked; the first ones load
Link<AssetBundleThread> thread;
}

float AssetBundleLoader::Progress() const { return IsComplete ? 1 : load ? load->progress() : 0; }

AtlasRef AssetBundleLoader::Atlas() {
    AtlasRef known = atlas.lock();
    if (!known && AssetBundle) {
        const std::string& name = AssetBundle->name();
        if (const Asset table = AssetBundle->Find(name, {".json"})) {
            known = ::Atlas::FromBytes(table.bytes, AssetBundle->Find(name, {".pictures", ".webp", ".png"}).bytes, "package " + name);
            KnowAtlas(known, AssetBundle->Find(name, {".half.webp"}).bytes);
            atlas = known;
        }
    }
    return known;
}
PictureRef AssetBundleLoader::Picture(const std::string& name) {
    if (AtlasRef own = Atlas()) {
        if (PictureRef picture = own->Find(name)) {
            return picture;
        }
    }
    for (const std::string& one : AssetBundle ? std::vector{name, AssetBundle->name()} : std::vector<std::string>()) {
        if (const Asset single = AssetBundle->Find(one, {".png", ".jpg"})) {         // the server may send it for another one of its kind
            return PictureFromBytes(single.bytes, 2);
        }
    }
    return nullptr;
}

Sound AssetBundleLoader::Clip(const std::string& name) const {
    Asset clip = AssetBundle ? AssetBundle->Find(name, {".ogg", ".wav"}) : Asset();
    return clip ? Sound::FromBytes(clip.name, std::move(clip.bytes)) : Sound();
}

Link<SceneObject> AssetBundleLoader::Object(const std::string& name) {
    const Asset text = AssetBundle ? AssetBundle->Find(name, {".jsonc"}) : Asset();
    if (!text) {
        return {};
    }
    const AtlasRef shown = Atlas();                  // known by its name while the template is read
    return SceneFile::AddTemplate(AssetBundle->name() + "/" + text.name, text.bytes);
}

void AssetBundleLoader::Finish(std::string why) {
    error = std::move(why);
    IsComplete = true;
    load = nullptr;
    if (!error.empty()) {
        Debug::Log("AssetBundleLoader : Failure\nUrl : " + parameter.Url + "\nError : " + error);
    }
    for (Listener& listener : std::exchange(listeners, {})) {
        if (!listener.owned || listener.owner) {
            World::Guard(listener.owned ? &listener.owner->object() : nullptr, "package",
                         [&] { listener.finish(*this); });
        }
    }
}

std::shared_ptr<AssetBundleLoader> AssetBundleLoaderManager::LoadAssetBundleFromCacheOrDownload(
    const AssetBundleLoadParameter& parameter, Finish finish, Component* owner) {
    auto known = cache[parameter.Url];
    const bool damaged = known && known->AssetBundle && known->AssetBundle->damaged();
    if (known && (known->parameter.Version < parameter.Version || damaged)) {
        RemoveAssetBundleLoaderFromCache(parameter.Url);
        known = nullptr;
    }
    if (!known || (known->IsComplete && !known->AssetBundle)) {
        known = std::make_shared<AssetBundleLoader>(parameter);
        cache[parameter.Url] = known;
        underWay.push_back(known);
        if (!thread) {
            thread = SceneObject::Create("AssetBundleLoaderManager Thread").AddComponent<AssetBundleThread>();
            thread->object().KeepAcrossScenes();
        }
    }
    if (finish) {
        known->listeners.push_back({std::move(finish), owner, owner != nullptr});
        if (known->IsComplete) {
            known->Finish("");
        }
    }
    return known;
}

void AssetBundleLoaderManager::Step() {
    for (auto& loader : std::vector(underWay)) {
        if (loader->load && loader->load->done()) {
            loader->AssetBundle = loader->load->package();
            std::erase(underWay, loader);
            loader->Finish(std::string(loader->load->error()));
        }
    }
    for (std::size_t i = 0; i < underWay.size() && i < LoadLimit; i++) {
        if (!underWay[i]->load) {
            underWay[i]->load = PackageLoad::Start(underWay[i]->parameter.Url, underWay[i]->parameter.Version);
        }
    }
}

std::shared_ptr<Package> AssetBundleLoaderManager::LoadAssetBundleFromCache(const std::string& url) {
    const auto found = cache.find(url);
    return found == cache.end() ? nullptr : found->second->AssetBundle;
}

bool AssetBundleLoaderManager::Idle() { return underWay.empty(); }

void AssetBundleLoaderManager::RemoveAssetBundleLoaderFromCache(const std::string& url) {
    if (auto removed = cache.extract(url); !removed.empty()) {
        auto loader = removed.mapped();
        if (std::erase(underWay, loader)) {
            loader->Finish("Stop");
        }
    }
}
void AssetBundleLoaderManager::RemoveAllAssetBundleLoaderFromCache() {
    while (!cache.empty()) {
        RemoveAssetBundleLoaderFromCache(std::string(cache.begin()->first));
    }
}
}
