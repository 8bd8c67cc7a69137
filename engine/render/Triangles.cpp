/*
 * Measures lists of textured triangles and cuts them into new lists, leaving what came in
 * unchanged. Box::of recognises two successive triangles that make up an upright rectangle;
 * forEachShape hands such pairs on as a Box and the other triangles singly. cutToOutline replaces
 * each Box by what the outline shows of it, while cutForSoftware sends boxes and triangles through
 * a Cutter. findCovered and countOpaque look for opaque colours over a given part of the texture,
 * and the remaining functions tell place and scale. Pixels count downwards, so the bottom has the
 * larger y.
 */
#include "engine/render/Triangles.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <optional>

#include "engine/render/Outline.h"

namespace {

// In pixels: the longest side of a triangle that a Cutter keeps whole, and the widest step at
// which it cuts a rectangle.
constexpr float kLongest = 256;

/// The least and the largest.
std::pair<float, float> findEnds(float a, float b, float c) {
    return {std::min(a, std::min(b, c)), std::max(a, std::max(b, c))};
}

/// A side of an upright rectangle, and what it shows of the picture.
struct Side {
    // The ends run from low to high, as pixels in a Box and as shares in addSlanted. In a mirrored
    // picture texelFrom is the larger texel.
    float from;
    float to;
    float texelFrom;
    float texelTo;

    /// Cuts at whole texels, lest the picture trembles as it moves. It ends at whole pixels: the software renderer
    /// would leave off what reaches into one, and a gap beside the next picture.
    Side within(float low, float high, float texture) const {
        constexpr float kBeyond = 2;
        // Above 0, since Box::of accepts no rectangle without width or height.
        const float length = to - from;
        const float steps = std::max(std::abs(texelTo - texelFrom) * texture, length / kLongest);
        // Goes outwards to the next step, with two pixels to spare. A side from 0 to 1000 that
        // shows 100 texels has 100 steps; for a sight from 300 to 500, 29.8 becomes 29 and 50.2
        // becomes 51, so pixels 290 to 510 remain with texels 0.29 to 0.51.
        const float start = std::max(0.0f, std::floor((low - kBeyond - from) / length * steps) / steps);
        const float end = std::min(1.0f, std::ceil((high + kBeyond - from) / length * steps) / steps);
        const auto pixel = [this](float share) { return std::floor(std::lerp(from, to, share) + 0.5f); };
        return {pixel(start), pixel(end), std::lerp(texelFrom, texelTo, start), std::lerp(texelFrom, texelTo, end)};
    }
    /// How far along it a texel of the picture is shown.
    float shareOf(float texel) const { return (texel - texelFrom) / (texelTo - texelFrom); }
    /// The part of it that shows the picture between two texels, the lower one first.
    Side showing(float low, float high) const {
        // Keeps the result's pixels rising in a mirrored picture. If pixels 0 to 100 show texels 1
        // to 0, the part from 0.25 to 0.5 is swapped and becomes pixels 50 to 75 with texels 0.5
        // to 0.25.
        if (texelFrom > texelTo) std::swap(low, high);
        const auto pixel = [this](float texel) {
            // Its ends stay exactly where they are.
            constexpr float kNearly = 1e-5f;
            const float share = shareOf(texel);
            return share < kNearly ? from : share > 1 - kNearly ? to : std::lerp(from, to, share);
        };
        return {pixel(low), pixel(high), low, high};
    }
};

struct Box {
    Side x;
    Side y;
    ColorAlpha color;

    // The corners go around from the upper left one, as closeRectangle needs them.
    void addTo(Triangles& triangles) const {
        triangles.corners.push_back({{x.from, y.from}, color, {x.texelFrom, y.texelFrom}});
        triangles.corners.push_back({{x.to, y.from}, color, {x.texelTo, y.texelFrom}});
        triangles.corners.push_back({{x.to, y.to}, color, {x.texelTo, y.texelTo}});
        triangles.corners.push_back({{x.from, y.to}, color, {x.texelFrom, y.texelTo}});
        triangles.closeRectangle();
    }
    /// What its picture shows there, in rectangles above one another.
    void addSeen(const Outline& outline, Size texture, Triangles& triangles) const {
        // In pixels of the frame: another rectangle takes as long.
        constexpr float kWorth = 600;
        const float area = (x.to - x.from) * (y.to - y.from);
        // Too small to be worth two rectangles, it stays whole. So does one whose picture has no
        // width or height, for which shareOf would divide by 0.
        if (area < 2 * kWorth || x.texelFrom == x.texelTo || y.texelFrom == y.texelTo) return addTo(triangles);
        const auto [left, right] = std::minmax({x.texelFrom * texture.width, x.texelTo * texture.width});
        const auto [top, bottom] = std::minmax({y.texelFrom * texture.height, y.texelTo * texture.height});
        const Rect part{left, top, right - left, bottom - top};
        // The worth is turned from pixels of the frame into pixels of the texture: if 100 by 100
        // pixels show 50 by 50 texels, 600 becomes 600 * 2500 / 10000 = 150.
        for (const Rect& seen : outline.findSeen(part, kWorth * part.width * part.height / area)) {
            const Box piece{x.showing(seen.x / texture.width, seen.right() / texture.width),
                            y.showing(seen.y / texture.height, seen.top() / texture.height), color};
            piece.addTo(triangles);
        }
    }

