/*
 * Builds the page of one wonder and keeps its row of buttons in step with what the player can do
 * there. init draws the picture first, then the odds, then the buttons, because which buttons are
 * seen depends on m_pOdds and m_pGoer. The server's answer about the holder comes later and
 * changes the plate and m_bIsHeldByPlayer. Meanwhile refreshButtons, run every second and after
 * events about troops, alliances and battles, decides anew what is visible. Wherever m_pOdds is
 * set, m_pGoer is set too; several methods rely on it.
 */
#include "map/WonderInfoLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "base/Search.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWonderDat.h"
#include "map/CityMoveOffer.h"
#include "map/Inhabitants.h"
#include "map/Leader.h"
#include "map/NodeFacts.h"
#include "map/WorshipMoment.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/battle/SoldierCard.h"
#include "model/city/City.h"
#include "model/city/CityMove.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/troops/TroopPlan.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/Responser.h"
#include "session/results/NextAttack.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/MoreMen.h"
#include "uikit/Roots.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/CityMoveCheck.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Conquest.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/PlaceFacts.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/WonderPicture.h"
#include "uikit/maps/WonderTaker.h"
#include "uikit/moments/RoadToTower.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/people/TechIcon.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// Places on the panel.

constexpr float kWonderLeft = 0.08f;
constexpr float kReward = 0.53f;
/// Below the odds.
constexpr float kPrize = 0.5f;
/// The rewards stand side by side, each with its name below.
constexpr float kColumns[] = {0.2f, 0.5f, 0.8f};
// Heights on the panel, from 0 at its foot: names hang down from 0.272, counts lie at 0.307, and
// the middle of the cards is at 0.376.
constexpr float kWonderCards = 0.376f;
constexpr float kCounts = 0.307f;
constexpr float kNames = 0.272f;
// Slightly less than the 0.3 between two of kColumns, so that long names side by side keep 0.01 of
// the panel's width between them.
constexpr float kNameWidth = 0.29f;
constexpr float kWonderButtons = 0.1f;

/// Of the button: what a prayer brings stands above it.
constexpr float kGainX = 0.18f;
// More than 1 lies above the button's upper edge.
constexpr float kGainY = 1.3f;
/// Why his city would move, or a village comes first.
constexpr float kWhySize = 26;
// In widths of the button: the line may stand out by an eighth of it on each side.
constexpr float kWhyWidth = 1.25f;

/// How large a button is among others in its row, from one that stands alone: three are smaller than two.
constexpr float kScales[] = {1.3f, 1, 0.84f};

// In pixels.
constexpr float kCardHeight = 138;
/// Who holds it stands above the odds.
constexpr float kHolderLine = 84;

/// Something shines in each corner.
void addGlow(Node& card) {
    // Clockwise from the upper left, as the turn grows from corner to corner: 0, 90, 180 and 270
    // degrees.
    constexpr Point kCorners[] = {{0, 1}, {1, 1}, {1, 0}, {0, 0}};
    float turn = 0;
    for (const Point corner : kCorners) {
        if (Sprite* glow = card.add(createAnimated("card_effect_", 0.15f), {.at = card.at(corner.x, corner.y)}))
            glow->setRotation(turn);
        // Counted on even where a picture is missing, so that the next corner still gets its own
        // angle.
        turn += 90;
    }
}

/// Once a day, at the wonder next to his city, each lord who has got so far.
Missing missWorship(int nodeId) {
    // Three hurdles in turn, and the first that stands is told: another wonder is nearer to his
    // city, he can't worship again yet, or missions are still to be done. An empty Missing means
    // that nothing is in the way.
    const Ref<BaseWonderLoc> nearest = findNearestWonder(getNodeIdOfMyCity());
    if (nearest == nullptr || getNodeId(*nearest) != nodeId)
        return {.what = TranslateUI(Text::TooFarAway), .why = TranslateUI(Text::WorshipNextToCity)};
    if (!canWorship(nodeId))
        return {.what = TranslateUI(Text::AgainTomorrow), .why = TranslateUI(Text::WorshippedToday)};
    return missMissions(kSeeFamousTown);
}

/// Nobody wins the Dawn Tower back before he has gone the whole road there.
Missing missRoad(int nodeId) {
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(nodeId);
    // No row, another wonder than the Dawn Tower, or no station left on the road: each gives an
    // empty Missing, which callers read as an open road.
    if (wonder == nullptr || wonder->getWonderId() != kDawnTower || getNextOnRoad() == 0) return {};
    return {.what = nameNextOnRoad(), .way = {getPopupLayer(), [] { openScreen("RoadLayer"); }}, .goesAtOnce = true};
}

