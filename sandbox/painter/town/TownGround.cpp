/*
 * Paints the ground of a town by asking for height and colour at each point of a relief, which is
 * then lit and printed. getSpot() decides in a fixed order: nothing behind the horizon, then
 * water, then roofs, then open ground, whose banks sink and on which the hill is raised last. Open
 * ground is built up in layers, gardens or country first, trodden earth over them, cobbles on top.
 * The charts of the plan say what lies where, and the three waves fray the edges and vary the
 * colours. Points of the relief are kFineness times as fine as units of the town, and heights
 * count in the finer measure.
 */
#include "sandbox/painter/town/TownGround.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"

using namespace ink;

namespace scenery {

namespace {

/// Pixels of the model for each unit of the town.
constexpr float kFineness = 2;

/// Before they begin again: the larger, the broader are its gardens.
constexpr Size kGardens{2000, 1700};
/// So little do furrows and hedges stand out, or they were as loud as the houses.
constexpr float kGardensShow = 0.6f;
constexpr uint32_t kMeadow = 0x6c9a50;
constexpr uint32_t kLawn = 0x74a252;

/// Stones in uneven rows, each a little higher in its middle.
struct Stone {
    float rise;
    uint32_t color;
};
Stone cobbleAt(Point place) {
    const float y = place.y / 2.8f + 0.8f * std::sin(place.x * 0.05f);
    const float row = std::floor(y);
    // Each row is shifted by a chance of its own, so joints of neighbouring rows don't line up.
    const float x = place.x / 4.6f + chance(static_cast<int>(row), 0, 511) + 0.25f * std::sin(place.y * 0.21f);
    const float column = std::floor(x);
    const float across = 1 - std::abs(2 * (x - column) - 1);
    const float down = 1 - std::abs(2 * (y - row) - 1);
    // Both shares are 0 at a joint and 1 in the middle of the stone. A third is enough for the
    // full height, which gives flat tops, and 1.6 makes up for stones being 4.6 wide but 2.8 high,
    // so joints are about equally broad all round.
    const float rise = std::min(3 * std::min(1.6f * across, down), 1.0f);
    const float choice = chance(static_cast<int>(column), static_cast<int>(row), 512);
    return {0.9f * rise + 0.4f * choice, mixed(mixed(0x9c9084, 0xc8bca8, choice), 0x6c6458, 0.5f * (1 - rise))};
}

/// Daisies, buttercups and clover keep together in patches; so much of the grass they hide here.
struct Bloom {
    float shows = 0;
    uint32_t color = 0;
};
Bloom bloomAt(Point place, float patch) {
    if (patch <= 0) return {};
    constexpr float kApart = 5;
    constexpr float kReach = 1.1f;
    constexpr uint32_t kColors[] = {0xfffdf0, 0xffe04c, 0xf4a8d0};
    const Point cell{std::floor(place.x / kApart), std::floor(place.y / kApart)};
    const auto luck = [&cell](int seed) { return chance(static_cast<int>(cell.x), static_cast<int>(cell.y), seed); };
    if (luck(513) > 0.9f * patch) return {};
    // The middle lies 1.25 to 3.75 into its cell of 5, and a flower reaches 1.1, so it never
    // crosses into the next cell, and looking at one cell is enough.
    const Point middle = (cell + Point{0.25f + 0.5f * luck(514), 0.25f + 0.5f * luck(515)}) * kApart;
    // The remainder keeps the index in range, should luck be a full 1.
    return {smooth(kReach, 0.5f * kReach, (place - middle).length()), kColors[static_cast<size_t>(3 * luck(516)) % 3]};
}

}  // namespace

TownGround::TownGround(Plan plan) : m_oPlan(std::move(plan)), m_oGardens(land::quiet(homeland(0.34f)), kGardens) {}

Terrain::Spot TownGround::getCountry(Point place) const {
    // Near woods hide all but some grass.
    const float wooded = smooth(330, 480, place.y);
    const float dry = std::clamp(0.5f + m_oBends.at(place) + 0.5f * m_oGrains.at(place), 0.0f, 1.0f);
    const uint32_t grass = mixed(m_oLand.country[0], m_oLand.country[1], dry);
    const float rise = 2 * m_oBends.at(place);
    if (wooded == 1) return {.height = rise, .color = grass};
    // What lies farther away is smaller.
    const float near = std::clamp((place.y - m_oPlan.horizon + 22) / 150, 0.14f, 1.0f);
    const float beyond = std::max(place.y - m_oPlan.horizon - 128, 0.0f);
    // One step sideways spans nearly 9 units of the fields at the horizon but 1.3 from 128 below
    // it on. There `near` stops growing, and `beyond` takes over to lead on through the fields.
    Terrain::Spot spot = m_oFields.getSpot({600 + (place.x - 576) * 1.3f / near, 400 - 190 / near + 1.3f * beyond});
    spot.height = (spot.height - 10) * 0.5f * near * (1 - wooded) + rise * wooded;
    spot.color = mixed(spot.color, grass, wooded);
    return spot;
}

uint32_t TownGround::earthAt(Point place) const {
    const float dry = 0.55f + 0.4f * m_oBends.at(place) + 0.25f * m_oGrains.at(place);
    return mixed(0x8c7452, 0xb49a70, std::clamp(dry, 0.0f, 1.0f));
}

Terrain::Spot TownGround::getGarden(Point place, float lawn) const {
    Terrain::Spot spot = m_oGardens.getSpot(place * 1.35f + Point{0, 90});
    const uint32_t grass = mixed(kMeadow, kLawn, std::clamp(lawn + 0.3f * m_oGrains.at(place), 0.0f, 1.0f));
    const Bloom bloom = bloomAt(place, m_oBends.at(place * 1.7f) - 0.1f);
    // A lawn of 1 hides the garden altogether; flowers come last and cover both.
    spot.color = mixed(mixed(grass, spot.color, kGardensShow * (1 - lawn)), bloom.color, bloom.shows);
    spot.height = 0.2f * (spot.height - 12) * (1 - lawn);
    return spot;
}

Terrain::Spot TownGround::getGround(Point place, const Chart::Shares& surface, const Chart::Shares& built) const {
    const float grain = m_oGrains.at(place);
    // Added to the shares before they are compared, so streets and paths get uneven edges.
    const float ragged = 0.22f * m_oRagged.at(place) + 0.12f * grain;
    const float trodden = smooth(0.4f, 0.62f, surface.green + surface.red + ragged);
    Terrain::Spot spot;
    if (trodden < 1) {
        spot = built.green > 0.5f ? getGarden(place, built.blue) : getCountry(place);
        // Feet flatten what they tread on.
        spot.height *= 1 - trodden;
    }
    spot.color = mixed(spot.color, earthAt(place), 0.92f * trodden);
    // A narrower step and less fraying than for earth, so paving ends more sharply.
    const float paved = smooth(0.46f, 0.54f, surface.red + 0.4f * ragged);
    if (paved > 0) {
        const Stone stone = cobbleAt(place);
        spot.color = mixed(spot.color, stone.color, 0.9f * paved);
        // Replaces the height below instead of adding to it, so furrows don't show through the
        // stones.
        spot.height = (1.2f + stone.rise) * paved;
    }
    return spot;
}

void TownGround::raiseHill(Terrain::Spot& spot, Point place) const {
    const Hill& hill = m_oPlan.hill;
    const Point way{(place.x - hill.middle.x) / hill.reach.width, (place.y - hill.middle.y) / hill.reach.height};
    const float far = way.x * way.x + way.y * way.y;
    // The slope ends at 1.1, whose square is 1.21, so nothing is lost by leaving here.
    if (far > 1.3f) return;
    const float out = std::sqrt(far);
    const float rise = smooth(1.1f, 1, out);
    spot.height = spot.height * (1 - rise) + hill.height * kFineness * rise;
    // Its wall hides the rest.
    if (out > 1) return;
    const float rough = 0.05f * m_oBends.at(place) + 0.04f * m_oRagged.at(place);
    // Grass grows along its edge, the rest is paved.
    const Stone stone = hill.isPaved ? cobbleAt(place) : Stone{0, earthAt(place)};
    // A paved hill keeps a thin rim of grass; on an unpaved one the bare earth in the middle fades
    // out from half way, with a far more ragged edge.
    const float paved = hill.isPaved ? smooth(0.88f, 0.82f, out + rough) : smooth(0.8f, 0.5f, out + 4 * rough);
    const uint32_t grass = mixed(m_oLand.country[0], m_oLand.country[1], 0.6f + 0.3f * m_oGrains.at(place));
    spot.color = mixed(grass, stone.color, paved);
    spot.height += paved * stone.rise;
}

Terrain::Spot TownGround::getSpot(Point at) const {
    const Point place = at / kFineness;
    // Behind the horizon nothing is seen.
    if (place.y < m_oPlan.horizon) return {.height = -1000, .opacity = 0};
    const Chart::Shares surface = m_oPlan.surface.at(place);
    const Chart::Shares built = m_oPlan.built.at(place);
    // Exactly 0 on dry land, so that raggedness alone can't make a bank there.
    const float bank = surface.blue > 0.02f ? surface.blue + 0.14f * m_oRagged.at(place) : 0;
    if (bank > 0.5f) {
        // Sampled more slowly across than in depth, so ripples lie long and flat.
        const float ripple = m_oGrains.at({place.x * 0.3f, place.y * 1.1f});
        // The sky lies on it here and there.
        const uint32_t deep = mixed(m_oLand.water.top, m_oLand.water.bottom, smooth(0.5f, 0.95f, bank));
        const uint32_t sky =
            mixed(deep, 0xf0d4c0, 0.42f * smooth(-0.3f, 0.7f, m_oBends.at(place * 1.6f) + 0.4f * ripple));
        // Its banks are mirrored in it.
        const uint32_t water = mixed(sky, 0x1c4c40, 0.65f * smooth(0.82f, 0.5f, bank + 0.1f * ripple));
        return {.height = -5 * kFineness,
                .color = mixed(water, 0xfff4dc, 0.2f * smooth(0.2f, 0.7f, ripple)),
                .isWater = true};
    }
    // Nobody sees what lies below a roof.
    if (built.red > 0.02f) return {.height = built.red * kHighest * kFineness, .color = 0x7a6454};
    Terrain::Spot spot = getGround(place, surface, built);
    spot.color = mixed(spot.color, 0x94845c, 0.8f * smooth(0.3f, 0.46f, bank));
    // At a bank of 0.5 the ground has sunk by 10, which is just the level of the water, so the two
    // meet without a step.
    spot.height -= 5 * kFineness * smooth(0.2f, 0.5f, bank);
    raiseHill(spot, place);
    return spot;
}

void TownGround::paint(Brush& brush) const {
    const Rect sight = brush.sight();
    // Water at the upper edge mirrors banks beyond it.
    constexpr float kMirrored = 50;
    // Starts on a whole point of the relief, so its grid stays the same wherever the sight begins.
    const Point start{std::floor(sight.x * kFineness), std::floor((sight.y - kMirrored) * kFineness)};
    const Rect seen{start.x, start.y, std::ceil(sight.right() * kFineness - start.x) + 1,
                    std::ceil(sight.top() * kFineness - start.y) + 1};
    const Terrain terrain(
        seen, 140, [this](Point at) { return getSpot(at); }, Terrain::finenessFor(brush.pixels() / kFineness));
    // The same area in units of the town. It must be derived from the rounded one, or the picture
    // would be shifted against the buildings.
    const Rect area{seen.x / kFineness, seen.y / kFineness, seen.width / kFineness, seen.height / kFineness};
    // Shadows are as soft as those of the buildings.
    const Terrain::Light light{m_oLand.light.sun, mixed(m_oLand.light.shade, m_oLand.light.sun, 0.36f)};
    brush.box(area).print(terrain.look(light), area);
}

}  // namespace scenery
