#pragma once

#include <string>
#include <vector>

#include "sandbox/world/Lord.h"

class World;

/// A request, while a subject of the world answers it.
struct Ask {
    World& world;
    /// Who asks. Only logins and new accounts come without one.
    Lord* visitor;
    const std::vector<std::string> operands;

    Lord& lord() const { return *visitor; }
    /// An operand; nothing when it is missing, or is no number.
    std::string text(size_t index) const { return index < operands.size() ? operands[index] : std::string(); }
    int64_t number(size_t index) const { return std::strtoll(text(index).c_str(), nullptr, 10); }
};

// What an answer says of itself.
inline constexpr int kDone = 1;
inline constexpr int kRefused = 0;
