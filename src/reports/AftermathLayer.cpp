/*
 * Shows what a battle came to and then leads the player on. init() works out the outcome from the
 * report, onEnter() shows it and holds its loot in flight, and look() waits until the shown node
 * is gone. Two callbacks of the outcome leave their mark for look(): one sets m_bAsksForAll, the
 * other marks the report read. From these it chooses between closing quietly, opening the report,
 * and going to the city or the taken place.
 */
#include "reports/AftermathLayer.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "base/Lifetime.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/social/MailStore.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "reports/BattleOutcome.h"
#include "reports/ReportTroops.h"
#include "uikit/AudioMgr.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Counters.h"
#include "uikit/outcomes/ReportResult.h"
#include "uikit/prizes/MissionRewards.h"

namespace {

/// His people run to meet those who come from the first victory with a full cart. Others are home before he looks up.
bool isFirst(const Outcome& outcome) {
    const bool hasGoods =
        std::ranges::any_of(outcome.loot, [](const Reward& one) { return one.what != Reward{RsType::Exploit}.what; });
    static bool& wasWelcomed = ofSession<bool>();
    const bool isIt = outcome.hasWon && hasGoods && !outcome.men.areGuards && outcome.men.home > 0 &&
                      Mission::getMissionPrimary()->getId() <= kWinFirstBattle + 1;
    // The && stops before exchange() where the battle doesn't qualify, so only a fitting victory
    // uses up the one welcome of the session.
    return isIt && !std::exchange(wasWelcomed, true);
}

/// Riders at the gate bring little with them, but whoever stops them is thanked for it in the city.
Rewards findMissionsThanks() {
    const MissionPrimaryCfg* mission = rowsOf<MissionPrimaryCfg>().find(kStopRiders);
    const bool isOwn = Mission::getMissionPrimary()->getId() == kStopRiders;
    // There only while this is his current primary mission and has a row; otherwise nothing is
    // added to the loot.
    Rewards thanks = isOwn && mission != nullptr ? getRewards(*mission) : Rewards();
    // He sees how he grows by his portrait.
    std::erase_if(thanks, [](const Reward& one) { return one.what == Reward{RsType::Experience}.what; });
    return thanks;
}

}  // namespace

bool AftermathLayer::init(const Ref<Email>& report) {
    if (!Layer::init()) return false;
    const battleEnd& battle = report->getArgs().battleend();
    const ReportResult result = judgeBattle(battle, getMyRoleId());
    if (!battle.has_dstnodeid()) return false;
    m_pReport = report;
    m_oOutcome = getOutcome(battle, result, ReportTroops(battle, getMyRoleId()));
    m_oOutcome.endsBattle = true;
    m_oOutcome.report = {this, [this] { m_bAsksForAll = true; }};
    m_oOutcome.seen = {this, &AftermathLayer::markRead};
    readOutcomeAhead(m_oOutcome);
    return true;
}

void AftermathLayer::onEnter() {
    Layer::onEnter();
    m_oOutcome.saved = takeSaved();
    savedInBattles()[m_oOutcome.battle] = m_oOutcome.saved.count;
    m_oOutcome.areWelcomed = isFirst(m_oOutcome);
    // A copy, because the loot shown at the gate differs from the loot won: onExit() must take out
    // of flight just what went into it here, and both go by m_oOutcome.
    Outcome shown = m_oOutcome;
    if (shown.isAtOwnGate && shown.hasWon) {
        // An int is the id of a prop; resources and equipment aren't shown at the gate.
        std::erase_if(shown.loot, [](const Reward& one) { return !std::holds_alternative<int>(one.what); });
        std::ranges::copy(findMissionsThanks(), std::back_inserter(shown.loot));
    }
    m_pShown = showOutcome(shown);
    // The bar counts it after that, and before his eyes.
    for (const Reward& one : m_oOutcome.loot) changeInFlight(one, one.amount);
    hearOutcome(m_oOutcome);
    schedule({this, &AftermathLayer::look});
}

void AftermathLayer::onExit() {
    if (m_pShown != nullptr) m_pShown->removeFromParent();
    for (const Reward& one : m_oOutcome.loot) changeInFlight(one, -one.amount);
    Layer::onExit();
}

void AftermathLayer::markRead() {
    markMailsRead({m_pReport});
    post("event_refresh_icon_count");
}

void AftermathLayer::look() {
    if (m_pShown != nullptr && m_pShown->isRunning()) return;
    // Gone but unread: nobody sent it away, so neither report nor map follows.
    if (!m_pReport->getRead()) return closeScreen(this);
    // Taken out first, since closing may destroy this layer; after closeScreen() no member may be
    // touched.
    const Ref<Email> report = m_pReport;
    const bool asksForAll = m_bAsksForAll;
    const int conquest = m_oOutcome.wonder     ? m_oOutcome.wonder->nodeId
                         : m_oOutcome.conquest ? m_oOutcome.conquest->nodeId
                                               : 0;
    const bool isAtOwnGate = m_oOutcome.isAtOwnGate;
    closeScreen(this);
    // Asking for the report goes before both ways below.
    if (asksForAll) return openReport(report);
    // Whatever page he was on when they came, he wants to see his city now.
    if (isAtOwnGate) {
        MissionManager::sharedInstance()->setSeenReward(kStopRiders);
        uncoverRoot();
    }
    if (conquest != 0) {
        uncoverRoot();
        showNode(conquest);
    }
}
