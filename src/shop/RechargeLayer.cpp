#include "shop/RechargeLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/SdkMgr.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/shop/CardCounts.h"
#include "model/shop/DailyRecharge.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/Responser.h"
#include "shop/GoodsCard.h"
#include "shop/VipProgress.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr const char* kMonthCard = "SecondUIIcon/chongzhiyueka.png";
constexpr const char* kSupremeCard = "SecondUIIcon/chongzhi_zhizunka_jiantiandfanti.png";

/// Which rows of the goods are what. The first ones are packs.
struct Rows {
    size_t packs;
    size_t month;
    size_t supreme;
    size_t fewest;
};

Rows getRows(size_t count) {
    const int area = GameConfigs::shareConfigs().getToArea();
    if (area == 1) return {5, 5, 6, 6};
    constexpr size_t kMonth = 7;
    // A short list has its month card among the packs.
    return {7, count > kMonth ? kMonth : 5, 8, area == 2 ? 7U : 6U};
}

struct Offer {
    Ref<GoodsCfg> goods;
    GoodsCard::Look look;
};

/// In the order in which they stand there. Nobody needs a second supreme card.
std::vector<Offer> listOffers() {
    constexpr size_t kPackPictures = 6;
    const std::vector<Ref<GoodsCfg>> goods = rowsOf<GoodsCfg>().getRows();
    const Rows rows = getRows(goods.size());
    std::vector<Offer> offers;
    if (goods.size() < rows.fewest) {
        LOG_ERROR("There are fewer than %d packs", static_cast<int>(rows.fewest));
        return offers;
    }
    const auto add = [&](size_t row, const char* ground, const std::string& picture, Text name) {
        if (row < goods.size()) offers.push_back({goods[row], {ground, picture, TranslateUI(name)}});
    };
    add(rows.month, "vista/counter_month.png", kMonthCard, Text::MonthCard);
    if (!getMyRole()->getHasZhiZunCard())
        add(rows.supreme, "vista/counter_supreme.png", kSupremeCard, Text::SupremeCard);
    for (size_t i = 0; i < rows.packs; ++i) {
        if (i == rows.month) continue;
        const size_t look = std::min(i, kPackPictures - 1);
        add(i, "vista/counter_diamonds.png", "SecondUIIcon/chongzhizuanshi0" + std::to_string(look + 1) + ".png",
            Text::FirstDiamondPack + static_cast<int>(look));
    }
    return offers;
}

/// For the same money the best pack adds the largest share; cards pay day by day.
bool isBestValue(const GoodsCfg& goods, const std::vector<Offer>& offers) {
    const auto getShare = [](const GoodsCfg& one) {
        return static_cast<double>(one.getAddition()) / std::max(one.getCount(), 1);
    };
    const CardCounts cards = getCardCounts();
    return std::ranges::all_of(offers, [&](const Offer& other) {
        const int count = other.goods->getCount();
        return cards.isMonth(count) || cards.isSupreme(count) || getShare(*other.goods) <= getShare(goods);
    });
}

}  // namespace

bool RechargeLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_RECHARGE);
    uiAddPage(this, {.cover = Cover::Trade, .title = TranslateUI(Text::Recharge)});
    MenuItem* vip = uiAddButton(this,
                                makeButton({.normal = "SecondUIBtn/chakantequann.png", .pressedOpacity = 153},
                                           {this, &RechargeLayer::callGetVipInfo}),
                                0.8f, 0.85f);
    setCaption(vip, TranslateUI(Text::VipBenefits), 24);
    add(VipProgress::create());
    add(Sprite::create("SecondUIBG/fengexianhuang02.png"), {.at = at(0.5f, 0.71f)});
    m_pDoubles = add(Sprite::create("SecondUIIcon/shouchongjiangli.png"), {.at = at(0.5f, 0.675f)});
    const TextStyle style{.font = "Title", .size = 24, .maxWidth = 0.84f * m_pDoubles->getWidth()};
    m_pDoubles->add(Label::create(TranslateUI(Text::FirstPurchaseDoubles), style), {.at = m_pDoubles->at(0.5f, 0.59f)});
    keepLoaded(this, &RechargeLayer::load);
    observe(this, "event_recharge_refresh", &RechargeLayer::eventRecharged);
    return true;
}

