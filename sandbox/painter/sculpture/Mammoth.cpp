/*
 * Builds a mammoth from soft shapes: body and legs stand on the ground, then skull, face and tusks
 * share one tilted place, and a cloth comes last if there is one. The pose picks legs and bearing
 * from fixed tables, and shuts the eyes of one that lies. Fur grows through Coat, which adds a
 * body of hair and sets tufts on it; its strand pattern also marks the brow. Dice start from fixed
 * seeds, so the same rolls come back with each painting.
 */
#include "sandbox/painter/sculpture/Mammoth.h"

#include <array>
#include <cmath>
#include <functional>
#include <numbers>
#include <utility>
#include <vector>

#include "sandbox/painter/Dice.h"
#include "sandbox/painter/sculpture/Locks.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

constexpr uint32_t kHide = 0x6c5244;
constexpr uint32_t kIvory = 0xe9dab8;

/// How he holds his head, and where his trunk reaches from his face.
struct Bearing {
    Turn head;
    std::vector<Vector> trunk;
};
// Rows follow the order of MammothPose. Steps comes fifth and has no row, so it borrows the first;
// as an index it would reach past the end.
const Bearing& getBearing(MammothPose pose) {
    static const std::array kBearings{
        Bearing{{.nod = 16}, {{0, -44, 112}, {-6, -16, 138}, {-14, 28, 142}, {-16, 58, 124}, {-14, 66, 104}}},
        Bearing{{.nod = 20}, {{0, -66, 106}, {-6, -96, 134}, {-12, -104, 172}, {-14, -84, 204}, {-12, -58, 212}}},
        Bearing{{.nod = -26, .lean = 10}, {{0, -22, 112}, {10, 8, 132}, {28, 42, 130}, {46, 64, 114}, {62, 68, 94}}},
        Bearing{{.nod = 30, .lean = 12},
                {{0, -84, 92}, {-4, -74, 118}, {-10, -54, 140}, {-16, -28, 148}, {-20, -6, 138}}}};
    return pose == MammothPose::Steps ? kBearings.front() : kBearings[static_cast<size_t>(pose)];
}

/// Fur of many tufts that melt into each other. The sun has bleached it above, and mud has darkened what hangs low.
class Coat {
public:
    /// Its colours reach from one height to the other; where snow lies above `snow`, it is white.
    struct Shades {
        float low;
        float high;
        // Tells how far a point is above the snow's lower border. White fades in from -7 to 7,
        // after strands have moved that by up to 8.
        std::function<float(const Vector& at)> snow;
    };

    // Keeps a reference to the body it adds. trunk() adds the nails while its coat still grows, so
    // what add() returns has to stay valid through later adds.
    Coat(Sculpture& sculpture, const Place& place, Shades shades)
        : m_oPlace(place), m_rBody(sculpture.add(place, {.kind = Stuff::Kind::Hair})) {
        m_rBody.relief = [](const Vector& at) { return 0.9f * hairs(at); };
        // The body keeps this function after the constructor has ended, so the shades move into
        // it.
        m_rBody.dye = [shades = std::move(shades)](const Vector& at, Stuff& stuff) {
            const float hair = hairs(at);
            const float high = smooth(shades.low, shades.high, at.y + 9 * hair);
            const Vector plain = colour(0x2c1e18).towards(colour(0x85634a), high);
            const float snow = smooth(-7, 7, shades.snow(at) + 8 * hair);
            stuff.colour = (plain * (1 + 0.42f * hair)).towards(colour(0xe8eefa), snow);
            stuff.grain = {0.1f * hair, -1, 0.2f};
        };
    }

    Chisel chisel(float melt) const { return Chisel(m_rBody).add(melt); }

    /// Its broad side looks to the front. Nobody sees what hangs behind him.
    void tuft(const std::vector<Vector>& through, const Vector& front, float width) const {
        // Leaves out what is clearly turned away, but keeps tufts just past the rim, which may
        // still show in the outline.
        if (m_oPlace.way(front).z < -0.25f) return;
        // Shares of the width at root, middle and tip: a width of 10 gives 7, 10 and 1. So
        // `through` needs three points, and further ones are ignored.
        constexpr std::array kWidths{0.7f, 1.0f, 0.1f};
        std::vector<Section> sections;
        for (size_t i = 0; i < kWidths.size(); ++i)
            sections.push_back({through[i], front.unit(), width * kWidths[i], 0.45f * width * kWidths[i]});
        chisel(0.7f).strap(sections);
    }

