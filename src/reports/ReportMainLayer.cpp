/*
 * Builds the screen for one mail that holds either a scouting report or a battle. After init has
 * kept the mail and laid out title and buttons, it branches on has_scoutend; both branches fill a
 * ReportResult and a ReportTroops and meet in show, which divides the height between the panel and
 * the troop list. What findScouted returns decides which buttons appear and also which troop and
 * action the forecast is made for. The buttons have to exist before either branch runs, because
 * show may grey the replay button.
 */
#include "reports/ReportMainLayer.h"

#include <algorithm>
#include <optional>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeType.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/BattleReplay.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/social/MailStore.h"
#include "model/troops/Troop.h"
#include "model/world/Enemy.h"
#include "model/world/MarchPlan.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"
#include "reports/BattleOutcome.h"
#include "reports/ReportPanel.h"
#include "reports/ReportTroopScrollLayer.h"
#include "reports/ReportTroops.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Missing.h"
#include "uikit/Openings.h"
#include "uikit/ReplayOrder.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/WonderTaker.h"
#include "uikit/outcomes/Booty.h"
#include "uikit/outcomes/ReportResult.h"
#include "uikit/outcomes/Victory.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/people/MenRow.h"

namespace {

// Of the window.
constexpr float kPanelTop = 0.89f;
constexpr float kPanelWidth = 0.963f;
constexpr float kListBottom = 0.115f;
/// Of the room for panel and list.
constexpr float kHighestPanel = 0.78f;
// The list gets at most this share even if its troops need more; the rest goes to the panel.
constexpr float kHighestList = 0.46f;
/// First of all one sees how it went. Below it stands a whole troop. In the pixels of pictures.
constexpr float kListHeight = 212;
constexpr float kButtons = 0.07f;
/// Of the outer ones from the middle.
constexpr float kAsideOfThree = 0.31f;
constexpr float kAsideOfFour = 0.36f;

bool isCity(const getMapInfo_NodeInfo& node) {
    return NodeType{node.nodetype()} == NodeType::City;
}

bool isWonder(NodeType type) {
    return type == NodeType::SmallWonder || type == NodeType::MiddleWonder;
}

/// He who wins there keeps it.
bool canBeHeld(const getMapInfo_NodeInfo& node) {
    const NodeType type{node.nodetype()};
    return isWonder(type) || type == NodeType::Village;
}

/// What the report leads to first.
ActionType getFirstAction(const getMapInfo_NodeInfo& prey) {
    return isCity(prey) ? ActionType::Rob : canBeHeld(prey) ? ActionType::Occupy : ActionType::Attack;
}

/// The foreign place that the player's scouts tell of.
std::optional<getMapInfo_NodeInfo> findScouted(const Email& mail) {
    const scoutEnd& report = mail.getArgs().scoutend();
    // Compared by name with the first attacker. A report without attackinfo counts as somebody
    // else's and offers no orders.
    const bool isOwn = !report.attackinfo().empty() && report.attackinfo(0).rolename() == getMyRole()->getName();
    const NodeType type{report.dstnodetype()};
    const bool isPrey =
        type == NodeType::City || type == NodeType::RebelCamp || type == NodeType::Village || isWonder(type);
    // Places of other types lead nowhere from here, and neither does a report that does not say
    // where it was.
    if (!isOwn || !report.has_dstnodeid() || !isPrey) return std::nullopt;
    if (const getMapInfo_NodeInfo* city = findSeenPlace(report.dstnodeid());
        city != nullptr && type != NodeType::RebelCamp)
        return getOwnersSide(*city) == FlagType::Green ? std::nullopt : std::optional(*city);
    // The place is not among those seen, or is a rebel camp, so a node is put together from the
    // report. Fields not set below keep their protobuf defaults.
    getMapInfo_NodeInfo node;
    node.set_nodeid(report.dstnodeid());
    node.set_nodetype(report.dstnodetype());
    node.set_cityname(report.dstcityname());
    // As high as its wall.
    if (!report.walldefendinfo().empty()) node.set_halllevel(report.walldefendinfo(0).walllevel());
    // The first troop is taken for the owner's. The report gives a name but no role id, so the id
    // comes from the list of enemies and stays unset if the name is not in it.
    if (!report.troopinfo().empty()) {
        const auto& owner = report.troopinfo(0);
        node.set_alliancename(owner.rolealiace());
        for (const Ref<Enemy>& enemy : DataModel::sharedInstance()->getEnemyArray()) {
            if (enemy->getRoleName() == owner.rolename()) node.set_roleid(enemy->getRoleId());
        }
    }
    // Asked after alliance and role id are filled in, so that the side is judged from all that is
    // known of the owner.
    return getOwnersSide(node) == FlagType::Green ? std::nullopt : std::optional(node);
}

/// Whom the next page will send there.
Ref<Troop> findNextGoer(const getMapInfo_NodeInfo& prey, ActionType action) {
    return isWonder(NodeType{prey.nodetype()}) ? findWonderFighter(prey) : findGoer({.node = prey, .action = action});
}

/// Whether he would win against those whom the player's scouts have seen, and bring home what is worth it.
bool isWorthwhile(const Ref<Troop>& troop, const scoutEnd& seen, ActionType action) {
    // No troop at all means no. For robbery two things must hold: odds better than grave, and
    // booty that is worth it.
    return troop != nullptr && OddsBar::judge(*troop, {seen, action}, getTakenAlong()).getRank() != ButtonRank::Grave &&
           (action != ActionType::Rob || isWorthRobbing(*troop, seen));
}

std::string getVerdict(const Email& mail) {
    if (mail.getArgs().has_scoutend()) return TranslateUI(Text::WhatScoutsSaw);
    const bool hasWon = judgeBattle(mail.getArgs().battleend(), getMyRoleId()).hasWon;
    return TranslateUI(hasWon ? Text::Victory : Text::Defeat);
}

}  // namespace

