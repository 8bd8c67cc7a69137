/*
 * Models one arm as solid bodies laid around the bones, each with its own colours and relief, and
 * then adds the hand. The joints are measured once into a course, and the chest's clothing selects
 * the function that dresses it. Those functions share a few building blocks: flesh, loose sleeves,
 * tubes with hems, and elbow plates. Sizes are multiples of the arm's thickness or fractions of
 * the length of its two parts, so an outfit fits arms of other proportions. Relief and dye are
 * stored in the bodies as functions of a place measured along the arm.
 */
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Hand.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace sculpture {

namespace {

/// An arm as what covers it lies along it.
struct Course {
    // The wrist lies 6.5 hand units behind the hand's own origin. The outside points from the
    // middle between shoulder and wrist to the elbow: with the shoulder at height 40, the wrist at
    // 0 and the elbow at 20 but 5 further back, the middle is at 20 and the outside points
    // straight back.
    Course(const Bones& bones, Side side)
        : shoulder(bones.arm(side).shoulder),
          elbow(bones.arm(side).elbow),
          wrist(bones.arm(side).hand.out({0, 0, -6.5f * bones.frame.hand})),
          outside((elbow - (shoulder + wrist) * 0.5f).unit()),
          upper(Place::along(shoulder, elbow - shoulder, outside)),
          lower(Place::along(elbow, wrist - elbow, outside)),
          upperLong((elbow - shoulder).length()),
          lowerLong((wrist - elbow).length()),
          thick(bones.frame.arm) {}

    // Members are initialised in the order they are declared here, whatever the constructor's list
    // says. The joints must stay before the outside, and the outside before both places, as each
    // is computed from the ones above it.
    Vector shoulder;
    Vector elbow;
    Vector wrist;
    /// Where the elbow points to: the front of both parts.
    Vector outside;
    /// Upwards is towards the hand.
    Place upper;
    // Height 0 is the elbow here and lowerLong is the wrist, while in the upper place 0 is the
    // shoulder and upperLong the elbow.
    Place lower;
    float upperLong;
    float lowerLong;
    float thick;
};

/// How far around the arm a place is; 0 on the elbow's side.
float angle(const Vector& at) {
    // Runs from -pi to pi and jumps on the inner side of the arm. Patterns that must close there
    // use its absolute value or a sine or cosine of a whole multiple of it.
    return std::atan2(at.x, at.z);
}

/// The height of folds, which gather where the elbow bends.
float folds(const Vector& at, float elbow) {
    // The inner value is 0 on the elbow's side and 1 in the crook. The waves therefore run at 0.6
    // per unit outside, about 10.5 units from fold to fold, and at 1.3 in the crook, about 4.8
    // units, where they are also higher.
    const float side = angle(at);
    const float inner = 0.5f - 0.5f * std::cos(side);
    const float off = at.y - elbow;
    const float wave = std::sin(off * (0.6f + 0.7f * inner) + 0.9f * std::sin(2 * side + 0.2f * at.y));
    return wave * (0.4f + 0.7f * bell(off, 0, 11)) * (0.6f + 0.4f * inner);
}

/// 1 on the hem at both ends of something that reaches from one height to another.
float hems(float at, float from, float to) {
    // For something from 10 to 30 the hems cover about 10 to 11.1 and 28.9 to 30, each fading over
    // 0.4 units.
    constexpr float kWide = 1.1f;
    constexpr float kEdge = 0.2f;
    return std::max(smooth(from + kWide + kEdge, from + kWide - kEdge, at),
                    smooth(to - kWide - kEdge, to - kWide + kEdge, at));
}

/// Muscles, or what lies tightly on them.
void flesh(Body& body, const Course& course, float thicker) {
    // The limbs are given by the joints themselves, hence the plain place, while the balls are set
    // in the arm's own places. There the front is the outside, so the negative depth of the second
    // ball puts that muscle on the inner side.
    const float thick = course.thick * thicker;
    const Chisel chisel(body, Place());
    chisel.limb(course.shoulder, course.elbow, 1.12f * thick, 0.86f * thick);
    chisel.add(2).limb(course.elbow, course.wrist, 0.9f * thick, 0.6f * thick);
    const Chisel upper(body, course.upper);
    upper.add(2).ball({0, 3, 0.5f}, {1.35f * thick, 7, 1.35f * thick});
    upper.add(2).ball({0, 0.58f * course.upperLong, -0.4f * thick}, {0.95f * thick, 7, 0.85f * thick});
    Chisel(body, course.lower).add(2).ball({0, 5.5f, 0}, {1.08f * thick, 7, thick});
}

/// Loose cloth from the shoulder to a part of the lower arm, where something gathers it.
void sleeve(Sculpture& sculpture, const Course& course, const Stuff& cloth, float gathered) {
    // What gathers the cloth should start a little before that fraction of the lower arm, so that
    // it covers the open end: mailed gathers at 0.38 and starts its tube at 0.3.
    const float thick = course.thick;
    Body& upper = sculpture.add(course.upper, cloth);
    Chisel(upper, Place()).limb(course.shoulder, course.elbow, 1.25f * thick, 1.08f * thick);
    upper.relief = [elbow = course.upperLong](const Vector& at) { return folds(at, elbow); };
    Body& lower = sculpture.add(course.lower, cloth);
    const Vector hangs{0, -0.3f * thick, 0};
    Chisel(lower, Place())
        .limb(course.elbow, course.elbow.towards(course.wrist, gathered), 1.14f * thick, 0.86f * thick)
        .add(2)
        .limb(course.elbow + hangs, course.elbow.towards(course.wrist, 0.6f * gathered) + hangs, 1.08f * thick,
              1.05f * thick);
    lower.relief = [](const Vector& at) { return folds(at, 0); };
}

/// A tube on a part of the arm, with hems of another metal.
void tube(Sculpture& sculpture, const Place& place, float from, float to, float wide, float top, const Stuff& stuff,
          const Ink& hem) {
    // The cone is given by its middle and half its height: on a lower arm of 50, plates from 0.16
    // to 0.96 reach from 8 to 48, with the middle at 28 and a half height of 20.
    Body& body = sculpture.add(place, stuff);
    Chisel(body).cone({0, (from + to) / 2, 0}, {wide, (to - from) / 2, wide}, top, 0.4f);
    const bool isMetal = stuff.kind == Stuff::Kind::Metal;
    body.dye = [from, to, edge = metalOf(hem)](const Vector& at, Stuff& own) {
        if (hems(at.y, from, to) > 0.5f) own = edge;
    };
    // The values are captured by copy, since the function stays in the body after this call has
    // ended.
    body.relief = [from, to, wide, isMetal](const Vector& at) {
        // Plates have a ridge on their outer side and rivets along their hems, leather is laced up there.
        const float side = angle(at);
        const float toHem = std::min(at.y - from, to - at.y);
        // Multiplying the angle by the radius gives a length around the arm, so rivets keep their
        // distance on thick and thin arms. On leather the absolute angle makes two rows, 0.45 to
        // either side of the groove in the middle.
        const float middle =
            isMetal ? 0.7f * smooth(0.42f, 0.34f, std::abs(side)) + rivets(wide * side, toHem - 2.3f, 3.2f) + wear(at)
                    : rivets(at.y, 5 * (std::abs(side) - 0.45f), 2.6f) - 0.3f * line(side, 0, 0.25f);
        return middle + 0.4f * hems(at.y, from, to);
    };
}

void elbowPlate(Sculpture& sculpture, const Course& course, const Stuff& metal, const Stuff& edging) {
    const float thick = course.thick;
    // Upwards is out of the elbow here, not along the arm. The plate's top is at 1.4 times the
    // thickness, and the knob around 1.38 stands out to 1.68.
    const Place place = Place::along(course.elbow, course.outside, course.lower.up());
    Body& body = sculpture.add(place, metal);
    Chisel(body).ball({0, 0.15f * thick, 0}, {1.42f * thick, 1.25f * thick, 1.42f * thick});
    body.relief = wear;
    Chisel(sculpture.add(place, edging))
        .ring({0, 0.2f * thick, 0}, {1.42f * thick, 0.8f, 1.42f * thick}, 0.55f)
        .ball({0, 1.38f * thick, 0}, {0.42f * thick, 0.3f * thick, 0.42f * thick});
}

/// Makes a sleeve one of mail.
void ring(Body& sleeve, float thick) {
    // Both functions must get the same coordinates, or the colours would slip off the raised
    // rings. They replace any relief and dye the body had.
    sleeve.relief = [thick](const Vector& at) { return mail(thick * angle(at), at.y); };
    sleeve.dye = [thick](const Vector& at, Stuff& stuff) { wearMail(thick * angle(at), at.y, stuff); };
}

void plated(Sculpture& sculpture, const Course& course, const Looks& looks) {
    const float thick = course.thick;
    // One body covers the whole arm. At 0.92 it stays thinner than the plates, so the mail shows
    // just in the gaps between them.
    Body& below = sculpture.add(course.lower, metalOf(kMail));
    flesh(below, course, 0.92f);
    ring(below, thick);
    const Stuff metal = metalOf(*looks.metal);
    const Ink& edging = edgingOf(*looks.metal);
    tube(sculpture, course.upper, 0.36f * course.upperLong, 0.84f * course.upperLong, 1.34f * thick, 0.94f, metal,
         edging);
    tube(sculpture, course.lower, 0.16f * course.lowerLong, 0.96f * course.lowerLong, 1.3f * thick, 0.72f, metal,
         edging);
    elbowPlate(sculpture, course, metal, metalOf(edging));
}

/// A short sleeve of mail, and a long one below it.
void mailed(Sculpture& sculpture, const Course& course, const Looks& looks) {
    const float thick = course.thick;
    sleeve(sculpture, course, clothOf(*looks.cloth), 0.38f);
    Body& rings = sculpture.add(course.upper, metalOf(kSteel));
    Chisel(rings).cone({0, 0.42f * course.upperLong, 0}, {1.4f * thick, 0.42f * course.upperLong, 1.4f * thick}, 1.05f,
                       0.8f);
    ring(rings, 1.4f * thick);
    tube(sculpture, course.lower, 0.3f * course.lowerLong, 0.98f * course.lowerLong, 1.24f * thick, 0.7f,
         metalOf(*looks.metal), edgingOf(*looks.metal));
    elbowPlate(sculpture, course, metalOf(*looks.metal), metalOf(edgingOf(*looks.metal)));
}

void shirted(Sculpture& sculpture, const Course& course, const Looks& looks) {
    sleeve(sculpture, course, clothOf(looks.coat()), 0.5f);
    // Metal is read here unless he wears a jerkin, so it must be set for other chests, including
    // those that come here because they are seen from afar.
    const bool isLeather = looks.chest == Looks::Chest::Jerkin;
    tube(sculpture, course.lower, 0.42f * course.lowerLong, 0.98f * course.lowerLong, 1.14f * course.thick, 0.74f,
         isLeather ? leatherOf(kWood) : metalOf(*looks.metal), isLeather ? kLeather : edgingOf(*looks.metal));
}

/// A wide sleeve, which hangs open below the wrist.
void robed(Sculpture& sculpture, const Course& course, const Looks& looks) {
    const float thick = course.thick;
    const Stuff cloth = clothOf(looks.coat());
    Stuff lining = cloth;
    lining.colour = cloth.colour.towards(colour(looks.coat().light), 0.4f);
    Chisel(sculpture.add(Place(), lining)).limb(course.elbow, course.wrist, thick, 0.68f * thick);
    Body& upper = sculpture.add(course.upper, cloth);
    Chisel(upper, Place()).limb(course.shoulder, course.elbow, 1.3f * thick, 1.45f * thick);
    upper.relief = [elbow = course.upperLong](const Vector& at) { return folds(at, elbow); };
    // Aiming below the wrist lets the sleeve sag away from the arm, whose lining is modelled
    // separately above.
    const Vector opening = course.wrist - Vector{0, 1.1f * thick, 0} - course.elbow;
    const float length = 0.74f * opening.length();
    Body& lower = sculpture.add(Place::along(course.elbow, opening, course.outside), cloth);
    const Chisel chisel(lower);
    const Vector size{1.32f * thick, length / 2, 1.32f * thick};
    chisel.ball({}, 1.4f * thick).add(1).cone({0, length / 2, 0}, size, 1.3f, 0.3f);
    // The hollow is moved 4 units towards the hand. With a length of 40 it reaches from 5.6 to
    // 42.4: the elbow's end stays closed and the cuff is open.
    chisel.carve(0.3f).cone({0, length / 2 + 4, 0}, size * 0.92f, 1.32f, 0.3f);
    lower.dye = [length, wide = size.x, edge = metalOf(edgingOf(kSteel)), inside = colour(looks.coat().dark)](
                    const Vector& at, Stuff& own) {
        // The limit lies within the wall, between the hollow at 0.92 and the outer side at 1, and
        // widens with the sleeve. It is tested before the edge, so the metal band stays on the
        // outer side.
        const bool isInside = Vector{at.x, 0, at.z}.length() < 0.955f * wide * (1 + 0.3f * at.y / length);
        if (isInside) {
            own.colour = inside;
        } else if (at.y > length - 2.6f) {
            own = edge;
        }
    };
    lower.relief = [length](const Vector& at) {
        return 0.5f * smooth(0, length, at.y) * std::sin(5 * angle(at)) + folds(at, 0);
    };
}

/// Padded, and sewn into long ribs.
void quilted(Sculpture& sculpture, const Course& course, const Looks& looks) {
    const float thick = course.thick;
    const auto part = [&](const Place& place, const Vector& from, const Vector& to, float wide, float end) {
        Body& body = sculpture.add(place, clothOf(looks.coat()));
        Chisel(body, Place()).limb(from, to, wide * thick, end * thick);
        // The absolute sine of four times the angle has eight zeros around the arm, which are the
        // seams between eight ribs. The small sine of the height makes them waver.
        const auto rib = [](const Vector& at) { return std::abs(std::sin(4 * angle(at) + 0.1f * std::sin(at.y))); };
        body.dye = [rib, dark = colour(looks.coat().dark)](const Vector& at, Stuff& stuff) {
            stuff.colour = stuff.colour.towards(dark, 0.6f * smooth(0.4f, 0.05f, rib(at)));
        };
        // The root makes ribs round and seams narrow: a value of 0.04 already gives a height of
        // 0.18.
        body.relief = [rib](const Vector& at) { return 0.9f * std::sqrt(rib(at)); };
    };
    part(course.upper, course.shoulder, course.elbow, 1.34f, 1.14f);
    part(course.lower, course.elbow, course.wrist, 1.16f, 0.92f);
    tube(sculpture, course.lower, 0.46f * course.lowerLong, 0.98f * course.lowerLong, 1.2f * thick, 0.74f,
         leatherOf(kWood), kLeather);
}

void dressedForBed(Sculpture& sculpture, const Course& course, const Looks& looks) {
    sleeve(sculpture, course, clothOf(*looks.cloth), 0.92f);
}

/// Rolled up sleeves, and a strap around the wrist.
void bared(Sculpture& sculpture, const Course& course, const Looks& looks) {
    flesh(sculpture.add(Place(), {.kind = Stuff::Kind::Skin, .colour = colour(looks.skin->middle)}), course, 1);
    const float thick = course.thick;
    Body& cloth = sculpture.add(course.upper, clothOf(*looks.cloth));
    Chisel(cloth)
        .ball({0, 0.6f, 0}, 1.54f * thick)
        .add(1)
        .cone({0, 0.24f * course.upperLong, 0}, {1.45f * thick, 0.24f * course.upperLong, 1.45f * thick}, 1, 0.6f)
        .add(0.6f)
        .ring({0, 0.46f * course.upperLong, 0}, {1.38f * thick, 1.6f, 1.38f * thick}, 1);
    // The folds gather at the rolled edge, 0.46 of the way down, instead of at the elbow, which is
    // bare.
    cloth.relief = [elbow = 0.46f * course.upperLong](const Vector& at) { return folds(at, elbow); };
    tube(sculpture, course.lower, 0.66f * course.lowerLong, 0.95f * course.lowerLong, 0.95f * thick, 0.84f,
         leatherOf(kWood), kLeather);
}

}  // namespace

// The table must have one entry for each kind of chest, in the order of their declaration; a new
// kind needs its row at the same position. A robe keeps its own shape even from afar, as its wide
// sleeve changes the outline.
void arm(Sculpture& sculpture, const Bones& bones, const Looks& looks, Side side) {
    using Wear = void (*)(Sculpture&, const Course&, const Looks&);
    /// In the order of what chests wear.
    constexpr std::array<Wear, 9> kWears{plated, mailed, shirted, robed, bared, dressedForBed, mailed, quilted, mailed};
    // Plates and mail would flicker there.
    const bool isPlain = looks.isAfar && looks.chest != Looks::Chest::Robe;
    (isPlain ? shirted : rowFor(kWears, looks.chest))(sculpture, Course(bones, side), looks);
    hand(sculpture, bones, looks, side);
}

}  // namespace sculpture
