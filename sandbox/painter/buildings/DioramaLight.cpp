/*
 * Draws a set of solid bodies as a lit picture, by following a line from the eye through each dot
 * to the first body it meets. paint works on a copy fitted to the season and the brush's eye, show
 * cuts out the part in sight, and draw builds Views from the eye, the sun and four parts of the
 * sky. look then finds the body through the first View, asks the others how much light reaches it,
 * and gets its colour from colorOf, which calls snowOn in winter. Where the line meets no body,
 * the ground is darkened by the shadows on it.
 */
#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/buildings/Diorama.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Patterns.h"

namespace diorama {

namespace {

using Place = Diorama::Place;

/// They end before they begin.
constexpr float kNoShadows = -1000;
/// From where the sun shines.
constexpr Place kSun{-0.64f, 0.3f, 0.707f};

}  // namespace

// Looks at the bodies along one direction, be it from the eye, the sun or a part of the sky. Its
// entries point into the vector given to the constructor, so those bodies must stay where they are
// for as long as look or getCover is used. Without bodies it still turns places into points, which
// is what hide and tellStirs need.
class Diorama::View {
public:
    // Right comes from a cross product with the upright, so the eye must not look straight up or
    // down: that product would have no length.
    View(const std::vector<Body>& bodies, const Eye& eye)
        : m_oAlong(eye.towards * -1),
          m_oRight(unit(cross(eye.towards, {0, 0, 1}))),
          m_oUp(cross(m_oRight, eye.towards)),
          m_oHorizon(eye.horizon),
          m_fNarrowing(eye.narrowing) {
        // The cross product may point down, depending on its order; the picture must stay upright.
        if (m_oUp.up < 0) m_oUp = m_oUp * -1;
        std::vector<Entry> entries;
        for (const Body& body : bodies) entries.push_back({&body, getNearest(body)});
        // Entries are laid into the cells in this order, so each cell is sorted from near to far,
        // too. look and getCover rely on it to stop early.
        std::ranges::sort(entries, {}, &Entry::nearest);
        // Side by side by their cells: counted first, then laid down.
        for (const Entry& entry : entries) eachCell(*entry.body, [&](size_t cell) { ++m_vecStarts[cell + 1]; });
        // Counts were stored one cell further on, so adding them up gives the beginnings: 2, 0 and
        // 3 entries stand as 0, 2, 0, 3 and become 0, 2, 2, 5. Cell 1 is empty, and cell 2 has
        // entries 2 to 4.
        std::partial_sum(m_vecStarts.begin(), m_vecStarts.end(), m_vecStarts.begin());
        m_vecEntries.resize(m_vecStarts.back());
        // The copy moves on as the cells fill, while m_vecStarts has to keep the beginnings for
        // cellAt.
        std::vector<uint32_t> next = m_vecStarts;
        for (const Entry& entry : entries)
            eachCell(*entry.body, [&](size_t cell) { m_vecEntries[next[cell]++] = entry; });
    }

