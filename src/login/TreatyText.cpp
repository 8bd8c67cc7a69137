#include "login/TreatyText.h"

#include <ranges>

#include "base/NumberText.h"
#include "base/TextFiles.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

/// "1. Your account"
bool isHeading(std::string_view paragraph) {
    return !paragraph.empty() && '0' <= paragraph.front() && paragraph.front() <= '9';
}

}  // namespace

Ref<Node> makeTreatyText(Size size, float fontSize) {
    constexpr float kTextWidth = 0.9f;
    constexpr float kDusk = 60;
    const TextStyle style{.size = fontSize, .box = {kTextWidth * size.width, 0}, .align = Align::Left};
    TextStyle headingStyle = style;
    headingStyle.font = "Title";
    headingStyle.color = kOnBoard.ofQuality(5);
    const auto view = ScrollView::create({.size = size});
    Node* content = view->getContainer();
    const std::vector<std::string> paragraphs = splitStr(file2str("data/treaty.txt"), "\r");
    // The last line can be pulled up out of the dark.
    const float dusk = BMLayout::toUnits(kDusk);
    float height = dusk / 2;
    for (const std::string& paragraph : paragraphs | std::views::reverse) {
        const Point place{(1 - kTextWidth) / 2 * size.width, height};
        height += content
                      ->add(Label::create(paragraph, isHeading(paragraph) ? headingStyle : style),
                            {.at = place, .anchor = {0, 0}})
                      ->getHeight();
    }
    content->setContentSize({size.width, height});
    view->scrollToTop();
    const Ref<Node> page = Node::create();
    page->setContentSize(size);
    page->add(view);
    page->add(NineSlice::create("vista/dusk.png", {size.width, dusk}), {.anchor = {0, 0}});
    return page;
}
