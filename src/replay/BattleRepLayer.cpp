/*
 * Shows a battle round by round, as part of a report or as a replay that closes at its end. init()
 * has read() turn the message into m_vecPieces, a piece for each round, and builds the land, the
 * camps, the strength bar and the controls from it. refreshUI() switches to a round, whoever asks
 * for it, and play() starts its ReplayRound, which calls back refreshLabels(), countLast() and
 * endRound(). Outside of a report read() rewrites the pieces, and orders given during the fight do
 * so again, so their numbers have to be taken at the moment of use.
 */
#include "replay/BattleRepLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/NodeType.h"
#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/actions/Pace.h"
#include "engine/scene/Mirror.h"
#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/BattleReplay.h"
#include "model/battle/BattleType.h"
#include "model/battle/GateRaid.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "replay/Ambush.h"
#include "replay/Arms.h"
#include "replay/BattleLand.h"
#include "replay/Crews.h"
#include "replay/Eye.h"
#include "replay/GateAssault.h"
#include "replay/ReplayControls.h"
#include "replay/SidePanel.h"
#include "replay/StrengthBar.h"
#include "replay/Tactics.h"
#include "replay/TeamQueue.h"
#include "replay/Tide.h"
#include "replay/Weather.h"
#include "session/results/TrialBattle.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Turns.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/WildLook.h"
#include "uikit/outcomes/Victory.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"

namespace {

/// Between the last clash and the end of the replay.
constexpr float kUntilEnd = 2.5f;
/// The same where it closes then.
constexpr float kUntilClosed = 2.6f;
/// What lies nearest hides the feet of those who fight, and nothing hides what can be tapped.
enum ReplayOrderZ : int { kLitterZ = 2, kRoundZ, kFieldZ, kForegroundZ, kQueuesZ, kAboveZ, kControlsZ };

// Places, by fractions of the window.
constexpr float kControlsY = 0.045f;
/// Of the upper edge of those who wait: they hang from the strengths' bar.
constexpr float kQueuesY = 0.71f;
constexpr float kCaptionWidth = 0.3f;
/// Of the first ranks, who stand above the bar where there is one.
constexpr float kFeetOfReport = 0.1f;
constexpr float kFeetAlone = 0.055f;
constexpr float kCries = 0.664f;
constexpr float kLitterFades = 0.7f;
// The attackers' panel. addCamp() mirrors it for the defenders: its right edge is 0.008 + 0.486 =
// 0.494, so theirs starts at 0.506.
constexpr Rect kPanel{0.008f, 0.757f, 0.486f, 0.146f};
constexpr float kStrengthY = 0.734f;
constexpr float kStrengthWidth = 0.97f;

// The id decides where the message carries one; the name is compared just where it doesn't.
bool isReader(const battleEnd::RoleInfo& role) {
    return role.has_roleid() ? role.roleid() == getMyRoleId() : role.rolename() == getMyRole()->getName();
}

/// Who isn't in it looks from the wall.
BattleSide getReadersSide(const battleEnd& battle) {
    for (const auto& role : battle.roleinfo()) {
        if (!isReader(role)) continue;
        for (const auto& troop : role.troopinfo()) {
            if (isAttacker(static_cast<BattleType>(troop.battletype()))) return BattleSide::Attack;
        }
    }
    return BattleSide::Defence;
}

/// Of the reader's men in this battle, where an infirmary heals them and he doesn't miss the coins. What happens in
/// stories injures nobody.
SoldierCounts listInjured(const battleEnd& battle) {
    SoldierCounts injured;
    if (!battle.has_dstnodeid()) return injured;
    for (const auto& role : battle.roleinfo()) {
        if (!isReader(role)) continue;
        for (const auto& troop : role.troopinfo()) {
            for (const auto& team : troop.teaminfo()) injured[team.soldiertype()] += countInjured(team.countex());
        }
    }
    // All or nothing: the recovery is tried for the whole sum, and where there is none the list
    // comes back empty, not shortened.
    return findEasyRecovery(injured) ? injured : SoldierCounts();
}

bool isLedBy(int hero, const battleEnd& battle) {
    const auto isHis = [hero](const auto& troop) {
        return std::ranges::any_of(troop.heroinfo(), [hero](const auto& one) { return one.baseheroinfoid() == hero; });
    };
    return std::ranges::any_of(battle.roleinfo(),
                               [&](const auto& role) { return std::ranges::any_of(role.troopinfo(), isHis); });
}

/// Fights that nobody forgets: for a wonder, at his own gate, and against a mammoth, Lord Varn or his captain.
bool isGreat(const battleEnd& battle, FieldLook look) {
    switch (NodeType{battle.dstnodetype()}) {
        case NodeType::SmallWonder:
        case NodeType::MiddleWonder:
        case NodeType::Tower:
        case NodeType::WorldBoss:
            return true;
        default:
            break;
    }
    return look == FieldLook::VarnsCamp || isRaidOnGate(battle) || isLedBy(kVarnsCaptain, battle);
}

/// So many of them.
SoldierCounts take(SoldierCounts soldiers, int men) {
    // Works on a copy, kind after kind: of 5 and 4 soldiers, 7 men leave 5 and 2. Kinds for which
    // nobody is left stay in it with 0, and a number beyond the sum leaves the counts as they
    // were.
    for (auto& [type, count] : soldiers) {
        count = std::min(count, men);
        men -= count;
    }
    return soldiers;
}

/// They hold out as long as their leader does: sometimes more and sometimes fewer.
int countLastMen(int lost) {
    constexpr int kFew = 6;
    // Up to 6, yet not more than half of them, rounded up: 10 lost give min(5, 5) = 5, 12 give
    // min(1, 6) = 1, and 3 give min(4, 2) = 2. With none lost it is 0.
    return std::min(1 + lost % kFew, (lost + 1) / 2);
}

/// Of the room between those who fight: so that whoever is farthest doesn't reach the numbers above.
float getDepth(bool isReport) {
    return isReport ? BMLayout::choose(0.9f, 1.1f, 0.78f) : BMLayout::choose(1.0f, 1.15f, 0.85f);
}

/// Where there is more to see than those who fight, all is seen from farther away.
float getCloseness(FieldLook look, bool isVillage) {
    const bool isWide = isVillage || look == FieldLook::Storm || look == FieldLook::Sand;
    return isWide ? Ground::kOfHosts : Ground::kOfTroops;
}

/// The picture of what is fought for where no wild land has its own; nothing in open country.
std::string findPlace(const battleEnd& battle, BattleSide own) {
    if (isTrialBattle(battle)) return inSeason("battle/outer_tower.png");
    // A city without a wall.
    if (NodeType{battle.dstnodetype()} == NodeType::City && !battle.walldefendinfo().empty() &&
        battle.walldefendinfo(0).walllevel() <= 0)
        return getFrontOfCity(battle, getColours(BattleSide::Defence, own));
    return getBattlePlace(NodeType{battle.dstnodetype()}, battle.dstnodeid());
}

}  // namespace

