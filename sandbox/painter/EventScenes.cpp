/*
 * Paints scenes for events, and the pictures of pages and cards that show them. A scene takes just
 * a brush and paints in its own units around kMiddle, from sky or wall to ground, things, people
 * and light. The functions that take a Subject work in the pixels of their picture: they fit a
 * square of 100 scene units into it, call the scene through subject.row.sign, and lay shades over
 * it where texts go. Most full pages pass through paintStage or getMiddle. Random looks come from
 * dice with fixed seeds, so a scene repeats its picture.
 */
#include "sandbox/painter/EventScenes.h"
#include "sandbox/painter/carving/Belongings.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Architecture.h"
#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Engines.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/Monument.h"
#include "sandbox/painter/Outdoors.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/Relief.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"
#include "sandbox/painter/Soldiers.h"
#include "sandbox/painter/carving/Hoard.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Ship.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/carving/Valance.h"
#include "sandbox/painter/figures/Figure.h"

using namespace ink;
using namespace backdrop;
using settlement::Dice;
using enum people::Pose;

namespace event {

namespace {

void sky(Brush& brush, uint32_t top, uint32_t horizon, Point light, uint32_t color) {
    // Continues the sky above the scene's own field. It reaches half a unit below 0, so no seam
    // shows where the two meet.
    const Rect above{kLeft, kPageTop, kRight - kLeft, 0.5f - kPageTop};
    brush.box(above).fillDown(mixed(top, 0x0a0c2c, 0.5f), top);
    // The qualified name is needed: a plain sky would find this very function and call it without
    // end.
    backdrop::sky(brush, top, horizon, light, color);
}

enum class Laid { Slabs, Boards };

/// The floor of a room, which comes nearer from the foot of its walls on, in the light of its middle.
void floor(Brush& brush, float top, uint32_t light, uint32_t dark, Laid laid = Laid::Slabs) {
    const Rect area{kLeft, top, kRight - kLeft, kPageFoot - top};
    // Leaves out the whole floor, with its joints, when the brush doesn't reach it.
    if (!brush.reaches(area)) return;
    constexpr float kLit = 110;
    brush.box(area).fill(dark);
    // The light from the wall fades over 110 units; below that, the plain dark of the first box
    // remains.
    brush.box({kLeft, top, kRight - kLeft, kLit}).fillDown(mixed(dark, light, 0.5f), dark);
    brush.ellipse({kMiddle, top + 16}, 130, 70).fillOut(light, light, 0.8f, 0);
    brush.box(area).inside([&] {
        // Boards and slabs get the same point, 26 units above the floor's far edge and in line
        // with the scene's middle.
        const Point end{kMiddle, top - 26};
        laid == Laid::Boards ? relief::floorboards(brush, area, end, 130) : relief::slabs(brush, area, end, 190);
    });
}

/// A long one that leads to what stands in the middle, as broad there as told.
void carpet(Brush& brush, float top, float width, const Ink& cloth) {
    // A width of 40 at the top becomes 216 at the page's foot, which makes the carpet seem to come
    // nearer.
    const float foot = width * 5.4f;
    // Only chooses the shape; the fill after each call paints it.
    const auto strip = [&](float share) {
        brush.polygon({{kMiddle - share * width / 2, top},
                       {kMiddle + share * width / 2, top},
                       {kMiddle + share * foot / 2, kPageFoot},
                       {kMiddle - share * foot / 2, kPageFoot}});
    };
    strip(1);
    brush.fillDown(kGold.light, kGold.dark);
    // Nine tenths of the width leave a border of gold that grows with the carpet: 2 units on each
    // side at the top for a width of 40, and 10.8 at the foot.
    strip(0.9f);
    brush.fillDown(cloth.light, cloth.dark).lay(grain::stone(), 0.2f);
}

// A thing and its place in the scene. The plain function pointer takes painters that need nothing
// but the brush; those with more arguments are called in a lambda of their own instead.
struct Strewn {
    Point at;
    void (*thing)(Brush&);
};

/// He has something for everybody, and shows it with an open hand: 100 units wide and 130 high.
void merchant(Brush& brush) {
    constexpr Looks kMerchant{
        {Looks::Sex::Man, Looks::Age::Grown, Looks::Mood::Laugh, Looks::Build::Strong, &kTanned, Looks::Mark::Unhurt,
         Looks::Cast::Round, Looks::Pose::Watching, 2, 4},
        {Looks::Hair::Short, &kCoal, Looks::Headgear::FeatherCap, &kSapphire, Looks::Beard::Moustache},
        {&kWine, &kGold, Looks::Chest::Robe}};
    // The constant serves as the pattern; the gesture is set by name on a copy.
    Looks looks = kMerchant;
    looks.gesture = Looks::Gesture::Invites;
    figure::paint(brush, looks);
}

/// Too bright to have an edge.
void sun(Brush& brush, Point at, float size) {
    glow(brush, at, 3.4f * size, 0xfff0c8, 0.85f);
    brush.soft(1, [&] { brush.circle(at, size).fillOut(0xffffff, 0xfff2cc); });
}

void inTheDark(Brush& brush, void (*subject)(Brush&)) {
    // The veil reaches from -40 to 140, well beyond the subject's 100 units, so branches or tips
    // that stick out are darkened too.
    brush.lit([&] { subject(brush); }, [&] { brush.box({-40, -40, 180, 180}).fill(0x10163a, 0.6f); });
}

/// Treasures that lie about, and what glitters.
void strew(Brush& brush, std::initializer_list<Strewn> things) {
    // Called last by the scenes, so these things lie above the rest. The sparkles below don't
    // depend on the list: an empty one paints them alone.
    for (const Strewn& one : things) stand(brush, one.at, 19, [&] { one.thing(brush); });
    for (const Point at : {Point{46, 26}, Point{98, 22}, Point{112, 46}, Point{34, 50}, Point{84, 10}, Point{20, 80}})
        stand(brush, at, 9, [&] { emblem::sparkle(brush); });
}

/// A dark hall between pillars below high arches, with light in its middle.
void vault(Brush& brush, const Ink& ink) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 100 - kPageTop})
        .fillAlong({0, -60}, ink.dark, {0, 100}, ink.middle)
        .lay(grain::stone(), 0.16f);
    // The pillars stand 52 to 54 apart, except for the 100 between 22 and 122, the wide arch in
    // the middle.
    constexpr std::array kPillars{-84.0f, -30.0f, 22.0f, 122.0f, 176.0f, 230.0f, 284.0f};
    // Starts at 1, since an arch lies between a pillar and the one before it.
    for (size_t i = 1; i < kPillars.size(); ++i) {
        const float width = kPillars[i] - kPillars[i - 1];
        // The upper rounding ends at -58 and the lower one starts at 84 for any width, so the
        // sides are straight between the pillars' heads and feet. For the arch of 100 the box runs
        // from -108 to 134.
        const Rect arch{kPillars[i - 1], -58 - width / 2, width, 142 + width};
        brush.box(arch, width / 2).fillAlong({0, arch.y}, ink.dark, {0, 84}, mixed(ink.middle, ink.light, 0.25f));
        brush.box(arch, width / 2).line(mixed(ink.middle, ink.light, 0.3f), 5).line(ink.dark, 0.8f);
    }
    for (const float x : kPillars) {
        // After the arches, whose edges meet behind the pillars. The gradient runs across, so the
        // left side is lit.
        brush.box({x - 7, -60, 14, 144})
            .fillAlong({x - 7, 0}, mixed(ink.middle, ink.light, 0.45f), {x + 7, 0}, ink.dark);
        for (const float y : {-63.0f, 79.0f})
            brush.box({x - 9, y, 18, 5}, 1).shade({ink.light, ink.middle, ink.dark}, 0.6f);
    }
    // The light comes last and falls on pillars and arches alike.
    glow(brush, {kMiddle, 44}, 90, ink.light, 0.8f);
}

/// What ties a horse to the shaft of its wagon: a collar, a girth, and traces along its flank.
void harness(Brush& brush, Point foot, float size) {
    // Places are shares of the wagon's size, measured from its foot; a negative x lies to the
    // left, where the horse is. The harness therefore grows with the wagon.
    const auto at = [&](float x, float y) { return foot + Point{x, y} * size; };
    const auto strap = [&](std::initializer_list<Point> way, float wide, const Ink& ink) {
        // Three lines of falling width on the same way make a strap look round.
        brush.path(way)
            .line(ink.dark, wide * size)
            .line(ink.middle, 0.62f * wide * size)
            .line(ink.light, 0.16f * wide * size);
    };
    strap({at(-0.66f, -0.28f), at(-0.96f, -0.385f)}, 0.036f, kWood);
    strap({at(-0.8f, -0.57f), at(-0.79f, -0.44f), at(-0.82f, -0.26f)}, 0.022f, kLeather);
    strap({at(-0.84f, -0.58f), at(-0.89f, -0.5f), at(-0.94f, -0.4f), at(-1.0f, -0.36f)}, 0.05f, kLeather);
    brush.circle(at(-0.94f, -0.37f), 0.018f * size).shade(kGold, 0.004f * size);
}

/// Drawn by a horse, to the left.
void wagon(Brush& brush, Point foot, float size, const Ink& cloth) {
    constexpr int kTrader = 123'030;
    brush.ellipse(foot - Point{0.2f * size, 0.02f * size}, 0.84f * size, 0.06f * size).fill(0x3a1c0c, 0.35f);
    people::House trader = people::houseOf(kTrader);
    trader.cloth = nullptr;
    // The horse stands 0.81 of the size to the left. The places in harness fit this distance and
    // size, so they have to change together.
    stand(brush, foot - Point{0.81f * size, 0}, 0.82f * size,
          [&] { brush.mirrored(50, [&] { people::horse(brush, trader); }); });
    brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { engine::wagon(brush, cloth); });
    // Last, as the straps lie over both the horse and the wagon.
    harness(brush, foot, size);
}

/// Townspeople in a row who cheer, but for a gap in their middle.
void crowd(Brush& brush, float foot, float high, float gap) {
    std::vector<Figure> people;
    for (const float x : steps(kLeft, kRight, 7)) {
        // Goes through all six kinds before one repeats: 0, 5, 4, 3, 2, 1. Only people who were
        // added count, so the gap doesn't disturb the order.
        const int who = static_cast<int>(people.size() * 5 % 6);
        const float shift = 1.4f * std::sin(3 * x);
        // They are of all sizes, and some only look on.
        const float size = high * (0.9f + 0.14f * std::sin(2 * x));
        // Those right of the middle are turned around, so both halves face the gap. Kinds 1 and 4
        // only look on.
        if (std::abs(x - kMiddle) > gap)
            people.push_back({{x + shift, foot + shift}, size, who, who % 3 == 1 ? Stands : Cheers, x > kMiddle});
    }
    company(brush, {0x3a3a6a, 0.3f, 0xffe0b0}, people);
}

void confetti(Brush& brush) {
    // The fixed seed lets the scraps fall in the same places each time. One more draw from the
    // dice would move those that follow.
    Dice dice(41);
    constexpr uint32_t kPapers[] = {0xffeaa3, 0xff8f7e, 0x8cc4ff, 0xa5ec85, 0xd9a6ff};
    for (int i = 0; i < 170; ++i) {
        const Point at{dice.between(kLeft, kRight), dice.between(0, 90)};
        brush.turned(at, dice.between(0, 180), [&] { brush.box({at.x, at.y, 2, 1}).fill(dice.pick(kPapers)); });
    }
}

/// Treasure lies there so high that its top is at this height.
void heap(Brush& brush, float top, void (*treasure)(Brush&)) {
    // The square is 100 wide, so the treasure keeps the scene's units; only its place is set.
    brush.within({kMiddle - 50, top, 100, 100}, [&] { treasure(brush); });
}

}  // namespace

void snowyNight(Brush& brush) {
    sky(brush, 0x14244a, 0x8fb2d8, {26, 20}, 0xdff0ff);
    brush.circle({26, 20}, 7).fill(0xf6fbff);
    stars(brush, 70, 45);
    mountains(brush, 3, 74, 50, 0xd5e4f4, 0x6d8db5);
    ground(brush, 72, 1.5f, 0xd4e4f6, 0x7c9cc6);
    // The wood stands between two grounds, and the nearer snow from 78 on lies in front of it.
    outdoors::wood(
        brush, {kLeft, 72, kRight - kLeft, 5},
        {.seed = 5, .light = 0xc4d8ea, .dark = 0x1c3a5c, .haze = 0x8fb2d8, .high = 24, .count = 90, .areFirs = true});
    ground(brush, 78, 1.5f, 0xc8dcf2, 0x3c5a8c);
}

void contest(Brush& brush) {
    sky(brush, 0x4a62d0, 0xffd8c0, {kMiddle, 40}, 0xfff8e8);
    mountains(brush, 4, 74, 26, 0xe0b68c, 0xa77d74);
    ground(brush, 74, 3, 0xb6b65c, 0x5d7a34);
    monument(brush, {kMiddle, 83}, 78);
    // The nearer ground starts where the monument stands and is painted over its foot. The two
    // banner bearers come after it, on top.
    ground(brush, 83, 2, 0x8a9a48, 0x2c4420);
    company(brush, {0x3a2c5a, 0.06f, 0xfff0c0, 1},
            {{{24, 87.5f}, 36, 120'130, Banner}, {{120, 87.5f}, 36, 122'130, Banner, true}});
}

