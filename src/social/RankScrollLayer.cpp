/*
 * Shows one ranking as a list that is loaded page by page. Every request goes through reqRankInfo,
 * which checks the reply, notes the player's rank and whether the end is reached, and passes the
 * rows to the function named by the caller: to show the first page, to show the player's own
 * surroundings, or to add rows below or above. These change m_vecRows and reload the list, which
 * then asks for heights and contents by index. The rows stay in order of rank, and those of the
 * best three are drawn together as a podium in row 0.
 */
#include "social/RankScrollLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "social/Podium.h"
#include "social/RankActions.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/lists/TabPages.h"
#include "uikit/people/Crest.h"
#include "uikit/people/HeroPortrait.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Buttons.h"

namespace {

using Row = getRankInfo::UserRankList;

/// The server tells of so many at a time; of fewer at the end.
constexpr int kPage = 20;
/// A row's height.
constexpr float kRankingPull = 72;
/// How many rows show above the player's own.
constexpr int kAbove = 4;

constexpr const char* kRow = "lord/row.png";
/// Below the rows, for the button; of the page.
constexpr Size kFootBar{0.965f, 0.086f};
/// So far the rows reach below its upper edge, so that nothing shows between them.
constexpr float kBelowFootBar = 0.006f;
// Of a row's width.
constexpr float kRankColumn = 0.06f;
// Picture and name lie between 0.115 and 0.73 of the row, worth and measure between 0.73 and 0.97,
// which leaves the numbers 0.24 of its width.
constexpr float kRankedX = 0.115f;
constexpr float kNameEnd = 0.73f;
constexpr float kWorthEnd = 0.97f;
/// Where a row's menu points to: between names and numbers.
constexpr float kMenuX = 0.64f;

/// The best three stand on a podium, each with a medal, and their names have its colour.
constexpr Color kMedals[] = {{255, 214, 92}, {224, 234, 246}, {255, 184, 128}};
// There must be as many medal colours, and steps on the podium, as this.
constexpr int kBest = 3;
constexpr float kBadge = 25;

constexpr int kCrown = 665;
constexpr int kLand = 666;
// openMenu finds the podium in row 0 by this tag.
constexpr int kPodium = 667;

// In a ranking of heroes heroname carries the number of a BaseHero as text. Null if the table has
// no such hero.
Ref<BaseHero> getHero(const Row& row) {
    return rowsOf<BaseHero>().find(string2int64(row.heroname()));
}

/// What a row tells of whoever is ranked.
struct RankedTexts {
    std::string name;
    std::string worth;
    PersonFact fact;
};
// A hero's row needs an entry in the BaseHero table; readRows has dropped those without. The
// meaning of usercount changes with the ranking: members for an alliance, but the number of the
// portrait for a hero.
RankedTexts getTexts(const Ranking& ranking, const Row& row) {
    // A hero is ranked by his command, and told by how many it lets him lead.
    const std::string worth =
        num2str(row.powertotal() * (ranking.ranked == Ranked::Hero ? int64_t{kPopulationForCommand} : 1));
    const std::string lord = asWritten(row.rolename());
    const std::string alliance = asWritten(row.alliancename());
    if (ranking.ranked == Ranked::Hero) return {getHero(row)->getName(), worth, {TranslateUI(ranking.fact), lord}};
    if (ranking.ranked == Ranked::Alliance) return {alliance, worth, {TranslateUI(ranking.fact), row.usercount()}};
    if (alliance.empty()) return {lord, worth, {.value = TranslateUI(Text::NoAlliance)}};
    // The crest is left out for a lord with a land, because addBadges puts the land's icon in that
    // place before the alliance's name.
    return {lord, worth, {.value = alliance, .sign = row.zhuhoutype() == 0 ? getCrest(row.alliancename()) : ""}};
}

bool isMine(Ranked ranked, const Row& row) {
    if (ranked == Ranked::Hero) return HeroHelper::getHeroById(row.id()) != nullptr;
    return row.id() == (ranked == Ranked::Alliance ? getMyRole()->getAllianceId() : getMyRoleId());
}

/// Badges of those who rule a land: behind their names, and before the alliance of a lord. Only lords wear the crown.
void addBadges(const Row& row, Label* name, Label* alliance) {
    // In a ranking of alliances both labels are the same one. That is how the crown is kept from
    // alliances, and why their land's icon goes behind the name and not before it.
    const Point behind = name->at(1, 0.5f) + Point{BMLayout::toUnits(kBadge), 0};
    if (row.isguardian() && name != alliance) addShuHuIconToNode(name, {.at = behind, .tag = kCrown, .scale = 0.3f});
    if (row.zhuhoutype() != 0) {
        const Point before = alliance->at(0, 0.5f) - Point{BMLayout::toUnits(2 * kBadge), 0};
        addZhuHouIconToNode(alliance, row.zhuhoutype(),
                            {.at = name == alliance ? behind : before, .tag = kLand, .scale = 0.4f});
    }
}

/// Who a row is about: a hero's face, an alliance's coat of arms or a lord's banner.
Ref<Sprite> getPicture(Ranked ranked, const Row& row) {
    if (ranked == Ranked::Hero) return createFramedHero(string2int(row.usercount()));
    return Sprite::create(ranked == Ranked::Alliance ? getCrest(row.alliancename()) : getArms(row.rolename()));
}

}  // namespace

