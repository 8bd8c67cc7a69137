#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Masonry.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/outdoors/Foliage.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/town/Settlement.h"

using namespace ink;

namespace building {

namespace {

/// How high those are who work here.
constexpr float kGardener = 20;

void grass(Brush& brush) {
    const Point middle{50, 76};
    brush.ellipse(middle, 49, 24).fillOut(0x7c9c48, 0x6c9044, 0.9f, 0);
    for (int i = 0; i < 22; ++i) {
        const float turn = static_cast<float>(i) * 2.4f;
        const float way = 40 * std::sqrt((static_cast<float>(i) + 0.5f) / 22);
        const Point tuft = middle + Point{std::cos(turn) * way, std::sin(turn) * way / 2};
        brush.path({tuft + Point{-1, -2}, tuft, tuft + Point{1.2f, -2.2f}}).line(0x4f8a2c, 0.7f, 0.6f);
    }
}

void blossoms(Brush& brush, Point at) {
    constexpr std::array<uint32_t, 4> kColors{0xffffff, 0xf7d14a, 0xe0607a, 0x8f7fe0};
    for (int i = 0; i < 9; ++i) {
        const float turn = static_cast<float>(i) * 2.4f;
        const float way = 2.4f * std::sqrt(static_cast<float>(i));
        brush.circle(at + Point{std::cos(turn) * way * 1.6f, std::sin(turn) * way * 0.8f}, 1.1f)
            .fill(kColors[static_cast<size_t>(i) % kColors.size()]);
    }
}

void appleTree(Brush& brush, Point foot) {
    brush.within({foot.x - 14, foot.y - 27, 28, 28}, [&] { foliage::broad(brush, 1); });
    for (const Point apple : {Point{-5, -15}, Point{2, -19}, Point{5, -13}, Point{-1, -12}})
        brush.circle(foot + apple, 1.2f).fill(kRuby.middle);
}

}  // namespace

void appleGarden(Brush& brush) {
    grass(brush);
    for (const Point foot : {Point{50, 64}, Point{26, 72}, Point{74, 72}, Point{50, 83}}) appleTree(brush, foot);
    blossoms(brush, {22, 84});
    blossoms(brush, {76, 86});
    settlement::worker(brush, {64, 88}, kGardener, 6);
    prop::crates(brush, {{36, 90}});
}

void sheepfold(Brush& brush) {
    grass(brush);
    prop::fence(brush, {8, 76}, {50, 55});
    prop::fence(brush, {50, 55}, {92, 76});
    prop::sheep(brush, {50, 68}, 1);
    prop::sheep(brush, {33, 75}, -1);
    prop::sheep(brush, {66, 77}, 1);
    prop::sheep(brush, {47, 83}, -1);
    prop::hay(brush, {{74, 70}});
    settlement::worker(brush, {24, 86}, kGardener, 4);
}

void flowerGarden(Brush& brush) {
    grass(brush);
    brush.soft(0.8f, [&] {
        brush.path(settlement::soften({{12, 82}, {40, 78}, {60, 84}, {88, 72}})).line(0xc8ac78, 4, 0.8f);
    });
    for (const Point bed : {Point{30, 68}, Point{50, 64}, Point{70, 68}, Point{36, 88}, Point{58, 92}, Point{78, 82}})
        blossoms(brush, bed);
    // Bees live here.
    for (const Point foot : {Point{40, 76}, Point{52, 74}}) {
        masonry::tower(brush, foot, 3.6f, 4, kThatch);
        masonry::cone(brush, foot - Point{0, 4}, 4, 4, kThatch);
    }
    prop::bushes(brush, {{16, 74}, {84, 78}});
    settlement::worker(brush, {65, 79}, kGardener, 1);
}

void waterMill(Brush& brush) {
    using namespace masonry;
    const Block walls{{52, 92}, 22, 34, 22};
    masonry::house(brush, walls, 20, Ridge::ToTheRight, kThatch, kParchment, Fabric::Timber);
    masonry::door(brush, walls.rightWall(), 10, 8, 13);
    masonry::window(brush, walls.rightWall(), 23, 9, 6, 7);
    masonry::window(brush, walls.leftWall(), 14, 20, 5, 6);
    prop::sacks(brush, {{76, 92}, {84, 88}});
    // The wheel hangs on its axle beside the house.
    const Point hub{26, 74};
    brush.path({hub, hub + Point{12, -3}}).line(kWood.dark, 5).line(kWood.light, 2.4f);
    brush.ellipse(hub, 15, 20).line(kWood.dark, 6).line(kWood.light, 3);
    for (int i = 0; i < 8; ++i) {
        const float turn = static_cast<float>(i) * 0.7854f;
        const Point way{std::cos(turn), std::sin(turn)};
        brush.path({hub, hub + Point{way.x * 17, way.y * 22}}).line(kWood.dark, 2.4f);
    }
    brush.circle(hub, 3.4f).shade(kWood, 1);
    brush.ellipse(hub + Point{-2, 21}, 17, 4).fill(0xe8f8ff, 0.75f);
}

void hamlet(Brush& brush, int number) {
    using settlement::Thing;
    // Neighbours in a lane, a house in its orchard, and homes around a well.
    static const std::vector<Thing> things[] = {{{Thing::Oak, {20, 62}, 25},
                                                 {Thing::Cottage, {46, 62}, 27},
                                                 {Thing::Cottage, {58, 68}, 27},
                                                 {Thing::Poplar, {82, 72}, 24},
                                                 {Thing::Cottage, {34, 80}, 27},
                                                 {Thing::Cottage, {46, 86}, 27},
                                                 {Thing::Oak, {76, 90}, 27},
                                                 {Thing::Bush, {62, 93}, 11}},
                                                {{Thing::Oak, {50, 60}, 25},
                                                 {Thing::Oak, {28, 66}, 27},
                                                 {Thing::Cottage, {70, 74}, 28, true},
                                                 {Thing::Oak, {44, 77}, 24},
                                                 {Thing::Hay, {62, 86}, 13},
                                                 {Thing::Oak, {24, 86}, 26},
                                                 {Thing::Bush, {82, 88}, 12}},
                                                {{Thing::Cottage, {34, 66}, 27},
                                                 {Thing::Cottage, {70, 66}, 27, true},
                                                 {Thing::Oak, {88, 74}, 22},
                                                 {Thing::Well, {50, 78}, 14},
                                                 {Thing::Cottage, {26, 88}, 27, true},
                                                 {Thing::Oak, {74, 92}, 26}}};
    const std::vector<Thing>& all = things[static_cast<size_t>(number) % std::size(things)];
    brush.ellipse({50, 76}, 46, 21).fillOut(0x9c8058, 0x7c7c44, 0.9f, 0);
    brush.soft(1, [&] { settlement::throwShadows(brush, all, 0.4f); });
    for (const Thing& thing : all) settlement::paint(brush, thing);
}

void geese(Brush& brush) {
    for (const Point at : {Point{20, 62}, Point{48, 50}, Point{52, 78}, Point{80, 66}}) {
        brush.ellipse(at + Point{2, 8}, 11, 3).fill(0x1b2140, 0.26f);
        brush.ellipse(at, 10, 6.5f).shade(kCloth, 1.2f);
        brush.path({at + Point{7, -2}, at + Point{10, -14}}).line(kCoal.middle, 5.4f).line(0xffffff, 3.6f);
        brush.circle(at + Point{11, -15}, 3.2f).fill(0xffffff);
        brush.polygon({at + Point{13, -17}, at + Point{19, -14}, at + Point{13, -13}}).fill(0xf08a24);
    }
}

void children(Brush& brush) {
    constexpr float kHigh = 72;
    int who = 0;
    brush.finely(2, [&] {
        for (const Point foot : {Point{50, 58}, Point{14, 72}, Point{84, 78}})
            brush.within({foot.x - kHigh / 2, foot.y - 0.95f * kHigh, kHigh, kHigh},
                         [&] { people::child(brush, who++); });
    });
    brush.circle({50, 84}, 4).shade(kRuby, 1.2f);
}

void boat(Brush& brush) {
    using namespace diorama;
    // Its sail is mirrored in the water, and waves run away from its stem.
    brush.ellipse({48, 92}, 15, 12).fillOut(0xfff0e0, 0xc85040, 0.4f, 0);
    for (const float side : {-1.0f, 1.0f})
        brush.bend({{92, 82}, {52, 83 + 9 * side}, {4, 84 + 14 * side}}).line(0xffffff, 2.4f, 0.5f);
    Diorama art;
    hull(art, {38, 13, 11});
    art.round({0, 0, 4}, 1.6f, {0, 0, 78}, 1, kTimber);
    // Full of wind, from its yard down.
    constexpr int kRows = 9;
    const auto cloth = [](int row) {
        const float share = static_cast<float>(row) / kRows;
        return Place{2, 9 * std::sin(3 * share) - 1, 74 - 54 * share};
    };
    art.round({-20, 0, 75}, 1.4f, {24, 0, 75}, 1.4f, kTimber);
    for (int row = 0; row < kRows; ++row) {
        const Ink& ink = row / 3 == 1 ? kRuby : kCloth;
        art.board(cloth(row), cloth(row + 1), {20, 0, 0}, 1.6f, {ink, Kind::Stripes, 0, ink});
    }
    art.round({-20, 2, 5}, 3.4f, {-20, 2, 15}, 2.4f, {kSapphire});
    art.ball({-20, 2, 18}, {3, 3, 3.4f}, {kSkin});
    art.paint(brush, kFoot);
}

}  // namespace building
