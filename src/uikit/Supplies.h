#pragma once

#include <cstdint>

/// Grain and iron that something takes.
struct Supplies {
    int64_t grain = 0;
    int64_t iron = 0;
};
