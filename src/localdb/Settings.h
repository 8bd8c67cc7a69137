#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

/// The player's switches and choices that survive a restart. Every write reaches the database at once; a key that has
/// no row there keeps its value until the program ends.
class Settings {
public:
    /// Loaded on first use.
    static Settings& sharedInstance();

    void loadSettings();
    /// The value comes first.
    void setValueForKey(std::string_view value, std::string_view key);

    std::string getStringForKey(std::string_view key) const;
    bool getBoolForKey(std::string_view key) const;
    /// -1 when the key is missing, like the next one.
    int getIntForKey(std::string_view key) const;

private:
    const std::string* find(std::string_view key, std::string_view getter) const;

    std::map<std::string, std::string, std::less<>> m_mapValues;
};
