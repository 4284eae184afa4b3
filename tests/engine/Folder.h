// A folder of its own for a test: it holds the player's files and is gone afterwards.
#pragma once

#include "engine/Files.h"
#include "engine/Preferences.h"

#include <cstdlib>
#include <string>

struct TestFolder {
    std::string path = "/tmp/purrloft-test-XXXXXX";

    TestFolder() {
        if (!mkdtemp(path.data())) {
            std::abort();
        }
        Files::playerFolder(path);
        Preferences::Reload();
    }
    ~TestFolder() { Files::DeleteFolder(path); }
};
