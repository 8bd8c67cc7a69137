/*
 * Shows one clash before a castle gate, with the player as the winner, and then tells its outcome.
 * init lays out field, dark and skip button; fight builds the one ReplayRound, which calls showEnd
 * when the sides have met; look then waits for the outcome to go. Both the skip button and look
 * end in close, which does its work once. Blue marks the player's troop, and whether he attacks or
 * defends follows from it.
 */
#include "replay/SkirmishLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/Records.h"
#include "model/battle/BattleVerdict.h"
#include "replay/ReplayRound.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Skirmish.h"
#include "uikit/boxes/Turns.h"
#include "uikit/outcomes/Victory.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kCastleY = 0.385f;
/// Of the window.
constexpr float kCastleWidth = 0.84f;
constexpr float kNear = 1.1f;
// Height of the feet, and also the point around which everything is enlarged.
constexpr float kFeetY = 0.135f;

constexpr float kDaybreak = 0.6f;
/// Where the riders' ranks and the gate are.
constexpr Ground kBeforeGate{kFeetY, 0.7f, Ground::kOfHosts};
constexpr float kCriesY = 0.775f;
/// After the clash.
constexpr float kUntilOutcome = 0.6f;

// The skip button lies above the dark, so it can be seen from the first moment.
enum SkirmishOrder : int { kCastleZ = 1, kTroopsZ, kFightersZ, kAboveZ, kDarkZ, kSkipZ };

/// Each side wears its colour, and the player's men his own animal. Rebels have no lord. Lord Varn's soldiers are of
/// the same kinds, below the wolf.
ItemPiece makeTeam(int64_t id, const Skirmish::Troop& troop) {
    constexpr RaceType kRebels{5};
    const RaceType houses[] = {kRebels, getMyHouse(), RaceType::Sidrath, RaceType::Ambrel};
    ItemPiece team;
    team.teamId = id;
    team.house = houses[static_cast<size_t>(troop.side)];
    // House 5 and kind 30 give 1000 * 125 + 30 = 125030. It is reckoned before Red gets its
    // wolves, so they don't enter into the number.
    team.soldierType = 1000 * (120 + static_cast<int>(team.house)) + troop.kind;
    if (troop.side == FlagType::Red) team.house = kWolves;
    team.countBefore = troop.before;
    team.countAfter = troop.after;
    constexpr Text kLords[] = {Text::LordVarn, Text::You, Text::LadyEdda};
    team.roleName = troop.side != FlagType::Yellow ? TranslateUI(kLords[static_cast<size_t>(troop.side)]) : "";
    return team;
}

}  // namespace

bool SkirmishLayer::init(const Skirmish& battle) {
    if (!Layer::init()) return false;
    // The attackers come from the left in all languages.
    setMirrored(*this, false);
    holdMoments(this);
    addField(battle);
    AudioMgr::sharedInstance().musicBgReplay();
    // The castle is seen first, out of the dark.
    const auto dusk = add(ColorLayer::create({0, 0, 0, 255}), {.z = kDarkZ});
    dusk->run(sequence(fadeTo(kDaybreak, 0), removeSelf()));
    // The battle is copied into the action, since the reference given to init may be gone by then.
    run(sequence(delay(kDaybreak), call({this, [=, this] { fight(battle); }})));
    const MenuItemLooks looks{.normal = "SecondUIBtn/btn_back_n.png", .pressed = "SecondUIBtn/btn_back_p.png"};
    m_pSkip = uiAddButton(this, makeButton(looks, {this, &SkirmishLayer::close}), 0.9f, 0.96f);
    // The order counts among the layer's children, so it is set on the button's parent and not on
    // the button.
    m_pSkip->getParent()->setZOrder(kSkipZ);
    setCaption(m_pSkip, TranslateUI(Text::SkipReplay), 24);
    return true;
}

