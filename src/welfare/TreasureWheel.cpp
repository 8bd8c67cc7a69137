/*
 * Runs a light around a ring of prizes and brings what was won into the middle. start sets the
 * light running, and pass takes as many steps as the time asks for. turn only stores the won
 * cells; step sees them, slows down at a set distance from the first and hands over to revealNext.
 * Each prize then flies to the middle, where arrive cheers it, waits for the next or calls end. So
 * after start comes either turn with at least one cell, or halt; a touch can cut the show short
 * through finish.
 */
#include "welfare/TreasureWheel.h"

#include <algorithm>
#include <string>
#include <utility>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/Animation.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/TextLook.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/Moment.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// How fast the light runs, by the seconds since it was started. It moves with the tap.
struct Pace {
    float from;
    float secondsPerStep;
};
// Must be sorted by from and begin at 0, as getNextStep relies on both. At full speed a round of
// sixteen steps takes 0.56 seconds.
constexpr Pace kPaces[] = {{0, 0.12f}, {0.4f, 0.07f}, {0.8f, 0.035f}};
/// Not before this the light slows down; then each step takes so much longer than the last.
constexpr float kFullTurns = 1.2f;
constexpr float kSlower = 0.05f;

constexpr float kBetweenPrizes = 0.34f;
constexpr float kFlightOfOne = 0.45f;
/// Each of several has arrived before the next one leaves.
constexpr float kFlightOfTen = 0.28f;
constexpr float kMakesRoom = 0.15f;

constexpr float kCircleScale = 0.93f;
constexpr float kRaysScale = 0.5f;
constexpr uint8_t kRaysOpacity = 210;
/// Of the picture of a prize in the middle.
constexpr float kPrizeScale = 1.75f;
/// Of its height.
constexpr float kWordsAway = 0.2f;
constexpr float kLitScale = 1.12f;
/// Of a great prize that is cheered, in pixels.
constexpr float kGreatHeight = 380;

/// How the prizes are framed that stand so far up in the pool.
struct Rarity {
    // A place in the list of finest prizes, counted from 0 and itself not included: 2 covers
    // places 0 and 1.
    int upTo;
    const char* frame;
    bool shines = false;
};
// Sorted by upTo, since the first match is taken. The last entry reaches to the end of the pool,
// so a prize that is in the list finds a frame.
constexpr Rarity kRarities[] = {{2, "SecondUIIcon/yingxiong_pinzhi_orange.png", true},
                                {5, "SecondUIIcon/yingxiong_pinzhi_purple.png"},
                                {9, "SecondUIIcon/yingxiong_pinzhi_blue.png"},
                                {kPrizesOfPool, "SecondUIIcon/yingxiong_pinzhi_white.png"}};
/// Of a place in the ring.
constexpr float kCellScale = 0.94f;

// From bottom to top: the trace lies under the light that left it, and a prize in flight over
// everything else.
enum WheelOrder { kPrizeZ = 2, kTraceZ = 3, kLightZ = 4, kBurstZ = 5, kFlightZ = 6 };

/// Above or below a prize in the middle. They don't grow with it.
void addWords(Node& prize, std::string_view words, Color color, float row) {
    prize.add(NamePlate::create(words, {.size = 28, .color = color, .maxWidth = 2.8f * prize.getWidth()}),
              {.at = prize.at(0.5f, row), .anchor = {0.5f, 0.5f}, .scale = 1 / kPrizeScale});
}

Ref<Node> makePrize(const Reward& reward, Node* wheel) {
    const auto icon = RewardIcon::create(reward, RewardLook::OnPedestal);
    icon->setHolder(wheel);
    return icon;
}
void addName(Node& prize, const Reward& reward) {
    // A row counts in heights of the prize from its lower edge: -0.2 lies below it, 1.2 above it.
    addWords(prize, getRewardName(reward), kOnCloth.caption, -kWordsAway);
}

/// One of the ring. The finer it is, the more it stands out.
Ref<Node> makeCell(const Reward& reward, const Rewards& byWorth, Node* wheel) {
    // Equal prizes get the place of the first of them, and so the same frame.
    const auto finer = std::ranges::find(byWorth, reward) - byWorth.begin();
    const Rarity& rarity = *std::ranges::find_if(kRarities, [=](const Rarity& one) { return finer < one.upTo; });
    const auto icon = RewardIcon::create(reward);
    icon->setHolder(wheel);
    const auto cell = Node::create();
    cell->setContentSize(icon->getContentSize());
    cell->setAnchor({0.5f, 0.5f});
    if (rarity.shines)
        cell->add(Sprite::create("moment/burst6.png"), {.at = cell->at(0.5f, 0.5f), .width = 1.9f * cell->getWidth()});
    cell->add(icon, {.at = cell->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}, .scale = kCellScale});
    icon->add(Sprite::create(rarity.frame), {.at = icon->at(0.5f, 0.5f), .width = 1.04f * icon->getWidth()});
    return cell;
}

