/*
 * Shapes one hand as bodies at the hand's place: bare, gloved, in a gauntlet, or from afar as a
 * single fist. Tables hold the bends and measures of one hand, and `Form` turns them into places
 * by mirroring them for the side and scaling them by the hand's size. The three near kinds share
 * `palm`, which also makes the end of the arm and the root of the thumb, and `digits`, which makes
 * the rest.
 */
#include "sandbox/painter/sculpture/Hand.h"

#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace sculpture {

namespace {

/// By how many degrees the joints of a finger bend.
using Joints = std::array<float, 3>;

/// What the fingers do, from the forefinger on, and how far they are spread. The thumb's joints are told as places, and
/// its nail by where it points to.
struct Bend {
    // Each joint bends from the bone before it, so the degrees add up along a finger. The same
    // index picks the finger in `kFingers`.
    std::array<Joints, 4> fingers;
    float spread;
    std::array<Vector, 4> thumb;
    Vector nail;
};

// Added up these are 36, 112 and 184 degrees, so the last bone points back to the wrist.
constexpr Joints kClosed{36, 76, 72};
constexpr std::array<Vector, 4> kThumbOnFist{
    {{0, 2.4f, -5}, {-2.8f, 3.6f, -1.6f}, {-4.2f, 2.4f, 1.2f}, {-3.9f, 0.8f, 3.2f}}};

/// In the order of the grasps. Places are told with the back of the hand at the right.
constexpr std::array kBends{
    Bend{{{{8, 24, 16}, {18, 34, 22}, {27, 42, 28}, {34, 50, 34}}},
         5,
         {{{0, 2.4f, -5}, {-1.4f, 4.2f, -1.8f}, {-2.4f, 4.4f, 1.2f}, {-3, 3.6f, 3.6f}}},
         {0, 1, 0}},
    Bend{{{kClosed, kClosed, kClosed, kClosed}}, 0, kThumbOnFist, {-0.9f, 0.3f, 0.3f}},
    Bend{{{{-4, 6, 6}, {4, 12, 10}, {8, 16, 12}, {2, 12, 10}}},
         11,
         {{{0, 2.4f, -5}, {-0.8f, 5, -2.2f}, {-1.1f, 7.4f, 0.2f}, {-1, 8.8f, 2.6f}}},
         {0.8f, 0.2f, -0.5f}},
    Bend{{{{-2, 6, 6}, {60, 80, 60}, {66, 82, 60}, {68, 84, 60}}}, 3, kThumbOnFist, {-0.9f, 0.3f, 0.3f}},
};

struct Finger {
    Vector knuckle;
    float length;
    float thick;
    /// To which side it is spread.
    float aside;
};

constexpr std::array kFingers{Finger{{2.2f, 3.3f, 1}, 0.93f, 1.2f, 1}, Finger{{2.6f, 1.1f, 1.4f}, 1.04f, 1.24f, 0.3f},
                              Finger{{2.5f, -1.1f, 1.1f}, 0.97f, 1.19f, -0.4f},
                              Finger{{2, -3.2f, 0.4f}, 0.78f, 1.06f, -1.2f}};
constexpr std::array kBones{3.7f, 3.0f, 2.3f};
constexpr float kThumb = 1.42f;
constexpr float kRadians = 0.01745f;
/// Of which gloves are made.
constexpr Ink kDoeskin{0xfffaf0, 0xecdcc0, 0x9a7c58};

/// A hand's own numbers, as large as his.
class Form {
public:
    // Keeps a reference to the arm, so the bones have to outlast the form. The wrist is measured
    // by the arm and isn't multiplied by the hand's size.
    Form(const Bones& bones, Side side)
        : m_oArm(bones.arm(side)), m_fSide(sign(side)), m_fSize(bones.frame.hand), m_fWrist(0.66f * bones.frame.arm) {}

