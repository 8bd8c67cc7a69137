/*
 * Plays one round of a battle on a clock fixed when it starts. init() puts up both armies and what
 * surrounds them and schedules their actions from m_fWait; the two sequences of clash() then lead
 * to the blow and to finish(), which sends the teams off or begins the finale. Orders bend that
 * clock through holdOn(), showDeed() and strike(), which change paces and not delays. Losses are
 * kept in m_arrFalling and may change until the blow, so they are read when it falls.
 * getSurvivors() names what the next round takes over, and leave() takes this one down.
 */
#include "replay/ReplayRound.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/actions/Pace.h"
#include "engine/touch/Touch.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"
#include "model/battle/BattleVerdict.h"
#include "replay/Air.h"
#include "replay/Arms.h"
#include "replay/Battery.h"
#include "replay/CountOut.h"
#include "replay/Duel.h"
#include "replay/Ending.h"
#include "replay/Eye.h"
#include "replay/LeadersSkill.h"
#include "replay/Orders.h"
#include "replay/RoundClock.h"
#include "replay/Shouts.h"
#include "replay/Straggler.h"
#include "replay/Surroundings.h"
#include "replay/Tactics.h"
#include "replay/Volley.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Shake.h"

namespace {

// How long the teams take for each part of a round.
constexpr float kWay = 0.75f;
/// Of it they wait until those whom they relieve have run home.
constexpr float kUntilFree = 0.32f;
// kWay + kPause + kStroke = 1.6875 s lie between the end of the wait and the blow. getBlowTime()
// adds them up and clash() spends the same sum in steps, so whoever changes one has to keep both
// alike.
constexpr float kPause = 0.75f;
constexpr float kOpening = 1.2f;
/// So much longer they need where nobody may hear them.
constexpr float kSoftly = 0.5f;
constexpr float kStroke = 0.1875f;
/// The last part of the pause, when they start to run.
constexpr float kRun = 0.35f;
/// From the blow on: it isn't over before the last of the fallen is counted.
constexpr float kCounted = CountOut::kSeconds + 0.05f;
/// What a fallen team adds to the round.
constexpr float kFall = 0.4f;

/// Where things stand on the pictures of dust and of what is left of the fallen, from below.
constexpr float kGround = 0.16f;

/// When bows are drawn, before the teams run at each other.
constexpr float kDraw = 0.25f;

/// All hold their breath so long before.
constexpr float kBeforeShots = 0.13f;

/// His men hear of a leader's skill.
constexpr float kBeforeBlow = 0.8f;

constexpr float kFlight = 0.8f;
/// Once it is over nobody comes in their place: all see them run.
constexpr float kLastFlight = 3.5f;
/// After the first ones.
constexpr float kMoreBlows = 0.3f;
/// After their foe has gone.
constexpr float kJoy = 0.85f;

/// Above the winners, as a share of the window.
constexpr float kEndY = 0.8f;

/// Where the ground ends, as shares of the window: far away, or before the player's own wall.
constexpr float kHorizon = 0.56f;
constexpr float kFootOfWall = 0.37f;

/// The winners' leader comes last, among his men.
constexpr float kUntilLeader = 0.9f;

enum Order : int { kDust = 1, kEndingZ, kTeams, kBanners, kCaller, kShotsZ, kWords, kLost };

}  // namespace

float ReplayRound::getLength() const {
    return m_fWait + RoundClock::kRound + (std::ranges::any_of(m_vecTeams, &Team::falls) ? kFall : 0);
}