void invaders(Brush& brush) {
    sky(brush, 0x2a1030, 0xff8a3a, {40, 56}, 0xffd07a);
    brush.circle({40, 54}, 15).fillOut(0xfff4c4, 0xffc860);
    // Thin clouds, drawn across the sun and faded at their edges, before the mountains cover the
    // horizon.
    for (const Point cloud : {Point{20, 22}, Point{96, 16}, Point{150, 30}, Point{70, 36}, Point{220, 20}})
        brush.ellipse(cloud, 38, 3).fillOut(0x6a1f2c, 0x6a1f2c, 0.7f, 0);
    mountains(brush, 6, 74, 20, 0xa0443a, 0x5a2030);
    Dice dice(9);
    // The share is drawn anew for the second question: a quarter carry banners, and the other
    // three quarters split evenly between axes and spears, 0.375 each.
    for (const float x : steps(kLeft, kRight, 6.4f))
        shadowOf(brush, {x + dice.between(-2, 2), 84 + 3 * std::sin(x * 0.05f)}, dice.between(13, 17),
                 dice.share() < 0.25f  ? Tool::Banner
                 : dice.share() < 0.5f ? Tool::Axe
                                       : Tool::Spear,
                 0xff9a4a, kWine);
    // This dark ground covers the feet of the shadows, which stand between 81 and 87 or so.
    ground(brush, 82, 3, 0x3a1418, 0x12060a);
    std::vector<Figure> rebels;
    // The rebels' numbers go up in steps of a million and start again after five, so neighbours
    // differ. Two in five strike.
    for (const float x : steps(-4, 170, 15))
        rebels.push_back({{x + dice.between(-3, 3), 93 + dice.between(0, 4)},
                          dice.between(26, 30),
                          kRebel + 1'000'000 * static_cast<int>(rebels.size() % 5),
                          dice.share() < 0.4f ? Strikes : Stands});
    company(brush, {0x2a0818, 0.5f, 0xff9a4a, -1}, rebels);
    // A lower ground in front of the rebels gives the three large ones that follow a place of
    // their own.
    ground(brush, 98, 1, 0x7a3428, 0x341418);
    glow(brush, {kMiddle, 50}, 46, 0xffb25a, 0.35f);
    // The nearest ones are the largest and come last; the list keeps the figure of 46, with its
    // foot lowest, for the end.
    company(brush, {0x3a0c1c, 0.25f, 0xffc070, -1},
            {{{12, 97}, 38, kRebel, Torch},
             {{124, 97}, 38, kRebel + 2'000'000, Stands, true},
             {{36, 100}, 46, kRebel + 1'000'000, Strikes}});
    drift(brush, 60, 0xffb25a, 0.6f);
}

void horde(Brush& brush) {
    // Has to come first, since it paints the whole scene, sky included; the tall one then stands
    // in front of the horde.
    invaders(brush);
    company(brush, {0x3a0c1c, 0.25f, 0xffc070, -1}, {{{122, 99}, 66, 210'124'000, Stands, true}});
}

void hoard(Brush& brush) {
    vault(brush, {0xffb648, 0x57402c, 0x1d1420});
    // This scene has no floor: the coins, from 64 down, take its place, and the chest stands in
    // them at 84.
    heap(brush, 64, carving::hillOfCoins);
    glow(brush, {kMiddle, 42}, 44, 0xfff2c0, 0.9f);
    stand(brush, {kMiddle, 84}, 72, [&] { carving::treasureChest(brush); });
    strew(brush, {{{18, 90}, carving::diamond}, {{116, 94}, carving::diamond}, {{4, 97}, carving::trophy}});
}

void jeweller(Brush& brush) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 100 - kPageTop})
        .fillDown(0x1c1a3c, 0x4a2c4a)
        .lay(grain::uprightWood(), 0.12f);
    for (const float y : {30.0f, 56.0f}) {
        // Only the first entry names its type; the others take theirs from it, so the list
        // wouldn't compile if that name were dropped.
        for (const Strewn& one : {Strewn{{4, y}, carving::crown},
                                  {{21, y}, carving::silverChest},
                                  {{38, y}, carving::purseOfCoins},
                                  {{106, y}, carving::purseOfDiamonds},
                                  {{123, y}, carving::trophy},
                                  {{140, y}, carving::goldChest}})
            stand(brush, {y < 40 ? one.at.x : 144 - one.at.x, y}, 15, [&] { one.thing(brush); });
        // The board starts at the height on which the things stand, and is painted over their
        // feet.
        brush.box({kLeft, y, kRight - kLeft, 3}).shade(kWood, 0.8f);
    }
    glow(brush, {kMiddle, 46}, 66, 0x8ff4ee, 0.85f);
    // Light falls on it from the roof.
    brush.polygon({{kMiddle - 10, -8}, {kMiddle + 10, -8}, {kMiddle + 38, 86}, {kMiddle - 38, 86}})
        .fillAlong({0, 4}, 0xfff2c0, {0, 60}, 0xfff2c0, 0, 0.26f);
    // Covers what the light and the wall have painted below 82.
    floor(brush, 82, 0xc88a50, 0x2c1420, Laid::Boards);
    carving::dais(brush, {kMiddle, 96}, {{46, 7}, {32, 13}});
    stand(brush, {kMiddle, 86}, 66, [&] { carving::diamond(brush); });
    stand(brush, {22, 98}, 32, [&] { carving::purseOfDiamonds(brush); });
    stand(brush, {122, 98}, 32, [&] { carving::purseOfCoins(brush); });
    // Just the sparkles, above everything else.
    strew(brush, {});
}

void present(Brush& brush) {
    vault(brush, {0xffc890, 0xb0563e, 0x4a1c24});
    floor(brush, 82, 0xe09a64, 0x5a2420, Laid::Boards);
    // The gap of 38 to both sides keeps the middle free for the gift, which is 84 units high.
    crowd(brush, 90, 34, 38);
    glow(brush, {kMiddle, 50}, 56, 0xfff2c0, 0.9f);
    stand(brush, {kMiddle, 97}, 84, [&] { carving::gift(brush); });
    company(brush, {0x4a1c2a, 0.08f, 0xfff0c0, 1}, {{{20, 97}, 46, 1, Cheers}, {{36, 100}, 40, 5}});
    company(brush, {0x4a1c2a, 0.08f, 0xfff0c0, -1}, {{{122, 97}, 46, 0, Stands, true}});
    confetti(brush);
    // After the confetti, so this gift lies in front of the scraps as well as of the people.
    stand(brush, {110, 101}, 34, [&] { carving::gift(brush); });
    strew(brush, {});
}

namespace {

/// It grows out of the ground; light falls through it from the left.
void crystal(Brush& brush, Point foot, float high, const Ink& ink) {
    // Half of the crystal's width: 6.5 for a height of 50.
    const float wide = 0.13f * high;
    const float top = foot.y - high;
    // A face runs from left to right in half widths. The tip is the same for each face, 0.2 to the
    // right of the middle, and peak tells how far below it the left shoulder lies, again in half
    // widths.
    const auto face = [&](float left, float right, float peak, uint32_t light, uint32_t dark) {
        brush
            .polygon({{foot.x + left * wide, foot.y},
                      {foot.x + left * wide, top + peak * wide},
                      {foot.x + 0.2f * wide, top},
                      {foot.x + right * wide, top + 2 * wide},
                      {foot.x + right * wide, foot.y}})
            .fillDown(light, dark);
    };
    const uint32_t deep = mixed(ink.dark, 0x0c2848, 0.5f);
    // The whole body goes first. The dark face on the right and the bright one in front cover
    // parts of it, and the rest on the left stays in the light ink.
    face(-1, 1, 1.6f, ink.light, deep);
    face(0.35f, 1, 2.2f, ink.middle, deep);
    face(-0.45f, 0.35f, 2.2f, mixed(ink.light, 0xffffff, 0.6f), mixed(ink.middle, deep, 0.4f));
}

}  // namespace

void emptyGemCave(Brush& brush) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 100 - kPageTop}).fillDown(0x0c1a34, 0x1c4a66);
    glow(brush, {kMiddle, 30}, 110, 0x4ad8e0, 0.8f);
    // Rocks hang from its roof.
    for (const auto& [foot, rise] : {std::pair{-36.0f, 52.0f}, {-64.0f, 50.0f}}) {
        // Fills the rock from the page's top to just below the line from which the points hang,
        // with half a unit of overlap against a seam.
        brush.box({kLeft, kPageTop, kRight - kLeft, foot + 0.5f - kPageTop}).fill(0x0a1730);
        brush.turned({kMiddle, foot}, 180, [&, foot = foot, rise = rise] {
            // The range is painted as if it rose above foot; the half turn lets it hang below
            // instead, from -36 down to 16 for the first. Left and right change places too, so it
            // is much wider than the page.
            outdoors::range(brush, {kLeft - 150, foot - rise, 2 * (kRight - kLeft), rise}, {7, 0x3a7a90, 0x0a1730});
        });
    }
    ground(brush, 82, 1, 0x3a8a98, 0x0e2c44);
    Dice dice(31);
    for (const float x : steps(kLeft, kRight, 9)) {
        // Crystals grow towards the sides: 16 to 42 in the middle, and 32 to 58 at a distance of
        // 100, which leaves room for the heap.
        const float high = 16 + 0.16f * std::abs(x - kMiddle) + dice.between(0, 26);
        const Ink& ink = dice.share() < 0.3f ? kAmethyst : kTurquoise;
        // Turned about its foot at 96, so it leans without leaving its place.
        brush.turned({x, 96}, dice.between(-16, 16), [&] { crystal(brush, {x, 96}, high, ink); });
    }
    // After the crystals, whose feet in the middle it hides.
    heap(brush, 68, carving::hillOfDiamonds);
    glow(brush, {kMiddle, 46}, 44, 0xd8fffb, 0.9f);
}

void gemCave(Brush& brush) {
    // The cave without its chest is a function of its own because the treasury's picture uses it
    // too.
    emptyGemCave(brush);
    stand(brush, {kMiddle, 90}, 78, [&] { carving::diamondChest(brush); });
    // Place, size and number of diamonds for each pile.
    for (const auto& [x, y, size, count] : {std::tuple{14.0f, 94.0f, 40.0f, 7},
                                            {128.0f, 92.0f, 42.0f, 9},
                                            {-26.0f, 99.0f, 36.0f, 3},
                                            {170.0f, 98.0f, 36.0f, 4}})
        stand(brush, {x, y}, size, [&, count = count] { carving::diamonds(brush, count); });
    strew(brush, {});
}

void threeChests(Brush& brush) {
    vault(brush, {0x9a7ae0, 0x4a3a66, 0x140f24});
    floor(brush, 80, 0xa87a9a, 0x20142c);
    // The golden chest is listed last as it stands nearest, with its foot at 99, and overlaps the
    // others.
    const Strewn chests[] = {
        {{22, 93}, carving::ironChest}, {{122, 93}, carving::silverChest}, {{kMiddle, 99}, carving::goldChest}};
    for (const Strewn& chest : chests) {
        const Point at = chest.at;
        // An exact comparison works here, since the place was given by the same constant.
        const float size = at.x == kMiddle ? 66.0f : 46.0f;
        // The light is centred at four tenths of the chest's height and is painted before it, so
        // it shines from behind.
        glow(brush, at - Point{0, size * 0.4f}, size * 0.8f, 0xffeaa3, 0.8f);
        stand(brush, at, size, [&] { chest.thing(brush); });
    }
    strew(brush, {});
}

void openingChest(Brush& brush) {
    vault(brush, {0xb48cff, 0x5a3a8a, 0x1c1038});
    floor(brush, 78, 0xb07ad0, 0x24123c);
    glow(brush, {kMiddle, 40}, 74, 0xffe9a0, 0.95f);
    // Twenty-two faint rays reach out to 170, far past the chest, and stay behind it.
    brush.star({kMiddle, 40}, 22, 170, 20).fill(0xfff6d0, 0.34f);
    stand(brush, {kMiddle, 96}, 88, [&] { carving::treasureChest(brush); });
    // The shower's square ends at 96, the height on which the chest stands, so what flies up seems
    // to come out of it.
    brush.within({kMiddle - 45, 6, 90, 90}, [&] { carving::shower(brush); });
    strew(brush, {});
}

