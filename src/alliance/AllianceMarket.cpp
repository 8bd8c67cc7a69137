/*
 * Puts the goods for members and the shop for the alliance on two tabs of one page, and keeps the
 * player's alliance loaded, whose funds are spent here. Each tab's content is made by its own fill
 * function, to the tab's size.
 */
#include "alliance/AllianceMarket.h"

#include "alliance/AllianceGoodsLayer.h"
#include "alliance/AllianceShopLayer.h"
#include "localdb/Texts.h"
#include "model/alliance/MyAlliance.h"
#include "uikit/KeepLoaded.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"

bool AllianceMarket::init() {
    if (!Layer::init()) return false;
    const auto explain = [this] { HelpLayer::show(this, TranslateUI(Text::AboutAllianceShop)); };
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::AllianceShop), .explain = {this, explain}});
    const auto fillMarket = [this](Node* tab) {
        // Kept for the tab's other function, which asks it for the goods. That one uses the
        // pointer without a test, so the tab has to be filled first.
        m_pMarket = tab->add(AllianceGoodsLayer::create(tab->getContentSize()));
    };
    const auto fillShop = [](Node* tab) { tab->add(AllianceShopLayer::create(tab->getContentSize())); };
    TabPages::addTo(
        page.board,
        {{TranslateUI(Text::AllianceMarketTab), {this, fillMarket}, {this, [this] { m_pMarket->reqGetGoodsList(); }}},
         {TranslateUI(Text::AllianceShopTab), {this, fillShop}}});
    // Others spend from the same funds.
    keepLoaded(this, [] { loadMyAlliance(); });
    return true;
}
