#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

/// How light falls on what is round.
namespace figure {

/// Somewhere in space: x to the right, y down, z towards us.
struct Vector {
    float x = 0;
    float y = 0;
    float z = 0;

    Vector operator-(const Vector& other) const { return {x - other.x, y - other.y, z - other.z}; }
    float dot(const Vector& other) const { return x * other.x + y * other.y + z * other.z; }
    Vector cross(const Vector& other) const {
        return {y * other.z - z * other.y, z * other.x - x * other.z, x * other.y - y * other.x};
    }
    Vector unit() const {
        const float length = std::max(std::sqrt(dot(*this)), 0.0001f);
        return {x / length, y / length, z / length};
    }
};

/// A colour that can be calculated with; each part goes to 255.
struct Tone {
    float red = 0;
    float green = 0;
    float blue = 0;

    Tone() = default;
    Tone(float r, float g, float b) : red(r), green(g), blue(b) {}
    explicit Tone(uint32_t color)
        : red(static_cast<float>(color >> 16 & 0xff)),
          green(static_cast<float>(color >> 8 & 0xff)),
          blue(static_cast<float>(color & 0xff)) {}
    Tone operator*(float by) const { return {red * by, green * by, blue * by}; }
    Tone operator+(const Tone& other) const { return {red + other.red, green + other.green, blue + other.blue}; }
    Tone towards(const Tone& other, float share) const { return *this * (1 - share) + other * share; }
    uint32_t solid() const {
        const auto part = [](float one) { return static_cast<uint32_t>(std::clamp(one, 0.0f, 255.0f)); };
        return 0xff000000 | part(red) << 16 | part(green) << 8 | part(blue);
    }
};

/// From 0 to 1, softly, between two numbers.
inline float rise(float from, float to, float at) {
    const float share = std::clamp((at - from) / (to - from), 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

/// A soft hill, which ends so far from its middle.
inline float hill(float x, float y, float middleX, float middleY, float across, float up) {
    const float dx = (x - middleX) / across;
    const float dy = (y - middleY) / up;
    const float far = dx * dx + dy * dy;
    return far < 1 ? (1 - far) * (1 - far) : 0;
}

}  // namespace figure