void winners(Brush& brush) {
    sky(brush, 0x4a3fa8, 0xffa890, {30, 30}, 0xffe0d0);
    ground(brush, 82, 1, 0xa8754a, 0x3a2030);
    // With a gap of 0 the row is closed, except for somebody who would stand exactly in the
    // middle.
    crowd(brush, 86, 15, 0);
    company(brush, {0x4a2c5a, 0.1f, 0xffe0b0, 1}, {{{12, 96}, 33, 0, Cheers}, {{132, 96}, 33, 5, Cheers, true}});
    company(brush, {0x4a2c5a, 0.1f, 0xffe0b0, 1},
            {{{34, 90}, 44, kGuard, Banner}, {{114, 90}, 44, kGuard + 2'000'000, Banner, true}});
    // After the banner bearers, who stand behind it, and before the chests and the trophy, which
    // stand on it.
    carving::dais(brush, {kMiddle, 100}, {{44, 13}, {19, 28}});
    stand(brush, {41, 91}, 26, [&] { carving::silverChest(brush); });
    stand(brush, {103, 91}, 26, [&] { carving::ironChest(brush); });
    glow(brush, {kMiddle, 50}, 34, 0xfff2c0, 0.8f);
    stand(brush, {kMiddle, 75}, 52, [&] { carving::trophy(brush); });
    confetti(brush);
}

void emptyPalace(Brush& brush) {
    vault(brush, {0xffd26a, 0x7a5030, 0x2a1420});
    floor(brush, 82, 0xb8824c, 0x341820);
    // Starts at the same height as the floor; the two have to be changed together.
    carpet(brush, 82, 40, kWine);
    glow(brush, {kMiddle, 40}, 60, 0xfff2c0, 0.8f);
}

void royalTreasury(Brush& brush) {
    vault(brush, {0xd08a5a, 0x5c2c34, 0x1c0c18});
    floor(brush, 82, 0xa8683c, 0x2c141c);
    carpet(brush, 82, 40, kWine);
    glow(brush, {kMiddle, 44}, 60, 0xffe0a0, 0.7f);
    // The hills lie 62 units to both sides, which leaves the carpet free at their height.
    for (const float side : {-1.0f, 1.0f})
        brush.within({kMiddle + side * 62 - 20, 92, 40, 40}, [&] { carving::hillOfCoins(brush); });
    for (const Strewn& one : {Strewn{{26, 106}, carving::treasureChest}, {{118, 106}, carving::openGoldChest}})
        stand(brush, one.at, 34, [&] { one.thing(brush); });
}

void palace(Brush& brush) {
    // Lays the empty hall first, then the crown, and the guards last, since their feet are at 98
    // and 128 to the sides of it.
    emptyPalace(brush);
    stand(brush, {kMiddle, 100}, 86, [&] { carving::enthronedCrown(brush); });
    company(brush, {0x4a1c2a, 0.12f, 0xffe2a0, 1}, {{{16, 98}, 62, kGuard}});
    company(brush, {0x4a1c2a, 0.12f, 0xffe2a0, -1}, {{{128, 98}, 62, kGuard + 2'000'000, Stands, true}});
    strew(brush, {});
}

void bazaar(Brush& brush) {
    sky(brush, 0x2a2a6a, 0xff9a5a, {20, 52}, 0xffd08a);
    stars(brush, 40, 30);
    mountains(brush, 33, 72, 22, 0x8a5070, 0x4a2c50);
    floor(brush, 70, 0xe0a068, 0x3a2034);
    glow(brush, {kMiddle, 60}, 70, 0xffc06a, 0.8f);
    stand(brush, {kMiddle, 78}, 66, [&] { building::marquee(brush, {50, 96}, 90, kRuby, kGold); });
    // A street of stalls leads there; the nearest ones come last.
    const Ink* cloths[] = {&kEmerald, &kAmber, &kSapphire};
    const Ink* goods[] = {&kRuby, &kAmber, &kLeaf};
    // From far to near: sizes 36, 53 and 70, at heights of 80, 88 and 96, and 28, 47 and 66 units
    // from the middle.
    for (int i = 0; i < 3; ++i) {
        const float near = static_cast<float>(i);
        const float size = 36 + 17 * near;
        for (const float side : {-1.0f, 1.0f}) {
            const Point foot{kMiddle + side * (28 + 19 * near), 80 + 8 * near};
            glow(brush, foot - Point{0, 0.4f * size}, 0.6f * size, 0xffc060, 0.5f);
            // A stall fills a third of its picture.
            brush.within({foot.x - 1.5f * size, foot.y - 2.76f * size, 3 * size, 3 * size}, [&] {
                const auto stall = [&] {
                    // One side goes through the cloths forwards and the other backwards, so
                    // opposite stalls differ, but for the middle pair, where both sides come to
                    // index 1.
                    building::stall(brush, {50, 92}, *cloths[side < 0 ? i : 2 - i], *goods[side < 0 ? 2 - i : i]);
                };
                // Their shadows fall out of the street.
                side < 0 ? brush.mirrored(50, stall) : stall();
            });
        }
    }
    company(brush, {0x2a1c4a, 0.2f, 0xffc070, 1},
            {{{62, 84}, 22, 4}, {{84, 85}, 24, 0, Stands, true}, {{50, 99}, 52, 1}, {{96, 99}, 56, 2, Stands, true}});
}

namespace {

/// What stands at the water's edge, as the waves show it once more.
void reflected(Brush& brush, Point edge, const std::function<void()>& paint) {
    // The half turn and the mirror together flip the picture upside down: for an edge at 84, what
    // is at 60 shows at 108, under the same x. The clip keeps it below the edge. As paint runs
    // here and again for the thing itself, it must paint the same both times.
    brush.faint(0.34f, [&] {
        brush.box({kLeft, edge.y, kRight - kLeft, kPageFoot - edge.y}).inside([&] {
            brush.turned(edge, 180, [&] { brush.mirrored(edge.x, paint); });
        });
    });
}

}  // namespace

void harbour(Brush& brush) {
    sky(brush, 0x3f8ae0, 0xe4f4ff, {30, 44}, 0xffffff);
    sun(brush, {30, 44}, 8);
    mountains(brush, 37, 64, 12, 0xb8a0b0, 0x8a90a8);
    // The water gets the same colours and light as the sky above; who changes one has to change
    // the other.
    outdoors::water(brush, {kLeft, 62, kRight - kLeft, 60}, {0x3f8ae0, 0xe4f4ff, {30, 44}, 0xffffff}, 0x1c5a80);
    for (const auto& [foot, size] : {std::pair{Point{130, 72}, 24.0f}, {Point{66, 93}, 70.0f}}) {
        const auto ship = [&, foot = foot, size = size] { stand(brush, foot, size, [&] { carving::ship(brush); }); };
        // The mirror's edge is not the ship's foot but 0.09 of its size above: 86.7 for the large
        // one, which stands at 93. The reflection goes first, so the ship covers its upper part.
        reflected(brush, foot - Point{0, 0.09f * size}, ship);
        ship();
    }
    // The quay.
    constexpr float kQuay = 108;
    // Covers the water from 108 down, which itself goes on to 122.
    floor(brush, kQuay, 0xd8a468, 0x3a2638, Laid::Boards);
    brush.box({kLeft, kQuay, kRight - kLeft, 3}).shade(kWood, 0.6f);
    for (const float x : {2.0f, 144.0f}) {
        brush.box({x - 4, kQuay - 9, 8, 16}, 2).shade(kWood, 0.8f);
        brush.box({x - 5, kQuay - 10, 10, 3}, 1).shade(kIron, 0.6f);
    }
}

namespace {

void hall(Brush& brush) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 100 - kPageTop}).fillDown(0x2a2440, 0x6a4a4a).lay(grain::stone(), 0.2f);
    // Windows stand 48 apart, and the pillars further down are shifted by 24 against them, so one
    // stands midway between two windows. With half widths of 13 and 6, a strip of 5 is left on
    // both sides of a pillar.
    for (const float x : steps(kMiddle - 144, kRight, 48)) {
        brush
            .curve({{x - 13, 74},
                    {x - 13, 74},
                    {x - 13, -60},
                    {x, -84},
                    {x, -84},
                    {x + 13, -60},
                    {x + 13, 74},
                    {x + 13, 74}})
            .fillAlong({0, -70}, 0x8a4a78, {0, 74}, 0xffd890)
            .line(0x1c1420, 3);
        // One upright bar and four crossbars divide the window, in the dark colour of its frame.
        brush.path({{x, -84}, {x, 74}}).line(0x1c1420, 1.4f);
        for (const float y : {-56.0f, -24.0f, 8.0f, 40.0f}) brush.path({{x - 13, y}, {x + 13, y}}).line(0x1c1420, 1.4f);
    }
    floor(brush, 78, 0xc89468, 0x2c1c2c);
    carpet(brush, 78, 26, kRuby);
    for (const float x : steps(kMiddle - 120, kRight, 48)) {
        // After the floor, since the pillars' feet reach below its far edge at 78.
        brush.box({x - 6, kPageTop, 12, 80 - kPageTop}).shade(kStone, 0.8f);
        brush.box({x - 8, 77, 16, 6}, 1).shade(kStone, 0.8f);
    }
    const Ink* cloths[] = {&kSapphire, &kRuby, &kEmerald, &kAmethyst, &kAmber, &kSapphire, &kRuby, &kEmerald, &kAmber};
    // The banners hang at the pillars, so this start and the step of 48 have to match the loop
    // above.
    float x = kMiddle - 120;
    for (const Ink* cloth : cloths) {
        banner(brush, x, 4, 40, *cloth);
        x += 48;
    }
}

/// He stands in the light of the windows; so much lower than the floor end his hips.
void heroInHall(Brush& brush, int hero, float x, float size, float lower = 0) {
    glow(brush, {x, 60}, size * 0.6f, 0xffe9b0, 0.5f);
    // A copy, so the hero looks as usual elsewhere.
    Looks looks = people::looksOfHero(hero);
    looks.cape = nullptr;
    // Nobody needs a shield here.
    if (looks.tool == Looks::Tool::Shield) looks.tool = Looks::Tool::Spear;
    brush.lit(
        [&] {
            // The point 112 units down in the hero's picture lands at 101 + lower, for any size.
            // With a size of 104 and lower at 3 that is 104.
            brush.within({x - size / 2, 101 + lower - size * 1.12f, size, size}, [&] { figure::paint(brush, looks); });
        },
        [&] {
            brush.gleam({-0.8f, -0.4f}, 0xffe0a0, 0.7f);
        });
}

}  // namespace

void hallOfHeroes(Brush& brush) {
    hall(brush);
    struct Place {
        float x;
        int hero;
    };
    // The hero in the middle is listed last and is larger, so he stands in front of the other
    // four.
    for (const Place& one :
         {Place{-6, 11014}, Place{146, 11005}, Place{32, 11021}, Place{112, 11022}, Place{kMiddle, 11015}}) {
        heroInHall(brush, one.hero, one.x, one.x == kMiddle ? 68.0f : 60.0f, -10);
    }
    beams(brush, {-10, -10}, 0xffe9b0, 0.09f);
}

void greatestHero(Brush& brush) {
    hall(brush);
    // Four units left of the middle and larger than in the hall of five; the parapet below is
    // painted afterwards and hides what lies under it.
    heroInHall(brush, 11015, kMiddle - 4, 104, 3);
    beams(brush, {-10, -10}, 0xffe9b0, 0.09f);
    // She stands behind a parapet.
    constexpr float kParapet = 106;
    brush.box({kLeft, kParapet, kRight - kLeft, kPageFoot - kParapet})
        .fillAlong({0, kParapet}, 0x8a3a3a, {0, kPageFoot}, 0x3a1420)
        .lay(grain::stone(), 0.25f);
    brush.box({kLeft, kParapet - 1, kRight - kLeft, 4}).shade(kGold, 0.6f);
}

void fallingStars(Brush& brush) {
    sky(brush, 0x0d1038, 0x8a4ab8, {84, 66}, 0xffc8f0);
    // A long, faint ellipse, turned, makes a band of light across the sky, under the stars.
    brush.turned({60, 40}, -24, [&] { brush.ellipse({60, 40}, 190, 14).fillOut(0xe0d0ff, 0x9a7ae0, 0.45f, 0); });
    stars(brush, 220, 80);
    mountains(brush, 12, 86, 22, 0x4a3a86, 0x2a2058);
    struct Falling {
        Point at;
        float size;
    };
    for (const auto& [at, size] :
         {Falling{{16, 62}, 17}, {{30, 36}, 22}, {{117, 44}, 20}, {{132, 78}, 13}, {{6, 24}, 11}, {{104, 14}, 12}}) {
        // The tail goes up to the right: a star of 20 at 117, 44 trails to 149, 2.
        const Point tail = at + Point{size * 1.6f, -size * 2.1f};
        // A triangle, as wide as 0.6 of the star at its base and pointed at the far end, where it
        // also fades out.
        brush.polygon({at + Point{-size * 0.3f, -size * 0.16f}, tail, at + Point{size * 0.3f, size * 0.16f}})
            .fillAlong(at, 0xffeaa3, tail, 0xffb0f0, 0.75f, 0);
        glow(brush, at, size * 1.3f, 0xffd76a, 0.8f);
        // Things stand on the point they are given, so half a size is added to bring the star's
        // middle to the head of its tail.
        stand(brush, at + Point{0, size / 2}, size, [&] { carving::star(brush); });
    }
    ground(brush, 90, 3, 0x3a2c66, 0x100c26);
    glow(brush, {kMiddle, 56}, 40, 0xfff0c8, 0.6f);
    constexpr float kHigh = 72;
    constexpr float kCrest = 89;
    brush.lit(
        [&] {
            // The hero goes before the last ground, which has to be painted over him.
            brush.within({kMiddle - 4 - kHigh / 2, -3, kHigh, kHigh},
                         [&] { people::hero(brush, 11001, people::Spirit::Triumphant); });
        },
        [&] {
            brush.gleam({-0.8f, -0.6f}, 0xffe9a8, 0.8f);
        });
    // He stands behind a hill's crest.
    ground(brush, kCrest, 3, 0x8a68b8, 0x241a50);
}

