/*
 * Reads the sources, tools and scenes as plain text and checks that [[maybe_unused]] stands on
 * exactly those functions and components for which no use is found. Sources works in two passes:
 * while the files are read it gathers declarations, variables, inheritance and scene words, and
 * only then does it go over the kept code lines to decide whose function each word uses. That
 * order matters, because a variable or a base class may be declared in a file that is read later.
 * IsCalled and Runs answer from the finished maps, and the test compares their answers with the
 * marks.
 */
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
// The blank at the end belongs to the mark: "class [[maybe_unused]] Foo {" has to become "class
// Foo {", so that the second word is the class name.
constexpr std::string_view kMark = "[[maybe_unused]] ";

// What the headers declare, and what the game, its tools and its scenes use. It reads words, not types: a call on a variable counts for each class
// of which some variable has this name, and one on anything longer for all functions with that name.
class Sources {
public:
    // The place is path and line, as in "src/room/Home.h:12". For a function, marked tells only of
    // its own line, since functions of a marked class aren't listed at all.
    struct Entry {
        std::string place, name;
        bool marked;
        std::string owner;                               // of a function: its class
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
        // Uses are resolved only now, when kinds knows the variables of all files.
        for (const Line& line : lines) {
            ReadUses(line);
        }
    }
    // There are two ways to be called. The first is from text: CALLS of the very same class lists
    // the name, and a scene or a string holds it, or it begins with TouchEvent. The second is from
    // code, through the users noted under its name.
    bool IsCalled(const Entry& function) const {
        const auto users = uses.find(function.name);
        return (callable.contains({function.owner, function.name}) && (texts.contains(function.name) || function.name.starts_with("TouchEvent"))) ||
               (users != uses.end() && std::ranges::any_of(users->second, [&](const std::string& user) {
                   // A free function is used by whoever names it. For a member the user must be a
                   // class related to its owner, in either direction, or a name that is no known
                   // class: "anybody" and "a template" are in no bases and so count for every
                   // owner. The empty user, code outside a class, counts for none.
                   return function.owner.empty() || (!user.empty() && (!bases.contains(user) || Is(user, function.owner) || Is(function.owner, user)));
               }));
    }
    // In a scene, by itself or as what inherits it, or asked by its name: ATTManager::Check(…).
    bool Runs(const std::string& component, const std::string& place) const {
        // A component's own files don't count as askers. For "src/app/Foo.h:9" the stem is
        // "src/app/Foo", which Foo.cpp shares, so at least one other stem must be there.
        const auto asked = askers.find(component);
        return placed.contains(component) || (asked != askers.end() && asked->second.size() > asked->second.count(StemOf(place))) ||
               std::ranges::any_of(bases, [&](const auto& one) { return one.second.contains(component) && Runs(one.first, place); });
    }

private:
    struct Word {
        std::string before, text;                        // before: what stands between it and the last one
    };
    struct Line {
        std::vector<Word> words;
        std::size_t declared;                            // the word that is declared or defined here; else their number
        std::string owner;                               // the class whose function this belongs to
    };

    static bool IsLetter(char one) { return std::isalnum(static_cast<unsigned char>(one)) || one == '_'; }
    static std::string StemOf(const std::string& place) { return place.substr(0, place.find('.')); }
    // "a->b();" gives {"", "a"} and {"->", "b"}; what follows the last word is dropped.
    static std::vector<Word> Words(std::string_view text) {
        std::vector<Word> words;
        for (std::size_t begin = 0; begin < text.size();) {
            const auto word = std::find_if(text.begin() + begin, text.end(), IsLetter), end = std::find_if_not(word, text.end(), IsLetter);
            if (word != end) {
                words.push_back({{text.begin() + begin, word}, {word, end}});
            }
            begin = std::size_t(end - text.begin());
        }
        return words;
    }
    // These may stand before a name without being its type: "return total" declares nothing.
    static bool IsStatement(const std::string& word) {
        static const std::set<std::string> all{"return", "co_return", "co_await", "else", "case", "throw", "new", "using", "define"};
        return all.contains(word);
    }
    // The name before the first parenthesis, if it follows a type.
    static std::size_t Declared(std::string_view line, const std::vector<Word>& words, bool header) {
        const std::string_view head = line.substr(0, line.find('('));
        // Without a word before the parenthesis this wraps around to the largest number, and the
        // test against words.size() below turns it away. Zero is refused too, as then no type
        // stands before the name.
        const std::size_t last = Words(head).size() - 1;
        const bool declares = head.size() < line.size() && last > 0 && last < words.size() && head.ends_with(words[last].text) &&
                              head.find_first_of("=.?\"") == head.npos && head.find("->") == head.npos && !IsStatement(words[0].text) && words[last].text != "operator";
        // In a header of src, members are indented, so only a qualified name is taken for a call
        // there. Elsewhere definitions start at the margin, and what is indented is a call.
        const bool calls = declares && (header ? words[last].before.ends_with("::") : line.starts_with(' '));
        return declares && !calls ? last : words.size();
    }
    bool Is(const std::string& type, const std::string& base) const {
        const auto own = bases.find(type);
        return type == base || (own != bases.end() && std::ranges::any_of(own->second, [&](const std::string& one) { return Is(one, base); }));
    }

