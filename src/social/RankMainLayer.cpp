#include "social/RankMainLayer.h"

#include "social/RankScrollLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TabPages.h"

namespace {

constexpr int kRankingHelp = 94;

constexpr RankText kName{TextFile::TranslateUI, 117002};
constexpr RankText kPower{TextFile::TranslateUI, 117003};
constexpr RankText kAlliance{TextFile::TranslateUI, 117004};

/// From left to right.
constexpr Ranking kRankings[] = {
    {.type = 1, .ownType = 5, .name = 1, .columns = {kName, kPower, kAlliance}, .beginsAnew = true},
    {.type = 8, .ownType = 11, .name = 2, .columns = {kName, {TextFile::Rank, 102}, kAlliance}},
    {.type = 2, .ownType = 6, .name = 3, .columns = {kName, {TextFile::Rank, 101}, kAlliance}, .beginsAnew = true},
    {.type = 9, .ownType = 12, .name = 4, .columns = {kName, {TextFile::Rank, 103}, kAlliance}},
    {.type = 10, .ownType = 13, .name = 5, .columns = {kName, {TextFile::Rank, 104}, kAlliance}},
    {.ranked = Ranked::Hero,
     .type = 3,
     .ownType = 7,
     .name = 6,
     .columns = {{{TextFile::TranslateUI, 117007}, {TextFile::TranslateUI, 117008}, {TextFile::TranslateUI, 117009}}},
     .beginsAnew = true},
    {.ranked = Ranked::Alliance,
     .type = 4,
     .name = 7,
     .columns = {{{TextFile::TranslateUI, 88}, {TextFile::TranslateUI, 89}, {TextFile::TranslateUI, 117010}}}},
};

TabPages::Tab makeTab(Layer* screen, const Ranking& ranking) {
    const auto fill = [screen, &ranking](Node* page) {
        page->add(RankScrollLayer::create(ranking, screen, page->getContentSize()), {.tag = ranking.type});
    };
    const auto back = [&ranking](Node* page) { page->child<RankScrollLayer>(ranking.type)->resumeScrollView(); };
    return {TextConfig::getText(TextFile::Rank, ranking.name), {screen, fill}, {screen, back}};
}

}  // namespace

bool RankMainLayer::init() {
    if (!Layer::init()) return false;
    const Page page = uiAddPage(this, {.title = TranslateUI(116001), .help = kRankingHelp});
    std::vector<TabPages::Tab> tabs;
    for (const Ranking& ranking : kRankings) tabs.push_back(makeTab(this, ranking));
    TabPages::addTo(page.board, tabs);
    return true;
}
