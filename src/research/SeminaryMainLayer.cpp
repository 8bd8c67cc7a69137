/*
 * Builds the seminary's screen with two tabs, each a list with a row for each technology. What a
 * tab shows is kept in its Shelf: addTechs makes the list, and show orders the technologies, works
 * out the heights and reloads it. A row's button leads to research, which either goes through
 * m_pFlow or opens the technology's page. After a success m_bHasResearched stays set, and from
 * then on show keeps the order and the chosen technology. Notices, a closed page and a change of
 * the scholars' state all end in refresh.
 */
#include "research/SeminaryMainLayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/ToInt.h"
#include "engine/views/TableView.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/Research.h"
#include "model/city/ResearchCost.h"
#include "model/city/ResourceChange.h"
#include "net/Notices.h"
#include "research/TechItemLayer.h"
#include "research/TechUpgardeLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/Novelties.h"
#include "uikit/Screens.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/TechLook.h"
#include "uikit/people/TechRow.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/widgets/CardTaps.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

// Both are types of BaseTech, and the tabs stand in the same order, so a type less kInterior is
// the number of its tab: 2 - 1 = 1 for the army.
constexpr int kInterior = 1;
constexpr int kMilitary = 2;

// Of a row, in pixels.
constexpr float kRowWidth = 740;
constexpr float kLeastHeight = 152;
constexpr float kMostHeight = 186;
/// Of the page, below the rows.
constexpr float kFoot = 0.015f;

/// Brings more of what the city has least of.
int findMostWanted() {
    constexpr int kMoreGrain = 14000;
    constexpr int kMoreIron = 14001;
    // With as much grain as iron it is iron.
    return getHeld(RsType::Grain) < getHeld(RsType::Iron) ? kMoreGrain : kMoreIron;
}

/// Of those that can be paid and researched now the most wanted one, else the least known; 0 for none.
int findNextTech(const std::vector<int>& techs, int limit) {
    // The wanted one gets -1, which is below level 0, so it comes before the others however little
    // they are known. What is wanted is found once, not for each comparison.
    const auto rate = [wanted = findMostWanted()](int techId) { return techId == wanted ? -1 : getTechLevel(techId); };
    int next = 0;
    for (const int techId : techs) {
        const BaseTech* tech = rowsOf<BaseTech>().find(techId);
        const auto cost = getResearchCost(techId);
        const int level = getTechLevel(techId);
        // The seminary must have reached both the unlock level and the technology's next level. At
        // seminary level 5 a technology at level 4 passes, and one at level 5 would need 6.
        if (tech == nullptr || !cost || !canPay(*cost) || limit < std::max(tech->getUnlockLevel(), level + 1)) continue;
        // Of two with the same level the earlier in the list stays.
        if (next == 0 || rate(techId) < rate(next)) next = techId;
    }
    return next;
}

bool hasFreeTech(int kind, int limit) {
    // Asks only about the one that findNextTech picks; another one that costs nothing doesn't
    // count.
    const auto cost = getResearchCost(findNextTech(getRoleTechIDArray(kind), limit));
    return cost && cost->amount == 0;
}

}  // namespace

bool SeminaryMainLayer::init(const Ref<Building>& seminary) {
    if (!Layer::init()) return false;
    m_pSeminary = seminary;
    m_pFlow = ResearchFlow::create(seminary, {this, [this] {
                                                  // Set before the refresh, as show must already leave
                                                  // the rows where they are.
                                                  m_bHasResearched = true;
                                                  refresh();
                                              }});
    const Page page = uiAddPage(
        this, {.title = TranslateUI(Text::Seminary), .help = Text::HelpOnSeminary, .board = Board::BelowStrip});
    add(CompUpgradeLayer::create(seminary));
    // Both callbacks show the resource in which the tab's technologies are paid, but only the
    // first one adds the rows.
    const auto makeTab = [this](Text caption, int kind, RsType pays) {
        const auto fill = [=, this](Node* tab) {
            showHeldBehindTitle(*this, pays);
            addTechs(tab, kind);
        };
        return TabPages::Tab{
            TranslateUI(caption), {this, fill}, {this, [=, this] { showHeldBehindTitle(*this, pays); }}};
    };
    m_pTabs = TabPages::addTo(page.board, {makeTab(Text::EconomyTechnologies, kInterior, RsType::Coin),
                                           makeTab(Text::MilitaryTechnologies, kMilitary, RsType::Exploit)});
    if (hasFreeTech(kMilitary, seminary->getLevel())) m_pTabs->choose(kMilitary - kInterior);
    observe(this, "event_refresh_building_level", &SeminaryMainLayer::refresh);
    // A technology tells how many men it is worth.
    observe(this, "event_refresh_troops", &SeminaryMainLayer::refresh);
    schedule({this, &SeminaryMainLayer::followScholars}, {.every = 1});
    return true;
}

void SeminaryMainLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    // With no novelties turnToNews mustn't run, as it takes the last of them.
    if (enabled && !getNovelties(iTYPE_TOWN_SEMINARY).empty()) turnToNews();
}

void SeminaryMainLayer::turnToNews() {
    // They replace the earlier ones, and the rows that show reloads below are marked by them.
    m_vecNew = takeNovelties(iTYPE_TOWN_SEMINARY);
    const BaseTech* newest = rowsOf<BaseTech>().find(toInt(m_vecNew.back()));
    if (newest == nullptr) return;
    // Comes before the shelf is used, as a shelf has no list until addTechs has run for its tab.
    m_pTabs->choose(newest->getTechType() - kInterior);
    Shelf& shelf = m_mapShelves[newest->getTechType()];
    show(shelf);
    // Looked up after show, which may have sorted the technologies anew.
    const auto row = std::ranges::find(shelf.techs, newest->getTechId());
    shelf.list->scrollToCell(static_cast<int>(row - shelf.techs.begin()));
}

