#include "uikit/boxes/ScrollableText.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Sprite.h"
#include "engine/views/ScrollView.h"

Ref<Node> makeScrollable(const Ref<Label>& text, Size room, int touchPriority) {
    if (text->getHeight() <= room.height) return text;
    // No line shows half. Where there are many, the last one's place has a sign that there is more.
    constexpr float kMany = 6;
    const float line = text->getHeight() / static_cast<float>(text->getLines().size());
    const float lines = std::max(1.0f, std::floor(room.height / line));
    const Ref<Sprite> more = lines >= kMany ? Sprite::create("Activity/below.png") : nullptr;
    const auto whole = Node::create();
    whole->setContentSize({room.width, lines * line});
    room.height = (lines - (more != nullptr ? 1.0f : 0.0f)) * line;
    const auto tell = [sign = more.get()](const ScrollView* view) {
        if (sign != nullptr) sign->setVisible(view->getOffset().y < -1);
    };
    const auto view = ScrollView::create({.size = room, .priority = touchPriority, .scrolled = {whole.get(), tell}});
    whole->add(view, {.at = {0, whole->getHeight() - room.height}, .anchor = {0, 0}});
    if (more != nullptr) whole->add(more, {.at = {room.width / 2, line / 2}, .height = 0.8f * line});
    view->getContainer()->setContentSize({room.width, text->getHeight()});
    view->getContainer()->add(text, {.at = {0, 0}, .anchor = {0, 0}});
    view->scrollToTop();
    return whole;
}
