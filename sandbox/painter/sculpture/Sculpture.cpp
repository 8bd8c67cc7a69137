#include "sandbox/painter/sculpture/Sculpture.h"

#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/sculpture/Shade.h"

namespace sculpture {

namespace {

using Marks = int32_t __attribute__((vector_size(kLanes * sizeof(int32_t))));

constexpr float kFar = 1e9f;
constexpr int kNobody = -1;
/// As a limit, for places that nobody asks for.
constexpr float kNowhere = -1e4f;
/// Shadows fall from so far, and fade on their way.
constexpr float kShadow = 16;
/// What is no further from a place may take light from it.
constexpr float kHides = 2.4f;

/// Two surfaces that melt into each other where they are nearly as far.
Lanes melted(Lanes a, Lanes b, float melt) {
    const Lanes nearest = least(a, b);
    if (melt <= 0) return nearest;
    const Lanes alike = most(melt - most(a - b, b - a), lanes(0));
    return nearest - alike * alike * (0.25f / melt);
}

bool isAny(Marks marks) {
    int32_t any = 0;
    for (int i = 0; i < kLanes; ++i) any |= marks[i];
    return any != 0;
}

bool touches(const Rect& a, const Rect& b) {
    return a.right() > b.x && a.x < b.right() && a.top() > b.y && a.y < b.top();
}

/// A body, and the part of the picture where it may be.
struct Placed {
    explicit Placed(const Body& whose) : body(&whose) {
        float melt = 0;
        for (auto shape = whose.shapes.rbegin(); shape != whose.shapes.rend(); ++shape) {
            melt = std::max(melt, shape->melt);
            if (shape->joining != Shape::Joining::Add) continue;
            area = area.width > 0 ? area.united(shape->seen(melt)) : shape->seen(melt);
        }
    }

    const Body* body;
    Rect area;
};

/// What of all bodies matters in a part of the picture.
class Near {
public:
    Near(const std::vector<Placed>& bodies, const Rect& part) {
        for (const Placed& placed : bodies)
            if (touches(placed.area, part)) choose(*placed.body, part);
    }

    bool isEmpty() const { return m_vParts.empty(); }
    float top() const { return m_fTop; }
    float bottom() const { return m_fBottom; }

    /// How far the places are from all surfaces, and whose is the nearest; the limit where nothing is nearer. The less
    /// it is, the sooner this is known.
    Lanes distance(const Spots& at, Lanes limit, Marks* whose = nullptr) const {
        Lanes nearest = limit;
        for (size_t i = 0; i < m_vParts.size(); ++i) {
            if (!isWithin(m_vParts[i].middle, m_vParts[i].reach, at, nearest)) continue;
            const Lanes far = distance(m_vParts[i], at, nearest);
            if (whose != nullptr) *whose = far < nearest ? Marks{} + static_cast<int32_t>(i) : *whose;
            nearest = least(nearest, far);
        }
        return nearest;
    }
    const Body& body(int index) const { return *m_vParts[static_cast<size_t>(index)].body; }

private:
    struct Piece {
        const Shape* shape;
        /// How far from its surface it may still change that of others.
        float melt;

        bool isAdded() const { return shape->joining == Shape::Joining::Add; }
    };
    struct Part {
        /// A box around all that is there.
        void surround(std::span<const Piece> pieces) {
            Vector low{kFar, kFar, kFar};
            Vector high = -low;
            for (const Piece& piece : pieces) {
                if (!piece.isAdded()) continue;
                const Vector more = piece.shape->reach + Vector{piece.melt, piece.melt, piece.melt};
                const Vector from = piece.shape->middle - more;
                const Vector to = piece.shape->middle + more;
                low = {std::min(low.x, from.x), std::min(low.y, from.y), std::min(low.z, from.z)};
                high = {std::max(high.x, to.x), std::max(high.y, to.y), std::max(high.z, to.z)};
            }
            middle = (low + high) * 0.5f;
            reach = (high - low) * 0.5f;
        }

