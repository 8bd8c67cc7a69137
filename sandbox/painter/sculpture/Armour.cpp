/*
 * Dresses a posed figure in plate or in scales: bodies are added to the sculpture at places of the
 * bones, shaped with a chisel, and given a dye and a relief that are worked out for a place on the
 * surface. The two share the same measures, such as the distance to an edge or to the sash, so
 * that what is gold is also what is raised. For plate, a single print decides the look of the
 * chest: where it is empty there is a pointed waist plate with a jewel, otherwise a beast on
 * breastplate and flap. The bones are read as they stand, so the pose has to be finished before.
 */
#include "sandbox/painter/sculpture/Print.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

/// Those who do wear a sash in the colour of their house.
bool rules(const Looks& looks) {
    // Who passes this test also gets an empty print in plateArmour, so that sash and beast never
    // share a chest.
    return looks.headgear == Looks::Headgear::Crown;
}

/// How far a place of the breastplate is within its upper part: less than 0 on the plate below, which ends in a point.
float aboveWaistPlate(const Vector& at) {
    // Both halves are alike through abs. The slope makes the plate highest in the middle: 10 to
    // the side it adds 5.5, which puts the border 5.5 lower there. The last term blunts the tip.
    const float x = std::abs(at.x);
    return at.y + 15.5f + 0.55f * x + 2.2f * smooth(4, 0, x);
}

/// The edges of a breastplate: at the neck, at the arms and of the plate at the waist.
float breastEdges(const Vector& at, float wide, bool hasPoint) {
    // The neck edge is an oval around y = 4, 8.6 high and about 10 wide, as x is divided by the
    // root of 1.35. The arm edge is a parabola: for a width of 19 it lies at 15.2 where y is -13,
    // and at 14 where y is -3. The largest value wins instead of a sum, so crossing edges grow no
    // brighter or higher.
    const float x = std::abs(at.x);
    const float neck = std::sqrt(at.x * at.x / 1.35f + (at.y - 4) * (at.y - 4));
    const float arms = x - 0.8f * wide + 0.012f * (at.y + 13) * (at.y + 13);
    const float point = hasPoint ? line(aboveWaistPlate(at), 0.2f, 1.5f) : 0;
    return std::max({line(neck, 8.6f, 1.5f), line(arms, 0, 1.5f), point});
}

// Counts in scales instead of lengths: a y of -6 becomes 2. The minus lets rows count downwards.
Shingle scaleAt(const Vector& at) {
    constexpr float kWide = 3.6f;
    constexpr float kHigh = 3;
    return {around(at) / kWide, -at.y / kHigh};
}

/// A broad sash from a shoulder to the other hip: how far a place is from its middle.
float besideSash(const Vector& at) {
    // The squares of 0.78 and 0.62 add up to about 1, so this is nearly a true distance and can be
    // compared with kHalfSash. Its sign tells the side; the middle passes through (0, -14).
    return 0.78f * at.x - 0.62f * (at.y + 14);
}

constexpr float kHalfSash = 4.2f;

float onSash(const Vector& at) {
    return line(besideSash(at), 0, 2 * kHalfSash);
}

// The sine runs across the sash, so the folds lie along it, about 3.3 apart and between 0.65 and
// 1.35 high. The inner sine makes them waver.
float sashFolds(const Vector& at) {
    return 1 + 0.35f * std::sin(1.9f * besideSash(at) + 0.8f * std::sin(0.2f * at.x));
}

void wearSash(const Vector& at, const Stuff& cloth, const Vector& gold, Stuff& stuff) {
    // The cloth replaces the whole stuff, which cannot be done by halves, hence a sharp limit at
    // 0.5 instead of a blend.
    if (onSash(at) < 0.5f) return;
    stuff = cloth;
    // The hem begins 3.3 from the middle. It changes nothing but the colour, and so keeps the
    // other properties of the cloth.
    if (std::abs(besideSash(at)) > kHalfSash - 0.9f) stuff.colour = gold;
}

