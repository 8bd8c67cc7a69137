#include "sandbox/painter/Panorama.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Settlement.h"

using settlement::Dice;

namespace panorama {

namespace {

Point towards(Point sun, Point from) {
    const Point way = sun - from;
    return way / std::max(way.length(), 1.0f);
}

/// A line that is broken again and again, from one peak to the next.
std::vector<Point> brokenLine(const std::vector<Point>& peaks, float rough) {
    constexpr int kTimes = 3;
    Dice dice(static_cast<unsigned>(peaks.size()) * 31 + static_cast<unsigned>(rough));
    std::vector<Point> line = peaks;
    for (int i = 0; i < kTimes; ++i, rough /= 2) {
        std::vector<Point> finer{line.front()};
        for (size_t at = 1; at < line.size(); ++at) {
            finer.push_back((line[at - 1] + line[at]) / 2 + Point{0, dice.between(-rough, rough)});
            finer.push_back(line[at]);
        }
        line = std::move(finer);
    }
    return line;
}

Light farther(const Light& light, uint32_t air, float share) {
    return {mixed(light.sunny, air, share), mixed(light.shady, air, share)};
}

void litWindow(Brush& brush, Point foot, float size) {
    light::glow(brush, foot - Point{0, size}, size * 4, 0xffa83a, 0.6f);
    brush.box({foot.x - size / 2, foot.y - 2 * size, size, 2 * size}, size / 2).fillDown(0xfff8d0, 0xffb040);
}

void roofOf(Brush& brush, const Stuff& stuff, const Tower& tower, float eaves) {
    const auto& [x, foot, top, half, roof, hasFlag] = tower;
    const float wide = half * 1.28f;
    brush
        .curve({{x - wide, eaves},
                {x - wide, eaves},
                {x - half * 0.5f, eaves - roof * 0.42f},
                {x, eaves - roof},
                {x, eaves - roof},
                {x + half * 0.5f, eaves - roof * 0.42f},
                {x + wide, eaves},
                {x + wide, eaves},
                {x, eaves + half * 0.3f}})
        .fillAlong({x - wide * 0.8f, 0}, stuff.tiles.sunny, {x + wide * 0.5f, 0}, stuff.tiles.shady);
    brush.inside([&] {
        for (const float y : steps(eaves - roof, eaves + 8, 6))
            brush.arc({x, y - 8}, wide, 20, 160).line(stuff.tiles.shady, 0.8f, 0.4f);
    });
    const Point tip{x, eaves - roof};
    brush.path({tip + Point{0, 3}, tip - Point{0, hasFlag ? 26.0f : 9.0f}}).line(0x6a4a3c, 1.4f);
    brush.circle(tip, 1.8f).fill(stuff.flags.sunny);
    if (!hasFlag) return;
    const auto at = [&](float across, float down) { return tip + Point{across, down - 25}; };
    brush
        .curve({at(0, 0), at(0, 0), at(12, -3), at(26, 2), at(26, 2), at(20, 7), at(26, 13), at(26, 13), at(12, 9),
                at(0, 12), at(0, 12)})
        .fillAlong(at(0, 0), stuff.flags.sunny, at(26, 0), stuff.flags.shady);
}

}  // namespace

void cloud(Brush& brush, Point sun, unsigned seed, Point foot, float size, const Light& light) {
    const Point way = towards(sun, foot);
    brush.soft(3.5f, [&] {
        Dice dice(seed);
        for (const float up : {0.3f, 0.2f, 0.1f, 0.0f}) {
            const float half = size * (1 - 2 * up);
            for (float x = -half; x < half; x += size * dice.between(0.08f, 0.17f)) {
                const float radius = size * dice.between(0.08f, 0.2f) * (1.1f - std::abs(x) / size * 0.8f);
                const Point at = foot + Point{x, -size * (up + dice.between(0, 0.06f))};
                brush.circle(at, radius)
                    .fillAlong(at + way * radius, light.sunny, at - way * radius, light.shady, 0.8f, 0.1f);
            }
        }
    });
}

void range(Brush& brush, Point sun, const Range& range) {
    const auto& [peaks, rough, foot, light, air] = range;
    const std::vector<Point> crest = brokenLine(peaks, rough);
    std::vector<Point> outline = crest;
    outline.push_back({crest.back().x, foot});
    outline.push_back({crest.front().x, foot});
    const float top = std::ranges::min_element(crest, {}, &Point::y)->y;
    brush.polygon(outline).fillAlong({0, top}, mixed(light.shady, light.sunny, 0.25f), {0, foot}, air);
    brush.inside([&] {
        Dice dice(7);
        for (size_t i = 1; i < crest.size(); ++i) {
            const Point from = crest[i - 1];
            const Point to = crest[i];
            // The sun is low: only slopes that turn to it are bright.
            const uint32_t face = (to.y - from.y) * (sun.x - from.x) < 0 ? light.sunny : light.shady;
            const float deep = (foot - std::min(from.y, to.y)) * dice.between(0.35f, 0.95f);
            const float lean = dice.between(-0.2f, 0.2f) * deep;
            brush.polygon({from, to, to + Point{lean + (to.x - from.x) * 0.8f, deep * 0.8f}, from + Point{lean, deep}})
                .fillAlong({0, std::min(from.y, to.y)}, face, {0, std::max(from.y, to.y) + deep}, face, 0.75f, 0);
        }
    });
}

Stuff farther(const Stuff& stuff, uint32_t air, float share) {
    return {farther(stuff.stone, air, share), farther(stuff.tiles, air, share), farther(stuff.flags, air, share)};
}

void raise(Brush& brush, const Stuff& stuff, const Tower& tower) {
    const auto& [x, foot, top, half, roof, hasFlag] = tower;
    const Light& stone = stuff.stone;
    const auto drum = [&](float wide, float from, float to, float spread) {
        brush.polygon({{x - wide, from}, {x + wide, from}, {x + wide * spread, to}, {x - wide * spread, to}})
            .fillAlong({x - wide, 0}, stone.sunny, {x + 0.7f * wide, 0}, stone.shady);
    };
    drum(half, top, foot, 1.12f);
    // Courses of stone, and the rings that hold them.
    for (const float y : steps(top + 9, foot, 7))
        brush.path({{x - half, y}, {x + half, y}}).line(stone.shady, 0.7f, 0.28f);
    for (const float y : steps(top + half * 3.4f, foot, half * 5)) drum(half * 1.1f, y, y + 3, 1);
    for (const float y : steps(top + half * 2.6f, foot - half, half * 4.2f))
        litWindow(brush, {x - half * 0.15f, y}, half * 0.24f);
    // It is wider below its teeth.
    for (const float step : {0.0f, 1.0f}) drum(half * (1.1f + 0.1f * step), top + 6 - 4 * step, top + 10 - 4 * step, 1);
    const float wide = half * 1.28f;
    drum(wide, top - half * 0.5f, top + 3, 1);
    constexpr int kTeeth = 5;
    for (int i = 0; i < kTeeth; ++i) {
        const float share = static_cast<float>(i) / kTeeth;
        brush.box({x - wide + 2 * wide * share, top - half * 0.85f, wide * 0.24f, half * 0.4f})
            .fill(mixed(stone.sunny, stone.shady, share));
    }
    if (roof > 0) roofOf(brush, stuff, tower, top - half * 0.5f);
}

void wall(Brush& brush, const Stuff& stuff, const Rect& place) {
    const Light& stone = stuff.stone;
    const uint32_t face = mixed(stone.sunny, stone.shady, 0.35f);
    brush.box(place).fillDown(face, mixed(face, stone.shady, 0.5f));
    for (const float y : steps(place.y + 7, place.top(), 7))
        brush.path({{place.x, y}, {place.right(), y}}).line(stone.shady, 0.7f, 0.35f);
    for (const float x : steps(place.x, place.right() - 4, 9)) brush.box({x, place.y - 5, 5, 6}).fill(face);
}

void hall(Brush& brush, const Stuff& stuff, const Rect& place, float rise) {
    wall(brush, stuff, place);
    for (const float x : steps(place.x + 10, place.right() - 6, 16)) litWindow(brush, {x, place.y + 24}, 5);
    brush
        .polygon({{place.x - 4, place.y + 2},
                  {place.x + 12, place.y - rise},
                  {place.right() - 12, place.y - rise},
                  {place.right() + 4, place.y + 2}})
        .fillDown(mixed(stuff.tiles.sunny, stuff.tiles.shady, 0.15f),
                  mixed(stuff.tiles.sunny, stuff.tiles.shady, 0.7f));
    brush.path({{place.x + 12, place.y - rise}, {place.right() - 12, place.y - rise}}).line(stuff.flags.sunny, 2);
}

void gate(Brush& brush, Point foot, float width, float height) {
    const auto at = [&](float across, float up) { return foot + Point{across * width, -up * height}; };
    brush.curve({at(-0.5f, 0), at(-0.5f, 0), at(-0.5f, 0.6f), at(0, 1), at(0.5f, 0.6f), at(0.5f, 0), at(0.5f, 0)})
        .fillDown(0xfff4b8, 0xff9a3a);
    light::glow(brush, at(0, 0.3f), 2.3f * width, 0xffb84a, 0.7f);
}

void cottage(Brush& brush, Point foot, float size) {
    const auto at = [&](float across, float up) { return foot + Point{across, -up} * size; };
    brush.soft(size * 0.06f, [&] {
        for (const float up : {0.0f, 1.0f, 2.0f, 3.0f})
            brush.circle(at(0.3f + 0.1f * up * up * 0.5f, 1.15f + 0.24f * up), size * (0.06f + 0.045f * up))
                .fill(0xffffff, 0.6f - 0.13f * up);
    });
    brush.box({foot.x + 0.22f * size, foot.y - 1.06f * size, 0.13f * size, 0.4f * size}).fillDown(0xc8a890, 0x7a5a54);
    brush.polygon({at(-0.5f, 0), at(-0.5f, 0.42f), at(0.5f, 0.42f), at(0.5f, 0)})
        .fillAlong(at(-0.5f, 0), 0xfff0d4, at(0.5f, 0), 0xb89a98);
    brush.polygon({at(-0.62f, 0.38f), at(-0.4f, 0.94f), at(0.42f, 0.94f), at(0.62f, 0.38f)})
        .fillAlong(at(-0.5f, 0.9f), 0xf0b060, at(0.5f, 0.4f), 0x8a4a38);
    brush.box({foot.x - 0.1f * size, foot.y - 0.3f * size, 0.18f * size, 0.3f * size}, 0.05f * size).fill(0x6a3c28);
    for (const float x : {-0.36f, 0.22f})
        brush.box({foot.x + x * size, foot.y - 0.31f * size, 0.14f * size, 0.14f * size}).fill(0xffc860);
}

void fir(Brush& brush, Point sun, Point foot, float high, const Light& light) {
    constexpr int kTiers = 13;
    std::vector<Point> outline{foot - Point{0, high}};
    const auto side = [&](float which) {
        for (int i = 1; i <= kTiers; ++i) {
            const auto tier = static_cast<float>(which > 0 ? i : kTiers + 1 - i) / kTiers;
            const float half = high * 0.25f * std::pow(tier, 0.85f) * (0.88f + 0.12f * std::sin(tier * 40 + which));
            const Point tip = foot + Point{which * half, -high * (1 - tier) * 0.95f};
            const Point root = tip + Point{-which * half * 0.34f, -high * 0.006f};
            outline.push_back(which > 0 ? tip : root);
            outline.push_back(which > 0 ? root : tip);
        }
    };
    side(1);
    side(-1);
    brush.lit([&] { brush.polygon(outline).fillDown(mixed(light.shady, light.sunny, 0.2f), light.shady); },
              [&] {
                  brush.gleam({sun.x < foot.x ? -2.0f : 2.0f, -1}, light.sunny, 0.35f);
              });
}

}  // namespace panorama
