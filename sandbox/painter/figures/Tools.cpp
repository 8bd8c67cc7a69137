/*
 * Paints what a figure holds in its hand or has beside it, and keeps the table that says where the
 * hand lies for each tool. A row may name painters for three places, behind, held and before, and
 * gripOf picks the row by the number of the tool. Painters and rows share their coordinates, so a
 * tool that is moved needs its hand moved too. Solid parts are made of limbs or sheets, whose
 * callbacks write a relief into spot.out; the rest is drawn flat with the Brush. The quiver and
 * the spell have no row and are called on their own.
 */
#include <array>

#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/figures/Clay.h"
#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

// A Stuff points to its ink, so the ink has to outlive it.
constexpr Stuff kBlade{Stuff::Kind::Metal, &kSilver};
constexpr Stuff kGilt{Stuff::Kind::Metal, &kGold};
constexpr Stuff kGem{Stuff::Kind::Metal, &kRuby};
constexpr Stuff kStaff{Stuff::Kind::Leather, &kWood};

// Takes the radius before near, the other way round than a Joint, so that near can be left out.
Clay::Joint round(Point at, float radius, float near = 0) {
    return {at, near, radius};
}
void ball(Clay& clay, Point at, float radius, Stuff stuff, float near = 0) {
    // The two joints lie a tenth apart: the limb looks round but still has a direction.
    clay.limb({round(at, radius, near), round(at + Point{0.1f, 0}, radius, near)}, stuff);
}
/// Bound with a thin cord.
void cord(Clay::Spot& spot) {
    // A ridge follows the last one after about 2.4 along the limb; the share of across makes the
    // ridges slant like a wound cord.
    spot.out = 0.34f * std::sin(spot.along * 2.6f + spot.across * 0.9f);
}
void grain(Clay::Spot& spot) {
    // The lines run lengthwise, about 1.7 apart, and the inner sine lets them sway slowly, once in
    // about 70.
    spot.out = 0.2f * std::sin(spot.across * 3.6f + 0.8f * std::sin(spot.along * 0.09f));
}

void shaft(Brush& brush, float x, float top) {
    // The height of 150 - top keeps the lower edge at 146 for any top, so the round end at 142
    // with its radius of 2.2 still fits in.
    Clay clay(brush, {x - 6, top - 4, 12, 150 - top});
    clay.limb({round({x, top}, 2.2f), round({x, 142}, 2.2f)}, kStaff, grain);
    clay.paint(brush);
}

void sword(Brush& brush, const Looks&) {
    sheet(brush,
          {{82, 1},
           {82, 1},
           {86.4f, 13},
           {86.4f, 13},
           {86.4f, 88},
           {86.4f, 88},
           {77.6f, 88},
           {77.6f, 88},
           {77.6f, 13},
           {77.6f, 13}},
          kBlade, [](Clay::Spot& spot) {
              // Two faces, with a groove between them.
              const float x = std::abs(spot.across - 82);
              // Highest on the middle line and falling to both sides. The faint ripple is
              // multiplied by x, so it leaves the ridge itself straight.
              spot.out = -0.55f * x + 0.05f * std::sin(spot.along * 0.16f) * x;
              // The groove starts at x = 1.3 with the height that the face has there, about -0.72,
              // and sinks to about -1.22 in the middle. So its sides join the faces without a
              // step.
              if (x < 1.3f && spot.along > 18) spot.out = -0.55f * 1.3f - 0.5f * (1 - x / 1.3f);
              // The outer 1.2 of each half falls nearly twice as steeply, which makes the cutting
              // edge.
              if (x > 3.2f) spot.out -= 0.5f * (x - 3.2f);
          });
    Clay clay(brush, {62, 80, 40, 50});
    clay.limb({round({82, 92}, 2.3f), round({82, 121}, 2.1f)}, {Stuff::Kind::Leather, &kLeather}, cord);
    std::vector<Clay::Joint> guard;
    for (int i = -5; i <= 5; ++i) {
        // Runs from -1 to 1. The middle lies at {82, 90} with a radius of 2.8, and the ends at x =
        // 66 and 98 are 5.6 nearer to the point of the blade and only 1.7 thick.
        const float out = static_cast<float>(i) / 5;
        guard.push_back(round({82 + 16 * out, 90 - 5.6f * out * out}, 2.8f - 1.1f * std::abs(out)));
    }
    clay.limb(guard, kGilt);
    // The gem shares its centre with the guard and is a little thinner, 2.7 against 2.8, so it
    // needs its near value to stand out from the gold.
    ball(clay, {82, 90}, 2.7f, kGem, 1.6f);
    ball(clay, {82, 123}, 3.6f, kGilt, 1);
    clay.paint(brush);
}

