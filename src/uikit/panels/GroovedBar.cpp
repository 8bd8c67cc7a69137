/*
 * Shows a share as a bar that is set at once, filled by an animation or driven by the server's
 * clock. The bar is a child of its groove and so is stretched along with it. Without the groove's
 * picture there is no bar, and the setters do nothing.
 */
#include "uikit/panels/GroovedBar.h"

#include <algorithm>

#include "base/BMClock.h"
#include "engine/actions/Actions.h"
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

void GroovedBar::fillTo(float percent, bool wasFull) {
    constexpr float kSeconds = 0.5f;
    if (m_pBar == nullptr) return;
    m_pBar->stopAllActions();
    if (!wasFull) return void(m_pBar->run(percentTo(kSeconds, percent)));
    // Starting anew takes two fills of half a second, with the bar emptied between them; otherwise
    // it would run backwards from full to the new percentage.
    const auto empty = [bar = m_pBar] { bar->setPercent(0); };
    m_pBar->run(sequence(percentTo(kSeconds, 100), call({m_pBar, empty}), percentTo(kSeconds, percent)));
}

void GroovedBar::setPercent(float percent) {
    if (m_pBar != nullptr) m_pBar->setPercent(percent);
}

void GroovedBar::fillUntil(int64_t end, int64_t whole) {
    const auto tick = [this, end, whole](float) {
        const auto left = static_cast<float>(end - getMillisServer());
        // With 2500 left of 10000 it shows 75. The clamp holds it at full once the end has passed.
        setPercent(whole > 0 ? 100 * std::clamp(1 - left / static_cast<float>(whole), 0.0f, 1.0f) : 0);
    };
    tick(0);
    schedule({this, "time", tick}, {.every = 1});
}
