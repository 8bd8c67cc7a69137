#include "sandbox/painter/buildings/Diorama.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <numeric>
#include <span>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/DioramaParts.h"

namespace diorama {

namespace {

using Place = Diorama::Place;

constexpr float kNowhere = std::numeric_limits<float>::max();
/// They end before they begin.
constexpr float kNoShadows = -1000;
/// From where the sun shines.
constexpr Place kSun{-0.64f, 0.3f, 0.707f};

Place cross(Place a, Place b) {
    return {a.near * b.up - a.up * b.near, a.up * b.x - a.x * b.up, a.x * b.near - a.near * b.x};
}

Place unit(Place way) {
    return way * (1 / std::sqrt(way * way));
}

/// How far a cell of a pattern is from what lies around it, from -0.5 to 0.5.
float odd(float x, float y, int seed) {
    return chance(static_cast<int>(std::floor(x)), static_cast<int>(std::floor(y)), seed) - 0.5f;
}

float rest(float value) {
    return value - std::floor(value);
}

/// Soft grains about as long as 1, from -0.5 to 0.5.
float grain(float x, float y, int seed) {
    const float column = std::floor(x);
    const float row = std::floor(y);
    const float across = smooth(0, 1, x - column);
    const float upper = std::lerp(odd(column, row, seed), odd(column + 1, row, seed), across);
    const float lower = std::lerp(odd(column, row + 1, seed), odd(column + 1, row + 1, seed), across);
    return std::lerp(upper, lower, smooth(0, 1, y - row));
}

/// Hewn stones with joints in between: the light catches their upper edges.
float layStones(Point at) {
    constexpr Size kStone{4.2f, 2.3f};
    const float row = std::floor(at.y / kStone.height);
    const float column = at.x / kStone.width + 0.5f * row + 0.3f * odd(row, 0, 5);
    const float up = rest(at.y / kStone.height);
    const float along = rest(column);
    const float tone = 0.13f * odd(column, row, 7) + 0.08f * grain(at.x, at.y, 2);
    if (up < 0.12f || along < 0.06f) return tone - 0.17f;
    return tone + (up > 0.84f ? 0.07f : 0) - (up < 0.26f ? 0.05f : 0);
}

/// Each row of tiles ends in round edges, which shade the row below.
float layTiles(Point at) {
    constexpr Size kTile{1.7f, 1.6f};
    const auto edge = [&](float row) {
        const float along = 2 * rest(at.x / kTile.width + 0.5f * row) - 1;
        return row + 0.3f * along * along;
    };
    float row = std::floor(at.y / kTile.height);
    const float high = at.y / kTile.height;
    if (high < edge(row)) row -= 1;
    const float column = at.x / kTile.width + 0.5f * row;
    const float up = high - edge(row);
    const float tone = 0.26f * odd(column, row, 7) + 0.26f * grain(at.x / 8, at.y / 6, 4);
    return tone + 0.1f * smooth(0.35f, 0.05f, up) - 0.24f * smooth(0.62f, 0.95f, up);
}

float layPlanks(Point at) {
    constexpr float kPlank = 1.5f;
    const float tone = 0.16f * odd(at.x / kPlank, 0, 8) + 0.1f * grain(at.x * 3, at.y / 3, 6);
    return rest(at.x / kPlank) < 0.13f ? tone - 0.2f : tone;
}

/// Bundles in thick rows, whose ends hang over.
float layStraw(Point at) {
    constexpr float kRow = 4;
    const float up = rest((at.y + 0.5f * grain(at.x, 0, 3)) / kRow);
    return 0.5f * grain(at.x * 2.4f, at.y * 0.5f, 6) + 0.12f * smooth(0.3f, 0, up) - 0.3f * smooth(0.6f, 1, up);
}

/// Leaves stand out from each other in tufts.
float growLeaves(Diorama::Place at) {
    // Its rows lean, so that no leaf lies above another.
    const Point flat{0.94f * at.x + 0.34f * at.up + 0.35f * at.near, 0.94f * at.up - 0.34f * at.x + 0.3f * at.near};
    return 0.3f * grain(0.7f * flat.x, 0.7f * flat.y, 5) + 0.5f * odd(1.5f * flat.x, 1.9f * flat.y, 11);
}

/// Where a place lies on the surface that looks out there, along it and up.
Point unroll(Diorama::Place at, Diorama::Place out, float thick) {
    const float level = std::hypot(out.x, out.near);
    if (level < 0.1f) return {at.x, at.near};
    const float along = thick > 0 ? std::atan2(out.near, out.x) * thick : (at.near * out.x - at.x * out.near) / level;
    return {along, at.up / level};
}

/// What a matter adds to the light on it.
float roughen(Diorama::Matter::Kind kind, Place at, Point flat) {
    using enum Diorama::Matter::Kind;
    switch (kind) {
        case Stones:
            return layStones(flat);
        case Tiles:
            return layTiles(flat);
        case Straw:
            return layStraw(flat);
        case Planks:
            return layPlanks(flat);
        case Leaves:
            return growLeaves(at);
        case Rock:
            return 0.07f * std::sin(at.up * 0.7f + 1.3f * std::sin(at.x * 0.21f)) +
                   0.12f * odd(at.x * 0.35f + at.up * 0.1f, at.up * 0.2f, 9) +
                   0.3f * grain(0.9f * flat.x, 0.3f * flat.y, 7) + 0.2f * grain(2.2f * flat.x, 0.9f * flat.y, 8);
        case Plain:
            return 0.07f * grain(at.x / 3 + at.near / 4, at.up / 3, 3);
        default:
            return 0;
    }
}

constexpr Size kPane{1.1f, 1.4f};

/// Lead holds small panes of glass.
bool isLead(Point flat) {
    return std::abs(rest(flat.x / kPane.width) - 0.5f) > 0.4f || rest(flat.y / kPane.height) < 0.16f;
}

/// How far rafters lie apart.
constexpr float kRafter = 4.2f;

/// Between them and the laths on them.
bool isGap(Point flat) {
    return rest(flat.x / kRafter) > 0.26f && rest(flat.y / 4.6f) > 0.14f;
}

}  // namespace

class Diorama::View {
public:
    View(const std::vector<Body>& bodies, const Eye& eye)
        : m_oAlong(eye.towards * -1),
          m_oRight(unit(cross(eye.towards, {0, 0, 1}))),
          m_oUp(cross(m_oRight, eye.towards)),
          m_oHorizon(eye.horizon),
          m_fNarrowing(eye.narrowing) {
        if (m_oUp.up < 0) m_oUp = m_oUp * -1;
        std::vector<Entry> entries;
        for (const Body& body : bodies) entries.push_back({&body, getNearest(body)});
        std::ranges::sort(entries, {}, &Entry::nearest);
        // Side by side by their cells: counted first, then laid down.
        for (const Entry& entry : entries) eachCell(*entry.body, [&](size_t cell) { ++m_vecStarts[cell + 1]; });
        std::partial_sum(m_vecStarts.begin(), m_vecStarts.end(), m_vecStarts.begin());
        m_vecEntries.resize(m_vecStarts.back());
        std::vector<uint32_t> next = m_vecStarts;
        for (const Entry& entry : entries)
            eachCell(*entry.body, [&](size_t cell) { m_vecEntries[next[cell]++] = entry; });
    }

