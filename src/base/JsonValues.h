#pragma once

#include <json/forwards.h>

#include <string>

// What the account server answers. A value that is missing or of another kind is empty, or 0, also where there is no
// object that could hold it.

const Json::Value& readValue(const Json::Value& object, const char* key);
/// Numbers are written out.
std::string readText(const Json::Value& object, const char* key);
/// Also of a text that begins with a number.
int readInt(const Json::Value& object, const char* key);
