/*
 * Paints the layers of a landscape dot by dot: clouds, mountains, soil, trees and water. Each
 * painter lays a grid of Dots over the part of its area in sight, leaves early if that is empty,
 * fills a Grain with colours already multiplied by their opacity, and prints it through the brush
 * in one piece. Textures come from one shared field, rough(), read at places measured in units and
 * not in dots, so that a spot keeps its look whichever part of the picture is painted. Seeds
 * either shift that reading or feed a Dice, whose draws must keep their order for a scene to stay
 * the same.
 */
#include "sandbox/painter/outdoors/Outdoors.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Hills.h"

namespace outdoors {

namespace {

/// Soft hills with smaller ones on them, from about -1 to 1. They go on in all directions, and repeat themselves
/// after 1.
class Rough {
public:
    // Adds four layers of hills, each with twice the count and half the share of the one before:
    // 0.62, 0.31, 0.155 and 0.0775. The heights lie row by row, so i % kSide is the column and i /
    // kSide the row.
    Rough() : m_vecHeights(static_cast<size_t>(kSide * kSide)) {
        float share = 0.62f;
        for (const int count : {5, 10, 20, 40}) {
            const Hills hills(count, count, count);
            for (int i = 0; i < kSide * kSide; ++i) {
                const Point at{static_cast<float>(i % kSide) / kSide, static_cast<float>(i / kSide) / kSide};
                m_vecHeights[static_cast<size_t>(i)] += share * hills.at(at.x, at.y);
            }
            share /= 2;
        }
    }
    // Only the part after the decimal point counts, so -0.25 reads like 0.75, which is column 192.
    // Four neighbouring heights are blended, first across and then down, so the surface has no
    // steps.
    float at(float x, float y) const {
        x = (x - std::floor(x)) * kSide;
        y = (y - std::floor(y)) * kSide;
        const int left = static_cast<int>(x);
        const int top = static_cast<int>(y);
        x -= static_cast<float>(left);
        y -= static_cast<float>(top);
        const auto height = [&](int column, int row) {
            // The mask brings column or row 256 back to 0, so the last one blends into the first.
            // It works only while kSide is a power of two.
            return m_vecHeights[static_cast<size_t>((row & (kSide - 1)) * kSide + (column & (kSide - 1)))];
        };
        const float upper = height(left, top) * (1 - x) + height(left + 1, top) * x;
        const float lower = height(left, top + 1) * (1 - x) + height(left + 1, top + 1) * x;
        return upper * (1 - y) + lower * y;
    }

private:
    static constexpr int kSide = 256;
    std::vector<float> m_vecHeights;
};

const Rough& rough() {
    // Built at the first call and kept from then on, since filling 65536 heights four times is far
    // too much work for a single reading.
    static const Rough rough;
    return rough;
}

uint32_t packed(uint32_t color, float opacity) {
    const auto part = [&](int shift) {
        return static_cast<uint32_t>(static_cast<float>(color >> shift & 0xff) * opacity) << shift;
    };
    return static_cast<uint32_t>(opacity * 255) << 24 | part(16) | part(8) | part(0);
}

/// The part of an area that is seen, in dots that lie where they do in any part of the picture.
struct Dots {
    /// So many of them make a unit.
    float fine;
    // Whole dots counted from the origin of the units, not from the area, so they may be negative.
    // This is what keeps dots in place when another part is in sight.
    int left;
    int top;
    int width;
    int height;

