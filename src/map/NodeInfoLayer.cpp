/*
 * Builds the window for one place on the map: its facts, the odds of a fight, the time it stays
 * protected or confused, and the buttons for what the player may do there. init copies the node,
 * takes a few snapshots of the player's means, lays out the facts and lets the kind of place
 * choose its orders. Those orders pass through addOrders, which turns one of them into the main
 * button. From then on a scheduled check keeps the reason on that button up to date, and when the
 * snapshots no longer hold, the window is closed and opened anew from its copy of the node. A
 * pressed button runs one of the call methods, several of which test again what may have changed
 * since the button was drawn.
 */
#include "map/NodeInfoLayer.h"

#include <algorithm>
#include <utility>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/NodeType.h"
#include "base/Search.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"
#include "map/CityMoveOffer.h"
#include "map/Leader.h"
#include "map/NodeFacts.h"
#include "map/NodeStatus.h"
#include "map/PlaceStory.h"
#include "map/Resident.h"
#include "map/WarMoment.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/role/RoleHelper.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/Enemy.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchPlan.h"
#include "model/world/Neighbours.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/WildHelper.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/results/NextAttack.h"
#include "uikit/Addressee.h"
#include "uikit/GameTerms.h"
#include "uikit/Missing.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/CityMoveCheck.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Conquest.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/NewTroop.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Opponent.h"
#include "uikit/maps/OreBar.h"
#include "uikit/maps/PlaceFacts.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/WildLook.h"
#include "uikit/maps/WonderGate.h"
#include "uikit/maps/WonderTaker.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Fractions of the plate.

constexpr float kClockHeight = 0.2f;
constexpr float kClockLeft = 0.03f;
/// Of what stands below the facts.
constexpr float kLowLine = 0.27f;
// The rest is split evenly by respMined: (1 - 0.94) / 2 leaves 0.03 on either side, so the bar
// begins where the clock's caption does.
constexpr float kMinedWidth = 0.94f;
// In pixels.
constexpr float kBelowPlate = 6;
// Measured upwards from the top of the main button to the middle of the row of helpers.
constexpr float kHelpersUp = 41;
// A quarter of it is added as the gap before the text, which is why addBonus reckons with 1.25 of
// it.
constexpr float kBonusSign = 64;

/// What a button of such a place does, as a picture.
const char* getSign(Text order) {
    constexpr std::pair<Text, const char*> kSigns[] = {
        {Text::Military, "emblem/swords.png"},   {Text::Attack, "emblem/swords.png"},
        {Text::Occupy, "emblem/banner.png"},     {Text::GarrisonInside, "emblem/shield.png"},
        {Text::BuildTroop, "emblem/helmet.png"}, {Text::ViewBattle, "emblem/eye.png"},
        {Text::Burn, "emblem/flame.png"},        {Text::EnterCity, "emblem/tower.png"},
        {Text::DeclareWar, "emblem/scroll.png"}, {Text::MailToLord, "emblem/letter.png"},
        {Text::Levy, "emblem/coin.png"},         {Text::MoveCity, "emblem/map.png"},
        {Text::EasierGoal, "emblem/banner.png"}, {Text::OtherOrders, "emblem/swords.png"}};
    // An order without a picture gives null, as Text::OnTheWay does; a new order needs a line in
    // the table if it shall have a sign.
    const auto* found = std::ranges::find(kSigns, order, &std::pair<Text, const char*>::first);
    return found != std::end(kSigns) ? found->second : nullptr;
}

/// What the bonus of a village is for.
const char* getBonusSign(int nodeId) {
    // The index is the node's additionType, so the order of the pictures must follow its values.
    constexpr const char* kSigns[] = {"emblem/shield.png", "emblem/grain.png", "emblem/ingot.png", "emblem/star.png",
                                      "emblem/coin.png"};
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    // A node that isn't known gets 5, one past the last index, and so ends at the star like any
    // type beyond the table.
    const auto type = node != nullptr ? static_cast<size_t>(node->additionType) : std::size(kSigns);
    return type < std::size(kSigns) ? kSigns[type] : "emblem/star.png";
}

}  // namespace

/// How long the place is in a special state.
struct NodeInfoLayer::TimeLeft {
    Text caption;
    // In milliseconds of the server's clock, as it is compared with getMillisServer().
    int64_t end;
    Color color;
};

