/*
 * Draws repeatable random numbers from a seed; all draws move one generator on, so their order
 * matters.
 */
#pragma once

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
        // Should share() round up to 1, the remainder leads back to 0.
        return choices[static_cast<size_t>(share() * Count) % Count];
    }

private:
    std::minstd_rand m_oRandom;
};
