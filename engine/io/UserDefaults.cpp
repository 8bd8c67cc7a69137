/*
 * Keeps values in a map and writes them as a JSON file into the writable folder. Reading and
 * setting both go through load, which tries the file again until it could be read once. Until then
 * changes gather in the map, and nothing is written over a file whose contents are unknown;
 * afterwards each change writes the whole map.
 */
#include "engine/io/UserDefaults.h"

#include <json/json.h>

#include <optional>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"

namespace {

/// None when there is a file that can't be read now: what is in it must not be lost.
std::optional<Json::Value> readFile(const std::string& file) {
    if (Files::isMissing(file)) return Json::objectValue;
    const std::optional<std::string> text = files().read(file);
    if (!text) return std::nullopt;
    Json::Value values = parseJson(*text);
    if (values.isObject()) return values;
    engineWarning("{} is broken; all defaults are forgotten", file);
    return Json::objectValue;
}

}  // namespace

UserDefaults& userDefaults() {
    static auto* defaults = new UserDefaults;
    return *defaults;
}

void UserDefaults::load() {
    const std::string file = files().getWritablePath() + "defaults.json";
    // Another writable folder means other defaults: the values in memory are dropped, with changes
    // that were still waiting.
    if (file != m_oStrFile) {
        *this = {};
        m_oStrFile = file;
    }
    if (m_bIsRead) return;
    const std::optional<Json::Value> stored = readFile(file);
    if (!stored) return;
    m_bIsRead = true;
    const bool hasChanges = !m_mapValues.empty();
    // emplace leaves present keys alone, so what was set before the file could be read wins. This
    // includes the null of a removed key, which keeps its old value from coming back.
    for (const std::string& key : stored->getMemberNames()) m_mapValues.emplace(key, (*stored)[key]);
    if (hasChanges) write();
}

const Json::Value& UserDefaults::find(std::string_view key) {
    load();
    const auto found = m_mapValues.find(key);
    return found != m_mapValues.end() ? found->second : Json::Value::nullSingleton();
}

std::string UserDefaults::getText(std::string_view key, std::string_view fallback) {
    const Json::Value& value = find(key);
    return value.isString() ? value.asString() : std::string(fallback);
}

// Nothing is converted: a stored text "12" gives the fallback.
int64_t UserDefaults::getInteger(std::string_view key, int64_t fallback) {
    const Json::Value& value = find(key);
    return value.isInt64() ? value.asInt64() : fallback;
}

std::vector<std::string> UserDefaults::getKeys(std::string_view beginning) {
    load();
    std::vector<std::string> keys;
    // Keys that begin alike lie together in the sorted map. Among "a.1", "a.2" and "b", the
    // beginning "a." finds two and stops at "b".
    for (auto value = m_mapValues.lower_bound(beginning); value != m_mapValues.end(); ++value) {
        if (!value->first.starts_with(beginning)) break;
        if (!value->second.isNull()) keys.push_back(value->first);
    }
    return keys;
}

void UserDefaults::set(std::string_view key, const Json::Value& value) {
    load();
    m_mapValues.insert_or_assign(std::string(key), value);
    if (m_bIsRead) write();
}

void UserDefaults::write() const {
    Json::Value root(Json::objectValue);
    for (const auto& [key, value] : m_mapValues) {
        if (!value.isNull()) root[key] = value;
    }
    Json::StreamWriterBuilder builder;
    builder["emitUTF8"] = true;
    files().write(m_oStrFile, Json::writeString(builder, root), Files::Flush::Yes);
}