bool BattleRepLayer::init(const ReplayOrder& order) {
    if (!Layer::init()) return false;
    m_bIsReport = order.isReport;
    m_pMusic = order.music;
    m_bHasWon = order.hasWon;
    m_pBack = uiAddPage(this, {.title = TranslateUI(Text::Round),
                               .back = {this, &BattleRepLayer::callBack},
                               .leave = m_bIsReport ? Text::None : Text::SkipReplay})
                  .back;
    holdMoments(this);
    nameThing(*this, Thing::Replay);
    m_pTitle = child<PanelTitle>(PanelTitle::kTag);
    // The battlefield is the same in all languages.
    setMirrored(*this, false);
    followReading(m_pBack->getParent());
    // The attackers' camp is built on the left. For a defending reader the whole layer is turned,
    // and the page with its words is turned back. The side is asked for here because m_eOwn isn't
    // set until read().
    if (getReadersSide(order.battle) == BattleSide::Defence) {
        turnAround(*this);
        turnAround(*m_pBack->getParent());
    }
    // Has to be known before read(), which chooses the script and judges by it whether the battle
    // is great.
    m_eLook = order.look.value_or(getFieldLook(order.battle));
    read(order.battle);
    m_fShownCloseness = getCloseness(m_eLook, NodeType{order.battle.dstnodetype()} == NodeType::Village);
    addField(order);
    // In this order, because countMen() takes the attackers from index 0 and the defenders from
    // index 1.
    m_arrCamps = {addCamp(BattleSide::Attack), addCamp(BattleSide::Defence)};
    std::vector<StrengthBar::End> ends;
    // An ambush has ends within it: rounds that seem won until the hidden come out. An end is
    // noted in rounds fought, so one at index 2 is noted as 3.
    for (int round = 0; round < getLastRound(); ++round) {
        if (const auto winners = findTooEarlyWinner(round)) ends.push_back({static_cast<size_t>(round) + 1, *winners});
    }
    ends.push_back({m_vecPieces.size(), getWinners()});
    m_pStrength = add(StrengthBar::create(m_vecPieces, ends, m_eOwn, kStrengthWidth * getWidth()),
                      {.at = at(0.5f, kStrengthY), .z = kControlsZ});
    addControls();
    AudioMgr::sharedInstance().musicBgReplay();
    LOG_DEBUG("total round number:%lu", m_vecPieces.size());
    // Where the wall needs nobody else the gate stays closed.
    const bool isRaid = !m_bIsReport && isRaidOnGate(order.battle) && !m_vecPieces.empty() &&
                        isManned(m_vecPieces.front().defender.soldierType);
    // Nobody waits for what is decided.
    if (!m_bIsReport && !m_vecPieces.empty() && !m_bIsGreat && areFoesFew(m_vecPieces, m_eOwn, kForOne))
        m_fHaste = 1.7f;
    // What moves on the screen gets the same haste that update() applies to the clock, or the
    // pictures and the length of a round would drift apart.
    setPace(*this, m_fHaste);
    // A raid begins at the gate, and refreshUI(0) follows when that opens. Until then there is no
    // round, which update() allows for.
    isRaid ? holdGate() : refreshUI(0);
    schedule({this, &BattleRepLayer::update});
    return true;
}

