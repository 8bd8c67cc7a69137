/*
 * Puts weapons and tools into somebody's hand. They take their place from the holder's grip, whose
 * up runs along the handle, and add bodies to the sculpture there, in measures counted from the
 * hand. Those with a long handle begin with the same wooden shaft and set their heads on it.
 * Shapes are cut with a chisel, while finer marks come from relief and dye functions, which a body
 * keeps and which work on points in its own place. As these outlive the call that made them, they
 * hold what they need by value.
 */
#include "sandbox/painter/sculpture/Tools.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace sculpture {

namespace {

/// Turns a plate so that its right side is where an edge is.
constexpr Turn kEdgeOn{.aside = -90};

Stuff steel() {
    return {.kind = Stuff::Kind::Metal, .colour = colour(kSilver.middle).towards(colour(kSilver.light), 0.2f)};
}

/// Two faces of a blade, of which one lies in the shade; light lies across them in bands.
void polish(const Vector& at, Stuff& stuff) {
    // The ridge lies at z = 0: below -0.3 a face has 0.3 of its light, above 0.3 it has 1.25.
    const float face = between(0.3f, 1.25f, smooth(-0.3f, 0.3f, at.z));
    const float bands = std::sin(0.13f * at.y + 0.35f * at.z) * std::sin(0.31f * at.y - 0.2f * at.z + 1);
    stuff.colour = stuff.colour * (face * (1 + 0.3f * bands));
}

Stuff gilt() {
    return metalOf(kGold);
}

// A single thread around a handle: as the angle goes around once, so does the sine, which closes
// it without a seam. Each turn climbs 2 pi / 4.4, about 1.43.
float wound(const Vector& at) {
    return 0.16f * std::sin(4.4f * at.y + std::atan2(at.x, at.z));
}

/// Two faces that meet in a ridge, and are ground towards their edges. The place's `z` is across.
float ground(const Vector& at, float wide) {
    const float across = std::abs(at.z);
    // Falls by 0.4 for each unit from the ridge, and by 0.9 beyond 0.68 of the width. For a width
    // of 3.3 the edge lies 0.4 * 3.3 + 0.5 * 1.056 = 1.85 below the ridge.
    return -0.4f * across - 0.5f * std::max(0.0f, across - 0.68f * wide);
}

}  // namespace

void shaft(Sculpture& sculpture, const Place& grip, float from, float to, float radius) {
    // Upright it stands on the ground.
    const float up = grip.up().y;
    // The shaft meets height 0 at -y / up, so with a grip 72 high and an up of 0.8 it is cut at
    // -90. Flatter ones keep their length, which also keeps the division away from 0.
    const float lower = up > 0.5f ? std::max(from, -grip.origin().y / up) : from;
    Body& body = sculpture.add(grip, leatherOf(kWood));
    Chisel(body).limb({0, lower, 0}, {0, to, 0}, radius, radius);
    constexpr float kWound = 9;
    body.dye = [](const Vector& at, Stuff& own) {
        // The angle is multiplied by a whole number, here and in the relief, so that the grain
        // meets itself behind the shaft, where atan2 jumps.
        const float grain = std::sin(3 * std::atan2(at.x, at.z) + 0.12f * at.y + std::sin(0.31f * at.y));
        own.colour = own.colour * (0.9f + 0.22f * grain);
        if (std::abs(at.y) < kWound) own = leatherOf(kLeather);
    };
    body.relief = [](const Vector& at) {
        // The winding alone would dip to -0.16; with 0.2 added it stays above the bare shape. It
        // must reach as far as the leather of the dye.
        return std::abs(at.y) < kWound ? 0.2f + wound(at) : 0.05f * std::sin(7 * std::atan2(at.x, at.z) + 0.2f * at.y);
    };
}

