/*
 * Builds soft headgear from cloth, leather and feathers as bodies in the head's place. A function
 * adds a body, shapes it with a chisel, often cuts it off at a rim to free the face, then gives it
 * a relief for its folds and sometimes a dye for its pattern. Shapes that reach below the rim are
 * added after that cut, or as bodies of their own. Some hanging ends are told in the chest's
 * numbers through Wearer::fall, so a turned head doesn't swing them aside. The ink in looks.gear
 * must be set, as it is followed without a check.
 */
#include "sandbox/painter/sculpture/Headgear.h"

namespace sculpture::hats {

namespace {

/// Soft folds that run around.
float folds(const Vector& at) {
    // The inner sine bends the folds so that they don't look ruled. The two waves add up to 0.32
    // at most either way, so a caller's factor sets the depth: 1.6 gives folds of about 0.5.
    // Callers swap the coordinates to make the folds run another way.
    return 0.22f * std::sin(1.1f * at.y + 0.35f * at.x + std::sin(0.5f * at.x)) +
           0.1f * std::sin(2.3f * at.y - 0.8f * at.x + at.z * 0.3f);
}

/// Round and soft: it hangs down on both sides.
Lanes feltBrim(const Spots& at) {
    constexpr float kWide = 17;
    constexpr float kLong = 18.5f;
    constexpr float kThick = 0.35f;
    const Lanes x = at.x * (1 / kWide);
    const Lanes z = at.z * (1 / kLong);
    // Adding kThick here makes up for taking it off at the end, so the cloth ends just at kWide:
    // at x = 17, z = 0 this is 0.35, and if the place also lies in the sheet's middle the result
    // is 0.
    const Lanes aside = (root(x * x + z * z) - 1) * kWide + kThick;
    // The square of x lets the sheet sink by 3.4 at either side, while the front and the back stay
    // up.
    const Lanes over = size(at.y + 3.4f * x * x - 0.7f * wave(0.9f * x + 0.8f * z + 0.1f));
    const Lanes out = most(aside, lanes(0));
    // It isn't as far as it seems where it is steep.
    return 0.85f * (root(out * out + over * over) - kThick);
}

}  // namespace

void pointedHat(const Wearer& wearer) {
    const Ink& cloth = *wearer.looks.gear;
    Body& body = wearer.add(clothOf(cloth));
    const Chisel chisel(body);
    chisel.add(2).strap(
        roundSections({{0, 7.5f, -1.8f}, {0, 14, -2.5f}, {0.8f, 21, -4.5f}, {3, 26, -9}, {7.5f, 25.5f, -13}}, 9, 0.9f));
    // This cuts the hat's body only. The brim and the band are bodies of their own, so they may
    // lie lower than the cut.
    cutBelow(chisel, {.height = 5.4f, .rise = 6});
    body.relief = [](const Vector& at) { return 1.6f * folds(at); };
    Body& brim = wearer.add(clothOf(cloth));
    Chisel(brim).shape({0, 7, -1.6f}, 19, feltBrim, {.nod = -6});
    brim.relief = [](const Vector& at) { return 0.6f * folds({at.z, at.x, at.y}); };
    Body& band = wearer.add(leatherOf(ink::kLeather));
    Chisel(band).ring({0, 8.8f, -1.9f}, {9, 1.3f, 9.4f}, 0.5f, {.nod = -6});
    gem(wearer, {0, 9.9f, 7.7f}, 1.2f, *wearer.looks.cloth, ink::kGold);
}

void featherCap(const Wearer& wearer) {
    const Ink& cloth = *wearer.looks.gear;
    Body& body = wearer.add(clothOf(cloth));
    const Chisel chisel(body);
    chisel.ball({0, 8, -2}, {8.8f, 6.6f, 10.4f}, {.nod = -8});
    cutBelow(chisel, {.height = 6.2f, .rise = 5});
    // The peak comes after the cut, which would take its tip: at z = 16 the rim has risen to about
    // 7.7, but the tip lies at 6.8.
    chisel.add(3).limb({0, 8.4f, 5}, {0, 6.8f, 16}, 3.2f, 0.7f);
    body.relief = [](const Vector& at) { return folds(at); };
    Body& brim = wearer.add(clothOf(cloth));
    brim.stuff.colour = brim.stuff.colour.towards(colour(cloth.dark), 0.35f);
    // The band leaves 38 degrees free on either side of the front, where the peak is. Its 284
    // degrees make 7 pieces and so 8 sections, of which the first and the last are narrowed to let
    // the brim run out.
    std::vector<Section> sections =
        Rim{.height = 7.4f, .rise = 4, .wide = 9.8f}.band(38, 322, {.width = 2.4f, .thick = 0.45f}, -0.3f);
    for (Section* end : {&sections.front(), &sections.back()}) end->width = 0.8f;
    Chisel(brim).strap(sections);
    const auto feather = [&wearer](const Ink& ink, const std::vector<Vector>& through, float width) {
        lock(wearer.sculpture, wearer.bones.head, ink,
             {.through = through, .width = width, .thick = 0.45f, .front = {0.8f, 0.2f, 0.6f}});
    };
    feather(ink::kCloth, {{9, 8, 3}, {12, 14, -2}, {13, 20, -9}, {11, 22, -18}}, 2.3f);
    feather(*wearer.looks.cloth, {{9, 8, 2}, {12.5f, 12, -4}, {14, 15, -12}}, 1.7f);
    gem(wearer, {9.6f, 8, 2.6f}, 1, *wearer.looks.cloth, ink::kGold);
}

void hood(const Wearer& wearer) {
    const Ink& cloth = *wearer.looks.gear;
    // Both are static so that the dye, which is kept in the body, can use them without a capture.
    // The carving and the hem share them, so the hem follows the opening when it changes.
    static constexpr Vector kOpening{0, -2.5f, 10.5f};
    static constexpr Vector kOpeningSize{9.2f, 14.4f, 14};
    Body& body = wearer.add(clothOf(cloth));
    const Chisel chisel(body);
    chisel.ball({0, 3.4f, -2.8f}, {10.7f, 12, 12.2f});
    // Its tip hangs down behind.
    chisel.add(5).limb({0, 10, -9}, {0, 8.5f, -17}, 5, 1.5f);
    chisel.add(5).at(wearer.fall({0, 7, -3})).ball({0, 0, 0}, {12.5f, 9, 10.5f});
    // Both cuts come after all that is added, so they open the part on the shoulders, too. The
    // second makes room for the head and leaves a wall: 10.7 - 9.2 = 1.5 at the sides.
    chisel.carve(0.8f).ball(kOpening, kOpeningSize);
    chisel.carve(0.5f).ball({0, 3, -1.6f}, {9.2f, 10.4f, 10.6f});
    body.relief = [](const Vector& at) { return 0.7f * folds({at.y, at.z, at.x}); };
    body.dye = [hem = colour(wearer.looks.metal->middle)](const Vector& at, Stuff& stuff) {
        const Vector off = at - kOpening;
        // In these shares the opening is a ball of radius 1. Times 9, about its half width, they
        // become a rough distance again: a share of 1.1 lies 0.9 beyond the edge.
        const Vector share{off.x / kOpeningSize.x, off.y / kOpeningSize.y, off.z / kOpeningSize.z};
        stuff.colour = stuff.colour.towards(hem, 0.85f * line(9 * (share.length() - 1), 1.3f, 0.7f));
    };
    // The collar belongs to the chest's place, not to the head's, so it stays on the shoulders
    // when the head turns. Its width follows theirs.
    Body& collar = wearer.sculpture.add(wearer.bones.chest, clothOf(cloth));
    const float wide = 0.82f * wearer.bones.frame.shoulders;
    Chisel(collar).ring({0, 1.8f, -0.5f}, {wide, 2.8f, 11}, 2.3f, {.nod = 8});
    collar.relief = [](const Vector& at) { return 0.9f * folds({0.5f * at.x, 1.6f * at.y, at.z}); };
}

void turban(const Wearer& wearer) {
    const Ink& cloth = *wearer.looks.gear;
    Body& body = wearer.add(clothOf(cloth));
    const Chisel chisel(body);
    chisel.ball({0, 9.5f, -1.8f}, {7.5f, 6.5f, 8.6f});
    chisel.ring({0, 8.4f, -1.5f}, {8, 2.9f, 9.4f}, 2.3f, {.nod = -4, .lean = 13})
        .ring({0, 8.6f, -1.5f}, {8.2f, 2.9f, 9.6f}, 2.3f, {.nod = -4, .lean = -13})
        .ring({0, 12.2f, -2}, {5.8f, 2.4f, 7}, 2.1f, {.nod = -6, .lean = 12});
    body.relief = [](const Vector& at) {
        // With this sign slant * at.x is 0.24 times the distance from the middle. The windings
        // thus run down to both sides and meet at x = 0 without a step.
        const float slant = at.x > 0 ? 0.24f : -0.24f;
        return 0.16f * std::sin(3.4f * (at.y + slant * at.x)) + 0.3f * folds(at);
    };
    lock(wearer.sculpture, wearer.bones.head, ink::kCloth,
         {.through = {{0, 11, 9.6f}, {0.4f, 17, 9.6f}, {2, 22, 7}, {5.5f, 23.5f, 4}},
          .width = 1.8f,
          .thick = 0.5f,
          .front = {0, 0, 1}});
    gem(wearer, {0, 10.2f, 10.2f}, 1.7f, *wearer.looks.cloth, ink::kGold);
    // The first two places are the head's and the last two the chest's: the loose end starts at
    // the turban wherever the head looks, yet hangs down along the body.
    lock(wearer.sculpture, wearer.bones.head, cloth,
         {.through = {{5.5f, 7, -8}, {8, 0, -9}, wearer.fall({9, 10, -8}), wearer.fall({10, -2, -12})},
          .width = 3,
          .thick = 0.7f});
}

void kerchief(const Wearer& wearer) {
    const Ink& cloth = *wearer.looks.gear;
    constexpr Rim kEdge{.height = 3.4f, .rise = 20, .wide = 8.8f};
    Body& body = wearer.add(clothOf(cloth));
    const Chisel chisel(body);
    chisel.ball({0, 4.4f, -1.6f}, {8.9f, 8.9f, 10.3f});
    cutBelow(chisel, kEdge);
    // The hem lies on the cut itself, so it has to come after it, or its lower half would be gone.
    // It nods by the rim's rise to lie in the same plane.
    chisel.add(0.5f).ring({0, kEdge.height, -1.4f}, {8.5f, 1.2f, 10.5f}, 0.7f, {.nod = -kEdge.rise});
    body.relief = [](const Vector& at) { return folds({at.x, 0.7f * at.z, at.y}); };
    body.dye = [light = colour(ink::kCloth.middle)](const Vector& at, Stuff& stuff) {
        // Dots lie in rows around the head.
        const Vector way = (at - Vector{0, 4.4f, -1.6f}).unit();
        constexpr float kApart = 0.4f;
        // Rows are 0.4 radians apart, counted from the ball's middle height: a place 0.7 up gives
        // 1.75 and belongs to row 2.
        const float row = std::round(std::asin(way.y) / kApart);
        // The row's radius on a ball of radius 1. Near the top the cosine falls to 0 and below, so
        // it is held at 0.15.
        const float around = std::max(0.15f, std::cos(row * kApart));
        // A whole number of dots goes around, so there is no seam: row 0 has 16, and row 2, with a
        // radius of 0.7, has 11.
        const float apart = 6.2832f / std::max(1.0f, std::round(6.2832f * around / kApart));
        // The remainder is the way to the nearest dot, with its sign; times the radius it becomes
        // a length that compares with the height. Every other row is shifted by half a step.
        const float along = std::remainder(std::atan2(way.x, way.z) + 0.5f * apart * row, apart) * around;
        const float off = Vector{along, std::asin(way.y) - row * kApart, 0}.length();
        stuff.colour = stuff.colour.towards(light, 0.85f * smooth(0.085f, 0.065f, off));
    };
    Body& knot = wearer.add(clothOf(cloth));
    Chisel(knot).ball({0, -1.6f, -11.5f}, {2.2f, 1.8f, 1.6f});
    // Its ends stay behind the neck: beside it they would lie across a neighbour's face.
    for (const float side : kBothSides)
        Chisel(knot).strap({{{0, -1.6f, -11.5f}, {0, 0.2f, -1}, 0.8f, 0.4f},
                            {{side * 2, -4.5f, -12.5f}, {0, 0.2f, -1}, 1.8f, 0.4f},
                            {{side * 2.6f, -9, -12}, {0, 0, -1}, 1.2f, 0.3f}});
}

void nightcap(const Wearer& wearer) {
    constexpr Rim kEdge{.height = 6, .rise = 8, .wide = 9.2f};
    // The strap and the tassel share this place, so they can't come apart when the head turns.
    const Vector tip = wearer.fall({15, 13, 4});
    Body& body = wearer.add(clothOf(*wearer.looks.gear));
    const Chisel chisel(body);
    chisel.ball({0, 7, -1.6f}, {9.4f, 9.6f, 10.6f});
    cutBelow(chisel, kEdge);
    // Its tip falls over on one side.
    chisel.add(3).strap(
        roundSections({{0, 13, -2}, {5, 20, -2}, {12, 19, 0}, tip.towards({14, 14, 1}, 0.5f), tip}, 7, 1));
    body.relief = folds;
    body.dye = [light = colour(ink::kCloth.middle)](const Vector& at, Stuff& stuff) {
        // Stripes repeat every 4.8 units upwards. The narrow step around 0 gives them clear edges
        // and makes light and dark equally wide.
        stuff.colour = stuff.colour.towards(light, smooth(-0.2f, 0.2f, std::sin(1.3f * (at.y + 0.4f * at.x))));
    };
    Body& edge = wearer.add(clothOf(ink::kCloth));
    Chisel(edge).ring({0, kEdge.height + 0.6f, -1.6f}, {9.2f, 2, 10.6f}, 1.5f, {.nod = -kEdge.rise});
    Body& tassel = wearer.add(clothOf(ink::kCloth));
    Chisel(tassel).ball(tip, 3.4f);
    tassel.relief = [](const Vector& at) {
        return 0.5f * std::sin(3 * at.x) * std::sin(3 * at.y) * std::sin(3 * at.z);
    };
}

}  // namespace sculpture::hats
