/*
 * Enciphers texts with AES-256 in GCM mode and reads them back. protect() joins a fresh nonce, the
 * cipher text and the tag, writes them as Base64 and puts a mark in front; unprotect() takes the
 * same layout apart. Both get the key from getKey(), which reads device.key or has makeKey()
 * create it. Failures come back as an empty string or as nullopt.
 */
#include "model/role/Protection.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <unistd.h>

#include <array>
#include <memory>

#include "base/BMLog.h"
#include "engine/io/Files.h"

namespace {

// isProtected() goes by this prefix alone, so with another one the texts stored before would no
// longer be recognised.
constexpr std::string_view kMark = "protected:";
constexpr size_t kKeySize = 32;
constexpr size_t kNonceSize = 12;
constexpr size_t kTagSize = 16;

struct FreeCipher {
    void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
};
using Cipher = std::unique_ptr<EVP_CIPHER_CTX, FreeCipher>;

unsigned char* bytes(std::string& text, size_t start = 0) {
    return reinterpret_cast<unsigned char*>(text.data()) + start;
}
const unsigned char* bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

std::string randomBytes(size_t count) {
    std::string random(count, '\0');
    // Empty on failure, so that a string of unfilled zeros never passes for random bytes.
    return RAND_bytes(bytes(random), static_cast<int>(count)) == 1 ? random : std::string();
}

/// A key that nobody could read back would lock the player out of what it protects.
std::string makeKey(const std::string& path) {
    std::string key = randomBytes(kKeySize);
    // With O_EXCL the open fails when the file exists, so a key in use is never overwritten.
    const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL, 0600);
    // fsync comes before the key is handed out: otherwise a text could be enciphered with a key
    // that a crash then loses.
    const bool written =
        file >= 0 && ::write(file, key.data(), key.size()) == static_cast<ssize_t>(key.size()) && ::fsync(file) == 0;
    if (written && !key.empty()) {
        ::close(file);
        return key;
    }
    LOG_ERROR("The key of this installation can't be kept");
    if (file >= 0) {
        ::close(file);
        ::unlink(path.c_str());
    }
    return {};
}

std::string getKey() {
    const std::string path = files().getWritablePath() + "device.key";
    if (!files().exists(path)) return makeKey(path);
    std::optional<std::string> key = files().read(path);
    // A file that can't be read just now is kept, as replacing it would lose what was enciphered
    // with its key.
    if (!key) return {};
    if (key->size() == kKeySize) return std::move(*key);
    // It was cut while it was written: nothing can be read with it any more.
    ::unlink(path.c_str());
    // The cut file has to be gone first, because makeKey() opens with O_EXCL.
    return makeKey(path);
}

std::string toBase64(const std::string& data) {
    // Every 3 bytes become 4 characters, and EVP_EncodeBlock adds a closing zero byte: 38 bytes
    // make 13 groups, so 52 characters and 1 more. The resize drops the zero.
    std::string text(4 * ((data.size() + 2) / 3) + 1, '\0');
    const int length = EVP_EncodeBlock(bytes(text), bytes(std::string_view(data)), static_cast<int>(data.size()));
    text.resize(static_cast<size_t>(length));
    return text;
}

std::string fromBase64(std::string_view text) {
    const size_t padding = text.size() - (text.find_last_not_of('=') + 1);
    std::string data(text.size() / 4 * 3, '\0');
    if (padding > 2 || EVP_DecodeBlock(bytes(data), bytes(text), static_cast<int>(text.size())) < 0) return {};
    // EVP_DecodeBlock counts the padding as decoded bytes. 52 characters with one '=' give 39, and
    // taking 1 off restores the 38.
    data.resize(data.size() - padding);
    return data;
}

}  // namespace

std::string protect(std::string_view text) {
    const std::string key = getKey();
    // Each text needs a nonce of its own; GCM doesn't hold when one is repeated under the same
    // key.
    const std::string nonce = randomBytes(kNonceSize);
    if (key.empty() || nonce.empty()) return {};
    const Cipher cipher(EVP_CIPHER_CTX_new());
    // Laid out as nonce, cipher text and tag. GCM doesn't lengthen the text, so 10 bytes take 12 +
    // 10 + 16 = 38.
    std::string sealed = nonce + std::string(text.size() + kTagSize, '\0');
    int length = 0;
    // The tag exists only after the final step, so it is fetched last.
    const bool done =
        EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytes(std::string_view(key)),
                           bytes(std::string_view(nonce))) == 1 &&
        EVP_EncryptUpdate(cipher.get(), bytes(sealed, kNonceSize), &length, bytes(text),
                          static_cast<int>(text.size())) == 1 &&
        EVP_EncryptFinal_ex(cipher.get(), bytes(sealed, kNonceSize) + length, &length) == 1 &&
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kTagSize, bytes(sealed, kNonceSize + text.size())) == 1;
    return done ? std::string(kMark) + toBase64(sealed) : std::string();
}

bool isProtected(std::string_view stored) {
    return stored.starts_with(kMark);
}

std::optional<std::string> unprotect(std::string_view stored) {
    if (!isProtected(stored)) return std::nullopt;
    std::string sealed = fromBase64(stored.substr(kMark.size()));
    const std::string key = getKey();
    // Anything shorter can't hold a nonce and a tag, and the subtraction below would wrap round.
    if (sealed.size() < kNonceSize + kTagSize || key.empty()) return std::nullopt;
    const size_t size = sealed.size() - kNonceSize - kTagSize;
    const Cipher cipher(EVP_CIPHER_CTX_new());
    std::string text(size, '\0');
    int length = 0;
    // The tag is set before the final step, which compares it with the one computed from the
    // cipher text.
    const bool done =
        EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytes(std::string_view(key)), bytes(sealed)) ==
            1 &&
        EVP_DecryptUpdate(cipher.get(), bytes(text), &length, bytes(sealed, kNonceSize), static_cast<int>(size)) == 1 &&
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kTagSize, bytes(sealed, kNonceSize + size)) == 1 &&
        EVP_DecryptFinal_ex(cipher.get(), bytes(text) + length, &length) == 1;
    // The text is filled before the tag is checked, so it may be handed out only when every step
    // succeeded.
    if (!done) return std::nullopt;
    return text;
}
