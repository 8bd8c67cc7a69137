/*
 * Paints a small landscape of solid bodies by following a line of sight for each dot to the first
 * body it meets. The adding methods store each shape as a Body, either by its ends and radii or as
 * a list of planes. paint then builds two Views of the same bodies, one from the viewer and one
 * from the sun. For each dot, look finds the place through the first View and its shadow through
 * the second, and colorOf turns both into a color. Bodies have to be added before paint, which
 * only reads them.
 */
#include "sandbox/painter/Diorama.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Hills.h"

namespace diorama {

namespace {

using Place = Diorama::Place;

// The way of a line that has met nothing yet. As the largest float it loses against real hits, and
// a spot with nothing before the sun counts as lit.
constexpr float kNowhere = std::numeric_limits<float>::max();
/// One looks down on the land from here, and the sun shines from there.
constexpr Place kEye{0, 0.848f, 0.53f};
constexpr Place kSun{-0.64f, 0.3f, 0.707f};

Place cross(Place a, Place b) {
    return {a.near * b.up - a.up * b.near, a.up * b.x - a.x * b.up, a.x * b.near - a.near * b.x};
}

// Between two Places, * is the scalar product, so way * way is the squared length. The way must
// not be zero.
Place unit(Place way) {
    return way * (1 / std::sqrt(way * way));
}

/// How far a cell of a pattern is from what lies around it, from -0.5 to 0.5.
float odd(float x, float y, int seed) {
    // Rounding down keeps cells equally large around zero; a bare cast would join -0.5 and 0.5 in
    // one cell.
    return chance(static_cast<int>(std::floor(x)), static_cast<int>(std::floor(y)), seed) - 0.5f;
}

float rest(float value) {
    return value - std::floor(value);
}

/// Rows of stones or tiles, with joints in between.
float layRows(float along, float up, float length, float height) {
    const float row = std::floor(up / height);
    // Odd rows are shifted by half a stone. With stones of 5 by 2.9, a spot at 5 along and 4 up
    // lies in row 1, at column 1.5.
    const float column = along / length + 0.5f * rest(row / 2) * 2;
    const bool isJoint = rest(up / height) < 0.2f || rest(column) < 0.1f;
    return 0.2f * odd(column, row, 7) - (isJoint ? 0.16f : 0);
}

/// What a matter adds to the light on it.
float roughen(Diorama::Matter::Kind kind, Place at, Place out) {
    using enum Diorama::Matter::Kind;
    // Along a wall, whatever way it looks.
    const float along = std::abs(out.x) > std::abs(out.near) ? at.near : at.x;
    switch (kind) {
        case Stones:
            return std::abs(out.up) > 0.8f ? 0.1f * odd(at.x / 4, at.near / 4, 3) : layRows(along, at.up, 5, 2.9f);
        case Tiles:
            return layRows(along, at.up, 2.2f, 1.9f);
        case Leaves:
            return 0.5f * odd(at.x * 0.9f + at.near * 0.35f, at.up * 0.9f + at.near * 0.3f, 5);
        case Rock:
            return 0.07f * std::sin(at.up * 0.7f + 1.3f * std::sin(at.x * 0.21f)) +
                   0.2f * odd(at.x * 0.35f + at.up * 0.1f, at.up * 0.2f, 9);
        default:
            return 0;
    }
}

}  // namespace

// Looks at the bodies along parallel lines. Each body is listed beforehand in the cells of a grid
// that it may cover, so a look tests just those of one cell. The lists point to the bodies, which
// therefore must neither move nor vanish while the View is used.
class Diorama::View {
public:
    /// From where all ways come.
    View(const std::vector<Body>& bodies, Place from)
        : m_oAlong(from * -1), m_oRight(unit(cross(from, {0, 0, 1}))), m_oUp(cross(m_oRight, from)) {
        if (m_oUp.up < 0) m_oUp = m_oUp * -1;
        for (const Body& body : bodies) {
            const auto reach = [&](Place middle, float radius) {
                const Point at = see(middle);
                return Rect{at.x - radius, at.y - radius, 2 * radius, 2 * radius};
            };
            // Seen along parallel lines, a ball keeps its radius wherever it is. The rectangle
            // around both ends' circles thus also holds what lies between them.
            const Rect area = reach(body.foot, body.thick).united(reach(body.tip, body.thin));
            for (int row = cell(area.y); row <= cell(area.top()); ++row)
                for (int column = cell(area.x); column <= cell(area.right()); ++column)
                    m_vecCells[static_cast<size_t>(row * kCells + column)].push_back(&body);
        }
    }

