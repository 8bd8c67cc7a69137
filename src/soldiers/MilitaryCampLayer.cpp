/*
 * Shows the kinds of soldiers of the player's house in a list, filtered by the tab chosen beside
 * it. init builds the page, the level strip, the tabs and the list, and then opens the infantry
 * tab. Tab presses, notices and newly unlocked kinds all end in eventRefreshUI, which fills the
 * list from m_eType. The tabs have to be built before the list, which takes the width they leave
 * free, and both have to exist before the first refreshUIForCampType.
 */
#include "soldiers/MilitaryCampLayer.h"

#include <utility>

#include "base/SceneTable.h"
#include "base/ToInt.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierKinds.h"
#include "net/Notices.h"
#include "soldiers/SoldierList.h"
#include "soldiers/TrainBuffLayer.h"
#include "soldiers/TrainLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/MoreMen.h"
#include "uikit/Novelties.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

/// One for attacks, one for the defence.
constexpr int kCellsInSight = 2;
/// For each CampType.
constexpr Text kTabs[] = {Text::Infantry, Text::Archers, Text::CampScouts,
                          Text::Cavalry,  Text::Mages,   Text::SiegeEngines};
constexpr const char* kClosedTab = "SecondUIBtn/zuofenyeweixuanzhong.png";
constexpr const char* kOpenTab = "SecondUIBtn/zuofenyexuanzhong.png";
// Of the board.
constexpr float kTabsHeight = 0.97f;
constexpr float kTabsLeft = 0.012f;
/// In pixels.
constexpr float kBetweenCampTabs = 4;
// Of a tab.
constexpr float kTabSign = 0.8f;
constexpr float kTabSignWidth = 1.3f;
constexpr float kTabFoot = 0.27f;
constexpr float kTabText = 0.16f;
constexpr float kTabTextWidth = 0.86f;

// The grade is asked before the class: grade 3 is a siege engine and grade 2 a scout, whatever
// their class. Otherwise the class is the index into the table, so class 3 gives Cavalry and class
// 5 gives Infantry.
CampType getCampType(int soldierType) {
    constexpr CampType kOfClasses[] = {CampType::None,    CampType::None,     CampType::Mages, CampType::Cavalry,
                                       CampType::Archers, CampType::Infantry, CampType::None};
    const SoldierKind kind{soldierType};
    if (kind.grade() == 3) return CampType::Siege;
    if (kind.grade() == 2) return CampType::Spies;
    // As size_t a negative class becomes huge, so the one comparison sends numbers off either end
    // of the table to None.
    const auto soldierClass = static_cast<size_t>(kind.soldierClass());
    return soldierClass < std::size(kOfClasses) ? kOfClasses[soldierClass] : CampType::None;
}

/// The first kind of the player's house; 0 where the tables have none.
int findFirstOf(CampType type) {
    // The order of the array decides which kind lends its figure to the tab.
    for (const Ref<Soldier>& kind :
         getSoldierArray(static_cast<int>(getMyRole()->getRaceType()), iTYPE_MILITARY_CAMP)) {
        if (getCampType(kind->getType()) == type) return kind->getType();
    }
    return 0;
}

}  // namespace

bool MilitaryCampLayer::init(const Ref<Building>& camp) {
    if (!Layer::init()) return false;
    setTag(iTAG_CAMP);
    m_pCamp = camp;
    const Page page = uiAddPage(
        this, {.title = TranslateUI(Text::MilitaryCamp), .help = Text::HelpOnCamp, .board = Board::BelowStrip});
    add(CompUpgradeLayer::create(camp), {.tag = iTAG_LEVEL_STRIP});
    const float left = addTabs(page.board)->getBoundingBox().right();
    // The list ends at 0.98 of the board's width and keeps 0.02 of the height free below and
    // above. Its cells are half as high as itself.
    const Size size{0.98f * page.board->getWidth() - left, 0.96f * page.board->getHeight()};
    m_pSoldiers = page.board->add(SoldierList::create(camp, size, size.height / kCellsInSight),
                                  {.at = {left, 0.02f * page.board->getHeight()}});
    refreshUIForCampType(CampType::Infantry);
    observe(this, "event_refresh_military_build_layer", &MilitaryCampLayer::eventRefreshUI);
    observe(this, "event_refresh_building_level", &MilitaryCampLayer::eventRefreshUI);
    // Those who have just come may follow a hero.
    observe(this, "event_refresh_troops", &MilitaryCampLayer::eventRefreshUI);
    // Whoever threatened the camp has fled.
    observe(this, "event_local_mission_is_finish", &MilitaryCampLayer::eventRefreshUI);
    return true;
}

