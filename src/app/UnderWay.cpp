#include "app/UnderWay.h"

#include <algorithm>
#include <vector>

namespace {
auto& Features() {                               // they sign in before the game begins
    static std::vector<std::function<bool()>> features;
    return features;
}
}

bool UnderWay::SignIn(std::function<bool()> runs) {
    Features().push_back(std::move(runs));
    return true;
}
bool UnderWay::Any() {
    return shown > 0 || std::ranges::any_of(Features(), [](const auto& runs) { return runs(); });
}
