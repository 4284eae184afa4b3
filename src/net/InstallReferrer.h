// Tells the server once where the game was installed from. Whatever happens then, it is not tried a second time.
#pragma once

#include <string>

namespace Vm {
class InstallReferrer {
public:
    static void Initialize(const std::string& generate_id);      // with each answer's id; the first one counts
    static bool IsRegistered();
    static std::string Referrer();
};
}