// The order of these steps counts: several helpers rewrite the pieces in place, and later ones
// build on what they left. A report skips the joined crews, ambushes, leaders, guards and last
// stands, and so stays closer to the message.
void BattleRepLayer::read(const battleEnd& battle) {
    LOG_DEBUG("%s", battle.ShortDebugString());
    std::vector<Ref<HeroX>> heroes;
    m_vecPieces = getBattlePieces(&heroes, battle);
    if (!m_bIsReport) joinCrews(m_vecPieces);
    if (!m_bIsReport && isRaidOnGate(battle)) m_oWallStrike = takeWallStrike(m_vecPieces);
    for (BattlePiece& piece : m_vecPieces) {
        piece.defender.areVillagers = NodeType{battle.dstnodetype()} == NodeType::Village;
        const HeroX* leader = piece.defender.hero.get();
        // Here the last three digits of the id count; BattleLand finds the picture of the place by
        // the three before them.
        piece.defender.isRoused =
            leader != nullptr && leader->getBaseHeroId() == kVarnsCaptain && sleepsCaptain(battle.basewildid() % 1000);
    }
    LOG_DEBUG("total hero number is:%d", heroes.size());
    m_bIsAmbush = !m_bIsReport && haveHidden(battle);
    if (m_bIsAmbush) hideAmbushes(m_vecPieces);
    // An ambush brings newcomers of its own, so no leader is added to it.
    if (!m_bIsReport && !m_bIsAmbush && getScript(m_eLook).isLeaderThere) bringLeader(m_vecPieces);
    if (!m_bIsReport && isRaidOnGate(battle)) leadGuards(m_vecPieces);
    m_oVerdict = BattleVerdict(battle);
    m_eOwn = getReadersSide(battle);
    m_bIsGreat = isGreat(battle, m_eLook);
    const NodeType place{battle.dstnodetype()};
    const bool isForPeople = m_eOwn == BattleSide::Attack && (place == NodeType::City || place == NodeType::Village);
    m_arrLuggage = {getLuggage(battle, BattleSide::Attack), getLuggage(battle, BattleSide::Defence)};
    // Reads m_eOwn when it is called, so it is of use just from here on, where the side is known.
    // Among his own men spears stand out, among the foes whatever findMenace() knows.
    const auto standsOut = [this](BattleSide side, int soldierType) {
        return side == m_eOwn ? hasSpear(soldierType) : findMenace(soldierType).has_value();
    };
    // Taken from the id and not by chance, so the same battle goes the same way when it is shown
    // again.
    m_bIsBrief = battle.battleid() % 2 == 1;
    if (!m_bIsReport && getWinners() == m_eOwn) m_mapInjured = listInjured(battle);
    if (!m_bIsReport) {
        const bool isEasy = getWinners() == m_eOwn && getLoss(m_vecPieces, m_eOwn) < kEasyLoss;
        // A copy from before the last stand is gathered: OrderPlan gets both, the changed pieces
        // and those reported.
        std::vector<BattlePiece> reported = m_vecPieces;
        gatherLastStand(m_vecPieces, isEasy, standsOut, m_bIsBrief ? 2 : 3);
        // A reference into the luggage, not a copy: the plan has to get the full number first, and
        // setting it to 0 afterwards takes the engines out of the luggage.
        int& engines = getSide(m_arrLuggage, other(m_eOwn)).engines;
        m_oPlan = OrderPlan(
            m_vecPieces, std::move(reported),
            {m_eOwn, getWinners(), m_bIsGreat, isForPeople, engines, countSavable(countSoldiers(m_mapInjured))},
            standsOut);
        // Those that he is asked about stand before all others.
        if (m_oPlan.isAbout(Threat::Catapults)) engines = 0;
    }
    // Nobody sees those who come later.
    for (size_t round = 1; round < m_vecPieces.size(); ++round) {
        // Cleared for the whole replay, so also for the rounds before they arrive. Round 0 is left
        // out, as nothing comes before it.
        if (const auto comers = findArrival(m_vecPieces, round, m_bIsReport))
            getSide(m_arrLuggage, comers->side).men.clear();
    }
    // The same battle gives the same number again: 4 pieces at node 7012 make 4 + 7 = 11. The
    // weather is made from it.
    m_iDay = static_cast<int>(m_vecPieces.size()) + battle.dstnodeid() / 1000;
    m_vecDeeds = planDeeds(m_vecPieces, m_eOwn, getSide(m_arrLuggage, m_eOwn));
    if (!m_bIsReport) keepRare(m_vecDeeds);
    for (const BattleSide side : kBothSides) {
        if (m_vecPieces.empty()) continue;
        const ItemPiece& team = getSide(m_vecPieces.front(), side);
        Army::readAhead(team, getColours(team, side, m_eOwn));
    }
}

