// Compares dotted version texts part by part.
#pragma once

#include <string>

namespace Vm {
class ApplicationExtensions {
public:
    // 1 when the target is newer, -1 when it is older, 0 when both are the same, -2 when one is no version.
    [[maybe_unused]] static int CompareVersion(const std::string& target, const std::string& compare);
};
}
