/*
 * Fills the feast's panel from two sources that don't wait for each other: the prizes come from
 * the shared TreasureDraw, the starting time from the answer to getLotteryInfo. The button closes
 * the panel together with the activity list, makes sure that the inner city is on the stage, and
 * then posts the event that leads to the draw.
 */
#include "activities/ActivityChouJiang.h"

#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/shop/TreasureDraw.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Roots.h"

bool ActivityChouJiang::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_cjsb.json", Text::TreasureFeast)) return false;
    setText(getRootLayout(), "draw_lb", TranslateUI(Text::PrizesOfFeast));
    setText(getRootLayout(), "ok_btn", TranslateUI(Text::ToTheDraw));
    onTap(getRootLayout(), "ok_btn", {this, &ActivityChouJiang::callDraw});
    return true;
}

void ActivityChouJiang::reqGetInfo() {
    // Prizes known already are shown without asking again; otherwise showPrizes() runs when they
    // arrive, with the status of that answer.
    if (TreasureDraw::sharedInstance()->isKnown()) {
        showPrizes(iSUCCESS);
    } else {
        TreasureDraw::sharedInstance()->reqPrizes({this, &ActivityChouJiang::showPrizes});
    }
    request(this, "getLotteryInfo", {getMyRoleId()}, &ActivityChouJiang::respGetInfo, {.wait = false});
}

void ActivityChouJiang::respGetInfo(const getLotteryInfo& feast) {
    if (feast.operatestatus() != iSUCCESS) return alertRespInfo(feast.operatestatus());
    setMarkup(getRootLayout(), "act_desc", formatStr(TranslateUI(Text::AboutTreasureFeast), feast.startdaytime()),
              {.verticalSpace = 6});
}

void ActivityChouJiang::showPrizes(int status) {
    auto* row = findWidget<ScrollWidget>(getRootLayout(), "wupin_sv");
    const Widget* pattern = findWidget(getRootLayout(), "item_wp");
    if (status != iSUCCESS || row == nullptr || pattern == nullptr) return;
    constexpr size_t kShown = 3;
    Rewards finest = TreasureDraw::sharedInstance()->listFinest(Pool::Kingdom);
    // The row gets exactly three: a longer list is cut, so the order in which listFinest() returns
    // them decides which are seen.
    finest.resize(kShown);
    fillRewards(getRootLayout(), *row, *pattern, finest);
}

void ActivityChouJiang::callDraw() {
    leave();
    // The city has to stand before the event is posted.
    if (stage().getRootLayer()->getTag() != iTAG_LAYER_INNER_CITY) showInnerCity();
    post("event_go_into_choujiang");
}
