/*
 * Two layers of colour for a battlefield: a haze made of two gradients that are thickest where
 * they meet, and a darkness that falls over the sky for a while and then removes itself. Both are
 * wider than what they cover by the same share left and right, and are placed that much farther
 * left, so they stay centred.
 */
#include "replay/Air.h"

#include "engine/actions/Actions.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/GradientLayer.h"
#include "uikit/BMLayout.h"

namespace {

/// Its ends aren't seen when the ground shakes.
constexpr float kBeyond = 0.04f;

/// Of a colour's part.
constexpr uint8_t leave(uint8_t part, int percent) {
    // The product is an int, so it can't overflow a byte on the way: 200 at 78 percent gives 156.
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

void darkenSky(Node& field, const Dusk& dusk) {
    constexpr ColorAlpha kNight{10, 14, 40, 0};
    constexpr float kFades = 0.2f;
    const Size size{(1 + 2 * kBeyond) * field.getWidth(), (dusk.top + kBeyond) * field.getHeight()};
    // With seconds at 2 it darkens for 0.2, holds for 1.8 and clears for 0.2. Fewer than kFades
    // seconds would ask for a negative delay.
    field.add(ColorLayer::create(kNight, size), {.at = field.at(-kBeyond, -kBeyond)})
        ->run(sequence(delay(dusk.wait), fadeTo(kFades, dusk.dark), delay(dusk.seconds - kFades), fadeTo(kFades, 0),
                       removeSelf()));
}
