/*
 * Orders two versions by turning each into a list of numbers and comparing these from the left.
 */
#include "util/Version.h"

#include <charconv>
#include <optional>
#include <vector>

namespace {
std::optional<std::vector<int>> Parts(const std::string& version) {
    std::vector<int> parts;
    for (const char *at = version.data(), *end = at + version.size();; at++) {
        int part = 0;
        auto [stop, error] = std::from_chars(at, end, part);
        if (error != std::errc() || (stop != end && *stop != '.')) {
            return {};
        }
        parts.push_back(part);
        // Now at the dot, which the loop's step skips. "1." fails, as no number follows.
        at = stop;
        if (at == end) {
            return parts;
        }
    }
}
int Sign(long difference) { return (difference > 0) - (difference < 0); }
}

int Vm::ApplicationExtensions::CompareVersion(const std::string& target, const std::string& compare) {
    if (target.empty() || compare.empty()) {
        // Decided before parsing: "" against "abc" gives -1, not -2.
        return int(!target.empty()) - int(!compare.empty());
    }
    auto a = Parts(target), b = Parts(compare);
    if (!a || !b) {
        return -2;
    }
    for (std::size_t i = 0; i < a->size() && i < b->size(); i++) {
        if ((*a)[i] != (*b)[i]) {
            // Compared as numbers, so 1.10 is newer than 1.9.
            return Sign(long((*a)[i]) - (*b)[i]);
        }
    }
    // With equal beginnings the longer one is newer: 1.2.0 beats 1.2.
    return Sign(long(a->size()) - long(b->size()));
}
