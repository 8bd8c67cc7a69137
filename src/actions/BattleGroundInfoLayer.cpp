/*
 * Shows the battle at one place of the map: the troops of both sides in two tabs, a scene with
 * times and strengths, and a button that calls for aid. init builds the frame and asks the server;
 * the answer fills m_arrTroops, from which the lists are drawn. addTroop also finds out whether
 * the player takes part, on which side and with which soldiers, so it has to run for all troops
 * before the final drawing, as colours, looks and captions depend on it. Timers then watch for the
 * battle's end and for helpers, whose arrival opens the screen anew.
 */
#include "actions/BattleGroundInfoLayer.h"

#include <algorithm>
#include <map>
#include <utility>

#include "actions/Standoff.h"
#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NodeType.h"
#include "base/TimeText.h"
#include "engine/scene/Mirror.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/DateText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "model/troops/Team.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Scouted.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/lists/TabPages.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/Sides.h"
#include "uikit/moments/HeroCut.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/LordParts.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Heights in pixels: what is left free below the list, and the bar of both sides' strength.
constexpr float kFoot = 122;
constexpr float kAdviceUp = 104;
constexpr float kBalance = 66;
constexpr float kGap = 8;
/// The middle of the buttons.
constexpr float kButtonsUp = 46;
/// Of the board.
constexpr float kLeave = 0.27f;
constexpr float kCall = 0.73f;
/// Where the list has room enough below a high scene.
constexpr float kForHighScene = 880;
/// Above the castle.
constexpr float kTimes = 88;
// Of the scene.
constexpr float kTimeStep = 0.33f;
constexpr float kPlaceFoot = 0.34f;
constexpr float kPlaceHeight = 0.46f;
/// Fires light it.
constexpr Color kDusk{255, 206, 176};
/// Each side keeps room for its number.
constexpr float kLeastShare = 0.4f;

/// Who stands for all attackers, and for all defenders.
constexpr int kSoldiers[] = {120050, 120150};
// Stands where getSoldiers otherwise adds a thousand for each banner: 120050 becomes 126050.
constexpr int kAnyHouse = 6000;

/// What attackers came for, by the type of their action. All others are there to defend.
const std::map<int, Text> kAttacks{
    {2, Text::Rob}, {3, Text::Attack}, {4, Text::Occupy}, {5, Text::Attack}, {6, Text::Attack}};

/// The kind of which a troop has most; 0 for an empty one.
int findMost(const Troop& troop) {
    const auto& teams = troop.getTeamArray();
    const auto most = std::ranges::max_element(teams, {}, [](const Ref<Team>& team) { return team->getQuantity(); });
    return most != teams.end() ? (*most)->getSoldierType() : 0;
}

/// By the houses' numbers.
Text getOwnOath() {
    constexpr Text kOaths[] = {Text::ForTheStag, Text::ForTheEagle, Text::ForTheLion};
    // House numbers past the last oath start over: house 4 gets the eagle's.
    return kOaths[static_cast<size_t>(getMyHouse()) % std::size(kOaths)];
}

/// Of today only the time.
std::string getDate(int64_t millis) {
    if (millis == 0) return "--";
    const bool isToday = getTimeTokenByMillis(millis) == getTimeTokenByMillis(getMillisServer());
    return isToday ? getTimeFormat(millis) : describeDate(millis);
}

}  // namespace

