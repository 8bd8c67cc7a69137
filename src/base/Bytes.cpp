/*
 * Turns integers into bytes, and bytes into hexadecimal text, by shifts alone, so the result
 * doesn't depend on the machine's own byte order.
 */
#include "base/Bytes.h"

#include <openssl/evp.h>

std::array<uint8_t, 4> uint2bytes(uint32_t value) {
    return {static_cast<uint8_t>(value), static_cast<uint8_t>(value >> 8), static_cast<uint8_t>(value >> 16),
            static_cast<uint8_t>(value >> 24)};
}

uint32_t bytes2uint(std::span<const uint8_t, 4> bytes) {
    // The bytes are widened to unsigned before they are shifted: as a plain int, a top byte of
    // 0x80 or more would reach the sign bit.
    return bytes[0] | static_cast<uint32_t>(bytes[1]) << 8 | static_cast<uint32_t>(bytes[2]) << 16 |
           static_cast<uint32_t>(bytes[3]) << 24;
}

std::string bytes2hexStr(std::span<const uint8_t> bytes) {
    static constexpr char kDigits[] = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const uint8_t byte : bytes) {
        text += kDigits[byte >> 4];
        text += kDigits[byte & 15];
    }
    return text;
}

std::string getStrMd5(std::string_view text) {
    std::array<uint8_t, 16> digest{};
    EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    return bytes2hexStr(digest);
}
