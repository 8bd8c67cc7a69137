/*
 * Holds a round just before its blow, waits for the player and plays what follows. await() lines
 * both armies up and then either asks for a command, which obey() judges, or waits for the drum,
 * which charge() answers. Either way ends in one strike() on the clash, true after a right or
 * timely order and false otherwise. A failure calls bleed() first, and fightOn() has to come
 * between holdOn() and that strike, or the fighters keep the pace of waiting.
 */
#include "replay/Orders.h"

#include "engine/actions/Actions.h"
#include "localdb/Texts.h"
#include "replay/Arms.h"
#include "replay/Army.h"
#include "replay/Battery.h"
#include "replay/OrderCards.h"
#include "replay/Volley.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Shake.h"

bool Orders::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_pClash = options.clash;
    m_eOwn = options.own;
    m_arrArmies = options.armies;
    m_oFoes = getSide(options.piece, other(m_eOwn));
    const ItemPiece& own = getSide(options.piece, m_eOwn);
    m_iLooks = getLooks(own.roleName, own.soldierType, Colours::Own);
    m_pCheers = options.cheers;
    m_pHerald = options.herald;
    m_pBeast = options.beast;
    m_eLook = options.look;
    m_oGround = options.ground;
    m_pField = options.field;
    m_oDilemma = options.dilemma;
    m_oChoice = options.choice;
    m_iSaving = options.saving;
    if (m_oDilemma) getFoes().prepareFor(m_oDilemma->threat);
    return true;
}

void Orders::await() {
    lineUp();
    if (m_oDilemma) return ask();
    m_pClash->holdOn();
    m_pCheers->awaitOrder({this, &Orders::charge});
}

void Orders::lineUp() {
    constexpr float kApart = 96;
    constexpr float kFromWall = 150;
    constexpr float kFromBeast = 290;
    // The beast needs the most room, so it is looked at first; then a foe's wall, and 96 is enough
    // elsewhere.
    getOwn().lineUp(m_pBeast != nullptr ? kFromBeast : getFoes().hasWall() ? kFromWall : kApart);
    m_oDilemma ? getFoes().threaten(m_oDilemma->threat) : getFoes().lineUp(kApart);
}

void Orders::fightOn() {
    m_pClash->fightOn();
    for (Army* army : m_arrArmies) army->stepBack(false);
}

void Orders::charge(ChargeCall::Order order) {
    constexpr float kUntilHarm = 0.8f;
    if (order == ChargeCall::Order::InTime) {
        fightOn();
        // That one answers the drum, which has been told.
        const bool isTold = m_oChoice && m_oChoice != Choice::Charge;
        return m_pClash->showDeed(m_oChoice.value_or(Choice::Charge), isTold, [this] { m_pClash->strike(true); });
    }
    const auto harm = [this] {
        teach(Cheers::kDrum, Text::DrumWouldHaveSaved);
        m_pClash->bleed();
    };
    const auto goOn = [this] {
        fightOn();
        showChoice([this] { m_pClash->strike(false); });
    };
    // The loss is seen 0.8 s after the missed beat, and the fight goes on 0.8 s later. These
    // actions run on this node and not on the clash, which holdOn() has stopped.
    run(sequence(delay(kUntilHarm), call({this, harm}), delay(kUntilHarm), call({this, goOn})));
}

void Orders::ask() {
    m_pClash->makeRoomBelow(true);
    if (m_oDilemma->threat == Threat::Catapults) addBattery();
    if (m_pBeast != nullptr) m_pBeast->rage();
    m_pClash->holdOn();
    m_pCheers->awaitCommand({.dilemma = *m_oDilemma,
                             .own = m_eOwn,
                             .looks = m_iLooks,
                             .ground = m_eLook,
                             .herald = m_pHerald,
                             .answered = {this, &Orders::obey}});
}

void Orders::addBattery() {
    const BattleSide foes = other(m_eOwn);
    // The looks come from the dilemma's soldier type, as the catapults may be of another kind than
    // the team in m_oFoes.
    const int looks = getLooks(m_oFoes.roleName, m_oDilemma->soldierType, getColours(m_oFoes, foes, m_eOwn));
    m_pBattery = m_pField->add(Battery::create(foes, m_oGround, looks, getLight(m_eLook)));
}