bool ReplayRound::init(const RoundOptions& options) {
    setContentSize(BMLayout::size());
    m_oMet = options.met;
    m_oStruck = options.struck;
    m_oDecided = options.decided;
    m_eLook = options.look;
    m_bIsLast = options.after == nullptr;
    m_pField = options.field;
    m_pLitter = options.litter != nullptr ? options.litter : this;
    m_pView = options.view;
    m_fGroundsEnd = options.script.way == Script::Way::Sally ? kFootOfWall : kHorizon;
    m_pAbove = options.above != nullptr ? options.above : this;
    m_iNumber = options.number;
    m_oGround = options.ground;
    // m_pCheers is still null here and is looked up when the herald speaks, so he may not speak
    // before addCheers() has run. speaks is copied, as options needn't outlive init().
    const auto hearHerald = [this, speaks = options.speaks](bool isSpeaking) {
        if (isSpeaking) m_pCheers->hush();
        speaks(isSpeaking);
    };
    m_pHerald = Ref(m_pAbove->add(
        Herald::create(
            {.own = options.own, .high = options.cries, .hasQueues = !options.men, .speaks = {this, hearHerald}}),
        {.z = kWords}));
    m_bAreNamed = options.areNamed;
    if (options.before == nullptr) {
        constexpr float kAboveHeads = 0.38f;
        m_fWait = kBannerTime + (options.script.way == Script::Way::Softly ? kSoftly : 0);
        m_pAbove->add(makeEffect({.animation = "kaishi"}),
                      {.at = at(0.5f, m_oGround.feet + kAboveHeads), .z = kBanners});
    }
    // The last change to m_fWait: addTeam() and those after it build their delays from it, so more
    // waiting has to be added before them. A first round with an arrival waits for both.
    if (options.arrival) m_fWait += kArrivalTime;
    m_eOwn = options.own;
    for (const BattleSide side : kBothSides) {
        const ItemPiece& team = getSide(options.piece, side);
        // What each side is to lose in the blow; kept apart from the teams because orders may
        // change it before the blow falls.
        getSide(m_arrFalling, side) = team.countBefore - team.countAfter;
    }
    m_oBled = options.bled;
    m_bSeemsWon = options.seemsWon;
    // Both teams have to be there before the rest: volleys, the beast, the duel and the orders
    // look up either side with getTeam().
    for (const BattleSide side : kBothSides) addTeam(side, options);
    if (!m_bAreNamed) m_pHaze = add(createHaze(getLight(options.look)), {.z = kTeams});
    for (const Team& team : m_vecTeams) {
        // Who only takes the blow has no power of his own.
        if (const Arms& arms = getArms(team.team.soldierType); arms.shot != nullptr && team.team.powerBefore >= 0)
            addVolley(team.side, arms);
    }
    // Names are read from near by.
    if (options.before == nullptr && !m_bAreNamed) Eye::comeNearer(getParts(), kOpening);
    addFray(options);
    setTouchEnabled(true);
    addBeast(options);
    // A beast takes the place of a duel at the end, so addBeast() has to come first.
    if (m_bIsLast && m_pBeast == nullptr) addDuel();
    m_pSurroundings = add(Surroundings::create({.look = options.look,
                                                .isVillage = options.piece.defender.areVillagers,
                                                .ground = options.ground,
                                                .field = m_pField,
                                                .light = getLight(options.look),
                                                .wall = options.getFormation().getScenery(),
                                                .begins = m_fWait,
                                                .isFirst = options.before == nullptr}));
    addStraggler(options);
    addCheers(options);
    if (options.arrival) addArrival(*options.arrival, getSide(options.piece, options.arrival->side));
    m_iRiders = getSide(options.luggage, m_eOwn).riders;
    addOrders(options);
    if (!options.deed) addCry(options);
    return true;
}

// Orders hang below m_pCheers, which setFightsPace() leaves out, so they can keep time while the
// fight stands nearly still. They take the beast as it is now, so addBeast() and addCheers() come
// first.
void ReplayRound::addOrders(const RoundOptions& options) {
    m_pOrders =
        m_pCheers->add(Orders::create({.clash = this,
                                       .own = m_eOwn,
                                       .armies = {getTeam(BattleSide::Attack).army, getTeam(BattleSide::Defence).army},
                                       .piece = options.piece,
                                       .cheers = m_pCheers.get(),
                                       .herald = m_pHerald,
                                       .beast = m_pBeast,
                                       .look = options.look,
                                       .ground = m_oGround,
                                       .field = m_pField,
                                       .dilemma = options.dilemma,
                                       .choice = options.deed,
                                       .saving = options.saving}));
    const float wait = getTimeOfShots() - kBeforeShots;
    if (options.isOrdered) {
        // await() comes 0.13 s before the shots, so the fight is held before they fly. A round
        // with an order gives its deed to Orders, which shows it when the player has answered;
        // only without an order is it shown from here.
        run(sequence(delay(wait), call({m_pOrders, &Orders::await})));
    } else if (options.deed) {
        const auto fear = [this] { getTeam(other(m_eOwn)).army->loseHeart(); };
        // Nobody is frightened on his way to his place.
        run(sequence(delay(std::max(m_fWait, kWay)),
                     call({this, [=, this, deed = *options.deed] { showDeed(deed, true, fear); }})));
    }
}

std::vector<Node*> ReplayRound::getParts() const {
    std::vector<Node*> parts{m_pField};
    if (m_pLitter != this) parts.push_back(m_pLitter);
    for (const Team& team : m_vecTeams) parts.push_back(team.army);
    return parts;
}

void ReplayRound::addTeam(BattleSide side, const RoundOptions& options) {
    const ItemPiece& team = getSide(options.piece, side);
    Army* army = add(Army::create(options.getArmy(side)), {.z = kTeams});
    // In the last round the side that hasn't won flees unless its teamId is 0; in earlier ones the
    // team itself tells whether it does. A team may both fall and flee, and then lose() treats it
    // as fallen.
    m_vecTeams.push_back({.side = side,
                          .team = team,
                          .army = army,
                          .falls = team.countAfter <= 0,
                          .flees = m_bIsLast ? side != options.winners && team.teamId != 0 : team.flees,
                          .comes = options.comes(side),
                          .leaves = options.leaves(side)});
    if (m_vecTeams.back().comes) army->march(kWay, options.isLedAsBefore(side), kUntilFree);
    if (m_vecTeams.back().comes && isManned(team.soldierType) && !options.arrival && !options.men && !options.deed)
        m_pHerald->tellReserve(side, team.countBefore, kWay + kPause);
    if (options.before == nullptr) openBattle(m_vecTeams.back(), options);
    if (options.arrival) {
        const bool hasCome = options.arrival->side == side;
        if (hasCome && haveRisen(team)) army->rise();
        army->run(sequence(delay(kWay), call({army, [=] { army->stare(kArrivalTime - kWay, hasCome); }})));
    }
    // Comes after push_back(), because clash() looks up this team to know when weapons are raised.
    army->run(clash(side, army));
}