void BattleRepLayer::addField(const ReplayOrder& order) {
    const battleEnd& battle = order.battle;
    const std::string place = order.place.empty() ? findPlace(battle, m_eOwn) : order.place;
    // The options refer to a local string and to the first piece. That is enough, since the land
    // uses them in its init() and doesn't keep them.
    m_pLand = add(BattleLand::create({.battle = battle,
                                      .first = m_vecPieces.empty() ? nullptr : &m_vecPieces.front(),
                                      .own = m_eOwn,
                                      .look = m_eLook,
                                      .place = place}));
    m_pView = m_pLand->getView();
    m_pLitter = add(Node::create(), {.z = kLitterZ});
    m_pArena = add(Node::create(), {.z = kFieldZ});
    m_pAbove = add(Node::create(), {.z = kAboveZ});
    add(Sprite::create(formatStr("battle/near_%d.png", static_cast<int>(m_eLook))),
        {.at = at(0.5f, m_bIsReport ? kControlsY : 0), .z = kForegroundZ, .anchor = {0.5f, 0}, .width = getWidth()});
    // Behind all words, which come with each round.
    add(Weather::create(m_eLook, m_iDay), {.z = kRoundZ});
}

BattleRepLayer::Camp BattleRepLayer::addCamp(BattleSide side) {
    const Colours colours = getColours(side, m_eOwn);
    const float left = side == BattleSide::Attack ? kPanel.x : 1 - kPanel.right();
    const bool isTurned = m_eOwn == BattleSide::Defence;
    // In a turned layer left and right are swapped, so the panel is made for the other side and
    // then turned back itself.
    SidePanel* panel = add(SidePanel::create(isTurned ? other(side) : side, colours,
                                             {kPanel.width * getWidth(), kPanel.height * getHeight()}, !m_bIsReport),
                           {.at = at(left, kPanel.y), .z = kControlsZ});
    // Its numbers are read, whichever side of the field is seen.
    if (isTurned) turnAround(*panel);
    TeamQueue* queue = add(TeamQueue::create(side, colours), {.z = kQueuesZ, .anchor = {mirror(side, 0), 1}});
    queue->setPosition(at(mirror(side, 0.015f), kQueuesY));
    return {panel, queue, {}};
}

void BattleRepLayer::addControls() {
    m_pControls = add(ReplayControls::create({.lastRound = getLastRound(),
                                              .isReport = m_bIsReport,
                                              .pause = {this, &BattleRepLayer::callPause},
                                              .next = {this, &BattleRepLayer::callNext},
                                              .again = {this, &BattleRepLayer::callAgain},
                                              .chosen = {this, &BattleRepLayer::callRound}}),
                      {.at = at(0.5f, kControlsY), .z = kControlsZ});
}

void BattleRepLayer::refreshUI(int round) {
    // Going on with a round that doesn't exist would read beyond the pieces.
    if (round < 0 || round > getLastRound()) return LOG_DEBUG("subscript(xia biao) overflow");
    const BattlePiece& piece = m_vecPieces[static_cast<size_t>(round)];
    LOG_DEBUG("回合%d, %s", round + 1, piece.toString());
    // Just the step from a round to the next carries the living over. After a jump, a repeat or
    // the first start there are no survivors, and the field is emptied at once.
    const bool goesOn = round == m_iRound + 1 && m_pRound != nullptr;
    const Survivors survivors = goesOn ? m_pRound->getSurvivors() : Survivors();
    clearField(!goesOn);
    // Not earlier, for goesOn compares with the round before; not later, for findComers() and
    // play() go by the new one.
    m_iRound = round;
    m_pLand->approach(round);
    burnTown(round);
    m_pControls->showRound(round);
    m_pTitle->setText(TranslateUI(Text::Round) + " " + std::to_string(round + 1));
    // callRepEnd() hides the bar and the panels at the end of a report, and whoever goes back to a
    // round needs them again.
    m_pStrength->setVisible(true);
    showControls(true);
    m_pStrength->show(static_cast<size_t>(round));
    const std::optional<Arrival> arrival = findComers(m_iRound);
    // Before play(), which takes the numbers of men from the panels.
    showTeams(piece, arrival);
    if (m_pRound != nullptr) m_pRound->leave();
    play(piece, survivors, arrival);
}

void BattleRepLayer::showTeams(const BattlePiece& piece, const std::optional<Arrival>& arrival) {
    for (const BattleSide side : kBothSides) {
        const Camp& camp = getSide(m_arrCamps, side);
        camp.panel->show(getSide(piece, side),
                         arrival && arrival->isAmbush && arrival->side == side ? arrival->count : 0);
        camp.queue->show(getSide(piece, side));
        refreshCaption(side, getSide(piece, side));
    }
    showQueues(true);
}

