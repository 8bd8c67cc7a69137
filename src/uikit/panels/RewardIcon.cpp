#include "uikit/panels/RewardIcon.h"

#include <string>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/ResourceIcons.h"

namespace {

constexpr int kInfoTag = 99;
constexpr float kInfoDelay = 0.1f;
constexpr float kInfoWidth = 220;

}  // namespace

bool RewardIcon::init(int propId, int count) {
    const Ref<Sprite> frame = Sprite::create("SpecialUI/kuang.png");
    if (!Control::init() || frame == nullptr) return false;
    m_iPropId = propId;
    setContentSize(frame->getContentSize());
    setAnchor({0.5f, 0.5f});
    add(getGoodsIconSP(propId), {.at = at(0.5f, 0.5f)});
    const Ref<Sprite> bar = Sprite::create("SpecialUI/buduiyingxiongkuangyatiao.png");
    if (bar != nullptr) add(bar, {.at = at(0.5f, 0.18f), .scale = 0.9f * getWidth() / bar->getWidth()});
    add(frame, {.at = at(0.5f, 0.5f)});
    add(Label::create(std::to_string(count), {.size = 25, .maxWidth = 0.8f * getWidth()}), {.at = at(0.5f, 0.18f)});
    return true;
}

bool RewardIcon::touchBegan(const Touch& touch) {
    if (!containsWorldPoint(touch.location)) return false;
    scheduleOnce({this, &RewardIcon::addInfoLayer}, kInfoDelay);
    return true;
}

void RewardIcon::touchEnded(const Touch&) {
    removeInfoLayer();
}
void RewardIcon::touchCancelled(const Touch&) {
    removeInfoLayer();
}

void RewardIcon::addInfoLayer() {
    const Ref<Node> info = GetPropDescByID(m_iPropId, BMLayout::toUnits(kInfoWidth));
    if (info == nullptr) return;
    // Over its neighbours.
    setZOrder(1);
    add(info, {.at = at(0.5f, 1), .z = 1, .tag = kInfoTag, .anchor = {0.5f, 0}});
}

void RewardIcon::removeInfoLayer() {
    unscheduleAll();
    removeByTag(kInfoTag);
    setZOrder(0);
}