// Each side gets one entrance. In a sally the defenders come down; otherwise they shout, or, where
// the foe comes softly, wake up 0.8 s before the wait is over. Attackers come downhill or march
// for 1.2 s, softly for 1.7 s.
void ReplayRound::openBattle(const Team& team, const RoundOptions& options) {
    Army* army = team.army;
    const bool attacks = team.side == BattleSide::Attack;
    constexpr float kWakeUp = 0.8f;
    const bool isSoft = options.script.way == Script::Way::Softly;
    // Whoever attacks comes, and the others wait for him, or sleep.
    if (!attacks && options.script.way == Script::Way::Sally)
        army->descend(kOpening);
    else if (!attacks)
        isSoft ? army->wakeUp(m_fWait - kWakeUp) : army->shout(kBannerTime);
    else if (options.script.way == Script::Way::Downhill)
        army->descend(kOpening);
    else
        army->march(kOpening + (isSoft ? kSoftly : 0));
    if (!isSoft || !attacks || m_eOwn != team.side) return;
    const auto hush = [this, sign = getArms(team.team.soldierType).sign] {
        m_pHerald->shout(m_eOwn, sign, Text::TheySleep);
    };
    run(sequence(delay(kStroke), call({this, hush})));
}

// Gives one army its whole round as a sequence. What happens once for both is shared out: the
// attacker's carries the hit, with sound and shake, and the defender's carries finish(), so
// neither comes twice. Stopping an army's actions stops its share as well.
Ref<Action> ReplayRound::clash(BattleSide side, Army* army) {
    const bool isAttacker = side == BattleSide::Attack;
    const auto strike = [=, this] {
        // Asked only at the blow, because bleed() and shiftLosses() may have changed the number
        // since the round began.
        const int lost = countFalling(side);
        // strike(true) has doubled the pace to get here; from the blow on all runs at the normal
        // one, and the army that comes second finds it done.
        if (m_fPace != 1) setFightsPace(1);
        army->fight(*getTeam(other(side)).army, isStormed(side));
        // All look at the leaders then.
        if (lost > 0 && m_pDuel == nullptr) m_pHerald->countLosses(side, lost, isStormed(side));
        if (side == BattleSide::Defence && m_oStruck) m_oStruck();
    };
    const auto hit = [this] {
        AudioMgr::sharedInstance().musicSwordCollide();
        // The ground stays, for nothing lies beyond its edges.
        run(shake(m_bIsStorming ? 26 : m_bIsSkilful ? 14 : 8));
        if (m_bIsStorming) AudioMgr::sharedInstance().musicDrumRoll();
    };
    const auto ring = isAttacker ? call({this, hit}) : Ref<Action>();
    const auto end = isAttacker ? Ref<Action>() : call({this, &ReplayRound::finish});
    // Nobody draws his bow on his way.
    const float draws = m_fWait + (getTeam(side).comes ? kWay + 0.05f : kDraw);
    // A second sequence beside the one below: weapons go up 0.05 s after a newcomer has arrived,
    // or 0.25 s after the wait.
    army->run(sequence(delay(draws), call({army, &Army::raiseWeapons})));
    // The strike comes 0.75 + (0.75 - 0.35) + (0.35 + 0.1875) = 1.6875 s after the wait, and they
    // charge for the last 0.5375 s of it. finish() is to follow kCounted after the strike, so the
    // time until the hit is taken off the last delay.
    return sequence(delay(m_fWait + kWay), call({army, &Army::takeStance}), delay(kPause - kRun),
                    call({army, [army] { army->charge(kRun + kStroke); }}), delay(kRun + kStroke), call({army, strike}),
                    delay(Fighter::kUntilHit), ring, delay(kCounted - Fighter::kUntilHit), end);
}

void ReplayRound::addFray(const RoundOptions& options) {
    constexpr float kUntilCharge = 0.3f;
    constexpr float kUntilTheyMeet = 0.45f;
    constexpr float kBeforeWall = -110;
    // Those who are left from the last round go on in the same fray; a new one is made only where
    // none was handed over.
    m_pFray = options.survivors.fray != nullptr ? options.survivors.fray
                                                : Ref(m_pField->add(Fray::create(), {.z = Fray::kZ}));
    const float middle = options.getFormation().getScenery() != nullptr ? kBeforeWall : 0;
    m_pFray->muster({options.getMen(BattleSide::Attack), options.getMen(BattleSide::Defence)}, m_oGround, middle);
    // While the player is asked, both sides stand apart.
    for (const BattleSide side : kBothSides) {
        if (options.isOrdered) m_pFray->fallBack(side);
    }
    const float charges = options.isOrdered ? getTimeOfShots() : m_fWait + kUntilCharge;
    // The last delay is what is left until the blow: 1.6875 - 0.3 - 0.45 = 0.9375 s without an
    // order, and 0.4875 or 0.7375 s with one, so it stays above zero. m_bIsStorming is read when
    // they fall, after strike() has set it.
    run(sequence(delay(charges), call({m_pFray.get(), &Fray::charge}), delay(kUntilTheyMeet),
                 call({this, [] { AudioMgr::sharedInstance().musicSwordCollide(); }}),
                 delay(getBlowTime() - charges - kUntilTheyMeet),
                 call({this, [this] { m_pFray->fall(m_bIsStorming ? std::optional(other(m_eOwn)) : std::nullopt); }})));
}

