/*
 * Shows the daily recharge offer with its demand, rewards, progress and time left, and one button
 * either to recharge or to claim. refresh runs from init and on two notices. It rebuilds the offer
 * through showOffer when the end time has changed, and then updates texts, bar and buttons, which
 * showOffer must have created. A claim goes to the server, and respEventAward receives the answer.
 */
#include "shop/DailyRechargeEventLayer.h"

#include <algorithm>
#include <utility>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/TimeText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/GoodsCfg.h"
#include "model/Front.h"
#include "model/shop/CardCounts.h"
#include "model/shop/DailyRecharge.h"
#include "model/shop/RechargeEvent.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Recharge.h"
#include "uikit/Screens.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

/// Only this sum has a picture of its own.
constexpr int kPaintedSum = 210;
// Of the band for texts above the scene.
constexpr float kDemandRow = 0.72f;
constexpr Point kTimeLeft{0.33f, 0.24f};
/// Of the panel.
constexpr float kButtonRow = 0.078f;
/// The price stands large on its button.
constexpr float kPriceButton = 1.2f;
constexpr float kPriceSize = 34;
// Shares of the offer's width and height, by which showOffer places and sizes the plate for the
// texts.
constexpr Rect kBand{0.022f, 0.793f, 0.956f, 0.1f};

/// What the player pays at least for so many; empty where no pack has them.
std::string findPrice(int needed) {
    const CardCounts cards = getCardCounts();
    const GoodsCfg* cheapest = nullptr;
    for (const Ref<GoodsCfg>& goods : rowsOf<GoodsCfg>().getRows()) {
        const bool isCard = cards.isMonth(goods->getCount()) || cards.isSupreme(goods->getCount());
        const bool isCheaper = cheapest == nullptr || goods->getPrice() < cheapest->getPrice();
        // Month and supreme cards don't count. With 210 needed and packs of 100, 250 and 500, the
        // first is too small and the cheaper of the others is taken. At equal prices the earlier
        // row stays.
        if (!isCard && goods->getCount() >= needed && isCheaper) cheapest = goods.get();
    }
    return cheapest != nullptr ? getOfferPrice(cheapest->getCount()) : "";
}

}  // namespace

bool DailyRechargeEventLayer::init() {
    // An end time of 0 stands for no offer, and the layer isn't created.
    if (!Layer::init() || DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime() == 0) return false;
    m_pPanel = uiAddSceneWindow(this, TranslateUI(Text::DailyRecharge), "vista/stage_caravan.png");
    refresh();
    observe(this, "event_recharge_refresh", &DailyRechargeEventLayer::refresh);
    observe(this, "refresh_MESSAGE_PUSH", &DailyRechargeEventLayer::refresh);
    return true;
}

void DailyRechargeEventLayer::showOffer() {
    // The old labels, bar and buttons go with their node, so the members that point to them are
    // all set anew before refresh uses them.
    m_pPanel->remove(m_pOffer);
    m_pOffer = m_pPanel->add(Node::create());
    // As large as the panel, so that shares of the offer are shares of the panel too.
    m_pOffer->setContentSize(m_pPanel->getContentSize());
    Node* plate = m_pOffer->add(Node::create(), {.at = m_pOffer->at(kBand.x, kBand.y)});
    plate->setContentSize({kBand.width * m_pOffer->getWidth(), kBand.height * m_pOffer->getHeight()});
    addDemand(plate);
    addTimeLeft(plate);
    uiAddNamedRewards(m_pOffer, getPromisedRewards(), 0.5f, 0.26f, kOnBoard.value, 1.5f, 1.6f);
    addProgress();
    m_pRecharge = uiAddButton(m_pOffer, TranslateUI(Text::RechargeForOffer), 0.79f, kButtonRow,
                              {this, &DailyRechargeEventLayer::callRecharge}, ButtonSize::LL, ButtonRank::Main);
    m_pRecharge->setScale(kPriceButton);
    // Stands in the same place as the recharge button; refresh makes just one of the two visible.
    m_pClaim = uiAddButton(m_pOffer, TranslateUI(Text::ClaimOffer), 0.79f, kButtonRow,
                           {this, &DailyRechargeEventLayer::callGetEventAward}, ButtonSize::LL, ButtonRank::Main);
}

void DailyRechargeEventLayer::addDemand(Node* plate) {
    constexpr float kGap = 10;
    const int sum = DailyRecharge::sharedInstance()->getDailyEventRechargeMoney();
    const TextStyle style{.font = "Title", .size = 30, .color = kOnBoard.value};
    const std::string price = findPrice(sum);
    const TextStyle money{.font = "Title", .size = 34, .color = kOnBoard.good};
    Node* line = plate->add(Node::create(), {.at = plate->at(0.5f, kDemandRow), .anchor = {0.5f, 0.5f}});
    // Where the next part begins. With parts 100 and 60 wide and a gap of 10, the second begins at
    // 110 and the line ends at 170.
    float right = 0;
    for (const Ref<Node>& part :
         {Ref<Node>(Label::create(TranslateUI(Text::RechargeToday), style)),
          Ref<Node>(Sprite::create(sum == kPaintedSum ? "rechargeEvent/210.png" : "SpecialUI/renyiedu.png")),
          // They cost money, not diamonds that he has.
          price.empty() ? nullptr : Ref<Node>(Label::create(formatStr("(%s)", price), money)),
          Ref<Node>(Label::create(TranslateUI(Text::AndGetAllThis), style))}) {
        // Without a price there is no part for it, and no gap either.
        if (part == nullptr) continue;
        if (right > 0) right += BMLayout::toUnits(kGap);
        line->add(part, {.at = {right, 0}, .anchor = {0, 0.5f}});
        right += part->getWidth();
    }
    // The parts are centred on height 0, so a line without height keeps them centred on its own
    // place.
    line->setContentSize({right, 0});
    // The line only shrinks: 800 wide on a plate of 600 it gets 0.75, while a shorter one keeps
    // its size.
    line->setScale(std::min(plate->getWidth() / right, 1.0f));
}