        const Body* body;
        /// Where its pieces are among those of all parts.
        size_t first;
        size_t count = 0;
        /// Of a box around it, and half of what that measures.
        Vector middle = {};
        Vector reach = {};
    };

    void choose(const Body& body, const Rect& part) {
        Part chosen{&body, m_vPieces.size()};
        bool isThere = false;
        float melt = 0;
        // The last shapes tell how far those before them matter.
        for (auto shape = body.shapes.rbegin(); shape != body.shapes.rend(); ++shape) {
            melt = std::max(melt, shape->melt);
            const bool matters = touches(shape->seen(melt), part);
            if (matters) m_vPieces.push_back({&*shape, melt});
            if (shape->joining == Shape::Joining::Add) isThere |= matters;
            if (shape->joining == Shape::Joining::Keep && !matters) break;
        }
        if (!isThere) {
            m_vPieces.resize(chosen.first);
            return;
        }
        chosen.count = m_vPieces.size() - chosen.first;
        const std::span<Piece> pieces = std::span(m_vPieces).subspan(chosen.first);
        std::reverse(pieces.begin(), pieces.end());
        for (const Piece& piece : pieces) {
            if (!piece.isAdded()) continue;
            m_fTop = std::max(m_fTop, piece.shape->middle.z + piece.shape->reach.z + piece.melt);
            m_fBottom = std::min(m_fBottom, piece.shape->middle.z - piece.shape->reach.z);
        }
        chosen.surround(pieces);
        m_vParts.push_back(chosen);
    }

    /// Whether a shape may change how far one of the places is, of which is known how far they are from the shapes
    /// before it, and from other bodies.
    static bool counts(const Piece& piece, const Spots& at, Lanes far, Lanes nearest) {
        const Shape& shape = *piece.shape;
        switch (shape.joining) {
            case Shape::Joining::Add:
                return isWithin(shape.middle, shape.reach, at, least(nearest, far) + piece.melt);
            case Shape::Joining::Carve:
                return isAny(far < nearest + piece.melt) && isWithin(shape.middle, shape.reach, at, shape.melt - far);
            case Shape::Joining::Keep:
                break;
        }
        return isAny(far < nearest + piece.melt);
    }

    /// Whether one of the places is so near to a box.
    static bool isWithin(const Vector& middle, const Vector& half, const Spots& at, Lanes limit) {
        const auto beyond = [](Lanes from, float reach) { return most(size(from) - reach, lanes(0)); };
        const Lanes x = beyond(at.x - middle.x, half.x);
        const Lanes y = beyond(at.y - middle.y, half.y);
        const Lanes z = beyond(at.z - middle.z, half.z);
        const Lanes reach = most(limit, lanes(0));
        return isAny(x * x + y * y + z * z <= reach * reach);
    }

    /// Right where it is less than what is the nearest yet.
    Lanes distance(const Part& part, const Spots& at, Lanes nearest) const {
        Lanes far = lanes(kFar);
        for (const Piece& piece : std::span(m_vPieces).subspan(part.first, part.count)) {
            const Shape& shape = *piece.shape;
            if (!counts(piece, at, far, nearest)) continue;
            const Lanes next = sculpture::distance(shape, at);
            switch (shape.joining) {
                case Shape::Joining::Add:
                    far = melted(far, next, shape.melt);
                    break;
                case Shape::Joining::Carve:
                    far = -melted(-far, next, shape.melt);
                    break;
                case Shape::Joining::Keep:
                    far = -melted(-far, -next, shape.melt);
                    break;
            }
        }
        return far;
    }

    std::vector<Part> m_vParts;
    std::vector<Piece> m_vPieces;
    float m_fTop = -kFar;
    float m_fBottom = kFar;
};

/// What is seen at one place of the picture.
struct Sight {
    Vector colour;
    float near = -kFar;
    const Body* body = nullptr;
    float sunshine = 0;
    float openness = 0;

