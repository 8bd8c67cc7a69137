/*
 * Makes a shield and a banner for a figure to hold, both with the beast of its looks. Each is
 * built at its normal size in a place of its own and enlarged at the end, from the first body that
 * belongs to it, so the shaft or spear made before stays as it is. The painted borders come from
 * an outline of points: the distance to its nearest line decides what is rim and what is cloth or
 * board. The dyes and reliefs keep copies of what they need, since they outlast these functions.
 */
#include "sandbox/painter/sculpture/Print.h"
#include "sandbox/painter/sculpture/Tools.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace sculpture {

namespace {

/// How far a place is from a flat outline's line.
float toLine(const std::vector<Point>& outline, Point at) {
    float nearest = 1e9f;
    // Starting from the last point closes the outline. It must have points, and no two neighbours
    // may be equal, as the way between them is divided by.
    Point from = outline.back();
    for (const Point to : outline) {
        const Point way = to - from;
        const Point by = at - from;
        // Held between 0 and 1, so beyond an end the end itself counts: from (0, 0) to (10, 0) the
        // place (13, 4) gives 1.3, which becomes 1, and a distance of 5.
        const float share = std::clamp((by.x * way.x + by.y * way.y) / (way.x * way.x + way.y * way.y), 0.0f, 1.0f);
        const Point off = by - way * share;
        nearest = std::min(nearest, off.x * off.x + off.y * off.y);
        from = to;
    }
    return std::sqrt(nearest);
}

std::vector<Point> shieldOutline() {
    std::vector<Point> outline;
    constexpr std::array kHalf{Point{0, 25},     Point{10, 22.5f},  Point{19.5f, 23.5f}, Point{20, 4},
                               Point{18.5f, -6}, Point{14, -15.5f}, Point{7.5f, -22.5f}, Point{0, -27}};
    for (const Point at : kHalf) outline.push_back(at);
    // The other half runs back up, mirrored. The first and the last point lie on the middle line
    // and are left out, or they would be there twice: 8 points become 14.
    for (size_t i = kHalf.size() - 2; i > 0; --i) outline.push_back({-kHalf[i].x, kHalf[i].y});
    return outline;
}

/// How far a place of the shield is from its edge. In the middle it is far enough.
float toEdge(const std::vector<Point>& outline, const Vector& at) {
    // Saves the walk along the outline for much of the board. The line is further than 6 from this
    // whole oval, for example 6.6 at (13, 2), and the shading that uses the distance has ended at
    // 6.
    const bool isInMiddle = Vector{at.x / 13, (at.y - 2) / 15, 0}.length() < 1;
    return isInMiddle ? 6 : toLine(outline, {at.x, at.y});
}

/// A curved board with a rim of metal.
void board(Sculpture& sculpture, const Place& place, const Looks& looks) {
    const std::vector<Point> outline = shieldOutline();
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(looks.cloth->middle)});
    const Chisel chisel(body);
    chisel.hollow(1.8f).ball({0, 0, -20}, {36, 70, 20});
    // The ball gives the curve, which falls back by 3.4 at x = 20; then this keeps just what lies
    // within the outline.
    chisel.keep(0.2f).plate({0, 0, -6}, outline, 12, 0.1f);
    const Print print(beastOf(looks), printOn(*looks.cloth));
    constexpr float kRim = 2.4f;
    body.dye = [=, metal = metalOf(*looks.metal), dark = colour(looks.cloth->dark)](const Vector& at, Stuff& own) {
        const float edge = toEdge(outline, at);
        if (edge < kRim) {
            own = metal;
        } else if (print.isEmpty()) {
            // Without a beast the board is quartered: two opposite quarters are dark.
            if (at.x * at.y > 0) own.colour = dark;
        } else {
            // The board darkens towards its rim before the beast is laid on, so the beast keeps
            // its own colours.
            own.colour = own.colour.towards(dark, 0.5f * smooth(6, kRim, edge));
            print.lay({at.x, at.y - 1}, 31, own);
        }
    };
    body.relief = [outline](const Vector& at) {
        // The rim is raised by 0.6, and its rivets sit halfway across it, 1.2 from the edge.
        const float edge = toEdge(outline, at);
        return 0.6f * smooth(kRim, kRim - 0.5f, edge) + rivets(at.x + at.y, edge - 0.5f * kRim, 5) + wear(at);
    };
    // The boss in the middle would cover a beast, so just a quartered shield has one.
    if (!print.isEmpty()) return;
    Chisel(sculpture.add(place, metalOf(*looks.metal)))
        .ball({0, 0, 0}, {6, 6, 4.4f})
        .ring({}, {6.4f, 0.9f, 6.4f}, 0.8f, {.nod = 90});
}

/// Cloth with two tails, which blows from its pole to our left.
struct Flag {
    static constexpr float kLong = 58;
    /// Half of what it measures upwards.
    static constexpr float kHigh = 19;

