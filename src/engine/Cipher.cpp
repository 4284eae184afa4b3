#include "engine/Cipher.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

namespace {
const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

void Check(bool worked) {
    if (!worked) {
        throw std::runtime_error("libcrypto refused its work");
    }
}

// One pass of AES; none when the padding is wrong.
std::optional<std::string> Run(bool encrypt, std::string_view input, const Cipher::Key& key) {
    if (key.key.size() != 32 || key.vector.size() != 16) {
        throw std::invalid_argument("the key needs 32 bytes and the vector 16");
    }
    std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    Check(context && EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, Bytes(key.key), Bytes(key.vector),
                                       encrypt));
    std::string output(input.size() + 16, '\0');
    int length = 0, rest = 0;
    Check(EVP_CipherUpdate(context.get(), Bytes(output), &length, Bytes(input), int(input.size())));
    if (!EVP_CipherFinal_ex(context.get(), Bytes(output) + length, &rest)) {
        return {};
    }
    output.resize(std::size_t(length + rest));
    return output;
}
}

namespace Cipher {
std::string DeriveBytes(std::string_view password, std::string_view salt, int rounds, int count) {
    std::string derived(std::size_t(count), '\0');
    Check(PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), Bytes(salt), int(salt.size()), rounds, EVP_sha1(),
                            count, Bytes(derived)));
    return derived;
}
Key DeriveKey(std::string_view password, std::string_view salt, int rounds) {
    std::string derived = DeriveBytes(password, salt, rounds, 48);
    return {derived.substr(0, 32), derived.substr(32)};
}

std::string Encrypt(std::string_view plain, const Key& key) { return Run(true, plain, key).value(); }
std::optional<std::string> Decrypt(std::string_view enciphered, const Key& key) {
    return enciphered.empty() ? std::nullopt : Run(false, enciphered, key);
}

std::string ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(std::size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    return text;
}
std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4) {
        return {};
    }
    std::string bytes(text.size() / 4 * 3 + 1, '\0');
    int length = EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size()));
    if (length < 0) {
        return {};
    }
    int padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    bytes.resize(std::size_t(length - padding));
    return bytes;
}
std::string Sha256(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    Check(EVP_Digest(bytes.data(), bytes.size(), digest, &length, EVP_sha256(), nullptr));
    std::string text;
    for (unsigned i = 0; i < length; i++) {
        text += {"0123456789abcdef"[digest[i] >> 4], "0123456789abcdef"[digest[i] & 15]};
    }
    return text;
}
}