void sword(Sculpture& sculpture, const Holder& holder) {
    const Place& grip = holder.grip;
    constexpr float kWide = 3.3f;
    Body& blade = sculpture.add(grip, steel());
    // The outline is given around its middle, so the blade reaches from 38.5 - 31 = 7.5, hidden in
    // the gold of the guard, up to 69.5.
    Chisel(blade).plate({0, 38.5f, 0}, {{-kWide, -31}, {kWide, -31}, {0.8f * kWide, 21}, {0, 31}, {-0.8f * kWide, 21}},
                        0.6f, 0.25f, kEdgeOn);
    blade.relief = [](const Vector& at) {
        // The groove is deepest along the ridge and runs out between 46 and 56, before the blade
        // narrows to its point from 59.5 on.
        const float groove = 0.3f * smooth(1.3f, 0.3f, std::abs(at.z)) * smooth(56, 46, at.y);
        return ground(at, kWide) - groove;
    };
    blade.dye = polish;
    Body& hilt = sculpture.add(grip, gilt());
    const Chisel chisel(hilt);
    chisel.lock({{0, 9, -11.5f}, {0, 7.6f, -6}, {0, 7, 0}, {0, 7.6f, 6}, {0, 9, 11.5f}}, 1.25f, 1.25f, 8);
    for (const float end : {-1.0f, 1.0f}) chisel.ball({0, 9.2f, end * 11.8f}, 1.75f);
    chisel.ball({0, 7, 0}, {1.9f, 2.4f, 2.9f}).ball({0, -10, 0}, {1.9f, 2.6f, 2.6f});
    Body& gems = sculpture.add(grip, {.kind = Stuff::Kind::Skin, .colour = colour(kRuby.middle), .gloss = 1.5f});
    for (const float side : {-1.0f, 1.0f})
        Chisel(gems).ball({side * 1.5f, 7, 0}, {1, 1.4f, 1.4f}).ball({side * 1.6f, -10, 0}, {0.8f, 1.3f, 1.3f});
    Body& handle = sculpture.add(grip, leatherOf(kLeather));
    Chisel(handle).limb({0, -9, 0}, {0, 6, 0}, 1.3f, 1.45f);
    handle.relief = wound;
}

namespace {

/// Two more points, which bend outwards from the socket of a spear.
void fork(Sculpture& sculpture, const Place& head) {
    // Added before the spear enlarges its head, so that they grow with the blade.
    Body& points = sculpture.add(head, steel());
    for (const float side : {-1.0f, 1.0f})
        Chisel(points).lock({{0, -3, 0}, {0, -1, 5 * side}, {0, 4, 8.6f * side}, {0, 11, 8 * side}, {0, 17, 6 * side}},
                            1.5f, 0.3f, 8);
    for (const auto& [side, ink] : {std::pair{-1.0f, &kSapphire}, {1.0f, &kCloth}}) {
        Body& feather = sculpture.add(head, clothOf(*ink));
        Chisel(feather).lock({{0, -6, side}, {0, -11, 5 * side}, {0, -19, 7 * side}, {0, -27, 7 * side}}, 2.3f, 0.5f,
                             6);
    }
}

}  // namespace

void spear(Sculpture& sculpture, const Holder& holder) {
    constexpr float kWide = 4.9f;
    constexpr float kLong = 134;
    // Upright it stands on the ground; against a foe it is held further down, most of all without a shield.
    const float ahead = holder.looks.tool == Looks::Tool::Shield ? 46.0f : 74.0f;
    // With an up of 0.4 or more the shaft ends 34 above the hand, with 0.1 or less at 46 or 74. In
    // between it slides, so that no small turn makes it jump.
    const float top = between(ahead, 34, smooth(0.1f, 0.4f, holder.grip.up().y));
    const float gear = holder.bones.frame.gear;
    shaft(sculpture, holder.grip, top - kLong, top, 1.35f * gear);
    // Counted after the shaft, so that only the head is enlarged, around the point where both
    // meet. The shaft takes gear once and the head twice: 1.2 makes one 1.2 times as thick, the
    // other 1.44 times as large.
    const size_t first = sculpture.count();
    const Place head = holder.grip.at({0, top, 0});
    Body& blade = sculpture.add(head, steel());
    Chisel(blade).plate({0, 13, 0},
                        {{-1.4f, -13}, {1.4f, -13}, {kWide, -5}, {3.2f, 5}, {0, 13}, {-3.2f, 5}, {-kWide, -5}}, 0.7f,
                        0.25f, kEdgeOn);
    blade.relief = [](const Vector& at) { return ground(at, kWide); };
    blade.dye = polish;
    Body& socket = sculpture.add(head, gilt());
    Chisel(socket).cone({0, -2, 0}, {2.2f, 4, 2.2f}, 0.72f, 0.4f).ring({0, -5.5f, 0}, {2, 0.9f, 2}, 0.7f);
    if (holder.looks.isForked) {
        fork(sculpture, head);
        sculpture.enlarge(first, head.origin(), gear * gear);
        return;
    }
    Body& tassel = sculpture.add(head, clothOf(*holder.looks.cloth));
    for (const float end : {-1.0f, 0.0f, 1.0f})
        Chisel(tassel).lock({{0, -6.5f, 0}, {1.5f * end, -10, -2.6f}, {2.6f * end, -17 - 2 * end, -3.4f}}, 1.5f, 0.7f,
                            3);
    tassel.relief = [](const Vector& at) { return 0.12f * std::sin(6 * at.x + 5 * at.z); };
    sculpture.enlarge(first, head.origin(), gear * gear);
}