/// Where his troops can't go, his city can.
bool isForCity(int nodeId) {
    // His city must lie in another land, the road to the tower must be done, and a village beside
    // the wonder must be found. Of the obstacles to a move only CantMoveCityYet counts here;
    // refreshMove puts an awaited homecoming on the button itself.
    return !isSameLandNodeID(getNodeIdOfMyCity(), nodeId) && missRoad(nodeId).what.empty() &&
           findMoveObstacle(kAnywhere) != Text::CantMoveCityYet && findVillageBy(nodeId) != 0;
}

/// Those who are on their way home come first.
Missing missHomecoming() {
    const Return last = findLastReturn();
    // A time of 0 stands for nobody to wait for.
    return last.millis != 0 ? Missing{.what = last.describe(), .hasAnswer = true} : Missing{};
}

}  // namespace

// Without a row for the wonder the page opens all the same and returns true, with a toast in place
// of the rewards. It then neither asks the server nor refreshes itself.
bool WonderInfoLayer::init(const NodeInfo& node) {
    if (!Layer::init()) return false;
    setTag(iTAG_WONDER_INFO);
    m_oNode = node;
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(node.nodeid());
    const std::string title = wonder != nullptr ? wonder->getWonderName() : std::string();
    m_pPanel = uiAddWindow(this, {.title = title, .emblem = nullptr}).panel;
    HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnWonders);
    // Only pictures of the lands 1 to 3 are asked for; 0 would take open_land_1 and 4 would take
    // open_land_3.
    const int land = std::clamp(getLandId(m_oNode.nodeid()), 1, 3);
    m_pStage = OpenStage::addTo(m_pPanel, formatStr("map/open_land_%d.png", land));
    m_pStage->keepSides();
    m_pStage->stand(createNodePicture(m_oNode));
    addInhabitants(*m_pStage, m_oNode, isHeldByPlayer(m_oNode));
    // Comes before the plate and the buttons, as both look at m_pOdds. Where odds are shown no
    // plate for the holder is made yet; showHolder adds it above them once somebody is named.
    showOdds();
    if (m_pOdds == nullptr) {
        m_pHolder = uiAddPlacePlate(m_pPanel, getHolderLines());
        uiWriteOnPlate(m_pHolder, TranslateUI(Text::PowerOfWonders), TranslateUI(Text::AboutWonders));
    }
    // addWorshipGain hangs its text on m_pWorship, so the buttons must exist first. refreshButtons
    // already runs within addButtons and therefore allows for m_pWorshipGain being null.
    addButtons();
    addWorshipGain();
    if (wonder == nullptr) {
        showToast(TranslateUI(Text::NothingKnownOfWonder));
        return true;
    }
    addReward(*wonder);
    // Asked for only now that the plate, the odds and the buttons which the answer changes are
    // there.
    keepLoaded(this, &WonderInfoLayer::reqGetWonderInfo);
    observe(this, "event_refresh_battle_info", &WonderInfoLayer::refreshButtons);
    observe(this, "event_alliance_changed", &WonderInfoLayer::refreshButtons);
    observe(this, "event_refresh_troops", &WonderInfoLayer::refreshButtons);
    // Some of them tell how long it takes.
    schedule({this, &WonderInfoLayer::refreshButtons}, {.every = 1});
    return true;
}

// Above the odds one line holds occupier and alliance. Without odds showHolder adds leader, level
// and members, which takes three.
int WonderInfoLayer::getHolderLines() const {
    return m_pOdds != nullptr ? 1 : 3;
}

// m_pGoer is chosen here and nowhere else, and it stays set even when no odds follow, so that
// refreshButtons can still tell when he is back. Odds need an open road, guards that are known,
// somebody to go, and Occupy as the plan.
void WonderInfoLayer::showOdds() {
    const MarchPlan plan = makePlan();
    const std::optional<scoutEnd> guards = findGuards(m_oNode);
    m_pGoer = guards ? findWonderFighter(m_oNode) : findGoer(plan);
    // Nobody is told how a fight would end that he can't go to yet.
    const bool isOpen = missRoad(m_oNode.nodeid()).what.empty();
    if (!isOpen || !guards || m_pGoer == nullptr || plan.action != ActionType::Occupy) return;
    // Set before the lines below, as refreshOdds and findWayToVillage give up while m_pOdds is
    // null.
    m_pOdds = uiAddPlacePlate(m_pPanel);
    refreshOdds();
    if (canMarch(*m_pGoer, plan) || findWayToVillage()) addLeader(*m_pStage, *m_pGoer, kWhite);
    if (canMarch(*m_pGoer, plan)) addGoers(*m_pStage, *m_pGoer, plan, {this, &WonderInfoLayer::reopen});
}

