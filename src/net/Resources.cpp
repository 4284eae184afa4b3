#include "net/Resources.h"

#include "engine/Files.h"
#include "engine/Package.h"
#include "engine/Picture.h"
#include "engine/SceneFile.h"
#include "engine/Sound.h"

COMPONENT(ResourcesManager, wakeOrder = -100)

template <> PictureRef Resources::Load<PictureRef>(const std::string& path) { return FindPicture(path); }
template <> AtlasRef Resources::Load<AtlasRef>(const std::string& path) { return FindAtlas(path); }
template <> Sound Resources::Load<Sound>(const std::string& path) { return Sound::Find(path); }
template <> Link<SceneObject> Resources::Load<Link<SceneObject>>(const std::string& path) {
    return SceneFile::FindTemplate(path);
}
template <> Asset Resources::Load<Asset>(const std::string& path) {
    auto bytes = Files::Read(Files::contentFolder() + "/resources/" + path + ".png");
    return bytes ? Asset{path.substr(path.rfind('/') + 1), std::move(*bytes)} : Asset();
}
