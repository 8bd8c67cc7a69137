#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

/// Least significant byte first, as on the wire.
std::array<uint8_t, 4> uint2bytes(uint32_t value);
uint32_t bytes2uint(std::span<const uint8_t, 4> bytes);
/// Two lower-case digits a byte.
std::string bytes2hexStr(std::span<const uint8_t> bytes);
/// The MD5 digest of the text's bytes, in lower-case hexadecimal: the form in which passwords reach the account server.
std::string getStrMd5(std::string_view text);