void RechargeLayer::load() {
    addGoods();
    reqFirstRecharge();
}

void RechargeLayer::addGoods() {
    // In the pixels of pictures.
    constexpr float kGap = 8;
    constexpr float kLowestCard = 150;
    constexpr float kHighestCard = 184;
    // Of the page.
    constexpr float kCardsWidth = 0.9f;
    const std::vector<Offer> offers = listOffers();
    if (m_pCards != nullptr && m_pCards->getChildren().size() == offers.size()) return;
    remove(m_pGoods);
    m_pGoods = nullptr;
    m_pCards = nullptr;
    if (offers.empty()) return;
    const Size view{getWidth(), BMLayout::choose(0.6f, 0.56f, 0.6f) * getHeight()};
    const size_t rows = (offers.size() + 1) / 2;
    const float gap = BMLayout::toUnits(kGap);
    const float row = std::clamp(view.height / static_cast<float>(rows), BMLayout::toUnits(kLowestCard),
                                 BMLayout::toUnits(kHighestCard));
    const auto cards = Node::create();
    cards->setContentSize({view.width, std::max(row * static_cast<float>(rows), view.height)});
    const Size half{(kCardsWidth * view.width - gap) / 2, row - gap};
    for (size_t i = 0; i < offers.size(); ++i) {
        // The largest pack has a row to itself where one is left.
        const bool isWide = i % 2 == 0 && i + 1 == offers.size();
        GoodsCard::Look look = offers[i].look;
        if (isWide) look.ground = "vista/counter_diamonds_wide.png";
        const float side = isWide ? 0 : (i % 2 == 0 ? -0.5f : 0.5f) * (half.width + gap);
        const Callback<> buy{this, [this, goods = offers[i].goods] { callRecharge(*goods); }};
        GoodsCard* card = cards->add(
            GoodsCard::create(offers[i].goods, look, {isWide ? 2 * half.width + gap : half.width, half.height}, buy),
            {.at = {view.width / 2 + side, cards->getHeight() - (static_cast<float>(i / 2) + 0.5f) * row}});
        if (card != nullptr && isWide && isBestValue(*offers[i].goods, offers)) card->praise();
    }
    m_pCards = cards.get();
    m_pGoods = add(ScrollView::create({.size = view, .container = cards}), {.at = at(0, 0.04f)});
    m_pGoods->scrollToTop();
}

GoodsCard* RechargeLayer::findCard(int diamonds) const {
    return m_pCards != nullptr ? m_pCards->child<GoodsCard>(diamonds) : nullptr;
}

void RechargeLayer::reqFirstRecharge() {
    request(this, "getFirstRechargeAmount", {getMyRoleId()}, &RechargeLayer::respFirstRecharge);
}

void RechargeLayer::respFirstRecharge(const getFirstRechargeAmount& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    if (m_pCards == nullptr) return;
    for (const Ref<Node>& card : m_pCards->getChildren()) {
        if (auto* goods = dynamic_cast<GoodsCard*>(card.get())) goods->showBonus(false);
    }
    m_pDoubles->setVisible(!result.firstrechargeamount().empty());
    for (const auto& bonus : result.firstrechargeamount()) {
        if (GoodsCard* card = findCard(bonus.basebuydiamondid())) card->showBonus(true);
    }
}

void RechargeLayer::eventRecharged() {
    const int pack = DailyRecharge::sharedInstance()->getLastPack();
    // Nobody needs a second one.
    if (getCardCounts().isSupreme(pack)) return load();
    if (GoodsCard* card = findCard(pack)) card->showBonus(false);
}

void RechargeLayer::callRecharge(const GoodsCfg& goods) {
    RoleInfoMgr::sharedInstance()->setIsPurchasing(true);
    Responser::sharedInstance()->reqCreateOrderForm(SdkMgr::sharedInstance().getPaymentType(), goods);
}

void RechargeLayer::callGetVipInfo() {
    // Either one opens over the other, and leads back to it.
    if (getParent()->getTag() == iTAG_VIP) return closeScreen(this, ExitDirection::None);
    openScreen("VipManagerLayer", {.in = this, .covers = true});
}
