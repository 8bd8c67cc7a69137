#pragma once

#include <string_view>

enum class Text : int;

/// What people tell of something that stands in a land but is no place to go to, by its name in the land's map; none of
/// what speaks for itself.
Text findTale(std::string_view thing, int land);
