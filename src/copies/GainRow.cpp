/*
 * Lays reward tags in one row at a given height, each centred in a column a third as wide as the
 * span from `left` to 0.95.
 */
#include "copies/GainRow.h"

#include "uikit/TextLook.h"
#include "uikit/panels/ResTagLayer.h"

void addGainRow(Node* panel, const Rewards& gains, float height, float left) {
    const float step = (0.95f - left) / 3;
    float x = left + step / 2;
    for (const Reward& gain : gains) {
        const auto tag = ResTagLayer::create(gain, 26);
        tag->setColor(kOnPanel.value);
        panel->add(tag, {.at = panel->at(x, height)});
        x += step;
    }
}
