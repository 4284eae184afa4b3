#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace {
constexpr std::string_view kMark = "[[maybe_unused]] ";

// What the headers declare, and what the game, its tools and its scenes use. It reads names alone: of several functions with one name, all count
// as used when one of them is.
class Sources {
public:
    struct Entry {
        std::string place, name;
        bool marked;
    };
    std::vector<Entry> functions, classes;
    std::set<std::string> components;

    Sources() {
        const auto top = std::filesystem::path(CONTENT_FOLDER) / "../..";
        for (const char* folder : {"src", "tools", "content/scenes", "content/templates", "content/animations"}) {
            for (const auto& file : std::filesystem::recursive_directory_iterator(top / folder)) {
                if (const auto type = file.path().extension(); type == ".h" || type == ".cpp" || type == ".jsonc") {
                    Read(file.path(), std::filesystem::relative(file.path(), top));
                }
            }
        }
    }
    bool IsCalled(const std::string& function) const { return uses.contains(function); }
    // In a scene, by itself or as what inherits it, or asked by its name: ATTManager::Check(…).
    bool Runs(const std::string& component, const std::string& place) const {
        const auto asked = askers.find(component);
        const auto [first, last] = heirs.equal_range(component);
        return placed.contains(component) || (asked != askers.end() && asked->second.size() > asked->second.count(StemOf(place))) ||
               std::any_of(first, last, [&](const auto& heir) { return Runs(heir.second, place); });
    }

private:
    static bool IsLetter(char one) { return std::isalnum(static_cast<unsigned char>(one)) || one == '_'; }
    static std::string StemOf(const std::string& place) { return place.substr(0, place.find('.')); }
    static std::vector<std::string> Words(std::string_view text) {
        std::vector<std::string> words;
        for (std::size_t i = 0; i < text.size(); i++) {
            if (IsLetter(text[i])) {
                if (i > 0 && IsLetter(text[i - 1])) {
                    words.back() += text[i];
                } else {
                    words.emplace_back(1, text[i]);
                }
            }
        }
        return words;
    }
    // What a line declares, or defines: the name before the first parenthesis, if it follows a type.
    static std::string Declared(std::string_view line, bool header) {
        constexpr std::string_view statements[] = {"return", "co_return", "co_await", "else", "case", "throw", "new", "using", "define"};
        const std::string_view head = line.substr(0, line.find('('));
        const std::vector<std::string> words = Words(head);
        const bool declares = head.size() < line.size() && words.size() > 1 && head.ends_with(words.back()) && head.find_first_of("=.?\"") == head.npos &&
                              head.find("->") == head.npos && !std::ranges::count(statements, words.front());
        const bool calls = header ? head.ends_with("::" + (words.empty() ? "" : words.back())) : line.starts_with(' ');
        return declares && !calls ? words.back() : "";
    }

    void Read(const std::filesystem::path& path, const std::filesystem::path& name) {
        std::ifstream text(path);
        const bool scene = path.extension() == ".jsonc", header = path.extension() == ".h" && *name.begin() == "src";
        bool callable = false;                           // within CALLS(…): what a scene may call isn't called yet
        int number = 0;
        for (std::string line; std::getline(text, line);) {
            number++;
            callable |= line.starts_with("    CALLS(");
            if (!callable) {
                scene ? ReadScene(line) : ReadCode(line.substr(0, line.find("//")), name.string() + ":" + std::to_string(number), header);
            }
            callable = callable && !line.ends_with(")");
        }
    }
    // Components are keys, and calls stand behind a point or by themselves.
    void ReadScene(const std::string& line) {
        for (std::size_t i = 1; i < line.size(); i++) {
            if (IsLetter(line[i]) && (line[i - 1] == '.' || line[i - 1] == '"')) {
                const std::string word = Words(std::string_view(line).substr(i)).front();
                uses.insert(word);
                placed.insert(word);
            }
        }
    }
    void ReadCode(std::string line, const std::string& place, bool header) {
        const std::size_t mark = line.find(kMark);
        if (mark != line.npos) {
            line.erase(mark, kMark.size());
        }
        const std::vector<std::string> words = Words(line);
        const bool type = line.starts_with("class ") || line.starts_with("struct ");
        if (line.starts_with("COMPONENT(")) {
            components.insert(words.begin() + 1, words.end());
        } else if (type && line.ends_with("{")) {
            classes.push_back({place, words[1], mark != line.npos});
            waits = mark != line.npos;
            for (std::size_t i = 2; i < words.size(); i++) {
                if (words[i] != words[1]) {
                    heirs.emplace(words[i], words[1]);
                }
            }
        } else if (line.starts_with("};")) {
            waits = false;
        } else {
            std::string declared = Declared(line, header);
            if (!declared.empty() && header && !waits && !place.starts_with("src/engine/")) {
                functions.push_back({place, declared, mark != line.npos});
            }
            for (const std::string& word : words) {
                word == declared ? declared.clear() : void(uses.insert(word));
            }
            ReadNamed(line, StemOf(place));
        }
    }
    void ReadNamed(const std::string& line, const std::string& asker) {
        static const std::regex made(R"(AddComponent<(?:\w+::)*(\w+))"), asked(R"((\w+)::\w+\()");
        for (std::sregex_iterator one(line.begin(), line.end(), made), end; line.find("AddComponent<") != line.npos && one != end; ++one) {
            placed.insert((*one)[1]);
        }
        for (std::sregex_iterator one(line.begin(), line.end(), asked), end; line.starts_with("    ") && line.find("::") != line.npos && one != end; ++one) {
            askers[(*one)[1]].insert(asker);
        }
    }

    bool waits = false;                                  // the class that is being read is marked, and its functions with it
    std::set<std::string> uses, placed;
    std::multimap<std::string, std::string> heirs;
    std::map<std::string, std::set<std::string>> askers;
};
}

// Some functions and components wait under their given names for whoever will need them: [[maybe_unused]] says which, so that a reader
// knows what runs.
TEST(Unused, IsMarked) {
    const Sources sources;
    for (const auto& [place, name, marked] : sources.functions) {
        const bool called = sources.IsCalled(name);
        EXPECT_NE(called, marked) << place << ": " << name << (called ? " is called by now: take its mark away" : ": nobody calls it: mark it, or take it away");
    }
    for (const auto& [place, name, marked] : sources.classes) {
        if (sources.components.contains(name)) {
            const bool runs = sources.Runs(name, place);
            EXPECT_NE(runs, marked) << place << ": " << name << (runs ? " runs by now: take its mark away" : " stands in no scene: mark it, or take it away");
        }
    }
    EXPECT_GT(sources.functions.size(), 2000u);
    EXPECT_GT(sources.components.size(), 300u);
}
