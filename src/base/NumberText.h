#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

template <std::integral T>
std::string num2str(T number) {
    return std::to_string(number);
}
/// Six significant digits.
std::string float2string(float number);

/// The number at the text's beginning; 0 when there is none, the nearest possible one when it doesn't fit.
int string2int(std::string_view text);
int64_t string2int64(std::string_view text);
float string2float(std::string_view text);

/// An amount for narrow places: 99999, 123K, 1.23M, 12.3M.
std::string res2str(int64_t amount);
/// The same without a zero behind whole millions, from ten on.
std::string writeShortly(int64_t amount);
/// What coins are worth in diamonds.
float exchangeCoinToDiamond(int coins);

/// Without its leading zeros.
std::string rmZeros(std::string_view text);
/// The file name of a large background picture.
std::string getBackgroundFile(std::string_view picture);
/// Every piece between the separators, empty ones too.
std::vector<std::string> splitStr(std::string_view text, std::string_view separator);