    Point see(Place at) const {
        return m_oHorizon + (Point{at * m_oRight, at * m_oUp} - m_oHorizon) * (1 / getBreadth(depth(at)));
    }
    /// On the brush, where the middle's foot is at a place.
    Rect between(Place from, Place to, Point foot) const {
        const Point one = see(from);
        const Point other = see(to);
        return Rect{foot.x + one.x, foot.y - one.y, 0, 0}.united({foot.x + other.x, foot.y - other.y, 0, 0});
    }
    /// How far it lies behind the middle.
    float depth(Place at) const { return at * m_oAlong; }
    Place getPlace(Point seen, float depth) const {
        const Point there = m_oHorizon + (seen - m_oHorizon) * getBreadth(depth);
        return m_oRight * there.x + m_oUp * there.y + m_oAlong * depth;
    }
    /// From such a place on, for each unit of depth.
    Place getWay(Point seen) const { return getPlace(seen, 1) - getPlace(seen, 0); }
    /// The first body that is seen there.
    Hit look(Point seen) const {
        Hit first{kNowhere, {}};
        const Place from = getPlace(seen, 0);
        const Place along = getWay(seen);
        for (const auto& [body, nearest] : cellAt(seen)) {
            if (nearest > first.way) break;
            if (meet(*body, from, along, first)) first.body = body;
        }
        return first;
    }
    /// How far it is to something that lies before a place; 0 if nothing does.
    float getCover(Place at, Point aside) const {
        constexpr float kTouch = 0.35f;
        const Point seen = see(at) + aside;
        const float end = depth(at) - kTouch;
        Hit hit{end, {}};
        const Place from = getPlace(seen, 0);
        for (const auto& [body, nearest] : cellAt(seen)) {
            if (nearest > end) break;
            if (meet(*body, from, m_oAlong, hit)) return end - hit.way + kTouch;
        }
        return 0;
    }

private:
    struct Entry {
        const Body* body;
        /// From where on it lies in the way.
        float nearest;
    };
    static constexpr int kCells = 64;
    static constexpr float kCell = 256.0f / kCells;
    /// How much is seen there on the room of a unit.
    float getBreadth(float depth) const { return 1 + depth * m_fNarrowing; }
    static int cell(float at) { return std::clamp(static_cast<int>((at + 128) / kCell), 0, kCells - 1); }