    /// Whether no edge is seen between both: they belong to one smooth surface, or look the same.
    bool goesOn(const Sight& other, float reach) const {
        if (body == nullptr || other.body == nullptr) return body == other.body;
        return (belongsTo(other.body, other.near, reach) && isLike(other, kPattern)) || isLike(other, kSeen);
    }
    bool belongsTo(const Body* other, float otherNear, float reach) const {
        return body == other && std::abs(near - otherNear) < reach;
    }
    /// So many times their own light both may differ.
    static constexpr float kSeen = 0.12f;
    /// What is dyed on one surface, or a ridge that parts its light from its shade.
    static constexpr float kPattern = 0.45f;
    bool isLike(const Sight& other, float least) const {
        const Vector off = colour - other.colour;
        return off.dot(off) < least * least * (std::max(colour.dot(colour), other.colour.dot(other.colour)) + 0.01f);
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
            const Point flat{m_oToSpace.a * way.x - m_oToSpace.c * way.y, m_oToSpace.b * way.x - m_oToSpace.d * way.y};
            return Vector{flat.x / m_fPixel, flat.y / m_fPixel, way.z}.unit();
        };
        m_oLight = light;
        m_oLight.towardsSun = turned(light.towardsSun);
        m_oLight.towardsRim = turned(light.towardsRim);
    }

    void paint(Grain& picture) const;

private:
    static constexpr int kTile = 8;
    // As many blocks as lanes, each as wide as these.
    static constexpr int kBlockHeight = kTile * kTile / kLanes / kLanes;
    using Sights = std::array<Sight, kLanes>;
    struct Pixel {
        float x;
        float y;
    };

    /// The part of space behind some pixels, and so far around them.
    Rect behind(int column, int row, float more) const {
        return m_oToSpace.apply(Rect{static_cast<float>(column) - more, static_cast<float>(row) - more,
                                     kTile + 2 * more, kTile + 2 * more});
    }
    /// How far towards us nothing is, for each block of pixels in a tile.
    Lanes approach(const Near& near, int column, int row) const;
    /// `Known` finds a place nearby whose light is known already: sun and shade change little from pixel to pixel.
    template <class Known>
    Sights look(const Near& near, const Near& around, const std::array<Pixel, kLanes>& pixels, Lanes from,
                const Known& known) const;
    Spots normals(const Near& near, const Spots& at, Marks isHit) const;
    Lanes sunshine(const Near& around, const Spots& at, const Spots& normal, Marks isHit) const;
    Lanes openness(const Near& around, const Spots& at, const Spots& normal, Marks isHit) const;
    Vector smoothed(const Body& body, const Vector& at, const Vector& normal) const;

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
    const Lanes limit = isHit ? lanes(4 * reach) : lanes(kNowhere);
    Spots sum{};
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
    const Spots start = moved(at, normal, lanes(0.12f));
    const Spots way = all(sun);
    Lanes lit = isLit ? lanes(1) : lanes(0);
    Lanes gone = lanes(0.25f);
    for (int i = 0; i < kSteps; ++i) {
        const Marks isOnItsWay = (gone < kShadow) & (lit > 0);
        if (!isAny(isOnItsWay)) break;
        const Lanes step = 2 + 0.4f * gone;
        const Lanes far = around.distance(moved(start, way, gone), isOnItsWay ? step : lanes(kNowhere));
        const Lanes share = 0.1f + kSoftness * far / gone + most(gone * (3 / kShadow) - 2, lanes(0));
        lit = isOnItsWay ? least(lit, share) : lit;
        gone += most(far, lanes(0.3f));
    }
    lit = most(lit, lanes(0));
    return lit * lit * (3 - 2 * lit);
}

/// How much of the sky reaches them: little between folds.
Lanes Camera::openness(const Near& around, const Spots& at, const Spots& normal, Marks isHit) const {
    constexpr std::array<std::pair<float, float>, 3> kSteps{{{0.25f, 0.5f}, {0.9f, 0.32f}, {kHides, 0.22f}}};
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
    const Vector aside = slope - normal * slope.dot(normal);
    return (normal - aside * (1 / reach)).unit();
}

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
    constexpr int kSteps = 30;
    for (int i = 0; i < kSteps; ++i) {
        const Lanes empty = 0.9f * near.distance(at, lanes(kFar)) - block;
        const Marks isOnItsWay = (empty > 0.3f * block) & (at.z > near.bottom());
        if (!isAny(isOnItsWay)) break;
        at.z -= isOnItsWay ? empty : lanes(0);
    }
    return at.z;
}