// The page with its title comes first, since colourTitle later looks the title up among the
// children.
bool ReportMainLayer::init(const Ref<Email>& mail) {
    if (!Layer::init()) return false;
    m_pEmail = mail;
    uiAddPage(this,
              {.title = getVerdict(*mail), .help = Text::HelpOnReport, .back = {this, &ReportMainLayer::callBack}});
    addButtons();
    MissionManager::sharedInstance()->readReport();
    if (mail->getArgs().has_scoutend()) {
        showScouting();
    } else {
        showBattle();
    }
    return true;
}

void ReportMainLayer::addButtons() {
    const std::optional<getMapInfo_NodeInfo> prey = findScouted(*m_pEmail);
    // Only a city offers two orders between the outer buttons, so only there they move further
    // out.
    const float aside = prey && isCity(*prey) ? kAsideOfFour : kAsideOfThree;
    m_pReplay = uiAddButton(this, TranslateUI(Text::Replay), 0.5f, kButtons, {this, &ReportMainLayer::callPlayReport});
    if (!isBattleHappened(m_pEmail->getArgs().battleend())) ashing(m_pReplay);
    // The orders take its place in the middle. It is hidden and not left out, because show still
    // reaches for m_pReplay.
    m_pReplay->setVisible(!prey);
    if (prey) addOrders(*prey);
    uiAddButton(this, TranslateUI(m_pEmail->getCollect() ? Text::DontSave : Text::SaveReport), 0.5f - aside, kButtons,
                {this, &ReportMainLayer::callCollectReport});
    uiAddButton(this, TranslateUI(Text::DeleteReport), 0.5f + aside, kButtons,
                {this, &ReportMainLayer::callDeleteReport}, ButtonSize::M, ButtonRank::Grave);
}