bool BattleGroundInfoLayer::init(const getMapInfo_NodeInfo& node) {
    if (!Layer::init()) return false;
    m_oNode = node;
    m_pBoard =
        uiAddPage(this, {.title = node.cityname().empty() ? TranslateUI(Text::Battleground) : node.cityname()}).board;
    m_pBattle = m_pBoard->add(Node::create(), {.z = 1, .anchor = {0.5f, 1}});
    const Ref<Sprite> castle = Sprite::create(
        m_pBoard->getHeight() > BMLayout::toUnits(kForHighScene) ? "siege/high_standoff.png" : "siege/standoff.png");
    if (castle != nullptr) {
        castle->setScale(m_pBoard->getWidth() / castle->getWidth());
        // The scene takes its size from the scaled picture: one of 500 by 300 on a board 1000 wide
        // makes it 1000 by 600. The lists and the other parts of the scene are measured by it, so
        // this comes before the tabs.
        m_pBattle->setContentSize(castle->getContentSize() * castle->getScale());
        m_pBattle->setClipping(true);
        m_pBattle->add(castle, {.at = m_pBattle->at(0.5f, 0.5f)});
    }
    addTabs();
    // The scene hangs by its top edge from the top of the page, which exists only after addTabs.
    m_pBattle->setPosition({m_pBoard->getWidth() / 2, m_pPages->getPage(kAttackers)->getHeight()});
    const float buttons = BMLayout::toUnits(kButtonsUp) / m_pBoard->getHeight();
    uiAddButton(m_pBoard, TranslateUI(Text::EntryMyTown), kLeave, buttons, {this, [] { showInnerCity(); }},
                ButtonSize::LL, ButtonRank::Quiet);
    m_pCall = uiAddButton(m_pBoard, TranslateUI(Text::CallForAid), kCall, buttons,
                          {this, &BattleGroundInfoLayer::showCalls}, ButtonSize::LL, ButtonRank::Main);
    reqGetBattleGroundInfo();
    return true;
}

void BattleGroundInfoLayer::addTabs() {
    const auto makeTab = [this](Text caption, Side side) {
        return TabPages::Tab{TranslateUI(caption), {this, [this, side](Node* page) { fillList(page, side); }}};
    };
    m_pPages =
        TabPages::addTo(m_pBoard, {makeTab(Text::AttackersTab, kAttackers), makeTab(Text::DefendersTab, kDefenders)});
}

void BattleGroundInfoLayer::fillList(Node* page, Side side) {
    // Runs again for the same page when the answer comes, so the old list has to go first.
    page->removeAll();
    const float bottom = BMLayout::toUnits(kFoot);
    const float top = m_pBattle->getHeight() + BMLayout::toUnits(kGap);
    // On a page of 1000 units with a scene of 500, a gap of 10 and a foot of 150, the list gets
    // 340.
    const Size size{page->getWidth(), page->getHeight() - top - bottom};
    page->add(BattleTroopInfoScrollLayer::create(m_arrTroops[side], m_iOwnPopulation, getSoldiers(side), size),
              {.at = {0, bottom}});
}

bool BattleGroundInfoLayer::isBlue(Side side) const {
    // Onlookers see the defenders in blue.
    return side == (m_bTakesPart ? m_eSide : kDefenders);
}

int BattleGroundInfoLayer::getSoldiers(Side side) const {
    // As long as no troop of his own has told the kind of soldiers, the general figure of the side
    // stands in.
    if (isBlue(side) && m_bTakesPart)
        return getLooks(getMyRole()->getName(), m_iOwnKind != 0 ? m_iOwnKind : kSoldiers[side], Colours::Own);
    // Lords of several houses may fight there: they carry the banner of whoever lives there.
    if (isBlue(side)) return inColours(kSoldiers[side] + kAnyHouse, Colours::Own);
    const RaceType banner = getBanner(RaceType{m_oNode.racetype()}, Colours::Foe);
    // The banner goes into the thousands: banner 2 turns 120150 into 122150. It is that of the
    // place, whichever side the foes are on.
    return inColours(kSoldiers[side] + 1000 * static_cast<int>(banner), Colours::Foe);
}

void BattleGroundInfoLayer::reqGetBattleGroundInfo() {
    // Ends the wait for the event first, so that it can't lead to a second question while this one
    // is open.
    unobserve(this, "event_refresh_troops");
    // Asks again when the connection that was lost before the answer stands again.
    const auto askLater = [this] {
        observe(this, "event_refresh_troops", &BattleGroundInfoLayer::reqGetBattleGroundInfo);
    };
    request(this, "getBattleGroundInfo", {getMyRoleId(), m_oNode.nodeid()},
            &BattleGroundInfoLayer::respGetBattleGroundInfo, {.unanswered = askLater});
}