void breastplate(Sculpture& sculpture, const Bones& bones, const Looks& looks, const Print& print) {
    Body& body = sculpture.add(bones.chest, metalOf(looks.armour()));
    trunk(body, bones, looks, 1.3f);
    Chisel(body).add(5).limb({0, -4, 11.6f}, {0, -29, 10.6f}, 1.6f, 1.2f);
    constexpr float kPrint = 17;
    // Puts the centre of the picture at y = -14. Places at the back are sent to one corner of its
    // range, or the beast would appear there a second time.
    const auto printAt = [](const Vector& at) { return at.z > 0 ? Point{at.x, at.y + 14} : Point{kPrint, kPrint}; };
    const float wide = bones.frame.chest;
    const bool hasPoint = print.isEmpty();
    const bool hasSash = rules(looks);
    // The dye stays with the body after this function has returned, so it holds copies and no
    // references. Later layers cover earlier ones: shade, gold edges, print, and the sash over
    // them.
    body.dye = [=, cloth = clothOf(*looks.cloth), gold = colour(edgingOf(*looks.metal).middle)](const Vector& at,
                                                                                                Stuff& stuff) {
        // Without a point, 9 stands for a distance far from the dark groove at -1.2, which then
        // leaves no trace.
        const float below = hasPoint ? aboveWaistPlate(at) : 9;
        const float shade = between(0.72f, 1.15f, smooth(-30, -2, at.y)) * between(1, 0.6f, bell(below, -1.2f, 1.6f));
        stuff.colour = (stuff.colour * shade).towards(gold, breastEdges(at, wide, hasPoint));
        print.lay(printAt(at), kPrint, stuff);
        if (hasSash) wearSash(at, cloth, gold, stuff);
    };
    body.relief = [=](const Vector& at) {
        const float plate = hasPoint ? 0.5f * smooth(0.3f, -0.3f, aboveWaistPlate(at)) : 0;
        const float own = 0.35f * breastEdges(at, wide, hasPoint) + plate + 0.4f * print.cover(printAt(at), kPrint);
        // Folds take the place of the metal's relief instead of being added to it, or edges, beast
        // and wear would show through the cloth.
        return between(own + wear(at), sashFolds(at), hasSash ? onSash(at) : 0);
    };
}

/// Collar of plates around the neck.
void gorget(Sculpture& sculpture, const Bones& bones, const Stuff& metal, const Stuff& edging) {
    const float wide = bones.frame.neck + 2.4f;
    const Place place = collar(bones).at({}, {.nod = 14});
    Body& body = sculpture.add(place, metal);
    Chisel(body)
        .cone({0, -1.2f, 1}, {wide + 5.5f, 2.4f, wide + 4}, 0.68f, 0.9f)
        .cone({0, 1.8f, 0.3f}, {wide + 1.5f, 2.6f, wide + 1.5f}, 0.9f, 0.6f);
    // The rims have a body of their own because their metal differs. It shares the tilted place,
    // so they stay on the plates when the tilt changes.
    Body& edges = sculpture.add(place, edging);
    Chisel(edges)
        .ring({0, 4.3f, 0.3f}, {0.9f * wide + 1.2f, 0.7f, 0.9f * wide + 1.2f}, 0.6f)
        .ring({0, -2.8f, 1}, {wide + 5.3f, 0.7f, wide + 3.8f}, 0.55f);
}

/// Where the edges of the breastplate meet.
void jewel(Sculpture& sculpture, const Bones& bones, const Stuff& setting, const Ink& gem) {
    constexpr Vector kAt{0, -14, 13.2f};
    Body& rim = sculpture.add(bones.chest, setting);
    Chisel(rim).ball(kAt, {3.1f, 3.6f, 1.5f});
    // The middle of the stone lies 0.9 before that of its setting, so that it stands out of it.
    Body& stone = sculpture.add(bones.chest, {.kind = Stuff::Kind::Leather, .colour = colour(gem.middle), .gloss = 1});
    Chisel(stone).ball(kAt + Vector{0, 0, 0.9f}, {1.9f, 2.4f, 1.3f});
}

