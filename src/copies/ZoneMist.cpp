/*
 * Lays a bank of mist over each place beyond the reached one and lifts the banks as more places
 * are reached. init picks colour and density by the land and stores one entry for each place, so
 * that clear finds a bank by the index of its place. Some lands also get thin veils that keep
 * crossing the whole scene, whatever has been reached.
 */
#include "copies/ZoneMist.h"

#include <algorithm>
#include <utility>

#include "engine/actions/Actions.h"

namespace {

struct Weather {
    FieldLook land;
    Color color;
    uint8_t opacity;
    /// Over the whole land.
    bool drifts = false;
};
constexpr Weather kClearDay{FieldLook::Meadow, {255, 252, 240}, 80};
constexpr Weather kWeathers[] = {{FieldLook::Storm, {226, 240, 240}, 140, true},
                                 {FieldLook::Snow, {255, 255, 255}, 130, true},
                                 {FieldLook::Sand, {255, 226, 168}, 120, true},
                                 {FieldLook::Tombs, {120, 150, 190}, 100},
                                 {FieldLook::VarnsCamp, {96, 66, 60}, 120}};

// Lands without a row of their own fall back to kClearDay, which has no drifting veils.
const Weather& getWeather(FieldLook land) {
    const auto* found = std::ranges::find(kWeathers, land, &Weather::land);
    return found != std::end(kWeathers) ? *found : kClearDay;
}

/// Of the zone's width.
constexpr float kBank = 0.46f;
constexpr float kHomeBank = 0.86f;
/// Above a gate, below what stands there.
constexpr float kUp = 0.022f;

}  // namespace

bool ZoneMist::init(Size size, FieldLook land, const std::vector<Point>& places, size_t reached) {
    setContentSize(size);
    const Weather& weather = getWeather(land);
    for (size_t i = 0; i < places.size(); ++i) {
        const bool isHome = i + 1 == places.size();
        Sprite* bank =
            i <= reached ? nullptr
                         : add(Sprite::create("copies/mist.png"), {.at = places[i] + Point{0, kUp * size.height},
                                                                   .width = (isHome ? kHomeBank : kBank) * size.width});
        // Null is stored too, so that the index stays that of the place.
        m_vecBanks.push_back(bank);
        if (bank == nullptr) continue;
        bank->setColor(weather.color);
        bank->setOpacity(weather.opacity);
        bank->setDecoration(true);
        // Neighbours sway in opposite directions. The way back cancels the way out, so a bank does
        // not wander off over time.
        const Point drift{(i % 2 == 0 ? 0.05f : -0.05f) * size.width, 0};
        bank->run(forever(sequence(sineInOut(moveBy(4, drift)), sineInOut(moveBy(4, -drift)))));
    }
    if (weather.drifts) addDrifts(weather.color);
    return true;
}

void ZoneMist::addDrifts(Color color) {
    constexpr uint8_t kThin = 90;
    for (const auto& [height, seconds] : {std::pair{0.78f, 34.0f}, {0.5f, 26.0f}, {0.2f, 40.0f}}) {
        Sprite* drift = add(Sprite::create("copies/mist.png"), {.at = at(0.3f, height), .width = 1.1f * getWidth()});
        if (drift == nullptr) return;
        drift->setColor(color);
        drift->setOpacity(kThin);
        drift->setDecoration(true);
        // A veil is 1.1 wide and centred on its position, so at 1.6 it begins at 1.05 and at -0.6
        // it ends at -0.05: the jump back happens out of sight.
        drift->run(forever(sequence(moveTo(seconds, at(1.6f, height)), placeAt(at(-0.6f, height)),
                                    moveTo(seconds, at(0.3f, height)))));
    }
}

void ZoneMist::clear(size_t reached) {
    constexpr float kLifts = 1.2f;
    for (size_t i = 0; i <= std::min(reached, m_vecBanks.size() - 1); ++i) {
        // Taken out of the list at once, so that a later call does not start again on a bank that
        // is already fading and will remove itself.
        Node* bank = std::exchange(m_vecBanks[i], nullptr);
        if (bank != nullptr) bank->run(sequence(together(fadeTo(kLifts, 0), scaleBy(kLifts, 1.5f)), removeSelf()));
    }
}
