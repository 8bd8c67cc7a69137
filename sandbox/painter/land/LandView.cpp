#include "sandbox/painter/land/LandView.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"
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
constexpr float kDark = 97.4f;
/// Down to where all is dark.
constexpr Rect kSeen{kPart.x, kPart.y, kPart.width, 96};
/// Where the place will stand.
constexpr Point kClearing{74, 86};

Point toModel(Point at) {
    return (at - kPart.origin()) * kFineness;
}

/// A meadow below mountains that a brook comes from; each number is another one.
class View {
public:
    View(const Climate& climate, int number) : m_oClimate(climate), m_iNumber(number) {
        m_oCountry.clear(m_oClearing + m_oShift, {240, 84});
    }
    Grain look() const {
        Terrain terrain(
            {0, 0, kSize.width, kSeen.height * kFineness}, 110, [this](Point at) { return getSpot(at); }, kFine);
        growWoods(terrain);
        // Old trees frame it.
        for (const Point at : {Point{2, 84}, Point{-12, 92}, Point{10, 95}, Point{-24, 84}, Point{152, 80},
                               Point{166, 90}, Point{144, 94}, Point{172, 78}})
            terrain.grow(model::tree(m_oClimate, toModel(at), 2.6f, m_oClimate.firs > 0.8f,
                                     chance(static_cast<int>(at.y), 6, 302)));
        return terrain.look(m_oClimate.light);
    }

private:
    static constexpr Size kSize{kPart.width * kFineness, kPart.height* kFineness};

    /// 0 at the horizon, and 1 at the foot.
    float getNearness(float y) const { return (y - m_fHorizon) / (kSize.height - m_fHorizon); }
    float getBrook(float y) const {
        const float near = getNearness(y);
        const float side = m_iNumber % 2 == 0 ? 1 : -1;
        return m_oClearing.x + side * (70 + 330 * near * near) +
               26 * std::sin(near * 9 + static_cast<float>(m_iNumber));
    }
    Terrain::Spot getRock(Point at) const {
        // The mountains reach no further.
        constexpr float kBelow = 20;
        return at.y > m_oRange.top() + kBelow ? Terrain::Spot{.opacity = 0} : m_oMassif.getSpot(at - m_oRange.origin());
    }
    Terrain::Spot getSpot(Point at) const {
        // Behind the horizon nothing is seen.
        if (at.y < m_fHorizon) return {.height = -1000, .opacity = 0};
        const float width = 4 + 12 * getNearness(at.y);
        const float toBrook = std::abs(at.x - getBrook(at.y)) + 3 * m_oBends.at(at * 5) - width;
        if (toBrook < 0)
            return {.height = 4,
                    .color = model::blend(m_oClimate.water.top, m_oClimate.water.bottom,
                                          0.3f + 0.4f * m_oBends.at({at.x * 3, at.y * 9})),
                    .isWater = true};
        Terrain::Spot spot = m_oCountry.getSpot(at + m_oShift);
        // The ground falls off to its banks.
        spot.height = 5 + (spot.height - 5) * smooth(0, 130, toBrook);
        spot.color = mixed(m_oClimate.shore, spot.color, std::clamp(toBrook / 5, 0.0f, 1.0f));
        const Terrain::Spot rock = getRock(at);
        spot.height += rock.height * std::clamp(toBrook / 60, 0.0f, 1.0f);
        spot.color = mixed(spot.color, rock.color, rock.opacity);
        return spot;
    }
    /// Whether a tree would neither hide what stands in the clearing nor stand in the brook.
    bool isFree(Point at) const {
        return std::hypot((at.x - m_oClearing.x) / 190, (at.y - m_oClearing.y) / 62) > 1 &&
               std::abs(at.x - getBrook(at.y)) > 16;
    }
    void growWoods(Terrain& terrain) const {
        constexpr int kTrees = 1500;
        constexpr float kSteep = 12;
        for (int i = 0; i < kTrees; ++i) {
            const auto luck = [&](int seed) { return chance(i, seed, 302 + m_iNumber); };
            const Point foot{kSize.width * luck(1), m_fHorizon + 14 + (kSize.height - m_fHorizon) * luck(2)};
            const float near = getNearness(foot.y);
            const bool isMeadow = m_oBends.at(foot) + 0.3f * luck(3) < 0.1f + 0.3f * near;
            if (isMeadow || !isFree(foot) || getRock(foot).height > kSteep) continue;
            terrain.grow(model::tree(m_oClimate, foot, 0.5f + 1.1f * near, luck(4) < m_oClimate.firs, luck(5)));
        }
    }
    /// Seen from below, the snow on the peaks shines.
    Climate makeBare() const {
        Climate bare = m_oClimate;
        if (bare.hasGrass) bare.cap = 0xfbfdff;
        return bare;
    }

    Climate m_oClimate;
    int m_iNumber;
    float m_fHorizon = toModel({0, kHorizon}).y;
    Point m_oClearing = toModel(kClearing);
    Point m_oShift{130 + 270 * static_cast<float>(m_iNumber), 620};
    Ground m_oCountry{m_oClimate, {1200, 1000}};
    Rect m_oRange{0, m_fHorizon - 96, kSize.width, 176};
    model::Massif m_oMassif{makeBare(), m_oRange.size(), 3 + m_iNumber};
    model::Waves m_oBends{kSize, 90, 301 + m_iNumber};
};

}  // namespace

void view(Brush& brush, int land, int number) {
    // Most of what happens happens in the green land: it has several.
    const int view = land == 1 || land == 3 ? 0 : number % 4;
    const auto picture = models::find(fmt::format("land {} {}", land, view), [&] {
        // Flowers would be as large as bushes.
        return View(quiet(climateOf(land)), view).look();
    });
    const auto show = [&] { brush.box(kSeen).print(*picture, kSeen); };
    show();
    // Beyond its sides the land is the same again, the other way round.
    if (brush.reaches({kPart.x - kPart.width, kPart.y, kPart.width, kPart.height})) brush.mirrored(kPart.x, show);
    if (brush.reaches({kPart.right(), kPart.y, kPart.width, kPart.height})) brush.mirrored(kPart.right(), show);
    // At its foot it falls into the dark, where pages go on with one colour.
    const Climate& climate = climateOf(land);
    const uint32_t dark = mixed(climate.country[0], climate.shadow, 0.7f);
    const Rect all{kPart.x - kPart.width, kPart.y, 3 * kPart.width, kPart.height};
    brush.box({all.x, kDarkFrom, all.width, 100 - kDarkFrom}).fillAlong({0, kDarkFrom}, dark, {0, kDark}, dark, 0, 1);
    brush.box({all.x, kDark, all.width, all.top() - kDark}).fill(dark);
}

}  // namespace land
