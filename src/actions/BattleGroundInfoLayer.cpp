#include "actions/BattleGroundInfoLayer.h"

#include <algorithm>
#include <map>

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/SoldierLooks.h"
#include "uikit/panels/TabPages.h"
#include "uikit/panels/TroopScene.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Heights in pixels: what is left free below the list, the bar of both sides' strength, and what parts them.
constexpr float kFoot = 86;
constexpr float kBalance = 124;
constexpr float kArmy = 116;
constexpr float kGap = 8;
constexpr float kFrame = 4;
/// Of the board.
constexpr Point kCall{0.5f, 0.052f};
// Of the picture's plate.
constexpr Point kFacts{0.06f, 0.2f};
constexpr float kFactHeight = 0.24f;
constexpr float kValues = 0.42f;
constexpr float kCountdown = 0.76f;
/// Each side keeps room for its number.
constexpr float kLeastShare = 0.36f;

/// Who stands for all attackers, and for all defenders.
constexpr int kSoldiers[] = {120050, 120150};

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
    m_pBoard = uiAddPage(this, {.cover = Cover::War, .title = TranslateUI(Text::Battleground)}).board;
    m_pBattle = m_pBoard->add(Vista::create("vista/thin_siege.png"), {.z = 1, .anchor = {0.5f, 1}});
    addTabs();
    m_pBattle->setPosition({m_pBoard->getWidth() / 2, m_pPages->getPage(kAttackers)->getHeight()});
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
    const float bottom = BMLayout::toUnits(kFoot);
    const float top = m_pBattle->getHeight() + BMLayout::toUnits(kBalance + 2 * kGap);
    const Size size{page->getWidth(), page->getHeight() - top - bottom};
    page->add(BattleTroopInfoScrollLayer::create(m_arrTroops[side], m_iOwnPopulation, getSoldiers(side), size),
              {.at = {0, bottom}});
}

int BattleGroundInfoLayer::getSoldiers(Side side) const {
    // Onlookers see the defenders in blue.
    const Side blue = m_bTakesPart ? m_eSide : kDefenders;
    return inColours(kSoldiers[side], side == blue ? Colours::Own : Colours::Foe);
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
    const Fact facts[] = {{Text::BattleAt, getDate(m_lFightTime)}, {Text::BattleStart, getDate(battle.starttime())}};
    Node* plate = m_pBattle->getPlate();
    float height = kFacts.y;
    for (const Fact& fact : facts) {
        uiAddValue(plate, TranslateUI(fact.caption), fact.value, kFacts.x, height, kOnBoard, kValues);
        height += kFactHeight;
    }
    if (m_lFightTime > getMillisServer()) {
        uiAddValue(plate, TranslateUI(Text::BattleIn), "", kFacts.x, kCountdown, kOnBoard, kValues);
        plate->add(
            ReverseTimeLayer::createUntil(m_lFightTime, {.font = "Title", .size = 40, .color = kOnBoard.rare[2]}),
            {.at = plate->at(kValues, kCountdown), .anchor = {0, 0.5f}});
    }
    addBalance(battle.attteamsize(), battle.defteamsize());
}

void BattleGroundInfoLayer::addBalance(int attackers, int defenders) {
    const Size size{m_pBattle->getWidth(), BMLayout::toUnits(kBalance)};
    const float strength = static_cast<float>(attackers) / static_cast<float>(std::max(attackers + defenders, 1));
    const float share = attackers == defenders ? 0.5f : std::clamp(strength, kLeastShare, 1 - kLeastShare);
    const Rect battle = m_pBattle->getBoundingBox();
    const float frame = BMLayout::toUnits(kFrame);
    m_pBoard->add(NineSlice::create("SecondUIBG/tanchukuang04.png", {size.width, size.height + 2 * frame}),
                  {.at = {battle.x, battle.y - BMLayout::toUnits(kGap) - size.height - frame}, .anchor = {0, 0}});
    const auto addSide = [&](Side side, float width, Text caption, int soldiers) {
        const bool isLeft = side == kAttackers;
        const bool isBlue = side == (m_bTakesPart ? m_eSide : kDefenders);
        Node* bar = m_pBoard->add(
            ColorLayer::create(isBlue ? ColorAlpha{30, 74, 146, 255} : ColorAlpha{150, 32, 26, 255},
                               {width, size.height}),
            {.at = {isLeft ? battle.x : battle.right() - width, battle.y - BMLayout::toUnits(kGap) - size.height}});
        // The armies face each other, and their numbers stand between them.
        const float army = BMLayout::toUnits(kArmy);
        const Ref<Node> men = TroopScene::createSoldiers(getSoldiers(side), soldiers, {army, 0.94f * size.height});
        men->setScale(isLeft ? 1.0f : -1.0f, 1);
        bar->add(men, {.at = {isLeft ? 0.55f * army : width - 0.55f * army, 0}, .anchor = {0.5f, 0}});
        const float middle = (width + (isLeft ? 1.1f : -1.1f) * army) / 2;
        const float room = width - 1.2f * army;
        bar->add(Label::create(TranslateUI(caption), {.size = 25, .color = kOnCloth.caption, .maxWidth = room}),
                 {.at = {middle, 0.74f * size.height}});
        bar->add(Label::create(std::to_string(soldiers), {.font = "Title", .size = 42, .maxWidth = room}),
                 {.at = {middle, 0.36f * size.height}});
    };
    addSide(kAttackers, share * size.width, Text::AttackersNumber, attackers);
    addSide(kDefenders, (1 - share) * size.width, Text::DefendersNumber, defenders);
}

void BattleGroundInfoLayer::showCalls() {
    m_oCalls.open(*m_pCall, {.nodeId = m_iNodeId, .isAttack = m_eSide == kAttackers, .begin = m_lFightTime});
}