    // At least 0.2 dots make a unit, as at() and print() divide by this number. Soft things ask
    // for a share of 0.5, and so need about a quarter of the dots.
    Dots(const Brush& brush, const Rect& area, float share) : fine(std::max(brush.pixels() * share, 0.2f)) {
        const Rect seen = brush.sight().intersection(area);
        // Those at its edge are only looked at by their neighbours.
        left = static_cast<int>(std::floor(seen.x * fine)) - 2;
        // The margin is two dots or a little more on each side. With 2 dots a unit, a stretch from
        // 10 to 20 gives left 18 and width 40 + 3 - 18 = 25, which covers 9 to 21.5.
        top = static_cast<int>(std::floor(seen.y * fine)) - 2;
        const bool isSeen = seen.width > 0 && seen.height > 0;
        width = isSeen ? static_cast<int>(std::ceil(seen.right() * fine)) + 3 - left : 0;
        // Here y grows downwards, so top() is the edge with the largest y: the foot of an area as
        // one sees it.
        height = isSeen ? static_cast<int>(std::ceil(seen.top() * fine)) + 3 - top : 0;
    }
    bool isEmpty() const { return width <= 0 || height <= 0; }
    Point at(int column, int row) const {
        return {(static_cast<float>(left + column) + 0.5f) / fine, (static_cast<float>(top + row) + 0.5f) / fine};
    }
    Grain blank() const {
        return {width, height, std::vector<uint32_t>(static_cast<size_t>(width) * static_cast<size_t>(height))};
    }
    void print(Brush& brush, const Grain& picture) const {
        // Worked back from whole dots, margin included, so that each pixel lands where at() said
        // it was.
        const Rect area{static_cast<float>(left) / fine, static_cast<float>(top) / fine,
                        static_cast<float>(width) / fine, static_cast<float>(height) / fine};
        brush.box(area).print(picture, area);
    }
};

/// One heap of puffs, on whose upper sides smaller ones have grown.
class Cloud {
public:
    Cloud(Point foot, float size, Dice& dice) : m_oFoot(foot), m_fSize(size) {
        // Eight puffs stand along the foot, large in the middle and small at both ends, as the
        // sine is near 0 there. Each grows three smaller ones, and these three more: 1 + 3 + 9 =
        // 13 for each, 104 in all.
        constexpr int kAcross = 8;
        for (int i = 0; i < kAcross; ++i) {
            const float share = (static_cast<float>(i) + 0.5f) / kAcross;
            const float radius = size * (0.045f + 0.12f * std::sin(share * 3.1f)) * dice.between(0.7f, 1.25f);
            heap({foot + Point{(share - 0.5f) * size * 0.95f, -radius * dice.between(0.3f, 0.9f)}, radius}, 2, dice);
        }
    }
    Rect area() const {
        return {m_oFoot.x - 0.75f * m_fSize, m_oFoot.y - 0.55f * m_fSize, 1.5f * m_fSize, 0.65f * m_fSize};
    }
    /// How far it comes nearer there, as a share of its size; 0 outside.
    float heightAt(Point at) const {
        // No puff is quite round.
        const Point share = at * (0.8f / m_fSize);
        // Shifts the place itself by the field before the puffs are measured, which makes their
        // outlines uneven without any change to the puffs.
        at += Point{rough().at(share.x, share.y), rough().at(share.y + 0.4f, share.x)} * (0.035f * m_fSize);
        // They run into each other, without a crease between them.
        float sum = 0;
        // One puff alone gives the height of a ball, the root of r² - d². Where several overlap,
        // the cubes add up and the cube root takes them back: two equal ones come out higher by a
        // factor of about 1.12, and the joint stays soft. Places outside a puff must be left out,
        // since the cube of a negative number would dig a hole.
        for (const Puff& puff : m_vecPuffs) {
            const Point way = at - puff.middle;
            const float left = puff.radius * puff.radius - way.x * way.x - way.y * way.y;
            if (left > 0) sum += left * left * left;
        }
        return std::sqrt(std::cbrt(sum)) / m_fSize;
    }
    /// 0 at its foot, which dissolves, and 1 from so far above it on.
    float above(float y, float share) const {
        // With a size of 100, a foot at 200 and a share of 0.3, this is 0 at y 205 and 1 from y
        // 170 upwards.
        return smooth(m_oFoot.y + 0.05f * m_fSize, m_oFoot.y - share * m_fSize, y);
    }

private:
    struct Puff {
        Point middle;
        float radius;
    };

    void heap(const Puff& puff, int times, Dice& dice) {
        m_vecPuffs.push_back(puff);
        if (times == 0) return;
        for (int i = 0; i < 3; ++i) {
            // Between 3.3 and 6.1 the sine is negative, so new puffs sit on the upper side only.
            // The draws for turn and radius come in this order, and a change to it would reshape
            // clouds of the same seed.
            const float turn = dice.between(3.3f, 6.1f);
            const Point out = Point{std::cos(turn), std::sin(turn)} * (0.75f * puff.radius);
            heap({puff.middle + out, puff.radius * dice.between(0.42f, 0.66f)}, times - 1, dice);
        }
    }