void ReplayRound::addCheers(const RoundOptions& options) {
    m_pCheers = Ref(
        m_pAbove->add(Cheers::create({.own = m_eOwn,
                                      .armies = {getTeam(BattleSide::Attack).army, getTeam(BattleSide::Defence).army},
                                      .fray = m_pFray,
                                      .team = getTeam(m_eOwn).team,
                                      .herald = m_pHerald,
                                      .ground = m_oGround,
                                      .saving = options.saving,
                                      .ordered = options.ordered}),
                      {.z = kWords}));
}

void ReplayRound::addStraggler(const RoundOptions& options) {
    const ItemPiece& own = getSide(options.piece, m_eOwn);
    // Orders lie where he would stand.
    if (options.isOrdered && options.dilemma) return;
    // He comes when it is over. Where armies have signs below them there is no room for him.
    if ((!m_bIsLast && !m_bSeemsWon) || m_bAreNamed || own.roleName.empty() || !isManned(own.soldierType) ||
        isOnHorse(own.soldierType))
        return;
    m_pStraggler = add(Straggler::create({.side = m_eOwn,
                                          .ground = options.ground,
                                          .field = m_pField,
                                          .looks = getLooks(own.roleName, own.soldierType, Colours::Own),
                                          .light = getLight(options.look),
                                          .blow = getBlowTime(),
                                          .wins = getStronger(options.piece) == m_eOwn}));
}

void ReplayRound::addBeast(const RoundOptions& options) {
    constexpr float kBeforeBlow = 0.34f;
    constexpr float kAfterBlow = 0.75f;
    const auto riders =
        std::ranges::find_if(m_vecTeams, [](const Team& team) { return rideMammoth(team.team.soldierType); });
    if (riders == m_vecTeams.end()) return;
    const ItemPiece& foe = getTeam(other(riders->side)).team;
    // A beast that has come through the last round is taken over. A new one walks in only in the
    // first round of a battle; later it is simply there.
    m_pBeast = options.survivors.beast;
    if (m_pBeast == nullptr) {
        std::optional<HeroLook> rider;
        if (riders->team.hero != nullptr) rider = getLook(riders->team, getColours(riders->side, m_eOwn));
        const int foes = isManned(foe.soldierType)
                             ? getLooks(foe.roleName, foe.soldierType, getColours(other(riders->side), m_eOwn))
                             : 0;
        m_pBeast = Ref(m_pField->add(WarBeast::create({.side = riders->side,
                                                       .ground = m_oGround,
                                                       .light = getLight(options.look),
                                                       .rider = rider,
                                                       .foes = foes})));
        if (options.before == nullptr) m_pBeast->come(kOpening);
    }
    m_bBeastFalls = m_bIsLast && riders->falls;
    const auto fight = [this] {
        m_pBeast->strike(0);
        if (!m_bBeastFalls) m_pBeast->reel(kBeforeBlow + kAfterBlow);
    };
    // It strikes 0.34 s before the blow. If it is to live on, reel() gets 0.34 + 0.75 = 1.09 s,
    // which reaches 0.75 s past the blow.
    run(sequence(delay(getBlowTime() - kBeforeBlow), call({this, fight})));
}

// The winners triumph only once the beast lies there, and the outcome is told in the same moment.
void ReplayRound::fellBeast() {
    m_pBeast->fall();
    const auto land = [this] {
        getTeam(other(getBeaten().side)).army->triumph();
        if (m_oDecided) m_oDecided();
        tellOutcome();
    };
    run(sequence(delay(WarBeast::kFalls), call({this, land})));
}

float ReplayRound::getBlowTime() const {
    return m_fWait + kWay + kPause + kStroke;
}

// Newcomers need kWay to get to their places; where all stand there already, 0.5 s are enough.
float ReplayRound::getTimeOfShots() const {
    return m_fWait + (std::ranges::any_of(m_vecTeams, &Team::comes) ? kWay : 2 * kDraw);
}

const ReplayRound::Team& ReplayRound::getTeam(BattleSide side) const {
    return *std::ranges::find(m_vecTeams, side, &Team::side);
}

// If the first team neither falls nor flees it names the second without looking at it, so the
// answer means something only in a round that is decided.
const ReplayRound::Team& ReplayRound::getBeaten() const {
    return m_vecTeams[m_vecTeams[0].falls || m_vecTeams[0].flees ? 0 : 1];
}

