/*
 * Keeps the settings table in memory: reads are answered from the map alone, and writes go to the
 * map and then to the database. Values are stored as text and turned into numbers or flags each
 * time they are asked for.
 */
#include "localdb/Settings.h"

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "localdb/DBConnector.h"

Settings& Settings::sharedInstance() {
    static Settings* settings = [] {
        auto* made = new Settings;
        made->loadSettings();
        return made;
    }();
    return *settings;
}

void Settings::loadSettings() {
    // A reload also drops values that were set under keys without a row, since they exist only in
    // this map.
    m_mapValues.clear();
    Statement rows = database().query("SELECT * FROM settings;");
    while (rows.next()) {
        // The query names no columns, so the table must have the key first and the value second.
        const std::string_view key = rows.getText(0);
        const std::string_view value = rows.getText(1);
        LOG_DEBUG("Settings::loadSettings key:%s,vaule:%s", key, value);
        m_mapValues.insert_or_assign(std::string(key), std::string(value));
    }
    if (m_mapValues.empty()) {
        LOG_DEBUG("Get 0 rows from TABLE settings");
    } else {
        LOG_DEBUG("count:%d", m_mapValues.size());
    }
}

void Settings::setValueForKey(std::string_view value, std::string_view key) {
    LOG_DEBUG("value = %s, key = %s", value, key);
    m_mapValues.insert_or_assign(std::string(key), std::string(value));
    database().execute("UPDATE settings SET value=? WHERE key=?;", {value, key});
}

// The getter's name serves only the log. The pointer leads into the map and is used up at once by
// the callers.
const std::string* Settings::find(std::string_view key, std::string_view getter) const {
    const auto found = m_mapValues.find(key);
    if (found != m_mapValues.end()) return &found->second;
    LOG_DEBUG("%s(\"%s\") failed", getter, key);
    return nullptr;
}

std::string Settings::getStringForKey(std::string_view key) const {
    const std::string* value = find(key, "getObjectForKey");
    return value != nullptr ? *value : std::string();
}

bool Settings::getBoolForKey(std::string_view key) const {
    const std::string* value = find(key, "getObjectForKey");
    // Going through getIntForKey would turn a missing key into -1, which counts as on.
    if (value == nullptr) return false;
    const bool on = string2int(*value) != 0;
    LOG_DEBUG("%d", on);
    return on;
}

int Settings::getIntForKey(std::string_view key) const {
    const std::string* value = find(key, "getIntForKey");
    return value != nullptr ? string2int(*value) : -1;
}