    Point m_oFoot;
    float m_fSize;
    std::vector<Puff> m_vecPuffs;
};

// Takes all heights first, because the light at a dot depends on the slope between its neighbours.
// The second pass therefore leaves out the outermost ring, which lies in the margin of Dots.
void paintCloud(Brush& brush, const Cloud& cloud, const Air& air) {
    const Dots dots(brush, cloud.area(), 0.5f);
    if (dots.isEmpty()) return;
    std::vector<float> heights;
    heights.reserve(static_cast<size_t>(dots.width * dots.height));
    for (int row = 0; row < dots.height; ++row) {
        for (int column = 0; column < dots.width; ++column) heights.push_back(cloud.heightAt(dots.at(column, row)));
    }
    const uint32_t shade = mixed(mixed(air.horizon, air.top, 0.5f), 0x6a5c88, 0.18f);
    const uint32_t middle = mixed(mixed(air.horizon, air.light, 0.4f), 0xffffff, 0.1f);
    const uint32_t lit = mixed(air.light, 0xffffff, 0.7f);
    // Turns a height difference across two dots into a slope. The area's width / 1.5 is the
    // cloud's size: with size 100 and 2 dots a unit this is 100, so a difference of 0.01, one unit
    // up over one unit across, gives a slope of 1.
    const float steep = 0.5f * cloud.area().width / 1.5f * dots.fine;
    Grain picture = dots.blank();
    for (int row = 1; row < dots.height - 1; ++row) {
        for (int column = 1; column < dots.width - 1; ++column) {
            const auto index = static_cast<size_t>(row * dots.width + column);
            const float height = heights[index];
            if (height <= 0) continue;
            const Point at = dots.at(column, row);
            Point toSun = air.sun - at;
            // Within one unit of the sun the way is left shorter than 1, which avoids a division
            // by zero.
            toSun = toSun * (1 / std::max(std::hypot(toSun.x, toSun.y), 1.0f));
            const Point rise{
                heights[index + 1] - heights[index - 1],
                heights[index + static_cast<size_t>(dots.width)] - heights[index - static_cast<size_t>(dots.width)]};
            const Point out{-rise.x * steep, -rise.y * steep};
            const float length = std::sqrt(1 + out.x * out.x + out.y * out.y);
            // Whatever looks up or towards the sun is bright, its foot lies in the shade.
            const float facing = (0.5f * out.x * toSun.x + out.y * (0.4f * toSun.y - 0.6f) + 0.25f) / length;
            const float light = std::clamp(0.1f + 0.62f * facing + 0.5f * cloud.above(at.y, 0.3f), 0.0f, 1.0f);
            // Three colours on one scale: shade at 0, middle at 0.5, lit at 1. A light of 0.75 is
            // halfway between middle and lit.
            const uint32_t color = light < 0.5f ? mixed(shade, middle, 2 * light) : mixed(middle, lit, 2 * light - 1);
            picture.pixels[index] = packed(color, 0.94f * smooth(0, 0.055f, height) * cloud.above(at.y, 0.1f));
        }
    }
    dots.print(brush, picture);
    const Rect area = cloud.area();
    brush.stir(Stir::Kind::Drift, area, {area.x + area.width / 2, area.top()});
}

/// Lays a colour over a pixel.
void cover(uint32_t& pixel, uint32_t color, float opacity) {
    // Both colours already hold their opacity, so the lower one is only weakened by the rest and
    // added. The sum stops at 255, or it would carry into the next channel. White at 0.5 over
    // 0xff000000 gives 0xfe7f7f7f, as each part is rounded down.
    const float rest = 1 - opacity;
    const uint32_t over = packed(color, opacity);
    uint32_t sum = 0;
    for (const int shift : {0, 8, 16, 24}) {
        const float below = static_cast<float>(pixel >> shift & 0xff) * rest;
        sum |= std::min((over >> shift & 0xff) + static_cast<uint32_t>(below), 255U) << shift;
    }
    pixel = sum;
}

// Its methods take places in shares of its height: x from the middle of the trunk, up from the
// ground. The same formulas thus serve a tree of any size, and the seed only moves it to another
// spot of the field.
struct Tree {
    Point foot;
    float high;
    float seed;
    uint32_t light;
    uint32_t dark;
    bool isFir;

