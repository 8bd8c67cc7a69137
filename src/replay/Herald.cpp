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
#include "replay/HeroCut.h"
#include "replay/LeadersSkill.h"
#include "uikit/BMLayout.h"

namespace {

/// Below the cries, and above the heads of all.
constexpr float kEntranceDown = 0.088f;
// Of the band that a call stands on.
constexpr float kCallWidth = 0.62f;
constexpr float kCallSignX = 0.12f;
/// Until a call has gone again.
constexpr float kCallSeconds = 1.8f;
constexpr float kPops = 0.3f;
// Above all heads: who has come, and how many have fallen.
constexpr float kTallyX = 0.17f;
constexpr float kTallyY = 0.53f;
constexpr float kTallySize = 0.72f;

enum HeraldOrder : int { kDuskZ = 1, kWordsZ, kLossesZ };

/// A name stands in one line.
std::string keepTogether(std::string name) {
    for (size_t space = name.find(' '); space != std::string::npos; space = name.find(' '))
        name.replace(space, 1, "\u00a0");
    return name;
}

}  // namespace

bool Herald::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_eOwn = options.own;
    m_fHigh = options.high;
    m_oSpeaks = options.speaks;
    return true;
}

void Herald::shout(BattleSide side, const char* sign, Text words, float wait) {
    Sprite* band = add(createInColours("call", getColours(side, m_eOwn)), {.z = kWordsZ});
    if (band == nullptr) return;
    m_pCall = band;
    band->setPassesOpacity(true);
    band->add(Sprite::create(sign), {.at = band->at(mirror(side, kCallSignX), 0.5f), .height = band->getHeight()});
    band->add(
        Label::create(TranslateUI(words), {.font = "Title", .size = 42, .maxWidth = kCallWidth * band->getWidth()}),
        {.at = band->at(mirror(side, 0.56f), 0.5f)});
    const auto stop = [&](float x) { return at(mirror(side, x), m_fHigh); };
    band->setPosition(stop(-0.5f));
    speak(wait, kCallSeconds);
    band->run(sequence(delay(wait), sineOut(moveTo(0.25f, stop(0.48f))), moveTo(1.25f, stop(0.52f)),
                       together(sineIn(moveTo(0.3f, stop(1.2f))), fadeOut(0.3f)), removeSelf()));
}

void Herald::hush() {
    if (m_pCall != nullptr) m_pCall->removeFromParent();
}

bool Herald::tellArrival(const Arrival& arrival, const ItemPiece& team, float seconds) {
    const BaseHero* leader = findHeroKind(team.hero->getBaseHeroId());
    if (leader == nullptr) return false;
    const bool isAmbush = arrival.isAmbush && arrival.side != m_eOwn;
    present({.side = arrival.side,
             .team = team,
             .title = formatStr(TranslateUI(Text::IsHere), keepTogether(leader->getName())),
             .text = TranslateUI(isAmbush ? Text::Ambushed : Text::Reserve) + " " + arrival.men,
             .sign = getArms(team.soldierType).sign,
             .seconds = seconds});
    return true;
}

void Herald::tellSkill(BattleSide side, const ItemPiece& team, const BaseSkill& skill, float wait, float seconds) {
    present({.side = side,
             .team = team,
             .title = skill.getName() + "!",
             .text = tellEffect(*team.hero, skill),
             .sign = formatStr("%d.png", skill.getId()),
             .wait = wait,
             .seconds = seconds});
}

void Herald::present(const Entrance& entrance) {
    const Colours colours = getColours(entrance.side, m_eOwn);
    m_pCut = add(HeroCut::create({.side = entrance.side,
                                  .colours = colours,
                                  .figure = getLook(entrance.team, colours).getFigure(HeroLook::Mood::Fierce),
                                  .title = entrance.title,
                                  .text = entrance.text,
                                  .sign = entrance.sign,
                                  .wait = entrance.wait,
                                  .seconds = entrance.seconds}),
                 {.at = at(0.5f, m_fHigh - kEntranceDown), .z = kWordsZ});
    dimField(entrance.wait, entrance.seconds);
}

bool Herald::burst(Point world) {
    constexpr float kLifts = 0.2f;
    if (m_pCut == nullptr || !m_pCut->burst(world)) return false;
    m_pCut = nullptr;
    if (m_pDusk == nullptr) return true;
    m_pDusk->stopAllActions();
    m_pDusk->run(sequence(fadeTo(kLifts, 0), removeSelf()));
    return true;
}