bool RankScrollLayer::init(const Ranking& ranking, Node* screen, Size size) {
    setContentSize(size);
    // Only the address is kept, so the ranking must live as long as this list.
    m_pRanking = &ranking;
    m_pScreen = screen;
    if (const Ref<Sprite> row = Sprite::create(kRow)) m_fRowHeight = row->getHeight();
    // The list leaves 0.086 - 0.006 = 0.08 of the page free at the bottom. Podium and zero-height
    // rows need a height by index, not one for all.
    m_pList = RowList::addTo(this, {.hasBar = false,
                                    .fill = {this, &RankScrollLayer::fillRow},
                                    .touched = {this, &RankScrollLayer::callClickMenu},
                                    .picture = kRow,
                                    .height = [this](int index) { return getRowHeight(index); },
                                    .below = kFootBar.height - kBelowFootBar,
                                    .nothing = {.hint = TranslateUI(Text::HowToRise)},
                                    .pulled = {this, &RankScrollLayer::callPulled},
                                    .pull = kRankingPull});
    if (m_pList == nullptr) return false;
    // A ranking without an ownType can't be asked for the player's own place, so it gets neither
    // bar nor button.
    if (ranking.ownType != 0) {
        add(NineSlice::create(kRow, {kFootBar.width * getWidth(), kFootBar.height * getHeight()}),
            {.at = at(0.5f, kFootBar.height / 2)});
        uiAddButton(this, TranslateUI(Text::MyRank), 0.5f, kFootBar.height / 2, {this, &RankScrollLayer::callGetMyRank},
                    ButtonSize::LL);
    }
    keepLoaded(this, &RankScrollLayer::begin);
    return true;
}

// A page that isn't chosen is only marked, which spares a request for each hidden tab;
// resumeScrollView sees the mark and loads it when the player comes to it.
void RankScrollLayer::begin() {
    m_bIsOutdated = true;
    if (TabPages::isChosen(*this)) reqFirstPage();
}

// Called when the player returns to the tab. Old or absent rows are asked for again. Otherwise the
// list goes back to the top of what it has, or, for a ranking that begins anew, to the first page
// as it was last received, without a request.
void RankScrollLayer::resumeScrollView() {
    if (m_vecRows.empty() || m_bIsOutdated) return reqFirstPage();
    if (!m_pRanking->beginsAnew) return m_pList->scrollToTop();
    if (m_vecFirstPage.empty()) return reqFirstPage();
    // Has to come before showFirstPage, which copies m_bIsWhole back into m_bIsFirstPageWhole.
    // After scrolling down, the former may speak of a later page.
    m_bIsWhole = m_bIsFirstPageWhole;
    showFirstPage(Rows(m_vecFirstPage));
}

