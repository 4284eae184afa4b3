/*
 * Enciphers texts with a key derived from a password and a salt, and wraps the result in Base64.
 * The salt, like the default password, is made on first need and kept in the preferences. Even a
 * text with the caller's own password can therefore be read only where the same salt is stored.
 */
#include "util/Security.h"

#include "engine/Cipher.h"
#include "engine/Preferences.h"
#include "engine/Random.h"

#include <stdexcept>

namespace Velmora::Basic {
namespace {
constexpr const char* kPasswordKey = "Security.Password";
constexpr const char* kSaltKey = "Security.Salt";

// Made once; what it enciphers needs it for good.
std::string Kept(const char* key) {
    if (!Preferences::Has(key)) {
        Preferences::SetText(key, Random::Guid());
        Preferences::Save();
    }
    return Preferences::GetText(key);
}
}

std::string Security::Password() { return Kept(kPasswordKey); }

std::string Security::EncryptString(const std::string& source, const std::string& password) {
    return Cipher::ToBase64(Cipher::Encrypt(source, Cipher::DeriveKey(password, Kept(kSaltKey))));
}
std::string Security::DecryptString(const std::string& source, const std::string& password) {
    auto bytes = Cipher::FromBase64(source);
    auto plain = bytes ? Cipher::Decrypt(*bytes, Cipher::DeriveKey(password, Kept(kSaltKey))) : std::nullopt;
    // Bad Base64 and a failed decryption end in the same exception. An empty text that was
    // deciphered well is returned, since only a missing result throws.
    return plain ? *plain : throw std::invalid_argument("the text is damaged or was made with another password");
}
}
