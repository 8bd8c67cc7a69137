/*
 * Turns simple shapes into a list of bodies and finds where a straight line meets one of them.
 * Round bodies and balls are kept as measures, all else as flat sides that enclose it. Turning and
 * mirroring change what has been added so far, so they come after the shapes they are meant for.
 * The tests share one Hit, which holds the nearest meeting yet: a body replaces it only if it is
 * met sooner. A way may be below 0, as a line goes on behind the place it is measured from.
 */
#include "sandbox/painter/buildings/Diorama.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Patterns.h"

namespace diorama {

void Diorama::add(Body body) {
    body.part = m_ePart;
    m_vecBodies.push_back(std::move(body));
}

void Diorama::turnAround(Place hub, float reach, const std::function<void()>& add) {
    // An index still holds when the list grows and moves in memory, as an iterator wouldn't. All
    // from here on was added by the call.
    const size_t first = m_vecBodies.size();
    add();
    for (Body& body : std::span(m_vecBodies).subspan(first)) body.turns = true;
    stir(Stir::Kind::Sails, hub - Place{reach, 0, reach}, hub + Place{reach, 0, reach}, hub);
}

void Diorama::lookDown(float degrees) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    // 0 degrees look level and 90 straight down; 32 give the eye's default of 0.848 and 0.53. The
    // horizon and narrowing of an earlier standBefore() are reset, too.
    m_oEye = {{0, std::cos(angle), std::sin(angle)}};
}

void Diorama::standBefore(float far, Point horizon) {
    m_oEye = {{0, 1, 0}, horizon, 1 / far};
}

void Diorama::turn(float degrees) {
    moveAll([degrees](Place& at) { at = turned(at, degrees); });
}

void Diorama::mirror() {
    moveAll([](Place& at) { at.x = -at.x; });
}

// Only the direction of a side is moved, not its reach. That holds for turns about the upright
// axis through the origin and for mirroring, which keep the product of a direction and a place. A
// shift would need new reaches.
void Diorama::moveAll(const std::function<void(Place&)>& go) {
    for (Body& body : m_vecBodies) {
        for (Place* at : {&body.foot, &body.tip, &body.heart}) go(*at);
        for (Side& side : body.sides) go(side.out);
        std::ranges::for_each(body.corners, go);
    }
    for (Stirred& one : m_vecStirs) {
        for (Place* at : {&one.from, &one.to, &one.root}) go(*at);
    }
}

void Diorama::round(Place foot, float thick, Place tip, float thin, const Matter& matter) {
    add({Body::Form::Round, matter, foot, tip, thick, thin});
}

void Diorama::ball(Place middle, Place reach, const Matter& matter) {
    // The longest reach serves as thickness at both ends, so a sphere that wide holds the whole
    // ball.
    const float most = std::max({reach.x, reach.near, reach.up});
    add({Body::Form::Ball, matter, middle, middle, most, most, reach});
}