void towerTop(Brush& brush) {
    sky(brush, 0x3a70e0, 0xffe0d0, {kMiddle, 50}, 0xfffaf0);
    mountains(brush, 12, 90, 30, 0xc8b4d0, 0x8a84b0);
    // Flat clouds in front of the mountains lie lower than the tower's top and make it seem high.
    for (const auto& [x, y, size] : {std::tuple{-14.0f, 74.0f, 50.0f},
                                     {40.0f, 82.0f, 40.0f},
                                     {112.0f, 80.0f, 44.0f},
                                     {170.0f, 72.0f, 56.0f},
                                     {250.0f, 80.0f, 60.0f}})
        brush.ellipse({x, y}, size * 0.7f, size * 0.24f).fillOut(0xffffff, 0xffe6d0, 0.95f, 0);
    diorama::Diorama art;
    art.lookDown(16);
    constexpr float kWidth = 115;
    constexpr float kDeep = 35;
    // The platform comes first; the teeth stand on it at a height of 10, its thickness.
    art.block({}, {kWidth, kDeep, 10}, architecture::kGranite);
    for (const float x : steps(-kWidth / 2 + 4, kWidth / 2 - 4, 7.5f))
        art.block({x, 1.5f - kDeep / 2, 10}, {4.5f, 3, 4.5f}, architecture::kGranite);
    architecture::stand(brush, art, 2, {kMiddle, 108});
    // One banner, painted as it is and once more mirrored, gives a pair at the same distance from
    // the middle.
    const auto flag = [&] { banner(brush, 12, 36, 44, kRuby); };
    flag();
    brush.mirrored(kMiddle, flag);
}
void towerPrize(Brush& brush) {
    towerTop(brush);
    glow(brush, {kMiddle, 50}, 44, 0xfff2c0, 0.8f);
    // Smaller than in the hall, since it stands on the far part of the platform at 78.
    stand(brush, {kMiddle, 78}, 52, [&] { carving::trophy(brush); });
}

void trophyHall(Brush& brush) {
    vault(brush, {0x8cc4ff, 0x3a4a86, 0x121838});
    floor(brush, 82, 0x8a9ad0, 0x1a1a44);
    const auto flag = [&] { stand(brush, {24, 88}, 80, [&] { carving::flag(brush, kSapphire); }); };
    flag();
    // The same flag on the other side; mirroring at kMiddle moves it there and turns it around.
    brush.mirrored(kMiddle, flag);
    glow(brush, {kMiddle, 40}, 56, 0xfff2c0, 0.8f);
    stand(brush, {kMiddle, 97}, 95, [&] { carving::podium(brush); });
    strew(brush, {});
}

namespace {

/// A long glass on its three legs, which looks up to the right.
void telescope(Brush& brush, Point foot) {
    using sculpture::Chisel;
    using sculpture::Place;
    sculpture::Sculpture things;
    const Chisel legs(things.add(Place(), matter::leather(matter::kWood)));
    // The three legs start from one point at a height of 42, get thinner downwards, and end on the
    // ground, one behind and two in front.
    for (const auto& [x, z] : {std::pair{-18.0f, 8.0f}, {16.0f, 12.0f}, {2.0f, -14.0f}})
        legs.limb({0, 42, 0}, {x, 0, z}, 1.8f, 1.3f);
    // The tube's place stands 5 above the legs' joint and leans; brass and leather are both added
    // with it, so they stay in line when the angles change.
    const Place tube = Place({0, 47, 0}).at({}, {.aside = 20, .lean = 58});
    const Chisel brass(things.add(tube, matter::metal(matter::kGold)));
    brass.ball({0, 0, 0}, 5)
        .cone({0, -22, 0}, {3.6f, 9, 3.6f}, 1.1f, 0.6f)
        .cone({0, 42, 0}, {7.4f, 3, 7.4f}, 1.05f, 0.8f);
    Chisel(things.add(tube, matter::leather(0x6a2c1c))).cone({0, 14, 0}, {4.4f, 28, 4.4f}, 1.4f, 0.6f);
    // The shadow has to be painted before the sculpture, which covers its middle.
    brush.ellipse(foot, 24, 3).fillOut(0, 0, 0.5f, 0);
    things.paint(brush, foot, 1);
}

}  // namespace

void study(Brush& brush) {
    brush.box({kLeft, 0, kRight - kLeft, 100}).fillDown(0x2a2440, 0x5a3c3c);
    // The sky that they look at.
    const Rect window{12, -12, 120, 92};
    // Chooses the window for the clip that follows; nothing may be chosen between the two lines.
    brush.box(window, 58);
    brush.inside([&] {
        brush.box(window).fillDown(0x14205a, 0x8a6ad0);
        stars(brush, 160, 80);
        brush.circle({40, 24}, 9).fillOut(0xffffff, 0xe6e2c8);
        mountains(brush, 5, 82, 16, 0x5a4a9a, 0x33285c);
    });
    // Chosen once more, as the sky has put other shapes on the brush. The frame goes over the
    // sky's edge.
    brush.box(window, 58).line(kWood.dark, 6).line(kGold.middle, 2);
    for (const float x : {42.0f, 102.0f}) brush.path({{x, -2}, {x, 80}}).line(kWood.dark, 2.4f);
    glow(brush, {kMiddle, 80}, 70, 0xffc27a, 0.5f);
    telescope(brush, {24, 99});
    // The table runs past the right of the scene, so wider pictures show more of it. Its top is at
    // 80, and the tools stand at 81, a little inside it.
    brush.box({56, 80, 200, 7}, 1.5f).shade(kWood, 1.2f);
    brush.box({64, 87, 8, 20}).shade(kWood, 1);
    brush.box({132, 87, 8, 20}).shade(kWood, 1);
    const Strewn tools[] = {
        {{70, 81}, carving::book}, {{92, 81}, emblem::potion}, {{114, 81}, emblem::gear}, {{134, 81}, carving::scroll}};
    for (const Strewn& one : tools) stand(brush, one.at, 24, [&] { one.thing(brush); });
}

void trainingYard(Brush& brush) {
    sky(brush, 0x4f98f0, 0xfff2e0, {20, 40}, 0xfffdf4);
    mountains(brush, 23, 60, 14, 0xb9c4d8, 0x8a9ab8);
    ground(brush, 56, 2, 0x9ac46a, 0x5e8a44);
    stand(brush, {126, 70}, 46, [&] { building::barracks(brush); });
    // The square is moved by 50 but not enlarged, so 100 in it is 50 in the scene. With the next
    // line, the fence runs from kLeft to 50 and from 104 to 150 and leaves a gap between.
    brush.within({-50, 0, 100, 100}, [&] { prop::stakes(brush, {kLeft + 50, 68}, {100, 68}, 12); });
    brush.within({50, 0, 100, 100}, [&] { prop::stakes(brush, {54, 68}, {100, 68}, 12); });
    // Sand from 68 on covers the feet of the stakes and of the barracks.
    ground(brush, 68, 1, 0xe0bc84, 0x8a6238);
    stand(brush, {2, 104}, 190, [&] { prop::target(brush, {50, 90}); });
    stand(brush, {136, 92}, 150, [&] { prop::spears(brush, {50, 96}); });
    // Dust lies under the fighters, so it comes before them.
    for (const Point dust : {Point{50, 97}, Point{92, 97}, Point{72, 99}})
        brush.ellipse(dust, 16, 4).fillOut(0xfff0d0, 0xe8cfa0, 0.8f, 0);
    company(brush, {0x4a3a5a, 0.02f, 0xfff6d8},
            {{{28, 88}, 40, kArcher, Strikes, true},
             {{48, 98}, 60, kAxeman, Strikes},
             {{96, 98}, 60, kGuard, Stands, true}});
    // The flash stands where the two large fighters meet, close to the middle between 48 and 96.
    brush.star({kMiddle + 2, 58}, 8, 9, 3).fill(0xffffff);
}

void giftRoad(Brush& brush) {
    sky(brush, 0x6a6ae0, 0xffd0a8, {110, 40}, 0xfff4d0);
    sun(brush, {108, 42}, 10);
    mountains(brush, 8, 66, 18, 0xb09ac8, 0x8a7ab0);
    ground(brush, 60, 4, 0x9acb6e, 0x5a8f4a);
    stand(brush, {86, 66}, 40, [&] { building::castle(brush, kSapphire); });
    ground(brush, 72, 3, 0x8cc060, 0x3a6a35);
    brush.curve({{82, 62}, {90, 62}, {108, 72}, {96, 82}, {110, 106}, {10, 106}, {56, 84}, {84, 74}})
        .fillDown(0xffe9b8, 0xc99a5c);
    // Gifts along the road from the castle, far to near: the lower they stand, the larger they
    // are, from 11 at 70 to 46 at 103.
    for (const auto& [at, size] : {std::pair{Point{74, 70}, 11.0f},
                                   {{110, 77}, 17.0f},
                                   {{54, 84}, 25.0f},
                                   {{118, 97}, 36.0f},
                                   {{26, 103}, 46.0f}}) {
        // The glow is centred on the gift, half its size above its foot.
        glow(brush, at - Point{0, size / 2}, size * 0.8f, 0xfff2c0, 0.7f);
        stand(brush, at, size, [&] { carving::gift(brush); });
    }
    company(brush, {0x4a3a7a, 0.04f, 0xfff0c0, 1}, {{{72, 94}, 36, 1, Cheers}});
    // The trees stand outside the road on both sides, and come last, as they frame the scene.
    for (const float x : {-34.0f, -12.0f, 158.0f, 190.0f, 230.0f})
        stand(brush, {x, 92}, 40, [&] { plant::tree(brush); });
}

void tentOfTreasures(Brush& brush) {
    brush.box({kLeft, 0, kRight - kLeft, 100}).fillDown(0x3a1438, 0x1a0a24);
    glow(brush, {kMiddle, 46}, 80, 0xffb25a, 0.7f);
    // Cloths fall from the tent's pole.
    int stripe = 0;
    // Strips of cloth, 15 wide, share one tip at the pole. Their lower edge sags by 4 in the
    // middle, which gives the hem its scallops.
    for (const float x : steps(-78, 222, 15)) {
        const Ink& cloth = stripe++ % 2 == 0 ? kAmethyst : kGold;
        brush.polygon({{kMiddle, -30}, {x, 34}, {x + 7.5f, 38}, {x + 15, 34}}).shade(cloth, 0.7f);
    }
    for (const float side : {-1.0f, 1.0f}) {
        const float x = kMiddle + side * 66;
        // Terms with side bend the curtain's foot outwards, so the pair is symmetrical without a
        // mirror.
        brush.curve({{x - 12, 24}, {x + 12, 24}, {x + 9, 60}, {x + side * 12, 104}, {x - side * 6, 104}, {x - 10, 60}})
            .shade(kAmethyst, 1.2f);
        brush.box({x - 10, 57, 20, 4}, 2).shade(kGold, 0.8f);
    }
    // At 0.46 of his size the merchant's 130 units end at about 74, so the counter's board,
    // painted next from 71 on, hides his lower edge.
    brush.within({kMiddle - 23, 14, 46, 46}, [&] { merchant(brush); });
    brush.box({kMiddle - 54, 74, 108, 34}).shade(kRuby, 1.2f);
    brush.box({kMiddle - 57, 71, 114, 6}, 2).shade(kGold, 1);
    const Strewn goods[] = {
        {{34, 77}, carving::ironChest}, {{110, 77}, carving::silverChest}, {{kMiddle, 100}, carving::goldChest}};
    for (const Strewn& one : goods) {
        // The chest in the middle is the largest. It stands at 100 in front of the counter, the
        // other two at 77 on its board.
        const float size = one.at.x == kMiddle ? 44.0f : 34.0f;
        glow(brush, one.at - Point{0, size / 2}, size * 0.8f, 0xffeaa3, 0.6f);
        stand(brush, one.at, size, [&] { one.thing(brush); });
    }
    strew(brush, {});
}

void homecoming(Brush& brush) {
    sky(brush, 0x4a80f0, 0xfff0d8, {kMiddle, 40}, 0xfffdf4);
    ground(brush, 72, 2, 0xb9cf74, 0x6a8a44);
    for (const auto& [x, size] : {std::pair{-22.0f, 62.0f}, {168.0f, 66.0f}, {8.0f, 52.0f}, {138.0f, 54.0f}})
        stand(brush, {x, 84}, size, [&] { building::cottage(brush, static_cast<int>(size), x > kMiddle); });
    stand(brush, {kMiddle, 92}, 84, [&] { building::highGate(brush); });
    // The red cloth widens from 14 to 72 units towards us. At 88, where the crowd stands, it
    // reaches about 20 to each side, and the crowd's gap of 22 leaves it free.
    brush.polygon({{kMiddle - 7, 78}, {kMiddle + 7, 78}, {kMiddle + 36, 101}, {kMiddle - 36, 101}})
        .fillDown(0xd0402e, 0x8a1c14);
    crowd(brush, 88, 17, 22);
    company(brush, {0x4a3a7a, 0.04f, 0xfff0c0},
            {{{-4, 98}, 38, 3, Cheers},
             {{16, 99}, 40, 0, Cheers},
             {{36, 97}, 36, 4, Cheers},
             {{108, 97}, 36, 1, Cheers, true},
             {{126, 99}, 40, 5, Cheers, true},
             {{146, 98}, 38, 2, Cheers, true}});
    confetti(brush);
}

