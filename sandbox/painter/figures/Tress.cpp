/*
 * Paints hair as a mass that is spread between guide lines. Any line within it is mixed from the
 * two guides next to it, and the outline, the shades and the single hairs are all made of such
 * lines. A tress first gets its closed outline with a tip for each lock, then layers of shade and
 * light; a small picture gets fewer locks and only two plain layers. It needs at least two guides
 * with the same number of points, two or more, and at least one lock. Chance comes from fixed
 * numbers, so a picture can be painted again without change.
 */
#include <algorithm>
#include <array>

#include "sandbox/painter/figures/Tress.h"

namespace figure {

namespace {

/// Numbers from 0 to 1 that look like chance, but are the same for each painting.
float chance(int i) {
    // Steps by the golden ratio and keeps the fraction, which spreads neighbours well apart: 0, 1
    // and 2 give about 0.62, 0.24 and 0.85.
    const float number = static_cast<float>(i + 1) * 0.6180340f;
    return number - std::floor(number);
}

/// A line that lies so far on the way from the first guide to the last.
std::vector<Point> between(const Guides& guides, float share) {
    // With four guides, a share of 0.5 gives 1.5: halfway between the guides 1 and 2.
    const float place = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(guides.size() - 1);
    // A share of 1 falls on the last guide itself. Stopping one before it keeps guides[before + 1]
    // in range.
    const size_t before = std::min(static_cast<size_t>(place), guides.size() - 2);
    std::vector<Point> points = guides[before];
    for (size_t i = 0; i < points.size(); ++i)
        points[i] += (guides[before + 1][i] - points[i]) * (place - static_cast<float>(before));
    return points;
}

/// Many hairs from the roots to the tips: those that are turned to the light are paler, and no two are alike.
void hairs(Brush& brush, const Ink& ink, const Guides& guides, int count, float wide) {
    const size_t half = (guides.front().size() - 1) / 2;
    const Point from = guides.front()[half];
    const Point to = guides.back()[half];
    const Point middle = (from + to) / 2;
    // At least 1, so that guides that meet in their middle do not lead to a division by 0.
    const float reach = std::max((to - from).length() / 2, 1.0f);
    constexpr int kTones = 6;
    std::array<std::vector<std::vector<Point>>, kTones> ways;
    for (int i = 0; i < count; ++i) {
        std::vector<Point> way = between(guides, (static_cast<float>(i) + 0.5f) / static_cast<float>(count));
        const Point aside = (way[half] - middle) / reach;
        // Both parts of aside are subtracted, so hairs to the left and higher up are paler; chance
        // moves each by up to 0.25.
        const float lit = 0.46f - 0.24f * aside.x - 0.2f * aside.y + 0.5f * (chance(i * 3 + 1) - 0.5f);
        // The limit of 0.99 keeps the index at 5 or less, as 1 would give 6. Hairs of one tone are
        // collected, so that six strokes are enough for all of them.
        ways[static_cast<size_t>(std::clamp(lit, 0.0f, 0.99f) * kTones)].push_back(std::move(way));
    }
    for (size_t tone = 0; tone < ways.size(); ++tone) {
        const float light = static_cast<float>(tone) / (kTones - 1);
        const uint32_t color = light < 0.5f ? mixed(mixed(ink.middle, ink.dark, 0.6f), ink.middle, 2 * light)
                                            : mixed(ink.middle, ink.light, 1.3f * (light - 0.5f));
        brush
            .gather([&] {
                for (const std::vector<Point>& way : ways[tone]) brush.bend(way);
            })
            .line(color, 1.5f * wide);
    }
}

}  // namespace

void tress(Brush& brush, const Ink& ink, const Guides& guides, int locks) {
    Rect area;
    for (const std::vector<Point>& guide : guides) {
        for (const Point at : guide) {
            // Their tips and edges lie a little outside.
            constexpr float kMore = 12;
            const Rect around{at.x - kMore, at.y - kMore, 2 * kMore, 2 * kMore};
            // The first square replaces the empty area instead of being united with it, so the
            // origin does not get in.
            area = area.width > 0 ? area.united(around) : around;
        }
    }
    if (!brush.reaches(area)) return;
    float wide = 0;
    const size_t half = (guides.front().size() - 1) / 2;
    // Measured across the middle of the guides; divided by the number of locks further down, it
    // becomes the width of one lock.
    for (size_t i = 1; i < guides.size(); ++i) wide += (guides[i][half] - guides[i - 1][half]).length();
    // Where it is small, fewer ones are seen.
    const bool isSmall = brush.pixels() < 1.1f;
    // About 4 pixels for each lock: a width of 40 at 0.5 pixels gives 5. The lower limit is 2, or
    // 1 if only one was asked for, so it never exceeds the upper one.
    if (isSmall) locks = std::clamp(static_cast<int>(wide * brush.pixels() / 4), std::min(locks, 2), locks);
    const auto count = static_cast<float>(locks);
    wide /= count;
    const std::vector<Point>& one = guides.front();
    const std::vector<Point>& other = guides.back();
    const size_t last = one.size() - 1;
    // No two are as wide.
    const auto at = [&](int lock, float share) {
        const float place = (static_cast<float>(lock) + share) / count;
        // The first sine is 0 at both ends, so the outermost lines stay on their guides. In
        // between, a line moves by up to 0.28 of a lock. As at(i, 1) is the same line as at(i + 1,
        // 0), neighbours still meet.
        return between(guides, place + 0.28f / count * std::sin(place * 3.14159f) * std::sin(place * count * 2.3f));
    };
    // Each lock ends in a tip of its own.
    std::vector<Point> outline{one.front()};
    // The root is now there twice and becomes a corner. The last point is left out, since the tip
    // of the first lock takes over.
    outline.insert(outline.end(), one.begin(), one.end() - 1);
    for (int i = 0; i < locks; ++i) {
        const std::vector<Point> middle = at(i, 0.5f);
        // Twice again, for a sharp tip that reaches past the guides by up to 0.35 of their last
        // stretch.
        outline.insert(outline.end(), 2,
                       middle[last] + (middle[last] - middle[last - 1]) * (0.35f * chance(i * 5 + 1)));
        if (i + 1 == locks) break;
        // The notch between two locks is drawn back by 0.35 of that stretch.
        const std::vector<Point> gap = at(i + 1, 0);
        outline.insert(outline.end(), 2, gap[last] + (gap[last - 1] - gap[last]) * 0.35f);
    }
    outline.insert(outline.end(), other.rbegin() + 1, other.rend());
    // Back along the roots of the inner guides, from the last to the first; with only two guides
    // there are none.
    for (size_t i = guides.size() - 1; i-- > 1;) outline.push_back(guides[i].front());
    outline.push_back(one.front());
    brush.curve(outline)
        .rim(mixed(ink.dark, 0x1a0a04, 0.2f), 2.4f)
        .fillAlong(one.front(), mixed(ink.middle, ink.light, 0.3f), other[last], mixed(ink.middle, ink.dark, 0.35f));
    // One shape from all locks, to be filled by the caller in a single go. A lock gets the same
    // number in each layer, so its layers fit together.
    const auto strands = [&](const auto& paint) -> Brush& {
        return brush.gather([&] {
            for (int i = 0; i < locks; ++i) paint(i, chance(i * 7 + 2));
        });
    };
    if (isSmall) {
        constexpr float kTiny = 0.35f;
        // Locks under 3 pixels are left as the plain mass.
        if (brush.pixels() < kTiny && wide * brush.pixels() < 3) return;
        constexpr float kClear = 0.6f;
        strands([&](int i, float some) {
            brush.sweep(at(i, 0.95f), wide * (0.3f + 0.2f * some), 0.6f);
        }).fill(ink.dark, kClear);
        strands([&](int i, float some) {
            brush.sweep(at(i, 0.4f), wide * (0.3f + 0.2f * some), 0.6f);
        }).fill(ink.light, kClear);
        return;
    }
    // A part of a lock, as long as half of it or less.
    const auto piece = [&](int i, float share, float from, float length) {
        const std::vector<Point> way = at(i, share);
        std::vector<Point> points;
        for (int k = 0; k < 4; ++k) {
            // Held just below the last point, so that way[before + 1] exists: with five points, at
            // most 3.99.
            const float place = std::min((from + length * static_cast<float>(k) / 3) * static_cast<float>(last),
                                         static_cast<float>(last) - 0.01f);
            const auto before = static_cast<size_t>(place);
            points.push_back(way[before] + (way[before + 1] - way[before]) * (place - static_cast<float>(before)));
        }
        return points;
    };
    brush.inside([&] {
        hairs(brush, ink, guides, 7 * locks, wide / 7);
        // The whole mass is round: its far side lies in the shade, and light runs across all locks.
        brush.soft(wide * 0.3f, [&] {
            strands([&](int i, float some) {
                brush.sweep(at(i, 0.95f), wide * (0.5f + 0.4f * some), 0.7f);
            }).fill(ink.dark, 0.62f);
            // Guides of three points or fewer get no gleams. This leaves only the soft layer; the
            // single hairs still follow.
            if (last < 3) return;
            strands([&](int i, float some) {
                brush.sweep(piece(i, 0.42f, 0.08f + 0.08f * some, 0.3f), wide * (0.8f + 0.4f * some));
            }).fill(mixed(ink.light, 0xffffff, 0.3f), 0.85f);
            strands([&](int i, float some) {
                if (i % 2 == 0) brush.sweep(piece(i, 0.3f, 0.56f + 0.12f * some, 0.26f), wide * 0.5f);
            }).fill(ink.light, 0.6f);
        });
        // Single hairs.
        strands([&](int i, float some) {
            brush.sweep(piece(i, 0.22f + 0.2f * some, 0.3f * some, 0.6f), wide * 0.14f, 0.3f);
            brush.sweep(piece(i, 0.7f - 0.2f * some, 0.4f - 0.3f * some, 0.55f), wide * 0.13f);
        }).fill(ink.dark, 0.4f);
        strands([&](int i, float some) {
            brush.sweep(piece(i, 0.12f + 0.2f * some, 0.1f + 0.3f * some, 0.5f), wide * 0.12f);
            brush.sweep(piece(i, 0.55f + 0.2f * some, 0.3f * some, 0.6f), wide * 0.1f);
        }).fill(mixed(ink.light, 0xffffff, 0.2f), 0.7f);
    });
    strands([&](int i, float some) {
        // The first lock is left out, because its border is the outline itself.
        if (i > 0) brush.sweep(at(i, 0), wide * (0.1f + 0.12f * some), 0.15f);
    }).fill(mixed(ink.dark, 0x1a0a04, 0.2f), 0.5f);
}

Brush& tufts(Brush& brush, std::span<const Point> points) {
    // A place that is passed twice becomes a corner.
    std::vector<Point> outline;
    // The points A, B, C, D become A, B, B, C, D, D: soft at A and C, sharp at B and D.
    for (size_t i = 0; i < points.size(); ++i) outline.insert(outline.end(), i % 2 == 0 ? 1 : 2, points[i]);
    return brush.curve(outline);
}

}  // namespace figure
