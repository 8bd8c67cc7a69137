/*
 * Forms a figure as a field of heights, seen from the front, and paints it with light, shadow and
 * outlines. The constructor lays a grid of cells over the part of the area near what is in sight.
 * limb and trunk describe round bodies to form, which keeps in each cell the nearest height, the
 * number of the part and its stuff. paint comes last: it reads only these cells, and colorOf finds
 * slope, shade and outline by comparing a cell with its neighbours. Throughout, y grows downwards
 * and near grows towards us.
 */
#include "sandbox/painter/figures/Clay.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/figures/Light.h"

namespace figure {

namespace {

// shadeOf yields -0.08 to 0.8, so this can't be mistaken for a shade.
constexpr float kUnknown = -10;

// It shines from the left, from above and from our side of the picture.
const Vector kSun = Vector{-0.62f, -0.52f, 0.58f}.unit();
/// Between the sun and us.
const Vector kHalf = Vector{-0.34f, -0.3f, 0.89f}.unit();

/// From what lies in the dark to what shines.
Tone ramp(const Ink& ink, float light) {
    const Tone dark(ink.dark);
    const Tone middle(ink.middle);
    const Tone bright(ink.light);
    // The stretches meet at 0.25 (dark), 0.55 (middle) and 0.85 (bright), so no step shows. Light
    // may be below 0, which counts as 0, or above 0.85, which runs towards white until 1.15.
    if (light < 0.25f) return (dark * 0.45f).towards(dark, std::max(light, 0.0f) * 4);
    if (light < 0.55f) return dark.towards(middle, rise(0.25f, 0.55f, light));
    if (light < 0.85f) return middle.towards(bright, rise(0.55f, 0.85f, light));
    return bright.towards({255, 255, 255}, rise(0.85f, 1.15f, light));
}

/// It mirrors a bright sky, the dark land below it, and the sun.
Tone metal(const Ink& ink, const Vector& normal) {
    // This is the direction to us, (0, 0, 1), mirrored at the surface. A face turned to us mirrors
    // us, with up = 0; one tilted upwards by 45 degrees gives (0, -1, 0), so up = 1 and it shows
    // the bright sky.
    const Vector way{2 * normal.z * normal.x, 2 * normal.z * normal.y, 2 * normal.z * normal.z - 1};
    const float up = -way.y - 0.42f * way.x;
    const float isSky = rise(-0.38f, -0.12f, up);
    const float sky = 0.46f + 0.4f * rise(-0.1f, 0.95f, up);
    const float land = 0.23f + 0.25f * rise(-0.3f, -1.1f, up);
    float light = land + (sky - land) * isSky;
    // A strip of light runs along whatever is turned to the left.
    light += 0.2f * rise(0.5f, 0.6f, -way.x) * rise(0.92f, 0.8f, -way.x);
    const float shine = std::max(way.dot(kSun), 0.0f);
    // Together with the cube below this is the twelfth power, which keeps the glint small: 0.9 is
    // down to 0.28.
    const float glint = shine * shine * shine * shine;
    light += 0.65f * glint * glint * glint;
    // Light from behind lies on its edges.
    light += 0.22f * rise(0, -0.8f, way.z) * (1 - light);
    return ramp(ink, light).towards({122, 84, 56}, 0.2f * (1 - isSky)).towards({150, 180, 230}, 0.08f * isSky);
}

Tone cloth(const Ink& ink, const Vector& normal) {
    // Light reaches a little round the body: it ends where the product is -0.4, not at 0. Turned
    // full to the sun, cloth comes to about 0.77 in ramp, short of the bright colour at 0.85.
    const float light = (normal.dot(kSun) + 0.4f) / 1.4f;
    const float edge = 1 - normal.z;
    return ramp(ink, 0.12f + 0.62f * light + 0.16f * edge * edge);
}

Tone leather(const Ink& ink, const Vector& normal) {
    const float light = (normal.dot(kSun) + 0.35f) / 1.35f;
    const float shine = std::max(normal.dot(kHalf), 0.0f);
    const float gloss = shine * shine * shine * shine;
    // Where the normal is kHalf, gloss adds its full 0.34 and the sum is about 1.03, so leather
    // turns whitish there, as cloth doesn't.
    return ramp(ink, 0.14f + 0.6f * light + 0.34f * gloss * gloss * gloss);
}

}  // namespace

Clay::Clay(const Brush& brush, const Rect& area) {
    // Edges are smooth because it is formed larger than it is seen; the largest ones need that less.
    constexpr float kLargest = 11;
    const float pixels = brush.pixels();
    // Cells per unit: 3 pixels give 6, 6 give 9, and 8 would give 12 but are held at 11.
    m_fScale = std::min(pixels * (pixels < 5 ? 2.0f : 1.5f), kLargest);
    // Carved relief is flattened in small pictures: a fifth remains up to about 1 pixel per unit,
    // all of it from 3 on.
    m_fDetail = std::clamp((pixels - 0.6f) / 2.4f, 0.2f, 1.0f);
    // Shadows come from outside, too.
    constexpr float kMore = 9;
    const Rect sight = brush.sight();
    const Rect seen =
        area.intersection({sight.x - kMore, sight.y - kMore, sight.width + 2 * kMore, sight.height + 2 * kMore});
    // Nothing is formed then. form and paint leave early, provided that the area and the column
    // count start out empty.
    if (seen.width <= 0 || seen.height <= 0) return;
    // The same places are formed, whatever is in sight.
    const float left = std::floor(seen.x * m_fScale);
    const float top = std::floor(seen.y * m_fScale);
    m_iColumns = static_cast<int>(std::ceil(seen.right() * m_fScale) - left);
    m_iRows = static_cast<int>(std::ceil(seen.top() * m_fScale) - top);
    // The area is widened to whole cells. With 4 cells per unit, a left edge at 10.3 becomes 41 /
    // 4 = 10.25.
    m_oArea = {left / m_fScale, top / m_fScale, static_cast<float>(m_iColumns) / m_fScale,
               static_cast<float>(m_iRows) / m_fScale};
    const auto count = static_cast<size_t>(m_iColumns) * static_cast<size_t>(m_iRows);
    m_vCells.resize(count);
}

// Finds the stuff's place in the list, or appends it. Cells keep this number, so entries must not
// move, and one byte tells 256 of them apart. The ink behind a stuff is read again in paint and
// has to live until then.
uint8_t Clay::number(Stuff stuff) {
    const auto known = std::find(m_vStuffs.begin(), m_vStuffs.end(), stuff);
    if (known == m_vStuffs.end()) {
        m_vStuffs.push_back(stuff);
        return static_cast<uint8_t>(m_vStuffs.size() - 1);
    }
    return static_cast<uint8_t>(known - m_vStuffs.begin());
}

template <class Surface>
void Clay::form(const Rect& bounds, Stuff stuff, const Carve& carve, const Surface& surface) {
    // Counted even if the part is out of sight, so its number doesn't depend on the view. As it is
    // raised first, 0 is left to mean an empty cell.
    ++m_iParts;
    const Rect part = bounds.intersection(m_oArea);
    if (part.width <= 0 || part.height <= 0) return;
    const int left = static_cast<int>((part.x - m_oArea.x) * m_fScale);
    const int top = static_cast<int>((part.y - m_oArea.y) * m_fScale);
    // One more than the cut-off value takes in the cell that is only partly covered; the minimum
    // keeps it inside the grid.
    const int right = std::min(static_cast<int>((part.right() - m_oArea.x) * m_fScale) + 1, m_iColumns);
    const int foot = std::min(static_cast<int>((part.top() - m_oArea.y) * m_fScale) + 1, m_iRows);
    // Looked up once for the whole part; another search is needed only where carve changes the
    // stuff.
    const uint8_t plain = number(stuff);
    for (int row = top; row < foot; ++row) {
        const float y = m_oArea.y + (static_cast<float>(row) + 0.5f) / m_fScale;
        const size_t start = static_cast<size_t>(row) * static_cast<size_t>(m_iColumns);
        for (int column = left; column < right; ++column) {
            const float x = m_oArea.x + (static_cast<float>(column) + 0.5f) / m_fScale;
            Spot spot{.across = 0, .along = 0, .stuff = stuff};
            float near = surface(Point{x, y}, spot);
            Cell& cell = m_vCells[start + static_cast<size_t>(column)];
            // Nothing stands out further than that.
            constexpr float kHighest = 5;
            // Spares the carving where it can't matter: a surface at 3 can't pass a cell at 9,
            // even raised by 5. So carve must not set out above 5, or its peaks may be lost.
            if (near == kNowhere || near + kHighest < cell.near) continue;
            if (carve) carve(spot);
            near += spot.out * m_fDetail;
            // At equal height the part that was formed earlier stays.
            if (near <= cell.near) continue;
            cell = {near, m_iParts, spot.stuff == stuff ? plain : number(spot.stuff)};
        }
    }
}

// Strings round pieces along the joints, with place, height and radius changing evenly from one to
// the next. It needs at least one joint, and a single one forms nothing, since it takes two to
// make a piece. Where pieces overlap the nearest surface counts, which rounds the bends.
void Clay::limb(const std::vector<Joint>& joints, Stuff stuff, const Carve& carve) {
    Rect bounds{joints[0].at.x, joints[0].at.y, 0, 0};
    for (const Joint& joint : joints)
        bounds =
            bounds.united({joint.at.x - joint.radius, joint.at.y - joint.radius, 2 * joint.radius, 2 * joint.radius});
    form(bounds, stuff, carve, [&](Point at, Spot& spot) {
        float nearest = kNowhere;
        float from = 0;
        for (size_t i = 0; i + 1 < joints.size(); ++i) {
            const Joint& a = joints[i];
            const Joint& b = joints[i + 1];
            const Point way = b.at - a.at;
            // Two joints at the same place would otherwise divide by zero.
            const float length = std::max(way.length(), 0.001f);
            const Point by = at - a.at;
            const float along = (by.x * way.x + by.y * way.y) / length;
            const float share = std::clamp(along / length, 0.0f, 1.0f);
            const float radius = a.radius + (b.radius - a.radius) * share;
            const Point off = by - way * share;
            // Height of a ball's surface over its middle, squared: radius 5 and 3 off the line
            // give 25 - 9 = 16, so it stands out by 4.
            const float square = radius * radius - off.x * off.x - off.y * off.y;
            if (square > 0) {
                const float near = a.near + (b.near - a.near) * share + std::sqrt(square);
                if (near > nearest) {
                    nearest = near;
                    const bool isEnd = (i == 0 && along < 0) || (i + 2 == joints.size() && along > length);
                    // Along is measured from the first joint: halfway through a second piece of 8
                    // after one of 10 it is 14. On the round ends it runs on, below 0 or past the
                    // whole length, so that a pattern doesn't stand still there.
                    spot.along = from + (isEnd ? along : share * length);
                    // Distance from the line with a sign: positive on the right of somebody who
                    // walks along the joints.
                    spot.across = (by.y * way.x - by.x * way.y) / length;
                }
            }
            from += length;
        }
        return nearest;
    });
}

// Stacks ellipses, whose half axes are width and depth, and turns them about the upright axis by
// the angle whose sine is given. Slices must be sorted by rising y, at least two, with different y
// and sizes above 0. The sine lies between -1 and 1.
void Clay::trunk(const std::vector<Slice>& slices, float near, float sine, Stuff stuff, const Carve& carve) {
    float half = 0;
    float left = slices[0].middle;
    float right = left;
    for (const Slice& slice : slices) {
        // A turned ellipse may show its depth sideways, so the bounds allow for the larger of
        // both.
        half = std::max({half, slice.width, slice.depth});
        left = std::min(left, slice.middle);
        right = std::max(right, slice.middle);
    }
    const float cosine = std::sqrt(1 - sine * sine);
    Slice slice = slices[0];
    const auto choose = [&](float y) {
        // The last slice is left out of the search and is what the search falls back on, so there
        // is a slice on either side of y.
        const auto after =
            std::find_if(slices.begin() + 1, slices.end() - 1, [y](const Slice& one) { return one.y > y; });
        const Slice& a = *(after - 1);
        const Slice& b = *after;
        // Half smooth and half straight: softer at the slices than straight lines, without
        // flattening out there.
        const float share = rise(a.y, b.y, y) * 0.5f + std::clamp((y - a.y) / (b.y - a.y), 0.0f, 1.0f) * 0.5f;
        const auto between = [share](float from, float to) { return from + (to - from) * share; };
        slice = {y, between(a.middle, b.middle), between(a.width, b.width), between(a.depth, b.depth)};
    };
    const Rect bounds{left - half, slices.front().y, right - left + 2 * half, slices.back().y - slices.front().y};
    form(bounds, stuff, carve, [&](Point at, Spot& spot) {
        // form goes row by row, so one blend serves a whole row. It starts as the first slice,
        // which fits that slice's own y.
        if (at.y != slice.y) choose(at.y);
        const float wide = 1 / (slice.width * slice.width);
        const float deep = 1 / (slice.depth * slice.depth);
        const float x = at.x - slice.middle;
        // Puts the line of sight at x into the turned ellipse, which gives a * z * z + 2 * b * z +
        // c = 0; the larger root is the side towards us. Unturned, with width 10, depth 6 and x =
        // 6, z is 6 * 0.8 = 4.8.
        const float a = sine * sine * wide + cosine * cosine * deep;
        const float b = x * sine * cosine * (wide - deep);
        const float c = x * x * (cosine * cosine * wide + sine * sine * deep) - 1;
        const float square = b * b - a * c;
        if (square <= 0) return kNowhere;
        const float z = (-b + std::sqrt(square)) / a;
        // Turned back into the body's own direction, so that patterns turn with it.
        spot.across = x * cosine + z * sine;
        spot.along = at.y;
        return near + z;
    });
}

// Beyond the edge the outermost cell is repeated, so neighbours may be asked for without a check.
// The grid must not be empty.
const Clay::Cell& Clay::at(int x, int y) const {
    return m_vCells[static_cast<size_t>(std::clamp(y, 0, m_iRows - 1)) * static_cast<size_t>(m_iColumns) +
                    static_cast<size_t>(std::clamp(x, 0, m_iColumns - 1))];
}

float Clay::shadeOf(int x, int y) const {
    const float near = at(x, y).near;
    // What lies between others is dark.
    float hollow = 0;
    const int far = std::max(1, static_cast<int>(1.7f * m_fScale));
    // Bounded per neighbour, so one deep drop can't outweigh the rest. A ridge sums up to less
    // than 0 and is made a little brighter.
    for (const auto& [dx, dy] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}})
        hollow += std::clamp(at(x + dx * far, y + dy * far).near - near, -0.6f, 3.0f);
    // On its way to the sun, light may be in something's way.
    constexpr int kSteps = 6;
    float dark = 0;
    for (int i = 1; i <= kSteps; ++i) {
        // Steps grow with the distance: 0.85, 2.4, 4.65 and so on to 15.6, close where small
        // things cast shadows and wide further off.
        const float way = (0.5f + 0.35f * static_cast<float>(i)) * static_cast<float>(i);
        const int column = std::clamp(x + static_cast<int>(kSun.x * way * m_fScale), 0, m_iColumns - 1);
        const int row = std::clamp(y + static_cast<int>(kSun.y * way * m_fScale), 0, m_iRows - 1);
        // The way to the sun climbs as it goes. At 4.65 it is 2.71 higher, so something 4.5 nearer
        // stands 1.79 above it and darkens fully; below 0.1 it does nothing.
        dark = std::max(dark, rise(0.1f, 1.6f, at(column, row).near - near - kSun.z * way));
    }
    return std::clamp(0.1f * hollow + 0.62f * dark, -0.08f, 0.8f);
}

