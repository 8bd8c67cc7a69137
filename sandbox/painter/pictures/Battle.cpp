/*
 * Paints the pictures that a fight needs, from heroes and siege scenes to weather, shots and drum
 * beats, and lists them in one table at the end. battle() gives each picture name a painter, a
 * size and, where needed, an ink and a sign; a painter then gets a brush and a Subject, which
 * carries a number and its row. Some painters measure everything by the brush's width and height,
 * others pass the number on to the siege, field, home, building or people code. Only constants are
 * shared, so pictures don't depend on each other, but within a painter the order matters, because
 * later strokes cover earlier ones.
 */
#include <algorithm>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/FieldThings.h"
#include "sandbox/painter/battle/HomeWall.h"
#include "sandbox/painter/battle/Impacts.h"
#include "sandbox/painter/battle/Sides.h"
#include "sandbox/painter/battle/SiegeScene.h"
#include "sandbox/painter/battle/Thicket.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Signs.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Places.h"
#include "sandbox/painter/story/LastMen.h"
#include "sandbox/painter/story/Ram.h"
#include "sandbox/painter/story/TowerLand.h"
#include "sandbox/painter/story/WayHome.h"

namespace table {

namespace {

// Below texts that tell of losses in red.
constexpr Ink kDeepWine{0x762a1e, 0x521610, 0x2a0a07};
// The rows battle/heading_1 and jieshu_own_* share it, so a changed shade shows in both. As in the
// other inks here, the shades go from light to dark.
constexpr Ink kDeepNavy{0x2c4674, 0x1a2d52, 0x0b152b};
/// Snow that men or stones throw up.
constexpr Ink kPowder{0xffffff, 0xb8c4ea, 0x4a5690};

/// With the light around it, which reaches to the picture's edge.
void flame(Brush& brush, const Subject&) {
    // Both radii come from the width and only the middle from the height. At 220 by 220 the fire
    // is centred at (110, 138.6), below the middle, which leaves more room above it.
    const float w = brush.width();
    light::fire(brush, {w / 2, 0.63f * brush.height()}, 0.27f * w, 0.44f * w);
}

void besieged(Brush& brush, const Subject& subject) {
    siege::castle(brush, kind::roofsOf(subject));
}

/// How much of a hero is seen: his size, and where the picture ends, in sizes from his top.
struct Cut {
    // Side of the square in which he is drawn, in units of the picture. It doesn't grow with the
    // picture, so a wider picture only gives more room beside him.
    float size;
    // Above 1, the picture ends below that square, so whatever is seen of him down there is drawn
    // past the square's lower edge.
    float end;
};
// Made for pictures 460 high: 1.1 * 420 = 462, so the square begins 2 units above the picture's
// top. Whoever changes the height of such a row has to change the cut too, or the head moves down
// or out of sight.
constexpr Cut kBust{420, 1.1f};
/// Whoever is caught lets his hand hang, which is to be seen.
constexpr Cut kWithHands{340, 1.34f};
// The same size as the bust, but for pictures 600 high: 1.43 * 420 = 600.6, so the top of the
// square again meets the top of the picture.
constexpr Cut kToTheBelt{420, 1.43f};

// Centres the square and measures upwards from the lower edge of the picture, so that a figure is
// cut off there and never floats. For kBust in 600 by 460 this gives x = (600 - 420) / 2 = 90 and
// y = 460 - 462 = -2.
Rect placeOf(const Brush& brush, const Cut& cut) {
    return {(brush.width() - cut.size) / 2, brush.height() - cut.end * cut.size, cut.size, cut.size};
}

/// A hero alone, whose weapon has room on both sides.
void champion(Brush& brush, const Subject& subject, people::Spirit spirit, const Cut& cut = kBust) {
    // The first function draws the hero and the second puts light on him, in coordinates of the
    // whole picture and not of his square. The grading for a winner starts at 35% of his cut, but
    // ends at 600.6 for either cut. A bust in a picture 460 high therefore gets only about two
    // thirds of the way from the light colour to the dark one.
    brush.lit([&] { brush.within(placeOf(brush, cut), [&] { people::hero(brush, subject.number, spirit); }); },
              [&] {
                  // The sun stands behind whoever has won.
                  if (spirit == people::Spirit::Triumphant)
                      brush.graded({0, 0.35f * cut.end * cut.size}, 0x988878, {0, kToTheBelt.end * cut.size}, 0x5c5450);
                  // This stands outside the condition, so a hero of any spirit gets it, and a
                  // triumphant one gets it after the grading.
                  brush.gleam({-5, -3}, 0xffd890, 0.8f);
              });
}

// A row can name only a function of brush and subject, with no place for a spirit or a cut. That
// is why each mood has a small function of its own.
void calmChampion(Brush& brush, const Subject& subject) {
    champion(brush, subject, people::Spirit::Calm);
}
void fierceChampion(Brush& brush, const Subject& subject) {
    champion(brush, subject, people::Spirit::Fierce);
}

void sternChampion(Brush& brush, const Subject& subject) {
    champion(brush, subject, people::Spirit::Stern);
}

void victoriousChampion(Brush& brush, const Subject& subject) {
    champion(brush, subject, people::Spirit::Triumphant);
}

// Differs from victoriousChampion only in the cut. Its rows are 600 high instead of 460, and the
// added height shows more of his body, not a larger hero.
void victor(Brush& brush, const Subject& subject) {
    champion(brush, subject, people::Spirit::Triumphant, kToTheBelt);
}

// Unlike the champions he gets no added light. With kWithHands the square starts at 460 - 455.6 =
// 4.4, just below the top of the picture.
void captive(Brush& brush, const Subject& subject) {
    brush.within(placeOf(brush, kWithHands), [&] { people::captive(brush, subject.number); });
}
// Uses the same cut and picture size as captive, so the figure stays in its place if one picture
// follows the other.
void buried(Brush& brush, const Subject& subject) {
    brush.within(placeOf(brush, kWithHands), [&] { people::captive(brush, subject.number, true); });
}

/// What is in the air: each is seen from afar.
void leaf(Brush& brush) {
    brush.curve({{6, 62}, {30, 26}, {94, 18}, {94, 18}, {82, 74}, {36, 86}}).shade(kAmber, 7);
    brush.bend({{2, 78}, {40, 58}, {88, 24}}).line(kAmber.dark, 6, 0.8f);
}
void rain(Brush& brush, const Subject&) {
    // The ends keep 2 units from the sides, since the line is 2.2 wide and a steep stroke needs
    // about 1.1 on each side. In a picture of 10 by 60 it runs from (8, 1) to (2, 59).
    brush.path({{brush.width() - 2, 1}, {2, brush.height() - 1}}).line(0xdcebff, 2.2f, 0.75f);
}
void mist(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    // One broad patch and two smaller ones overlap, so the mist is thickest in the middle. Each
    // fades to nothing at its rim and none reaches past the picture: the left one spans 0 to 0.6
    // of the width, the right one 0.4 to 1. A larger size would show a straight cut at the edge.
    for (const auto& [x, y, size] : {std::tuple{0.5f, 0.5f, 0.5f}, {0.3f, 0.62f, 0.3f}, {0.7f, 0.42f, 0.3f}})
        brush.ellipse({w * x, h * y}, w * size, h * size * 0.95f).fillOut(0xe8f0f4, 0xd4e0ea, 0.42f, 0);
}
void glint(Brush& brush, const Subject& subject) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    // The ink is read without a test for null, so each row that uses this painter has to name one.
    // The radii come from the height alone, which suits the square pictures of its rows.
    brush.circle(middle, brush.height() / 2).fillOut(subject.row.ink->light, subject.row.ink->middle, 0.85f, 0);
    brush.circle(middle, brush.height() * 0.16f).fill(0xfffbe0);
}

/// It sticks in the earth that it has thrown up.
void spentArrow(Brush& brush) {
    const Point foot{38, 62};
    const Point end{20, 10};
    brush.ellipse(foot + Point{4, 2}, 17, 4).fillOut(0x0c0a18, 0x0c0a18, 0.6f, 0);
    // The narrower light line lies on the wider dark one and leaves 1 unit of dark on each side as
    // an outline.
    brush.path({foot, end}).line(kWood.dark, 4.4f).line(kParchment.middle, 2.4f);
    for (const float side : {-1.0f, 1.0f}) {
        // The term with 1.4 tilts the feathers so that they stand nearly square to the leaning
        // shaft: the two tips lie at (-4.4, 2.4) and (4.4, -0.4) from its end. The later step of
        // (5, 15) follows the shaft down towards the foot. If foot or end moves, these numbers
        // have to follow.
        const Point vane{4.4f * side, 1 - 1.4f * side};
        brush.polygon({end, end + vane, end + vane + Point{5, 14}, end + Point{5, 15}}).shade(kCloth, 1);
    }
    // Drawn last, because the heap has to hide the foot of the shaft at (38, 62). Drawn earlier,
    // the arrow would seem to lie on the earth.
    brush.curve({{28, 65}, {33, 59}, {39, 60}, {45, 59}, {50, 65}, {39, 67}}).shade(kEarth, 1);
}

/// It flies to the right, and nobody knows what it will do.
void spell(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    // Half a height from the right edge, so that the glow with its radius of 0.5 * h just touches
    // that edge. At 92 by 46 the head is at (69, 23) and the glow ends at x = 92.
    const Point head{w - 0.5f * h, h / 2};
    brush
        .curve({{2, 0.62f * h},
                {0.5f * w, 0.2f * h},
                head - Point{0, 0.3f * h},
                head + Point{0, 0.3f * h},
                {0.4f * w, 0.7f * h}})
        .fillAlong({0, 0}, kEmerald.middle, {w, 0}, kTurquoise.light);
    // The glow covers the blunt front of the tail, and the white core comes on top of both.
    brush.circle(head, 0.5f * h).fillOut(kTurquoise.light, kEmerald.middle, 0.9f, 0);
    brush.circle(head, 0.3f * h).fillOut(0xffffff, kTurquoise.light, 1, 1);
    for (const auto& [x, y, size] : {std::tuple{0.12f, 0.3f, 0.16f}, {0.32f, 0.8f, 0.2f}, {0.5f, 0.16f, 0.14f}})
        brush.star({x * w, y * h}, 4, size * h, 0.25f * size * h).fill(0xfff4b0);
}

/// Where it has hit somebody.
void poof(Brush& brush, const Subject&) {
    const float size = brush.height();
    // Both coordinates are scaled by the height, so the picture has to be square; in a wider one
    // everything would gather at the left.
    const auto at = [size](float x, float y) { return Point{x * size, y * size}; };
    struct Cloud {
        Point at;
        float radius;
        const Ink* ink;
    };
    // They are painted in this order. The large cloud in the middle comes first, and the six
    // smaller ones overlap its rim.
    const Cloud clouds[] = {{at(0.5f, 0.5f), 0.3f, &kTurquoise},    {at(0.27f, 0.56f), 0.2f, &kAmethyst},
                            {at(0.74f, 0.54f), 0.21f, &kTurquoise}, {at(0.4f, 0.32f), 0.19f, &kEmerald},
                            {at(0.63f, 0.3f), 0.17f, &kAmethyst},   {at(0.38f, 0.73f), 0.18f, &kTurquoise},
                            {at(0.63f, 0.74f), 0.17f, &kEmerald}};
    for (const auto& [middle, radius, ink] : clouds) {
        // The rim keeps an opacity of 0.35, so each puff has a visible outline where it lies on
        // another one.
        brush.circle(middle, radius * size).fillOut(mixed(ink->light, 0xffffff, 0.6f), ink->light, 1, 0.35f);
        // A highlight, moved up and to the left. The shift is about 0.32 of the cloud's radius and
        // its own radius is 0.6, together 0.92, so it stays inside the cloud whatever its size.
        brush.circle(middle - at(0.2f * radius, 0.25f * radius), 0.6f * radius * size)
            .fillOut(0xffffff, 0xffffff, 0.9f, 0);
    }
    // The points reach 0.08 of the size, and the topmost star sits at 0.09, so it clears the upper
    // edge by a hundredth. Stars placed nearer to an edge would be cut.
    for (const Point star : {Point{0.1f, 0.3f}, {0.86f, 0.24f}, {0.5f, 0.09f}, {0.9f, 0.72f}, {0.14f, 0.8f}})
        brush.star({star.x * size, star.y * size}, 4, 0.08f * size, 0.02f * size).fill(kGold.light);
}

/// What a horn does to the air: it goes to the right.
void blast(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    for (const auto& [x, high, opacity] : {std::tuple{0.3f, 0.5f, 0.5f}, {0.56f, 0.72f, 0.75f}, {0.84f, 0.94f, 1.0f}}) {
        // The arcs grow taller and more opaque to the right. At a height of 190 the last one has
        // half = 89.3, so it begins 5.7 below the top, and half of the 11 wide line takes 5.5 of
        // that. A value of high above 0.94 would soon cut the line.
        const float half = 0.5f * high * h;
        brush
            .bend({{x * w - 0.2f * w, h / 2 - half},
                   {x * w, h / 2 - 0.5f * half},
                   {x * w + 0.08f * w, h / 2},
                   {x * w, h / 2 + 0.5f * half},
                   {x * w - 0.2f * w, h / 2 + half}})
            .line(kGold.middle, 11, 0.7f * opacity)
            .line(0xfffae0, 5, opacity);
    }
}

/// Of those who fight: a drum that waits to be beaten.
void drum(Brush& brush) {
    brush.circle({50, 50}, 49).shade(kLeather, 3);
    // This dark groove has the radius 42, as the rings of beat and beatGoal do. All three pictures
    // are 140 by 140, so the rings meet the groove when they are laid over the drum at equal size.
    brush.circle({50, 50}, 42).line(0x0a0e1a, 9, 0.75f);
    brush.circle({50, 50}, 36).fillOut(kNight.light, kNight.dark).line(kLeather.dark, 2);
    brush.within({19, 15, 62, 62}, [&] { emblem::drum(brush); });
}
/// What closes around a drum until it is time to beat it, and where it has to be then.
void beat(Brush& brush) {
    // At equal size its width of 11 hides the white of beatGoal, which is 9 wide, and leaves 1
    // unit of the dark ring, which is 13 wide, on either side. Change these widths together.
    brush.circle({50, 50}, 42).line(kGold.dark, 11).line(0xffc21f, 8).line(kGold.light, 2.5f);
}
void beatGoal(Brush& brush) {
    brush.circle({50, 50}, 42).line(0x0a0e1a, 13).line(0xffffff, 9);
}

/// Below whoever is in the air.
void shadow(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    // The middle's coordinates serve as radii too, so the ellipse fills the picture exactly. It
    // fades to nothing at its rim, and no edge shows on the ground.
    brush.ellipse(middle, middle.x, middle.y).fillOut(0x0c0a18, 0x0c0a18, 0.62f, 0);
}

/// Around the feet of whoever all look at.
void lightOnGround(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    brush.ellipse(middle, middle.x, middle.y).fillOut(0xfff0c0, 0xffe0a0, 0.5f, 0);
}

void wonField(Brush& brush, const Subject& subject) {
    siege::wonField(brush, subject.number);
}

/// New soldiers of a house learn to strike.
template <int House>
void drill(Brush& brush) {
    // The house is a template argument because a row's sign is called with nothing but a brush.
    // The ground has to be painted before the soldiers who stand on it.
    place::muster(brush);
    using namespace backdrop;
    using enum people::Pose;
    constexpr int kGuardsman = ofHouse(kGuard, House);
    constexpr int kFighter = ofHouse(kAxeman, House);
    // Three stand behind with a size of 42, and two in front, lower and with a size of 48. The
    // steps of kNeighbour tell apart the two guardsmen and the two fighters, who would otherwise
    // have the same number.
    company(brush, {0x2a3a5a, 0.05f, 0xfff0c0},
            {{{kMiddle - 42, 82}, 42, kGuardsman, Strikes},
             {{kMiddle + 2, 80}, 42, kFighter + people::kNeighbour, Strikes},
             {{kMiddle + 44, 82}, 42, ofHouse(kArcher, House), Strikes},
             {{kMiddle - 20, 95}, 48, kFighter, Strikes},
             {{kMiddle + 26, 96}, 48, kGuardsman + 2 * people::kNeighbour, Strikes}});
}

/// In the colour of whoever has lost it.
void lostStandard(Brush& brush, const Subject& subject) {
    siege::lostStandard(brush, kind::sideOf(subject, kSapphire));
}

/// A scene as it comes to somebody's mind, who sits in the dark.
void thought(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    brush.ellipse({w / 2, h / 2}, w / 2, h / 2).inside([&] {
        // A square as high as the picture is placed so that the scene's kMiddle falls on the
        // middle of the oval. At 250 by 160 one unit of the scene is 1.6, so a soldier at kMiddle
        // - 42 stands at 125 - 67.2 = 57.8. The square covers only 160 of the 250, so the scene
        // has to be painted past its sides to fill the oval. The sign is called without a test, so
        // the row has to name one.
        brush.within({w / 2 - h * backdrop::kMiddle / 100, 0, h, h}, [&] { subject.row.sign(brush); });
        // The ring lies 6 outside the oval and is 36 wide, so it reaches 12 inwards before it is
        // blurred. The oval clips the rest, and what stays is a soft dark rim. It has to come
        // after the scene, or the scene would cover it.
        brush.soft(9, [&] { brush.ellipse({w / 2, h / 2}, w / 2 + 6, h / 2 + 6).line(0x0a0e1a, 36); });
    });
}

/// The number tells the house of those who come.
void approach(Brush& brush, const Subject& subject) {
    siege::approach(brush, subject.number);
}
void reconnoitre(Brush& brush, const Subject& subject) {
    siege::reconnoitre(brush, subject.number);
}

void lastMen(Brush& brush, const Subject& subject) {
    siege::lastMen(brush, subject.number);
}

void guard(Brush& brush, const Subject& subject) {
    siege::guard(brush, subject.number);
}

void hill(Brush& brush, const Subject& subject) {
    field::hill(brush, subject.number);
}

void cottage(Brush& brush) {
    // This one has fixed arguments, as it is a sign and gets no subject. houseAbroad takes the
    // number from its subject instead.
    brush.within(brush.all(), [&] { building::cottageFromBelow(brush, 1, true); });
}

void houseAbroad(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { building::houseOfVillage(brush, subject.number); });
}

