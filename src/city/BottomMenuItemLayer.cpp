/*
 * Builds a single entry of the bottom bar from its row in the table, a button with a name below
 * it, and shows the count that the bar passes in. The last count and the last answer of isCalling
 * are kept, so a refresh without news changes nothing and a rise can be told from a first value.
 */
#include "city/BottomMenuItemLayer.h"

#include <algorithm>
#include <utility>

#include "city/BottomEntries.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kItemTouchPriority = -4;
/// Below a button, in the pixels of pictures.
constexpr float kNameBelow = 7;
constexpr float kEntryHop = 26;
constexpr float kEntryHopSeconds = 0.14f;

}  // namespace

bool BottomMenuItemLayer::init(const BottomEntry& entry) {
    const std::string picture = entry.picture;
    const auto item = makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"}, {this, entry.open});
    // Without its picture there is no entry at all.
    if (item == nullptr) return false;
    setContentSize(item->getContentSize());
    setAnchor({0.5f, 0.5f});
    setTag(entry.id);
    m_pItem = add(Menu::create({.priority = kItemTouchPriority}))->add(item, {.at = at(0.5f, 0.5f), .tag = entry.id});
    m_pItem->setWords(addName(*m_pItem, entry.name));
    return true;
}

float getNameSize() {
    return BMLayout::choose(17, 17, 20);
}

// A label 160 wide under a button of 100 is scaled to 1.15 * 100 / 160, about 0.72; a narrower one
// keeps its size.
Label* addName(Node& button, Text name, float broadest) {
    Label* label = button.add(Label::create(TranslateUI(name), {.font = "Name", .size = getNameSize()}),
                              {.at = {button.getWidth() / 2, -BMLayout::toUnits(kNameBelow)}});
    // In a single line: the next one needs its room.
    label->setScale(std::min(1.0f, broadest * button.getWidth() / label->getWidth()));
    return label;
}

void BottomMenuItemLayer::refreshUnreadIconCount(Call call, int count) {
    const int before = std::exchange(m_iCount, count);
    const bool calls = isCalling(call);
    // Whether it calls is compared as well, as that can change while the count stays the same.
    if (before == count && calls == m_bCalls) return;
    m_bCalls = calls;
    showWaiting(call, m_pItem, count);
    // Up by this and back, then half as high and back: the moves add up to zero, so the entry ends
    // where it stood.
    const Point up{0, BMLayout::toUnits(kEntryHop)};
    // Something has come while he was here.
    if (calls && 0 <= before && before < count)
        run(sequence(sineOut(moveBy(kEntryHopSeconds, up)), sineIn(moveBy(kEntryHopSeconds, -up)),
                     sineOut(moveBy(kEntryHopSeconds, up / 2)), sineIn(moveBy(kEntryHopSeconds, -up / 2))));
}
