#include "replay/OrderCall.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "localdb/Settings.h"
#include "replay/Army.h"
#include "replay/OrderCards.h"
#include "replay/OrderScene.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/widgets/Shake.h"

namespace {

/// In the pixels of the widest screen.
constexpr float kCardsHeight = 296;
constexpr float kPictureHeight = 194;
constexpr float kUntilSeen = 0.6f;

struct CommandLook {
    Text order;
    const char* sign;
    Fighter::Pose pose;
};

const CommandLook& getLook(Command command) {
    static constexpr CommandLook kLooks[] = {{Text::ShieldsUp, "SecondUIIcon/icon_fangyu.png", Fighter::kParries},
                                             {Text::SpearsOut, "battle/front.png", Fighter::kStrikes},
                                             {Text::ArchersShoot, "AdrMain/gongbing.png", Fighter::kStrikes},
                                             {Text::Wait, "battle/truce.png", Fighter::kStands},
                                             {Text::AllCharge, "emblem/banner.png", Fighter::kRuns}};
    return kLooks[static_cast<size_t>(command)];
}

}  // namespace

Text tellCommand(Command command) {
    return getLook(command).order;
}

const char* getSign(Command command) {
    return getLook(command).sign;
}

Fighter::Pose getPose(Command command) {
    return getLook(command).pose;
}

bool OrderCall::init(const Options& options) {
    constexpr float kTimeWidth = 0.9f;
    constexpr float kAboveCards = 18;
    setContentSize(BMLayout::size());
    m_oOptions = options;
    m_fTime = -kUntilSeen;
    options.herald->ask(options.own, "emblem/horn.png", Text::WhatIsYourOrder,
                        options.healsInjured ? Text::OrderForInjured : Text::None);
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
    const Size size{OrderCards::getPictureWidth(), BMLayout::toUnits(kPictureHeight)};
    const auto makeCard = [&](Command command) {
        const auto give = [this, command] { end(command); };
        const auto& [order, sign, pose] = getLook(command);
        return OrderCards::Card{.order = TranslateUI(order),
                                .picture = OrderScene::create(m_oOptions.looks, pose, m_oOptions.ground, size),
                                .given = {this, give}};
    };
    // Each has its place.
    const auto [left, right] = std::minmax(m_oOptions.dilemma.right, m_oOptions.dilemma.wrong);
    m_pCards = add(OrderCards::create({.cards = {makeCard(left), makeCard(right)}, .height = kCardsHeight}));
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
    const CommandLook& look = getLook(given.value_or(m_oOptions.dilemma.right));
    m_oOptions.herald->answer(m_oOptions.own, look.sign, given ? look.order : Text::TooLate, true);
    m_oOptions.answered(given);
}
