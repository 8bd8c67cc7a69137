#include "alliance/AllianceMilitaryInfoLayer.h"

#include <algorithm>

#include "alliance/EventText.h"
#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/troops/Troop.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/panels/LordParts.h"

namespace {

constexpr int kMilitaryLog = 1;
/// The only events that tell of battles.
constexpr int kBattleType = 4;
constexpr int64_t kCallMillis = 28'800'000;

constexpr float kBattleSign = 0.085f;
constexpr float kBattleSignSize = 0.78f;
constexpr float kBattleText = 0.17f;
constexpr float kBattleWidth = 0.76f;
constexpr float kWidthBesideButton = 0.56f;
constexpr float kBattleAction = 0.86f;
/// Whether they attack or defend themselves colours the row.
constexpr ColorAlpha kAttackTint{200, 50, 30, 38};
constexpr ColorAlpha kDefenceTint{50, 110, 220, 45};
constexpr float kTintEdge = 4;

/// Whether one of the player's troops takes part.
bool fightsAt(int nodeId) {
    return std::ranges::any_of(DataModel::sharedInstance()->getCityArray(), [nodeId](const Ref<City>& city) {
        return std::ranges::any_of(city->getTroopArray(), [nodeId](const Ref<Troop>& troop) {
            return troop->getType() == TroopType::Formed && troop->getStatus() == TroopStatus::Battling &&
                   troop->getNodeId() == nodeId;
        });
    });
}

bool canCall(const BattleEvent& battle, int64_t time) {
    if (battle.isAttack && battle.nodeId == getNodeIdOfMyCity()) return false;
    return fightsAt(battle.nodeId) && getMillisServer() <= time + kCallMillis;
}

}  // namespace

bool AllianceMilitaryInfoLayer::init() {
    const bool isReady = initLog(TranslateUI(Text::AllianceMilitary),
                                 {.hasBar = false,
                                  .picture = "di003.png",
                                  .nothing = {TranslateUI(Text::NoBattlesNow), TranslateUI(Text::AboutAllianceBattles),
                                              "emblem/swords.png", "siege"}});
    if (isReady) getRows().describe("", TranslateUI(Text::HowToSeeBattles));
    return isReady;
}

void AllianceMilitaryInfoLayer::reqOlder(int64_t time) {
    request(this, "getAllianceEvent", {getMyRoleId(), time, kMilitaryLog},
            &AllianceMilitaryInfoLayer::respGetAllianceEvent);
}

void AllianceMilitaryInfoLayer::respGetAllianceEvent(const getAllianceEvent& log) {
    take(log.operatestatus(), log.allianceeventinfo(), [](const auto& event) { return event.eventtime(); });
}

void AllianceMilitaryInfoLayer::fillEntry(TableCell* row, const getAllianceEvent_AllianceEventInfo& event) {
    row->add(Label::create(getDateFormat(event.eventtime(), false), {.size = 24, .color = kOnBoard.caption}),
             {.at = row->at(kBattleText, 0.22f), .anchor = {0, 0.5f}});
    const BattleEvent battle = event.eventtype() == kBattleType ? readBattle(event.eventcontent()) : BattleEvent();
    if (battle.text.empty()) return;
    const float edge = BMLayout::toUnits(kTintEdge);
    row->add(ColorLayer::create(battle.isAttack ? kAttackTint : kDefenceTint,
                                {row->getWidth() - 2 * edge, row->getHeight() - 2 * edge}),
             {.at = {edge, edge}});
    if (const Ref<Sprite> sign = Sprite::create(battle.isAttack ? "emblem/swords.png" : "emblem/shield.png"))
        row->add(sign,
                 {.at = row->at(kBattleSign, 0.5f), .scale = kBattleSignSize * row->getHeight() / sign->getHeight()});
    const bool isCallable = canCall(battle, event.eventtime());
    const float width = isCallable ? kWidthBesideButton : kBattleWidth;
    const auto told = Label::create(battle.text, {.font = "Title", .size = 30, .maxWidth = width * row->getWidth()});
    const auto act = [this, node = battle.nodeId] { callGotoPoint(node); };
    uiAddButton(row, makeButton({.normal = told}, {this, act}), kBattleText, 0.64f)->setAnchor({0, 0.5f});
    if (!isCallable) return addWayOn(row);
    const auto call = [this, battle](MenuItem* button) { callAskHelp(button, battle); };
    uiAddButton(row, TranslateUI(Text::AskForHelp), kBattleAction, 0.5f, {this, call}, ButtonSize::M);
}

void AllianceMilitaryInfoLayer::callGotoPoint(int nodeId) {
    // Where the map was there already it lies behind the alliance.
    if (showNode(nodeId)) uncoverRoot(this);
}

void AllianceMilitaryInfoLayer::callAskHelp(const MenuItem* button, const BattleEvent& battle) {
    m_oCalls.forget();
    m_oCalls.open(*button, {.nodeId = battle.nodeId, .isAttack = battle.isAttack});
}
