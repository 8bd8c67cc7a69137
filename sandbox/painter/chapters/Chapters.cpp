#include "sandbox/painter/chapters/Chapters.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <mutex>
#include <optional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/chapters/ChapterTable.h"
#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Stops.h"
#include "sandbox/painter/land/LandPlot.h"

using namespace ink;

namespace chapters {

Point getStopAhead(size_t stop, size_t count) {
    const float way = static_cast<float>(stop) / static_cast<float>(count - 1);
    return {0.07f + 0.83f * way, stop % 2 == 0 ? 0.72f : 0.56f};
}

namespace {

/// So much of the ground lies below the signs' legend.
constexpr float kSky = 58;

/// Something that stands on the ground, in pixels.
struct Stand {
    Thing thing;
    Point foot;
    float size;
};

/// What stands behind each gate, so that its sign hides little of it; the master's home comes last.
/// Up to the sky, or to the sign of a gate that lies behind.
float getRoomAbove(const settlement::Line& gates, Point foot, float width) {
    constexpr float kSign = 60;
    float room = foot.y - kSky;
    for (const Point gate : gates) {
        const Point way = foot - gate * kCell;
        if (way.y > kCell && std::abs(way.x) < 0.6f * width) room = std::min(room, way.y - kSign);
    }
    return room;
}

std::vector<Stand> listStands(const Chapter& chapter, int number, float width) {
    constexpr float kBehind = 22;
    /// How tall they are at most.
    constexpr float kOfSize = 0.94f;
    const std::span<const stops::Thing> things = stops::list(number);
    std::vector<Stand> stands;
    for (const Landmark& mark : chapter.landmarks) stands.push_back({mark.thing, mark.foot * kCell, mark.size * width});
    for (size_t i = 0; i < things.size(); ++i) {
        const Point foot = chapter.lie.stops[i] * kCell - Point{0, kBehind};
        const float size = (i + 1 < things.size() ? chapter.size : chapter.home) * width;
        stands.push_back({things[i], foot, std::min(size, getRoomAbove(chapter.lie.stops, foot, size) / kOfSize)});
    }
    return stands;
}

/// From cells to pixels.
land::Lie scale(land::Lie lie, const std::vector<Stand>& stands) {
    constexpr float kIsle = 1.36f;
    const auto scaleLine = [](settlement::Line& line) {
        for (Point& at : line) at = at * kCell;
    };
    scaleLine(lie.stops);
    lie.way = soften(lie.stops);
    if (!lie.basin.empty()) {
        scaleLine(lie.basin);
        lie.basin.push_back(lie.basin.front());
        lie.basin = settlement::soften(lie.basin);
    }
    for (settlement::Street& stream : lie.streams) {
        scaleLine(stream.line);
        stream = {settlement::soften(stream.line), stream.width * kCell};
    }
    for (settlement::Site& isle : lie.isles) isle = {isle.middle * kCell, isle.size * kCell};
    for (land::Ledge& ledge : lie.ledges) ledge = {ledge.left * kCell, ledge.right * kCell, ledge.y * kCell};
    for (Rect& area : lie.mountains) area = {area.x * kCell, area.y * kCell, area.width * kCell, area.height * kCell};
    lie.snowline *= kCell;
    for (const Stand& stand : stands) {
        lie.sites.push_back({stand.foot, stand.size});
        if (lie.isSea) lie.isles.push_back({stand.foot, kIsle * stand.size});
    }
    return lie;
}

/// Those parts of a line that a test picks, as places near one another.
std::vector<settlement::Line> pickParts(const settlement::Line& line, const std::function<bool(Point)>& isPicked) {
    constexpr float kStep = 4;
    std::vector<settlement::Line> parts;
    bool goesOn = false;
    for (const Point at : walk(line, kStep)) {
        const bool isIn = isPicked(at);
        if (isIn && !goesOn) parts.emplace_back();
        if (isIn) parts.back().push_back(at);
        goesOn = isIn;
    }
    std::erase_if(parts, [](const settlement::Line& part) { return part.size() < 3; });
    return parts;
}

/// A line beside another one, so far to the right of whoever walks there.
settlement::Line beside(const settlement::Line& line, float far) {
    settlement::Line other;
    for (size_t i = 0; i < line.size(); ++i) {
        const Point along = line[std::min(i + 1, line.size() - 1)] - line[i > 0 ? i - 1 : 0];
        other.push_back(line[i] + Point{-along.y, along.x} * (far / along.length()));
    }
    return other;
}

/// The way goes on over boards or slabs, which lie across it; what carries them is so high.
void lay(Brush& brush, const settlement::Line& line, const Ink& ink, float high) {
    constexpr float kHalf = 16;
    constexpr float kBoard = 8;
    const settlement::Line places = walk(line, kBoard);
    const settlement::Line left = beside(places, -kHalf);
    const settlement::Line right = beside(places, kHalf);
    const auto strip = [&](Point by) -> Brush& {
        settlement::Line border(left);
        border.insert(border.end(), right.rbegin(), right.rend());
        for (Point& at : border) at += by;
        return brush.polygon(border);
    };
    brush.soft(4, [&] { strip({8, high + 8}).fill(0x0a1c2c, 0.5f); });
    for (const float down : {high, 0.5f * high})
        strip({0, down}).fill(mixed(ink.dark, ink.middle, 0.3f)).line(ink.dark, 1.4f);
    Dice dice(3);
    for (size_t i = 1; i < places.size(); ++i) {
        brush.polygon({left[i - 1], left[i], right[i], right[i - 1]})
            .fill(mixed(ink.middle, ink.light, dice.share()))
            .line(ink.dark, 1, 0.7f);
    }
    // A beam along each side keeps them together, between posts.
    for (const settlement::Line* edge : {&left, &right}) {
        brush.path(*edge).line(ink.dark, 6).line(ink.light, 3);
        for (const Point end : {edge->front(), edge->back()})
            brush.path({end + Point{0, 4}, end - Point{0, 9}}).line(ink.dark, 9).line(ink.light, 5);
    }
}

/// Wherever the way leads over water, or up a cliff.
void lay(Brush& brush, const land::Plot& land, const land::Lie& lie, const land::Climate& climate) {
    /// On both banks.
    constexpr float kOnLand = 9;
    constexpr Ink kBoards{0xe8c08c, 0xb88450, 0x3c2412};
    const Ink slabs{mixed(climate.road.light, climate.rock.light, 0.5f), climate.rock.middle, climate.rock.dark};
    const auto isWet = [&](Point at) { return land.getDepth(at) > -kOnLand; };
    for (const settlement::Line& part : pickParts(lie.way, isWet)) lay(brush, part, lie.isBurning ? slabs : kBoards, 9);
    for (const land::Ledge& ledge : lie.ledges) {
        const auto isSteep = [&](Point at) {
            const land::Plot::Face face = land.getFace(ledge, at.x);
            return face.height > 0 && at.y > face.foot - face.height - 12 && at.y < face.foot + 6;
        };
        for (const settlement::Line& part : pickParts(lie.way, isSteep)) lay(brush, part, slabs, 4);
    }
}

/// Courts that the sea has taken: one sees their slabs through the water, and the swell above them.
void drownedCourts(Brush& brush, const land::Plot& land) {
    constexpr float kSlab = 27;
    constexpr std::pair<Point, int> kCourts[] = {{{150, 170}, 5}, {{620, 140}, 4}, {{505, 520}, 4}, {{240, 770}, 5}};
    Dice dice(5);
    brush.soft(2.2f, [&] {
        for (const auto& [middle, reach] : kCourts) {
            for (int row = -reach; row <= reach; ++row) {
                for (int column = -reach; column <= reach; ++column) {
                    const Point foot = middle + Point{static_cast<float>(column) + 0.3f * static_cast<float>(row),
                                                      0.62f * static_cast<float>(row)} *
                                                    kSlab;
                    // Sand covers the edges of a court.
                    const float seen = 1 - std::hypot(static_cast<float>(column), static_cast<float>(row)) /
                                               (static_cast<float>(reach) + dice.between(0, 1.5f));
                    if (seen <= 0 || dice.share() < 0.16f || land.getDepth(foot) < 20) continue;
                    brush
                        .polygon({foot, foot + Point{kSlab - 3, 0}, foot + Point{1.3f * kSlab - 4, 0.62f * kSlab - 3},
                                  foot + Point{0.3f * kSlab, 0.62f * kSlab - 3}})
                        .fill(dice.share() < 0.4f ? 0xf0f4d8 : 0xb4e8dc, 0.05f + 0.22f * seen);
                }
            }
        }
    });
    brush.soft(5, [&] {
        for (int i = 0; i < 26; ++i) {
            const Point at{dice.between(0, brush.width()), dice.between(0, brush.height())};
            const float wide = dice.between(40, 110);
            if (land.getDepth(at) < 30) continue;
            brush.ellipse(at, wide, 0.13f * wide).fill(i % 2 == 0 ? 0x0c3a5c : 0xa8ecf0, i % 2 == 0 ? 0.24f : 0.14f);
        }
    });
}

/// Where there is room for them, away from one another. Phones don't show the ground's sides.
void scatter(std::vector<Stand>& stands, const Scatter& kind, const land::Plot& land, const Size& size, Dice& dice) {
    constexpr float kBeside = 50;
    int left = kind.count;
    for (int tries = 0; tries < 900 && left > 0; ++tries) {
        const float large = kind.size * dice.between(0.8f, 1.2f);
        const float edge = kBeside + 0.45f * large;
        const Point foot{dice.between(edge, size.width - edge), dice.between(kSky + large, 0.99f * size.height)};
        const float depth = land.getDepth(foot);
        const bool isCrowded = std::ranges::any_of(stands, [&](const Stand& other) {
            const Point way = other.foot - foot;
            const float near = 0.5f * (other.size + large);
            const bool isBefore = way.y > 0 && way.y < other.size && std::abs(way.x) < near;
            return std::hypot(way.x, 1.6f * way.y) < near || (kind.isTall && isBefore);
        });
        if (depth < kind.from || depth > kind.to || isCrowded || !land.isFree(foot, large)) continue;
        stands.push_back({kind.thing, foot, large});
        --left;
    }
}

/// Beside a leg of the way, as far from signs and their names as can be, if they leave room.
std::optional<Point> findLampPost(const settlement::Line& way, size_t leg) {
    const Point along = way[leg] - way[leg - 1];
    const Point across = Point{-along.y, along.x} / along.length();
    std::optional<Point> best;
    float most = 0;
    for (const float share : {0.5f, 0.36f, 0.64f}) {
        for (const float side : {-24.0f, 24.0f, -32.0f, 32.0f}) {
            const Point foot = way[leg - 1] + along * share + across * side;
            float room = kCell;
            for (const Point gate : way)
                room = std::min(room, std::max(std::abs(foot.x - gate.x) - 72, std::abs(foot.y - gate.y - 44) - 74));
            if (room <= most) continue;
            most = room;
            best = foot;
        }
    }
    return best;
}

/// In 100 by 100 units: the sun stands in the upper left, and is so low that all is warm.
void paintInTheSun(Brush& brush, Thing thing) {
    brush.lit([&] { thing(brush); },
              [&] {
                  brush.graded({10, 10}, 0xa8977c, {95, 95}, 0x948a80);
                  brush.gleam({-1.2f, -0.9f}, 0xfff2c0, 0.7f);
              });
}

void show(Brush& brush, const std::vector<Stand>& stands, const land::Plot& land, const land::Climate& climate) {
    constexpr float kVisited = 90;
    /// Of the water's edge.
    constexpr float kDry = -26;
    for (const auto& [thing, foot, size] : stands) {
        // Some reach beyond their place.
        if (!brush.reaches({foot.x - size, foot.y - 1.5f * size, 2 * size, 2 * size})) continue;
        const Point middle = foot - Point{0, 0.16f * size};
        // Many feet have worn the ground around the larger ones.
        if (size > kVisited && land.getDepth(middle - Point{0.5f * size, 0}) < kDry &&
            land.getDepth(middle + Point{0.5f * size, 0}) < kDry)
            brush.ellipse(middle, 0.62f * size, 0.3f * size)
                .fillOut(climate.road.middle, climate.road.middle, 0.95f, 0);
        brush.ellipse(middle + Point{0.26f * size, 0.05f * size}, 0.46f * size, 0.13f * size)
            .fillOut(climate.shadow, climate.shadow, 0.55f, 0);
        brush.soft(2, [&] {
            brush.ellipse(middle + Point{0.05f * size, 0.04f * size}, 0.36f * size, 0.1f * size)
                .fill(climate.shadow, 0.26f);
        });
        brush.within({foot.x - size / 2, foot.y - size, size, size},
                     [&, paint = thing] { paintInTheSun(brush, paint); });
    }
}

/// Sparks rise over burning land, and smoke drifts away from its middle.
void smoulder(Brush& brush, Point home, float size) {
    Dice dice(9);
    brush.ellipse(home - Point{0, 30}, 1.5f * size, 1.1f * size).fillOut(0xff9a3a, 0xd9501e, 0.4f, 0);
    brush.soft(18, [&] {
        for (int i = 0; i < 9; ++i) {
            const float way = static_cast<float>(i) / 8;
            const Point at =
                home + Point{size * (0.15f + 0.55f * way + dice.between(-0.1f, 0.1f)), -size * (0.75f + 0.5f * way)};
            brush.ellipse(at, size * (0.1f + 0.13f * way), size * (0.07f + 0.07f * way)).fill(0x1c1414, 0.3f);
        }
    });
    for (int i = 0; i < 60; ++i) {
        const Point at{dice.between(0, brush.width()), dice.between(0, brush.height())};
        const float spark = dice.between(0.8f, 2);
        light::glow(brush, at, spark * 5, 0xff7a20, 0.5f);
        brush.circle(at, spark).fill(0xffe08a, 0.9f);
    }
}

/// What takes long to find out.
struct Scene {
    land::Lie lie;
    land::Climate climate;
    land::Plot land;
    std::vector<Stand> stands;
    Stand home;
};

Scene createScene(const Chapter& chapter, int number, const Size& size) {
    std::vector<Stand> stands = listStands(chapter, number, size.width);
    const Stand home = stands.back();
    const land::Lie lie = scale(chapter.lie, stands);
    const land::Climate climate = getClimate(chapter.tint);
    const land::Plot land(climate, lie, size);
    Dice dice(static_cast<unsigned>(number + 20));
    for (const Scatter& kind : chapter.scatters) scatter(stands, kind, land, size, dice);
    for (size_t i = 1; chapter.hasLamps && i < lie.stops.size(); ++i) {
        if (const std::optional<Point> foot = findLampPost(lie.stops, i)) stands.push_back({lamp, *foot, 56});
    }
    // Those in front hide those behind.
    std::ranges::sort(stands, {}, [](const Stand& stand) { return stand.foot.y; });
    return {lie, climate, land, stands, home};
}

/// Its picture is painted in several parts, which share it.
const Scene& getScene(int number, const Size& size) {
    static std::mutex mutex;
    static std::map<int, Scene> scenes;
    const std::lock_guard lock(mutex);
    const auto known = scenes.find(number);
    return known != scenes.end() ? known->second
                                 : scenes.emplace(number, createScene(getChapter(number), number, size)).first->second;
}

/// All of its land: a path leads over it to the home of its master.
void paintGround(Brush& brush, const Subject& subject) {
    const Size size{brush.width(), brush.height()};
    const Scene& scene = getScene(subject.number, size);
    // Water mirrors what lies a little behind it.
    constexpr float kMirrored = 40;
    const Rect sight = brush.sight();
    const float top = std::floor(sight.y) - kMirrored;
    const Rect seen{0, top, size.width, std::ceil(sight.top()) - top};
    scene.land.paint(brush, seen);
    if (scene.lie.isSea) drownedCourts(brush, scene.land);
    lay(brush, scene.land, scene.lie, scene.climate);
    if (getChapter(subject.number).isSmouldering) smoulder(brush, scene.home.foot, scene.home.size);
    show(brush, scene.stands, scene.land, scene.climate);
    // The sun stands in the upper left, and the farthest corners lie in the shade.
    brush.sunlit([&] {
        brush.box(brush.all()).fillAlong({0, 0}, 0x988c78, {size.width, size.height}, 0x3c4468, 0.25f, 0.45f);
    });
}

/// The chapter's country on both sides of a road that leads through it from left to right, past all its gates.
Chapter lookAhead(int number, const Size& size) {
    Chapter ahead = getChapter(number);
    const size_t count = ahead.lie.stops.size();
    land::Lie lie{.isSea = ahead.lie.isSea, .woods = ahead.lie.woods, .hasDunes = ahead.lie.hasDunes};
    for (size_t i = 0; i < count; ++i) {
        const Point stop = getStopAhead(i, count);
        lie.stops.push_back({stop.x * size.width / kCell, stop.y * size.height / kCell});
    }
    ahead.lie = lie;
    ahead.size = std::min(0.15f, 1.3f / static_cast<float>(count));
    ahead.home = 0.2f;
    ahead.landmarks.clear();
    ahead.scatters.clear();
    return ahead;
}

/// It lies behind the crest of a hill, where others may stand.
void paintAhead(Brush& brush, const Subject& subject) {
    const Size size{brush.width(), brush.height()};
    const Scene scene = createScene(lookAhead(subject.number, size), subject.number, size);
    settlement::Line crest;
    for (int i = -1; i <= 13; ++i) {
        const auto bend = static_cast<float>(i);
        crest.push_back({bend / 12 * size.width, 30 + 6 * std::sin(1.7f * bend)});
    }
    crest = settlement::soften(crest);
    settlement::Line hill(crest);
    hill.push_back({size.width + 90, size.height + 9});
    hill.push_back({-90, size.height + 9});
    brush.polygon(hill).inside([&] { scene.land.paint(brush, brush.all()); });
    show(brush, scene.stands, scene.land, scene.climate);
}

/// What stands at a gate, alone: the number is the chapter's, and behind it two digits of the gate's.
void paintStop(Brush& brush, const Subject& subject) {
    const std::span<const stops::Thing> all = stops::list(subject.number / 100);
    const size_t gate = std::min(static_cast<size_t>(subject.number % 100), all.size() - 1);
    const float size = brush.height();
    brush.ellipse({0.54f * size, 0.86f * size}, 0.5f * size, 0.1f * size).fillOut(0x101a14, 0x101a14, 0.6f, 0);
    brush.within({0.04f * size, 0.06f * size, 0.92f * size, 0.92f * size}, [&] { paintInTheSun(brush, all[gate]); });
}

/// Its master's home.
void paintSign(Brush& brush, const Subject& subject) {
    const float size = 0.88f * brush.height();
    const float middle = brush.width() / 2;
    brush.ellipse({middle + 0.1f * size, 0.86f * brush.height()}, 0.5f * size, 0.12f * size)
        .fillOut(0x101a14, 0x101a14, 0.6f, 0);
    brush.within({middle - size / 2, 0.94f * brush.height() - size, size, size},
                 [&] { paintInTheSun(brush, stops::list(subject.number).back()); });
}

}  // namespace

const std::vector<Point>& getGates(int chapter) {
    return getChapter(chapter).lie.stops;
}

}  // namespace chapters

void kind::chapterGround(Brush& brush, const Subject& subject) {
    chapters::paintGround(brush, subject);
}

void kind::chapterAhead(Brush& brush, const Subject& subject) {
    chapters::paintAhead(brush, subject);
}

void kind::chapterStop(Brush& brush, const Subject& subject) {
    chapters::paintStop(brush, subject);
}

void kind::chapterSign(Brush& brush, const Subject& subject) {
    chapters::paintSign(brush, subject);
}
