#include "market/ResourceSellLayer.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "engine/controls/EditBox.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "model/shop/ResourceTradeMgr.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/StorageWarning.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Sliders.h"

namespace {

constexpr int kLeastAmount = 10;
constexpr float kLowestPrice = 0.5f;
constexpr float kHighestPrice = 5;

constexpr float kCaptionX = 0.12f;
constexpr float kValueX = 0.35f;
constexpr float kAmountY = 0.475f;
constexpr float kPriceY = 0.343f;
constexpr float kPurseY = 0.272f;
constexpr float kConfirmY = 0.08f;
/// What is given and what comes for it, large, and below it in one line how that is reckoned.
constexpr Size kSumSize{0.88f, 0.115f};
constexpr float kSumY = 0.186f;
// Of the sum.
constexpr float kNumbersY = 0.66f;
constexpr float kReckonedY = 0.22f;
constexpr float kGivenX = 0.05f;
constexpr float kArrowX = 0.46f;
constexpr float kGainedX = 0.55f;
constexpr float kTaxX = 0.5f;
constexpr float kSumEnd = 0.97f;

/// How the kinds of trade differ.
struct Form {
    /// For grain, and for iron.
    Text titles[2];
    Text amount;
    Text total;
    Text button;
    Text done;
    float price;
    void (ResourceTradeMgr::*send)(const ResourceTrade&, const Building&, const ResourceTradeMgr::Target&);
};
constexpr Form kForms[] = {
    {{Text::SellGrain, Text::SellIron},
     Text::SellAmount,
     Text::TotalPrice,
     Text::Sell,
     Text::SaleAgreed,
     kLowestPrice,
     &ResourceTradeMgr::reqPlayerSell},
    {{Text::BuyOnBlackMarket, Text::BuyOnBlackMarket},
     Text::BuyAmount,
     Text::CoinsBefore,
     Text::Buy,
     Text::Bought,
     kHighestPrice,
     &ResourceTradeMgr::reqBlackMarketBuy},
    {{Text::SellOnBlackMarket, Text::SellOnBlackMarket},
     Text::SellAmount,
     Text::TotalPrice,
     Text::Sell,
     Text::SaleAgreed,
     kLowestPrice,
     &ResourceTradeMgr::reqBlackMarketSell},
};

const Form& formOf(MarketTrade trade) {
    return kForms[static_cast<size_t>(trade)];
}

/// No number begins with a 0 while it is typed.
void dropZeros(EditBox* box) {
    if (box->getText().starts_with('0')) box->setText(rmZeros(box->getText()));
}

}  // namespace

bool ResourceSellLayer::init(const Ref<Building>& market, MarketTrade trade, RsType type) {
    if (!Layer::init()) return false;
    m_pMarket = market;
    m_eTrade = trade;
    m_eType = type;
    const Form& form = formOf(trade);
    Node* panel =
        uiAddWindow(this, {.title = TranslateUI(form.titles[static_cast<size_t>(type)]), .emblem = "emblem/coin.png"})
            .panel;
    addStock(Vista::addToWindow(panel, "vista/card_coin.png")->getPlate());
    addAmount(panel);
    addPrice(panel);
    addTotal(panel);
    m_pConfirm = uiAddButton(panel, TranslateUI(form.button), 0.5f, kConfirmY,
                             {this, &ResourceSellLayer::callSellResource}, ButtonSize::LLL, ButtonRank::Main);
    const int left = getDailyLimit(trade, market->getLevel()) - getTradedToday(trade);
    if (getMostToTrade(trade, type, *market) < kLeastAmount)
        setMissing(m_pConfirm, TranslateUI(left < kLeastAmount ? Text::LimitReached : Text::NotEnoughResources),
                   kOnPanel);
    nameThing(*m_pConfirm, Thing::ConfirmTrade);
    showPrice(form.price);
    observe(this, "event_refresh_building_level", &ResourceSellLayer::closeWhenTold);
    return true;
}