void BattleGroundInfoLayer::respGetBattleGroundInfo(const getBattleGroundInfo& battle) {
    unobserve(this, "event_refresh_troops");
    if (battle.operatestatus() != iSUCCESS) return alertRespInfo(battle.operatestatus());
    // The server gives a start and a duration; their sum is the time of the fight. Without a
    // duration the old value stays.
    if (battle.has_fighttime()) m_lFightTime = battle.starttime() + battle.fighttime();
    // The lists are not cleared: the question is repeated only when no answer came, so nothing is
    // added twice.
    for (const auto& info : battle.battleinfo()) addTroop(info);
    // Only when the server names no defender does a scout report fill in.
    if (m_arrTroops[kDefenders].empty()) addScouted();
    for (const Side side : {kAttackers, kDefenders}) {
        // A tab that has no page yet is skipped; its own callback fills it from the same lists.
        if (Node* page = m_pPages->getPage(side)) fillList(page, side);
    }
    addFacts(battle);
    if (!m_bTakesPart) ashing(m_pCall);
}

BattleGroundInfoLayer::Side BattleGroundInfoLayer::getSide(const getBattleGroundInfo_BattleInfo& info) {
    // Types without an entry in kAttacks count as defence, so addTroop can look up an attacker's
    // type there without a miss.
    return kAttacks.contains(info.actiontype()) ? kAttackers : kDefenders;
}

void BattleGroundInfoLayer::addTroop(const getBattleGroundInfo_BattleInfo& info) {
    const Side side = getSide(info);
    auto troop = BattleTroopInfo::create();
    troop->setTroopName(info.troopname());
    troop->setRoleName(info.rolename());
    troop->setTroopPopulation(std::to_string(info.troopsize()));
    troop->setActionTypeName(TranslateUI(side == kAttackers ? kAttacks.at(info.actiontype()) : Text::Defend));
    troop->setJoinTime(getDate(info.addtime()));
    m_arrTroops[side].push_back(troop);
    // The name decides which troops are the player's own. Below, the population of all of them is
    // summed up, while the kind of soldiers comes from the first that gives one.
    if (info.rolename() != getMyRole()->getName()) return;
    m_iOwnPopulation += info.troopsize();
    if (const Troop* own = TroopHelper::getTroopByName(info.troopname()); own != nullptr && m_iOwnKind == 0)
        m_iOwnKind = findMost(*own);
    m_bTakesPart = true;
    m_eSide = side;
    if (side == kAttackers) setCaption(m_pCall, TranslateUI(Text::CallToArms));
}

void BattleGroundInfoLayer::addScouted() {
    const Ref<Email> seen = findScoutReport(m_oNode.nodeid());
    if (seen == nullptr) return;
    for (const auto& guards : seen->getArgs().scoutend().troopinfo()) {
        int count = 0;
        for (const auto& team : guards.teaminfo()) count += team.count();
        auto troop = BattleTroopInfo::create();
        troop->setTroopName(guards.troopname().empty() ? TranslateUI(Text::ReportGarrison) : guards.troopname());
        troop->setRoleName(guards.rolename().empty() ? TranslateUI(Text::RebelTroops) : guards.rolename());
        troop->setTroopPopulation(std::to_string(count));
        m_arrTroops[kDefenders].push_back(troop);
        // The report's total; addFacts shows it when it is larger than the server's number.
        m_iScouted += count;
    }
}

