#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

// The content builder is written in Python, and so is its test.
TEST(Content, BuilderNamesEveryMistake) {
    auto script = std::filesystem::path(CONTENT_FOLDER) / "../../tests/tools/builder.py";
    setenv("SCRIPT", script.c_str(), 1);                 // the folder may have any name
    EXPECT_EQ(std::system("/usr/bin/python3 -B \"$SCRIPT\""), 0);
}
