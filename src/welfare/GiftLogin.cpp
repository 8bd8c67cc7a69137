#include "welfare/GiftLogin.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "engine/views/ScrollView.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/PrizeMarks.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr size_t kDaysInWeek = 4;

// Of the panel.

constexpr float kDayStep = 0.2f;
constexpr float kWeekStep = 0.175f;
constexpr float kFirstDayColumn = 0.18f;
/// Of the room of a week, from its top.
constexpr float kDayRow = 0.4f;
constexpr float kDayScale = 1;
constexpr float kTodayScale = 1.12f;
constexpr float kListBottomRow = 0.135f;
constexpr float kListHeight = 0.35f;
constexpr float kLoginButtonRow = 0.072f;
constexpr float kLoginButtonScale = 0.9f;
/// Of a day's name below its picture, in pixels.
constexpr float kNameBelow = 24;
/// Of the list's height.
constexpr float kThumbLength = 0.35f;

TargetState toState(int status) {
    switch (status) {
        case NodeMsg::kClaimable:
            return TargetState::Ready;
        case NodeMsg::kMissed:
            return TargetState::Missed;
        case NodeMsg::kClaimed:
            return TargetState::Done;
        default:
            return TargetState::Locked;
    }
}

}  // namespace

bool GiftLogin::init() {
    if (!Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::LoginRewards),
                                  .emblem = "emblem/calendar.png",
                                  .tone = WindowTone::Gift,
                                  .size = WindowSize::Tall})
                   .panel;
    showScene();
    addList();
    addScrollSign();
    observe(this, "event_refresh_gifts", &GiftLogin::reqGetLogininfo);
    return true;
}

void GiftLogin::onEnter() {
    Layer::onEnter();
    reqGetLogininfo();
}

void GiftLogin::showScene() {
    m_pPanel->remove(m_pScene);
    Vista* scene = Vista::addToTallWindow(m_pPanel, "vista/event_gift_road.png");
    m_pScene = scene;
    if (m_oMonth.days.empty()) return;
    const int price = m_oMonth.nextBuyAwardMoney;
    scene->write(formatStr(TranslateUI(Text::DaysLoggedIn), m_oMonth.loginDayCount),
                 price > 0 ? formatStr(TranslateUI(Text::AboutCatchingUp), price) : "", 34);
}

void GiftLogin::addList() {
    const Size view{0.9f * m_pPanel->getWidth(), kListHeight * m_pPanel->getHeight()};
    const Size ground{0.84f * m_pPanel->getWidth() + BMLayout::toUnits(20), view.height + BMLayout::toUnits(16)};
    m_pPanel->add(createParchment(ground), {.at = m_pPanel->at(0.48f, kListBottomRow + kListHeight / 2)});
    m_pList = m_pPanel->add(
        ScrollView::create({.size = view, .bounces = false, .scrolled = {this, &GiftLogin::moveScrollSign}}),
        {.at = m_pPanel->at(0, kListBottomRow)});
}

void GiftLogin::addScrollSign() {
    const auto addUpright = [this](const char* picture, float share) {
        Sprite* bar =
            m_pPanel->add(Sprite::create(picture), {.at = m_pPanel->at(0.945f, kListBottomRow + kListHeight / 2)});
        if (bar == nullptr) return bar;
        bar->setRotation(90);
        bar->setScaleX(share * m_pList->getHeight() / bar->getWidth());
        return bar;
    };
    addUpright("uiEffects/gift/dengru_xiahuaditu.png", 1);
    m_pThumb = addUpright("uiEffects/gift/dengru_xiahua.png", kThumbLength);
}

void GiftLogin::moveScrollSign() {
    if (m_pThumb == nullptr) return;
    const float hidden = m_pList->getContainer()->getHeight() - m_pList->getHeight();
    const float below = hidden > 0 ? std::clamp(-m_pList->getOffset().y / hidden, 0.0f, 1.0f) : 1;
    const float middle = kThumbLength / 2 + below * (1 - kThumbLength);
    m_pThumb->setPositionY(m_pList->getPosition().y + middle * m_pList->getHeight());
}

void GiftLogin::reqGetLogininfo() {
    request(this, "getLoginMsg", {getMyRoleId()}, &GiftLogin::respGetLogininfo, {.wait = m_oMonth.days.empty()});
}

void GiftLogin::respGetLogininfo(const getLoginMsg& told) {
    if (told.operatestatus() != iSUCCESS) return alertRespInfo(told.operatestatus());
    m_oMonth = readLoginDays(told);
    showDays();
}

Point GiftLogin::getPlace(size_t index) const {
    const auto column = static_cast<float>(index % kDaysInWeek);
    const size_t week = index / kDaysInWeek;
    return {(kFirstDayColumn + column * kDayStep) * m_pPanel->getWidth(),
            m_pList->getContainer()->getHeight() -
                (static_cast<float>(week) + kDayRow) * kWeekStep * m_pPanel->getHeight()};
}

const NodeMsg* GiftLogin::findBest() const {
    const NodeMsg* ready = findFirst(NodeMsg::kClaimable);
    return ready != nullptr ? ready : findFirst(NodeMsg::kMissed);
}

const NodeMsg* GiftLogin::findFirst(int status) const {
    const auto found = std::ranges::find(m_oMonth.days, status, &NodeMsg::awardStatus);
    return found != m_oMonth.days.end() ? &*found : nullptr;
}

