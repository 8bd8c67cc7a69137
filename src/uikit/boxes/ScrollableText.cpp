#include "uikit/boxes/ScrollableText.h"

#include "engine/views/ScrollView.h"

Ref<Node> makeScrollable(const Ref<Label>& text, Size room, int touchPriority) {
    if (text->getHeight() <= room.height) return text;
    const auto view = ScrollView::create({.size = room, .priority = touchPriority});
    view->getContainer()->setContentSize({room.width, text->getHeight()});
    view->getContainer()->add(text, {.at = {0, 0}, .anchor = {0, 0}});
    view->scrollToTop();
    return view;
}