void ReportMainLayer::addOrders(const getMapInfo_NodeInfo& prey) {
    const auto addOrder = [&](Text caption, ActionType action, float x, bool isBest) {
        // The lambda keeps its own plan, for the button is pressed long after addOrders has
        // returned.
        const auto choose = [this, plan = MarchPlan{prey, action}] {
            openScreen("SelectTroopLayer", plan, {.in = this, .covers = true});
        };
        // The choice of troops is handed over as the step that follows the question about
        // protection, so a press does not open it directly.
        const auto march = [this, choose] { askToEndProtection({this, choose}); };
        // The button is made prominent only if the order is the best one here and the likely troop
        // would do well. Attack on a city is passed as not the best and so never stands out beside
        // Rob.
        const bool leads = isBest && isWorthwhile(findNextGoer(prey, action), m_pEmail->getArgs().scoutend(), action);
        MenuItem* button = uiAddButton(this, TranslateUI(caption), x, kButtons, {this, march}, ButtonSize::M,
                                       leads ? ButtonRank::Main : ButtonRank::Act);
        if (const Missing missing = missTroops(); !missing.isCaution) refuse(*button, missing);
    };
    // Villages and wonders get a single button that opens the place itself, with no march planned
    // from here.
    if (canBeHeld(prey)) {
        // Its card tells which way leads there.
        const auto show = [place = prey.nodeid()] { openPlace(place); };
        uiAddButton(this, TranslateUI(Text::Occupy), 0.5f, kButtons, {this, show}, ButtonSize::M, ButtonRank::Main);
        return;
    }
    // Of the places that findScouted lets through, this leaves the rebel camps.
    if (!isCity(prey)) return addOrder(Text::Attack, ActionType::Attack, 0.5f, true);
    // What lies there is worth the way.
    addOrder(Text::Rob, ActionType::Rob, 0.5f - kAsideOfFour / 3, true);
    addOrder(Text::Attack, ActionType::Attack, 0.5f + kAsideOfFour / 3, false);
}

void ReportMainLayer::showScouting() {
    const scoutEnd& report = m_pEmail->getArgs().scoutend();
    const ReportTroops troops(report);
    // Returns before anything is shown, so title and buttons stand without panel or list.
    if (troops.getScoutsSent() == 0) return LOG_WARN("Nobody is known to have scouted");
    // Scouting succeeds if at least one scout came back: 4 lost of 5 is a success, 5 of 5 is not.
    ReportResult result{
        .hasWon = troops.getScoutsLost() < troops.getScoutsSent(),
        .isAttacker = !report.attackinfo().empty() && report.attackinfo(0).rolename() == getMyRole()->getName()};
    if (!report.resourceinfo().empty()) {
        result.grain = report.resourceinfo(0).graincount();
        result.iron = report.resourceinfo(0).ironcount();
    }
    const int64_t guards = troops.getSum(BattleSide::Defence, true).count;
    // It is reckoned for what the report leads to first.
    const std::optional<getMapInfo_NodeInfo> prey = findScouted(*m_pEmail);
    // Without a place to go on to, the forecast is still made, for an attack by the strongest
    // troop.
    const ActionType action = prey ? getFirstAction(*prey) : ActionType::Attack;
    const Ref<Troop> troop = prey ? findNextGoer(*prey, action) : getStrongestOfAll();
    // A forecast needs the player's own report, a troop and at least one guard. Otherwise note and
    // reason stay unset, and the panel keeps no room for them.
    if (result.isAttacker && troop != nullptr && guards > 0) {
        const std::vector<int> props = getTakenAlong();
        const Opponent foe(report, action);
        const OddsBar::Verdict verdict = OddsBar::judge(*troop, foe, props);
        result.note = formatStr(TranslateUI(Text::GuardsSeen), guards, TranslateUI(verdict.word));
        result.areWeaker = verdict.getRank() != ButtonRank::Grave;
        // A reason is given only for a forecast victory. Booty comes first; if there is none to
        // describe, the action and its expected casualties stand in.
        if (const Forecast forecast = foe.foresee(*troop, props); forecast.isWon()) {
            // Robbers come for what they bring home.
            result.reason = foreseeBooty(*troop, report).describe();
            if (result.reason.empty())
                result.reason = getActionTypeName(action) + ": " +
                                describeMen(OddsBar::getCasualties(*troop, forecast, foe.getWinnersWord()));
        }
        result.isWorthIt = isWorthRobbing(*troop, report);
    }
    colourTitle(result.hasWon);
    show(result, troops);
    hearOutcome({.hasWon = result.hasWon});
}

// A good outcome keeps the metal the title was made with.
void ReportMainLayer::colourTitle(bool isGood) {
    if (!isGood) child<PanelTitle>(PanelTitle::kTag)->setMetal(kSteelLetters);
}