/// The shade is found first where it isn't known yet.
uint32_t Clay::colorOf(int x, int y, float& shade) const {
    const Cell& cell = at(x, y);
    // Its edge is half as dense.
    if (cell.part == 0) {
        for (const auto& [dx, dy] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
            const Cell& other = at(x + dx, y + dy);
            if (other.part == 0) continue;
            const uint32_t dark = (Tone(m_vStuffs[other.stuff].ink->dark) * 0.3f).solid();
            return 0x80000000 | (dark & 0xffffff);
        }
        return 0;
    }
    const auto heightAt = [&](int dx, int dy) {
        const Cell& other = at(x + dx, y + dy);
        // Another part counts as level with this one, or the jump between them would bend the
        // normal at the seam.
        return other.part == cell.part ? other.near : cell.near;
    };
    // The differences span two cells, hence 2 / m_fScale. With 10 cells per unit, a fall of 0.1
    // per cell gives 0.2 against 0.2, a slope of 45 degrees.
    const Vector normal =
        Vector{heightAt(-1, 0) - heightAt(1, 0), heightAt(0, -1) - heightAt(0, 1), 2 / m_fScale}.unit();
    const Stuff& stuff = m_vStuffs[cell.stuff];
    using Paint = Tone (*)(const Ink&, const Vector&);
    // The kind is the index, so the order here must follow the values of the stuff's kinds, and a
    // new kind needs an entry.
    constexpr std::array<Paint, 3> kPaints{cloth, leather, metal};
    Tone tone = kPaints[static_cast<size_t>(stuff.kind)](*stuff.ink, normal);
    if (shade == kUnknown) shade = shadeOf(x, y);
    const Tone dark = Tone(stuff.ink->dark).towards({26, 14, 40}, 0.45f);
    // A shade below 0 brightens, by 8 in 100 at most.
    tone = shade > 0 ? tone.towards(dark, shade) : tone * (1 - shade);
    // A thin line of its own colour parts it from what lies before it, and from the rest of the picture.
    const int line = std::max(1, static_cast<int>(0.16f * m_fScale + 0.5f));
    for (const auto& [dx, dy] : {std::pair{line, 0}, {-line, 0}, {0, line}, {0, -line}}) {
        const Cell& other = at(x + dx, y + dy);
        // The line is drawn on the further part alone, so it isn't doubled, and heights within 0.2
        // blend without one.
        if (other.part != cell.part && (other.part == 0 || other.near > cell.near + 0.2f))
            return tone.towards(dark * 0.8f, 0.72f).solid();
    }
    return tone.solid();
}

void Clay::paint(Brush& brush) const {
    if (m_iColumns == 0) return;
    Grain picture{m_iColumns, m_iRows, std::vector<uint32_t>(m_vCells.size())};
    // Shade is soft: four places share it.
    std::vector<float> shades;
    for (int y = 0; y < m_iRows; ++y) {
        // One value for two columns, forgotten after two rows. The extra one is for an odd count:
        // 5 columns need places 0 to 2. The first filled cell of the four sets it for the rest.
        if (y % 2 == 0) shades.assign(static_cast<size_t>(m_iColumns / 2 + 1), kUnknown);
        const size_t row = static_cast<size_t>(y) * static_cast<size_t>(m_iColumns);
        for (int x = 0; x < m_iColumns; ++x)
            picture.pixels[row + static_cast<size_t>(x)] = colorOf(x, y, shades[static_cast<size_t>(x / 2)]);
    }
    // The picture has more cells than the brush has pixels until the scale is held at its largest;
    // printing it into the area it was formed for brings it to size.
    brush.box(m_oArea).print(picture, m_oArea);
}

}  // namespace figure