// The order matters: the node is copied first because all the questions below read the copy, then
// come the three flags, which isEasy() and the buttons need, and then the panel and plates on
// which the rest is placed.
bool NodeInfoLayer::init(const NodeInfo& node) {
    if (!Layer::init()) return false;
    setTag(iTAG_NODE_INFO);
    LOG_DEBUG("%s", node.ShortDebugString());
    m_oNode = node;
    const NodeType type{node.nodetype()};
    // These three flags are snapshots. The whole layout rests on them, and the scheduled check
    // compares them with fresh answers to see whether it has grown old.
    m_bCanMarch = findMarch().has_value();
    m_bNeedsTroop = needsTroop();
    m_bIsAwaited = findRider() != nullptr;
    // isEasy() reads the flags just set, so this can't move above them. A village that is won
    // easily or already held needs no long story and gets the low window.
    const bool hasMuchToTell = type == NodeType::City || type == NodeType::RebelCamp ||
                               (type == NodeType::Village && !isEasy() && !isHeldByPlayer(node));
    m_pPanel = uiAddWindow(this, {.title = getNodeTitle(node),
                                  .emblem = nullptr,
                                  .size = hasMuchToTell ? WindowSize::Full : WindowSize::Low})
                   .panel;
    const NodeView view = uiAddNodeFacts(m_pPanel, node);
    m_pStage = view.stage;
    m_pPlate = view.plate;
    // showLeader() takes the goer and the march for granted, and only this flag vouches for both.
    if (m_bCanMarch) showLeader();
    addButtons();
    addTimeLeft();
    const auto look = [this] {
        // Whoever was waited for is back, and can go at once.
        const bool isOutdated =
            (!m_bCanMarch && findMarch()) || m_bNeedsTroop != needsTroop() || m_bIsAwaited != (findRider() != nullptr);
        // A march that has become impossible is not a reason to reopen: the reason then appears on
        // the button through refreshMarch(). While the window takes no touches it isn't replaced
        // either, and a later run of the check makes up for it.
        isTouchEnabled() && isOutdated ? reopen() : refreshMarch();
    };
    schedule({this, "march", look}, {.every = 1});
    observe(this, "event_change_declare_war_status", &NodeInfoLayer::eventChangeDeclareWarStatus);
    observe(this, "event_change_name_color", &NodeInfoLayer::eventChangeNameColor);
    // Asked once, when the window is built. A battle that starts later doesn't add this observer
    // until the window is opened again.
    if (isFoughtFor(node.nodeid())) {
        nameThing(*m_pPlate, Thing::Battleground);
        observe(this, "event_watch_battle", [this] { closeScreen(this); });
    }
    // The window keeps its own copy of the node, so the fire has to be entered here. isBurning()
    // then changes its answer, by which callBurning() notices that something was done.
    observe(this, "event_add_burning", [this](int nodeId) {
        if (nodeId == m_oNode.nodeid()) m_oNode.set_citystatus(m_oNode.citystatus() | kNodeBurning);
    });
    // What has burnt there may have gone with the fire.
    observe(this, "event_rm_burning", [this](int nodeId) {
        if (nodeId == m_oNode.nodeid()) closeScreen(this);
    });
    // He sees on the map how his flag comes down.
    observe(this, "event_rm_occupy_info", [this](int nodeId) {
        if (nodeId == m_oNode.nodeid()) closeScreen(this);
    });
    return true;
}

// Confusion goes before protection. For the player's own city the end comes from the city itself,
// the later of two: if the newcomer's protection ends at 5000 and that after a move at 8000, the
// clock runs until 8000.
NodeInfoLayer::TimeLeft NodeInfoLayer::getTimeLeft() const {
    if (m_oNode.has_endconfusiontime()) return {Text::InChaosFor, m_oNode.endconfusiontime(), kOnBoard.bad};
    const City* city = getMyCity();
    const bool isHome = city != nullptr && m_oNode.nodeid() == city->getNodeId();
    return {
        Text::ProtectedFor,
        isHome ? std::max(city->getNewbieProtectEndTime(), city->getMoveProtectEndTime()) : m_oNode.endprotecttime(),
        kOnBoard.good};
}

// Shows the running clock, or a mere shield where the status tells of protection but no end of it
// is known.
void NodeInfoLayer::addTimeLeft() {
    const bool isProtection = !m_oNode.has_endconfusiontime() && m_oNode.has_endprotecttime();
    // True for whatever isn't an ore, villages and camps included.
    const bool isCity = NodeType{m_oNode.nodetype()} != NodeType::Diamond;
    if (!isProtection && isCity && (m_oNode.citystatus() & kNodeShielded) != 0)
        m_pPlate->add(Sprite::create("SecondUIIcon/icon_fangyu.png"), {.at = m_pPlate->at(0.9f, 0.2f)});
    if (!isProtection && !m_oNode.has_endconfusiontime()) return;
    const TimeLeft left = getTimeLeft();
    // A time that has passed already would leave a caption with nothing to count, so the line
    // stays empty.
    if (left.end <= getMillisServer()) return;
    const TextStyle style{
        .font = "Helvetica-Bold", .size = 25, .color = left.color, .maxWidth = 0.55f * m_pPlate->getWidth()};
    const Node* caption = m_pPlate->add(Label::create(TranslateUI(left.caption), style),
                                        {.at = m_pPlate->at(kClockLeft, kClockHeight), .anchor = {0, 0.5f}});
    // The clock starts where the caption ends, whatever its length in the player's language, so
    // the caption has to be placed first.
    const Point behind{caption->getBoundingBox().right() + BMLayout::toUnits(10), caption->getPosition().y};
    m_pPlate->add(ReverseTimeLayer::createUntil(left.end, style), {.at = behind, .anchor = {0, 0.5f}});
}

// The last value decides whether the button appears at all, since addOrders() drops what isn't
// possible.
NodeInfoLayer::Order NodeInfoLayer::getBattleOrder() const {
    return {Text::ViewBattle, &NodeInfoLayer::callViewBattleInfo, isFoughtFor(m_oNode.nodeid())};
}

// m_bIsHopeless is set by addOdds(), which therefore has to run before this is asked.
NodeInfoLayer::Order NodeInfoLayer::getEasierGoal() const {
    // Without a troop none is easy.
    return {Text::EasierGoal, &NodeInfoLayer::callEasierGoal, m_bIsHopeless && getGoer() != nullptr};
}

