/*
 * Turns the player's touches and orders into what his army shows. answer finds out whose man is
 * meant, and then urges the own side on or lets the foes react; urge and charge both go through
 * urgeFront, which has the nearest men strike. awaitOrder and awaitCommand put a question on the
 * screen and wrap its callback, so that m_oOrdered hears the result as well as the caller, and
 * giveOrder passes a press on to the one that waits. Shouts and questions are held weakly, as the
 * node tree owns them.
 */
#include "replay/Cheers.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "replay/Arms.h"
#include "replay/Shouts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Shake.h"

namespace {

/// Of the player's settings: he has ordered his men to charge.
constexpr const char* kHasCharged = "hasCharged";
// Also a mark: urge raises the banner for the echo that has this number. An army may be smaller,
// as urgeFront stops at its last man.
constexpr size_t kAll = 9;

/// Where somebody is hit, from the ground, in the pixels of the widest screen.
constexpr float kBreastHigh = 110;

bool isTouched(const Army& army, Point world) {
    return std::ranges::any_of(army.getAll(), [world](const Ref<Fighter>& one) { return one->isTouched(world); });
}

}  // namespace

bool Cheers::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_eOwn = options.own;
    m_arrArmies = options.armies;
    m_pFray = options.fray;
    // Copied, since the options hold a mere reference to it.
    m_oTeam = options.team;
    m_pHerald = options.herald;
    m_oGround = options.ground;
    m_iSaving = options.saving;
    m_oOrdered = options.ordered;
    return true;
}

// Figures come before places, so a foe who stands in the own half still counts as a foe. If nobody
// is hit, the own half below 0.62 of the height means the own men, and the rest of the screen
// means nobody.
std::optional<BattleSide> Cheers::findTouched(Point world) const {
    for (const BattleSide side : kBothSides) {
        if (isTouched(*getSide(m_arrArmies, side), world)) return side;
    }
    if (const std::optional<BattleSide> side = m_pFray->findTouched(world)) return side;
    // Whoever taps beside his men means them.
    constexpr float kSky = 0.62f;
    const Point place = toNode(world);
    const bool isOwn = forward(m_eOwn, place.x - getWidth() / 2) < 0 && place.y < kSky * getHeight();
    return isOwn ? std::optional(m_eOwn) : std::nullopt;
}

bool Cheers::answer(Point world) {
    const std::optional<BattleSide> side = findTouched(world);
    if (!side) return false;
    if (*side == m_eOwn) {
        urge(world);
        return true;
    }
    for (const Ref<Fighter>& foe : getFoes().getAll()) {
        if (foe->isTouched(world)) foe->answer(false);
    }
    m_pFray->answer(world, *side);
    add(makeLightBurst(130), {.at = toNode(world)});
    AudioMgr::sharedInstance().musicJeer();
    return true;
}

// m_iTouches runs through four echoes and three words, so the same pair comes back after twelve
// touches. The first touch sends one man, the fourth up to nine, with the banner. It counts on
// even when the words are left out.
void Cheers::urge(Point world) {
    struct Echo {
        size_t men;
        /// In the pixels of the widest screen.
        float around;
    };
    // Then it begins anew.
    constexpr Echo kEchoes[] = {{1, 260}, {3, 400}, {3, 400}, {kAll, 2000}};
    const Arms& arms = getArms(m_oTeam.soldierType);
    const Text words[] = {getOath(m_oTeam), arms.call, arms.order};
    const Echo& echo = kEchoes[m_iTouches % std::size(kEchoes)];
    urgeFront(world, echo.men);
    m_pFray->urge(world, m_eOwn, echo.around);
    // It stands where nobody fights.
    if (!m_bIsOver && !m_pHerald->isSpeaking()) addShout(words[m_iTouches % std::size(words)], m_pHerald->getStrip());
    if (echo.men == kAll) getOwn().raiseBanner();
    AudioMgr::sharedInstance().musicCheer();
    ++m_iTouches;
}

