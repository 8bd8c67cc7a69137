#include "equipment/ForgePrices.h"

#include "base/Format.h"
#include "base/NumberText.h"
#include "equipment/TextPlate.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/ResourceIcons.h"

namespace {

/// Of the page.
constexpr Size kPlate{0.45f, 0.165f};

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
        {formatStr("<T fs='24' fc='6b4a2c'><I fp='%s'></I> %s</T>", getResourceIcon(price.type),
                   TranslateUI(currency.name)),
         formatStr(TranslateUI(Text::ForgePrice), res2str(price.amount)),
         formatStr(TranslateUI(held < price.amount ? Text::ForgeHasTooLittle : Text::ForgeHasEnough), res2str(held)),
         formatStr(TranslateUI(Text::ForgeChance), price.chance)});
}

}  // namespace

ForgePrices* ForgePrices::addTo(Node* page, float height) {
    return page->add(make<ForgePrices>(page->getContentSize()), {.at = page->at(0.5f, height), .anchor = {0.5f, 0.5f}});
}

bool ForgePrices::init(Size page) {
    const Size plate{kPlate.width * page.width, kPlate.height * page.height};
    setContentSize({page.width, plate.height});
    m_pUsual = add(TextPlate::create(plate), {.at = at(0.25f, 0.5f)});
    m_pDiamonds = add(TextPlate::create(plate), {.at = at(0.75f, 0.5f)});
    return true;
}

void ForgePrices::show(const AttemptPrices& prices) {
    m_oPrices = prices;
    write(*m_pUsual, prices.usual);
    write(*m_pDiamonds, prices.diamonds);
}

bool ForgePrices::checkPurse(bool byDiamonds) {
    const AttemptPrice& price = m_oPrices.get(byDiamonds);
    if (byDiamonds) return checkDiamonds(price.amount, {this, [this] { show(m_oPrices); }});
    const Currency& currency = getCurrency(price.type);
    const bool isEnough = currency.getHeld(*getMyRole()) >= price.amount;
    if (!isEnough) showWarning(TranslateUI(currency.tooLittle));
    return isEnough;
}
