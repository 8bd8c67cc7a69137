/*
 * Lays out lines of text evenly between the shares kept free at the top and bottom of a plate,
 * each with a gain at its right end. Writing again replaces the earlier lines.
 */
#include "equipment/TextPlate.h"

#include <algorithm>

#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/MultiText.h"

namespace {

constexpr float kLeft = 0.08f;
/// What stays free above and below the lines.
constexpr float kMargin = 0.08f;
/// Where there are buttons.
constexpr float kTopMargin = 0.06f;

}  // namespace

bool TextPlate::init(Size size, float foot, float head) {
    m_fFoot = foot;
    m_fHead = head;
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    add(NineSlice::create("uiEffects/didis01.png", size), {.at = at(0.5f, 0.5f)});
    // The lines have a node of their own, so that write() can remove them all and leave the plate.
    m_pLines = add(Node::create());
    return true;
}

void TextPlate::write(const std::vector<std::string>& lines) {
    // One empty gain for each line, as the other write() looks one up for each.
    write(lines, std::vector<std::string>(lines.size()));
}

void TextPlate::write(const std::vector<std::string>& lines, const std::vector<std::string>& gains) {
    m_pLines->removeAll();
    // A share kept free at one end narrows the margin at the other. With a foot of 0.3 and no
    // head, lines run from 0.94 down to 0.3; four of them get 0.16 each, and the first stands at
    // 0.86.
    const float top = 1 - std::max(m_fHead, m_fFoot > 0 ? kTopMargin : kMargin);
    const float share =
        (top - std::max(m_fFoot, m_fHead > 0 ? kTopMargin : kMargin)) / static_cast<float>(lines.size());
    float y = top - share / 2;
    for (size_t i = 0; i < lines.size(); ++i) {
        m_pLines->add(MultiText::create(lines[i], {.box = {}}), {.at = at(kLeft, y), .anchor = {0, 0.5f}});
        // There must be at least as many gains as lines, or at() throws.
        m_pLines->add(Label::create(gains.at(i), {.font = "Title", .size = 32, .color = kOnBoard.good}),
                      {.at = at(1 - kLeft, y), .anchor = {1, 0.5f}});
        y -= share;
    }
}