void Herald::dimField(float wait, float seconds) {
    speak(wait, seconds);
    constexpr float kFade = 0.15f;
    constexpr uint8_t kDusk = 70;
    // Up to the numbers of both sides.
    ColorLayer* dusk = add(ColorLayer::create({8, 10, 26, 0}, {getWidth(), 0.712f * getHeight()}), {.z = kDuskZ});
    dusk->run(sequence(delay(wait), fadeTo(kFade, kDusk), delay(seconds - 2 * kFade), fadeTo(kFade, 0), removeSelf()));
    m_pDusk = dusk;
}

void Herald::speak(float wait, float seconds) {
    const auto count = [this](int voices) {
        m_iVoices += voices;
        m_oSpeaks(m_iVoices > 0);
    };
    run(sequence(delay(wait), call({this, [count] { count(1); }}), delay(seconds),
                 call({this, [count] { count(-1); }})));
}

void Herald::tellReserve(BattleSide side, int men, float seconds) {
    constexpr float kFade = 0.2f;
    Sprite* plate = add(createInColours("lord", getColours(side, m_eOwn)),
                        {.at = at(mirror(side, kTallyX), kTallyY), .z = kLossesZ});
    if (plate == nullptr) return;
    const std::string text = TranslateUI(Text::Reserve) + " " + std::to_string(men);
    plate->add(Label::create(text, {.font = "Title", .size = 34, .maxWidth = 0.84f * plate->getWidth()}),
               {.at = plate->at(0.5f, 0.5f)});
    plate->setPassesOpacity(true);
    plate->setScale(kTallySize);
    plate->run(sequence(delay(seconds - kFade), fadeOut(kFade), removeSelf()));
}

void Herald::countLosses(BattleSide side, int lost) {
    constexpr float kGrows = 0.18f;
    constexpr float kShrinks = 0.1f;
    constexpr float kStays = 1.1f;
    constexpr float kAgain = 0.05f;
    // Whoever is seen large is read first.
    if (m_pCut != nullptr)
        return void(run(sequence(delay(kAgain), call({this, [=, this] { countLosses(side, lost); }}))));
    Sprite* plate = add(createInColours("lord", getColours(side, m_eOwn)),
                        {.at = at(mirror(side, kTallyX), kTallyY), .z = kLossesZ, .scale = 0.3f});
    if (plate == nullptr) return;
    plate->add(Sprite::create("emblem/lost.png"), {.at = plate->at(0.23f, 0.5f), .height = 0.62f * plate->getHeight()});
    const TextStyle style{.font = "Title", .size = 60, .maxWidth = 0.56f * plate->getWidth()};
    Label* number = plate->add(Label::create(std::to_string(-lost), style), {.at = plate->at(0.62f, 0.5f)});
    // It agrees with how many are left above.
    CountOut::begin(*plate, lost, [=](int left) { number->setText(std::to_string(std::min(left - lost, -1))); });
    plate->setPassesOpacity(true);
    plate->setVisible(false);
    plate->run(sequence(delay(Fighter::kUntilHit + Impact::kHolds), ::show(), scaleTo(kGrows, 1.35f * kTallySize),
                        scaleTo(kShrinks, kTallySize), delay(kStays), fadeOut(0.3f), removeSelf()));
}

Sprite* Herald::addEnd(const std::string& text, const char* sign, Colours colours) {
    hush();
    if (m_pCut != nullptr) m_pCut->removeFromParent();
    speak(0, kCallSeconds);
    Sprite* band =
        add(createInColours("call", colours), {.at = at(0.5f, m_fHigh - 0.02f), .z = kWordsZ, .scale = 0.3f});
    if (band == nullptr) return nullptr;
    band->setPassesOpacity(true);
    band->add(Sprite::create(sign), {.at = band->at(kCallSignX, 0.62f), .height = 1.2f * band->getHeight()});
    band->add(Label::create(text, {.font = "Title", .size = 50, .maxWidth = 0.7f * band->getWidth()}),
              {.at = band->at(0.55f, 0.5f)});
    band->run(sequence(scaleTo(kPops - 0.1f, 1.08f), scaleTo(0.1f, 1)));
    return band;
}

void Herald::tellEnd(const std::string& text, const char* sign, Colours colours, float seconds) {
    constexpr float kLeaves = 0.25f;
    if (Sprite* band = addEnd(text, sign, colours))
        band->run(sequence(delay(seconds - kLeaves), fadeOut(kLeaves), removeSelf()));
}

void Herald::tellTooEarly(const std::string& text, const char* sign, Colours colours, float seconds) {
    constexpr float kFalls = 0.4f;
    if (Sprite* band = addEnd(text, sign, colours))
        band->run(sequence(delay(seconds), rotateTo(0.12f, 22), rotateTo(0.13f, 13),
                           sineIn(together(moveBy(kFalls, {0, -0.75f * getHeight()}), rotateTo(kFalls, 70))),
                           removeSelf()));
}
