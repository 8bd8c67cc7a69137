/*
 * Puts a picture on the upper edge of a panel, either small on a round ground or large with a
 * light behind it. Both ways leave the panel unchanged when there is no picture, and convert their
 * sizes from pixels to units.
 */
#include "uikit/panels/WindowMedal.h"

#include <algorithm>
#include <utility>

#include "uikit/BMLayout.h"

void uiAddMedal(Node* panel, const Ref<Sprite>& emblem, float edge) {
    // In pixels of the widest device: how large, and how far the middle lies above the edge.
    constexpr float kMedalSize = 100;
    constexpr float kEmblemSize = 60;
    constexpr float kMedalRise = 37;
    if (emblem == nullptr) return;
    // `edge` is a fraction of the panel's height, 1 being its upper edge; the medal's middle lies
    // 37 pixels above it.
    const Point place = panel->at(0.5f, edge) + Point{0, BMLayout::toUnits(kMedalRise)};
    // The ground comes first, so that the emblem is drawn over it.
    const std::pair<Ref<Sprite>, float> parts[] = {{Sprite::create("SpecialUI/level.png"), kMedalSize},
                                                   {emblem, kEmblemSize}};
    for (const auto& [picture, size] : parts) {
        if (picture == nullptr) continue;
        // The longer side decides, so the proportions stay and the picture keeps within its size:
        // an emblem of 120 x 80 becomes 60 x 40 pixels.
        const float scale = BMLayout::toUnits(size) / std::max(picture->getWidth(), picture->getHeight());
        panel->add(picture, {.at = place, .anchor = {0.5f, 0.5f}, .scale = scale});
    }
}

void uiStandOnBox(Node* panel, const Ref<Sprite>& thing) {
    // In pixels of the widest device.
    constexpr float kThing = 170;
    constexpr float kLight = 400;
    constexpr float kBehindEdge = 8;
    if (thing == nullptr) return;
    // The foot lies 8 pixels below the edge, and with its negative z the thing is behind the
    // panel's other children.
    const Point foot = panel->at(0.5f, 1) - Point{0, BMLayout::toUnits(kBehindEdge)};
    const float size = BMLayout::toUnits(kThing);
    // Centred on the middle of the thing, and one step further back so that it shines from behind.
    panel->add(Sprite::create("vista/lamplight.png"),
               {.at = foot + Point{0, size / 2}, .z = -2, .anchor = {0.5f, 0.5f}, .height = BMLayout::toUnits(kLight)});
    panel->add(thing, {.at = foot, .z = -1, .anchor = {0.5f, 0}, .width = size, .height = size});
}
