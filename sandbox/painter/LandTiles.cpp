#include "sandbox/painter/LandTiles.h"

#include <algorithm>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace settlement;

namespace land {

namespace {

/// From top to bottom.
struct Slope {
    uint32_t top;
    uint32_t bottom;
};

/// What a land is made of, and what grows there.
struct Climate {
    uint32_t ground;
    uint32_t dry;
    uint32_t lush;
    uint32_t lightBlade;
    uint32_t darkBlade;
    uint32_t flowers[3];
    uint32_t belowWoods;
    uint32_t belowMountains;
    uint32_t shadow;
    Ink rock;
    Slope lightPeak;
    Slope darkPeak;
    Slope hill;
    uint32_t cap;
    Slope lake;
    uint32_t shore;
    /// Between the trunks of a wood.
    float room;
    Thing::Kind tree;
    Thing::Kind pine;
    Thing::Kind bush;
};
constexpr Climate kSnow{.ground = 0xe8eff5,
                        .dry = 0xcbdae6,
                        .lush = 0xffffff,
                        .lightBlade = 0xffffff,
                        .darkBlade = 0xa9bccd,
                        .flowers = {0xffffff, 0xdfeaf3, 0xb9d3e6},
                        .belowWoods = 0x9db4c8,
                        .belowMountains = 0xb9c8d6,
                        .shadow = 0x3c5a78,
                        .rock = {0xf2f6fa, 0xa9b6c4, 0x5c6b7c},
                        .lightPeak = {0xf4f8fc, 0xb5c3d1},
                        .darkPeak = {0x93a5b8, 0x7589a0},
                        .hill = {0xffffff, 0xbccbda},
                        .cap = 0xffffff,
                        .lake = {0xd4ecf7, 0x9cc6de},
                        .shore = 0xffffff,
                        .room = 22,
                        .tree = Thing::BareTree,
                        .pine = Thing::SnowyPine,
                        .bush = Thing::SnowyBush};
constexpr Climate kGreen{.ground = 0x93ad59,
                         .dry = 0xc3bb74,
                         .lush = 0x6f9444,
                         .lightBlade = 0xb9c876,
                         .darkBlade = 0x6b8a40,
                         .flowers = {0xffffff, 0xf6e27a, 0xe9a6c0},
                         .belowWoods = 0x3f5f2a,
                         .belowMountains = 0x7d7f52,
                         .shadow = 0x2f3a1c,
                         .rock = {0xbcb19c, 0x8d8271, 0x5a5146},
                         .lightPeak = {0xd2c8b4, 0x9a9470},
                         .darkPeak = {0x8f8576, 0x5f6044},
                         .hill = {0xb3c46c, 0x6f9444},
                         .cap = 0xfbfdff,
                         .lake = {0x63aecb, 0x3a7fa6},
                         .shore = 0xcdbb85,
                         .room = 19,
                         .tree = Thing::Tree,
                         .pine = Thing::Pine,
                         .bush = Thing::Bush};
constexpr Climate kWaste{.ground = 0xdcbb7b,
                         .dry = 0xf0d8a0,
                         .lush = 0xc4935a,
                         .lightBlade = 0xf3dfae,
                         .darkBlade = 0xa97c42,
                         .flowers = {0xf0d8a0, 0xa97c42, 0xcf9863},
                         .belowWoods = 0xb88d50,
                         .belowMountains = 0xc08a52,
                         .shadow = 0x6b4028,
                         .rock = {0xe9b58a, 0xb97c53, 0x6b4028},
                         .lightPeak = {0xeebf92, 0xcf9863},
                         .darkPeak = {0xb0714a, 0x9c6a40},
                         .hill = {0xf0cf98, 0xc4935a},
                         .cap = 0xf6d3ab,
                         .lake = {0x7cc3c0, 0x3f8f95},
                         .shore = 0xf3e3b5,
                         .room = 36,
                         .tree = Thing::DeadTree,
                         .pine = Thing::Cactus,
                         .bush = Thing::Thorns};

const Climate& climateOf(int land) {
    return land == 1 ? kSnow : land == 3 ? kWaste : kGreen;
}

Point pick(Dice& dice, const Rect& area) {
    return {dice.between(area.x, area.right()), dice.between(area.y, area.top())};
}

/// Within an oval that leaves room to the edges, more of them in the middle.
Point pickInside(Dice& dice, const Rect& area, float room) {
    while (true) {
        const Point share{dice.between(-1, 1), dice.between(-1, 1)};
        if (share.length() > 1) continue;
        return {area.x + area.width / 2 + share.x * (area.width / 2 - room),
                area.y + area.height / 2 + share.y * (area.height / 2 - room)};
    }
}

void soften(Brush& brush, Point at, float size, uint32_t color, float opacity) {
    brush.ellipse(at, size, size * 0.55f).fillOut(color, color, opacity, 0);
}

/// What crosses an edge comes in again at the other side.
template <class Paint>
void around(const Rect& area, Point at, float reach, const Paint& paint) {
    for (const float x : {-area.width, 0.0f, area.width}) {
        for (const float y : {-area.height, 0.0f, area.height}) {
            const Point place = at + Point{x, y};
            const bool isNear = place.x > area.x - reach && place.x < area.right() + reach &&
                                place.y > area.y - reach && place.y < area.top() + reach;
            if (isNear) paint(place);
        }
    }
}

void ground(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    brush.box(area).fill(climate.ground);
    for (int i = 0; i < 60; ++i) {
        const float size = dice.between(40, 110);
        const uint32_t shade = i % 3 == 0 ? climate.dry : climate.lush;
        around(area, pick(dice, area), size, [&](Point at) { soften(brush, at, size, shade, 0.22f); });
    }
    for (int i = 0; i < 420; ++i) {
        const uint32_t shade = i % 4 == 0 ? climate.lightBlade : climate.darkBlade;
        const float lean = dice.between(-2, 2);
        around(area, pick(dice, area), 8, [&](Point at) {
            brush.path({at, at + Point{lean, -5}}).line(shade, 1.3f, 0.38f);
            brush.path({at + Point{3, 1}, at + Point{3 + lean, -3}}).line(shade, 1.1f, 0.3f);
        });
    }
}

void patch(Brush& brush, const Climate& climate, const Rect& area, Dice& dice, uint32_t shade) {
    for (int i = 0; i < 16; ++i) {
        const float size = dice.between(40, 80);
        soften(brush, pickInside(dice, area, size), size, shade, 0.3f);
    }
    const uint32_t flower = dice.pick(climate.flowers);
    for (int i = 0; i < 7; ++i) {
        const Point middle = pickInside(dice, area, 90);
        for (int j = 0; j < 6; ++j) {
            const Point at = middle + Point{dice.between(-18, 18), dice.between(-9, 9)};
            brush.circle(at, dice.between(1, 1.7f)).fill(flower, 0.7f);
        }
    }
}

void plant(Brush& brush, std::vector<Thing> things);

/// What people have made of the land: fields of several crops between hedges, and a farm.
void fields(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    constexpr Slope kCrops[] = {{0xe3c766, 0xc9a548}, {0xa9c15c, 0x86a544}, {0xb08a58, 0x8f6c40}, {0xd6cf7c, 0xb7b35a}};
    constexpr int kColumns = 3;
    constexpr int kRows = 3;
    const float width = area.width * 0.72f / kColumns;
    const float height = area.height * 0.6f / kRows;
    std::vector<Thing> things;
    for (int i = 0; i < kColumns * kRows; ++i) {
        const float column = static_cast<float>(i % kColumns);
        const float row = static_cast<float>(i / kColumns);
        // They lie aslant; those in the corners are missing.
        const Point at{area.x + area.width * 0.16f + column * width + (row - 1) * -14,
                       area.y + area.height * 0.2f + row * height + column * 9};
        if (i == 0 || i == 8) {
            things.push_back({i == 0 ? climate.tree : Thing::Cottage, at + Point{width * 0.6f, height * 0.8f}, 40});
            continue;
        }
        const Slope& crop = dice.pick(kCrops);
        const Point corners[] = {at, at + Point{width - 5, 8}, at + Point{width - 18, height + 3},
                                 at + Point{-12, height - 6}};
        brush.polygon(corners).fillDown(crop.top, crop.bottom, 0.85f).line(climate.belowWoods, 2.4f, 0.45f);
        for (int furrow = 1; furrow < 7; ++furrow) {
            const float share = static_cast<float>(furrow) / 7;
            brush.path({corners[0] + (corners[3] - corners[0]) * share, corners[1] + (corners[2] - corners[1]) * share})
                .line(crop.bottom, 2, 0.6f);
        }
        things.push_back({climate.bush, corners[3] + Point{2, 3}, dice.between(12, 18)});
        if (dice.share() < 0.35f) things.push_back({Thing::Hay, at + Point{width * 0.4f, height * 0.7f}, 18});
    }
    plant(brush, std::move(things));
}

/// Waves that the wind has left, in snow or sand.
void drifts(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    for (int i = 0; i < 16; ++i) {
        const Point at = pickInside(dice, area, 60);
        const float half = dice.between(22, 48);
        const std::array ridge{at - Point{half, -3}, at - Point{half * 0.3f, 7}, at + Point{half * 0.4f, -3},
                               at + Point{half, 5}};
        brush.bend(ridge).line(climate.darkBlade, 5, 0.3f);
        brush
            .bend(std::array{ridge[0] - Point{0, 3}, ridge[1] - Point{0, 3}, ridge[2] - Point{0, 3},
                             ridge[3] - Point{0, 3}})
            .line(climate.lightBlade, 3.4f, 0.75f);
    }
}

/// Standing in order, so that those in front hide those behind.
void plant(Brush& brush, std::vector<Thing> things) {
    std::sort(things.begin(), things.end(), [](const Thing& a, const Thing& b) { return a.foot.y < b.foot.y; });
    for (const Thing& thing : things) paint(brush, thing);
}

void wood(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    constexpr float kRoom = 36;
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    for (int i = 0; i < 14; ++i) soften(brush, pickInside(dice, area, 75), 75, climate.belowWoods, 0.35f);
    const bool isDark = dice.share() < 0.5f;
    const float turn = dice.between(0, 6);
    // It has bays, and single trees at its edge.
    const auto isWood = [&](Point foot) {
        const Point way{(foot.x - middle.x) / (area.width / 2 - kRoom),
                        (foot.y - middle.y) / (area.height / 2 - kRoom)};
        const float angle = std::atan2(way.y, way.x);
        const float border = 0.8f + 0.1f * std::sin(3 * angle + turn) + 0.08f * std::sin(5 * angle - turn);
        return way.length() < border || dice.share() < 0.03f;
    };
    std::vector<Thing> trees;
    const auto isFree = [&](Point foot) {
        return std::none_of(trees.begin(), trees.end(), [&](const Thing& tree) {
            return std::hypot(tree.foot.x - foot.x, (tree.foot.y - foot.y) * 1.5f) < climate.room;
        });
    };
    for (int i = 0; i < 900; ++i) {
        const Point place = pickInside(dice, area, kRoom);
        const Point foot = place + Point{0, 14};
        if (!isFree(foot) || !isWood(place)) continue;
        const bool isPine = dice.share() < (isDark ? 0.75f : 0.2f);
        trees.push_back({isPine ? climate.pine : climate.tree, foot, dice.between(38, 54)});
    }
    for (int i = 0; i < 12; ++i) trees.push_back({climate.bush, pickInside(dice, area, 30), dice.between(14, 22)});
    plant(brush, trees);
}

void grove(Brush& brush, const Climate& climate, const Rect& area, Dice& dice, int kind) {
    const Rect inner{area.x + 24, area.y + 46, area.width - 48, area.height - 60};
    std::vector<Thing> things;
    if (kind % 4 == 3) {
        for (int i = 0; i < 3; ++i) {
            const Point at = pick(dice, inner);
            brush.ellipse(at + Point{2, 5}, 13, 5).fill(climate.shadow, 0.35f);
            brush.curve({at + Point{-11, 4}, at + Point{-5, -8}, at + Point{6, -7}, at + Point{12, 4}})
                .shade(climate.rock, 1.4f);
        }
    } else {
        const int count = 1 + kind % 3;
        for (int i = 0; i < count; ++i)
            things.push_back({kind % 2 == 0 ? climate.tree : climate.pine, pick(dice, inner), dice.between(34, 48)});
    }
    for (int i = 0; i < 3; ++i) things.push_back({climate.bush, pick(dice, inner), dice.between(12, 20)});
    plant(brush, things);
}

/// One side lies in the light, snow on top.
void peak(Brush& brush, const Climate& climate, Point foot, float width, float height, Dice& dice) {
    const Point top = foot + Point{dice.between(-0.08f, 0.08f) * width, -height};
    const Point left = foot - Point{width / 2, 0};
    const Point right = foot + Point{width / 2, 0};
    const auto jag = [&dice](Point from, Point to, float share, float by) {
        return from + (to - from) * share + Point{dice.between(-by, by), dice.between(-by, by)};
    };
    const std::vector<Point> ridge{top, jag(top, foot, 0.25f, 5), jag(top, foot, 0.5f, 9), jag(top, foot, 0.75f, 9),
                                   foot + Point{width * 0.06f, 8}};
    std::vector<Point> light{left, jag(left, top, 0.35f, 6), jag(left, top, 0.7f, 5)};
    light.insert(light.end(), ridge.begin(), ridge.end());
    std::vector<Point> dark{right, jag(right, top, 0.35f, 6), jag(right, top, 0.7f, 5)};
    dark.insert(dark.end(), ridge.begin(), ridge.end());
    brush.ellipse(foot + Point{width * 0.06f, 2}, width * 0.55f, width * 0.14f)
        .fillOut(climate.shadow, climate.shadow, 0.5f, 0);
    brush.polygon(light).fillDown(climate.lightPeak.top, climate.lightPeak.bottom);
    brush.polygon(dark).fillDown(climate.darkPeak.top, climate.darkPeak.bottom);
    for (int i = 0; i < 4; ++i) {
        const float share = 0.35f + 0.15f * static_cast<float>(i);
        const Point from = top + (left - top) * share + Point{width * 0.07f, 0};
        brush.path({from, from + Point{width * 0.05f, height * 0.14f}}).line(climate.rock.dark, 1.6f, 0.35f);
        const Point other = top + (right - top) * share - Point{width * 0.07f, 0};
        brush.path({other, other + Point{-width * 0.04f, height * 0.14f}}).line(climate.rock.dark, 1.6f, 0.6f);
    }
    const Point snowLeft = top + (left - top) * 0.32f;
    const Point snowRight = top + (right - top) * 0.32f;
    const Point middle = ridge[1];
    brush.polygon({top, snowLeft, (snowLeft + middle) / 2 - Point{0, 5}, middle}).fill(climate.cap);
    brush.polygon({top, snowRight, (snowRight + middle) / 2 - Point{0, 5}, middle})
        .fill(climate.cap)
        .fill(climate.darkPeak.top, 0.4f);
}

/// Round and wooded, lower than mountains.
void hills(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    std::vector<Thing> trees;
    const int count = static_cast<int>(area.width / 60);
    for (int i = 0; i < 2 * count; ++i) {
        const bool isBehind = i < count;
        const float column = static_cast<float>(i % count) + (isBehind ? 0.35f : 0.0f);
        const float width = dice.between(95, 125);
        const float height = width * dice.between(0.42f, 0.55f);
        const Point foot{
            area.x + 72 + column * (area.width - 144) / static_cast<float>(count - 1) * (isBehind ? 0.8f : 1),
            area.top() - (isBehind ? 76 : 34) + dice.between(-8, 8)};
        brush.ellipse(foot + Point{6, 2}, width * 0.55f, 12).fillOut(climate.shadow, climate.shadow, 0.4f, 0);
        brush
            .curve({foot - Point{width / 2, -2}, foot - Point{width / 2, -2},
                    foot + Point{-width * 0.3f, -height * 0.72f}, foot - Point{0, height},
                    foot + Point{width * 0.32f, -height * 0.66f}, foot + Point{width / 2, 2},
                    foot + Point{width / 2, 2}, foot + Point{0, 9}})
            .fillDown(climate.hill.top, climate.hill.bottom)
            .line(climate.shadow, 1.4f, 0.45f);
        for (int j = 0; j < 5; ++j)
            trees.push_back({dice.share() < 0.5f ? climate.tree : climate.pine,
                             foot + Point{dice.between(-0.36f, 0.36f) * width, -dice.between(0.05f, 0.6f) * height},
                             dice.between(20, 32)});
    }
    plant(brush, std::move(trees));
}

void mountains(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    const float reach = area.width / 2 - 50;
    const Rect ground{area.x, area.y + area.height - 130, area.width, 120};
    for (int i = 0; i < 10; ++i) soften(brush, pickInside(dice, ground, 80), 78, climate.belowMountains, 0.4f);
    struct Peak {
        Point foot;
        float width;
    };
    std::vector<Peak> peaks;
    const int count = static_cast<int>(area.width * area.height / 12000);
    for (int i = 0; i < count; ++i) {
        const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(count) * 2 - 1;
        const float depth = 1 - std::abs(share) * 0.7f;
        const Point foot{area.x + area.width / 2 + share * reach * 0.8f,
                         area.top() - 48 - dice.between(0, 0.42f) * (area.height - 140) * depth};
        peaks.push_back({foot, dice.between(95, 135) * (0.75f + 0.35f * depth)});
    }
    std::sort(peaks.begin(), peaks.end(), [](const Peak& a, const Peak& b) { return a.foot.y < b.foot.y; });
    for (const Peak& one : peaks) {
        const float room = one.foot.y - area.y - 14;
        peak(brush, climate, one.foot, one.width, std::min(one.width * dice.between(0.85f, 1.05f), room), dice);
    }
    std::vector<Thing> trees;
    for (int i = 0; i < count * 4; ++i) {
        const Point foot{area.x + area.width / 2 + dice.between(-1, 1) * reach, area.top() - dice.between(14, 40)};
        trees.push_back({dice.share() < 0.8f ? climate.pine : climate.bush, foot, dice.between(18, 34)});
    }
    plant(brush, trees);
}

void lake(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    const auto shore = [&](float size) {
        Dice same(static_cast<unsigned>(static_cast<int64_t>(area.width + area.y)));
        std::vector<Point> points;
        for (int i = 0; i < 11; ++i) {
            const float angle = static_cast<float>(i) * 0.5712f;
            const float far = same.between(0.74f, 1) * size;
            points.push_back(middle + Point{std::cos(angle) * (area.width / 2 - 38) * far,
                                            std::sin(angle) * (area.height / 2 - 38) * far});
        }
        return points;
    };
    brush.curve(shore(1)).line(climate.lush, 22, 0.3f).line(climate.shore, 13, 0.9f);
    brush.curve(shore(1)).fillDown(climate.lake.top, climate.lake.bottom).line(0x2f6a8c, 2, 0.6f);
    for (int i = 0; i < 7; ++i) {
        const Point at = pickInside(dice, area, 95);
        brush.path({at - Point{12, 0}, at, at + Point{14, 0}}).line(0xd8f0fa, 1.6f, 0.5f);
    }
    std::vector<Thing> bushes;
    for (const Point at : shore(1.08f)) {
        if (dice.share() < 0.5f) bushes.push_back({climate.bush, at + Point{0, 6}, dice.between(12, 22)});
    }
    plant(brush, bushes);
}

void paint(Brush& brush, const Climate& climate, const Piece& piece, const Rect& area, int index) {
    Dice dice(static_cast<unsigned>(index + 3));
    switch (piece.kind) {
        case Piece::Ground:
            return ground(brush, climate, area, dice);
        case Piece::Patch:
            patch(brush, climate, area, dice, index % 2 == 0 ? climate.dry : climate.lush);
            if (index % 2 == 0) return;
            return &climate == &kGreen ? fields(brush, climate, area, dice) : drifts(brush, climate, area, dice);
        case Piece::Lake:
            return lake(brush, climate, area, dice);
        case Piece::Mountains:
            return index % 2 == 0 ? hills(brush, climate, area, dice) : mountains(brush, climate, area, dice);
        case Piece::Wood:
            return wood(brush, climate, area, dice);
        case Piece::Grove:
            return grove(brush, climate, area, dice, index);
    }
}

}  // namespace

void tiles(Brush& brush, int land) {
    const Climate& climate = climateOf(land);
    int index = 0;
    for (const Piece& piece : kPieces) {
        const Rect area{static_cast<float>(piece.x * kTile), static_cast<float>(piece.y * kTile),
                        static_cast<float>(piece.columns * kTile), static_cast<float>(piece.rows * kTile)};
        brush.box(area);
        brush.inside([&] { paint(brush, climate, piece, area, index++); });
    }
}

void paint(Brush& brush, int land, Piece::Kind kind, const Rect& area, int number) {
    brush.box(area);
    brush.inside([&] { paint(brush, climateOf(land), {kind, 0, 0, 0, 0}, area, number); });
}

}  // namespace land
