/*
 * Paints animals for coats of arms as layers on the brush: what comes later covers what came
 * before, so the order of the shapes is part of the drawing. Eagle, lion, stag and wolf take the
 * ink of a house, look to the left and share one angry eye; the dragon has colours of its own and
 * looks to the right. The heads of lion and stag are drawn in numbers that run well past the 100
 * units, and their public functions shrink them with within. The mammoths are borrowed from the
 * figures and only placed here.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/figures/Figure.h"

using namespace ink;

namespace emblem {

namespace {

// Dips and tips take turns.
constexpr Point kEagleNeck[] = {{36, 30},  {50, 12}, {64, 10},  {80, 12}, {80, 25},  {96, 33}, {86, 44},
                                {102, 58}, {88, 62}, {100, 82}, {83, 78}, {86, 100}, {69, 87}, {63, 104},
                                {54, 87},  {41, 99}, {42, 80},  {30, 84}, {40, 64},  {44, 52}};
// The number of points is even, so dips and tips still take turns where the outline closes; one
// point more would put two of a kind side by side. The last tip, at (60, 60), disappears under the
// face.
constexpr Point kMane[] = {{40, 24}, {24, 4},   {44, 8},  {50, -10}, {60, 1},  {78, -9}, {78, 7},  {101, 5},
                           {93, 24}, {112, 37}, {97, 46}, {109, 68}, {91, 67}, {98, 93}, {78, 82}, {74, 108},
                           {60, 90}, {45, 110}, {43, 90}, {28, 101}, {36, 82}, {60, 60}};
// Head and neck in one outline: the nose is on the left, around (8, 68), and the torn edge runs
// along the bottom from (44, 92) to (84, 101).
constexpr Point kStagNeck[] = {{50, 46}, {34, 56},  {18, 62}, {8, 68},   {10, 80}, {24, 84},
                               {38, 78}, {46, 80},  {44, 92}, {42, 102}, {54, 94}, {62, 104},
                               {70, 94}, {84, 101}, {80, 84}, {78, 64},  {72, 52}, {64, 44}};

constexpr Ink kTusk{0xfffaf0, 0xe2cc9a, 0x6a4a24};

/// Below a brow that falls towards the nose, which is on the left.
void angryEye(Brush& brush, Point at, const Ink& ink) {
    // All points are offsets from the middle of the eye, so one drawing serves every head. With
    // the lion's (39, 37), the pupil comes to (38.4, 37.4).
    const auto by = [&](float x, float y) { return at + Point{x, y}; };
    brush.curve({by(-7, 3), by(-2, -3), by(7, -4), by(4, 3), by(-2, 4.6f)}).fill(0xfff2c0).line(0x1c0d04, 1.4f);
    brush.circle(by(-0.6f, 0.4f), 2.7f).fill(0x1c0d04);
    // The brow comes last and cuts off the top of the eye, which makes the look angry. It alone
    // takes the house's ink.
    brush.curve({by(-11, 3), by(-2, -6), by(12, -9), by(12, -9), by(3, -3), by(-6, 2)}).fill(ink.dark);
}

void lionsHead(Brush& brush, const Ink& ink) {
    // This compares addresses, not colours: only kGold itself, handed on by reference, gets a mane
    // of bronze. A copy of it would give a mane in the same gold as the face, so don't pass the
    // ink by value on the way here.
    brush.tufts(kMane).shade(&ink == &kGold ? kBronze : ink, 2.6f);
    // Keeps the strands within the mane that was just painted, so this has to follow it directly.
    brush.inside([&] {
        constexpr Point kRoot{50, 48};
        for (const Point tip : {Point{54, 0}, Point{76, 0}, Point{94, 12}, Point{102, 37}, Point{99, 64}, Point{90, 84},
                                Point{72, 98}, Point{48, 100}}) {
            // A strand covers the outer half of the way from the root to a tip, and its middle is
            // pushed aside at a right angle by 0.12 of that way. For the tip (90, 84) the way is
            // (40, 36), so it starts at (70, 66) and bends by (-4.32, 4.8).
            const Point way = tip - kRoot;
            const Point aside = Point{-way.y, way.x} * 0.12f;
            brush.bend({{kRoot + way * 0.5f, kRoot + way * 0.72f + aside, tip}}).line(ink.dark, 2.6f, 0.55f);
        }
    });
    // The mouth is built from the back: its dark hollow, the tongue, the lower jaw with its tooth,
    // and then the upper head over their edges.
    brush.curve({{30, 56}, {12, 52}, {18, 74}, {34, 82}, {52, 70}}).fill(0x6a1a18);
    brush.curve({{20, 66}, {28, 64}, {42, 70}, {34, 76}, {24, 74}}).fill(0xd8605a);
    // The lower jaw lies before the tongue.
    brush.curve({{56, 62}, {46, 72}, {30, 76}, {17, 72}, {14, 82}, {24, 91}, {44, 88}, {62, 76}}).shade(ink, 2.4f);
    brush.polygon({{18, 76}, {20, 62}, {27, 77}}).fill(0xfffaf0).line(ink.dark, 1.6f);
    brush
        .curve({{46, 16},
                {34, 22},
                {27, 32},
                {12, 36},
                {4, 42},
                {5, 52},
                {10, 58},
                {26, 56},
                {40, 62},
                {52, 72},
                {64, 62},
                {68, 42},
                {60, 22}})
        .shade(ink, 2.6f);
    // The upper teeth follow the head, as their roots at 56 lie on its lip and would otherwise be
    // covered.
    brush.polygon({{11, 56}, {16, 71}, {21, 56}}).fill(0xfffaf0).line(ink.dark, 1.6f);
    brush.polygon({{29, 58}, {32, 66}, {36, 60}}).fill(0xfffaf0).line(ink.dark, 1.4f);
    brush.curve({{3, 42}, {9, 37}, {17, 38}, {13, 46}, {5, 48}}).fill(0x3a1a0a);
    brush.bend({{{17, 50}, {26, 50}, {34, 44}}}).line(ink.dark, 2.2f, 0.7f);
    brush.bend({{{40, 58}, {52, 58}, {58, 48}}}).line(ink.dark, 2, 0.6f);
    brush.curve({{58, 32}, {58, 14}, {70, 12}, {78, 24}, {70, 36}}).shade(ink, 2.4f);
    brush.curve({{63, 30}, {63, 20}, {70, 19}, {72, 26}}).fill(ink.dark, 0.5f);
    angryEye(brush, {39, 37}, ink);
}

}  // namespace

// The houses' animals: heads in profile, torn off at the neck as on old shields.

void eagle(Brush& brush, const Ink& ink) {
    brush.tufts(kEagleNeck).shade(ink, 2.6f);
    brush.inside([&] {
        // The shadow reaches far beyond the neck, to 110, and relies on inside to cut it off at
        // the feathers.
        brush.curve({{66, 0}, {58, 34}, {66, 64}, {60, 104}, {110, 104}, {110, 0}}).fill(ink.dark, 0.22f);
        for (const Point at :
             {Point{66, 44}, Point{76, 56}, Point{60, 62}, Point{70, 74}, Point{54, 76}, Point{78, 36}})
            brush.bend({{at, at + Point{5, 7}, at + Point{13, 8}}}).line(ink.dark, 2.4f, 0.7f);
    });
    // It screams.
    brush.curve({{42, 50}, {30, 53}, {19, 62}, {17, 67}, {17, 67}, {30, 64}, {42, 62}}).shade(kAmber, 2.4f);
    // The dark gape covers the root of the lower beak, and the upper beak then covers the top of
    // the gape. In another order the beak would look shut or hollow.
    brush.curve({{42, 46}, {26, 46}, {25, 55}, {33, 55}, {42, 56}}).fill(0x6a1a18);
    brush.curve({{40, 28}, {24, 27}, {10, 34}, {3, 46}, {5, 60}, {5, 60}, {14, 49}, {27, 47}, {44, 51}, {48, 40}})
        .shade(kThatch, 2.6f);
    brush.bend({{{14, 36}, {24, 31}, {36, 32}}}).line(0xffffff, 2.6f, 0.8f);
    brush.ellipse({30, 38}, 3.6f, 1.6f).fill(kThatch.dark);
    // The eye alone is enlarged, by 1.18, and moved with it: its middle comes to 4 + 0.42 * 118 =
    // 53.56 and -4 + 0.32 * 118 = 33.76, not to (42, 32).
    brush.within({4, -4, 118, 118}, [&] { angryEye(brush, {42, 32}, ink); });
}

void lion(Brush& brush) {
    lion(brush, kGold);
}
// The mane reaches from -10 to 110 in height and to 112 in width. Shrunk to 84, that becomes about
// -0.4 to 100.4, and 94.
void lion(Brush& brush, const Ink& ink) {
    // His mane needs the room.
    brush.within({0, 8, 84, 84}, [&] { lionsHead(brush, ink); });
}

namespace {

void stagsHead(Brush& brush, const Ink& ink) {
    // Draws a whole antler in one colour and is used twice: for the far one in the middle tone,
    // shrunk, moved to the left and painted before the neck, and for the near one in the light
    // tone.
    const auto antler = [&](uint32_t color) {
        const auto paint = [&](uint32_t ground, float wider) {
            const auto branch = [&](std::initializer_list<Point> points, float width) {
                brush.bend(std::vector<Point>(points)).line(ground, width + wider);
            };
            branch({{60, 44}, {74, 34}, {82, 16}, {76, -6}}, 5.4f);
            branch({{64, 41}, {50, 33}, {46, 18}}, 4.4f);
            branch({{78, 28}, {65, 18}, {62, 2}}, 4.4f);
            branch({{82, 18}, {94, 8}, {97, -6}}, 4.4f);
        };
        // All branches are first laid down dark and 4.6 wider, then once more in their colour,
        // which leaves an edge of 2.3 on either side. Finishing one branch after the other would
        // draw dark lines across the forks.
        paint(ink.dark, 4.6f);
        paint(color, 0);
    };
    // The far one is seen behind the near one.
    brush.within({-24, 0, 92, 92}, [&] { antler(ink.middle); });
    brush.tufts(kStagNeck).shade(ink, 2.6f);
    brush.inside([&] {
        brush.curve({{74, 30}, {64, 62}, {72, 104}, {110, 104}, {110, 30}}).fill(ink.dark, 0.24f);
        for (const Point at : {Point{56, 76}, Point{66, 84}, Point{50, 86}})
            brush.bend({{at, at + Point{3, 7}, at + Point{9, 10}}}).line(ink.dark, 2.2f, 0.6f);
    });
    brush.curve({{68, 46}, {80, 34}, {95, 34}, {90, 46}, {76, 54}}).shade(ink, 2.4f);
    brush.curve({{12, 68}, {20, 65}, {18, 73}, {11, 74}}).fill(0x3a1a0a);
    brush.bend({{{14, 79}, {22, 79}, {30, 76}}}).line(ink.dark, 2.2f, 0.8f);
    // The near antler comes after neck and ear, because it grows from (60, 44), in the middle of
    // the head.
    antler(ink.light);
    angryEye(brush, {47, 56}, ink);
}

}  // namespace

void stag(Brush& brush) {
    stag(brush, kGold);
}
// The highest tips lie at -6, which becomes 10 - 0.06 * 90 = 4.6 and so stays within the sign.
void stag(Brush& brush, const Ink& ink) {
    // With the tips of its antlers.
    brush.within({4, 10, 90, 90}, [&] { stagsHead(brush, ink); });
}

void wolf(Brush& brush, const Ink& ink) {
    // His mane stands up.
    constexpr Point kMane[] = {{50, 22}, {62, -2},  {68, 16}, {84, 6},   {84, 24}, {102, 24}, {94, 40}, {108, 54},
                               {94, 60}, {102, 80}, {86, 78}, {84, 102}, {70, 88}, {56, 104}, {50, 84}, {54, 50}};
    brush.tufts(kMane).shade(ink, 2.6f);
    brush.inside([&] {
        brush.curve({{76, 4}, {68, 44}, {74, 104}, {114, 104}, {114, 4}}).fill(ink.dark, 0.26f);
        for (const Point at : {Point{74, 34}, Point{82, 48}, Point{70, 62}, Point{78, 74}})
            brush.bend({{at, at + Point{7, 4}, at + Point{14, 2}}}).line(ink.dark, 2.4f, 0.6f);
    });
    // He bares his teeth.
    brush.curve({{60, 62}, {44, 74}, {26, 76}, {18, 82}, {28, 90}, {50, 88}, {66, 74}}).shade(ink, 2.4f);
    // The open mouth lies over the lower jaw, and the teeth over the mouth.
    brush.polygon({{14, 64}, {52, 66}, {30, 78}}).fill(0x4a120c);
    // These hang from the upper jaw but are painted before it: the head's edge, at about 66 to 70,
    // then covers their roots at 64. Only the tips, down to 75, are left to see.
    for (const float x : {18.0f, 30.0f, 40.0f}) brush.polygon({{x, 64}, {x + 7, 64}, {x + 3, 75}}).shade(kTusk, 1.2f);
    brush
        .curve({{62, 18},
                {46, 26},
                {34, 42},
                {16, 48},
                {3, 52},
                {2, 62},
                {12, 67},
                {34, 66},
                {54, 70},
                {68, 58},
                {72, 34}})
        .shade(ink, 2.6f);
    brush.curve({{14, 48}, {3, 49}, {1, 57}, {8, 60}, {15, 55}}).fill(0x2a100a);
    brush.polygon({{48, 28}, {50, -8}, {70, 20}}).shade(ink, 2.4f);
    brush.polygon({{53, 20}, {54, 4}, {63, 18}}).fill(ink.dark, 0.6f);
    angryEye(brush, {44, 44}, ink);
}

void mammoth(Brush& brush) {
    brush.within({-4, 6, 92, 92}, [&] { figure::mammoth(brush); });
}

void greatMammoth(Brush& brush) {
    // The snow comes with him.
    brush
        .curve({{14, 87},
                {26, 79},
                {44, 81},
                {62, 77},
                {84, 80},
                {104, 82},
                {108, 91},
                {90, 97},
                {68, 95},
                {46, 99},
                {24, 95}})
        .fillDown(0xffffff, 0xd4e2f6);
    // He is mirrored about the middle of his own 100 units, before within places him, so he turns
    // around on the spot and faces left. The axis at 50 ends up at 10 + 45 = 55 in the sign.
    brush.within({10, 6, 90, 90}, [&] { brush.mirrored(50, [&] { figure::mammoth(brush); }); });
}

void dragon(Brush& brush) {
    constexpr Ink kScales{0x9ed39a, 0x3f7f56, 0x12301f};
    brush.curve({{30, 108}, {22, 78}, {30, 52}, {46, 30}, {66, 36}, {62, 62}, {72, 84}, {84, 108}})
        .shade(kScales, 2.5f);
    brush.curve({{62, 62}, {56, 70}, {60, 88}, {68, 108}, {84, 108}, {72, 84}}).shade(kThatch, 2);
    // Spikes along the back of the neck, each given by one place on its edge: for (22, 84) the tip
    // stands out to (9, 80), and the root reaches from (26, 75) to (23, 93).
    for (const Point at : {Point{22, 84}, Point{23, 66}, Point{32, 47}}) {
        brush.polygon({{at.x + 4, at.y - 9}, {at.x - 13, at.y - 4}, {at.x + 1, at.y + 9}}).shade(kRuby, 2);
    }
    brush.curve({{44, 30}, {30, 18}, {14, 18}, {4, 4}, {22, 6}, {42, 12}, {54, 22}}).shade(kThatch, 2);
    brush.curve({{66, 52}, {82, 56}, {94, 62}, {84, 70}, {62, 66}, {48, 56}}).shade(kScales, 2.4f);
    // The lower teeth come before the head, which covers their tips at 50; the upper ones come
    // after it, as they start on its edge at 53. So the jaws seem to close over each other.
    for (const float x : {70.0f, 78.0f, 86.0f}) brush.polygon({{x, 60}, {x + 3.4f, 50}, {x + 6, 61}}).fill(0xffffff);
    brush.curve({{36, 34}, {46, 20}, {62, 20}, {76, 32}, {94, 38}, {100, 48}, {92, 55}, {72, 54}, {56, 58}, {40, 54}})
        .shade(kScales, 2.5f);
    for (const float x : {68.0f, 77.0f, 86.0f}) brush.polygon({{x, 53}, {x + 3, 62}, {x + 6, 53}}).fill(0xffffff);
    brush.polygon({{56, 33}, {70, 38}, {60, 43}}).fill(0xffd23a).line(kScales.dark, 2);
    brush.path({{63, 35}, {63, 42}}).line(0x140a04, 2);
    // The brow crosses the top of the eye and has to come after it.
    brush.path({{52, 30}, {72, 37}}).line(kScales.dark, 3.4f);
    brush.circle({93, 44}, 2).fill(kScales.dark);
    // The scar that gave him his name.
    brush.path({{34, 68}, {52, 82}}).line(0x8f2a22, 3);
    brush.path({{38, 77}, {44, 70}}).line(0x8f2a22, 2);
    brush.path({{43, 81}, {49, 74}}).line(0x8f2a22, 2);
}

}  // namespace emblem
