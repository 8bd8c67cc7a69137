#include "uikit/boxes/ScrollableText.h"

#include <algorithm>
#include <cmath>

#include "engine/views/ScrollView.h"

Ref<Node> makeScrollable(const Ref<Label>& text, Size room, int touchPriority) {
    if (text->getHeight() <= room.height) return text;
    // No line shows half.
    const float line = text->getHeight() / static_cast<float>(text->getLines().size());
    room.height = std::max(1.0f, std::floor(room.height / line)) * line;
    const auto view = ScrollView::create({.size = room, .priority = touchPriority});
    view->getContainer()->setContentSize({room.width, text->getHeight()});
    view->getContainer()->add(text, {.at = {0, 0}, .anchor = {0, 0}});
    view->scrollToTop();
    return view;
}
