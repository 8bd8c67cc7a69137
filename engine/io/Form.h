#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

/// The fields of a form as the body of a request: "uid=ada&uuid=a%26b". Names are letters, values may be anything.
std::string encodeForm(std::initializer_list<std::pair<std::string_view, std::string_view>> fields);
