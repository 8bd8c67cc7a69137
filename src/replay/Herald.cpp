/*
 * Shows calls in one strip, each long enough to be read, and counts voices so that a listener
 * knows whether somebody speaks. What is shouted goes through say() into a queue; sayNext() takes
 * out the oldest, and sayNow() shows it and sets the timer that leads back to sayNext(). An open
 * question holds the queue until answer() closes it, while an ending empties it. The leader who is
 * seen large and the plates with numbers stand outside the queue, on timers of their own.
 */
#include "replay/Herald.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseSkill.h"
#include "replay/Ambush.h"
#include "replay/Arms.h"
#include "replay/CountOut.h"
#include "replay/Fighter.h"
#include "replay/LeadersSkill.h"
#include "uikit/BMLayout.h"
#include "uikit/moments/HeroCut.h"

namespace {

/// Below the strip, and above the heads of all.
constexpr float kEntranceDown = 0.088f;
// Of the band that a call stands on.
constexpr float kCallWidth = 0.7f;
constexpr float kCallX = 0.56f;
constexpr float kCallSignX = 0.12f;
/// So much room a person takes who speaks there himself.
constexpr float kSpeaker = 0.09f;
constexpr float kPops = 0.3f;
/// Nothing takes the place of a call before.
constexpr float kUntilRead = 0.7f;
/// Until a call has gone again.
constexpr float kCallSeconds = 1.8f;
constexpr float kEndSeconds = 2.25f;
constexpr float kFade = 0.2f;
// Below the strip, and above all heads: who has come, and how many have fallen.
constexpr float kTallyX = 0.17f;
constexpr float kTallyY = 0.58f;
/// The same where others wait below the strip.
constexpr float kTallyBelowQueues = 0.53f;
constexpr float kTallySize = 0.72f;
/// Above those who fall in one blow.
constexpr float kFelledX = 0.27f;
constexpr float kFelledY = 0.53f;

// The dusk lies lowest, so that the strip and the leader stay bright above it.
enum HeraldOrder : int { kDuskZ = 1, kWordsZ, kLossesZ };

/// A name stands in one line.
std::string keepTogether(std::string name) {
    // Each turn looks from the start again. It ends because what is put in holds no plain space,
    // so every turn leaves one fewer.
    for (size_t space = name.find(' '); space != std::string::npos; space = name.find(' '))
        name.replace(space, 1, "\u00a0");
    return name;
}

}  // namespace

bool Herald::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_eOwn = options.own;
    m_fHigh = options.high;
    m_bHasQueues = options.hasQueues;
    m_oSpeaks = options.speaks;
    return true;
}

void Herald::shout(BattleSide side, const char* sign, Text words) {
    say({side, getColours(side, m_eOwn), Sprite::create(sign), 1, TranslateUI(words)});
}

void Herald::tellHowMany(Colours colours, const std::string& sign, int men, Text words) {
    say({m_eOwn, colours, Sprite::create(sign), 1, formatStr(TranslateUI(words), men)});
}

void Herald::say(const Call& call) {
    m_vecWaiting.push_back(call);
    if (m_bIsRead) sayNext();
}

// Asking again while a question is open changes its words but counts no second voice, as answer()
// gives back just one. With m_bIsRead false, say() does no more than put calls into the queue.
void Herald::ask(BattleSide side, const char* sign, Text words, const std::string& gain) {
    if (!m_oQuestion) countVoices(1);
    m_oQuestion = {side, getColours(side, m_eOwn), Sprite::create(sign), 1, TranslateUI(words), gain};
    m_bIsRead = false;
    show(*m_oQuestion);
}

void Herald::answer(BattleSide side, const char* sign, Text words, bool isOver) {
    // The pointer is kept and not the text: countLosses() reads it later for its great number, so
    // it has to stay valid until then, as a literal does.
    if (isOver) m_pCause = sign;
    if (isOver && m_oQuestion) {
        m_oQuestion.reset();
        countVoices(-1);
    }
    // This passes by the queue. If the question is still open, sayNext() finds it once the answer
    // has been read and shows it again, which is how the player gets another try.
    sayNow({side, getColours(side, m_eOwn), Sprite::create(sign), 1, TranslateUI(words)});
}

void Herald::sayNext() {
    // An open question goes before all that waits, and nothing is taken from the queue for it.
    if (m_oQuestion) return void(show(*m_oQuestion));
    m_bIsRead = m_vecWaiting.empty();
    if (m_bIsRead) return;
    // A copy, since erasing the first element would leave a reference to it dangling.
    const Call call = m_vecWaiting.front();
    m_vecWaiting.erase(m_vecWaiting.begin());
    sayNow(call);
}

