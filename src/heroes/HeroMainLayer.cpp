/*
 * Keeps one chosen hero in step across the strip of cards, the recruiting button and the tab
 * pages. refresh() does the main work: it sorts the shared hero array, finds the chosen hero in it
 * again, refills the strip and passes him to the open page through showCurrent(). A tap on a card
 * takes the shorter way through callClickHero(), which leaves order and cards as they are. Pages
 * are made when TabPages asks fillTab() for them, and they learn of their hero through HeroPage.
 * init() refreshes once before there are tabs, so showCurrent() has to bear their absence.
 */
#include "heroes/HeroMainLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Records.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "model/troops/Outfit.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/FirstHero.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/Things.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroListLayer.h"
#include "uikit/people/HeroPage.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr int kPageTag = 100000;
/// Of the window.
constexpr float kStripWidth = 0.94f;
/// In pixels above its lower edge.
constexpr float kStripFoot = 34;
constexpr float kCountHeight = 216;
/// Of a tab: beside its name.
constexpr float kCountX = 0.97f;
/// Cards that don't fit in whole fade into it.
constexpr Color kBenchColor{38, 22, 16};
/// Of a free place.
constexpr float kPlus = 0.42f;

/// Whether the player has equipment, or somebody who is old enough for it.
bool hasPieces() {
    const DataModel& model = *DataModel::sharedInstance();
    return !model.getWeaponArray().empty() || std::ranges::any_of(model.getHeroArray(), [](const Ref<Hero>& hero) {
        return hero->getLevel() >= getSlotLevel(1);
    });
}

}  // namespace

bool HeroMainLayer::init() {
    if (!Layer::init()) return false;
    // Without a hero there would be nobody for the strip and the tabs to show, so the screen isn't
    // built at all.
    if (all<Hero>(&DataModel::getHeroArray).empty()) {
        LOG_ERROR("The player has no hero");
        return false;
    }
    setTag(iTAG_HEROES);
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Heroes), .help = Text::HelpOnHeroes});
    addStrip(*page.board);
    m_pHero = getFirstHero();
    // Comes before the tabs, because fillTab() hands m_pHero to a page as soon as it has made it.
    refresh();
    // Read once, before the first use of getPlace(). The set of tabs stays as it is while the
    // screen is open, even if a hero reaches the level meanwhile.
    m_bHasPieces = hasPieces();
    std::vector<TabPages::Tab> tabs;
    for (const auto& [tab, name] :
         {std::pair(Information, "HeroInfo_Layer"), {Equipment, "HeroWeapon_Layer"}, {Stars, "HeroUpgradelayer"}}) {
        // The caption is found by the tab's own number, not by its place in the row, so leaving
        // out Equipment doesn't shift the names of the others.
        if (tab != Equipment || m_bHasPieces)
            tabs.push_back({.caption = TranslateUI(Text::HeroTab + tab),
                            .fill = {this, [this, name](Node* empty) { fillTab(empty, name); }},
                            .back = {this, &HeroMainLayer::showTab}});
    }
    m_pTabs = TabPages::addTo(page.board, tabs);
    nameThing(*m_pTabs->getTab(getPlace(Stars)), Thing::HeroAdvance);
    showWaiting();
    observe(this, "event_refresh_heroes", &HeroMainLayer::refresh);
    observe(this, "event_refresh_equipment", &HeroMainLayer::refresh);
    return true;
}

void HeroMainLayer::showHero(Hero& hero, Tab tab) {
    // The hero goes first, so that the page which choose() brings up is already given the new one.
    callClickHero(&hero);
    m_pTabs->choose(getPlace(tab));
}

int HeroMainLayer::getPlace(Tab tab) const {
    // Without the equipment tab whatever follows it stands one place earlier, and what comes
    // before it keeps its place.
    return tab > Equipment && !m_bHasPieces ? tab - 1 : tab;
}

void HeroMainLayer::addStrip(Node& board) {
    // Half of what the strip leaves free: (1 - 0.94) / 2 = 0.03 of the width on either side.
    const float left = (1 - kStripWidth) / 2 * getWidth();
    // Behind all that stands on the board.
    const Point bench = board.toNode(toWorld({getWidth() / 2, BMLayout::toUnits(heroPage::getStripHeight())}));
    m_pBench = board.add(Sprite::create("vista/counter.png"),
                         {.at = bench, .z = -1, .anchor = {0.5f, 1}, .width = getWidth()});
    m_pStrip = add(HeroListLayer::create(kStripWidth * getWidth(), {this, &HeroMainLayer::callClickHero}),
                   {.at = {left, BMLayout::toUnits(kStripFoot)}, .z = 1});
    m_pStrip->setGround(kBenchColor);
    m_pCount = add(Label::create("", {.size = 24, .color = kOnBoard.caption}),
                   {.at = {left, BMLayout::toUnits(kCountHeight)}, .anchor = {0, 0.5f}});
}

void HeroMainLayer::fillTab(Node* page, const char* tab) {
    // The page lies somewhere inside the board. The window's corner is turned into the page's own
    // coordinates, so that a child as large as the window covers it exactly.
    const Point corner = page->toNode(toWorld({0, 0}));
    // As large as the window, it has the strip of heroes on the same side.
    page->add(makeScreen(tab), {.at = corner, .tag = kPageTag});
    auto* made = page->child<HeroPage>(kPageTag);
    // A page gets a way to the equipment just when that tab exists; otherwise its callback is
    // never set from here.
    if (made != nullptr && m_bHasPieces) made->setWayToPieces({this, [this] { m_pTabs->choose(Equipment); }});
    showTab(page);
}

