// Tells the server once where the game was installed from. Whatever happens then, it is not tried a second time.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace Vm {
class InstallReferrer {
public:
    static void Initialize(const std::string& generate_id);      // with each answer's id; the first one counts

    // What the store said: its text, the moments of the click and of the installation, and the text's parameters.
    static bool IsRegistered();
    static std::string Referrer();
    static std::int64_t Click();
    static std::int64_t Begin();
    static std::vector<std::pair<std::string, std::string>> Query();
};
}
