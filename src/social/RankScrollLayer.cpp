#include "social/RankScrollLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "social/RankActions.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/RowList.h"
#include "uikit/panels/RowMenu.h"
#include "uikit/panels/TabPages.h"
#include "uikit/widgets/Buttons.h"

namespace {

using Row = getRankInfo::UserRankList;

/// The server tells of so many at a time; of fewer at the end.
constexpr int kPage = 20;
/// A row's height.
constexpr float kRankingPull = 72;
/// How many rows show above the player's own.
constexpr int kAbove = 4;

constexpr float kRankColumn = 0.07f;
/// Of who is ranked: his picture, and his name behind it.
constexpr float kRankedX = 0.165f;
constexpr float kColumns[] = {0.215f, 0.58f, 0.83f};

/// The best three have a medal, and their names its colour.
constexpr Color kMedals[] = {{255, 214, 92}, {224, 234, 246}, {255, 184, 128}};
/// Gold, silver and bronze on their rows.
constexpr ColorAlpha kShines[] = {{255, 190, 40, 26}, {205, 220, 240, 22}, {226, 130, 60, 26}};
constexpr Color kTitle = kOnBoard.ofQuality(5);
/// Gilds the row of the player himself and leaves its edge; a bar marks where it begins.
constexpr float kEdge = 4;
/// Between the middles of a name and of the title below it, by half.
constexpr float kLine = 12;
constexpr float kBadge = 25;

constexpr float kWorth = 27;
// The best three stand out.
constexpr float kBestWorth = 32;
constexpr float kMedalScale = 1.2f;
constexpr int kCrown = 665;
constexpr int kLand = 666;

std::vector<RowListOptions::Column> getColumns(const Ranking& ranking) {
    std::vector<RowListOptions::Column> columns{{TranslateUI(Text::RankColumn), kRankColumn}};
    for (size_t i = 0; i < ranking.columns.size(); ++i) {
        columns.push_back({TranslateUI(ranking.columns[i]), kColumns[i], i == 0});
    }
    return columns;
}

Ref<BaseHero> getHero(const Row& row) {
    return rowsOf<BaseHero>().find(string2int64(row.heroname()));
}

std::vector<std::string> getTexts(Ranked ranked, const Row& row) {
    const bool hasMedal = row.rank() <= static_cast<int>(std::size(kMedals));
    const std::string rank = hasMedal ? std::string() : num2str(row.rank());
    const std::string worth = num2str(row.powertotal());
    const std::string alliance =
        row.alliancename().empty() ? TranslateUI(Text::NoAlliance) : asWritten(row.alliancename());
    const std::string lord = asWritten(row.rolename());
    if (ranked == Ranked::Hero) return {rank, getHero(row)->getName(), worth, lord};
    if (ranked == Ranked::Alliance) return {rank, alliance, row.usercount(), worth};
    return {rank, lord, worth, alliance};
}

bool isMine(Ranked ranked, const Row& row) {
    if (ranked == Ranked::Hero) return HeroHelper::getHeroById(row.id()) != nullptr;
    return row.id() == (ranked == Ranked::Alliance ? getMyRole()->getAllianceId() : getMyRoleId());
}

void addShine(TableCell* cell, ColorAlpha color) {
    const float edge = BMLayout::toUnits(kEdge);
    cell->add(ColorLayer::create(color, {cell->getWidth() - 2 * edge, cell->getHeight() - 2 * edge}),
              {.at = {edge, edge}});
}

/// The colour of a hero's quality around his portrait.
void addFrame(TableCell* cell, int quality) {
    const float side = 0.9f * cell->getHeight();
    const Color color = kOnBoard.ofQuality(quality);
    cell->add(ColorLayer::create({color.red, color.green, color.blue, 255}, {side, side}),
              {.at = cell->at(kRankedX, 0.5f) - Point{side / 2, side / 2}});
}

/// Below a text of the row.
void addSecondLine(TableCell* cell, Label* text, const std::string& words) {
    const float line = BMLayout::toUnits(kLine);
    const Point at = text->getPosition();
    text->setPosition(at + Point{0, line});
    cell->add(Label::create(words, {.size = 23, .color = kTitle, .maxWidth = 0.27f * cell->getWidth()}),
              {.at = at - Point{0, line}, .anchor = text->getAnchor()});
}

/// Badges of those who rule a land: behind their names, and before the alliance of a lord. Only lords wear the crown.
void addBadges(const Row& row, Label* name, Label* alliance) {
    const Point behind = name->at(1, 0.5f) + Point{BMLayout::toUnits(kBadge), 0};
    if (row.isguardian() && name != alliance) addShuHuIconToNode(name, {.at = behind, .tag = kCrown, .scale = 0.3f});
    if (row.zhuhoutype() != 0) {
        const Point before = alliance->at(0, 0.5f) - Point{BMLayout::toUnits(2 * kBadge), 0};
        addZhuHouIconToNode(alliance, row.zhuhoutype(),
                            {.at = name == alliance ? behind : before, .tag = kLand, .scale = 0.4f});
    }
}

/// Who a row is about: a hero's face, an alliance's coat of arms or a lord's banner.
std::string getPicture(Ranked ranked, const Row& row) {
    if (ranked == Ranked::Hero) return HeroLook(string2int(row.usercount())).getStripIcon();
    return ranked == Ranked::Alliance ? getCrest(row.alliancename()) : getArms(row.rolename());
}

}  // namespace

