#include "alliance/AllianceMarket.h"

#include "alliance/AllianceGoodsLayer.h"
#include "alliance/AllianceShopLayer.h"
#include "localdb/TextConfig.h"
#include "model/alliance/MyAlliance.h"
#include "uikit/KeepLoaded.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TabPages.h"

bool AllianceMarket::init() {
    if (!Layer::init()) return false;
    const auto getText = [](int id) { return TextConfig::getText(TextFile::AllianceShop, id); };
    const auto explain = [this, getText] { HelpLayer::show(this, getText(0)); };
    const Page page = uiAddPage(this, {.title = getText(1), .explain = {this, explain}});
    const auto fillMarket = [this](Node* tab) {
        m_pMarket = tab->add(AllianceGoodsLayer::create(tab->getContentSize()));
    };
    const auto fillShop = [](Node* tab) { tab->add(AllianceShopLayer::create(tab->getContentSize())); };
    TabPages::addTo(page.board, {{getText(2), {this, fillMarket}, {this, [this] { m_pMarket->reqGetGoodsList(); }}},
                                 {getText(3), {this, fillShop}}});
    // Others spend from the same funds.
    keepLoaded(this, [] { loadMyAlliance(); });
    return true;
}
