#include "city/ExplainedTitle.h"

#include "engine/touch/Touch.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"

namespace {

constexpr float kDelay = 0.1f;
constexpr float kBubbleWidth = 330;
constexpr float kMargin = 16;

}  // namespace

bool ExplainedTitle::init(std::string_view text, const TextStyle& style, std::string_view explanation) {
    if (!Label::init(text, style)) return false;
    m_oStrExplanation = explanation;
    setTouchEnabled(true);
    return true;
}

bool ExplainedTitle::touchBegan(const Touch& touch) {
    if (m_pBubble != nullptr || !isVisibleWithAncestors() || !containsWorldPoint(touch.location)) return false;
    schedule({this, &ExplainedTitle::explain}, {.repeats = 0, .delay = kDelay});
    return true;
}

void ExplainedTitle::touchEnded(const Touch&) {
    unscheduleAll();
    if (m_pBubble != nullptr) m_pBubble->removeFromParent();
    m_pBubble = nullptr;
}

void ExplainedTitle::touchCancelled(const Touch& touch) {
    touchEnded(touch);
}

void ExplainedTitle::explain() {
    const float margin = BMLayout::toUnits(kMargin);
    const auto text = Label::create(m_oStrExplanation, {.font = "Helvetica-Bold", .size = 20});
    text->setBox({BMLayout::toUnits(kBubbleWidth), 0});
    const Size size{text->getWidth() + 2 * margin, text->getHeight() + 3 * margin};
    m_pBubble = add(NineSlice::create("SecondUIBG/xialaliebiaodi.png", size),
                    {.at = {0, getHeight()}, .z = 1, .anchor = {0, 0}});
    m_pBubble->add(text, {.at = m_pBubble->at(0.5f, 0.5f)});
}
