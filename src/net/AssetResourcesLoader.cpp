#include "net/AssetResourcesLoader.h"

#include "engine/Text.h"
#include "net/AssetBundleLoadManager.h"

using namespace Vm::AssetBundle;

void PackageOfAsset::Load(const std::string& folder, const std::string& name, int version,
                          std::function<void(AssetBundleLoader&)> finish) {
    const std::string url = folder + Lowercase(name);
    if (version <= 0) {
        const auto& known = AssetBundleLoadManager::AssetBundleVersionList;
        const auto listed = known.find(url);
        version = listed == known.end() ? 1 : std::max(1, listed->second);
    }
    AssetBundleLoaderManager::LoadAssetBundleFromCacheOrDownload({url, version}, std::move(finish));
}