    /// Strands that run down and wind a little, from -1 between them to 1.
    static float hairs(const Vector& at) {
        // The angle around the upright axis counts the strands, so they run down. Once around, the
        // three waves below repeat about 25, 58 and 133 times: the first has 0.55 * 46 = 25.3.
        // Their weights add up to 1, which bounds the result.
        const float around = 46 * std::atan2(at.x, 0.8f * at.z + 0.1f) + 2.4f * std::sin(0.07f * at.y + 0.05f * at.z);
        return 0.45f * std::sin(0.55f * around) + 0.35f * std::sin(1.27f * around + 0.06f * at.y) +
               0.2f * std::sin(2.9f * around);
    }

private:
    Place m_oPlace;
    Body& m_rBody;
};

/// From the body to the foot.
struct Leg {
    Vector top;
    Vector knee;
    Vector foot;
};
// Two legs in front, then two behind. Feet at 26 or 28 stand, since their soles lie about that far
// below the point; the first, at 48, is lifted.
constexpr std::array kLegs{
    Leg{{-36, 130, 66}, {-38, 86, 84}, {-38, 48, 80}}, Leg{{36, 130, 44}, {36, 78, 26}, {36, 26, 8}},
    Leg{{-34, 130, -44}, {-36, 84, -18}, {-36, 26, 8}}, Leg{{36, 130, -70}, {36, 82, -80}, {36, 28, -92}}};

/// With each step the others are in front.
std::array<Leg, 4> getLegs(MammothPose pose) {
    constexpr Vector kOtherSide{-1, 1, 1};
    std::array<Leg, 4> legs = kLegs;
    if (pose != MammothPose::Steps) return legs;
    for (Leg& leg : legs) leg = {leg.top * kOtherSide, leg.knee * kOtherSide, leg.foot * kOtherSide};
    return legs;
}

/// How high his back is, above his middle: it has a hump over his shoulders, and falls to his haunches.
float backAt(float z) {
    // Behind his middle the back sinks by 0.12 per step, which makes 12 at a depth of -100. Both
    // the snow in trunk() and the tufts in onCoat() follow this line, so a change moves them
    // together.
    return 74 + 36 * bell(z, 26, 46) - 0.12f * std::max(-z, 0.0f);
}

constexpr float kMiddle = 168;

/// Where his coat is, on the side that this way from his middle leads to. Height 1 is his back, and -1 his belly.
Vector onCoat(float way, float high) {
    // Way 0 leads to his front, and a quarter turn to +x. Above the middle the girth shrinks as on
    // a ball: at height 0.6 it is 0.8 of the whole. Below it stays whole, so tips under -1 hang
    // straight down past his belly.
    constexpr Vector kSize{68, 80, 108};
    const float wide = std::sqrt(std::max(0.0f, 1 - std::pow(std::max(high, 0.0f), 2.0f)));
    const float z = kSize.z * wide * std::cos(way) - 8;
    return {kSize.x * wide * std::sin(way), kMiddle + (high > 0 ? backAt(z) : kSize.y) * high, z};
}

/// Tufts hang around his body in rows, the lowest ones longest.
void hang(const Coat& coat) {
    constexpr int kRows = 9;
    // Each tuft rolls before tuft() decides whether it is seen, so leaving one out doesn't change
    // those after it.
    Dice luck(5);
    for (int row = 0; row < kRows; ++row) {
        const float root = between(-0.35f, 0.97f, static_cast<float>(row) / (kRows - 1));
        const float length = between(1.15f, 0.4f, smooth(-0.35f, 0.5f, root));
        const int tufts = root > 0.9f ? 16 : 34;
        for (int i = 0; i < tufts; ++i) {
            const float dice = luck.share();
            // Odd rows move by half a gap, so that their tufts fall between those of the next row.
            const float way = 2 * std::numbers::pi_v<float> *
                              (static_cast<float>(i) + 0.5f * static_cast<float>(row % 2) + 0.5f * dice) /
                              static_cast<float>(tufts);
            // In the lowest row, dice from 0 to 1 put the tips between -1.21 and -1.79, which is
            // 71 to 25 above the ground.
            const float tip = root - length * (0.75f + 0.5f * dice);
            // Roots are sunk into the body, and middle and tip stand further and further off it,
            // so that upper rows lie over lower ones.
            const auto over = [&](float high, float more) {
                const Vector at = onCoat(way, high);
                return Vector{at.x * more, at.y, at.z * more};
            };
            coat.tuft({over(root, 0.95f), over(between(root, tip, 0.5f), 1.07f),
                       over(tip, 1.13f) + Vector{0, 0, -10 + 14 * dice}},
                      {std::sin(way), 0.3f, 0.7f * std::cos(way)}, 8 + 4 * dice);
        }
    }
}

