/*
 * Lays out a cloth around its own middle, sized from the rows of rewards and an optional heading.
 * init measures and builds it at opacity 0, addNames writes a name under each place, and show runs
 * the fades. Since the node passes its opacity on, cloth, head and names appear and vanish
 * together.
 */
#include "uikit/boxes/RewardCloth.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "model/shop/Reward.h"
#include "uikit/BMLayout.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/EvenLetters.h"

namespace {

// In the pixels of pictures.
constexpr float kNameDown = -64;
constexpr float kEdge = 34;
constexpr float kSide = 72;
constexpr float kCorner = 120;
constexpr float kHeadingHeight = 84;
constexpr float kDetailsHeight = 64;
constexpr size_t kFewestColumns = 2;
/// Of the window's width.
constexpr float kWidestHeading = 0.84f;

float getHeadHeight(const std::string& heading, const std::string& details) {
    // Details count only below a heading: 84 with a heading alone, 148 with both, 0 without a
    // heading.
    if (heading.empty()) return 0;
    return kHeadingHeight + (details.empty() ? 0 : kDetailsHeight);
}

}  // namespace

bool RewardCloth::init(size_t count, const std::string& heading, const std::string& details) {
    m_oRows = {.count = count, .headHeight = getHeadHeight(heading, details)};
    setPassesOpacity(true);
    setOpacity(0);
    const float window = stage().size().width;
    const Ref<Label> title = Label::create(
        heading, {.font = "Title", .size = 32, .color = kOnCloth.caption, .maxWidth = kWidestHeading * window});
    // A single reward still gets a cloth two columns wide.
    const auto columns = static_cast<float>(std::max(m_oRows.countInRow(), kFewestColumns));
    const float width = std::max(columns * m_oRows.getColumn(), heading.empty() ? 0 : title->getWidth());
    // The sides are added to the wider of rows and heading, but the cloth never grows wider than
    // the window.
    m_oSize = {std::min(width + 2 * BMLayout::toUnits(kSide), window),
               m_oRows.getHeight() + 2 * BMLayout::toUnits(kEdge)};
    add(NineSlice::create("victory/cloth.png", m_oSize, Insets::all(BMLayout::toUnits(kCorner))),
        {.anchor = {0.5f, 0.5f}});
    if (!heading.empty()) addHead(title, details);
    return true;
}

void RewardCloth::addHead(const Ref<Label>& heading, const std::string& details) {
    // Heights count from the middle of the cloth. The heading's middle lies 21 pixels below this
    // top, that of the details 42 + 32 = 74.
    const float top = m_oSize.height / 2 - BMLayout::toUnits(kEdge);
    add(heading, {.at = {0, top - BMLayout::toUnits(kHeadingHeight / 4)}});
    if (details.empty()) return;
    const TextStyle style{.size = 24,
                          .color = kOnCloth.value,
                          .box = {m_oSize.width - 2 * BMLayout::toUnits(kSide), 0},
                          .align = Align::Center};
    add(makeFittingLabel(details, style, BMLayout::toUnits(kDetailsHeight)),
        {.at = {0, top - BMLayout::toUnits(kHeadingHeight / 2 + kDetailsHeight / 2)}});
}

void RewardCloth::addNames(const std::vector<Reward>& rewards) {
    std::vector<Label*> names;
    const TextStyle style{.size = 25, .color = kOnCloth.caption, .maxWidth = 0.94f * m_oRows.getColumn()};
    // Places go by index, so the rewards must come in the order of their pictures and number no
    // more than the count given to init.
    for (size_t i = 0; i < rewards.size(); ++i) {
        const Point place = m_oRows.getPlace(i) + Point{0, BMLayout::toUnits(kNameDown)};
        names.push_back(
            add(Label::create(getRewardName(rewards[i]), style), {.at = place, .z = 1, .anchor = {0.5f, 1}}));
    }
    evenLetters(names);
}

// Both times count from this call, and comes must be at least kOpens. With 0.36 and 2 it waits
// 0.26, is fully there at 0.36, starts to fade at 1.85 and is gone at 2.
void RewardCloth::show(float comes, float leaves) {
    run(sequence(delay(comes - kOpens), fadeIn(kOpens), delay(leaves - comes - kCloses), fadeOut(kCloses)));
}
