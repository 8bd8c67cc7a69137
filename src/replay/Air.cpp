#include "replay/Air.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/GradientLayer.h"
#include "uikit/BMLayout.h"

namespace {

/// Its ends aren't seen when the ground shakes.
constexpr float kBeyond = 0.04f;

/// Of a colour's part.
constexpr uint8_t leave(uint8_t part, int percent) {
    return static_cast<uint8_t>(part * percent / 100);
}

}  // namespace

Ref<Node> createHaze(Color light) {
    constexpr uint8_t kThick = 90;
    // Of the window.
    constexpr float kTop = 0.57f;
    constexpr float kThickest = 0.48f;
    constexpr float kFoot = 0.37f;
    const Size window = BMLayout::size();
    const float width = (1 + 2 * kBeyond) * window.width;
    // Colder than what lies before it.
    const ColorAlpha haze{leave(light.red, 78), leave(light.green, 90), light.blue, kThick};
    const ColorAlpha clear{haze.red, haze.green, haze.blue, 0};
    Ref<Node> node = Node::create();
    node->setContentSize(window);
    node->add(GradientLayer::create(clear, haze, {width, (kTop - kThickest) * window.height}),
              {.at = node->at(-kBeyond, kThickest)});
    node->add(GradientLayer::create(haze, clear, {width, (kThickest - kFoot) * window.height}),
              {.at = node->at(-kBeyond, kFoot)});
    return node;
}

void darkenSky(Node& field, float top, float wait, float seconds) {
    constexpr ColorAlpha kDusk{10, 14, 40, 0};
    constexpr uint8_t kDark = 130;
    constexpr float kFades = 0.2f;
    const Size size{(1 + 2 * kBeyond) * field.getWidth(), (top + kBeyond) * field.getHeight()};
    Node* dusk = field.add(ColorLayer::create(kDusk, size), {.at = field.at(-kBeyond, -kBeyond)});
    dusk->run(sequence(delay(wait), fadeTo(kFades, kDark), delay(seconds - kFades), fadeTo(kFades, 0), removeSelf()));
}

void blowHorn(Node& above, const Blast& blast) {
    constexpr int kWaves = 3;
    constexpr float kBetween = 0.12f;
    const Size window = BMLayout::size();
    const Point way{forward(blast.side, 0.62f) * window.width, -0.1f * window.height};
    for (int i = 0; i < kWaves; ++i) {
        Sprite* wave =
            above.add(Sprite::create("field/blast.png"), {.at = blast.lips, .z = blast.order, .scale = 0.3f});
        if (wave == nullptr) return;
        wave->setFlipX(blast.side == BattleSide::Defence);
        wave->setVisible(false);
        wave->run(sequence(delay(kBetween * static_cast<float>(i)), show(),
                           together(moveBy(Blast::kSeconds, way), scaleTo(Blast::kSeconds, 1.9f)), removeSelf()));
    }
}
