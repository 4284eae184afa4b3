#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>
#include <string>

namespace {
const auto kSources = std::filesystem::path(CONTENT_FOLDER) / "../../src";

// The first line that changes coins or diamonds by itself: by their names, by what the text calls them besides, or by a pointer to a count.
std::string MovedByHand(std::istream& text) {
    const std::regex other(R"(int& *(\w+) = .*(coinNum|diamondPoint|Balance\())");
    const std::string change = R"( *(\+\+|--|[-+*/]=))", owner = R"((\+\+|--)[\w.>:()-]*)";
    std::string purses = R"((coinNum|diamondPoint|Balance\([^;]*\)))";
    std::regex byHand;
    const auto look = [&] { byHand = R"(\.\*[\w.>-]+)" + change + "|\\b" + purses + R"(\)?)" + change + "|" + owner + purses; };
    look();
    for (std::string line; std::getline(text, line);) {
        std::smatch found;
        if (line.find("int&") != std::string::npos && std::regex_search(line, found, other)) {
            purses.insert(1, found[1].str() + "|");
            look();
        }
        const bool changes = std::ranges::any_of(std::array{"++", "--", "+=", "-=", "*=", "/="}, [&](const char* sign) { return line.find(sign) != line.npos; });
        if (changes && std::regex_search(line, byHand)) {
            return line;
        }
    }
    return "";
}
}

// Else a gift that is too large, or a price paid twice, leaves a player with less than nothing.
TEST(Money, MovesThroughOneHand) {
    for (const char* wrong : {"data.diamondPoint++;", "--player->data.coinNum;", "Grants::Balance(CurrencyType::Coin) -= price;",
                              "(rare ? data.diamondPoint : data.coinNum) += 1;", "data.*one.given += 3;",
                              "int& purse = Grants::Balance(currency);\npurse -= price;"}) {
        std::istringstream text(wrong);
        EXPECT_NE(MovedByHand(text), "") << wrong;
    }
    for (const auto& file : std::filesystem::recursive_directory_iterator(kSources)) {
        std::ifstream text(file.path());
        EXPECT_EQ(MovedByHand(text), "") << file.path() << " (data/Amount.h has Raise)";
    }
}

// A header includes only what stands below it; else a change of the player's state builds half the game anew. The player's
// state knows nothing of what stands above it, the server's side and the app know no feature, and nobody but the engine knows a library.
TEST(Includes, LookOneWay) {
    const std::string below[] = {"engine", "util", "data", "net", "app"};               // then the features, side by side
    const std::regex library(R"(#include <.*[./].*>)");
    auto height = [&](const std::string& folder) { return std::find(std::begin(below), std::end(below), folder) - below; };
    int seen = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(kSources)) {
        const auto path = std::filesystem::relative(file.path(), kSources);
        const std::string folder = path.begin()->string();
        const auto highest = path.extension() == ".h" ? height(folder) : folder == "data" ? height("net")
                             : std::max(height(folder), height("app"));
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

// Whose answer nobody hears may get lost: that is good enough for statistics. All else is asked, fetched, dealt or reported.
TEST(Questions, ThatNobodyHearsAreStatistics) {
    const std::regex unheard(R"(JsonManager::Create\((?:\w+::)*URL::(\w+))");
    const std::set<std::string> statistics = {"InsertUserAction", "InsertUserAction2", "InsertUserAction_2", "InsertUserAction2_2", "InsertUserItems",
                                              "InsertUserLogin", "SendCrashLog", "InsertAdvertisingId"};
    int seen = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(kSources)) {
        std::ifstream text(file.path());
        for (std::string line; file.path().parent_path().filename() != "net" && std::getline(text, line);) {
            if (std::smatch question; std::regex_search(line, question, unheard)) {
                EXPECT_TRUE(statistics.contains(question[1])) << file.path() << ": " << line;
                seen++;
            }
        }
    }
    EXPECT_GT(seen, 5);
}