void NodeInfoLayer::addButtons() {
    switch (m_oNode.nodetype()) {
        case static_cast<int>(NodeType::City):
            // A city without a lord's name leaves the switch here and gets no buttons, just the
            // warning in the log. This also keeps isOwnCity() from comparing an empty name.
            if (m_oNode.rolename().empty()) break;
            return isOwnCity() ? addOwnCityButtons() : addOtherCityButtons();
        case static_cast<int>(NodeType::Village):
        case static_cast<int>(NodeType::SmallWonder):
        case static_cast<int>(NodeType::MiddleWonder):
        case static_cast<int>(NodeType::Hideout):
            return addVillageButtons();
        case static_cast<int>(NodeType::RebelCamp):
            return addCampButtons();
        case static_cast<int>(NodeType::Diamond):
            return addOreButtons();
        default:
            break;
    }
    LOG_WARN("Unexpected branch~");
}

void NodeInfoLayer::addOwnCityButtons() {
    // No garrison can be arranged while somebody else holds the city or it is being fought for.
    const bool isFree = m_oNode.occupyname().empty() && !MarchHelper::isCityStatusBattling(*getMyCity());
    const bool hasTroops = TroopHelper::getAllNormalTroopCount() > 0;
    m_pHelp = HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnPlace);
    const auto buttons = addOrders({{Text::Military, &NodeInfoLayer::callMilitary, hasTroops},
                                    {Text::GarrisonInside, &NodeInfoLayer::callGarrison, isFree && hasTroops},
                                    {Text::BuildTroop, &NodeInfoLayer::callCreateForce},
                                    getBattleOrder(),
                                    {Text::Burn, &NodeInfoLayer::callBurning, isBurning()}},
                                   {Text::EnterCity, &NodeInfoLayer::callGoToInner});
    // The main button is the last in the list that addOrders() returns, the others stand before it
    // in their order.
    nameThing(*buttons.back(), Thing::EnterCity);
}

void NodeInfoLayer::addOtherCityButtons() {
    const bool isHeld = isHeldByPlayer(m_oNode);
    const bool isFriendly = getOwnersSide(m_oNode) == FlagType::Green;
    m_pHelp = HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnPlace);
    const ButtonRank burnRank = isHeld && !isFriendly ? ButtonRank::Grave : ButtonRank::Act;
    const bool hasTiles = isHeld || isBurning() || isFoughtFor(m_oNode.nodeid());
    // The player must have a troop resting in this very city; one that is still on the march
    // doesn't count.
    const bool hasGuards = findFirst(getMyCity()->getTroopArray(), [this](const Troop& troop) {
                               return isAtRest(troop) && troop.getNodeId() == m_oNode.nodeid();
                           }) != nullptr;
    // The lord stands higher, at 274 instead of 236, when there are further tiles below him. The
    // units are turned into a fraction of the panel's height.
    uiAddResident(m_pPanel, m_oNode, BMLayout::toUnits(hasTiles ? 274 : 236) / m_pPanel->getHeight());
    // Whoever has been beaten can only be offered peace.
    const bool isWarOver = isHeld && RoleHelper::getEnemyByRoleId(m_oNode.roleid()) == nullptr;
    // The war must stay first in this list, because the button is fetched with front() below.
    const std::vector<Order> orders{
        {Text::DeclareWar, &NodeInfoLayer::callWar, !isFriendly && !isWarOver},
        {Text::GarrisonInside, &NodeInfoLayer::callGarrison, isHeld && hasGuards && !isFoughtFor(m_oNode.nodeid())},
        {Text::MailToLord, &NodeInfoLayer::callMail},
        {Text::Military, &NodeInfoLayer::callMilitary, isHeld},
        getBattleOrder(),
        // A friend's fire can only be put out.
        {Text::Burn, &NodeInfoLayer::callBurning, isBurning() || (isHeld && !isFriendly), burnRank}};
    // Whoever has conquered it comes for what it pays.
    const auto buttons =
        isHeld ? addOrders(orders, {Text::Levy, &NodeInfoLayer::callTaxCollection}) : addOrders(orders);
    // The reply may close the levy on the main button, which is the levy just in this case, so it
    // is asked for after the buttons are there.
    if (isHeld) reqLevied();
    // The same two conditions keep the war button out of the list. Without this return front()
    // would be another button, and refreshWar() would rename it.
    if (isFriendly || isWarOver) return;
    m_pWar = buttons.front();
    refreshWar();
}

