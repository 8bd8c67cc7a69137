#pragma once

#include <cmath>
#include <cstddef>
#include <random>

/// Chance that falls the same way each time.
class Dice {
public:
    explicit Dice(unsigned seed) : m_oRandom(seed) {}
    float share() { return std::uniform_real_distribution<float>(0, 1)(m_oRandom); }
    float between(float low, float high) { return low + (high - low) * share(); }
    template <class T, size_t Count>
    const T& pick(const T (&choices)[Count]) {
        return choices[static_cast<size_t>(share() * Count) % Count];
    }

private:
    std::minstd_rand m_oRandom;
};

/// From 0 to 1, another one for each number and for what it is asked.
inline float strewn(int number, int what = 0) {
    const float wave =
        std::sin(static_cast<float>(number) * 12.9898f + static_cast<float>(what) * 78.233f) * 43758.547f;
    return wave - std::floor(wave);
}
