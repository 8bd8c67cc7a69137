#include "replay/ReplayRound.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseSkill.h"
#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/Army.h"
#include "replay/EndRibbon.h"
#include "replay/Reserve.h"
#include "replay/RoundClock.h"
#include "replay/Shake.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/widgets/Effects.h"

namespace {

// How long the teams take for each part of a round.
constexpr float kWay = 0.75f;
constexpr float kPause = 0.75f;
constexpr float kStroke = 0.1875f;
/// The last part of the pause, when they start to run.
constexpr float kRun = 0.35f;
/// What a fallen team adds to the round.
constexpr float kFall = 0.4f;

/// Far behind, by the camps.
constexpr float kReserveY = 0.5f;
// Of the window.
constexpr float kCallY = 0.615f;
constexpr float kLossesUp = 0.29f;
// Of the band that a call stands on.
constexpr float kCallWidth = 0.62f;
constexpr float kSignX = 0.12f;
constexpr float kLeaderHeight = 1.9f;
/// Where things stand on the pictures of dust and of what is left of the fallen, from below.
constexpr float kGround = 0.16f;

constexpr int kShots = 22;
constexpr float kShotSeconds = 0.45f;
constexpr float kShotInterval = 0.04f;
constexpr float kShotAngle = 42;

constexpr float kFlight = 0.8f;
/// After their foe has gone.
constexpr float kJoy = 0.85f;
constexpr float kUntilTriumph = 2.5f;

/// Above the winners, as a share of the window.
constexpr float kEndY = 0.6f;

enum Order : int { kReserve = 1, kDust, kTeams, kBurst, kBanners, kCaller, kShotsZ, kLost };

/// From -1 to 1, the same each time.
float scatter(int i) {
    constexpr int kPattern[] = {0, 7, -5, 3, -9, 9, -2, 5};
    return static_cast<float>(kPattern[static_cast<size_t>(i) % std::size(kPattern)]) / 9;
}

/// Whether a team has fought the round before and stands there. Nobody sees traps, towers and walls come.
bool isThere(const ItemPiece& team, const ItemPiece* before) {
    if (before == nullptr || team.teamId == 0) return true;
    return before->teamId == team.teamId && before->countAfter > 0 && !before->flees;
}

/// What a team shouts when it is about to win, and the sign before it.
struct Cry {
    std::string sign;
    std::string words;
    /// Whose skill it is; null where the soldiers shout.
    const HeroX* hero = nullptr;
};

/// As a skill's effect tells: it helps this class, against that one; 9 means all. Siege engines are a class of their
/// own.
bool helps(const BaseSkill& skill, const ItemPiece& team, const ItemPiece& foe) {
    constexpr int kAll = 9;
    constexpr int kEngines = 8;
    const auto getClass = [](int soldierType) {
        const SoldierKind kind{soldierType};
        return kind.grade() == 3 ? kEngines : kind.soldierClass();
    };
    const int own = skill.getEffectType() / 100;
    const int other = skill.getEffectType() / 10 % 10;
    return (own == kAll || own == getClass(team.soldierType)) && (other == kAll || other == getClass(foe.soldierType));
}

/// What soldiers shout when they win a round: something that fits what happens in it.
Text getShout(const Arms& arms, const ItemPiece& winner, const ItemPiece& loser, bool haveBegun) {
    std::vector<Text> shouts;
    if (haveBegun) {
        shouts = {Text::WeAreThrough, Text::OnceMore};
    } else {
        shouts = {arms.call};
        if (isManned(loser.soldierType) && SoldierKind{loser.soldierType}.soldierClass() == 3)
            shouts = {Text::OffTheirHorses};
        if (isManned(loser.soldierType) && getArms(loser.soldierType).shot != nullptr && arms.shot == nullptr)
            shouts.push_back(Text::BelowTheirArrows);
    }
    if (winner.countBefore >= 6 * loser.countBefore) shouts.push_back(Text::IsThatAllOfYou);
    if (winner.countBefore <= 2 * loser.countBefore) shouts.push_back(Text::NotAStepBack);
    return shouts[static_cast<size_t>(winner.countBefore + loser.countBefore) % shouts.size()];
}

/// The leader's skill decides the battle, his soldiers all other rounds. Who has won the one before is on his way.
Cry getCry(const ItemPiece& winner, const ItemPiece& loser, const ItemPiece* before, bool isLast) {
    if (isLast && winner.hero != nullptr) {
        for (const int id : {winner.hero->getSkillId0(), winner.hero->getSkillId1(), winner.hero->getSkillId2()}) {
            const BaseSkill* skill = rowsOf<BaseSkill>().find(id);
            if (skill != nullptr && helps(*skill, winner, loser))
                return {formatStr("%d.png", id), skill->getName() + "!", winner.hero.get()};
        }
    }
    const Arms& arms = getArms(winner.soldierType);
    const bool haveBegun = before != nullptr && before->teamId == winner.teamId && winner.teamId != 0;
    if (SoldierKind{loser.soldierType}.isTrap()) return {arms.sign, TranslateUI(Text::WeAreThrough)};
    return {arms.sign, TranslateUI(getShout(arms, winner, loser, haveBegun))};
}

}  // namespace