/// The podium takes the place of the first rows, each of which is still one of the list.
int RankScrollLayer::countBest() const {
    // Counts by rank and not by position: a list that starts at rank 41 has no podium, and one
    // that starts at rank 2 has a podium with two places taken.
    return static_cast<int>(std::ranges::count_if(
        m_vecRows, [](int rank) { return rank <= kBest; }, &Row::rank));
}

float RankScrollLayer::getRowHeight(int index) const {
    // With the first three loaded the heights are podium, 0, 0 and then plain rows. So an index of
    // the list is always an index of m_vecRows too, and scrolling needs no conversion.
    if (index < countBest()) return index == 0 ? Podium::getFullHeight() : 0;
    return m_fRowHeight;
}

void RankScrollLayer::callClickMenu(int index) {
    // Who stands on the podium is tapped there.
    if (index >= countBest()) openMenu(index);
}

void RankScrollLayer::openMenu(int index) {
    AudioMgr::sharedInstance().musicButtonClick();
    const Row row = m_vecRows[static_cast<size_t>(index)];
    // Refills the rows, so the node that the menu points to is looked up only after this.
    highlight(row.rank());
    const auto actions = getRankActions(m_pScreen, m_pRanking->ranked, row);
    if (actions.empty()) return;
    const bool isBest = index < countBest();
    // Those on the podium have no visible row of their own; the menu points to their column, which
    // is found by rank.
    const Node* place = isBest
                            ? m_pList->getRow(0)->child<Podium>(kPodium)->getPlace(static_cast<size_t>(row.rank()) - 1)
                            : m_pList->getRow(index);
    RowMenu::open(m_pScreen, *place,
                  {.actions = actions,
                   .inLine = m_pRanking->ranked == Ranked::Alliance ? 2U : 4U,
                   .pointsTo = isBest ? 0.5f : kMenuX,
                   .closed = {this, [this] { highlight(0); }}});
}

// The server is asked for the rows after a given rank. If the last is 40, asking with 40 continues
// at 41. If the first is 41, asking with 20 brings 21 to 40. If the first is 15, the start is held
// at 0 and the page overlaps what is there, which addAbove cuts off.
void RankScrollLayer::callPulled(ListEnd end) {
    if (m_vecRows.empty()) return reqFirstPage();
    const int first = m_vecRows.front().rank();
    if (end == ListEnd::Last && !m_bIsWhole) {
        m_iReached = m_vecRows.back().rank();
        reqRankInfo(m_pRanking->type, m_iReached, &RankScrollLayer::addBelow);
    } else if (end == ListEnd::First && first > 1) {
        m_iReached = std::max(first - 1 - kPage, 0);
        reqRankInfo(m_pRanking->type, m_iReached, &RankScrollLayer::addAbove);
    }
}

void RankScrollLayer::callGetMyRank() {
    reqRankInfo(m_pRanking->ownType, m_iReached, &RankScrollLayer::showMyRank);
}

void RankScrollLayer::reqFirstPage() {
    reqRankInfo(m_pRanking->type, 0, &RankScrollLayer::showFirstPage);
}

// The function to show the rows also tells below which request this was, as the reply itself
// doesn't.
void RankScrollLayer::reqRankInfo(int type, int rank, void (RankScrollLayer::*show)(const Rows& rows)) {
    request(this, "getRankInfo", {getMyRoleId(), type, rank}, [this, type, show](const getRankInfo& info) {
        if (info.operatestatus() != iSUCCESS) return alertRespInfo(info.operatestatus());
        // A reply to a question about the player's own place may bear the type asked for or that
        // of the list. Any other type belongs to another ranking and is dropped.
        if (info.ranktype() != type && info.ranktype() != m_pRanking->type) {
            LOG_WARN("Asked for ranking %d, got %d", type, info.ranktype());
            return;
        }
        const Rows rows = readRows(info);
        // Who has no place yet goes on reading where he is.
        if (show == &RankScrollLayer::showMyRank && rows.empty()) return;
        // Its row may go.
        RowMenu::closeOf(*m_pScreen);
        // This and the flag below are set before the rows are shown, since showMyRank and
        // showFirstPage read them.
        m_iMyRank = info.myrank();
        // Measured on the reply and not on the rows kept: 20 heroes of which 2 were dropped are
        // still a full page. A page added above says nothing about the end. If the last page is
        // exactly full, the next pull brings an empty one and settles it.
        if (show != &RankScrollLayer::addAbove) m_bIsWhole = info.userranklist_size() < kPage;
        (this->*show)(rows);
    });
}