/// The one that shone in the middle, or as fine.
bool isGreat(Pool pool, int cell) {
    const TreasureDraw& draws = *TreasureDraw::sharedInstance();
    const Rewards finest = draws.listFinest(pool);
    // The bound is that of the first rarity, so what is cheered is also what shines in the ring:
    // places 0 and 1.
    return std::ranges::find(finest, draws.getPrize(pool, cell)) - finest.begin() < kRarities[0].upTo;
}

/// When the light moves on that has moved at this time.
float getNextStep(float time) {
    // The entry before the first later one holds: at 0.5 seconds the third is found, and the
    // second gives 0.07. From 0.8 on nothing is found, and the step back from the end gives the
    // last. As time is never below 0, there is always an entry to step back to.
    const auto* next = std::ranges::find_if(kPaces, [=](const Pace& pace) { return pace.from > time; });
    return time + std::prev(next)->secondsPerStep;
}

}  // namespace

bool TreasureWheel::init(Pool pool) {
    const Ref<Sprite> frame = Sprite::create("SpecialUI/choujiangtubiaokuang01.png");
    if (!Node::init() || frame == nullptr) return false;
    m_ePool = pool;
    // The frame is loaded only to be measured. The wheel is five frames wide and high, and
    // getPlace takes a fifth of the width as one cell.
    setContentSize(frame->getContentSize() * 5);
    setAnchor({0.5f, 0.5f});
    const Point middle = at(0.5f, 0.5f);
    m_pCircle = add(Sprite::create("SpecialUI/dichoujiangdi.png"), {.at = middle, .scale = kCircleScale});
    if (Node* rays = add(Sprite::create("moment/rays.png"), {.at = middle, .scale = kRaysScale})) {
        rays->setOpacity(kRaysOpacity);
        rays->setDecoration(true);
        rays->run(forever(rotateBy(24, 360)));
    }
    m_pLight = add(Sprite::create("SpecialUI/choujiangxuantingkuang.png"), {.z = kLightZ});
    setTouchPriority(iTOUCH_WHEEL);
    setSwallowsTouches(true);
    showPrizes();
    showBestPrize();
    reset();
    return true;
}

Point TreasureWheel::getPlace(int cell) const {
    // Clockwise from the upper left corner, five to a side.
    const int side = cell / 4;
    // Each side has four cells of its own, and its far corner is the first cell of the next side.
    // In cells from the middle, 0 lies at (-2, 2), 4 at (2, 2), 8 at (2, -2) and 12 at (-2, -2).
    const float along = static_cast<float>(cell % 4) - 2;
    const Point places[] = {{along, 2}, {2, -along}, {-along, -2}, {-2, along}};
    return at(0.5f, 0.5f) + places[side] * (getWidth() / 5);
}

void TreasureWheel::showPrizes() {
    const Rewards byWorth = TreasureDraw::sharedInstance()->listFinest(m_ePool);
    for (int cell = 0; cell < kPrizesOfPool; ++cell) {
        Node*& prize = m_arrPrizes[static_cast<size_t>(cell)];
        // On a later call this takes the old picture out of the ring; the prize in the middle is
        // left as it is.
        remove(prize);
        const Reward reward = TreasureDraw::sharedInstance()->getPrize(m_ePool, cell);
        prize = add(makeCell(reward, byWorth, this), {.at = getPlace(cell), .z = kPrizeZ});
    }
}

void TreasureWheel::showBestPrize() {
    // The pool must have at least one prize, as front needs an element.
    const Reward best = TreasureDraw::sharedInstance()->listFinest(m_ePool).front();
    const Ref<Node> prize = makePrize(best, this);
    addName(*prize, best);
    addWords(*prize, TranslateUI(Text::MainPrize), kOnCloth.value, 1 + kWordsAway);
    m_pPrize = add(prize, {.at = at(0.5f, 0.5f), .z = kFlightZ, .scale = kPrizeScale});
}

void TreasureWheel::light(int cell) {
    // The prize under the light stands out.
    if (Node* before = m_arrPrizes[static_cast<size_t>(m_iLit)]) before->run(scaleTo(0.2f, 1));
    m_iLit = cell;
    if (Node* lit = m_arrPrizes[static_cast<size_t>(cell)]) {
        // If the light stays on its cell, as when the first prize is revealed, the shrinking begun
        // above runs on this same node and has to be stopped.
        lit->stopAllActions();
        lit->setScale(m_eState == State::Still ? 1 : kLitScale);
    }
    if (m_pLight == nullptr) return;
    m_pLight->setPosition(getPlace(cell));
    m_pLight->setVisible(true);
}

