/*
 * Offers goods that the alliance buys for its members out of its own funds. init collects the
 * goods once, and fillOffer draws one for each row, with the reason why it can't be bought, if
 * there is one. A purchase goes from callBuy, which asks the player, through callSure, which sends
 * the order, to respBuy, which tells how it ended.
 */
#include "alliance/AllianceShopLayer.h"

#include "alliance/GoodsList.h"
#include "alliance/Membership.h"
#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/alliance/AllianceFunds.h"
#include "model/alliance/MyAlliance.h"
#include "uikit/boxes/Toast.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

/// The shop sells these rows of its table, from 1 on.
constexpr int kLastGoods = 19;

}  // namespace

bool AllianceShopLayer::init(Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    for (int id = 1; id <= kLastGoods; ++id) {
        // Ids without a row are left out, so a list index is not an id less one: if id 2 is
        // missing, index 1 holds id 3.
        if (BaseAllianceShopGoods* goods = rowsOf<BaseAllianceShopGoods>().find(id)) {
            m_vecGoods.emplace_back(goods);
        }
    }
    GoodsList* list = GoodsList::addShelves(this, GoodsList::getFunds(), {this, &AllianceShopLayer::fillOffer});
    if (list == nullptr) return false;
    list->reload(static_cast<int>(m_vecGoods.size()));
    return true;
}

void AllianceShopLayer::fillOffer(TableCell* row, int index) {
    const Ref<BaseAllianceShopGoods>& goods = m_vecGoods[static_cast<size_t>(index)];
    addGoods(row, *goods,
             {.icon = getResourceIcon(RsType::Coin),
              .price = goods->getGold(),
              .missing = findMissingFor(*goods),
              .buy = {this, [this, goods] { callBuy(goods); }}});
}

Missing AllianceShopLayer::findMissingFor(const BaseAllianceShopGoods& goods) {
    // This leans on the order of Office, where ranks below ViceLeader come later. Unknown is
    // tested by name, so it is refused wherever it stands in that order.
    if (getMyOffice() == Office::Unknown || getMyOffice() > Office::ViceLeader)
        return {.what = TranslateUI(Text::OnlyLeadersBuyHere)};
    return getPriceForAll(goods).isPayable() ? Missing{} : missFunds(this, Text::AllianceCantPayDiamonds);
}

void AllianceShopLayer::callBuy(const Ref<BaseAllianceShopGoods>& goods) {
    const AlliancePrice price = getPriceForAll(*goods);
    // Settled before the question and carried to callSure, so that the order uses the currency the
    // player agreed to.
    const bool isInCoins = price.isInCoins();
    const std::string name = getNameOf(*goods);
    askToBuy(this, *goods,
             isInCoins ? formatStr(TranslateUI(Text::AskSpendAllianceCoins), price.coins, name)
                       : formatStr(TranslateUI(Text::AskSpendAllianceDiamonds), price.diamonds, name),
             {this, [this, goods, isInCoins] { callSure(goods, isInCoins); }});
}

void AllianceShopLayer::callSure(const Ref<BaseAllianceShopGoods>& goods, bool isInCoins) {
    // The funds may have shrunk while the question stood open, so a price in diamonds is tested
    // again.
    if (!isInCoins && !getPriceForAll(*goods).isPayable())
        return showWarning(TranslateUI(Text::AllianceCantPayDiamonds));
    buyForAll(*goods, isInCoins, {this, &AllianceShopLayer::respBuy});
}

void AllianceShopLayer::respBuy(int status) {
    status == iSUCCESS ? showToast(TranslateUI(Text::BoughtForMembers)) : alertRespInfo(status);
}
