/*
 * Fills printf-style formats whose placeholders needn't fit the values given to them. The format
 * is walked from one percent sign to the next: the text between is copied, and what follows the
 * sign is parsed into options and a conversion. The value's own type then decides which conversion
 * is really handed to fmt. Values are taken in order, and only a placeholder with a known
 * conversion takes one, so a doubled percent sign or a stray one doesn't shift the values behind
 * it.
 */
#include "base/Format.h"

#include <fmt/printf.h>

#include <algorithm>

#include "engine/core/Utf8.h"

namespace {

/// One placeholder; a blank behind the percent sign makes it text: %[flags][width][.precision][length]conversion.
struct Placeholder {
    // Flags, width and precision as written. Length letters are left out, because the type of the
    // value is known here: %lld and %d show the same.
    std::string m_oStrOptions;
    // Stays 0 when the format ends before a conversion.
    char m_cConversion = 0;
    size_t m_iEnd = 0;
};

constexpr std::string_view kFlags = "-+#0";
constexpr std::string_view kDigits = "0123456789";
constexpr std::string_view kLengths = "hlLqjzt";
constexpr std::string_view kIntegers = "diuxXoc";
constexpr std::string_view kReals = "fFeEgGaA";

/// Up to three digits: a longer width can only be a mistake.
std::string_view readNumber(std::string_view format, size_t& position) {
    const size_t start = position;
    while (position < format.size() && kDigits.find(format[position]) != kDigits.npos) ++position;
    const std::string_view digits = format.substr(start, position - start);
    // The position is behind the digits in either case, so an overlong number is dropped as a
    // whole: %12345d is shown as %d.
    return digits.size() <= 3 ? digits : std::string_view();
}

Placeholder readPlaceholder(std::string_view format, size_t position) {
    Placeholder placeholder;
    while (position < format.size() && kFlags.find(format[position]) != kFlags.npos) {
        placeholder.m_oStrOptions += format[position++];
    }
    placeholder.m_oStrOptions += readNumber(format, position);
    if (position < format.size() && format[position] == '.') {
        ++position;
        placeholder.m_oStrOptions += '.';
        placeholder.m_oStrOptions += readNumber(format, position);
    }
    while (position < format.size() && kLengths.find(format[position]) != kLengths.npos) ++position;
    // A star isn't read as a width. It lands here as an unknown conversion, so %*d comes out as
    // text and takes no value.
    if (position < format.size()) placeholder.m_cConversion = format[position++];
    placeholder.m_iEnd = position;
    return placeholder;
}

/// Only options that this kind of value knows reach the formatter.
std::string show(const Placeholder& placeholder, const FormatArgument& argument) {
    const bool isInteger = kIntegers.find(placeholder.m_cConversion) != kIntegers.npos;
    const bool isReal = kReals.find(placeholder.m_cConversion) != kReals.npos;
    const auto with = [&](char conversion, auto value) {
        return fmt::sprintf("%" + placeholder.m_oStrOptions + conversion, value);
    };
    return std::visit(
        [&](auto value) -> std::string {
            using Value = decltype(value);
            if constexpr (std::is_same_v<Value, std::string_view>) {
                if (!isInteger && !isReal) return with('s', value);
                return std::string(value);
            } else if constexpr (std::is_same_v<Value, double>) {
                if (isReal) return with(placeholder.m_cConversion, value);
                // Casting a double beyond the range of int64_t is undefined, so the bounds lie
                // just inside it. With %d, 3.9 shows 3. Larger values, and NaN, which fails both
                // comparisons, go on to the general form below.
                if (isInteger && value >= -9.2e18 && value <= 9.2e18) return with('d', static_cast<int64_t>(value));
                return fmt::format("{:g}", value);
            } else {
                if (isReal) return with(placeholder.m_cConversion, static_cast<double>(value));
                if (placeholder.m_cConversion == 'c') return std::string(1, static_cast<char>(value));
                if (isInteger) return with(placeholder.m_cConversion, value);
                // Made a text first, so that the width still applies: 42 with %5s gives three
                // blanks and 42.
                return with('s', std::to_string(value));
            }
        },
        argument.value());
}

}  // namespace

std::string fillFormat(std::string_view format, std::span<const FormatArgument> arguments, size_t longest) {
    std::string result;
    size_t next = 0;
    size_t position = 0;
    while (position < format.size()) {
        // Without a further percent sign, find gives npos, which becomes the end of the format:
        // the rest is copied and the loop ends.
        const size_t percent = std::min(format.find('%', position), format.size());
        result += format.substr(position, percent - position);
        if (percent == format.size()) break;
        const Placeholder placeholder = readPlaceholder(format, percent + 1);
        position = placeholder.m_iEnd;
        const bool isKnown = placeholder.m_cConversion == 's' ||
                             kIntegers.find(placeholder.m_cConversion) != kIntegers.npos ||
                             kReals.find(placeholder.m_cConversion) != kReals.npos;
        if (placeholder.m_cConversion == '%') {
            result += '%';
        } else if (!isKnown || placeholder.m_cConversion == 0) {
            // "50 % of" is text, not a placeholder.
            result += format.substr(percent, position - percent);
        } else if (next < arguments.size()) {
            result += show(placeholder, arguments[next++]);
        }
    }
    if (result.size() > longest) result.resize(utf8::cut(result, longest).size());
    return result;
}