void lanterns(Brush& brush) {
    sky(brush, 0x1a1a4a, 0xe87a5a, {30, 60}, 0xffc08a);
    stars(brush, 80, 40);
    glow(brush, {kMiddle, 66}, 70, 0xffb070, 0.6f);
    // Eyes rest on the fire: what is far behind it is less sharp.
    constexpr float kFar = 0.4f;
    // Only the castle is blurred; the floor and the tents that follow stay sharp.
    brush.soft(kFar, [&] { stand(brush, {kMiddle, 77}, 64, [&] { building::castle(brush, kSapphire); }); });
    floor(brush, 76, 0xd89a68, 0x3a2438);
    // Its tents come nearer to both sides.
    const Ink* cloths[] = {&kSapphire, &kEmerald, &kRuby, &kAmethyst};
    for (int i = 0; i < 4; ++i) {
        // Whole numbers are divided on purpose here: tents 0 and 1 form the far pair, 2 and 3 the
        // near one, while i % 2 picks the side.
        const auto near = static_cast<float>(i / 2);
        const float side = i % 2 == 0 ? -1.0f : 1.0f;
        stand(brush, {kMiddle + side * (32 + 32 * near), 87 + 2 * near}, 40 + 16 * near, [&] {
            building::marquee(brush, {50, 94}, 74, *cloths[i], kGold);
        });
    }
    // All of them gather around a great fire.
    glow(brush, {kMiddle, 78}, 80, 0xffb04a, 0.8f);
    // After the tents, in front of which it burns.
    prop::fire(brush, {kMiddle, 99}, 34);
    const Ink* lights[] = {&kAmber, &kRuby, &kGold, &kTurquoise, &kAmethyst};
    // Garlands are 72 wide and start 72 apart, so one ends where the next begins.
    for (const float from : {-48.0f, 24.0f, 96.0f, 168.0f, 240.0f}) {
        // A parabola: the cord is at 14 at both ends and sags to 28.5 in the middle.
        const auto hang = [&](float share) { return Point{from + 72 * share, 14 + 58 * share * (1 - share)}; };
        brush.bend({{hang(0), hang(0.25f), hang(0.5f), hang(0.75f), hang(1)}}).line(0x1a1020, 0.8f);
        for (int i = 0; i < 6; ++i) {
            // Half a step in from the ends, so no lamp hangs where two garlands meet, and 4.5
            // below the cord.
            const Point at = hang((static_cast<float>(i) + 0.5f) / 6) + Point{0, 4.5f};
            // The garland's own number, 0 to 4, is added, so each one starts a colour later: the
            // one from 24 has (24 + 48) / 72 = 1 and begins with ruby.
            const Ink& light = *lights[(i + static_cast<int>(from + 48) / 72) % 5];
            glow(brush, at, 10, light.light, 0.6f);
            brush.ellipse(at, 3, 3.8f).fillOut(0xfffbe0, light.middle).line(light.dark, 0.5f);
        }
    }
}

void feast(Brush& brush) {
    // Puts the whole camp behind the guests. They leave the space between 51 and 94 open, where
    // the fire burns.
    lanterns(brush);
    company(brush, {0x2a1c4a, 0.16f, 0xffc070, 1},
            {{{12, 97}, 46, 4, Cheers},
             {{35, 99}, 50, 0, Cheers},
             {{51, 101}, 42, 5, Cheers},
             {{94, 101}, 46, 1, Cheers, true},
             {{109, 99}, 50, 2, Cheers, true},
             {{131, 97}, 46, 3, Stands, true}});
}

void caravan(Brush& brush) {
    sky(brush, 0x2f6cc4, 0xfff0dc, {34, 40}, 0xfffdf6);
    sun(brush, {34, 36}, 8);
    mountains(brush, 14, 66, 14, 0xe0a07a, 0xc08468);
    ground(brush, 62, 4, 0xf0c07a, 0xc98a4a);
    ground(brush, 74, 4, 0xdc9c52, 0x96602c);
    // Wagons from far to near: as the foot sinks from 78 to 94, the size grows from 24 to 60.
    wagon(brush, {236, 78}, 24, kCloth);
    wagon(brush, {196, 83}, 34, kEmerald);
    wagon(brush, {94, 94}, 60, kRuby);
    // The near sand starts at 96, just below the foot of the large wagon; the man stands on it.
    ground(brush, 96, 1.5f, 0xe0a45c, 0x8a5430);
    company(brush, {0x5a2c1a, 0.05f, 0xfff0c0}, {{{16, 99}, 40, 2}});
}

void newLand(Brush& brush) {
    // This name hides the function sun, so the disc is painted by hand below. Sky, disc and glow
    // share the point.
    const Point sun{56, 24};
    sky(brush, 0x2c4ea8, 0xffc898, sun, 0xffe0b0);
    clouds(brush, 5, 0xffe6cc, 0xc8a8d0);
    brush.circle(sun, 5).fill(0xfffbe6);
    mountains(brush, 14, 40, 16, 0xc0a4c8, 0x8a84b8);
    mountains(brush, 21, 44, 9, 0x94a4a0, 0x64887c);
    ground(brush, 41, 2, 0xd8d08a, 0x7a9a52);
    // The sine lets the far pines stand at slightly different heights, the same ones each time.
    for (const float x : scattered(8, 4, 9)) stand(brush, {x, 46 + 1.5f * std::sin(x)}, 6, [&] { plant::pine(brush); });
    ground(brush, 50, 2, 0x98b45a, 0x3c5c30);
    brush.curve({{56, 43}, {60, 45}, {50, 48}, {66, 53}, {120, 58}, {150, 70}, {20, 70}, {30, 60}, {52, 53}, {44, 48}})
        .fill(0xf0d29a, 0.85f);
    stand(brush, {105, 56}, 26, [&] { plant::tree(brush); });
    stand(brush, {38, 54}, 20, [&] { plant::tree(brush); });
    // After the landscape up to here, so the light also lies on the hills and trees before the
    // wagon is painted.
    glow(brush, sun, 40, 0xfff0c8, 0.3f);
    wagon(brush, {87, 62}, 35, kRuby);
    company(brush, {0x3a2c5a, 0.1f, 0xffe0a8, -1}, {{{50.5f, 67}, 22, 4, Stands, true}, {{41, 66.5f}, 22, 1}});
    // A dark strip at the very front closes the scene and hides the lowest feet.
    ground(brush, 68, 1, 0x33482a, 0x0c120c);
}

/// Courses of stone, with moss where it is damp.
void hewn(sculpture::Body& stone) {
    const auto joint = [](const sculpture::Vector& at) {
        // A course is 7 high. Its number decides whether the upright joints are shifted.
        const float course = std::floor(at.y / 7);
        // The angle around the basin's middle, which lies at z = 8, times the basin's radius of 24
        // gives a length along its wall. Odd courses are shifted by 5, half a stone.
        const float along = std::atan2(at.z - 8, at.x) * 24 + (std::lround(course) % 2 == 0 ? 0.0f : 5.0f);
        const float gap =
            std::min(std::abs(std::remainder(at.y, 7.0f)), at.y < 20 ? std::abs(std::remainder(along, 10.0f)) : 9.0f);
        // From 61 up, at the capitals and the arch, no joints are cut.
        return at.y < 61 ? sculpture::rise(0.7f, 0.2f, gap) : 0.0f;
    };
    // The lambdas are kept in the stone and run when it is painted, after this function has
    // returned, so joint has to be copied into them.
    stone.relief = [joint](const sculpture::Vector& at) { return -0.6f * joint(at); };
    stone.dye = [joint](const sculpture::Vector& at, sculpture::Stuff& own) {
        // Two waves multiplied give patches between -1 and 1, without dice.
        const float spots = std::sin(0.9f * at.x + 0.4f * at.y) * std::sin(0.7f * at.y - 0.5f * at.z + 0.3f * at.x);
        // Moss needs both a low place, below 26, and a patch; the product is 0 if either is
        // missing.
        const float damp = sculpture::rise(26, 0, at.y) * sculpture::rise(-0.2f, 0.7f, spots);
        // First patches and joints darken or lighten the stone, and then moss is mixed in, up to
        // three quarters.
        own.colour = own.colour * (1 + 0.12f * spots - 0.5f * joint(at));
        own.colour = own.colour.towards(sculpture::colour(0x4c8a4a), 0.75f * damp);
    };
}

/// It climbs up one of the columns, and hangs down from the arch.
void ivy(sculpture::Sculpture& things, const sculpture::Place& place) {
    using sculpture::Chisel;
    const Chisel dark(things.add(place, matter::leather(0x1c5a34)));
    const Chisel bright(things.add(place, matter::leather(0x4a9a48)));
    const auto onStem = [](float way) {
        constexpr float kColumn = 0.6f;
        // The first six tenths climb the left column in slight waves, from 6 to about 65.
        if (way < kColumn) return sculpture::Vector{-31 + 4 * std::sin(16 * way), 6 + 98 * way, 0.5f};
        // The rest follows the arch from its left foot, half a turn, to just past its top at 0.45
        // of that. At the change from column to arch both formulas give about -32, 65, so the stem
        // has no gap.
        const float turn = std::numbers::pi_v<float> * (1 - 0.55f * (way - kColumn) / (1 - kColumn));
        return sculpture::Vector{32 * std::cos(turn), 65 + 27 * std::sin(turn), 0};
    };
    constexpr int kLeaves = 110;
    Dice dice(23);
    const Chisel stem(things.add(place, matter::leather(0x5a3c24)));
    for (int i = 0; i < kLeaves; ++i) {
        const float way = static_cast<float>(i) / kLeaves;
        const sculpture::Vector at = onStem(way);
        // Every fifth leaf adds a piece of stem that reaches to the place of the next such leaf,
        // so 22 pieces form one line.
        if (i % 5 == 0) stem.limb(at, onStem(way + 5.0f / kLeaves), 0.6f, 0.5f);
        const float size = dice.between(0.9f, 1.5f);
        // Five points, as ivy has them.
        std::vector<Point> leaf{{0, -1.6f}, {1.6f, -1.4f}, {1.3f, -0.4f}, {2.6f, 0.4f},   {1.1f, 0.9f},
                                {0, 2.8f},  {-1.1f, 0.9f}, {-2.6f, 0.4f}, {-1.3f, -0.4f}, {-1.6f, -1.4f}};
        // The outline is built anew for each leaf, so it can be scaled here and then moved away.
        for (Point& point : leaf) point = point * size;
        (i % 3 == 0 ? bright : dark)
            .plate(at + sculpture::Vector{dice.between(-3, 3), dice.between(-2.4f, 2.4f), dice.between(0.6f, 2)},
                   std::move(leaf), 0.25f, 0.1f, {.nod = dice.between(-30, 10), .lean = dice.between(100, 260)});
    }
}

/// Its water shines below an arch that stands on two columns.
void well(Brush& brush, Point foot) {
    using sculpture::Chisel;
    sculpture::Sculpture things;
    // The well is nodded by 13 degrees so that we look into it. Stone, ivy and gold use the same
    // place and tilt together.
    const sculpture::Place place = sculpture::Place().at({}, {.nod = 13});
    sculpture::Body& blocks = things.add(place, matter::cloth(0xa4b8b4));
    // Gives the body its joints and moss before columns, arch and basin are cut from it.
    hewn(blocks);
    const Chisel stone(blocks);
    for (const float side : {-1.0f, 1.0f}) {
        const float x = side * 31;
        stone.slab({x, 3, -6}, {8, 3, 8}, 1)
            .cone({x, 33, -6}, {5, 28, 5}, 0.84f, 0.6f)
            .slab({x, 63, -6}, {7, 2.6f, 7}, 0.8f);
    }
    // Wedges around a keystone make its arch.
    constexpr int kWedges = 13;
    for (int i = 0; i < kWedges; ++i) {
        // Wedges sit in the middle of 13 equal parts of a half circle; for the seventh, 6.5 / 13
        // gives a quarter turn, the top.
        const float turn = std::numbers::pi_v<float> * (static_cast<float>(i) + 0.5f) / kWedges;
        // Turns the wedge's outer end away from the centre: upright at the top, 83 degrees at the
        // right foot.
        const float lean = 90 - turn * 180 / std::numbers::pi_v<float>;
        // The keystone is the middle one, which needs an odd number of wedges. It is higher and
        // thicker than the rest.
        const bool isKey = i == kWedges / 2;
        const float high = isKey ? 6.6f : 4.8f;
        stone.plate({31 * std::cos(turn), 65 + 25 * std::sin(turn), -6},
                    {{-3.2f, -high}, {3.2f, -high}, {4.5f, high}, {-4.5f, high}}, isKey ? 6.0f : 5.0f, 0.5f,
                    {.lean = lean});
    }
    ivy(things, place);
    stone.cone({0, 2, 8}, {30, 2, 30}, 1, 0.8f).ring({0, 10, 8}, {24, 8, 24}, 3.4f);
    Chisel(things.add(place, matter::metal(matter::kGold))).ring({0, 18.5f, 8}, {24, 1.2f, 24}, 4);
    constexpr float kScale = 0.85f;
    things.paint(brush, foot, kScale);
    // The water is flat paint on the finished well. Its height and its oval fit the tilt and the
    // scale of the sculpture, so they must be adjusted when those change.
    const Point water{foot.x, foot.y - 16.5f * kScale};
    brush.ellipse(water, 20.4f * kScale, 4 * kScale).fillOut(0xf0fffb, 0x2bb0ad);
    glow(brush, water, 30, 0xc8fff4, 0.8f);
}

