/*
 * Turns places told in the pixels of a screen 768 wide into points of the window, and finds how
 * small and how dim whatever stands there is seen.
 */
#include "replay/Ground.h"

#include <algorithm>

#include "uikit/BMLayout.h"

float Ground::toUnits(float pixels) {
    return pixels * BMLayout::size().width / kWidth;
}

Point Ground::at(BattleSide side, Point place) const {
    const Size window = BMLayout::size();
    return {window.width / 2 + forward(side, toUnits(closeness * place.x)),
            feet * window.height + toUnits(closeness * place.y * depth)};
}

// With closeness and depth both 1, somebody 300 up is seen at 1 - 300 / 900, about 0.67 of his
// size.
float Ground::getSize(float up) const {
    constexpr float kHorizon = 900;
    return closeness * (1 - closeness * up / kHorizon) * (0.4f + 0.6f * depth);
}

Color seenFrom(Color light, float up) {
    const auto dim = [up](uint8_t part, float by) {
        // Both limits are needed: places before the first ranks aren't brightened, and a dark part
        // stops at 0 before the cast. At 150 up a red of 255 becomes 229.
        return static_cast<uint8_t>(std::max(static_cast<float>(part) - by * std::max(up, 0.0f) / 150, 0.0f));
    };
    return {dim(light.red, 26), dim(light.green, 23), dim(light.blue, 13)};
}
