/*
 * Leaves a text that fits as it is and puts a longer one into a scroll view cut to whole lines.
 */
#include "uikit/boxes/ScrollableText.h"

#include <algorithm>
#include <cmath>

#include "engine/views/ScrollView.h"
#include "uikit/widgets/MoreBelow.h"

Ref<Node> makeScrollable(const Ref<Label>& text, Size room, int touchPriority, std::string_view veil) {
    if (text->getHeight() <= room.height) return text;
    // No line shows half, and the last of many fades.
    constexpr float kMany = 6;
    const float line = text->getHeight() / static_cast<float>(text->getLines().size());
    const float lines = std::max(1.0f, std::floor(room.height / line));
    room.height = lines * line;
    const auto view = ScrollView::create({.size = room, .priority = touchPriority});
    if (lines >= kMany) MoreBelow::addTo(*view, veil);
    view->getContainer()->setContentSize({room.width, text->getHeight()});
    view->getContainer()->add(text, {.at = {0, 0}, .anchor = {0, 0}});
    view->scrollToTop();
    return view;
}
