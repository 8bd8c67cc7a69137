/*
 * Builds a horse, or its head and neck alone, out of bodies that are added to a Sculpture. The
 * gait picks a row of kMotions, from which a Stance works out three places that hang on each
 * other: the body on the ground, the neck on the body, the head on the neck. Trunk, lower legs,
 * head, mane and tail are then shaped in the numbers of these places. saddleOf works out the same
 * Stance again, so a saddle place fits the horse as long as both calls get the same ground and
 * gait.
 */
#include "sandbox/painter/sculpture/Horse.h"

#include <array>

#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Harness.h"
#include "sandbox/painter/sculpture/Locks.h"
#include "sandbox/painter/sculpture/Patterns.h"

namespace sculpture {

namespace {

// Joints in the numbers of the body: x runs from left, below 0, to right, y is the height, and z
// grows towards the head. A hoof reaches 13.8 below its ankle, so a leg that stands on level
// ground has its ankle at 14, as all four have in the first row.
struct Leg {
    Vector top;
    Vector knee;
    Vector ankle;
    /// How far the hoof is bent back.
    float bend = 0;
};
// Raising and nodding move the legs along with the back, since they hang on the body, so the
// ankles in a row have to make up for both. The legs of the last row are those of the second with
// left and right exchanged, so a change to one step of the walk belongs in both.
struct Motion {
    /// How much the back is raised and the chest lifted.
    float raised;
    // Turns the whole body about Stance::kHaunch. Below 0 it lifts the chest, as the -34 of the
    // rearing horse does.
    float nod;
    /// Of the neck, and of the head on it.
    float neck;
    // The nods add up from body to neck to head. Standing they make 0 + 0 + 54, rearing -34 + 14 +
    // 50 = 30, so the muzzle then points less steeply down.
    float head;
    /// How much mane, tail and cloth fly, from 0 to 1.
    float flies;
    /// Front left and right, hind left and right.
    std::array<Leg, 4> legs;
};
/// In the order of the gaits; in the numbers of the body.
constexpr std::array kMotions{
    Motion{0,
           0,
           0,
           54,
           0,
           {{{{-13, 92, 42}, {-13, 50, 48}, {-13, 14, 46}},
             {{13, 92, 42}, {13, 50, 40}, {13, 14, 36}},
             {{-10, 94, -44}, {-14, 50, -58}, {-14, 14, -52}},
             {{10, 94, -44}, {14, 50, -66}, {14, 14, -62}}}}},
    Motion{1,
           -1,
           -3,
           56,
           0.25f,
           {{{{-13, 92, 44}, {-13, 68, 72}, {-13, 34, 64}, 50},
             {{13, 92, 42}, {13, 50, 36}, {13, 14, 26}},
             {{-10, 94, -44}, {-14, 50, -52}, {-14, 14, -38}},
             {{10, 94, -44}, {14, 52, -74}, {14, 20, -84}, 34}}}},
    Motion{14,
           -7,
           14,
           38,
           1,
           {{{{-13, 92, 46}, {-13, 76, 80}, {-13, 44, 68}, 70},
             {{13, 92, 46}, {13, 68, 84}, {13, 44, 110}, 10},
             {{-10, 94, -46}, {-14, 52, -78}, {-14, 18, -102}, 50},
             {{10, 94, -46}, {14, 54, -66}, {14, 16, -80}, 40}}}},
    Motion{6,
           -34,
           14,
           50,
           0.6f,
           {{{{-13, 92, 44}, {-13, 78, 80}, {-13, 46, 72}, 70},
             {{13, 92, 44}, {13, 66, 80}, {13, 36, 64}, 80},
             {{-10, 94, -44}, {-14, 58, -72}, {-14, 22, -92}},
             {{10, 94, -44}, {14, 60, -64}, {14, 24, -82}}}}},
    Motion{9,
           5,
           6,
           46,
           0.8f,
           {{{{-13, 92, 44}, {-13, 60, 64}, {-13, 34, 36}, 80},
             {{13, 92, 44}, {13, 54, 54}, {13, 28, 26}, 70},
             {{-10, 94, -44}, {-14, 56, -40}, {-14, 24, -14}},
             {{10, 94, -44}, {14, 54, -48}, {14, 18, -28}, 10}}}},
    Motion{1,
           -1,
           1,
           56,
           0.25f,
           {{{{-13, 92, 42}, {-13, 50, 36}, {-13, 14, 26}},
             {{13, 92, 44}, {13, 68, 72}, {13, 34, 64}, 50},
             {{-10, 94, -44}, {-14, 52, -74}, {-14, 20, -84}, 34},
             {{10, 94, -44}, {14, 50, -52}, {14, 14, -38}}}}},
};

// The rows of kCoats give no names, so the order of these fields counts. Where dapples is left out
// it is 0, and the coat is plain.
struct Coat {
    uint32_t hair;
    /// Of legs and muzzle.
    uint32_t dark;
    // Its light, middle and dark tones colour the tail as well.
    Ink mane;
    uint32_t feathers;
    /// How much of them is seen.
    float dapples = 0;
};
/// In the order of their names.
constexpr std::array kCoats{Coat{0x714427, 0x24130e, {0x6e5044, 0x2e1e1a, 0x0e0807}, 0xd8c8b4},
                            Coat{0x8f4d26, 0x5a2812, {0xffe6b8, 0xd8a862, 0x74481e}, 0xf0dcb8},
                            Coat{0xb9bcc4, 0x4c505c, {0xffffff, 0xd4d8e2, 0x6c7488}, 0xeceff5, 1},
                            Coat{0x35323c, 0x141318, {0x5e6078, 0x1d1d27, 0x07070b}, 0x3a3a46},
                            Coat{0xe6e8ee, 0x9a9cac, {0xffffff, 0xdce4f2, 0x8a98b4}, 0xf4f6fa},
                            Coat{0xb8701c, 0x6a3a10, {0xffffff, 0xf4e6c4, 0xa08450}, 0xf4e8cc},
                            Coat{0x6c7484, 0x2c303a, {0x4c5262, 0x23262f, 0x0c0d12}, 0x8a90a0, 1}};

/// How it stands: the neck has the numbers of the body, but turns. The head looks along its front, from the ears on.
struct Stance {
    // Going to a pivot, turning there and going back by the same vector keeps the pivot in place
    // and lets the old numbers stay valid: with nothing raised and nods of 0, body and neck equal
    // the ground. Members are made in the order of their declaration, and each place needs the one
    // before it, so that order must stay.
    Stance(const Place& ground, Horse::Gait gait)
        : motion(rowFor(kMotions, gait)),
          body(ground.at(kHaunch + Vector{0, motion.raised, 0}, {.nod = motion.nod}).at(-kHaunch)),
          neck(body.at(kNeck, {.nod = motion.neck}).at(-kNeck)),
          head(neck.at({0, 187, 82}, {.aside = -8, .nod = motion.head})) {}

