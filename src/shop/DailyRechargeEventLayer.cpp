#include "shop/DailyRechargeEventLayer.h"

#include <utility>

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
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
    refresh();
    observe(this, "event_recharge_refresh", &DailyRechargeEventLayer::refresh);
    observe(this, "refresh_MESSAGE_PUSH", &DailyRechargeEventLayer::refresh);
    return true;
}

void DailyRechargeEventLayer::showOffer() {
    m_pPanel->remove(m_pOffer);
    m_pOffer = m_pPanel->add(Node::create());
    m_pOffer->setContentSize(m_pPanel->getContentSize());
    addDemand();
    const Size strip{0.88f * m_pOffer->getWidth(), 0.25f * m_pOffer->getHeight()};
    m_pOffer->add(NineSlice::create("SecondUIBG/tanchukuang04.png", strip), {.at = m_pOffer->at(0.5f, 0.42f)});
    uiAddRewards(m_pOffer, getPromisedRewards(), 0.5f, 0.42f, 60)->setScale(1.2f);
    addTimeLeft();
    m_pRecharge = uiAddButton(m_pOffer, TranslateUI(Text::RechargeForOffer), 0.5f, 0.1f,
                              {this, &DailyRechargeEventLayer::callRecharge}, ButtonSize::LL);
    setCaption(m_pRecharge, TranslateUI(Text::RechargeForOffer), 22);
    m_pClaim = uiAddButton(m_pOffer, TranslateUI(Text::ClaimOffer), 0.5f, 0.1f,
                           {this, &DailyRechargeEventLayer::callGetEventAward}, ButtonSize::LL);
}

void DailyRechargeEventLayer::addDemand() {
    const int sum = DailyRecharge::sharedInstance()->getDailyEventRechargeMoney();
    Label* first = uiAddCaption(m_pOffer, TranslateUI(Text::RechargeToday), 0.15f, 0.65f);
    const Ref<Sprite> picture = Sprite::create(sum == kPaintedSum ? "rechargeEvent/210.png" : "SpecialUI/renyiedu.png");
    const float gap = BMLayout::toUnits(10);
    m_pOffer->add(picture,
                  {.at = {first->getBoundingBox().right() + gap, first->getPosition().y}, .anchor = {0, 0.5f}});
    const float right = (picture->getBoundingBox().right() + gap) / m_pOffer->getWidth();
    Label* last = uiAddCaption(m_pOffer, TranslateUI(Text::AndGetAllThis), right, 0.65f);
    const float free = m_pOffer->getWidth() - last->getBoundingBox().right() - first->getBoundingBox().x;
    for (Node* part : {static_cast<Node*>(first), static_cast<Node*>(picture.get()), static_cast<Node*>(last)})
        part->setPosition(part->getPosition() + Point{free / 2, 0});
}

void DailyRechargeEventLayer::addTimeLeft() {
    const TextStyle style{.font = "Helvetica-Bold", .size = 25, .color = kOnPanel.bad};
    const Label* caption = m_pOffer->add(Label::create(TranslateUI(Text::OfferTimeLeft), style),
                                         {.at = m_pOffer->at(0.5f, 0.2f), .anchor = {1, 0.5f}});
    m_pOffer
        ->add(ReverseTimeLayer::createUntil(m_lEnd, style),
              {.at = caption->getPosition() + Point{BMLayout::toUnits(10), 0}, .anchor = {0, 0.5f}})
        ->setCallBack({this, [end = m_lEnd] { endRechargeEvent(end); }});
}

void DailyRechargeEventLayer::refresh() {
    const DailyRecharge& recharge = *DailyRecharge::sharedInstance();
    // An offer that is over stays in sight until the next one takes its place.
    const int64_t end = recharge.getDailyRechargeEventExpireTime();
    if (end == 0) return;
    if (end != std::exchange(m_lEnd, end)) showOffer();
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