void DailyRechargeEventLayer::addProgress() {
    // Of the panel.
    constexpr Point kSum{0.05f, 0.104f};
    constexpr Point kBar{0.33f, 0.056f};
    constexpr float kWidth = 0.56f;
    constexpr float kBehindIcon = 0.072f;
    // What the icon leaves of the row: 0.56 - 0.072 = 0.488 of the offer's width.
    const TextStyle style{.font = "Title",
                          .size = 26,
                          .color = kOnBoard.value,
                          .maxWidth = (kWidth - kBehindIcon) * m_pOffer->getWidth()};
    m_pOffer->add(Sprite::create(getResourceIcon(RsType::Diamond)),
                  {.at = m_pOffer->at(kSum.x, kSum.y), .anchor = {0, 0.5f}});
    // Empty for now, because refresh sets the text right after showOffer returns.
    m_pSum = m_pOffer->add(Label::create("", style),
                           {.at = m_pOffer->at(kSum.x + kBehindIcon, kSum.y), .anchor = {0, 0.5f}});
    m_pProgress = m_pOffer->add(GroovedBar::create(kPlainBar, kWidth * m_pOffer->getWidth()),
                                {.at = m_pOffer->at(kBar.x, kBar.y)});
}

void DailyRechargeEventLayer::addTimeLeft(Node* plate) {
    const TextStyle style{.font = "Helvetica-Bold", .size = 25, .color = kOnBoard.rare[2]};
    Label* caption = uiAddSpIconText(plate, IconType::Time, TranslateUI(Text::OfferTimeLeft), kTimeLeft.x, kTimeLeft.y);
    caption->setColor(kOnBoard.caption);
    // Placed by the measured right edge of the caption, so a translation of another length moves
    // it along. The callback captures the end by value, and so names the offer for which this
    // timer was made, even if m_lEnd has changed since.
    plate
        ->add(ReverseTimeLayer::createUntil(m_lEnd, style),
              {.at = {caption->getBoundingBox().right() + BMLayout::toUnits(10), caption->getPosition().y},
               .anchor = {0, 0.5f}})
        ->setCallBack({this, [end = m_lEnd] { endRechargeEvent(end); }});
}

void DailyRechargeEventLayer::refresh() {
    const DailyRecharge& recharge = *DailyRecharge::sharedInstance();
    // An offer that is over stays in sight until the next one takes its place.
    const int64_t end = recharge.getDailyRechargeEventExpireTime();
    if (end == 0) return;
    // The new end is stored before showOffer runs, because addTimeLeft reads m_lEnd for its timer.
    // With the same end the nodes stay as they are.
    if (end != std::exchange(m_lEnd, end)) showOffer();
    const int sum = recharge.getDailyRechargedSum();
    const int needed = recharge.getDailyEventRechargeMoney();
    const bool isReached = sum >= needed;
    // The sum shown stops at the goal: 250 of 210 reads as 210 of 210.
    m_pSum->setText(formatStr(TranslateUI(Text::RechargedToday), std::min(sum, needed), needed));
    // A goal of 0 gives a full bar and avoids the division. Otherwise 105 of 210 makes 50.
    m_pProgress->setPercent(needed > 0 ? 100 * static_cast<float>(sum) / static_cast<float>(needed) : 100);
    m_pRecharge->setVisible(!isReached);
    // Asks for the part that is still missing: with 60 of 210 reached, a pack needs at least 150.
    // Once the goal is reached the caption no longer matters, as the button is hidden.
    const std::string price = findPrice(needed - sum);
    setCaption(m_pRecharge,
               price.empty() ? TranslateUI(Text::RechargeForOffer) : formatStr(TranslateUI(Text::PriceFrom), price),
               kPriceSize);
    m_pClaim->setVisible(isReached);
}

void DailyRechargeEventLayer::callRecharge() {
    // Closes only when the recharge screen has opened; otherwise the offer stays in sight.
    if (openRecharge() != nullptr) closeScreen(this);
}

void DailyRechargeEventLayer::callGetEventAward() {
    const int64_t end = DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime();
    // The end is compared with the start of the current game day and not with the present moment.
    // An offer that ended earlier on the same game day can still be claimed; one from the day
    // before can't.
    if (end >= getStartOfGameDay(getMillisServer())) {
        return claimRechargeEvent({this, &DailyRechargeEventLayer::respEventAward});
    }
    showToast(TranslateUI(Text::OfferHasEnded));
    endRechargeEvent();
    closeScreen(this);
}

void DailyRechargeEventLayer::respEventAward(int status, const Rewards& rewards) {
    // After a failure the screen stays open, so the player can press the button again.
    if (status != iSUCCESS) return alertRespInfo(status);
    showFlight(rewards, {.heading = TranslateUI(Text::RewardIsYours), .present = kParcel});
    closeScreen(this);
}