RankScrollLayer::Rows RankScrollLayer::readRows(const getRankInfo& reply) const {
    Rows rows(reply.userranklist().begin(), reply.userranklist().end());
    if (m_pRanking->ranked == Ranked::Hero) std::erase_if(rows, [](const Row& row) { return getHero(row) == nullptr; });
    return rows;
}

// The only place where the list stops being outdated, so after a failed request the next visit to
// the tab asks again.
void RankScrollLayer::showFirstPage(const Rows& rows) {
    m_bIsOutdated = false;
    m_vecFirstPage = rows;
    m_bIsFirstPageWhole = m_bIsWhole;
    m_iMarked = 0;
    showRows(rows);
}

// Replaces the rows but leaves the kept first page alone, so that returning to the tab can still
// show it. The mark is set first because filling the rows reads it.
void RankScrollLayer::showMyRank(const Rows& rows) {
    m_iMarked = m_iMyRank;
    showRows(rows);
    const auto mine = std::ranges::find(rows, m_iMyRank, &Row::rank);
    // Index 12 scrolls to 8, so that four rows show above his own; index 2 scrolls to 0. If his
    // rank isn't among the rows, the list stays at the top.
    if (mine != rows.end()) m_pList->scrollToCell(std::max(static_cast<int>(mine - rows.begin()) - kAbove, 0));
}

void RankScrollLayer::addBelow(const Rows& rows) {
    m_vecRows.insert(m_vecRows.end(), rows.begin(), rows.end());
    reload();
}

void RankScrollLayer::addAbove(const Rows& rows) {
    // Takes only ranks before the first one known. If the list starts at 15 and the page brings 1
    // to 20, then 14 rows are added, and scrolling to index 14 puts the former first row back
    // where the player was reading.
    const auto known = std::ranges::find_if(
        rows, [first = m_vecRows.front().rank()](int rank) { return rank >= first; }, &Row::rank);
    const auto added = static_cast<int>(known - rows.begin());
    m_vecRows.insert(m_vecRows.begin(), rows.begin(), known);
    reload();
    m_pList->scrollToCell(added);
}

void RankScrollLayer::showRows(const Rows& rows) {
    m_vecRows = rows;
    reload();
    m_pList->scrollToTop();
}

void RankScrollLayer::reload() {
    // Grows to the last rank loaded and never shrinks here; callGetMyRank sends it along.
    if (!m_vecRows.empty()) m_iReached = std::max(m_iReached, m_vecRows.back().rank());
    m_pList->reload(static_cast<int>(m_vecRows.size()));
}

// The mark is drawn while a row is filled, so the list is reloaded with its count unchanged. Rank
// 0 takes the mark away.
void RankScrollLayer::highlight(int rank) {
    m_iMarked = rank;
    m_pList->reload(m_pList->getCount());
}

