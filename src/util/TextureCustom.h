// Pictures that come as bytes, and lists in which they are found by name. None where there is nothing.
#pragma once

#include "engine/Package.h"
#include "engine/Picture.h"

#include <algorithm>

namespace Velm {
class TextureCustom {
public:
    [[maybe_unused]] static PictureRef BytesToTexture2D(std::string_view bytes) { return PictureFromBytes(bytes); }
    static PictureRef ToTexture2D(const Asset& asset) { return PictureFromBytes(asset.bytes); }
};

struct ByteCustom {
    [[maybe_unused]] static PictureRef ToTexture2D(std::string_view bytes) { return PictureFromBytes(bytes); }
};

namespace ScriptableObject {
// Searches pictures that are already made. Of several with the same name the first is given.
struct ObjectPool {
    std::vector<PictureRef> asset;
    [[maybe_unused]] PictureRef GetTexture2D(const std::string& name) const {
        // The list may hold empty references, so each is tested before its name is read.
        const auto found = std::ranges::find_if(asset, [&](const auto& one) { return one && one->name == name; });
        return found == asset.end() ? nullptr : *found;
    }
};
// Holds raw assets instead and turns the bytes into a picture at each request; the result isn't
// stored here, so a caller that needs it often should keep it.
struct TextAsset {
    std::vector<Asset> asset;
    [[maybe_unused]] PictureRef GetTexture2D(const std::string& name) const {
        // The first asset of that name counts; an unknown name gives null.
        const auto found = std::ranges::find(asset, name, &Asset::name);
        return found == asset.end() ? nullptr : TextureCustom::ToTexture2D(*found);
    }
};
}
}

namespace Velmora::Basic {
using Texture = Velm::TextureCustom;
}
