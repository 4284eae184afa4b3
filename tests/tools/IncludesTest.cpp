#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <string>

namespace {
const auto kSources = std::filesystem::path(CONTENT_FOLDER) / "../../src";
}

// Else a gift that is too large, or a price paid twice, leaves a player with less than nothing.
TEST(Money, MovesThroughOneHand) {
    const std::regex byHand(R"((coinNum|diamondPoint|Balance\(\w+\)) *[-+]=)");
    int seen = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(kSources)) {
        std::ifstream text(file.path());
        for (std::string line; std::getline(text, line);) {
            EXPECT_FALSE(std::regex_search(line, byHand)) << file.path() << ": " << line << " (data/Amount.h has Raise)";
            seen += line.find("Raise(") != std::string::npos;
        }
    }
    EXPECT_GT(seen, 10);
}

// A header includes only what stands below it; else a change of the player's state builds half the game anew. The player's
// state knows nothing of what stands above it, and nobody but the engine knows a library.
TEST(Includes, LookOneWay) {
    const std::string below[] = {"engine", "util", "data", "net", "app"};               // then the features, side by side
    const std::regex library(R"(#include <.*[./].*>)");
    auto height = [&](const std::string& folder) { return std::find(std::begin(below), std::end(below), folder) - below; };
    int seen = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(kSources)) {
        const std::string folder = std::filesystem::relative(file.path(), kSources).begin()->string();
        const bool header = file.path().extension() == ".h";
        const auto highest = header ? height(folder) : folder == "data" ? height("net") : height("a feature");
        std::ifstream text(file.path());
        for (std::string line; std::getline(text, line);) {
            EXPECT_FALSE(folder != "engine" && std::regex_search(line, library)) << file.path() << ": " << line;
            if (line.starts_with("#include \"")) {
                const std::string included = line.substr(10, line.rfind('"') - 10);
                EXPECT_LE(height(included.substr(0, included.find('/'))), highest) << file.path() << " includes " << included;
                seen++;
            }
        }
    }
    EXPECT_GT(seen, 100);
}
