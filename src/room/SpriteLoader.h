// Shows the frames of animals on a renderer: "chara_12_4" is frame 4 of cat 12. Cat 1 ships with the game; every other
// one is a package, asked for once and then at hand. The latest frame asked for is the one that is shown.
//
// A frame may be softened by pictures beside it: "chara_12_2-1" to "-3" lead on from frame 2 to the next one, "-blink"
// has its eyes shut, "chara_12_1-sway1" to "-sway3" swing the tail, "chara_12_sit" is on the way to sitting. Where there is
// none, the frame itself is shown.
#pragma once

#include "engine/Picture.h"
#include "engine/WorldSprite.h"
#include "net/AssetBundleLoadManager.h"

class SpriteLoader {
public:
    static constexpr int AssetBundleVersion = AssetBundleLoadManager::CatVersion;
    static constexpr const char* ImageName = "chara_";

    SpriteLoader() = default;
    SpriteLoader(std::string url, int version, Link<WorldSprite> spriteRenderer);
    void Load(const std::string& spriteName, const std::string& softened = "");
    void Load(int target, int animation);
    [[maybe_unused]] const std::string& SpriteName() const;           // the latest one
    [[maybe_unused]] bool isLoading() const;

private:
    // Lives as long as somebody waits for a package or holds the loader.
    struct Shown {
        std::string url;
        int version = 0;
        Link<WorldSprite> renderer;
        std::string name, softened, package;
        AtlasRef atlas;
        bool arrived = false;
        void Show();
    };
    std::shared_ptr<Shown> shown;
};
