/*
 * Shows the alliance's log of battles as a list of picture cards. reqOlder asks for events from a
 * given time, the answer is passed to the base class through take, and fillEntry builds the card
 * of one event. The event's content is parsed into a BattleEvent, which then decides the colours,
 * the figures, the text and whether help can be called. What a card shows depends on the server's
 * clock when it is filled, while a tap on it reads the clock again.
 */
#include "alliance/AllianceMilitaryInfoLayer.h"

#include <algorithm>

#include "alliance/EventText.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/troops/Troop.h"
#include "model/world/MarchTime.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/boxes/Toast.h"
#include "uikit/people/LordParts.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/Dates.h"

namespace {

constexpr int kMilitaryLog = 1;
/// The only events that tell of battles.
constexpr int kBattleType = 4;
// Eight hours, 8 * 3,600,000 ms, counted from the time of the event. Within them a lord who fights
// there can call for help.
constexpr int64_t kCallMillis = 28'800'000;

// In the pixels of pictures.
constexpr float kBattleHeight = 424;
constexpr float kBetweenBattles = 8;
constexpr float kBattleRim = 7;
// A row of 424 less the 8 between cards leaves a card of 416. Less this foot and one rim of 7, the
// scene above is 416 - 118 - 7 = 291 high.
constexpr float kBattleFoot = 118;
constexpr float kBattleSigns = 84;
// Of a card.
constexpr float kBattleText = 0.035f;
constexpr float kBattleWidth = 0.9f;
// The text begins at 0.035 of the card, so at this width it ends by 0.655 and leaves room for the
// button placed at 0.83. Without a button it may run on to 0.935.
constexpr float kWidthBesideButton = 0.62f;
constexpr float kBattleAction = 0.83f;

/// Whether they attack or defend themselves colours the foot.
struct BattleLook {
    ColorAlpha top;
    ColorAlpha bottom;
    const char* sign;
};
constexpr BattleLook kAttackLook{{134, 30, 28, 255}, {58, 10, 12, 255}, "emblem/swords.png"};
constexpr BattleLook kDefenceLook{{36, 74, 140, 255}, {14, 30, 66, 255}, "emblem/shield.png"};

/// Those who fight, large, where they do.
void addFighters(Node* scene, const BattleEvent& battle) {
    const Size size = scene->getContentSize();
    // The larger of the two ratios makes the picture cover the scene both ways. A picture of 300 x
    // 200 in a scene of 600 x 291 gets max(2, 1.455) = 2 and becomes 600 x 400. It stands on the
    // lower edge, so the 109 too many stick out at the top. If it can't be loaded, the gradient
    // alone remains.
    const auto fill = [&](const std::string& picture) {
        const Ref<Sprite> ground = Sprite::create(picture);
        if (ground == nullptr) return;
        scene->add(ground, {.at = {size.width / 2, 0},
                            .anchor = {0.5f, 0},
                            .scale = std::max(size.width / ground->getWidth(), size.height / ground->getHeight())});
    };
    // Their city under siege, or the one that they attack.
    if (battle.isAttack) {
        scene->add(GradientLayer::create({118, 170, 216, 255}, {222, 226, 206, 255}, size));
        fill("vista/foot_330_glacis.png");
    } else {
        scene->add(GradientLayer::create({214, 108, 62, 255}, {232, 150, 84, 255}, size));
        fill("vista/foot_330_siege.png");
    }
    // Figures are larger than the scene on purpose: 1.3 times its height, hung with the top at
    // 1.1. In a scene 291 high that reaches from about 320 down to -58, so the caller has to clip
    // the scene.
    const auto stand = [&](const std::string& picture, float x, bool looksBack) {
        const Ref<Sprite> figure = Sprite::create(picture);
        if (figure == nullptr) return;
        figure->setFlipX(looksBack);
        scene->add(figure, {.at = {x * size.width, 1.1f * size.height},
                            .anchor = {0.5f, 1},
                            .scale = 1.3f * size.height / figure->getHeight()});
    };
    stand(getFigure(battle.member), 0.2f, false);
    // Nobody knows yet who has come.
    constexpr int kAnyonesAxeman = 126'050;
    stand(battle.foe.empty() ? formatStr("battle/strike_%d.png", inColours(kAnyonesAxeman, Colours::Foe))
                             : getFigure(battle.foe),
          0.8f, true);
}

/// Whether one of the player's troops takes part.
bool fightsAt(int nodeId) {
    // Looks through the troops of all the player's cities, not just the current one. A troop
    // counts only if it is formed, is battling now and stands at this very node; no cities or no
    // troops give false.
    return std::ranges::any_of(DataModel::sharedInstance()->getCityArray(), [nodeId](const Ref<City>& city) {
        return std::ranges::any_of(city->getTroopArray(), [nodeId](const Ref<Troop>& troop) {
            return troop->getType() == TroopType::Formed && troop->getStatus() == TroopStatus::Battling &&
                   troop->getNodeId() == nodeId;
        });
    });
}

bool canCall(const BattleEvent& battle, int64_t time) {
    // An attack whose place is the player's own city is refused before his troops are looked at.
    if (battle.isAttack && battle.nodeId == getNodeIdOfMyCity()) return false;
    // The last millisecond still counts: for an event at 1,000,000 the call is possible up to
    // 29,800,000 on the server's clock and no longer at 29,800,001.
    return fightsAt(battle.nodeId) && getMillisServer() <= time + kCallMillis;
}

/// Armies wait a while for others before they fight, and one of the player's may still be there.
bool isOver(const BattleEvent& battle, int64_t time) {
    // Both must hold. With none of the player's troops fighting there, the siege time alone
    // decides; with one that still fights, the battle stays open until kCallMillis has passed too.
    return getMillisServer() > time + getSiegeMillis(kExperienced, NodeType::City) && !canCall(battle, time);
}

/// As it is now.
BattleEvent readFrom(const std::string& content, int64_t time) {
    // The content is read first as a running battle, because isOver needs its node and side. Only
    // if it turns out to be over is it read a second time, with the flag set.
    const BattleEvent battle = readBattle(content);
    return isOver(battle, time) ? readBattle(content, true) : battle;
}

}  // namespace

