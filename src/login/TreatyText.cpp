/*
 * Reads the agreement from a text file, makes a node for each paragraph and stacks them in a
 * scrolling view with a bar beside it. As y grows upwards, the stack is built from the last
 * paragraph to the first, and the running height ends as the height of the container. Paragraphs
 * that begin with a digit get a chapter picture, an opening without one gets a painted initial,
 * and the rest are plain labels.
 */
#include "login/TreatyText.h"

#include <algorithm>
#include <ranges>

#include "base/Format.h"
#include "base/NumberText.h"
#include "base/TextFiles.h"
#include "engine/core/Utf8.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "login/ScrollIndicator.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr float kBehindInitial = 16;

/// "1. Your account"
bool isHeading(std::string_view paragraph) {
    return !paragraph.empty() && '0' <= paragraph.front() && paragraph.front() <= '9';
}

/// With a picture of what the chapter is about.
Ref<Node> makeHeading(std::string_view heading, TextStyle style) {
    constexpr const char* kChapters[] = {"crown",  "hourglass", "handshake", "diamond",
                                         "scroll", "hammer",    "shield",    "feather"};
    constexpr float kPictureSize = 64;
    // Needs a heading that passed isHeading. Only its first digit counts: "3." takes the
    // handshake, "9." starts again with the crown, and "12." has the crown as well. A "0" wraps
    // round to the last picture, as the unsigned value is taken modulo 8.
    const size_t chapter = static_cast<size_t>(heading.front() - '1') % std::size(kChapters);
    const float picture = BMLayout::toUnits(kPictureSize);
    const float left = picture + BMLayout::toUnits(kBehindInitial);
    const float width = style.box.width;
    // The label has to be made with the narrower box, since the breaking of its lines decides the
    // height of the whole heading.
    style.box.width -= left;
    const Ref<Label> text = Label::create(heading, style);
    const Ref<Node> line = Node::create();
    line->setContentSize({width, std::max(text->getHeight(), picture)});
    line->add(Sprite::create(formatStr("emblem/%s.png", kChapters[chapter])),
              {.at = line->at(0, 0.5f), .anchor = {0, 0.5f}, .width = picture, .height = picture});
    line->add(text, {.at = {left, line->getHeight() / 2}, .anchor = {0, 0.5f}});
    return line;
}

/// The first paragraph, which begins with a large letter on a painted field. Where letters join each other it has none.
Ref<Node> makeOpening(std::string_view paragraph, TextStyle style) {
    const Ref<Label> plain = Label::create(paragraph, style);
    const Ref<Sprite> field = Sprite::create("vista/initial.png");
    // The plain label is made first because it tells the direction of reading. It also serves when
    // the picture is missing or the paragraph is empty.
    if (field == nullptr || paragraph.empty() || plain->isReadFromRight()) return plain;
    const float width = style.box.width;
    style.box.width = width - field->getWidth() - BMLayout::toUnits(kBehindInitial);
    // Counted in bytes: a letter such as "É" takes two in UTF-8, and a cut after one would break
    // it.
    const size_t first = utf8::lengthAt(paragraph, 0);
    const Ref<Label> rest = Label::create(paragraph.substr(first), style);
    const Ref<Node> opening = Node::create();
    opening->setContentSize({width, std::max(rest->getHeight(), field->getHeight())});
    field->add(Label::create(paragraph.substr(0, first), {.font = "Title", .size = 92, .color = kOnCloth.caption}),
               {.at = field->at(0.5f, 0.5f)});
    opening->add(field, {.at = opening->at(0, 1), .anchor = {0, 1}});
    // What the box has lost in width is the field and the gap, so the rest starts right behind
    // them. Both hang from the upper edge.
    opening->add(rest, {.at = {width - style.box.width, opening->getHeight()}, .anchor = {0, 1}});
    return opening;
}

}  // namespace

Ref<Node> makeTreatyText(Size size, float fontSize, const ValueLook& look, std::string_view veil) {
    constexpr float kTextWidth = 0.88f;
    constexpr float kTextLeft = 0.04f;
    constexpr float kMargin = 24;
    constexpr float kBetween = 12;
    // The opening is calm, and stands by itself.
    constexpr float kAroundOpening = 8;
    constexpr float kOpening = 1.12f;
    constexpr float kHeading = 1.2f;
    const TextStyle style{
        .size = fontSize, .color = look.value, .box = {kTextWidth * size.width, 0}, .align = Align::Left};
    TextStyle headingStyle = style;
    headingStyle.font = "Title";
    headingStyle.size = kHeading * fontSize;
    headingStyle.color = look.ofQuality(5);
    TextStyle openingStyle = style;
    openingStyle.size = kOpening * fontSize;
    const Ref<Node> texts = Node::create();
    const std::vector<std::string> paragraphs = splitStr(file2str("data/treaty.txt"), "\r");
    float height = BMLayout::toUnits(kMargin);
    // The seal goes in first and so stands at the very end of the text. Without it the paragraphs
    // start at the margin.
    if (const Sprite* seal =
            texts->add(Sprite::create("vista/charter_seal.png"), {.at = {size.width / 2, height}, .anchor = {0.5f, 0}}))
        height += seal->getHeight() + BMLayout::toUnits(kBetween);
    for (const std::string& paragraph : paragraphs | std::views::reverse) {
        // Compared by address, so a later paragraph with the same words isn't taken for the
        // opening. This needs the loop to run over references.
        const bool isOpening = &paragraph == &paragraphs.front();
        const Ref<Node> text = isHeading(paragraph) ? makeHeading(paragraph, headingStyle)
                               : isOpening          ? makeOpening(paragraph, openingStyle)
                                                    : Ref<Node>(Label::create(paragraph, style));
        // The space below the opening; the same amount is added above it when the container gets
        // its size.
        if (isOpening) height += BMLayout::toUnits(kAroundOpening);
        texts->add(text, {.at = {kTextLeft * size.width, height}, .anchor = {0, 0}});
        height += text->getHeight() + BMLayout::toUnits(kBetween);
    }
    texts->setContentSize({size.width, height + BMLayout::toUnits(kAroundOpening)});
    const Ref<Node> sheet = Node::create();
    sheet->setContentSize(size);
    auto* bar = sheet->add(ScrollIndicator::create(size.height));
    bar->setPosition({size.width - bar->getWidth(), 0});
    // The view leaves one and a half bar widths free: the bar itself and a gap of half a bar.
    const auto view = ScrollView::create({.size = {size.width - 1.5f * bar->getWidth(), size.height},
                                          .container = texts,
                                          .scrolled = {bar, &ScrollIndicator::follow}});
    sheet->add(view)->scrollToTop();
    // Sets the bar once by hand to the view's place at the beginning.
    bar->follow(view.get());
    MoreBelow::addTo(*view, veil);
    return sheet;
}