    /// It turns about its hind legs.
    static constexpr Vector kHaunch{0, 60, -50};
    // The neck turns about this point inside the shoulders, so that its broad lower end stays
    // covered by the trunk.
    static constexpr Vector kNeck{0, 124, 48};

    // Refers to the constant table and not into the Stance, so the trunk's dye may keep its
    // address after the Stance is gone.
    const Motion& motion;
    Place body;
    Place neck;
    Place head;
};

// Gives each leg a middle joint that is pushed forwards, so that it bulges instead of running
// straight to the knee. Standing, the left hind leg goes from {-10, 94, -44} to {-14, 50, -58};
// halfway is {-12, 72, -51}, and 10 further to the front {-12, 72, -41}. The shapes go into the
// trunk's body, so they share its skin and its dye.
void upperLegs(const Chisel& chisel, const Motion& motion) {
    for (size_t i = 0; i < motion.legs.size(); ++i) {
        const Leg& leg = motion.legs[i];
        // Counts on the front legs coming first in Motion::legs.
        const bool isHind = i >= 2;
        const Vector thigh = leg.top.towards(leg.knee, 0.5f) + Vector{0, 0, isHind ? 10.0f : 2.0f};
        chisel.add(5).limb(leg.top, thigh, isHind ? 14.0f : 13.5f, isHind ? 12.0f : 10.0f);
        chisel.add(3).limb(thigh, leg.knee, isHind ? 12.0f : 9.6f, 6);
    }
}

/// Where a hoof begins and which way it points.
Place hoofOf(const Place& body, const Leg& leg) {
    // The ankle becomes the origin, so tufts and hoof are shaped around {0, 0, 0} and bend
    // together.
    return body.at(leg.ankle, {.nod = leg.bend});
}

// Shins, tufts and hooves are a body each, since they differ in stuff or colour. The references
// stay in use while further bodies are added, so adding one must not move the others.
void lowerLegs(Sculpture& sculpture, const Stance& stance, const Coat& coat) {
    Body& shins = sculpture.add(stance.body, {.kind = Stuff::Kind::Hair, .colour = colour(coat.dark)});
    Body& feathers = sculpture.add(stance.body, {.kind = Stuff::Kind::Hair, .colour = colour(coat.feathers)});
    Body& hooves = sculpture.add(stance.body, {.kind = Stuff::Kind::Leather, .colour = colour(0x3a2e26)});
    for (const Leg& leg : stance.motion.legs) {
        Chisel(shins)
            .add(3)
            .ball(leg.knee, {6.2f, 7, 6.6f})
            .limb(leg.knee, leg.ankle, 5.6f, 4.8f)
            .ball(leg.ankle, {5.3f, 5.6f, 5.8f});
        const Place hoof = hoofOf(stance.body, leg);
        const Chisel tufts = Chisel(feathers, hoof).add(2);
        tufts.limb({0, 6, -0.5f}, {0, -5, 0.5f}, 6.4f, 7.6f);
        // The middle tuft reaches furthest back: at x = 0 it ends at z = -8, at 5 or -5 at -8 + 3
        // = -5, which rounds the fringe.
        for (const float x : {-5.0f, 0.0f, 5.0f})
            tufts.limb({0.6f * x, 3, -4}, {1.2f * x, -9, -8 + 0.6f * std::abs(x)}, 4, 0.8f);
        // The middle at -9 and half a height of 4.8 put the lower rim at -13.8, which is 0.2 above
        // the ground for a standing ankle at 14.
        Chisel(hooves, hoof).cone({0, -9, 3}, {7.8f, 4.8f, 8.8f}, 0.78f, 1.2f);
    }
    feathers.relief = [](const Vector& at) { return 0.5f * std::sin(1.5f * at.x + 1.3f * at.z + 0.1f * at.y); };
}

/// Where muscles meet it is darker, and brighter on a neck's crest.
float muscles(const Vector& at) {
    // Each term is a slanted groove. This one lies on z = 36 + 0.85 * (136 - y), which is 36 at
    // height 136 and 63.2 at 104, and runs out between 104 and 92.
    const float shoulder = bell(at.z - 36 - 0.85f * (136 - at.y), 0, 5) * smooth(92, 104, at.y);
    const float throat = bell(at.z - 76 - 0.34f * (at.y - 112), 0, 4) * smooth(108, 124, at.y);
    const float ribs = bell(at.z - 20 - 0.2f * (130 - at.y), 0, 5);
    const float flank = bell(at.z + 18 - 0.3f * (100 - at.y), 0, 6);
    // The strongest groove counts and not their sum, so it gets no darker where two of them cross.
    // The factor goes from 1.08 beside the grooves down to 0.74 in them.
    return 1.08f - 0.34f * std::max({shoulder, 0.8f * throat, ribs, flank});
}

// Two crossed waves make a chequer of spots about pi / 0.42 = 7.5 apart. The slow sines inside
// bend its rows, which would otherwise look like a grid.
float dapples(const Vector& at) {
    const float along = 0.42f * at.z + 0.6f * std::sin(0.21f * at.y);
    const float up = 0.42f * at.y + 0.6f * std::sin(0.19f * at.z);
    return smooth(-0.1f, 0.7f, std::sin(along) * std::sin(up));
}

// The sections run from the chest up to the ears. Their fronts point aside, so the greater width
// lies between throat and crest and the smaller thickness from side to side. The numbers are those
// of Stance::neck, so the chisel has to work at that place.
void neck(const Chisel& chisel) {
    constexpr Vector kAside{1, 0, 0};
    chisel.strap({{{0, 114, 36}, kAside, 30, 19},
                  {{0, 146, 60}, kAside, 24, 13.5f},
                  {{0, 170, 72}, kAside, 17, 10},
                  {{0, 180, 79}, kAside, 10, 8}});
}

/// It lies backwards, and shines where it has been groomed.
constexpr Vector kShortHair{0, -0.35f, -1};

// Barrel, chest, rump, upper legs and neck become one body, in which the neck is chiselled at its
// own turned place. Dye and relief still get their spots in the numbers of the body.
void trunk(Sculpture& sculpture, const Stance& stance, const Coat& coat, bool isHarnessed) {
    Body& body = sculpture.add(stance.body, {.kind = Stuff::Kind::Hair, .colour = colour(coat.hair)});
    const Chisel chisel(body);
    chisel.ball({0, 104, -4}, {22, 30, 48});
    chisel.add(9).ball({0, 107, 40}, {21, 30, 27}).ball({0, 109, -42}, {22, 28, 31});
    for (const float side : kBothSides) chisel.add(5).ball({side * 13, 107, 44}, {9.5f, 25, 15}, {.nod = -24});
    chisel.add(9).ball({0, 101, 57}, {16, 17, 15});
    upperLegs(chisel, stance.motion);
    neck(Chisel(body, stance.neck).add(8));
    // Holds a copy of the coat, as the dye is used after this call has ended.
    body.dye = [=, motion = &stance.motion, dark = colour(coat.dark)](const Vector& at, Stuff& stuff) {
        float low = 0;
        // It is 1 within 5 of a knee, about a half at 14.5 and 0 from 24 on. The nearest knee
        // counts.
        for (const Leg& leg : motion->legs) low = std::max(low, smooth(24, 5, (at - leg.knee).length()));
        // With dapples of 1 the last factor lies between 0.85 and 1.15; with 0 it is 1 and changes
        // nothing.
        stuff.colour = stuff.colour * muscles(at) * (1 + 0.3f * coat.dapples * (dapples(at) - 0.5f));
        // Comes after the shading, so that close to the knees the plain dark remains and meets the
        // shins, which have that colour without muscles or dapples.
        stuff.colour = stuff.colour.towards(dark, low);
        stuff.grain = kShortHair;
        if (isHarnessed) wearChestStrap(at, stuff);
    };
    // Uses the same grooves as the dye, so that shade and hollow fall together. They differ from
    // the rest by up to 4.5 * 0.34 = 1.53.
    body.relief = [isHarnessed](const Vector& at) {
        return 4.5f * muscles(at) + (isHarnessed ? chestStrapRelief(at) : 0);
    };
}

/// It tells most, so it is larger than in life.
constexpr float kHeadSize = 1.14f;
// The right eye; the left one mirrors x. Ball, pupil and the dark ring in the head's dye all start
// from here and move with it, but the bulge above it has numbers of its own in head.
constexpr Vector kEye{7.6f, -5, 20};

void eyes(Sculpture& sculpture, const Place& head) {
    constexpr float kRadius = 4.2f;
    Body& body = sculpture.add(head, {.kind = Stuff::Kind::Eye, .colour = colour(0x4a2814)});
    for (const float side : kBothSides) Chisel(body).ball(kEye * Vector{side, 1, 1}, kRadius);
    body.dye = [](const Vector& at, Stuff& stuff) {
        // Folding x to the right lets one set of numbers serve both eyes. It is in units of the
        // radius, so a length of 1 lies on the ball's surface.
        const Vector off = (Vector{std::abs(at.x), at.y, at.z} - kEye) * (1 / kRadius);
        if ((off - Vector{0.95f, 0, 0.1f}).length() < 0.55f) stuff.colour = colour(0x0c0604);
        // Must follow the pupil: their middles are 0.63 apart and their radii add up to 0.82, so
        // they overlap, and the later one wins.
        if ((off - Vector{0.76f, 0.52f, 0.4f}).length() < 0.27f) stuff.colour = {1, 1, 1};
    };
}

/// Looks along its front, from between the ears.
void head(Sculpture& sculpture, const Place& place, const Coat& coat, bool isHarnessed) {
    // Shaped at its plain size. The caller enlarges it afterwards, together with the eyes.
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Hair, .colour = colour(coat.hair)});
    // It nods.
    body.parts.push_back({Stir::Kind::Arm, {place.out({0, -8, -6}), place.out({0, -14, 66})}});
    const Chisel chisel(body);
    chisel.ball({0, -8, 7}, {9.5f, 10, 13});
    chisel.add(6).limb({0, -8, 16}, {0, -10, 52}, 10, 7).limb({0, -18, 16}, {0, -17, 50}, 8, 4.6f);
    chisel.add(5).ball({0, -12, 59}, {7.8f, 8, 9});
    for (const float side : kBothSides) {
        chisel.add(3).ball({side * 5.5f, -16, 16}, {5, 12, 12.5f}).ball({side * 4.8f, -9, 63}, {3.6f, 4.4f, 4.4f});
        chisel.add(1.5f)
            .ball({side * 8, 0.4f, 20}, {3, 1.8f, 7}, {.nod = -9})
            .limb({side * 5, 2, 2}, {side * 7, 18, -7}, 4.2f, 0.7f);
        // Carved after the muzzle, since a ball added later would fill the hole again. The dye
        // darkens the same spot, {7.4, -8.6, 66}, so both have to move together.
        chisel.carve(0.8f).ball({side * 7.4f, -8.6f, 66}, {2.4f, 3, 2.6f});
    }
    body.dye = [=, hair = colour(coat.hair), dark = colour(coat.dark)](const Vector& at, Stuff& stuff) {
        const Vector eye = Vector{std::abs(at.x), at.y, at.z} - kEye;
        // The nose turns dark from z = 46 to 58. Around the eye the dark is strongest up to 4.5
        // from its middle, just outside the ball of 4.2, and has gone at 8.
        const float muzzle = std::max(smooth(46, 58, at.z), 0.8f * smooth(8, 4.5f, eye.length()));
        stuff.colour = (stuff.colour * (1 - 0.3f * bell(at.y + 14, 0, 2) * smooth(24, 34, at.z))).towards(dark, muzzle);
        // A blaze runs down from its brow.
        const float wide = 3.4f + 2 * bell(at.z, 16, 7);
        // The limits are multiplied, so the blaze shows where all of them hold: near the middle
        // line, on the upper side, and beyond the brow. The next step also ends it between z = 60
        // and 66.
        const float blaze =
            smooth(wide + 0.6f, wide - 0.6f, std::abs(at.x)) * smooth(-8, -5, at.y) * smooth(6, 9, at.z);
        stuff.colour = stuff.colour.towards(colour(0xf6f0e6), blaze * smooth(66, 60, at.z));
        const float mouth = line(at.y, -17.5f, 0.9f) * smooth(50, 53, at.z);
        const Vector nostril = Vector{std::abs(at.x), at.y, at.z} - Vector{7.4f, -8.6f, 66};
        stuff.grain = {0, -0.2f, 1};
        stuff.colour = stuff.colour * (1 - 0.8f * std::max(mouth, smooth(3.6f, 2.4f, nostril.length())));
        if (isHarnessed) wearBridle(at, stuff);
    };
    if (isHarnessed) body.relief = bridleRelief;
    eyes(sculpture, place);
}

