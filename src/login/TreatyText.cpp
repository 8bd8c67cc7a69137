#include "login/TreatyText.h"

#include <ranges>

#include "base/NumberText.h"
#include "base/TextFiles.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

/// "1. Your account"
bool isHeading(std::string_view paragraph) {
    return !paragraph.empty() && '0' <= paragraph.front() && paragraph.front() <= '9';
}

}  // namespace

Ref<Node> makeTreatyText(Size size, float fontSize, const ValueLook& look, std::string_view veil) {
    constexpr float kTextWidth = 0.9f;
    constexpr float kMargin = 24;
    constexpr float kBetween = 12;
    constexpr float kHeading = 1.2f;
    const TextStyle style{
        .size = fontSize, .color = look.value, .box = {kTextWidth * size.width, 0}, .align = Align::Left};
    TextStyle headingStyle = style;
    headingStyle.font = "Title";
    headingStyle.size = kHeading * fontSize;
    headingStyle.color = look.ofQuality(5);
    const auto view = ScrollView::create({.size = size});
    Node* content = view->getContainer();
    const std::vector<std::string> paragraphs = splitStr(file2str("data/treaty.txt"), "\r");
    float height = BMLayout::toUnits(kMargin);
    for (const std::string& paragraph : paragraphs | std::views::reverse) {
        const Point place{(1 - kTextWidth) / 2 * size.width, height};
        height += content
                      ->add(Label::create(paragraph, isHeading(paragraph) ? headingStyle : style),
                            {.at = place, .anchor = {0, 0}})
                      ->getHeight() +
                  BMLayout::toUnits(kBetween);
    }
    content->setContentSize({size.width, height});
    view->scrollToTop();
    MoreBelow::addTo(*view, veil);
    return view;
}