    /// How much higher its middle is than at the pole.
    static Lanes middle(Lanes x) { return 1.8f * wave(0.027f * x + 0.08f) * least(lanes(1), -0.05f * x); }
    /// It blows in folds, which are flat at the pole.
    static Lanes fold(Lanes x, Lanes y) { return 3.4f * wave(0.048f * x + 0.008f * y) * shareOf(-0.12f * x); }
    /// Told from half of its length on.
    static Lanes distance(const Spots& at) {
        // The shape's middle lies half a length from the pole; this brings x back to 0 at the pole
        // and -58 at the far end.
        const Lanes x = at.x - kLong / 2;
        const Lanes aside = size(at.y - middle(x));
        // Above 0 beyond the cloth's end, which cuts the notch: at middle height it ends at 0.78
        // of the length, about -45, and at the upper and lower edge at -58.
        const Lanes tail = -kLong * (0.78f + 0.22f * aside / kHigh) - x;
        const Lanes off = most(most(aside - kHigh, x), tail);
        // The folds are steep, so the plain distance would be too large. The factor makes it
        // smaller.
        return 0.7f * most(size(at.z - fold(x, at.y)) - 0.5f, off);
    }
    // The same shape as in distance(), but as points for the golden border. The notch at 0.78 and
    // the bend of the middle must agree in both, or the border leaves the edge.
    static std::vector<Point> outline() {
        const auto at = [](float share, float up) {
            const float x = -kLong * share;
            return Point{x, middle(lanes(x))[0] + up};
        };
        std::vector<Point> points;
        for (const float share : {0.0f, 0.2f, 0.4f, 0.6f, 0.8f, 1.0f}) points.push_back(at(share, -kHigh));
        points.push_back(at(0.78f, 0));
        for (const float share : {1.0f, 0.8f, 0.6f, 0.4f, 0.2f, 0.0f}) points.push_back(at(share, kHigh));
        return points;
    }
};

}  // namespace

void shield(Sculpture& sculpture, const Holder& holder) {
    spear(sculpture, holder);
    const Side side = holder.otherSide();
    const Bones::Arm& arm = holder.bones.arm(side);
    // It lies on the back of the hand and on the lower arm.
    const Vector out = arm.hand.right() * sign(side);
    const Vector middle = arm.hand.origin().towards(arm.elbow, 0.3f) + out * 10.5f;
    // Counted after the spear is made, so that enlarge() takes the shield alone.
    const size_t first = sculpture.count();
    board(sculpture, Place::along(middle, arm.hand.up(), out), holder.looks);
    sculpture.enlarge(first, middle, holder.bones.frame.gear);
}

void banner(Sculpture& sculpture, const Holder& holder) {
    const Place& grip = holder.grip;
    // Its cloth grows upwards from here.
    constexpr float kFrom = 8;
    constexpr float kTop = 64;
    const float large = holder.bones.frame.gear * holder.bones.frame.gear;
    // The shaft isn't enlarged with the rest, so its top is worked out to meet it: at a gear of
    // 0.9, large is 0.81 and the top 8 + 56 * 0.81 = 53.4, just where enlarging from kFrom takes
    // 64.
    shaft(sculpture, grip, -108, between(kFrom, kTop, large), 1.5f * holder.bones.frame.gear);
    const size_t first = sculpture.count();
    Body& top = sculpture.add(grip, metalOf(kGold));
    Chisel(top).ball({0, 65, 0}, 2.4f).limb({0, 66, 0}, {0, 73, 0}, 1.7f, 0.2f);
    const Place place = Place::along(grip.out({0, 43, 0}), grip.up());
    const Ink& ink = holder.looks.flag != nullptr ? *holder.looks.flag : *holder.looks.cloth;
    Body& cloth = sculpture.add(place, clothOf(ink));
    cloth.stir = Stir::Kind::Flag;
    Chisel(cloth).shape({-Flag::kLong / 2, 0, 0}, {Flag::kLong / 2 + 1, Flag::kHigh + 3, 4.5f}, Flag::distance);
    emblem::Beast beast = beastOf(holder.looks);
    // Unlike a shield, a banner isn't left without a beast.
    if (beast == nullptr) beast = emblem::lion;
    const Print print(beast, printOn(ink));
    cloth.dye = [print, outline = Flag::outline(), gold = metalOf(kGold), light = colour(ink.light),
                 dark = colour(ink.dark)](const Vector& at, Stuff& own) {
        // The order counts: the border covers the beast where they meet, and the shading of the
        // folds then lies on both.
        print.lay({at.x + 18, at.y}, 34, own);
        if (toLine(outline, {at.x, at.y}) < 1.7f) own = gold;
        // Between its folds it is dark.
        const float high = 0.1f * Flag::fold(lanes(at.x), lanes(at.y))[0];
        own.colour = own.colour.towards(high > 0 ? light : dark, std::abs(high));
    };
    sculpture.enlarge(first, grip.out({0, kFrom, 0}), large);
}

}  // namespace sculpture