void TreasureWheel::reset() {
    light(0);
    // light makes it visible, so it can be hidden only afterwards.
    if (m_pLight != nullptr) m_pLight->setVisible(false);
}

void TreasureWheel::start() {
    if (isTurning()) return;
    m_eState = State::Running;
    m_fTime = 0;
    m_fNextStep = 0;
    m_iSlowSteps = 0;
    m_iRevealed = 0;
    setTouchEnabled(true);
    // Nobody can tell by counting where it will stop.
    m_iStepsToStop = 5 + static_cast<int>(getMillisClient() % 2);
    // The disc turns twice in 2.7 seconds. The light needs at least 1.2 before it slows down, then
    // 0.75 for five slow steps or 1.05 for six.
    if (m_pCircle != nullptr) m_pCircle->run(sineOut(rotateBy(kFullTurns + 1.5f, 720)));
    // The first step comes at once, and sets the time of the second to 0.12.
    step();
    schedule({this, &TreasureWheel::pass});
}

void TreasureWheel::turn(const std::vector<int>& cells, const Show& show) {
    // A second call before the show has ended is dropped. The new cells take effect with the next
    // step of the light.
    if (!m_vecWon.empty()) return;
    m_vecWon = cells;
    m_oShow = show;
}

void TreasureWheel::halt() {
    // Once the wheel knows what was won, it can't be halted: it plays to the end and calls
    // finished.
    if (!isTurning() || !m_vecWon.empty()) return;
    unschedule({this, &TreasureWheel::pass});
    m_eState = State::Still;
    setTouchEnabled(false);
    reset();
}

void TreasureWheel::pass(float seconds) {
    // A long frame may need several steps: at full speed 0.1 seconds hold two or three. The state
    // is asked before each one, as a step may have begun the revealing.
    m_fTime += seconds;
    while (m_fNextStep <= m_fTime && (m_eState == State::Running || m_eState == State::Stopping)) step();
}

void TreasureWheel::step() {
    // Before the light moves, because the trace is put where the light is now.
    addTrace();
    light((m_iLit + 1) % kPrizesOfPool);
    // Steps from here to the first won cell, around the ring: from 14 to 2 it is (2 - 14 + 16) %
    // 16 = 4. While nothing is known it is 16, which never equals the 5 or 6 of m_iStepsToStop, so
    // the light runs on.
    const int left = m_vecWon.empty() ? kPrizesOfPool : (m_vecWon.front() - m_iLit + kPrizesOfPool) % kPrizesOfPool;
    // The distance must match exactly, so after kFullTurns the light may go on for most of a round
    // before it slows down.
    if (m_eState == State::Running && m_fNextStep >= kFullTurns && left == m_iStepsToStop) m_eState = State::Stopping;
    if (m_eState == State::Running) {
        m_fNextStep = getNextStep(m_fNextStep);
        return;
    }
    AudioMgr::sharedInstance().musicCardCollide();
    if (left > 0) {
        // The waits are 0.05, 0.1, 0.15 seconds and so on, since m_iSlowSteps goes up before it is
        // used.
        m_fNextStep += kSlower * static_cast<float>(++m_iSlowSteps);
        return;
    }
    revealNext();
}

bool TreasureWheel::touchBegan(const Touch& touch) {
    // The bounds asked are those of the parent, so a touch beside the ring counts as well.
    if (!getParent()->containsWorldPoint(touch.location)) return false;
    // Until it is known what was won, a touch is taken and does nothing.
    if (m_vecWon.empty()) return true;
    // Has to be read before finish, which may end the show and clear m_vecWon. If the last prize
    // was already on its way, false lets the touch go on to a button.
    const bool isSeen = m_eState == State::Revealing && m_iRevealed == m_vecWon.size();
    finish();
    return !isSeen;
}

void TreasureWheel::addTrace() {
    if (m_pLight == nullptr) return;
    Node* trace =
        add(Sprite::create("SpecialUI/choujiangxuantingkuang.png"), {.at = m_pLight->getPosition(), .z = kTraceZ});
    trace->run(sequence(fadeOut(0.2f), removeSelf()));
}