    Point see(Place at) const { return {at * m_oRight, at * m_oUp}; }
    /// How far it lies behind the middle.
    float depth(Place at) const { return at * m_oAlong; }
    // The reverse of see and depth together. As m_oAlong has a length of 1, the way along a line
    // that starts at depth 0 is itself a depth.
    Place getPlace(Point seen, float depth) const { return m_oRight * seen.x + m_oUp * seen.y + m_oAlong * depth; }
    /// The first body that is seen there.
    Hit look(Point seen) const {
        Hit first{kNowhere, {}};
        const Place from = getPlace(seen, 0);
        for (const Body* body : m_vecCells[static_cast<size_t>(cell(seen.y) * kCells + cell(seen.x))]) {
            // meet gets the nearest way so far as its limit and succeeds only below it, so the
            // order of the bodies doesn't matter. It sets the way and the direction; the body is
            // added here.
            if (Hit hit{first.way, {}}; meet(*body, from, m_oAlong, hit)) first = {hit.way, hit.out, body};
        }
        return first;
    }

private:
    static constexpr int kCells = 64;
    // Cells are 4 units wide and reach from -128 to 128: 10 falls into cell 34. What lies beyond
    // is put into the outermost cells, by the constructor and look alike, so it is still found.
    static int cell(float at) { return std::clamp(static_cast<int>((at + 128) / 4), 0, kCells - 1); }