// Enlarges what has been added since first, which takes in the eyes but no earlier body. Whatever
// is fastened to the head from outside must apply kHeadSize itself.
void head(Sculpture& sculpture, const Stance& stance, const Coat& coat, bool isHarnessed) {
    const size_t first = sculpture.count();
    head(sculpture, stance.head, coat, isHarnessed);
    sculpture.enlarge(first, stance.head.origin(), kHeadSize);
}

/// Its hairs are coarser than those of people.
void coarseLock(Sculpture& sculpture, const Place& place, const Ink& ink, Lock hairs) {
    constexpr float kCoarse = 2.2f;
    constexpr float kFine = 1 / kCoarse;
    // Shrinks its own copy, shapes it and enlarges it again, so the lock keeps its size while the
    // strands, which lock draws at a fixed fineness, become 2.2 times as broad. A width of 7 goes
    // in as 3.18 and comes out as 7. The points shrink towards the origin of the place, so they
    // must be enlarged about it too, or the lock would shift.
    for (Vector& at : hairs.through) at = at * kFine;
    hairs.width *= kFine;
    hairs.thick *= kFine;
    const size_t first = sculpture.count();
    lock(sculpture, place, ink, hairs);
    sculpture.enlarge(first, place.origin(), kCoarse);
}

// Twelve locks go from between the ears down the crest and fall to the left. Each has three
// points: its root, and two that lie between hanging and blown, by the share that flies.
void mane(Sculpture& sculpture, const Stance& stance, const Ink& ink) {
    const float flies = stance.motion.flies;
    constexpr int kLocks = 12;
    for (int i = 0; i < kLocks; ++i) {
        const float share = static_cast<float>(i) / (kLocks - 1);
        const Vector root = onWay({{0, 193, 76}, {0, 182, 59}, {0, 161, 40}, {0, 141, 22}}, share);
        // Makes the lengths uneven in a cycle of five: i * 2 % 5 gives 0, 2, 4, 1, 3, and so -5,
        // 5, 15, 0 and 10.
        const float longer = 5 * static_cast<float>(i * 2 % 5 - 1);
        const std::array hangs{Vector{-between(12, 20, share), -12, 2},
                               Vector{-between(16, 24, share), -50 - longer, 1}};
        const std::array blown{Vector{-14, -4, -15}, Vector{-18, -38 - longer, -34 - longer}};
        Lock hairs{
            .through = {root}, .width = between(7, 8.5f, flies), .thick = 2.4f, .root = 0.8f, .front = {-1, 1, 0.2f}};
        for (size_t at = 0; at < hangs.size(); ++at)
            hairs.through.push_back(root + hangs[at].towards(blown[at], flies));
        coarseLock(sculpture, stance.neck, ink, hairs);
    }
    // Added after the head has been enlarged, so its numbers are final and don't grow with
    // kHeadSize.
    const Lock forelock{
        .through = {{0, 4, -3}, {-2, 6, 6}, {-3, 3, 16}, {-3, 1, 24}}, .width = 4.5f, .front = {0, 1, 0}};
    coarseLock(sculpture, stance.head, ink, forelock);
}

