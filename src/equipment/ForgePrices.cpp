/*
 * Shows the two ways to pay for an attempt at the forge, each a block of facts beside a button.
 * init builds both ways empty, and show fills them from the prices, which it keeps for checkPurse
 * and pay. So show has to run before either of these is asked. The callers' attempt callback
 * learns from its flag which way was pressed. The functions at the end serve panels that want only
 * the chance or the two buttons.
 */
#include "equipment/ForgePrices.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/city/ResourceChange.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/prizes/HeldTag.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MultiText.h"

namespace {

// In pixels.
constexpr float kWayHeight = 100;
constexpr float kChanceUp = 18;
constexpr float kHeldDown = 24;
constexpr float kPriceGap = 14;
// Of the width.
constexpr float kFactsX = 0.05f;
constexpr float kFactsWidth = 0.42f;
constexpr float kButtonX = 0.73f;
constexpr float kUsualY = 0.75f;
/// Diamonds are for who is in a hurry.
constexpr float kOtherWayScale = 0.86f;
constexpr float kSmallX[] = {0.265f, 0.735f};
constexpr float kSmallScale = 0.88f;

struct Currency {
    RsType type;
    Text name;
    Text tooLittle;
};
// Diamonds have no text for a shortage, since checkPurse leaves that case to checkDiamonds.
constexpr Currency kCurrencies[] = {
    {RsType::Coin, Text::ForgeCoins, Text::TooFewCoinsToForge},
    {RsType::Exploit, Text::ForgeMerit, Text::TooLittleMeritToForge},
    {RsType::Diamond, Text::ForgeDiamonds, Text::None},
};

// The result of the search is used unchecked, so each type that a price can have needs an entry in
// kCurrencies.
const Currency& getCurrency(RsType type) {
    return *std::ranges::find(kCurrencies, type, &Currency::type);
}

/// How much there is to pay it with.
Ref<HeldTag> createHeld(const AttemptPrice& price, float letters) {
    const Ref<HeldTag> held = HeldTag::create(letters, kOnPanel);
    held->show(price.type, price.amount);
    return held;
}

// The line is as high as its first part, and both parts are centred on that height.
Ref<Node> createLine(const Ref<Node>& first, const Ref<Node>& second) {
    Ref<Node> line = Node::create();
    const float left = first->getWidth() + BMLayout::toUnits(kPriceGap);
    line->setContentSize({left + second->getWidth(), first->getHeight()});
    line->add(first, {.at = line->at(0, 0.5f), .anchor = {0, 0.5f}});
    line->add(second, {.at = {left, line->getHeight() / 2}, .anchor = {0, 0.5f}});
    return line;
}

/// What one pays with, and how much of it there is.
Ref<Node> createPurse(const AttemptPrice& price) {
    const Ref<Node> name =
        Label::create(TranslateUI(getCurrency(price.type).name), {.size = 24, .color = kOnPanel.value});
    return createLine(name, createHeld(price, 24));
}

}  // namespace

// Room for two ways, one above the other; init takes its height from here.
float ForgePrices::getNeededHeight() {
    return BMLayout::toUnits(2 * kWayHeight);
}

ForgePrices* ForgePrices::addTo(Node* board, float foot, std::string_view caption, const Attempt& attempt) {
    return board->add(make<ForgePrices>(board->getWidth(), caption, attempt), {.at = {0, foot}});
}

bool ForgePrices::init(float width, std::string_view caption, const Attempt& attempt) {
    setContentSize({width, getNeededHeight()});
    m_strCaption = caption;
    const auto addWay = [&](bool byDiamonds) {
        // The ways mirror each other about the middle: coins or exploit at 0.75 of the height,
        // diamonds at 0.25.
        const float middle = byDiamonds ? 1 - kUsualY : kUsualY;
        Node* facts = add(Node::create(), {.at = {kFactsX * width, middle * getHeight()}});
        MenuItem* button = uiAddButton(this, caption, kButtonX, middle, {attempt.owner(), [=] { attempt(byDiamonds); }},
                                       ButtonSize::LLL, byDiamonds ? ButtonRank::Act : ButtonRank::Main);
        if (byDiamonds) button->setScale(kOtherWayScale);
        return Way{facts, button};
    };
    m_oUsual = addWay(false);
    m_oDiamonds = addWay(true);
    return true;
}