void Orders::obey(std::optional<Command> given) {
    m_pClash->makeRoomBelow(false);
    if (m_pBeast != nullptr) m_pBeast->calmDown();
    // An empty answer never equals the right one, so silence ends in fail() as well.
    given == m_oDilemma->right ? succeed() : fail(given);
}

void Orders::succeed() {
    constexpr float kUntilDone = 0.5f;
    // Indexed by the value of the right Command, so the order here has to follow that enum.
    constexpr Choice kDeeds[] = {Choice::Shields, Choice::Spears, Choice::Charge};
    for (Army* army : m_arrArmies) army->stepBack(false);
    // Runs only when the deed has been shown: the foes lose heart, then his choice may be shown,
    // and the blow comes last.
    const auto fear = [this] {
        getFoes().loseHeart();
        if (m_pBattery != nullptr) m_pBattery->overturn();
        showChoice([this] { m_pClash->strike(true); });
    };
    const auto act = [=, this] {
        m_pClash->fightOn();
        m_pClash->showDeed(kDeeds[static_cast<size_t>(m_oDilemma->right)], false, fear);
    };
    run(sequence(delay(kUntilDone), call({this, act})));
}

void Orders::fail(std::optional<Command> given) {
    constexpr float kUntilHarm = 0.7f;
    constexpr float kSuffers = 2;
    // They do what he says, whatever comes of it.
    if (given) getOwn().take(getPose(*given));
    const auto harm = [this] {
        suffer();
        teach(getSign(m_oDilemma->right), tellWhatWouldHaveSaved(m_oDilemma->right));
        m_pClash->bleed();
    };
    const auto goOn = [this] {
        fightOn();
        if (m_pBattery != nullptr) m_pBattery->leave();
        showChoice([this] { m_pClash->strike(false); });
    };
    // Harm comes after 0.7 s, and the fight goes on 2.7 s after the wrong answer, so that suffer()
    // has time to play out.
    run(sequence(delay(kUntilHarm), call({this, harm}), delay(kSuffers), call({this, goOn})));
}

// Plays the threat that wasn't answered in one of three ways: catapults shoot, a charge wins
// ground, or else shots rain. Whichever it was, his men tumble and the field shakes after kFlies.
void Orders::suffer() {
    constexpr float kFlies = Battery::kFlies;
    if (m_pBattery != nullptr) {
        m_pBattery->shoot();
    } else if (m_oDilemma->threat == Threat::Charge) {
        getFoes().winGround(kFlies);
        if (m_pBeast != nullptr) m_pBeast->strike(0);
    } else {
        const Arms& arms = getArms(m_oFoes.soldierType);
        getFoes().raiseWeapons();
        rainShots(*this, {.side = other(m_eOwn),
                          .from = {0, 0.2f, 0.4f, 0.2f},
                          .to = {0.6f, 0.06f, 0.38f, 0.34f},
                          .high = 0.2f,
                          .shot = arms.shot});
        AudioMgr::sharedInstance().musicShots();
        run(sequence(delay(kFlies), call({&getOwn(), arms.isMagic ? &Army::becomeSheep : &Army::catchArrows})));
    }
    const auto tumble = [this] {
        getOwn().loseHeart();
        AudioMgr::sharedInstance().musicFallen();
    };
    run(sequence(delay(kFlies), call({this, tumble}), on(m_pField, shake(18))));
}

void Orders::teach(const char* sign, Text words) {
    // Nothing is told where the right order would have saved nobody.
    if (m_iSaving > 0) m_pHerald->tellHowMany(Colours::Foe, sign, m_iSaving, words);
}

void Orders::showChoice(const std::function<void()>& goOn) {
    // His order tells of what his men do by themselves.
    const bool isSeen = m_oChoice && (!m_oDilemma || m_oChoice == Choice::Horn || m_oChoice == Choice::Banner);
    // goOn is called in either case, at once or by the clash after the deed; if it were left out,
    // the blow would never fall.
    isSeen ? m_pClash->showDeed(*m_oChoice, true, goOn) : goOn();
}
