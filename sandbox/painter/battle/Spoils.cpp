/*
 * Sculpts what a battle leaves behind and paints it as five pictures. Small helpers add a mound,
 * shield, helmet, spear, sword or torn standard to a Sculpture at a given Place; nothing shows
 * until the picture's own function calls paint with an anchor and a scale. Reliefs and dyes are
 * functions kept in the bodies, so what they use must outlast the helper that set them. Glows and
 * shadows go on the brush before the sculpture, and a fade after it.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <initializer_list>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Hills.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/battle/SiegeScene.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

// What lies on a field when all is over.

namespace siege {

namespace {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::colour;
using sculpture::Light;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Turn;
using sculpture::Vector;

constexpr Light kRainyNight{.towardsSun = {-0.5f, 0.7f, 0.5f},
                            .sun = {0.62f, 0.76f, 1.15f},
                            .sky = {0.2f, 0.25f, 0.4f},
                            .ground = {0.08f, 0.09f, 0.14f},
                            .towardsRim = {0.7f, 0.5f, -0.5f},
                            .rim = {0.8f, 1, 1.6f}};

/// Trodden earth that rises to the middle, up to height 0.
void earth(Sculpture& sculpture, uint32_t color, float wide) {
    Body& body = sculpture.add(Place(), {.kind = Stuff::Kind::Cloth, .colour = colour(color)});
    // The centre lies as far below 0 as the ball is high, so its top is at 0 for any width.
    Chisel(body).ball({0, -wide, -40}, {1.4f * wide, wide, 62});
    // Built at the first call and kept. Being static they need no capture, so relief and dye can
    // still use them after this function has returned.
    static const Hills lumps(23, 23, 5);
    static const Hills grit(96, 96, 9);
    const auto clods = [](const Vector& at) {
        // It is seen from its side.
        const float across = 0.004f * at.x + 7;
        const float along = 0.009f * at.y + 7;
        // Only the fraction is looked up, so the pattern repeats, every 250 units across. At x =
        // -100 across is 6.6, which gives 0.6.
        return lumps.at(across - std::floor(across), along - std::floor(along)) +
               0.6f * grit.at(across - std::floor(across), along - std::floor(along));
    };
    body.relief = [clods](const Vector& at) { return 0.9f * clods(at); };
    body.dye = [clods](const Vector& at, Stuff& own) { own.colour = own.colour * (0.9f + 0.3f * clods(at)); };
}

/// Of its boards, one beside the other in quarters.
struct Paint {
    uint32_t light;
    uint32_t dark;
};
constexpr Paint kVarns{0xa82a20, 0x2a2226};
constexpr Paint kBare{0xb47c44, 0x8a5a30};

/// Round, of painted boards; it looks up from its place. Gives back its parts.
std::array<Body*, 3> shield(Sculpture& sculpture, const Place& place, float radius, const Paint& paint = kVarns) {
    Body& boards = sculpture.add(place, sculpture::clothOf(kRuby));
    Chisel(boards).cone({0, 0, 0}, {radius, 1.4f, radius}, 0.97f, 0.6f);
    // Grooves between boards 5 wide. The difference is 0 at each multiple of 5, and 0.4 of a board
    // at x = 7.
    boards.relief = [](const Vector& at) { return -0.4f * sculpture::bell(at.x / 5 - std::round(at.x / 5), 0, 0.07f); };
    boards.dye = [radius, paint](const Vector& at, Stuff& own) {
        // Dark where just one of x and z is positive, thus in two opposite quarters: (3, -2) is
        // dark, (3, 2) is light.
        const bool isDark = (at.x > 0) != (at.z > 0);
        own.colour = colour(isDark ? paint.dark : paint.light) * (0.9f + 0.12f * std::sin(1.7f * at.x + 0.4f * at.z));
        // 0.16 is 0.4 squared, which saves a root: for a radius of 13 the middle is darker up to
        // 5.2.
        if (at.x * at.x + at.z * at.z < 0.16f * radius * radius) own.colour = own.colour * 0.7f;
    };
    Body& iron = sculpture.add(place, sculpture::metalOf(kSteel));
    Chisel(iron)
        .ring({0, 0.3f, 0}, {radius, 1.3f, radius}, 1.2f)
        .ball({0, 1.4f, 0}, {0.27f * radius, 4.4f, 0.27f * radius});
    constexpr int kRivets = 10;
    Body& rivets = sculpture.add(place, sculpture::metalOf(kGold));
    for (int i = 0; i < kRivets; ++i) {
        const float turn = 6.2832f * static_cast<float>(i) / kRivets;
        Chisel(rivets).ball({0.87f * radius * std::cos(turn), 1.7f, 0.87f * radius * std::sin(turn)}, 0.8f);
    }
    // These point to bodies in the sculpture and must not outlive it. Until it is painted, a
    // caller may go on carving them, as halfShield does.
    return {&boards, &iron, &rivets};
}

void helmet(Sculpture& sculpture, const Place& place) {
    const Chisel steel(sculpture.add(place, sculpture::metalOf(kSteel)));
    steel.hollow(0.9f).ball({0, 0, 0}, {9.4f, 12, 10.6f});
    // Cuts the lower part off the shell, so it has to come after it. The brass is a body of its
    // own, which this cut leaves whole.
    steel.carve(0.3f).slab({0, -12, 0}, {16, 10, 16}, 0.5f);
    const Chisel brass(sculpture.add(place, sculpture::metalOf(kBronze)));
    brass.ring({0, -1.5f, 0}, {9.6f, 1.5f, 10.8f}, 0.9f);
    brass.lock({{0, 0, 11}, {0, 8, 8}, {0, 12.4f, 0}, {0, 8, -8}, {0, 0, -11}}, 1.2f, 1.2f, 8);
    brass.slab({0, -6, 11}, {1.3f, 6, 0.8f}, 0.5f);
}

void spear(Sculpture& sculpture, const Place& foot, float high) {
    // The shaft begins 20 below its foot, to stick in the ground. For a height of 32 the blade
    // reaches from 31 to 53, so the two overlap.
    Chisel(sculpture.add(foot, sculpture::leatherOf(kWood))).limb({0, -20, 0}, {0, high, 0}, 1.5f, 1.3f);
    Chisel(sculpture.add(foot, sculpture::metalOf(kSteel)))
        .plate({0, high + 8, 0}, {{0, 13}, {4, 0}, {1.4f, -9}, {-1.4f, -9}, {-4, 0}}, 0.8f, 0.3f)
        .cone({0, high - 2, 0}, {2.1f, 3, 2.1f}, 0.8f, 0.3f);
}

/// Its point is in the ground.
void sword(Sculpture& sculpture, const Place& point) {
    // The blade reaches from -2 to 58, just under the guard at 59; the grip goes on from 60 to 74.
    Chisel(sculpture.add(point, sculpture::metalOf(kSteel)))
        .plate({0, 28, 0}, {{-3, 30}, {3, 30}, {2.6f, -30}, {-2.6f, -30}}, 0.7f, 0.3f);
    Chisel(sculpture.add(point, sculpture::metalOf(kGold)))
        .limb({-11, 59, 0}, {11, 59, 0}, 1.7f, 1.7f)
        .ball({0, 76, 0}, 3);
    Chisel(sculpture.add(point, sculpture::leatherOf(kLeather))).limb({0, 60, 0}, {0, 74, 0}, 1.6f, 1.6f);
}

/// Cloth that hangs from its pole in rags.
void tornStandard(Sculpture& sculpture, const Place& foot, const Ink& house) {
    constexpr float kHigh = 186;
    spear(sculpture, foot, kHigh);
    Body& cloth = sculpture.add(foot.at({1, kHigh - 8, 0}), sculpture::clothOf(house));
    const Chisel chisel(cloth);
    // From the pole along the upper edge, then back in rags, longer and shorter in turn. The
    // longest hangs down 121 from a height of 178, and so ends 57 above the foot.
    chisel.plate({0, 0, 0},
                 {{0, 0},
                  {34, -3},
                  {66, -14},
                  {74, -58},
                  {70, -92},
                  {62, -74},
                  {55, -108},
                  {45, -82},
                  {35, -121},
                  {26, -88},
                  {14, -112},
                  {8, -84},
                  {0, -90}},
                 1, 0.6f);
    for (const Vector& hole : {Vector{24, -40, 0}, {52, -52, 0}, {40, -72, 0}})
        chisel.carve(0.3f).ball(hole, {4, 6.5f, 6}, {.lean = 20});
    // The inner sine shifts the folds with height, so that they do not run straight. Relief and
    // dye share them, which makes raised cloth lighter.
    const auto fold = [](const Vector& at) {
        return std::sin(0.27f * at.x + 0.02f * at.y + 0.9f * std::sin(0.03f * at.y));
    };
    cloth.relief = [fold](const Vector& at) { return 2.6f * fold(at); };
    cloth.dye = [fold](const Vector& at, Stuff& own) {
        const float gone = smooth(-50, -118, at.y);
        own.colour = own.colour * ((0.85f + 0.2f * fold(at)) * (1 - 0.5f * gone));
    };
}

/// As somebody sees it who looks down on it a little, and lies on the slope.
Place lying(const Vector& at, const Turn& turn) {
    return Place().at(at, turn);
}

}  // namespace

void lostGround(Brush& brush) {
    Sculpture sculpture(kRainyNight);
    earth(sculpture, 0x4c4238, 250);
    // Its foot is set into the mound, whose surface is at about -14 here, while the foot is at
    // -24.
    spear(sculpture, lying({-102, -24, -30}, {.lean = -26}), 32);
    spear(sculpture, lying({104, -24, -30}, {.lean = 20}), 30);
    shield(sculpture, lying({76, -11, 26}, {.nod = 62, .lean = -12}), 13);
    helmet(sculpture, lying({-78, -8, 28}, {.aside = -30, .nod = 20, .lean = -40}));
    sword(sculpture, lying({46, -10, 12}, {.aside = 20, .lean = 10}));
    // The anchor is at x = 384 for any width. The fade follows, as it has to work on what is
    // painted.
    sculpture.paint(brush, {384, brush.height() - 146}, 3);
    brush.fade(brush.height() - 75, brush.height());
}

void lostStandard(Brush& brush, const Ink& house) {
    const float w = brush.width();
    const float h = brush.height();
    brush.ellipse({w / 2, h * 0.42f}, w * 0.5f, h * 0.4f).fillOut(0x9fb0dc, 0x6c7698, 0.35f, 0);
    Sculpture sculpture(kRainyNight);
    earth(sculpture, 0x4c4238, 110);
    tornStandard(sculpture, lying({-4, -8, 10}, {.lean = 8}), house);
    sword(sculpture, lying({-48, -18, 24}, {.aside = -16, .lean = -12}));
    helmet(sculpture, lying({30, -8, 34}, {.aside = 30, .nod = 14, .lean = 24}));
    sculpture.paint(brush, {w / 2, 0.88f * h}, 2);
}

void bootyCloth(Brush& brush) {
    // It is seen from above, narrower far away.
    constexpr float kDeep = 100;
    constexpr float kFar = 168;
    constexpr float kNear = 186;
    constexpr float kFringe = 7;
    constexpr float kStripe = 34;
    const auto halfAt = [](float z) { return kFar + (kNear - kFar) * (z + kDeep) / (2 * kDeep); };
    // No edge lies quite straight.
    const auto wave = [](float along) { return 2.2f * std::sin(0.05f * along) + 1.2f * std::sin(0.093f * along + 2); };
    // Once round without crossing itself: the near edge to the right, the right edge away from us,
    // the far edge to the left, the left edge back. The second number is a depth: the plate is
    // turned by 90 degrees to lie flat.
    std::vector<Point> outline;
    for (const float x : steps(-1, 1, 0.04f)) outline.push_back({x * kNear, kDeep + wave(x * kNear)});
    for (const float z : steps(-1, 1, 0.08f)) outline.push_back({halfAt(-z * kDeep) + wave(-z * kDeep), -z * kDeep});
    for (const float x : steps(-1, 1, 0.04f)) outline.push_back({-x * kFar, -kDeep + wave(-x * kFar)});
    for (const float z : steps(-1, 1, 0.08f)) outline.push_back({-halfAt(z * kDeep) + wave(z * kDeep), z * kDeep});
    Sculpture sculpture;
    const Place ground = Place().at({}, {.nod = 36});
    Body& cloth = sculpture.add(ground, sculpture::clothOf(kNavy));
    Chisel(cloth).plate({}, outline, 1.4f, 1, {.nod = 90});
    cloth.relief = [](const Vector& at) {
        const float fold = std::sin(0.034f * at.x + 0.012f * at.z + 1.4f * std::sin(0.021f * at.z));
        // The cube keeps the sign but flattens all but the crests: a fold of 0.5 gives 0.625, one
        // of 1 gives 5.
        return 5 * fold * fold * fold + 1.5f * std::sin(0.05f * at.z - 0.03f * at.x);
    };
    cloth.dye = [=](const Vector& at, Stuff& own) {
        // Opposite edges are shifted by the same wave, so taking it away once straightens both,
        // and the stripes follow the uneven outline.
        const float x = at.x - wave(at.z);
        const float z = at.z - wave(at.x);
        // How far inside the nearest edge it is. At a straightened x = 170 and z = 0 the half
        // width is 177, so it is 7, within the broad gold band.
        const float in = std::min(halfAt(z) - std::abs(x), kDeep - std::abs(z));
        const bool isGold = (in > 5 && in < 10) || (in > 12.5f && in < 14);
        // Names are read before a dark stripe.
        const bool isDark = in < 5 || (in > 14 && z > kStripe);
        own.colour = colour(isGold ? 0xc89038 : isDark ? 0x14204a : 0x20386e);
    };
    Body& fringe = sculpture.add(ground, sculpture::clothOf(kGold));
    for (const float x : steps(2 - kNear, kNear, 4.2f))
        Chisel(fringe).limb({x, 0, kDeep + wave(x)}, {x + 0.4f * wave(3 * x), -1, kDeep + wave(x) + kFringe}, 1.5f, 1);
    sculpture.paint(brush, {brush.width() / 2, 0.48f * brush.height()}, brush.width() / (2 * kNear + 16));
}

// All three parts get the same cut in the shield's own place, so the crack runs on through boards,
// iron and rivets. It zigzags within 3 of the middle, and the plate's other corners at 30 lie
// beyond the radius of 21, so a whole half goes.
void halfShield(Brush& brush) {
    constexpr float kRadius = 21;
    Sculpture sculpture;
    // Along a crack through its boards.
    for (Body* part : shield(sculpture, lying({}, {.nod = 84}), kRadius, kBare))
        Chisel(*part).carve().plate(
            {}, {{-30, 1}, {-18, -3}, {-11, 3}, {-3, -3}, {5, 3}, {12, -3}, {30, 2}, {30, 30}, {-30, 30}}, 12, 0,
            {.nod = 90});
    sculpture.paint(brush, {brush.width() / 2, 0.9f * brush.height()}, 0.021f * brush.width());
}

}  // namespace siege

namespace kind {

void fallen(Brush& brush, const Subject& subject) {
    using namespace siege;
    constexpr int kDown = 7;
    // From 0 for number 1 to 1 for number 7, and held there beyond. Without the cast, whole
    // numbers would give 0 until the last.
    const float way = std::clamp(static_cast<float>(subject.number - 1) / (kDown - 1), 0.0f, 1.0f);
    // What still stands leans more and more, and the helmet rolls away from it.
    const float fall = way * way;
    const Point ground{0.5f * brush.width(), 0.84f * brush.height()};
    brush.ellipse(ground + Point{0, 2}, 0.42f * brush.width(), 0.06f * brush.height())
        .fillOut(0x0c0a18, 0x0c0a18, 0.6f, 0);
    Sculpture sculpture;
    spear(sculpture, lying({18, 5, -16}, {.lean = -30 - 53 * fall}), 36);
    shield(sculpture, lying({12, 20 - 12 * fall, 0}, {.nod = 82 - 40 * fall, .lean = -14 * fall}), 21);
    // It follows way and not fall, so it rolls by equal steps, 3 units and some 18 degrees for
    // each number.
    helmet(sculpture, lying({-6 - 18 * way, 10, 18}, {.aside = 40, .nod = 10, .lean = -60 + 110 * way}));
    sculpture.paint(brush, ground, 0.0105f * brush.height());
}

}  // namespace kind
