#pragma once

#include <cmath>
#include <cstdint>

#include "sandbox/painter/sculpture/Space.h"

namespace sculpture {

/// So many places are asked for at once.
inline constexpr int kLanes = 8;
using Lanes = float __attribute__((vector_size(kLanes * sizeof(float))));

/// As many places in space.
struct Spots {
    Lanes x;
    Lanes y;
    Lanes z;

    Vector operator[](int lane) const { return {x[lane], y[lane], z[lane]}; }
};

inline Lanes lanes(float all) {
    return Lanes{} + all;
}

inline Lanes least(Lanes a, Lanes b) {
    return a < b ? a : b;
}

inline Lanes most(Lanes a, Lanes b) {
    return a > b ? a : b;
}

/// No less than 0 and no more than 1.
inline Lanes shareOf(Lanes a) {
    return most(least(a, lanes(1)), lanes(0));
}

inline Lanes size(Lanes a) {
    return most(a, -a);
}

inline Lanes root(Lanes a) {
    for (int i = 0; i < kLanes; ++i) a[i] = std::sqrt(a[i]);
    return a;
}

/// Goes softly up and down between -1 and 1, once from each whole number to the next.
inline Lanes wave(Lanes at) {
    using Wholes = int32_t __attribute__((vector_size(kLanes * sizeof(int32_t))));
    // No place is so far away that this is below 0.
    constexpr float kAbove = 4096;
    const Lanes share = at - (__builtin_convertvector(__builtin_convertvector(at + kAbove, Wholes), Lanes) - kAbove);
    const Lanes aside = 2 * share - 1;
    return 4 * aside * (size(aside) - 1);
}

}  // namespace sculpture
