#include "uikit/panels/Explained.h"

#include "uikit/BMLayout.h"
#include "uikit/people/ItemCards.h"

namespace {

constexpr float kHintWidth = 320;

}  // namespace

bool Explained::init(const Ref<Node>& shown, std::string_view name, std::string_view explanation) {
    if (shown == nullptr || !HeldHint::init()) return false;
    m_oStrName = name;
    m_oStrExplanation = explanation;
    setContentSize(shown->getContentSize());
    add(shown, {.at = at(0.5f, 0.5f)});
    return true;
}

Ref<Node> Explained::makeHint() const {
    return GetPropDesc(m_oStrName, m_oStrExplanation, BMLayout::toUnits(kHintWidth));
}
