#include "trials/TempleInfoLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/Search.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseTrialRequire.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/results/TrialBattle.h"
#include "trials/TrialRankLayer.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kHighestStair = 99;

// Places on the panel, by fractions of its size.

constexpr float kStageHeight = 0.194f;
constexpr float kStages[] = {0.125f, 0.319f};
constexpr float kStairsY = 0.076f;

// The same on the plate of the scene.

constexpr float kPlateLeft = 0.08f;
constexpr float kAttemptsY = 0.68f;
constexpr float kRankingY = 0.34f;

int getHighestStair() {
    const int level = getMyRole()->getLevel();
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(level);
    if (grants == nullptr) LOG_ERROR("There is no lord level %d", level);
    return grants != nullptr ? grants->getCharlangeLevel() : 1;
}

std::string getTitle(int stair) {
    return formatStr(TranslateUI(Text::TrialTowerFloor), stair);
}

}  // namespace

bool TempleInfoLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_TRIAL_TOWER);
    m_iStair = sm_iStairPrev > 0 ? sm_iStairPrev : getHighestStair();
    m_pPanel =
        uiAddWindow(this, {.title = getTitle(m_iStair), .emblem = "emblem/tower.png", .tone = WindowTone::War}).panel;
    m_pTitle = m_pPanel->child<PanelTitle>(PanelTitle::kTag);
    HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnTrialTower);
    Node* plate = Vista::addToWindow(m_pPanel, "vista/trial_tower.png")->getPlate();
    addAttempts(plate);
    addRankLink(plate);
    addStages();
    m_pStairPrev = uiAddButton(m_pPanel, "", 0.25f, kStairsY, {this, &TempleInfoLayer::callStairPrev}, ButtonSize::LL,
                               ButtonRank::Quiet);
    m_pStairNext = uiAddButton(m_pPanel, "", 0.75f, kStairsY, {this, &TempleInfoLayer::callStairNext}, ButtonSize::LL,
                               ButtonRank::Quiet);
    refreshView();
    observe(this, "event_refresh_try_battle_count", &TempleInfoLayer::eventRefreshTryBattleCount);
    return true;
}

void TempleInfoLayer::addAttempts(Node* plate) {
    const TextStyle style{.font = "Title", .size = 30, .maxWidth = 0.9f * plate->getWidth()};
    m_pAttempts = plate->add(Label::create("", style), {.at = plate->at(kPlateLeft, kAttemptsY), .anchor = {0, 0.5f}});
    eventRefreshTryBattleCount();
}

void TempleInfoLayer::addRankLink(Node* plate) {
    const Sprite* medal = plate->add(Sprite::create("SecondUIIcon/icon_paiming01.png"),
                                     {.at = plate->at(kPlateLeft, kRankingY), .anchor = {0, 0.5f}});
    const float left = 1.12f * medal->getBoundingBox().right() / plate->getWidth();
    uiAddButton(plate, TranslateUI(Text::TrialRanking), left, kRankingY, {this, &TempleInfoLayer::callRankList},
                ButtonSize::M)
        ->setAnchor({0, 0.5f});
}

void TempleInfoLayer::addStages() {
    const Size size{m_pPanel->getWidth(), kStageHeight * m_pPanel->getHeight()};
    for (const TrialMode mode : {TrialMode::Defend, TrialMode::Attack}) {
        const auto place = static_cast<size_t>(mode);
        m_arrStages[place] = m_pPanel->add(TrialStage::create(mode, size, {this, [this, mode] { callMode(mode); }}),
                                           {.at = m_pPanel->at(0, kStages[place])});
    }
}

void TempleInfoLayer::refreshView() {
    m_pTitle->setText(getTitle(m_iStair));
    refreshStairButtons();
    for (TrialStage* stage : m_arrStages) stage->setStair(m_iStair);
}

void TempleInfoLayer::refreshStairButtons() {
    const bool hasPrev = m_iStair > 1;
    const bool hasNext = m_iStair < kHighestStair;
    m_pStairPrev->setVisible(hasPrev);
    m_pStairNext->setVisible(hasNext);
    m_pStairPrev->setPositionX((hasNext ? 0.25f : 0.5f) * m_pPanel->getWidth());
    m_pStairNext->setPositionX((hasPrev ? 0.75f : 0.5f) * m_pPanel->getWidth());
    setCaption(m_pStairPrev, formatStr(TranslateUI(Text::Floor), m_iStair - 1));
    setCaption(m_pStairNext, formatStr(TranslateUI(Text::Floor), m_iStair + 1));
}

void TempleInfoLayer::eventRefreshTryBattleCount() {
    m_pAttempts->setText(
        formatStr(TranslateUI(Text::TrialAttempts), CoolingManager::sharedInstance()->getTryBattleCount()));
}

void TempleInfoLayer::callStairPrev() {
    moveTo(m_iStair - 1);
}

void TempleInfoLayer::callStairNext() {
    const int highest = getHighestStair();
    if (m_iStair < highest) return moveTo(m_iStair + 1);
    const BaseTrialRequire* next = rowsOf<BaseTrialRequire>().find(highest + 1);
    showWarning(formatStr(TranslateUI(Text::NextFloorNeedsLordLevel), next != nullptr ? next->getRoleLv() : 0));
}

void TempleInfoLayer::moveTo(int stair) {
    m_iStair = stair;
    sm_iStairPrev = stair;
    refreshView();
}

void TempleInfoLayer::callMode(TrialMode mode) {
    m_eMode = mode;
    reqPrepareTryBattle();
}

void TempleInfoLayer::reqPrepareTryBattle() {
    request(this, "prepareTryBattle", {getMyRoleId(), m_iStair, m_eMode}, &TempleInfoLayer::respPrepareTryBattle);
}

void TempleInfoLayer::respPrepareTryBattle(const prepareTryBattle& reply) {
    const int status = reply.operatestatus();
    if (status != iSUCCESS) return alertRespInfo(status);
    const auto isFormed = [](const Troop& troop) { return troop.getType() == TroopType::Formed; };
    if (findFirst(getMyCity()->getTroopArray(), isFormed) != nullptr) return chooseTroop();
    BMMessageBox::show({.text = TranslateUI(Text::AskBuildTroop), .ok = {this, &TempleInfoLayer::checkNoTeam}});
}

void TempleInfoLayer::checkNoTeam() {
    openScreen("TroopGroupLayer", {.in = this,
                                   .slide = ExitDirection::Down,
                                   .covers = true,
                                   .closed = {this, &TempleInfoLayer::reqPrepareTryBattle}});
}

void TempleInfoLayer::chooseTroop() {
    MarchPlan plan{.action = ActionType::Trial, .mode = ActionMode::Force, .isWild = true};
    plan.node.set_nodeid(kTrialNode);
    plan.node.set_nodetype(static_cast<int>(NodeType::Wild));
    plan.node.set_cityname(TranslateUI(Text::TrialTower));
    plan.node.set_rolename(TranslateUI(Text::TrialTower));
    openScreen("SelectTroopLayer", plan, {.in = this, .covers = true});
}

void TempleInfoLayer::callRankList() {
    const auto show = [stair = m_iStair](const getTryRankList& ranking) {
        if (ranking.operatestatus() != iSUCCESS) return alertRespInfo(ranking.operatestatus());
        openScreen(TrialRankLayer::create(stair, ranking));
    };
    request(this, "getTryRankList", {getMyRoleId(), m_iStair}, show);
}