void homeWall(Brush& brush, const Subject& subject) {
    home::wall(brush, subject.number);
}

// The stride is fixed for each row, while the number comes from the subject. The rows ram_a and
// ram_b use 22 and -22 at the same picture size, so the two differ only in the stride and can take
// turns as steps.
template <int Stride>
void homeRam(Brush& brush, const Subject& subject) {
    siege::ramAtHomeGate(brush, subject.number, Stride);
}

void homeGate(Brush& brush, const Subject& subject) {
    home::gate(brush, subject.number);
}

}  // namespace

// The list is built anew at each call. The painters above are hidden in this file's unnamed
// namespace, so other code reaches them only through these rows.
Rows battle() {
    // A row holds the name, painter, width and height, then an ink and a sign if the painter uses
    // them. A nullptr keeps the ink's place when only a sign is given, as in thought with
    // drill<0>. The sizes belong to the painters' numbers: busts are 460 high, victors 600, and
    // poof is square. Look at the painter before you change a size.
    return {
        {"zhanbaodiwen", row, 740, 216, &kNight},
        // What stands in the field is numbered by sides and houses.
        {"battle/field_camp_*", camp, 384, 1040},
        {"battle/field_wall_*", rampart, 384, 1040},
        {"battle/field_wilds_*", wilds, 384, 1040},
        {"battle/field_wild_flags_*", wildFlags, 384, 1040},
        {"battle/outlook_*", outlook, 900, 640},
        {"battle/outer_tower", icon, 230, 300, nullptr, building::tower},
        {"battle/outer_wild_gumu", icon, 300, 280, nullptr, building::tomb},
        {"battle/outer_wild_kuangchang", icon, 300, 280, nullptr, building::mine},
        {"battle/outer_wild_nongchang", icon, 300, 280, nullptr, building::farm},
        {"battle/outer_wild_panjunyingdi", icon, 300, 280, nullptr, building::rebelCamp},
        {"battle/outer_wild_qiangdaomishi", icon, 300, 280, nullptr, building::hideout},
        {"battle/outer_wild_yiji", icon, 300, 280, nullptr, building::robbersRuin},
        {"battle/thicket", icon, 220, 220, nullptr, thicket::bush},
        {"battle/eyes", icon, 220, 220, nullptr, thicket::eyes},
        {"battle/varns_gate", scene, 400, 330, nullptr, siege::varnsGate},
        {"battle/varns_gate_broken", scene, 400, 330, nullptr, siege::varnsBrokenGate},
        {"battle/banner_*", banner, 104, 200},
        {"battle/ensign_*", banner, 330, 620},
        {"battle/lord_*", houseCount, 200, 68},
        {"battle/call_*", houseCount, 640, 84},
        {"battle/side_*", sideBoard, 374, 160},
        {"battle/cut_*", onslaught, 960, 240},
        {"battle/near_*", foreground, 768, 440},
        {"field/ruin", scene, 390, 406, nullptr, field::ruin},
        {"field/crag", scene, 780, 406, nullptr, field::crag},
        {"field/hill_*", hill, 780, 406},
        {"field/cottage", scene, 330, 330, nullptr, cottage},
        {"field/cottage_*", houseAbroad, 330, 330},
        {"field/beech", scene, 400, 600, nullptr, field::beech},
        {"field/palisade", scene, 478, 210, nullptr, field::palisade},
        {"field/oak", scene, 300, 350, nullptr, field::oak},
        {"field/stook", scene, 170, 200, nullptr, field::stook},
        {"field/boulder", scene, 170, 170, nullptr, field::boulder},
        {"field/gravestone", scene, 150, 150, nullptr, field::gravestone},
        {"field/blast", blast, 130, 190},
        {"field/beam", scene, 180, 70, nullptr, field::beam},
        {"field/ladder", scene, 300, 80, nullptr, field::ladder},
        {"siege/field", scene, 768, 1024, nullptr, siege::field},
        {"siege/catapult", scene, 200, 220, nullptr, siege::catapult},
        {"siege/thrown_catapult", scene, 200, 220, nullptr, siege::thrownCatapult},
        {"siege/horde", scene, 800, 140, nullptr, siege::horde},
        {"siege/foot", scene, 440, 578, nullptr, siege::towersFoot},
        {"siege/top", scene, 440, 578, nullptr, siege::towersTop},
        {"siege/crack", scene, 160, 44, nullptr, siege::crack},
        {"siege/rubble", scene, 560, 340, nullptr, siege::rubble},
        {"fire/flame", flame, 220, 220},
        {"siege/castle_*", besieged, 680, 730},
        {"battle/hero_*", calmChampion, 600, 460},
        {"battle/hero_*_fierce", fierceChampion, 780, 460},
        {"battle/hero_*_stern", sternChampion, 720, 460},
        {"battle/hero_*_triumphant", victoriousChampion, 840, 460},
        {"siege/standoff", scene, 740, 360, nullptr, siege::standoff},
        {"siege/high_standoff", scene, 740, 456, nullptr, siege::standoff},
        {"siege/approach_*", approach, 740, 310},
        {"siege/scout_*", reconnoitre, 740, 310},
        {"victory/hero_*", victor, 840, 600},
        {"gain/hero_*", victor, 840, 600},
        {"victory/captive_*", captive, 600, 460},
        {"victory/buried_*", buried, 600, 460},
        {"victory/ground", scene, 768, 430, nullptr, siege::lostGround},
        {"victory/standard_*", lostStandard, 460, 480},
        {"victory/train_0", thought, 250, 160, nullptr, drill<0>},
        {"victory/train_1", thought, 250, 160, nullptr, drill<1>},
        {"victory/train_2", thought, 250, 160, nullptr, drill<2>},
        {"victory/raise", thought, 250, 160, nullptr, event::hallOfHeroes},
        {"victory/won_*", wonField, 768, 1024},
        {"victory/cloth", scene, 768, 280, nullptr, siege::bootyCloth},
        {"victory/lost", scene, 768, 1024, nullptr, siege::lostField},
        {"story/way_home", scene, 768, 1024, nullptr, siege::wayHome},
        {"story/tower_land", scene, 840, 1440, nullptr, scenery::towerLand},
        {"story/ram", scene, 400, 400, nullptr, siege::ramAtGate},
        {"siege/ram_left", scene, 400, 400, nullptr, siege::ramAtBrokenGate},
        {"siege/ram_a_*", homeRam<22>, 400, 400},
        {"siege/ram_b_*", homeRam<-22>, 400, 400},
        {"story/ram_left", scene, 400, 400, nullptr, siege::ramLeftBehind},
        {"story/ram_men", scene, 400, 400, nullptr, siege::ramsMenFlee},
        {"story/last_men_*", lastMen, 225, 165},
        {"story/lord_in_snow", scene, 250, 300, nullptr, siege::lordInSnow},
        {"story/boy", scene, 230, 300, nullptr, siege::boyWithFlag},
        {"story/villagers", scene, 225, 165, nullptr, siege::villagersWait},
        {"story/guard_*", guard, 130, 180},
        {"siege/meadow", scene, 768, 1024, nullptr, siege::meadow},
        {"siege/home_town", scene, 900, 540, nullptr, home::town},
        {"siege/home_road", scene, 460, 500, nullptr, home::road},
        {"siege/home_wall_?", homeWall, 900, 540},
        {"siege/home_gate_*", homeGate, 170, 220},
        {"battle/heading_2", row, 744, 52, &kDeepWine},
        {"battle/heading_1", row, 744, 52, &kDeepNavy},
        {"battle/front", badge, 50, 50, &kNight, carving::swords},
        {"battle/drum", whole, 140, 140, nullptr, drum},
        {"battle/beat", whole, 140, 140, nullptr, beat},
        {"battle/beat_goal", whole, 140, 140, nullptr, beatGoal},
        {"weather/leaf", icon, 26, 26, nullptr, leaf},
        {"weather/rain", rain, 10, 60},
        {"weather/mist", mist, 560, 170},
        {"weather/spark", glint, 18, 18, &kAmber},
        {"weather/firefly", glint, 24, 24, &kEmerald},
        {"weather/snow", glint, 20, 20, &kSilver},
        {"jindutiaozhizhen", dotInRing, 34, 44, &kAmber},
        {"jinduditu", groove, 440, 24},
        {"jindugezou", bar, 440, 24, &kAmber},
        {"zhandouanniudi", plate, 250, 60, &kNight},
        {"bfbofang?", roundButton, 60, 60, &kNight, emblem::play},
        {"bfzanting?", roundButton, 60, 60, &kNight, emblem::pause},
        {"kuaijin?", roundButton, 60, 60, &kNight, emblem::forward},
        {"icon_zhencha", stamp, 150, 92, &kSapphire, emblem::eye},
        {"icon_shibai", stamp, 150, 92, &kRuby, carving::skull},
        {"spark_*", sparks, 300, 300, &kAmber},
        {"smog_*", smoke, 400, 200, &kStone},
        {"chuchang_*", dust, 220, 220},
        {"weather/powder_*", dust, 220, 220, &kPowder},
        {"bao1_*", clash, 240, 240},
        {"siwang_*", fallen, 188, 188},
        {"jieshu_*", unrolling, 300, 100},
        {"jieshu_own_*", unrolling, 300, 100, &kDeepNavy},
        {"battle/shadow", shadow, 190, 34},
        {"deed/light", lightOnGround, 480, 90},
        {"shot/spell", spell, 92, 46},
        {"shot/poof", poof, 220, 220},
        {"shot/arrow", arrowInFlight, 74, 22},
        {"shot/stuck_arrow", stuckArrow, 52, 22},
        {"shot/spent_arrow", scene, 60, 70, nullptr, spentArrow},
        {"shot/stone", stoneInFlight, 64, 44},
        {"shot/thrust", icon, 260, 260, nullptr, impact::thrust},
        {"shot/half_shield", scene, 160, 90, nullptr, siege::halfShield},
        {"shot/slash", icon, 260, 260, nullptr, impact::slash},
        {"shot/mortar", icon, 160, 160, nullptr, impact::mortar},
        {"shot/ashlar", scene, 60, 60, nullptr, siege::ashlar},
        {"shot/whiteFlag", icon, 96, 96, nullptr, emblem::whiteFlag},
        {"battle/truce", icon, 96, 96, nullptr, emblem::whiteFlag},
        {"attack_*", moving, 120, 120, nullptr, carving::swords},
        {"hunluan*", burst, 150, 110, &kAmethyst},
        {"chengbaoranshao*", burningTown, 150, 150},
        {"siege/burning_roof*", burningRoof, 160, 160},
    };
}

}  // namespace table