void ReplayRound::addVolley(BattleSide side, const Arms& arms) {
    constexpr float kBows = 170;
    constexpr float kBreast = 110;
    Army* foes = getTeam(other(side)).army;
    const float start = getTimeOfShots();
    const bool isLast = getTeam(other(side)).falls && isManned(getTeam(side).team.soldierType);
    m_pAbove->add(Volley::create({.side = side,
                                  .arms = arms,
                                  .from = getTeam(side).army->getReadyPlaces(kBows),
                                  .to = foes->getReadyPlaces(kBreast),
                                  .litter = m_pLitter,
                                  .wait = start,
                                  .number = m_iNumber,
                                  .men = getTeam(side).team.countBefore,
                                  .isLast = isLast}),
                  {.z = kShotsZ});
    // Up to the title, where there is one.
    if (isLast) darkenSky(*this, {m_bAreNamed ? 1.04f : 0.91f, start, Volley::kSeconds});
    // The foes suffer only once the shots have flown for kSeconds. Both checks stand on their own,
    // so magic that also has spent shots does both.
    run(sequence(delay(start), call({this, [] { AudioMgr::sharedInstance().musicShots(); }}), delay(Volley::kSeconds),
                 call({foes, [foes, &arms] {
                           if (arms.spent != nullptr) foes->catchArrows();
                           if (arms.isMagic) foes->becomeSheep();
                       }})));
}

void ReplayRound::showDeed(Choice choice, bool isTold, const std::function<void()>& goOn) {
    constexpr float kNearlyStill = 0.07f;
    // The slowdown comes before the deed is added: setFightsPace() goes through the children that
    // m_pAbove has by then, so the deed isn't slowed along with them.
    setFightsPace(kNearlyStill);
    // First the normal pace and then goOn, since that may be a strike() that sets a faster one;
    // the other way round it would be lost.
    const auto end = [=, this] {
        setFightsPace(1);
        goOn();
    };
    // The player's men do it, and the others lose heart.
    ItemPiece team = getTeam(m_eOwn).team;
    if (choice == Choice::Riders && !isOnHorse(team.soldierType)) team.soldierType = m_iRiders;
    m_pDeed = m_pAbove->add(
        GreatDeed::create({.choice = choice,
                           .side = m_eOwn,
                           .looks = getLooks(team.roleName, team.soldierType, Colours::Own),
                           .leader = team.hero != nullptr ? getLook(team, Colours::Own).getGreatCharge() : "",
                           .foes = getTeam(other(m_eOwn)).team.soldierType,
                           .ended = {this, end}}),
        {.at = at(0, m_oGround.feet - GreatDeed::kFeet), .z = kShotsZ});
    const GreatDeed::Call shout = GreatDeed::getCall(choice, team);
    if (isTold) m_pHerald->shout(m_eOwn, shout.sign, shout.words);
}

int ReplayRound::countFalling(BattleSide side) const {
    return getSide(m_arrFalling, side);
}

// Keeps three counts together: the men who fall, those left in the team, and the fray. A negative
// number saves men: with 10 falling, -4 leaves 6 and adds 4 to countAfter. Whether the team falls
// was settled in addTeam() and isn't asked again here.
void ReplayRound::shiftLosses(BattleSide side, int more) {
    getSide(m_arrFalling, side) += more;
    std::ranges::find(m_vecTeams, side, &Team::side)->team.countAfter -= more;
    m_pFray->shiftLosses(side, more);
}

void ReplayRound::bleed() {
    // Takes the number and leaves 0, so the blow doesn't count the same men again; a second call
    // finds nothing and returns.
    const int men = std::exchange(getSide(m_arrFalling, m_eOwn), 0);
    if (men <= 0) return;
    getTeam(m_eOwn).army->bleed();
    m_pFray->lose(m_eOwn, men);
    m_pHerald->countLosses(m_eOwn, men, false);
    m_oBled(men);
}

void ReplayRound::holdOn() {
    constexpr float kStill = 0.001f;
    setFightsPace(kStill);
    // They go on doing what they do.
    setFightersPace(1 / kStill);
    int number = 0;
    for (const Ref<Fighter>& one : getFighters()) one->await(number++);
}

// Takes back only the fighters' extra pace. The fight itself still runs at 0.001 until showDeed()
// or strike() sets another, so one of them has to follow.
void ReplayRound::fightOn() {
    setFightersPace(1);
}

// If they storm, what is left until the blow runs twice as fast; the strike in clash() then goes
// back to the normal pace.
void ReplayRound::strike(bool isStorming) {
    constexpr float kAtOnce = 2;
    m_bIsStorming = isStorming;
    setFightsPace(isStorming ? kAtOnce : 1);
    m_pCheers->charge(isStorming);
}

void ReplayRound::makeRoomBelow(bool isNeeded) {
    Eye::makeRoom(*m_pCheers, getParts(), m_pView, m_fGroundsEnd, isNeeded);
}

void ReplayRound::tellSaved(int men) {
    const ItemPiece& own = getTeam(m_eOwn).team;
    const int looks = getLooks(own.roleName, own.soldierType, Colours::Own);
    m_pHerald->tellHowMany(Colours::Own, formatStr("victory/home_%d.png", looks), men, Text::MenSaved);
}

// Changes the pace of all but the cheers and the herald. m_fPace keeps the value for the fray,
// which has a pace beside that of its node, and for clash(), which resets it at the blow.
void ReplayRound::setFightsPace(float pace) {
    m_fPace = pace;
    for (Node* part : std::initializer_list<Node*>{this, m_pField, m_pLitter}) setPace(*part, pace);
    if (m_pView != nullptr) setPace(*m_pView, pace);
    for (const Ref<Node>& part : m_pAbove->getChildren()) {
        // Who speaks, and who listens, does so on the clock.
        if (part != m_pCheers && part != m_pHerald) setPace(*part, pace);
    }
    m_pFray->setPace(pace);
}

