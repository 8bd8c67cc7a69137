/*
 * Lays a gradient and a centred label over the foot of a scene, in sizes taken from the scene's
 * own.
 */
#include "login/prologue/StoryLine.h"

#include "engine/text/Label.h"
#include "engine/visuals/GradientLayer.h"

void addStoryLine(Node& scene, Text text) {
    constexpr ColorAlpha kClear{12, 17, 38, 0};
    // The same colour as kClear, so that along the gradient nothing but the opacity changes.
    constexpr ColorAlpha kDark{12, 17, 38, 250};
    constexpr int kInFront = 10;
    const Size size{scene.getWidth(), 0.11f * scene.getHeight()};
    // The land sinks into the dark, where the words stand.
    scene.add(GradientLayer::create(kClear, kDark, {size.width, 2 * size.height}), {.z = kInFront});
    Node* strip = scene.add(Node::create(), {.z = kInFront});
    strip->add(Label::create(TranslateUI(text), {.font = "Title", .size = 30, .box = {0.92f * size.width, 0}}),
               {.at = {size.width / 2, size.height / 2}, .anchor = {0.5f, 0.5f}});
}