bool RankScrollLayer::init(const Ranking& ranking, Node* screen, Size size) {
    setContentSize(size);
    m_pRanking = &ranking;
    m_pScreen = screen;
    m_pList = RowList::addTo(this, {.columns = getColumns(ranking),
                                    .fill = {this, &RankScrollLayer::fillRow},
                                    .touched = {this, &RankScrollLayer::callClickMenu},
                                    .below = 0.11f,
                                    .nothing = {.hint = TranslateUI(Text::HowToRise), .emblem = "emblem/trophy.png"},
                                    .pulled = {this, &RankScrollLayer::callPulled},
                                    .pull = kRankingPull});
    if (m_pList == nullptr) return false;
    if (ranking.ownType != 0) {
        uiAddButton(this, TranslateUI(Text::MyRank), 0.5f, 0.055f, {this, &RankScrollLayer::callGetMyRank},
                    ButtonSize::LL);
    }
    keepLoaded(this, &RankScrollLayer::begin);
    return true;
}

void RankScrollLayer::begin() {
    m_bIsOutdated = true;
    if (TabPages::isChosen(*this)) reqFirstPage();
}

void RankScrollLayer::resumeScrollView() {
    if (m_vecRows.empty() || m_bIsOutdated) return reqFirstPage();
    if (!m_pRanking->beginsAnew) return m_pList->scrollToTop();
    if (m_vecFirstPage.empty()) return reqFirstPage();
    m_bIsWhole = m_bIsFirstPageWhole;
    showFirstPage(Rows(m_vecFirstPage));
}

void RankScrollLayer::callClickMenu(int index) {
    AudioMgr::sharedInstance().musicButtonClick();
    const Row row = m_vecRows[static_cast<size_t>(index)];
    highlight(row.rank());
    const auto actions = getRankActions(m_pScreen, m_pRanking->ranked, row);
    if (actions.empty()) return;
    RowMenu::open(m_pScreen, *m_pList->getRow(index),
                  {.actions = actions, .pointsTo = kColumns[0] + 0.05f, .closed = {this, [this] { highlight(0); }}});
}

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

void RankScrollLayer::reqRankInfo(int type, int rank, void (RankScrollLayer::*show)(const Rows& rows)) {
    request(this, "getRankInfo", {getMyRoleId(), type, rank}, [this, type, show](const getRankInfo& info) {
        if (info.operatestatus() != iSUCCESS) return alertRespInfo(info.operatestatus());
        if (info.ranktype() != type && info.ranktype() != m_pRanking->type) {
            LOG_WARN("Asked for ranking %d, got %d", type, info.ranktype());
            return;
        }
        const Rows rows = readRows(info);
        // Who has no place yet goes on reading where he is.
        if (show == &RankScrollLayer::showMyRank && rows.empty()) return;
        // Its row may go.
        RowMenu::closeOf(*m_pScreen);
        m_iMyRank = info.myrank();
        if (show != &RankScrollLayer::addAbove) m_bIsWhole = info.userranklist_size() < kPage;
        (this->*show)(rows);
    });
}

RankScrollLayer::Rows RankScrollLayer::readRows(const getRankInfo& reply) const {
    Rows rows(reply.userranklist().begin(), reply.userranklist().end());
    if (m_pRanking->ranked == Ranked::Hero) std::erase_if(rows, [](const Row& row) { return getHero(row) == nullptr; });
    return rows;
}

