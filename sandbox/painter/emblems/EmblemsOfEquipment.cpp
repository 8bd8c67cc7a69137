/*
 * Paints one piece of a hero's equipment, chosen by slot and suit from a table of 24 painters. The
 * table's entries take nothing but a Brush, so that they fit one type of function pointer;
 * colours, coats and sizes are therefore fixed inside them. Cloaks and mounts are painted here,
 * while arms, helms, mail and rings come from carving. The cloaks are built from the back
 * forwards, with the collar and its clasp near the end. The mounts are modelled as a Sculpture
 * first and reach the brush only when that is painted.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/carving/Armour.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/sculpture/Dragon.h"
#include "sandbox/painter/sculpture/Horse.h"

using namespace ink;

// What heroes wear: six pieces for each of the four suits. Wolf: grey fur and bone. Eagle: silver and blue feathers.
// Lion: gold and red. Dragon: black iron that glows.

namespace emblem {

namespace {

constexpr Ink kBone{0xfffaf0, 0xe2cc9a, 0x6a4a24};
constexpr Ink kWolf{0xdfe3e8, 0x98a1ad, 0x414955};
constexpr Ink kEmber{0xffd45a, 0xf0651c, 0x7a1c08};

// The colour is the same throughout and only the opacity falls, from the given value to 0, so the
// light has no visible rim. Callers paint it before the thing that glows, or it would lie on top.
void glow(Brush& brush, Point at, float radius, uint32_t color, float opacity = 0.9f) {
    brush.circle(at, radius).fillOut(color, color, opacity, 0);
}

/// A feather that hangs from its quill.
void feather(Brush& brush, Point quill, float degrees, float length, const Ink& ink) {
    const float half = length * 0.17f;
    brush.turned(quill, degrees, [&] {
        // Turns the feather's own measures into points: x counts in half widths and y in lengths
        // from the quill. A length of 72 gives a half width of 12.24, so long and short feathers
        // keep one shape.
        const auto by = [&](float x, float y) { return quill + Point{x * half, y * length}; };
        brush.curve({by(0, 0), by(1, 0.3f), by(0.9f, 0.75f), by(0, 1), by(0, 1), by(-0.9f, 0.75f), by(-1, 0.3f)})
            .shade(ink, 1.9f);
        brush.path({by(0, 0.08f), by(0, 0.84f)}).line(ink.dark, 1.3f, 0.6f);
    });
}

void winterPelt(Brush& brush) {
    // The outermost tufts lie at x -3 and 103. They rely on the frame in equipment, which shrinks
    // by 0.94 and moves by 3, and so brings them to about 0.2 and 99.8.
    constexpr Point kFur[] = {{34, 10}, {50, 4},   {66, 10}, {78, 18},  {80, 36}, {96, 52},  {88, 62}, {103, 84},
                              {84, 82}, {82, 101}, {68, 88}, {60, 104}, {50, 90}, {40, 104}, {32, 88}, {18, 101},
                              {16, 82}, {-3, 84},  {12, 62}, {4, 52},   {20, 36}, {22, 18}};
    brush.tufts(kFur).shade(kWolf, 2.5f);
    for (const Point at : {Point{34, 44}, Point{50, 50}, Point{66, 44}, Point{26, 64}, Point{42, 68}, Point{58, 68},
                           Point{74, 64}, Point{50, 82}, Point{32, 80}, Point{68, 80}}) {
        // Hairs lean away from the middle, more so towards the sides: at x 74 by 24 * 0.14 = 3.36,
        // at x 26 by as much the other way, and at x 50 not at all.
        const float lean = (at.x - 50) * 0.14f;
        brush.path({at, at + Point{lean - 2.4f, 9}}).line(kWolf.dark, 2.2f, 0.6f);
        brush.path({at + Point{4, 0}, at + Point{lean + 5, 8}}).line(0xffffff, 2.2f, 0.8f);
    }
    constexpr Point kCollar[] = {{30, 14}, {50, 0},  {70, 14}, {84, 24}, {74, 32}, {68, 44},
                                 {58, 34}, {50, 46}, {42, 34}, {32, 44}, {26, 32}, {16, 24}};
    brush.tufts(kCollar).shade(kCloth, 2.2f);
    brush.polygon({{43, 26}, {57, 26}, {50, 42}}).shade(kBone, 2);
}

void wingCloak(Brush& brush) {
    const auto wing = [&] {
        // From the first feather to the last the quill moves from x 60 to 72, the angle goes from
        // 6 to -30 degrees and the length falls from 72 to 56, which opens the fan. The shorter
        // silver row comes later and covers the upper parts of these.
        for (const float step : {0.0f, 1.0f, 2.0f, 3.0f, 4.0f})
            feather(brush, {60 + step * 3, 30}, 6 - step * 9, 72 - step * 4, kSapphire);
        for (const float step : {0.0f, 1.0f, 2.0f, 3.0f})
            feather(brush, {58 + step * 5, 22}, 4 - step * 13, 40, kSilver);
    };
    wing();
    brush.mirrored(50, wing);
    brush.curve({{28, 18}, {50, 6}, {72, 18}, {78, 30}, {50, 38}, {22, 30}}).shade(kCloth, 2.3f);
    brush.circle({50, 26}, 7).shade(kGold, 2);
    brush.circle({50, 26}, 3.4f).fill(kSapphire.middle);
}

void royalMantle(Brush& brush) {
    // Gives the outline only and leaves the shading to the caller. The inset pulls in the sides
    // and the hem but not the neck: with 9 the corner (97, 92) becomes (88, 83), so the ruby cape
    // leaves a pale border. The written return type matters, for without it the lambda would
    // return a Brush by value.
    const auto cape = [&](float inset) -> Brush& {
        return brush.curve({{34, 12},
                            {66, 12},
                            {82 - inset, 42},
                            {97 - inset, 92 - inset},
                            {74, 90 - inset},
                            {50, 98 - inset},
                            {26, 90 - inset},
                            {3 + inset, 92 - inset},
                            {18 + inset, 42}});
    };
    cape(0).shade(kCloth, 2.4f);
    for (const float x : {12.0f, 27.0f, 42.0f, 58.0f, 73.0f, 88.0f}) brush.ellipse({x, 89}, 1.6f, 3).fill(kCoal.dark);
    cape(9).shade(kRuby, 2.2f);
    for (const float x : {34.0f, 50.0f, 66.0f})
        brush.path({{50 + (x - 50) * 0.5f, 36}, {x, 80}}).line(kRuby.dark, 3, 0.6f);
    for (const Point at : {Point{38, 54}, Point{62, 54}, Point{27, 70}, Point{50, 72}, Point{73, 70}})
        brush.star(at, 4, 5, 1.8f).fill(kGold.light);
    brush.curve({{22, 18}, {50, 4}, {78, 18}, {82, 34}, {66, 42}, {50, 36}, {34, 42}, {18, 34}}).shade(kCloth, 2.3f);
    for (const Point at : {Point{28, 28}, Point{38, 34}, Point{62, 34}, Point{72, 28}, Point{35, 18}, Point{65, 18}})
        brush.ellipse(at, 1.6f, 3).fill(kCoal.dark);
    brush.circle({50, 26}, 7.4f).shade(kGold, 2);
    brush.circle({50, 26}, 3.4f).fill(kRuby.middle);
}

void emberCloak(Brush& brush) {
    glow(brush, {50, 74}, 56, kAmber.middle);
    constexpr Point kHem[] = {{36, 12},  {50, 8},  {64, 12},  {76, 24}, {84, 48},  {104, 74}, {90, 78},
                              {94, 100}, {76, 86}, {70, 106}, {58, 88}, {50, 108}, {42, 88},  {30, 106},
                              {24, 86},  {6, 100}, {10, 78},  {-4, 74}, {16, 48},  {24, 24}};
    brush.tufts(kHem).fillDown(kCoal.middle, kAmber.middle).line(kEmber.dark, 2.6f);
    // The light and the dark cape are held within the ragged hem. The coal cape ends higher than
    // the tufts, so the burning colours stay visible below it.
    brush.inside([&] {
        brush.box({0, 46, 100, 62}).fillOut(0xfff2a0, kAmber.middle, 0.75f, 0);
        brush
            .curve({{34, 8},
                    {66, 8},
                    {80, 44},
                    {74, 70},
                    {64, 62},
                    {56, 78},
                    {50, 66},
                    {42, 80},
                    {36, 62},
                    {26, 70},
                    {20, 44}})
            .fillDown(kCoal.light, kCoal.dark);
    });
    for (const Point at : {Point{36, 50}, Point{62, 42}, Point{50, 58}, Point{12, 46}, Point{88, 40}, Point{94, 58}})
        brush.circle(at, 2).fill(kAmber.light);
    brush.curve({{26, 16}, {50, 4}, {74, 16}, {72, 30}, {50, 24}, {28, 30}}).shade(kCoal, 2.3f);
    brush.circle({50, 22}, 7).shade(kEmber, 2);
}

void mount(Brush& brush, sculpture::Horse::Coat coat) {
    sculpture::Sculpture sculpture;
    sculpture::horsesHead(sculpture, sculpture::Place().at({}, {.aside = 62}), coat);
    brush.keepPlain();
    sculpture.paint(brush, {6, 165.5f}, 0.79f);
}

void greyMare(Brush& brush) {
    mount(brush, sculpture::Horse::Coat::Slate);
}
void whiteStallion(Brush& brush) {
    mount(brush, sculpture::Horse::Coat::White);
}
void goldenCharger(Brush& brush) {
    mount(brush, sculpture::Horse::Coat::Golden);
}
void blackDrake(Brush& brush) {
    // Modelling doesn't touch the brush. The glow can therefore come after it in the code and
    // still lie behind the dragon, as long as it precedes paint.
    sculpture::Sculpture sculpture;
    sculpture::dragon(sculpture, sculpture::Place().at({}, {.aside = -60}), 0x34384e);
    glow(brush, {30, 62}, 44, kAmber.middle, 0.75f);
    brush.keepPlain();
    sculpture.paint(brush, {52, 42}, 0.8f);
}

}  // namespace

void equipment(Brush& brush, int piece, int suit) {
    // In the order of a hero's slots; in each the wolf's, the eagle's, the lion's and the dragon's.
    constexpr std::array<void (*)(Brush&), 24> kPieces{carving::fangBlade,   carving::talonSpear, carving::clawAxe,
                                                       carving::flameTongue, carving::greyHood,   carving::featherHelm,
                                                       carving::manedHelm,   carving::hornedHelm, carving::huntersMail,
                                                       carving::skyMail,     carving::pridePlate, carving::scalePlate,
                                                       winterPelt,           wingCloak,           royalMantle,
                                                       emberCloak,           carving::moonRing,   carving::windRing,
                                                       carving::sunRing,     carving::fireRing,   greyMare,
                                                       whiteStallion,        goldenCharger,       blackDrake};
    // Four suits stand side by side for each piece, so piece 3 and suit 1 give 13, the wingCloak.
    // The suit must be 0 to 3: piece 0 with suit 4 would give 4, the next piece's first entry. A
    // place past the end gives the last entry, blackDrake, and so does a negative one, since the
    // cast turns it into a huge number.
    const auto place = static_cast<size_t>(piece * 4 + suit);
    // Blades and horns need some room around them.
    brush.within({3, 4, 94, 94}, [&] { kPieces[std::min(place, kPieces.size() - 1)](brush); });
}

}  // namespace emblem