void ResourceSellLayer::addStock(Node* plate) {
    uiAddLbl(plate, TranslateUI(Text::InStock), 0.08f, 0.82f, kOnBoard.caption);
    const IconType icon = m_eType == RsType::Grain ? IconType::Grain : IconType::Iron;
    Label* stock = uiAddSpIconText(plate, icon, num2str(getStock(m_eType)), 0.08f, 0.57f);
    stock->setFont("Title", 36);
    stock->setColor(kOnBoard.value);
    if (m_eTrade == MarketTrade::SellOnBlackMarket) return;
    const int left = getDailyLimit(m_eTrade, m_pMarket->getLevel()) - getTradedToday(m_eTrade);
    uiAddValue(plate, TranslateUI(Text::LimitLeftToday), num2str(std::max(left, 0)), 0.08f, 0.22f, kOnBoard);
}

void ResourceSellLayer::addAmount(Node* panel) {
    const int most = getMostToTrade(m_eTrade, m_eType, *m_pMarket);
    // A tenth, in hundreds: what one may want to part with.
    const int usual = isBuying() ? kLeastAmount : most / 1000 * 100;
    m_pAmount = CountPicker::addTo(panel, {.caption = TranslateUI(formOf(m_eTrade).amount),
                                           .height = kAmountY,
                                           .most = most,
                                           .least = kLeastAmount,
                                           .count = usual,
                                           .changed = {this, &ResourceSellLayer::refreshTotal}});
}

void ResourceSellLayer::addPrice(Node* panel) {
    uiAddCaption(panel, TranslateUI(Text::UnitPrice), kCaptionX, kPriceY);
    m_pPrice = panel->add(EditBox::create({.background = "SecondUIBG/shurukuang02.png",
                                           .maxLength = 3,
                                           .mode = InputMode::Decimal,
                                           .readOnly = !isPriceChosen(),
                                           .changed = {this, dropZeros},
                                           .ended = {this, &ResourceSellLayer::priceEntered}}),
                          {.at = panel->at(kValueX, kPriceY), .anchor = {0, 0.5f}});
    if (!isPriceChosen()) return;
    m_pPriceSlider = panel->add(makeSlider({.minimum = kLowestPrice,
                                            .maximum = kHighestPrice,
                                            .value = kLowestPrice,
                                            .changed = {this, &ResourceSellLayer::callPriceSlider}}),
                                {.at = panel->at(0.5f, kPriceY - 0.068f)});
    addPriceEnd(panel, -1, kLowestPrice);
    addPriceEnd(panel, 1, kHighestPrice);
}

void ResourceSellLayer::addPriceEnd(Node* panel, float side, float price) {
    // As at the ends of the amount.
    constexpr float kBehindSlider = 25;
    const auto choose = [this, price] {
        m_pPriceSlider->setValue(price);
        showPrice(price);
    };
    MenuItem* end =
        uiAddButton(panel, formatStr("%.1f", price), 0, 0, {this, choose}, ButtonSize::S, ButtonRank::Quiet);
    const float away = (m_pPriceSlider->getWidth() + end->getWidth()) / 2 + BMLayout::toUnits(kBehindSlider);
    end->setPosition(m_pPriceSlider->getPosition() + Point{side * away, 0});
}

