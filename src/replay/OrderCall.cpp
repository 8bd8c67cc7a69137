#include "replay/OrderCall.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "localdb/Settings.h"
#include "replay/Arms.h"
#include "replay/OrderCards.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/widgets/Shake.h"

namespace {

/// In the pixels of the widest screen.
constexpr float kCardsHeight = 296;
constexpr float kUntilSeen = 0.6f;

struct CommandLook {
    Text order;
    Text effect;
    /// With a place for the number of those who come, if one of them is seen.
    const char* picture;
    const char* sign;
};

const CommandLook& getLook(Command command, Menace menace) {
    static constexpr CommandLook kSpears{Text::Hold, Text::SpearsStopThem, "order/spears_%d.png",
                                         "SecondUIIcon/icon_fangyu.png"};
    static constexpr CommandLook kShields{Text::Hold, Text::ShieldsStopArrows, "order/shields.png",
                                          "SecondUIIcon/icon_fangyu.png"};
    static constexpr CommandLook kShoot{Text::ArchersShoot, Text::StrikesFromAfar, "order/shoot_%d.png",
                                        "AdrMain/gongbing.png"};
    static constexpr CommandLook kCharge{Text::AllCharge, Text::BreaksTheirRanks, "order/charge_%d.png",
                                         "emblem/banner.png"};
    if (command == Command::Shoot) return kShoot;
    if (command == Command::Charge) return kCharge;
    return menace == Menace::Volley ? kShields : kSpears;
}

Text tellMenace(Menace menace, int foesType) {
    switch (menace) {
        case Menace::Charge:
            return isOnHorse(foesType) ? Text::TheyRideAtUs : Text::TheyRunAtUs;
        case Menace::Volley:
            return Text::TheyDrawBows;
        case Menace::Weariness:
            return fightsHandToHand(foesType) ? Text::TheyAreWeary : Text::TheyHaveNoArrows;
        case Menace::Shields:
            return Text::TheyHide;
    }
    return Text::None;
}

}  // namespace

Text tellHarm(Menace menace, int foesType) {
    switch (menace) {
        case Menace::Charge:
            return Text::TheyPushUsBack;
        case Menace::Volley:
            return Text::TheirArrowsHit;
        case Menace::Weariness:
            return fightsHandToHand(foesType) ? Text::TheyHaveRested : Text::TheyFoundArrows;
        case Menace::Shields:
            return Text::TheirShieldsStopArrows;
    }
    return Text::None;
}

Text tellLesson(const Dilemma& dilemma) {
    if (dilemma.right == Command::Charge) return Text::ChargeWouldHelp;
    if (dilemma.right == Command::Shoot) return Text::ArrowsWouldHelp;
    return dilemma.menace == Menace::Volley ? Text::ShieldsWouldHelp : Text::SpearsWouldHelp;
}

const char* getLessonsSign(const Dilemma& dilemma) {
    return getLook(dilemma.right, dilemma.menace).sign;
}

bool OrderCall::init(const Options& options) {
    constexpr float kTimeWidth = 0.9f;
    constexpr float kAboveCards = 18;
    setContentSize(BMLayout::size());
    m_oOptions = options;
    m_fTime = -kUntilSeen;
    options.herald->ask(other(options.own), getArms(options.foesType).sign,
                        tellMenace(options.dilemma.menace, options.foesType),
                        options.healsInjured ? Text::OrderForInjured : Text::WhatIsYourOrder);
    addCards();
    AudioMgr::sharedInstance().musicTroopReady();
    schedule({this, &OrderCall::keepTime});
    if (!Settings::sharedInstance().getBoolForKey(kHasOrdered)) return true;
    m_pTime = m_pCards->add(GroovedBar::create(kPlainBar, kTimeWidth * getWidth()),
                            {.at = at(0.5f, OrderCards::kY) + Point{0, BMLayout::toUnits(kCardsHeight + kAboveCards)}});
    keepTime(0);
    return true;
}

void OrderCall::addCards() {
    const auto& [menace, right, wrong] = m_oOptions.dilemma;
    const int foe = inColours(inRags(m_oOptions.foesType), Colours::Foe);
    const auto makeCard = [&, danger = menace](Command command) {
        const CommandLook& look = getLook(command, danger);
        const auto give = [this, command] { end(command); };
        return OrderCards::Card{
            TranslateUI(look.order), TranslateUI(look.effect), formatStr(look.picture, foe), {this, give}};
    };
    // Each has its place.
    m_pCards = add(OrderCards::create(
        {.cards = {makeCard(std::min(right, wrong)), makeCard(std::max(right, wrong))}, .height = kCardsHeight}));
    // Until they come he means his men, whom he has just touched. From then on each tap counts.
    riseFromBelow(*m_pCards, kUntilSeen);
}

void OrderCall::keepTime(float seconds) {
    constexpr float kAll = 100;
    m_fTime += seconds;
    if (m_pTime == nullptr) return;
    m_pTime->setPercent(kAll * (1 - std::max(m_fTime, 0.0f) / kPatience));
    if (m_fTime >= kPatience) end(std::nullopt);
}

void OrderCall::remind() {
    if (m_fTime > 0) m_pCards->run(shake(10));
}

void OrderCall::end(std::optional<Command> given) {
    removeFromParent();
    if (given) Settings::sharedInstance().setValueForKey("1", kHasOrdered);
    // Whatever it is, they hear it first.
    const CommandLook& look = getLook(given.value_or(m_oOptions.dilemma.right), m_oOptions.dilemma.menace);
    m_oOptions.herald->answer(m_oOptions.own, look.sign, given ? look.order : Text::TooLate, true);
    m_oOptions.answered(given);
}
