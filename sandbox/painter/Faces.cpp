/*
 * Paints a head-and-shoulders portrait as a stack of flat shapes in a space 100 units wide, with
 * the face centred on x = 50. Nothing is kept between calls: each helper reads the same Looks and
 * paints over what the ones before it left, so the order in paintBust decides what hides what. The
 * helpers share fixed coordinates instead of handing each other measurements, so moving the face
 * means moving hair, beard and headgear as well. The ink pointers in Looks are dereferenced
 * without a check and must point to living inks.
 */
#include "sandbox/painter/Faces.h"

#include "sandbox/painter/Brush.h"

using namespace ink;

namespace {

constexpr uint32_t kLash = 0x20120a;
// Horns keep this ink whatever the gear is made of; only the cap between them takes the metal.
constexpr Ink kHorn{0xfffaf0, 0xe2cc9a, 0x6a4a24};

using Headgear = Looks::Headgear;
using Hair = Looks::Hair;
using Beard = Looks::Beard;

/// Half the chin's width.
float chinOf(const Looks& looks) {
    // For a woman only Slim differs, so Strong and Broad both give 8. The face outline and the
    // beard both start from this value, which keeps the beard in step with the chin.
    if (looks.isWoman) return looks.build == Looks::Build::Slim ? 6.6f : 8.0f;
    return looks.build == Looks::Build::Slim ? 8.0f : looks.build == Looks::Build::Strong ? 10.5f : 14.0f;
}

void pauldronsAndCollar(Brush& brush, const Looks& looks) {
    // Broad is asked first, so a broad woman gets 4 and not -3. The value is added on the right
    // and taken off on the left: 4 stretches the shoulders from 8..92 to 4..96, while -3 draws
    // them in to 11..89.
    const float broad = looks.build == Looks::Build::Broad ? 4.0f : looks.isWoman ? -3.0f : 0.0f;
    brush.curve({{8 - broad, 112}, {14 - broad, 88}, {34, 78}, {50, 76}, {66, 78}, {86 + broad, 88}, {92 + broad, 112}})
        .shade(*looks.cloth, 2);
    for (const float side : {-1.0f, 1.0f}) {
        // The plates move out with the shoulders. At broad = 0 they are centred on 14 and 86, at 4
        // on 10 and 90.
        const float x = 50 + side * (36 + broad);
        brush.curve({{x - 17, 106}, {x - 15, 88}, {x, 80}, {x + 15, 88}, {x + 17, 106}}).shade(*looks.armour, 2);
        brush.curve({{x - 11, 108}, {x - 10, 93}, {x, 88}, {x + 10, 93}, {x + 11, 108}})
            .line(looks.armour->dark, 1.4f, 0.6f);
    }
    // The collar comes after both plates and the cloth, because it lies on top of them and carries
    // the stone.
    brush.curve({{33, 80}, {41, 73}, {50, 80}, {59, 73}, {67, 80}, {61, 92}, {50, 96}, {39, 92}})
        .shade(*looks.armour, 1.8f);
    brush.circle({50, 88}, 4.2f).shade(kRuby, 1.3f);
}

void hairBehindHead(Brush& brush, const Looks& looks) {
    // Bald and Short end in the default, as nothing of them shows behind the head. Long and Wild
    // are closed shapes across the whole head; the face is painted over their middle later.
    switch (looks.hair) {
        case Hair::Long:
            brush
                .curve({{50, 10},
                        {70, 16},
                        {77, 40},
                        {80, 74},
                        {82, 96},
                        {66, 92},
                        {50, 80},
                        {34, 92},
                        {18, 96},
                        {20, 74},
                        {23, 40},
                        {30, 16}})
                .shade(*looks.hairInk, 1.8f);
            break;
        case Hair::Wild:
            // A polygon keeps the corners of the tufts, where the long hair uses a curve.
            brush
                .polygon({{50, 6},  {64, 8},  {76, 16}, {80, 27}, {89, 36}, {82, 46}, {90, 58},
                          {80, 66}, {83, 80}, {68, 80}, {50, 74}, {32, 80}, {17, 80}, {20, 66},
                          {10, 58}, {18, 46}, {11, 36}, {20, 27}, {24, 16}, {36, 8}})
                .shade(*looks.hairInk, 1.8f);
            break;
        case Hair::Bun:
            // The bun reaches from y = -6 to 14, where the other headgear has its top. A circlet
            // begins at y = 20 and leaves it free.
            if (looks.headgear == Headgear::None || looks.headgear == Headgear::Circlet)
                brush.circle({50, 4}, 10).shade(*looks.hairInk, 1.8f);
            break;
        default:
            break;
    }
}

void eye(Brush& brush, const Looks& looks, float side) {
    // Told for the right half of the picture, where the nose is on the left.
    const auto at = [&](float x, float y) { return Point{50 + side * x, y}; };
    const bool woman = looks.isWoman;
    // With side = 1 a distance of 4 lands on x = 54, with -1 on x = 46. So the small distances are
    // the corner at the nose for either eye.
    brush.curve({at(4, 45.4f), at(7, 43), at(11.2f, 42.5f), at(15.4f, 44.4f), at(12.4f, 47.2f), at(7.6f, 47.4f)})
        .fill(0xfdf6ea);
    // The iris reaches from y = 41.9 to 47.7, a little more than the white does, so it is painted
    // inside that shape and the lids cut it off.
    brush.inside([&] {
        brush.circle(at(9.7f, 44.8f), 2.9f).fill(0x4a2c14);
        brush.circle(at(9.7f, 44.8f), 1.5f).fill(0x140a04);
        // The glint is moved by a plain Point and not through at(), so it is not mirrored: both
        // eyes shine at the upper left, as from one light.
        brush.circle(at(9.7f, 44.8f) + Point{-1, -1}, 0.8f).fill(0xffffff);
    });
    brush.bend({{at(3.6f, 45.8f), at(7, 42.9f), at(11.2f, 42.3f), at(16, 44.2f)}}).line(kLash, woman ? 1.9f : 1.7f);
    if (woman) brush.path({at(15, 43.8f), at(17.6f, 42.4f)}).line(kLash, 1.3f);
    brush.bend({{at(6.5f, 48), at(10, 48.6f), at(13.5f, 47.6f)}}).line(looks.skin->dark, 0.9f, 0.6f);
    // The thickness opens the brow at its middle and at the nose, while the outer end stays a
    // point. At the middle a man's 2.4 runs from 36.44 to 39.32, a woman's 1.2 from 36.92 to
    // 38.36.
    const float thick = woman ? 1.2f : 2.4f;
    brush
        .polygon({at(4.2f, 39.6f), at(11.4f, 37.4f - thick * 0.4f), at(18, 39.6f), at(11.4f, 37.4f + thick * 0.8f),
                  at(4.4f, 39.8f + thick)})
        .fill(looks.hairInk->dark);
}

void faceOf(Brush& brush, const Looks& looks) {
    const Ink& skin = *looks.skin;
    const float chin = chinOf(looks);
    // A broad man's jaw reaches x = 72, just beyond the temples at 71.5, which makes the face
    // square. For a woman the build does not count here.
    const float jaw = looks.isWoman ? 18.0f : looks.build == Looks::Build::Broad ? 22.0f : 19.5f;
    // The neck starts at y = 58, well above the chin at 70, so that the face covers its upper end
    // and no gap can show.
    brush.polygon({{41, 58}, {59, 58}, {60, 80}, {50, 86}, {40, 80}})
        .fillDown(skin.dark, skin.middle)
        .line(skin.dark, 1.2f);
    // The ears sit on the widest part of the face, at 28.5 and 71.5. Being painted before it, they
    // lose their inner halves to it.
    for (const float side : {-1.0f, 1.0f}) brush.ellipse({50 + side * 21.5f, 46}, 4, 6.4f).shade(skin, 1.4f);
    // Only filled here. The outline waits until the shading inside is done, or the shadows would
    // lie over it.
    brush
        .curve({{50, 18},
                {66, 22},
                {71.5f, 38},
                {50 + jaw, 54},
                {50 + chin, 67},
                {50, 70},
                {50 - chin, 67},
                {50 - jaw, 54},
                {28.5f, 38},
                {34, 22}})
        .fillDown(skin.light, skin.middle);
    brush.inside([&] {
        // The half that is turned away from the light, and the shadow of cheek and chin.
        brush.polygon({{58, 14}, {54, 40}, {55, 54}, {52, 60}, {58, 74}, {80, 74}, {80, 14}}).fill(skin.dark, 0.2f);
        brush.polygon({{30, 50}, {40, 58}, {43, 70}, {26, 66}}).fill(skin.dark, 0.12f);
        brush.ellipse({42, 29}, 9, 5).fillOut(0xffffff, 0xffffff, 0.4f, 0);
    });
    // This still draws the face's outline, as the shapes within inside() do not replace the
    // current one. A new shape put between would take the line instead.
    brush.line(skin.dark, 1.7f);
    for (const float side : {-1.0f, 1.0f}) eye(brush, looks, side);
    brush.bend({{{53, 42}, {53.6f, 50}, {55, 54.4f}, {50.6f, 56}, {47.4f, 54.8f}}}).line(skin.dark, 1.5f, 0.9f);
    if (looks.isWoman) {
        brush.curve({{43.6f, 62}, {48, 60.3f}, {50, 60.9f}, {52, 60.3f}, {56.4f, 62}, {50, 64.9f}}).fill(0xb5302f);
        brush.path({{44, 62}, {56, 62}}).line(0x6a1414, 0.9f);
    } else {
        brush.path({{43, 62}, {57, 62}}).line(0x5a2418, 1.9f);
        brush.path({{46, 66.2f}, {54, 66.2f}}).line(skin.dark, 1.1f, 0.6f);
    }
    // The scar runs across the eye on the right, whose middle is at about 59.7, 44.8, so it has to
    // come after the eyes.
    if (looks.hasScar) {
        brush.path({{63.5f, 33}, {59, 44}, {61.5f, 54}}).line(0x8f2a22, 1.8f);
        brush.path({{61, 37}, {65, 39}}).line(0x8f2a22, 1);
        brush.path({{58, 50}, {63, 50.6f}}).line(0x8f2a22, 1);
    }
}

void beardOf(Brush& brush, const Looks& looks) {
    const Ink& hair = *looks.hairInk;
    if (looks.beard == Beard::None) return;
    // How far the chin differs from 10: -2 for a slim man, 0.5 for a strong one, 4 for a broad
    // one. A short beard takes all of it, 9 to 15 units to each side; longer ones take 0.6 of it,
    // 11.8 to 15.4.
    const float chin = chinOf(looks) - 10;
    if (looks.beard != Beard::Moustache) {
        const float tip = looks.beard == Beard::Short ? 75.0f : looks.beard == Beard::Full ? 88.0f : 104.0f;
        const float wide = looks.beard == Beard::Short ? 11 + chin : 13 + chin * 0.6f;
        brush
            .polygon({{29.5f, 48},
                      {34, 56},
                      {42, 58.5f},
                      {50, 57.4f},
                      {58, 58.5f},
                      {66, 56},
                      {70.5f, 48},
                      {68, 64},
                      {50 + wide, tip - 7},
                      {54, tip},
                      {46, tip},
                      {50 - wide, tip - 7},
                      {32, 64}})
            .shade(hair, 1.8f);
        // The beard has just covered the mouth that faceOf painted, so a new one is put on top.
        brush.path({{44, 63}, {56, 63}}).line(0x4a1812, 2.4f);
        if (looks.beard == Beard::Long) {
            // Only the long beard, whose tip is at 104, goes far enough down to carry both rings.
            for (const float y : {88.0f, 94.0f}) brush.box({44.5f, y, 11, 3.2f}, 1.4f).shade(kGold, 1);
        }
        return;
    }
    // At the middle the moustache ends at y = 61, just above the mouth at 62, so here the mouth of
    // the face stays.
    brush
        .curve({{50, 56.8f},
                {58, 57.4f},
                {64, 62},
                {70, 60.4f},
                {65, 66},
                {56, 64.4f},
                {50, 61},
                {44, 64.4f},
                {35, 66},
                {30, 60.4f},
                {36, 62},
                {42, 57.4f}})
        .shade(hair, 1.3f);
}

void hairAboveFace(Brush& brush, const Looks& looks) {
    const Ink& hair = *looks.hairInk;
    // All other styles share the same hair over the brow; what tells Short, Long, Wild and Bun
    // apart is painted behind the head.
    if (looks.hair == Hair::Bald) return;
    if (looks.isWoman) {
        // The outline goes over the top from temple to temple and comes back along the hairline,
        // which leaves the face open. The men's shape below works alike, but ends higher at the
        // ears.
        brush
            .curve({{26.5f, 50},
                    {25, 28},
                    {36, 13},
                    {50, 9},
                    {64, 13},
                    {75, 28},
                    {73.5f, 50},
                    {69, 36},
                    {60, 26},
                    {46, 22},
                    {36, 30},
                    {31, 38}})
            .shade(hair, 1.7f);
        return;
    }
    brush
        .curve({{27.5f, 46},
                {25, 28},
                {33, 14},
                {48, 9},
                {64, 11},
                {74, 24},
                {72.5f, 46},
                {69, 35},
                {64, 28},
                {52, 27},
                {42, 24},
                {34, 29},
                {31, 36}})
        .shade(hair, 1.7f);
    brush.bend({{{38, 18}, {48, 14}, {60, 17}}}).line(hair.light, 1.5f, 0.6f);
}

void helmetOn(Brush& brush, const Ink& metal) {
    // The points run round the outside and return along the opening, so that eyes and mouth stay
    // visible between x = 31.5 and 68.5.
    brush
        .curve({{25, 72},
                {22, 44},
                {28, 20},
                {50, 4},
                {72, 20},
                {78, 44},
                {75, 72},
                {68, 64},
                {68.5f, 42},
                {61, 35},
                {50, 33},
                {39, 35},
                {31.5f, 42},
                {32, 64}})
        .shade(metal, 2);
    // The nose guard reaches down to y = 55 over the finished face, one reason why headgear is
    // painted last.
    brush.polygon({{46.6f, 4}, {53.4f, 4}, {53.4f, 50}, {50, 55}, {46.6f, 50}}).shade(kGold, 1.4f);
    brush.bend({{{32, 32}, {34, 22}, {42, 14}}}).line(0xffffff, 2.2f, 0.6f);
}

void hornsOn(Brush& brush, const Ink& metal) {
    // Drawn for the left side only; the right one is the same shape mirrored about x = 50. Both
    // come before the cap, which hides their roots.
    const auto horn = [&] {
        brush.curve({{30, 26}, {16, 24}, {8, 10}, {10, -12}, {2, 0}, {0, 18}, {8, 32}, {24, 37}}).shade(kHorn, 1.8f);
    };
    horn();
    brush.mirrored(50, horn);
    brush.curve({{24, 38}, {27, 18}, {38, 7}, {50, 4}, {62, 7}, {73, 18}, {76, 38}, {64, 32}, {50, 30}, {36, 32}})
        .shade(metal, 2);
    // Two strokes along one path make a band with edges: 5.4 dark under 2.8 light leaves 1.3 of
    // dark on either side. The other hats do the same.
    brush.bend({{{25, 36}, {50, 29}, {75, 36}}}).line(metal.dark, 5.4f).line(metal.light, 2.8f);
    brush.polygon({{47, 5}, {53, 5}, {54, 31}, {46, 31}}).fill(metal.dark, 0.35f);
}

void pointedHatOn(Brush& brush, const Ink& cloth) {
    // The cone comes first, so that the brim hides its lower edge. Its tip at y = -26 stays within
    // the 30 units that hats may use above the picture.
    brush.curve({{28, 27}, {36, 2}, {48, -18}, {66, -26}, {62, -12}, {66, 6}, {72, 27}, {50, 31}}).shade(cloth, 2);
    brush.curve({{2, 32}, {24, 23}, {50, 26}, {76, 23}, {98, 32}, {74, 36}, {50, 37}, {26, 36}}).shade(cloth, 2);
    brush.bend({{{29, 23}, {50, 27}, {71, 23}}}).line(kGold.dark, 5).line(kGold.middle, 3);
}

void featherCapOn(Brush& brush, const Ink& cloth) {
    // The feather is painted before the cap, which then covers the end of its quill.
    brush.curve({{70, 22}, {74, 4}, {88, -14}, {99, -18}, {98, -2}, {88, 14}, {76, 26}}).shade(kRuby, 1.8f);
    brush.path({{73, 22}, {95, -12}}).line(kRuby.dark, 1.2f, 0.7f);
    brush.curve({{24, 32}, {22, 20}, {34, 6}, {56, 2}, {74, 10}, {78, 26}, {66, 22}, {50, 24}, {36, 28}})
        .shade(cloth, 2);
    brush.bend({{{24, 33}, {40, 26}, {60, 22}, {79, 27}}}).line(cloth.dark, 5.6f).line(cloth.middle, 3);
}

void hoodOn(Brush& brush, const Ink& cloth) {
    // The hood falls to y = 94 over the shoulders. Its inner edge leaves the face free, as with
    // the helmet.
    brush
        .curve({{21, 94},
                {17, 56},
                {24, 18},
                {50, -4},
                {76, 18},
                {83, 56},
                {79, 94},
                {69, 80},
                {71, 48},
                {64, 26},
                {50, 18},
                {36, 26},
                {29, 48},
                {31, 80}})
        .shade(cloth, 2);
    brush.bend({{{27, 60}, {29, 36}, {38, 20}, {50, 13}}}).line(cloth.light, 1.8f, 0.5f);
}

void crownOn(Brush& brush) {
    brush.polygon({{26, 2}, {38, 13}, {50, -8}, {62, 13}, {74, 2}, {71, 28}, {50, 31}, {29, 28}}).shade(kGold, 1.9f);
    brush.bend({{{30, 23}, {50, 26}, {70, 23}}}).line(kGold.dark, 1.4f, 0.7f);
    brush.circle({50, 16}, 3.4f).shade(kRuby, 1.1f);
}

void circletOn(Brush& brush) {
    brush.bend({{{27, 29}, {38, 26}, {50, 29}, {62, 26}, {73, 29}}}).line(kGold.dark, 4.2f).line(kGold.middle, 2.4f);
    brush.polygon({{50, 20}, {54.4f, 28}, {50, 36}, {45.6f, 28}}).shade(kRuby, 1.2f);
}

void headgearOn(Brush& brush, const Looks& looks) {
    // Each kind is listed and there is no default, so a compiler can warn when a new one is
    // forgotten. Crown and circlet ignore the gear ink and are always gold with a ruby.
    switch (looks.headgear) {
        case Headgear::None:
            break;
        case Headgear::Helmet:
            return helmetOn(brush, *looks.gear);
        case Headgear::Horns:
            return hornsOn(brush, *looks.gear);
        case Headgear::PointedHat:
            return pointedHatOn(brush, *looks.gear);
        case Headgear::FeatherCap:
            return featherCapOn(brush, *looks.gear);
        case Headgear::Hood:
            return hoodOn(brush, *looks.gear);
        case Headgear::Crown:
            return crownOn(brush);
        case Headgear::Circlet:
            return circletOn(brush);
    }
}

}  // namespace

// From back to front: the face must cover the hair behind it, the beard lies over collar and chin,
// and the hair over the brow must be there before a hat is put on it.
void paintBust(Brush& brush, const Looks& looks) {
    hairBehindHead(brush, looks);
    pauldronsAndCollar(brush, looks);
    faceOf(brush, looks);
    beardOf(brush, looks);
    hairAboveFace(brush, looks);
    headgearOn(brush, looks);
}
