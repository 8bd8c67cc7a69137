#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "uikit/lists/TabBar.h"

class MenuItem;

/// Tabs on top of a board, each with a page that fills the rest of it. Only the chosen page shows.
///
///     TabPages::addTo(page.board, {{TranslateUI(Text::PlayerMarket), {this, &MarketMainLayer::fillTrade}},
///                                  {TranslateUI(Text::BlackMarket), {this, &MarketMainLayer::fillBlackMarket}}});
class TabPages final : public Node {
public:
    struct Tab {
        std::string caption;
        /// Puts the contents on the empty page, when it is first chosen.
        Callback<Node*> fill;
        /// Runs whenever it is chosen again.
        Callback<Node*> back = {};
    };
    using Rank = TabBar::Rank;
    /// The first one is chosen.
    static TabPages* addTo(Node* board, const std::vector<Tab>& tabs, Rank rank = Rank::First);
    bool init(const std::vector<Tab>& tabs, TabBar* bar, Size size);

    void choose(int index);
    int getChosen() const { return m_iChosen; }
    /// Whether a node stands on no page but chosen ones, whatever covers them.
    static bool isChosen(const Node& node);
    MenuItem* getTab(int index) const;
    /// Null before it was chosen.
    Node* getPage(int index) const { return getChildByTag(index); }

private:
    void show(int index);

    std::vector<Tab> m_vecTabs;
    TabBar* m_pBar = nullptr;
    int m_iChosen = 0;
};
