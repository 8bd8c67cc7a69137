#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>

/// A few values that the program remembers from one run to the next, in the writable folder.
class UserDefaults {
public:
    std::string getText(std::string_view key, std::string_view fallback = "");
    int64_t getInteger(std::string_view key, int64_t fallback = 0);
    /// Kept at once. A value that can't be written down lasts as long as the program runs.
    void setText(std::string_view key, std::string_view value) { set(key, std::string(value)); }
    void setInteger(std::string_view key, int64_t value) { set(key, value); }

private:
    using Value = std::variant<std::string, int64_t>;

    /// Reads the file when it is another than last time.
    void load();
    template <class T>
    const T* find(std::string_view key);
    void set(std::string_view key, Value value);

    std::map<std::string, Value, std::less<>> m_mapValues;
    std::string m_oStrFile;
};

UserDefaults& userDefaults();