void Diorama::crown(Place middle, Place reach, const Matter& matter) {
    const int count = std::clamp(static_cast<int>(9 * std::sqrt(reach.x * reach.up)), 26, 260);
    const float size = 1.7f / std::sqrt(static_cast<float>(count));
    for (int i = 0; i < count; ++i) {
        const auto luck = [&](int seed) { return chance(i, seed, static_cast<int>(middle.x * 7 + middle.near)); };
        // Tufts follow a spiral of about the golden angle, 2.4 radians, which spreads them evenly.
        // Heights go from nearly 1 down to nearly -0.72, so the underside stays bare.
        const float high = 1 - 1.72f * (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
        const float turn = 2.4f * static_cast<float>(i);
        const float level = std::sqrt(1 - high * high);
        const Place out{level * std::cos(turn), level * std::sin(turn), high};
        // Boughs bear heaps of them.
        const float bough = 0.13f * std::sin(3.1f * out.x + middle.x) * std::sin(2.7f * out.near + 4 * out.up);
        const float far = 0.8f + bough + 0.07f * luck(1);
        const Place at{out.x * far * reach.x, out.near * far * reach.near, out.up * far * reach.up};
        const float large = size * (0.8f + 0.6f * luck(2));
        ball(middle + at, reach * large, matter);
        // The heart lies below the middle, so that the light's direction, which meetTuft() takes
        // from it, leans upwards. This has to follow ball(), which has just added the tuft.
        m_vecBodies.back().heart = middle - Place{0, 0, 0.3f * reach.up};
        m_vecBodies.back().isTuft = true;
    }
}

void Diorama::block(Place foot, Place size, const Matter& matter, float turn, float across, float deep) {
    const float angle = turn * std::numbers::pi_v<float> / 180;
    const Place right{std::cos(angle), std::sin(angle), 0};
    const Place near{-right.near, right.x, 0};
    const float half = std::hypot(size.x, size.near) / 2;
    Body body{Body::Form::Cut, matter, foot, foot + Place{0, 0, size.up}, half, half * std::max(across, deep)};
    const auto side = [&](Place out, float reach, float narrower) {
        // A side leans back as the top gets narrower: with a reach of 5, a height of 5 and a top
        // of 0 it faces 45 degrees upwards, and with a top of 1 it is upright. It goes through the
        // edge of the foot.
        const Place way = unit(out * size.up + Place{0, 0, reach * (1 - narrower)});
        body.sides.push_back({way, way * (foot + out * reach)});
    };
    for (const float way : {-1.0f, 1.0f}) {
        side(right * way, size.x / 2, across);
        side(near * way, size.near / 2, deep);
    }
    body.sides.push_back({{0, 0, 1}, foot.up + size.up});
    body.sides.push_back({{0, 0, -1}, -foot.up});
    for (const float x : {-0.5f, 0.5f}) {
        for (const float depth : {-0.5f, 0.5f}) {
            body.corners.push_back(foot + right * (x * size.x) + near * (depth * size.near));
            body.corners.push_back(foot + right * (x * size.x * across) + near * (depth * size.near * deep) +
                                   Place{0, 0, size.up});
        }
    }
    add(std::move(body));
}

void Diorama::board(Place from, Place to, Place aside, float thick, const Matter& matter) {
    const float half = std::sqrt(aside * aside);
    const Place along = unit(to - from);
    const Place across = aside * (1 / half);
    const Place out = unit(cross(along, across));
    Body body{Body::Form::Cut, matter, from, to, half + thick, half + thick};
    // Three pairs of parallel planes. A side only has an upper limit, so the lower one is told by
    // turning the direction round and negating the limit. The corners below match them only if
    // aside is at right angles to the board's way.
    for (const auto& [way, least, most] : {std::tuple{along, along * from, along * to},
                                           {across, across * from - half, across * from + half},
                                           {out, out * from - thick / 2, out * from + thick / 2}}) {
        body.sides.push_back({way, most});
        body.sides.push_back({way * -1, -least});
    }
    for (const float way : {-1.0f, 1.0f}) {
        for (const float up : {-0.5f, 0.5f}) {
            const Place corner = aside * way + out * (up * thick);
            body.corners.insert(body.corners.end(), {from + corner, to + corner});
        }
    }
    add(std::move(body));
}

void Diorama::crystal(Place foot, Place tip, float thick, const Matter& matter) {
    const Place axis = unit(tip - foot);
    // The slanted helper is parallel neither to an upright axis nor to one straight towards the
    // viewer, where the product would be 0 and have no direction.
    const Place right = unit(cross(axis, {0.2f, 1, 0}));
    const Place near = cross(right, axis);
    Body body{Body::Form::Cut, matter, foot, tip, thick * 1.2f, thick};
    for (int i = 0; i < 6; ++i) {
        const float angle = (static_cast<float>(i) + 0.3f) * std::numbers::pi_v<float> / 3;
        const Place out = right * std::cos(angle) + near * std::sin(angle);
        body.sides.push_back({out, out * foot + thick});
        // All six slopes go through the tip and so end in one point; three different slants, 0.34,
        // 0.46 and 0.58, keep them from looking alike.
        const Place slope = unit(out + axis * (0.34f + 0.12f * static_cast<float>(i % 3)));
        body.sides.push_back({slope, slope * tip});
    }
    body.sides.push_back({axis * -1, axis * foot * -1});
    for (const float way : {-1.2f, 1.2f}) {
        for (const Place out : {right * (way * thick), near * (way * thick)})
            body.corners.insert(body.corners.end(), {foot + out, tip + out});
    }
    add(std::move(body));
}

bool Diorama::meet(const Body& body, Place from, Place along, Hit& hit) {
    if (body.matter.kind != Matter::Kind::Rafters) return meetForm(body, from, along, hit);
    // Works on a copy, so that a line which slips through a gap leaves the caller's hit as it was.
    // A meeting also clears the hit's body, which the caller has to set again.
    Hit met = hit;
    if (!meetForm(body, from, along, met)) return false;
    // Round roofs have so many of them, however wide they are.
    constexpr float kRibs = 8 * kRafter / (2 * std::numbers::pi_v<float>);
    const bool isRound = body.form == Body::Form::Round;
    if (isGap(unroll(from + along * met.way - body.foot, met.out, isRound ? kRibs : 0))) return false;
    hit = met;
    return true;
}

bool Diorama::meetForm(const Body& body, Place from, Place along, Hit& hit) {
    switch (body.form) {
        case Body::Form::Cut:
            return meetCut(body, from, along, hit);
        case Body::Form::Ball:
            return body.isTuft ? meetTuft(body, from, along, hit) : meetBall(body, from, along, hit);
        default:
            return meetRound(body, from, along, hit);
    }
}

// A line is inside while it is within all sides, so the last entry has to come before the first
// exit. For sides at x 1 and -1, a line from x 5 towards the left enters at 4 and leaves at 6: it
// is met at 4. If it runs along a side, it misses the body when it is beyond that side.
bool Diorama::meetCut(const Body& body, Place from, Place along, Hit& hit) {
    float in = -kNowhere;
    float out = kNowhere;
    const Side* first = nullptr;
    for (const Side& side : body.sides) {
        const float speed = side.out * along;
        const float left = side.reach - side.out * from;
        if (std::abs(speed) < 1e-5f) {
            if (left < 0) return false;
            continue;
        }
        const float way = left / speed;
        if (speed > 0) {
            out = std::min(out, way);
        } else if (way > in) {
            in = way;
            first = &side;
        }
    }
    if (first == nullptr || in >= out || in >= hit.way) return false;
    hit = {in, first->out};
    return true;
}

// Shrinks space until the ball has a radius of 1. The way isn't made 1 long again, so the result
// still counts in the caller's lengths: a reach of 2 along x, met from x 10, gives 8.
bool Diorama::meetBall(const Body& body, Place from, Place along, Hit& hit) {
    const auto shrink = [&](Place way) {
        return Place{way.x / body.reach.x, way.near / body.reach.near, way.up / body.reach.up};
    };
    const Place start = shrink(from - body.foot);
    const Place way = shrink(along);
    const float a = way * way;
    const float b = start * way;
    const float root = b * b - a * (start * start - 1);
    if (root < 0) return false;
    const float met = (-b - std::sqrt(root)) / a;
    if (met >= hit.way) return false;
    // Shrinking a second time gives the direction that stands upright on a stretched ball; once
    // would only do for a sphere.
    hit = {met, unit(shrink(start + way * met))};
    return true;
}

bool Diorama::meetTuft(const Body& body, Place from, Place along, Hit& hit) {
    Hit met = hit;
    if (!meetBall(body, from, along, met)) return false;
    const Place at = from + along * met.way;
    const float leaf = odd(1.7f * at.x + at.near, 1.9f * at.up - at.near, 21) + 0.5f;
    // The product is -1 where the tuft faces the line and 0 at its rim. A leaf of 0.4 drops all
    // above -0.3, so the rim gets ragged. This counts on a way 1 long.
    if (met.out * along > -0.75f * leaf) return false;
    hit = {met.way, unit(met.out * 0.6f + unit(at - body.heart))};
    return true;
}

bool Diorama::meetRound(const Body& body, Place from, Place along, Hit& hit) {
    const Place whole = body.tip - body.foot;
    const float length = std::sqrt(whole * whole);
    const Place axis = whole * (1 / length);
    const float slope = (body.thin - body.thick) / length;
    const Place start = from - body.foot;
    const float up = start * axis;
    const float rise = along * axis;
    const float radius = body.thick + slope * up;
    // Sets the distance from the axis equal to the radius at that height, which changes by slope
    // for each unit; that leaves a quadratic equation in the way.
    const float a = along * along - rise * rise * (1 + slope * slope);
    const float b = start * along - up * rise - slope * rise * radius;
    const float c = start * start - up * up - radius * radius;
    bool isMet = false;
    if (const float root = b * b - a * c; root >= 0 && std::abs(a) > 1e-6f) {
        // Both solutions are tried, since the nearer one may lie beyond an end, and a negative a
        // swaps their order.
        for (const float sign : {-1.0f, 1.0f}) {
            const float way = (-b + sign * std::sqrt(root)) / a;
            const float height = up + way * rise;
            if (way >= hit.way || height < 0 || height > length) continue;
            const Place out = start + along * way - axis * height;
            // The direction leans along the axis by the slope: a cone 2 thick and 2 long, which
            // ends in a point, faces 45 degrees towards its tip.
            hit = {way, unit(out - axis * (slope * (body.thick + slope * height)))};
            isMet = true;
        }
    }
    for (const float end : {0.0f, length}) {
        // A line at right angles to the axis runs along both ends and can meet neither.
        if (std::abs(rise) < 1e-5f) break;
        const float way = (end - up) / rise;
        const Place out = start + along * way - axis * end;
        const float most = end == 0 ? body.thick : body.thin;
        if (way >= hit.way || out * out > most * most) continue;
        hit = {way, axis * (end == 0 ? -1.0f : 1.0f)};
        isMet = true;
    }
    return isMet;
}

}  // namespace diorama