    /// The rectangle of one colour that two triangles are, if neither it nor its picture is turned.
    static std::optional<Box> of(const Triangle& one, const Triangle& other) {
        const auto [left, right] = findEnds(one.a.pixel.x, one.b.pixel.x, one.c.pixel.x);
        const auto [top, bottom] = findEnds(one.a.pixel.y, one.b.pixel.y, one.c.pixel.y);
        // The first index is 1 for the lower corners, the second is 1 for those on the right.
        const Corner* found[2][2] = {};
        for (const Corner* corner : {&one.a, &one.b, &one.c, &other.a, &other.b, &other.c}) {
            const bool isRight = corner->pixel.x == right;
            const bool isLow = corner->pixel.y == bottom;
            // Compared exactly: a corner that is off by a fraction makes this no rectangle, and
            // the triangles are then treated singly.
            if ((!isRight && corner->pixel.x != left) || (!isLow && corner->pixel.y != top)) return {};
            if (corner->color != one.a.color) return {};
            found[isLow][isRight] = corner;
        }
        const auto& [upper, lower] = found;
        // A place stays empty if both triangles share the same three corners, or if the first is
        // flat: with left equal to right, each corner counts as right.
        if (!upper[0] || !upper[1] || !lower[0] || !lower[1]) return {};
        // Each edge must show a single column or row of the texture, which rules out turned and
        // sheared pictures but lets mirrored ones through.
        if (upper[0]->texel.x != lower[0]->texel.x || upper[1]->texel.x != lower[1]->texel.x) return {};
        if (upper[0]->texel.y != upper[1]->texel.y || lower[0]->texel.y != lower[1]->texel.y) return {};
        return Box{{left, right, upper[0]->texel.x, upper[1]->texel.x},
                   {top, bottom, upper[0]->texel.y, lower[0]->texel.y},
                   one.a.color};
    }
};

// Adds three corners of its own for each triangle, sharing none. They must not lie in the list
// that grows here, since growing can move its corners and leave the references dangling.
void addTriangle(const Corner& a, const Corner& b, const Corner& c, Triangles& triangles) {
    for (const Corner* corner : {&a, &b, &c}) {
        triangles.indices.push_back(static_cast<int>(triangles.corners.size()));
        triangles.corners.push_back(*corner);
    }
}

/// Goes through upright rectangles and the triangles between them.
template <class OnBox, class OnTriangle>
void forEachShape(std::span<const Corner> corners, std::span<const int> indices, const OnBox& onBox,
                  const OnTriangle& onTriangle) {
    const auto corner = [&](size_t index) -> const Corner& { return corners[static_cast<size_t>(indices[index])]; };
    // Keeps the order of drawing. Of nine indices, the first six are tried as a pair; if they are
    // none, the first three go out singly and the last six are tried next. The number of indices
    // must be a multiple of three.
    for (size_t i = 0; i < indices.size(); i += 3) {
        const bool isPair = i + 6 <= indices.size();
        const std::optional<Box> box =
            isPair ? Box::of({corner(i), corner(i + 1), corner(i + 2)}, {corner(i + 3), corner(i + 4), corner(i + 5)})
                   : std::nullopt;
        if (box) {
            onBox(*box);
            // Skips the second triangle of the pair; the loop itself skips the first.
            i += 3;
        } else {
            onTriangle(corner(i), corner(i + 1), corner(i + 2));
        }
    }
}

/// The whole pixels of a side that show only what lies between two texels; the first isn't less than the second when
/// there are none.
std::pair<float, float> pixelsWithin(const Side& side, float low, float high) {
    if (side.texelFrom == side.texelTo) return {0, 0};
    // A mirrored side gives the shares in reverse, so they are sorted. Rounding then goes inwards:
    // on a side from 0 to 100 that shows 0 to 1, texels 0.255 to 0.75 give pixels 26 to 75.
    const auto [start, end] = std::minmax({side.shareOf(low), side.shareOf(high)});
    const auto pixelAt = [&side](float share) { return std::lerp(side.from, side.to, std::clamp(share, 0.0f, 1.0f)); };
    return {std::ceil(pixelAt(start)), std::floor(pixelAt(end))};
}

/// The part of a vertical line that lies within a shape without dents.
std::pair<float, float> cross(const std::array<Point, 4>& shape, float x) {
    // Starts out reversed, so that a line which misses the shape yields a first value above the
    // second.
    std::pair<float, float> part{std::numeric_limits<float>::max(), std::numeric_limits<float>::lowest()};
    for (size_t i = 0; i < shape.size(); ++i) {
        const auto [from, to] = std::minmax(shape[i], shape[(i + 1) % shape.size()],
                                            [](const Point& one, const Point& other) { return one.x < other.x; });
        // Upright edges are left out, as they would divide by 0; the edges next to them end at the
        // same points.
        if (from.x >= to.x || x < from.x || x > to.x) continue;
        const float y = std::lerp(from.y, to.y, (x - from.x) / (to.x - from.x));
        part = {std::min(part.first, y), std::max(part.second, y)};
    }
    return part;
}

/// What a slanted picture covers, in upright parts beside one another. Its texels are told as for findCovered.
void addSlanted(const Triangle& first, const Corner& last, const Rect& texels, std::vector<Rect>& found) {
    constexpr float kColumn = 256;
    // The corners go around as closeRectangle orders them, so that the last one lies beside the
    // start.
    const auto& [start, right, far] = first;
    const bool isTurned = start.texel.y != right.texel.y || start.texel.x != last.texel.x;
    if (isTurned || right.color != start.color || far.color != start.color || last.color != start.color) return;
    const Side x{0, 1, start.texel.x, right.texel.x};
    const Side y{0, 1, start.texel.y, last.texel.y};
    if (x.texelFrom == x.texelTo || y.texelFrom == y.texelTo) return;
    // Finds the pixel of a texel by going along the two edges that leave the start. Clamping keeps
    // it within the picture when the texels reach beyond what is shown.
    const auto at = [&](float u, float v) {
        return start.pixel + (right.pixel - start.pixel) * std::clamp(x.shareOf(u), 0.0f, 1.0f) +
               (last.pixel - start.pixel) * std::clamp(y.shareOf(v), 0.0f, 1.0f);
    };
    const std::array shape{at(texels.x, texels.y), at(texels.right(), texels.y), at(texels.right(), texels.top()),
                           at(texels.x, texels.top())};
    const auto [left, end] = std::minmax({shape[0].x, shape[1].x, shape[2].x, shape[3].x});
    // Columns begin at multiples of 256 and must fit entirely: a shape from 100 to 900 gets those
    // at 256 and 512, and one narrower than a column gets none.
    for (float column = std::ceil(left / kColumn) * kColumn; column + kColumn <= end; column += kColumn) {
        const auto [low, high] = cross(shape, column);
        const auto [nextLow, nextHigh] = cross(shape, column + kColumn);
        // Its edges are soft.
        const float top = std::ceil(std::max(low, nextLow)) + 1;
        // As the shape has no dents, what lies inside it at both sides of the column does so in
        // between. Lower ends of 300.2 and 330 give 300 - 1 = 299.
        const float bottom = std::floor(std::min(high, nextHigh)) - 1;
        if (top < bottom) found.push_back({column, top, kColumn, bottom - top});
    }
}

// Gives the same corner whichever end comes first, which neighbours that share a side rely on.
// Colours are rounded down.
Corner middleOf(const Corner& a, const Corner& b) {
    const auto mean = [](int one, int other) { return static_cast<uint8_t>((one + other) / 2); };
    return {(a.pixel + b.pixel) / 2,
            {mean(a.color.red, b.color.red), mean(a.color.green, b.color.green), mean(a.color.blue, b.color.blue),
             mean(a.color.alpha, b.color.alpha)},
            (a.texel + b.texel) / 2};
}

// Gathers what is in sight of the shapes it is given, in small pieces. Boxes are trimmed in one
// step, triangles are halved again and again.
class Cutter {
public:
    Cutter(const Rect& sight, Size texture) : m_oSight(sight), m_oTexture(texture) {}

