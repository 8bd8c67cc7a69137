/*
 * Lays out a caption, a resource's sign and the amount held in one row. init only keeps the look;
 * show clears the row and builds it anew, so a changed amount or price needs another call.
 */
#include "uikit/prizes/HeldTag.h"

#include <algorithm>

#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/city/ResourceChange.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

// Of a line's height.
constexpr float kHeldSign = 1.1f;
constexpr float kHeldGap = 0.16f;

}  // namespace

bool HeldTag::init(float letters, const ValueLook& ground, float room) {
    m_fLetters = letters;
    m_oGround = ground;
    m_fRoom = room;
    return Node::init();
}

void HeldTag::show(RsType what, int64_t price) {
    removeAll();
    const int64_t held = getHeld(what);
    const Ref<Label> caption =
        Label::create(TranslateUI(Text::YouHave), {.size = m_fLetters, .color = m_oGround.caption});
    const float line = caption->getHeight();
    float x = 0;
    // Sets each part behind the one before and moves x on by its width and a gap; the gap after
    // the last is taken off again for the content size.
    const auto put = [&](const Ref<Node>& part) {
        if (part == nullptr) return;
        add(part, {.at = {x, line / 2}, .anchor = {0, 0.5f}});
        x += part->getBoundingBox().width + kHeldGap * line;
    };
    put(caption);
    if (const Ref<Sprite> sign = Sprite::create(getResourceIcon(what))) {
        sign->setScale(kHeldSign * line / sign->getHeight());
        put(sign);
    }
    put(Label::create(
        res2str(held),
        {.font = "Helvetica-Bold", .size = m_fLetters, .color = held < price ? m_oGround.bad : m_oGround.value}));
    setContentSize({x - kHeldGap * line, line});
    // Only ever shrinks: a room of 150 for a width of 200 gives 0.75.
    if (m_fRoom > 0) setScale(std::min(1.0f, m_fRoom / getWidth()));
}