    // Reaches farther to the right than to the left, 0.7 against 0.5 heights, because the shadow
    // ends at 0.14 + 0.44 = 0.58.
    Rect area() const { return {foot.x - 0.5f * high, foot.y - 1.1f * high, 1.2f * high, 1.15f * high}; }
    /// How far in from its edge a place is, as a share of its height; below 0 outside.
    float depthAt(float x, float up) const {
        const float ragged = rough().at(1.7f * x + seed, 1.7f * up + 2 * seed);
        if (isFir) {
            // Its boughs hang in storeys.
            const float storey = up * 6 - std::floor(up * 6);
            // Within a storey the boughs narrow upwards, then spring out again at the next one:
            // just below up 0.5 half the width is about 0.11, at 0.5 it is about 0.18. The last
            // 0.01 keeps the tip from vanishing.
            const float half = 0.27f * (1 - up) * (1.25f - 0.5f * storey) + 0.01f;
            return up < 0.06f ? -1 : half - std::abs(x) + 0.03f * ragged;
        }
        const float across = x / 0.4f;
        const float along = (up - 0.6f) / 0.42f;
        // The crown is an ellipse round up 0.6 that spans 0.18 to 1.02 before the field makes its
        // edge ragged.
        return 0.4f * (1 - std::hypot(across, along)) + 0.16f * ragged;
    }
    /// From its shade to its light: the sun stands on the left.
    float lightAt(float x, float up) const {
        const float leaves = rough().at(4.3f * x + 3 * seed, 4.3f * up + seed);
        // On a fir the divisor shrinks with the cone, so light changes faster across the narrow
        // top: x is divided by 1 at up 0.15, and by 0.25 at up 0.9.
        const float round = isFir ? -1.7f * x / (1.15f - up) : -1.1f * x + 0.9f * (up - 0.6f);
        return std::clamp(0.42f + round + 0.6f * leaves, 0.0f, 1.0f);
    }
};

void paintTree(const Tree& tree, const Dots& dots, Grain& picture) {
    const Rect area = tree.area();
    // Turns a place into a column or row of the picture and keeps it inside. A tree wholly outside
    // gets the same start and end, so its loops do nothing and no pixel beyond the picture is
    // touched.
    const auto inPicture = [&](float at, int start, int end) {
        return std::clamp(static_cast<int>(at * dots.fine) - start, 0, end);
    };
    const int right = inPicture(area.right(), dots.left, dots.width);
    const int foot = inPicture(area.top(), dots.top, dots.height);
    const float sharp = tree.high * dots.fine;
    for (int row = inPicture(area.y, dots.top, dots.height); row < foot; ++row) {
        for (int column = inPicture(area.x, dots.left, dots.width); column < right; ++column) {
            const Point at = dots.at(column, row);
            const float x = (at.x - tree.foot.x) / tree.high;
            const float up = (tree.foot.y - at.y) / tree.high;
            uint32_t& pixel = picture.pixels[static_cast<size_t>(row * dots.width + column)];
            // Depth times sharp is the distance from the edge in dots, so the edge fades over a
            // single dot: right on it half is covered, half a dot further in everything.
            const float inside = std::clamp(tree.depthAt(x, up) * sharp + 0.5f, 0.0f, 1.0f);
            const float trunk = up < 0.3f && up > 0 ? std::clamp((0.03f - std::abs(x)) * sharp + 0.5f, 0.0f, 1.0f) : 0;
            // Its shadow falls away from the sun.
            const float shade = 1 - std::hypot((x - 0.14f) / 0.44f, up / 0.06f);
            // The order counts: the shadow lies on the ground, the trunk over it, and the crown
            // hides the upper end of the trunk.
            if (shade > 0) cover(pixel, tree.dark, 0.5f * std::min(2 * shade, 1.0f));
            if (trunk > 0) cover(pixel, mixed(tree.dark, 0x40281c, 0.5f), trunk);
            if (inside > 0) cover(pixel, mixed(tree.dark, tree.light, tree.lightAt(x, up)), inside);
        }
    }
}

/// From where on it is seen to where it ends behind others, mountains rise in so many steps.
constexpr int kSteps = 72;

/// How high it is at a place across, and from 0 at its foot to 1 far behind.
float riseAt(float x, float far, float seed) {
    // Peaks stand apart, and valleys wind between their spurs.
    const float bend = 0.07f * rough().at(0.4f * x + seed, 0.5f * far);
    // Where the field passes through 0 this reaches 1, which makes a sharp ridge along that line.
    // Beyond about 0.53 on either side it is negative and counts as valley. Spurs come about in
    // the same way, only closer together.
    const float peak = 1 - 1.9f * std::abs(rough().at(0.17f * x + bend + seed * 0.37f, 0.05f * far + seed * 0.61f));
    const float spur = 1 - 1.6f * std::abs(rough().at(0.42f * x + bend + seed * 0.23f, 0.3f * far + 0.7f));
    const float gully = rough().at(1.4f * x + 2 * bend, 0.8f * far);
    // May come out slightly above 1, for which range() leaves room above its area.
    const float height = std::max(peak, 0.0f) * (0.74f + 0.3f * spur) + 0.07f * gully;
    // Mountains gain height up to far 0.7, keep it to 0.8 and sink a little behind that.
    return std::max(height, 0.0f) * smooth(-0.05f, 0.7f, far) * smooth(1.3f, 0.8f, far);
}

/// Ledges and cracks run across a slope: below 0 in their shade.
float ledgeAt(Point at) {
    const float bend = rough().at(0.5f * at.x, 0.5f * at.y);
    // The field is read faster down than across, which stretches its hills into flat bands. The
    // bend keeps them from being straight.
    const float ledge = rough().at(0.8f * at.x + 0.2f * bend, 2.1f * at.y + 0.35f * bend);
    const float crack = rough().at(1.7f * at.x + 0.5f * bend, 3.9f * at.y - 0.6f * bend);
    return std::clamp(0.75f * ledge + 0.7f * crack, -0.6f, 0.4f);
}

bool isGreen(uint32_t color) {
    const auto part = [&](int shift) { return static_cast<int>(color >> shift & 0xff); };
    // Green must be no less than red and more than 12 above blue: 0x6a8a3c counts as grass, the
    // grey 0x808080 does not.
    return part(8) >= part(16) && part(8) > part(0) + 12;
}

/// Light and dark blades of grass that stand side by side, so long where somebody looks.
float bladesAt(Point at, float length) {
    // They grow in steps, or they would lean towards the sides.
    const float size = std::log2(length);
    // Blends two fixed sizes, each twice the other. A length of 6 has the logarithm 2.585, so step
    // 2 with unit 6 counts 0.415 and step 3 with unit 12 counts 0.585. At a whole step one size
    // has all the weight, so nothing jumps there. The length must be above 0.
    const float whole = std::floor(size);
    const auto sized = [&](float step) {
        const float unit = std::exp2(step) * 1.5f;
        return rough().at(at.x / unit + 0.37f * step, at.y / (3.5f * unit));
    };
    const float share = size - whole;
    return sized(whole) * (1 - share) + sized(whole + 1) * share;
}

}  // namespace

void veil(Brush& brush, const Rect& area, const Air& air, unsigned seed) {
    const Dots dots(brush, area, 0.5f);
    if (dots.isEmpty()) return;
    // The field repeats after 1, so whole seeds alone would all look the same. Seed 1 shifts by
    // 0.618, seed 2 by 1.236, which reads like 0.236.
    const auto shift = 0.618f * static_cast<float>(seed);
    const uint32_t shade = mixed(mixed(air.horizon, air.top, 0.45f), 0x6a5c88, 0.15f);
    const uint32_t lit = mixed(air.light, 0xffffff, 0.45f);
    Grain picture = dots.blank();
    for (int row = 0; row < dots.height; ++row) {
        const float high = (area.top() - dots.at(0, row).y) / area.height;
        if (high <= 0 || high >= 1) continue;
        // The farther they lie, the narrower they look.
        const float far = 1 / (0.14f + high);
        // At the horizon far is about 7.1, at the top of the area 0.88, so the same width in the
        // picture spans some eight times as much of the field down there.
        const float v = far * 0.3f + shift;
        const float open = smooth(1, 0.8f, high) * smooth(0, 0.12f, high);
        for (int column = 0; column < dots.width; ++column) {
            const Point at = dots.at(column, row);
            const float u = (at.x - air.sun.x) / area.height * far * 0.13f + shift;
            const float heap = rough().at(u, v) + 0.4f * rough().at(3 * u, 3 * v);
            const float cover = smooth(0.02f, 0.62f, heap) * open;
            if (cover <= 0) continue;
            // Its side towards the sun is thin, and shines.
            const float way = 0.03f * std::clamp(4 * (air.sun.x - at.x) / area.height, -1.0f, 1.0f);
            // Looks at a second place a little higher and nearer to the sun. If the cloud is
            // thinner there than here, this side faces the sun and gets light.
            const float behind = rough().at(u + way, v - 0.05f) + 0.4f * rough().at(3 * (u + way), 3 * (v - 0.05f));
            const float light = std::clamp(0.5f + 1.3f * (heap - behind), 0.0f, 1.0f);
            picture.pixels[static_cast<size_t>(row * dots.width + column)] =
                packed(mixed(shade, lit, light), 0.85f * cover);
        }
    }
    dots.print(brush, picture);
}

void cloud(Brush& brush, Point foot, float size, const Air& air, unsigned seed) {
    Dice dice(seed);
    paintCloud(brush, Cloud(foot, size, dice), air);
}

void clouds(Brush& brush, const Rect& area, const Air& air, unsigned seed, float size) {
    Dice dice(seed);
    // Those farther away lie lower, and are smaller.
    for (const float low : {0.85f, 0.5f, 0.2f}) {
        // The farthest row comes first, so nearer clouds cover it. The rows have about 0.51, 0.78
        // and 1 times the size, which must be above 0, or x would never move on.
        const float each = size * (1.15f - 0.75f * low);
        for (float x = area.x + dice.between(0, each); x < area.right(); x += each * dice.between(1.2f, 2.3f)) {
            const Point foot{x, area.y + area.height * (low + dice.between(-0.12f, 0.12f))};
            // Built even when it is out of sight, because its draws decide how the next clouds
            // look.
            const Cloud cloud(foot, each * dice.between(0.7f, 1.1f), dice);
            paintCloud(brush, cloud, air);
        }
    }
}

void range(Brush& brush, const Rect& area, const Range& range) {
    const Dots dots(brush, {area.x, area.y - 0.2f * area.height, area.width, 1.25f * area.height}, 1);
    if (dots.isEmpty()) return;
    const auto seed = 0.618f * static_cast<float>(range.seed);
    const uint32_t shade = mixed(mixed(range.dark, range.light, 0.25f), 0x1c1a48, 0.42f);
    const uint32_t lit = mixed(range.light, 0xfff0d0, 0.4f);
    Grain picture = dots.blank();
    constexpr auto kRows = static_cast<size_t>(kSteps);
    std::vector<float> last(kRows);
    std::vector<float> heights(kRows);
    // Fills one column of heights, from the nearest step to the farthest. Everything is measured
    // in heights of the area, so a larger area shows the same mountains larger.
    const auto measure = [&](int column, std::vector<float>& into) {
        const float x = dots.at(column, 0).x;
        const float reach = range.reachAt ? range.reachAt(x) : 1;
        for (int step = 0; step < kSteps; ++step)
            into[static_cast<size_t>(step)] =
                reach * riseAt((x - area.x) / area.height, static_cast<float>(step) / kSteps, seed);
    };
    // A slope is broader than a thread of the picture.
    const float follow = std::min(1 / (0.016f * area.height * dots.fine), 1.0f);
    // The average needs a run-up before the first seen column. With follow 0.3125 that is 9
    // columns, whose 8 moves leave about 5% of the starting value, so the light hardly depends on
    // where the seen part begins.
    const int before = static_cast<int>(3 / follow);
    measure(-before, last);
    for (int column = 1 - before; column < dots.width; ++column) {
        measure(column, heights);
        // Each last height trails its slope as a running average. It moves only after a column is
        // painted, since the light there compares the new height with those to its left.
        const auto move = [&](size_t i) { last[i] += (heights[i] - last[i]) * follow; };
        if (column < 0) {
            for (size_t i = 0; i < kRows; ++i) move(i);
            continue;
        }
        // Whatever lies nearer hides what is behind it.
        auto seen = static_cast<float>(dots.height);
        uint32_t behind = range.dark;
        // Goes from near to far, and seen is the upper edge of what is painted so far, in dots.
        // Only what rises above it shows, and at 0 the column is full.
        for (int step = 0; step < kSteps && seen > 0; ++step) {
            const auto index = static_cast<size_t>(step);
            const float far = static_cast<float>(step) / kSteps;
            const float height = heights[index];
            // Even flat land climbs by 0.14 of the area towards the back. At far 0.5 and height
            // 0.6 in an area of 200, this is 200 * (0.07 + 0.516) = 117.2 above the foot.
            const float y = area.top() - area.height * (0.14f * far + 0.86f * height);
            const float top = std::max(y * dots.fine - static_cast<float>(dots.top), 0.0f);
            // The sun stands on the left, above whoever looks.
            const float across = (height - last[index]) * follow * area.height * dots.fine;
            const float along = step > 0 ? (height - heights[index - 1]) * kSteps * 0.1f : 0;
            const float light = std::clamp(0.45f + 0.42f * across - 0.12f * along + 0.12f * height, 0.0f, 1.0f);
            const uint32_t rock = mixed(range.dark, range.light, std::min(0.3f + 0.8f * height, 1.0f));
            uint32_t color = light < 0.5f ? mixed(shade, rock, 2 * light) : mixed(rock, lit, 2 * light - 1);
            // Their feet stand in the haze.
            color = mixed(color, range.dark, 0.8f * smooth(0.3f, 0, height + 0.1f * far));
            const auto first = static_cast<int>(top);
            const int end = top < seen ? static_cast<int>(std::ceil(seen)) : first;
            for (int row = first; row < end; ++row) {
                const auto from = static_cast<float>(row);
                // The share of this row that the slope fills. From top 10.3 to seen 12.6, rows 10,
                // 11 and 12 get 0.7, 1 and 0.6. The next slope fills what is left of row 10, so
                // shares in a row never exceed 1 and can simply be added up.
                const float cover = std::min(seen, from + 1) - std::max(top, from);
                // One slope runs into the next.
                const float share = std::max(from - top, 0.0f) / (seen - top);
                const float ledge = ledgeAt(dots.at(column, row) * (1 / area.height)) * smooth(0.05f, 0.3f, height);
                const uint32_t slope = mixed(color, behind, share);
                picture.pixels[static_cast<size_t>(row * dots.width + column)] +=
                    packed(ledge < 0 ? mixed(slope, shade, -ledge) : mixed(slope, lit, ledge), cover);
            }
            seen = std::min(seen, top);
            behind = color;
        }
        for (size_t i = 0; i < kRows; ++i) move(i);
    }
    dots.print(brush, picture);
    // Few of their tops are higher.
    brush.rest({area.x, area.y + 0.35f * area.height, area.width, 0.65f * area.height});
}

void soil(Brush& brush, const Rect& area, const Soil& soil) {
    const Dots dots(brush, area, 1);
    if (dots.isEmpty()) return;
    constexpr float kFeet = 1.07f;
    const uint32_t lit = mixed(soil.far, 0xfff2c0, 0.5f);
    const uint32_t shade = mixed(soil.near, 0x101830, 0.45f);
    const bool isGrass = isGreen(soil.near);
    Grain picture = dots.blank();
    for (int column = 0; column < dots.width; ++column) {
        const float x = dots.at(column, 0).x;
        const float crest = soil.crestAt(x);
        for (int row = 0; row < dots.height; ++row) {
            const float below = dots.at(0, row).y - crest;
            const float cover = std::clamp(below * dots.fine + 0.5f, 0.0f, 1.0f);
            if (cover <= 0) continue;
            const float way = std::max(below / soil.depth, 0.0f);
            const float near = std::min(way, 1.0f);
            // The 0.07 keeps the division finite at the crest, where shrink is about 14; at full
            // depth it is 0.93. This is what lets tufts grow towards the foot.
            const float down = 0.07f + way;
            // Seen at a low angle, all is flat far away.
            const float shrink = 1 / down;
            // Past kFeet, where way is 1, v goes on as a logarithm. It meets 0.55 / down there in
            // both value and slope, so no seam runs across the ground.
            const float u = (x - soil.middle) / soil.depth * shrink * 0.24f;
            // Before our feet we look straight down.
            const float v = down < kFeet ? 0.55f / down : 0.55f / kFeet * (1 - std::log(down / kFeet));
            const float patch = rough().at(u * 0.35f, v * 0.35f);
            const float tuft = rough().at(u * 2.1f + 0.3f, v * 2.1f);
            const float grit = rough().at(u * 26, v * 9);
            const float detail = smooth(0, 0.3f, near);
            // Blades lengthen with nearness: for a depth of 100 from about 0.3 units at the crest
            // to 4.8 at full depth, and no further.
            const float grown = isGrass ? bladesAt({x, below}, 0.045f * soil.depth * std::min(down, kFeet))
                                        : 0.6f * rough().at(u * 9 + 0.1f, v * 3.4f);
            const float light = 0.5f + 0.42f * patch + (0.1f + 0.2f * detail) * tuft + 0.5f * detail * grown +
                                (isGrass ? 0.2f : 0.45f) * smooth(0.15f, 0.7f, near) * grit;
            const uint32_t ground = mixed(soil.far, soil.near, near);
            uint32_t color = light < 0.5f ? mixed(ground, shade, std::min(0.9f * (0.5f - light), 0.6f))
                                          : mixed(ground, lit, std::min(0.75f * (light - 0.5f), 0.5f));
            // Its crest catches the sun.
            color = mixed(color, lit, 0.5f * smooth(0.06f, 0, near));
            picture.pixels[static_cast<size_t>(row * dots.width + column)] = packed(color, cover);
        }
    }
    dots.print(brush, picture);
    const float crest = soil.crestAt(area.x + area.width / 2);
    brush.rest({area.x, crest, area.width, area.top() - crest});
}

void wood(Brush& brush, const Rect& area, const Wood& wood) {
    // The crowns at its ends are whole.
    const Dots dots(brush,
                    {area.x - 0.6f * wood.high, area.y - 1.1f * wood.high, area.width + 1.2f * wood.high,
                     area.height + 1.2f * wood.high},
                    1);
    if (dots.isEmpty()) return;
    Dice dice(wood.seed);
    Grain picture = dots.blank();
    for (int i = 0; i < wood.count; ++i) {
        // Each tree gets its own slice of the depth: of ten, the third stands between 0.2 and 0.3.
        // So they are painted from back to front without sorting.
        const float near = (static_cast<float>(i) + dice.share()) / static_cast<float>(wood.count);
        const float high = wood.high * (0.55f + 0.3f * near) * dice.between(0.8f, 1.25f);
        const float pale = 0.55f * (1 - near);
        // The members are set in this order, so the draw for the place comes before the one for
        // the seed. Trees out of sight draw too, which keeps the others where they are.
        paintTree({.foot = {area.x + area.width * dice.share(), area.y + area.height * near},
                   .high = high,
                   .seed = dice.share(),
                   .light = mixed(wood.light, wood.haze, pale),
                   .dark = mixed(wood.dark, wood.haze, pale),
                   .isFir = wood.areFirs},
                  dots, picture);
    }
    dots.print(brush, picture);
}

void water(Brush& brush, const Rect& area, const Air& air, uint32_t deep) {
    const Dots dots(brush, area, 1);
    if (dots.isEmpty()) return;
    const uint32_t shine = mixed(air.light, 0xffffff, 0.5f);
    Grain picture = dots.blank();
    for (int row = 0; row < dots.height; ++row) {
        // Rows in the margin count as the edge of the area, so the root below gets no negative
        // number.
        const float near = std::clamp((dots.at(0, row).y - area.y) / area.height, 0.0f, 1.0f);
        const float shrink = 1 / (0.06f + near);
        const uint32_t calm = mixed(mixed(air.horizon, air.top, 0.5f * near), deep, 0.15f + 0.7f * std::sqrt(near));
        for (int column = 0; column < dots.width; ++column) {
            const float x = (dots.at(column, row).x - air.sun.x) / area.height;
            const float u = 0.22f * x * shrink;
            const float wave = rough().at(u, 1.1f * shrink) + 0.6f * rough().at(3.1f * u, 3.7f * shrink);
            // A path of light under the sun, which widens from 0.2 to 0.7 heights of the area on
            // either side as it comes nearer. Only the crests of waves shine in it.
            const float glitter = smooth(0.25f, 0.6f, wave) * smooth(0.2f + 0.5f * near, 0, std::abs(x));
            const uint32_t color = wave > 0 ? mixed(calm, air.horizon, 0.5f * std::min(wave, 1.0f))
                                            : mixed(calm, deep, std::min(-wave, 0.7f));
            picture.pixels[static_cast<size_t>(row * dots.width + column)] =
                packed(mixed(color, shine, 0.8f * glitter), 1);
        }
    }
    dots.print(brush, picture);
    brush.stir(Stir::Kind::Water, area, {area.x + area.width / 2, area.y});
}

}  // namespace outdoors