/// Long fur hangs around a leg, almost to the ground.
void shag(const Coat& coat, const Leg& leg) {
    constexpr int kTufts = 15;
    Dice luck(7);
    for (int row = 0; row < 2; ++row) {
        for (int i = 0; i < kTufts; ++i) {
            const float dice = luck.share();
            const float way =
                2 * std::numbers::pi_v<float> * (static_cast<float>(i) + 0.5f * static_cast<float>(row)) / kTufts;
            const Vector out{std::sin(way), 0, std::cos(way)};
            // The lower row hangs from knee to foot. The upper one reaches from the top of the leg
            // to halfway below the knee, and so covers the lower one's roots.
            const Vector root = row == 0 ? leg.knee + out * 24 : leg.top + out * 16;
            const Vector tip = row == 0 ? leg.foot + out * 33 + Vector{0, 4 - 12 * dice, 0}
                                        : leg.knee.towards(leg.foot, 0.5f) + out * 36 + Vector{0, -12 * dice, 0};
            coat.tuft({root, root.towards(tip, 0.5f) + out * 5, tip}, out, 7 + 2 * dice);
        }
    }
}

// This trunk is his body with its legs, not his nose. The large ball is narrower than the girth in
// onCoat(), 60 against 68, so that the tufts cover it.
void trunk(Sculpture& sculpture, const Place& place, const std::array<Leg, 4>& legs) {
    const Coat coat(sculpture, place, {40, 260, [](const Vector& at) { return at.y - kMiddle - backAt(at.z) + 22; }});
    coat.chisel(16).ball({0, 166, -8}, {60, 72, 98}).ball({0, 212, 18}, {46, 62, 52});
    const Chisel column = coat.chisel(6);
    Body& nails = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0x9a8a72)});
    for (const Leg& leg : legs) {
        column.limb(leg.top, leg.knee, 20, 27).limb(leg.knee, leg.foot, 27, 27);
        column.cone(leg.foot + Vector{0, -14, 2}, {33, 13, 35}, 0.84f, 6);
        for (const float way : {-54.0f, -18.0f, 18.0f, 54.0f})
            Chisel(nails).at(leg.foot + Vector{0, -20, 2}, {.aside = way}).ball({0, 0, 31.5f}, {7, 6.5f, 3.4f});
    }
    for (const Leg& leg : legs) shag(coat, leg);
    hang(coat);
    // His tail. Its broad side looks to -x, so tuft() leaves it out once that side is turned well
    // away from us.
    coat.tuft({{0, 200, -108}, {4, 170, -134}, {10, 96, -128}}, {-1, 0, 0}, 10);
}

/// Looks along its front, from the middle of the skull.
void skull(Sculpture& sculpture, const Place& place) {
    const Coat coat(sculpture, place, {-100, 60, [](const Vector& at) { return at.y - 66 + 0.2f * std::abs(at.z); }});
    Dice luck(9);
    coat.chisel(12).ball({0, 0, 4}, {43, 48, 40}).ball({0, 42, -2}, {31, 30, 31});
    for (const float side : kBothSides) {
        // His cheeks, from his brow to his throat.
        for (int i = 0; i < 22; ++i) {
            const float dice = luck.share();
            // Eleven tufts go from 24 in front to -10 behind. The second eleven do the same from
            // higher up, and fall over the roots of the first.
            const float back = 24 - 3.4f * static_cast<float>(i % 11);
            const float root = i < 11 ? 4.0f : 42.0f;
            const float out = 44 - 0.012f * back * back;
            coat.tuft({{side * (out - 8), root, back},
                       {side * (out + 4), root - 30, back - 2},
                       {side * (out + 2), root - 62 - 26 * dice, back - 4 + 8 * dice}},
                      {side, 0.2f, 0.35f}, 6.5f + 2 * dice);
        }
    }
    // A shock of hair stands on his dome and falls over his brow.
    for (int i = 0; i < 26; ++i) {
        const float dice = luck.share();
        const float x = 5.2f * static_cast<float>(i % 13 - 6);
        const bool isLow = i < 13;
        // Bends each row of thirteen around the head: nothing is taken off in the middle, and 13.6
        // at the ends, where x is 31.2.
        const float round = 0.014f * x * x;
        coat.tuft(
            {{0.7f * x, isLow ? 50 - round : 70 - round, isLow ? 22.0f : 4.0f},
             {x, isLow ? 38 - round : 62 - round, isLow ? 40 - round : 30 - round},
             {1.15f * x + 8 * dice - 4, (isLow ? 18.0f : 38.0f) - 10 * dice, (isLow ? 47.0f : 44.0f) - 1.2f * round}},
            {0.02f * x, 0.5f, 1}, 5.5f + 2 * dice);
    }
}

