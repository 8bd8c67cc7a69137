#include "replay/ReplayRound.h"

#include "engine/actions/Actions.h"
#include "model/troops/TroopHelper.h"
#include "replay/RoundClock.h"
#include "replay/TeamCard.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// How long the teams take for each part of a round.
constexpr float kWay = 0.75f;
constexpr float kPause = 0.75f;
constexpr float kStroke = 0.1875f;
/// What a fallen team adds to the round.
constexpr float kFall = 0.4f;

/// As small as the cards of the queue.
constexpr float kScaleInQueue = 0.4f;
constexpr float kVictoryY = 0.6f;

enum Order : int { kTeams = 3, kBurst = 4, kBanners = 5, kBand = 7, kIcon = 8, kEntrances = 15 };

struct Effect {
    const char* animation;
    /// 0 for its own pace.
    float secondsPerFrame = 0;
    float wait = 0;
    /// Its last picture remains.
    bool stays = false;
};

Ref<Sprite> makeEffect(const Effect& effect) {
    const Ref<Animation> animation = getSheetAnimation(effect.animation);
    if (animation == nullptr) return nullptr;
    if (effect.secondsPerFrame > 0) animation->setSecondsPerFrame(effect.secondsPerFrame);
    auto sprite = Sprite::create(animation->getFrames().front());
    sprite->setVisible(false);
    sprite->run(sequence(delay(effect.wait), show(), animate(animation), effect.stays ? Ref<Action>() : removeSelf()));
    return sprite;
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
    if (defender.countAfter <= 0) addVictory(BattleSide::Attack, attacker.soldierType);
    if (attacker.countAfter <= 0) addVictory(BattleSide::Defence, defender.soldierType);
    return true;
}

void ReplayRound::addTeam(BattleSide side, const ItemPiece& team, Point start) {
    TeamCard* card = add(TeamCard::create(team), {.at = start, .z = kTeams, .scale = kScaleInQueue});
    card->run(clash(side, card, team.countAfter));
    m_vecTeams.push_back({card, team.countAfter <= 0});
    add(makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f, .wait = m_fWait + kWay}),
        {.at = getFightPlace(side), .z = kEntrances, .scale = 1.6f});
}

Ref<Action> ReplayRound::clash(BattleSide side, TeamCard* card, int countAfter) {
    const Point place = getFightPlace(side);
    const Point middle{(getWidth() - forward(side, card->getWidth())) / 2, place.y};
    // Along the edge of the screen.
    const float edge = mirror(side, 0) * getWidth();
    const Curve way{{edge, card->getPosition().y}, {edge, place.y}, place};
    const bool isAttacker = side == BattleSide::Attack;
    const auto ring = isAttacker ? call({this, [] { AudioMgr::sharedInstance().musicSwordCollide(); }}) : Ref<Action>();
    const auto end = isAttacker ? Ref<Action>() : call({this, &ReplayRound::finish});
    return sequence(delay(m_fWait), together(scaleTo(kWay, 1), curveTo(kWay, way)), delay(kPause),
                    moveTo(kStroke, middle), call({card, [card, countAfter] { card->setCount(countAfter); }}),
                    moveTo(kStroke, place), ring, fadeOut(kStroke), fadeIn(kStroke), end);
}

void ReplayRound::addVictory(BattleSide side, int soldierType) {
    const float width = getWidth();
    const float y = kVictoryY * getHeight();
    const std::string picture = TroopHelper::getEffectDescBySoldierType(soldierType);
    const Ref<Sprite> icon = !picture.empty() ? Sprite::create(picture) : nullptr;
    if (icon != nullptr) {
        add(icon, {.at = {mirror(side, -0.1f) * width, y}, .z = kIcon, .scale = 1.5f});
        icon->run(sequence(delay(m_fWait + kWay), moveTo(0.25f, {width / 2, y}),
                           moveTo(1.25f, {mirror(side, 0.765f) * width, y}), fadeOut(1.05f), removeSelf()));
    }
    Sprite* band = add(Sprite::create("AdrMain/rep_text_bg.png"), {.z = kBand});
    band->setScale(1.8f, 1.2f);
    band->setPosition({mirror(side, 1) * width + forward(side, band->getBoundingBox().width / 2), y});
    const auto slide = [side, width](float seconds, float share) {
        return moveBy(seconds, {forward(side, -share * width), 0});
    };
    band->run(
        sequence(delay(m_fWait + 1.15f), slide(0.15f, 0.85f), slide(1.5f, 0.3f), slide(0.15f, 0.85f), removeSelf()));
}

void ReplayRound::finish() {
    for (const Team& team : m_vecTeams) {
        if (!team.falls) continue;
        add(makeEffect({.animation = "siwang", .secondsPerFrame = 0.1f, .stays = true}),
            {.at = team.card->getPosition(), .z = kBanners, .scale = 1.5f});
        team.card->removeFromParent();
    }
    m_oMet();
}

void ReplayRound::showEnd() {
    add(makeEffect({.animation = "jieshu", .secondsPerFrame = 0.125f}),
        {.at = at(0.5f, 0.5f), .z = kBanners, .scale = 2});
}