void ForgePrices::setMissing(bool isMissing) {
    for (const Way& way : {m_oUsual, m_oDiamonds}) setPale(*way.button, isMissing);
}

void ForgePrices::show(const AttemptPrices& prices) {
    m_oPrices = prices;
    showWay(m_oUsual, prices.usual);
    showWay(m_oDiamonds, prices.diamonds);
}

// The other way is hidden, not removed, so show can go on filling both. Diamonds shown alone move
// up to the usual place and lose their smaller scale.
void ForgePrices::showOnly(bool byDiamonds) {
    const Way& shown = byDiamonds ? m_oDiamonds : m_oUsual;
    const Way& other = byDiamonds ? m_oUsual : m_oDiamonds;
    const auto show = [](const Way& way, bool isShown) {
        way.facts->setVisible(isShown);
        way.button->setVisible(isShown);
    };
    show(shown, true);
    show(other, false);
    shown.facts->setPositionY(kUsualY * getHeight());
    shown.button->setPositionY(kUsualY * getHeight());
    shown.button->setScale(1);
}

void ForgePrices::showWay(const Way& way, const AttemptPrice& price) {
    // The facts are built anew each time, while the button stays and only gets a new caption.
    way.facts->removeAll();
    // Lines stand above or below the middle of the way. One wider than its share shrinks: with 420
    // units of room, a line of 600 is scaled to 0.7, and one of 300 stays as it is.
    const auto put = [&](const Ref<Node>& line, float up) {
        way.facts->add(line, {.at = {0, BMLayout::toUnits(up)},
                              .anchor = {0, 0.5f},
                              .scale = std::min(1.0f, kFactsWidth * getWidth() / line->getWidth())});
    };
    put(createChance(price), kChanceUp);
    const Ref<Node> purse = createPurse(price);
    put(purse, -kHeldDown);
    // Only exploit gets an explanation, over the whole area of its line.
    if (price.type == RsType::Exploit) explain(*purse, {0, 0, purse->getWidth(), purse->getHeight()}, Text::Exploit);
    setPricedCaption(way.button, m_strCaption, price.type, price.amount, getHeld(price.type) >= price.amount);
}

bool ForgePrices::checkPurse(bool byDiamonds) {
    const AttemptPrice& price = m_oPrices.get(byDiamonds);
    // For diamonds the prices are shown again by the callback, so that the amount held and the
    // caption follow the purse.
    if (byDiamonds) return checkDiamonds(price.amount, {this, [this] { show(m_oPrices); }});
    const bool isEnough = getHeld(price.type) >= price.amount;
    if (!isEnough) showWarning(TranslateUI(getCurrency(price.type).tooLittle));
    return isEnough;
}

void ForgePrices::pay(bool byDiamonds, const Callback<>& attempt) {
    // The cast makes both branches void, as the conditional needs. Coins and exploit ask nothing
    // here, so the caller checks the purse beforehand.
    byDiamonds ? tryForDiamonds(m_oPrices.diamonds.amount, Text::ForThisPiece, attempt) : void(attempt());
}

Ref<Node> createChance(const AttemptPrice& price) {
    return MultiText::create(formatStr(TranslateUI(Text::ForgeChance), price.chance), {.box = {}});
}

// Index 0 is the usual way and 1 the one for diamonds, from left to right. The buttons start
// without a caption, which is left to the caller.
std::array<MenuItem*, 2> uiAddForgeButtons(Node* panel, float y, const ForgePrices::Attempt& attempt) {
    std::array<MenuItem*, 2> buttons{};
    for (const bool byDiamonds : {false, true}) {
        MenuItem*& button = buttons.at(byDiamonds ? 1 : 0);
        button = uiAddButton(panel, "", kSmallX[byDiamonds ? 1 : 0], y, {attempt.owner(), [=] { attempt(byDiamonds); }},
                             ButtonSize::LLL);
        button->setScale(kSmallScale);
    }
    return buttons;
}
