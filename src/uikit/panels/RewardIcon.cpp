/*
 * Puts a prop's icon, a bar, a frame and a count together in a control as large as the frame. Only
 * the prop's id is kept, from which the hint is made when it is asked for.
 */
#include "uikit/panels/RewardIcon.h"

#include <string>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/ResourceIcons.h"

namespace {

constexpr float kInfoWidth = 220;

}  // namespace

bool RewardIcon::init(int propId, int count) {
    // Without the frame there is no size, so init fails. The size has to be set before anything is
    // added, as each place and width below is a fraction of it.
    const Ref<Sprite> frame = Sprite::create("SpecialUI/kuang.png");
    if (!Control::init() || frame == nullptr) return false;
    m_iPropId = propId;
    setContentSize(frame->getContentSize());
    setAnchor({0.5f, 0.5f});
    add(getGoodsIconSP(propId), {.at = at(0.5f, 0.5f)});
    const Ref<Sprite> bar = Sprite::create("SpecialUI/buduiyingxiongkuangyatiao.png");
    // The bar may be missing; the count is written all the same. Otherwise it is scaled to nine
    // tenths of the width.
    if (bar != nullptr) add(bar, {.at = at(0.5f, 0.18f), .scale = 0.9f * getWidth() / bar->getWidth()});
    add(frame, {.at = at(0.5f, 0.5f)});
    add(Label::create(std::to_string(count), {.size = 25, .maxWidth = 0.8f * getWidth()}), {.at = at(0.5f, 0.18f)});
    return true;
}

Ref<Node> RewardIcon::makeHint() const {
    return GetPropDescByID(m_iPropId, BMLayout::toUnits(kInfoWidth));
}
