#include "engine/io/UserDefaults.h"

#include <json/json.h>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"

UserDefaults& userDefaults() {
    static auto* defaults = new UserDefaults;
    return *defaults;
}

void UserDefaults::load() {
    const std::string file = files().getWritablePath() + "defaults.json";
    if (file == m_oStrFile) return;
    m_oStrFile = file;
    m_mapValues.clear();
    if (!files().exists(file)) return;
    const Json::Value root = parseJson(files().read(file).value_or(""));
    if (!root.isObject()) return engineWarning("{} is broken; all defaults are forgotten", file);
    for (const std::string& key : root.getMemberNames()) {
        const Json::Value& value = root[key];
        if (value.isInt64()) {
            m_mapValues[key] = value.asInt64();
        } else if (value.isString()) {
            m_mapValues[key] = value.asString();
        }
    }
}

template <class T>
const T* UserDefaults::find(std::string_view key) {
    load();
    const auto found = m_mapValues.find(key);
    return found != m_mapValues.end() ? std::get_if<T>(&found->second) : nullptr;
}

std::string UserDefaults::getText(std::string_view key, std::string_view fallback) {
    const auto* value = find<std::string>(key);
    return value != nullptr ? *value : std::string(fallback);
}

int64_t UserDefaults::getInteger(std::string_view key, int64_t fallback) {
    const auto* value = find<int64_t>(key);
    return value != nullptr ? *value : fallback;
}

void UserDefaults::set(std::string_view key, Value value) {
    load();
    m_mapValues.insert_or_assign(std::string(key), std::move(value));
    Json::Value root(Json::objectValue);
    for (const auto& [name, kept] : m_mapValues) {
        std::visit([&target = root[name]](const auto& plain) { target = plain; }, kept);
    }
    Json::StreamWriterBuilder builder;
    builder["emitUTF8"] = true;
    files().write(m_oStrFile, Json::writeString(builder, root));
}