float ReplayRound::getLength(const BattlePiece& piece, bool isFirst) {
    const bool falls = piece.attacker.countAfter <= 0 || piece.defender.countAfter <= 0;
    return RoundClock::kRound + (falls ? kFall : 0) + (isFirst ? kBannerTime : 0);
}

bool ReplayRound::init(const RoundOptions& options) {
    setContentSize(BMLayout::size());
    m_oMet = options.met;
    m_bIsLast = options.after == nullptr;
    if (options.before == nullptr) {
        m_fWait = kBannerTime;
        add(makeEffect({.animation = "kaishi"}), {.at = at(0.5f, 0.5f), .z = kBanners});
    }
    const auto& [stage, attacker, defender] = options.piece;
    m_fFeet = options.feet;
    m_eOwn = options.own;
    for (const BattleSide side : kBothSides) addTeam(side, options);
    if (Army::doMeet(*m_vecTeams[0].army, *m_vecTeams[1].army)) {
        addBlows(0.5f);
    } else {
        // From afar.
        for (const BattleSide side : kBothSides) {
            const ItemPiece& team = getSide(options.piece, side);
            if (team.countAfter < team.countBefore) addBlows(mirror(side, 0.27f));
        }
    }
    const bool attackerFalls = attacker.countAfter <= 0;
    const bool defenderFalls = defender.countAfter <= 0;
    if (defenderFalls && !attackerFalls) addCall(BattleSide::Attack, options);
    if (attackerFalls && !defenderFalls) addCall(BattleSide::Defence, options);
    return true;
}

void ReplayRound::addBlows(float x) {
    struct Blow {
        /// From the fight's middle.
        Point place;
        float scale;
        float wait;
    };
    // The heaviest comes when the swords ring.
    constexpr Blow kBlows[] = {{{0, -0.08f}, 0.42f, 0},        {{0.01f, 0.01f}, 0.5f, 0.07f},
                               {{-0.01f, 0.09f}, 0.4f, 0.13f}, {{0, -0.03f}, 0.75f, kStroke},
                               {{0.01f, 0.06f}, 0.4f, 0.27f},  {{0, -0.06f}, 0.45f, 0.36f}};
    const float met = m_fWait + kWay + kPause + kStroke;
    for (const Blow& blow : kBlows) {
        add(makeEffect({.animation = "bao1", .secondsPerFrame = 0.1f, .wait = met + blow.wait}),
            {.at = at(x + blow.place.x, m_fFeet + kFightUp + blow.place.y), .z = kBurst, .scale = blow.scale});
    }
    addBelow(BattleSide::Attack, x, makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f, .wait = met}), 2);
}