// addOdds() has to come first, as it sets m_pOdds for the story and m_bIsHopeless for the orders,
// and tell() last, since it measures from the main button.
void NodeInfoLayer::addVillageButtons() {
    m_pHelp = HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnPlace);
    addBonus();
    addOdds();
    PlaceStory story;
    if (m_pOdds == nullptr)
        story = PlaceStory(isHeldByPlayer(m_oNode) ? Text::VillageIsYours : Text::AboutVillages, {"emblem/banner.png"});
    if (isHeldByPlayer(m_oNode)) {
        story.add(Text::StaysYours, "emblem/shield.png");
    } else if (!isEasy()) {
        story.addWay(m_oNode);
    }
    const Text obstacle = findMoveObstacle(m_oNode.nodeid());
    // For a beginner the button for moving is left out altogether; for others an obstacle only
    // marks it as closed.
    const bool isTooYoungToMove = obstacle == Text::CantMoveCityYet && getMyRole()->getLevel() <= kLastGuidedLevel;
    // Whoever comes for the place, or for the wonder beside it, shall not take the second one for the way to it.
    std::vector<Order> orders{
        {Text::GarrisonInside, &NodeInfoLayer::callGarrison, isHeldByPlayer(m_oNode) && !isFoughtFor(m_oNode.nodeid())},
        {.caption = Text::MoveCity,
         .act = &NodeInfoLayer::callMoveCity,
         .isPossible =
             ((!m_bCanMarch && !m_bIsAwaited) || findWonderToTake(m_oNode.nodeid()) == 0) && !isTooYoungToMove,
         .isClosed = obstacle != Text::None},
        getBattleOrder()};
    // Used in two ways below: as the main button when an army is needed, otherwise as one tile
    // among the others.
    const Order form{Text::BuildTroop, &NodeInfoLayer::callCreateForce, isTroopMissed()};
    if (!isSameLandNodeID(getNodeIdOfMyCity(), m_oNode.nodeid())) {
        // Only his city can go there, once it may.
        const bool isClosed = obstacle != Text::None && obstacle != Text::TroopsMustBeHomeToMove;
        // Troops that are still out don't count as closed here, so moving remains the way on. With
        // any other obstacle and a hopeless fight an easier goal is offered instead.
        addOrders({}, isClosed && m_bIsHopeless ? Order{Text::EasierGoal, &NodeInfoLayer::callEasierGoal}
                                                : Order{Text::MoveCity, &NodeInfoLayer::callMoveCity});
        // The main button turns pale when the move is barred and no easier goal has taken its
        // place.
        setPale(*m_pMain, isClosed && !m_bIsHopeless);
    } else if (needsArmy()) {
        // While a troop has still to be built there is nobody to send, so the tile for the troops
        // is left out and building one is the way on.
        orders.push_back({Text::Military, &NodeInfoLayer::callMilitary, !m_bNeedsTroop});
        addOrders(orders, form);
    } else {
        // The main button isn't chosen here but by the addOrders() that takes the orders alone.
        orders.insert(orders.end(), {form, getEasierGoal()});
        addOrders(orders);
    }
    tell(story);
}

// Whether the place falls to the player without much loss. A conquest already on its way counts as
// easy; no possible march, or the need for another army, does not.
bool NodeInfoLayer::isEasy() const {
    if (m_bIsAwaited) return true;
    if (!m_bCanMarch || needsArmy()) return false;
    const Ref<Troop> goer = getGoer();
    if (isGateToWonder(m_oNode.nodeid())) {
        const Ref<Troop> taker = findWonderTaker(m_oNode.nodeid(), goer).troop;
        // Beside a wonder the fight for the gate isn't the whole matter: if another troop than the
        // goer is the one to take the wonder, the way there needs telling.
        if (taker != nullptr && taker != goer) return false;
    }
    // Both pointers can be followed because m_bCanMarch is set, and findMarch() answers only when
    // there are a goer and known guards.
    const Opponent foe(*findGuards(m_oNode), getUsualAction(m_oNode));
    const Forecast fight = foe.foresee(*goer, getTakenAlong(m_oNode.nodeid()));
    return fight.isGood() && fight.getLoss() < kEasyLoss;
}

// Whether the player should form another troop rather than send the one he has. At the gate to a
// wonder the question is if its taker would be a new one; elsewhere the best troop must be away
// and the men at home stronger than the goer.
bool NodeInfoLayer::needsArmy() const {
    const Ref<Troop> goer = getGoer();
    if (m_bIsAwaited || isHeldByPlayer(m_oNode) || isFoughtFor(m_oNode.nodeid()) || goer == nullptr) return false;
    if (isGateToWonder(m_oNode.nodeid())) return findWonderTaker(m_oNode.nodeid(), goer).isNew;
    return isTroopMissed() && areStrongerAtHome(*goer);
}

// Null when no conquest is bound for this place.
const Marching* NodeInfoLayer::findRider() const {
    return findConquest([this](int goal) { return goal == m_oNode.nodeid(); });
}

// A troop already riding there goes before a fresh choice, so the picture, the odds and the button
// speak of the same men. The answer is worked out anew at each call and may be null.
Ref<Troop> NodeInfoLayer::getGoer() const {
    if (const Marching* rider = findRider()) return Ref<Troop>(TroopHelper::getTroopById(rider->getTroopId()));
    return findGoer({.node = m_oNode, .action = getUsualAction(m_oNode)});
}

// An empty "what" means that nothing is missing. Level, way and protection are asked first, so
// nobody is told to build a troop for a place that is closed to him anyway.
bool NodeInfoLayer::needsTroop() const {
    return missLevelFor(m_oNode).what.empty() && missWay(m_oNode.nodeid()).what.empty() &&
           !isUnderProtection(m_oNode) && missTroops().isCaution;
}

// True when the strongest troop is busy, there is room for one more and there are men to fill it.
// A player without any troop gets false, because nobody is taken.
bool NodeInfoLayer::isTroopMissed() {
    const Ref<Troop> best = getStrongestTroop();
    const bool isTaken = best != nullptr && !isAtRest(*best);
    return isTaken && TroopHelper::hasPlaceForTroop() && !countGuards().empty();
}

