#include "replay/LostTool.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/widgets/Effects.h"

namespace {

// In the pixels of the stage.
constexpr float kHeight = 480;
/// Where it stands on its picture once it has come down.
constexpr Point kGround{0.5f, 0.05f};
constexpr float kTop = 620;
constexpr float kHandUp = 120;

/// Who doesn't carry a weapon, and what falls from it.
struct Light {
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
        const Point top = from + Point{static_cast<float>(i * 11 % kPieces - kPieces / 2) * 22,
                                       static_cast<float>(i * 5 % 9) * 36 - 40};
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

}  // namespace

void loseTool(Node& stage, const HeroLook& loser, const ToolsWay& way) {
    Sprite* tool =
        stage.add(Sprite::create(loser.getInDuel("tool")), {.at = way.from, .z = way.order, .height = kHeight});
    if (tool == nullptr) return;
    const auto* light = std::ranges::find(kLight, loser.picture, &Light::hero);
    if (light != std::end(kLight)) {
        constexpr float kFlight = 0.9f;
        const Point end = way.from + Point{3 * (way.from.x - way.to.x), 0} + Point{2 * way.from.x, kTop};
        strew(stage, light->loses, way.from, way.behind);
        tool->run(sequence(together(sineIn(moveTo(kFlight, end)), rotateBy(kFlight, 300)), removeSelf()));
        return;
    }
    constexpr float kUp = 0.5f;
    constexpr float kDown = 0.4f;
    constexpr float kTurns = 900;
    const Point top{(way.from.x + way.to.x) / 2, kTop};
    tool->run(sequence(
        together(sineOut(moveTo(kUp, top)), rotateBy(kUp, kTurns * kUp / (kUp + kDown))),
        together(sineIn(moveTo(kDown, way.to + Point{0, kHandUp})), rotateBy(kDown, kTurns * kDown / (kUp + kDown))),
        removeSelf()));
    Sprite* stuck = stage.add(Sprite::create(loser.getInDuel("stuck")),
                              {.at = way.to, .z = way.order, .anchor = kGround, .height = kHeight});
    if (stuck == nullptr) return;
    stuck->setVisible(false);
    // It trembles for a while.
    stuck->run(sequence(delay(kUp + kDown), ::show(), call(way.landed), rotateTo(0.05f, 7), rotateTo(0.08f, -5),
                        rotateTo(0.08f, 3), rotateTo(0.08f, 0)));
}
