#include "equipment/TextPlate.h"

#include <algorithm>

#include "engine/visuals/NineSlice.h"
#include "uikit/widgets/MultiText.h"

namespace {

constexpr float kLeft = 0.1f;
/// What stays free above and below the lines.
constexpr float kMargin = 0.12f;
/// Where there are buttons.
constexpr float kTopMargin = 0.06f;

}  // namespace

bool TextPlate::init(Size size, float foot) {
    m_fFoot = foot;
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = at(0.5f, 0.5f)});
    m_pLines = add(Node::create());
    return true;
}

void TextPlate::write(const std::vector<std::string>& lines) {
    m_pLines->removeAll();
    const float top = 1 - (m_fFoot > 0 ? kTopMargin : kMargin);
    const float share = (top - std::max(m_fFoot, kMargin)) / static_cast<float>(lines.size());
    float y = top - share / 2;
    for (const std::string& line : lines) {
        m_pLines->add(MultiText::create(line, {.box = {}}), {.at = at(kLeft, y), .anchor = {0, 0.5f}});
        y -= share;
    }
}
