#include "replay/ReplayRound.h"

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/Effects.h"
#include "replay/EndRibbon.h"
#include "replay/RoundClock.h"
#include "replay/TeamCard.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NamePlate.h"

namespace {

// How long the teams take for each part of a round.
constexpr float kWay = 0.75f;
constexpr float kPause = 0.75f;
constexpr float kStroke = 0.1875f;
/// What a fallen team adds to the round.
constexpr float kFall = 0.4f;

constexpr float kCallY = 0.6f;
/// Of the words that follow a sign.
constexpr float kCallWidth = 0.45f;
/// Where things stand on the pictures of dust and of what is left of the fallen, from below.
constexpr float kGround = 0.16f;

constexpr int kShots = 6;
constexpr float kShotSeconds = 0.4f;
constexpr float kShotInterval = 0.05f;
constexpr float kShotAngle = 32;

constexpr int kHops = 4;
constexpr float kHop = 16;
constexpr float kHopSeconds = 0.2f;

/// Dust rises behind the cards, for their counts have to be read.
enum Order : int { kDust = 2, kTeams, kBurst, kBanners, kBand = 7, kCaller, kShotsZ, kLost };

/// From -1 to 1, the same each time.
float scatter(int i) {
    constexpr int kPattern[] = {0, 7, -5, 3, -9, 9, -2, 5};
    return static_cast<float>(kPattern[static_cast<size_t>(i) % std::size(kPattern)]) / 9;
}

/// To the left, to the right, and upright again.
Ref<Action> shake() {
    constexpr float kSeconds = kStroke / 2;
    return sequence(rotateTo(kSeconds, -5), rotateTo(kSeconds, 5), rotateTo(kSeconds, -3), rotateTo(kSeconds, 0));
}

}  // namespace

float ReplayRound::getLength(const BattlePiece& piece, bool isFirst) {
    const bool falls = piece.attacker.countAfter <= 0 || piece.defender.countAfter <= 0;
    return RoundClock::kRound + (falls ? kFall : 0) + (isFirst ? kBannerTime : 0);
}

bool ReplayRound::init(const RoundOptions& options) {
    setContentSize(BMLayout::size());
    m_oMet = options.met;
    if (options.isFirst) {
        m_fWait = kBannerTime;
        add(makeEffect({.animation = "kaishi"}), {.at = at(0.5f, 0.5f), .z = kBanners});
    }
    add(makeEffect({.animation = "bao1", .secondsPerFrame = 0.125f, .wait = m_fWait + kWay + kPause + 2 * kStroke}),
        {.at = at(0.5f, 0.462f), .z = kBurst, .scale = 1.75f});
    const auto& [stage, attacker, defender] = options.piece;
    addTeam(BattleSide::Attack, attacker, options.starts[0]);
    addTeam(BattleSide::Defence, defender, options.starts[1]);
    const bool attackerFalls = attacker.countAfter <= 0;
    const bool defenderFalls = defender.countAfter <= 0;
    if (defenderFalls && !attackerFalls) addCall(BattleSide::Attack, attacker, defender);
    if (attackerFalls && !defenderFalls) addCall(BattleSide::Defence, defender, attacker);
    return true;
}

void ReplayRound::addTeam(BattleSide side, const ItemPiece& team, Point start) {
    TeamCard* card = add(TeamCard::create(side, team), {.at = start, .z = kTeams});
    card->grow(m_fWait, kWay);
    card->run(clash(side, card, team));
    m_vecTeams.push_back({side, card, team.countAfter <= 0, team.flees});
    addBelow(side, makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f, .wait = m_fWait + kWay}), 1.6f);
    // Who only takes the blow has no power of his own.
    if (const char* shot = getArms(team.soldierType).shot; shot != nullptr && team.powerBefore >= 0)
        addShots(side, shot);
}

Ref<Action> ReplayRound::clash(BattleSide side, TeamCard* card, const ItemPiece& team) {
    const Point place = getFightPlace(side);
    const Point middle{(getWidth() - forward(side, card->getWidth())) / 2, place.y};
    // Along the edge of the screen.
    const float edge = mirror(side, 0) * getWidth();
    const Curve way{{edge, card->getPosition().y}, {edge, place.y}, place};
    const bool isAttacker = side == BattleSide::Attack;
    const int lost = team.countBefore - team.countAfter;
    const auto strike = [this, side, card, lost, countAfter = team.countAfter] {
        card->setCount(countAfter);
        if (lost > 0) showLosses(side, lost, card->getPosition());
    };
    const auto ring = isAttacker ? call({this, [] { AudioMgr::sharedInstance().musicSwordCollide(); }}) : Ref<Action>();
    const auto end = isAttacker ? Ref<Action>() : call({this, &ReplayRound::finish});
    return sequence(delay(m_fWait), curveTo(kWay, way), delay(kPause), moveTo(kStroke, middle), call({card, strike}),
                    moveTo(kStroke, place), ring,
                    together(sequence(fadeOut(kStroke), fadeIn(kStroke)), lost > 0 ? shake() : Ref<Action>()), end);
}