void spear(Brush& brush, const Looks&) {
    // The shaft comes first: the blade reaches down to 31 and covers its top at 28, and the gilt
    // binding then hides where they meet.
    shaft(brush, 86, 28);
    sheet(brush, {{86, 0}, {86, 0}, {90.4f, 11}, {92.6f, 20}, {89, 31}, {83, 31}, {79.4f, 20}, {81.6f, 11}}, kBlade,
          [](Clay::Spot& spot) {
              const float x = std::abs(spot.across - 86);
              spot.out = -0.6f * x - (x > 4 ? 0.5f * (x - 4) : 0.0f);
          });
    Clay clay(brush, {78, 26, 16, 14});
    clay.limb({round({86, 31}, 2.9f), round({86, 35}, 2.7f)}, kGilt, cord);
    clay.paint(brush);
}

void shield(Brush& brush, const Looks& looks) {
    // The cloth is dereferenced here, so looks.cloth must be set for this tool.
    brush.within({2, 80, 56, 56}, [&] { emblem::houseShield(brush, *looks.cloth, 3); });
}

void banner(Brush& brush, const Looks& looks) {
    const Stuff cloth{Stuff::Kind::Cloth, looks.cloth};
    sheet(brush,
          {{86, 3},
           {74, 7},
           {62, 3},
           {50, 6},
           {40, 2},
           {40, 2},
           {45, 20},
           {39, 38},
           {39, 38},
           {50, 41},
           {62, 37},
           {74, 41},
           {86, 37}},
          cloth, [](Clay::Spot& spot) {
              // The folds stand about 23 apart, and the share of along tilts them a little.
              const float wave = std::sin(spot.across * 0.27f + 0.03f * spot.along);
              spot.out = 1.7f * wave;
              // Measured from the middle line at 22, which sways with the folds. Where the wave is
              // 0, the gilt stripes lie from 8 to 10 and from 34 to 36, close to the upper and
              // lower hem.
              const float edge = std::abs(spot.along - 22 - 1.8f * wave);
              if (edge > 12 && edge < 14) spot.stuff = kGilt;
          });
    brush.within({51, 10, 24, 24},
                 [&] { looks.beast != nullptr ? looks.beast(brush, kGold) : emblem::lion(brush, kGold); });
    // Painted after the cloth, so that the pole covers its edge at x = 86.
    shaft(brush, 86, 2);
    Clay clay(brush, {80, -6, 12, 12});
    ball(clay, {86, -1}, 3.4f, kGilt);
    clay.paint(brush);
}

void axe(Brush& brush, const Looks&) {
    shaft(brush, 89, 4);
    // One half of the head for each side: 1 is the right one, as the x values of the outline are
    // below 0 and are subtracted.
    for (const float side : {-1.0f, 1.0f}) {
        std::vector<Point> outline;
        for (const Point at : {Point{0, 18}, Point{-11, 13}, Point{-19, 3}, Point{-19, 3}, Point{-24, 25},
                               Point{-19, 47}, Point{-19, 47}, Point{-11, 37}, Point{0, 32}})
            outline.push_back({89 - side * at.x, at.y});
        sheet(brush, outline, kBlade, [side](Clay::Spot& spot) {
            // Ground to an edge, with a line around its cheek.
            const float y = (spot.along - 25) / 22;
            // How far a place lies in from the curved edge. The edge is 24 away from the shaft at
            // mid-height and 19 at both corners, where y is -1 or 1, just as in the outline.
            const float in = 24 - 5 * y * y - side * (spot.across - 89);
            // Rises steeply over the first 4.6 and then hardly at all, so the cheek is almost
            // flat.
            spot.out = 0.62f * std::min(in, 4.6f) + 0.07f * in;
            if (std::abs(in - 8.4f) < 0.6f) spot.out -= 0.5f;
        });
    }
    Clay clay(brush, {82, 10, 14, 30});
    clay.limb({round({89, 19}, 4), round({89, 31}, 4)}, kGilt, cord);
    clay.paint(brush);
}

