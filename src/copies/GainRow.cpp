#include "copies/GainRow.h"

#include "uikit/TextLook.h"
#include "uikit/panels/ResTagLayer.h"

namespace {

constexpr float kFirstGain = 0.23f;
constexpr float kGainStep = 0.27f;

}  // namespace

void addGainRow(Node* panel, const Rewards& gains, float height) {
    float x = kFirstGain;
    for (const Reward& gain : gains) {
        const auto tag = ResTagLayer::create(gain, 26);
        tag->setColor(kOnPanel.value);
        panel->add(tag, {.at = panel->at(x, height)});
        x += kGainStep;
    }
}