void RankScrollLayer::showFirstPage(const Rows& rows) {
    m_bIsOutdated = false;
    m_vecFirstPage = rows;
    m_bIsFirstPageWhole = m_bIsWhole;
    m_iMarked = 0;
    showRows(rows);
}

void RankScrollLayer::showMyRank(const Rows& rows) {
    m_iMarked = m_iMyRank;
    showRows(rows);
    const auto mine = std::ranges::find(rows, m_iMyRank, &Row::rank);
    if (mine != rows.end()) m_pList->scrollToRow(std::max(static_cast<int>(mine - rows.begin()) - kAbove, 0));
}

void RankScrollLayer::addBelow(const Rows& rows) {
    m_vecRows.insert(m_vecRows.end(), rows.begin(), rows.end());
    reload();
}

void RankScrollLayer::addAbove(const Rows& rows) {
    const auto known = std::ranges::find_if(
        rows, [first = m_vecRows.front().rank()](int rank) { return rank >= first; }, &Row::rank);
    const auto added = static_cast<int>(known - rows.begin());
    m_vecRows.insert(m_vecRows.begin(), rows.begin(), known);
    reload();
    m_pList->scrollToRow(added);
}

void RankScrollLayer::showRows(const Rows& rows) {
    m_vecRows = rows;
    reload();
    m_pList->scrollToTop();
}

void RankScrollLayer::reload() {
    if (!m_vecRows.empty()) m_iReached = std::max(m_iReached, m_vecRows.back().rank());
    m_pList->reload(static_cast<int>(m_vecRows.size()));
}

void RankScrollLayer::highlight(int rank) {
    m_iMarked = rank;
    m_pList->reload(m_pList->getCount());
}

void RankScrollLayer::fillRow(TableCell* cell, int index) {
    const Row& row = m_vecRows[static_cast<size_t>(index)];
    const bool isOwn = isMine(m_pRanking->ranked, row);
    const bool hasMedal = row.rank() >= 1 && row.rank() <= static_cast<int>(std::size(kMedals));
    if (isOwn) {
        uiMarkRow(cell);
    } else if (hasMedal) {
        addShine(cell, kShines[row.rank() - 1]);
    }
    const std::vector<Label*> texts = m_pList->write(cell, getTexts(m_pRanking->ranked, row));
    if (isOwn) {
        for (Label* text : texts) text->setColor(kOnCloth.caption);
    }
    Label* name = texts[1];
    const bool isHero = m_pRanking->ranked == Ranked::Hero;
    const bool isAlliance = m_pRanking->ranked == Ranked::Alliance;
    // What they are ranked by.
    texts[isAlliance ? 3 : 2]->setFont("Title", hasMedal ? kBestWorth : kWorth);
    if (isHero) addFrame(cell, HeroLook(string2int(row.usercount())).quality);
    uiAddShield(cell, getPicture(m_pRanking->ranked, row), kRankedX);
    if (isHero) changeHeroColorWithGrade(name, static_cast<int>(string2int64(row.usercount()) / 10 % 10));
    const bool hasCrest = m_pRanking->ranked == Ranked::Lord && row.zhuhoutype() == 0 && !row.alliancename().empty();
    if (hasCrest) uiAddSign(*texts[3], getCrest(row.alliancename()));
    if (m_pRanking->ranked == Ranked::Lord && row.alliancename().empty()) texts[3]->setColor(kAway);
    if (!isHero) addBadges(row, name, isAlliance ? name : texts[3]);
    if (row.rank() == m_iMarked) {
        cell->add(Sprite::create("SecondUIBG/liebiaoxuanzhongkuang.png"), {.at = cell->at(0.5f, 0.5f)});
    }
    const bool hasTitle = row.rank() == 1 && !isAlliance;
    if (isOwn && m_pRanking->ranked == Ranked::Lord && !hasTitle)
        addSecondLine(cell, name, TranslateUI(Text::Yourself));
    if (!hasMedal) return;
    name->setColor(kMedals[row.rank() - 1]);
    cell->add(Sprite::create(formatStr("SecondUIIcon/icon_paiming0%d.png", row.rank())),
              {.at = texts[0]->getPosition(), .scale = kMedalScale});
    if (hasTitle) addSecondLine(cell, isHero ? texts[3] : name, formatStr("[%s]", TranslateUI(m_pRanking->title)));
}
