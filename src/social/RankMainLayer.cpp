/*
 * Builds the screen of rankings from one table: each entry becomes a tab, in the table's order,
 * and each tab's page holds one RankScrollLayer. A tab brings two functions, one that puts the
 * list on its page and one that wakes the list when the player comes back to it.
 */
#include "social/RankMainLayer.h"

#include "localdb/Texts.h"
#include "social/RankScrollLayer.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"

namespace {

/// From left to right.
constexpr Ranking kRankings[] = {
    {.type = 1,
     .ownType = 5,
     .name = Text::PowerRanking,
     .title = Text::CrownOfTheRealm,
     .measure = Text::RankedPower,
     .beginsAnew = true},
    {.type = 8, .ownType = 11, .name = Text::ArmyRanking, .title = Text::Warlord, .measure = Text::RankedArmy},
    {.type = 2,
     .ownType = 6,
     .name = Text::ExploitRanking,
     .title = Text::Champion,
     .measure = Text::RankedExploit,
     .beginsAnew = true},
    {.type = 9, .ownType = 12, .name = Text::WealthRanking, .title = Text::GoldenHand, .measure = Text::RankedWealth},
    {.type = 10,
     .ownType = 13,
     .name = Text::PlunderRanking,
     .title = Text::RaiderKing,
     .measure = Text::RankedPlunder},
    {.ranked = Ranked::Hero,
     .type = 3,
     .ownType = 7,
     .name = Text::HeroRanking,
     .title = Text::MasterOfHeroes,
     .measure = Text::RankedCommand,
     .fact = Text::RankedLord,
     .beginsAnew = true},
    {.ranked = Ranked::Alliance,
     .type = 4,
     .name = Text::AllianceRanking,
     .measure = Text::RankedAlliancePower,
     .fact = Text::MembersColumn},
};

// Both functions, and the list itself, keep the ranking by reference or pointer, so it must
// outlive the screen. The entries of kRankings do; a local copy would not.
TabPages::Tab makeTab(Layer* screen, const Ranking& ranking) {
    const auto fill = [screen, &ranking](Node* page) {
        page->add(RankScrollLayer::create(ranking, screen, page->getContentSize()), {.tag = ranking.type});
    };
    // Finds the list by the tag that fill gave it, so fill must have run on this page before, and
    // both must use the same tag.
    const auto back = [&ranking](Node* page) { page->child<RankScrollLayer>(ranking.type)->resumeScrollView(); };
    return {TranslateUI(ranking.name), {screen, fill}, {screen, back}};
}

}  // namespace

bool RankMainLayer::init() {
    if (!Layer::init()) return false;
    const Page page = uiAddPage(
        this, {.title = TranslateUI(Text::Rankings), .help = Text::HelpOnRankings, .ground = "ground/ceremony.png"});
    std::vector<TabPages::Tab> tabs;
    for (const Ranking& ranking : kRankings) tabs.push_back(makeTab(this, ranking));
    TabPages::addTo(page.board, tabs);
    return true;
}
