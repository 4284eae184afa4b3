// Texts enciphered with a password, as Base64.
#pragma once

#include <string>

namespace Velmora::Basic {
class Security {
public:
    static std::string EncryptString(const std::string& source, const std::string& password);
    // Throws when the text is damaged or was made with another password.
    static std::string DecryptString(const std::string& source, const std::string& password);

    // With the password of this installation. It is made at the first use and kept in the preferences: whoever has those
    // can read what it hides, so it only keeps texts from being read in passing.
    static std::string EncryptString(const std::string& source) { return EncryptString(source, Password()); }
    static std::string DecryptString(const std::string& source) { return DecryptString(source, Password()); }

private:
    static std::string Password();
};
}