void axe(Sculpture& sculpture, const Holder& holder) {
    const Place& grip = holder.grip;
    shaft(sculpture, grip, -38, 43, 1.5f);
    Body& blade = sculpture.add(grip, holder.looks.blade != nullptr ? metalOf(*holder.looks.blade) : steel());
    const Vector middle{0, 33, 0};
    Chisel(blade).plate(
        middle, {{-3, 4}, {5, 5}, {11, 9}, {17, 18}, {30, 20}, {30, -24}, {16, -23}, {11, -11}, {5, -5.4f}, {-3, -4}},
        1.2f, 0.3f, kEdgeOn);
    // Its edge is a part of a circle.
    constexpr float kRound = 29;
    // The circle's middle lies 7 behind the shaft, so the edge comes to -7 + 29 = 22. The outline
    // goes on to 30, and keep cuts away what lies outside the ball.
    const Vector turns = middle + Vector{0, -1.5f, -7};
    Chisel(blade).keep().ball(turns, {9, kRound, kRound});
    blade.relief = [turns](const Vector& at) {
        // Counted inwards from the edge: the face rises steeply up to 4.2, then hardly at all, and
        // a groove follows the edge at 7.6.
        const float in = kRound - (at - turns).length();
        return 0.6f * std::min(in, 4.2f) + 0.06f * in - 0.4f * line(in, 7.6f, 0.7f) + wear(at);
    };
    blade.dye = [middle](const Vector& at, Stuff& own) {
        const float shine = std::sin(0.22f * (at.y - middle.y) + 0.16f * at.z + 1);
        own.colour = own.colour * (0.82f + 0.24f * shine);
    };
    Body& head = sculpture.add(grip, gilt());
    Chisel(head)
        .cone(middle, {2.7f, 5, 3.1f}, 1, 0.6f)
        .plate(middle, {{-2, 3}, {-11, 0}, {-2, -3}}, 1.3f, 0.4f, kEdgeOn);
    head.relief = [middle](const Vector& at) { return rivets(at.y - middle.y, at.z, 3.2f); };
}

void hammer(Sculpture& sculpture, const Holder& holder) {
    const Place& grip = holder.grip;
    shaft(sculpture, grip, -38, 36, 1.7f);
    const Vector middle{0, 37, 0};
    Body& head = sculpture.add(grip, metalOf(kSteel));
    Chisel(head).slab(middle, {5, 5.4f, 12}, 1.1f);
    head.relief = [middle](const Vector& at) {
        // The line draws a rhombus, 3.6 high above and below the middle. Its other corners would
        // lie at 6, but it fades out by 5.4, before the golden bands that begin at 6.5.
        const float x = std::abs(at.z);
        return 0.3f * line(std::abs(at.y - middle.y) + 0.6f * x, 3.6f, 0.6f) * smooth(5.4f, 5, x) + 2 * wear(at);
    };
    Body& bands = sculpture.add(grip, gilt());
    for (const float end : {-1.0f, 1.0f}) Chisel(bands).slab(middle + Vector{0, 0, 8 * end}, {5.6f, 6, 1.5f}, 0.6f);
    Chisel(bands).cone(middle + Vector{0, -7, 0}, {2.7f, 2.2f, 2.7f}, 1.25f, 0.5f).ball(middle + Vector{0, 6, 0}, 2.1f);
}

