#include "login/TreatyText.h"

#include <ranges>

#include "base/NumberText.h"
#include "base/TextFiles.h"
#include "engine/text/Label.h"

Ref<ScrollView> makeTreatyText(Size size, float fontSize) {
    constexpr float kTextWidth = 0.9f;
    const TextStyle style{.size = fontSize, .box = {kTextWidth * size.width, 0}, .align = Align::Left};
    const auto view = ScrollView::create({.size = size});
    Node* content = view->getContainer();
    const std::vector<std::string> paragraphs = splitStr(file2str("data/treaty.txt"), "\r");
    float height = 0;
    for (const std::string& paragraph : paragraphs | std::views::reverse) {
        const Point place{(1 - kTextWidth) / 2 * size.width, height};
        height += content->add(Label::create(paragraph, style), {.at = place, .anchor = {0, 0}})->getHeight();
    }
    content->setContentSize({size.width, height});
    view->scrollToTop();
    return view;
}
