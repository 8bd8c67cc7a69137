/*
 * Carves weapons, shields and finger rings as sculptures and paints them. A weapon is put together
 * along one upright axis by putBlade, putGuard and putGrip, which share a Place, so that the parts
 * fit whatever way it leans. Shields start from putShield and rings from putBand; these return the
 * face or the place on which the caller sets what is special. Surfaces are functions stored in the
 * bodies and used after the helpers have returned, so they capture by value. Each piece ends with
 * present, and a glow that should lie behind it is painted before that.
 */
#include "sandbox/painter/carving/Arms.h"

#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/sculpture/Print.h"

namespace carving {

namespace {

using sculpture::Lanes;
using sculpture::lanes;
using sculpture::most;
using sculpture::size;
using sculpture::Spots;

constexpr uint32_t kBone = 0xecd8b0;
constexpr uint32_t kBrightSteel = 0xc4d0de;
constexpr uint32_t kBlackIron = 0x3a3c46;

// Arms point upwards from their guard, which is at a height of 0.

/// With two edges and a ridge between them.
struct Blade {
    float length;
    float half;
    /// How far its point lies aside.
    float bend = 0;
    /// How far it winds to and fro like a flame.
    float wave = 0;

    Lanes middle(Lanes high) const {
        // The bend grows with the square of the height: one of 17 is 4.25 halfway up and 17 at the
        // point. The wave fades on the way, so the point itself doesn't waver.
        const Lanes along = sculpture::shareOf(high / length);
        return bend * along * along + wave * sculpture::wave(high / 26 + 4) * (1 - along);
    }
    Lanes wide(Lanes high) const {
        const Lanes along = sculpture::shareOf(high / length);
        const Lanes square = along * along;
        // The fourth power keeps the blade broad for long and then closes it quickly: halfway up
        // it still has 0.95 of its width. The extra 0.01 leaves a little at the point, so that
        // putBlade can divide by the width there.
        return half * (1.01f - square * square);
    }
    // Single heights go through the version for lanes, so that grooves, fangs and heat follow the
    // very outline that is carved.
    float middle(float high) const { return middle(lanes(high))[0]; }
    float wide(float high) const { return wide(lanes(high))[0]; }
};

Body& putBlade(Sculpture& things, const Place& place, const Blade& blade, const Stuff& metal) {
    Body& body = things.add(place, metal);
    Chisel(body).shape({}, blade.length + blade.half, [blade](const Spots& at) {
        const Lanes off = size(at.x - blade.middle(at.y));
        const Lanes wide = blade.wide(at.y);
        // The share goes from 0 at the ridge to 1 at the edge and is held there, so that the
        // thickness doesn't turn negative outside.
        const Lanes share = sculpture::least(off / wide, lanes(1));
        // The ridge is 0.34 of the half width deep on each side, 2.9 for a half width of 8.5.
        // Halfway to the edge 0.65 of that is left, and at the edge nothing.
        const Lanes sides = size(at.z) - 0.34f * wide * (1 - share * (0.4f + 0.6f * share));
        // The largest value counts, so a spot is inside when it lies between the sides, the edges
        // and both ends. The slopes make this grow faster than a true distance, which the factor
        // 0.62 makes up for.
        return most(most(sides, off - wide), most(-at.y, at.y - blade.length)) * 0.62f;
    });
    // A groove runs along both sides of its ridge.
    body.relief = [blade](const Vector& at) {
        const float off = std::abs(at.x - blade.middle(at.y));
        // Each groove lies at 0.3 of the half width from the middle and ends between 0.7 and 0.8
        // of the length. On a blade of 96 that is from 67 to 77.
        return -0.5f * smooth(1.6f, 0.8f, std::abs(off - 0.3f * blade.half)) * smooth(0.8f, 0.7f, at.y / blade.length);
    };
    return body;
}

/// A grip wound with leather, with a knob at its end.
void putGrip(Sculpture& things, const Place& place, float length, const Stuff& winding, const Stuff& metal) {
    Body& grip = things.add(place, winding);
    // The middle moves down with the length, so the upper end stays put under the guard. A length
    // of 27 puts the middle at -15.5 and the knob at -32.
    Chisel(grip).cone({0, -length / 2 - 2, 0}, {4, length / 2, 3.6f}, 0.92f, 1);
    // The angle jumps by a full turn at the back, which the sine doesn't notice, so the winding
    // has no seam. It climbs about 4.2 with each turn.
    const auto wound = [](const Vector& at) { return std::sin(1.5f * at.y + std::atan2(at.x, at.z)); };
    grip.relief = [wound](const Vector& at) { return 0.45f * wound(at); };
    grip.dye = [wound](const Vector& at, Stuff& own) { own.colour = own.colour * (1 + 0.35f * wound(at)); };
    const Chisel knob(things.add(place, metal));
    knob.ball({0, -length - 5, 0}, 6).ring({0, -length - 0.5f, 0}, {3.4f, 0.8f, 3.2f}, 1.3f);
    knob.ring({0, -2.5f, 0}, {3.8f, 0.8f, 3.6f}, 1.3f);
}

/// Both halves of a guard, curved like horns through all places.
void putGuard(Sculpture& things, const Place& place, const std::vector<Vector>& through, float thick,
              const Stuff& stuff) {
    const Chisel horns(things.add(place, stuff));
    for (const float side : {-1.0f, 1.0f}) {
        std::vector<Vector> half;
        // The places are given for the right half, from the middle outwards; the side mirrors
        // them. The horn narrows to 0.3 of its thickness at the last one.
        for (const Vector& at : through) half.push_back({side * at.x, at.y, at.z});
        horns.lock(half, thick, 0.3f * thick, 10);
    }
}

/// Held aslant, its point up on the right.
Place aslant(float lean) {
    return Place().at({}, {.aside = -18, .lean = lean});
}

/// With a golden rim and studs; its face, of this stuff, bulges towards us.
Body& putShield(Sculpture& things, const Place& place, const Stuff& stuff) {
    const auto outline = [](float size) {
        std::vector<Point> points{{0, 48}, {18, 42}, {40, 40}, {41, 12}, {35, -14}, {20, -36}, {0, -52}};
        // The seven points run down the right side. Going back up mirrors the five between the
        // ends; top and bottom lie on the axis and would otherwise appear twice. That makes 12
        // points.
        for (size_t i = points.size() - 2; i > 0; --i) points.push_back({-points[i].x, points[i].y});
        for (Point& at : points) at = at * size;
        return points;
    };
    // A flat plate is cut to the outline, and then just what lies within a large ball is kept,
    // which rounds its front. The rim comes forward to 10 and the face to 11.4. As the face is
    // also smaller, the rim shows around it.
    const auto dome = [&](Body& body, float size, float deep) {
        Chisel(body).plate({}, outline(size), 14, 1).keep().ball({0, 0, -52 + deep}, {90, 100, 62});
    };
    dome(things.add(place, matter::metal(kBrightGold)), 1, 0);
    const Chisel studs(things.add(place, matter::metal(kBrightGold)));
    // The studs sink with the bulge towards the border: the top one, 44.6 from the middle, lies at
    // 2.4 and not at 8.
    for (const Point at : outline(0.93f)) studs.ball({at.x, at.y, 8 - 0.0028f * (at.x * at.x + at.y * at.y)}, 2.4f);
    Body& face = things.add(place, stuff);
    dome(face, 0.87f, 1.4f);
    return face;
}

}  // namespace

void swords(Brush& brush) {
    Sculpture things;
    for (const float side : {-1.0f, 1.0f}) {
        // The side mirrors place and lean. It also moves one sword 5 forwards and the other 5
        // back, so that they pass each other where they cross.
        const Place place = Place().at({-24 * side, -22, 5 * side}, {.aside = -10 * side, .lean = 41 * side});
        putBlade(things, place, {.length = 84, .half = 8.5f}, matter::metal(kBrightSteel));
        putGuard(things, place, {{0, 0, 0}, {8, 0, 0}, {16, 2, 0}, {20, 6, 0}}, 4.2f, matter::metal(kBrightGold));
        putGrip(things, place, 18, matter::leather(0x7a2420), matter::metal(kBrightGold));
    }
    present(brush, things, {50, 52}, 0.88f);
}

void shield(Brush& brush) {
    Sculpture things;
    const Place place = Place().at({}, {.aside = -14, .nod = 4});
    putShield(things, place, silk(0x2458c0)).dye = [](const Vector& at, Stuff& own) {
        // The whole stuff is replaced and not just its colour, so the cross shines like metal. Its
        // bars are 12 broad and meet at a height of 6, where the boss sits.
        if (std::abs(at.x) < 6 || std::abs(at.y - 6) < 6) own = matter::metal(matter::kSilver);
    };
    Chisel(things.add(place, matter::metal(kBrightGold))).ball({0, 6, 11}, {11, 11, 6});
    gem(things, place.at({0, 6, 15}, {.nod = 90}), 5.5f, kTints[1]);
    present(brush, things, {50, 50}, 0.94f);
}

void arms(Brush& brush, const Ink& field, void (*charge)(Brush&)) {
    constexpr float kSize = 62;
    constexpr float kHigh = 3;
    constexpr uint32_t kPaleGold = 0xffe08c;
    Sculpture things;
    Body& face = putShield(things, Place().at({}, {.nod = 4}), silk(field.middle));
    const sculpture::Print sign(charge);
    // The middle of the sign lies 5 above that of the shield. Relief and dye both use this shift,
    // or gold and embossing would part.
    const auto at = [](const Vector& spot) { return Point{spot.x, spot.y - 5}; };
    // Its own lights and shades are embossed.
    face.relief = [=](const Vector& spot) {
        // Even the darkest parts of the sign keep 0.4 of the height, which is 1.2, so that it
        // stands out from the field as a whole.
        return kHigh * sign.cover(at(spot), kSize) * (0.4f + 0.6f * sign.light(at(spot), kSize));
    };
    face.dye = [=](const Vector& spot, Stuff& own) {
        // The field is lightened around the sign first. The sign then replaces the stuff, so its
        // gold is free of that light.
        const float light = smooth(62, 0, at(spot).length());
        own.colour = own.colour.towards(sculpture::colour(field.light), 0.28f * light);
        if (sign.cover(at(spot), kSize) > 0.5f) own = matter::metal(kPaleGold);
    };
    present(brush, things, {50, 50}, 0.94f);
}

void armsOfAlliance(Brush& brush, int number) {
    constexpr std::array kFields{&ink::kSapphire, &ink::kRuby, &ink::kEmerald, &ink::kAmethyst, &ink::kTurquoise};
    constexpr std::array<void (*)(Brush&), 7> kCharges{emblem::tower, emblem::star,   emblem::horse, emblem::swords,
                                                       emblem::crown, emblem::dragon, emblem::hammer};
    // Five fields and seven charges have no common factor, so 35 numbers in a row give different
    // arms. Number 8 takes field 3 and charge 1; number 36 looks like number 1 again. The
    // remainders keep both within their lists.
    const auto which = static_cast<size_t>(number);
    arms(brush, *kFields[which % kFields.size()], kCharges[which % kCharges.size()]);
}

void fangBlade(Brush& brush) {
    Sculpture things;
    const Place place = aslant(36);
    const Blade blade{.length = 96, .half = 16, .bend = 17};
    putBlade(things, place, blade, matter::metal(kBrightSteel));
    // Fangs stand on its back.
    const Chisel fangs(things.add(place, matter::leather(kBone)));
    for (const float high : {14.0f, 30.0f, 46.0f, 62.0f}) {
        // This is the edge on the side to which the blade bends. At a height of 30 it lies at 1.7
        // + 16 = 17.7. The fangs start 5 further in, so that they grow out of the metal.
        const float back = blade.middle(high) + blade.wide(high);
        fangs.lock({{back - 5, high - 3, 0}, {back + 3, high + 1, 0}, {back + 8, high + 10, 0}}, 3.6f, 0.3f, 7);
    }
    putGuard(things, place, {{0, 1, 0}, {13, 0, 0}, {25, 5, 0}, {30, 15, 0}}, 5.5f, matter::leather(kBone));
    gem(things, place.at({0, 1, 4.5f}, {.nod = 90}), 4.5f, kTints[0]);
    putGrip(things, place, 27, matter::leather(0x6a3a22), matter::metal(kBrightSteel));
    present(brush, things, {33, 71}, 0.86f);
}

void talonSpear(Brush& brush) {
    Sculpture things;
    const Place place = aslant(40);
    const Stuff silver = matter::metal(matter::kSilver);
    putBlade(things, place, {.length = 52, .half = 9.5f}, silver);
    putGuard(things, place, {{2, -4, 0}, {14, 2, 0}, {21, 14, 0}, {17, 30, 0}}, 4.6f, silver);
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    // The gold covers both ends of the shaft, which runs from -8 to -78: a socket with a ring
    // above, and a shoe around -80 below.
    gold.cone({0, -5, 0}, {5, 7, 5}, 1.3f, 1).ring({0, -12, 0}, {4.6f, 1, 4.6f}, 1.4f);
    gold.cone({0, -80, 0}, {2.4f, 5, 2.4f}, 1.5f, 1);
    Body& wood = things.add(place, matter::leather(0x8a4e26));
    Chisel(wood).limb({0, -8, 0}, {0, -78, 0}, 3.3f, 3.1f);
    gem(things, place.at({0, -3, 6}, {.nod = 90}), 4, kTints[0]);
    // Feathers hang from its socket.
    for (const auto& [side, color] : {std::pair{-1.0f, 0x2a62d0U}, {1.0f, 0xf2ead8U}}) {
        // Each feather is a band through four places, narrow at the socket, over 5 broad in the
        // middle and narrow again at its tip.
        Body& feather = things.add(place, matter::cloth(color));
        Chisel(feather).strap({{{side * 3, -12, 2}, {0, 0, 1}, 1, 0.5f},
                               {{side * 12, -22, 4}, {0, 0.2f, 1}, 5.4f, 0.6f},
                               {{side * 17, -36, 4}, {0, 0, 1}, 5, 0.6f},
                               {{side * 19, -48, 2}, {0, 0, 1}, 0.5f, 0.4f}});
        feather.relief = [](const Vector& at) { return 0.3f * std::sin(2.2f * (at.y + 0.6f * std::abs(at.x))); };
    }
    present(brush, things, {62, 36}, 0.86f);
}

void clawAxe(Brush& brush) {
    Sculpture things;
    const Place place = aslant(30);
    Body& head = things.add(place, matter::metal(kBrightGold));
    // The ball that is kept is 8 deep at 10 aside and just 2.6 at the edge, at -42, which makes
    // the blade thin there.
    const std::vector<Point> outline{{2, 13},    {-12, 16},  {-24, 26},  {-34, 33},  {-40, 16}, {-42, 0},
                                     {-40, -16}, {-34, -33}, {-24, -26}, {-12, -16}, {2, -13}};
    // It gets thinner towards its edge, along which lines are cut.
    Chisel(head).plate({}, outline, 8, 0.5f).keep().ball({10, 0, 0}, {55, 62, 8});
    // Distance from a point behind the head, with heights squeezed to 0.55, so that equal values
    // form long arcs like the edge. Lines at 35 and 39 and the silver beyond 44 use it and
    // therefore run alongside each other. The edge itself is at 52.
    const auto out = [](const Vector& at) { return std::hypot(at.x - 10, 0.55f * at.y); };
    head.relief = [out](const Vector& at) {
        return -0.8f * (smooth(1.2f, 0.5f, std::abs(out(at) - 39)) + smooth(1, 0.4f, std::abs(out(at) - 35)));
    };
    head.dye = [out](const Vector& at, Stuff& own) {
        if (out(at) > 44) own = matter::metal(matter::kSilver);
    };
    const Chisel claws(things.add(place, matter::metal(matter::kSilver)));
    for (const float high : {-9.0f, 0.0f, 9.0f})
        claws.lock({{4, high, 0}, {18, 1.3f * high + 2, 0}, {27, 1.5f * high - 5, 0}}, 4, 0.4f, 8);
    Body& wood = things.add(place, matter::leather(0x7e4422));
    Chisel(wood).limb({0, 22, 0}, {0, -78, 0}, 4, 3.8f);
    const Chisel red(things.add(place, matter::leather(0xb01c22)));
    red.cone({0, 0, 0}, {7, 15, 7}, 0.96f, 1).cone({0, -54, 0}, {4.8f, 13, 4.8f}, 1, 0.6f);
    const Chisel gold(things.add(place, matter::metal(kBrightGold)));
    // The rings close off the red leather: those at 15.5 and -15.5 its part at the head, those at
    // -40 and -68 the one around -54, where it is held.
    for (const float high : {15.5f, -15.5f, -40.0f, -68.0f}) gold.ring({0, high, 0}, {4.8f, 1, 4.8f}, 2);
    gold.ball({0, -81, 0}, 6).cone({0, 27, 0}, {4, 6, 4}, 0.2f, 0.6f);
    gem(things, place.at({0, 0, 7.5f}, {.nod = 90}), 5.5f, kTints[1]);
    present(brush, things, {62, 34}, 0.82f);
}

void flameTongue(Brush& brush) {
    Sculpture things;
    const Place place = aslant(36);
    const Blade blade{.length = 96, .half = 10, .wave = 3.4f};
    Body& body = putBlade(things, place, blade, matter::metal(kBlackIron));
    // It is white-hot along its ridge.
    body.dye = [blade](const Vector& at, Stuff& own) {
        // Near the point the blade is just 0.1 wide, so the divisor is held at 0.5 or more.
        const float off = std::abs(at.x - blade.middle(at.y)) / std::max(blade.wide(at.y), 0.5f);
        const Vector heat = Vector{3.4f, 2.6f, 1.2f}.towards({2.2f, 0.5f, 0.04f}, smooth(0.05f, 0.5f, off));
        // Beyond 0.62 of the way to the edge the iron keeps its own stuff, so dark edges frame the
        // heat.
        if (off < 0.62f) own = {.kind = Stuff::Kind::Glowing, .colour = heat};
    };
    // No colour is given here, because the dye below sets it. The fire stands 3 behind the blade,
    // which covers the roots of its tongues.
    Body& fire = things.add(place.at({0, 0, -3}), {.kind = Stuff::Kind::Glowing});
    const Chisel tongues = Chisel(fire).add(1.6f);
    for (const float side : {-1.0f, 1.0f}) {
        for (const float high : {4.0f, 26.0f, 48.0f}) {
            // The right side starts 9 higher, so the tongues take turns: 4, 26 and 48 on the left,
            // 13, 35 and 57 on the right.
            const float from = high + (side > 0 ? 9.0f : 0.0f);
            tongues.lock(
                {{side * 6, from, 0}, {side * 16, from + 9, 0}, {side * 14, from + 20, 0}, {side * 20, from + 31, 0}},
                5.5f, 0.3f, 9);
        }
    }
    fire.dye = [](const Vector& at, Stuff& own) {
        own.colour = Vector{2.2f, 0.75f, 0.06f}.towards({1.1f, 0.09f, 0.02f}, smooth(7, 19, std::abs(at.x)));
    };
    putGuard(things, place, {{0, 0, 0}, {13, -2, 0}, {24, 5, 0}, {31, 17, 0}}, 6, matter::metal(kBlackIron));
    putGrip(things, place, 27, matter::leather(0x5a1a14), matter::metal(kBlackIron));
    gem(things, place.at({0, 0, 5}, {.nod = 90}), 6, {1, 0.4f, 0.06f});
    brush.circle({56, 44}, 56).fillOut(0xff8a2a, 0xff5a10, 0.7f, 0);
    present(brush, things, {33, 71}, 0.84f);
}

namespace {

/// A band that stands upright, with a setting on top for what is special about it.
Place putBand(Sculpture& things, const Stuff& metal) {
    // Callers place their settings from here, at 42 to 58 above the middle of the band, where its
    // collar ends at about 40.
    const Place place = Place().at({}, {.aside = -24, .nod = 8});
    Body& band = things.add(place, metal);
    Chisel(band).ring({}, {31, 5, 31}, 3.4f, {.nod = 90});
    Chisel(band).add(3).cone({0, 35, 0}, {9, 5, 9}, 1.5f, 1);
    for (const float side : {-1.0f, 1.0f})
        Chisel(band).add(3).ball({side * 13, 31, 0}, {6, 4.5f, 6.5f}, {.lean = side * 24});
    return place;
}

}  // namespace

void moonRing(Brush& brush) {
    Sculpture things;
    const Place place = putBand(things, matter::metal(matter::kSilver));
    const Place face = place.at({0, 52, 0}, {.nod = -4});
    const Chisel silver(things.add(face, matter::metal(matter::kSilver)));
    silver.ring({}, {20, 3, 20}, 2.2f, {.nod = 90});
    Body& night = things.add(face, enamel(0x1c2c78));
    Chisel(night).ball({}, {20, 20, 7});
    Body& moon = things.add(face, pearl());
    // The second ball takes away the right part and leaves a crescent, about 9 broad at its left.
    // The carving has to follow the moon's own ball. The small stone then sits in the hollow as a
    // star.
    Chisel(moon).ball({-1, 0, 5}, {13, 13, 4}).carve(0.5f).ball({5.5f, 3, 6}, {11, 11, 12});
    gem(things, face.at({8, 5, 8}, {.nod = 90}), 3.2f, {1, 0.9f, 0.5f});
    present(brush, things, {50, 66}, 0.82f);
}

void windRing(Brush& brush) {
    Sculpture things;
    const Place place = putBand(things, matter::metal(matter::kSilver));
    const Place face = place.at({0, 58, 2});
    Body& wings = things.add(face, enamel(0x22b8b0));
    for (const float way : {20.0f, 140.0f, 260.0f}) {
        // Places are given by distance and turn. As the turn grows from 0 to 82 degrees on the way
        // out, each wing curls, and the three stand 120 degrees apart. The stone in the middle
        // covers their roots.
        const auto at = [way](float out, float turn) { return onFace(way + turn, out); };
        Chisel(wings).lock({at(4, 0), at(14, 14), at(21, 48), at(23, 82)}, 6, 0.4f, 10);
    }
    gem(things, face.at({0, 0, 5}, {.nod = 90}), 7, {0.8f, 0.96f, 1});
    present(brush, things, {50, 66}, 0.82f);
}

void sunRing(Brush& brush) {
    Sculpture things;
    const Place place = putBand(things, matter::metal(kBrightGold));
    const Place face = place.at({0, 54, 0});
    const Chisel gold(things.add(face, matter::metal(kBrightGold)));
    gold.cone({}, {15, 4, 15}, 0.9f, 1, {.nod = 90});
    constexpr int kRays = 12;
    for (int i = 0; i < kRays; ++i) {
        const Vector way = onFace(360.0f * static_cast<float>(i) / kRays, 1);
        // Rays start at 13, within the disc of 15, so no gap opens. Long and short ones take
        // turns, which needs an even number of them.
        gold.limb(way * 13, way * (i % 2 == 0 ? 26.0f : 21.0f), 3, 0.4f);
    }
    gem(things, face.at({0, 0, 4}, {.nod = 90}), 12, {1, 0.5f, 0.08f});
    present(brush, things, {50, 66}, 0.82f);
}

void fireRing(Brush& brush) {
    Sculpture things;
    const Place place = putBand(things, matter::metal(kBlackIron));
    // Embers lie 60 degrees apart on the band, with the one at 0 left out. They stand 5.4 forward,
    // so that they show on its front.
    for (const float way : {-120.0f, -60.0f, 60.0f, 120.0f, 180.0f}) {
        Chisel(things.add(place, {.kind = Stuff::Kind::Glowing, .colour = {1.7f, 0.4f, 0.04f}}))
            .ball(onFace(way, 31) + Vector{0, 0, 5.4f}, 2.6f);
    }
    Body& fire = things.add(place.at({0, 42, 0}), {.kind = Stuff::Kind::Glowing});
    const Chisel tongues = Chisel(fire).add(2);
    tongues.ball({0, 6, 0}, {11, 9, 8});
    tongues.lock({{0, 6, 0}, {-5, 18, 0}, {3, 28, 0}, {1, 42, 0}}, 8, 0.3f, 9);
    for (const float side : {-1.0f, 1.0f})
        tongues.lock({{side * 6, 4, 0}, {side * 13, 12, 0}, {side * 9, 20, 0}, {side * 14, 30, 0}}, 5.5f, 0.3f, 8);
    fire.dye = [](const Vector& at, Stuff& own) {
        // Heights count 0.6 of widths, so the heat reaches further up than aside: the darkest red
        // begins 17 to the side, but about 28 above the middle.
        const float far = Vector{at.x, 0.6f * (at.y - 4), 0}.length();
        own.colour = Vector{3, 1.9f, 0.4f}.towards({1.5f, 0.14f, 0.02f}, smooth(2, 17, far));
    };
    brush.circle({50, 26}, 34).fillOut(0xff8a2a, 0xff5a10, 0.6f, 0);
    present(brush, things, {50, 66}, 0.82f);
}

}  // namespace carving