    // Things shrink towards the horizon with their depth. With a narrowing of 0.01, what lies 100
    // deep has a breadth of 2, so a point 30 from the horizon is seen 15 from it. At depth 0
    // nothing is moved.
    Point see(Place at) const {
        return m_oHorizon + (Point{at * m_oRight, at * m_oUp} - m_oHorizon) * (1 / getBreadth(depth(at)));
    }
    /// On the brush, where the middle's foot is at a place.
    Rect between(Place from, Place to, Point foot) const {
        // Up counts as positive in see but as negative on the brush, so the heights are taken from
        // the foot's.
        const Point one = see(from);
        const Point other = see(to);
        return Rect{foot.x + one.x, foot.y - one.y, 0, 0}.united({foot.x + other.x, foot.y - other.y, 0, 0});
    }
    /// How far it lies behind the middle.
    float depth(Place at) const { return at * m_oAlong; }
    // Undoes see, which loses the depth; it has to be given again here.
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
        // Each step along it gains one unit of depth, so the way of a hit is a depth and can be
        // given to getPlace as it is.
        const Place along = getWay(seen);
        for (const auto& [body, nearest] : cellAt(seen)) {
            // Entries are sorted by their nearest part, so neither this one nor those after it can
            // lie before what was found.
            if (nearest > first.way) break;
            if (meet(*body, from, along, first)) first.body = body;
        }
        return first;
    }
    /// How far it is to something that lies before a place; 0 if nothing does.
    float getCover(Place at, Point aside) const {
        // Ends the search a little before the place, or the surface it lies on would cover itself.
        constexpr float kTouch = 0.35f;
        const Point seen = see(at) + aside;
        const float end = depth(at) - kTouch;
        Hit hit{end, {}};
        // The search goes along m_oAlong for each point instead of getWay. Both are the same as
        // long as the narrowing is 0, where the lines are parallel.
        const Place from = getPlace(seen, 0);
        for (const auto& [body, nearest] : cellAt(seen)) {
            if (nearest > end) break;
            // This is the depth from the hit to the place. For a place at 10 and a hit at 4, end
            // is 9.65, and 9.65 - 4 + 0.35 gives 6. The first hit is taken, which needn't be the
            // nearest one.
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
    // The cells are 4 units wide and reach from -128 to 128 both ways; cell puts what lies outside
    // into the outermost ones.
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
    // A body that isn't cut is held by the balls at its two ends, as what is between them can't
    // reach further out than they do.
    Strip getStrip(const Body& body, Point across) const {
        Strip strip{across};
        const auto hold = [&](Place at, float radius) {
            const Point seen = see(at);
            const float way = seen.x * across.x + seen.y * across.y;
            // Measured at the ball's front, where it looks largest, so that the strip becomes too
            // wide rather than too narrow.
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
    // This is a bound for the whole body, not the depth at which a certain line meets it.
    float getNearest(const Body& body) const {
        if (body.form != Body::Form::Cut) return std::min(depth(body.foot) - body.thick, depth(body.tip) - body.thin);
        float nearest = kNowhere;
        for (const Place corner : body.corners) nearest = std::min(nearest, depth(corner));
        return nearest;
    }
    /// Where it may be seen.
    template <class Visit>
    void eachCell(const Body& body, const Visit& visit) const {
        // The first two strips make an upright box around the body. The slanting ones cut off its
        // corners, so that a thin leaning body isn't entered in each cell of its box.
        const std::array strips{getStrip(body, {1, 0}),           getStrip(body, {0, 1}),
                                getStrip(body, {0.707f, 0.707f}), getStrip(body, {0.707f, -0.707f}),
                                getStrip(body, {0.924f, 0.383f}), getStrip(body, {0.924f, -0.383f})};
        for (int row = cell(strips[1].least); row <= cell(strips[1].most); ++row) {
            for (int column = cell(strips[0].least); column <= cell(strips[0].most); ++column) {
                const Point middle{(static_cast<float>(column) + 0.5f) * kCell - 128,
                                   (static_cast<float>(row) + 0.5f) * kCell - 128};
                const bool isMet = std::ranges::all_of(strips, [&](const Strip& strip) {
                    const float way = middle.x * strip.across.x + middle.y * strip.across.y;
                    // From the middle of a cell to its corner it is 0.707 of its width. With 0.75,
                    // a cell that is touched at its corner alone is still kept.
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

// Gives 1 on an edge and 0 from kWorn inwards, for example 0.75 at a distance of 0.1. A body
// without sides gives 0.
float Diorama::edgeAt(const Hit& hit, Place at) {
    constexpr float kWorn = 0.4f;
    float least = kWorn;
    for (const Side& side : hit.body->sides) {
        // Near 1 for the face that was hit itself, which is no edge of its own. The root below
        // turns the distance to the other side's plane into one measured along this face.
        const float same = side.out * hit.out;
        // What it stands on isn't worn.
        if (same < 0.95f && side.out.up > -0.9f)
            least = std::min(least, (side.reach - side.out * at) / std::sqrt(1 - same * same));
    }
    return 1 - std::max(least, 0.0f) / kWorn;
}

uint32_t Diorama::colorOf(const Hit& hit, Place at, float sun, float sky) const {
    const Matter& matter = hit.body->matter;
    // A body that stands upright is unrolled by its thickness, so that patterns run around it;
    // lying and cut ones are taken with 0.
    const bool isRound = hit.body->form != Body::Form::Cut && hit.body->tip.up > hit.body->foot.up + 0.1f;
    const Point flat = unroll(at - hit.body->foot, hit.out, isRound ? hit.body->thick : 0);
    const bool isStripe = matter.kind == Matter::Kind::Stripes && rest(flat.x / 5 + 0.25f) < 0.5f;
    const Ink& ink = isStripe ? matter.between : matter.ink;
    // Comes before the light is reckoned, so the lead stays dark even in panes that glow.
    if (matter.kind == Matter::Kind::Panes && isLead(flat)) return ink.dark;
    const float facing = std::max(hit.out * kSun, 0.0f) * sun;
    // Near the ground there is less of the sky, and what is lit there shines back.
    const float open = (0.6f + 0.4f * smooth(0, 9, at.up)) * (0.4f + 0.6f * sky);
    // Cloth has no edges that wear.
    const float edge = matter.kind == Matter::Kind::Stripes ? 0 : 0.13f * edgeAt(hit, at);
    // What looks up gets up to 0.38 from the open sky, what looks down 0.12. A level top in full
    // sun adds 0.74 * 0.707, about 0.52, and so comes to 0.9 before roughness and edges.
    float light = (0.12f + 0.13f * (1 + hit.out.up)) * open + 0.74f * facing +
                  (0.5f + 0.5f * sun) * roughen(matter.kind, at, flat) + edge * (0.4f + 0.6f * sky);
    if (matter.kind == Matter::Kind::Metal || matter.kind == Matter::Kind::Ice) {
        // Brightest where the surface faces halfway between the sun and the eye; the high power
        // keeps the spot small. The last part brightens the rims, where the surface turns away
        // from the eye.
        const float gleam = std::max(hit.out * unit(kSun + m_oEye.towards), 0.0f);
        light += std::pow(gleam, 24.0f) * (0.3f + 0.7f * sun) + 0.25f * (1 - std::abs(hit.out * m_oEye.towards));
    }
    if (matter.glow > 0) {
        // No two panes are equally bright.
        const bool isGlass = matter.kind == Matter::Kind::Panes;
        // The glow is a lower bound rather than an addition, so shadows can't darken it.
        light = std::max(
            light, 1.2f * matter.glow + (isGlass ? 0.5f * odd(flat.x / kPane.width, flat.y / kPane.height, 4) : 0));
    }
    const uint32_t shade = mixed(mixed(ink.middle, ink.dark, 0.78f), 0x26386a, 0.22f);
    // Dyed cloth keeps its colour in the sun.
    const float bleach = matter.kind == Matter::Kind::Stripes ? 0.35f : 1;
    // A light of 0.5 shows the middle ink. 0.25 is halfway from there to the shade, and 0.9 goes
    // 0.8 of the way to the light ink.
    uint32_t color = light < 0.5f ? mixed(shade, ink.middle, std::max(light, 0.0f) * 2)
                                  : mixed(ink.middle, ink.light, bleach * std::min(2 * light - 1, 1.0f));
    return m_iSnow != 0 && matter.glow == 0 && matter.kind != Matter::Kind::Ice ? snowOn(color, hit, at, facing)
                                                                                : color;
}

// Roofs and cloth get a snow cover with a clear lower edge, everything else gets snow according to
// how far it faces up.
uint32_t Diorama::snowOn(uint32_t color, const Hit& hit, Place at, float facing) const {
    constexpr uint32_t kShade = 0x8ea6d2;
    const uint32_t snow = mixed(kShade, m_iSnow, std::min(0.25f + facing, 1.0f));
    const Matter& matter = hit.body->matter;
    if (matter.isRoof() || matter.kind == Matter::Kind::Stripes) {
        constexpr float kThick = 1.2f;
        const float above = getSnowAbove(hit, at);
        // A shadow under the edge, which fades out 1.2 below it. For a roof without snow the
        // distance is -100, so its colour is kept.
        if (above < 0) return mixed(color, 0x1c2444, 0.5f * smooth(-kThick, 0, above));
        // Its edge is round.
        return mixed(mixed(snow, kShade, 0.7f), snow, smooth(0, kThick, above));
    }
    const float lying = smooth(0.36f, 0.56f, hit.out.up + 0.3f * grain(at.x / 5, at.near / 5, 13));
    return mixed(color, snow, (matter.kind == Matter::Kind::Leaves ? 0.5f : 0.94f) * lying);
}

// Measures along the slope how far a place lies above the lower edge of the snow; it is negative
// below that edge.
float Diorama::getSnowAbove(const Hit& hit, Place at) {
    constexpr float kNone = -100;
    constexpr float kUpright = 0.1f;
    constexpr float kLobe = 4.6f;
    const Body& roof = *hit.body;
    const bool isRound = roof.form == Body::Form::Round;
    // The height is taken from the ends of a round roof, as its balls or rims don't matter here,
    // and from the reach of any other.
    const auto [low, high] = isRound ? std::pair{roof.foot.up, roof.tip.up} : roof.reachAlong({0, 0, 1});
    // Towers have broad eaves, from which it has fallen.
    const bool isEaves = high - low < 7 && roof.thin > 0.5f * roof.thick && roof.thin < 0.95f * roof.thick;
    if (hit.out.up < kUpright || isEaves) return kNone;
    // The level part of the facing is how much height one unit of slope gains. At 45 degrees it is
    // 0.707, so 7 up are 9.9 along the slope. The bound keeps a flat top from dividing by 0.
    const float level = std::max(std::hypot(hit.out.x, hit.out.near), kUpright);
    const float length = (high - low) / level;
    // Towers are steep and keep less of it.
    const float bare = (isRound ? 0.4f : 0.3f) * length;
    const float along = unroll(at - roof.foot, hit.out, isRound ? roof.thick : 0).x / kLobe;
    const float across = 2 * rest(along) - 1;
    // The edge hangs down in half rounds, each kLobe wide with a length of its own. On a slope of
    // 14 the bare part of a cut roof is 4.2, and a lobe takes at most 2.8 of it.
    const float hangs =
        std::min(0.2f * length, 3.4f) * (0.4f + 0.6f * chance(static_cast<int>(std::floor(along)), 0, 17));
    return (at.up - low) / level - bare + hangs * std::sqrt(1 - across * across);
}

Diorama::Dot Diorama::look(const Views& views, Point seen, int sample, float end) const {
    constexpr uint32_t kShadow = 0x141c34;
    // A little beside it, for soft edges.
    const Point aside{0.5f * odd(static_cast<float>(sample), 0, 1), 0.3f * odd(0, 0, sample)};
    // What is far away hides less of the sky.
    const auto getSky = [&](Place at, float far) {
        const float cover = views.sky.getCover(at, {});
        // Something close by takes the sky away fully, something beyond far not at all. With a far
        // of 44, what is nearer than about 6.2 leaves nothing.
        return cover > 0 ? smooth(0.14f * far, far, cover) : 1.0f;
    };
    const Hit hit = views.eye.look(seen);
    const Place at = views.eye.getPlace(seen, hit.body != nullptr ? hit.way : 0);
    // What is buried isn't seen; floors lie just as high as the ground.
    constexpr float kDust = 0.01f;
    if (hit.body != nullptr && at.up >= -kDust) {
        // An unseen body still stops the line, so neither what is behind it nor the ground's
        // shadow is drawn there.
        if (hit.body->matter.kind == Matter::Kind::Unseen) return {0, 0};
        const bool isSunny = hit.out * kSun > 0 && views.sun.getCover(at, aside) == 0;
        // The sky is looked for from a little off the surface.
        return {colorOf(hit, at, isSunny ? 1.0f : 0.0f, getSky(at + hit.out * 0.4f, 44)), 1};
    }
    const Place way = views.eye.getWay(seen);
    // A line that doesn't go down never reaches the ground in front of it.
    if (way.up >= 0) return {kShadow, 0};
    // Goes on to where the height is 0: from 6 up, with -0.5 for each step, that is 12 steps.
    const Place level = at - way * (at.up / way.up);
    // Shadows are full up to 30 before the end and gone at the end itself. kNoShadows lies so far
    // left that none are left in the picture.
    const float fading = smooth(end, end - 30, level.x);
    if (fading == 0) return {kShadow, 0};
    // The sky lights its far end.
    const float dark = (views.sun.getCover(level, aside) > 0 ? 0.5f : 0) + 0.25f * (1 - getSky(level, 20));
    return {kShadow, dark * fading};
}

Grain Diorama::draw(const Rect& seen, float pixels, float end) const {
    // So many dots across and down make a pixel.
    constexpr int kFine = 2;
    // These Views point into m_vecBodies and are sorted once for the whole picture, not for each
    // dot.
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
            // The number of dots must match the number of skies, as i chooses among them.
            for (int i = 0; i < kFine * kFine; ++i) {
                const Point where{seen.x + (static_cast<float>(column) + part(i % kFine)) / pixels,
                                  -seen.y - (static_cast<float>(row) + part(i / kFine)) / pixels};
                const Dot dot = look({eye, sun, skies[static_cast<size_t>(i)]}, where, i, end);
                const uint32_t color = 0xff000000 | dot.color;
                for (size_t k = 0; k < sum.size(); ++k)
                    sum[k] += dot.cover * static_cast<float>(color >> (24 - 8 * k) & 0xff);
            }
            uint32_t packed = 0;
            // Colours are weighted by their cover, and alpha is the cover itself. Two white dots
            // out of four give 127 in all four channels.
            for (const float channel : sum) packed = packed << 8 | static_cast<uint32_t>(channel / (kFine * kFine));
            picture.pixels.push_back(packed);
        }
    }
    return picture;
}

Grain Diorama::drawAlone(const Rect& seen, float pixels) const {
    return draw(seen, pixels, kNoShadows);
}

void Diorama::followSeason(const Brush& brush) {
    if (brush.isWinter()) m_iSnow = kSnow;
}

void Diorama::paint(Brush& brush, Point foot) const {
    // Season and eye change the copy alone, so the same diorama can be painted again elsewhere.
    Diorama there = *this;
    there.followSeason(brush);
    if (const std::optional<Brush::Eye>& eye = brush.getEye())
        there.standBefore(eye->far, {eye->horizon.x - foot.x, foot.y - eye->horizon.y});
    there.show(brush, foot);
}

void Diorama::show(Brush& brush, Point foot) const {
    if (brush.leavesSails() && std::ranges::any_of(m_vecBodies, &Body::turns)) {
        Diorama still = *this;
        std::erase_if(still.m_vecBodies, &Body::turns);
        // The copy has no turning bodies left, so this goes one step deep. Its stirs are kept, and
        // tellStirs still tells of the sails.
        return still.show(brush, foot);
    }
    // What is seen of the units around it, and the shadows to its right.
    constexpr Rect kSeen{-62, -104, 132, 134};
    const float pixels = std::clamp(brush.pixels(), 0.5f, 5.0f);
    const Rect seen = brush.sight().intersection({foot.x + kSeen.x, foot.y + kSeen.y, kSeen.width, kSeen.height});
    // Comes before the return below, so the room is hidden even if nothing of the picture is in
    // sight.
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
    // draw rounds its size up to whole pixels, so the area is taken from the picture and not from
    // what was asked for; otherwise it would be stretched.
    const Rect area{start.x, start.y, static_cast<float>(picture.width) / pixels,
                    static_cast<float>(picture.height) / pixels};
    brush.box(area).print(picture, area);
    tellStirs(brush, foot);
}

void Diorama::hide(Brush& brush, Point foot) const {
    const View view({}, m_oEye);
    std::vector<Rect> solids;
    for (const Body& body : m_vecBodies) {
        // The room is measured in the upright plane through the middle, without regard to how near
        // a body stands.
        const auto [left, right] = body.reachAlong({1, 0, 0});
        const auto [low, high] = body.reachAlong({0, 0, 1});
        solids.push_back(view.between({left, 0, low}, {right, 0, high}, foot));
    }
    brush.hide(solids);
}

void Diorama::tellStirs(Brush& brush, Point foot) const {
    const View view({}, m_oEye);
    for (const Stirred& one : m_vecStirs) {
        // Sails that were drawn into the picture must not be told of as moving.
        if (one.kind == Stir::Kind::Sails && !brush.leavesSails()) continue;
        brush.stir(one.kind, view.between(one.from, one.to, foot), view.between(one.root, one.root, foot).origin());
    }
}

}  // namespace diorama