    std::span<const Entry> cellAt(Point seen) const {
        const auto index = static_cast<size_t>(cell(seen.y) * kCells + cell(seen.x));
        return {m_vecEntries.data() + m_vecStarts[index], m_vecStarts[index + 1] - m_vecStarts[index]};
    }

    /// All that lies between two lines, which cross the picture one way.
    struct Strip {
        Point across;
        float least = kNowhere;
        float most = -kNowhere;
    };
    Strip getStrip(const Body& body, Point across) const {
        Strip strip{across};
        const auto hold = [&](Place at, float radius) {
            const Point seen = see(at);
            const float way = seen.x * across.x + seen.y * across.y;
            const float thick = radius / getBreadth(depth(at) - radius);
            strip.least = std::min(strip.least, way - thick);
            strip.most = std::max(strip.most, way + thick);
        };
        if (body.form == Body::Form::Cut) {
            for (const Place corner : body.corners) hold(corner, 0);
        } else {
            hold(body.foot, body.thick);
            hold(body.tip, body.thin);
        }
        return strip;
    }
    float getNearest(const Body& body) const {
        if (body.form != Body::Form::Cut) return std::min(depth(body.foot) - body.thick, depth(body.tip) - body.thin);
        float nearest = kNowhere;
        for (const Place corner : body.corners) nearest = std::min(nearest, depth(corner));
        return nearest;
    }
    /// Where it may be seen.
    template <class Visit>
    void eachCell(const Body& body, const Visit& visit) const {
        const std::array strips{getStrip(body, {1, 0}),           getStrip(body, {0, 1}),
                                getStrip(body, {0.707f, 0.707f}), getStrip(body, {0.707f, -0.707f}),
                                getStrip(body, {0.924f, 0.383f}), getStrip(body, {0.924f, -0.383f})};
        for (int row = cell(strips[1].least); row <= cell(strips[1].most); ++row) {
            for (int column = cell(strips[0].least); column <= cell(strips[0].most); ++column) {
                const Point middle{(static_cast<float>(column) + 0.5f) * kCell - 128,
                                   (static_cast<float>(row) + 0.5f) * kCell - 128};
                const bool isMet = std::ranges::all_of(strips, [&](const Strip& strip) {
                    const float way = middle.x * strip.across.x + middle.y * strip.across.y;
                    return way > strip.least - 0.75f * kCell && way < strip.most + 0.75f * kCell;
                });
                if (isMet) visit(static_cast<size_t>(row * kCells + column));
            }
        }
    }

    Place m_oAlong;
    Place m_oRight;
    Place m_oUp;
    Point m_oHorizon;
    float m_fNarrowing;
    std::vector<Entry> m_vecEntries;
    /// Where the entries of each cell begin, and where the last ones end.
    std::vector<uint32_t> m_vecStarts = std::vector<uint32_t>(static_cast<size_t>(kCells * kCells) + 1);
};

void Diorama::add(Body body) {
    body.part = m_ePart;
    m_vecBodies.push_back(std::move(body));
}

void Diorama::turnAround(Place hub, float reach, const std::function<void()>& add) {
    const size_t first = m_vecBodies.size();
    add();
    for (Body& body : std::span(m_vecBodies).subspan(first)) body.turns = true;
    stir(Stir::Kind::Sails, hub - Place{reach, 0, reach}, hub + Place{reach, 0, reach}, hub);
}

void Diorama::lookDown(float degrees) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    m_oEye = {{0, std::cos(angle), std::sin(angle)}};
}

