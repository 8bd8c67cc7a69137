#include "shop/DailyRechargeEventLayer.h"

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/shop/DailyRecharge.h"
#include "model/shop/RechargeEvent.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Recharge.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/RewardToast.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

/// Only this sum has a picture of its own.
constexpr int kPaintedSum = 210;

}  // namespace

bool DailyRechargeEventLayer::init() {
    if (!Layer::init() || DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime() == 0) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::DailyRecharge)}).panel;
    addDemand();
    m_pPanel->add(Sprite::create("SpecialUI/huabian.png"), {.at = m_pPanel->at(0.5f, 0.4f)});
    uiAddRewards(m_pPanel, getPromisedRewards(), 0.5f, 0.4f, 60);
    addTimeLeft();
    m_pRecharge = uiAddButton(m_pPanel, TranslateUI(Text::RechargeForOffer), 0.5f, 0.1f,
                              {this, &DailyRechargeEventLayer::callRecharge}, ButtonSize::LL);
    m_pClaim = uiAddButton(m_pPanel, TranslateUI(Text::ClaimOffer), 0.5f, 0.1f,
                           {this, &DailyRechargeEventLayer::callGetEventAward}, ButtonSize::LL);
    refresh();
    observe(this, "event_recharge_refresh", &DailyRechargeEventLayer::refresh);
    return true;
}

void DailyRechargeEventLayer::addDemand() {
    const int sum = DailyRecharge::sharedInstance()->getDailyEventRechargeMoney();
    const Label* first = uiAddLblDarkRed(m_pPanel, TranslateUI(Text::RechargeToday), 0.15f, 0.65f);
    const Ref<Sprite> picture = Sprite::create(sum == kPaintedSum ? "rechargeEvent/210.png" : "SpecialUI/renyiedu.png");
    const float gap = BMLayout::toUnits(10);
    m_pPanel->add(picture,
                  {.at = {first->getBoundingBox().right() + gap, first->getPosition().y}, .anchor = {0, 0.5f}});
    const float right = (picture->getBoundingBox().right() + gap) / m_pPanel->getWidth();
    uiAddLblDarkRed(m_pPanel, TranslateUI(Text::AndGetAllThis), right, 0.65f);
}

void DailyRechargeEventLayer::addTimeLeft() {
    const int64_t end = DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime();
    const TextStyle style{.font = "Helvetica-Bold", .size = 25, .color = kOnPanel.bad};
    const Label* caption = m_pPanel->add(Label::create(TranslateUI(Text::OfferTimeLeft), style),
                                         {.at = m_pPanel->at(0.5f, 0.2f), .anchor = {1, 0.5f}});
    m_pPanel
        ->add(ReverseTimeLayer::createUntil(end, style),
              {.at = caption->getPosition() + Point{BMLayout::toUnits(10), 0}, .anchor = {0, 0.5f}})
        ->setCallBack({this, endRechargeEvent});
}

void DailyRechargeEventLayer::refresh() {
    const DailyRecharge& recharge = *DailyRecharge::sharedInstance();
    const bool isReached = recharge.getDailyRechargedSum() >= recharge.getDailyEventRechargeMoney();
    m_pRecharge->setVisible(!isReached);
    m_pClaim->setVisible(isReached);
}

void DailyRechargeEventLayer::callRecharge() {
    if (openRecharge() != nullptr) closeScreen(this);
}

void DailyRechargeEventLayer::callGetEventAward() {
    const int64_t end = DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime();
    if (end >= getStartOfGameDay(getMillisServer())) {
        return claimRechargeEvent({this, &DailyRechargeEventLayer::respEventAward});
    }
    showToast(TranslateUI(Text::OfferHasEnded));
    endRechargeEvent();
    closeScreen(this);
}

void DailyRechargeEventLayer::respEventAward(int status, const Rewards& rewards) {
    if (status != iSUCCESS) return alertRespInfo(status);
    tellOfRewards(rewards);
    showToast(TranslateUI(Text::RewardIsYours));
    closeScreen(this);
}
