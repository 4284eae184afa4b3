// Texts enciphered with a password: AES-256 in CBC mode, key and vector derived from the password and a salt by
// PBKDF2 (HMAC-SHA1). Everything is libcrypto's; nothing here is of our own making.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Cipher {
struct Key {
    std::string key;           // 32 bytes
    std::string vector;        // 16 bytes
};
std::string DeriveBytes(std::string_view password, std::string_view salt, int rounds, int count);
Key DeriveKey(std::string_view password, std::string_view salt, int rounds = 1000);

std::string Encrypt(std::string_view plain, const Key& key);
std::optional<std::string> Decrypt(std::string_view enciphered, const Key& key);     // none: another key, or damaged

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);
std::string Sha256(std::string_view bytes);                                          // in hexadecimal digits
}
