#include "sandbox/painter/land/LandView.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Models.h"
#include "sandbox/painter/land/LandGround.h"
#include "sandbox/painter/land/LandModels.h"

namespace land {

namespace {

// In the brush's units, and how finely the land is modelled.
constexpr Rect kPart{-32, 4, 250, 116};
constexpr float kFineness = 4;
/// The picture has so many pixels for each of them.
constexpr int kFine = 2;
constexpr float kHorizon = 50;
constexpr float kDarkFrom = 90;
/// Down to where all is dark.
constexpr Rect kSeen{kPart.x, kPart.y, kPart.width, 96};
/// Where the place will stand.
constexpr Point kClearing{74, 86};

Grain paint(Climate climate, int number) {
    // They would be as large as bushes.
    climate.blooms = false;
    const auto place = [](Point at) { return (at - kPart.origin()) * kFineness; };
    const Size size{kPart.width * kFineness, kPart.height * kFineness};
    const float horizon = place({0, kHorizon}).y;
    const Point clearing = place(kClearing);
    const Point shift{130 + 270 * static_cast<float>(number), 620};
    Ground country(climate, {1200, 1000});
    country.clear(clearing + shift, {240, 84});
    Climate bare = climate;
    const Rect range{0, horizon - 96, size.width, 176};
    // Seen from below, the snow on the peaks shines.
    if (climate.hasGrass) bare.cap = 0xfbfdff;
    const model::Massif massif(bare, range.size(), 3 + number);
    const auto getRock = [&](Point at) {
        // The mountains reach no further.
        constexpr float kBelow = 20;
        return at.y > range.top() + kBelow ? Terrain::Spot{.opacity = 0} : massif.getSpot(at - range.origin());
    };
    const model::Waves bends(size, 90, 301 + number);
    const auto brookAt = [&](float y) {
        const float near = (y - horizon) / (size.height - horizon);
        const float side = number % 2 == 0 ? 1 : -1;
        return clearing.x + side * (70 + 330 * near * near) + 26 * std::sin(near * 9 + static_cast<float>(number));
    };
    const auto isFree = [&](Point at) {
        return std::hypot((at.x - clearing.x) / 190, (at.y - clearing.y) / 62) > 1 &&
               std::abs(at.x - brookAt(at.y)) > 16;
    };
    const auto spotAt = [&](Point at) {
        // Behind the horizon nothing is seen.
        if (at.y < horizon) return Terrain::Spot{.height = -1000, .opacity = 0};
        const float near = (at.y - horizon) / (size.height - horizon);
        const float width = 4 + 12 * near;
        const float toBrook = std::abs(at.x - brookAt(at.y)) + 3 * bends.at(at * 5) - width;
        if (toBrook < 0)
            return Terrain::Spot{.height = 4,
                                 .color = model::blend(climate.water.top, climate.water.bottom,
                                                       0.3f + 0.4f * bends.at({at.x * 3, at.y * 9})),
                                 .isWater = true};
        Terrain::Spot spot = country.getSpot(at + shift);
        // The ground falls off to its banks.
        spot.height = 5 + (spot.height - 5) * smooth(0, 130, toBrook);
        spot.color = mixed(climate.shore, spot.color, std::clamp(toBrook / 5, 0.0f, 1.0f));
        const Terrain::Spot rock = getRock(at);
        spot.height += rock.height * std::clamp(toBrook / 60, 0.0f, 1.0f);
        spot.color = mixed(spot.color, rock.color, rock.opacity);
        return spot;
    };
    Terrain terrain({0, 0, size.width, kSeen.height * kFineness}, 110, spotAt, kFine);
    constexpr int kTrees = 1500;
    for (int i = 0; i < kTrees; ++i) {
        const auto luck = [&](int seed) { return chance(i, seed, 302 + number); };
        const Point foot{size.width * luck(1), horizon + 14 + (size.height - horizon) * luck(2)};
        const float near = (foot.y - horizon) / (size.height - horizon);
        const bool isSteep = getRock(foot).height > 12;
        if (isSteep || !isFree(foot) || bends.at(foot) + 0.3f * luck(3) < 0.1f + 0.3f * near) continue;
        terrain.grow(model::tree(climate, foot, 0.5f + 1.1f * near, luck(4) < climate.firs, luck(5)));
    }
    // Old trees frame it.
    for (const Point at : {Point{2, 84}, Point{-12, 92}, Point{10, 95}, Point{-24, 84}, Point{152, 80}, Point{166, 90},
                           Point{144, 94}, Point{172, 78}})
        terrain.grow(
            model::tree(climate, place(at), 2.6f, climate.firs > 0.8f, chance(static_cast<int>(at.y), 6, 302)));
    return terrain.look(climate.light);
}

}  // namespace

void view(Brush& brush, int land, int number) {
    // Most of what happens happens in the green land: it has several.
    const int view = land == 1 || land == 3 ? 0 : number % 4;
    const auto picture =
        models::find(fmt::format("land {} {}", land, view), [&] { return paint(climateOf(land), view); });
    const auto show = [&] { brush.box(kSeen).print(*picture, kSeen); };
    show();
    // Beyond its sides the land is the same again, the other way round.
    if (brush.reaches({kPart.x - kPart.width, kPart.y, kPart.width, kPart.height})) brush.mirrored(kPart.x, show);
    if (brush.reaches({kPart.right(), kPart.y, kPart.width, kPart.height})) brush.mirrored(kPart.right(), show);
    // At its foot it falls into the dark, where pages go on with one colour.
    const Climate& climate = climateOf(land);
    const uint32_t dark = mixed(climate.country[0], climate.shadow, 0.7f);
    const Rect all{kPart.x - kPart.width, kPart.y, 3 * kPart.width, kPart.height};
    brush.box({all.x, kDarkFrom, all.width, 100 - kDarkFrom}).fillAlong({0, kDarkFrom}, dark, {0, 99}, dark, 0, 1);
    brush.box({all.x, 99.5f, all.width, all.top() - 99.5f}).fill(dark);
}

}  // namespace land