void BattleGroundInfoLayer::addFacts(const getBattleGroundInfo& battle) {
    const Size size{m_pBattle->getWidth(), BMLayout::toUnits(kTimes)};
    Node* plate = m_pBattle->add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", size),
                                 {.at = m_pBattle->at(0.5f, 1) - Point{0, size.height / 2}, .z = 1});
    const auto addFact = [&](Text caption, const Ref<Node>& value, float x) {
        const TextStyle style{.size = 23, .color = kOnBoard.caption, .maxWidth = 0.95f * kTimeStep * size.width};
        plate->add(Label::create(TranslateUI(caption), style), {.at = plate->at(x, 0.76f)});
        plate->add(value, {.at = plate->at(x, 0.34f), .anchor = {0.5f, 0.5f}});
    };
    const auto write = [&](int64_t time) {
        return Label::create(getDate(time), {.font = "Title", .size = 30, .maxWidth = 0.9f * kTimeStep * size.width});
    };
    // Before the fight one countdown takes the middle; afterwards both times stand side by side,
    // at 0.335 and 0.665 of the width.
    const bool isAhead = m_lFightTime > getMillisServer();
    if (isAhead) {
        const TextStyle style{.font = "Title", .size = 48, .color = kOnBoard.rare[2]};
        addFact(Text::BattleIn, ReverseTimeLayer::createUntil(m_lFightTime, style), 0.5f);
    } else {
        addFact(Text::BattleStart, write(battle.starttime()), 0.5f - kTimeStep / 2);
        addFact(Text::BattleAt, write(m_lFightTime), 0.5f + kTimeStep / 2);
    }
    addPlace();
    // With 0 defenders from the server and 300 in the scout report, 300 are shown.
    addBalance(battle.attteamsize(), std::max(battle.defteamsize(), m_iScouted));
    observe(this, "event_watch_battle", &BattleGroundInfoLayer::leaveWhenOver);
    // A battle that was already past when the answer came gets no timers, or the screen would soon
    // close while the player reads it.
    if (!isAhead) return;
    if (m_bTakesPart) {
        // leaveEmptyField looks the scene up by this name, so it is given before that timer
        // starts.
        nameThing(*m_pBattle, Thing::Battleground);
        const TextStyle style{.font = "Title", .size = 26, .color = kOnPanel.value, .maxWidth = 0.94f * size.width};
        m_pBoard->add(Label::create(TranslateUI(Text::FriendsCanJoin), style),
                      {.at = {m_pBoard->getWidth() / 2, BMLayout::toUnits(kAdviceUp)}});
    }
    schedule({this, &BattleGroundInfoLayer::leaveEmptyField}, {.every = 1});
    if (m_bTakesPart) schedule({this, &BattleGroundInfoLayer::lookForHelp}, {.every = 2});
}

void BattleGroundInfoLayer::lookForHelp() {
    if (!m_oCalls.isCalled()) return;
    const auto compare = [this](const getBattleGroundInfo& battle) {
        const auto isNew = [this](const getBattleGroundInfo_BattleInfo& info) {
            const auto isIt = [&info](const Ref<BattleTroopInfo>& known) {
                // Both names must match, since two lords may have troops of the same name.
                return known->getTroopName() == info.troopname() && known->getRoleName() == info.rolename();
            };
            return getSide(info) == m_eSide && std::ranges::none_of(m_arrTroops[m_eSide], isIt);
        };
        const auto helper = std::ranges::find_if(battle.battleinfo(), isNew);
        // An answer that failed or brought nobody new to the player's side leaves the screen as it
        // is.
        if (battle.operatestatus() != iSUCCESS || helper == battle.battleinfo().end()) return;
        // What the new screen needs is made or copied before closeScreen, since it comes from
        // members of the screen being closed: the cut, the middle of the scene in world
        // coordinates, and the node.
        const Ref<HeroCut> arrival = createArrival(*helper);
        const Point scene = m_pBattle->getWorldTransform().apply(m_pBattle->at(0.5f, 0.5f));
        const getMapInfo_NodeInfo node = m_oNode;
        closeScreen(this);
        if (Node* page = openScreen("BattleGroundInfoLayer", node)) page->add(arrival, {.at = scene, .z = 1});
    };
    request(this, "getBattleGroundInfo", {getMyRoleId(), m_oNode.nodeid()}, compare, {.wait = false});
}

Ref<HeroCut> BattleGroundInfoLayer::createArrival(const getBattleGroundInfo_BattleInfo& helper) const {
    constexpr float kSeconds = 2;
    return HeroCut::create(
        {.side = m_eSide == kAttackers ? BattleSide::Attack : BattleSide::Defence,
         .colours = Colours::Own,
         .figure = getFigure(helper.rolename()),
         .title = formatStr(TranslateUI(Text::IsHere), helper.rolename()),
         .text = TranslateUI(Text::Soldiers) + " +" + std::to_string(helper.troopsize()),
         .sign = formatStr("CardSoldier/s_%d.pvr.ccz", inColours(kSoldiers[m_eSide] + kAnyHouse, Colours::Own)),
         .seconds = kSeconds});
}

void BattleGroundInfoLayer::leaveWhenOver() {
    // The event alone is not enough: the screen stays open while its own fight is still ahead.
    if (m_lFightTime <= getMillisServer()) closeScreen(this);
}

