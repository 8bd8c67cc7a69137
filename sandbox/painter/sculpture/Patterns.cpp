/*
 * Turns a place on cloth or armour into a number: a height for the relief, a share from 0 to 1, or
 * a factor for the colour. Nothing is kept between calls, so the same place comes out the same
 * each time. What changes a Stuff asks the plain functions where a ring or a stud is, so that
 * colour and relief agree.
 */
#include "sandbox/painter/sculpture/Patterns.h"

namespace sculpture {

namespace {

constexpr float kStrap = 4.6f;

/// How far a place is from the middle of the nearest piece in a row; every other row is shifted by half of one.
float offIn(float along, float row) {
    const float shifted = along + 0.5f * std::fmod(std::abs(row), 2.0f);
    return shifted - std::floor(shifted) - 0.5f;
}

/// Across the strap from its middle, and along it.
Point strapAt(const Vector& at) {
    return {0.78f * at.x - 0.62f * (at.y + 16), 0.62f * at.x + 0.78f * (at.y + 16)};
}

}  // namespace

float around(const Vector& at) {
    return std::atan2(at.x, at.z) * 14;
}

Shingle::Shingle(float along, float rows) {
    constexpr float kReach = 0.5f;
    const float row = std::floor(rows);
    const float below = rows - row;
    // Where the tip of the one above ends, the next one begins.
    const float over = 2 * std::abs(offIn(along, row - 1));
    // At 3.2 rows, below the middle of a tip, 0.2 is less than 0.5: the place still belongs to row
    // 2, and down is 1.2 / 1.5 = 0.8. Beside the tip over is 1, so it belongs to row 3.
    const float own = below < kReach * (1 - over * over) ? row - 1 : row;
    across = 2 * offIn(along, own);
    down = (rows - own) / (1 + kReach);
    number = own + 7 * std::floor(along + 0.5f * std::fmod(std::abs(own), 2.0f));
}

float line(float at, float middle, float width) {
    const float soft = 0.2f;
    // It fades over 0.2 on both sides of its edge, so one narrower than 0.4 doesn't reach 1 even
    // in its middle.
    return smooth(width / 2 + soft, width / 2 - soft, std::abs(at - middle));
}

float embroidery(float along, float across, float wide) {
    const float aside = std::abs(across) / wide;
    const float flower = std::abs(std::remainder(along, 1.1f * wide)) / wide + aside;
    // Two border lines, each half of wide from the middle, and between them a row of diamonds, 1.1
    // times wide from one to the next.
    return std::max(line(std::abs(across), wide / 2, 0.16f * wide), smooth(0.42f, 0.3f, flower));
}

float rivets(float along, float across, float apart) {
    const float off = along - apart * std::round(along / apart);
    return 0.35f * smooth(0.85f, 0.35f, std::sqrt(off * off + across * across));
}

float mail(float along, float up) {
    constexpr float kWide = 1.5f;
    constexpr float kHigh = 1.15f;
    const float row = std::floor(up / kHigh);
    const float x = along / kWide + 0.5f * row;
    const float far = std::hypot(x - std::floor(x) - 0.5f, up / kHigh - row - 0.5f);
    return 0.08f * smooth(0.2f, 0.04f, std::abs(far - 0.36f));
}

void wearMail(float along, float up, Stuff& stuff) {
    // Where a pixel measures 0.42 or more, rings would only flicker, so they give way to an even
    // 0.72.
    const float near = smooth(0.42f, 0.2f, stuff.dot);
    stuff.colour = stuff.colour * between(0.72f, 0.4f + 9 * mail(along, up), near);
}

float wear(const Vector& at) {
    const float dents = std::sin(at.x * 0.9f + 2.1f * std::sin(at.y * 0.43f)) * std::sin(at.y * 0.7f + at.x * 0.31f);
    const float across = at.x * 0.8f + at.y + 3 * std::sin(at.x * 0.23f);
    const float scratch = line(std::remainder(across, 11.3f), 0, 0.12f) * smooth(0.5f, 0.8f, std::sin(at.x * 0.7f + 1));
    return 0.03f * dents - 0.05f * scratch;
}

float onStrap(const Vector& at) {
    return line(strapAt(at).x, 0, kStrap);
}

float strapRelief(const Vector& at) {
    const Point place = strapAt(at);
    // Beside the strap this is about 1 too: onStrap tells where it holds.
    return 1 + 0.2f * line(std::abs(place.x), kStrap / 2 - 0.6f, 0.3f) + 1.4f * rivets(place.y, place.x, 5);
}

void wearStrap(const Vector& at, const Stuff& strap, const Vector& studs, Stuff& stuff) {
    if (onStrap(at) < 0.5f) return;
    const Point place = strapAt(at);
    // All of stuff is replaced, so what lies on the strap has to be put there after this.
    stuff = strap;
    if (rivets(place.y, place.x, 5) > 0.1f) {
        stuff.kind = Stuff::Kind::Metal;
        stuff.colour = studs;
    }
}

float overlap(float at, float high) {
    const float share = at / high - std::floor(at / high);
    return between(1.1f, 0.45f, share * share * share);
}

float bulges(float at, float high) {
    const float share = at / high - std::floor(at / high);
    return 0.9f * std::sqrt(share * (1 - share)) + 0.3f * (1 - share);
}

// The mean of a sine's size is about 0.64, so with that taken off, cloth sinks into creases about
// as much as it rises on ridges.
float drapery(const Vector& at) {
    const float along = around(at) + 2.5f * std::sin(0.06f * at.y + 0.8f);
    // Broad ridges meet in sharp creases, which come and go on their way down.
    const auto fold = [](float place) { return std::abs(std::sin(place)) - 0.64f; };
    const float deep = 0.7f + 0.3f * std::sin(0.11f * at.y + 0.3f * along);
    return 1.1f * deep * fold(0.31f * along) + 0.5f * fold(0.7f * along + 0.05f * at.y);
}

}  // namespace sculpture