void shrine(Brush& brush) {
    sky(brush, 0x0c2038, 0x2a6a72, {kMiddle, 40}, 0xa8fff4);
    mountains(brush, 17, 76, 40, 0x6ab0b0, 0x1c4a58);
    outdoors::wood(
        brush, {kLeft, 70, kRight - kLeft, 8},
        {.seed = 9, .light = 0x3a8a80, .dark = 0x0c2c34, .haze = 0x2a6a72, .high = 44, .count = 120, .areFirs = true});
    ground(brush, 74, 2, 0x2f6a58, 0x0a1c1c);
    // Stands on the near ground, and the light that follows is painted over it.
    well(brush, {kMiddle, 89});
    // Light rises from the water.
    brush.soft(3, [&] {
        // A narrow shape that widens downwards and is blurred by soft; its light is strongest at
        // the water and gone at the top.
        brush.curve({{kMiddle, 22}, {kMiddle + 7, 46}, {kMiddle + 15, 74}, {kMiddle - 15, 74}, {kMiddle - 7, 46}})
            .fillAlong({0, 24}, 0xd8fff6, {0, 74}, 0xd8fff6, 0, 0.6f);
    });
    Dice dice(17);
    // Sparks around the well, with fixed places thanks to the seed.
    for (int i = 0; i < 26; ++i) {
        const Point at{kMiddle + dice.between(-34, 34), dice.between(18, 84)};
        glow(brush, at, 3, 0xc8fff4, 0.8f);
        brush.circle(at, 0.7f).fill(0xffffff);
    }
}

void peak(Brush& brush) {
    sky(brush, 0x3a70e0, 0xffdce4, {24, 46}, 0xfffaf4);
    mountains(brush, 15, 84, 30, 0xb89ac0, 0xe0b0a0);
    glow(brush, {kMiddle, 30}, 54, 0xfff2c0, 0.7f);
    // Before the snow and the clouds, which hide where the mountain ends.
    mountainFortress(brush, {kMiddle, 65}, 48);
    ground(brush, 102, 3, 0xffffff, 0x93a6d8);
    for (const auto& [x, y, size] : {std::tuple{-20.0f, 84.0f, 40.0f},
                                     {26.0f, 92.0f, 34.0f},
                                     {120.0f, 88.0f, 36.0f},
                                     {170.0f, 82.0f, 44.0f},
                                     {236.0f, 90.0f, 46.0f},
                                     {76.0f, 101.0f, 40.0f},
                                     {300.0f, 88.0f, 40.0f}}) {
        // Three ovals make a cloud, the outer ones 3.6 lower. For a size of 40 they lie 24 apart
        // with a half width of 24.8, so they overlap well.
        for (const float by : {-0.6f, 0.0f, 0.6f})
            brush.ellipse({x + by * size, y + std::abs(by) * 6}, size * 0.62f, size * 0.26f)
                .fillOut(0xffffff, 0xffe6d0, 0.95f, 0);
    }
}

namespace {

/// It hides the feet of those who sit in it.
void boat(Brush& brush, Point water) {
    sculpture::Sculpture things;
    const sculpture::Place place = sculpture::Place().at({}, {.nod = 8});
    sculpture::Body& planks = things.add(place, matter::leather(matter::kWood));
    // Sets the colour of the planks for the whole body, also for what is added to the hull below.
    planks.dye = matter::boards(3);
    const sculpture::Chisel hull(planks);
    hull.ball({0, 12, 0}, {36, 15, 10}).ball({33, 13, 0}, {5, 6, 3}).ball({-33, 13, 0}, {5, 6, 3});
    hull.keep(0.6f).slab({0, 5, 0}, {46, 5.5f, 14}, 0.5f);
    things.paint(brush, water, 1);
}

/// Rocks with a level top; their shore bends towards us, and the waves wash it.
void island(Brush& brush, Point shore, float width) {
    const float half = width / 2;
    const float high = 0.17f * width;
    const float near = 0.09f * width;
    // The height of the rocks as a share, 1 in the middle and 0 at the shores. The low power keeps
    // the top nearly level and lets it fall steeply at the ends. Outside, 0 is returned at once,
    // as a power of a negative number isn't defined here.
    const auto level = [=](float x) {
        const float out = std::abs(x - shore.x) / half;
        return out < 1 ? std::pow(1 - out * out, 0.3f) : 0.0f;
    };
    std::vector<Point> edge;
    // The shore follows half an ellipse that bulges towards us by 0.09 of the width, 5.6 for 62.
    // The max catches a value just below 0 from rounding, which would spoil the root.
    for (const float out : steps(-1, 1, 0.08f))
        edge.push_back(shore + Point{out * half, near * std::sqrt(std::max(1 - out * out, 0.0f))});
    std::vector<Point> rocks = edge;
    // Closes the area far above the rocks, on the right first, since the shore runs from left to
    // right. Only the shore's side really cuts.
    rocks.push_back(shore + Point{half, -2 * high});
    rocks.push_back(shore + Point{-half, -2 * high});
    brush.polygon(rocks).inside([&] {
        outdoors::range(brush, {shore.x - half, shore.y - high, width, high + near}, {5, 0x9ab08a, 0x2c3c5a, level});
    });
    brush.soft(0.9f, [&] { brush.bend(edge).line(0xc4d4f4, 1, 0.4f); });
}

}  // namespace

void moonlight(Brush& brush) {
    sky(brush, 0x0d1540, 0x5a78c0, {44, 38}, 0xe6eeff);
    stars(brush, 120, 60);
    brush.circle({44, 38}, 16).fillOut(0xffffff, 0xe6e2c8);
    for (const Point crater : {Point{39, 33}, Point{49, 41}, Point{42, 45}})
        brush.circle(crater, 2.5f).fill(0xc9c6b0, 0.5f);
    mountains(brush, 19, 72, 24, 0x44589a, 0x26356a);
    // Repeats the sky's colours and the moon's place, so the two belong together and change
    // together.
    outdoors::water(brush, {kLeft, 70, kRight - kLeft, kPageFoot - 70}, {0x0d1540, 0x5a78c0, {44, 38}, 0xe6eeff},
                    0x101c48);
    // Kept as a function because it is painted twice, upside down in the water and then upright.
    const auto fortress = [&] {
        island(brush, {109, 81}, 62);
        stand(brush, {109, 80}, 46, [&] { building::castle(brush, kSapphire); });
    };
    // The mirror's edge at 84 lies a little below the shore's ends at 81, since the shore bulges
    // towards us.
    reflected(brush, {109, 84}, fortress);
    fortress();
    // Somebody rows home what the day has brought.
    brush.ellipse({42, 97}, 36, 4).fillOut(0xffd08a, 0xffd08a, 0.45f, 0);
    const auto rower = [&] {
        // The man and the chest come first, and the boat then covers their lower parts.
        company(brush, {0x141c48, 0.2f, 0xffd08a, 1}, {{{28, 95}, 30, kArcher, Torch}});
        stand(brush, {50, 96}, 23, [&] { carving::diamondChest(brush); });
        boat(brush, {42, 99});
    };
    reflected(brush, {42, 99}, rower);
    rower();
}

namespace {

/// A ledge of carved stone between two bands of gold, so far from the top.
void moulding(Brush& brush, float top) {
    const Rect ledge{kLeft, top, kRight - kLeft, 8};
    // The ledge throws a shadow 5 units deep on the wall below it.
    brush.box({kLeft, top + 8, ledge.width, 5}).fillDown(0, 0, 0.4f);
    brush.box(ledge).fillDown(0xd8ccd8, 0x6a5c86);
    // Stones every 6 units, 5.2 wide, so 0.8 of the ledge shows between them.
    for (const float x : steps(kMiddle - 150, kMiddle + 150, 6)) {
        const Point middle{x, top + 4};
        brush
            .polygon(
                {middle - Point{2.6f, 0}, middle - Point{0, 1.9f}, middle + Point{2.6f, 0}, middle + Point{0, 1.9f}})
            .shade(kSapphire, 0.5f);
    }
    for (const float y : {top - 0.6f, top + 7}) brush.box({kLeft, y, ledge.width, 1.6f}).shade(kGold, 0.4f);
}

}  // namespace

void crowned(Brush& brush) {
    sky(brush, 0x2c4cb8, 0xffd0a0, {kMiddle, 44}, 0xfff6d8);
    mountains(brush, 31, 82, 16, 0xa890c0, 0x6a5a9a);
    // Behind the people: sapphire banners 70 units from the middle, and ruby ones at 100, which
    // hang from higher up.
    for (const float side : {-1.0f, 1.0f}) {
        banner(brush, kMiddle + side * 100, 4, 56, kRuby);
        banner(brush, kMiddle + side * 70, 12, 50, kSapphire);
    }
    // Those on the left, from the edge inwards; the next call has their counterparts, turned
    // around and lit from the other side.
    company(brush, {0x3a2c6a, 0.15f, 0xffe0a0, 1},
            {{{-34, 98}, 44, kGuard, Cheers}, {{-12, 99}, 43, 3, Cheers}, {{10, 100}, 44, 0, Cheers}});
    company(
        brush, {0x3a2c6a, 0.15f, 0xffe0a0, -1},
        {{{178, 98}, 44, kAxeman, Cheers, true}, {{156, 99}, 43, 5, Cheers, true}, {{134, 100}, 44, 2, Cheers, true}});
    glow(brush, {kMiddle, 40}, 50, 0xfff2c0, 0.9f);
    Looks lord = people::looksOfRuler(false);
    // Cape and hold are changed on a local copy of the ruler's looks.
    lord.cape = nullptr;
    lord.hold = Looks::Hold::Upright;
    brush.lit(
        [&] {
            brush.within({kMiddle - 46, 3, 84, 84}, [&] { figure::paint(brush, lord); });
        },
        [&] {
            brush.gleam({-0.8f, -0.5f}, 0xffe9a8, 0.8f);
        });
    // He stands on a balcony.
    constexpr float kRail = 99;
    // The balcony's wall is painted after the lord and covers what is below 99; its moulding
    // starts 2 above and hides the edge.
    brush.box({kLeft, kRail, kRight - kLeft, kPageFoot - kRail})
        .fillAlong({0, kRail}, 0x7a6a90, {0, kRail + 40}, 0x2a2450)
        .lay(grain::stone(), 0.3f);
    moulding(brush, kRail - 2);
}

void daybreak(Brush& brush) {
    sky(brush, 0x4f98f0, 0xfff2e0, {20, 44}, 0xfffdf4);
    brush.circle({20, 46}, 13).fill(0xfffdf0);
    mountains(brush, 23, 72, 18, 0xc9b0a8, 0x9aa080);
    ground(brush, 68, 4, 0xb9cf74, 0x7a9a48);
    stand(brush, {92, 92}, 86, [&] { building::highGate(brush); });
    // This nearer ground rises before the foot of the gate, and the road is painted on it.
    ground(brush, 86, 3, 0x8fae54, 0x2f4a1e);
    brush.curve({{84, 84}, {100, 84}, {92, 92}, {70, 104}, {20, 104}, {60, 94}}).fillDown(0xf0d8a0, 0xb08a54);
    for (const float x : {-30.0f, 2.0f, 150.0f, 178.0f, 214.0f}) stand(brush, {x, 99}, 44, [&] { plant::tree(brush); });
    stand(brush, {46, 103}, 32, [&] { people::hiredRider(brush); });
}

void morningGift(Brush& brush) {
    sky(brush, 0x3f88e8, 0xfff0d8, {kMiddle, 52}, 0xfffdf4);
    mountains(brush, 23, 70, 18, 0xb8b4c8, 0x90a098);
    ground(brush, 66, 4, 0xb9cf74, 0x7a9a48);
    stand(brush, {-16, 85}, 66, [&] { building::highGate(brush); });
    for (const float x : {-46.0f, 156.0f, 178.0f}) stand(brush, {x, 88}, 42, [&] { plant::tree(brush); });
    ground(brush, 84, 3, 0x8fae54, 0x2f4a1e);
    glow(brush, {kMiddle, 56}, 62, 0xfff6c8, 0.95f);
    company(brush, {0x2a3a5a, 0.1f, 0xfff0c0, 1}, {{{12, 99}, 60, 1, Cheers}});
    company(brush, {0x2a3a5a, 0.1f, 0xfff0c0, -1}, {{{132, 99}, 60, 5, Cheers, true}});
    // The gift comes last, in front of the two who cheer beside it.
    stand(brush, {kMiddle, 98}, 86, [&] { carving::gift(brush); });
}

