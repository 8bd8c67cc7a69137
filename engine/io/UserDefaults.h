#pragma once

#include <json/value.h>

#include <map>
#include <string>
#include <string_view>
#include <vector>

/// A few values that the program remembers from one run to the next, in the writable folder.
class UserDefaults {
public:
    std::string getText(std::string_view key, std::string_view fallback = "");
    int64_t getInteger(std::string_view key, int64_t fallback = 0);
    /// The keys that begin like this.
    std::vector<std::string> getKeys(std::string_view beginning);

    /// Kept at once. A value that can't be written down lasts as long as the program runs; when only the old values
    /// can't be read, it joins them as soon as they can.
    void setText(std::string_view key, std::string_view value) { set(key, std::string(value)); }
    void setInteger(std::string_view key, int64_t value) { set(key, Json::Int64{value}); }
    void remove(std::string_view key) { set(key, Json::Value()); }

private:
    void load();
    const Json::Value& find(std::string_view key);
    void set(std::string_view key, const Json::Value& value);
    void write() const;

    /// Null for those that were removed.
    std::map<std::string, Json::Value, std::less<>> m_mapValues;
    std::string m_oStrFile;
    bool m_bIsRead = false;
};

UserDefaults& userDefaults();