void hammer(Brush& brush, const Looks&) {
    // The pivot is the hand from the table, so the shaft stays in the grip at any angle.
    brush.turned({72, 103}, 20, [&] {
        shaft(brush, 72, 52);
        sheet(brush,
              {{46, 30},
               {46, 30},
               {98, 30},
               {98, 30},
               {101, 34},
               {101, 56},
               {98, 60},
               {98, 60},
               {46, 60},
               {46, 60},
               {43, 56},
               {43, 34}},
              {Stuff::Kind::Metal, &kSteel}, [](Clay::Spot& spot) {
                  // x and y tell how far it is to the nearest end and to the nearest long side of
                  // the head, which is 58 wide and 30 high.
                  const float x = 29 - std::abs(spot.across - 72);
                  const float y = 15 - std::abs(spot.along - 45);
                  // The smallest of the three gives a slope along all sides and a flat face once
                  // 4.4 is reached; the two sines add shallow dents.
                  spot.out = 0.75f * std::min({x, y, 4.4f}) +
                             0.12f * std::sin(spot.across * 0.9f) * std::sin(spot.along * 0.7f);
                  // A raised gilt band near each end: from 50 to 53 and from 91 to 94.
                  if (x > 7 && x < 10) {
                      spot.stuff = kGilt;
                      spot.out += 0.7f;
                  }
              });
    });
}

void staff(Brush& brush, const Looks&) {
    // The glow lies beneath the shaft and the claws, so it has to be painted first.
    brush.circle({85, 22}, 21).fillOut(kTurquoise.light, kTurquoise.middle, 0.75f, 0);
    shaft(brush, 85, 36);
    Clay clay(brush, {68, 4, 34, 44});
    // Two mirrored claws around the ball. At their widest they are 9.4 out and 1.8 thick, which
    // leaves 7.6 for its radius of 6.8.
    for (const float side : {-1.0f, 1.0f})
        clay.limb({round({85, 42}, 3), round({85 + side * 8.6f, 30}, 2.4f), round({85 + side * 9.4f, 19}, 1.8f),
                   round({85 + side * 6, 9}, 0.8f)},
                  kGilt);
    ball(clay, {85, 21}, 6.8f, {Stuff::Kind::Metal, &kTurquoise}, 1);
    clay.limb({round({85, 38}, 3.2f), round({85, 46}, 2.8f)}, kGilt, cord);
    clay.paint(brush);
}

void bow(Brush& brush, const Looks&) {
    // The string goes first, so that the tips of the wood cover its ends.
    brush.path({{80, 7}, {83, 72}, {80, 137}}).line(kCloth.dark, 1.5f, 0.8f).line(kCloth.light, 0.9f);
    Clay clay(brush, {72, 0, 30, 146});
    // The joints mirror each other about y = 72: change one of them, and its partner has to
    // follow.
    clay.limb({round({79, 6}, 1.2f), round({86, 18}, 2), round({92, 40}, 2.6f), round({94.4f, 62}, 2.9f),
               round({94.4f, 82}, 2.9f), round({92, 104}, 2.6f), round({86, 126}, 2), round({79, 138}, 1.2f)},
              {Stuff::Kind::Leather, &kThatch}, grain);
    clay.limb({round({94.6f, 62}, 3.3f, 0.4f), round({94.6f, 82}, 3.3f, 0.4f)}, {Stuff::Kind::Leather, &kLeather},
              cord);
    clay.paint(brush);
}

void book(Brush& brush, const Looks&) {
    brush.within({46, 82, 42, 42}, [&] { emblem::book(brush); });
}

void potion(Brush& brush, const Looks&) {
    brush.circle({82, 88}, 22).fillOut(kEmerald.light, kEmerald.light, 0.4f, 0);
    brush.within({62, 66, 40, 40}, [&] { emblem::potion(brush); });
}

void falcon(Brush& brush, const Looks&) {
    brush.within({-9, 46, 48, 48}, [&] {
        // Painted from back to front: the wing has to cover the side of the breast, and the head
        // the upper ends of both.
        brush.curve({{44, 70}, {56, 72}, {62, 104}, {52, 108}, {44, 100}}).shade(kSlate, 2.2f);
        brush.curve({{34, 16}, {52, 14}, {62, 28}, {66, 54}, {60, 82}, {46, 92}, {34, 82}, {28, 54}, {30, 32}})
            .shade(kCloth, 2.4f);
        for (const Point at : {Point{36, 46}, Point{42, 54}, Point{35, 60}, Point{42, 68}, Point{38, 76}})
            brush.path({at, at + Point{0, 4}}).line(kSlate.dark, 2.4f, 0.7f);
        brush.curve({{54, 30}, {68, 44}, {74, 72}, {66, 98}, {54, 84}, {48, 56}}).shade(kSlate, 2.4f);
        for (const float x : {56.0f, 62.0f})
            brush.bend({{{x, 50}, {x + 4, 68}, {x + 4, 84}}}).line(kSlate.dark, 1.7f, 0.6f);
        brush.curve({{30, 30}, {30, 12}, {44, 4}, {58, 12}, {62, 32}, {50, 26}, {38, 28}}).shade(kSlate, 2.4f);
        brush.curve({{32, 16}, {20, 20}, {21, 32}, {27, 27}, {34, 26}}).shade(kGold, 2);
        brush.circle({40, 18}, 4.4f).fill(0xffd23a).line(kLeather.dark, 1.8f);
        brush.circle({39.4f, 18}, 2).fill(0x120904);
        for (const float x : {40.0f, 49.0f}) brush.path({{x, 90}, {x, 100}}).line(kGold.dark, 5).line(kGold.middle, 3);
    });
}