void ResourceSellLayer::addTotal(Node* panel) {
    if (isBuying())
        uiAddValue(panel, TranslateUI(Text::YourCoins), num2str(getMyRole()->getCoin()), kCaptionX, kPurseY);
    Node* plate = panel->add(NineSlice::create("SecondUIBG/tanchukuang04.png", {kSumSize.width * panel->getWidth(),
                                                                                kSumSize.height * panel->getHeight()}),
                             {.at = panel->at(0.5f, kSumY)});
    if (plate == nullptr) return;
    const float numbersY = isPriceChosen() ? kNumbersY : 0.5f;
    const auto addSide = [plate, numbersY](const char* icon, float x) {
        constexpr float kIconSize = 50;
        const float size = BMLayout::toUnits(kIconSize);
        if (const Ref<Sprite> sign = Sprite::create(icon))
            plate->add(sign, {.at = plate->at(x, numbersY), .anchor = {0, 0.5f}, .scale = size / sign->getHeight()});
        const float behind = x + 1.2f * size / plate->getWidth();
        Label* number = uiAddLbl(plate, "", behind, numbersY, kOnBoard.value);
        number->setFont("Title", 46);
        number->setMaxWidth((x + 0.38f - behind) * plate->getWidth());
        return number;
    };
    const char* coin = getIcon(IconType::Coin);
    const char* goods = getResourceIcon(m_eType);
    m_pGiven = addSide(isBuying() ? coin : goods, kGivenX);
    m_pGained = addSide(isBuying() ? goods : coin, kGainedX);
    if (const Ref<Sprite> arrow = Sprite::create("vista/arrow.png"))
        plate->add(arrow, {.at = plate->at(kArrowX, numbersY)});
    if (!isPriceChosen()) return;
    const auto addReckoned = [plate](Text caption, float x, float end) {
        Label* number = uiAddValue(plate, TranslateUI(caption), "", x, kReckonedY, kOnBoard);
        number->setMaxWidth(end * plate->getWidth() - number->getBoundingBox().x);
        return number;
    };
    m_pTotal = addReckoned(formOf(m_eTrade).total, kGivenX, kTaxX - 0.02f);
    m_pTax = addReckoned(Text::MarketTax, kTaxX, kSumEnd);
}

void ResourceSellLayer::callPriceSlider(Slider* slider) {
    showPrice(slider->getValue());
}

void ResourceSellLayer::priceEntered() {
    m_pPriceSlider->setValue(string2float(m_pPrice->getText()));
}

void ResourceSellLayer::showPrice(float price) {
    m_fPrice = std::round(price * 10) / 10;
    m_pPrice->setText(formatStr("%.1f", m_fPrice));
    refreshTotal();
}

void ResourceSellLayer::refreshTotal() {
    const int64_t total = getTradePrice(toInt(m_pAmount->getCount()), m_fPrice);
    // A tenth, and none of a few coins.
    const int64_t tax = isPriceChosen() ? total / 10 : 0;
    const std::string goods = num2str(m_pAmount->getCount());
    const std::string coins = num2str(total - tax);
    m_pGiven->setText(isBuying() ? coins : goods);
    m_pGained->setText(isBuying() ? goods : coins);
    if (!isPriceChosen()) return;
    m_pTotal->setText(num2str(total));
    m_pTax->setText(formatStr("-%s (10%%)", num2str(tax)));
}

void ResourceSellLayer::callSellResource() {
    const int amount = toInt(m_pAmount->getCount());
    if (!isBuying()) {
        // There may be less by now.
        if (getStock(m_eType) < amount) return showToast(TranslateUI(Text::NotEnoughToSell));
        return callConfirmTrade();
    }
    if (getMyRole()->getCoin() < getTradePrice(amount, m_fPrice))
        return showToast(TranslateUI(Text::NotEnoughCoinsToBuy));
    takeIntoStorage({{m_eType, amount}}, {this, &ResourceSellLayer::callConfirmTrade});
}

void ResourceSellLayer::callConfirmTrade() {
    const ResourceTrade trade{m_eType, toInt(m_pAmount->getCount()), m_fPrice};
    const ResourceTradeMgr::Target target{this, &ResourceSellLayer::respTrade};
    m_bIsOpenTrade = true;
    (ResourceTradeMgr::sharedInstance()->*formOf(m_eTrade).send)(trade, *m_pMarket, target);
}

void ResourceSellLayer::respTrade(int status) {
    m_bIsOpenTrade = status == kUnanswered;
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(formOf(m_eTrade).done));
    closeScreen(this);
}

void ResourceSellLayer::closeWhenTold() {
    // The next login after a lost answer. The stores tell how the trade went; this form would only invite a second one.
    if (m_bIsOpenTrade) closeScreen(this);
}
