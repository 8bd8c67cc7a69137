#include "social/RankMainLayer.h"

#include "localdb/Texts.h"
#include "social/RankScrollLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TabPages.h"

namespace {

/// From left to right.
constexpr Ranking kRankings[] = {
    {.type = 1,
     .ownType = 5,
     .name = Text::PowerRanking,
     .title = Text::CrownOfTheRealm,
     .columns = {Text::RankedName, Text::RankedPower, Text::RankedAlliance},
     .beginsAnew = true},
    {.type = 8,
     .ownType = 11,
     .name = Text::ArmyRanking,
     .title = Text::Warlord,
     .columns = {Text::RankedName, Text::RankedArmy, Text::RankedAlliance}},
    {.type = 2,
     .ownType = 6,
     .name = Text::ExploitRanking,
     .title = Text::Champion,
     .columns = {Text::RankedName, Text::RankedExploit, Text::RankedAlliance},
     .beginsAnew = true},
    {.type = 9,
     .ownType = 12,
     .name = Text::WealthRanking,
     .title = Text::GoldenHand,
     .columns = {Text::RankedName, Text::RankedWealth, Text::RankedAlliance}},
    {.type = 10,
     .ownType = 13,
     .name = Text::PlunderRanking,
     .title = Text::RaiderKing,
     .columns = {Text::RankedName, Text::RankedPlunder, Text::RankedAlliance}},
    {.ranked = Ranked::Hero,
     .type = 3,
     .ownType = 7,
     .name = Text::HeroRanking,
     .title = Text::MasterOfHeroes,
     .columns = {{Text::RankedHero, Text::RankedCommand, Text::RankedLord}},
     .beginsAnew = true},
    {.ranked = Ranked::Alliance,
     .type = 4,
     .name = Text::AllianceRanking,
     .columns = {{Text::AllianceColumn, Text::MembersColumn, Text::RankedAlliancePower}}},
};

TabPages::Tab makeTab(Layer* screen, const Ranking& ranking) {
    const auto fill = [screen, &ranking](Node* page) {
        page->add(RankScrollLayer::create(ranking, screen, page->getContentSize()), {.tag = ranking.type});
    };
    const auto back = [&ranking](Node* page) { page->child<RankScrollLayer>(ranking.type)->resumeScrollView(); };
    return {TranslateUI(ranking.name), {screen, fill}, {screen, back}};
}

}  // namespace

bool RankMainLayer::init() {
    if (!Layer::init()) return false;
    const Page page =
        uiAddPage(this, {.cover = Cover::Friends, .title = TranslateUI(Text::Rankings), .help = Text::HelpOnRankings});
    std::vector<TabPages::Tab> tabs;
    for (const Ranking& ranking : kRankings) tabs.push_back(makeTab(this, ranking));
    TabPages::addTo(page.board, tabs);
    return true;
}