    void add(const Box& box) {
        // Must come before the cut: for a box out of sight, within() could return a start beyond
        // its end.
        if (!isInSight(box.x.from, box.x.to, box.y.from, box.y.to)) return;
        const Side x = box.x.within(m_oSight.x, m_oSight.right(), m_oTexture.width);
        const Side y = box.y.within(m_oSight.y, m_oSight.top(), m_oTexture.height);
        Box{x, y, box.color}.addTo(m_oResult);
    }

    /// Halves the longest side until all are short. Neighbours are cut at the same places, so that no gap opens.
    void add(const Corner& a, const Corner& b, const Corner& c) {
        const auto [left, right] = findEnds(a.pixel.x, b.pixel.x, c.pixel.x);
        const auto [top, bottom] = findEnds(a.pixel.y, b.pixel.y, c.pixel.y);
        if (!isInSight(left, right, top, bottom)) return;
        const float length = (b.pixel - a.pixel).length();
        // Turns the corners around until the longest side is first, which keeps their direction.
        // Sides of equal length don't turn, or this would go on for ever.
        if (length < std::max((c.pixel - b.pixel).length(), (a.pixel - c.pixel).length())) return add(b, c, a);
        // Sides of 300, 500 and 400 are turned to 500, which is cut into two of 250. Both halves
        // come back through add, so those out of sight are dropped and sides still too long are
        // cut.
        if (length > kLongest) {
            const Corner middle = middleOf(a, b);
            add(a, middle, c);
            return add(middle, b, c);
        }
        addTriangle(a, b, c, m_oResult);
    }

