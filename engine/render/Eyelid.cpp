/*
 * Builds a lid as two sets of points, open and shut, that share one list of triangles, and tells
 * how far shut it is at a given time. Points with the same number belong together, so moving each
 * from its open place towards its shut one closes the eye.
 */
#include "engine/render/Eyelid.h"

#include <algorithm>
#include <array>
#include <cmath>

Eyelid::Eyelid(Point corner, Point otherCorner, const Rect& open) {
    // From left to right, also where the picture is mirrored.
    const Point left = corner.x < otherCorner.x ? corner : otherCorner;
    const Point half = ((corner.x < otherCorner.x ? otherCorner : corner) - left) * 0.5f;
    const Point middle = left + half;
    // Half points to the right, so a quarter turn of it points down. The corners must not
    // coincide, as this divides by half their distance.
    const Point down = Point{-half.y, half.x} * (1 / half.length());
    const float above = middle.y - open.y;
    const float below = open.top() - middle.y;
    constexpr int kColumns = 10;
    constexpr int kRows = 5;
    for (int column = 0; column <= kColumns; ++column) {
        // The lashes reach beyond the corners.
        const float across = 1.15f * (2 * static_cast<float>(column) / kColumns - 1);
        const float square = std::min(across * across, 1.0f);
        const float arch = (1 - square) * (1 + 0.5f * square);
        const float lid = -above * arch;
        // They are thick, and above them lies some skin without brows.
        const float lashes = lid - 0.3f * above;
        const float edge = lid + 0.1f * above;
        const float skin = lashes - 0.35f * above;
        const float lower = below * (1 - square);
        const std::array<float, kRows> from{skin, lashes, edge, lower, lower + 0.3f * below};
        // Both lids meet near the lower one.
        const float meeting = 0.75f * lower;
        // With above 10 and below 6, the middle column goes from -16.5, -13, -9, 6, 7.8 to -16.5,
        // 0.5, 4.5, 4.5, 7.8: the outer rows stay, and the lashes keep their thickness of 4.
        const std::array<float, kRows> to{skin, meeting - (edge - lashes), meeting, meeting, from.back()};
        const Point at = middle + half * across;
        for (int row = 0; row < kRows; ++row) {
            this->open.push_back(at + down * from[static_cast<size_t>(row)]);
            shut.push_back(at + down * to[static_cast<size_t>(row)]);
            if (column == kColumns || row == kRows - 1) continue;
            const int first = column * kRows + row;
            indices.insert(indices.end(),
                           {first, first + 1, first + kRows, first + 1, first + kRows + 1, first + kRows});
        }
    }
}

float shutAt(float seconds) {
    constexpr std::array kWhen{1.9f, 4.6f, 5.0f, 8.3f};
    constexpr float kAll = 10.4f;
    constexpr float kClosing = 0.08f;
    constexpr float kOpening = 0.2f;
    const float now = std::fmod(seconds, kAll);
    float shut = 0;
    for (const float when : kWhen)
        shut = std::max(shut, now < when ? 1 - (when - now) / kClosing : 1 - (now - when) / kOpening);
    // The factor keeps the lid fully shut for a moment around each peak; halfway through closing
    // the result is 0.65.
    return std::min(1.3f * shut, 1.0f);
}
