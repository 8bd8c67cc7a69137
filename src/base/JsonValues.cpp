/*
 * Reads members of JSON objects by testing the kind first, since jsoncpp throws on a conversion it
 * can't make.
 */
#include "base/JsonValues.h"

#include <json/value.h>

#include "base/NumberText.h"

const Json::Value& readValue(const Json::Value& object, const char* key) {
    return object.isObject() ? object[key] : Json::Value::nullSingleton();
}

std::string readText(const Json::Value& object, const char* key) {
    const Json::Value& value = readValue(object, key);
    return value.isConvertibleTo(Json::stringValue) ? value.asString() : "";
}

int readInt(const Json::Value& object, const char* key) {
    const Json::Value& value = readValue(object, key);
    // For jsoncpp a string isn't convertible to an int, so without this line "12" would read as 0.
    if (value.isString()) return string2int(value.asString());
    return value.isConvertibleTo(Json::intValue) ? value.asInt() : 0;
}