    Triangles& getResult() { return m_oResult; }

private:
    bool isInSight(float left, float right, float top, float bottom) const {
        // What is larger still could be halved for ever.
        constexpr float kMost = 1e7;
        return left < m_oSight.right() && right > m_oSight.x && top < m_oSight.top() && bottom > m_oSight.y &&
               right - left < kMost && bottom - top < kMost;
    }

    const Rect m_oSight;
    // In pixels, to turn shares of the texture into texels.
    const Size m_oTexture;
    Triangles m_oResult;
};

}  // namespace

// Corners from 10.2 to 20.5 give 9 to 22, a width of 13.
Rect getArea(const Triangle& triangle) {
    const auto& [a, b, c] = triangle;
    const auto [left, right] = findEnds(a.pixel.x, b.pixel.x, c.pixel.x);
    const auto [top, bottom] = findEnds(a.pixel.y, b.pixel.y, c.pixel.y);
    // Smooth edges reach a little further.
    const Point low{std::floor(left) - 1, std::floor(top) - 1};
    return {low.x, low.y, std::ceil(right) + 1 - low.x, std::ceil(bottom) + 1 - low.y};
}

std::vector<int> findInSight(const Triangles& triangles, const Rect& sight) {
    std::vector<int> found;
    for (size_t i = 0; i < triangles.count(); ++i) {
        const Rect seen = getArea(triangles[i]).intersection(sight);
        if (seen.width <= 0 || seen.height <= 0) continue;
        // These still count the corners of the list that was passed in, so they are only of use
        // together with it.
        for (size_t index = i * 3; index < i * 3 + 3; ++index) found.push_back(triangles.indices[index]);
    }
    return found;
}

std::vector<Rect> findCovered(const Triangles& triangles, const Rect& texels) {
    std::vector<Rect> found;
    for (size_t i = 0; i + 1 < triangles.count(); ++i) {
        const Triangle first = triangles[i];
        // One corner is enough to ask, since both Box::of and addSlanted insist on a single
        // colour.
        if (first.a.color.alpha != 255) continue;
        const Triangle second = triangles[i + 1];
        const auto box = Box::of(first, second);
        if (!box) {
            // The order in which closeRectangle lists a rectangle: 0, 1, 2 and 2, 3, 0. Other
            // slanted pairs are passed over.
            if (first.a == second.c && first.c == second.a) addSlanted(first, second.b, texels, found);
            continue;
        }
        const auto [left, right] = pixelsWithin(box->x, texels.x, texels.right());
        const auto [top, bottom] = pixelsWithin(box->y, texels.y, texels.top());
        if (left < right && top < bottom) found.push_back({left, top, right - left, bottom - top});
        // Both triangles are used up. Without a rectangle, the second one is tried as the first of
        // the next pair.
        ++i;
    }
    return found;
}

