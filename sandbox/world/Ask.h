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
    bool flag(size_t index) const { return number(index) != 0; }
};

// What an answer says of itself. The table "dialog" has the texts.

inline constexpr int kRefused = 0;
inline constexpr int kDone = 1;
inline constexpr int kNoneLeft = 11001;
inline constexpr int kNotYet = 11008;
inline constexpr int kUnknown = 11016;
inline constexpr int kBusyTroop = 19000;
inline constexpr int kNoSuchCode = 25001;
inline constexpr int kUsedCode = 25002;
inline constexpr int kTooPoor = 29001;
inline constexpr int kTooBusy = 29002;
inline constexpr int kTooLow = 29003;
inline constexpr int kNoRoom = 29004;
