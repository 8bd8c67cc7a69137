/*
 * Runs the screen of a trial floor: two stages to fight on, buttons to the floors next to it, the
 * count of attempts and a ranking. init() builds the parts, and refreshView() then brings title,
 * stages and buttons in line with m_iStair, so a change of floor goes through moveTo(). A tap on a
 * stage without a guard sends a request; the reply leads to the choice of a troop or, if none can
 * set out, to what is missing or to forming one, after which the request is sent again.
 */
#include "trials/TempleInfoLayer.h"

#include <algorithm>
#include <cstdlib>

#include "base/BMLog.h"
#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseTrial.h"
#include "localdb/rows/BaseTrialRequire.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CoolingManager.h"
#include "model/role/Role.h"
#include "model/world/MarchPlan.h"
#include "model/world/RebelFight.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/Responser.h"
#include "session/results/TrialBattle.h"
#include "trials/TrialRankLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/Sending.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr int kHighestStair = 99;

// In pixels: the page's title, the strip below it, and the stairs at the foot.
constexpr float kTitleHeight = 100;
constexpr float kHeadHeight = 76;
constexpr float kStairsHeight = 104;

constexpr float kAttemptsX = 0.05f;
constexpr float kAttemptsWidth = 0.55f;
constexpr float kRankingX = 0.81f;
/// Of the next floors' buttons, where the best one lies farther away.
constexpr float kAside = 0.12f;

int getHighestStair() {
    const int level = getMyRole()->getLevel();
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(level);
    if (grants == nullptr) LOG_ERROR("There is no lord level %d", level);
    // A lord level without a row still opens the lowest floor.
    return grants != nullptr ? grants->getCharlangeLevel() : 1;
}

bool hasTroopToSend() {
    const Ref<Troop> troop = getStrongestTroop();
    return troop != nullptr && canSetOut(*troop);
}

/// The highest floor that the player may enter with a good fight on it; the lowest without any.
int findBestStair() {
    int stair = getHighestStair();
    // A floor counts as good if either mode is. With 7 as the highest floor, 7 and 6 bad in both
    // modes and 5 good in Defend alone, the result is 5. Floor 1 ends the search without being
    // judged.
    while (stair > 1 && !TrialStage::isGood(TrialStage::foresee(stair, TrialMode::Attack)) &&
           !TrialStage::isGood(TrialStage::foresee(stair, TrialMode::Defend)))
        --stair;
    return stair;
}

std::string getTitle(int stair) {
    return formatStr(TranslateUI(Text::TrialTowerFloor), stair);
}

}  // namespace

bool TempleInfoLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_TRIAL_TOWER);
    // Zero or less means that no floor has been chosen yet; otherwise the screen opens on the one
    // that moveTo() noted last.
    if (sm_iStairPrev <= 0) sm_iStairPrev = findBestStair();
    m_iStair = sm_iStairPrev;
    uiAddPage(this, {.title = getTitle(m_iStair), .help = Text::HelpOnTrialTower, .board = Board::None});
    m_pTitle = child<PanelTitle>(PanelTitle::kTag);
    const float top = getHeight() - BMLayout::toUnits(kTitleHeight);
    const float head = BMLayout::toUnits(kHeadHeight);
    const float stairs = BMLayout::toUnits(kStairsHeight);
    addHead(addStrip(top, head));
    addStairs(addStrip(stairs, stairs));
    addStages(top - head);
    // Only now, since it touches the title, both stages and the stair buttons, which all have to
    // exist.
    refreshView();
    observe(this, "event_refresh_try_battle_count", &TempleInfoLayer::eventRefreshTryBattleCount);
    // Somebody is home again.
    observe(this, "event_refresh_troops", &TempleInfoLayer::refreshView);
    return true;
}

Node* TempleInfoLayer::addStrip(float top, float height) {
    Node* strip = add(Node::create(), {.at = {0, top - height}});
    strip->setContentSize({getWidth(), height});
    return strip;
}

void TempleInfoLayer::addHead(Node* strip) {
    const TextStyle style{
        .font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = kAttemptsWidth * getWidth()};
    m_pAttempts = strip->add(Label::create("", style), {.at = strip->at(kAttemptsX, 0.5f), .anchor = {0, 0.5f}});
    eventRefreshTryBattleCount();
    uiAddButton(strip, TranslateUI(Text::TrialRanking), kRankingX, 0.5f, {this, &TempleInfoLayer::callRankList},
                ButtonSize::LL);
}

