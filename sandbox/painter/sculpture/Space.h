#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

#include "sandbox/painter/Numbers.h"

/// What is formed in space, in centimetres.
namespace sculpture {

/// Somewhere in space: x to the right as we see it, y up, z towards us. Also a colour, as light adds up.
struct Vector {
    float x = 0;
    float y = 0;
    float z = 0;

    Vector operator+(const Vector& other) const { return {x + other.x, y + other.y, z + other.z}; }
    Vector operator-(const Vector& other) const { return {x - other.x, y - other.y, z - other.z}; }
    Vector operator-() const { return {-x, -y, -z}; }
    Vector operator*(float by) const { return {x * by, y * by, z * by}; }
    /// Part by part.
    Vector operator*(const Vector& other) const { return {x * other.x, y * other.y, z * other.z}; }
    float dot(const Vector& other) const { return x * other.x + y * other.y + z * other.z; }
    Vector cross(const Vector& other) const {
        return {y * other.z - z * other.y, z * other.x - x * other.z, x * other.y - y * other.x};
    }
    float length() const { return std::sqrt(dot(*this)); }
    Vector unit() const {
        const float far = length();
        return far > 1e-6f ? *this * (1 / far) : Vector{0, 0, 1};
    }
    Vector towards(const Vector& other, float share) const { return *this * (1 - share) + other * share; }
};

inline float between(float from, float to, float share) {
    return from + (to - from) * share;
}

/// A bell: 1 at its middle, and less than half so far from it.
inline float bell(float at, float middle, float reach) {
    const float far = (at - middle) / reach;
    return std::exp(-far * far);
}

/// Where one is after a share of the way that leads softly through all places.
Vector onWay(const std::vector<Vector>& through, float share);

/// The colour 0xrrggbb as light.
Vector colour(uint32_t color);

/// Degrees: how far something is turned to our right, then nods towards us, then leans to our right.
struct Turn {
    float aside = 0;
    float nod = 0;
    float lean = 0;
};

/// A part of space with directions of its own.
class Place {
public:
    Place() = default;
    explicit Place(const Vector& origin) : m_oOrigin(origin) {}
    /// Its y axis points along the way; its front stays as near to ours as it can.
    static Place along(const Vector& origin, const Vector& way, const Vector& front = {0, 0, 1});

    const Vector& origin() const { return m_oOrigin; }
    const Vector& right() const { return m_oRight; }
    const Vector& up() const { return m_oUp; }
    const Vector& front() const { return m_oFront; }

    /// From its own numbers to those of space, and back.
    Vector out(const Vector& at) const { return m_oOrigin + way(at); }
    Vector in(const Vector& at) const { return wayIn(at - m_oOrigin); }
    /// The same for directions.
    Vector way(const Vector& by) const { return m_oRight * by.x + m_oUp * by.y + m_oFront * by.z; }
    Vector wayIn(const Vector& by) const { return {by.dot(m_oRight), by.dot(m_oUp), by.dot(m_oFront)}; }
    /// What is told in the numbers of this place, in those of space; and this one in the numbers of another.
    Place around(const Place& inner) const;
    Place from(const Place& outer) const;
    /// A place that belongs to this one.
    Place at(const Vector& origin, const Turn& turn = {}) const;

private:
    Vector m_oOrigin;
    Vector m_oRight{1, 0, 0};
    Vector m_oUp{0, 1, 0};
    Vector m_oFront{0, 0, 1};
};

}  // namespace sculpture