std::vector<Ref<Fighter>> ReplayRound::getFighters() const {
    std::vector<Ref<Fighter>> fighters;
    for (const Team& team : m_vecTeams) std::ranges::copy(team.army->getAll(), std::back_inserter(fighters));
    if (m_pStraggler != nullptr) fighters.push_back(m_pStraggler->getBoy());
    return fighters;
}

void ReplayRound::setFightersPace(float pace) {
    // Also those who are still on their way home.
    for (const Ref<Node>& one : m_pField->getChildren()) {
        const bool fights =
            dynamic_cast<Fighter*>(one.get()) != nullptr || dynamic_cast<Battery*>(one.get()) != nullptr;
        if (fights) setPace(*one, pace);
    }
    if (m_pBeast != nullptr) setPace(*m_pBeast, pace);
    setPace(*m_pFray, pace);
    // While they are held this is 0.001 * 1000 = 1; after fightOn() it is 0.001 until the fight's
    // own pace changes.
    m_pFray->setPace(m_fPace * pace);
}

void ReplayRound::addArrival(const Arrival& arrival, const ItemPiece& team) {
    if (!m_pHerald->tellArrival(arrival, team, kArrivalTime)) return;
    AudioMgr::sharedInstance().musicTroopReady();
    for (const Team& one : m_vecTeams) one.army->hideTall(kArrivalTime, one.side == arrival.side);
    // Five clouds rise one after the other, each 0.12 s later than the last: at 0.06, 0.14, 0.22,
    // 0.3 and 0.38 of the width, counted from the newcomers' edge.
    for (int i = 0; i < 5; ++i) {
        const auto step = static_cast<float>(i);
        addOnGround(at(mirror(arrival.side, 0.06f + 0.08f * step), m_oGround.feet),
                    makeEffect({.animation = m_oGround.dust, .secondsPerFrame = 0.12f, .wait = 0.12f * step}), 2);
    }
}

// At most one voice is heard: in the last round a skill that findHelp() finds, or else a shout by
// the stronger side, and that only if its foes are wiped out while some of its own are left. An
// arrival silences both.
void ReplayRound::addCry(const RoundOptions& options) {
    const BattleSide stronger = getStronger(options.piece);
    const ItemPiece& team = getSide(options.piece, stronger);
    const ItemPiece& foe = getSide(options.piece, other(stronger));
    // His skill ends the fight. Whoever has just come has the round's attention.
    const bool strikes = !options.arrival && m_bIsLast;
    const BaseSkill* skill = strikes ? findHelp(team, foe) : nullptr;
    if (skill != nullptr) return addSkill(stronger, *skill);
    if (!options.arrival && foe.countAfter <= 0 && team.countAfter > 0) addCall(stronger, options);
}

void ReplayRound::addCall(BattleSide side, const RoundOptions& options) {
    ItemPiece winner = getSide(options.piece, side);
    if (getTeam(side).army->hasRiders()) winner.soldierType = getSide(options.luggage, side).riders;
    const Text shout =
        chooseShout({winner, getSide(options.piece, other(side)), options.haveBegun(side), options.look, side});
    const auto tell = [=, this, sign = getArms(winner.soldierType).sign] { m_pHerald->shout(side, sign, shout); };
    constexpr float kUntilSeen = 0.3f;
    // A shout that tells how it went would give the end away, so it waits until 0.3 s after the
    // blow; others come when the teams are in their places.
    run(sequence(delay(tellsHowItWent(shout) ? getBlowTime() + kUntilSeen : m_fWait + kWay), call({this, tell})));
}

// The flag makes the hit in clash() shake harder than a plain one. skill is kept by reference
// until it is told, so it has to outlive the delay.
void ReplayRound::addSkill(BattleSide side, const BaseSkill& skill) {
    m_bIsSkilful = true;
    const auto tell = [=, this, &skill] { m_pHerald->tellSkill(side, getTeam(side).team, skill); };
    run(sequence(delay(getBlowTime() - kBeforeBlow), call({this, tell})));
}

void ReplayRound::tellEnd(const std::string& text, const char* sign, Colours colours) {
    // Where the battle only seems won the herald tells the same words another way, and after
    // kTooEarly a sound and a shake break in.
    if (!m_bSeemsWon) return m_pHerald->tellEnd(text, sign, colours);
    m_pHerald->tellTooEarly(text, sign, colours, kTooEarly);
    run(sequence(delay(kTooEarly), call({this, [] { AudioMgr::sharedInstance().musicFallen(); }}), shake(14)));
}

void ReplayRound::addOnGround(Point feet, const Ref<Sprite>& effect, float scale, Node* ground) {
    if (effect == nullptr) return;
    (ground != nullptr ? ground : this)
        ->add(effect, {.at = feet, .z = kDust, .anchor = {0.5f, kGround}, .scale = scale});
}

void ReplayRound::dropArms(BattleSide side) {
    // Before those who sit there.
    constexpr Point kPlace{-140, -30};
    addOnGround(m_oGround.at(side, kPlace), makeEffect({.animation = "siwang", .secondsPerFrame = 0.1f, .stays = true}),
                1.1f, m_pLitter);
}

