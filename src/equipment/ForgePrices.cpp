#include "equipment/ForgePrices.h"

#include "base/Format.h"
#include "base/NumberText.h"
#include "equipment/TextPlate.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/ResourceIcons.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// Of the page.
constexpr float kPlateWidth = 0.455f;
constexpr float kLinesHeight = 0.155f;
constexpr float kButtonHeight = 0.085f;
constexpr float kButtonScale = 0.85f;

struct Currency {
    RsType type;
    int64_t (*getHeld)(const Role& role);
    Text name;
    Text tooLittle;
};
constexpr Currency kCurrencies[] = {
    {RsType::Coin, [](const Role& role) { return role.getCoin(); }, Text::ForgeCoins, Text::TooFewCoinsToForge},
    {RsType::Exploit, [](const Role& role) { return role.getExploit(); }, Text::ForgeMerit,
     Text::TooLittleMeritToForge},
    {RsType::Diamond, [](const Role& role) { return role.getMoney(); }, Text::ForgeDiamonds, Text::None},
};

const Currency& getCurrency(RsType type) {
    return *std::ranges::find(kCurrencies, type, &Currency::type);
}

void write(TextPlate& plate, const AttemptPrice& price) {
    const Currency& currency = getCurrency(price.type);
    const int64_t held = currency.getHeld(*getMyRole());
    plate.write(
        {formatStr("<T fs='24' fc='f2e5cb'><I fp='%s'></I> %s</T>", getResourceIcon(price.type),
                   TranslateUI(currency.name)),
         formatStr(TranslateUI(held < price.amount ? Text::ForgeHasTooLittle : Text::ForgeHasEnough), res2str(held)),
         formatStr(TranslateUI(Text::ForgeChance), price.chance)});
}

}  // namespace

ForgePrices* ForgePrices::addTo(Node* page, float height, const std::vector<Attempt>& attempts) {
    return page->add(make<ForgePrices>(page->getContentSize(), attempts),
                     {.at = page->at(0.5f, height), .anchor = {0.5f, 0.5f}});
}

float ForgePrices::getShare(size_t attempts) {
    return kLinesHeight + kButtonHeight * static_cast<float>(attempts);
}

bool ForgePrices::init(Size page, const std::vector<Attempt>& attempts) {
    const float buttons = kButtonHeight * static_cast<float>(attempts.size());
    const float height = getShare(attempts.size());
    const Size plate{kPlateWidth * page.width, height * page.height};
    setContentSize({page.width, plate.height});
    m_strOnce = attempts.front().caption;
    for (const bool byDiamonds : {false, true}) {
        TextPlate* column =
            add(TextPlate::create(plate, buttons / height), {.at = at(byDiamonds ? 0.735f : 0.265f, 0.5f)});
        (byDiamonds ? m_pDiamonds : m_pUsual) = column;
        float y = buttons - kButtonHeight * 0.42f;
        for (const Attempt& attempt : attempts) {
            m_vecButtons.push_back(uiAddButton(column, attempt.caption, 0.5f, y / height,
                                               {this, [=] { attempt.call(byDiamonds); }}, ButtonSize::LLL,
                                               m_vecButtons.empty() ? ButtonRank::Main : ButtonRank::Act));
            m_vecButtons.back()->setScale(kButtonScale);
            y -= kButtonHeight * 0.9f;
        }
    }
    return true;
}

void ForgePrices::setMissing(bool isMissing, std::string_view what) {
    for (MenuItem* button : m_vecButtons) {
        if (isMissing && !what.empty()) setPricedCaption(button, what, RsType::Coin, 0);
        setPale(*button, isMissing);
    }
}

void ForgePrices::setAttempt(size_t attempt, std::string_view caption) {
    const size_t attempts = m_vecButtons.size() / 2;
    for (const size_t column : {0, 1}) setCaption(m_vecButtons.at(column * attempts + attempt), caption);
}

void ForgePrices::show(const AttemptPrices& prices) {
    m_oPrices = prices;
    write(*m_pUsual, prices.usual);
    write(*m_pDiamonds, prices.diamonds);
    // One attempt takes what the price says, several nobody knows how much.
    for (const bool byDiamonds : {false, true}) {
        const AttemptPrice& price = prices.get(byDiamonds);
        setPricedCaption(m_vecButtons.at(byDiamonds ? m_vecButtons.size() / 2 : 0), m_strOnce, price.type, price.amount,
                         getCurrency(price.type).getHeld(*getMyRole()) >= price.amount);
    }
}

bool ForgePrices::checkPurse(bool byDiamonds) {
    const AttemptPrice& price = m_oPrices.get(byDiamonds);
    if (byDiamonds) return checkDiamonds(price.amount, {this, [this] { show(m_oPrices); }});
    const Currency& currency = getCurrency(price.type);
    const bool isEnough = currency.getHeld(*getMyRole()) >= price.amount;
    if (!isEnough) showWarning(TranslateUI(currency.tooLittle));
    return isEnough;
}
