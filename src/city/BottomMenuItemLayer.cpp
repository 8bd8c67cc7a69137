#include "city/BottomMenuItemLayer.h"

#include <utility>

#include "city/BottomEntries.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MenuEx.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// The bar's scrolling menu hears touches before it.
constexpr int kItemTouchPriority = -4;
constexpr float kNameSize = 21;

}  // namespace

bool BottomMenuItemLayer::init(const BottomEntry& entry) {
    const std::string picture = entry.picture;
    const auto item = makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"},
                                 {this, [id = entry.id] { openBottomEntry(id); }});
    if (item == nullptr) return false;
    setContentSize(item->getContentSize());
    setAnchor({0.5f, 0.5f});
    setTag(entry.id);
    m_pItem = add(MenuEx::create({.priority = kItemTouchPriority}))->add(item, {.at = at(0.5f, 0.5f), .tag = entry.id});
    addName(*m_pItem, entry);
    return true;
}

void addName(Node& button, const BottomEntry& entry) {
    button.add(NamePlate::create(TranslateUI(entry.name), {.size = kNameSize}), {.at = button.at(0.5f, 0.15f)})
        ->fit(1.2f * button.getWidth());
}

void BottomMenuItemLayer::refreshUnreadIconCount(int count) {
    if (std::exchange(m_iCount, count) != count) showMessageCount(m_pItem, count);
}
