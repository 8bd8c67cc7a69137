/*
 * Puts invisible marks and gaps into texts and takes them out again, so that numbers keep their
 * order beside Arabic and large amounts are grouped. copyNumbers() hands each run of digits, with
 * the text around it, to a function that writes it to the result. keepDigits() and asWritten()
 * have to come before groupDigits(), which uses up the mark that shields an amount.
 */
#include "engine/text/Marks.h"

#include <algorithm>

#include "engine/core/Utf8.h"
#include "engine/text/TextLayout.h"

namespace {

constexpr std::string_view kDigits = "0123456789";
constexpr std::string_view kGap = "\u202F";
constexpr std::string_view kKept = "\u2060";
constexpr std::string_view kFromLeft = "\u200E";
constexpr std::string_view kOwnDirection = "\u2068";
constexpr std::string_view kEnd = "\u2069";
// Whatever is put into a text has to be listed here, or withoutMarks() leaves it in and
// findWithMarks() counts it.
constexpr std::string_view kMarks[] = {kGap, kKept, kFromLeft, "\u200F", kOwnDirection, "\u2067", kEnd};

bool isMark(std::string_view character) {
    return std::ranges::find(kMarks, character) != std::end(kMarks);
}

bool isInWord(char c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_' || c == '@';
}

/// The digits that begin somewhere in a text, and what stands around them.
struct Number {
    // Expects a digit at begin. The order of the fields matters, as after needs the length of
    // digits.
    Number(std::string_view text, size_t begin)
        : before(text.substr(0, begin)),
          digits(text.substr(begin, text.find_first_not_of(kDigits, begin) - begin)),
          after(text.substr(begin + digits.size())) {}

    bool isAmount() const {
        constexpr size_t kFewest = 5;
        constexpr size_t kMost = 15;
        // 12345 passes; 1234 and 012345 don't.
        if (digits.size() < kFewest || digits.size() > kMost || digits.front() == '0') return false;
        if (!before.empty() && (isInWord(before.back()) || std::string_view(".#[").find(before.back()) != before.npos))
            return false;
        return !before.ends_with(kKept) && (after.empty() || !isInWord(after.front()));
    }

    std::string_view before;
    std::string_view digits;
    std::string_view after;
};

/// Whether another number belongs to the one before: 5 / 12, (121, 136), 23-11-14 22:13:20.
bool isGoingOn(std::string_view after) {
    // In 23-11-14 22:13:20 this skips from behind 23 to the space, and the colon at next[3] then
    // tells a time. In 121, 136 it stops behind the comma, which makes a pair.
    const size_t end = std::min(after.find_first_not_of("0123456789.,:/-\u202F"), after.size());
    const std::string_view next = after.substr(end);
    const auto isDigit = [next](size_t i) { return i < next.size() && kDigits.find(next[i]) != kDigits.npos; };
    if (next.starts_with(" / ") || next.starts_with(" - ")) return isDigit(3);
    const bool isPair = end > 0 && after[end - 1] == ',';
    return next.starts_with(' ') && isDigit(1) && (isPair || (next.size() > 3 && next[3] == ':'));
}

/// Copies the text, each number by a function of its own.
template <class Copy>
std::string copyNumbers(std::string_view text, const Copy& copy) {
    std::string result;
    size_t end = 0;
    for (size_t begin = text.find_first_of(kDigits); begin != text.npos; begin = text.find_first_of(kDigits, end)) {
        result += text.substr(end, begin - end);
        const Number number(text, begin);
        // The text before the number is in the result by now, so the function can still change its
        // end, as groupDigits() and keepSigns() do.
        copy(result, number);
        end = begin + number.digits.size();
    }
    return result += text.substr(end);
}

}  // namespace

std::string asWritten(std::string_view text) {
    std::string kept = keepDigits(text);
    // Only a text that runs against the reading direction is isolated, so that it doesn't reorder
    // what stands around it.
    if (text.empty() || hasLettersFromRight(text) == isReadingFromRight()) return kept;
    return std::string(kOwnDirection) + kept + std::string(kEnd);
}

std::string keepDigits(std::string_view text) {
    return copyNumbers(text, [](std::string& result, const Number& number) {
        // A number that has the mark already is no amount, so a second call adds none.
        if (number.isAmount()) result += kKept;
        result += number.digits;
    });
}

std::string groupDigits(std::string_view text) {
    return copyNumbers(text, [](std::string& result, const Number& number) {
        constexpr size_t kGroup = 3;
        const std::string_view digits = number.digits;
        const bool isAmount = number.isAmount();
        if (number.before.ends_with(kKept)) result.resize(result.size() - kKept.size());
        for (size_t i = 0; i < digits.size(); ++i) {
            if (isAmount && i > 0 && (digits.size() - i) % kGroup == 0) result += kGap;
            result += digits[i];
        }
    });
}

std::string keepSigns(std::string_view text) {
    return copyNumbers(text, [](std::string& result, const Number& number) {
        const std::string_view before = number.before;
        // In -5 the minus is a sign; in 3-5 it follows a digit and isn't.
        const bool isSigned = !before.empty() && (before.back() == '+' || before.back() == '-') &&
                              (before.size() == 1 || !isInWord(before[before.size() - 2]));
        const bool isFraction = !before.empty() && (before.back() == '.' || before.back() == ',');
        const size_t end = number.after.find_first_not_of("0123456789.,");
        const bool isPart = end != number.after.npos && number.after[end] == '%';
        if (isSigned) {
            // The sign is the last byte of the result, and the mark has to stand in front of it.
            result.insert(result.size() - 1, kFromLeft);
        } else if (!isFraction && (isPart || isGoingOn(number.after))) {
            result += kFromLeft;
        }
        result += number.digits;
    });
}

std::string withoutMarks(std::string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); i += utf8::lengthAt(text, i)) {
        const std::string_view character = text.substr(i, utf8::lengthAt(text, i));
        if (!isMark(character)) result += character;
    }
    return result;
}

// Turns a byte index of the text without marks into one of the text with them. Where a gap of
// three bytes divides 12345 after the 2, index 3 gives 6, but index 2 stays in front of the gap.
// An index past the end gives the end.
size_t findWithMarks(std::string_view text, size_t index) {
    size_t place = 0;
    while (place < text.size() && index > 0) {
        const size_t length = utf8::lengthAt(text, place);
        if (!isMark(text.substr(place, length))) index -= std::min(index, length);
        place += length;
    }
    return place;
}
