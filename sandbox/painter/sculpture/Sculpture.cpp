/*
 * Paints bodies by sending rays from the pixels straight back into space until they meet a
 * surface, several at once in lanes. Sculpture::paint sets up the Camera, which cuts the picture
 * into tiles, gathers the bodies near each of them and fills a View with what is seen and how it
 * is lit. Once the View is full, pixels are written, and edges are looked at again with four rays
 * each. z counts towards us, so rays go down in z. At the end the brush is told what in the
 * picture moves.
 */
#include "sandbox/painter/sculpture/Sculpture.h"

#include <optional>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/sculpture/Shade.h"
#include "sandbox/painter/sculpture/View.h"

namespace sculpture {

namespace {

/// Shadows fall from so far, and fade on their way.
constexpr float kShadow = 16;
/// What is no further from a place may take light from it.
constexpr float kHides = 2.4f;

/// A square of the picture is looked at together.
constexpr int kTile = 8;
// As many blocks as lanes, each as wide as these.
constexpr int kBlockHeight = kTile * kTile / kLanes / kLanes;

// near and around stay with the tile because its edges are looked at again once the whole view is
// filled. Blocks depend on kLanes: with 8 lanes one is 8 pixels wide and 1 high, with 4 lanes it
// is 4 by 4.
struct Tile {
    int x;
    int y;
    /// What is seen in it, and what may shade that.
    Near near;
    Near around;
    /// How far towards us nothing is, for each block of pixels.
    Lanes from;

    // Only for pixels within the tile, as the index isn't checked. With 4 lanes, a pixel 5 to the
    // right and 6 down is in block 6 / 4 * 2 + 5 / 4 = 3. The order has to be that of approach.
    float fromAt(int column, int row) const {
        return from[(row - y) / kBlockHeight * (kTile / kLanes) + (column - x) / kLanes];
    }
};

/// Looks at bodies from the front.
class Camera {
public:
    Camera(const std::vector<Placed>& bodies, const Light& light, const Affine& toSpace)
        : m_vBodies(bodies),
          m_oToSpace(toSpace),
          m_fPixel(std::sqrt(std::abs(toSpace.a * toSpace.d - toSpace.b * toSpace.c))) {
        // Light comes from the same side of the picture, however it is turned.
        const auto turned = [this](const Vector& way) {
            // The way is told with y upwards, while pixels count downwards, hence the minus.
            // Dividing by m_fPixel takes the scale out again, so that z keeps its weight. In an
            // upright picture, where a is s and d is -s, the way comes out as it went in.
            const Point flat{m_oToSpace.a * way.x - m_oToSpace.c * way.y, m_oToSpace.b * way.x - m_oToSpace.d * way.y};
            return Vector{flat.x / m_fPixel, flat.y / m_fPixel, way.z}.unit();
        };
        m_oLight = light;
        m_oLight.towardsSun = turned(light.towardsSun);
        m_oLight.towardsRim = turned(light.towardsRim);
    }

    void paint(Grain& picture) const;

private:
    using Sights = std::array<Sight, kLanes>;
    using Pixels = std::array<Pixel, kLanes>;

    /// The tile that begins there, if anything is seen in it.
    std::optional<Tile> tileAt(int column, int row) const;
    Lanes approach(const Near& near, int column, int row) const;
    /// Fills its part of the view.
    void look(const Tile& tile, View& view) const;
    /// The first surfaces that are met behind some pixels, and whose they are.
    struct Hits {
        Spots at;
        Marks isHit;
        Marks whose;
    };
    Hits hits(const Near& near, const Pixels& pixels, Lanes from) const;
    /// Finds a place nearby whose light is known already: sun and shade change little from pixel to pixel.
    using Known = const Sight* (View::*)(Pixel, const Body*, float) const;
    Sights look(const Tile& tile, const View& view, const Pixels& pixels, Lanes from, Known known) const;
    Spots normals(const Near& near, const Spots& at, Marks isHit) const;
    Lanes sunshine(const Near& around, const Spots& at, const Spots& normal, Marks isHit) const;
    Lanes openness(const Near& around, const Spots& at, const Spots& normal, Marks isHit) const;
    Vector smoothed(const Body& body, const Vector& at, const Vector& normal) const;
    Sight sight(const Body& body, const Vector& at, const Vector& normal, float sunshine, float openness) const;
    /// Puts a tile's pixels into the picture. Edges are looked at more than once.
    void develop(const Tile& tile, const View& view, Grain& picture) const;
    void smoothen(const std::vector<std::pair<int, int>>& edges, const Tile& tile, const View& view,
                  Grain& picture) const;

