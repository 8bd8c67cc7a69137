/*
 * Sizes itself to its label, and copies both texts in init because the views passed there may be
 * gone by the time makeHint builds the hint from them.
 */
#include "city/ExplainedTitle.h"

#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/ItemCards.h"

namespace {

constexpr float kHintWidth = 320;

}  // namespace

bool ExplainedTitle::init(std::string_view text, const TextStyle& style, std::string_view explanation) {
    if (!HeldHint::init()) return false;
    m_oStrTitle = text;
    m_oStrExplanation = explanation;
    const Ref<Label> label = Label::create(text, style);
    setContentSize(label->getContentSize());
    add(label, {.at = at(0.5f, 0.5f)});
    return true;
}

Ref<Node> ExplainedTitle::makeHint() const {
    return GetPropDesc(m_oStrTitle, m_oStrExplanation, BMLayout::toUnits(kHintWidth));
}