void eyes(Sculpture& sculpture, const Place& place, bool areOpen) {
    static constexpr Vector kEye{27.5f, -3, 42.5f};
    static constexpr float kRadius = 6.8f;
    // Closed eyes are balls of hide, a fifth larger, which serve as lids.
    Body& body = sculpture.add(
        place, areOpen ? Stuff{.kind = Stuff::Kind::Eye, .colour = colour(0x140a06)} : Stuff{.colour = colour(kHide)});
    for (const float side : kBothSides)
        Chisel(body).ball(kEye * Vector{side, 1, 1}, areOpen ? kRadius : 1.2f * kRadius);
    if (!areOpen) {
        // Between his lids.
        body.dye = [](const Vector& at, Stuff& stuff) {
            const float below = kEye.y - at.y - 0.03f * std::pow(at.z - kEye.z, 2.0f);
            if (below > 1.2f && below < 3) stuff.colour = colour(0x140a06);
        };
        return;
    }
    // They glow with fury.
    body.dye = [](const Vector& at, Stuff& stuff) {
        // Folds both eyes onto one side and measures in radii, so one pattern serves both, and
        // they look outwards alike.
        const Vector off = (Vector{std::abs(at.x), at.y, at.z} - kEye) * (1 / kRadius);
        const float aside = (off - Vector{0.5f, -0.1f, 0.86f}).length();
        // The ring leaves a dark pupil within 0.3. It replaces the whole stuff, so the glint has
        // to come after it; where they overlap, the glint changes the colour alone and still
        // glows.
        if (aside > 0.3f && aside < 0.75f) stuff = {.kind = Stuff::Kind::Glowing, .colour = {2.6f, 0.7f, 0.08f}};
        if ((off - Vector{0.5f, 0.3f, 0.8f}).length() < 0.22f) stuff.colour = {3, 3, 3};
    };
}

/// He trumpets: below his lifted trunk one looks into his mouth.
void mouth(Sculpture& sculpture, const Place& place) {
    // A constant -100 is far below the -7 where white begins, so no snow lies on the jaw.
    const Coat jaw(sculpture, place, {-130, -20, [](const Vector&) { return -100.0f; }});
    jaw.chisel(6).limb({0, -52, 14}, {0, -86, 50}, 17, 9).limb({0, -86, 50}, {0, -84, 62}, 9, 5);
    for (const float x : {-12.0f, -4.0f, 4.0f, 12.0f})
        jaw.tuft({{x, -84, 44}, {1.1f * x, -100, 46}, {1.2f * x, -122 + std::abs(x), 42}}, {0.04f * x, 0, 1}, 6);
    Chisel(sculpture.add(place, {.kind = Stuff::Kind::Skin, .colour = colour(0x7a1c1c)}))
        .ball({0, -54, 40}, {19, 17, 22})
        .limb({0, -66, 44}, {0, -76, 60}, 9, 6);
}