    void Read(const std::filesystem::path& path, const std::filesystem::path& name) {
        std::ifstream text(path);
        const bool scene = path.extension() == ".jsonc", header = path.extension() == ".h" && *name.begin() == "src";
        bool calls = false;                              // within CALLS(…): what a scene may call isn't called yet
        int number = 0;
        owner.clear();
        for (std::string line; std::getline(text, line);) {
            number++;
            if (scene) {
                ReadScene(line);
                continue;
            }
            // Without a comment find gives npos, and erase throws for a position behind the end;
            // hence the min.
            line.erase(std::min(line.find("//"), line.size()));
            // On a blank line npos + 1 is 0, so all of it goes. The checks for a last "{" or ")"
            // rely on there being no blanks behind.
            line.erase(line.find_last_not_of(' ') + 1);
            if (const std::size_t indent = line.find_first_not_of(' '); line.substr(std::min(indent, line.size())).starts_with("template <")) {
                // "    template <class T> T Get(int n)" becomes "    T Get(int n)". The indent
                // stays, because Declared and ReadCode judge by it.
                line.erase(indent, line.find("> ") + 2 - indent);
            }
            calls |= line.starts_with("    CALLS(");
            if (calls) {
                for (const Word& word : Words(line)) {
                    callable.emplace(owner, word.text);
                }
                // The list may run over several lines and ends with the one that closes it.
                calls = !line.ends_with(")");
            } else {
                ReadCode(line, name.string() + ":" + std::to_string(number), header);
            }
        }
    }
    // Components are keys, and calls stand behind a point or by themselves. The name of an object is neither.
    void ReadScene(const std::string& line) {
        for (std::size_t i = 1; i < line.size(); i++) {
            if (IsLetter(line[i]) && (line[i - 1] == '.' || line[i - 1] == '"') && !line.substr(0, i).ends_with("\"name\": \"")) {
                const std::string word = Words(std::string_view(line).substr(i)).front().text;
                // A key and a call look alike here, so each word counts as both: "Door.Open" adds
                // Door and Open to either set.
                texts.insert(word);
                placed.insert(word);
            }
        }
    }
    void ReadCode(std::string line, const std::string& place, bool header) {
        const std::size_t mark = line.find(kMark);
        if (mark != line.npos) {
            line.erase(mark, kMark.size());
        }
        const std::vector<Word> words = Words(line);
        if (words.size() > 1 && (words[0].text == "class" || words[0].text == "struct") && line.find('{') != line.npos) {
            for (const Word& word : words) {
                // Everything on the line counts as a base, "public" included, which hurts nothing
                // as long as no class has that name. The class's own name is stored as "", or else
                // Is and Runs would call themselves for ever.
                bases[words[1].text].insert(word.text == words[1].text ? "" : word.text);
            }
            // Only a class at the margin that stays open becomes the owner of the following lines;
            // a nested one or one on a single line adds just its bases.
            if (!line.starts_with(' ') && line.ends_with('{')) {
                owner = words[1].text;
                waits = mark != line.npos;
                classes.push_back({place, owner, waits});
            }
        } else if (line.starts_with("COMPONENT(")) {
            for (const Word& word : words) {
                components.insert(word.text);
            }
        } else if (line.starts_with("};")) {
            owner.clear();
            waits = false;
        } else {
            const std::size_t declared = Declared(line, words, header);
            if (declared < words.size() && header && !waits && !place.starts_with("src/engine/")) {
                functions.push_back({place, words[declared].text, mark != line.npos, owner});
            } else if (declared < words.size() && !line.starts_with(' ')) {
                // "void Home::Open() {" makes Home the owner of the lines below, and a free
                // function leaves them without one.
                owner = words[declared].before.starts_with("::") ? words[declared - 1].text : "";
            }
            ReadVariables(line, words);
            ReadNamed(line, StemOf(place));
            lines.push_back({words, declared, owner});
        }
    }
    // "Link<Label> title, text;" and "const Label& title": which classes the variables of a name have.
    void ReadVariables(const std::string& line, const std::vector<Word>& words) {
        bool quoted = std::ranges::count(words.empty() ? "" : words[0].before, '"') % 2;
        for (std::size_t i = 1; i < words.size(); i++) {
            const std::string& before = words[i].before;
            quoted ^= std::ranges::count(before, '"') % 2;
            if (quoted) {
                continue;                                // text names no variable
            }
            // "items[i" is an access and is left out by the bare "[", while "auto [a" passes with
            // its blank.
            if (before.find_first_not_of(">&* [") == before.npos && before != "[" && !IsStatement(words[i - 1].text)) {
                // In "std::map<int, Label> titles" it isn't clear what a call on titles reaches,
                // so the kind is no class at all and IsCalled lets it count for all. "Link<Label>
                // title" gives Label.
                kinds[words[i].text].insert(before.starts_with('>') && words[i - 1].before == ", " ? "a template" : words[i - 1].text);
            } else if (before == ", " && line.find('(') == line.npos && kinds.contains(words[i - 1].text)) {
                // Merging empties its source, so it gets a copy; otherwise the first variable
                // would lose its classes. With a parenthesis on the line the comma may part
                // arguments, hence the check above.
                kinds[words[i].text].merge(std::set(kinds[words[i - 1].text]));
            }
        }
    }
    void ReadNamed(const std::string& line, const std::string& asker) {
        static const std::regex made(R"(AddComponent<(?:\w+::)*(\w+))"), asked(R"((\w+)::\w+\()");
        for (std::sregex_iterator one(line.begin(), line.end(), made), end; line.find("AddComponent<") != line.npos && one != end; ++one) {
            placed.insert((*one)[1]);
        }
        // Only indented lines ask. "void Home::Open()" at the margin is a definition and would
        // otherwise count as a use.
        for (std::sregex_iterator one(line.begin(), line.end(), asked), end; line.starts_with("    ") && line.find("::") != line.npos && one != end; ++one) {
            askers[(*one)[1]].insert(asker);
        }
    }
    void ReadUses(const Line& line) {
        static const std::set<std::string> onVariable{".", "->", "().", "()->"};
        for (std::size_t i = 0; i < line.words.size(); i++) {
            const auto& [before, text] = line.words[i];
            const std::string last = i > 0 ? line.words[i - 1].text : "";
            // A declaration is no use of itself, though its other words are.
            if (i == line.declared) {
                continue;
            }
            if (before.ends_with('"')) {
                texts.insert(text);
            } else if (before.ends_with("::")) {
                uses[text].insert(last);
            } else if (onVariable.contains(before) && kinds.contains(last)) {
                uses[text].merge(std::set(kinds[last]));
            } else {
                // After a point or arrow behind something longer, as in "Get(1)->Open()", the
                // class is unknown. A bare name belongs to the class whose function the line is
                // in.
                uses[text].insert(before.ends_with('.') || before.ends_with("->") || last == "template" ? "anybody" : line.owner);
            }
        }
    }