void BattleRepLayer::holdGate() {
    /// As many of his men stand behind it for each of those who come.
    constexpr int64_t kSafe = 3;
    // There has to be a first piece: init() comes here just where the list isn't empty and its
    // first defenders are manned.
    const BattlePiece& first = m_vecPieces.front();
    // Nobody rams a gate with his horse.
    const int rams = getTypeOnFoot(first.attacker.soldierType);
    // Whoever can shoot stands on the wall.
    const int archers = getSide(m_arrLuggage, m_eOwn).findArchers();
    const int guards = archers != 0 ? archers : getTypeOnFoot(first.defender.soldierType);
    const Ref<Herald> herald =
        Ref(m_pAbove->add(Herald::create({.own = m_eOwn, .high = kCries, .speaks = {this, [](bool) {}}})));
    const auto sally = [this, herald] {
        herald->removeFromParent();
        refreshUI(0);
    };
    SidePanel* foes = getSide(m_arrCamps, BattleSide::Attack).panel;
    const auto struck = [this, foes] { foes->lose(m_oWallStrike->fallen); };
    const int ballista = m_oWallStrike && m_oWallStrike->ballista != 0
                             ? getLooks(first.defender.roleName, m_oWallStrike->ballista, Colours::Own)
                             : 0;
    // The land stays hidden in the rounds that follow: m_pView is set to the gate's scene below,
    // and play() passes that on to be moved with the fighters.
    m_pLand->setVisible(false);
    Node* scene = add(Node::create(), {.z = 1});
    scene->setContentSize({getWidth(), getHeight() - kPageHead});
    scene->setClipping(true);
    // A little larger than the window, for it shakes.
    m_pView = scene->add(Node::create());
    // The larger of the two ratios makes the picture cover the window in both directions: 1.5
    // across and 1.2 upwards give 1.03 * 1.5 = 1.545.
    if (Sprite* field = m_pView->add(Sprite::create(inSeason("siege/meadow.png")), {.at = at(0.5f, 0.5f)}))
        field->setScale(1.03f * std::max(getWidth() / field->getWidth(), getHeight() / field->getHeight()));
    m_pGate = m_pView->add(GateAssault::create({.ground = {kFeetAlone, getDepth(m_bIsReport), Ground::kOfTroops},
                                                .men = getLooks(first.attacker.roleName, rams, Colours::Foe),
                                                .guards = getLooks(first.defender.roleName, guards, Colours::Own),
                                                .shot = getArms(guards).shot,
                                                .ballista = ballista,
                                                .shotDown = m_oWallStrike ? m_oWallStrike->fallen : 0,
                                                .herald = herald,
                                                .isSafe = areFoesFew(m_vecPieces, m_eOwn, kSafe),
                                                .struck = {this, struck},
                                                .opened = {this, sally}}));
    m_pTitle->setText(getMyCity()->getName());
    // Where the wall strikes, the attackers appear as the comers noted for that strike, so that
    // their panel can lose the fallen when struck is called.
    showTeams({first.stage, m_oWallStrike ? m_oWallStrike->comers : first.attacker, first.defender}, {});
    m_pStrength->show(0);
    m_pGate->begin();
}

// The piece has to be an element of m_vecPieces and not a copy, because its neighbours are reached
// by &piece - 1 and &piece + 1. The first round passes null for the one before, the last round for
// the one after.
void BattleRepLayer::play(const BattlePiece& piece, const Survivors& survivors, const std::optional<Arrival>& arrival) {
    const bool isFirst = m_iRound == 0;
    const auto round = static_cast<size_t>(m_iRound);
    // From here until refreshLabels() men can still be saved from the blow of this round.
    m_bHaveStruck = false;
    m_pRound = add(
        ReplayRound::create({.piece = piece,
                             .before = isFirst ? nullptr : &piece - 1,
                             .survivors = survivors,
                             .after = m_iRound < getLastRound() ? &piece + 1 : nullptr,
                             .winners = getWinners(),
                             .own = m_eOwn,
                             .field = m_pArena,
                             .litter = m_pLitter,
                             .view = m_pView,
                             .men = countMen(),
                             .above = m_pAbove,
                             .met = {this, &BattleRepLayer::endRound},
                             .struck = {this, &BattleRepLayer::refreshLabels},
                             .decided = {this, &BattleRepLayer::countLast},
                             .speaks = {this, [this](bool speaks) { showQueues(!speaks); }},
                             .look = m_eLook,
                             .arrival = arrival,
                             .seemsWon = findTooEarlyWinner(m_iRound).has_value(),
                             .ground = {m_bIsReport ? kFeetOfReport : kFeetAlone, getDepth(m_bIsReport),
                                        m_fShownCloseness, m_eLook == FieldLook::Snow ? Ground::kSnow : Ground::kEarth},
                             .deed = m_vecDeeds[round],
                             .luggage = findLuggage(round),
                             .cries = kCries,
                             .number = m_iRound,
                             .isOrdered = m_oPlan.isOrdered(round),
                             .dilemma = m_oPlan.findDilemma(round),
                             .saving = m_oPlan.countSaved(round),
                             .ordered = {this, &BattleRepLayer::hearOrder},
                             .script = m_pGate != nullptr ? Script{.way = Script::Way::Sally} : getScript(m_eLook),
                             .isFlat = m_pGate != nullptr || isHeldByRiders(),
                             .bled = {this, &BattleRepLayer::bleed}}),
        {.z = kRoundZ});
    // The clock needs the finished round to know its length; update() goes on when that has
    // passed.
    m_oClock.start(m_pRound->getLength());
    // The four are given to the eye together, so that land, litter and fighters don't slide apart.
    // clearField() puts back the three that outlast a round.
    Eye::choose(piece, m_iRound)
        .look(std::array<Node*, 4>{m_pView, m_pLitter, m_pArena, m_pRound}, m_pRound->getBlowTime());
}