void TreasureWheel::revealNext() {
    m_eState = State::Revealing;
    unschedule({this, &TreasureWheel::pass});
    // m_iRevealed goes up before the flight, so that arrive can tell the last prize by comparing
    // it with the number won.
    const int cell = m_vecWon[m_iRevealed++];
    light(cell);
    AudioMgr::sharedInstance().musicGetCoins();
    m_oShow.won(cell);
    if (isGreat(m_ePool, cell)) m_iGreat = cell;
    flyToMiddle(cell);
    // After a great prize the next one isn't timed here: goOn reveals it when the cheering is
    // over.
    if (m_iRevealed < m_vecWon.size() && m_iGreat < 0) scheduleOnce({this, &TreasureWheel::revealNext}, kBetweenPrizes);
}

void TreasureWheel::finish() {
    unschedule({this, &TreasureWheel::goOn});
    if (m_iRevealed < m_vecWon.size()) {
        addTrace();
        unschedule({this, &TreasureWheel::revealNext});
        // Of the skipped prizes only the last great one is kept for cheering, as m_iGreat holds a
        // single cell.
        for (size_t i = m_iRevealed; i < m_vecWon.size(); ++i) {
            if (isGreat(m_ePool, m_vecWon[i])) m_iGreat = m_vecWon[i];
        }
        // The last prize is revealed in the usual way, and won isn't called for those between.
        // With ten won and three revealed, indexes 3 to 8 are skipped and 9 is shown.
        m_iRevealed = m_vecWon.size() - 1;
        revealNext();
    }
    // This also drops the call of arrive at the end of the flight, so that it runs just once, from
    // below.
    m_pPrize->stopAllActions();
    m_pPrize->setPosition(at(0.5f, 0.5f));
    m_pPrize->setScale(kPrizeScale);
    arrive();
}

void TreasureWheel::addBurst() {
    std::vector<std::string> pictures;
    for (int i = 1; i <= 6; ++i) pictures.push_back("moment/burst" + std::to_string(i) + ".png");
    Sprite* burst = add(Sprite::create(pictures.front()), {.at = at(0.5f, 0.5f), .z = kBurstZ});
    if (burst == nullptr) return;
    const auto shine = sequence(animate(Animation::create(pictures, 0.07f)), fadeOut(0.3f), removeSelf());
    burst->run(shine);
}

void TreasureWheel::flyToMiddle(int cell) {
    // A new picture flies; the one in the ring stays in its place.
    Node* prize = add(makePrize(TreasureDraw::sharedInstance()->getPrize(m_ePool, cell), this),
                      {.at = getPlace(cell), .z = kFlightZ});
    const float seconds = m_vecWon.size() > 1 ? kFlightOfTen : kFlightOfOne;
    // Only the newest one stays.
    if (Node* before = std::exchange(m_pPrize, prize)) before->run(sequence(scaleTo(kMakesRoom, 0), removeSelf()));
    // It grows on its way: where it starts there are buttons below it.
    prize->run(sequence(together(sineInOut(moveTo(seconds, at(0.5f, 0.5f))), sineIn(scaleTo(seconds, kPrizeScale))),
                        call({this, &TreasureWheel::arrive})));
}

void TreasureWheel::arrive() {
    addBurst();
    // m_iGreat is cleared first, so that the next arrival doesn't cheer the same prize again. The
    // show isn't ended here: goOn does that later.
    if (m_iGreat >= 0) return celebrate(std::exchange(m_iGreat, -1));
    // With more prizes to come nothing is done, as revealNext is already scheduled.
    if (m_iRevealed == m_vecWon.size()) end();
}

void TreasureWheel::celebrate(int cell) {
    const Reward prize = TreasureDraw::sharedInstance()->getPrize(m_ePool, cell);
    // A whole company says more than what one of them is good for.
    const bool isOne = prize.amount <= 1;
    const std::string name = getRewardName(prize);
    showMoment({.thing = createLargePrizePicture(prize),
                .text = TranslateUI(Text::MainPrize),
                .name = isOne ? name : formatStr("%s ×%d", name, prize.amount),
                .sound = &AudioMgr::musicHeroJoins,
                .height = kGreatHeight,
                .facts = isOne ? std::vector{getRewardDescription(prize)} : std::vector<std::string>{}});
    // Asks ten times a second whether the moment has gone, and only then goes on.
    schedule({this, &TreasureWheel::goOn}, {.every = 0.1f});
}

void TreasureWheel::goOn() {
    if (isMomentShown()) return;
    unschedule({this, &TreasureWheel::goOn});
    m_iRevealed < m_vecWon.size() ? revealNext() : end();
}

void TreasureWheel::end() {
    m_eState = State::Still;
    // On its way it would lie across other words.
    addName(*m_pPrize, TreasureDraw::sharedInstance()->getPrize(m_ePool, m_vecWon.back()));
    m_vecWon.clear();
    setTouchEnabled(false);
    // Called last, when state, cells and touch are set back: the receiver may start the wheel
    // again at once, and a new turn isn't dropped.
    m_oShow.finished();
}
