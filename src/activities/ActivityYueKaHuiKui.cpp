/*
 * Turns the server's answer about the month card into a card for the base layer, and counts in
 * game days how long it still pays. The base layer works out today's state from that card and
 * calls showRest with it. Claims and the way to the recharge run through the base layer as well,
 * which asks for the info again after a recharge.
 */
#include "activities/ActivityYueKaHuiKui.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/TimeText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/activities/DailyCard.h"
#include "model/shop/CardCounts.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Recharge.h"

bool ActivityYueKaHuiKui::init() {
    if (!DailyCardLayer::init(
            "cstudioui/activity_ykhk.json",
            {.title = Text::MonthCard, .caption = Text::MonthCardEveryDay, .description = Text::AboutMonthCard}))
        return false;
    setText(getRootLayout(), "alert_lb", TranslateUI(Text::MonthCardEndsSoon));
    setText(getRootLayout(), "renew_btn",
            TranslateUI(Text::RenewMonthCard) + " " + getOfferPrice(getCardCounts().month));
    onTap(getRootLayout(), "renew_btn", {this, &ActivityYueKaHuiKui::callRecharge});
    return true;
}

void ActivityYueKaHuiKui::reqGetInfo() {
    request(this, "getMoonCardInfo", {getMyRoleId()}, &ActivityYueKaHuiKui::respGetInfo);
}

void ActivityYueKaHuiKui::respGetInfo(const getMoonCardInfo& card) {
    if (card.operatestatus() != iSUCCESS) return alertRespInfo(card.operatestatus());
    // Has to be stored before showCard, which ends in showRest, and that reads it.
    m_lExpiry = card.pastduetime();
    // A card that ran out on an earlier day is none any more, and can be bought again.
    showCard({.isOwned = m_lExpiry > 0 && getGameDay(m_lExpiry) >= getGameDay(getMillisServer()),
              .lastClaim = card.lastgettime(),
              .diamonds = card.awarddiamond()});
}

void ActivityYueKaHuiKui::claim(const Callback<int>& answered) {
    claimMonthCard(getDiamonds(), answered);
}

void ActivityYueKaHuiKui::showRest(TargetState today) {
    constexpr int64_t kLastDays = 5;
    // With an expiry three game days ahead this is 3: the warning shows, and 4 payments are left
    // before today's claim, 3 after it. On the last day it is 0, so the warning is gone while
    // today's payment may still be open. Without a valid card it is negative, which hides the
    // warning and the rest.
    const int64_t days = getGameDay(m_lExpiry) - getGameDay(getMillisServer());
    const bool endsSoon = days >= 1 && days <= kLastDays;
    setShown(getRootLayout(), "alert_lb", endsSoon);
    setShown(getRootLayout(), "renew_btn", endsSoon);
    // Alone it stands in the middle.
    for (const char* name : {"ok_btn", "get_img"}) {
        if (Widget* claim = findWidget(getRootLayout(), name)) claim->setPositionX(endsSoon ? 200 : 360);
    }
    // Today counts until it is paid.
    const int64_t payments = days + (today == TargetState::Ready ? 1 : 0);
    setText(getRootLayout(), "shengyu_lb", formatStr(TranslateUI(Text::MonthCardDaysLeft), payments));
    constexpr int kDaysOfCard = 30;
    // More than 30 payments leave the bar full instead of stretching it, and a negative number
    // becomes 0.
    if (Widget* bar = findWidget(getRootLayout(), "days_bar"))
        bar->setScaleX(std::clamp(static_cast<float>(payments) / kDaysOfCard, 0.0f, 1.0f));
    for (const char* name : {"shengyu_lb", "days", "days_bar"}) setShown(getRootLayout(), name, payments > 0);
}
