/*
 * Listens for taps on a panel or list from a node laid into it, and passes them on to the buttons
 * of the card that was hit. The start of a touch finds the card and remembers its buttons; a
 * finger that moves too far, or a cancelled touch, forgets them. The end of the touch either
 * activates the only button or makes those remembered leap. They are held weakly, since a button
 * may go while the finger is down.
 */
#include "uikit/widgets/CardTaps.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <vector>

#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"
#include "uikit/Things.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ListAround.h"

namespace {

constexpr float kLarger = 1.1f;
/// With more of them a panel is full of buttons, and nobody looks for one.
constexpr size_t kMostOnPanel = 3;

using Items = std::vector<MenuItem*>;

// Hidden nodes and disabled menus are left out with all that is in them. Buttons themselves are
// not searched for further ones.
void collect(const Node& node, Items& into) {
    if (!node.isVisible()) return;
    const auto* menu = dynamic_cast<const Menu*>(&node);
    if (menu != nullptr && !menu->isEnabled()) return;
    for (const Ref<Node>& child : node.getChildren()) {
        auto* item = dynamic_cast<MenuItem*>(child.get());
        if (item == nullptr) {
            collect(*child, into);
        } else if (item->isVisible() && item->hearsTaps() && item->getTouchedPart().width > 0) {
            into.push_back(item);
        }
    }
}

/// Cards that lie side by side are equally large, also where only another one has buttons.
bool isCardOfItsOwn(const Node& around, const Node& card) {
    return std::ranges::any_of(around.getChildren(), [&card](const Ref<Node>& other) {
        Items items;
        if (other != &card && other->getContentSize() == card.getContentSize()) collect(*other, items);
        return !items.empty();
    });
}

/// Those on the smallest card that lies there and has any. Nothing where no card is found; a card without buttons
/// doesn't stand for its neighbour's.
std::optional<Items> findButtons(const Node& around, Point place) {
    for (const Ref<Node>& child : std::views::reverse(around.getChildren())) {
        if (!child->isVisible() || dynamic_cast<Menu*>(child.get()) != nullptr || !child->containsWorldPoint(place))
            continue;
        if (std::optional<Items> items = findButtons(*child, place)) return items;
        if (isCardOfItsOwn(around, *child)) return Items{};
    }
    Items items;
    collect(around, items);
    return items.empty() ? std::nullopt : std::optional(items);
}

void leap(MenuItem& button) {
    // A second leap would take the scale of the moment for the button's own: started at 1.05 on
    // the way to 1.1, it would leave the button at 1.05 for good.
    if (button.hasActions()) return;
    const float scale = button.getScale();
    button.run(sequence(sineOut(scaleTo(0.1f, kLarger * scale)), sineInOut(scaleTo(0.18f, scale))));
}

}  // namespace

void CardTaps::addTo(Node& panel) {
    panel.add(make<CardTaps>())->setTouchEnabled(true);
}

const ScrollView* CardTaps::getList() const {
    return dynamic_cast<const ScrollView*>(getParent());
}

const Node* CardTaps::findCard(Point place) const {
    const Node* panel = getParent();
    if (!panel->containsWorldPoint(place)) return nullptr;
    // In a list the card is the first visible child of its container at that place; otherwise the
    // whole panel is the card, except where a list lies.
    const ScrollView* list = getList();
    if (list == nullptr) return isOnList(*panel, place) ? nullptr : panel;
    const auto& cards = list->getContainer()->getChildren();
    const auto card = std::ranges::find_if(
        cards, [place](const Ref<Node>& one) { return one->isVisible() && one->containsWorldPoint(place); });
    return card != cards.end() ? card->get() : nullptr;
}

bool CardTaps::touchBegan(const Touch& touch) {
    m_vecMeant.clear();
    const Node* tapped = findTapped(touch.location);
    // A button of this panel that is hit directly answers for itself.
    const bool isOnButton = tapped != nullptr && tapped->isInside(getParent());
    const Node* card = isOnButton || !Menu::getApplyClick() ? nullptr : findCard(touch.location);
    if (card == nullptr) return false;
    Items buttons = findButtons(*card, touch.location).value_or(Items{});
    std::erase(buttons, findWayOut());
    if (getList() == nullptr && buttons.size() > kMostOnPanel) return false;
    // Filled before getOnly is asked, which reads it.
    m_vecMeant.assign(buttons.begin(), buttons.end());
    if (MenuItem* button = getOnly()) button->select();
    return !buttons.empty();
}

MenuItem* CardTaps::getOnly() const {
    MenuItem* button = m_vecMeant.size() == 1 && getList() != nullptr ? m_vecMeant.front().get() : nullptr;
    return button != nullptr && !isAimed(*button) ? button : nullptr;
}

void CardTaps::touchMoved(const Touch& touch) {
    if (touch.movedSinceStart().length() > Touch::kListTapLength) letGo();
}

void CardTaps::touchEnded(const Touch& /*touch*/) {
    // Both are taken before letGo empties the list. The strong reference keeps the button alive
    // through its own action, which may remove the card; nothing of this node is used after that.
    const Ref<MenuItem> only(getOnly());
    const std::vector<Weak<MenuItem>> meant = m_vecMeant;
    letGo();
    if (only != nullptr) return only->activate();
    for (const Weak<MenuItem>& button : meant) {
        if (button) leap(*button.get());
    }
}

void CardTaps::touchCancelled(const Touch& /*touch*/) {
    letGo();
}

void CardTaps::letGo() {
    // Unselected first, because getOnly finds nothing once the list is empty.
    if (MenuItem* button = getOnly()) button->unselect();
    m_vecMeant.clear();
}