// Four locks share one root and spread on their way. For an aside of 6 the offset is {4.2, 0, 0}
// at the first point after the root and {4.2, 4, 5.6} at the last, where far is 2 / 3.
void tail(Sculpture& sculpture, const Stance& stance, const Ink& ink) {
    constexpr std::array kHangs{Vector{0, 131, -86}, Vector{0, 84, -99}, Vector{0, 34, -88}};
    constexpr std::array kBlown{Vector{0, 142, -88}, Vector{0, 124, -112}, Vector{0, 86, -132}};
    for (const float aside : {6.0f, 2.0f, -3.0f, -7.0f}) {
        Lock hairs{.through = {{0, 130, -66}}, .width = 7, .thick = 3, .front = {-1, 0.2f, -0.3f}};
        for (size_t at = 0; at < kHangs.size(); ++at) {
            const float far = static_cast<float>(at) / kHangs.size();
            const Vector spread{0.7f * aside, aside * far, 1.4f * aside * far};
            hairs.through.push_back(kHangs[at].towards(kBlown[at], stance.motion.flies) + spread);
        }
        coarseLock(sculpture, stance.body, ink, hairs);
    }
}

}  // namespace

// Takes back 0.6 of the body's nod, so a rider leans less than the horse: rearing, -34 becomes -34
// + 20.4 = -13.6.
Place saddleOf(const Place& ground, Horse::Gait gait) {
    const Stance stance(ground, gait);
    return stance.body.at({0, 137, -4}, {.nod = -0.6f * stance.motion.nod});
}

