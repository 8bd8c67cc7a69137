/*
 * Seals passwords with salted PBKDF2 over SHA-256. A seal is the salt in hex followed by the
 * digest in hex, so isSealOf() can cut the salt off the front, digest the offered password with it
 * and compare the whole.
 */
#include "sandbox/accounts/Password.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <stdexcept>

#include "base/Bytes.h"

namespace {

// Two hex digits for each random byte: 32 digits from 16 bytes. Seals already kept stop matching
// if this or the number of rounds changes.
constexpr size_t kSaltDigits = 32;
/// Whoever tries all passwords has to take his time.
constexpr int kRounds = 10'000;

std::string digest(const std::string& salt, const std::string& password) {
    std::array<uint8_t, 32> digest{};
    PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), reinterpret_cast<const uint8_t*>(salt.data()),
                      static_cast<int>(salt.size()), kRounds, EVP_sha256(), static_cast<int>(digest.size()),
                      digest.data());
    return bytes2hexStr(digest);
}

}  // namespace

std::string sealPassword(const std::string& password) {
    std::array<uint8_t, kSaltDigits / 2> random{};
    if (RAND_bytes(random.data(), static_cast<int>(random.size())) != 1) throw std::runtime_error("No random numbers");
    const std::string salt = bytes2hexStr(random);
    return salt + digest(salt, password);
}

bool isSealOf(const std::string& seal, const std::string& password) {
    const std::string salt = seal.substr(0, kSaltDigits);
    return seal == salt + digest(salt, password);
}