void SkirmishLayer::fight(const Skirmish& battle) {
    // If the attacker isn't Blue, the player is taken for the defender.
    const BattleSide own = battle.attacker.side == FlagType::Blue ? BattleSide::Attack : BattleSide::Defence;
    const BattlePiece piece{BattleStage::Melee, makeTeam(1, battle.attacker), makeTeam(2, battle.defender)};
    // Nearer than in a replay.
    const auto addGround = [this](int order) {
        // Place and anchor are the same point, so the feet stay put while the rest grows: 0.235 of
        // the height becomes 0.135 + 0.1 * 1.1 = 0.245.
        Node* ground =
            add(Node::create(), {.at = at(0.5f, kFeetY), .z = order, .anchor = {0.5f, kFeetY}, .scale = kNear});
        ground->setContentSize(getContentSize());
        return ground;
    };
    m_pAbove = addGround(kAboveZ);
    // Has the same place, anchor and scale as the two grounds, or the troops wouldn't fit the
    // fighters. There is only this round, hence no piece before or after it.
    m_pRound = add(ReplayRound::create({.piece = piece,
                                        .before = nullptr,
                                        .after = nullptr,
                                        .winners = own,
                                        .own = own,
                                        .field = addGround(kFightersZ),
                                        .above = m_pAbove,
                                        .met = {this, [=, this] { showEnd(battle); }},
                                        .ground = kBeforeGate,
                                        .cries = kCriesY,
                                        .areNamed = true}),
                   {.at = at(0.5f, kFeetY), .z = kTroopsZ, .anchor = {0.5f, kFeetY}, .scale = kNear});
}

void SkirmishLayer::addField(const Skirmish& battle) {
    // A little larger than the window, for it shakes.
    if (Sprite* field = add(Sprite::create("siege/meadow.png"), {.at = at(0.5f, 0.5f)}))
        field->setScale(1.03f * std::max(getWidth() / field->getWidth(), getHeight() / field->getHeight()));
    add(Sprite::create(getFront(getRoofs(battle.owner))),
        {.at = at(0.5f, kCastleY), .z = kCastleZ, .anchor = {0.5f, 0}, .width = kCastleWidth * getWidth()});
}

void SkirmishLayer::showEnd(const Skirmish& battle) {
    // The player wins in either role, so the attackers have won just if they are Blue.
    const bool haveAttackersWon = battle.attacker.side == FlagType::Blue;
    const Skirmish::Troop& own = haveAttackersWon ? battle.attacker : battle.defender;
    BattleVerdict verdict;
    verdict.haveAttackersWon = haveAttackersWon;
    verdict.areLosersLeft = true;
    verdict.isRelief = battle.owner == FlagType::Blue;
    Outcome outcome{.lines = {verdict.getReason()}, .isOnField = true};
    // Whoever has defended his own gate is there.
    if (haveAttackersWon)
        outcome.lines.push_back(formatStr(TranslateUI(Text::SoldiersComeHome), own.after, own.before));
    // Holds its own copy of the outcome, for it runs 0.6 seconds after showEnd has returned.
    const auto tell = [this, outcome] {
        m_pSkip->setVisible(false);
        AudioMgr::sharedInstance().musicBattleWin();
        // Greater words follow.
        m_pAbove->removeAll();
        m_pRound->hideSigns();
        m_pOutcome = showOutcome(outcome);
        // Must come after m_pOutcome is set: look would find none and close the screen at once.
        schedule({this, &SkirmishLayer::look});
    };
    run(sequence(delay(kUntilOutcome), call({this, tell})));
}

void SkirmishLayer::look() {
    if (m_pOutcome == nullptr || !m_pOutcome->isRunning()) close();
}

void SkirmishLayer::close() {
    // The skip button and look both lead here, so m_bOver lets only the first call through; a
    // second one would close the screen again.
    if (std::exchange(m_bOver, true)) return;
    if (m_pOutcome != nullptr) m_pOutcome->removeFromParent();
    funcRecoveryMusicBg();
    closeScreen(this);
    Fighter::letPicturesGo();
}
