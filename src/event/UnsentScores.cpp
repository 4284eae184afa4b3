/*
 * Writes each score down in the preferences before it is sent, so that one without an answer can
 * go out again through SendAgain. A line leaves the store only when its request has been taken or
 * when newer ones push it out. As tabs and line breaks divide the store, no key or value may hold
 * one.
 */
#include "event/UnsentScores.h"

#include "engine/Preferences.h"
#include "engine/Text.h"

#include <algorithm>
#include <set>

using Velmora::Scenic::WWW::Json::JsonManager;
using Lines = std::vector<std::string>;                // one for each score: the address, then keys and values

namespace {
constexpr const char* kKey = "Unsent scores";
constexpr std::size_t kMost = 50;

std::set<std::string> underWay;

Lines Kept() {
    Lines lines = Split(Preferences::GetText(kKey), "\n");
    std::erase(lines, "");
    return lines;
}
void Keep(const Lines& lines) {
    Preferences::SetText(kKey, Join(lines, "\n"));
    Preferences::Save();
}

void Start(const std::string& line) {
    // Two equal scores make equal lines and share one request, whose answer takes only one of the
    // lines away.
    if (!underWay.insert(line).second) {
        return;
    }
    const Lines parts = Split(line, "\t");
    FormFields form;
    for (std::size_t i = 1; i + 1 < parts.size(); i += 2) {
        form.emplace_back(parts[i], parts[i + 1]);
    }
    const auto taken = [line](auto&) {
        // Read afresh, since other scores may have come or gone since the request began.
        Lines left = Kept();
        if (const auto found = std::ranges::find(left, line); found != left.end()) {
            left.erase(found);
            Keep(left);
        }
    };
    JsonManager::Create(parts.front(), taken, nullptr, [line](auto&) { underWay.erase(line); }, form)->Start();
}
}

void UnsentScores::Send(const std::string& url, const FormFields& form) {
    std::string line = url;
    for (const FormField& field : form) {
        line += "\t" + field.key + "\t" + field.value.value_or("");
    }
    Lines lines = Kept();
    lines.push_back(line);
    if (lines.size() > kMost) {
        lines.erase(lines.begin());
    }
    Keep(lines);
    Start(line);
}
void UnsentScores::SendAgain() { std::ranges::for_each(Kept(), Start); }
int UnsentScores::count() { return int(Kept().size()); }
