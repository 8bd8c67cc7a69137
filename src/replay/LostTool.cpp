/*
 * Shows how a beaten fighter's tool leaves his hand, in one of two ways. For the heroes in kLight
 * it flies off the stage while small pieces burst out of it and drift down. For all others one
 * sprite whirls up and falls, and a second one, hidden until then, takes its place in the ground.
 * These two run side by side and are tied together only by the shared times kToolRises and
 * kToolFalls.
 */
#include "replay/LostTool.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace {

// In the pixels of the stage.
constexpr float kHeight = 480;
/// Where it stands on its picture once it has come down.
constexpr Point kGround{0.5f, 0.05f};
// A height on the stage for whirl(), but for flyAway() the distance to rise, as it moves by an
// offset.
constexpr float kTop = 620;
constexpr float kHandUp = 120;

constexpr float kToolRises = 0.5f;
constexpr float kToolFalls = 0.4f;

/// Who doesn't carry a weapon, and what falls from it.
struct Light {
    // Compared with HeroLook::picture.
    int hero;
    const char* loses;
};
constexpr Light kLight[] = {{11007, "duel/page.png"},   {11105, "duel/page.png"},    {11008, "duel/bubble.png"},
                            {11102, "duel/bubble.png"}, {11016, "duel/feather.png"}, {11019, "duel/spark.png"}};

/// They burst out of it, and come down like snow.
void strew(Node& stage, const char* picture, Point from, int order) {
    constexpr int kPieces = 28;
    constexpr float kHigh = 54;
    constexpr float kBursts = 0.35f;
    constexpr float kSways = 0.5f;
    for (int i = 0; i < kPieces; ++i) {
        Sprite* piece = stage.add(Sprite::create(picture), {.at = from, .z = order, .height = kHigh});
        if (piece == nullptr) return;
        // 11 and 28 share no divisor, so each piece gets a column of its own, from -14 to 13 times
        // 22. The heights repeat after nine. Piece 1 goes to 11 - 14 = -3, so 66 to the left, and
        // 5 * 36 - 40 = 140 up.
        const Point top = from + Point{static_cast<float>(i * 11 % kPieces - kPieces / 2) * 22,
                                       static_cast<float>(i * 5 % 9) * 36 - 40};
        // Neighbours start to opposite sides. Each sways out, back and out again, 70 lower each
        // time, and fades during the second half of the last sway.
        const Point sway{i % 2 == 0 ? 34.0f : -34.0f, -70};
        piece->setRotation(50 * static_cast<float>(i));
        piece->run(sequence(together(sineOut(moveTo(kBursts, top)), rotateBy(kBursts, 200)),
                            together(sineInOut(moveBy(kSways, sway)), rotateBy(kSways, 2 * sway.x)),
                            together(sineInOut(moveBy(kSways, {-sway.x, sway.y})), rotateBy(kSways, -2 * sway.x)),
                            together(sineInOut(moveBy(kSways, sway)), rotateBy(kSways, 2 * sway.x),
                                     sequence(delay(kSways / 2), fadeOut(kSways / 2))),
                            removeSelf()));
    }
}

void flyAway(Sprite& tool, const ToolsWay& way) {
    constexpr float kFlight = 0.9f;
    // An offset, not a place: from x 200 with the landing at 100 it is 400 + 300 = 700, so it ends
    // at 900.
    const Point aside{2 * way.from.x + 3 * (way.from.x - way.to.x), kTop};
    tool.run(sequence(together(sineIn(moveBy(kFlight, aside)), rotateBy(kFlight, 300)), removeSelf()));
}

/// It whirls up and comes down again.
void whirl(Sprite& tool, const ToolsWay& way) {
    constexpr float kTurnsUp = 500;
    constexpr float kTurnsDown = 400;
    const Point top{(way.from.x + way.to.x) / 2, kTop};
    // It ends above the landing point, since the stuck picture that follows stands on its lower
    // end there.
    const Point end = way.to + Point{0, kHandUp};
    tool.run(sequence(together(sineOut(moveTo(kToolRises, top)), rotateBy(kToolRises, kTurnsUp)),
                      together(sineIn(moveTo(kToolFalls, end)), rotateBy(kToolFalls, kTurnsDown)), removeSelf()));
}

/// Then it is in the ground, and trembles for a while.
void stick(Sprite& tool, const ToolsWay& way) {
    // It is added together with the whirling one, so it hides for the 0.9 seconds that one flies.
    // way.landed is called as it appears, before it trembles.
    tool.setVisible(false);
    tool.run(sequence(delay(kToolRises + kToolFalls), ::show(), call(way.landed), rotateTo(0.05f, 7),
                      rotateTo(0.08f, -5), rotateTo(0.08f, 3), rotateTo(0.08f, 0)));
}

}  // namespace

void loseTool(Node& stage, const HeroLook& loser, const ToolsWay& way) {
    Sprite* tool =
        stage.add(Sprite::create(loser.getInDuel("tool")), {.at = way.from, .z = way.order, .height = kHeight});
    if (tool == nullptr) return;
    // Whoever is listed leaves through flyAway(), where nothing lands and way.landed isn't called.
    const auto* light = std::ranges::find(kLight, loser.picture, &Light::hero);
    if (light != std::end(kLight)) {
        strew(stage, light->loses, way.from, way.behind);
        return flyAway(*tool, way);
    }
    whirl(*tool, way);
    Sprite* stuck = stage.add(Sprite::create(loser.getInDuel("stuck")),
                              {.at = way.to, .z = way.order, .anchor = kGround, .height = kHeight});
    if (stuck != nullptr) stick(*stuck, way);
}