void NodeInfoLayer::addBonus() {
    const std::string bonus = WildHelper::getFeatureDesc(m_oNode.nodeid());
    if (bonus.empty()) return;
    const Ref<Sprite> sign = Sprite::create(getBonusSign(m_oNode.nodeid()));
    const float signSize = BMLayout::toUnits(kBonusSign);
    // The text may fill what the sign leaves of 92 percent of the plate. With a plate of 600 and a
    // sign of 64 that is 552 - 80 = 472.
    const auto text = Label::create(bonus, {.font = "Title",
                                            .size = 38,
                                            .color = kOnBoard.good,
                                            .maxWidth = 0.92f * m_pPlate->getWidth() - 1.25f * signSize});
    // Sign, gap and text are centred together: on a plate of 600 with a text of 300 the sign
    // starts at (600 - 80 - 300) / 2 = 110 and the text at 190.
    const float left = (m_pPlate->getWidth() - 1.25f * signSize - text->getWidth()) / 2;
    // Nothing else stands there as long as nobody holds the place.
    const bool isAlone = m_oNode.occupyname().empty() && m_oNode.alliancename().empty();
    const float height = (isAlone ? 0.5f : kLowLine) * m_pPlate->getHeight();
    m_pPlate->add(sign, {.at = {left, height}, .anchor = {0, 0.5f}, .height = signSize});
    m_pPlate->add(text, {.at = {left + 1.25f * signSize, height}, .anchor = {0, 0.5f}});
}

void NodeInfoLayer::addOreButtons() {
    m_pHelp = HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnOres);
    // The bar for what has been mined comes with the reply and is put on the plate then.
    if (isHeldByPlayer(m_oNode)) reqMined();
    // One's own is first of all to be kept.
    if (isHeldByPlayer(m_oNode) && !isFoughtFor(m_oNode.nodeid())) {
        addOrders({{Text::Military, &NodeInfoLayer::callMilitary}},
                  {Text::GarrisonInside, &NodeInfoLayer::callGarrison});
    } else {
        // Somebody else's ore, or one that is fought for, gets its main button from the common
        // choice.
        addOrders({getBattleOrder()});
    }
    tell({Text::AboutOres, {"emblem/hourglass.png"}});
}

void NodeInfoLayer::reqMined() {
    request(this, "getOccupyDiamondOre", {getMyRoleId()}, &NodeInfoLayer::respMined, {.wait = false});
}

void NodeInfoLayer::respMined(const getOccupyDiamondOre& ores) {
    // A refusal is passed over in silence; the plate merely stays without the bar.
    if (ores.operatestatus() != iSUCCESS) return;
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(m_oNode.nodeid());
    for (const auto& ore : ores.diamondinfo()) {
        // The reply lists the ores the player holds, and the bar belongs to this one. Without the
        // static node there is no rate to reckon with.
        if (ore.orenodeid() != m_oNode.nodeid() || node == nullptr) continue;
        m_pPlate->add(OreBar::create(kMinedWidth * m_pPlate->getWidth(), node->additionRate, ore.producestarttime(),
                                     kOnBoard.value),
                      {.at = m_pPlate->at((1 - kMinedWidth) / 2, kLowLine), .anchor = {0, 0.5f}});
    }
}

// The odds come before the orders, because getEasierGoal() asks whether the fight is hopeless.
void NodeInfoLayer::addCampButtons() {
    addOdds();
    PlaceStory story(Text::AboutRebels, {"emblem/swords.png"});
    story.addGuards(m_oNode);
    addOrders({getBattleOrder(), getEasierGoal()});
    tell(story);
}

void NodeInfoLayer::addOdds() {
    const std::optional<scoutEnd> guards = findGuards(m_oNode);
    const Ref<Troop> goer = getGoer();
    // When nobody can go, the strongest men stand in, so that the player still learns what he
    // would be up against.
    const Ref<Troop> troop = goer != nullptr ? goer : getStrongestMen();
    // Without known guards, without men or at a place of one's own nothing is judged: m_pOdds and
    // m_bIsHopeless stay as they were.
    if (!guards || troop == nullptr || isHeldByPlayer(m_oNode)) return;
    const Opponent foe(*guards, ActionType::Occupy);
    const std::vector<int> taken = getTakenAlong(m_oNode.nodeid());
    m_bIsHopeless = OddsBar::judge(*troop, foe, taken).getRank() == ButtonRank::Grave;
    m_pOdds = uiAddPlacePlate(m_pPanel);
    // The second plate hangs just below the first, so the first must have its final place by now.
    m_pOdds->setPositionY(m_pPlate->getBoundingBox().y - BMLayout::toUnits(kBelowPlate));
    m_pOdds->add(OddsBar::create(troop, foe), {.at = m_pOdds->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}})->show(taken);
}

void NodeInfoLayer::showLeader() {
    const Ref<Troop> goer = getGoer();
    addLeader(*m_pStage, *goer, getLight(getFieldLook(NodeType{m_oNode.nodetype()}, m_oNode.nodeid())));
    addGoers(*m_pStage, *goer, *findMarch(), {this, &NodeInfoLayer::reopen});
}

// Fills the room between the lowest plate and the main button. It needs m_pMain, and m_pOdds if
// there is one, so it follows addOdds() and addOrders().
void NodeInfoLayer::tell(PlaceStory story) {
    // Once there is a troop the button for the attack says so.
    if (m_bNeedsTroop && costsProtection()) story.add(Text::EndsProtection, "emblem/shield.png");
    float foot = m_pMain->getBoundingBox().top();
    if (m_bCanMarch && !isEasy()) {
        const float middle = foot + BMLayout::toUnits(kHelpersUp);
        const Opponent foe(*findGuards(m_oNode), getUsualAction(m_oNode));
        const Node* helpers = addHelper(m_pPanel, middle / m_pPanel->getHeight(), m_oNode.nodeid(), *getGoer(), foe,
                                        {this, &NodeInfoLayer::reopen});
        // The helpers take the lowest part of that room, and the story has to end above them.
        if (helpers != nullptr) foot = helpers->getBoundingBox().top();
    }
    story.tell(*m_pPanel, (m_pOdds != nullptr ? m_pOdds : m_pPlate)->getBoundingBox().y, foot);
}