// Without a cloth the horse is done after its tail, and isBeforeCart has no effect. isHarnessed
// goes to trunk and head as well, since chest strap and bridle are part of their dye and relief
// and not bodies added at the end.
void horse(Sculpture& sculpture, const Place& ground, const Horse& horse) {
    const Stance stance(ground, horse.gait);
    const Coat& coat = rowFor(kCoats, horse.coat);
    const bool isHarnessed = horse.cloth != nullptr;
    trunk(sculpture, stance, coat, isHarnessed);
    lowerLegs(sculpture, stance, coat);
    head(sculpture, stance, coat, isHarnessed);
    mane(sculpture, stance, coat.mane);
    tail(sculpture, stance, coat.mane);
    if (!isHarnessed) return;
    if (horse.isBeforeCart) return collar(sculpture, stance.body, *horse.cloth);
    caparison(sculpture, stance.body, horse, stance.motion.flies);
    saddle(sculpture, stance.body);
    // Follows the enlarged head: {0, -16, 45} becomes {0, -18.24, 51.3}, and 8.6 becomes about
    // 9.8.
    reins(sculpture, stance.body, stance.head.out(Vector{0, -16, 45} * kHeadSize), 8.6f * kHeadSize);
}

// In the standing row nothing is raised and body and neck don't nod, so the neck's place equals
// the ground, and the numbers in muscles, which are those of the body, fit here too. The body
// already lies at the neck's place, so its chisel is given none.
void horsesHead(Sculpture& sculpture, const Place& ground, Horse::Coat color) {
    const Stance stance(ground, Horse::Gait::Stands);
    const Coat& coat = rowFor(kCoats, color);
    Body& body = sculpture.add(stance.neck, {.kind = Stuff::Kind::Hair, .colour = colour(coat.hair)});
    neck(Chisel(body));
    body.dye = [](const Vector& at, Stuff& stuff) { stuff.colour = stuff.colour * muscles(at); };
    head(sculpture, stance, coat, true);
    mane(sculpture, stance, coat.mane);
}

}  // namespace sculpture