    Vector at(const Vector& place) const { return Vector{m_fSide * place.x, place.y, place.z} * m_fSize; }
    float size() const { return m_fSize; }
    float wrist() const { return m_fWrist; }
    /// Upwards along the lower arm, from the wrist on; in the hand's own numbers.
    Vector upTheArm(float far) const {
        const Vector wrist = at({0, 0, -6.5f});
        // `far` is put in after scaling, so the size doesn't stretch it. The elbow must not lie on
        // the wrist, or there is no direction to take.
        return wrist + (place().in(m_oArm.elbow) - wrist).unit() * far;
    }
    const Place& place() const { return m_oArm.hand; }
    std::array<Vector, 4> thumb() const {
        std::array<Vector, 4> joints = bend().thumb;
        for (Vector& joint : joints) joint = at(joint);
        return joints;
    }
    std::array<Vector, 4> joints(size_t which) const {
        const Finger& finger = kFingers[which];
        std::array<Vector, 4> joints{finger.knuckle};
        const float spread = std::sin(finger.aside * bend().spread * kRadians);
        float turn = 0;
        for (size_t i = 0; i < kBones.size(); ++i) {
            turn += bend().fingers[which][i] * kRadians;
            // At 0 a bone points along z, and bending turns it towards negative x, away from the
            // back of the hand. Taking the unit after the spread is put in keeps the bone as long
            // as the tables say.
            const Vector way = Vector{-std::sin(turn), spread, std::cos(turn)}.unit();
            joints[i + 1] = joints[i] + way * (kBones[i] * finger.length);
        }
        for (Vector& joint : joints) joint = at(joint);
        return joints;
    }

    /// Their middles, on the tips' outer side; the thumb's is the last one.
    std::array<Vector, 5> nails() const {
        std::array<Vector, 5> nails;
        for (size_t i = 0; i < kFingers.size(); ++i) {
            const Joints& bent = bend().fingers[i];
            // All three bends together give the last bone's direction, -sin in x and cos in z. The
            // cos and sin below are at a right angle to it, on the back of the finger. The tip's
            // radius is 0.80 of `thick`, so 0.85 puts the nail's middle just outside the skin.
            const float turn = (bent[0] + bent[1] + bent[2]) * kRadians;
            nails[i] = joints(i)[3] + at(Vector{std::cos(turn), 0, std::sin(turn)} * (0.85f * kFingers[i].thick));
        }
        nails.back() = thumb()[3] + at(bend().nail.unit() * (0.85f * kThumb));
        return nails;
    }

private:
    const Bend& bend() const { return rowFor(kBends, m_oArm.grasp); }