template <class Known>
Camera::Sights Camera::look(const Near& near, const Near& around, const std::array<Pixel, kLanes>& pixels, Lanes from,
                            const Known& known) const {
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
    Marks whose = Marks{} + kNobody;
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
        isOnItsWay &= ~isHit & (isTooFar | (at.z > near.bottom()));
        // What doesn't come nearer may be passed in longer steps.
        const Lanes steep = shareOf((before - far) / step);
        const Lanes onwards = most(1.8f * far / (1 + steep), lanes(close));
        const Lanes move = isTooFar ? 0.9f * before - step : onwards;
        at.z -= isOnItsWay ? move : lanes(0);
        step = isTooFar ? 0.9f * before : onwards;
        before = isTooFar ? before : far;
        limit = 1.1f * (size(far) + size(move)) + close;
    }
    Sights sights;
    if (!isAny(isHit)) return sights;
    const Spots normal = normals(near, at, isHit);
    Lanes sunshine{};
    Lanes openness{};
    bool isKnown = true;
    for (int i = 0; i < kLanes && isKnown; ++i) {
        if (isHit[i] == 0) continue;
        const Sight* sight = known(pixels[static_cast<size_t>(i)], &near.body(whose[i]), at.z[i]);
        isKnown = sight != nullptr;
        if (!isKnown) break;
        sunshine[i] = sight->sunshine;
        openness[i] = sight->openness;
    }
    if (!isKnown) {
        sunshine = this->sunshine(around, at, normal, isHit);
        openness = this->openness(around, at, normal, isHit);
    }
    for (int i = 0; i < kLanes; ++i) {
        if (isHit[i] == 0) continue;
        const Body& body = near.body(whose[i]);
        const Vector place = at[i];
        Stuff stuff = body.stuff;
        stuff.dot = m_fPixel;
        const Vector own = body.place.in(place);
        if (body.dye) body.dye(own, stuff);
        weather(stuff, own, openness[i]);
        const Vector plain = body.relief ? smoothed(body, place, normal[i]) : normal[i];
        const Vector facing = (plain + body.place.way(stuff.lean)).unit();
        stuff.grain = body.place.way(stuff.grain);
        const Vector colour =
            shade(m_oLight, stuff, facing, sunshine[i], openness[i]) + lamplight(m_oLight, stuff, place, facing);
        sights[static_cast<size_t>(i)] = {colour, place.z, &body, sunshine[i], openness[i]};
    }
    return sights;
}

