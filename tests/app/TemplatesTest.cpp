// Every template by itself, with its own defaults, also one that no scene uses. Only what it expects of its scene may miss.
#include "Game.h"

#include "engine/Files.h"
#include "engine/SceneFile.h"
#include "engine/Text.h"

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