void RankScrollLayer::fillRow(TableCell* cell, int index) {
    const int best = countBest();
    if (index < best) {
        // One podium serves all of the best; their other cells have no height and stay empty.
        if (index == 0) addPodium(cell, best);
        return;
    }
    const Row& row = m_vecRows[static_cast<size_t>(index)];
    const bool isOwn = isMine(m_pRanking->ranked, row);
    if (isOwn) uiMarkRow(cell);
    const RankedTexts told = getTexts(*m_pRanking, row);
    const bool isHero = m_pRanking->ranked == Ranked::Hero;
    const bool isAlliance = m_pRanking->ranked == Ranked::Alliance;
    const Color color = isOwn ? kOnPanel.caption : kOnPanel.value;
    const std::vector<Label*> texts = uiAddPerson(cell, {.picture = getPicture(m_pRanking->ranked, row),
                                                         .name = told.name,
                                                         .facts = {told.fact},
                                                         .left = kRankedX,
                                                         .right = kNameEnd,
                                                         .color = color});
    // The tens digit of usercount is the hero's grade: 1234 / 10 % 10 = 3.
    if (isHero) changeHeroColorWithGrade(texts[0], static_cast<int>(string2int64(row.usercount()) / 10 % 10), kOnPanel);
    // The first text is the name, the second the fact below it, which is the alliance for a lord.
    if (!isHero) addBadges(row, texts[0], isAlliance ? texts[0] : texts[1]);
    cell->add(Label::create(num2str(row.rank()),
                            {.font = "Title", .size = 30, .color = color, .maxWidth = 0.1f * cell->getWidth()}),
              {.at = cell->at(kRankColumn, 0.5f)});
    cell->add(Label::create(
                  told.worth,
                  {.font = "Title", .size = 34, .color = color, .maxWidth = (kWorthEnd - kNameEnd) * cell->getWidth()}),
              {.at = cell->at(kWorthEnd, 0.32f), .anchor = {1, 0.5f}});
    cell->add(
        Label::create(TranslateUI(m_pRanking->measure),
                      {.size = 22, .color = kOnPanel.caption, .maxWidth = (kWorthEnd - kNameEnd) * cell->getWidth()}),
        {.at = cell->at(kWorthEnd, 0.74f), .anchor = {1, 0.5f}});
    if (row.rank() == m_iMarked) {
        cell->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", cell->getContentSize()),
                  {.at = cell->at(0.5f, 0.5f)});
    }
}

void RankScrollLayer::addPodium(TableCell* cell, int best) {
    // Always three places, so that every step has a column. Rows are put in by rank, not by
    // position, and a rank that isn't loaded leaves its step without a name and therefore bare.
    std::vector<PodiumPlace> places(kBest);
    const bool isAlliance = m_pRanking->ranked == Ranked::Alliance;
    for (int i = 0; i < best; ++i) {
        const Row& row = m_vecRows[static_cast<size_t>(i)];
        // A rank below 1 also counts among the best, so it is raised to 1 to stay within the
        // places.
        const auto rank = static_cast<size_t>(std::max(row.rank(), 1));
        const RankedTexts told = getTexts(*m_pRanking, row);
        const bool isOwn = isMine(m_pRanking->ranked, row);
        const bool hasTitle = rank == 1 && !isAlliance;
        const bool isLord = m_pRanking->ranked == Ranked::Lord;
        // The index caught for the tap is one of m_vecRows; it stays right because each change of
        // the rows reloads the list and builds the podium anew.
        places[rank - 1] = {
            .picture = isLord ? Sprite::create(getFigure(row.rolename())) : getPicture(m_pRanking->ranked, row),
            .isFree = isLord,
            .sign = formatStr("SecondUIIcon/icon_paiming0%d.png", rank),
            .name = told.name,
            .color = kMedals[rank - 1],
            .measure = TranslateUI(m_pRanking->measure),
            .worth = told.worth,
            .note = m_pRanking->ranked == Ranked::Hero ? told.fact.caption + " " + told.fact.value : told.fact.value,
            .noteSign = isAlliance ? "emblem/people.png" : told.fact.sign,
            .title = hasTitle ? formatStr("[%s]", TranslateUI(m_pRanking->title)) : "",
            .isOwn = isOwn,
            .isMarked = row.rank() == m_iMarked,
            .act = {this, [this, i] { openMenu(i); }}};
    }
    Podium* podium = Podium::addTo(cell, places);
    if (podium == nullptr) return;
    podium->setTag(kPodium);
    if (m_pRanking->ranked == Ranked::Hero) return;
    // Badges hang on the podium's labels, so they can be added only once it is built. The name is
    // null where nobody stands.
    for (int i = 0; i < best; ++i) {
        const Row& row = m_vecRows[static_cast<size_t>(i)];
        const Podium::Texts& texts = podium->getTexts(static_cast<size_t>(std::max(row.rank(), 1)) - 1);
        if (texts.name != nullptr) addBadges(row, texts.name, isAlliance ? texts.name : texts.note);
    }
}