void BattleGroundInfoLayer::leaveEmptyField() {
    constexpr int64_t kUntilNews = 6000;
    // The event gets six seconds to arrive before the screen closes without it: a fight due at
    // 100000 ends the wait at 106000. If the player takes part and findThing doesn't find the
    // scene, the screen stays open beyond that.
    const bool isCalling = m_bTakesPart && findThing(Thing::Battleground) == nullptr;
    if (!isCalling && m_lFightTime + kUntilNews <= getMillisServer()) closeScreen(this);
}

void BattleGroundInfoLayer::addPlace() {
    const bool isCity = NodeType{m_oNode.nodetype()} == NodeType::City;
    const Ref<Sprite> place =
        isCity ? Sprite::create(getFront(getRoofs(getOwnersSide(m_oNode)))) : createNodePicture(m_oNode);
    if (place == nullptr) return;
    place->setColor(kDusk);
    m_pBattle->add(
        place,
        {.at = m_pBattle->at(0.5f, kPlaceFoot), .anchor = {0.5f, 0}, .height = kPlaceHeight * m_pBattle->getHeight()});
}

void BattleGroundInfoLayer::addBalance(int attackers, int defenders) {
    const Size size{m_pBattle->getWidth(), BMLayout::toUnits(kBalance)};
    // The 1 avoids a division by zero when nobody is there. 300 attackers against 100 defenders
    // make 0.75, which is cut to 0.6 so that the smaller side has room for its number. Without
    // known defenders the attackers take the whole bar.
    const float strength = static_cast<float>(attackers) / static_cast<float>(std::max(attackers + defenders, 1));
    // Whoever lives there shows himself only to scouts, or in the fight.
    const float share = defenders == 0           ? 1
                        : attackers == defenders ? 0.5f
                                                 : std::clamp(strength, kLeastShare, 1 - kLeastShare);
    // Attackers start at the left edge and defenders end at the right one, so their widths
    // together fill the bar. The colour follows isBlue: a defending player is blue on the right.
    const auto addSide = [&](Side side, float width, Text caption, const std::string& soldiers) {
        const bool isLeft = side == kAttackers;
        const Ref<Node> bar = Node::create();
        bar->setContentSize({width, size.height});
        m_pBattle->add(bar, {.at = {isLeft ? 0 : size.width - width, 0}, .z = 1});
        const ColorAlpha cloth = isBlue(side) ? ColorAlpha{30, 74, 146, 255} : ColorAlpha{150, 32, 26, 255};
        bar->add(ColorLayer::create(cloth, bar->getContentSize()));
        const TextStyle words{.size = 24, .color = kOnCloth.caption, .maxWidth = 0.46f * width};
        bar->add(Label::create(TranslateUI(caption), words), {.at = bar->at(0.26f, 0.5f)});
        bar->add(Label::create(soldiers, {.font = "Title", .size = 44, .maxWidth = 0.42f * width}),
                 {.at = bar->at(0.75f, 0.5f)});
    };
    addSide(kAttackers, share * size.width, Text::AttackersNumber, std::to_string(attackers));
    if (defenders > 0) addSide(kDefenders, (1 - share) * size.width, Text::DefendersNumber, std::to_string(defenders));
    // The armies face each other before the castle.
    const Size room{size.width, m_pBattle->getHeight() - size.height - BMLayout::toUnits(kTimes)};
    const auto describe = [this](Side side, int soldiers) {
        return Standoff::Army{getSoldiers(side), soldiers, isBlue(side) ? getOwnOath() : Text::NotAStepBack,
                              side == kAttackers};
    };
    Standoff::Armies armies{describe(kAttackers, attackers), describe(kDefenders, defenders)};
    // Each stands above its number.
    if (isMirrored(*m_pBattle)) std::swap(armies[0], armies[1]);
    const Ref<Standoff> standoff = Standoff::create(armies, room, m_lFightTime);
    setMirrored(*standoff, false);
    m_pBattle->add(standoff, {.at = {0, 0.94f * size.height}});
}

void BattleGroundInfoLayer::showCalls() {
    // lookForHelp asks the same m_oCalls whether a call was made, and questions the server only
    // after that.
    m_oCalls.open(*m_pCall, {.nodeId = m_oNode.nodeid(), .isAttack = m_eSide == kAttackers, .begin = m_lFightTime});
}