// Makes the buttons and remembers the main one. Orders that aren't possible are left out, closed
// ones are passed on with their mark. The returned list ends with the main button.
std::vector<MenuItem*> NodeInfoLayer::addOrders(const std::vector<Order>& orders, const Order& main) {
    std::vector<PlaceOrder> others;
    for (const Order& order : orders) {
        if (order.isPossible)
            others.push_back({order.caption, {this, order.act}, getSign(order.caption), order.rank, order.isClosed});
    }
    // Whoever goes to a friend helps him.
    const bool isHelp = main.caption == Text::Military && getOwnersSide(m_oNode) == FlagType::Green;
    const char* sign = getSign(isHelp ? Text::GarrisonInside : main.caption);
    const auto buttons = uiAddPlaceOrders(m_pPanel, {main.caption, {this, main.act}, sign}, others);
    m_pMain = buttons.back();
    // m_pMarch is the button that carries the reasons against a march. It isn't set for a levy or
    // a garrison on held ground, so refreshMarch() leaves those alone.
    if (m_bCanMarch || main.caption == Text::Military) m_pMarch = m_pMain;
    // Nobody shall lose his protection, or his city, because a button looks like the way on.
    if (m_pMarch != nullptr && (costsProtection() || isAttackComing()))
        setRank(m_pMain, ButtonRank::Act, ButtonSize::LLL);
    const bool isWayOut = main.caption == Text::MoveCity || main.caption == Text::EasierGoal;
    // This comes after the milder rank above and overrides it: a hopeless fight weighs more than a
    // lost protection. Buttons that lead away from the fight keep their look.
    if (m_bIsHopeless && !isWayOut) setRank(m_pMain, ButtonRank::Grave, ButtonSize::LLL);
    // Called at once, so that the reason stands there before the first run of the scheduled check.
    refreshMarch();
    return buttons;
}

// Looks for the first thing that stands in the way, in a fixed order: level, way, protection,
// troops, and last the goer himself. Later questions are asked only when the earlier ones found
// nothing.
void NodeInfoLayer::refreshMarch() {
    const Marching* rider = m_bIsAwaited ? findRider() : nullptr;
    if (rider != nullptr) setCaption(m_pMain, describeConquest(*rider));
    if (m_pMarch == nullptr) return;
    Missing missing = missLevelFor(m_oNode);
    if (missing.what.empty()) missing = missWay(m_oNode.nodeid());
    if (missing.what.empty() && isUnderProtection(m_oNode)) {
        // Milliseconds become whole seconds, rounded down: 90500 left are shown as 90 seconds.
        const int64_t left = (m_oNode.endprotecttime() - getMillisServer()) / 1000;
        missing = {.what = getDuration(left), .hasAnswer = true};
    }
    if (missing.what.empty()) missing = missTroops();
    if (missing.what.empty()) missing = missGoer();
    // Passed on even when nothing is missing, as the state of the button has to follow each new
    // answer.
    setMissing(m_pMarch, missing, kOnPanel);
}

// What speaks against this goer: he is still away, his march would end the player's protection, or
// an attack is coming. The first that applies is told.
Missing NodeInfoLayer::missGoer() const {
    const Ref<Troop> goer = getGoer();
    // Those who are there would lose, or only scout.
    if (goer != nullptr && !isAtRest(*goer) && findGuards(m_oNode)) {
        Missing men = missTroops(true);
        // This reads "what" before the next line replaces it with the time of the return. The
        // other way round there would hardly ever be an answer.
        men.hasAnswer = men.what.empty();
        men.what = findReturn(*goer).describe();
        return men;
    }
    if (costsProtection()) return {.what = TranslateUI(Text::EndsProtection), .isCaution = true};
    return warnOfAttack();
}

// Neither a visit to one's own place nor a garrison ends the protection, so those are exempt.
bool NodeInfoLayer::costsProtection() const {
    return endsProtection() && !isHeldByPlayer(m_oNode) && getUsualAction(m_oNode) != ActionType::Garrison;
}

// Chooses the main button for the orders. A battle goes first, then a conquest under way, then a
// march that can start now; failing these it is the choice between building a troop and sending
// one.
std::vector<MenuItem*> NodeInfoLayer::addOrders(std::vector<Order> orders) {
    const Order choice = m_bNeedsTroop ? Order{Text::BuildTroop, &NodeInfoLayer::callCreateForce}
                                       : Order{Text::Military, &NodeInfoLayer::callMilitary};
    const std::optional<MarchPlan> sure = findMarch();
    // Watching becomes the main button here, so its tile is taken out and the march or the
    // building moves among the others.
    if (isFoughtFor(m_oNode.nodeid())) {
        // Whoever comes now wants to see it.
        std::erase_if(orders, [](const Order& order) { return order.caption == Text::ViewBattle; });
        orders.push_back(choice);
        return addOrders(orders, getBattleOrder());
    }
    // The building of a troop is offered through the choice itself, and the tile would show it
    // twice.
    if (m_bNeedsTroop) std::erase_if(orders, [](const Order& order) { return order.caption == Text::BuildTroop; });
    const Order others{Text::OtherOrders, &NodeInfoLayer::callMilitary};
    if (m_bIsAwaited) {
        orders.push_back(others);
        return addOrders(orders, {Text::OnTheWay, &NodeInfoLayer::callRider});
    }
    // Without a march that can start at once the player picks his troop and action himself.
    if (!sure) return addOrders(orders, choice);
    // Rebels are only attacked.
    if (sure->action != ActionType::Attack) orders.push_back(m_bNeedsTroop ? choice : others);
    // The caption follows the action, but both captions run callAtOnce(), which takes the action
    // from a fresh plan.
    return addOrders(orders,
                     {sure->action == ActionType::Occupy ? Text::Occupy : Text::Attack, &NodeInfoLayer::callAtOnce});
}

