#include "login/prologue/StoryLine.h"

#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"

void addStoryLine(Node& scene, Text text) {
    constexpr ColorAlpha kCalm{12, 17, 38, 214};
    constexpr int kInFront = 10;
    const Size size{scene.getWidth(), 0.11f * scene.getHeight()};
    Node* strip = scene.add(ColorLayer::create(kCalm, size), {.z = kInFront});
    strip->add(Label::create(TranslateUI(text), {.font = "Title", .size = 30, .box = {0.92f * size.width, 0}}),
               {.at = {size.width / 2, size.height / 2}, .anchor = {0.5f, 0.5f}});
}