/// A crystal with six sides, which glow each in its own way.
void crystal(Sculpture& sculpture, const Place& place, const Ink& light) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Glowing});
    const Chisel chisel(body);
    chisel.slab({}, {5, 7.5f, 3.4f}, 0.2f);
    // Three pairs of sides, each 3.4 from the middle and 60 degrees apart, leave a column with
    // six. The slabs' widths of 5 and 9 lie beyond its corners at 3.93, and so cut nothing.
    for (const float turn : {60.0f, 120.0f}) chisel.keep().slab({}, {9, 9, 3.4f}, 0.2f, {.aside = turn});
    chisel.keep().ball({}, {4.6f, 7.4f, 4.6f});
    body.dye = [low = colour(light.middle), high = colour(light.light)](const Vector& at, Stuff& own) {
        const float side = std::round(std::atan2(at.x, at.z) * 6 / 6.2832f);
        const float bright = 0.5f + 0.42f * std::sin(2.3f * side + 0.6f) + 0.25f * smooth(6, 0, std::abs(at.y));
        // Bright lies between 0.08 and 1.17. As it is never negative, squaring keeps the order and
        // makes dim places dimmer: 0.5 becomes 0.25.
        own.colour = (low * 1.1f).towards(high * 1.7f, bright * bright);
    };
    sculpture.add(Lamp{.place = place.origin(), .color = light.light, .reach = 13});
}

void torch(Sculpture& sculpture, const Holder& holder) {
    constexpr float kTop = 15;
    shaft(sculpture, holder.grip, -20, kTop, 2);
    // Cloth full of pitch.
    Chisel(sculpture.add(holder.grip, clothOf(kWood))).cone({0, kTop, 0}, {3.4f, 5, 3.4f}, 1.3f, 0.6f);
}

void staff(Sculpture& sculpture, const Holder& holder) {
    const Ink& light = holder.looks.spell != nullptr ? *holder.looks.spell : kTurquoise;
    constexpr float kTop = 38;
    const float gear = holder.bones.frame.gear;
    shaft(sculpture, holder.grip, kTop - 142, kTop, 1.6f * gear);
    // Claws and crystal are enlarged at the end; the shaft is left out, as it has gear in its
    // radius already.
    const size_t first = sculpture.count();
    const Place top = holder.grip.at({0, kTop, 0});
    const Chisel claws(sculpture.add(top, gilt()));
    claws.cone({}, {2, 3, 2}, 1.5f, 0.5f).ring({0, -3, 0}, {2.1f, 0.9f, 2.1f}, 0.7f);
    for (int i = 0; i < 4; ++i) {
        const float angle = 0.8f + 1.5708f * static_cast<float>(i);
        const Vector out{std::sin(angle), 0, std::cos(angle)};
        const auto at = [&out](float far, float high) { return out * far + Vector{0, high, 0}; };
        claws.lock({at(0, 1), at(5.8f, 5), at(6.6f, 12), at(4, 18), at(5, 21)}, 1.3f, 0.35f, 6);
    }
    crystal(sculpture, top.at({0, 12, 0}), light);
    sculpture.enlarge(first, top.origin(), gear);
}