void HeroMainLayer::showTab(Node* page) {
    // Used after filling and again when the player comes back to a tab, as he may have chosen
    // another hero in between. A page with nothing under the tag is passed over.
    if (auto* tab = page->child<HeroPage>(kPageTag)) tab->showHero(m_pHero.get());
}

void HeroMainLayer::showCurrent() {
    if (m_pTabs == nullptr) return;
    showTab(m_pTabs->getPage(m_pTabs->getChosen()));
    showWaiting();
}

void HeroMainLayer::refresh() {
    auto& heroes = DataModel::sharedInstance()->getHeroArray();
    // This sorts the model's own array in place, so whoever reads it afterwards meets the same
    // order. m_iPlace counts in this order.
    std::ranges::sort(heroes, strongerLess);
    if (heroes.empty()) return closeScreen(this);
    if (m_pHero != nullptr) {
        // Compared by id, since the array may hold a new object for the same hero. If the one at
        // place 3 has gone, place 2 is chosen; at place 0 it stays 0, where the next has moved up.
        const auto same =
            std::ranges::find_if(heroes, [this](const auto& hero) { return hero->getId() == m_pHero->getId(); });
        // The one before him takes the place of a hero who has gone.
        m_iPlace = same != heroes.end() ? same - heroes.begin() : std::max<ptrdiff_t>(m_iPlace - 1, 0);
    }
    // Several may have gone at once: from place 5 with three heroes left, 4 is cut down to 2, the
    // last. Taking him from the array also exchanges an outdated object for the current one.
    m_pHero = heroes[std::min(static_cast<size_t>(m_iPlace), heroes.size() - 1)];
    m_pStrip->setFree("SecondUIBG/kongbaiyingxiong.png", getMostHeroes());
    m_pStrip->show(heroes);
    m_pStrip->choose(m_pHero.get());
    m_pStrip->setVisible(heroPage::hasStrip());
    if (m_pBench != nullptr) m_pBench->setVisible(heroPage::hasStrip());
    // Has to follow the filling of the strip, which is asked for its first free place.
    addRecruit();
    m_pCount->setVisible(isExpert());
    m_pCount->setText(formatStr(TranslateUI(Text::HeroesOutOf), heroes.size(), getMostHeroes()));
    showCurrent();
}

void HeroMainLayer::showWaiting() {
    // Whoever has grown knows what stars are, and saves for them.
    const bool isYoung = getMyRole()->getLevel() <= kLastGuidedLevel;
    // Needs the tabs: init() calls this once they are made, and showCurrent() after its check for
    // them. The star mark isn't tied to the chosen hero, while the equipment count below is his
    // and changes with each choice.
    showMessageCount(m_pTabs->getTab(getPlace(Stars)), isYoung && canRaiseStar() ? 1 : 0, kCountX);
    if (m_bHasPieces) showMessageCount(m_pTabs->getTab(getPlace(Equipment)), countImprovable(*m_pHero), kCountX);
}

void HeroMainLayer::addRecruit() {
    // Made anew at each refresh, because the free place moves with the number of heroes. The
    // pointer is cleared before the early return, so it can't outlive the removed button.
    if (m_pRecruit != nullptr) m_pRecruit->removeFromParent();
    m_pRecruit = nullptr;
    const Rect place = m_pStrip->getFirstFree();
    const auto heroes = static_cast<int>(DataModel::sharedInstance()->getHeroArray().size());
    // There is no button when the strip has no free place to give, nor when the player already has
    // as many heroes as he may.
    if (place.width <= 0 || heroes >= getMostHeroes()) return;
    const Ref<Sprite> sign = Sprite::create("uiEffects/weapon/yingxiong_zhuangbei_jiahao.png");
    const Ref<Node> free = Node::create();
    free->setContentSize({place.width, place.height});
    free->add(sign, {.at = free->at(0.5f, 0.6f), .width = kPlus * place.width});
    free->add(NamePlate::create(TranslateUI(Text::Recruit), {.size = 21}), {.at = free->at(0.5f, 0.2f)})
        ->fit(0.96f * place.width);
    // Its button lies in front of the strip.
    m_pRecruit = add(Node::create(), {.at = toNode(m_pStrip->toWorld({place.x, place.y})), .z = 2});
    m_pRecruit->setContentSize(free->getContentSize());
    // Whoever has hired somebody goes home from there.
    const auto visit = [this] {
        closeScreen(this);
        openScreen("TavernMainLayer", {.covers = true});
    };
    uiAddButton(m_pRecruit, makeButton({.normal = free}, {this, visit}), 0.5f, 0.5f);
}

void HeroMainLayer::callClickHero(Hero* hero) {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    // Relies on the order that refresh() left in the array. A hero who isn't in it gets the place
    // past the end, which the next refresh() brings back within the list.
    m_iPlace = std::ranges::find(heroes, hero, &Ref<Hero>::get) - heroes.begin();
    m_pHero = Ref<Hero>(hero);
    m_pStrip->choose(hero);
    showCurrent();
}
