#pragma once

#include <string>

/// The coat of arms that goes with an alliance's name.
std::string getCrest(std::string_view alliance);
