/*
 * Supplies what DailyCardLayer leaves open, for a card without an end: the request, the call that
 * claims, and the line on how long it lasts. The answer is only translated into a Card; whether
 * today is locked, ready or done is decided by showCard.
 */
#include "activities/ActivityZhiZunHuiKui.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/activities/DailyCard.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

bool ActivityZhiZunHuiKui::init() {
    if (!DailyCardLayer::init(
            "cstudioui/activity_zzhk.json",
            {.title = Text::SupremeCard, .caption = Text::SupremeCardEveryDay, .description = Text::AboutSupremeCard}))
        return false;
    setText(getRootLayout(), "shengyu_lb", TranslateUI(Text::SupremeCardForEver));
    return true;
}

void ActivityZhiZunHuiKui::reqGetInfo() {
    request(this, "getPreciousCardInfo", {getMyRoleId()}, &ActivityZhiZunHuiKui::respGetInfo);
}

void ActivityZhiZunHuiKui::respGetInfo(const getPreciousCardInfo& card) {
    if (card.operatestatus() != iSUCCESS) return alertRespInfo(card.operatestatus());
    // Whoever has no card has no time either, or -1.
    showCard({.isOwned = card.has_lastgettime() && card.lastgettime() >= 0,
              .lastClaim = card.lastgettime(),
              .diamonds = card.awarddiamond()});
}

void ActivityZhiZunHuiKui::claim(const Callback<int>& answered) {
    claimSupremeCard(getDiamonds(), answered);
}

void ActivityZhiZunHuiKui::showRest(TargetState today) {
    // The text was set once in init, as it doesn't depend on the card. Here it is only hidden from
    // whoever doesn't own one.
    setShown(getRootLayout(), "shengyu_lb", today != TargetState::Locked);
}