    const Bones::Arm& m_oArm;
    float m_fSide;
    float m_fSize;
    float m_fWrist;
};

void palm(const Chisel& chisel, const Form& form) {
    const float size = form.size();
    const auto limb = [&](const Vector& from, const Vector& to, float radius, float endRadius) {
        chisel.add(1.4f).limb(form.at(from), form.at(to), radius * size, endRadius * size);
    };
    chisel.limb(form.upTheArm(7), form.upTheArm(0), form.wrist(), form.wrist());
    limb({0.3f, 0.7f, -6}, {1.7f, 2.5f, 0.2f}, 2.1f, 1.6f);
    limb({0.3f, -0.7f, -6}, {1.6f, -2.2f, -0.2f}, 2.1f, 1.5f);
    chisel.add(1.5f).ball(form.at({1.2f, 0, -2.2f}), Vector{1.7f, 4, 4} * size);
    // These places are scaled already, so they go past the helper above. Only the thumb's first
    // bone is made here; `digits` goes on from the second.
    const std::array<Vector, 4> thumb = form.thumb();
    chisel.add(1.6f).limb(thumb[0], thumb[1], 1.9f * size, 1.4f * size);
}

void digits(const Chisel& chisel, const Form& form, float thicker) {
    const auto digit = [&](const std::array<Vector, 4>& joints, float thick, size_t first) {
        for (size_t i = first; i < 3; ++i) {
            // Each bone starts about as thick as the last one ended: 1 to 0.93, 0.93 to 0.86, 0.86
            // to 0.80.
            const float from = thick * (1 - 0.07f * static_cast<float>(i));
            chisel.limb(joints[i], joints[i + 1], from, 0.93f * from);
        }
    };
    for (size_t i = 0; i < kFingers.size(); ++i) digit(form.joints(i), kFingers[i].thick * thicker * form.size(), 0);
    digit(form.thumb(), kThumb * thicker * form.size(), 1);
}

void bare(Sculpture& sculpture, const Form& form, const Ink& skin) {
    Body& body = sculpture.add(form.place(), {.kind = Stuff::Kind::Skin, .colour = colour(skin.middle)});
    const Chisel chisel(body);
    palm(chisel, form);
    digits(chisel.add(0.35f), form, 1);
    // The dye holds copies, as the form is local to `hand`. A nail is at its strongest within 0.75
    // of the size from its middle and is gone at 0.95.
    body.dye = [nails = form.nails(), size = form.size(), nail = colour(skin.light)](const Vector& at, Stuff& own) {
        for (const Vector& middle : nails) {
            const float share = smooth(0.95f * size, 0.75f * size, (at - middle).length());
            own.colour = own.colour.towards(nail, 0.7f * share);
            own.gloss += 0.5f * share;
        }
    };
}

/// With a plate on its back.
void gloved(Sculpture& sculpture, const Form& form, const Ink& metal) {
    const Chisel chisel(sculpture.add(form.place(), leatherOf(kDoeskin)));
    palm(chisel, form);
    digits(chisel.add(0.35f), form, 1.04f);
    const Vector middle = form.at({2.3f, 0, -2.3f});
    Chisel(sculpture.add(form.place(), metalOf(metal))).ball(middle, Vector{1.9f, 4.3f, 4} * form.size());
}

void gauntlet(Sculpture& sculpture, const Form& form, const Ink& metal) {
    const float size = form.size();
    palm(Chisel(sculpture.add(form.place(), leatherOf(kDoeskin))), form);
    Body& body = sculpture.add(form.place(), metalOf(metal));
    const Chisel plates(body);
    digits(plates, form, 1.1f);
    plates.ball(form.at({2.2f, 0.1f, -2.2f}), Vector{2.1f, 4.7f, 4.2f} * size);
    // Its cuff is wider than the arm that it covers.
    const Place cuff =
        Place::along(form.place().out(form.upTheArm(0)), form.place().way(form.upTheArm(1) - form.upTheArm(0)));
    // In the cuff's place y runs up the arm from the wrist, while the fingers of the same body are
    // told in the hand's place.
    Chisel(body, cuff).cone({0, 2.6f, 0}, Vector{3.2f, 3, 3.2f} * size, 1.4f, 0.3f);
    Body& edges = sculpture.add(form.place(), metalOf(edgingOf(metal)));
    Chisel(edges, cuff).ring({0, 5.4f, 0}, Vector{4.45f, 0.6f, 4.45f} * size, 0.5f);
    for (const Finger& finger : kFingers)
        Chisel(edges).ball(form.at(finger.knuckle + Vector{0.5f, 0, 0.2f}), 1.05f * size);
}

/// From afar: one shape, with furrows between its fingers.
void fist(Sculpture& sculpture, const Form& form, const Stuff& stuff) {
    const float size = form.size();
    Body& body = sculpture.add(form.place(), stuff);
    const Chisel chisel(body);
    chisel.limb(form.upTheArm(7), form.upTheArm(0), form.wrist(), form.wrist());
    chisel.add(2).ball(form.at({0, 0, -0.4f}), Vector{3.8f, 4.7f, 4.4f} * size);
    body.relief = [size](const Vector& at) {
        // The furrows come every 3.14 / 1.4, or 2.24 sizes, which is about the distance between
        // knuckles: those at 0 and 2.24 lie on both sides of the knuckle at 1.1. Towards the
        // wrist, from z -2 on, the shape stays smooth.
        return at.z > -2 * size ? 0.7f * size * std::abs(std::sin(1.4f * at.y / size)) : 0;
    };
}

Stuff gloveOf(const Looks& looks) {
    // Plate is asked for before mail, as in `hand`, so that a figure wears the same kind of glove
    // near and far.
    if (looks.chest == Looks::Chest::Plate) return metalOf(*looks.metal);
    if (looks.hasMail()) return leatherOf(kDoeskin);
    return {.kind = Stuff::Kind::Skin, .colour = colour(looks.skin->middle)};
}

}  // namespace

void hand(Sculpture& sculpture, const Bones& bones, const Looks& looks, Side side) {
    const Form form(bones, side);
    if (looks.isAfar) return fist(sculpture, form, gloveOf(looks));
    // From here on plate and mail both read `metal`, which has to be set for them.
    if (looks.chest == Looks::Chest::Plate) return gauntlet(sculpture, form, *looks.metal);
    looks.hasMail() ? gloved(sculpture, form, *looks.metal) : bare(sculpture, form, *looks.skin);
}

}  // namespace sculpture
