#pragma once

#include <json/forwards.h>

#include <string>
#include <string_view>

/// Reads JSON from anywhere. Null when the text is none; the reason goes into the error, where one is given.
Json::Value parseJson(std::string_view text, std::string* error = nullptr);