void ReplayRound::addTeam(BattleSide side, const RoundOptions& options) {
    const ItemPiece& team = getSide(options.piece, side);
    const ItemPiece& foe = getSide(options.piece, other(side));
    const Colours colours = getColours(side, options.own);
    add(Reserve::create(side, colours, team), {.at = at(mirror(side, 0), kReserveY), .z = kReserve});
    Army* army = add(Army::create({.side = side,
                                   .colours = colours,
                                   .team = team,
                                   .foe = foe,
                                   .fallen = options.fallen,
                                   .depth = options.depth,
                                   .isCounted = options.areCounted}),
                     {.at = at(mirror(side, kCampX), m_fFeet), .z = kTeams});
    const bool leaves = options.after != nullptr && !isThere(getSide(*options.after, side), &team);
    const bool flees = m_bIsLast ? side != options.winners && team.teamId != 0 : team.flees;
    m_vecTeams.push_back({side, army, team.countAfter <= 0, flees, leaves});
    if (options.before == nullptr) army->shout(kBannerTime);
    if (!isThere(team, options.before != nullptr ? &getSide(*options.before, side) : nullptr)) army->march(kWay);
    army->run(clash(side, army, team));
    // At their feet, and behind those who run.
    for (int i = 0; i < (army->runs() ? 4 : 1); ++i) {
        const auto step = static_cast<float>(i);
        const float wait = m_fWait + kWay + (i > 0 ? kPause - kRun + 0.09f * step : 0);
        addBelow(side, kCampX + 0.05f * step,
                 makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f, .wait = wait}), 1.6f);
    }
    // Who only takes the blow has no power of his own.
    if (const char* shot = getArms(team.soldierType).shot; shot != nullptr && team.powerBefore >= 0)
        addShots(side, shot);
}

Ref<Action> ReplayRound::clash(BattleSide side, Army* army, const ItemPiece& team) {
    const bool isAttacker = side == BattleSide::Attack;
    const int lost = team.countBefore - team.countAfter;
    const auto strike = [this, side, army, lost, countAfter = team.countAfter] {
        army->strike();
        army->setCount(countAfter);
        if (lost > 0) showLosses(side, lost);
    };
    const auto hit = [this] {
        AudioMgr::sharedInstance().musicSwordCollide();
        getParent()->run(shake(7));
    };
    const auto ring = isAttacker ? call({this, hit}) : Ref<Action>();
    const auto end = isAttacker ? Ref<Action>() : call({this, &ReplayRound::finish});
    return sequence(delay(m_fWait + kWay), call({army, &Army::raiseWeapons}), delay(kPause - kRun),
                    call({army, [army] { army->charge(kRun + kStroke); }}), delay(kRun + kStroke), call({army, strike}),
                    delay(kStroke), ring, delay(2 * kStroke), end);
}

void ReplayRound::addShots(BattleSide side, const char* picture) {
    const Point from = getFightPlace(side) + Point{forward(side, BMLayout::toUnits(60)), 0};
    const Point to = getFightPlace(other(side)) - Point{forward(side, BMLayout::toUnits(20)), 0};
    const float start = m_fWait + kWay + 0.2f;
    const float spread = BMLayout::toUnits(90);
    for (int i = 0; i < kShots; ++i) {
        Sprite* shot = add(Sprite::create(picture),
                           {.at = from + Point{scatter(i + 2), scatter(i)} * spread, .z = kShotsZ, .scale = 1.3f});
        if (shot == nullptr) return;
        shot->setFlipX(side == BattleSide::Defence);
        shot->setRotation(forward(side, -kShotAngle));
        shot->setVisible(false);
        const Point end = to + Point{scatter(i + 3), scatter(i + 5)} * spread;
        const float height = BMLayout::toUnits(170 + 50 * scatter(i + 1));
        const Point third = (end - from) / 3;
        const Curve way{from + Point{third.x, height}, end + Point{-third.x, height}, end};
        shot->run(sequence(delay(start + kShotInterval * static_cast<float>(i)), ::show(),
                           together(curveTo(kShotSeconds, way), rotateTo(kShotSeconds, forward(side, kShotAngle))),
                           removeSelf()));
    }
    run(sequence(delay(start), call({this, [] { AudioMgr::sharedInstance().musicShots(); }})));
}

