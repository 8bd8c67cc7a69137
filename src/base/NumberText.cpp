/*
 * Turns text into numbers and numbers into short text for the screen, cutting digits off instead
 * of rounding where an amount is shortened.
 */
#include "base/NumberText.h"

#include <fmt/format.h>

#include <cerrno>
#include <cstdlib>

#include "base/ToInt.h"

std::string float2string(float number) {
    return fmt::format("{:g}", number);
}

int64_t string2int64(std::string_view text) {
    // The view need not end with a zero byte, which strtoll relies on, so it is copied into a
    // string first.
    return std::strtoll(std::string(text).c_str(), nullptr, 10);
}

int string2int(std::string_view text) {
    return toInt(string2int64(text));
}

float string2float(std::string_view text) {
    return static_cast<float>(std::strtod(std::string(text).c_str(), nullptr));
}

std::string res2str(int64_t amount) {
    if (amount < 100'000) return std::to_string(amount);
    if (amount < 1'000'000) return std::to_string(amount / 1000) + "K";
    const int64_t millions = amount / 1'000'000;
    const int64_t rest = amount % 1'000'000;
    // 1,234,567 leaves a rest of 234,567 and gives 1.23M; 12,345,678 has one decimal and gives
    // 12.3M.
    if (millions < 10) return fmt::format("{}.{:02}M", millions, rest / 10'000);
    return fmt::format("{}.{}M", millions, rest / 100'000);
}

std::string writeShortly(int64_t amount) {
    std::string text = res2str(amount);
    // 12.0M becomes 12M. 1.00M ends with 00M and stays as it is.
    if (text.ends_with(".0M")) text.erase(text.size() - 3, 2);
    return text;
}

float exchangeCoinToDiamond(int coins) {
    return static_cast<float>(coins) * 0.00025f;
}

std::string rmZeros(std::string_view text) {
    // A text of nothing but zeros becomes empty, not "0".
    const size_t first = text.find_first_not_of('0');
    return std::string(first == text.npos ? std::string_view() : text.substr(first));
}

std::string getBackgroundFile(std::string_view picture) {
    return std::string(picture) + ".pkm";
}

std::vector<std::string> splitStr(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    // "a,,b" gives "a", "" and "b". An empty separator would be found at once without end, so the
    // text then stays whole.
    while (!separator.empty()) {
        const size_t end = text.find(separator);
        if (end == text.npos) break;
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    pieces.emplace_back(text);
    return pieces;
}
