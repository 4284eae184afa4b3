// What all screens have in common.
#include "Game.h"

#include "engine/Backdrop.h"
#include "engine/Files.h"
#include "engine/SceneFile.h"
#include "engine/Screen.h"
#include "engine/Sprite.h"
#include "engine/Text.h"

// Every template by itself, with its own defaults, also one that no scene uses. Only what it expects of its scene may miss.
TEST(Templates, HaveNoMistakes) {
    LoadScene("Start");
    for (const std::string& file : Files::List(Files::contentFolder() + "/templates")) {
        try {
            SceneFile::Template(file.substr(0, file.rfind('.')));
        } catch (const SceneError& error) {
            for (const std::string& mistake : Split(error.what(), "\n")) {
                const bool ofTheScene = mistake.find("a tap does nothing") != std::string::npos ||
                                        (mistake.find("\"/") != std::string::npos && mistake.find("leads nowhere") != std::string::npos);
                EXPECT_TRUE(ofTheScene) << mistake;
            }
        }
    }
}

// A picture that is enlarged until it fills a slim phone loses what stands at its sides, and somebody half a body.
TEST(Templates, PaintedBackdropsAreLargeEnoughForEveryWindow) {
    int painted = 0;
    for (const auto& [width, height] : {std::pair(480, 1120), std::pair(640, 800)}) {
        Screen::OpenOffscreen(width, height);
        LoadScene("Start");
        for (const std::string scene : {"Title", "Cage", "Stage", "AssetBundleLoad"}) {
            LoadScene(scene);
            for (const auto& backdrop : World::FindComponents<Backdrop>(true)) {
                const auto sprite = backdrop->object().GetComponent<Sprite>();
                if (!sprite || !sprite->hasPicture() || sprite->picture()->atlas.lock()) {
                    continue;
                }
                painted++;
                backdrop->OnStep();
                const Vec2 size = sprite->picture()->size;
                EXPECT_TRUE(size.x >= width && size.y >= height && backdrop->object().localScale().x == 1)
                    << backdrop->object().Path() << " in " << width << " x " << height;
            }
        }
    }
    EXPECT_GT(painted, 20);
}
