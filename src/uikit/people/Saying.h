#pragma once

#include <string_view>

#include "engine/scene/Node.h"

/// What somebody says, in a bubble that is no wider than that; its tip points down to him, or to the right where he is
/// seen large.
enum class SpeaksFrom : uint8_t { Below, Right };
Ref<Node> createSaying(std::string_view words, float width, SpeaksFrom where = SpeaksFrom::Below);
