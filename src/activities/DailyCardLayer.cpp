/*
 * Runs the day of a card: a subclass asks the server and calls showCard, which works out today's
 * state and hands it to the button and to showRest. A tap then opens the recharge or begins a
 * claim, which the subclass sends and respGetReward concludes.
 */
#include "activities/DailyCardLayer.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/TimeText.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "net/Request.h"
#include "uikit/Recharge.h"
#include "uikit/boxes/Toast.h"
#include "uikit/prizes/RewardIcon.h"

bool DailyCardLayer::init(std::string_view layout, const Texts& texts) {
    if (!ActivityCSUILayer::init(layout, texts.title)) return false;
    m_eDescription = texts.description;
    setText(getRootLayout(), "shuoming_lb", TranslateUI(texts.caption));
    onTap(getRootLayout(), "ok_btn", {this, &DailyCardLayer::callOk});
    return true;
}

void DailyCardLayer::showCard(const Card& card) {
    m_oCard = card;
    const float space = GameConfigs::shareConfigs().isEnglish() ? 2 : 6;
    setMarkup(getRootLayout(), "act_desc", formatStr(TranslateUI(m_eDescription), card.diamonds),
              {.verticalSpace = space});
    if (Widget* item = findWidget(getRootLayout(), "item_wp")) {
        // The number stands beside it.
        showReward(*item, {RsType::Diamond, 1});
        setPicture(*item, "wp_icon", "SecondUIIcon/chongzhizuanshi03.png");
        item->setVisible(true);
    }
    setText(getRootLayout(), "amount_lb", std::to_string(card.diamonds));
    setText(getRootLayout(), "unit_lb", getRewardName({RsType::Diamond}));
    // Comes after the amount is set, since the unit's place depends on how wide the digits are.
    putBehind(getRootLayout(), "unit_lb", "amount_lb");
    // A claim counts for today if it isn't older than the start of the game day. A lastClaim of 0
    // lies before that, so a new card is ready at once.
    const bool isClaimed = card.lastClaim >= getStartOfGameDay(getMillisServer());
    resetBtnState(!card.isOwned ? TargetState::Locked : isClaimed ? TargetState::Done : TargetState::Ready);
}

void DailyCardLayer::resetBtnState(TargetState state) {
    m_eToday = state;
    showClaim(state);
    showRest(state);
}

void DailyCardLayer::callOk() {
    if (m_eToday == TargetState::Locked) callRecharge();
    if (m_eToday != TargetState::Ready) return;
    beginClaim();
    claim({this, &DailyCardLayer::respGetReward});
}

void DailyCardLayer::callRecharge() {
    openRecharge({this, &DailyCardLayer::reqGetInfo});
}

void DailyCardLayer::respGetReward(int status) {
    // Called for a failure as well, so that each beginClaim gets its end.
    endClaim(status);
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(formatStr(TranslateUI(Text::YouReceivedDiamonds), m_oCard.diamonds));
    // Today's state is set without asking the server again; m_oCard keeps its old lastClaim until
    // the next showCard.
    resetBtnState(TargetState::Done);
}