void Camera::paint(Grain& picture) const {
    // So many more pixels on all sides tell where an edge is.
    constexpr int kMore = 2;
    const int columns = picture.width + 2 * kMore;
    const int rows = picture.height + 2 * kMore;
    std::vector<Sight> sights(static_cast<size_t>(columns) * static_cast<size_t>(rows));
    const auto sightAt = [&](int x, int y) -> Sight& {
        return sights[static_cast<size_t>(y + kMore) * static_cast<size_t>(columns) + static_cast<size_t>(x + kMore)];
    };
    constexpr std::array<std::pair<int, int>, 5> kAround{{{0, 0}, {0, -1}, {-1, 0}, {1, 0}, {0, 1}}};
    const float smooth = 5 * m_fPixel;
    // Whoever is far away has patterns as fine as dots.
    constexpr float kFine = 0.7f;
    const float joined = m_fPixel > kFine ? 0 : smooth;
    const auto edge = [&](int x, int y) {
        const Sight& sight = sightAt(x, y);
        return std::ranges::any_of(kAround, [&](std::pair<int, int> by) {
            return !sight.goesOn(sightAt(x + by.first, y + by.second), joined);
        });
    };
    // As if drawn by a fine pen, things are parted from what lies behind them.
    constexpr float kClose = 0.45f;
    const int thick = m_fPixel < kClose ? 2 : 1;
    const auto isHair = [](const Body* body) { return body != nullptr && body->stuff.kind == Stuff::Kind::Hair; };
    // The more of what is around it lies behind, the darker; so the line is as smooth as the edge.
    const auto inked = [&](int x, int y, const Sight& sight) {
        // Light has no edge.
        if (sight.body == nullptr || sight.body->stuff.kind == Stuff::Kind::Glowing) return sight.colour;
        constexpr float kBefore = 0.9f;
        constexpr float kDarkest = 0.8f;
        float behind = 0;
        int all = 0;
        for (int dy = -thick; dy <= thick; ++dy) {
            for (int dx = -thick; dx <= thick; ++dx) {
                if (dx * dx + dy * dy > thick * thick + 1) continue;
                ++all;
                const Sight& other = sightAt(x + dx, y + dy);
                const bool isBehind =
                    other.body != sight.body && (other.body == nullptr || other.near > sight.near + kBefore);
                // One lock barely parts from another.
                if (isBehind) behind += isHair(sight.body) && isHair(other.body) ? 0.4f : 1;
            }
        }
        const float line = std::min(2 * behind / static_cast<float>(all), kDarkest);
        return sight.colour.towards(sight.colour * Vector{0.3f, 0.19f, 0.22f}, line);
    };
    // Every other row has the light of the one above it.
    const auto above = [&](Pixel pixel, const Body* body, float near) -> const Sight* {
        const int y = static_cast<int>(std::floor(pixel.y));
        const int x = static_cast<int>(std::floor(pixel.x));
        if (y % 2 == 0 || y < 0 || x >= picture.width + kMore) return nullptr;
        const Sight& sight = sightAt(x, y - 1);
        return sight.belongsTo(body, near, smooth) ? &sight : nullptr;
    };
    const auto around = [&](Pixel pixel, const Body* body, float near) -> const Sight* {
        for (const auto& [x, y] : kAround) {
            const Sight& sight = sightAt(static_cast<int>(pixel.x) + x, static_cast<int>(pixel.y) + y);
            if (sight.belongsTo(body, near, smooth)) return &sight;
        }
        return nullptr;
    };
    struct Tile {
        int x;
        int y;
        Near near;
        Near around;
        Lanes from;

        float fromAt(int column, int row) const {
            return from[(row - y) / kBlockHeight * (kTile / kLanes) + (column - x) / kLanes];
        }
    };
    // What a pixel shows is hardly nearer than all that is seen around it.
    const auto nearestAround = [&](int x, int y) {
        float nearest = -kFar;
        for (int dy = -1; dy <= 1; ++dy)
            for (int dx = -1; dx <= 1; ++dx) nearest = std::max(nearest, sightAt(x + dx, y + dy).near);
        return nearest + 4 * m_fPixel;
    };
    std::vector<Tile> tiles;
    for (int top = -kMore; top < picture.height + kMore; top += kTile) {
        for (int left = -kMore; left < picture.width + kMore; left += kTile) {
            const Rect part = behind(left, top, 1);
            Near near(m_vBodies, part);
            if (near.isEmpty()) continue;
            const Vector sun = m_oLight.towardsSun * kShadow;
            const Rect sunny = part.united({part.x + sun.x, part.y + sun.y, part.width, part.height});
            const Rect shadowed{sunny.x - kHides, sunny.y - kHides, sunny.width + 2 * kHides,
                                sunny.height + 2 * kHides};
            const Lanes from = approach(near, left, top);
            tiles.push_back({left, top, std::move(near), Near(m_vBodies, shadowed), from});
            const Tile& tile = tiles.back();
            for (int y = top; y < std::min(top + kTile, picture.height + kMore); ++y) {
                for (int x = left; x < std::min(left + kTile, picture.width + kMore); x += kLanes) {
                    std::array<Pixel, kLanes> pixels;
                    for (int i = 0; i < kLanes; ++i)
                        pixels[static_cast<size_t>(i)] = {static_cast<float>(x + i) + 0.5f,
                                                          static_cast<float>(y) + 0.5f};
                    const Sights seen = look(tile.near, tile.around, pixels, lanes(tile.fromAt(x, y)), above);
                    for (int i = 0; i < std::min(kLanes, picture.width + kMore - x); ++i)
                        sightAt(x + i, y) = seen[static_cast<size_t>(i)];
                }
            }
        }
    }
    // Edges are looked at four times.
    constexpr int kTimes = 4;
    constexpr std::array<Pixel, kTimes> kWithin{
        {{0.125f, 0.375f}, {0.625f, 0.125f}, {0.875f, 0.625f}, {0.375f, 0.875f}}};
    constexpr int kAtOnce = kLanes / kTimes;
    for (const Tile& tile : tiles) {
        std::vector<std::pair<int, int>> edges;
        for (int y = std::max(tile.y, 0); y < std::min(tile.y + kTile, picture.height); ++y) {
            for (int x = std::max(tile.x, 0); x < std::min(tile.x + kTile, picture.width); ++x) {
                if (edge(x, y)) {
                    edges.emplace_back(x, y);
                } else if (const Sight& sight = sightAt(x, y); sight.body != nullptr) {
                    const Vector colour = inked(x, y, sight);
                    picture
                        .pixels[static_cast<size_t>(y) * static_cast<size_t>(picture.width) + static_cast<size_t>(x)] =
                        pixelOf({&colour, 1}, 1);
                }
            }
        }
        for (size_t first = 0; first < edges.size(); first += kAtOnce) {
            std::array<Pixel, kLanes> pixels;
            Lanes from{};
            for (size_t i = 0; i < kLanes; ++i) {
                const auto [x, y] = edges[std::min(first + i / kTimes, edges.size() - 1)];
                pixels[i] = {static_cast<float>(x) + kWithin[i % kTimes].x,
                             static_cast<float>(y) + kWithin[i % kTimes].y};
                from[i] = std::min(tile.fromAt(x, y), nearestAround(x, y));
            }
            const Sights seen = look(tile.near, tile.around, pixels, from, around);
            for (size_t i = 0; i < kAtOnce && first + i < edges.size(); ++i) {
                const auto [x, y] = edges[first + i];
                std::array<Vector, kTimes> colours;
                size_t count = 0;
                for (size_t time = 0; time < kTimes; ++time) {
                    const Sight& sight = seen[i * kTimes + time];
                    if (sight.body != nullptr) colours[count++] = inked(x, y, sight);
                }
                picture.pixels[static_cast<size_t>(y) * static_cast<size_t>(picture.width) + static_cast<size_t>(x)] =
                    pixelOf({colours.data(), count}, kTimes);
            }
        }
    }
}

}  // namespace

Body& Sculpture::add(const Place& place, const Stuff& stuff) {
    return m_vBodies.emplace_back(Body{.place = place, .stuff = stuff});
}

void Sculpture::paint(Brush& brush, Point origin, float scale) const {
    const std::vector<Placed> bodies(m_vBodies.begin(), m_vBodies.end());
    Rect area;
    for (const Placed& placed : bodies) area = area.width > 0 ? area.united(placed.area) : placed.area;
    const Rect units{origin.x + area.x * scale, origin.y - area.top() * scale, area.width * scale, area.height * scale};
    // The air shines behind them.
    for (const Lamp& lamp : m_oLight.lamps)
        brush.circle(origin + Point{lamp.place.x, -lamp.place.y} * scale, 1.6f * lamp.reach * scale)
            .fillOut(lamp.color, lamp.color, 0.42f, 0);
    brush.pixelwise(units, [&](const Affine& toUnits, Grain& picture) {
        const Affine toSpace{1 / scale, 0, 0, -1 / scale, -origin.x / scale, origin.y / scale};
        Camera(bodies, m_oLight, toSpace.around(toUnits)).paint(picture);
    });
}

}  // namespace sculpture