OfBoth<Luggage> BattleRepLayer::findLuggage(size_t round) const {
    // A copy, because the replay may go back to a round in which these still stand.
    OfBoth<Luggage> luggage = m_arrLuggage;
    for (const BattleSide side : kBothSides) {
        const ItemPiece& now = getSide(m_vecPieces[round], side);
        std::vector<ItemSimple> there = getWaiting(now);
        there.push_back({now.soldierType, now.countBefore});
        for (size_t before = 0; before < round; ++before) {
            const ItemPiece& team = getSide(m_vecPieces[before], side);
            // A kind counts as beaten when a team of it has fallen to the last man and nobody of
            // that kind fights or waits now.
            if (team.countAfter > 0 || std::ranges::count(there, team.soldierType, &ItemSimple::soldierType) > 0)
                continue;
            Luggage& left = getSide(luggage, side);
            left.beaten.push_back(team.soldierType);
            std::erase_if(left.men, [&team](const ItemSimple& kind) { return kind.soldierType == team.soldierType; });
        }
    }
    return luggage;
}

bool BattleRepLayer::isHeldByRiders() const {
    // One rider or one hero among the defenders is enough, also in a round still to come.
    return std::ranges::any_of(m_vecPieces, [](const BattlePiece& piece) {
        return piece.defender.hero != nullptr || isOnHorse(piece.defender.soldierType);
    });
}

void BattleRepLayer::bleed(int men) {
    getSide(m_arrCamps, m_eOwn).panel->lose(men);
    m_pStrength->lose(m_eOwn, men);
}

void BattleRepLayer::hearOrder(bool isRight) {
    m_pStrength->jerk(isRight ? m_eOwn : other(m_eOwn));
    if (!isRight) return;
    turnTide();
    saveMen(m_oPlan.countSaved(static_cast<size_t>(m_iRound)));
}

void BattleRepLayer::turnTide() {
    const BattleSide foes = other(m_eOwn);
    // hastenLosses() works on the pieces before shiftLosses() is called with its result; the bar
    // has to look at them after both.
    m_pRound->shiftLosses(foes, hastenLosses(m_vecPieces, static_cast<size_t>(m_iRound), foes));
    m_pStrength->foresee(m_vecPieces);
}

void BattleRepLayer::saveMen(int men) {
    const SoldierCounts saved = take(m_mapInjured, men);
    // Struck off at once, before any treatment, so that a later order can't save the same men
    // again.
    for (const auto& [type, count] : saved) m_mapInjured[type] -= count;
    const std::optional<EasyRecovery> recovery = findEasyRecovery(saved);
    // Robbers may have taken the healers' coins meanwhile.
    if (!recovery) return;
    // Where he looks at it later some may be well again.
    if (recovery->men.empty()) return spare({men});
    // Those who need no treatment are spared whatever the answer: of 5 men with 3 to treat, 2 are
    // certain, and an answer that treats 1 spares 3.
    const int others = men - countSoldiers(recovery->men);
    const auto respond = [this, others](const EasyRecovery& treated) {
        spare({others + countSoldiers(treated.men), treated.coins});
    };
    treat(*recovery, {this, respond});
}

void BattleRepLayer::spare(SavedMen men) {
    if (men.count <= 0) return;
    m_oSaved.count += men.count;
    m_oSaved.coins += men.coins;
    const auto round = static_cast<size_t>(m_iRound);
    // After the blow it is too late for this round, and the men are spared from the next one on.
    // Before it, 5 saved with 3 falling take back those 3 now, while spareMen() gets the full 5,
    // beginning with this round.
    const int now = m_bHaveStruck ? 0 : std::min(men.count, m_pRound->countFalling(m_eOwn));
    m_pRound->shiftLosses(m_eOwn, -now);
    spareMen(m_vecPieces, m_bHaveStruck ? round + 1 : round, m_eOwn, men.count);
    m_pStrength->foresee(m_vecPieces);
    m_pRound->tellSaved(men.count);
}

std::optional<OfBoth<int64_t>> BattleRepLayer::countMen() const {
    if (m_bIsReport) return std::nullopt;
    return OfBoth<int64_t>{m_arrCamps[0].panel->getMen(), m_arrCamps[1].panel->getMen()};
}

void BattleRepLayer::clearField(bool atOnce) {
    // Otherwise the arena keeps what is in it, for the survivors go on from there, and the litter
    // fades instead of vanishing.
    if (atOnce) {
        m_pArena->removeAll();
        m_pLitter->removeAll();
    }
    for (const Ref<Node>& thing : m_pLitter->getChildren()) {
        thing->stopAllActions();
        thing->run(sequence(fadeOut(kLitterFades), removeSelf()));
    }
    // Whoever goes on early has come close to them.
    for (Node* ground : {m_pView, m_pArena, m_pLitter}) {
        // Stopped before they are put back, or an unfinished move would carry them off again.
        ground->stopAllActions();
        ground->setScale(1);
        ground->setPosition({});
    }
}