// The march that one press could start now, or nothing. An answer also vouches for a goer and
// known guards; showLeader(), isEasy(), tell() and callAtOnce() rely on it.
std::optional<MarchPlan> NodeInfoLayer::findMarch() const {
    const MarchPlan plan{.node = m_oNode, .action = getUsualAction(m_oNode)};
    // At a lord's city there is more than one thing to do.
    const bool isFight = NodeType{m_oNode.nodetype()} != NodeType::City && plan.action != ActionType::Garrison &&
                         plan.action != ActionType::Scout;
    const bool isOpen =
        missWay(m_oNode.nodeid()).what.empty() && !isUnderProtection(m_oNode) && !isFoughtFor(m_oNode.nodeid());
    const Ref<Troop> troop = getGoer();
    const std::optional<scoutEnd> guards = findGuards(m_oNode);
    if (!isFight || !isOpen || isHeldByPlayer(m_oNode) || troop == nullptr || !guards) return std::nullopt;
    // The last question, as it needs the troop that the line above has made sure of.
    return canMarch(*troop, plan) ? std::optional(plan) : std::nullopt;
}

bool NodeInfoLayer::isOwnCity() const {
    return m_oNode.rolename() == getMyRole()->getName();
}

bool NodeInfoLayer::isBurning() const {
    return (m_oNode.citystatus() & kNodeBurning) != 0;
}

void NodeInfoLayer::callMilitary() {
    // The land on the screen is compared with that of the player's city, not the node's own
    // number.
    if (ShownLand::sm_eLandType != getLandIdOfMyCity()) return showWarning(TranslateUI(Text::CantCrossToOtherLand));
    if (isUnderProtection(m_oNode)) return showWarning(TranslateUI(Text::PlaceIsProtected));
    openMilitary(m_oNode, this);
}

void NodeInfoLayer::callRider() {
    // Looked up before the window closes, as the search needs its node. If the ride has ended
    // meanwhile, the window just closes.
    const Marching* rider = findRider();
    closeScreen(this);
    if (rider != nullptr) showConquest(*rider);
}

void NodeInfoLayer::callAtOnce() {
    // Time may have passed since the button was drawn, so the plan is made again. If it no longer
    // holds, callMilitary() takes over with its own warnings.
    const std::optional<MarchPlan> plan = findMarch();
    if (!plan) return callMilitary();
    attackFromCard(this, getGoer(), *plan, {*findGuards(m_oNode), plan->action});
}

/// The fight looks different now.
void NodeInfoLayer::reopen() {
    // The copy has to be made before closing, because the window's own node may be gone with it.
    // It carries along a fire that was entered since.
    const NodeInfo node = m_oNode;
    closeScreen(this);
    openScreen("NodeInfoLayer", node);
}

void NodeInfoLayer::callGarrison() {
    openScreen("GarrisonManagerLayer", m_oNode, {.in = this, .covers = true});
}

void NodeInfoLayer::callCreateForce() {
    // A new troop changes who can go and what the odds are, so the window is built again when the
    // other one closes.
    openScreen("TroopGroupLayer", {.in = this, .covers = true, .closed = {this, &NodeInfoLayer::reopen}});
}

void NodeInfoLayer::callGoToInner() {
    showRoot("InnerCityLayer");
}

void NodeInfoLayer::callMoveCity() {
    // The window stays open behind the offer and closes when the offer calls back.
    offerCityMove(m_oNode.nodeid(), {this, [this] { closeScreen(this); }});
}

void NodeInfoLayer::callEasierGoal() {
    closeScreen(this);
    showEasyGoal();
}

void NodeInfoLayer::callMail() {
    openScreen("EmailSendlayer", Addressee{m_oNode.rolename()});
}

void NodeInfoLayer::callViewBattleInfo() {
    openScreen("BattleGroundInfoLayer", m_oNode);
}

void NodeInfoLayer::callBurning() {
    // Whether it burnt is remembered at the moment of opening, so the handler can tell a fire lit
    // meanwhile from one that was there before.
    const auto closed = [this, wasBurning = isBurning()] {
        m_pHelp->setVisible(true);
        // He sees what he has done.
        if (isBurning() != wasBurning) reopen();
    };
    const Node* fire = openScreen("BurnCityLayer", m_oNode, {.tag = iTAG_BURNING_CITY, .closed = {this, closed}});
    // The help button hides while the other window is open. If none was opened, no closing would
    // bring it back, so it stays visible.
    m_pHelp->setVisible(fire == nullptr);
}

void NodeInfoLayer::callTaxCollection() {
    levyHeldCity(m_oNode.nodeid(), {this, &NodeInfoLayer::respOccupyLevy});
}

