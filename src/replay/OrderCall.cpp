#include "replay/OrderCall.h"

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
    const char* picture;
    const char* sign;
};

const CommandLook& getLook(Command command, Menace menace) {
    static constexpr CommandLook kSpears{Text::Hold, Text::SpearsStopThem, "order/spears.png",
                                         "SecondUIIcon/icon_fangyu.png"};
    static constexpr CommandLook kShields{Text::Hold, Text::ShieldsStopArrows, "order/shields.png",
                                          "SecondUIIcon/icon_fangyu.png"};
    static constexpr CommandLook kShoot{Text::ArchersShoot, Text::StrikesFromAfar, "order/shoot.png",
                                        "AdrMain/gongbing.png"};
    static constexpr CommandLook kCharge{Text::AllCharge, Text::BreaksTheirRanks, "order/charge.png",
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

Text tellLesson(const Dilemma& dilemma, int foesType) {
    switch (dilemma.menace) {
        case Menace::Charge:
            return dilemma.right == Command::Shoot ? Text::ArchersDontCharge : Text::SpearsStopThem;
        case Menace::Volley:
            return Text::ShieldsStopArrows;
        case Menace::Weariness:
            return fightsHandToHand(foesType) ? Text::TheyHaveRested : Text::TheyFoundArrows;
        case Menace::Shields:
            return Text::TheirShieldsStopArrows;
    }
    return Text::None;
}

bool OrderCall::init(const Options& options) {
    constexpr float kTimeWidth = 0.9f;
    constexpr float kAboveCards = 18;
    setContentSize(BMLayout::size());
    m_oOptions = options;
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
    const auto makeCard = [&, danger = menace](Command command) {
        const CommandLook& look = getLook(command, danger);
        // Until then he means his men, whom he has just touched.
        const auto give = [this, command] {
            if (m_fTime > kUntilSeen) end(command);
        };
        return OrderCards::Card{TranslateUI(look.order), TranslateUI(look.effect), look.picture, {this, give}};
    };
    // Each has its place.
    m_pCards = add(OrderCards::create(
        {.cards = {makeCard(std::min(right, wrong)), makeCard(std::max(right, wrong))}, .height = kCardsHeight}));
    riseFromBelow(*m_pCards, 0);
}

void OrderCall::keepTime(float seconds) {
    constexpr float kAll = 100;
    m_fTime += seconds;
    if (m_pTime == nullptr) return;
    m_pTime->setPercent(kAll * (1 - m_fTime / kPatience));
    if (m_fTime >= kPatience) end(std::nullopt);
}

void OrderCall::remind() {
    if (m_fTime > kUntilSeen) m_pCards->run(shake(10));
}

void OrderCall::end(std::optional<Command> given) {
    const Dilemma& dilemma = m_oOptions.dilemma;
    const bool isRight = given == dilemma.right;
    const CommandLook& look = getLook(dilemma.right, dilemma.menace);
    removeFromParent();
    if (given) Settings::sharedInstance().setValueForKey("1", kHasOrdered);
    const Text why = given ? tellLesson(dilemma, m_oOptions.foesType) : Text::TooLate;
    m_oOptions.herald->answer(m_oOptions.own, look.sign, isRight ? look.order : why, true);
    m_oOptions.answered(isRight);
}
