/*
 * Answers whether something is still running: the guards of open windows are asked first, then the
 * features that signed in, until one says yes. A guard is listed from its construction to its
 * destruction.
 */
#include "app/UnderWay.h"

#include "app/MessageWindow.h"

#include <algorithm>

namespace {
std::vector<const UnderWay*> shown;
auto& Features() {                               // they sign in before the game begins
    // Built at the first call, so a feature can sign in while globals are still being initialised.
    static std::vector<std::function<bool()>> features;
    return features;
}
}

UnderWay::UnderWay(const Link<MessageWindow>& window) : window(window) { shown.push_back(this); }
UnderWay::~UnderWay() { std::erase(shown, this); }

bool UnderWay::SignIn(std::function<bool()> runs) {
    Features().push_back(std::move(runs));
    return true;
}
bool UnderWay::Any() {
    return std::ranges::any_of(shown, [](const UnderWay* one) { return one->window && one->window->GetWindowActiveInHierarchy(); }) ||
           std::ranges::any_of(Features(), [](const auto& runs) { return runs(); });
}
