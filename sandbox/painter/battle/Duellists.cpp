/*
 * Draws heroes who fight on foot, and separately what they leave behind or burst into. What
 * depends on a hero starts from looksOf, which fits his looks for a duel; fight then poses him,
 * while tool and hat show a single piece of him in the middle of the picture. Dragons have neither
 * weapon nor hat here, so they branch off to drawings of their own. The sculpted pieces go into a
 * Sculpture that is painted at a foot point with a scale, and sparks and the small things at the
 * end are drawn with the brush alone.
 */
#include "sandbox/painter/battle/Duellists.h"

#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/sculpture/Dragon.h"
#include "sandbox/painter/sculpture/Warrior.h"

using namespace ink;

namespace duellist {

namespace {

using people::Pose;
using sculpture::Calling;
using Tool = Looks::Tool;

/// Who moves as he does.
Calling callingOf(Tool tool) {
    switch (tool) {
        case Tool::Axe:
        case Tool::Hammer:
            return Calling::Axeman;
        case Tool::Shield:
        case Tool::Spear:
            return Calling::Spearman;
        case Tool::Bow:
            return Calling::Archer;
        case Tool::Staff:
        case Tool::Banner:
            return Calling::Mage;
        default:
            return Calling::Scout;
    }
}

/// It comes up from below the ground, down to its neck.
void dragon(Brush& brush, Pose pose) {
    // What differs between a dragon's poses: its tilt, the point where the sculpture is painted,
    // and where the neck meets the ground. The last row serves each pose not named before it.
    struct Bearing {
        float nod;
        Point head;
        /// The middle of its neck, where it comes out of the ground.
        float neck;
    };
    const Bearing bearing = pose == Pose::Reels    ? Bearing{-34, {34, 30}, 52}
                            : pose == Pose::Sits   ? Bearing{12, {48, 82}, 34}
                            : pose == Pose::Cheers ? Bearing{-20, {42, 32}, 44}
                                                   : Bearing{8, {46, 46}, 25};
    brush.ellipse({bearing.neck, 94}, 34, 5).fillOut(0x0c0a18, 0x0c0a18, 0.9f, 0);
    sculpture::Sculpture sculpture;
    sculpture::dragon(sculpture, sculpture::Place().at({}, {.aside = 66, .nod = bearing.nod}));
    // The box ends at the ground line, 95, so the neck is cut off there. The clods come later and
    // lie over the cut.
    brush.box({-60, -60, 220, 60 + kGround.y}).inside([&] { sculpture.paint(brush, bearing.head, 0.62f); });
    // clods draws around kGround, so only the difference counts: a neck at 34 shifts it by -16.
    brush.within({bearing.neck - kGround.x, 0, 100, 100}, [&] { clods(brush, 17); });
}

/// By how much he is larger than others. Whoever holds a weapon above himself has less room.
float sizeOfGiant(Pose pose) {
    // Multiplied with kSize by fight, so 1.45 gives a scale of 0.725. A giant who smites has
    // become one who stoops by then, and gets the largest size.
    switch (pose) {
        case Pose::Stoops:
        case Pose::Sits:
            return 1.45f;
        case Pose::Reels:
        case Pose::Crosses:
            return 1.3f;
        default:
            return 1.14f;
    }
}

Looks::Mood moodOf(Pose pose) {
    using enum Looks::Mood;
    switch (pose) {
        case Pose::Cheers:
            return Laugh;
        case Pose::Helps:
            return Smile;
        case Pose::Reels:
            return Surprised;
        case Pose::Flinches:
            return Worried;
        case Pose::Sits:
            return Beaten;
        case Pose::Crosses:
        case Pose::Blocks:
            return Strained;
        default:
            return Fierce;
    }
}

}  // namespace

Looks looksOf(int picture) {
    Looks looks = people::looksOfHero(picture);
    looks.gaze = Looks::Gaze::Right;
    looks.hold = Looks::Hold::Upright;
    looks.spell = nullptr;
    // Nobody fences with his bow.
    if (looks.tool == Tool::Bow) looks.tool = Tool::Sword;
    // From here on everybody has a cape. Whoever should be without one has to clear it after this
    // call, as fight does for Sits.
    if (looks.cape == nullptr) looks.cape = looks.cloth;
    return looks;
}

bool losesHat(const Looks& looks) {
    // Also true for a bare head, so callers may set it to Bare without asking what was there.
    return looks.headgear != Looks::Headgear::Hood;
}

void clods(Brush& brush, float wide) {
    // All three grow with the width: for 17 they lie at 33, 65.3 and 48.3, with half widths of
    // 10.2, 11.9 and 13.6. They stay around kGround, so callers shift the brush to have them
    // elsewhere.
    for (const auto& [x, size] : {std::pair{-1.0f, 0.6f}, {0.9f, 0.7f}, {-0.1f, 0.8f}})
        brush.ellipse(kGround + Point{x * wide, 0.8f}, size * wide, 0.36f * size * wide).shade(kEarth, 0.6f);
}

void fang(Brush& brush, Point middle, float high) {
    // The broad end lies at +high and the point at -high, and y grows downwards: 13 points up, -13
    // points down.
    brush
        .curve({middle + Point{-5, high}, middle + Point{5, high}, middle + Point{4, 0.2f * high},
                middle + Point{-3, -high}, middle + Point{-5, 0.1f * high}})
        .shade(kParchment, 1.2f);
}

void putTool(sculpture::Sculpture& sculpture, Looks looks, const sculpture::Place& hand) {
    // The looks are a copy, so neither this nor the change from shield to spear reaches the
    // caller.
    looks.hand = Looks::Hand::Main;
    if (looks.tool == Tool::Shield) looks.tool = Tool::Spear;
    sculpture::Bones bones(looks);
    // A quiver stays on his back.
    bones.moveTo(sculpture::Place({0, -1000, 0}));
    // Set only after the move, which would otherwise carry this hand far below the picture with
    // all the rest.
    bones.arm(sculpture::Side::Right).hand = hand;
    sculpture::tool(sculpture, bones, looks);
}

void fight(Brush& brush, int picture, Pose pose) {
    if (people::isDragon(picture)) return dragon(brush, pose);
    const bool isGiant = people::isGiant(picture);
    // Has to happen before mood, foot and size are chosen, as all three go by the pose.
    if (isGiant && pose == Pose::Smites) pose = Pose::Stoops;
    Looks looks = looksOf(picture);
    // Asked before the tool may be taken away below, so that he still moves as one who fights with
    // it.
    const Calling calling = callingOf(looks.tool);
    looks.mood = moodOf(pose);
    const bool isInAir = pose == Pose::Reels;
    if (isInAir || pose == Pose::Sits) {
        looks.tool = Tool::Unarmed;
        if (losesHat(looks)) looks.headgear = Looks::Headgear::Bare;
    }
    if (pose == Pose::Sits) looks.cape = nullptr;
    // He stands farther away from whom he stoops to.
    const Point foot{pose == Pose::Stoops ? 31.0f : 48.0f, 95};
    // Painted before him, so that he stands on it.
    if (!isInAir) brush.ellipse(foot + Point{2, 0}, 30, 3.4f).fillOut(0x0c0a18, 0x0c0a18, 0.62f, 0);
    namespace way = sculpture::way;
    sculpture::Sculpture sculpture;
    sculpture::warrior(sculpture, {.looks = looks,
                                   .calling = calling,
                                   .pose = pose,
                                   .way = pose == Pose::Sits     ? way::kOnHisSeat
                                          : pose == Pose::Cheers ? way::kWeaponHigh
                                                                 : 0,
                                   .aside = pose == Pose::Cheers || pose == Pose::Sits ? 44.0f : 58.0f,
                                   .hasOwnTool = true});
    sculpture.paint(brush, foot, isGiant ? sizeOfGiant(pose) * kSize : kSize);
}

void horse(Brush& brush, int picture) {
    if (people::isDragon(picture) || people::isGiant(picture)) return;
    sculpture::Sculpture sculpture;
    // The rider's looks are given for the horse. picture % 3 chooses among three ways, the same
    // one each time for the same hero.
    sculpture::steedOf(sculpture, sculpture::Place().at({}, {.aside = 62}),
                       {.looks = looksOf(picture), .calling = Calling::Hero, .pose = Pose::Runs, .way = picture % 3});
    sculpture.paint(brush, {54, 95}, 0.37f);
}

void tool(Brush& brush, int picture) {
    if (people::isDragon(picture)) return fang(brush, {50, 50}, 13);
    sculpture::Sculpture sculpture;
    // The hand is at the origin and the origin is painted at 50, 50, so the tool's grip is the
    // picture's middle.
    putTool(sculpture, looksOf(picture), sculpture::Place().at({}, {.aside = 58}));
    sculpture.paint(brush, {50, 50}, kSize);
}

void hat(Brush& brush, int picture) {
    const Looks looks = looksOf(picture);
    if (!losesHat(looks) || people::isDragon(picture)) return;
    sculpture::Bones bones(looks);
    // Only the head is placed, as headgear is all that is drawn from these bones.
    bones.head = sculpture::Place().at({}, {.aside = 40});
    sculpture::Sculpture sculpture;
    sculpture::headgear(sculpture, bones, looks);
    // It turns about its own middle.
    constexpr float kAboveHead = 22;
    // The origin is inside the head, so it goes 22 below the middle to bring the hat there. The
    // product runs from the left in floating point, so 480 / 150 counts as 3.2, and the scale is
    // 1.6 times the frame's head.
    sculpture.paint(brush, {50, 50 + kAboveHead}, bones.frame.head * kSize * 480 / 150);
}

void sparks(Brush& brush) {
    constexpr Point kMiddle{50, 50};
    constexpr int kSparks = 46;
    brush.circle(kMiddle, 26).fillOut(kAmber.light, kAmber.middle, 0.7f, 0);
    // 17 and 46 share no divisor, so each spark gets an angle of its own, while neighbours in the
    // count lie about 133 degrees apart.
    for (int i = 0; i < kSparks; ++i) {
        // Scattered, but the same each time. Whoever has come far is thin.
        const float degrees = 360 * static_cast<float>(i * 17 % kSparks) / kSparks;
        // Runs from 15 to 44.7 in twelve steps, so no spark leaves the picture. Spark 1 gets 15 +
        // 7 * 2.7 = 33.9, with a length of about 13.6 and a half width of 0.76.
        const float far = 15 + static_cast<float>(i * 7 % 12) * 2.7f;
        const float length = 0.4f * far;
        const float half = 1.3f - 0.016f * far;
        brush.turned(kMiddle, degrees, [&] {
            const Point head = kMiddle + Point{far, 0};
            brush
                .polygon({head - Point{length, 0}, head - Point{0, half}, head + Point{1.2f, 0}, head + Point{0, half}})
                .line(kAmber.middle, 0.7f, 0.8f)
                .fill(i % 3 == 0 ? 0xffffff : kGold.light);
        });
    }
    brush.star(kMiddle, 4, 16, 2, 45).fill(0xffffff);
    brush.circle(kMiddle, 9).fillOut(0xffffff, 0xfff0c0, 1, 0);
}

void page(Brush& brush) {
    brush.polygon({{14, 22}, {80, 8}, {90, 76}, {24, 92}}).shade(kPaper, 3);
    // The lines follow the sheet's slant: they rise by 10 over 46 as its upper edge does by 14
    // over 66, and each starts farther right the lower it is, like the left edge.
    for (const float y : {32.0f, 44.0f, 56.0f, 68.0f})
        brush.path({{26 + 0.15f * y, y}, {72 + 0.15f * y, y - 10}}).line(kPaper.dark, 3.5f, 0.7f);
}

void feather(Brush& brush) {
    brush.curve({{10, 90}, {22, 50}, {56, 14}, {92, 8}, {86, 44}, {50, 78}}).shade(kSlate, 3);
    brush.bend({{6, 96}, {30, 64}, {60, 36}, {86, 14}}).line(kCloth.light, 4);
}

void bubble(Brush& brush) {
    brush.circle({50, 50}, 42).fillOut(0xd8ffd0, 0x58d86c, 0.25f, 0.8f).line(0xe8ffe0, 4, 0.9f);
    brush.ellipse({36, 34}, 12, 8).fill(0xffffff, 0.85f);
}

void spark(Brush& brush) {
    brush.circle({50, 50}, 48).fillOut(0xffd050, 0xffb020, 0.7f, 0);
    brush.polygon({{50, 8}, {58, 42}, {92, 50}, {58, 58}, {50, 92}, {42, 58}, {8, 50}, {42, 42}}).fill(0xfff6c0);
}

}  // namespace duellist
