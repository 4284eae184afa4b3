#include "net/ResourcesBytesLoader.h"

#include "engine/Numbers.h"
#include "engine/ShowsPicture.h"
#include "net/Resources.h"

COMPONENT(ResourcesBytesLoader)
COMPONENT(BackgroundLoader)

namespace {
void Show(SceneObject& object, const std::string& path) {
    const auto picture = Resources::Load<PictureRef>(path, true);
    if (auto shows = object.GetComponent<ShowsPicture>(); shows && picture) {
        shows->picture(picture);
    }
    object.active(picture != nullptr);
}
}

void ResourcesBytesLoader::OnStart() {
    if (std::exchange(init, false)) {
        Set(assetName);
    }
}
void ResourcesBytesLoader::Set(const std::string& resource) {
    assetName = resource;
    Show(object(), assetName);
}

void BackgroundLoader::OnStart() {
    if (std::exchange(init, false)) {
        Set();
    }
}
void BackgroundLoader::Set() { Show(object(), bgName + NumberText(bgNo)); }
void BackgroundLoader::Set(int number) {
    bgNo = number;
    Set();
}