void BattleRepLayer::burnTown(int rounds) {
    // Counted in rounds fought: refreshUI() passes the index, since the round it shows isn't over,
    // and endRound() passes the index plus one.
    m_pLand->burnTown(static_cast<size_t>(rounds), m_vecPieces.size(), m_oVerdict.haveAttackersWon);
}

void BattleRepLayer::showControls(bool areShown) {
    for (const Camp& camp : m_arrCamps) camp.panel->setVisible(areShown);
    m_pControls->showEnd(!areShown);
}

std::optional<Arrival> BattleRepLayer::findComers(int round) const {
    std::optional<Arrival> comers = findArrival(m_vecPieces, static_cast<size_t>(round), m_bIsReport);
    if (comers) comers->isAmbush = m_bIsAmbush;
    return comers;
}

std::optional<BattleSide> BattleRepLayer::findTooEarlyWinner(int round) const {
    if (!m_bIsAmbush || round >= getLastRound()) return std::nullopt;
    const std::optional<Arrival> next = findComers(round + 1);
    // The round seems won when the side that gets help next has nobody left in it; the winner is
    // then the side opposite the comers.
    if (!next || getSide(m_vecPieces[static_cast<size_t>(round)], next->side).countAfter > 0) return std::nullopt;
    return other(next->side);
}

void BattleRepLayer::refreshCaption(BattleSide side, const ItemPiece& team) {
    Camp& camp = getSide(m_arrCamps, side);
    if (camp.caption != nullptr) camp.caption->removeFromParent();
    const std::vector<ItemSimple> waiting = getWaiting(team);
    if (waiting.empty() || !m_bIsReport) return;
    const Text text = isManned(waiting.front().soldierType) ? Text::InReserve : Text::WallAndTowers;
    // Hangs below the queue, whose height has to be that of the new round, so showTeams() fills
    // the queue first.
    const Point foot = camp.queue->getPosition() - Point{0, 1.12f * camp.queue->getHeight()};
    camp.caption = add(NamePlate::create(TranslateUI(text), {.size = 22, .maxWidth = kCaptionWidth * getWidth()}),
                       {.at = foot, .z = kQueuesZ});
    camp.caption->setPosition(foot + Point{forward(side, camp.caption->getWidth() / 2), 0});
}

void BattleRepLayer::showQueues(bool areShown) {
    for (const Camp& camp : m_arrCamps) {
        // Elsewhere they are seen behind the others, and count with them.
        camp.queue->setVisible(areShown && m_bIsReport);
        if (camp.caption != nullptr) camp.caption->setVisible(areShown);
    }
}

int64_t BattleRepLayer::countLost(BattleSide side) const {
    int64_t lost = 0;
    for (const BattlePiece& piece : m_vecPieces) {
        const ItemPiece& team = getSide(piece, side);
        // Differences are summed: 100 to 60 and later 60 to 0 make 100. What isn't manned, such as
        // walls and towers, is left out.
        if (isManned(team.soldierType)) lost += team.countBefore - team.countAfter;
    }
    return lost;
}

void BattleRepLayer::refreshLabels() {
    // From now on spare() leaves the dead of this round alone and looks to the next ones.
    m_bHaveStruck = true;
    const BattlePiece& piece = m_vecPieces[static_cast<size_t>(m_iRound)];
    const std::optional<BattleSide> tooEarly = findTooEarlyWinner(m_iRound);
    const size_t rounds = static_cast<size_t>(m_iRound) + 1;
    const bool isOpen = m_pRound->hasFinale();
    if (tooEarly) {
        m_pStrength->showWon(*tooEarly);
    } else {
        // Before a finale the bar stops short of the result until countLast() shows it. So it does
        // in a last round without one, until endRound().
        isOpen || m_iRound == getLastRound() ? m_pStrength->showAlmost(rounds) : m_pStrength->show(rounds);
    }
    for (const BattleSide side : kBothSides) {
        const ItemPiece& team = getSide(piece, side);
        const int lost = m_pRound->countFalling(side);
        // The round itself is asked and not the piece, because orders may have shifted its losses.
        if (lost == 0) continue;
        // Where a finale follows, a side that is wiped out still has a few who hold out: 5 of 10
        // lost. countLast() deals with them when it is decided.
        const int lastMen = isOpen && team.countAfter <= 0 ? countLastMen(lost) : 0;
        countFallen(side, lastMen);
    }
}

void BattleRepLayer::countFallen(BattleSide side, int lastMen) {
    const ItemPiece& team = getSide(m_vecPieces[static_cast<size_t>(m_iRound)], side);
    SidePanel& panel = *getSide(m_arrCamps, side).panel;
    // The panel is set to the outcome of the round first; countDown() then gets how many fell and
    // how many of them hold out.
    panel.setNumbers(team.countAfter, team.powerAfter);
    panel.countDown(m_pRound->countFalling(side), lastMen, m_pRound->isStormed(side));
}

