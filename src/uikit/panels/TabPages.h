#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class RadioMenu;

/// Tabs on top of a board, each with a page that fills the rest of it. Only the chosen page shows.
///
///     TabPages::addTo(page.board, {{TranslateUI(92002), {this, &MarketMainLayer::fillTrade}},
///                                  {TranslateUI(92003), {this, &MarketMainLayer::fillBlackMarket}}});
class TabPages final : public Node {
public:
    struct Tab {
        std::string caption;
        /// Puts the contents on the empty page, when it is first chosen.
        Callback<Node*> fill;
    };
    /// The first one is chosen.
    static TabPages* addTo(Node* board, const std::vector<Tab>& tabs);
    bool init(const std::vector<Tab>& tabs, Size size);

    void choose(int index);
    int getChosen() const { return m_iChosen; }
    /// Null before it was chosen.
    Node* getPage(int index) const { return getChildByTag(index); }

private:
    void show(int index);

    std::vector<Tab> m_vecTabs;
    RadioMenu* m_pMenu = nullptr;
    int m_iChosen = 0;
};
