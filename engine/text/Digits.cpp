/*
 * Sets a narrow gap between the groups of digits in large amounts. copyAmounts() walks over the
 * runs of digits, and isAmount() judges each by its length and its neighbours. keepDigits() puts
 * an invisible mark in front of an amount, which makes isAmount() refuse it later; groupDigits()
 * removes these marks at its end, so a second pass would group what was kept.
 */
#include "engine/text/Digits.h"

#include <algorithm>

namespace {

constexpr std::string_view kDigits = "0123456789";
/// Narrow, and no line breaks there.
constexpr std::string_view kGap = "\u202F";
/// Nobody sees it.
constexpr std::string_view kKept = "\u2060";
constexpr size_t kGroup = 3;

bool isInWord(char c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_' || c == '@';
}

// 12345 is an amount, but 1234, 012345, #12345 and the digits after the point in 0.12345 are not.
// Only ASCII letters count as part of a word, so digits right after a Chinese character can still
// be an amount.
bool isAmount(std::string_view before, std::string_view digits, std::string_view after) {
    constexpr size_t kFewest = 5;
    constexpr size_t kMost = 15;
    if (digits.size() < kFewest || digits.size() > kMost || digits.front() == '0') return false;
    if (!before.empty() &&
        (isInWord(before.back()) || before.back() == '.' || before.back() == '#' || before.back() == '['))
        return false;
    return !before.ends_with(kKept) && (after.empty() || !isInWord(after.front()));
}

/// Copies the text, each amount by a function of its own.
template <class Add>
std::string copyAmounts(std::string_view text, const Add& add) {
    std::string result;
    size_t end = 0;
    for (size_t begin = text.find_first_of(kDigits); begin != text.npos; begin = text.find_first_of(kDigits, end)) {
        result += text.substr(end, begin - end);
        end = std::min(text.find_first_not_of(kDigits, begin), text.size());
        const std::string_view digits = text.substr(begin, end - begin);
        if (isAmount(text.substr(0, begin), digits, text.substr(end))) {
            add(result, digits);
        } else {
            result += digits;
        }
    }
    return result += text.substr(end);
}

std::string without(std::string text, std::string_view mark) {
    for (size_t at = text.find(mark); at != text.npos; at = text.find(mark, at)) text.erase(at, mark.size());
    return text;
}

}  // namespace

std::string groupDigits(std::string_view text) {
    const std::string grouped = copyAmounts(text, [](std::string& result, std::string_view digits) {
        for (size_t i = 0; i < digits.size(); ++i) {
            // A gap goes where the number of digits left is a multiple of three: 1234567 gets one
            // at i = 1 and at i = 4.
            if (i > 0 && (digits.size() - i) % kGroup == 0) result += kGap;
            result += digits[i];
        }
    });
    return without(grouped, kKept);
}

std::string keepDigits(std::string_view text) {
    return copyAmounts(text, [](std::string& result, std::string_view digits) { result.append(kKept).append(digits); });
}

std::string plainDigits(std::string_view text) {
    return without(without(std::string(text), kGap), kKept);
}