    std::string owner;                                   // while a file is read: the class of the function
    bool waits = false;                                  // the class that is being read is marked, and its functions with it
    std::vector<Line> lines;
    std::set<std::string> texts, placed;
    std::set<std::pair<std::string, std::string>> callable;      // by their names, from scenes and by Send
    // kinds leads from a variable to its classes, uses from a function to its users, bases from a
    // class to the words of its declaration, askers from a class to the stems of the files that
    // ask it.
    std::map<std::string, std::set<std::string>> kinds, uses, bases, askers;
};
}

// Some functions and components wait under their given names for whoever will need them: [[maybe_unused]] says which, so that a reader
// knows what runs.
TEST(Unused, IsMarked) {
    const Sources sources;
    for (const auto& function : sources.functions) {
        const bool called = sources.IsCalled(function);
        // Both ways fail: a mark on what is called, and no mark on what isn't.
        EXPECT_NE(called, function.marked) << function.place << ": " << function.name
                                           << (called ? " is called by now: take its mark away" : ": nobody calls it: mark it, or take it away");
    }
    for (const auto& [place, name, marked, owner] : sources.classes) {
        if (sources.components.contains(name)) {
            const bool runs = sources.Runs(name, place);
            EXPECT_NE(runs, marked) << place << ": " << name << (runs ? " runs by now: take its mark away" : " stands in no scene: mark it, or take it away");
        }
    }
    // If the reader stopped recognising declarations, the loops above would pass over nothing;
    // these bounds make that fail.
    EXPECT_GT(sources.functions.size(), 2000u);
    EXPECT_GT(sources.components.size(), 300u);
}