size_t countOpaque(std::span<const Corner> corners, std::span<const int> indices, const Rect& texels) {
    if (texels.width <= 0) return 0;
    // Looks at corners only: if all three lie in the part, so does everything between them. It
    // stops at the first that fails, even if opaque triangles follow.
    const auto other = std::ranges::find_if_not(indices, [&](int index) {
        const Corner& corner = corners[static_cast<size_t>(index)];
        return corner.color.alpha == 255 && texels.contains(corner.texel);
    });
    // Drops a triangle begun but not passed: if the index at 7 fails, 7 / 3 * 3 leaves 6.
    return static_cast<size_t>(other - indices.begin()) / 3 * 3;
}

float getTexelSize(const Triangles& triangles, Size texture) {
    // One row or column that is drawn out has no more to show, and a line from corner to corner of it is drawn out,
    // too.
    constexpr float kFewest = 1.5f;
    constexpr float kParallel = 0.01f;
    float largest = 0;
    for (size_t i = 0; i < triangles.indices.size(); ++i) {
        // The third corner leads back to the first of its triangle: after 5 comes 3.
        const size_t next = i % 3 == 2 ? i - 2 : i + 1;
        const Corner& from = triangles.corners[static_cast<size_t>(triangles.indices[i])];
        const Corner& to = triangles.corners[static_cast<size_t>(triangles.indices[next])];
        const Point way = to.texel - from.texel;
        const auto [least, most] = std::minmax({std::abs(way.x * texture.width), std::abs(way.y * texture.height)});
        const bool isAcrossRow = least > kParallel && least < kFewest;
        // One texel by 100, drawn 500 by 100 pixels, gives 1 from its long sides. The short ones
        // are left out, and so is the diagonal, which would give about 5.1. Where no side counts,
        // the result stays 0.
        if (most >= kFewest && !isAcrossRow)
            largest = std::max(largest, (to.pixel - from.pixel).length() / std::hypot(least, most));
    }
    return largest;
}

// The root of all pixels over all texels, so large triangles weigh more. If 200 by 100 pixels show
// 50 by 25 texels, that is the root of 16, which is 4. areaOf gives twice the area, which cancels
// out.
float getUsualTexelSize(const Triangles& triangles, Size texture) {
    const auto areaOf = [](Point from, Point one, Point other) {
        const Point first = one - from;
        const Point second = other - from;
        return std::abs(first.x * second.y - first.y * second.x);
    };
    float pixels = 0;
    float texels = 0;
    for (size_t i = 0; i < triangles.count(); ++i) {
        const auto [a, b, c] = triangles[i];
        pixels += areaOf(a.pixel, b.pixel, c.pixel);
        texels += areaOf(a.texel, b.texel, c.texel) * texture.width * texture.height;
    }
    return texels > 0 ? std::sqrt(pixels / texels) : 0;
}

// Each triangle may be moved by whole pixels of its own, but all its corners by the same. A corner
// at 10 for texel 0 and one at 110 for texel 100 are both moved by 10; at 210 the second would be
// moved by 110 and fail.
bool isPixelForPixel(const Triangles& triangles, Size texture) {
    constexpr float kNearly = 1.0f / 32;
    const auto shiftOf = [&](size_t index) {
        const Corner& corner = triangles.corners[static_cast<size_t>(triangles.indices[index])];
        return corner.pixel - Point{corner.texel.x * texture.width, corner.texel.y * texture.height};
    };
    const auto isNear = [](float one, float other) { return std::abs(one - other) < kNearly; };
    for (size_t i = 0; i < triangles.indices.size(); ++i) {
        const Point shift = shiftOf(i);
        const Point whole = shiftOf(i - i % 3);
        if (!isNear(shift.x, std::round(whole.x)) || !isNear(shift.y, std::round(whole.y))) return false;
    }
    return true;
}

Triangles cutToOutline(std::span<const Corner> corners, std::span<const int> indices, const Outline& outline,
                       Size texture) {
    Triangles result;
    // Enough while nothing is cut; rectangles in several pieces can make the lists grow further.
    result.corners.reserve(indices.size());
    result.indices.reserve(indices.size());
    forEachShape(
        corners, indices, [&](const Box& box) { box.addSeen(outline, texture, result); },
        [&](const Corner& a, const Corner& b, const Corner& c) { addTriangle(a, b, c, result); });
    return result;
}

Triangles cutForSoftware(std::span<const Corner> corners, std::span<const int> indices, const Rect& sight,
                         Size texture) {
    Cutter cutter(sight, texture);
    forEachShape(
        corners, indices, [&](const Box& box) { cutter.add(box); },
        [&](const Corner& a, const Corner& b, const Corner& c) { cutter.add(a, b, c); });
    // The result belongs to the local cutter and comes as a reference, so without the move it
    // would be copied.
    return std::move(cutter.getResult());
}