void Diorama::standBefore(float far, Point horizon) {
    m_oEye = {{0, 1, 0}, horizon, 1 / far};
}

void Diorama::turn(float degrees) {
    const auto go = [degrees](Place& at) { at = turned(at, degrees); };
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
    const float most = std::max({reach.x, reach.near, reach.up});
    add({Body::Form::Ball, matter, middle, middle, most, most, reach});
}

void Diorama::crown(Place middle, Place reach, const Matter& matter) {
    const int count = std::clamp(static_cast<int>(9 * std::sqrt(reach.x * reach.up)), 26, 260);
    const float size = 1.7f / std::sqrt(static_cast<float>(count));
    for (int i = 0; i < count; ++i) {
        const auto luck = [&](int seed) { return chance(i, seed, static_cast<int>(middle.x * 7 + middle.near)); };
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
    const Place right = unit(cross(axis, {0.2f, 1, 0}));
    const Place near = cross(right, axis);
    Body body{Body::Form::Cut, matter, foot, tip, thick * 1.2f, thick};
    for (int i = 0; i < 6; ++i) {
        const float angle = (static_cast<float>(i) + 0.3f) * std::numbers::pi_v<float> / 3;
        const Place out = right * std::cos(angle) + near * std::sin(angle);
        body.sides.push_back({out, out * foot + thick});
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
    hit = {met, unit(shrink(start + way * met))};
    return true;
}

bool Diorama::meetTuft(const Body& body, Place from, Place along, Hit& hit) {
    Hit met = hit;
    if (!meetBall(body, from, along, met)) return false;
    const Place at = from + along * met.way;
    const float leaf = odd(1.7f * at.x + at.near, 1.9f * at.up - at.near, 21) + 0.5f;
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
    const float a = along * along - rise * rise * (1 + slope * slope);
    const float b = start * along - up * rise - slope * rise * radius;
    const float c = start * start - up * up - radius * radius;
    bool isMet = false;
    if (const float root = b * b - a * c; root >= 0 && std::abs(a) > 1e-6f) {
        for (const float sign : {-1.0f, 1.0f}) {
            const float way = (-b + sign * std::sqrt(root)) / a;
            const float height = up + way * rise;
            if (way >= hit.way || height < 0 || height > length) continue;
            const Place out = start + along * way - axis * height;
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

float Diorama::edgeAt(const Hit& hit, Place at) {
    constexpr float kWorn = 0.4f;
    float least = kWorn;
    for (const Side& side : hit.body->sides) {
        const float same = side.out * hit.out;
        // What it stands on isn't worn.
        if (same < 0.95f && side.out.up > -0.9f)
            least = std::min(least, (side.reach - side.out * at) / std::sqrt(1 - same * same));
    }
    return 1 - std::max(least, 0.0f) / kWorn;
}

uint32_t Diorama::colorOf(const Hit& hit, Place at, float sun, float sky) const {
    const Matter& matter = hit.body->matter;
    const bool isRound = hit.body->form != Body::Form::Cut && hit.body->tip.up > hit.body->foot.up + 0.1f;
    const Point flat = unroll(at - hit.body->foot, hit.out, isRound ? hit.body->thick : 0);
    const bool isStripe = matter.kind == Matter::Kind::Stripes && rest(flat.x / 5 + 0.25f) < 0.5f;
    const Ink& ink = isStripe ? matter.between : matter.ink;
    if (matter.kind == Matter::Kind::Panes && isLead(flat)) return ink.dark;
    const float facing = std::max(hit.out * kSun, 0.0f) * sun;
    // Near the ground there is less of the sky, and what is lit there shines back.
    const float open = (0.6f + 0.4f * smooth(0, 9, at.up)) * (0.4f + 0.6f * sky);
    // Cloth has no edges that wear.
    const float edge = matter.kind == Matter::Kind::Stripes ? 0 : 0.13f * edgeAt(hit, at);
    float light = (0.12f + 0.13f * (1 + hit.out.up)) * open + 0.74f * facing +
                  (0.5f + 0.5f * sun) * roughen(matter.kind, at, flat) + edge * (0.4f + 0.6f * sky);
    if (matter.kind == Matter::Kind::Metal || matter.kind == Matter::Kind::Ice) {
        const float gleam = std::max(hit.out * unit(kSun + m_oEye.towards), 0.0f);
        light += std::pow(gleam, 24.0f) * (0.3f + 0.7f * sun) + 0.25f * (1 - std::abs(hit.out * m_oEye.towards));
    }
    if (matter.glow > 0) {
        // No two panes are equally bright.
        const bool isGlass = matter.kind == Matter::Kind::Panes;
        light = std::max(
            light, 1.2f * matter.glow + (isGlass ? 0.5f * odd(flat.x / kPane.width, flat.y / kPane.height, 4) : 0));
    }
    const uint32_t shade = mixed(mixed(ink.middle, ink.dark, 0.78f), 0x26386a, 0.22f);
    // Dyed cloth keeps its colour in the sun.
    const float bleach = matter.kind == Matter::Kind::Stripes ? 0.35f : 1;
    uint32_t color = light < 0.5f ? mixed(shade, ink.middle, std::max(light, 0.0f) * 2)
                                  : mixed(ink.middle, ink.light, bleach * std::min(2 * light - 1, 1.0f));
    if (m_iSnow != 0 && matter.glow == 0 && matter.kind != Matter::Kind::Ice) {
        const float lying = smooth(0.36f, 0.56f, hit.out.up + 0.3f * grain(at.x / 5, at.near / 5, 13));
        color = mixed(color, mixed(0x8ea6d2, m_iSnow, std::min(0.25f + facing, 1.0f)),
                      (matter.kind == Matter::Kind::Leaves ? 0.5f : 0.94f) * lying);
    }
    return color;
}

Diorama::Dot Diorama::look(const Views& views, Point seen, int sample, float end) const {
    constexpr uint32_t kShadow = 0x141c34;
    // A little beside it, for soft edges.
    const Point aside{0.5f * odd(static_cast<float>(sample), 0, 1), 0.3f * odd(0, 0, sample)};
    // What is far away hides less of the sky.
    const auto getSky = [&](Place at, float far) {
        const float cover = views.sky.getCover(at, {});
        return cover > 0 ? smooth(0.14f * far, far, cover) : 1.0f;
    };
    const Hit hit = views.eye.look(seen);
    const Place at = views.eye.getPlace(seen, hit.body != nullptr ? hit.way : 0);
    // What is buried isn't seen; floors lie just as high as the ground.
    constexpr float kDust = 0.01f;
    if (hit.body != nullptr && at.up >= -kDust) {
        if (hit.body->matter.kind == Matter::Kind::Unseen) return {0, 0};
        const bool isSunny = hit.out * kSun > 0 && views.sun.getCover(at, aside) == 0;
        return {colorOf(hit, at, isSunny ? 1.0f : 0.0f, getSky(at + hit.out * 0.4f, 44)), 1};
    }
    const Place way = views.eye.getWay(seen);
    if (way.up >= 0) return {kShadow, 0};
    const Place level = at - way * (at.up / way.up);
    const float fading = smooth(end, end - 30, level.x);
    if (fading == 0) return {kShadow, 0};
    // The sky lights its far end.
    const float dark = (views.sun.getCover(level, aside) > 0 ? 0.5f : 0) + 0.25f * (1 - getSky(level, 20));
    return {kShadow, dark * fading};
}

Grain Diorama::draw(const Rect& seen, float pixels, float end) const {
    // So many dots across and down make a pixel.
    constexpr int kFine = 2;
    const View eye(m_vecBodies, m_oEye);
    const View sun(m_vecBodies, {kSun});
    // Each dot of a pixel looks at another part of the sky.
    const std::array skies{
        View(m_vecBodies, {unit({-0.5f, -0.3f, 0.8f})}), View(m_vecBodies, {unit({0.5f, -0.4f, 0.8f})}),
        View(m_vecBodies, {unit({-0.4f, 0.6f, 0.7f})}), View(m_vecBodies, {unit({0.6f, 0.5f, 0.7f})})};
    Grain picture{static_cast<int>(std::ceil(seen.width * pixels)), static_cast<int>(std::ceil(seen.height * pixels))};
    picture.pixels.reserve(static_cast<size_t>(picture.width * picture.height));
    const auto part = [](int which) { return (static_cast<float>(which) + 0.5f) / kFine; };
    for (int row = 0; row < picture.height; ++row) {
        for (int column = 0; column < picture.width; ++column) {
            // Alpha, red, green, blue.
            std::array<float, 4> sum{};
            for (int i = 0; i < kFine * kFine; ++i) {
                const Point where{seen.x + (static_cast<float>(column) + part(i % kFine)) / pixels,
                                  -seen.y - (static_cast<float>(row) + part(i / kFine)) / pixels};
                const Dot dot = look({eye, sun, skies[static_cast<size_t>(i)]}, where, i, end);
                const uint32_t color = 0xff000000 | dot.color;
                for (size_t k = 0; k < sum.size(); ++k)
                    sum[k] += dot.cover * static_cast<float>(color >> (24 - 8 * k) & 0xff);
            }
            uint32_t packed = 0;
            for (const float channel : sum) packed = packed << 8 | static_cast<uint32_t>(channel / (kFine * kFine));
            picture.pixels.push_back(packed);
        }
    }
    return picture;
}

Grain Diorama::drawAlone(const Rect& seen, float pixels) const {
    return draw(seen, pixels, kNoShadows);
}

void Diorama::paint(Brush& brush, Point foot) const {
    const std::optional<Brush::Eye>& eye = brush.getEye();
    if (!eye) return show(brush, foot);
    Diorama there = *this;
    there.standBefore(eye->far, {eye->horizon.x - foot.x, foot.y - eye->horizon.y});
    there.show(brush, foot);
}

void Diorama::show(Brush& brush, Point foot) const {
    if (brush.leavesSails() && std::ranges::any_of(m_vecBodies, &Body::turns)) {
        Diorama still = *this;
        std::erase_if(still.m_vecBodies, &Body::turns);
        return still.show(brush, foot);
    }
    // What is seen of the units around it, and the shadows to its right.
    constexpr Rect kSeen{-62, -104, 132, 134};
    const float pixels = std::clamp(brush.pixels(), 0.5f, 5.0f);
    const Rect seen = brush.sight().intersection({foot.x + kSeen.x, foot.y + kSeen.y, kSeen.width, kSeen.height});
    hide(brush, foot);
    if (seen.width <= 0 || seen.height <= 0) return;
    // Parts of a picture meet without a seam.
    const auto snap = [pixels](float at) { return std::floor(at * pixels) / pixels; };
    const Point start{snap(seen.x), snap(seen.y)};
    // It is lit already.
    brush.keepPlain();
    // Shadows end within the picture, even where its light needs a margin.
    constexpr float kMargin = 20;
    const float end = m_bThrowsShadows ? std::min(seen.right() - foot.x - kMargin / pixels, kSeen.right()) : kNoShadows;
    const Grain picture =
        draw({start.x - foot.x, start.y - foot.y, seen.right() - start.x, seen.top() - start.y}, pixels, end);
    const Rect area{start.x, start.y, static_cast<float>(picture.width) / pixels,
                    static_cast<float>(picture.height) / pixels};
    brush.box(area).print(picture, area);
    tellStirs(brush, foot);
}

void Diorama::hide(Brush& brush, Point foot) const {
    const View view({}, m_oEye);
    std::vector<Rect> solids;
    for (const Body& body : m_vecBodies) {
        const auto [left, right] = body.reachAlong({1, 0, 0});
        const auto [low, high] = body.reachAlong({0, 0, 1});
        solids.push_back(view.between({left, 0, low}, {right, 0, high}, foot));
    }
    brush.hide(solids);
}

void Diorama::tellStirs(Brush& brush, Point foot) const {
    const View view({}, m_oEye);
    for (const Stirred& one : m_vecStirs) {
        if (one.kind == Stir::Kind::Sails && !brush.leavesSails()) continue;
        brush.stir(one.kind, view.between(one.from, one.to, foot), view.between(one.root, one.root, foot).origin());
    }
}

}  // namespace diorama