void sun(Brush& brush, const Looks&) {
    const Point middle{11, 71};
    // From the widest to the smallest: the glow, the rays, and a disc that hides the middle of the
    // star.
    brush.circle(middle, 32).fillOut(0xffe9a0, 0xffb84a, 0.8f, 0);
    brush.star(middle, 12, 19, 12).fill(0xffd45a).rim(kAmber.middle, 1.2f);
    brush.circle(middle, 10.5f).fillOut(0xffffff, 0xffe488);
}

/// In the order of the tools.
constexpr std::array kGrips{
    Grip{.hand = {88, 138}},
    Grip{.hand = {82, 108}, .held = sword},
    Grip{.hand = {86, 107}, .held = spear},
    Grip{.hand = {86, 107}, .held = spear, .before = shield},
    Grip{.hand = {86, 107}, .behind = banner},
    Grip{.hand = {89, 107}, .held = axe},
    Grip{.hand = {72, 103}, .behind = hammer, .isBare = true},
    Grip{.hand = {85, 107}, .held = staff, .isBare = true},
    Grip{.hand = {94, 102}, .held = bow},
    Grip{.hand = {82, 114}, .held = book, .isBare = true},
    Grip{.hand = {82, 108}, .held = potion, .isBare = true},
    Grip{.hand = {20, 98}, .before = falcon},
    Grip{.hand = {20, 101}, .before = sun, .isBare = true},
};
// A tool without a row stops the build, as long as Sun is the last one. Only the number of rows is
// compared; their order has to be kept by hand.
static_assert(kGrips.size() == static_cast<size_t>(Looks::Tool::Sun) + 1);

}  // namespace

void quiver(Brush& brush) {
    // The arrows come before the box, whose upper edge at 66 hides the lower ends of their shafts
    // at 72.
    brush.turned({74, 80}, 16, [&] {
        for (const float x : {69.0f, 75.0f, 81.0f}) {
            brush.path({{x, 72}, {x, 54}}).line(kWood.dark, 2).line(kWood.light, 1);
            brush.polygon({{x - 2.6f, 46}, {x, 49}, {x + 2.6f, 46}, {x + 2.6f, 58}, {x, 61}, {x - 2.6f, 58}})
                .shade(kRuby, 1);
        }
        brush.box({65, 66, 20, 50}, 4).shade(kLeather, 1.5f);
        brush.box({64, 66, 22, 6}, 2).shade(kGold, 1.1f);
    });
}

void spell(Brush& brush, const Ink& light, Point at) {
    brush.circle(at, 36).fillOut(light.light, light.middle, 0.8f, 0);
    const auto flame = [&](float size, uint32_t low, uint32_t high) {
        // Offsets grow with the size while the foot stays near the same place: the tip at -34
        // rises 42.5 above it for a size of 1.25, and 30.6 for 0.9.
        const auto by = [&](float x, float y) { return at + Point{x, y} * size; };
        brush
            .curve({by(0, 11), by(-11, 6), by(-11, -5), by(-4, -15), by(3, -34), by(3, -34), by(5, -18), by(11, -6),
                    by(11, 6)})
            .fillDown(high, low);
    };
    // The smaller, paler flame must come second, or the large one would cover it.
    brush.soft(1, [&] {
        flame(1.25f, light.middle, light.light);
        flame(0.9f, light.light, 0xffffff);
    });
    brush.circle(at, 9).fillOut(0xffffff, light.light);
    brush
        .gather([&] {
            for (const Point spark : {Point{-15, -13}, Point{14, -17}, Point{-6, -27}, Point{18, -2}, Point{-19, 3}})
                brush.star(at + spark, 4, 3, 0.8f);
        })
        .fill(0xffffff);
}

// The row lives as long as the program, so the reference may be kept. The tool is not checked
// against the size of the table.
const Grip& gripOf(Looks::Tool tool) {
    return kGrips[static_cast<size_t>(tool)];
}

}  // namespace figure
