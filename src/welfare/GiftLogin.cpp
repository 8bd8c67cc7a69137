/*
 * Shows the login days as a scrolling wall of doors and lets the player claim a day or pay for a
 * missed one. Entering the page and the event for refreshed gifts both request the days; the
 * answer is kept in m_oMonth, and showDays draws sums, doors and buttons from it. A claim passes
 * through claimIntoStorage to claimLoginDay, and on success the change is made in m_oMonth and
 * drawn again without another request. Panel and list are created in init, and the rest relies on
 * them.
 */
#include "welfare/GiftLogin.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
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
#include "uikit/boxes/StorageWarning.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/RewardIcon.h"
#include "welfare/PrizeMarks.h"

namespace {

// The doors in one row, which is what "week" means throughout this code: 30 days fill eight rows.
constexpr size_t kDaysInWeek = 4;

// Of the panel.

constexpr float kTitleRow = 0.858f;
constexpr float kCatchUpRow = 0.808f;
constexpr float kTextWidth = 0.88f;
// The four columns lie at 0.133, 0.365, 0.597 and 0.829 of the panel's width.
constexpr float kDayStep = 0.232f;
constexpr float kWeekStep = 0.2f;
constexpr float kFirstDayColumn = 0.133f;
constexpr float kListBottomRow = 0.124f;
/// Three weeks.
constexpr float kListHeight = 3 * kWeekStep;
constexpr float kLoginButtonRow = 0.068f;
constexpr float kLoginButtonScale = 0.9f;
constexpr float kMissedX = 0.27f;
// Of a door, in pixels from its middle.
constexpr float kPrizeUp = 12;
constexpr float kNameDown = 69;

constexpr float kDayScale = 1;
constexpr float kTodayScale = 1.06f;
/// Of a day's room.
constexpr Size kDoorShare{0.97f, 0.95f};
/// Of the list's height.
constexpr float kThumbLength = 0.35f;

// Missed days and those still to come share the shut door; the mark that addDay puts on the prize
// tells them apart.
const char* getDoor(int status) {
    return status == NodeMsg::kClaimable ? "door/today.png"
           : status == NodeMsg::kClaimed ? "door/open.png"
                                         : "door/shut.png";
}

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

// The order matters: the list is measured by the panel, and the scroll sign by the list.
bool GiftLogin::init() {
    if (!Layer::init()) return false;
    m_pPanel = uiAddSceneWindow(this, TranslateUI(Text::LoginRewards), "vista/wall_of_doors.png");
    addList();
    addScrollSign();
    observe(this, "event_refresh_gifts", &GiftLogin::reqGetLogininfo);
    return true;
}

void GiftLogin::onEnter() {
    Layer::onEnter();
    reqGetLogininfo();
}

void GiftLogin::showSums() {
    // The whole node is replaced, so the labels of the last drawing go with it.
    m_pPanel->remove(m_pSums);
    m_pSums = m_pPanel->add(Node::create());
    m_pSums->setContentSize(m_pPanel->getContentSize());
    const float width = kTextWidth * m_pPanel->getWidth();
    m_pSums->add(Label::create(formatStr(TranslateUI(Text::DaysLoggedIn), m_oMonth.loginDayCount),
                               {.font = "Title", .size = 42, .color = kOnCloth.caption, .maxWidth = width}),
                 {.at = m_pSums->at(0.5f, kTitleRow)});
    const int price = m_oMonth.nextBuyAwardMoney;
    // The price is told only if there is one and a day was missed; the count of days above stands
    // in either case.
    if (price <= 0 || findFirst(NodeMsg::kMissed) == nullptr) return;
    m_pSums->add(Label::create(formatStr(TranslateUI(Text::AboutCatchingUp), price), {.size = 26, .maxWidth = width}),
                 {.at = m_pSums->at(0.5f, kCatchUpRow)});
}

void GiftLogin::addList() {
    // The view starts at the panel's left edge, which is why getPlace can use shares of the
    // panel's width for places in the list.
    const Size view{0.96f * m_pPanel->getWidth(), kListHeight * m_pPanel->getHeight()};
    m_pList = m_pPanel->add(
        ScrollView::create({.size = view, .bounces = false, .scrolled = {this, &GiftLogin::moveScrollSign}}),
        {.at = m_pPanel->at(0, kListBottomRow)});
}

void GiftLogin::addScrollSign() {
    const auto addUpright = [this](const char* picture, float share) {
        Sprite* bar =
            m_pPanel->add(Sprite::create(picture), {.at = m_pPanel->at(0.972f, kListBottomRow + kListHeight / 2)});
        if (bar == nullptr) return bar;
        bar->setRotation(90);
        // Turned by 90 degrees, the bar's own width runs along the list's height, so its length is
        // set by the x scale.
        bar->setScaleX(share * m_pList->getHeight() / bar->getWidth());
        return bar;
    };
    addUpright("uiEffects/gift/dengru_xiahuaditu.png", 1);
    // Of the two bars only this one moves, so only this one is kept.
    m_pThumb = addUpright("uiEffects/gift/dengru_xiahua.png", kThumbLength);
}

void GiftLogin::moveScrollSign() {
    // Null until addScrollSign has run, and also afterwards if its picture couldn't be made.
    if (m_pThumb == nullptr) return;
    const float hidden = m_pList->getContainer()->getHeight() - m_pList->getHeight();
    // The offset is -hidden at the top and 0 at the bottom, so this gives 1 at the top and 0 at
    // the bottom. With nothing hidden the thumb stays at the top, and there is no division by
    // zero.
    const float below = hidden > 0 ? std::clamp(-m_pList->getOffset().y / hidden, 0.0f, 1.0f) : 1;
    // Keeps the thumb's ends within the list: its middle goes from 0.175 to 0.825 of the height.
    const float middle = kThumbLength / 2 + below * (1 - kThumbLength);
    m_pThumb->setPositionY(m_pList->getPosition().y + middle * m_pList->getHeight());
}

void GiftLogin::reqGetLogininfo() {
    // Waiting is asked for only while there are no days yet; a refresh of a filled page does
    // without it.
    request(this, "getLoginMsg", {getMyRoleId()}, &GiftLogin::respGetLogininfo, {.wait = m_oMonth.days.empty()});
}

void GiftLogin::respGetLogininfo(const getLoginMsg& told) {
    // On failure the days from before stay, both in m_oMonth and on the doors.
    if (told.operatestatus() != iSUCCESS) return alertRespInfo(told.operatestatus());
    m_oMonth = readLoginDays(told);
    showDays();
}

// The middle of a door, in the list's container. Rows count down from the container's top, so its
// height must be set before. Index 5 is column 1 of row 1: 0.365 of the panel's width, and 0.3 of
// its height below the top.
Point GiftLogin::getPlace(size_t index) const {
    const auto column = static_cast<float>(index % kDaysInWeek);
    const size_t week = index / kDaysInWeek;
    return {
        (kFirstDayColumn + column * kDayStep) * m_pPanel->getWidth(),
        m_pList->getContainer()->getHeight() - (static_cast<float>(week) + 0.5f) * kWeekStep * m_pPanel->getHeight()};
}

// A day that can be claimed goes before a missed one, even if the missed one is earlier. Null if
// there is neither.
const NodeMsg* GiftLogin::findBest() const {
    const NodeMsg* ready = findFirst(NodeMsg::kClaimable);
    return ready != nullptr ? ready : findFirst(NodeMsg::kMissed);
}

// The pointer leads into m_oMonth.days and is good only until the days are replaced, so callbacks
// keep the day's id instead.
const NodeMsg* GiftLogin::findFirst(int status) const {
    const auto found = std::ranges::find(m_oMonth.days, status, &NodeMsg::awardStatus);
    return found != m_oMonth.days.end() ? &*found : nullptr;
}

void GiftLogin::showDays() {
    showSums();
    Node* days = m_pList->getContainer();
    days->removeAll();
    // Rounds up, so that a row begun gets its full height: 29 days give 32 / 4 = 8 rows.
    const size_t weeks = (m_oMonth.days.size() + kDaysInWeek - 1) / kDaysInWeek;
    const float height = static_cast<float>(weeks) * kWeekStep * m_pPanel->getHeight();
    // At least as high as the view, so that a few rows start at its top and not further down. This
    // has to be done before getPlace is called.
    days->setContentSize({m_pList->getWidth(), std::max(height, m_pList->getHeight())});
    for (size_t i = 0; i < m_oMonth.days.size(); ++i) addDay(m_oMonth.days[i], getPlace(i));
    showButtons();
    // Comes after the container has its new size, because the top offset depends on it.
    showBest();
}

void GiftLogin::addDay(const NodeMsg& day, Point place) {
    const bool isReady = day.awardStatus == NodeMsg::kClaimable;
    // The claimable door lies above its neighbours, because enlarged it reaches beyond its room:
    // 0.97 * 1.06 is about 1.03 of the width, or 0.95 * 1.06 about 1.01 of the height.
    Node* door = m_pList->getContainer()->add(Sprite::create(getDoor(day.awardStatus)),
                                              {.at = place, .z = isReady ? 1 : 0, .anchor = {0.5f, 0.5f}});
    if (door == nullptr) return;
    // The smaller of the two ratios, so that the door fits both ways and keeps its proportions.
    const float scale = std::min(kDoorShare.width * kDayStep * m_pPanel->getWidth() / door->getWidth(),
                                 kDoorShare.height * kWeekStep * m_pPanel->getHeight() / door->getHeight());
    door->setScale(isReady ? kTodayScale * scale : scale);
    const Ref<RewardIcon> icon = RewardIcon::create(day.reward, RewardLook::Alone);
    // Without an icon the door stays, but gets no mark, badge or name.
    if (door->add(icon, {.at = door->at(0.5f, 0.5f) + Point{0, BMLayout::toUnits(kPrizeUp)}, .scale = kDayScale}) ==
        nullptr)
        return;
    // Of a day that is still to come, the shut door says enough.
    const TargetState state = toState(day.awardStatus);
    if (state != TargetState::Locked) markPrize(icon.get(), state);
    if (day.doubleNeedVip != 0) {
        icon->add(Sprite::create(formatStr("uiEffects/gift/vip_%d.png", day.doubleNeedVip)),
                  {.at = icon->at(0.15f, 0.85f), .z = 2, .width = 0.5f * icon->getWidth()});
    }
    // A door that can be claimed is called the gift of today, whatever its number; the others show
    // their day.
    const std::string name =
        isReady ? TranslateUI(Text::GiftOfToday) : formatStr(TranslateUI(Text::DayOfMonth), day.awardId);
    door->add(Label::create(name, {.font = "Title",
                                   .size = 24,
                                   .color = isReady ? kOnCloth.caption : kOnBoard.value,
                                   .maxWidth = 0.8f * door->getWidth()}),
              {.at = door->at(0.5f, 0.5f) - Point{0, BMLayout::toUnits(kNameDown)}, .z = 1});
}

void GiftLogin::showButtons() {
    m_pPanel->remove(m_pButtons);
    m_pButtons = m_pPanel->add(Node::create());
    m_pButtons->setContentSize(m_pPanel->getContentSize());
    const NodeMsg* missed = findFirst(NodeMsg::kMissed);
    const NodeMsg* ready = findFirst(NodeMsg::kClaimable);
    // Has to be set before getClaimPlace is asked below, since it moves the claim button aside.
    m_bHasMissed = missed != nullptr;
    const auto add = [&](float x, const Callback<>& act, ButtonRank rank) {
        MenuItem* button = uiAddButton(m_pButtons, TranslateUI(Text::ClaimDay), x, kLoginButtonRow,
                                       {this, [act] { act(); }}, ButtonSize::LLL, rank);
        button->setScale(kLoginButtonScale);
        return button;
    };
    if (missed != nullptr) {
        const int price = m_oMonth.nextBuyAwardMoney;
        // The flag uses the same strict comparison as callAddLogin, so the caption and the press
        // agree on whether he can pay.
        setPricedCaption(
            add(kMissedX, {this, [this, id = missed->awardId] { callAddLogin(id); }}, ButtonRank::Act),
            TranslateUI(Text::CatchUpDay) + ": " + formatStr(TranslateUI(Text::DayOfMonth), missed->awardId),
            RsType::Diamond, price, getMyRole()->getMoney() > price);
    }
    if (ready != nullptr)
        add(getClaimPlace().x, {this, [this, id = ready->awardId] { reqGetLoginAward(id, false); }}, ButtonRank::Main);
}

// Depends on the last showButtons: 0.5 if the claim button stands alone, 0.73 beside the one for a
// missed day.
Point GiftLogin::getClaimPlace() const {
    return {m_bHasMissed ? 1 - kMissedX : 0.5f, kLoginButtonRow};
}

void GiftLogin::showBest() {
    const NodeMsg* best = findBest();
    // The pointer's distance from the first day is its index; without a best day the list goes to
    // the top.
    const size_t index = best != nullptr ? static_cast<size_t>(best - m_oMonth.days.data()) : 0;
    const int id = best != nullptr ? best->awardId : -1;
    // Scrolls only when the best day has changed, so a refresh leaves the list where the player
    // moved it. None is -1 here, which differs from the initial 0, so the first call goes on even
    // without a best day.
    if (std::exchange(m_iBest, id) == id) return;
    const size_t week = index / kDaysInWeek;
    // Leaves one row in sight above the best day: index 13 is in row 3, so the list moves down by
    // two rows, 0.4 of the panel's height. Rows 0 and 1 need no move from the top.
    const float above = week > 1 ? static_cast<float>(week - 1) * kWeekStep * m_pPanel->getHeight() : 0;
    // An offset above 0 would pull the list past its end.
    m_pList->setOffset({0, std::min(m_pList->getTopOffset().y + above, 0.0f)});
    moveScrollSign();
}

void GiftLogin::callAddLogin(int awardId) {
    const int price = m_oMonth.nextBuyAwardMoney;
    // Keeps the price that the box shows; money is compared with it when the player agrees, not
    // when the box opens.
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
    // Handles the answer for both kinds of claim. On failure neither the days nor the price are
    // touched.
    const auto answered = [this, awardId, makesUp](int status, int nextPrice) {
        if (status != iSUCCESS) return alertRespInfo(status);
        respGetLoginAward(awardId, makesUp, nextPrice);
    };
    const auto day = std::ranges::find(m_oMonth.days, awardId, &NodeMsg::awardId);
    // The day's reward goes along so that the storage can be considered before the claim is sent;
    // for an unknown id the rewards are empty. The claim itself sits in the callback and carries
    // its values by copy.
    claimIntoStorage(day != m_oMonth.days.end() ? Rewards{day->reward} : Rewards{},
                     {this, [=, this] {
                          claimLoginDay(awardId, makesUp, {this, answered});
                      }});
}

// Brings m_oMonth up to date by hand. The new price must be in place before showDays, which writes
// it into the sums and the button.
void GiftLogin::respGetLoginAward(int awardId, bool makesUp, int nextPrice) {
    m_oMonth.nextBuyAwardMoney = nextPrice;
    const auto day = std::ranges::find(m_oMonth.days, awardId, &NodeMsg::awardId);
    if (day != m_oMonth.days.end()) day->awardStatus = NodeMsg::kClaimed;
    // A day made up for counts as a login; an ordinary claim leaves the count alone.
    if (makesUp) ++m_oMonth.loginDayCount;
    // With this day claimed, another becomes the best or none is left, so showBest may scroll on.
    showDays();
}