/// Plates from the belt down to the thighs.
void faulds(Sculpture& sculpture, const Bones& bones, const Stuff& metal, const Stuff& edging) {
    constexpr int kPlates = 3;
    constexpr float kHigh = 4;
    const Frame& frame = bones.frame;
    Body& body = sculpture.add(bones.hips.at({0, 7.8f, 0}, {.nod = kSag}), metal);
    const Chisel chisel(body);
    for (int i = 0; i < kPlates; ++i) {
        const auto step = static_cast<float>(i);
        // A plate is 4 lower and 1 wider than the one before, so the lower ones stand out from
        // under the upper ones.
        chisel.cone({0, -1 - kHigh * step, 0}, {frame.hips + 1.9f + step, 2.9f, 12.2f + 0.9f * step}, 0.94f, 0.4f);
    }
    // The last plate has its middle at -1 - 4 * 2 = -9; its gold edge lies 1.9 below, at -10.9.
    // Dye and relief both use it.
    constexpr float kEdge = -1 - kHigh * (kPlates - 1) - 1.9f;
    body.dye = [gold = edging.colour](const Vector& at, Stuff& stuff) {
        // 3.9 is the depth of the first plate's middle, 1, and its 2.9 below that. With steps of
        // kHigh the shading keeps pace with the plates, so change these numbers together with the
        // cones.
        stuff.colour = (stuff.colour * (0.85f * overlap(at.y + 3.9f, kHigh))).towards(gold, line(at.y, kEdge, 1.4f));
    };
    body.relief = [](const Vector& at) { return bulges(at.y + 3.9f, kHigh) + 0.3f * line(at.y, kEdge, 1.4f); };
    for (const Side side : kSides) {
        const Bones::Leg& leg = bones.leg(side);
        // Laid along the line from knee to hip, so that the plate follows a bent leg.
        const Place thigh = Place::along(leg.hip, leg.hip - leg.knee, bones.hips.front());
        Body& tasset = sculpture.add(thigh, metal);
        const Vector middle{sign(side) * 3.6f, -11, 0};
        // What is carved out is 1.2 narrower and 3 lower than this, which leaves a wall at the
        // sides, a closed top and an open lower end.
        const Vector size{frame.leg + 2.6f, 9, frame.leg + 4.4f};
        const Turn outwards{.lean = sign(side) * -7};
        // One sees that it is hollow where a leg is lifted.
        Chisel(tasset)
            .cone(middle, size, 0.85f, 0.6f, outwards)
            .carve(0.3f)
            .cone(middle - Vector{0, 3, 0}, {size.x - 1.2f, size.y, size.z - 1.2f}, 0.85f, 0.6f, outwards);
        // The hem below -17.6 is gold here and raised in the relief; both limits have to move
        // together.
        tasset.dye = [gold = edging.colour](const Vector& at, Stuff& stuff) {
            stuff.colour = at.y < -17.6f ? gold : stuff.colour * overlap(at.y + 17.6f, 6);
        };
        tasset.relief = [](const Vector& at) { return 0.35f * smooth(-17.3f, -17.8f, at.y) + bulges(at.y + 17.6f, 6); };
    }
}

}  // namespace

void flap(Sculpture& sculpture, const Bones& bones, const Stuff& cloth, const Stuff& edging, const Print& print) {
    Body& body = sculpture.add(lap(bones), cloth);
    const float front = 14.4f;
    Chisel(body).cone({0, -12, front - 2.5f}, {7.4f, 17, 4}, 0.8f, 0.8f);
    body.dye = [gold = edging.colour, print](const Vector& at, Stuff& stuff) {
        // The beast is for the front alone. The gold comes after it and covers it at the hem,
        // whose sides spread downwards: 5.4 from the middle at y = 0, and 6.44 at -26.
        if (at.z > 0) print.lay({at.x, at.y + 17}, 11, stuff);
        stuff.colour =
            stuff.colour.towards(gold, std::max(line(at.y, -26, 2), line(std::abs(at.x), 5.4f - 0.04f * at.y, 0.9f)));
    };
    body.relief = [](const Vector& at) { return 0.5f * drapery(at); };
}

