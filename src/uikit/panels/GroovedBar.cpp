#include "uikit/panels/GroovedBar.h"

#include "engine/render/Sprite.h"
#include "engine/visuals/ProgressBar.h"

Ref<GroovedBar> GroovedBar::create(const GroovedBarLook& look, float width, float taller) {
    return make<GroovedBar>(look, width, taller);
}

bool GroovedBar::init(const GroovedBarLook& look, float width, float taller) {
    setAnchor({0.5f, 0.5f});
    setContentSize({width, 0});
    const Ref<Sprite> groove = Sprite::create(look.groove);
    if (groove == nullptr) return true;
    setContentSize({width, taller * groove->getHeight()});
    add(groove, {.at = at(0.5f, 0.5f)})->setScale(width / groove->getWidth(), taller);
    m_pBar = groove->add(ProgressBar::create(look.bar), {.at = groove->at(0.5f, 0.5f)});
    return true;
}

void GroovedBar::setPercent(float percent) {
    if (m_pBar != nullptr) m_pBar->setPercent(percent);
}