bool AllianceMilitaryInfoLayer::init() {
    const bool isReady =
        initLog(TranslateUI(Text::AllianceMilitary), "ground/map_room.png",
                {.hasBar = false,
                 .height = [](int) { return BMLayout::toUnits(kBattleHeight); },
                 .nothing = {TranslateUI(Text::NoBattlesNow), TranslateUI(Text::AboutAllianceBattles)}});
    // The rows are touched only after initLog has succeeded.
    if (isReady) getRows().describe("", TranslateUI(Text::HowToSeeBattles));
    return isReady;
}

void AllianceMilitaryInfoLayer::reqOlder(int64_t time) {
    request(this, "getAllianceEvent", {getMyRoleId(), time, kMilitaryLog},
            &AllianceMilitaryInfoLayer::respGetAllianceEvent);
}

void AllianceMilitaryInfoLayer::respGetAllianceEvent(const getAllianceEvent& log) {
    // Events of all types are passed on here; fillEntry sorts out those that tell of no battle.
    take(log.operatestatus(), log.allianceeventinfo(), [](const auto& event) { return event.eventtime(); });
}

void AllianceMilitaryInfoLayer::fillEntry(TableCell* row, const getAllianceEvent_AllianceEventInfo& event) {
    const float rim = BMLayout::toUnits(kBattleRim);
    const float foot = BMLayout::toUnits(kBattleFoot);
    // The card is centred in the row, so half of the gap stays free above it and half below.
    const Size size{row->getWidth(), row->getHeight() - BMLayout::toUnits(kBetweenBattles)};
    Node* card = row->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = row->at(0.5f, 0.5f)});
    // Another type of event gets an empty BattleEvent, so its content is never parsed as a battle.
    const BattleEvent battle =
        event.eventtype() == kBattleType ? readFrom(event.eventcontent(), event.eventtime()) : BattleEvent();
    const BattleLook& look = battle.isAttack ? kAttackLook : kDefenceLook;
    // The gradient fills the card from the rim up to the foot's upper edge, exactly where the
    // scene begins.
    card->add(GradientLayer::create(look.top, look.bottom, {size.width - 2 * rim, foot - rim}), {.at = {rim, rim}});
    const Label* age = card->add(Label::create(describeAge(event.eventtime()), {.size = 26, .color = kOnCloth.caption}),
                                 {.at = {kBattleText * size.width, 0.3f * foot}, .anchor = {0, 0.5f}});
    uiAddDate(*age, event.eventtime(), DateSide::Right);
    // Without a text the card keeps just its frame, foot and age, with nothing to tap.
    if (battle.text.empty()) return;
    // Battle and time are copied, since the tap comes long after fillEntry has returned and its
    // locals are gone. Whether the battle is over is asked at the tap, so a card filled earlier
    // still tells it rightly.
    const auto act = [this, battle, time = event.eventtime()] {
        callGotoPoint(battle.nodeId);
        if (isOver(battle, time)) showToast(TranslateUI(Text::BattleIsOver));
    };
    const Ref<Node> scene = Node::create();
    scene->setContentSize({size.width - 2 * rim, size.height - foot - rim});
    scene->setClipping(true);
    addFighters(scene.get(), battle);
    if (const Ref<Sprite> sign = Sprite::create(look.sign))
        scene->add(sign, {.at = scene->at(0.5f, 0.84f), .scale = BMLayout::toUnits(kBattleSigns) / sign->getHeight()});
    // The middle of the scene, as a share of the card's height: it reaches from 118 to 409, so
    // (416 + 118 - 7) / 2 = 263.5.
    uiAddButton(card, makeButton({.normal = scene}, {this, act}), 0.5f, (size.height + foot - rim) / 2 / size.height);
    const bool isCallable = canCall(battle, event.eventtime());
    const float width = isCallable ? kWidthBesideButton : kBattleWidth;
    // The text is a second button with the same action as the scene, so both lead to the battle.
    const auto told = Label::create(battle.text, {.font = "Title", .size = 34, .maxWidth = width * size.width});
    uiAddButton(card, makeButton({.normal = told}, {this, act}), kBattleText, 0.7f * foot / size.height)
        ->setAnchor({0, 0.5f});
    if (!isCallable) return;
    // The battle is copied here for the same reason as above.
    const auto call = [this, battle](MenuItem* button) { callAskHelp(button, battle); };
    uiAddButton(card, TranslateUI(Text::AskForHelp), kBattleAction, 0.5f * foot / size.height, {this, call},
                ButtonSize::L, ButtonRank::Main);
}

void AllianceMilitaryInfoLayer::callGotoPoint(int nodeId) {
    // Where the map was there already it lies behind the alliance.
    if (showNode(nodeId)) uncoverRoot(this);
}

void AllianceMilitaryInfoLayer::callAskHelp(const MenuItem* button, const BattleEvent& battle) {
    m_oCalls.forget();
    m_oCalls.open(*button, {.nodeId = battle.nodeId, .isAttack = battle.isAttack});
}