void ReplayRound::addCall(BattleSide side, const RoundOptions& options) {
    const Cry cry = getCry(getSide(options.piece, side), getSide(options.piece, other(side)),
                           options.before != nullptr ? &getSide(*options.before, side) : nullptr, m_bIsLast);
    const float width = getWidth();
    Sprite* band = add(createInColours("call", getColours(side, m_eOwn)), {.z = kCaller});
    band->setPassesOpacity(true);
    const Point sign = band->at(mirror(side, kSignX), 0.5f);
    if (cry.hero != nullptr) {
        if (const Ref<Sprite> face = getHeroSprite(cry.hero->getBaseHeroId(), cry.hero->getLevel()))
            band->add(face, {.at = sign, .scale = kLeaderHeight * band->getHeight() / face->getHeight()});
        band->add(Sprite::create(cry.sign), {.at = band->at(mirror(side, 1 - kSignX), 0.5f), .scale = 1.1f});
        shineOn(side);
    } else {
        band->add(Sprite::create(cry.sign), {.at = sign, .scale = 1.4f});
    }
    band->add(Label::create(cry.words, {.font = "Title", .size = 42, .maxWidth = kCallWidth * band->getWidth()}),
              {.at = band->at(mirror(side, cry.hero != nullptr ? 0.53f : 0.56f), 0.5f)});
    const float y = kCallY * getHeight();
    const auto stop = [&](float x) { return Point{mirror(side, x) * width, y}; };
    band->setPosition(stop(-0.5f));
    band->run(sequence(delay(m_fWait + kWay), sineOut(moveTo(0.25f, stop(0.48f))), moveTo(1.25f, stop(0.52f)),
                       together(sineIn(moveTo(0.3f, stop(1.2f))), fadeOut(0.3f)), removeSelf()));
}

void ReplayRound::shineOn(BattleSide side) {
    const float met = m_fWait + kWay + kPause - kRun;
    const auto light = add(makeLightBurst(560, met), {.at = getFightPlace(side), .z = kDust});
    light->setVisible(false);
    light->run(sequence(delay(met), ::show()));
}

void ReplayRound::showLosses(BattleSide side, int lost) {
    Sprite* plate =
        add(Sprite::create("state/fallen.png"), {.at = at(mirror(side, 0.3f), m_fFeet + kLossesUp), .z = kLost});
    const TextStyle style{.font = "Title", .size = 26, .maxWidth = 0.62f * plate->getWidth()};
    plate->add(Label::create("-" + std::to_string(lost), style), {.at = plate->at(0.64f, 0.5f)});
    plate->setPassesOpacity(true);
    plate->setScale(0.6f);
    plate->run(sequence(scaleTo(0.12f, 1.8f), scaleTo(0.08f, 1.4f), delay(0.5f), fadeOut(0.3f), removeSelf()));
    plate->run(sineOut(moveBy(1, {0, BMLayout::toUnits(64)})));
}

void ReplayRound::addBelow(BattleSide side, float x, const Ref<Sprite>& effect, float scale, float up) {
    if (effect == nullptr) return;
    const Point feet = at(mirror(side, x), m_fFeet + up);
    add(effect, {.at = {feet.x, feet.y + (0.5f - kGround) * scale * effect->getHeight()}, .z = kDust, .scale = scale});
}

void ReplayRound::finish() {
    AudioMgr& audio = AudioMgr::sharedInstance();
    const bool isDecided = std::ranges::any_of(m_vecTeams, [](const Team& team) { return team.falls || team.flees; });
    for (const Team& team : m_vecTeams) {
        Army* army = team.army;
        if (team.falls) {
            // As large as the men were who held them.
            for (const Point place : {Point{0.16f, 0.03f}, {0.27f, -0.005f}}) {
                const auto arms =
                    makeEffect({.animation = "siwang", .secondsPerFrame = 0.1f, .wait = 0.8f * place.x, .stays = true});
                addBelow(team.side, place.x, arms, 0.6f, place.y);
            }
            army->setVisible(false);
            audio.musicFallen();
        } else if (team.flees) {
            addBelow(team.side, 0.3f, makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f}), 1.6f);
            army->flee(kFlight);
            audio.musicFlight();
        } else {
            if (isDecided) army->cheer(m_bIsLast ? kUntilTriumph : kJoy);
            if (isDecided && m_bIsLast) continue;
            const auto stepBack = [army, leaves = team.leaves] { army->stepBack(leaves); };
            army->run(sequence(delay(isDecided ? kJoy : 0.1f), call({army, stepBack})));
        }
    }
    m_oMet();
}

void ReplayRound::triumph(BattleSide winners) {
    for (const Team& team : m_vecTeams) {
        if (team.side == winners && !team.falls && !team.flees) team.army->triumph();
    }
}

void ReplayRound::showEnd(const BattleVerdict& verdict) {
    triumph(verdict.haveAttackersWon ? BattleSide::Attack : BattleSide::Defence);
    add(EndRibbon::create(verdict, verdict.haveAttackersWon == (m_eOwn == BattleSide::Attack), 0.64f * getWidth()),
        {.at = at(0.5f, kEndY), .z = kLost});
}