    // These three are initialized in this order, and m_oUp needs m_oRight.
    Place m_oAlong;
    Place m_oRight;
    Place m_oUp;
    std::array<std::vector<const Body*>, static_cast<size_t>(kCells* kCells)> m_vecCells;
};

// Foot and tip must differ, since meetRound divides by the distance between them.
void Diorama::round(Place foot, float thick, Place tip, float thin, const Matter& matter) {
    m_vecBodies.push_back({Body::Form::Round, matter, foot, tip, thick, thin});
}

// The reach is half the size along each axis and must not be zero in any, as meetBall divides by
// it. The largest one serves as radius for the grid.
void Diorama::ball(Place middle, Place reach, const Matter& matter) {
    const float most = std::max({reach.x, reach.near, reach.up});
    m_vecBodies.push_back({Body::Form::Ball, matter, middle, middle, most, most, reach});
}

// The foot is the middle of the lower face, and turn is in degrees around the upright axis. At the
// top, across and deep are the shares left of the width and depth: 1 keeps walls upright, 0 lets
// two opposite ones meet.
void Diorama::block(Place foot, Place size, const Matter& matter, float turn, float across, float deep) {
    const float angle = turn * std::numbers::pi_v<float> / 180;
    const Place right{std::cos(angle), std::sin(angle), 0};
    const Place near{-right.near, right.x, 0};
    const float half = std::hypot(size.x, size.near) / 2;
    Body body{Body::Form::Cut, matter, foot, foot + Place{0, 0, size.up}, half, half * std::max(across, deep)};
    const auto side = [&](Place out, float reach, float narrower) {
        // Tilts the wall so that it passes through reach at the foot and reach * narrower at the
        // top. With a reach of 5, a height of 10 and a half left, the untrimmed way is 10 out and
        // 2.5 up: 10 * 5 at the foot equals 10 * 2.5 + 2.5 * 10 at the top.
        const Place way = unit(out * size.up + Place{0, 0, reach * (1 - narrower)});
        body.sides.push_back({way, way * (foot + out * reach)});
    };
    for (const float way : {-1.0f, 1.0f}) {
        side(right * way, size.x / 2, across);
        side(near * way, size.near / 2, deep);
    }
    body.sides.push_back({{0, 0, 1}, foot.up + size.up});
    body.sides.push_back({{0, 0, -1}, -foot.up});
    m_vecBodies.push_back(std::move(body));
}

// The length of aside is half the board's width, while thick is its whole thickness. Aside must
// not run along the board, or out would have no direction.
void Diorama::board(Place from, Place to, Place aside, float thick, const Matter& matter) {
    const float half = std::sqrt(aside * aside);
    const Place along = unit(to - from);
    const Place across = aside * (1 / half);
    const Place out = unit(cross(along, across));
    Body body{Body::Form::Cut, matter, from, to, half + thick, half + thick};
    for (const auto& [way, least, most] : {std::tuple{along, along * from, along * to},
                                           {across, across * from - half, across * from + half},
                                           {out, out * from - thick / 2, out * from + thick / 2}}) {
        body.sides.push_back({way, most});
        // A side keeps what has way * place <= reach, so the lower bound is stated with both signs
        // turned.
        body.sides.push_back({way * -1, -least});
    }
    m_vecBodies.push_back(std::move(body));
}

void Diorama::crystal(Place foot, Place tip, float thick, const Matter& matter) {
    const Place axis = unit(tip - foot);
    const Place right = unit(cross(axis, {0.2f, 1, 0}));
    const Place near = cross(right, axis);
    // The corners of a hexagon lie 1.155 times as far out as its sides, hence 1.2 for the radius
    // at the foot.
    Body body{Body::Form::Cut, matter, foot, tip, thick * 1.2f, thick};
    for (int i = 0; i < 6; ++i) {
        const float angle = (static_cast<float>(i) + 0.3f) * std::numbers::pi_v<float> / 3;
        const Place out = right * std::cos(angle) + near * std::sin(angle);
        body.sides.push_back({out, out * foot + thick});
        // Each slope passes through the tip, at one of three tilts, which makes the facets uneven.
        // The flattest tilt, 0.34, meets its side about 2.9 * thick below the tip, the steepest,
        // 0.58, about 1.7.
        const Place slope = unit(out + axis * (0.34f + 0.12f * static_cast<float>(i % 3)));
        body.sides.push_back({slope, slope * tip});
    }
    body.sides.push_back({axis * -1, axis * foot * -1});
    m_vecBodies.push_back(std::move(body));
}

// On entry hit.way is the limit. Only a nearer hit returns true and overwrites the hit; otherwise
// it stays as it was.
bool Diorama::meet(const Body& body, Place from, Place along, Hit& hit) {
    switch (body.form) {
        case Body::Form::Cut:
            return meetCut(body, from, along, hit);
        case Body::Form::Ball:
            return meetBall(body, from, along, hit);
        default:
            return meetRound(body, from, along, hit);
    }
}

// Cuts the line at each plane and keeps what lies inside all of them. Entered at 3 and 5 and left
// at 9 and 12, the body is met at 5, the last entry, and that side gives the direction.
bool Diorama::meetCut(const Body& body, Place from, Place along, Hit& hit) {
    float in = -kNowhere;
    float out = kNowhere;
    const Side* first = nullptr;
    for (const Side& side : body.sides) {
        const float speed = side.out * along;
        const float left = side.reach - side.out * from;
        // The line runs along this plane, so it is inside of it everywhere or nowhere, and
        // dividing by speed would fail.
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

bool Diorama::meetBall(const Body& body, Place from, Place along, Hit& hit) {
    // Turns the ellipsoid into a ball of radius 1. The line's way is shrunk alike but not trimmed
    // to length 1, so met still counts in units of the land.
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
    // The second shrink is needed for the direction: on an ellipsoid it goes by the place divided
    // by the squared reach.
    hit = {met, unit(shrink(start + way * met))};
    return true;
}

// Solves for where the distance from the axis equals the radius at that height, then tries the
// flat ends. The line's direction must have a length of 1, which a counts on.
bool Diorama::meetRound(const Body& body, Place from, Place along, Hit& hit) {
    const Place whole = body.tip - body.foot;
    const float length = std::sqrt(whole * whole);
    const Place axis = whole * (1 / length);
    const float slope = (body.thin - body.thick) / length;
    const Place start = from - body.foot;
    const float up = start * axis;
    const float rise = along * axis;
    const float radius = body.thick + slope * up;
    const float a = 1 - rise * rise * (1 + slope * slope);
    const float b = start * along - up * rise - slope * rise * radius;
    const float c = start * start - up * up - radius * radius;
    bool isMet = false;
    if (const float root = b * b - a * c; root >= 0 && std::abs(a) > 1e-6f) {
        // Both crossings are tried, since the first may lie beyond an end, and a negative a swaps
        // their order. The limit keeps the nearer.
        for (const float sign : {-1.0f, 1.0f}) {
            const float way = (-b + sign * std::sqrt(root)) / a;
            const float height = up + way * rise;
            if (way >= hit.way || height < 0 || height > length) continue;
            const Place out = start + along * way - axis * height;
            // Leans the direction by the slope: from radius 4 to 2 over a length of 4, the slope
            // is -0.5, so it rises 1 for each 2 outwards.
            hit = {way, unit(out - axis * (slope * (body.thick + slope * height)))};
            isMet = true;
        }
    }
    for (const float end : {0.0f, length}) {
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

uint32_t Diorama::colorOf(const Hit& hit, Place at, float sun) const {
    const Matter& matter = hit.body->matter;
    const Ink& ink = matter.ink;
    const float facing = std::max(hit.out * kSun, 0.0f) * sun;
    const float sky = 0.5f + 0.5f * hit.out.up;
    // Near the ground there is less of the sky.
    const float open = 0.55f + 0.45f * smooth(0, 9, at.up);
    // A plain, level top with open at 1 gets 0.36 from the sky and, in the sun, 0.72 * 0.707 more:
    // about 0.87 against 0.36 in shadow.
    float light = (0.1f + 0.26f * sky) * open + 0.72f * facing + roughen(matter.kind, at, hit.out);
    if (matter.kind == Matter::Kind::Metal || matter.kind == Matter::Kind::Ice) {
        const float gleam = std::max(hit.out * unit(kSun + kEye), 0.0f);
        light += std::pow(gleam, 24.0f) * (0.3f + 0.7f * sun) + 0.25f * (1 - std::abs(hit.out * kEye));
    }
    light = std::max(light, 1.2f * matter.glow);
    // Light of 0 gives the bluish shade, 0.5 the ink's middle and 1 its light tone; beyond these
    // ends it is cut off.
    const uint32_t shade = mixed(mixed(ink.middle, ink.dark, 0.78f), 0x26386a, 0.22f);
    uint32_t color = light < 0.5f ? mixed(shade, ink.middle, std::max(light, 0.0f) * 2)
                                  : mixed(ink.middle, ink.light, std::min(2 * light - 1, 1.0f));
    // A snow color of 0 means no snow. It lies by how far a face looks up, so upright walls stay
    // bare, and the pattern frays its edge.
    if (m_iSnow != 0 && matter.glow == 0 && matter.kind != Matter::Kind::Ice) {
        const float lying = smooth(0.36f, 0.56f, hit.out.up + 0.16f * odd(at.x / 2, at.near / 2, 13));
        color = mixed(color, mixed(0x8ea6d2, m_iSnow, std::min(0.25f + facing, 1.0f)),
                      (matter.kind == Matter::Kind::Leaves ? 0.5f : 0.94f) * lying);
    }
    return color;
}

Diorama::Dot Diorama::look(const View& eye, const View& sun, Point seen, int sample, float end) const {
    constexpr uint32_t kShadow = 0x141c34;
    const auto isLit = [&](Place at) {
        // A little beside it, for soft edges.
        const Point aside{0.5f * odd(static_cast<float>(sample), 0, 1), 0.3f * odd(0, 0, sample)};
        // Nothing nearer to the sun may lie before the place. The 0.35 lets a face not shade
        // itself, as aside and rounding shift the way a little.
        return sun.look(sun.see(at) + aside).way > sun.depth(at) - 0.35f;
    };
    const Hit hit = eye.look(seen);
    const Place at = eye.getPlace(seen, hit.body != nullptr ? hit.way : 0);
    // What is buried isn't seen.
    if (hit.body != nullptr && at.up >= 0) return {colorOf(hit, at, hit.out * kSun > 0 && isLit(at) ? 1.0f : 0.0f), 1};
    // Slides along the line of sight to the ground: from 5.3 up, it goes 10 units away from the
    // eye, 8.48 of them back. The ground itself isn't painted, only shadows on it.
    const Place level = at + kEye * (-at.up / kEye.up);
    // The sky lights its far end.
    return {kShadow, isLit(level) ? 0 : 0.55f * smooth(end, end - 30, level.x)};
}

void Diorama::paint(Brush& brush, Point foot) const {
    // So many dots across and down make a pixel.
    constexpr int kFine = 2;
    // What is seen of the units around it, and the shadows to its right.
    constexpr Rect kSeen{-62, -30, 132, 134};
    const float step = 1 / std::clamp(brush.pixels(), 0.5f, 5.0f);
    // The brush counts downwards and the land upwards, so the top of what is seen becomes the
    // smaller y.
    const Rect seen = brush.sight().intersection({foot.x + kSeen.x, foot.y - kSeen.top(), kSeen.width, kSeen.height});
    if (seen.width <= 0 || seen.height <= 0) return;
    // Parts of a picture meet without a seam.
    const auto snap = [step](float at) { return std::floor(at / step) * step; };
    const Point start{snap(seen.x), snap(seen.y)};
    const View eye(m_vecBodies, kEye);
    const View sun(m_vecBodies, kSun);
    // It is lit already.
    brush.keepPlain();
    // Shadows end within the picture, even where its light needs a margin.
    constexpr float kMargin = 20;
    const float end = std::min(seen.right() - foot.x - kMargin * step, kSeen.right());
    Grain picture{static_cast<int>(std::ceil((seen.right() - start.x) / step)),
                  static_cast<int>(std::ceil((seen.top() - start.y) / step))};
    picture.pixels.reserve(static_cast<size_t>(picture.width * picture.height));
    // The middle of a dot within its pixel: 0.25 or 0.75.
    const auto part = [](int which) { return (static_cast<float>(which) + 0.5f) / kFine; };
    for (int row = 0; row < picture.height; ++row) {
        for (int column = 0; column < picture.width; ++column) {
            // Alpha, red, green, blue.
            std::array<float, 4> sum{};
            for (int i = 0; i < kFine * kFine; ++i) {
                const Point where{start.x - foot.x + (static_cast<float>(column) + part(i % kFine)) * step,
                                  foot.y - start.y - (static_cast<float>(row) + part(i / kFine)) * step};
                const Dot dot = look(eye, sun, where, i, end);
                const uint32_t color = 0xff000000 | dot.color;
                // Color is weighted by cover just as alpha is. One full dot among four empty ones'
                // places leaves a quarter of each channel, so bare dots don't darken the edges.
                for (size_t k = 0; k < sum.size(); ++k)
                    sum[k] += dot.cover * static_cast<float>(color >> (24 - 8 * k) & 0xff);
            }
            uint32_t packed = 0;
            for (const float channel : sum) packed = packed << 8 | static_cast<uint32_t>(channel / (kFine * kFine));
            picture.pixels.push_back(packed);
        }
    }
    // Measured in whole pixels from the snapped start, so it may reach a little past what is seen,
    // but the picture isn't stretched.
    const Rect area{start.x, start.y, static_cast<float>(picture.width) * step,
                    static_cast<float>(picture.height) * step};
    brush.box(area).print(picture, area);
}

}  // namespace diorama
