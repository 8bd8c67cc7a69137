/*
 * Throws short-lived pictures onto a stage, either one thing in an arc or a burst of pieces, and
 * leaves each sprite to run its own actions and remove itself at the end.
 */
#include "replay/Belongings.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace {

/// Who doesn't carry a weapon, and what falls from it.
struct Light {
    int hero;
    const char* loses;
};
constexpr Light kLight[] = {{11007, "duel/page.png"},   {11105, "duel/page.png"},    {11008, "duel/bubble.png"},
                            {11102, "duel/bubble.png"}, {11016, "duel/feather.png"}, {11019, "duel/spark.png"}};

}  // namespace

// Rising takes 0.56 of the 0.8 seconds and slows towards the top; falling takes the other 0.24 and
// gathers speed.
void fling(Node& stage, const std::string& picture, const Flight& flight) {
    constexpr float kRises = 0.7f * Flight::kSeconds;
    constexpr float kFalls = Flight::kSeconds - kRises;
    constexpr float kTurnsUp = 500;
    constexpr float kTurnsDown = 400;
    Sprite* thing = stage.add(Sprite::create(picture), {.at = flight.from, .z = flight.order, .height = flight.height});
    if (thing == nullptr) return;
    thing->run(sequence(together(sineOut(moveTo(kRises, flight.top)), rotateBy(kRises, kTurnsUp)),
                        together(sineIn(moveTo(kFalls, flight.to)), rotateBy(kFalls, kTurnsDown)), removeSelf()));
}

void spill(Node& stage, const HeroLook& owner, Point from, int order) {
    constexpr int kPieces = 28;
    constexpr float kHigh = 54;
    constexpr float kBursts = 0.35f;
    constexpr float kSways = 0.5f;
    const auto* light = std::ranges::find(kLight, owner.picture, &Light::hero);
    // Whoever isn't in the table spills nothing.
    if (light == std::end(kLight)) return;
    for (int i = 0; i < kPieces; ++i) {
        Sprite* piece = stage.add(Sprite::create(light->loses), {.at = from, .z = order, .height = kHigh});
        if (piece == nullptr) return;
        // 11 and 28 share no factor, so no two pieces get the same column: for i = 3 it is 33 % 28
        // - 14 = -9, or -198 sideways, and 6 * 36 - 40 = 176 up.
        const Point top = from + Point{static_cast<float>(i * 11 % kPieces - kPieces / 2) * 22,
                                       static_cast<float>(i * 5 % 9) * 36 - 40};
        const Point sway{i % 2 == 0 ? 34.0f : -34.0f, -70};
        piece->setRotation(50 * static_cast<float>(i));
        // Three sways to alternate sides follow the burst, each 70 down. The last fades in its
        // second half, so nothing is seen to vanish when the piece is removed.
        piece->run(sequence(together(sineOut(moveTo(kBursts, top)), rotateBy(kBursts, 200)),
                            together(sineInOut(moveBy(kSways, sway)), rotateBy(kSways, 2 * sway.x)),
                            together(sineInOut(moveBy(kSways, {-sway.x, sway.y})), rotateBy(kSways, -2 * sway.x)),
                            together(sineInOut(moveBy(kSways, sway)), rotateBy(kSways, 2 * sway.x),
                                     sequence(delay(kSways / 2), fadeOut(kSways / 2))),
                            removeSelf()));
    }
}