void SeminaryMainLayer::addTechs(Node* page, int kind) {
    // The callback below keeps this reference. It stays valid when the other tab adds its shelf,
    // since a std::map doesn't move its elements.
    Shelf& shelf = m_mapShelves[kind];
    const float width = BMLayout::toUnits(kRowWidth);
    const float bottom = kFoot * page->getHeight();
    const float room = page->getHeight() - bottom;
    const auto fill = [this, &shelf](TableCell* cell, int index) {
        // The list may have one cell more than there are technologies, for the room that show
        // leaves at the end. It stays empty.
        if (static_cast<size_t>(index) >= shelf.techs.size()) return;
        const int techId = shelf.techs.at(static_cast<size_t>(index));
        cell->add(TechItemLayer::create(techId, *m_pSeminary,
                                        {.size = cell->getContentSize(),
                                         .isNext = techId == shelf.next,
                                         .isOver = m_bHasResearched,
                                         .isNew = std::ranges::find(m_vecNew, techId) != m_vecNew.end(),
                                         .research = {this, [=, this] { research(techId); }},
                                         .open = {this, [=, this] { callUpgradeTech(techId); }}}));
    };
    // The height given here is only a start; show sets one for each row.
    shelf.list = page->add(TableView::create({.size = {width, room},
                                              .cellSize = {width, BMLayout::toUnits(kLeastHeight)},
                                              .fill = {this, fill},
                                              .priority = iTOUCH_ROW_BUTTONS}),
                           {.at = {(page->getWidth() - width) / 2, bottom}});
    CardTaps::addTo(*shelf.list);
    MoreBelow::addSignedTo(*shelf.list, 0.5f, MoreBelow::kMist);
    shelf.techs = getRoleTechIDArray(kind);
    // A tab that is filled only after a research has no chosen technology: next is still 0, and
    // the order is that of getRoleTechIDArray.
    show(shelf);
}

void SeminaryMainLayer::show(Shelf& shelf) {
    // It lies on top, and the others in the order in which they open. Once he has researched all stay where they are.
    if (!m_bHasResearched) {
        shelf.next = findNextTech(shelf.techs, m_pSeminary->getLevel());
        // The chosen one counts as 0 and so comes before the ids: with 14006 chosen, 14000, 14001
        // and 14006 become 14006, 14000, 14001.
        std::ranges::sort(shelf.techs, {}, [&shelf](int techId) { return techId == shelf.next ? 0 : techId; });
    }
    const float card = shelf.next != 0 ? BMLayout::toUnits(kNextTechHeight) : 0;
    const float room = shelf.list->getHeight() - card;
    // Can't fall below 0, as a chosen technology is one of the shelf's.
    const size_t rows = shelf.techs.size() - (shelf.next != 0 ? 1 : 0);
    const float least = BMLayout::toUnits(kLeastHeight);
    // In a room of 608 pixels four rows get 152 each and just fit. Five would get 121.6, so the
    // list scrolls and fitRow decides; two would get 304 and are held to 186. For no rows it
    // divides by 1.
    const float fitting = room / static_cast<float>(std::max<size_t>(rows, 1));
    const float row =
        std::min(fitting < least ? MoreBelow::fitRow(room, least) : fitting, BMLayout::toUnits(kMostHeight));
    // One height for each technology, in their order. A list that scrolls gets one more: if 500
    // are left for rows of 160, three fit and 20 are added at the end.
    std::vector<float> heights;
    for (const int techId : shelf.techs) heights.push_back(techId == shelf.next ? card : row);
    // Room below the last one, so that whole rows stand in the view at the end, too.
    if (fitting < least) heights.push_back(room - row * std::floor(room / row));
    shelf.list->reload(heights);
}

void SeminaryMainLayer::research(int techId) {
    const std::optional<ResearchCost> cost = getResearchCost(techId);
    const bool isFree = cost && cost->amount == 0;
    // Until something has been researched here each tap goes to the flow. Later only what costs
    // nothing does.
    m_bHasResearched && !isFree ? callUpgradeTech(techId) : m_pFlow->research(techId);
}

void SeminaryMainLayer::callUpgradeTech(int techId) {
    // Levels and costs may have changed on that page, so the rows are made anew when it closes.
    openScreen(TechUpgardeLayer::create(techId, m_pSeminary),
               {.in = this, .closed = {this, &SeminaryMainLayer::refresh}});
}

void SeminaryMainLayer::followScholars() {
    const bool isRested = CoolingManager::sharedInstance()->techQueneIsFree();
    // Stores the new state and compares the old one, so the rows are made anew only when it
    // changes and not each second. As m_bRested starts as true, scholars who are busy at the
    // opening cause one refresh.
    if (std::exchange(m_bRested, isRested) != isRested) refresh();
}

void SeminaryMainLayer::refresh() {
    // Without its building the screen closes before the rows are touched.
    if (CityHelper::getBuildingById(*getMyCity(), m_pSeminary->getId()) == nullptr) return closeScreen(this);
    for (auto& [kind, shelf] : m_mapShelves) show(shelf);
}
