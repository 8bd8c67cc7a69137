#pragma once

#include <concepts>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

/// One value that a format can show.
class FormatArgument {
public:
    template <class T>
    requires std::integral<T> || std::is_enum_v<T> FormatArgument(T value) : m_oValue(static_cast<int64_t>(value)) {}
    FormatArgument(uint64_t value) : m_oValue(value) {}
    template <std::floating_point T>
    FormatArgument(T value) : m_oValue(static_cast<double>(value)) {}
    FormatArgument(std::string_view text) : m_oValue(text) {}
    FormatArgument(const std::string& text) : m_oValue(std::string_view(text)) {}
    FormatArgument(const char* text) : m_oValue(std::string_view(text != nullptr ? text : "")) {}

    const auto& value() const { return m_oValue; }

private:
    std::variant<int64_t, uint64_t, double, std::string_view> m_oValue;
};

/// Fills a printf-style format, which may come from a text file: a placeholder of another type shows the value all the
/// same, one without a value shows nothing, and unused values are left out. Longer results are cut.
std::string fillFormat(std::string_view format, std::span<const FormatArgument> arguments, size_t longest);

inline constexpr size_t kLongestText = 16'383;

template <class... Arguments>
std::string formatStr(std::string_view format, const Arguments&... arguments) {
    const std::initializer_list<FormatArgument> list{FormatArgument(arguments)...};
    return fillFormat(format, {list.begin(), list.size()}, kLongestText);
}