void TempleInfoLayer::addStairs(Node* strip) {
    m_pStairPrev =
        uiAddButton(strip, "", 0.25f, 0.5f, {this, &TempleInfoLayer::callStairPrev}, ButtonSize::LL, ButtonRank::Quiet);
    m_pStairNext =
        uiAddButton(strip, "", 0.75f, 0.5f, {this, &TempleInfoLayer::callStairNext}, ButtonSize::LL, ButtonRank::Quiet);
}

void TempleInfoLayer::showShortcut(int stair) {
    if (m_pShortcut != nullptr) m_pShortcut->removeFromParent();
    // Cleared before the early return below, so that the next call doesn't remove the same button
    // twice.
    m_pShortcut = nullptr;
    // The current floor needs no shortcut, and the floors next to it have their own buttons.
    if (std::abs(stair - m_iStair) <= 1) return;
    /// In pixels: it makes room for the words above it.
    constexpr float kDown = 14;
    // The strip of the stairs starts at the layer's lower edge, so a height within the strip is
    // also one within the layer. The button wants it as a share of the layer's height.
    const float y = (m_pStairPrev->getPosition().y - BMLayout::toUnits(kDown)) / getHeight();
    m_pShortcut = uiAddButton(this, formatStr(TranslateUI(Text::Floor), stair), 0.5f, y,
                              {this, [this, stair] { moveTo(stair); }}, ButtonSize::LLL, ButtonRank::Main);
    m_pShortcut->add(Label::create(TranslateUI(Text::BestFloorForYou),
                                   {.size = 24, .color = kOnPanel.good, .maxWidth = 1.2f * m_pShortcut->getWidth()}),
                     {.at = m_pShortcut->at(0.5f, 1.02f), .anchor = {0.5f, 0}});
}

void TempleInfoLayer::addStages(float top) {
    const float foot = BMLayout::toUnits(kStairsHeight);
    // From the lower one up; they share the room.
    int place = 0;
    for (const TrialMode mode : {TrialMode::Defend, TrialMode::Attack}) {
        // The stages stand at a quarter and at three quarters of the room: between a foot of 100
        // and a top of 900, Defend comes to 300 and Attack to 700.
        const float middle = foot + (top - foot) * (0.25f + 0.5f * static_cast<float>(place++));
        m_arrStages[static_cast<size_t>(mode)] = add(TrialStage::create(mode, {this, [this, mode] { callMode(mode); }}),
                                                     {.at = {getWidth() / 2, middle}, .anchor = {0.5f, 0.5f}});
    }
}

void TempleInfoLayer::refreshView() {
    m_pTitle->setText(getTitle(m_iStair));
    // The stages need the new floor before their chances are compared.
    for (TrialStage* stage : m_arrStages) stage->setStair(m_iStair);
    const TrialStage* easiest = *std::ranges::max_element(m_arrStages, {}, &TrialStage::getChance);
    // One stage at the most is advised, and none if even the easier one is not good.
    for (TrialStage* stage : m_arrStages) stage->advise(stage == easiest && stage->isGood());
    refreshStairButtons();
}

void TempleInfoLayer::refreshStairButtons() {
    const bool hasPrev = m_iStair > 1;
    const bool hasNext = m_iStair < kHighestStair;
    m_pStairPrev->setVisible(hasPrev);
    m_pStairNext->setVisible(hasNext);
    // Who would lose most of his men here is led to where they come home.
    const bool stays =
        !hasTroopToSend() || std::ranges::any_of(m_arrStages, [](const TrialStage* stage) { return stage->isGood(); });
    // Staying makes the best floor the current one, so there is no shortcut and neither button
    // stands out.
    const int best = stays ? m_iStair : findBestStair();
    showShortcut(best);
    // They leave the middle to the shortcut.
    const bool areAside = std::abs(best - m_iStair) > 1;
    const ButtonSize size = areAside ? ButtonSize::M : ButtonSize::LL;
    // On floor 12 with 8 as the best, the buttons shrink and move to 0.12 and 0.88 of the width,
    // with the shortcut between them. With 11 as the best they stay at 0.25 and 0.75, and the one
    // downwards becomes the main one. On floor 1 or 99 the single visible button takes the middle.
    const float x = areAside ? kAside : hasPrev && hasNext ? 0.25f : 0.5f;
    m_pStairPrev->setPositionX(x * getWidth());
    m_pStairNext->setPositionX((1 - x) * getWidth());
    setRank(m_pStairPrev, best == m_iStair - 1 ? ButtonRank::Main : ButtonRank::Quiet, size);
    setRank(m_pStairNext, best == m_iStair + 1 ? ButtonRank::Main : ButtonRank::Quiet, size);
    setCaption(m_pStairPrev, formatStr(TranslateUI(Text::Floor), m_iStair - 1));
    setCaption(m_pStairNext, formatStr(TranslateUI(Text::Floor), m_iStair + 1));
    // A tap tells which lord level it takes.
    setPale(*m_pStairNext, m_iStair >= getHighestStair());
}

