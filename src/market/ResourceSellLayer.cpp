/*
 * Lets the player place one trade: a sale to other players at a price he chooses, or a purchase or
 * sale on the black market at a fixed one. A row of kForms holds what differs. init builds the
 * parts and then calls showPrice; later changes to count or price lead to refreshTotal, which
 * rewrites the figures and the scales. The confirm button goes through callSellResource for the
 * checks, callConfirmTrade for the request and respTrade for the answer. m_bIsOpenTrade stays set
 * while a trade has no answer.
 */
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
#include "market/Scales.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "model/shop/ResourceTradeMgr.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/StorageWarning.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/Sliders.h"

namespace {

// No trade is smaller: init bars the button when fewer can be traded.
constexpr int kLeastAmount = 10;
// The two prices bound the slider, and are also the black market's own: it pays 0.5 and asks 5.
constexpr float kLowestPrice = 0.5f;
constexpr float kHighestPrice = 5;

/// The window's field below its title.
constexpr Rect kCounter{0.022f, 0.018f, 0.956f, 0.762f};
// Places on the form are fractions of its width or height.
constexpr float kCaptionX = 0.12f;
constexpr float kValueX = 0.35f;
constexpr float kStockX = 0.065f;
constexpr float kAmountY = 0.684f;
constexpr float kPriceY = 0.484f;
/// Of the button that asks the same.
constexpr float kOthersX = 0.825f;
constexpr float kSliderDown = 0.068f;
constexpr float kReckonedY = 0.274f;
constexpr float kTaxX = 0.5f;
// Right limit of the texts that begin at kTaxX.
constexpr float kTradeEnd = 0.95f;
constexpr float kConfirmY = 0.125f;
// Of the stage above the window.
constexpr float kScalesWidth = 1.02f;
constexpr float kScalesHeight = 0.98f;
constexpr float kScalesLift = -0.02f;
constexpr float kNumberLift = 0.125f;
/// In pixels.
constexpr Size kNumberPlate{252, 70};
// The least lift of the number plates, for a stage so low that kNumberLift gives less.
constexpr float kNumberUp = 42;

/// How the kinds of trade differ.
struct Form {
    /// For grain, and for iron.
    Text titles[2];
    Text amount;
    Text total;
    Text button;
    Text done;
    // The opening price where the player chooses one, and the fixed price where he doesn't.
    float price;
    // The request to the server. callConfirmTrade calls it on the shared manager, so the requests
    // need this one signature.
    void (ResourceTradeMgr::*send)(const ResourceTrade&, const Building&, const ResourceTradeMgr::Target&);
};
// One row for each MarketTrade, in the order of the enum, because formOf takes the value as an
// index. A new kind needs its row in the same place.
constexpr Form kForms[] = {
    {{Text::SellGrain, Text::SellIron},
     Text::SellAmount,
     Text::TotalPrice,
     Text::Sell,
     Text::OfferWaits,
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

bool ResourceSellLayer::init(const Ref<Building>& market, MarketTrade trade, RsType type, const Callback<>& offered) {
    if (!Layer::init()) return false;
    m_oOffered = offered;
    m_pMarket = market;
    m_eTrade = trade;
    m_eType = type;
    // The title is picked by the number of the type, so grain and iron have to be 0 and 1; a
    // higher one would read past the two titles.
    const Form& kind = formOf(trade);
    Node* panel =
        uiAddWindow(this, {.title = TranslateUI(kind.titles[static_cast<size_t>(type)]), .emblem = nullptr}).panel;
    addBalance(panel);
    Node* form = addCounter(panel);
    addAmount(form);
    addPrice(form);
    addTotal(form);
    m_pConfirm = uiAddButton(form, TranslateUI(kind.button), 0.5f, kConfirmY,
                             {this, &ResourceSellLayer::callSellResource}, ButtonSize::LLL, ButtonRank::Main);
    // Decides only which reason is told. With 4995 of 5000 traded today, 5 are left and the limit
    // is named; with 3000 left but 4 in stock, it is the resources.
    const int left = getDailyLimit(trade, market->getLevel()) - getTradedToday(trade);
    if (getMostToTrade(trade, type, *market) < kLeastAmount)
        setMissing(m_pConfirm,
                   {.what = TranslateUI(left < kLeastAmount ? Text::LimitReached : Text::NotEnoughResources)},
                   kOnPanel);
    nameThing(*m_pConfirm, Thing::ConfirmTrade);
    // Has to follow the scales, the picker and the labels, since refreshTotal writes into them
    // without asking whether they exist.
    showPrice(kind.price);
    if (m_eTrade != MarketTrade::SellOnBlackMarket) compareWithOthers(form);
    observe(this, "event_refresh_building_level", &ResourceSellLayer::closeWhenTold);
    return true;
}

Node* ResourceSellLayer::addCounter(Node* panel) {
    // In front of the window's own buttons.
    Node* form = panel->add(Node::create());
    // With the panel's own size, the same fractions mean the same places on both.
    form->setContentSize(panel->getContentSize());
    const Size size{kCounter.width * panel->getWidth(), kCounter.height * panel->getHeight()};
    form->add(NineSlice::create("uiEffects/didis01.png", size),
              {.at = form->at(kCounter.x, kCounter.y), .anchor = {0, 0}});
    return form;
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
                                           .look = kOnPanel,
                                           .isSliderCentred = isPriceChosen(),
                                           .changed = {this, &ResourceSellLayer::refreshTotal}});
}

void ResourceSellLayer::addPrice(Node* panel) {
    uiAddLbl(panel, TranslateUI(Text::UnitPrice), kCaptionX, kPriceY, kOnPanel.caption);
    // A fixed price has neither box nor slider. That is why showPrice tests m_pPrice, and why the
    // methods that use the slider may be reached only where a price is chosen.
    if (!isPriceChosen()) {
        const std::string price = formatStr("%g", formOf(m_eTrade).price);
        Label* fixed = uiAddSpIconText(panel, IconType::Coin, price, kValueX, kPriceY);
        fixed->setFont("Title", 34);
        fixed->setColor(kOnPanel.value);
        return;
    }
    m_pPrice = panel->add(EditBox::create({.background = "SecondUIBG/shurukuang02.png",
                                           .font = "Title",
                                           .fontSize = 34,
                                           .color = kOnPanel.value,
                                           .maxLength = 3,
                                           .mode = InputMode::Decimal,
                                           .changed = {this, dropZeros},
                                           .ended = {this, &ResourceSellLayer::priceEntered}}),
                          {.at = panel->at(kValueX, kPriceY), .anchor = {0, 0.5f}});
    // Box and slider follow each other: the slider's report ends in showPrice, which writes the
    // box, and the end of typing moves the slider.
    m_pPriceSlider = panel->add(makeSlider({.minimum = kLowestPrice,
                                            .maximum = kHighestPrice,
                                            .value = kLowestPrice,
                                            .changed = {this, &ResourceSellLayer::callPriceSlider}}),
                                {.at = panel->at(0.5f, kPriceY - kSliderDown)});
}

void ResourceSellLayer::compareWithOthers(Node* panel) {
    // Runs only once a price is found; without one the window has neither this button nor this
    // text.
    const auto tell = [=, this](float price) {
        m_fOthersPrice = price;
        const std::string text = formatStr(TranslateUI(Text::OthersAsk), formatStr("%.1f", price));
        if (isPriceChosen()) {
            constexpr float kLetters = 23;
            setCaption(
                uiAddButton(panel, text, kOthersX, kPriceY, {this, &ResourceSellLayer::askAsOthers}, ButtonSize::L),
                text, kLetters);
        } else {
            uiAddLbl(panel, text, kTaxX, kPriceY, kOnPanel.caption)
                ->setMaxWidth((kTradeEnd - kTaxX) * panel->getWidth());
        }
        // The colour of the gain depends on m_fOthersPrice, which has just changed.
        refreshTotal();
    };
    findOthersPrice(m_eType, {this, tell});
}

// The left pan holds what the player gives and the right one what he gets, so buying swaps goods
// and coins.
void ResourceSellLayer::addBalance(Node* panel) {
    OpenStage* stage = OpenStage::addTo(panel, "raise/market.png");
    // Its pans hang within the window's width.
    const char* goods = m_eType == RsType::Grain ? "scales/grain.png" : "scales/iron.png";
    const char* coins = "scales/coins.png";
    m_pScales = stage->add(Scales::create(isBuying() ? coins : goods, isBuying() ? goods : coins),
                           {.at = stage->at(0.5f, kScalesLift),
                            .anchor = {0.5f, 0},
                            .width = kScalesWidth * stage->getWidth(),
                            .height = kScalesHeight * stage->getHeight()});
    // How far a pan is from the middle, as a part of the stage's width. An arm of 600 at a scale
    // of 0.5 on a stage 1000 wide gives 0.3, so the plates stand at 0.2 and 0.8. The scales must
    // have been added with their size before their scale is read.
    const float pan = m_pScales->getArm() * m_pScales->getScale() / stage->getWidth();
    const auto addSide = [&](float x, Color color, RsType what) {
        const Size size{BMLayout::toUnits(kNumberPlate.width), BMLayout::toUnits(kNumberPlate.height)};
        // The plate belongs to the panel, not to the stage, so the stage's own position is added
        // to the lift.
        Node* plate = panel->add(
            NineSlice::create("vista/price.png", size),
            {.at = {x * panel->getWidth(), stage->getPosition().y + std::max(kNumberLift * stage->getHeight(),
                                                                             BMLayout::toUnits(kNumberUp))}});
        plate->add(Sprite::create(getResourceIcon(what)),
                   {.at = plate->at(0.17f, 0.5f), .height = 0.76f * size.height});
        // Empty for now: refreshTotal fills it through m_pGiven or m_pGained.
        return plate->add(
            Label::create("", {.font = "Title", .size = 46, .color = color, .maxWidth = 0.66f * size.width}),
            {.at = plate->at(0.62f, 0.5f)});
    };
    m_pGiven = addSide(0.5f - pan, kOnPanel.value, isBuying() ? RsType::Coin : m_eType);
    m_pGained = addSide(0.5f + pan, kOnPanel.good, isBuying() ? m_eType : RsType::Coin);
}

void ResourceSellLayer::addTotal(Node* panel) {
    if (isBuying())
        uiAddValue(panel, TranslateUI(Text::YourCoins), num2str(getMyRole()->getCoin()), kCaptionX, kReckonedY,
                   kOnPanel);
    // Without a chosen price the scales alone show the sum. m_pTotal and m_pTax aren't made then,
    // and refreshTotal returns before it would need them.
    if (!isPriceChosen()) return;
    const auto addReckoned = [panel](Text caption, float x, float end) {
        Label* number = uiAddValue(panel, TranslateUI(caption), "", x, kReckonedY, kOnPanel);
        // The number may fill the room from its own left edge to the given end. The total stops at
        // 0.48, just before the tax begins at 0.5.
        number->setMaxWidth(end * panel->getWidth() - number->getBoundingBox().x);
        return number;
    };
    m_pTotal = addReckoned(formOf(m_eTrade).total, kStockX, kTaxX - 0.02f);
    m_pTax = addReckoned(Text::MarketTax, kTaxX, kTradeEnd);
}

void ResourceSellLayer::callPriceSlider(Slider* slider) {
    showPrice(slider->getValue());
}

void ResourceSellLayer::priceEntered() {
    // Doesn't touch m_fPrice itself; the price is taken over when the slider reports its change to
    // callPriceSlider.
    m_pPriceSlider->setValue(string2float(m_pPrice->getText()));
}

void ResourceSellLayer::askAsOthers() {
    m_pPriceSlider->setValue(m_fOthersPrice);
    // Called here as well, so that the price is taken over whether or not the slider reports a
    // change.
    showPrice(m_fOthersPrice);
}

void ResourceSellLayer::showPrice(float price) {
    // Rounded to a tenth, 1.26 becomes 1.3, so the sums use the very price that the box shows.
    m_fPrice = std::round(price * 10) / 10;
    if (m_pPrice != nullptr) m_pPrice->setText(formatStr("%.1f", m_fPrice));
    refreshTotal();
}

void ResourceSellLayer::refreshTotal() {
    const int64_t total = getTradePrice(toInt(m_pAmount->getCount()), m_fPrice);
    // 1000 goods at 1.5 make 1500 coins; a tax of 10% takes 150, and the player gains 1350. At a
    // fixed price nothing is taken off.
    const int64_t tax = isPriceChosen() ? getMarketTax(total) : 0;
    const std::string goods = num2str(m_pAmount->getCount());
    const std::string coins = num2str(total - tax);
    m_pGiven->setText(isBuying() ? coins : goods);
    m_pGained->setText(isBuying() ? goods : coins);
    // Asking more than the cheapest of the others gives the bad colour; asking the same doesn't.
    m_pGained->setColor(isPriceChosen() && m_fPrice > m_fOthersPrice ? kOnPanel.bad : kOnPanel.good);
    const auto amount = static_cast<double>(m_pAmount->getCount());
    const auto price = static_cast<double>(total - tax);
    // Given first, then gained, as the pans were filled in addBalance.
    m_pScales->weigh(isBuying() ? price : amount, isBuying() ? amount : price);
    if (!isPriceChosen()) return;
    m_pTotal->setText(num2str(total));
    m_pTax->setText(formatStr("-%s (10%%)", num2str(tax)));
}

void ResourceSellLayer::callSellResource() {
    const int amount = toInt(m_pAmount->getCount());
    // A sale needs the goods in stock; a purchase needs the coins and then room in storage. The
    // picker's most was reckoned when the window was built, so it can't stand in for these checks.
    if (!isBuying()) {
        // There may be less by now.
        if (getStock(m_eType) < amount) return showWarning(TranslateUI(Text::NotEnoughToSell));
        return callConfirmTrade();
    }
    if (getMyRole()->getCoin() < getTradePrice(amount, m_fPrice))
        return showWarning(TranslateUI(Text::NotEnoughCoinsToBuy));
    // The purchase goes on only when this callback runs, and callConfirmTrade then reads the
    // picker anew.
    takeIntoStorage({{m_eType, amount}}, {this, &ResourceSellLayer::callConfirmTrade});
}

void ResourceSellLayer::callConfirmTrade() {
    const ResourceTrade trade{m_eType, toInt(m_pAmount->getCount()), m_fPrice};
    const ResourceTradeMgr::Target target{this, &ResourceSellLayer::respTrade};
    // Kept for respTrade, which is told only the status. The tax isn't taken off, but the one
    // trade that has it shows no gain there.
    m_oGain = isBuying() ? Reward{m_eType, trade.amount} : Reward{RsType::Coin, getTradePrice(trade.amount, m_fPrice)};
    // Set before sending, because respTrade clears it: set afterwards, it would stay true over an
    // answer that came at once.
    m_bIsOpenTrade = true;
    (ResourceTradeMgr::sharedInstance()->*formOf(m_eTrade).send)(trade, *m_pMarket, target);
}

void ResourceSellLayer::respTrade(int status) {
    // Without an answer nobody knows here whether the trade went through, so it stays open for
    // closeWhenTold. After any failure the window stays too.
    m_bIsOpenTrade = status == kUnanswered;
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(formOf(m_eTrade).done));
    // What is offered to players brings coins only when somebody buys it.
    const bool isOffer = m_eTrade == MarketTrade::SellToPlayers;
    if (!isOffer) showFlight({m_oGain}, {.isBrief = true});
    // Copied before the window closes, because the member may go with it. After closeScreen
    // nothing here may use the object's own fields.
    const Callback<> show = isOffer ? m_oOffered : Callback<>{};
    closeScreen(this);
    show();
}

void ResourceSellLayer::closeWhenTold() {
    // The next login after a lost answer. The stores tell how the trade went; this form would only invite a second one.
    if (m_bIsOpenTrade) closeScreen(this);
}