void fireside(Brush& brush) {
    sky(brush, 0x101a40, 0x5a4a80, {30, 20}, 0xb8c8ff);
    stars(brush, 130, 60);
    mountains(brush, 29, 70, 18, 0x3a3a70, 0x24244a);
    ground(brush, 70, 3, 0x5c6a48, 0x26342c);
    glow(brush, {kMiddle, 78}, 110, 0xffa04a, 0.8f);
    // The sine varies the pines between 38 and 50 units. They are darkened one by one, so the sky
    // and the glow around them keep their colours.
    for (const float x : {-30.0f, -8.0f, 6.0f, 134.0f, 156.0f, 184.0f})
        stand(brush, {x, 88}, 44 + 6 * std::sin(x), [&] { inTheDark(brush, plant::pine); });
    building::marquee(brush, {38, 84}, 38, kRuby, kGold);
    building::marquee(brush, {108, 83}, 36, kCloth, kSapphire);
    // Tents before the fire, then people on both sides, who get the fire's light from the right
    // and from the left.
    prop::fire(brush, {kMiddle, 97}, 24);
    company(brush, {0x101c4a, 0.18f, 0xffb25a, 1}, {{{21, 96}, 58, 0, Cheers}, {{43, 101}, 52, 5, Rests}});
    // A friend has come.
    company(brush, {0x101c4a, 0.18f, 0xffb25a, -1},
            {{{125, 96}, 58, 2, Cheers, true}, {{101, 101}, 52, 1, Rests, true}});
}

namespace {

/// The scene, with a plate where texts lie.
void broadScene(Brush& brush, const Subject& subject) {
    // The scene keeps its proportions in a square as high as the picture, at its left. It is
    // handed on to the plate as well, so it may run more than once and must paint the same again.
    const auto scene = [&] { brush.within({0, 0, brush.height(), brush.height()}, [&] { subject.row.sign(brush); }); };
    scene();
    scenery::plateForTexts(brush, scene);
}

}  // namespace

void diamonds(Brush& brush, const Subject& subject) {
    constexpr std::array kStones{1, 3, 5, 8};
    // A negative number becomes 0 first; cast directly, it would turn into a huge one and show the
    // largest pack.
    const auto number = static_cast<size_t>(std::max(subject.number, 0));
    constexpr size_t kPurse = kStones.size();
    const float h = brush.height();
    brush.within({0.5f * (brush.width() - h), 0, h, h}, [&] {
        // Numbers 0 to 3 show 1, 3, 5 and 8 loose stones, 4 a purse, and from 5 on a chest. Each
        // return leaves just this lambda.
        if (number < kPurse) return stand(brush, {50, 100}, 118, [&] { carving::diamonds(brush, kStones[number]); });
        if (number == kPurse) return carving::purseOfDiamonds(brush);
        // The largest pack doesn't fit into its chest.
        if (number > kPurse + 1) stand(brush, {50, 76}, 100, [&] { carving::diamonds(brush, 8); });
        carving::diamondChest(brush);
    });
}

void seller(Brush& brush, const Subject& /*subject*/) {
    const float h = brush.height();
    // One scene unit is h / 100 pixels, so kMiddle lies h * kMiddle / 100 from the square's left;
    // taking that from half the width brings the scene's middle to the picture's. The same sum
    // returns in the pages below.
    brush.within({brush.width() / 2 - h * kMiddle / 100, 0, h, h}, [&] {
        brush.within({kMiddle - 54, -15, 108, 108}, [&] { merchant(brush); });
        stand(brush, {8, 104}, 76, [&] { carving::diamondChest(brush); });
        stand(brush, {136, 104}, 76, [&] { carving::diamonds(brush, 5); });
    });
}

void counter(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const Ink& ink = *subject.row.ink;
    const Rect frame{3, 3, w - 6, h - 6};
    // The light sits at 0.76 of the width, away from the texts on the left.
    const Point light{0.76f * w, 0.5f * h};
    brush.box(frame, 12);
    brush.inside([&] {
        brush.box(frame).fillDown(ink.dark, 0x0a0d22);
        brush.circle(light, 0.9f * h).fillOut(ink.light, ink.middle, 0.85f, 0);
        brush.star(light, 14, 2.4f * h, 0.2f * h).fill(0xffffff, 0.11f);
        brush.circle(light, 0.45f * h).fillOut(0xffffff, ink.light, 0.75f, 0);
        // Calm below the texts.
        brush.box({0, 0, 0.6f * w, h}).fillAlong({0.42f * w, 0}, 0x0a0d22, {0.6f * w, 0}, 0x0a0d22, 0.66f, 0);
    });
    // Outside the clip and last, so the border covers the cut edge; it needs the same frame and
    // rounding.
    surface::inlay(brush, frame, 12);
}

void throneHall(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    // The hall takes just under half of the height. Its walls and floor go on beyond the square,
    // up to the clip at the picture's edge.
    const float high = 0.46f * h;
    const uint32_t night = subject.row.ink->dark;
    brush.box(brush.all()).inside([&] {
        brush.within({w / 2 - high * kMiddle / 100, 0, high, high}, [&] {
            vault(brush, {0xd9a6ff, 0x5a3a9a, 0x1c1040});
            floor(brush, 82, 0x9a7ad0, 0x1c1040);
        });
        // Texts stand above the throne, and much of them below it.
        brush.box({0, 0, w, 0.3f * h}).fillAlong({0, 0.18f * h}, night, {0, 0.3f * h}, night, 0.8f, 0);
        // The upper shade ends at 0.3 of the height and this one starts at 0.35, so a clear strip
        // is left between them.
        brush.box({0, 0.35f * h, w, 0.65f * h}).fillAlong({0, 0.35f * h}, night, {0, 0.42f * h}, night, 0, 0.97f);
    });
}

void throne(Brush& brush, const Subject& /*subject*/) {
    const float w = brush.width();
    const float h = brush.height();
    brush.within({w / 2 - h * kMiddle / 100, 0, h, h}, [&] {
        glow(brush, {kMiddle, 50}, 50, 0xffe4b0, 0.8f);
        stand(brush, {kMiddle, 97}, 98, [&] { carving::throne(brush); });
        // Guards keep it free for the lord.
        const auto guard = [&] { brush.within({-17, 22, 80, 80}, [&] { people::sentry(brush, false); }); };
        guard();
        brush.mirrored(kMiddle, guard);
    });
}

void dayDoor(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    // The row's ink tells the state, and by its address: kWood means shut, kGold open and lit, and
    // any other ink open but dark.
    const bool isShut = subject.row.ink == &kWood;
    const bool isLit = subject.row.ink == &kGold;
    // The box is 80 higher than the picture, which puts its lower corners out of sight and leaves
    // a round top. The return type is written out because a lambda would otherwise return a copy
    // of the brush, and the chained calls would paint with that.
    const auto arch = [&](float in) -> Brush& { return brush.box({in, in, w - 2 * in, h + 80}, w / 2 - in - 6); };
    arch(4).shade(isLit ? kGold : kStone, 2);
    arch(15);
    brush.inside([&] {
        if (isShut) {
            brush.box({0, 0, w, h}).fillDown(kWood.light, kWood.dark);
            // Joints between boards, 20 pixels apart, starting at the inner arch's edge.
            for (float x = 15; x < w; x += 20) brush.path({{x, 0}, {x, h}}).line(kWood.dark, 2.4f);
            for (const float y : {42.0f, 126.0f}) brush.box({10, y, w - 20, 9}).shade(kIron, 1);
        } else if (isLit) {
            brush.box({0, 0, w, h}).fillDown(0xfffbe0, 0xffa832);
            brush.star({w / 2, 0.46f * h}, 14, h, 0.2f * w).fill(0xffffff, 0.5f);
        } else {
            brush.box({0, 0, w, h}).fillDown(0x1c1424, 0x4a3440);
        }
        // Its wings stand open.
        if (isShut) return;
        // Reached only by open doors. The return before it leaves the clip's lambda, so frame and
        // plate below are still painted.
        for (const float side : {-1.0f, 1.0f}) {
            // The left or right edge of the inner arch, 15 pixels in; from there the wing reaches
            // 15 further inwards, and its slanting top makes it look open.
            const float x = w / 2 + side * (w / 2 - 15);
            brush.polygon({{x, 20}, {x - side * 15, 42}, {x - side * 15, h}, {x, h}}).shade(kWood, 1.4f);
        }
    });
    // The arch is chosen again, since the boards or wings have replaced it on the brush.
    arch(15).line(0x1c1420, 2.4f);
    brush.box({7, h - 37, w - 14, 34}, 5).fillDown(isLit ? 0x2f6a24 : 0x232a4c, isLit ? 0x174012 : 0x11152c);
    brush.box({7, h - 37, w - 14, 34}, 5).line(kGold.middle, 2);
}

void houseFront(Brush& brush) {
    sky(brush, 0x1a1c4e, 0xe07a70, {20, 40}, 0xffb080);
    const float top = 6;
    brush.box({kLeft, top, kRight - kLeft, kPageFoot - top})
        .fillAlong({0, top}, 0x6a4a6e, {0, 100}, 0x2c2044)
        .lay(grain::stone(), 0.2f);
    Dice dice(12);
    int course = 0;
    for (const float y : steps(top, 128, 3.1f)) {
        // Every other course is shifted by half a brick, 3.5 of 7.
        const float from = course++ % 2 == 0 ? 0 : 3.5f;
        // Bricks are drawn in the middle part only, 49 units to both sides; beyond it the plain
        // wall goes on. They are a little smaller than their steps, which leaves the joints.
        for (const float x : steps(kMiddle - 49 + from, kMiddle + 49, 7))
            brush.box({x, y, 6.6f, 2.7f}, 0.5f)
                .fill(dice.share() < 0.5f ? 0x8a6488 : 0x4a3464, dice.between(0.15f, 0.5f));
    }
    glow(brush, {kMiddle, 50}, 56, 0xffb06a, 0.28f);
    brush.box({kLeft, top - 1, kRight - kLeft, 2}).shade(kGold, 0.4f);
}

void wish(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const Ink& ink = *subject.row.ink;
    const Rect plate{3, 3, w - 6, h - 6};
    // The disc's radius is larger than its distance from the left edge, so the plate's clip is
    // needed to cut it.
    brush.box(plate, 22).inside([&] {
        brush.box(plate).fillDown(ink.dark, 0x0a0d22, 0.94f);
        brush.circle({0.19f * w, 0.5f * h}, 0.27f * w).fillOut(ink.light, ink.middle, 0.9f, 0);
    });
    // The plate is chosen again for its border, as the disc was the last shape inside.
    brush.box(plate, 22).line(ink.light, 2.4f, 0.7f);
}

void treasury(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const uint32_t night = subject.row.ink->dark;
    const float cave = 1.1f * h;
    // The cave is a tenth higher than the picture, and its middle lies at 0.73 of the width, to
    // the right of the texts.
    brush.within({0.73f * w - cave * kMiddle / 100, 0, cave, cave}, [&] { emptyGemCave(brush); });
    const Point foot{0.73f * w, 0.97f * h};
    for (const float side : {-0.17f, 0.17f})
        stand(brush, {foot.x + side * w, foot.y}, 0.56f * h, [&] { carving::diamonds(brush, 5); });
    // Full up to 0.3 of the width and gone at 0.62.
    brush.box({0, 0, 0.62f * w, h}).fillAlong({0.3f * w, 0}, night, {0.62f * w, 0}, night, 0.9f, 0);
    brush.box({0, 0, w, 0.2f * h}).fillAlong({0, 0}, night, {0, 0.2f * h}, night, 1, 0);
    // Above and below, the picture runs wholly into the night colour. One more pixel at the foot
    // leaves no bright line when the sizes are rounded.
    brush.box({0, 0.9f * h, w, 0.1f * h + 1}).fillAlong({0, 0.9f * h}, night, {0, h}, night, 0, 1);
}

void treasuryWall(Brush& brush, const Subject& subject) {
    const Ink& ink = *subject.row.ink;
    brush.box(brush.all()).fillDown(ink.middle, ink.dark).lay(grain::stone(), 0.14f);
    // The stone shows only in the upper part: from 0.26 of the height down, the dark is complete.
    brush.box(brush.all()).fillAlong({0, 0}, ink.dark, {0, 0.26f * brush.height()}, ink.dark, 0, 1);
}

void treasuryShelf(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const float plank = 0.52f * h;
    brush.circle({w / 2, 0.34f * h}, 0.5f * w).fillOut(subject.row.ink->light, subject.row.ink->middle, 0.85f, 0);
    surface::plank(brush, {0, plank - 5, w, 13});
    // The plank ends at 8 below its line, and this shadow starts right there and fades within 14.
    brush.box({0, plank + 8, w, 14}).fillAlong({0, plank + 8}, 0, {0, plank + 22}, 0, 0.5f, 0);
}

