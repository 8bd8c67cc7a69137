#pragma once

#include <algorithm>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "uikit/Calls.h"

class Label;
class MenuItem;
struct BottomEntry;

/// An entry of the bottom bar's menu, as large as its button, with the count of what waits behind it.
class BottomMenuItemLayer final : public Node {
public:
    static Ref<BottomMenuItemLayer> create(const BottomEntry& entry) { return make<BottomMenuItemLayer>(entry); }
    bool init(const BottomEntry& entry);

    MenuItem* getItem() const { return m_pItem; }
    int getCount() const { return std::max(m_iCount, 0); }
    /// Hidden when nothing waits. What calls him hops when there is more.
    void refreshUnreadIconCount(Call call, int count);

private:
    MenuItem* m_pItem = nullptr;
    /// Below 0 until it is known.
    int m_iCount = -1;
    bool m_bCalls = false;
};

/// Of the letters below the buttons of the bar, and on other small buttons beside the maps.
float getNameSize();
/// Below a button of the bar, and at most so many times as broad as that: the next one is near.
Label* addName(Node& button, Text name, float broadest = 1.15f);