Node* MilitaryCampLayer::addTabs(Node* board) {
    // Serves only to learn the width of a tab and is never added to the board.
    const Ref<Sprite> measure = Sprite::create(kClosedTab);
    const float step = kTabsHeight * board->getHeight() / std::size(kTabs);
    const Size size{measure->getWidth(), step - BMLayout::toUnits(kBetweenCampTabs)};
    Node* bar = board->add(Node::create(), {.at = board->at(kTabsLeft, (1 - kTabsHeight) / 2)});
    bar->setContentSize({size.width, kTabsHeight * board->getHeight()});
    m_pTabs = bar->add(RadioMenu::create());
    for (size_t i = 0; i < std::size(kTabs); ++i) {
        // The index is at once the place in kTabs, the CampType and the tag by which
        // refreshUIForCampType finds the button again, so kTabs has to keep the order of the enum.
        const auto type = static_cast<CampType>(i);
        const auto tab =
            makeButton({.normal = NineSlice::create(kClosedTab, size), .pressed = NineSlice::create(kOpenTab, size)},
                       {this, [this, type] { refreshUIForCampType(type); }});
        tab->closeAutoMoveLabel();
        // The middle of each tab, counted from the top: with six tabs the first stands at about
        // 0.917 of the bar and the last at about 0.083.
        const float height = 1 - (static_cast<float>(i) + 0.5f) / std::size(kTabs);
        m_pTabs->add(tab, {.at = bar->at(0.5f, height), .tag = static_cast<int>(i)});
        if (type == CampType::Spies) nameThing(*tab, Thing::ScoutsTab);
        // Who is trained there.
        if (const int soldier = findFirstOf(type)) {
            tab->add(TroopScene::createSoldiers(soldier, 1, {kTabSignWidth * size.width, kTabSign * size.height}),
                     {.at = tab->at(0.5f, kTabFoot), .anchor = {0.5f, 0}});
        }
        Label* text = setCaption(tab.get(), TranslateUI(kTabs[i]), 25);
        text->setPositionY(kTabText * tab->getHeight());
        text->setMaxWidth(kTabTextWidth * tab->getWidth());
    }
    return bar;
}

void MilitaryCampLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    if (!enabled) return;
    offerMen();
    if (getNovelties(iTYPE_MILITARY_CAMP).empty()) return;
    // The list holds the kinds of one tab, so the tab of the newest kind has to be opened before
    // the list can scroll to him.
    const int newest = toInt(m_pSoldiers->welcome(takeNovelties(iTYPE_MILITARY_CAMP)));
    refreshUIForCampType(getCampType(newest));
    m_pSoldiers->scrollTo(newest);
}

void MilitaryCampLayer::offerMen() {
    const Ref<Soldier> ordered = takeOrder();
    if (ordered == nullptr) return;
    const Ref<Training> recruits = findRecruits();
    // Men already in training take precedence over the order: their tab is opened and then the
    // window that speeds them up. Without them the ordered kind gets his tab and the window to
    // train him.
    refreshUIForCampType(getCampType(recruits != nullptr ? recruits->getSoldierType() : ordered->getType()));
    recruits != nullptr ? openScreen(TrainBuffLayer::create(recruits)) : openScreen(TrainLayer::create(ordered));
}

void MilitaryCampLayer::onExit() {
    endTrainingFor();
    Layer::onExit();
}

void MilitaryCampLayer::refreshUIForCampType(CampType type) {
    // Has to be set before eventRefreshUI, which filters by it. The list goes back to its top
    // last, when the new kinds are in it.
    m_eType = type;
    m_pTabs->setSelectedRadioItem(m_pTabs->child<MenuItem>(static_cast<int>(type)));
    eventRefreshUI();
    m_pSoldiers->scrollToTop();
}

void MilitaryCampLayer::eventRefreshUI() {
    // The camp may be gone from the city by the time a notice arrives; then the screen closes and
    // the list is left alone.
    if (CityHelper::getBuildingById(*getMyCity(), m_pCamp->getId()) == nullptr) return closeScreen(this);
    auto kinds = getSoldierArray(static_cast<int>(getMyRole()->getRaceType()), iTYPE_MILITARY_CAMP);
    // The array is a local copy, so the kinds of other tabs can be dropped from it without harm to
    // its source.
    std::erase_if(kinds, [this](const Ref<Soldier>& kind) { return getCampType(kind->getType()) != m_eType; });
    m_pSoldiers->show(std::move(kinds), getProductionFactor(false));
}