// Runs once, from the defender's sequence, when the losses have been counted. It sends each team
// on its way, then starts at most one finale, and calls m_oMet whatever the round has brought.
void ReplayRound::finish() {
    if (m_bIsLast) m_pCheers->fallSilent();
    const bool isDecided =
        m_bIsLast || std::ranges::any_of(m_vecTeams, [](const Team& team) { return team.falls || team.flees; });
    for (const Team& team : m_vecTeams) {
        if (team.falls || team.flees) {
            lose(team);
        } else if (m_bIsLast) {
            if (!hasFinale()) team.army->triumph();
        } else {
            if (isDecided) team.army->cheer(kJoy);
            const bool yields = !isDecided && isStronger(getTeam(other(team.side)).team, team.team);
            run(sequence(delay(isDecided ? kJoy : kMoreBlows),
                         call({team.army, [army = team.army, yields] { army->stepBack(yields); }})));
        }
    }
    if (m_bIsLast && isDecided) m_pFray->rout(getBeaten().side);
    // The branches exclude one another, so the outcome is told once: beginDuel() and fellBeast()
    // tell it themselves, later.
    if (m_pDuel != nullptr) {
        beginDuel();
    } else if (m_bBeastFalls) {
        fellBeast();
    } else if (m_pBeast != nullptr && m_bIsLast) {
        m_pBeast->triumph();
        tellOutcome();
    } else if ((m_bIsLast || m_bSeemsWon) && isDecided) {
        tellOutcome();
    }
    m_oMet();
}

// There are two ways to lose. Those who only flee raise dust and run at once. Those who fall run
// 0.4 s later, or lie there until others take their place, and their arms are dropped unless a
// duel follows.
void ReplayRound::lose(const Team& team) {
    constexpr float kOnGround = 0.4f;
    constexpr float kRunning = 2.2f;
    if (!team.falls) {
        addOnGround(at(mirror(team.side, 0.3f), m_oGround.feet),
                    makeEffect({.animation = m_oGround.dust, .secondsPerFrame = 0.1f}), 1.6f);
        team.army->flee(m_bIsLast ? kLastFlight : kFlight);
        return AudioMgr::sharedInstance().musicFlight();
    }
    if (m_pDuel == nullptr) dropArms(team.side);
    // Where others take their place they lie there until those come.
    if (!team.leaves)
        run(sequence(delay(kOnGround), call({team.army, [army = team.army] { army->runForLife(kRunning); }})));
    AudioMgr::sharedInstance().musicFallen();
}

void ReplayRound::addDuel() {
    const auto falls = std::ranges::find(m_vecTeams, true, &Team::falls);
    if (falls == m_vecTeams.end()) return;
    const Team& winner = getTeam(other(falls->side));
    // Both leaders have to be there and one side has to stand; if both fall there is nobody to win
    // it.
    if (winner.falls || winner.team.hero == nullptr || falls->team.hero == nullptr) return;
    m_pDuel =
        m_pAbove->add(Duel::create({.winner = getLook(winner.team, getColours(winner.team, winner.side, m_eOwn)),
                                    .loser = getLook(falls->team, getColours(falls->team, falls->side, m_eOwn)),
                                    .winners = winner.side,
                                    .horse = winner.army->getLeadersPlace(),
                                    .ground = m_oGround,
                                    .light = getLight(m_eLook),
                                    .hasGate = m_eLook == FieldLook::VarnsCamp && falls->side == BattleSide::Defence}),
                      {.z = kCaller});
}

void ReplayRound::beginDuel() {
    constexpr float kStepsBack = 0.4f;
    for (const Team& team : m_vecTeams) team.army->lookOn(kStepsBack);
    const Team& own = getTeam(m_eOwn);
    const bool looksOn = m_pStraggler != nullptr && !own.falls;
    // He is let go and forgotten in one step, so leave() doesn't send him off a second time.
    if (looksOn) std::exchange(m_pStraggler, nullptr)->leave();
    m_pDuel->begin(looksOn ? Straggler::getLooks(getLooks(own.team.roleName, own.team.soldierType, Colours::Own)) : 0);
    if (m_oDecided) run(sequence(delay(Duel::kUntilBlow), call({this, [this] { m_oDecided(); }})));
    run(sequence(delay(Duel::kUntilDecided), call({this, &ReplayRound::tellOutcome})));
}

float ReplayRound::getFinaleTime() const {
    constexpr float kLies = 2.6f;
    if (m_bBeastFalls) return WarBeast::kFalls + kLies;
    return m_pDuel != nullptr ? Duel::kSeconds : 0;
}

