#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

// The content builder is written in Python, and so is its test.
TEST(Content, BuilderNamesEveryMistake) {
    auto script = std::filesystem::path(CONTENT_FOLDER) / "../../tests/tools/builder.py";
    EXPECT_EQ(std::system(("/usr/bin/python3 -B " + script.string()).c_str()), 0);
}