void ReportMainLayer::showBattle() {
    const battleEnd& report = m_pEmail->getArgs().battleend();
    // As with scouts, leaving here keeps title and buttons but shows no panel.
    if (!report.has_dstnodeid()) return LOG_ERROR("The battle has no place");
    ReportResult result = judgeBattle(report, getMyRoleId());
    ReportTroops troops(report, getMyRoleId());
    // Taken before bringBack alters the troops, so that the wounded still include those who were
    // saved, and these are subtracted once below.
    const Outcome outcome = getOutcome(report, result, troops);
    // The same numbers as on the page before.
    const Casualties& men = outcome.men;
    // A battle without an entry saved nobody. The number is capped by the wounded, so 40 saved of
    // 30 wounded counts as 30 and the text never shows fewer than none.
    const auto known = savedInBattles().find(outcome.battle);
    const int saved = known != savedInBattles().end() ? std::min(known->second, men.wounded) : 0;
    troops.bringBack(saved);
    result.casualties =
        describeMen({{"", men.wounded - saved, Text::AreWounded, {}}, {"", men.fallen, Text::HaveFallen, {}}});
    colourTitle(result.hasWon);
    // Who was robbed in his sleep reads it in peace.
    const bool isNews = (result.hasWon || result.isAttacker) && !m_pEmail->getRead();
    show(result, troops);
    hearOutcome(outcome);
    // The outcome is laid over the report only for news, and remembered so that endOutcome can
    // take it away.
    if (isNews) m_pOutcome = showOutcome(outcome);
}

void ReportMainLayer::show(const ReportResult& result, const ReportTroops& troops) {
    // The panel takes what a short list leaves.
    const float bottom = kListBottom * getHeight();
    // At a height of 1000 the room is 890 - 115 = 775. If the list's whole height of 200 is the
    // smallest of its three limits, the panel gets 575, which is below its cap of 0.78 * 775 =
    // 604.5. The panel's least height goes before the wishes of the list.
    const float room = kPanelTop * getHeight() - bottom;
    const float panel = std::clamp(room - std::min({ReportTroopScrollLayer::getWholeHeight(troops),
                                                    BMLayout::toUnits(kListHeight), kHighestList * room}),
                                   ReportPanel::getLeastHeight(*m_pEmail, result), kHighestPanel * room);
    add(ReportPanel::create(*m_pEmail, result, troops, {kPanelWidth * getWidth(), panel}),
        {.at = at(0.5f, kPanelTop), .anchor = {0.5f, 1}});
    // It gets exactly what the panel left, so the two meet without gap or overlap.
    add(ReportTroopScrollLayer::create(troops, result.isAttacker, {getWidth(), room - panel}), {.at = {0, bottom}});
    if (troops.hasHidden()) ashing(m_pReplay);
}

void ReportMainLayer::onExit() {
    endOutcome();
    Layer::onExit();
}

// Both the replay and onExit call this. There may be nothing to remove: scouting never sets it,
// nor does a battle that is no news.
void ReportMainLayer::endOutcome() {
    if (m_pOutcome != nullptr) m_pOutcome->removeFromParent();
}

void ReportMainLayer::callPlayReport() {
    endOutcome();
    const battleEnd& battle = m_pEmail->getArgs().battleend();
    // Judged anew for the same role id as in showBattle, so the replay ends as the report says.
    const ReplayOrder order{.battle = battle, .hasWon = judgeBattle(battle, getMyRoleId()).hasWon};
    openScreen("BattleRepLayer", order, {.in = this});
}

void ReportMainLayer::callCollectReport() {
    switchCollected(*m_pEmail);
    // Read after the switch, so it tells what has just happened, whereas the caption in addButtons
    // told what a press would do.
    showToast(TranslateUI(m_pEmail->getCollect() ? Text::ReportSaved : Text::ReportUnsaved));
    closeScreen(this);
}

void ReportMainLayer::callDeleteReport() {
    m_pEmail->erase();
    closeScreen(this);
}

void ReportMainLayer::callBack() {
    // Effects still sounding are cut off before the screen closes. Saving and deleting close it
    // without this.
    AudioMgr::sharedInstance().stopAllEffects();
    closeScreen(this);
}