void GiftLogin::showDays() {
    showScene();
    Node* days = m_pList->getContainer();
    days->removeAll();
    const size_t weeks = (m_oMonth.days.size() + kDaysInWeek - 1) / kDaysInWeek;
    const float height = static_cast<float>(weeks) * kWeekStep * m_pPanel->getHeight();
    days->setContentSize({m_pList->getWidth(), std::max(height, m_pList->getHeight())});
    for (size_t i = 0; i < m_oMonth.days.size(); ++i) addDay(m_oMonth.days[i], getPlace(i));
    showButtons();
    showBest();
}

void GiftLogin::addDay(const NodeMsg& day, Point place) {
    Node* days = m_pList->getContainer();
    const Ref<RewardIcon> icon = RewardIcon::create(day.reward);
    const bool isReady = day.awardStatus == NodeMsg::kClaimable;
    const float scale = isReady ? kTodayScale : kDayScale;
    if (days->add(icon, {.at = place, .scale = scale}) == nullptr) return;
    const NodeMsg* best = findBest();
    // The day that can be caught up on is framed.
    if (&day == findFirst(NodeMsg::kMissed)) {
        const Ref<Sprite> frame = Sprite::create("uiEffects/weapon/q_5.png");
        icon->add(frame, {.at = icon->at(0.5f, 0.5f), .scale = 1.16f * icon->getWidth() / frame->getWidth()});
    }
    markPrize(icon.get(), toState(day.awardStatus), best != nullptr && best->awardId == day.awardId);
    if (day.doubleNeedVip != 0) {
        const Ref<Sprite> seal = Sprite::create(formatStr("uiEffects/gift/vip_%d.png", day.doubleNeedVip));
        icon->add(seal, {.at = icon->at(0.15f, 0.85f), .z = 2, .scale = 0.5f * icon->getWidth() / seal->getWidth()});
    }
    const Point below = place - Point{0, scale * icon->getHeight() / 2 + BMLayout::toUnits(kNameBelow)};
    const TextStyle style{.font = isReady ? "Title" : "Arial",
                          .size = 25,
                          .color = isReady ? kOnPanel.good : kOnPanel.value,
                          .maxWidth = icon->getWidth()};
    const std::string name =
        isReady ? TranslateUI(Text::GiftOfToday) : formatStr(TranslateUI(Text::DayOfMonth), day.awardId);
    days->add(Label::create(name, style), {.at = below, .z = 1});
}

void GiftLogin::showButtons() {
    m_pPanel->remove(m_pButtons);
    m_pButtons = m_pPanel->add(Node::create());
    m_pButtons->setContentSize(m_pPanel->getContentSize());
    const NodeMsg* missed = findFirst(NodeMsg::kMissed);
    const NodeMsg* ready = findFirst(NodeMsg::kClaimable);
    const bool areBoth = missed != nullptr && ready != nullptr;
    const auto add = [&](float x, const Callback<>& act, ButtonRank rank) {
        MenuItem* button = uiAddButton(m_pButtons, TranslateUI(Text::ClaimDay), areBoth ? x : 0.5f, kLoginButtonRow,
                                       {this, [act] { act(); }}, ButtonSize::LLL, rank);
        button->setScale(kLoginButtonScale);
        return button;
    };
    if (missed != nullptr) {
        const int price = m_oMonth.nextBuyAwardMoney;
        setPricedCaption(
            add(0.27f, {this, [this, id = missed->awardId] { callAddLogin(id); }}, ButtonRank::Act),
            TranslateUI(Text::CatchUpDay) + ": " + formatStr(TranslateUI(Text::DayOfMonth), missed->awardId),
            RsType::Diamond, price, getMyRole()->getMoney() > price);
    }
    if (ready != nullptr)
        add(0.73f, {this, [this, id = ready->awardId] { reqGetLoginAward(id, false); }}, ButtonRank::Main);
}

void GiftLogin::showBest() {
    const NodeMsg* best = findBest();
    const size_t index = best != nullptr ? static_cast<size_t>(best - m_oMonth.days.data()) : 0;
    const int id = best != nullptr ? best->awardId : -1;
    if (std::exchange(m_iBest, id) == id) return;
    const size_t week = index / kDaysInWeek;
    const float above = week > 1 ? static_cast<float>(week - 1) * kWeekStep * m_pPanel->getHeight() : 0;
    m_pList->setOffset({0, std::min(m_pList->getTopOffset().y + above, 0.0f)});
    moveScrollSign();
}

void GiftLogin::callAddLogin(int awardId) {
    const int price = m_oMonth.nextBuyAwardMoney;
    const auto agreed = [this, awardId, price] {
        // More than the price: with exactly so many he has too few.
        if (getMyRole()->getMoney() > price) return reqGetLoginAward(awardId, true);
        BMMessageBox::offerRecharge();
    };
    BMMessageBox::show(
        {.price =
             PriceText{.before = TranslateUI(Text::Spend), .amount = price, .after = TranslateUI(Text::CatchUpDay)},
         .ok = {this, agreed}});
}

void GiftLogin::reqGetLoginAward(int awardId, bool makesUp) {
    const auto answered = [this, awardId, makesUp](int status, int nextPrice) {
        if (status != iSUCCESS) return alertRespInfo(status);
        respGetLoginAward(awardId, makesUp, nextPrice);
    };
    claimLoginDay(awardId, makesUp, {this, answered});
}

void GiftLogin::respGetLoginAward(int awardId, bool makesUp, int nextPrice) {
    m_oMonth.nextBuyAwardMoney = nextPrice;
    const auto day = std::ranges::find(m_oMonth.days, awardId, &NodeMsg::awardId);
    if (day != m_oMonth.days.end()) day->awardStatus = NodeMsg::kClaimed;
    if (makesUp) ++m_oMonth.loginDayCount;
    showDays();
}
