/*
 * Models hands and lower arms as limbs of clay and paints them: closed around a thing, folded,
 * open or in a gesture. A hand is a table of fingers in its own frame, which form turns into
 * tapering limbs; open adds the middle and the heel of a bare hand. In gesture, gestureOf tells
 * whether and where there is one, foreArm comes first and the hand is painted over its end. A
 * frame must pass through sized just once: foreArm, fist, foldedHands and palm do that themselves,
 * while open, finger and flatHand expect it done.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/figures/Rig.h"

using namespace ink;

namespace figure {

namespace {

using Chest = Looks::Chest;

/// A finger, or the thumb: from its knuckle to its tip, in a hand's own frame.
struct Finger {
    // Given for a hand of size 1. near is the depth, and form multiplies it by the hand's size.
    struct Place {
        float x, y, near;
    };
    std::array<Place, 3> places;
    // A radius, not a width. It holds at the first place, and form takes 8% off from one place to
    // the next.
    float thick;
};

// The first match wins. An empty hand, a bare grip or an apron gives skin before the chest can ask
// for metal, so somebody in plate with a bare grip still shows his skin.
Stuff gloveOf(const Looks& looks) {
    if (looks.tool == Looks::Tool::Unarmed || gripOf(looks.tool).isBare || looks.chest == Chest::Apron)
        return {Stuff::Kind::Skin, looks.skin};
    if (looks.chest == Chest::Plate || looks.chest == Chest::Scales) return {Stuff::Kind::Metal, looks.metal};
    return {Stuff::Kind::Leather, &kLeather};
}

/// Plates that lie over one another, each so long.
Clay::Carve lames(float length) {
    // A sawtooth: out climbs from 0 towards 0.34 over one length and then drops back to 0, which
    // makes the edge of a plate. With a length of 2, a spot at 5 lies half way along the third
    // plate and gets 0.17.
    return [length](Clay::Spot& spot) { spot.out = 0.34f * (spot.along / length - std::floor(spot.along / length)); };
}

// The reach is not multiplied by the hand's size, so callers have to leave room for big hands and
// for the thickness of the fingers.
Rect aroundHand(const Frame& hand, float reach) {
    return {hand.origin.x - reach, hand.origin.y - reach, 2 * reach, 2 * reach};
}

// Adds the fingers but does not paint them. The caller paints once, when the palm is in the same
// clay.
void form(Clay& clay, const Frame& hand, std::span<const Finger> fingers, Stuff stuff) {
    const bool isPlated = stuff.kind == Stuff::Kind::Metal;
    for (const Finger& finger : fingers) {
        std::vector<Clay::Joint> joints;
        // A finger of 2 gets the radii 2, 1.84 and 1.69, or 2.24, 2.06 and 1.9 in metal, all times
        // the hand's size.
        float thick = finger.thick * (isPlated ? 1.12f : 1.0f);
        for (const auto& [x, y, near] : finger.places) {
            joints.push_back({hand.at(x, y), near * hand.size, thick * hand.size});
            thick *= 0.92f;
        }
        // The plates grow with the hand, so a finger has as many of them at any size.
        clay.limb(joints, stuff, isPlated ? lames(2.3f * hand.size) : Clay::Carve{});
    }
}

// Changes its own copy, so the caller's frame stays unscaled.
Frame sized(const Looks& looks, Frame hand) {
    hand.size *= Rig(looks).hand;
    return hand;
}

/// A hand whose fingers can be seen, before its wrist.
void open(Brush& brush, const Looks& looks, const Frame& hand, const Clay::Joint& middle,
          std::span<const Finger> fingers) {
    const Stuff skin{Stuff::Kind::Skin, looks.skin};
    Clay clay(brush, aroundHand(hand, 30));
    // middle is given in the hand's frame and for size 1, unlike the joints that go into the clay.
    // The {3, 4.6} of palm puts the heel at {7, 6.6}, with 72% of the radius.
    const Point heel = hand.at(middle.at.x + 4, middle.at.y + 2);
    clay.limb({{hand.at(middle.at.x, middle.at.y), middle.near * hand.size, middle.radius * hand.size},
               {heel, 0, 0.72f * middle.radius * hand.size}},
              skin);
    form(clay, hand, fingers, skin);
    clay.paint(brush);
}

}  // namespace

// Takes the unscaled frame, whose origin the arm reaches for. With isOpen it uses skin and leaves
// out the palm, because open paints that afterwards.
void foreArm(Brush& brush, const Looks& looks, Side side, const Frame& hand, bool isOpen) {
    const Rig rig(looks);
    const Arm arm = rig.reaching(side, hand.origin);
    const Stuff glove = isOpen ? Stuff{Stuff::Kind::Skin, looks.skin} : gloveOf(looks);
    const Point wrist = arm[2].at;
    // Leaves 13 around both joints, whichever lies further left or higher. Joints at x 40 and 60
    // give a box from 27 to 73.
    constexpr float reach = 26;
    Clay clay(brush, {std::min(wrist.x, arm[1].at.x) - reach / 2, std::min(wrist.y, arm[1].at.y) - reach / 2,
                      std::abs(wrist.x - arm[1].at.x) + reach, std::abs(wrist.y - arm[1].at.y) + reach});
    lowerArm(clay, looks, arm);
    const Frame own = sized(looks, hand);
    // The palm, and the back of the hand beside the thing that is held.
    if (!isOpen) clay.limb({{own.at(0.6f, -2.6f), 13, 4.6f * own.size}, {own.at(1.2f, 3), 13, 4.8f * own.size}}, glove);
    clay.limb({{wrist, 12, rig.arm * 0.66f}, {own.at(1, 1), 13, 4.4f * own.size}}, glove);
    clay.paint(brush);
}

void fist(Brush& brush, const Looks& looks, const Frame& hand) {
    // The four fingers are nearest in their middle, at 3.3 to 4, which bows them around what is
    // held. The thumb comes last and ends at 4.6, in front of them.
    constexpr std::array kFingers{Finger{{{{5, 5.6f, -0.4f}, {1.4f, 4.9f, 3.3f}, {-3.6f, 5.2f, 1.4f}}}, 1.66f},
                                  Finger{{{{5.5f, 2.4f, 0}, {1.6f, 1.7f, 3.8f}, {-4.2f, 2.1f, 1.7f}}}, 1.86f},
                                  Finger{{{{5.6f, -1, 0}, {1.6f, -1.7f, 4}, {-4.3f, -1.2f, 1.8f}}}, 1.92f},
                                  Finger{{{{5, -4.3f, -0.2f}, {1.4f, -5, 3.6f}, {-3.8f, -4.5f, 1.6f}}}, 1.82f},
                                  Finger{{{{-5.4f, 1.6f, 1}, {-5, -4, 2.8f}, {-0.6f, -7.4f, 4.6f}}}, 2}};
    const Frame own = sized(looks, hand);
    Clay clay(brush, aroundHand(hand, 13));
    form(clay, own, kFingers, gloveOf(looks));
    clay.paint(brush);
}

void foldedHands(Brush& brush, const Looks& looks) {
    constexpr std::array kFingers{Finger{{{{6, 5.4f, 17}, {0.6f, 7, 20}, {-5, 7, 18}}}, 1.7f},
                                  Finger{{{{6, 2.4f, 17}, {0.4f, 3.6f, 21}, {-6.4f, 3.8f, 18.6f}}}, 1.9f},
                                  Finger{{{{6, -0.6f, 17}, {0.2f, 0.2f, 21.4f}, {-6.6f, 0.5f, 19}}}, 1.95f},
                                  Finger{{{{5.4f, -3.4f, 17}, {0, -3.2f, 21}, {-6, -2.8f, 18.6f}}}, 1.85f},
                                  Finger{{{{-6, -1.6f, 18}, {-2.6f, -5.4f, 20}, {1.6f, -6.6f, 21}}}, 2}};
    // The place is fixed. One limb comes in from either side at depths of 13 to 15, and the
    // fingers begin at 17, in front of both.
    const Frame own = sized(looks, {.origin = {50, 117}});
    const Stuff skin{Stuff::Kind::Skin, looks.skin};
    Clay clay(brush, aroundHand(own, 14));
    clay.limb({{own.at(8, 0), 14, 4.4f * own.size}, {own.at(4, 1.4f), 15, 5.4f * own.size}}, skin);
    clay.limb({{own.at(-8, 0), 13, 4.4f * own.size}, {own.at(-4, 1.8f), 14, 5.2f * own.size}}, skin);
    form(clay, own, kFingers, skin);
    clay.paint(brush);
}

void palm(Brush& brush, const Looks& looks, const Frame& hand, uint32_t light) {
    constexpr std::array kFingers{Finger{{{{0, -1, 1}, {-8, -1.6f, 2}, {-15, -6.6f, 1}}}, 2},
                                  Finger{{{{0, 2, 2}, {-9, 2, 3}, {-16.6f, -2.4f, 2}}}, 2.1f},
                                  Finger{{{{0, 5, 3}, {-9, 5.8f, 4}, {-16, 2, 3}}}, 2.05f},
                                  Finger{{{{0, 7.8f, 3}, {-7.4f, 9.4f, 4.4f}, {-13, 6.8f, 4}}}, 1.8f},
                                  Finger{{{{5, 0, 3}, {2.6f, -5.6f, 4}, {-1.6f, -10, 4}}}, 2.3f}};
    const Frame own = sized(looks, hand);
    open(brush, looks, own, {{3, 4.6f}, 0, 6.4f}, kFingers);
    // It shines on the fingers from above.
    brush.soft(1.2f, [&] {
        brush
            .gather([&] {
                // Lights the first three entries and leaves out the fourth finger and the thumb.
                // It has to follow open, which would paint over it.
                for (const Finger& finger : std::span(kFingers).first(3))
                    brush.bend({own.at(finger.places[0].x, finger.places[0].y - 1),
                                own.at(finger.places[1].x, finger.places[1].y - 1),
                                own.at(finger.places[2].x, finger.places[2].y - 1)});
            })
            .line(light, 1.4f, 0.5f);
    });
}

namespace {

/// A raised finger above a closed hand.
void finger(Brush& brush, const Looks& looks, const Frame& hand) {
    // The fourth entry is the raised finger, with its tip at y -24. The three before it bend back
    // down to about 2, and the thumb folds over them at a depth of 7.
    constexpr std::array kFingers{Finger{{{{5.4f, -3, 2}, {5.8f, -5, 5}, {5, 2.4f, 4.4f}}}, 1.8f},
                                  Finger{{{{2.4f, -4, 2}, {2.8f, -6.2f, 5.4f}, {2, 2.4f, 5}}}, 2},
                                  Finger{{{{-0.8f, -4.4f, 2}, {-0.4f, -6.8f, 5.6f}, {-1, 2, 5}}}, 2.1f},
                                  Finger{{{{-4, -3, 2}, {-4.4f, -14, 3}, {-4, -24, 2.4f}}}, 2.3f},
                                  Finger{{{{-6, 6, 3}, {-4.6f, 0.4f, 6}, {1.6f, -0.6f, 7}}}, 2.2f}};
    open(brush, looks, hand, {{0.6f, 2}, 0, 6.8f}, kFingers);
}

/// A hand that lies on the heart.
void flatHand(Brush& brush, const Looks& looks, const Frame& hand) {
    // The depths stay between 0 and 2, so that the hand lies flat.
    constexpr std::array kFingers{Finger{{{{0, -3, 0}, {-5.4f, -8.4f, 1}, {-8.6f, -12, 1}}}, 2},
                                  Finger{{{{0, 7, 0}, {-8, 7.8f, 1}, {-14, 7, 0}}}, 1.8f},
                                  Finger{{{{0, 4.2f, 1}, {-9, 4, 2}, {-17, 2.2f, 0.6f}}}, 2},
                                  Finger{{{{0, 0.8f, 1}, {-9, 0, 2}, {-17.6f, -2.6f, 0.6f}}}, 2.05f},
                                  Finger{{{{0, -2.4f, 1}, {-8, -4, 2}, {-15.6f, -6.8f, 0.6f}}}, 2}};
    open(brush, looks, hand, {{3, 2.6f}, -2, 7}, kFingers);
}

}  // namespace

// Empty means that gesture paints nothing: a tool is held, or the hand rests or is on the hip.
// Otherwise it is the origin of the hand's frame.
std::optional<Point> gestureOf(const Looks& looks) {
    if (looks.tool != Looks::Tool::Unarmed) return {};
    switch (looks.gesture) {
        case Looks::Gesture::Rests:
        case Looks::Gesture::OnHip:
            return {};
        case Looks::Gesture::Invites:
            return Point{69, 98};
        case Looks::Gesture::Warns:
            return Point{79, 92};
        case Looks::Gesture::Worries:
            return Point{57, 98};
    }
    return {};
}

void gesture(Brush& brush, const Looks& looks) {
    const std::optional<Point> place = gestureOf(looks);
    if (!place) return;
    const Frame hand = sized(looks, {.origin = *place});
    // The arm ends 4 to the right of the hand's origin and 4 below it, near the heel: for Warns at
    // {79, 92} it reaches for {83, 96}.
    foreArm(brush, looks, Side::Right, {.origin = *place + Point{4, 4}}, true);
    // palm scales its frame itself, so it gets a new one instead of hand, which is scaled already.
    if (looks.gesture == Looks::Gesture::Invites)
        return palm(brush, looks, {.origin = *place, .isMirrored = true}, looks.skin->light);
    // Here flatHand stands for Worries alone, since gestureOf gave no place for the gestures that
    // remain.
    looks.gesture == Looks::Gesture::Warns ? finger(brush, looks, hand) : flatHand(brush, looks, hand);
}

}  // namespace figure
