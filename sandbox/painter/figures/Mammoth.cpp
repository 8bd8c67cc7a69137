#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/figures/Tress.h"

using namespace ink;

namespace figure {

namespace {

constexpr Ink kFur{0xd99a5c, 0x8a4f26, 0x34160a};
constexpr Ink kFarFur{0x7a4a2c, 0x53301a, 0x230f07};
constexpr Ink kIvory{0xfffaf0, 0xe8d2a0, 0x6a4a24};

void leg(Brush& brush, float x, float top, const Ink& fur) {
    brush
        .curve(
            {{x - 9, top}, {x + 9, top}, {x + 8, 80}, {x + 10, 93}, {x + 9, 95}, {x - 9, 95}, {x - 9, 92}, {x - 7, 80}})
        .shade(fur, 1.6f);
    for (const float toe : {-2.0f, 3.0f, 7.6f}) brush.ellipse({x + toe, 93}, 2.1f, 1.9f).shade(kIvory, 0.7f);
}

void tusk(Brush& brush, Point by, const Ink& ivory) {
    const auto at = [&](float x, float y) { return Point{x, y} + by; };
    brush.sweep({at(85, 50), at(88, 66), at(98, 77), at(112, 74), at(119, 60), at(116, 44)}, 8.6f, 1)
        .shade(ivory, 1.5f);
    brush.bend({at(86, 56), at(91, 67), at(100, 74), at(110, 71)}).line(0xffffff, 1.5f, 0.8f);
}

void beast(Brush& brush, const Ink* cloth) {
    leg(brush, 36, 60, kFarFur);
    leg(brush, 76, 60, kFarFur);
    tusk(brush, {7, -6}, {0xe8d8b4, 0xb99c6c, 0x4c3318});
    leg(brush, 21, 60, kFur);
    leg(brush, 62, 60, kFur);
    tress(brush, kFarFur, {{{10, 42}, {1, 54}, {0, 70}}, {{14, 44}, {8, 56}, {7, 72}}}, 2);
    // His coat falls in three layers from the hump, the lowest one first.
    tress(brush, kFur,
          {{{8, 50}, {6, 66}, {7, 80}},
           {{28, 56}, {27, 70}, {28, 85}},
           {{50, 58}, {50, 72}, {52, 87}},
           {{76, 50}, {77, 68}, {78, 80}}},
          13);
    tress(brush, kFur,
          {{{10, 38}, {3, 50}, {5, 64}},
           {{26, 34}, {25, 52}, {27, 70}},
           {{50, 30}, {51, 50}, {54, 71}},
           {{76, 34}, {80, 50}, {80, 66}}},
          12);
    tress(brush, kFur,
          {{{14, 31}, {6, 38}, {6, 50}},
           {{32, 22}, {26, 36}, {29, 54}},
           {{54, 11}, {52, 32}, {54, 56}},
           {{74, 18}, {82, 36}, {80, 52}}},
          11);
    if (cloth != nullptr) {
        brush.curve({{30, 22}, {54, 9}, {54, 9}, {59, 32}, {57, 52}, {57, 52}, {44, 57}, {31, 54}, {31, 54}, {28, 38}})
            .shade(*cloth, 1.8f);
        brush.bend({{32, 50}, {44, 53}, {56, 48}}).line(kGold.dark, 3.4f).line(kGold.middle, 2);
        brush.star({43, 36}, 8, 8, 4).shade(kGold, 1.2f);
    }
    // The trunk curls up.
    brush
        .curve({{84, 40},
                {100, 38},
                {105, 54},
                {103, 70},
                {105, 79},
                {112, 80},
                {115, 74},
                {121, 76},
                {118, 86},
                {108, 90},
                {98, 85},
                {95, 72},
                {93, 58}})
        .fillAlong({92, 40}, kFur.middle, {112, 90}, mixed(kFur.middle, kFur.dark, 0.5f))
        .rim(kFur.dark, 1.7f);
    for (const Point at : {Point{95, 56}, Point{95.6f, 63}, Point{96, 70}, Point{97, 77}})
        brush.bend({at, at + Point{3, 1.6f}, at + Point{6.6f, 0}}).line(kFur.dark, 1.2f, 0.6f);
    tusk(brush, {0, 0}, kIvory);
    // A high crown and a broad cheek.
    brush
        .curve({{66, 38},
                {66, 20},
                {74, 9},
                {86, 6},
                {96, 14},
                {99, 28},
                {105, 42},
                {101, 52},
                {90, 57},
                {76, 57},
                {67, 48}})
        .fillAlong({74, 4}, kFur.light, {92, 60}, kFur.dark)
        .rim(kFur.dark, 1.8f);
    brush.ellipse({91, 32}, 4.6f, 3.8f).fill(kFur.dark, 0.7f);
    brush.ellipse({91.6f, 32.4f}, 2.7f, 2.7f).fill(0x1c0c04);
    brush.circle({90.6f, 31.4f}, 1).fill(0xffffff);
    brush.sweep({{84, 29}, {90, 26}, {97, 29}}, 3.2f).fill(kFur.dark);
    tress(brush, kFur, {{{70, 26}, {62, 38}, {60, 56}}, {{76, 26}, {74, 42}, {71, 62}}, {{84, 32}, {83, 46}, {82, 60}}},
          6);
    tress(brush, kFur, {{{72, 12}, {65, 20}, {65, 32}}, {{82, 3}, {80, 14}, {80, 27}}, {{93, 8}, {97, 15}, {98, 23}}},
          7);
}

}  // namespace

void mammoth(Brush& brush, const Ink* cloth) {
    brush.ellipse({54, 95}, 50, 5).fillOut(0, 0, 0.6f, 0);
    brush.lit([&] { beast(brush, cloth); },
              [&] {
                  // The sun lies on his back, and below his coat it is dark.
                  brush.ellipse({44, 4}, 66, 44).fillOut(0xffd890, 0xffb060, 0.5f, 0);
                  brush.box({-10, 54, 150, 50}).fillAlong({0, 54}, 0x180818, {0, 92}, 0x180818, 0, 0.42f);
              });
}

}  // namespace figure