    // Only referred to, so they have to outlive the camera.
    const std::vector<Placed>& m_vBodies;
    Light m_oLight;
    Affine m_oToSpace;
    /// How large one is, in centimetres.
    float m_fPixel;
};

Spots moved(const Spots& at, const Spots& way, Lanes by) {
    return {at.x + way.x * by, at.y + way.y * by, at.z + way.z * by};
}

Spots all(const Vector& way) {
    return {lanes(way.x), lanes(way.y), lanes(way.z)};
}

Spots Camera::normals(const Near& near, const Spots& at, Marks isHit) const {
    constexpr std::array<Vector, 4> kWays{{{1, -1, -1}, {-1, -1, 1}, {-1, 1, -1}, {1, 1, 1}}};
    const float reach = std::max(0.6f * m_fPixel, 0.01f);
    // A hit is less than 0.3 of a pixel off its surface, and the ways are 1.73 long, so distances
    // here stay well below this limit and none of them is cut off.
    const Lanes limit = isHit ? lanes(4 * reach) : lanes(kNowhere);
    Spots sum{};
    // The four ways add up to nothing, so what the distances have in common cancels out, and the
    // sum points to where they grow.
    for (const Vector& way : kWays) {
        const Lanes far = near.distance(moved(at, all(way), lanes(reach)), limit);
        sum = {sum.x + far * way.x, sum.y + far * way.y, sum.z + far * way.z};
    }
    for (int i = 0; i < kLanes; ++i) {
        const Vector unit = sum[i].unit();
        sum.x[i] = unit.x;
        sum.y[i] = unit.y;
        sum.z[i] = unit.z;
    }
    return sum;
}

/// How much of the sun reaches the places.
Lanes Camera::sunshine(const Near& around, const Spots& at, const Spots& normal, Marks isHit) const {
    constexpr int kSteps = 14;
    constexpr float kSoftness = 5.6f;
    // What looks away from it isn't lit by it, whatever it is made of.
    constexpr float kAway = -0.35f;
    const Vector& sun = m_oLight.towardsSun;
    const Marks isLit = isHit & (normal.x * sun.x + normal.y * sun.y + normal.z * sun.z > kAway);
    if (!isAny(isLit)) return {};
    // Starts a little off the surface, or the place would lie in its own shadow.
    const Spots start = moved(at, normal, lanes(0.12f));
    const Spots way = all(sun);
    Lanes lit = isLit ? lanes(1) : lanes(0);
    // Not 0, as share divides by it.
    Lanes gone = lanes(0.25f);
    for (int i = 0; i < kSteps; ++i) {
        const Marks isOnItsWay = (gone < kShadow) & (lit > 0);
        if (!isAny(isOnItsWay)) break;
        const Lanes step = 2 + 0.4f * gone;
        const Lanes far = around.distance(moved(start, way, gone), isOnItsWay ? step : lanes(kNowhere));
        // The closer the ray passes by something, the darker it gets: 1 away after 8 gives 0.1 +
        // 0.7 = 0.8. The last part sets in at about 10.7 and reaches 1 at kShadow, so shadows end
        // there without an edge.
        const Lanes share = 0.1f + kSoftness * far / gone + most(gone * (3 / kShadow) - 2, lanes(0));
        lit = isOnItsWay ? least(lit, share) : lit;
        // Goes on by at least 0.3, so that a ray along a surface doesn't stand still. No move is
        // longer than step, as far is limited to it.
        gone += most(far, lanes(0.3f));
    }
    lit = most(lit, lanes(0));
    return lit * lit * (3 - 2 * lit);
}

/// How much of the sky reaches them: little between folds.
Lanes Camera::openness(const Near& around, const Spots& at, const Spots& normal, Marks isHit) const {
    constexpr std::array<std::pair<float, float>, 3> kSteps{{{0.25f, 0.5f}, {0.9f, 0.32f}, {kHides, 0.22f}}};
    // Above an open surface the distance is as far as we went, and the limit lets it count for no
    // more, so nothing is hidden. At 0.9, with something 0.45 away, 0.45 * 0.32 / 0.9 = 0.16 is
    // hidden. Lanes without a hit are asked with kNowhere and end at 0.
    Lanes hidden{};
    for (const auto& [far, share] : kSteps)
        hidden += (far - around.distance(moved(at, normal, lanes(far)), isHit ? lanes(far) : lanes(kNowhere))) *
                  (share / far);
    return most(1 - hidden, lanes(0));
}

/// The normal of a surface with its relief.
Vector Camera::smoothed(const Body& body, const Vector& at, const Vector& normal) const {
    const float reach = std::max(0.7f * m_fPixel, 0.03f);
    const auto high = [&](const Vector& by) { return body.relief(body.place.in(at + by * reach)); };
    const float here = high({});
    const Vector slope{high({1, 0, 0}) - here, high({0, 1, 0}) - here, high({0, 0, 1}) - here};
    // Only what goes along the surface may tilt it; a share along the normal would distort how
    // strong the relief is.
    const Vector aside = slope - normal * slope.dot(normal);
    return (normal - aside * (1 / reach)).unit();
}

// One ray through the middle of each block finds how deep all its pixels may begin. Ending early
// does no harm: hits then only has further to go.
Lanes Camera::approach(const Near& near, int column, int row) const {
    Spots at{};
    for (int i = 0; i < kLanes; ++i) {
        const int x = column + i * kLanes % kTile;
        const int y = row + i * kLanes / kTile * kBlockHeight;
        const Point point =
            m_oToSpace.apply(Point{static_cast<float>(x) + 0.5f * kLanes, static_cast<float>(y) + 0.5f * kBlockHeight});
        at.x[i] = point.x;
        at.y[i] = point.y;
    }
    at.z = lanes(near.top());
    const float block = 0.5f * m_fPixel * std::sqrt(static_cast<float>(kLanes * kLanes + kBlockHeight * kBlockHeight));
    // Distances to a shield, which is a part of a flat ball, are told too long.
    constexpr int kSteps = 30;
    for (int i = 0; i < kSteps; ++i) {
        // Half of a block's diagonal is taken off, so that the way is free for its corners too.
        // With 10 to the nearest surface and a block of 2, it goes on by 6 - 2 = 4.
        const Lanes empty = 0.6f * near.distance(at, lanes(kFar)) - block;
        const Marks isOnItsWay = (empty > 0.3f * block) & (at.z > near.bottom());
        if (!isAny(isOnItsWay)) break;
        at.z -= isOnItsWay ? empty : lanes(0);
    }
    return at.z;
}

Sight Camera::sight(const Body& body, const Vector& at, const Vector& normal, float sunshine, float openness) const {
    Stuff stuff = body.stuff;
    // Has to be set before the dye is called, since patterns such as wearMail fade by it. The
    // weather comes after the dye, on top of what that has made.
    stuff.dot = m_fPixel;
    const Vector own = body.place.in(at);
    if (body.dye) body.dye(own, stuff);
    weather(stuff, own, openness);
    const Vector plain = body.relief ? smoothed(body, at, normal) : normal;
    // lean and grain are told in the body's own ways, but light in those of space, so both are
    // turned before shading.
    const Vector facing = (plain + body.place.way(stuff.lean)).unit();
    stuff.grain = body.place.way(stuff.grain);
    const Vector colour = shade(m_oLight, stuff, facing, sunshine, openness) + lamplight(m_oLight, stuff, at, facing);
    return {colour, at.z, &body, sunshine, openness};
}

Camera::Hits Camera::hits(const Near& near, const Pixels& pixels, Lanes from) const {
    Spots at{};
    for (int i = 0; i < kLanes; ++i) {
        const Point point = m_oToSpace.apply(Point{pixels[static_cast<size_t>(i)].x, pixels[static_cast<size_t>(i)].y});
        at.x[i] = point.x;
        at.y[i] = point.y;
    }
    at.z = from;
    // Enough to glide along a cheek and still reach the neck behind it.
    constexpr int kSteps = 200;
    const float close = 0.3f * m_fPixel;
    Marks whose{};
    Marks isHit{};
    Marks isOnItsWay = at.z > near.bottom();
    Lanes before = lanes(kFar);
    Lanes step = lanes(1);
    Lanes limit = lanes(kFar);
    for (int i = 0; i < kSteps && isAny(isOnItsWay); ++i) {
        const Lanes far = near.distance(at, isOnItsWay ? limit : lanes(kNowhere), &whose);
        // Something may lie between both places.
        const Marks isTooFar = (step > before) & (before + far < step);
        isHit |= isOnItsWay & ~isTooFar & (far < close);
        // One that has to go back stays on its way even below the bottom, since it may have passed
        // a surface above that.
        isOnItsWay &= ~isHit & (isTooFar | (at.z > near.bottom()));
        // What doesn't come nearer may be passed in longer steps.
        const Lanes steep = shareOf((before - far) / step);
        // Straight towards a surface steep is near 1 and the step about 0.9 * far; along one it is
        // near 0 and the step about 1.8 * far. The least is close, so that no ray gets stuck.
        const Lanes onwards = most(1.8f * far / (1 + steep), lanes(close));
        const Lanes move = isTooFar ? 0.9f * before - step : onwards;
        at.z -= isOnItsWay ? move : lanes(0);
        step = isTooFar ? 0.9f * before : onwards;
        before = isTooFar ? before : far;
        // A move changes the distance by about its own length at most, so a limit a little above
        // that cuts nothing off, and distance is known sooner.
        limit = 1.1f * (size(far) + size(move)) + close;
    }
    return {at, isHit, whose};
}

Camera::Sights Camera::look(const Tile& tile, const View& view, const Pixels& pixels, Lanes from, Known known) const {
    const auto [at, isHit, whose] = hits(tile.near, pixels, from);
    Sights sights;
    if (!isAny(isHit)) return sights;
    const Spots normal = normals(tile.near, at, isHit);
    Lanes sunshine{};
    Lanes openness{};
    // Sun and shade are found for all lanes at once, so a single hit without known light means
    // finding them for all.
    bool isKnown = true;
    for (int i = 0; i < kLanes && isKnown; ++i) {
        if (isHit[i] == 0) continue;
        const Sight* sight = (view.*known)(pixels[static_cast<size_t>(i)], &tile.near.body(whose[i]), at.z[i]);
        isKnown = sight != nullptr;
        if (!isKnown) break;
        sunshine[i] = sight->sunshine;
        openness[i] = sight->openness;
    }
    if (!isKnown) {
        sunshine = this->sunshine(tile.around, at, normal, isHit);
        openness = this->openness(tile.around, at, normal, isHit);
    }
    for (int i = 0; i < kLanes; ++i) {
        if (isHit[i] == 0) continue;
        sights[static_cast<size_t>(i)] = sight(tile.near.body(whose[i]), at[i], normal[i], sunshine[i], openness[i]);
    }
    return sights;
}

std::optional<Tile> Camera::tileAt(int column, int row) const {
    /// The part of space behind it, and some around it.
    constexpr float kMore = 1;
    constexpr float kAcross = kTile + 2 * kMore;
    const Rect part =
        m_oToSpace.apply(Rect{static_cast<float>(column) - kMore, static_cast<float>(row) - kMore, kAcross, kAcross});
    Near near(m_vBodies, part);
    if (near.isEmpty()) return std::nullopt;
    const Vector sun = m_oLight.towardsSun * kShadow;
    // A shadow may come from as far as kShadow towards the sun, so bodies there matter although
    // the tile doesn't show them. The kHides added on each side is for openness, which goes that
    // far from a surface.
    const Rect sunny = part.united({part.x + sun.x, part.y + sun.y, part.width, part.height});
    const Rect shadowed{sunny.x - kHides, sunny.y - kHides, sunny.width + 2 * kHides, sunny.height + 2 * kHides};
    // Has to come before near is moved into the tile.
    const Lanes from = approach(near, column, row);
    return Tile{column, row, std::move(near), Near(m_vBodies, shadowed), from};
}

void Camera::look(const Tile& tile, View& view) const {
    for (int y = tile.y; y < std::min(tile.y + kTile, view.bottom()); ++y) {
        for (int x = tile.x; x < std::min(tile.x + kTile, view.right()); x += kLanes) {
            Pixels pixels;
            for (int i = 0; i < kLanes; ++i)
                pixels[static_cast<size_t>(i)] = {static_cast<float>(x + i) + 0.5f, static_cast<float>(y) + 0.5f};
            // Each row is stored before the next is looked at, so that light from above is there
            // to be found.
            const Sights seen = look(tile, view, pixels, lanes(tile.fromAt(x, y)), &View::lightAbove);
            for (int i = 0; i < std::min(kLanes, view.right() - x); ++i)
                view.at(x + i, y) = seen[static_cast<size_t>(i)];
        }
    }
}

uint32_t& pixelAt(Grain& picture, int x, int y) {
    return picture.pixels[static_cast<size_t>(y) * static_cast<size_t>(picture.width) + static_cast<size_t>(x)];
}

void Camera::develop(const Tile& tile, const View& view, Grain& picture) const {
    std::vector<std::pair<int, int>> edges;
    for (int y = std::max(tile.y, 0); y < std::min(tile.y + kTile, picture.height); ++y) {
        for (int x = std::max(tile.x, 0); x < std::min(tile.x + kTile, picture.width); ++x) {
            if (view.isEdge(x, y)) {
                edges.emplace_back(x, y);
            } else if (const Sight& sight = view.at(x, y); sight.body != nullptr) {
                const Vector colour = view.inked(x, y, sight);
                pixelAt(picture, x, y) = pixelOf({&colour, 1}, 1);
            }
        }
    }
    smoothen(edges, tile, view, picture);
}

void Camera::smoothen(const std::vector<std::pair<int, int>>& edges, const Tile& tile, const View& view,
                      Grain& picture) const {
    constexpr int kTimes = 4;
    // Each has a column and a row of its own, so that even an upright or level edge has steps
    // between none and four.
    constexpr std::array<Pixel, kTimes> kWithin{
        {{0.125f, 0.375f}, {0.625f, 0.125f}, {0.875f, 0.625f}, {0.375f, 0.875f}}};
    constexpr int kAtOnce = kLanes / kTimes;
    for (size_t first = 0; first < edges.size(); first += kAtOnce) {
        Pixels pixels;
        Lanes from{};
        for (size_t i = 0; i < kLanes; ++i) {
            // The last group is filled up with the last edge: with 8 lanes and 3 edges, the second
            // group looks at the third edge twice, and the loop below leaves out the copy.
            const auto [x, y] = edges[std::min(first + i / kTimes, edges.size() - 1)];
            pixels[i] = {static_cast<float>(x) + kWithin[i % kTimes].x, static_cast<float>(y) + kWithin[i % kTimes].y};
            from[i] = std::min(tile.fromAt(x, y), view.nearestAround(x, y));
        }
        const Sights seen = look(tile, view, pixels, from, &View::lightAround);
        for (size_t i = 0; i < kAtOnce && first + i < edges.size(); ++i) {
            const auto [x, y] = edges[first + i];
            std::array<Vector, kTimes> colours;
            size_t count = 0;
            for (size_t time = 0; time < kTimes; ++time) {
                const Sight& sight = seen[i * kTimes + time];
                if (sight.body != nullptr) colours[count++] = view.inked(x, y, sight);
            }
            // Written even if nothing was hit: count out of kTimes tells how much of the pixel is
            // covered.
            pixelAt(picture, x, y) = pixelOf({colours.data(), count}, kTimes);
        }
    }
}

void Camera::paint(Grain& picture) const {
    View view(picture.width, picture.height, m_fPixel);
    std::vector<Tile> tiles;
    for (int top = -View::kMore; top < view.bottom(); top += kTile) {
        for (int left = -View::kMore; left < view.right(); left += kTile) {
            std::optional<Tile> tile = tileAt(left, top);
            if (!tile) continue;
            look(*tile, view);
            tiles.push_back(std::move(*tile));
        }
    }
    // What an edge is depends on neighbours too, and those may be in another tile, so this waits
    // until all are filled.
    for (const Tile& tile : tiles) develop(tile, view, picture);
}

/// What of the picture moves with a body, as far as it does.
Rect stirredBy(const Placed& placed) {
    const Body& body = *placed.body;
    const Vector& at = body.place.origin();
    if (body.stirs.width > 0) return {at.x + body.stirs.x, at.y + body.stirs.y, body.stirs.width, body.stirs.height};
    if (*body.stir != Stir::Kind::Figure) return placed.area;
    // From shoulder to shoulder, and from the hat down to the feet. The neck belongs to the head.
    const float high = 0.62f * placed.area.height;
    // With an area 50 high, high is 31: the box goes from 186 below the origin to 31 above it, and
    // is 71.3 wide.
    return {at.x - 1.15f * high, at.y - 6 * high, 2.3f * high, 7 * high};
}

/// Whether nothing hides it: no hat, and nobody who stands before him.
bool isSeen(const std::vector<Placed>& bodies, const Vector& at) {
    constexpr float kStep = 1.3f;
    // His own lids and brows are nearer.
    constexpr float kNearest = 2.2f;
    constexpr float kFurthest = 70;
    // Places are 1.3 apart and each is asked for 0.7 around it, so no gap is left between them.
    constexpr float kTouches = 0.7f;
    const Near near(bodies, {at.x - 1, at.y - 1, 2, 2});
    for (float far = at.z + kNearest; far < at.z + kFurthest; far += kLanes * kStep) {
        Spots before = all({at.x, at.y, far});
        for (int i = 0; i < kLanes; ++i) before.z[i] += static_cast<float>(i) * kStep;
        if (isAny(near.distance(before, lanes(2 * kTouches)) < kTouches)) return false;
    }
    return true;
}

void stir(const Moving& part, const std::vector<Placed>& bodies, const Affine& toBrush, Brush& brush) {
    // In pixels.
    constexpr float kLeast = 6;
    const auto place = [&](const Vector& at) { return toBrush.apply(Point{at.x, at.y}); };
    // They go from the root to the end. An eye needs at least three, as its middle is taken from
    // the second and the third.
    const std::vector<Vector>& places = part.places;
    const Point root = place(places.front());
    const Point end = place(places.back());
    if ((end - root).length() * brush.pixels() < kLeast) return;
    if (part.kind == Stir::Kind::Eye && !isSeen(bodies, places[1].towards(places[2], 0.5f))) return;
    Rect around{root.x, root.y, 0, 0};
    for (const Vector& at : places) around = around.united({place(at).x, place(at).y, 0, 0});
    brush.stir(part.kind, around, root, end);
}

}  // namespace

Body& Sculpture::add(const Place& place, const Stuff& stuff) {
    return m_vBodies.emplace_back(Body{.place = place, .stuff = stuff});
}

void Sculpture::paintContact(Brush& brush, Point origin, float scale) const {
    constexpr float kNear = 3;
    constexpr float kBelow = 6;
    constexpr float kLongest = 16;
    constexpr uint32_t kDark = 0x0a0814;
    std::vector<std::pair<float, float>> feet;
    for (const Body& body : m_vBodies) {
        for (const Shape& shape : body.shapes) {
            // reach is half of what a shape measures, so this takes added ones less than 32 wide;
            // their underside has to be within 3 of the ground.
            const bool isFoot = shape.joining == Shape::Joining::Add && shape.reach.x < kLongest;
            if (isFoot && std::abs(shape.middle.y - shape.reach.y) < kNear)
                feet.emplace_back(shape.middle.x - shape.reach.x, shape.middle.x + shape.reach.x);
        }
    }
    // Sorted by their left ends, so that one pass can join those that overlap: -12 to -4 and -6 to
    // 2 become -12 to 2, while 5 to 11 stays apart.
    std::ranges::sort(feet);
    for (size_t i = 0; i < feet.size();) {
        // Heel and toes have one.
        auto [left, right] = feet[i];
        while (++i < feet.size() && feet[i].first < right) right = std::max(right, feet[i].second);
        const Point middle = origin + Point{(left + right) / 2, 1} * scale;
        brush.ellipse(middle, (0.55f * (right - left) + 2) * scale, kBelow * scale).fillOut(kDark, kDark, 0.85f, 0);
    }
}

void Sculpture::paint(Brush& brush, Point origin, float scale) const {
    // Each keeps a pointer to its body, so m_vBodies mustn't change until this call ends.
    const std::vector<Placed> bodies(m_vBodies.begin(), m_vBodies.end());
    Rect area;
    // The first one replaces the empty area instead of being united with it, or the corner of that
    // would count as well.
    for (const Placed& placed : bodies) area = area.width > 0 ? area.united(placed.area) : placed.area;
    const Rect units{origin.x + area.x * scale, origin.y - area.top() * scale, area.width * scale, area.height * scale};
    // The air shines behind them, and no side of the picture cuts that off.
    const Rect sight = brush.sight();
    for (const Lamp& lamp : m_oLight.lamps) {
        const Point at = origin + Point{lamp.place.x, -lamp.place.y} * scale;
        const float reach = 1.6f * lamp.reach * scale;
        // Near a side of the picture the glow gets narrower, but not below 0.3 of its reach.
        const float room = std::min(at.x - sight.x, sight.right() - at.x);
        brush.ellipse(at, std::clamp(room, 0.3f * reach, reach), reach).fillOut(lamp.color, lamp.color, 0.42f, 0);
    }
    brush.pixelwise(units, [&](const Affine& toUnits, Grain& picture) {
        // The way back from toBrush below, so both have to change together, and scale mustn't be
        // 0. With scale 2 and the origin at 100, 100, the brush's 110, 80 is 5, 10 in space.
        const Affine toSpace{1 / scale, 0, 0, -1 / scale, -origin.x / scale, origin.y / scale};
        Camera(bodies, m_oLight, toSpace.around(toUnits)).paint(picture);
    });
    const Affine toBrush{scale, 0, 0, -scale, origin.x, origin.y};
    // Things don't move with the flag behind them.
    if (std::ranges::none_of(m_vBodies, [](const Body& body) { return body.stir || !body.parts.empty(); }))
        brush.hide(std::span(&units, 1));
    // No face moves with the flag beside it.
    for (const bool isFigure : {false, true}) {
        for (const Placed& placed : bodies) {
            const std::optional<Stir::Kind> kind = placed.body->stir;
            if (!kind || (*kind == Stir::Kind::Figure) != isFigure) continue;
            const Vector& root = placed.body->place.origin();
            brush.stir(*kind, toBrush.apply(stirredBy(placed)), toBrush.apply(Point{root.x, root.y}));
        }
    }
    for (const Body& body : m_vBodies)
        for (const Moving& part : body.parts) sculpture::stir(part, bodies, toBrush, brush);
}

}  // namespace sculpture