void Herald::sayNow(const Call& call) {
    m_bIsRead = false;
    Sprite* band = show(call);
    // Without a band there is no timer to call sayNext(), so the strip has to be marked as free
    // here. Otherwise say() would go on queueing and show nothing.
    if (band == nullptr) return void(m_bIsRead = true);
    // The next call may come after 0.7 seconds, though this one stays for 1.8 if nothing follows.
    // The parameter hides the function of the same name, hence the leading colons.
    band->run(sequence(delay(kUntilRead), ::call({this, &Herald::sayNext})));
    band->run(sequence(delay(kCallSeconds - kFade), fadeOut(kFade), removeSelf()));
    speak(kCallSeconds);
}

Sprite* Herald::show(const Call& call) {
    const auto& [side, colours, sign, signHeight, words, meaning] = call;
    // The pointer is weak: it is null when the last call has already removed itself.
    if (m_pCall != nullptr) m_pCall->removeFromParent();
    Sprite* band = add(createInColours("call", colours), {.at = getStrip(), .z = kWordsZ, .scale = 0.7f});
    if (band == nullptr) return nullptr;
    m_pCall = band;
    band->setPassesOpacity(true);
    // The sign's middle lies at half its height plus 0.02 of the band, so larger ones grow upwards
    // out of it: a height of 1.5 is placed at 0.77.
    band->add(sign, {.at = band->at(mirror(side, kCallSignX), signHeight / 2 + 0.02f),
                     .height = signHeight * band->getHeight()});
    // A sign higher than the band counts as a person and narrows the words from the sign's side.
    // Usually they have 0.21 to 0.91 of the band; beside a person the middle moves to 0.605 and
    // the room shrinks to 0.61, so they begin at 0.3 and still end at 0.91.
    const float taken = signHeight > 1 ? kSpeaker : 0;
    const float x = mirror(side, kCallX + taken / 2);
    const float room = (kCallWidth - taken) * band->getWidth();
    band->add(Label::create(words, {.font = "Title", .size = meaning.empty() ? 46.0f : 36, .maxWidth = room}),
              {.at = band->at(x, meaning.empty() ? 0.5f : 0.72f)});
    if (!meaning.empty()) band->add(Label::create(meaning, {.size = 28, .maxWidth = room}), {.at = band->at(x, 0.25f)});
    // It was added at 0.7 of its size, grows a little too large in 0.2 seconds and settles in 0.1.
    band->run(sequence(scaleTo(kPops - 0.1f, 1.08f), scaleTo(0.1f, 1)));
    return band;
}

bool Herald::tellArrival(const Arrival& arrival, const ItemPiece& team, float seconds) {
    const BaseHero* leader = findHeroKind(team.hero->getBaseHeroId());
    // Nothing has been shown or dimmed yet, so the caller is free to do something else.
    if (leader == nullptr) return false;
    // An ambush is named as one when the other side springs it; the player's own is told as plain
    // soldiers.
    const bool isAmbush = arrival.isAmbush && arrival.side != m_eOwn;
    const Colours colours = getColours(arrival.side, m_eOwn);
    m_pCut = add(HeroCut::create({.side = arrival.side,
                                  .colours = colours,
                                  .figure = getLook(team, colours).getFigure(HeroLook::Mood::Fierce),
                                  .title = formatStr(TranslateUI(Text::IsHere), keepTogether(leader->getName())),
                                  .text = TranslateUI(isAmbush ? Text::Ambushed : Text::Soldiers) + " " + arrival.men,
                                  .sign = getArms(team.soldierType).sign,
                                  .seconds = seconds}),
                 {.at = getStrip() - Point{0, kEntranceDown * getHeight()}, .z = kWordsZ});
    dimField(seconds);
    return true;
}

void Herald::tellSkill(BattleSide side, const ItemPiece& team, const BaseSkill& skill) {
    constexpr float kBust = 1.5f;
    const Colours colours = getColours(side, m_eOwn);
    const auto leader = Sprite::create(getLook(team, colours).getFigure(HeroLook::Mood::Fierce));
    if (leader != nullptr) leader->setFlipX(side == BattleSide::Defence);
    say({side, colours, leader, kBust, skill.getName() + "!", tellEffect(*team.hero, skill)});
}

bool Herald::burst(Point world) {
    constexpr float kLifts = 0.2f;
    if (m_pCut == nullptr || !m_pCut->burst(world)) return false;
    // Forgetting him makes a second touch return false.
    m_pCut = nullptr;
    if (m_pDusk == nullptr) return true;
    // The old sequence would go on waiting and fading against the new one. Its removal is stopped
    // with it, so the new sequence has to remove the dusk itself.
    m_pDusk->stopAllActions();
    m_pDusk->run(sequence(fadeTo(kLifts, 0), removeSelf()));
    return true;
}

void Herald::dimField(float seconds) {
    speak(seconds);
    constexpr uint8_t kDusk = 70;
    // Up to the numbers of both sides.
    ColorLayer* dusk = add(ColorLayer::create({8, 10, 26, 0}, {getWidth(), 0.712f * getHeight()}), {.z = kDuskZ});
    // Both fades are part of the time: 2 seconds are 0.2 in, 1.6 of dusk and 0.2 out. It takes at
    // least 0.4 seconds for the delay not to be negative.
    dusk->run(sequence(fadeTo(kFade, kDusk), delay(seconds - 2 * kFade), fadeTo(kFade, 0), removeSelf()));
    m_pDusk = dusk;
}