// Goes from the special cases to the general one, and the order matters: past the first three
// returns, a beaten side that hasn't fallen can only be the player's own.
void ReplayRound::tellOutcome() {
    const Team& beaten = getBeaten();
    if (m_bBeastFalls)
        return tellEnd(TranslateUI(Text::MammothIsTame), "emblem/mammoth.png", getColours(other(beaten.side), m_eOwn));
    // Some of them are left, and have had enough. Whoever is robbed may still have as many as the robbers.
    if (!beaten.falls && beaten.side != m_eOwn && beaten.side == BattleSide::Defence) {
        const bool isRobbed = !beaten.team.roleName.empty();
        return tellEnd(TranslateUI(isRobbed ? Text::TheyGiveLoot : Text::TheySurrender), "battle/truce.png",
                       Colours::Own);
    }
    if (!beaten.falls && beaten.side != m_eOwn)
        return tellEnd(TranslateUI(Text::AttackersHaveFled), "battle/truce.png", Colours::Own);
    const Team& winner = getTeam(other(beaten.side));
    if (!beaten.falls)
        return tellEnd(TranslateUI(Text::WeLostTooMany), "battle/truce.png", getColours(winner.side, m_eOwn));
    tellEnd(tellWinner(winner.team.roleName), "battle/front.png", getColours(winner.side, m_eOwn));
}

void ReplayRound::interrupt() {
    for (const Team& team : m_vecTeams) team.army->showLeader();
    AudioMgr::sharedInstance().musicCheer();
    run(shake(10));
}

// The first that can use a touch gets it: an order that is due, the herald's words, a deed, the
// duel, and last the cheers. The result is false whoever took it.
bool ReplayRound::touchBegan(const Touch& touch) {
    if (m_pCheers->giveOrder()) return false;
    if (m_pHerald->burst(touch.location)) {
        interrupt();
    } else if (m_pDeed != nullptr) {
        m_pDeed->pass();
    } else if (m_pDuel == nullptr || !m_pDuel->answer(touch.location)) {
        m_pCheers->answer(touch.location);
    }
    return false;
}

// The next round gets these as options.survivors: addFray() and addBeast() go on with what they
// find there and make nothing anew.
Survivors ReplayRound::getSurvivors() const {
    const Army& attackers = *getTeam(BattleSide::Attack).army;
    const Army& defenders = *getTeam(BattleSide::Defence).army;
    return {{attackers.getSurvivors(), defenders.getSurvivors()},
            {attackers.findLeader(), defenders.findLeader()},
            m_pFray,
            m_pBeast};
}

void ReplayRound::leave() {
    // The field outlives this round, with those who still stand in it, so no changed pace may be
    // left on them.
    setFightsPace(1);
    setFightersPace(1);
    m_pSurroundings->leave();
    if (m_pStraggler != nullptr) m_pStraggler->leave();
    for (const Team& team : m_vecTeams) team.army->leave(team.leaves);
    if (m_pAbove != this) m_pAbove->removeAll();
    removeFromParent();
}

// Stops all that the army had planned, its part of clash() too. As finish() is in the defender's
// part, it doesn't come if they withdraw before it is due.
void ReplayRound::withdraw(BattleSide side, float seconds) {
    Army* army = getTeam(side).army;
    army->stopAllActions();
    army->hideSign();
    army->runForLife(seconds);
    m_pFray->rout(side);
}

void ReplayRound::chase(BattleSide winners, float stare, float run) {
    this->run(sequence(delay(stare), call({this, [=, this] { m_pFray->rout(other(winners)); }})));
    for (const Team& team : m_vecTeams) {
        Army* army = team.army;
        // Ends what is left of clash() for this army, so no blow can fall in the middle of the
        // chase.
        army->stopAllActions();
        army->stare(stare, false);
        const auto leave = [=, wins = team.side == winners] { wins ? army->pursue(run) : army->runForLife(run); };
        army->run(sequence(delay(stare), call({army, leave})));
    }
}

void ReplayRound::hideSigns() {
    for (const Team& team : m_vecTeams) team.army->hideSign();
}

void ReplayRound::showEnd(const BattleVerdict& verdict, const OfBoth<FallenMen>& fallen) {
    const BattleSide winners = verdict.haveAttackersWon ? BattleSide::Attack : BattleSide::Defence;
    const Team& winner = getTeam(winners);
    const Team& beaten = getTeam(other(winners));
    const bool isLed = winner.team.hero != nullptr && !winner.falls && !winner.flees;
    if (m_pDuel != nullptr) m_pDuel->leave();
    // Touches and getFinaleTime() still look at the pointer, so it is cleared as soon as the duel
    // has been sent off.
    m_pDuel = nullptr;
    if (m_pHaze != nullptr) m_pHaze->setVisible(false);
    if (isLed) {
        // Most of his men leave the field to him.
        winner.army->goHome(kUntilLeader);
        // Only when they have gone home is the field emptied and touch turned off; where no leader
        // has won, the field and touch stay as they are.
        run(sequence(delay(kUntilLeader), call({this, [this] {
                                                    m_pField->removeAll();
                                                    if (m_pLitter != this) m_pLitter->removeAll();
                                                    setTouchEnabled(false);
                                                }})));
    }
    const auto getParty = [this](const Team& team) {
        return Ending::Party{team.side, getColours(team.team, team.side, m_eOwn), team.team, !team.falls};
    };
    add(Ending::create(getParty(winner), getParty(beaten), isLed, getLight(m_eLook)), {.z = kEndingZ});
    m_pAbove->add(EndRibbon::create(verdict, winners == m_eOwn, fallen, 0.64f * getWidth()),
                  {.at = at(0.5f, kEndY), .z = kLost});
}
