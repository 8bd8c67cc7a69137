/*
 * Shows a bubble of buttons beside a row of a screen. Opening first closes the menu that is
 * already there, then makes a new one, lays out its buttons and places the bubble by the row. A
 * button press or a touch beside the bubble leads to close, which takes the menu off the screen
 * and then runs the closed callback. The fixed tag is what lets a screen find its open menu again.
 */
#include "uikit/panels/RowMenu.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "engine/scene/Mirror.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ListAround.h"

namespace {

constexpr int kRowMenuTag = 998'802;
/// In the pixels of pictures: between two buttons, and around all of them.
constexpr float kBetweenActions = 16;
constexpr float kAroundActions = 22;

}  // namespace

RowMenu* RowMenu::of(const Node& screen) {
    return screen.child<RowMenu>(kRowMenuTag);
}

void RowMenu::closeOf(const Node& screen) {
    if (RowMenu* menu = of(screen)) menu->close();
}

RowMenu* RowMenu::open(Node* screen, const Node& row, const RowMenuOptions& options) {
    closeOf(*screen);
    RowMenu* menu = screen->add(make<RowMenu>(options), {.z = iZ_BARS, .tag = kRowMenuTag});
    if (menu != nullptr) menu->putBeside(row);
    return menu;
}

bool RowMenu::init(const RowMenuOptions& options) {
    // A menu without actions is refused. addButtons counts on this, since it divides by the
    // buttons in a line and takes the first button.
    if (!Layer::init() || options.actions.empty()) return false;
    m_oClosed = options.closed;
    addButtons(options);
    takeTouches(iTOUCH_BESIDE_OPEN_LIST);
    return true;
}

void RowMenu::addButtons(const RowMenuOptions& options) {
    const size_t count = options.actions.size();
    const size_t inLine = std::min(count, options.inLine);
    // Rounds up, so 5 actions with 2 in a line need (5 + 2 - 1) / 2 = 3 lines.
    const size_t lines = (count + inLine - 1) / inLine;
    // Serves only for measuring and is never added to the bubble.
    const auto button = makeButton({.normal = "SecondUIBtn/tongyonganniumn.png"}, {});
    const float gap = BMLayout::toUnits(kBetweenActions);
    const Size step = Size{button->getWidth() + gap, button->getHeight() + gap};
    const float margin = BMLayout::toUnits(kAroundActions);
    // Each step counts a gap behind its button, so the gap behind the last one is taken off before
    // the margins are added.
    const Size size{static_cast<float>(inLine) * step.width - gap + 2 * margin,
                    static_cast<float>(lines) * step.height - gap + 2 * margin};
    const Ref<NineSlice> bubble = NineSlice::create("SecondUIBG/tanchuqipao.png", size);
    // Without the picture a plain node takes its place, so that the buttons still have a parent of
    // the right size.
    m_pBubble = bubble != nullptr ? add(bubble) : add(Node::create());
    m_pBubble->setContentSize(size);
    for (size_t i = 0; i < count; ++i) {
        const RowMenuOptions::Action& action = options.actions[i];
        const float x = margin + static_cast<float>(i % inLine) * step.width + button->getWidth() / 2;
        // Lines are filled from the top down, while y grows upwards.
        const float y = size.height - margin - static_cast<float>(i / inLine) * step.height - button->getHeight() / 2;
        // The action may open a screen or end this one: the bubble goes first.
        const auto act = [this, act = action.act, stays = options.stays] {
            if (!stays) close();
            act();
        };
        m_vecButtons.push_back(uiAddButton(m_pBubble, action.caption, x / size.width, y / size.height, {this, act}));
        if (action.isOff) ashing(m_vecButtons.back());
    }
    m_vecButtons.front()->getParent()->setTouchPriority(iTOUCH_OPEN_LIST);
}

void RowMenu::putBeside(const Node& row) {
    const Point top = toNode(row.toWorld(row.at(0.5f, 1)));
    const Point bottom = toNode(row.toWorld(row.at(0.5f, 0)));
    const Point half{m_pBubble->getWidth() / 2, m_pBubble->getHeight() / 2};
    const ScrollView* list = findListAround(row);
    // The upper edge of the list around the row is the limit, or that of the menu itself when
    // there is no list.
    const float limit = list != nullptr ? toNode(list->toWorld(list->at(0, 1))).y : getHeight();
    // With the row's top at 500, a bubble 120 high and a limit of 600, 620 is too much and the
    // bubble goes below the row.
    const bool fitsAbove = top.y + 2 * half.y <= limit;
    m_pBubble->setAnchor({0.5f, 0.5f});
    // The upper bound is never less than the lower one, as std::clamp demands. A bubble wider than
    // the layer starts at its left edge.
    showAt(*m_pBubble, toWorld({std::clamp(top.x, half.x, std::max(half.x, getWidth() - half.x)),
                                fitsAbove ? top.y + half.y : bottom.y - half.y}));
}

void RowMenu::close() {
    // A second call finds no parent and does nothing, so the closed callback runs once.
    if (getParent() == nullptr) return;
    // Removal may drop the last reference, and m_oClosed is still needed after it.
    const Ref<RowMenu> held(this);
    removeFromParent();
    m_oClosed();
}

bool RowMenu::touchBegan(const Touch& touch) {
    if (m_pBubble->containsWorldPoint(touch.location)) return true;
    close();
    return false;
}