void Cheers::urgeFront(Point world, size_t men) {
    constexpr float kBetween = 0.06f;
    // A copy, so that sorting leaves the army's own order as it is.
    std::vector<Ref<Fighter>> all = getOwn().getAll();
    // The touch is turned into the space of the man's parent, in which his position is given.
    const auto distance = [world](const Ref<Fighter>& one) {
        return (one->getPosition() - one->getParent()->toNode(world)).length();
    };
    std::ranges::sort(all, {}, distance);
    // They start one after the other: three men wait 0, 0.06 and 0.12 seconds.
    for (size_t i = 0; i < all.size(); ++i)
        i < men ? strike(*all[i], kBetween * static_cast<float>(i)) : all[i]->answer(true);
}

// One man goes for the foe whose lane is nearest to his, with a leap or a shot. The foe flinches
// and the impact shows at wait + kLands, so that they fit the blow. The impact's points are read
// now and not when it lands.
void Cheers::strike(Fighter& one, float wait) {
    constexpr float kLands = 0.13f;
    constexpr float kLeast = 40;
    const bool isLeader = getOwn().isLeader(one);
    // Nobody goes through a wall.
    const float most = getOwn().hasWall() ? kLeast : isLeader ? 220 : 130;
    const std::vector<Ref<Fighter>> foes = getFoes().getAll();
    const Point place = one.getPlace();
    // Those in his lane are before him.
    const auto found = std::ranges::min_element(
        foes, {}, [place](const Ref<Fighter>& other) { return std::abs(other->getPlace().y - place.y); });
    if (found == foes.end()) return one.answer(true);
    Fighter& foe = **found;
    // The variants of a kind lie whole multiples of kNeighbour apart, so the remainder is the kind
    // itself.
    const Arms& arms = getArms(one.getLooks() % kNeighbour);
    if (arms.shot != nullptr) {
        one.answer(true);
        shoot(arms.shot, one, foe, wait);
    } else {
        // Either side counts its places from its own point of view, so the foe's x changes its
        // sign: -150 and -170 are 320 apart. Before a wall both bounds are 40, and he hops just
        // that far.
        const float gap = -foe.getPlace().x - place.x;
        one.lunge(wait, std::clamp(gap - Army::kLeadersReach, kLeast, most));
    }
    // The running number lets flinch differ from one strike to the next.
    foe.flinch(wait + kLands, m_iStrikes++);
    const Hit hit = isLeader ? Hit::Cut : arms.hit;
    prepareImpact(hit);
    const Impact impact{foe.getPosition() + Point{0, Ground::toUnits(kBreastHigh)}, foe.getPosition(), hit};
    const auto land = [=, this, field = foe.getParent()] { showImpact(*field, m_oGround, impact, m_eOwn); };
    run(sequence(delay(wait + kLands), call({this, land})));
}

// It flies as long as kLands in strike, so that it arrives when the foe flinches; the two must
// change together. Start and goal are both used in the shooter's parent, so the foe's parent must
// share its origin and scale.
void Cheers::shoot(const char* picture, const Fighter& one, const Fighter& foe, float wait) {
    constexpr float kFlies = 0.13f;
    const Point up{0, Ground::toUnits(kBreastHigh)};
    Sprite* shot = one.getParent()->add(Sprite::create(picture), {.at = one.getPosition() + up, .z = one.getZOrder()});
    if (shot == nullptr) return;
    shot->setFlipX(m_eOwn == BattleSide::Defence);
    // Otherwise it would hang in the air until the shooter's turn comes.
    shot->setVisible(false);
    shot->run(sequence(delay(wait), ::show(), moveTo(kFlies, foe.getPosition() + up), removeSelf()));
}

// Three blasts set off after 0, 0.12 and 0.24 seconds and grow while they cross 0.7 of the width.
void Cheers::roar() {
    constexpr int kWaves = 3;
    constexpr float kBetween = 0.12f;
    constexpr float kFlies = 0.45f;
    const Point from = at(mirror(m_eOwn, 0.25f), 0.36f);
    for (int i = 0; i < kWaves; ++i) {
        Sprite* wave = add(Sprite::create("field/blast.png"), {.at = from});
        if (wave == nullptr) return;
        wave->setFlipX(m_eOwn == BattleSide::Defence);
        wave->setVisible(false);
        wave->run(sequence(delay(kBetween * static_cast<float>(i)), ::show(),
                           together(moveBy(kFlies, {forward(m_eOwn, 0.7f * getWidth()), 0}), scaleTo(kFlies, 3.4f)),
                           removeSelf()));
    }
    AudioMgr::sharedInstance().musicTroopReady();
    run(shake(12));
}