void BattleRepLayer::countLast() {
    m_pStrength->show(static_cast<size_t>(m_iRound) + 1);
    for (const BattleSide side : kBothSides) {
        const ItemPiece& team = getSide(m_vecPieces[static_cast<size_t>(m_iRound)], side);
        const Camp& camp = getSide(m_arrCamps, side);
        if (team.countAfter <= 0) camp.panel->countDown(team.countBefore);
    }
}

void BattleRepLayer::endRound() {
    // Whoever comes next doesn't wait until somebody opens for him.
    if (!m_bIsReport && m_iRound < getLastRound() && findComers(m_iRound + 1))
        m_pRound->run(sequence(delay(ReplayRound::kTooEarly), call({this, [this] { m_pLand->burstGate(*m_pAbove); }})));
    // Between rounds update() goes on by the clock; what follows belongs to the end of the battle.
    if (m_iRound != getLastRound()) return;
    if (!m_pRound->hasFinale()) m_pStrength->show(static_cast<size_t>(m_iRound) + 1);
    // Whoever gives up runs, and isn't counted any more.
    const BattleSide foes = other(m_eOwn);
    SidePanel& panel = *getSide(m_arrCamps, foes).panel;
    const bool giveUp = getWinners() == m_eOwn && isManned(getSide(m_vecPieces.back(), foes).soldierType);
    if (!m_bIsReport && giveUp && !m_pRound->hasFinale() && panel.getMen() > 0) panel.lose(toInt(panel.getMen()));
    // Now the last round counts as fought, so a walled town that falls burns with its full number
    // of fires.
    burnTown(m_iRound + 1);
    if (m_oVerdict.haveAttackersWon) m_pLand->sack();
    // A report's end has one of its own.
    if (m_oVerdict.haveAttackersWon && !m_bIsReport)
        m_pLand->raise(createFlags("banner", getColours(BattleSide::Attack, m_eOwn), m_vecPieces.back().attacker));
    // A finale that lasts longer than the usual pause is seen to its end.
    const float wait = std::max(m_bIsReport ? kUntilEnd : kUntilClosed, m_pRound->getFinaleTime());
    m_pRound->run(sequence(delay(wait), call({this, &BattleRepLayer::callRepEnd})));
}

void BattleRepLayer::update(float seconds) {
    // Haste and pace stretch the time: with a haste of 1.7 and a pace of 1, a tenth of a second
    // counts as 0.17. In the last round nothing follows here, and endRound() leads to the end.
    if (m_pRound != nullptr && m_oClock.pass(seconds * m_fHaste * m_pRound->getPace()) && m_iRound < getLastRound())
        refreshUI(m_iRound + 1);
}

void BattleRepLayer::callPause() {
    m_oClock.togglePause();
    m_pControls->showPaused(m_oClock.isPaused());
}

void BattleRepLayer::callNext() {
    if (m_iRound < getLastRound()) refreshUI(m_iRound + 1);
    LOG_DEBUG("当前回合数:%d", m_iRound);
}

void BattleRepLayer::callRound(int round) {
    // A tap on the round that is shown doesn't start it again.
    if (round != m_iRound) refreshUI(round);
}

void BattleRepLayer::callAgain() {
    // Through callPause(), so that the clock and the controls change together; a clock still
    // paused would hold the replay at its first round.
    if (m_oClock.isPaused()) callPause();
    refreshUI(0);
}

void BattleRepLayer::callBack() {
    // Keeps a second tap from closing the screen twice.
    m_pBack->setEnabled(false);
    close();
}

void BattleRepLayer::callRepEnd() {
    // A report stays open and shows its end above the field, from where one can go back to a
    // round; a replay closes.
    if (m_bIsReport) {
        AudioMgr& audio = AudioMgr::sharedInstance();
        m_bHasWon ? audio.musicBattleWin() : audio.musicBattleFailed();
        showQueues(false);
        m_pStrength->setVisible(false);
        showControls(false);
        const auto count = [this](BattleSide side) {
            return FallenMen{getLord(getSide(m_vecPieces.front(), side)), getColours(side, m_eOwn), countLost(side)};
        };
        return m_pRound->showEnd(m_oVerdict, {count(BattleSide::Attack), count(BattleSide::Defence)});
    }
    LOG_DEBUG("The replay doesn't come from a report");
    close();
}

void BattleRepLayer::close() {
    // Noted once, when the replay closes, because the sum grows with each order that saves
    // somebody.
    if (!m_bIsReport) noteSaved(m_oSaved);
    // What follows may have a sound of its own.
    recoveryMusicBg();
    closeScreen(this);
    Fighter::letPicturesGo();
}

void BattleRepLayer::recoveryMusicBg() const {
    // The music named by whoever opened the replay comes before the usual one.
    m_pMusic != nullptr ? (AudioMgr::sharedInstance().*m_pMusic)() : funcRecoveryMusicBg();
}