void WonderInfoLayer::refreshOdds() {
    // Once findGuards has nothing more to tell, the bar stays as it was last drawn. canAttack asks
    // for the guards on its own.
    const std::optional<scoutEnd> guards = m_pOdds != nullptr ? findGuards(m_oNode) : std::nullopt;
    if (!guards) return;
    const std::pair men(countSoldiers(*m_pGoer), canSetOut(*m_pGoer));
    // Stores the new pair and compares the former one in one go, so the bar is rebuilt only when
    // his men or his readiness have changed. No count is ever -1, so the first call draws.
    if (std::exchange(m_oCounted, men) == men) return;
    m_pOdds->remove(m_pBar);
    m_pBar = m_pOdds->add(OddsBar::create(m_pGoer, Opponent(*guards, ActionType::Occupy)),
                          {.at = m_pOdds->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    m_pBar->show(getTakenAlong());
}

MarchPlan WonderInfoLayer::makePlan() const {
    // Where the usual action is Scout, the page still reckons with an attack. Other actions are
    // kept, and then showOdds shows nothing unless it is Occupy.
    const ActionType usual = getUsualAction(m_oNode);
    return {.node = m_oNode, .action = usual == ActionType::Scout ? ActionType::Occupy : usual};
}

bool WonderInfoLayer::isMissedAtHome() const {
    constexpr int kWorthIt = 10;
    // Only somebody who rests away from home can be missed there, not one who is under way.
    const bool isElsewhere = m_pGoer != nullptr && isAtRest(*m_pGoer) && !TroopHelper::isTroopAtHome(*m_pGoer);
    // Those at home must be more than a tenth of his own: with 500 men he is missed by 51, as 510
    // > 500, but not by 50.
    return isElsewhere && kWorthIt * countSoldiers(countGuards()) > countSoldiers(*m_pGoer);
}

int WonderInfoLayer::countMissingMen() const {
    if (m_pOdds == nullptr) return 0;
    // The leading colons reach the free function, which this method's own name hides. What he
    // lacks to win goes first: lacking 40 gives 40, while lacking none but wanting 25 more against
    // losses gives 25.
    const int missing = ::countMissingMen(*m_pGoer, m_oNode);
    return missing > 0 ? missing : countMenAgainstLosses(*m_pGoer, m_oNode);
}

std::string WonderInfoLayer::describeHelp(const Detour& help) const {
    // callMore decides by the same two questions, so that the caption and the tap agree: change
    // one only together with the other.
    return help.errand != Errand::HealSoldiers && isMissedAtHome() ? TranslateUI(Text::CallThemHome) : nameHelp(help);
}

bool WonderInfoLayer::isDear() const {
    // Nobody joins him where he stands elsewhere.
    return m_pOdds != nullptr && TroopHelper::isTroopAtHome(*m_pGoer) && countMenAgainstLosses(*m_pGoer, m_oNode) > 0;
}

// A value implies both odds and a goer, so callers may use *m_pGoer after it. Nothing comes back
// while he isn't free for the plan.
std::optional<MarchPlan> WonderInfoLayer::findWayToVillage() const {
    if (m_pOdds == nullptr || m_pGoer == nullptr || !isFree(*m_pGoer, makePlan())) return std::nullopt;
    return planWayToVillage(*m_pGoer, makePlan());
}

// Needs m_pGoer. Both callers come here only after findWayToVillage or canAttack has said yes, and
// either implies it.
void WonderInfoLayer::lead(const Callback<Ref<Troop>>& goOn) {
    // The hero's id is copied, so the search still works when the server's answer arrives. It goes
    // by hero because a troop that isn't formed yet has 0 for its id.
    const auto findFormed = [hero = m_pGoer->getHeroId()] {
        return Ref<Troop>(
            findFirst(getMyCity()->getTroopArray(), [hero](const Troop& troop) { return troop.getHeroId() == hero; }));
    };
    // He may have formed it with an earlier tap.
    const Ref<Troop> troop = m_pGoer->getId() != 0 ? m_pGoer : findFormed();
    // Found either by its own id or by an earlier tap, it is used at once, and nothing is formed a
    // second time.
    if (troop != nullptr) return void(goOn(troop));
    const SoldierCounts men = countByKind(*m_pGoer);
    // The answer brings only a status, so the new troop is looked up among those of the city.
    // After a failure goOn isn't called, nor if the troop can't be found.
    const auto formed = [goOn, findFormed](int status) {
        if (status != iSUCCESS) return alertRespInfo(status);
        if (const Ref<Troop> ready = findFormed()) goOn(ready);
    };
    formTroop(Ref<City>(getMyCity()), {nameNewTroop(men), m_pGoer->getHeroId(), men}, {this, formed});
}

// m_pOdds is asked first, as it warrants that *m_pGoer can be used. While the wonder is fought
// over this is false even for a troop that is ready.
bool WonderInfoLayer::canAttack() const {
    // What the scouts have seen may be too old by now.
    return m_pOdds != nullptr && findGuards(m_oNode) && canMarch(*m_pGoer, makePlan()) &&
           !isFoughtFor(m_oNode.nodeid());
}

void WonderInfoLayer::reopen() {
    // Copied before the page closes, as m_oNode goes with it. The new page then chooses goer, odds
    // and buttons afresh.
    const NodeInfo node = m_oNode;
    closeScreen(this);
    openScreen("WonderInfoLayer", node);
}

void WonderInfoLayer::addButtons() {
    const auto addButton = [this](Text caption, void (WonderInfoLayer::*act)(), const std::string& look = "blue") {
        // One look names two pictures: blue gives blue_widen.png and blue_widep.png. Every button
        // starts in the middle, and placeButtons spreads those that are visible.
        const std::string picture = "SecondUIBtn/" + look + "_wide";
        MenuItem* button =
            uiAddButton(m_pPanel, makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"}, {this, act}),
                        0.5f, kWonderButtons);
        setCaption(button, TranslateUI(caption));
        return button;
    };
    m_pVillage = addButton(Text::StepVillage, &WonderInfoLayer::callVillage, "main");
    m_pToVillage = addButton(Text::SendHeroToVillage, &WonderInfoLayer::callToVillage, "main");
    m_pMore = addButton(Text::TrainMore, &WonderInfoLayer::callMore, "main");
    m_pMoreFirst = addButton(Text::TrainMore, &WonderInfoLayer::callMore);
    m_pMove = addButton(Text::MoveCity, &WonderInfoLayer::callMove, "main");
    m_pMilitary = addButton(Text::Military, &WonderInfoLayer::callMilitary, "main");
    m_pWorship = addButton(isWorshipDoubled() ? Text::RicherWorship : Text::Worship, &WonderInfoLayer::callWorship);
    nameThing(*m_pWorship, Thing::Worship);
    m_pBattleGround = addButton(Text::ViewBattle, &WonderInfoLayer::callBattleGround);
    m_pGarrison = addButton(Text::GarrisonInside, &WonderInfoLayer::callGarrison);
    // Shares callMilitary with m_pMilitary. The two are never seen together, as this one needs
    // m_pVillage visible and the other needs it hidden.
    m_pScout = addButton(Text::Scout, &WonderInfoLayer::callMilitary);
    const auto addAbove = [](MenuItem& button, const std::string& news) {
        const TextStyle style{.size = kWhySize, .color = kOnPanel.value, .maxWidth = kWhyWidth * button.getWidth()};
        return button.add(Label::create(news, style), {.at = button.at(0.5f, kGainY)});
    };
    addAbove(*m_pVillage, TranslateUI(Text::AttackFromNextDoor));
    addAbove(*m_pMove, TranslateUI(Text::InOtherLand));
    // A child of m_pMore, thus seen only with it; refreshButtons fills in the text.
    m_pReturn = addAbove(*m_pMore, "");
    // Stands last, because it uses all these buttons and m_pReturn without a check for null.
    refreshButtons();
}

void WonderInfoLayer::addWorshipGain() {
    // Decided once, when the page opens. If he worships later, refreshButtons hides the gain.
    if (!canWorship(m_oNode.nodeid())) return;
    const int coins = getWorshipCoins(getMyRole()->getLevel(), isWorshipDoubled());
    // Icon and text share a node of the button's size, so that kGainX and kGainY count as on the
    // button and one setVisible hides both.
    m_pWorshipGain = m_pWorship->add(Node::create());
    m_pWorshipGain->setContentSize(m_pWorship->getContentSize());
    uiAddSpIconText(m_pWorshipGain, IconType::Coin, "+" + std::to_string(coins), kGainX, kGainY)
        ->setColor(kOnPanel.good);
}

void WonderInfoLayer::addReward(const BaseWonderDat& wonder) {
    const Soldier* soldiers = rowsOf<Soldier>().find(wonder.getSoldierId());
    const BaseWeapon* equipment = rowsOf<BaseWeapon>().find(wonder.getEquipId());
    if (soldiers == nullptr) LOG_ERROR("There are no soldiers of kind %d", int{wonder.getSoldierId()});
    if (equipment == nullptr) LOG_ERROR("There is no equipment %d", int{wonder.getEquipId()});
    // The first two columns come together or not at all; a missing technology leaves only the
    // third one empty.
    if (soldiers == nullptr || equipment == nullptr) return;
    if (m_pOdds == nullptr) {
        // Keeps kWonderLeft free on both sides: 1 - 2 * 0.08 leaves 0.84 of the panel's width.
        uiAddCaption(m_pPanel,
                     formatStr(TranslateUI(Text::WonderHoldersGet), int{wonder.getCount()}, soldiers->getName(),
                               int{wonder.getEquipCount()}, equipment->getName()),
                     kWonderLeft, kReward)
            ->setMaxWidth((1 - 2 * kWonderLeft) * m_pPanel->getWidth());
    } else {
        uiAddCaption(m_pPanel, TranslateUI(Text::WonderPrize), kWonderLeft, kPrize);
    }
    addSoldiers(*soldiers);
    addExplained(createGiftCard(createPieceIcon(*equipment)), equipment->getName(), equipment->getDesc(), 1);
    addName(equipment->getName(), 1);
    addCount(wonder.getCount(), 0);
    addCount(wonder.getEquipCount(), 1);
    const BaseTechAlliance* tech = rowsOf<BaseTechAlliance>().find(wonder.getTechId());
    if (tech == nullptr) return LOG_ERROR("There is no alliance technology %d", int{wonder.getTechId()});
    addExplained(createGiftCard(createTechPicture(tech->getId())), tech->getName(), tech->getDesc(), 2);
    addName(TranslateUI(Text::WonderTechnology) + " " + tech->getName(), 2);
}

void WonderInfoLayer::addSoldiers(const Soldier& soldiers) {
    const Ref<Sprite> card =
        createGiftCard(Sprite::create(formatStr("BattleMap/spec_%d.png", int{soldiers.getType()})));
    if (card == nullptr) return;
    addGlow(*card);
    // Only the number of the kind is kept, so a later tap doesn't depend on the row passed in.
    const auto callSoldierInfo = [this, type = int{soldiers.getType()}] {
        openScreen("ItemInfoLayer", SoldierCard{.soldierType = type}, {.in = this});
    };
    // Scaled to the height that addExplained gives the other two cards, whatever the size of the
    // picture.
    uiAddButton(m_pPanel, makeButton({.normal = card}, {this, callSoldierInfo}), kColumns[0], kWonderCards)
        ->setScale(BMLayout::toUnits(kCardHeight) / card->getHeight());
    addName(soldiers.getName(), 0);
}

void WonderInfoLayer::addCount(int count, size_t column) {
    m_pPanel->add(NamePlate::create(std::to_string(count), {.size = 24}),
                  {.at = m_pPanel->at(kColumns[column], kCounts), .z = 1});
}

void WonderInfoLayer::addName(const std::string& name, size_t column) {
    const TextStyle style{
        .font = "Helvetica-Bold", .size = 24, .color = kOnPanel.value, .box = {kNameWidth * m_pPanel->getWidth(), 0}};
    // Anchored at the upper edge, so that a name of several lines grows downwards and not into the
    // count.
    m_pPanel->add(Label::create(name, style), {.at = m_pPanel->at(kColumns[column], kNames), .anchor = {0.5f, 1}});
}

void WonderInfoLayer::addExplained(const Ref<Sprite>& shown, const std::string& name, const std::string& about,
                                   size_t column) {
    const Ref<Node> thing = Explained::create(shown, name, about);
    m_pPanel->add(thing, {.at = m_pPanel->at(kColumns[column], kWonderCards),
                          .anchor = {0.5f, 0.5f},
                          .height = BMLayout::toUnits(kCardHeight)});
}

void WonderInfoLayer::reqGetWonderInfo() {
    request(this, "getWonderInfo", {getMyRoleId(), m_oNode.nodeid()}, &WonderInfoLayer::respGetAllianceInfo);
}

void WonderInfoLayer::respGetAllianceInfo(const getWonderInfo& holder) {
    // A failure leaves the plate, m_bIsHeldByPlayer and the buttons as they were.
    if (holder.operatestatus() != iSUCCESS) return alertRespInfo(holder.operatestatus());
    showHolder(holder);
    // Set before refreshButtons, which shows the garrison by it. The lord's name is compared, so a
    // wonder held by another member of his alliance doesn't count.
    m_bIsHeldByPlayer = holder.occupyname() == getMyRole()->getName();
    refreshButtons();
}

void WonderInfoLayer::showHolder(const getWonderInfo& holder) {
    // With neither a lord nor an alliance named nothing changes: without odds the general words
    // from init stay.
    if (holder.occupyname().empty() && holder.occupyalliance().empty()) return;
    // The odds move down only when the first plate comes above them; after that m_pHolder is set
    // and merely replaced. Without odds init has already made a plate, so m_pOdds can't be null in
    // the second branch.
    if (m_pHolder != nullptr)
        m_pPanel->remove(m_pHolder);
    else
        m_pOdds->setPositionY(m_pOdds->getPosition().y - BMLayout::toUnits(kHolderLine));
    m_pHolder = uiAddPlacePlate(m_pPanel, getHolderLines());
    PlaceFacts facts(m_pPanel, m_pHolder, "");
    const bool isLord = holder.zhuhoutype() > 0;
    const Label* occupier = facts.addLarge(Text::WonderOccupier, holder.occupyname(), kOnBoard.value);
    if (holder.isoccupantguardian() && occupier != nullptr) addShuHuIconToNode(m_pHolder, behind(*occupier, 568, 0.3f));
    Label* alliance = facts.addLarge(Text::WonderAlliance, holder.occupyalliance(), kOnBoard.value);
    if (isLord && alliance != nullptr) {
        constexpr float kBadge = 56;
        // From the label's left edge to the plate's right one, less 56 pixels for the badge, which
        // a long name would otherwise push off the plate.
        alliance->setMaxWidth(m_pHolder->getWidth() - BMLayout::toUnits(kBadge) - alliance->getBoundingBox().x);
        addZhuHouIconToNode(m_pHolder, holder.zhuhoutype(), behind(*alliance, 666, 0.35f));
    }
    if (m_pOdds != nullptr) return;
    const Label* leader = facts.addLarge(Text::WonderLeader, holder.allianceleader(), kOnBoard.value);
    if (isLord && leader != nullptr) addLeaderCrown(m_pHolder, behind(*leader, 567, 0.3f));
    facts.addLarge(Text::WonderLevel, std::to_string(holder.alliancelevel()), kOnBoard.value);
    facts.addLarge(Text::WonderMembers, std::to_string(holder.membernum()), kOnBoard.value);
}

Missing WonderInfoLayer::missAllWays() const {
    // The road to the tower outranks all else. With somebody beside the wonder missWay alone
    // decides; with nobody there and no way missing, scouts are enough, and only without them is
    // an alliance asked for.
    if (Missing road = missRoad(m_oNode.nodeid()); !road.what.empty()) return road;
    if (isAnybodyBy(m_oNode.nodeid())) return missWay(m_oNode.nodeid());
    if (Missing way = missWay(m_oNode.nodeid()); !way.what.empty()) return way;
    // They can always look at it.
    return TroopHelper::hasScouts() ? Missing{} : missAlliance(Text::WonderNeedsAlliance);
}

/// Who would win is waited for.
Missing WonderInfoLayer::missGoer() const {
    // While the guards are known and he isn't free, the button tells when he is back; in all other
    // cases it takes what warnOfAttack has to say.
    const bool isAwaited = m_pOdds != nullptr && findGuards(m_oNode) && !isFree(*m_pGoer, makePlan());
    return isAwaited ? Missing{.what = findReturn(*m_pGoer).describe()} : warnOfAttack();
}

void WonderInfoLayer::refreshButtons() {
    // Goes first, so that the bar and the buttons tell of the same men.
    refreshOdds();
    const Missing missing = missAllWays();
    const bool isAbroad = isForCity(m_oNode.nodeid());
    m_pMove->setVisible(isAbroad);
    if (isAbroad) refreshMove();
    setCaption(m_pMilitary, TranslateUI(canAttack() ? Text::Occupy : Text::Military));
    setMissing(m_pMilitary, missing.what.empty() ? missGoer() : missing, kOnPanel);
    setMissing(m_pWorship, missWorship(m_oNode.nodeid()), kOnPanel);
    if (m_pWorshipGain != nullptr) m_pWorshipGain->setVisible(canWorship(m_oNode.nodeid()));
    const bool isFought = isFoughtFor(m_oNode.nodeid());
    m_pBattleGround->setVisible(isFought);
    m_pGarrison->setVisible(m_bIsHeldByPlayer && !isFought);
    // Either of these already takes a place in the row, which decides below whether village and
    // scouts fit in as well.
    const bool isFull = m_pBattleGround->isVisible() || m_pGarrison->isVisible();
    const bool hasScouts = TroopHelper::hasScouts();
    const bool needsVillage =
        !isAbroad && missing.what.empty() && getMyRole()->getAllianceId() != 0 && !isAnybodyBy(m_oNode.nodeid());
    // Nobody is led into a defeat while there is something that helps.
    const bool isLost = m_pOdds != nullptr && needsMoreMen(m_pGoer, m_oNode);
    // Help is sought only when he would lose or win too dearly, for the number that
    // countMissingMen finds in that case. Otherwise neither training button is seen.
    const Detour help = isLost || isDear() ? gatherMen(countMissingMen()) : Detour{};
    const bool hasHelp = help.errand != Errand::None;
    // Where there is no room for both, scouts go by the usual way.
    m_pVillage->setVisible(needsVillage && !(isLost && hasHelp) && !(isFull && hasScouts));
    // Closed while the village comes first, while a way is missing in his own land, or while the
    // wonder is fought over.
    const bool isOpen = !m_pVillage->isVisible() && (isAbroad || missing.what.empty()) && !isFought;
    m_pToVillage->setVisible(isOpen && !isAbroad && findWayToVillage());
    // getLeaderName needs a goer, and a visible button means that findWayToVillage had one.
    if (m_pToVillage->isVisible())
        setCaption(m_pToVillage, formatStr(TranslateUI(Text::SendHeroToVillage), getLeaderName(*m_pGoer)));
    setMissing(m_pToVillage, warnOfAttack(), kOnPanel);
    m_pReturn->setText(m_pGoer != nullptr && !isAtRest(*m_pGoer) ? findReturn(*m_pGoer).describe() : tellTime(help));
    for (MenuItem* more : {m_pMore, m_pMoreFirst}) {
        // At most one of the two: m_pMore when he would lose, m_pMoreFirst when he would win at
        // too high a price.
        more->setVisible((isOpen || m_pVillage->isVisible()) && hasHelp && isLost == (more == m_pMore));
        if (more->isVisible()) setCaption(more, describeHelp(help));
    }
    // Whoever would lose is offered men instead of a way there, so the buttons that lead him on
    // are hidden again.
    if (m_pMore->isVisible()) {
        m_pToVillage->setVisible(false);
        m_pMove->setVisible(false);
    }
    // What is left when no better step is offered, so it has to be decided after all the buttons
    // it asks about.
    m_pMilitary->setVisible(!isAbroad && !m_pVillage->isVisible() && !m_pToVillage->isVisible() &&
                            !m_pMore->isVisible());
    const Marching* march = findMarch();
    if (m_pVillage->isVisible())
        setCaption(m_pVillage, march != nullptr ? describeConquest(*march) : TranslateUI(Text::StepVillage));
    // Where men lack he knows already who waits there.
    m_pScout->setVisible(m_pVillage->isVisible() && hasScouts && !m_pMoreFirst->isVisible());
    // Before a fight nobody looks for what he has done today.
    const bool isBeforeFight =
        canAttack() || m_pVillage->isVisible() || m_pToVillage->isVisible() || m_pMore->isVisible();
    // Whoever can still worship keeps the button even before a fight; for others it gives way to
    // the fight.
    m_pWorship->setVisible(!isAbroad && (canWorship(m_oNode.nodeid()) || !isBeforeFight));
    placeButtons();
}

void WonderInfoLayer::refreshMove() {
    const Missing homecoming = missHomecoming();
    // He pays only if nobody is awaited and he has no moving card. While somebody is awaited the
    // price is 0 and the button names the return instead.
    const bool isPaid = homecoming.what.empty() && Backpack::sharedInstance()->getPropertyCount(kMoveCard) == 0;
    const int price = isPaid ? kMovePrice : 0;
    setPricedCaption(m_pMove, TranslateUI(Text::MoveCity), RsType::Diamond, price, getMyRole()->getMoney() >= price);
    setMissing(m_pMove, homecoming, kOnPanel);
}

void WonderInfoLayer::placeButtons() {
    // Their order here is their order from left to right.
    std::vector<MenuItem*> row{m_pMove,      m_pVillage, m_pToVillage,    m_pMore,     m_pMilitary,
                               m_pMoreFirst, m_pWorship, m_pBattleGround, m_pGarrison, m_pScout};
    std::erase_if(row, [](const MenuItem* button) { return !button->isVisible(); });
    if (row.empty()) return;
    // One button stands at 0.5 of the width, two at 0.3 and 0.7, three at 0.2, 0.5 and 0.8: the
    // first lies half of all the steps left of the middle.
    const float step = row.size() > 2 ? 0.3f : 0.4f;
    // One button takes the first scale, two the second, three or more the last. The return above
    // keeps the index from falling below 0.
    const float scale = kScales[std::min(row.size(), std::size(kScales)) - 1];
    float x = 0.5f - step * static_cast<float>(row.size() - 1) / 2;
    for (MenuItem* button : row) {
        button->setPositionX(x * m_pPanel->getWidth());
        button->setScale(scale);
        x += step;
    }
}

void WonderInfoLayer::callMove() {
    // Copied into the callback, so that the map shows the very village that was offered.
    const int village = findVillageBy(m_oNode.nodeid());
    // He sees it arrive.
    offerCityMove(village, {this, [village] {
                                uncoverRoot();
                                showNode(village);
                            }});
}

const Marching* WonderInfoLayer::findMarch() const {
    return findConquest(
        [wonder = m_oNode.nodeid()](int goal) { return goal == wonder || canEnterWonder(goal, wonder); });
}

void WonderInfoLayer::callVillage() {
    // Asked anew, as a march may have set out or ended since the caption was written. Without one
    // the way from missVillageBy is taken, if it has any.
    if (const Marching* march = findMarch()) {
        uncoverRoot();
        return showConquest(*march);
    }
    if (const Missing village = missVillageBy(m_oNode.nodeid()); village.way) village.way();
}

void WonderInfoLayer::callToVillage() {
    // Planned at the tap, not at the last refresh, and copied into the callback, as lead may first
    // have to wait for the server to form the troop.
    const std::optional<MarchPlan> way = findWayToVillage();
    if (way) lead({this, [this, way](const Ref<Troop>& troop) { marchFromCard(this, troop, *way); }});
}

void WonderInfoLayer::callMore() {
    // Both buttons that lead here are seen only when he would lose or win too dearly. Either needs
    // odds, so m_pGoer is there.
    const Detour help = gatherMen(countMissingMen());
    if (const Hero* hero = HeroHelper::getHeroById(m_pGoer->getHeroId())) trainFor(*hero);
    // Healing goes before calling him home, as in describeHelp. Only a troop that rests elsewhere
    // and is missed at home gets to the request below.
    if (help.errand == Errand::HealSoldiers || !isMissedAtHome()) return void(getWay(help)());
    Responser::sharedInstance()->reqGarrisonManager(m_pGoer->getId(), {});
    closeScreen(this);
}

void WonderInfoLayer::callMilitary() {
    // Whatever isn't an attack at once goes through openMilitary. A ready fighter passes through
    // lead, which forms his troop first if need be.
    if (!canAttack()) return openMilitary(m_oNode, this);
    lead({this, [this](const Ref<Troop>& troop) { prepareFight(*troop, makePlan(), this); }});
}

void WonderInfoLayer::callWorship() {
    if (!missMissions(kSeeFamousTown).what.empty()) return showWarning(TranslateUI(Text::CantWorshipYet));
    worshipWonder({this, &WonderInfoLayer::respWorship});
}

void WonderInfoLayer::respWorship(int status, const WorshipGain& gain) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // Lets the gain vanish as soon as canWorship says no, before the celebration is shown.
    refreshButtons();
    showWorship(m_oNode.nodeid(), gain);
}

void WonderInfoLayer::callBattleGround() {
    openScreen("BattleGroundInfoLayer", m_oNode);
}

void WonderInfoLayer::callGarrison() {
    openScreen("GarrisonManagerLayer", m_oNode, {.in = this, .covers = true});
}
