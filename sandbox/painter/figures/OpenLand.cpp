/*
 * Paints the parts outdoor scenes are put together from. open() builds a whole landscape from back
 * to front, calls its caller's painter once between the ground and the trees, and sets each tree
 * down through stand(), which adds the hour's tint and a lit edge. Places inside open() count in
 * wide land units, while the other helpers use whatever units the brush has when they are called.
 * Nothing is kept between calls: the order of painting alone decides what covers what.
 */
#include "sandbox/painter/figures/OpenLand.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/outdoors/Outdoors.h"

using light::glow;

namespace outside {

// The lower colour goes first and the gradient covers its upper 5 units, so that no gap shows
// between them: with a horizon of 65 they reach from 60 to 120 and from -20 to 65.
void sky(Brush& brush, uint32_t top, uint32_t bottom, float horizon) {
    brush.box({-5, horizon - 5, 110, 125 - horizon}).fill(bottom);
    brush.box({-5, -20, 110, horizon + 20}).fillDown(top, bottom);
}

void frostedPine(Brush& brush) {
    plant::pine(brush, {0xf8fcff, 0x9cbcd8, 0x34587c});
}

void stand(Brush& brush, const Open& land, Point foot, float size, const std::function<void()>& paint) {
    brush.lit(
        [&] {
            // The foot is the middle of the square's lower edge: {620, 590} with a size of 330
            // gives 455 to 785 across and 260 to 590 down.
            brush.within({foot.x - size / 2, foot.y - size, size, size}, paint);
        },
        [&] {
            brush.box({foot.x - size, foot.y - 2 * size, 2 * size, 3 * size}).fill(land.tint, land.haze);
            brush.gleam(Point{land.sun.x < foot.x ? -1.0f : 1.0f, -0.5f} * (0.006f * size), land.sunColor, 0.6f);
        });
}

void open(Brush& brush, const Open& land, const std::function<void()>& more) {
    // With this side, kWidth units inside the square are as wide as 100 outside it.
    constexpr float kSize = 100 * 100 / panorama::kWidth;
    brush.within({0, 0, kSize, kSize}, [&] {
        constexpr float kHorizon = 470;
        brush.box({-60, -180, 900, 440}).fillDown(land.sky[0], land.sky[1]);
        // It ends at 478, since the wavy edge of the ground below dips as far as 475.
        brush.box({-60, 258, 900, kHorizon - 250}).fillDown(land.sky[1], land.sky[2]);
        const outdoors::Air air{land.sky[0], land.sky[2], land.sun, land.clouds.sunny};
        outdoors::veil(brush, {-60, -180, 900, kHorizon + 100}, air, land.sky[0] % 97);
        glow(brush, land.sun, land.sunSize * 7, land.sunColor, 0.8f);
        brush.circle(land.sun, land.sunSize).fillOut(0xffffff, land.sunColor);
        // Taken from the sky's colour, the number is the same at every painting: 0x2c3c74 gives
        // 21, and its clouds get 22, 23 and 24.
        unsigned seed = land.sky[0] % 97;
        // Each land has a skyline of its own.
        const auto peak = [&](float x, float y) {
            return Point{x, y + 60 * std::sin(0.013f * x + static_cast<float>(land.sky[0] % 97))};
        };
        for (const auto& [foot, size] :
             {std::pair{Point{70, 170}, 170.0f}, {Point{660, 150}, 210.0f}, {Point{30, 330}, 120.0f}})
            panorama::cloud(brush, land.sun, ++seed, foot, size, land.clouds);
        // The range's foot, at 480, lies deeper than the upper edge of ground or water, which are
        // painted over it.
        panorama::range(brush, land.sun,
                        {.peaks = {peak(-40, 360), peak(70, 270), peak(170, 362), peak(260, 310), peak(380, 400),
                                   peak(520, 320), peak(640, 390), peak(820, 290)},
                         .foot = kHorizon + 10,
                         .light = land.mountains,
                         .air = land.sky[2]});
        if (land.sea != 0)
            outdoors::water(brush, {-60, kHorizon, 900, 560}, air, land.sea);
        else
            outdoors::soil(
                brush, {-60, kHorizon - 20, 900, 560},
                {land.ground.sunny, land.ground.shady,
                 [](float x) { return kHorizon - 4 + 9 * std::sin(0.011f * x + 1); }, 300, panorama::kWidth / 2});
        more();
        // Trees would stand on the water.
        if (land.sea != 0) return;
        // The nearer, the larger they are. The middle stays free for who stands there.
        for (const auto& [foot, size] : {std::pair{Point{196, 492}, 70.0f},
                                         {Point{560, 490}, 64.0f},
                                         {Point{118, 516}, 120.0f},
                                         {Point{700, 530}, 150.0f},
                                         {Point{24, 560}, 210.0f}})
            stand(brush, land, foot, size, [&] { land.tree(brush); });
    });
}

Brush& land(Brush& brush, std::initializer_list<Point> tops, uint32_t top, uint32_t bottom) {
    // Both lower corners are given twice, as the corners in flag() are, and lie outside the
    // picture.
    std::vector<Point> outline{{-12, 130}, {-12, 130}};
    outline.insert(outline.end(), tops);
    outline.insert(outline.end(), {{112, 130}, {112, 130}});
    return brush.curve(outline).fillDown(top, bottom);
}

void smoke(Brush& brush, Point from, uint32_t color) {
    brush.soft(2.6f, [&] {
        brush
            .gather([&] {
                // Gathered into one shape, the puffs don't get denser where they overlap. The last
                // is 14.4 aside and 36 up, with a radius of 13.8.
                for (int i = 0; i < 5; ++i) {
                    const auto up = static_cast<float>(i);
                    brush.circle(from + Point{up * up * 0.9f, -up * 9}, 5 + up * 2.2f);
                }
            })
            .fill(color, 0.6f);
    });
    brush.stir(Stir::Kind::Smoke, {from.x - 5, from.y - 45, 26, 45}, from);
}

void flag(Brush& brush, Point foot, float height, const Ink& cloth) {
    const Point top = foot - Point{0, height};
    brush.path({foot, top}).line(0x2a1c26, 1.3f);
    brush
        .curve({top, top, top + Point{8, 2}, top + Point{17, 0}, top + Point{17, 0}, top + Point{13, 6},
                top + Point{16, 12}, top + Point{16, 12}, top + Point{8, 13}, top + Point{0, 11}, top + Point{0, 11}})
        .fillDown(cloth.middle, cloth.dark);
    brush.stir(Stir::Kind::Flag, {top.x, top.y, 17, 13}, top);
}

void lightning(Brush& brush, Point from, float length, float lean, uint32_t color) {
    const auto bolt = [&](Point top, float high, float aside, float thick) {
        std::vector<Point> way{top};
        constexpr int kKinks = 9;
        for (int i = 1; i <= kKinks; ++i) {
            const auto step = static_cast<float>(i);
            way.push_back(top + Point{aside * step + 2.1f * std::sin(5.3f * step + top.x), high * step / kKinks});
        }
        brush.soft(1.6f, [&] { brush.path(way).line(color, 5 * thick, 0.5f); });
        brush.path(way).line(color, 1.5f * thick, 0.8f).line(0xffffff, 0.7f * thick);
        return way;
    };
    glow(brush, from + Point{0, 0.3f * length}, 0.7f * length, color, 0.5f);
    const std::vector<Point> way = bolt(from, length, lean, 1);
    // Branches begin on the trunk's own kinks, 3 and 5 ninths of the way down, so kKinks must not
    // fall below 5.
    bolt(way[3], 0.4f * length, lean + 1.4f, 0.5f);
    bolt(way[5], 0.3f * length, lean - 1.5f, 0.45f);
}

void outlineOf(Brush& brush, const Rect& place, void (*thing)(Brush&), uint32_t color) {
    brush.lit([&] { brush.within(place, [&] { thing(brush); }); },
              [&] {
                  // This box counts in the units outside the place, which has to lie within it.
                  brush.box({-20, -20, 140, 150}).fill(color);
              });
}

void spears(Brush& brush, float foot, float high, uint32_t color, float from) {
    brush
        .gather([&] {
            for (const float x : steps(-3 + from, 104, 5.3f)) {
                // Lengths differ by up to 8. The 20 keeps the remainder from going below 0 at the
                // left edge: x = -3 gives 8.9, and so 0.9.
                const float top = foot - high - std::fmod(x * 3.7f + 20, 8.0f);
                brush.polygon({{x - 0.5f, foot + 6},
                               {x - 0.3f, top},
                               {x - 1.1f, top - 1},
                               {x, top - 6},
                               {x + 1.1f, top - 1},
                               {x + 0.3f, top},
                               {x + 0.5f, foot + 6}});
                brush.circle({x + 1.6f, foot + 1}, 2.6f);
            }
            brush.box({-5, foot + 2, 110, 80});
        })
        .fillDown(color, mixed(color, 0, 0.4f));
}

}  // namespace outside