void ReplayRound::addShots(BattleSide side, const char* picture) {
    const Point from = getFightPlace(side) + Point{forward(side, BMLayout::toUnits(60)), 0};
    const BattleSide other = side == BattleSide::Attack ? BattleSide::Defence : BattleSide::Attack;
    const Point to = getFightPlace(other) - Point{forward(side, BMLayout::toUnits(20)), 0};
    const float start = m_fWait + kWay + 0.2f;
    const float spread = BMLayout::toUnits(30);
    for (int i = 0; i < kShots; ++i) {
        Sprite* shot = add(Sprite::create(picture), {.at = from + Point{0, spread * scatter(i)}, .z = kShotsZ});
        if (shot == nullptr) return;
        shot->setFlipX(side == BattleSide::Defence);
        shot->setRotation(forward(side, -kShotAngle));
        shot->setVisible(false);
        const Point end = to + Point{scatter(i + 3), scatter(i + 5)} * spread;
        const float height = BMLayout::toUnits(94 + 24 * scatter(i + 1));
        const Point third = (end - from) / 3;
        const Curve way{from + Point{third.x, height}, end + Point{-third.x, height}, end};
        shot->run(sequence(delay(start + kShotInterval * static_cast<float>(i)), ::show(),
                           together(curveTo(kShotSeconds, way), rotateTo(kShotSeconds, forward(side, kShotAngle))),
                           removeSelf()));
    }
    run(sequence(delay(start), call({this, [] { AudioMgr::sharedInstance().musicShots(); }})));
}

void ReplayRound::addCall(BattleSide side, const ItemPiece& winner, const ItemPiece& loser) {
    const float width = getWidth();
    const float y = kCallY * getHeight();
    const Arms& arms = getArms(winner.soldierType);
    Node* caller = add(Node::create(), {.at = {mirror(side, -0.1f) * width, y}, .z = kCaller});
    caller->setPassesOpacity(true);
    const Sprite* sign = caller->add(Sprite::create(arms.sign), {.scale = 1.5f});
    // The words follow it.
    const float gap = sign != nullptr ? sign->getWidth() : 0;
    const bool wereTrapped = SoldierKind{loser.soldierType}.isTrap();
    caller->add(Label::create(TranslateUI(wereTrapped ? Text::WeAreThrough : arms.call),
                              {.font = "Title", .size = 34, .maxWidth = kCallWidth * width}),
                {.at = {forward(side, -gap), 0}, .anchor = {mirror(side, 1), 0.5f}});
    caller->run(sequence(delay(m_fWait + kWay), moveTo(0.25f, {width / 2, y}),
                         moveTo(1.25f, {mirror(side, 0.765f) * width, y}), fadeOut(1.05f), removeSelf()));
    Sprite* band = add(Sprite::create("AdrMain/rep_text_bg.png"), {.z = kBand});
    band->setScale(1.8f, 1.2f);
    band->setPosition({mirror(side, 1) * width + forward(side, band->getBoundingBox().width / 2), y});
    const auto slide = [side, width](float seconds, float share) {
        return moveBy(seconds, {forward(side, -share * width), 0});
    };
    band->run(
        sequence(delay(m_fWait + 1.15f), slide(0.15f, 0.85f), slide(1.5f, 0.3f), slide(0.15f, 0.85f), removeSelf()));
}

void ReplayRound::showLosses(BattleSide side, int lost, Point card) {
    const Point below{0, BMLayout::toUnits(-52)};
    Node* plate = add(
        NamePlate::create("-" + std::to_string(lost), {.font = "Helvetica-Bold", .size = 50, .color = kOnBoard.bad}),
        {.at = card + below, .z = kLost, .scale = 0.4f});
    plate->setPassesOpacity(true);
    // It goes back with the card.
    plate->run(moveTo(kStroke, getFightPlace(side) + below));
    plate->run(sequence(scaleTo(0.12f, 1.25f), scaleTo(0.08f, 1), delay(0.5f),
                        together(moveBy(0.3f, {0, BMLayout::toUnits(40)}), fadeOut(0.3f)), removeSelf()));
}

void ReplayRound::addBelow(BattleSide side, const Ref<Sprite>& effect, float scale) {
    if (effect == nullptr) return;
    const Point place = getFightPlace(side);
    const float feet = place.y - m_vecTeams.back().card->getHeight() / 2;
    add(effect, {.at = {place.x, feet + (0.5f - kGround) * scale * effect->getHeight()}, .z = kDust, .scale = scale});
}

void ReplayRound::finish() {
    AudioMgr& audio = AudioMgr::sharedInstance();
    for (const Team& team : m_vecTeams) {
        if (team.falls) {
            addBelow(team.side, makeEffect({.animation = "siwang", .secondsPerFrame = 0.1f, .stays = true}), 1.5f);
            team.card->setVisible(false);
            audio.musicFallen();
        } else if (team.flees) {
            flee(team);
            audio.musicFlight();
        }
    }
    m_oMet();
}

void ReplayRound::flee(const Team& team) {
    team.card->turnRound();
    addBelow(team.side, makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f}), 1.6f);
    // Until nothing of the card is seen.
    const float way = forward(team.side, team.card->getPosition().x) -
                      forward(team.side, mirror(team.side, 0) * getWidth()) + team.card->getWidth();
    const float height = BMLayout::toUnits(kHop);
    const auto hop =
        sequence(sineOut(moveBy(kHopSeconds / 2, {0, height})), sineIn(moveBy(kHopSeconds / 2, {0, -height})));
    team.card->run(
        sequence(together(moveBy(kHops * kHopSeconds, {forward(team.side, -way), 0}), repeat(kHops, hop)), ::hide()));
}

void ReplayRound::showEnd(const BattleVerdict& verdict, bool closesSoon) {
    for (const Team& team : m_vecTeams) {
        const bool hasWon = verdict.haveAttackersWon == (team.side == BattleSide::Attack);
        if (hasWon && !team.falls && !team.flees) team.card->cheer();
    }
    const float pace = closesSoon ? 2.5f : 1;
    add(EndRibbon::create(verdict, 0.64f * getWidth(), pace), {.at = at(0.5f, 0.5f), .z = kLost});
}