void face(Sculpture& sculpture, const Place& place, MammothPose pose) {
    Body& skin = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(kHide)});
    const Chisel chisel = Chisel(skin).add(8);
    chisel.ball({0, -8, 34}, {27, 32, 22});
    const std::vector<Vector>& trunk = getBearing(pose).trunk;
    // Trunks leave the face through the same two points and then follow the pose. The swing below
    // turns towards trunk[3], so a bearing has to give at least four points.
    std::vector<Vector> through{{0, -8, 44}, {0, -38, 78}};
    through.insert(through.end(), trunk.begin(), trunk.end());
    chisel.strap(roundSections(through, 25, 8));
    // His brows are drawn together.
    for (const float side : kBothSides) chisel.add(5).limb({side * 8, -3, 53}, {side * 33, 7, 39}, 8.5f, 6);
    // Short fur covers his brow, and thins out on his trunk.
    const auto bare = [](const Vector& at) { return smooth(62, 100, at.z + 6 * Coat::hairs(at)); };
    skin.dye = [bare](const Vector& at, Stuff& stuff) {
        const Vector fur = colour(0x7c5c46) * (1 + 0.5f * Coat::hairs(at));
        stuff.colour = fur.towards(stuff.colour, bare(at));
    };
    skin.relief = [bare](const Vector& at) {
        // Wrinkles go across the trunk. Up to a depth of 120 it mostly runs forwards, so depth
        // counts them; further out it mostly rises or falls, so height does.
        const float along = at.z > 120 ? at.y : 0.8f * at.z;
        const float wrinkles = 0.5f * std::sin(0.7f * along) + 0.25f * std::sin(1.6f * along + 0.1f * at.x);
        return between(0.9f * Coat::hairs(at), wrinkles, bare(at));
    };
    skin.stir = Stir::Kind::Lamp;
    // He swings his trunk.
    skin.parts.push_back({Stir::Kind::Arm, {place.out({0, -38, 78}), place.out(trunk[3])}});
    mouth(sculpture, place);
    eyes(sculpture, place, pose != MammothPose::Lies);
}

void tusks(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(kIvory)});
    for (const float side : kBothSides)
        Chisel(body).strap(roundSections({{side * 24, -46, 40},
                                          {side * 42, -88, 66},
                                          {side * 58, -108, 108},
                                          {side * 50, -88, 146},
                                          {side * 28, -48, 160}},
                                         13, 2));
    body.dye = [](const Vector& at, Stuff& stuff) {
        const float ring = 0.06f * std::sin(0.5f * at.z - 0.3f * at.y) + 0.05f * std::sin(1.3f * at.z + 0.4f * at.y);
        // Ivory is brightest from a depth of 84 on, and darkens towards 44, near the root.
        stuff.colour =
            stuff.colour * (0.92f + ring) * Vector{1, 0.95f, 0.86f}.towards({0.5f, 0.38f, 0.28f}, smooth(84, 44, at.z));
    };
}

void covering(Sculpture& sculpture, const Place& place, const Ink& cloth) {
    Body& body = sculpture.add(place, clothOf(cloth));
    const Chisel chisel(body);
    chisel.hollow(4).ball({0, 160, -12}, {94, 118, 136});
    // Cuts the shell to a piece over his back, from a height of 140 up and 62 to front and back.
    // It has to follow the ball, since it trims what is already there.
    chisel.keep(4).slab({0, 220, -14}, {110, 80, 62}, 10);
    const auto fold = [](const Vector& at) { return smooth(250, 160, at.y) * std::sin(0.2f * at.z); };
    body.relief = [fold](const Vector& at) { return 3 * fold(at); };
    body.dye = [fold, gold = metalOf(ink::kGold)](const Vector& at, Stuff& stuff) {
        // How far a point lies inside the nearest edge. The gold hem is 11 wide, and a thin gold
        // line runs from 14 to 16. Folds are shaded after that, so they show on the gold too.
        const float inside = std::min(at.y - 142, 60 - std::abs(at.z + 14));
        if (inside < 11 || (inside > 14 && inside < 16)) stuff = gold;
        stuff.colour = stuff.colour * (1 + 0.25f * fold(at));
    };
}

}  // namespace

// `cloth` may be null, which leaves his back bare. Skull, face and tusks count from the same
// place, so a bearing turns them as one.
void mammoth(Sculpture& sculpture, const Place& ground, const Ink* cloth, MammothPose pose) {
    trunk(sculpture, ground, getLegs(pose));
    const Place head = ground.at({0, 216, 108}, getBearing(pose).head);
    skull(sculpture, head);
    face(sculpture, head, pose);
    tusks(sculpture, head);
    if (cloth != nullptr) covering(sculpture, ground, *cloth);
}

}  // namespace sculpture