// Metal and cloth of the looks are dereferenced untested and have to be set.
void plateArmour(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Stuff metal = metalOf(looks.armour());
    const Stuff edging = metalOf(edgingOf(*looks.metal));
    // It is on his shield, or else on his chest.
    const Print print(looks.tool == Looks::Tool::Shield || rules(looks) ? nullptr : beastOf(looks));
    breastplate(sculpture, bones, looks, print);
    if (print.isEmpty()) jewel(sculpture, bones, edging, *looks.cloth);
    if (!looks.hasFur()) gorget(sculpture, bones, metal, edging);
    faulds(sculpture, bones, metal, edging);
    flap(sculpture, bones, clothOf(*looks.cloth), edging, print);
    Body& cloth = sculpture.add(bones.hips, clothOf(*looks.cloth));
    skirt(cloth, bones, 0.6f, 1.2f);
    cloth.relief = drapery;
    belt(sculpture, bones, looks, leatherOf(ink::kLeather));
    if (looks.hasOwnPauldrons()) pauldrons(sculpture, bones, metal, edging, 1.12f);
}

void scaleArmour(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Stuff edging = metalOf(edgingOf(*looks.metal));
    Body& body = sculpture.add(bones.chest, metalOf(looks.armour()));
    trunk(body, bones, looks, 1);
    // Trunk and skirt are one body, so the rows of scales run on over the waist without a seam.
    skirt(body, bones, 0.4f, 2.6f);
    // Clasps of a cloak leave no room for a strap.
    const bool hasStrap = looks.cape == nullptr;
    // Without a strap there is a cape, which is why it can be dereferenced here.
    if (!hasStrap && !looks.hasFur()) jewel(sculpture, bones, edging, *looks.cape);
    body.dye = [hasStrap, strap = leatherOf(ink::kLeather), gold = edging.colour](const Vector& at, Stuff& stuff) {
        const Shingle scale = scaleAt(at);
        // Gives scales different tones, from 0.78 to 1.02, by their number.
        const float shade = 0.9f + 0.12f * std::sin(7.3f * scale.number);
        // As stuff.dot grows from 0.6 to 1.8 the pattern fades into an even 0.8 of the colour,
        // since scales finer than that would only flicker.
        const float seen = smooth(1.8f, 0.6f, stuff.dot);
        stuff.colour = stuff.colour * between(0.8f, between(0.3f, 1.25f, scale.down) * shade, seen);
        if (hasStrap) wearStrap(at, strap, gold, stuff);
    };
    body.relief = [hasStrap](const Vector& at) {
        const Shingle scale = scaleAt(at);
        // The lower end is the highest, and the square rounds it off: where down is 1, it is 0.8
        // in the middle and 0.55 where across is 1.
        const float own = 0.8f * scale.down - 0.25f * scale.across * scale.across;
        return hasStrap ? between(own, strapRelief(at), onStrap(at)) : own;
    };
    Body& cloth = sculpture.add(bones.hips, clothOf(*looks.cloth));
    skirt(cloth, bones, 0.62f, 1.6f);
    cloth.relief = drapery;
    scarf(sculpture, bones, clothOf(*looks.cloth));
    belt(sculpture, bones, looks, leatherOf(ink::kLeather));
    // Pauldrons take the metal itself, while the scales take what armour() gives.
    if (looks.hasOwnPauldrons()) pauldrons(sculpture, bones, metalOf(*looks.metal), edging, 1);
}

}  // namespace sculpture
