/*
 * Paints the land around the town, from one function that gives colour and height for a point on
 * the ground. Country::getSpot layers river, fields, quarry, hill, roads and pond, and lay hands
 * it with the trees to a Terrain, whose picture becomes the lowest layer. On top of that,
 * paintFarmland sets flowers, rails, sights and houses, from back to front. Farmland works out the
 * roads first, then houses, ground, woods and flowers, since each later step keeps clear of the
 * earlier ones. Places such as kSites, kSights, kHill and getRiver are shared by the painting and
 * by the tests for free ground, so moving one moves both.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Shared.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/land/Chart.h"
#include "sandbox/painter/land/LandGround.h"
#include "sandbox/painter/land/LandModels.h"
#include "sandbox/painter/land/LandPieces.h"
#include "sandbox/painter/land/LandTiles.h"
#include "sandbox/painter/land/Marvels.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/town/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

/// Where its picture begins on the left, and ends on the right.
constexpr float kStart = -128;
constexpr float kWide = 1280;
// It is 1408 wide, because the width counts from kStart and not from 0.
constexpr Rect kAll{kStart, 0, kWide - kStart, 1024};

/// In winter the same land lies under snow: so much of it each kind of ground has.
enum class Season : uint8_t { Summer, Winter };
constexpr Terrain::Light kWinterLight{0x88827a, 0x666e80};
constexpr float kOnMeadow = 0.95f;
// The pond and the bare top of the castle's hill take this share too.
constexpr float kOnQuarry = 0.8f;
constexpr float kOnRoad = 0.5f;
constexpr float kOnRock = 0.1f;

// Blends the ground towards snow, whose tone follows the green channel of the ground: up to 70 it
// is kShade, from 170 on kLight. With a share of 0.95 a twentieth of the old colour is left, yet
// furrows and hedges can still be told apart by the tone.
uint32_t snowOn(uint32_t ground, float share) {
    constexpr uint32_t kShade = 0x8cacdc;
    constexpr uint32_t kLight = 0xd6e4f8;
    // What is dark or light below it still shows.
    const auto green = static_cast<float>(ground >> 8 & 0xff);
    return mixed(ground, mixed(kShade, kLight, smooth(70, 170, green)), share);
}

/// The castle, the trial tower and the wild land. Farms and smelters stand on fields.
constexpr Site kSites[] = {{{720, 450}, 250}, {{750, 700}, 150}, {{550, 270}, 110}, {{950, 270}, 110},
                           {{550, 420}, 150}, {{600, 670}, 150}, {{950, 670}, 150}, {{950, 420}, 150}};

/// Around whatever can be tapped lies open land, from which it stands out.
bool isQuiet(Point at) {
    constexpr float kRoom = 52;
    // Below it stands what it is called.
    constexpr Point kName{0, 40};
    // The open land is an ellipse around a point 40 below the site, flatter than wide because y
    // counts 1.2 times. For the castle with size 250 it reaches 0.42 * 250 + 52 = 157 to the sides
    // and about 131 up and down.
    return std::ranges::any_of(kSites, [&](const Site& site) {
        const Point way = at - site.middle - kName;
        return std::hypot(way.x, 1.2f * way.y) < 0.42f * site.size + kRoom;
    });
}

/// What one sees from afar and may wonder about. Roads lead there.
struct Sight {
    void (*thing)(Brush&);
    // The middle of the lower edge of the square it is painted in. As y grows downwards, the
    // square reaches from foot.y - size to foot.y.
    Point foot;
    float size;
};
constexpr Sight kSights[] = {
    {building::chapel, {985, 152}, 92},
    {[](Brush& brush) { land::marvel::giantsBones(brush, 0); }, {575, 940}, 120},
    {building::appleGarden, {812, 352}, 82},
    {[](Brush& brush) { land::marvel::lostCastle(brush, 0); }, {420, 988}, 124},
};

bool isBeforeSight(Point at) {
    // The ellipse lies around a point 0.2 of the size above the foot, so it covers the thing
    // itself as well as the ground in front. The chapel with size 92 keeps about 55 free to each
    // side and 46 up and down.
    return std::ranges::any_of(kSights, [at](const Sight& sight) {
        const Point way = at - sight.foot + Point{0, 0.2f * sight.size};
        return std::hypot(way.x, 1.2f * way.y) < 0.6f * sight.size;
    });
}

std::vector<Street> layRoads() {
    // Roads that meet name the same point: {815, 590} ends two of them and starts a third. Whoever
    // moves such a point must move it in all of them, or a gap opens. The two narrow ones lead to
    // the chapel and to the lost castle.
    return {
        {soften({{1096, -20}, {1040, 90}, {985, 158}, {905, 150}, {835, 162}}), 11},
        {soften({{430, 858}, {418, 896}, {424, 960}}), 11},
        {soften({{0, 545}, {130, 522}, {250, 518}, {400, 535}, {500, 560}, {640, 606}, {735, 600}, {815, 590}}), 22},
        {soften({{815, 590}, {900, 575}, {1000, 560}, {1090, 568}, {1152, 572}, {1214, 568}, {1310, 540}}), 22},
        {soften({{796, 508}, {826, 545}, {815, 590}}), 20},
        {soften({{690, 604}, {704, 680}, {696, 770}, {710, 880}, {660, 1024}}), 18},
        {soften({{696, 770}, {590, 848}, {430, 858}, {300, 850}, {150, 858}, {0, 880}}), 16},
        {soften({{500, 560}, {470, 470}, {470, 380}, {500, 190}, {460, 0}}), 18},
    };
}

/// Ore leaves the quarry on rails.
std::vector<Line> layRails() {
    // Both tracks begin inside the quarry and run on to x -160, beyond the left edge of the
    // picture at -128, so no end of a rail shows there.
    return {soften({{462, 318}, {400, 314}, {300, 308}, {160, 314}, {-20, 308}, {-160, 312}}),
            soften({{456, 402}, {380, 402}, {300, 396}, {160, 402}, {-20, 396}, {-160, 400}})};
}

void paintRails(Brush& brush, const Line& way) {
    // The bed comes first, then the sleepers, and the rails last, because each lies on the one
    // before.
    brush.path(way).line(0x8a7650, 16, 0.25f);
    // Starting 100 away lets the very first point pass the test for distance, so a sleeper lies
    // right at the beginning.
    Point last = way.front() + Point{100, 0};
    for (size_t i = 1; i < way.size(); ++i) {
        const Point leg = way[i] - way[i - 1];
        // It feels its way in steps of 2 and lays a sleeper once the last one is at least 9 away,
        // which makes 10 on a long straight leg. As last is kept from leg to leg, the rhythm goes
        // on around bends. A leg without length is skipped, so nothing is divided by 0.
        for (float along = 0; along < leg.length(); along += 2) {
            const Point at = way[i - 1] + leg * (along / leg.length());
            if ((at - last).length() < 9) continue;
            last = at;
            // Sleepers stand upright in the picture whatever the direction of the track, which
            // fits as long as it runs nearly level.
            brush.path({at - Point{0, 6}, at + Point{0, 6}}).line(kWood.dark, 3.4f, 0.75f).line(kWood.middle, 2);
        }
    }
    // The rails are moved apart in y alone. On a steep track they would close up, so layRails has
    // to stay nearly level.
    for (const float side : {-3.5f, 3.5f}) {
        Line rail = way;
        for (Point& at : rail) at = at + Point{0, side};
        brush.path(rail).line(kIron.dark, 2.2f, 0.85f).line(kSteel.light, 0.9f);
    }
}

/// Stony ground, where the smelters stand.
const Line& getQuarry() {
    // The last point repeats the first to close the ring, which the tests with isInside rely on.
    // It is built once and kept, because addQuarry asks for it again and again.
    static const Line border = soften({{-160, 246},
                                       {120, 222},
                                       {300, 230},
                                       {440, 214},
                                       {470, 290},
                                       {452, 380},
                                       {468, 470},
                                       {330, 492},
                                       {150, 480},
                                       {-160, 496},
                                       {-160, 246}});
    return border;
}

// The point is the middle of its foot, and the size is its width; it rises to 0.66 of that.
// Shadow, body and the bright facet at the upper left are painted in this order.
void boulder(Brush& brush, Point at, float size) {
    brush.ellipse(at + Point{size * 0.3f, 0}, size * 0.75f, size * 0.26f).fill(0x1b2140, 0.25f);
    brush
        .polygon({at + Point{-size * 0.5f, 0}, at + Point{-size * 0.4f, -size * 0.42f},
                  at + Point{-size * 0.05f, -size * 0.66f}, at + Point{size * 0.36f, -size * 0.4f},
                  at + Point{size * 0.5f, 0}})
        .shade(kStone, 1.2f);
    brush
        .polygon({at + Point{-size * 0.4f, -size * 0.42f}, at + Point{-size * 0.05f, -size * 0.66f},
                  at + Point{0, -size * 0.3f}})
        .fill(0xffffff, 0.25f);
}

/// The castle's hill.
constexpr Point kHill{738, 520};
// Half its width and half its height. The slopes go on to 1.5 times this far, see raiseHill.
constexpr Size kHillReach{140, 66};

/// An open pit goes down in steps.
constexpr Point kPit{385, 452};
constexpr Size kPitReach{66, 30};

// Just the loose things: floor, terraces and pit belong to the ground and come from addQuarry. The
// ore is placed relative to kPit, so it stays in the pit when that moves.
void quarry(Brush& brush) {
    for (const Point ore : {Point{-34, 12}, Point{30, 10}, Point{6, 16}})
        brush.star(kPit + ore, 4, 4.6f, 2).fill(0xd7ecfa).line(0x4d6478, 0.8f);
    for (const auto& [at, size] : {std::pair{Point{458, 262}, 26.0f},
                                   {Point{446, 300}, 18.0f},
                                   {Point{312, 474}, 20.0f},
                                   {Point{454, 420}, 22.0f},
                                   {Point{12, 486}, 24.0f},
                                   {Point{150, 490}, 15.0f}})
        boulder(brush, at, size);
}

/// It winds between the player's land and his neighbours', and flows straight below the bridge.
const Line& getRiver() {
    // Both ends lie outside the picture's height of 0 to 1024, so the river has no visible
    // beginning or end.
    static const Line river = soften({{1200, -60},
                                      {1190, 50},
                                      {1146, 170},
                                      {1130, 290},
                                      {1162, 410},
                                      {1153, 510},
                                      {1152, 620},
                                      {1184, 730},
                                      {1200, 830},
                                      {1164, 930},
                                      {1126, 1090}});
    return river;
}
constexpr float kHalfRiver = 42;

/// To its nearer bank; below 0 in the water.
float getWayToRiver(Point from) {
    constexpr float kNearest = 900;
    // Left of 900 the exact way doesn't matter and the costly search is spared. The river's middle
    // comes no further left than about 1126, so its bank is still over 180 away there, while
    // callers care about 70 at most. Don't take the 900 for a real distance.
    return from.x < kNearest ? kNearest : distance(getRiver(), from) - kHalfRiver;
}

/// Something broad and calm on the meadows between the places that matter.
struct Patch {
    Point middle;
    Size reach;

    /// 1 in its middle, 0 on its edge.
    float depth(Point at) const {
        return 1 - std::hypot((at.x - middle.x) / reach.width, (at.y - middle.y) / reach.height);
    }
};
constexpr Patch kFields[] = {{{668, 318}, {98, 74}},
                             {{838, 800}, {84, 62}},
                             {{560, 560}, {60, 34}},
                             {{960, 612}, {74, 32}},
                             {{955, 436}, {104, 66}}};
constexpr Patch kPond{{806, 672}, {40, 19}};

/// The ground with all that rises from it or sinks into it.
class Country {
public:
    // Draws all that people have built or trodden into a chart with a meaning for each colour
    // channel, which wear reads back point by point.
    Country(const std::vector<Street>& roads, const std::vector<Thing>& things, Season season)
        : m_eSeason(season), m_oChart([&](Brush& brush) {
              // Trodden ground is green, and the ruts of carts are blue.
              brush.soft(4, [&] {
                  drawYards(brush, things, 0x00ff00);
                  for (const Street& road : roads) brush.path(road.line).line(0x00ff00, road.width + 3);
              });
              // A line of green and blue is covered in its middle by a narrower one of green
              // alone, which leaves two ruts. On a road 20 wide these are 12.4 and 6, so each rut
              // is 3.2 wide. Green stays in all of it, so the ruts count as trodden too.
              for (const Street& road : roads)
                  brush.path(road.line).line(0x00ffff, road.width * 0.62f).line(0x00ff00, road.width * 0.3f);
              // Roofs come last and lie over yards and roads. In wear, red is their height.
              drawRoofs(brush, things);
          }) {}

    // Gives colour and height of one point. The river returns early; on land the steps build on
    // each other, so their order matters: first the soil with its snow, then what reshapes it,
    // then what wears it down, and at last the pond, which replaces everything.
    Terrain::Spot getSpot(Point at) const {
        // One wobble for nearly all borders. The helpers get it passed on, so each edge is bent by
        // the same broad and small waves instead of running like a ruler.
        const float rough = 5 * m_oBends.at(at) + 3 * m_oRagged.at(at);
        const float toRiver = getWayToRiver(at) + 2 * rough;
        if (toRiver < 0) {
            // Squeezing x to 0.4 and stretching y to 1.7 draws the pattern out sideways, so it
            // looks like ripples instead of spots.
            const float ripple = m_oRagged.at({at.x * 0.4f, at.y * 1.7f + 0.1f * rough});
            const uint32_t water = mixed(m_oLand.water.top, m_oLand.water.bottom, smooth(-4, -26, toRiver));
            // Sand shines through where it is shallow.
            return {.height = 0,
                    .color = mixed(mixed(0xa8b890, water, smooth(0, -9, toRiver)), 0xfff6e0,
                                   0.22f * smooth(0.25f, 0.7f, ripple)),
                    .isWater = true};
        }
        // Around the player's farms every patch is ploughed.
        const bool isQuarry = at.x < 500 && at.y < 530;
        const float toFarms = at.x - 490 - 2 * rough;
        // That leaves the farms the land left of about x 490, from y 530 at the quarry down to
        // 860.
        const land::Ground& ground = isQuarry || toFarms > 0 || at.y > 860 ? m_oMeadow : m_oFarms;
        Terrain::Spot spot = ground.getSpot(at + Point{0, 300});
        // Comparing addresses tells which ground was taken. The villagers' fields belong in the
        // meadow alone, not on top of the player's farms.
        if (&ground == &m_oMeadow) plough(spot, at, rough);
        // Flattens the ground around a height of 3: what was 8 becomes 5, and 3 stays.
        spot.height = 3 + 0.4f * (spot.height - 3);
        if (std::abs(toFarms) < 2 && at.y > 560 && at.y < 840) {
            // A hedge closes them in.
            spot.color = mixed(m_oLand.hedge.dark, m_oLand.hedge.middle, 0.5f + m_oGrains.at(at));
            // Raised here, before the snow below, so in winter the hedge turns white along with
            // the ground.
            spot.height += 5;
        }
        // In some places grass grows down to the water.
        const float sand = std::clamp(8 + 16 * m_oBends.at(at), 2.0f, 14.0f);
        spot.color = inSeason(mixed(0xb0a074, spot.color, smooth(0, sand, toRiver)), kOnMeadow);
        // Water has a height of 0, so the land must sink to 0 at the bank or a wall would stand
        // there. From 70 away it has its full height.
        spot.height *= smooth(0, 70, toRiver);
        // The snow already lies in spot.color from here on. New colours go through inSeason before
        // they are mixed in; those that don't, like the dark of the pit, stay free of snow.
        addQuarry(spot, at, rough);
        raiseHill(spot, at, rough);
        wear(spot, at);
        fillPond(spot, at, rough);
        return spot;
    }

    /// Neither ploughed nor under water, nor on the castle's hill.
    static bool isMeadow(Point at) {
        // The limit of -0.3 is where fillPond begins to change the ground, and 0.9 of the hill's
        // reach lies just outside its sandy top, which ends at 0.8. Change them together, or
        // flowers grow on mud and sand.
        const Point way = at - kHill;
        return kPond.depth(at) < -0.3f && std::hypot(way.x / kHillReach.width, way.y / kHillReach.height) > 0.9f &&
               std::ranges::none_of(kFields, [at](const Patch& field) { return field.depth(at) > 0; });
    }

private:
    static constexpr float kCliff = 74;

    // Each caller says how much snow its kind of ground holds; in summer the colour comes back as
    // it was.
    uint32_t inSeason(uint32_t ground, float snow) const {
        return m_eSeason == Season::Winter ? snowOn(ground, snow) : ground;
    }

    /// Fields of the villagers, which end softly in the meadows.
    void plough(Terrain::Spot& spot, Point at, float rough) const {
        constexpr float kStrongest = 0.8f;
        // There all of it is ploughed.
        constexpr Point kFarmed{250, 1000};
        // Changes the colour but not the height. At most 0.8 of the crops is mixed in, so some
        // meadow shows through, and towards the edge they fade out over a depth of 0.16.
        for (const Patch& field : kFields) {
            const float share = kStrongest * smooth(0, 0.16f, field.depth(at) + 0.008f * rough);
            // Every field reads the crops around the same point, kFarmed, whatever its own place,
            // so a smaller field shows a smaller cut of the same pattern.
            if (share > 0) spot.color = mixed(spot.color, m_oCrops.getSpot(at - field.middle + kFarmed).color, share);
        }
    }
    void fillPond(Terrain::Spot& spot, Point at, float rough) const {
        // The depth decides in stages: below -0.3 nothing happens, up to 0 the bank sinks and
        // turns to mud, and from 0 on there is water.
        const float depth = kPond.depth(at) + 0.02f * rough;
        if (depth < -0.3f) return;
        spot.height *= smooth(0, -0.3f, depth);
        spot.color = mixed(spot.color, 0x8c7c58, 0.7f * smooth(-0.2f, 0, depth));
        if (depth < 0) return;
        // It is duller than the river.
        constexpr uint32_t kDuckweed = 0x5c8c78;
        const uint32_t water = mixed(m_oLand.water.top, m_oLand.water.bottom, 0.3f + 0.5f * smooth(0, 0.6f, depth));
        // Unlike the river, it takes snow in winter and so looks frozen.
        spot = {.height = 0, .color = inSeason(mixed(water, kDuckweed, 0.45f), kOnQuarry), .isWater = true};
    }
    /// Feet and wheels have worn away the grass.
    void wear(Terrain::Spot& spot, Point at) const {
        const Chart::Shares chart = m_oChart.at(at);
        if (chart.red > 0.02f) {
            // Under a roof nothing of the ground is kept: the spot becomes a block as high as the
            // chart says. The house itself is painted over it later.
            spot = {.height = kHighest * chart.red, .color = 0x7a6454};
            return;
        }
        const float grain = m_oGrains.at(at);
        // The chart fades softly at the edges, and the waves shift where the fade counts as worn.
        // Where green is 0.5 and the grain 0, m_oRagged at 0.5 gives 0.6 and bare earth, while at
        // -0.5 it gives 0.4 and grass.
        const float worn = smooth(0.4f, 0.6f, chart.green + 0.2f * m_oRagged.at(at) + 0.16f * grain);
        const float light = 0.3f + 0.45f * chart.blue + 0.5f * m_oBends.at(at) + 0.8f * grain;
        spot.color = mixed(spot.color, inSeason(mixed(0x80705c, 0xc8b290, std::clamp(light, 0.0f, 1.0f)), kOnRoad),
                           0.94f * worn);
        // Worn ground lies 0.6 lower, and 1.3 in the ruts where blue is full.
        spot.height -= worn * (0.6f + 0.7f * chart.blue);
    }
    uint32_t getRock(Point at, float height) const {
        // The sine runs through one light and one dark band in about 16 units of height, which
        // looks like layers of stone. Shifting the point by the height breaks these up differently
        // on each level.
        const float layer = 0.5f + 0.2f * std::sin(height * 0.4f) + 0.9f * m_oRagged.at(at - Point{0, height});
        return inSeason(mixed(0xa88468, 0xf0d2a0, std::clamp(layer, 0.0f, 1.0f)), kOnRock);
    }
    /// Where the land was cut away stands a cliff with a ledge, and the ground before it goes down in terraces.
    void addQuarry(Terrain::Spot& spot, Point at, float rough) const {
        // Leaves early for most of the land; the cliff and the ring of getQuarry both lie within
        // these limits.
        if (at.x > 540 || at.y > 520) return;
        // How far the point lies above the cliff's foot, which winds around y 232. At y 200 it is
        // 32 without waves; below the foot it is negative.
        const float edge = 232 + 2 * rough + 10 * m_oBends.at({at.x * 2, 0}) + 9 * m_oRagged.at(at * 0.7f) - at.y;
        const float ledge = 20 + 12 * m_oBends.at({at.x * 1.4f, 300});
        // The cliff climbs in three walls, whose shares add up to 1: 0.26 at its foot, 0.26 from 8
        // on, and 0.48 behind the ledge. So 32 above the foot, with the ledge at 20, has the full
        // 74. Between x 310 and 452 it runs out to nothing.
        const float above =
            (0.26f * smooth(0, 5, edge) + 0.26f * smooth(8, 13, edge) + 0.48f * smooth(ledge, ledge + 10, edge)) *
            smooth(452, 310, at.x + 2 * rough);
        spot.height += kCliff * above;
        const bool isSteep = edge < 13 || (edge > ledge - 1 && edge < ledge + 10);
        // Being below 13 is also true of the quarry's floor, so the check of above keeps rock to
        // the walls.
        if (isSteep && above > 0.01f) spot.color = getRock(at, spot.height);
        // Cliff and the land on it are done. The rest is the floor, and its border wobbles as
        // well.
        if (edge >= 0 || !isInside(getQuarry(), at + Point{rough, rough} * 2)) return;
        const float grain = m_oGrains.at(at);
        const float dust = std::clamp(0.5f + 0.12f * rough + 0.4f * grain, 0.0f, 1.0f);
        // Here and there grass comes back.
        const float bare = 0.94f * smooth(0.38f, 0.24f, m_oBends.at(at * 1.3f) + 0.3f * m_oRagged.at(at));
        spot.color = mixed(spot.color, inSeason(mixed(0x948070, 0xd0bc9c, dust), kOnQuarry), bare);
        // Sets the height anew instead of adding to it, so terraces and pit start from an even
        // floor.
        spot.height = 2 + 2.5f * m_oBends.at(at * 2) + 0.6f * m_oRagged.at(at) + 0.1f * grain;
        // All that lies above a terrace line is raised by 8, so above y 336 it adds up to 16. The
        // steps flatten out between x 430 and 470.
        for (const float terrace : {336.0f, 424.0f}) {
            const float way = terrace + 3 * rough - at.y;
            spot.height += 8 * smooth(0, 5, way) * smooth(0, 40, 470 - at.x);
            // A step of 8 covers just half a band of getRock. With three times the height it shows
            // one and a half, so the layers are still seen.
            if (way > 0 && way < 5) spot.color = getRock(at, 3 * spot.height);
        }
        digPit(spot, at, rough);
    }
    /// It goes down in steps.
    static void digPit(Terrain::Spot& spot, Point at, float rough) {
        const float deep = 1 - std::hypot((at.x - kPit.x) / kPitReach.width, (at.y - kPit.y) / kPitReach.height);
        if (deep < 0) return;
        // The whole part counts steps, and the first 0.3 of the next one is its steep wall. At a
        // depth of 0.6 without roughness this is 2.4, so 2 steps and a finished third: 7 * 3 = 21
        // down. In the middle it is 28.
        const float step = 4 * deep + 0.1f * rough;
        spot.height -= 7 * (std::floor(step) + smooth(0, 0.3f, step - std::floor(step)));
        spot.color = mixed(spot.color, 0x4c3c34, 0.7f * deep);
    }
    void raiseHill(Terrain::Spot& spot, Point at, float rough) const {
        const Point way = at - kHill;
        const float out = std::hypot(way.x / kHillReach.width, way.y / kHillReach.height) + 0.008f * rough;
        if (out > 1.5f) return;
        // Its grassy slopes run out into the meadows.
        const float rise = smooth(1.5f, 0.7f, out);
        // Blending towards 22 instead of adding makes the top level for the castle, whatever the
        // meadow was like. It is reached at 0.7 of the reach and starts at 1.5.
        spot.height = spot.height * (1 - rise) + 22 * rise;
        const float sand = std::clamp(0.5f + 0.1f * rough + m_oGrains.at(at), 0.0f, 1.0f);
        spot.color =
            mixed(spot.color, inSeason(mixed(0x94805c, 0xc4a880, sand), kOnQuarry), 0.8f * smooth(0.8f, 0.4f, out));
    }

    Season m_eSeason;
    const land::Climate& m_oLand = land::climateOf(2);
    land::Ground m_oFarms{land::quiet(homeland(1)), {1200, 1000}};
    land::Ground m_oCrops{homeland(1), {1200, 1000}};
    land::Ground m_oMeadow{land::quiet(homeland(-1)), {1200, 1000}};
    // Waves at three scales, from broad bends to single grains. They are made once with the
    // country, because getSpot needs them for each point it is asked about.
    land::model::Waves m_oBends{{1152, 1024}, 60, 401};
    land::model::Waves m_oRagged{{1152, 1024}, 11, 402};
    land::model::Waves m_oGrains{{1152, 1024}, 3, 404};
    Chart m_oChart;
};

/// Trees stand in groves, well away from all that matters.
std::vector<Terrain::Crown> growWoods(const std::vector<Street>& roads, const std::vector<Thing>& houses) {
    // The land is a grid with cells of 13, and each can hold one tree. Columns from -11 to 98
    // reach from x -143 to 1287, a little beyond the picture on both sides, and the rows go down
    // to 1092.
    constexpr float kApart = 13;
    constexpr int kRows = 84;
    constexpr int kFirstColumn = -11;
    constexpr int kColumns = 99;
    const land::Climate& climate = land::climateOf(2);
    const land::model::Waves groves({1152, 1024}, 150, 405);
    const land::model::Waves edges({1152, 1024}, 40, 406);
    // True where no tree may stand.
    const auto isOpen = [&](Point foot) {
        const bool isFarmed = foot.x < 500 && foot.y < 870;
        // Beyond its edge a road goes straight on.
        const Point onRoads{std::max(foot.x, 0.0f), foot.y};
        if (isFarmed || isQuiet(foot) || isBeforeSight(foot) || getWayToRiver(foot) < 15 ||
            distance(roads, onRoads) < 14)
            return true;
        return std::ranges::any_of(houses, [foot](const Thing& house) {
            const Point way = house.foot - Point{0, 0.2f * house.size} - foot;
            return std::hypot(way.x, 1.4f * way.y) < house.size;
        });
    };
    std::vector<Terrain::Crown> woods;
    for (int row = 0; row < kRows; ++row) {
        for (int column = kFirstColumn; column < kColumns; ++column) {
            // The luck depends on cell and seed alone, so the woods are the same each time, and a
            // change to one use of it leaves the others as they are.
            const auto luck = [&](int seed) { return chance(column, row, seed); };
            const Point foot =
                Point{static_cast<float>(column) + luck(61), static_cast<float>(row) + luck(62)} * kApart;
            // Broad waves decide where a grove is, and finer ones at 0.3 fray its edge. This is
            // asked first, so the longer test is spared wherever there is no grove.
            if (groves.at(foot) + 0.3f * edges.at(foot) < 0.1f || isOpen(foot)) continue;
            woods.push_back(land::model::tree(climate, foot, 0.9f + 0.5f * luck(63), luck(64) < 0.25f, luck(65)));
        }
    }
    return woods;
}

// Paints just the part that is in sight, at the sharpness the brush needs.
void lay(Brush& brush, const Country& country, const std::vector<Terrain::Crown>& woods, Season season) {
    const Rect sight = brush.sight();
    const Point start{std::floor(sight.x), std::floor(sight.y)};
    // Rounded outwards to whole units, so no strip at the edge stays empty. A sight from 10.4 to
    // 50.2 starts at 10 and is 41 wide.
    const Rect seen{start.x, start.y, std::ceil(sight.right() - start.x), std::ceil(sight.top() - start.y)};
    // Whoever plays on a large screen sees it as sharp as what stands on it.
    constexpr float kFine = 2;
    const float fineness = brush.pixels() >= kFine ? kFine : Terrain::finenessFor(brush.pixels());
    Terrain terrain(
        seen, 110, [&country](Point at) { return country.getSpot(at); }, fineness);
    // Trees must be in the terrain before look makes the picture of it.
    for (const Terrain::Crown& tree : woods) terrain.grow(tree);
    brush.box(seen).print(terrain.look(season == Season::Winter ? kWinterLight : land::climateOf(2).light), seen);
}

constexpr std::array<uint32_t, 4> kPetals{0xfffdf4, 0xffe05c, 0xff7c5c, 0xd8b4ff};

/// What grows on the open land: grass in tufts, and each kind of flower in drifts of its own.
struct Blossoms {
    Line tufts;
    std::array<Line, kPetals.size()> flowers;

    Blossoms(const std::vector<Street>& roads, const std::vector<Terrain::Crown>& woods) {
        constexpr int kTries = 10'000;
        const land::model::Waves drifts({1152, 1024}, 62, 407);
        const land::model::Waves kinds({1152, 1024}, 170, 408);
        // Strews points over the land and drops those on closed ground. What is left becomes a
        // flower inside a drift, and elsewhere one try in three becomes grass.
        for (int i = 0; i < kTries; ++i) {
            const Point at{kWide * strewn(i, 71), 1024 * strewn(i, 72)};
            if (!isOpen(at, roads, woods)) continue;
            if (drifts.at(at) + 0.16f * strewn(i, 73) < 0.22f) {
                if (i % 3 == 0) tufts.push_back(at);
                continue;
            }
            constexpr auto kLast = static_cast<float>(kPetals.size() - 1);
            const float kind = 2 + 5 * kinds.at(at) + 0.6f * strewn(i, 74);
            // Broad waves choose the kind, so neighbours mostly match. With kinds at 0.1 and
            // strewn at 0.5 it is 2 + 0.5 + 0.3 = 2.8, so kind 2. It has to be clamped before the
            // cast, as a negative number can't become an index.
            flowers[static_cast<size_t>(std::clamp(kind, 0.0f, kLast))].push_back(at);
        }
    }

private:
    // True where something may grow, the other way round than the test of the same name in
    // growWoods.
    static bool isOpen(Point at, const std::vector<Street>& roads, const std::vector<Terrain::Crown>& woods) {
        const bool isFarmed = at.x < 500 && at.y < 870;
        if (isFarmed || !Country::isMeadow(at) || getWayToRiver(at) < 7 || distance(roads, at) < 14) return false;
        return std::ranges::none_of(woods, [at](const Terrain::Crown& tree) {
            const Point way = at - tree.foot;
            // The flowers are painted over the finished picture of the trees. One standing behind
            // a tree would show on its crown, so the whole height above the foot is closed, but
            // just the radius below it.
            return std::abs(way.x) < tree.radius + 2 && way.y < tree.radius && -way.y < tree.height + 2;
        });
    }
};

void bloom(Brush& brush, const Blossoms& blossoms) {
    const auto blades = [&](Point aside, uint32_t color, float opacity) {
        // All blades are gathered into one shape and filled once, so where they cross, the half
        // clear colour doesn't add up.
        brush.gather([&] {
            for (const Point tuft : blossoms.tufts) {
                const Point at = tuft + aside;
                for (const float lean : {-2.0f, 0.2f, 2.2f})
                    brush.sweep({at, at + Point{0.4f * lean, -2.4f}, at + Point{lean, -4.6f}}, 1.1f, 1);
            }
        });
        brush.fill(color, opacity);
    };
    // First the shadows, moved a little to the lower right, then the blades themselves.
    blades({0.8f, 0.5f}, 0x1c4c2c, 0.45f);
    blades({}, 0xc4e07c, 0.6f);
    for (size_t i = 0; i < kPetals.size(); ++i) {
        const auto dots = [&](Point aside, float size) {
            brush.gather([&] {
                for (const Point at : blossoms.flowers[i]) {
                    brush.ellipse(at + aside, size, 0.8f * size);
                    brush.ellipse(at + aside + Point{3, 1.6f}, 0.8f * size, 0.64f * size);
                }
            });
        };
        dots({0.7f, 1.2f}, 1.5f);
        brush.fill(0x1c4c2c, 0.5f);
        dots({}, 1.35f);
        brush.fill(kPetals[i]);
    }
}

void sheep(Brush& brush, Point at) {
    brush.ellipse(at + Point{0, 6}, 10, 3).fill(0, 0.2f);
    brush.ellipse(at, 9, 6).shade(kCloth, 1.2f);
    brush.circle(at + Point{9, -2}, 3.2f).fill(kCoal.middle);
}

/// Where the land rises, and where woods are thick.
struct Range {
    land::Piece::Kind kind;
    Rect area;
    int number;
};
// These are painted by paintFarmland and kept free of houses by settle.
constexpr Range kRanges[] = {
    {land::Piece::Mountains, {560, 92, 270, 176}, 0}, {land::Piece::Mountains, {700, 128, 190, 150}, 1},
    {land::Piece::Wood, {-40, 30, 270, 130}, 0},      {land::Piece::Wood, {210, 20, 280, 140}, 2},
    {land::Piece::Hills, {740, 880, 260, 150}, 0},
};

/// Hamlets along the roads, where they don't hide what can be tapped.
std::vector<Thing> settle(const std::vector<Street>& roads, Dice& dice) {
    // Written as a street, so the same function measures the way to roads and to the river.
    const std::vector<Street> river{{getRiver(), 2 * kHalfRiver}};
    // No house may stand inside these rings: the quarry, the land above its cliff, and the
    // player's farms. The hill and the ranges are added below.
    std::vector<Line> borders{getQuarry(),
                              {{-30, 118}, {496, 118}, {496, 250}, {-30, 250}, {-30, 118}},
                              {{0, 550}, {465, 560}, {465, 845}, {0, 850}, {0, 550}}};
    Line hill;
    // A full turn is about 6.28, so going up to 6.4 closes the ring.
    for (const float turn : steps(0, 6.4f, 0.3f))
        hill.push_back(kHill +
                       Point{1.1f * kHillReach.width * std::cos(turn), 1.2f * kHillReach.height * std::sin(turn)});
    borders.push_back(hill);
    for (const auto& [kind, area, number] : kRanges)
        borders.push_back(
            {area.origin(), {area.right(), area.y}, {area.right(), area.top()}, {area.x, area.top()}, area.origin()});
    constexpr float kFarthest = 60;
    const auto isGround = [&](Point foot, float size) {
        for (const Line& border : borders) {
            // Tests the middle and both sides of the house, so that no corner reaches across a
            // border.
            for (const float side : {-0.4f, 0.0f, 0.4f}) {
                if (isInside(border, foot + Point{side * size, -size * 0.15f})) return false;
            }
        }
        const float way = distance(roads, foot - Point{0, size * 0.35f});
        // Between the hamlets lies open land, and the player's own farms.
        if (foot.x < 300 || !isWood(foot, 0.3f) || isQuiet(foot) || isBeforeSight(foot)) return false;
        // Who walks there isn't seen on a crown or roof.
        if (distance(roads, foot - Point{0, size * 0.8f}) < 3) return false;
        // Near a road, but not on it: a cottage of size 54 stands between about 22 and 60 away.
        return way > size * 0.4f && way < kFarthest && distance(river, foot) > size * 0.3f;
    };
    Settlers settlers(dice, {0, 60, 1152, 980}, {}, isGround);
    // Smoke rises from these two.
    settlers.things = {{Thing::Bakery, {300, 503}, 58}, {Thing::Bakery, {815, 150}, 58}};
    settlers.line(roads, Thing::Cottage, 54, 12);
    // Hay belongs on the player's farms, which isGround refuses, so it is put there by hand.
    for (const Point at : {Point{345, 812}, Point{385, 800}, Point{410, 824}}) {
        settlers.things.push_back({Thing::Hay, at, 38});
    }
    // They are painted in this order, so what stands lower in the picture covers what is behind
    // it.
    std::sort(settlers.things.begin(), settlers.things.end(),
              [](const Thing& one, const Thing& other) { return one.foot.y < other.foot.y; });
    return settlers.things;
}

/// Where everything lies around the town.
template <Season kSeason>
struct Farmland {
    // The order of these members is the order in which they are made, and each uses those above
    // it. Moving one up would let another read it before it exists.
    std::vector<Street> roads = layRoads();
    // A fixed start for the dice gives the same hamlets each time.
    Dice dice{5};
    std::vector<Thing> things = settle(roads, dice);
    Country country{roads, things, kSeason};
    std::vector<Terrain::Crown> woods = growWoods(roads, things);
    Blossoms blossoms{roads, woods};
};

template <Season kSeason>
void paintFarmland(Brush& brush) {
    constexpr bool kIsWinter = kSeason == Season::Winter;
    // Keep it until the end, as things refers into it. Each season is a type of its own and so is
    // shared by itself.
    const auto shared = shareWhilePainting<Farmland<kSeason>>();
    const std::vector<Thing>& things = shared->things;
    // Covers all that is in sight, so it has to come before everything else.
    lay(brush, shared->country, shared->woods, kSeason);
    if (!kIsWinter) bloom(brush, shared->blossoms);
    quarry(brush);
    for (const Line& rails : layRails()) paintRails(brush, rails);
    // Two carts for each track, placed by hand, so they must move along with layRails.
    for (const Point at : {Point{436, 322}, Point{158, 320}, Point{304, 402}, Point{12, 402}})
        prop::cart(brush, at, kSteel);
    for (const Range& range : kRanges) land::paint(brush, 2, range.kind, range.area, range.number);
    // The road has a point right here, and the river flows straight down between y 510 and 620.
    bridge(brush, {1152, 572}, {1.4f, 0});
    for (const Point at : {Point{478, 884}, Point{508, 894}, Point{534, 880}, Point{500, 912}, Point{552, 902}}) {
        sheep(brush, at);
    }
    for (const auto& [thing, foot, size] : kSights) {
        building::inTheSun(brush, 0.3f, [&, paint = thing] {
            brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { paint(brush); });
        });
    }
    // The small ones keep still beside what the player builds.
    brush.lit([&] { std::ranges::for_each(things, [&](const Thing& thing) { paint(brush, thing); }); },
              [&] {
                  // Warm light from the upper left turns into cool shade at the lower right, and
                  // is stronger there.
                  brush.box(kAll).fillAlong({300, 200}, 0xffd08a, {900, 900}, 0x24305c, 0.06f, 0.22f);
              });
    shine(brush, {320, 540});
    // A light haze takes some strength from all that is only landscape.
    brush.box(kAll).fill(kIsWinter ? 0xf4f8ff : 0xa8b488, 0.08f);
    // The castle has a sun of its own.
    brush.ellipse(kHill, 300, 210).fillOut(0xfff0c8, 0xffe8b0, 0.12f, 0);
}

}  // namespace

void countryside(Brush& brush) {
    // The season becomes part of the type here, so summer and winter each get a Farmland of their
    // own.
    brush.isWinter() ? paintFarmland<Season::Winter>(brush) : paintFarmland<Season::Summer>(brush);
}

}  // namespace scenery