// addHead() calls this once for the first text; later the event does.
void TempleInfoLayer::eventRefreshTryBattleCount() {
    m_pAttempts->setText(
        formatStr(TranslateUI(Text::TrialAttempts), CoolingManager::sharedInstance()->getTryBattleCount()));
}

void TempleInfoLayer::callStairPrev() {
    // Needs no check of its own, as the button is hidden on floor 1.
    moveTo(m_iStair - 1);
}

void TempleInfoLayer::callStairNext() {
    const int highest = getHighestStair();
    if (m_iStair < highest) return moveTo(m_iStair + 1);
    // The row of the first closed floor tells the level to reach: with floor 20 as the highest
    // open one, row 21 is asked. Without such a row the warning names level 0.
    const BaseTrialRequire* next = rowsOf<BaseTrialRequire>().find(highest + 1);
    showWarning(formatStr(TranslateUI(Text::NextFloorNeedsLordLevel), next != nullptr ? next->getRoleLv() : 0));
}

// Takes the floor as it is; callers have to keep it within the range.
void TempleInfoLayer::moveTo(int stair) {
    m_iStair = stair;
    sm_iStairPrev = stair;
    refreshView();
}

void TempleInfoLayer::callMode(TrialMode mode) {
    // A stage with a guard leads to him, and no trial is prepared.
    if (const int64_t guard = m_arrStages[static_cast<size_t>(mode)]->getGuard(); guard != 0)
        return Responser::sharedInstance()->reqGarrisonManager(guard, {});
    // Kept in a member, because the reply, and a new request after a troop was formed, come long
    // after the tap and still need the mode.
    m_eMode = mode;
    reqPrepareTryBattle();
}

void TempleInfoLayer::reqPrepareTryBattle() {
    request(this, "prepareTryBattle", {getMyRoleId(), m_iStair, m_eMode}, &TempleInfoLayer::respPrepareTryBattle);
}

void TempleInfoLayer::respPrepareTryBattle(const prepareTryBattle& reply) {
    const int status = reply.operatestatus();
    if (status != iSUCCESS) return alertRespInfo(status);
    // The order matters: a troop that can set out goes straight to the choice. Otherwise a lack
    // that is more than a caution is told, and only without one is the player asked to form
    // fighters, or to build a troop if he has none.
    if (hasTroopToSend()) return chooseTroop();
    if (const Missing missing = missTroops(true); !missing.what.empty() && !missing.isCaution) return tell(missing);
    const Text ask = getStrongestTroop() != nullptr ? Text::AskFormFighters : Text::AskBuildTroop;
    BMMessageBox::show({.text = TranslateUI(ask), .ok = {this, &TempleInfoLayer::checkNoTeam}});
}

// Closing that screen sends the request again, so the player comes to the choice of a troop if one
// can set out by then, and otherwise to the same questions.
void TempleInfoLayer::checkNoTeam() {
    openScreen("TroopGroupLayer", {.in = this,
                                   .slide = ExitDirection::Down,
                                   .covers = true,
                                   .closed = {this, &TempleInfoLayer::reqPrepareTryBattle}});
}

void TempleInfoLayer::chooseTroop() {
    // The floor and the mode together pick the row of the trial. The node is filled in by hand,
    // and the tower's name serves both as its city and as its lord.
    MarchPlan plan{.action = ActionType::Trial,
                   .mode = ActionMode::Force,
                   .isWild = true,
                   .trial = BaseTrial::find(m_iStair, static_cast<int>(m_eMode))};
    plan.node.set_nodeid(kTrialNode);
    plan.node.set_nodetype(static_cast<int>(NodeType::Wild));
    plan.node.set_cityname(TranslateUI(Text::TrialTower));
    plan.node.set_rolename(TranslateUI(Text::TrialTower));
    openScreen("SelectTroopLayer", plan, {.in = this, .covers = true});
}

void TempleInfoLayer::callRankList() {
    // The floor is copied when the request is made, so the ranking opens for the floor that was
    // asked about, even if the player has moved on before the reply.
    const auto show = [stair = m_iStair](const getTryRankList& ranking) {
        if (ranking.operatestatus() != iSUCCESS) return alertRespInfo(ranking.operatestatus());
        openScreen(TrialRankLayer::create(stair, ranking));
    };
    request(this, "getTryRankList", {getMyRoleId(), m_iStair}, show);
}
