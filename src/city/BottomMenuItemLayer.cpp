#include "city/BottomMenuItemLayer.h"

#include "city/BottomEntries.h"
#include "city/MissionPointer.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MenuEx.h"

namespace {

constexpr int kBadgeTag = 1;
/// The bar's scrolling menu hears touches before it.
constexpr int kTouchPriority = -4;

}  // namespace

bool BottomMenuItemLayer::init(const BottomEntry& entry) {
    const std::string picture = entry.picture;
    const auto item = makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"},
                                 {this, [id = entry.id] { openBottomEntry(id); }});
    if (item == nullptr) return false;
    setContentSize(item->getContentSize());
    setAnchor({0.5f, 0.5f});
    setTag(entry.id);
    m_pItem = add(MenuEx::create({.priority = kTouchPriority}))->add(item, {.at = at(0.5f, 0.5f), .tag = entry.id});
    return true;
}

void BottomMenuItemLayer::refreshUnreadIconCount(int count) {
    m_pItem->removeByTag(kBadgeTag);
    if (count > 0) m_pItem->add(getMessageCount(count), {.at = m_pItem->at(0.9f, 0.8f), .tag = kBadgeTag});
}

void BottomMenuItemLayer::setTouchEnabled(bool enabled) {
    m_pItem->getParent()->setTouchEnabled(enabled);
    static constexpr GuidedButton kGuided[] = {
        {17005, kHeroEntry}, {17013, kTroopEntry}, {17053, kMarketEntry}, {17054, kMarketEntry}};
    for (const GuidedButton& guided : kGuided) {
        if (enabled && guided.button == getTag()) pointForMission(*m_pItem, guided.mission);
    }
}
