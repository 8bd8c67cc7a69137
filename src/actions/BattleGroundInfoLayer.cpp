#include "actions/BattleGroundInfoLayer.h"

#include <map>

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TabPages.h"
#include "uikit/panels/Vista.h"

namespace {

/// Between the picture of the battle and the board's lower edge, in pixels.
constexpr float kEdge = 86;
/// Below it, of the board.
constexpr Point kCall{0.5f, 0.052f};
// Of its plate.
constexpr Point kFacts{0.06f, 0.14f};
constexpr float kFactHeight = 0.24f;
constexpr float kValues = 0.42f;
/// Of the page below the tabs.
constexpr float kFightersListBottom = 0.385f;

/// What attackers came for, by the type of their action. All others are there to defend.
const std::map<int, Text> kAttacks{
    {2, Text::Rob}, {3, Text::Attack}, {4, Text::Occupy}, {5, Text::Attack}, {6, Text::Attack}};

/// Of today only the time.
std::string getDate(int64_t millis) {
    if (millis == 0) return "--";
    const bool isToday = getTimeTokenByMillis(millis) == getTimeTokenByMillis(getMillisServer());
    return isToday ? getTimeFormat(millis) : getDateFormat(millis, false);
}

}  // namespace

bool BattleGroundInfoLayer::init(const getMapInfo_NodeInfo& node) {
    if (!Layer::init()) return false;
    m_iNodeId = node.nodeid();
    m_pBoard = uiAddPage(this, {.title = TranslateUI(Text::Battleground)}).board;
    addTabs();
    m_pBattle = m_pBoard->add(Vista::create("vista/flat_siege.png"),
                              {.at = {m_pBoard->getWidth() / 2, BMLayout::toUnits(kEdge)}, .anchor = {0.5f, 0}});
    m_pCall = uiAddButton(m_pBoard, TranslateUI(Text::CallForAid), kCall.x, kCall.y,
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
    page->removeAll();
    const float bottom = kFightersListBottom * page->getHeight();
    const Size size{page->getWidth(), page->getHeight() - bottom};
    page->add(BattleTroopInfoScrollLayer::create(m_arrTroops[side], m_iOwnPopulation, size), {.at = {0, bottom}});
}

void BattleGroundInfoLayer::reqGetBattleGroundInfo() {
    unobserve(this, "event_refresh_troops");
    // Asks again when the connection that was lost before the answer stands again.
    const auto askLater = [this] {
        observe(this, "event_refresh_troops", &BattleGroundInfoLayer::reqGetBattleGroundInfo);
    };
    request(this, "getBattleGroundInfo", {getMyRoleId(), m_iNodeId}, &BattleGroundInfoLayer::respGetBattleGroundInfo,
            {.unanswered = askLater});
}

void BattleGroundInfoLayer::respGetBattleGroundInfo(const getBattleGroundInfo& battle) {
    unobserve(this, "event_refresh_troops");
    if (battle.operatestatus() != iSUCCESS) return alertRespInfo(battle.operatestatus());
    if (battle.has_fighttime()) m_lFightTime = battle.starttime() + battle.fighttime();
    for (const auto& info : battle.battleinfo()) addTroop(info);
    for (const Side side : {kAttackers, kDefenders}) {
        if (Node* page = m_pPages->getPage(side)) fillList(page, side);
    }
    addFacts(battle);
    if (!m_bTakesPart) ashing(m_pCall);
}

void BattleGroundInfoLayer::addTroop(const getBattleGroundInfo_BattleInfo& info) {
    const auto attack = kAttacks.find(info.actiontype());
    const Side side = attack != kAttacks.end() ? kAttackers : kDefenders;
    auto troop = BattleTroopInfo::create();
    troop->setTroopName(info.troopname());
    troop->setRoleName(info.rolename());
    troop->setTroopPopulation(std::to_string(info.troopsize()));
    troop->setActionTypeName(TranslateUI(side == kAttackers ? attack->second : Text::Defend));
    troop->setJoinTime(getDate(info.addtime()));
    m_arrTroops[side].push_back(troop);
    if (info.rolename() != getMyRole()->getName()) return;
    m_iOwnPopulation += info.troopsize();
    m_bTakesPart = true;
    m_eSide = side;
    if (side == kAttackers) setCaption(m_pCall, TranslateUI(Text::CallToArms));
}

void BattleGroundInfoLayer::addFacts(const getBattleGroundInfo& battle) {
    struct Fact {
        Text caption;
        std::string value;
    };
    const Fact facts[] = {{Text::DefendersNumber, std::to_string(battle.defteamsize())},
                          {Text::AttackersNumber, std::to_string(battle.attteamsize())},
                          {Text::BattleAt, getDate(m_lFightTime)},
                          {Text::BattleStart, getDate(battle.starttime())}};
    float height = kFacts.y;
    for (const Fact& fact : facts) {
        uiAddValue(m_pBattle->getPlate(), TranslateUI(fact.caption), fact.value, kFacts.x, height, kOnBoard, kValues);
        height += kFactHeight;
    }
}

void BattleGroundInfoLayer::showCalls() {
    m_oCalls.open(*m_pCall, {.nodeId = m_iNodeId, .isAttack = m_eSide == kAttackers, .begin = m_lFightTime});
}