void keyArt(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    broadScene(brush, subject);
    // A slight shadow at the top and a golden edge at the foot, both above scene and plate.
    brush.box({0, 0, w, 8}).fillDown(0, 0, 0.22f);
    brush.box({0, h - 5, w, 5}).shade(kGold, 1);
}

namespace {

/// In pixels from the top: where the scene begins below the texts, where those who act in it stand, and from where on
/// its ground becomes dark.
struct Heights {
    float scene;
    float foot;
    float dusk;
};

/// What belongs together, from the top on. A picture that fills a screen has more sky above it and more floor below.
struct Middle {
    float top;
    float height;
};
Middle getMiddle(const Brush& brush) {
    // From this height on, a picture counts as one that fills the screen.
    constexpr float kScreen = 1364;
    // Below 1364 the middle is the whole picture. From there on it is a fixed part from 370 to
    // 1158, and what is above and below gets sky and floor.
    return brush.height() < kScreen ? Middle{0, brush.height()} : Middle{370, 788};
}

/// The scene is the page: its sky stands behind the title, and its ground comes nearer below what lies there, until it
/// is dark.
void paintStage(Brush& brush, const Subject& subject, const Heights& heights) {
    const Middle middle = getMiddle(brush);
    // All heights are meant from the top of the middle: for stage, the scene starts at -50 on a
    // low picture and at 320 on one that fills the screen.
    const float top = middle.top + heights.scene;
    const float w = brush.width();
    const float h = brush.height();
    // The scene's 100 units span from its start to the foot, so whatever stands at 100 in it
    // stands at heights.foot. For stage that is 496 pixels.
    const float high = heights.foot - heights.scene;
    const uint32_t night = mixed(subject.row.ink->dark, 0x0a0d22, 0.35f);
    const uint32_t cloth = mixed(subject.row.ink->dark, subject.row.ink->middle, 0.22f);
    brush.box({0, 0, w, h}).inside([&] {
        // A scene that starts above the picture or is wider than it is cut by the clip around it.
        brush.within({w / 2 - high * kMiddle / 100, top, high, high}, [&] { subject.row.sign(brush); });
        // Texts stand in a deeper part of the sky, and on calm ground.
        constexpr float kShade = 0.6f;
        // Where the texts' shade begins to fade: just inside the scene, but at least 30 below the
        // top of the middle. For stage on a low picture, -50 + 9.9 is less than 30, so 30 counts;
        // for highStage it is 106.
        const float words = std::max(top + 0.02f * high, middle.top + 30);
        const float clear = words + 0.2f * high;
        brush.box({0, 0, w, words}).fill(night, kShade);
        // Starts at the strength of the box above it and ends at 0, so no step is seen.
        brush.box({0, words, w, clear - words}).fillAlong({0, words}, night, {0, clear}, night, kShade, 0);
        constexpr float kCalm = 0.8f;
        const float dusk = middle.top + heights.dusk;
        // The ground darkens over 190 pixels and then stays so to the foot. For stage on a low
        // picture that is from 380 to 570.
        const float calm = dusk + 190;
        brush.box({0, dusk, w, calm - dusk}).fillAlong({0, dusk}, cloth, {0, calm}, cloth, 0, kCalm);
        brush.box({0, calm, w, h - calm}).fill(cloth, kCalm);
    });
}

}  // namespace

namespace {

/// Where cloth above a page ends, which leaves room for its title. The lowest screens begin below it.
constexpr float kValance = 168;

}  // namespace

void stage(Brush& brush, const Subject& subject) {
    // The base of the other stages, which differ in these three heights: start of the scene, foot
    // and dusk.
    paintStage(brush, subject, {-50, 446, 380});
}

void brightStage(Brush& brush, const Subject& subject) {
    // The same scene as in stage, but it stays bright for 240 pixels more.
    paintStage(brush, subject, {-50, 446, 620});
}

void farStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {-36, 350, 330});
}

void lowStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {-4, 346, 290});
    // After the stage, as the cloth hangs in front of the sky.
    carving::valance(brush, kValance, *subject.row.ink);
}

namespace {

constexpr float kNearScene = 600;

}  // namespace

void onNearStage(Brush& brush, const Subject& subject) {
    // The scene starts at the top with a fixed size of 600 and is centred. Since nearStage uses it
    // too, something painted with it alone falls on the same place there.
    brush.within({brush.width() / 2 - kNearScene * kMiddle / 100, 0, kNearScene, kNearScene},
                 [&] { subject.row.sign(brush); });
}

void nearStage(Brush& brush, const Subject& subject) {
    constexpr float kCalm = 120;
    // The shade starts 30 above the scene's foot, so that edge is already darkening.
    constexpr float kFrom = kNearScene - 30;
    const float w = brush.width();
    const float h = brush.height();
    const uint32_t night = subject.row.ink->dark;
    onNearStage(brush, subject);
    brush.box({0, kFrom, w, kCalm}).fillAlong({0, kFrom}, night, {0, kFrom + kCalm}, night, 0, 0.62f);
    // Goes on with the strength at which the gradient ends.
    brush.box({0, kFrom + kCalm, w, h - kNearScene}).fill(night, 0.62f);
}

void listStage(Brush& brush, const Subject& subject) {
    // The scene starts far above the picture and is 700 high, so mainly its lower part is seen.
    paintStage(brush, subject, {-270, 430, 330});
}

void highStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {96, 596, 548});
}

void middleStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {130, 506, 430});
    carving::valance(brush, kValance, *subject.row.ink);
}

void deepStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {0, 700, 650});
    // A light veil over the entire page, the stage's own shades included.
    brush.box(brush.all()).fill(subject.row.ink->dark, 0.12f);
}

void wholeStage(Brush& brush, const Subject& subject) {
    const auto [top, high] = getMiddle(brush);
    const float w = brush.width();
    const float h = brush.height();
    // Unlike paintStage, this fits the scene to the full height of the middle and leaves its
    // ground bright.
    brush.within({w / 2 - high * kMiddle / 100, top, high, high}, [&] { subject.row.sign(brush); });
    // On a low picture the scene fills the height, so there is nothing above or below to tone
    // down. The comparison is exact, as getMiddle gives a plain 0.
    if (top == 0) return;
    const uint32_t night = subject.row.ink->dark;
    const float end = top + high;
    const float clear = top + 90;
    // With the middle from 370 to 1158, the upper shade is full to 259 and gone at 460; the lower
    // one grows from 1058 to 1158 and stays to the foot.
    brush.box({0, 0, w, clear}).fillAlong({0, 0.7f * top}, night, {0, clear}, night, 0.45f, 0);
    brush.box({0, end - 100, w, h - end + 100}).fillAlong({0, end - 100}, night, {0, end}, night, 0, 0.4f);
}

void festiveStage(Brush& brush, const Subject& subject) {
    wholeStage(brush, subject);
    carving::valance(brush, kValance, *subject.row.ink);
}

void limelight(Brush& brush) {
    constexpr Point kSun{92, 40};
    sky(brush, 0x8a3c72, 0xf89a58, kSun, 0xffd898);
    // The sun's disc lies at the point from which the sky takes its light, and before the
    // mountains, which may cover it.
    brush.circle(kSun, 19).fillOut(0xfff0c0, 0xffc070);
    mountains(brush, 14, 78, 16, 0xa85a50, 0x7a3a48);
    ground(brush, 72, 4, 0xd89050, 0x7a3c30);
    ground(brush, 84, 3, 0xa85c38, 0x3a1420);
}

void tent(Brush& brush) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 110 - kPageTop}).fillAlong({0, 0}, 0x5a2058, {0, 110}, 0x10061a);
    glow(brush, {kMiddle, 36}, 66, 0xffa04a, 0.75f);
    brush.box({kLeft, 44, kRight - kLeft, 1.6f}).shade(kWood, 0.5f);
    // Things on the shelf leave the space between 50 and 95 to the merchant, who is painted in
    // front of it.
    for (const Strewn& one : {Strewn{{38, 44}, carving::trophy},
                              {{50, 44}, carving::purseOfDiamonds},
                              {{95, 44}, carving::purseOfCoins},
                              {{107, 44}, carving::crown}})
        stand(brush, one.at, 12, [&] { one.thing(brush); });
    // At 0.6 of his size, his 130 units end at 77, behind the counter that starts at 66.
    brush.within({kMiddle - 30, -1, 60, 60}, [&] { merchant(brush); });
    int stripe = 0;
    for (const float x : steps(kMiddle - 60, kMiddle + 60, 12)) {
        const Ink& cloth = stripe++ % 2 == 0 ? kAmethyst : kGold;
        brush.polygon({{kMiddle, -80}, {x, 13}, {x + 6, 15.5f}, {x + 12, 13}}).shade(cloth, 0.4f);
    }
    // Texts stand on the cloth, which is dark but for its hem.
    constexpr uint32_t kDusk = 0x34124e;
    constexpr float kDeep = 0.66f;
    brush.box({kLeft, kPageTop, kRight - kLeft, -kPageTop}).fill(kDusk, kDeep);
    // Fades from the strength of the box above, which ends at 0, so the cloth darkens without an
    // edge.
    brush.box({kLeft, 0, kRight - kLeft, 16}).fillAlong({0, 0}, kDusk, {0, 16}, kDusk, kDeep, 0);
    for (const float x : {kMiddle - 34, kMiddle + 34}) {
        // The lanterns come after the dusk, or it would dim them.
        glow(brush, {x, 20}, 16, 0xffd070, 0.8f);
        stand(brush, {x, 24}, 10, [&] { emblem::lantern(brush); });
    }
    // The counter on which his chests stand.
    constexpr float kCounter = 69;
    const Rect front{kLeft, kCounter, kRight - kLeft, kPageFoot - kCounter};
    brush.box(front).fillAlong({0, kCounter}, 0x7a3c22, {0, 110}, 0x562a1c).lay(grain::uprightWood(), 0.3f);
    // An end of 61 instead of 60 makes sure that the joint at the far side is drawn too.
    for (const float x : steps(kMiddle - 60, kMiddle + 61, 15))
        brush.path({{x, kCounter}, {x, 140}}).line(0x1a0a0c, 0.5f, 0.6f);
    // The shadow goes under the board, which is painted next and ends where the shadow starts, at
    // 73.
    brush.box({kLeft, kCounter + 4, kRight - kLeft, 7}).fillDown(0, 0, 0.45f);
    brush.box({kLeft, kCounter - 3, kRight - kLeft, 7}).fillDown(0xe0a060, 0x9a5a30).lay(grain::wood(), 0.3f);
    brush.box({kLeft, kCounter + 3, kRight - kLeft, 1.6f}).shade(kGold, 0.4f);
}

void backdropOfBoard(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const Rect frame{3, 3, w - 6, h - 6};
    brush.box(frame, 10);
    brush.inside([&] {
        brush.within({w / 2 - h * kMiddle / 100, 0, h, h}, [&] { subject.row.sign(brush); });
        // The title's band lies over the scene, within the clip, so its upper corners follow the
        // frame's rounding.
        brush.box({0, 0, w, 62}).fill(0x0d1330, 0.9f);
        brush.box({0, 60, w, 3}).fill(kGold.middle);
    });
    surface::inlay(brush, frame, 10);
}

void poster(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const Rect frame{2, 2, w - 4, h - 4};
    constexpr float kSceneHeight = 196;
    constexpr uint32_t kDark = kDeepBlue.dark;
    brush.box(frame, 9);
    brush.inside([&] {
        // The scene is 196 pixels high whatever the poster's height. On a lower poster, 0.4 of the
        // surplus is cut above and 0.6 below: for 120 it starts at -30.4.
        brush.within({0.78f * w - kSceneHeight * kMiddle / 100, (h - kSceneHeight) * 0.4f, kSceneHeight, kSceneHeight},
                     [&] { subject.row.sign(brush); });
        brush.box({0, 0, 0.2f * w, h}).fill(kDark);
        // Three strips join at equal strength: solid to 0.2 of the width, then down to 0.8 at
        // half, then to 0 at 0.72, before the scene's middle at 0.78.
        brush.box({0.2f * w, 0, 0.3f * w, h}).fillAlong({0.2f * w, 0}, kDark, {0.5f * w, 0}, kDark, 1, 0.8f);
        brush.box({0.5f * w, 0, 0.22f * w, h}).fillAlong({0.5f * w, 0}, kDark, {0.72f * w, 0}, kDark, 0.8f, 0);
    });
    surface::inlay(brush, frame, 9);
}

void glimpse(Brush& brush, const Subject& subject) {
    const float h = brush.height();
    const Rect frame{2, 2, brush.width() - 4, h - 4};
    brush.box(frame, 7);
    brush.inside([&] {
        // The scene is as high as the picture, so a narrow one shows just the part around kMiddle.
        brush.within({brush.width() / 2 - h * kMiddle / 100, 0, h, h}, [&] { subject.row.sign(brush); });
    });
    surface::inlay(brush, frame, 7);
}

}  // namespace event