namespace {

/// Whether the other hand, at this place of the bow's own, draws the string.
bool isDrawn(const Vector& hand, Grasp grasp) {
    // The string lies behind the bow, at negative z, which makes -1.3 * z positive: a hand 20
    // behind may be up to 26 to the side.
    return grasp == Grasp::Fist && hand.z < -14 && std::abs(hand.y) < 16 && std::abs(hand.x) < -1.3f * hand.z;
}

/// From its notch to its point.
void arrow(Sculpture& sculpture, const Place& place, const Vector& notch, const Vector& point) {
    Chisel(sculpture.add(place, leatherOf(kThatch))).limb(notch, point, 0.42f, 0.42f);
    const Vector way = (point - notch).unit();
    Body& head = sculpture.add(place, steel());
    Chisel(head).limb(point, point + way * 4.5f, 1.3f, 0.1f);
    // The feathers get a place of their own, whose up follows the arrow from its notch. Three
    // plates through its middle show as six vanes.
    Body& feathers = sculpture.add(Place::along(place.out(notch), place.way(way)), clothOf(kRuby));
    for (const float turn : {0.0f, 60.0f, 120.0f})
        Chisel(feathers).plate({0, 5, 0}, {{-1.9f, -4}, {0, -3}, {1.9f, -4}, {1.9f, 2}, {0, 4.4f}, {-1.9f, 2}}, 0.16f,
                               0.05f, {.aside = turn});
}

void quiver(Sculpture& sculpture, const Holder& holder) {
    const float side = sign(holder.side);
    const Place place = holder.bones.chest.at({side * 11, -6, -15}, {.lean = side * 24});
    Body& body = sculpture.add(place, leatherOf(kWood));
    Chisel(body).cone({0, -8, 0}, {4, 18, 4}, 1.15f, 0.8f);
    // The remainder is the distance to the nearest multiple of 9, below 0 as well, so rings lie 9
    // apart all the way down.
    body.relief = [](const Vector& at) { return 0.3f * line(std::remainder(at.y, 9), 0, 1.4f); };
    Chisel(sculpture.add(place, gilt())).ring({0, 9.6f, 0}, {4.7f, 1.2f, 4.7f}, 0.6f);
    for (const Vector& at : {Vector{-2, 20, 1}, Vector{1.8f, 22, 1.4f}, Vector{0, 18.5f, -2}})
        arrow(sculpture, place, at, {0.6f * at.x, 0, 0.6f * at.z});
}

}  // namespace

void bow(Sculpture& sculpture, const Holder& holder) {
    const Bones::Arm& other = holder.bones.arm(holder.otherSide());
    const Vector origin = holder.grip.origin();
    const Vector notch = other.hand.origin();
    // Asked in the hand's own place. Only then is the bow turned, and the notch must be measured
    // anew in the turned place to tell where the string is held.
    const bool isBent = isDrawn(holder.grip.in(notch), other.grasp);
    // It is turned to where its arrow points.
    const Place grip = isBent ? Place::along(origin, holder.grip.up(), origin - notch) : holder.grip;
    // Drawn, its ends come nearer.
    const float gear = holder.bones.frame.gear;
    const float high = (isBent ? 48.0f : 53.0f) * gear;
    const float near = isBent ? -18.0f : -11.0f;
    Body& wood = sculpture.add(grip, leatherOf(kThatch));
    Body& horn = sculpture.add(grip, gilt());
    Body& string = sculpture.add(grip, clothOf(kCloth));
    // Undrawn, the string passes only 1.5 behind the tips and is almost straight.
    const Vector held = isBent ? grip.in(notch) : Vector{0, 0, near - 1.5f};
    for (const float end : {-1.0f, 1.0f}) {
        const Vector tip{0, end * high, near};
        const Vector curl{0, end * (high + 5), near + 4};
        Chisel(wood).lock({{0, 0, 0},
                           {0, end * 0.26f * high, 1.4f},
                           {0, end * 0.6f * high, 0.2f * near},
                           {0, end * 0.86f * high, 0.64f * near},
                           tip,
                           curl},
                          1.75f * gear * gear, 0.8f * gear, 13);
        Chisel(horn).limb(tip, curl, 1.15f, 0.7f).ring({0, end * 8, 1.2f}, {1.7f, 0.8f, 1.7f}, 0.6f);
        Chisel(string).limb(tip, held, 0.24f, 0.24f);
    }
    wood.dye = [](const Vector& at, Stuff& own) {
        if (std::abs(at.y) < 7) own = leatherOf(kLeather);
    };
    wood.relief = [](const Vector& at) { return std::abs(at.y) < 7 ? wound(at) : 0.0f; };
    // The arrow passes 2.5 above the middle of the grip, and its shaft ends 8 before the bow.
    if (isBent) arrow(sculpture, grip, held, {0, 2.5f, 8});
    quiver(sculpture, holder);
}

}  // namespace sculpture