void Herald::speak(float seconds) {
    countVoices(1);
    // It runs on the herald and not on what is shown, so the voice is given back even if a call is
    // replaced before its time.
    run(sequence(delay(seconds), call({this, [this] { countVoices(-1); }})));
}

void Herald::countVoices(int more) {
    // The listener is told at every change, not just at the first and last voice, so it may hear
    // true several times in a row.
    m_iVoices += more;
    m_oSpeaks(m_iVoices > 0);
}

void Herald::tellReserve(BattleSide side, int men, float seconds) {
    Sprite* plate = add(createInColours("lord", getColours(side, m_eOwn)), {.at = getTally(side), .z = kLossesZ});
    if (plate == nullptr) return;
    const std::string text = TranslateUI(Text::Soldiers) + " " + std::to_string(men);
    plate->add(Label::create(text, {.font = "Title", .size = 34, .maxWidth = 0.84f * plate->getWidth()}),
               {.at = plate->at(0.5f, 0.5f)});
    plate->setPassesOpacity(true);
    plate->setScale(kTallySize);
    plate->run(sequence(delay(seconds - kFade), fadeOut(kFade), removeSelf()));
}

Point Herald::getTally(BattleSide side) const {
    return at(mirror(side, kTallyX), m_bHasQueues ? kTallyBelowQueues : kTallyY);
}

void Herald::countLosses(BattleSide side, int lost, bool atOnce) {
    /// One great number for the one great blow that the player has called for.
    const float size = atOnce ? 2.1f * kTallySize : kTallySize;
    const Point place = atOnce ? at(mirror(side, kFelledX), kFelledY) : getTally(side);
    constexpr float kGrows = 0.18f;
    constexpr float kShrinks = 0.1f;
    constexpr float kStays = 1.1f;
    Sprite* plate = add(createInColours("lord", getColours(side, m_eOwn)), {.at = place, .z = kLossesZ, .scale = 0.3f});
    if (plate == nullptr) return;
    plate->add(Sprite::create(atOnce ? m_pCause : "emblem/lost.png"),
               {.at = plate->at(atOnce ? 0.17f : 0.23f, 0.5f), .height = (atOnce ? 0.9f : 0.62f) * plate->getHeight()});
    const TextStyle style{.font = "Title", .size = 60, .maxWidth = 0.56f * plate->getWidth()};
    // Of 40 lost, 15 left to count reads -25. With all 40 left it would read 0, which the limit
    // turns into -1.
    Label* number = plate->add(Label::create(std::to_string(-lost), style), {.at = plate->at(0.62f, 0.5f)});
    // It agrees with how many are left above.
    if (!atOnce)
        CountOut::begin(*plate, lost, [=](int left) { number->setText(std::to_string(std::min(left - lost, -1))); });
    plate->setPassesOpacity(true);
    plate->setVisible(false);
    // It stays hidden until the blow has landed and its short halt is over, then grows past its
    // size, settles and is gone 1.68 seconds later. The member show() hides the action, hence the
    // colons.
    plate->run(sequence(delay(Fighter::kUntilHit + Impact::kHolds), ::show(), scaleTo(kGrows, 1.15f * size),
                        scaleTo(kShrinks, size), delay(kStays), fadeOut(0.3f), removeSelf()));
}

void Herald::tellEnd(const std::string& text, const char* sign, Colours colours) {
    showEnd(text, sign, colours);
    // show() sets no timer for leaving, unlike sayNow(), so the ending gets its own here: it is
    // gone after 2.25 seconds, just as its voice ends.
    if (m_pCall != nullptr) m_pCall->run(sequence(delay(kEndSeconds - kFade), fadeOut(kFade), removeSelf()));
}

void Herald::tellTooEarly(const std::string& text, const char* sign, Colours colours, float seconds) {
    constexpr float kFalls = 0.4f;
    showEnd(text, sign, colours);
    if (m_pCall != nullptr)
        m_pCall->run(sequence(delay(seconds), rotateTo(0.12f, 22), rotateTo(0.13f, 13),
                              sineIn(together(moveBy(kFalls, {0, -0.75f * getHeight()}), rotateTo(kFalls, 70))),
                              removeSelf()));
}

void Herald::showEnd(const std::string& text, const char* sign, Colours colours) {
    m_vecWaiting.clear();
    // Since the strip counts as read, a call that comes after an ending takes its place at once.
    m_bIsRead = true;
    if (m_pCut != nullptr) m_pCut->removeFromParent();
    show({BattleSide::Attack, colours, Sprite::create(sign), 1.2f, text});
    speak(kEndSeconds);
}