void NodeInfoLayer::respOccupyLevy(int status, int coins) {
    // Both answers mean that today's levy is done, so the button is closed for either; any other
    // status leaves it open for another try.
    if (status == iSUCCESS || status == kLeviedAlready) closeLevy();
    if (status == iSUCCESS) return showFlight({{RsType::Coin, coins}});
    if (status == kLeviedAlready) return showWarning(TranslateUI(Text::PlaceLeviedAlready));
    LOG_WARN("levy is error");
    alertRespInfo(status);
}

void NodeInfoLayer::reqLevied() {
    request(this, "getOccupyNode", {getMyRoleId()}, &NodeInfoLayer::respLevied, {.wait = false});
}

void NodeInfoLayer::respLevied(const getOccupyNode& held) {
    const auto isLevied = [this](const auto& place) {
        // Here 0 is the value that closes the levy. A protobuf field that wasn't sent reads as its
        // default, so its presence is asked for first.
        return place.nodeid() == m_oNode.nodeid() && place.has_islevy() && place.islevy() == 0;
    };
    if (held.operatestatus() == iSUCCESS && std::ranges::any_of(held.occupynodeinfo(), isLevied)) closeLevy();
}

// m_pMain has to be the levy button. That holds because both ways here, the reply about held
// places and the levy itself, start from a city the player holds.
void NodeInfoLayer::closeLevy() {
    setMissing(m_pMain, {.what = TranslateUI(Text::AgainTomorrow), .hasAnswer = true}, kOnPanel);
}

void NodeInfoLayer::callWar() {
    // Their lords may have come together since.
    if (getOwnersSide(m_oNode) == FlagType::Green) return showWarning(TranslateUI(Text::NoWarOnOwnAlliance));
    // The button keeps one action for both captions; the flag that refreshWar() maintains together
    // with the caption decides.
    m_bOffersTruce ? callTruceRequest() : callDeclareWar();
}

void NodeInfoLayer::callDeclareWar() {
    // There can be an entry for the lord before the war is in force; then the button still speaks
    // of war, and a second declaration is turned away here.
    if (RoleHelper::getEnemyByRoleId(m_oNode.roleid()) != nullptr)
        return showWarning(TranslateUI(Text::WarDeclaredAlready));
    const auto describe = [](int hallLevel) {
        return TranslateUI(Text::TownHallBefore) + " " + std::to_string(hallLevel);
    };
    // Nothing is sent until the player agrees; the levels of both town halls are shown side by
    // side to help him decide.
    BMMessageBox::show({.title = TranslateUI(Text::DeclareWar),
                        .text = TranslateUI(Text::AskDeclareWar),
                        .lords = {getMyRole()->getName(), m_oNode.rolename()},
                        .lordsFacts = {describe(CityHelper::getHallLevel()), describe(m_oNode.halllevel())},
                        .rank = ButtonRank::Grave,
                        .ok = {this, &NodeInfoLayer::reqDeclareWar}});
}

void NodeInfoLayer::reqDeclareWar() {
    const auto answered = [this](int status) {
        status == iSUCCESS ? showWar(m_oNode.rolename()) : alertRespInfo(status);
        // Done after a refusal too, since the list of enemies may differ from what the button
        // shows.
        refreshWar();
    };
    declareWarOn(m_oNode.roleid(), m_oNode.rolename(), {this, answered});
}

void NodeInfoLayer::callTruceRequest() {
    const Enemy* enemy = RoleHelper::getEnemyByRoleId(m_oNode.roleid());
    // The list is asked again at the press: peace may have come, or the truce may have been asked
    // for already.
    if (enemy == nullptr) return showWarning(TranslateUI(Text::NotAtWarWithLord));
    if (enemy->getIsRequested()) return showWarning(TranslateUI(Text::TruceAskedAlready));
    const auto answered = [this](int status) {
        status == iSUCCESS ? showToast(TranslateUI(Text::TruceAsked)) : alertRespInfo(status);
        refreshWar();
    };
    askForTruce(m_oNode.roleid(), {this, answered});
}

// Needs m_pWar. No entry gives a bright declaration of war, an entry without war a pale one; at
// war the truce is bright until it has been asked for, then pale.
void NodeInfoLayer::refreshWar() {
    const Enemy* enemy = RoleHelper::getEnemyByRoleId(m_oNode.roleid());
    const bool isAtWar = RoleHelper::isEnemy(m_oNode.roleid());
    // The new state is stored and the old one compared in one step, so the caption is written only
    // when it changes.
    if (std::exchange(m_bOffersTruce, isAtWar) != isAtWar)
        setCaption(m_pWar, TranslateUI(isAtWar ? Text::Truce : Text::DeclareWar));
    setPale(*m_pWar, enemy != nullptr && (!m_bOffersTruce || enemy->getIsRequested()));
}

void NodeInfoLayer::eventChangeNameColor(int64_t roleId) {
    // Without a war button there is nothing to renew: such a window shows no city, or one's own, a
    // friend's or a beaten lord's.
    if (m_pWar == nullptr || m_oNode.roleid() != roleId) return;
    // Nobody is called away from his troops.
    isTouchEnabled() ? reopen() : refreshWar();
}

void NodeInfoLayer::eventChangeDeclareWarStatus(int64_t roleId) {
    // A change in the war touches just this button, so the window needn't be built again.
    if (m_pWar != nullptr && m_oNode.roleid() == roleId) refreshWar();
}