// True until a beat has been hit once, as tellBeat stores the key only then; after misses the next
// call is a lesson again.
bool Cheers::isNew() {
    return !Settings::sharedInstance().getBoolForKey(kHasCharged);
}

// A forgiven miss goes to tellBeat alone. The caller's callback hears the final order, after
// tellBeat has dealt with it.
void Cheers::awaitOrder(const Callback<ChargeCall::Order>& given) {
    m_pHerald->ask(m_eOwn, kDrum, Text::BeatInTime,
                   m_iSaving > 0 ? formatStr(TranslateUI(Text::DrumSaves), m_iSaving) : "");
    const auto answer = [=, this](ChargeCall::Order order) {
        tellBeat(order);
        given(order);
    };
    m_pCall =
        add(ChargeCall::create({.isLesson = isNew(),
                                .looks = getLooks(m_oTeam.roleName, getTypeOnFoot(m_oTeam.soldierType), Colours::Own),
                                .erred = {this, &Cheers::tellBeat},
                                .answered = {this, answer}}),
            {.z = 3});
}

// The caller's callback is taken into given before answered is replaced; the other way round it
// would be lost. m_oOrdered is told first, and then the caller.
void Cheers::awaitCommand(OrderCall::Options question) {
    const auto answer = [=, this, right = question.dilemma.right,
                         given = question.answered](std::optional<Command> command) {
        m_oOrdered(command == right);
        given(command);
    };
    question.answered = {this, answer};
    m_pCommand = add(OrderCall::create(question), {.z = 3});
}

bool Cheers::giveOrder() {
    if (m_pCommand != nullptr) {
        m_pCommand->remind();
        return true;
    }
    const Ref<ChargeCall> call = m_pCall.lock();
    if (call == nullptr || !call->isWaiting()) return false;
    call->press();
    return true;
}

void Cheers::tellBeat(ChargeCall::Order order) {
    using enum ChargeCall::Order;
    // In the order of ChargeCall::Order, whose value is the index.
    constexpr Text kAnswers[] = {Text::MissedBeat, Text::TooEarly, Text::TooLate, Text::JustInTime};
    // ChargeCall::end has cleared the drum by now and err has not, which tells the final answer
    // from a forgiven miss.
    const bool isOver = m_pCall == nullptr || !m_pCall->isWaiting();
    m_pHerald->answer(m_eOwn, kDrum, kAnswers[static_cast<size_t>(order)], isOver);
    // Whoever still learns it tries again.
    if (!isOver) return;
    const bool isHit = order == InTime;
    if (isHit) Settings::sharedInstance().setValueForKey("1", kHasCharged);
    m_oOrdered(isHit);
}

// Uses the numbers of urge's last and first echo, but leaves m_iTouches alone. The point lies in
// the own half and becomes a world point, as urgeFront measures from one.
void Cheers::charge(bool isInTime) {
    const Point front = toWorld(at(mirror(m_eOwn, 0.3f), 0.3f));
    urgeFront(front, isInTime ? kAll : 1);
    m_pFray->urge(front, m_eOwn, isInTime ? 2000 : 260);
    if (!isInTime) return;
    getOwn().raiseBanner();
    roar();
}

void Cheers::hush() {
    if (m_pShout != nullptr) m_pShout->removeFromParent();
}

// The flag stays set, so later touches still move the men but add no words.
void Cheers::fallSilent() {
    m_bIsOver = true;
    hush();
}

void Cheers::addShout(Text words, Point place) {
    constexpr float kPops = 0.1f;
    constexpr float kStays = 1;
    if (m_pShout != nullptr) m_pShout->removeFromParent();
    Node* shout = add(NamePlate::create(TranslateUI(words), {.font = "Title", .size = 40}), {.at = place, .z = 1});
    // The plate swells to 1.15 of its width, half of which is 0.575; 0.6 covers that, so it stays
    // within the window at its largest.
    const float half = 0.6f * shout->getWidth();
    shout->setPosition({std::clamp(shout->getPosition().x, half, getWidth() - half), shout->getPosition().y});
    shout->setScale(0.8f);
    m_pShout = shout;
    shout->run(sequence(scaleTo(kPops, 1.15f), scaleTo(kPops, 1), delay(kStays), removeSelf()));
}
