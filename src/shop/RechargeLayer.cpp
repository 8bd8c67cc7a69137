/*
 * Shows the page on which packs of diamonds and daily cards are sold. load first lays out the
 * goods from the local rows, then requests which packs still have their first purchase bonus; the
 * answer only marks cards that already stand there, so this order must stay. listOffers chooses
 * what is for sale, and addGoods groups it into rows and fits them to the view. The answer and the
 * recharge event both reach the cards through m_pCards, which is null while nothing is offered.
 */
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
    // A number of rows, counted from the first, while month and supreme are indices of single
    // rows.
    size_t packs;
    size_t month;
    size_t supreme;
    // With fewer rows than this nothing is offered.
    size_t fewest;
};

// Nine rows outside area 1 give packs 0 to 6, the month card at 7 and the supreme card at 8. With
// seven rows the month card is row 5, and index 8 lies past the end, so listOffers leaves the
// supreme card out.
Rows getRows(size_t count) {
    const int area = GameConfigs::shareConfigs().getToArea();
    if (area == 1) return {5, 5, 6, 6};
    constexpr size_t kMonth = 7;
    // A short list has its month card among the packs.
    return {7, count > kMonth ? kMonth : 5, 8, area == 2 ? 7U : 6U};
}

// The look is only a first choice: addGoods changes shape and ground for the best pack.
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
    // Drops indices past the end, so those from getRows can be passed on unchecked.
    const auto add = [&](size_t row, const char* ground, const std::string& picture, Text name,
                         GoodsCard::Shape shape = GoodsCard::Shape::Broad) {
        if (row < goods.size()) offers.push_back({goods[row], {ground, picture, TranslateUI(name), shape}});
    };
    // The cards must stay ahead of the packs: addGoods splits the list at the first offer that
    // isn't a daily card.
    add(rows.month, "vista/counter_month.png", kMonthCard, Text::MonthCard);
    if (!getMyRole()->getHasZhiZunCard())
        add(rows.supreme, "vista/counter_supreme.png", kSupremeCard, Text::SupremeCard);
    for (size_t i = 0; i < rows.packs; ++i) {
        // In a short list the month card lies among the packs and has already been added above.
        if (i == rows.month) continue;
        // There are fewer pictures than there may be packs: row 0 takes picture 01, row 5 takes
        // 06, and row 6 takes 06 again, with the same name.
        const size_t look = std::min(i, kPackPictures - 1);
        add(i, "treasury/shelf.png", "SecondUIIcon/chongzhizuanshi0" + std::to_string(look + 1) + ".png",
            Text::FirstDiamondPack + static_cast<int>(look), GoodsCard::Shape::Niche);
    }
    return offers;
}

/// Pays day by day.
bool isDailyCard(const Offer& offer) {
    // Told by the shape alone: listOffers leaves Broad to the two cards and gives the packs Niche.
    return offer.look.shape == GoodsCard::Shape::Broad;
}

/// Of a row in which all have the same shape, in the pixels of pictures.
float getLeastHeight(const std::vector<Offer>& row) {
    // Needs a row with something in it; addGoods removes the empty ones before it asks.
    switch (row.front().look.shape) {
        case GoodsCard::Shape::Greatest:
            return 320;
        case GoodsCard::Shape::Niche:
            return 256;
        default:
            return 156;
    }
}

/// For the same money the best pack adds the largest share; cards pay day by day.
bool isBestValue(const GoodsCfg& goods, const std::vector<Offer>& offers) {
    // 100 diamonds with 10 added give 0.1, 1000 with 200 give 0.2, so the second is better. The
    // max keeps a count of 0 from dividing by zero.
    const auto getShare = [](const GoodsCfg& one) {
        return static_cast<double>(one.getAddition()) / std::max(one.getCount(), 1);
    };
    const CardCounts cards = getCardCounts();
    // Equal shares pass, so several packs may be the best at once; addGoods searches from the end
    // and takes the last of them.
    return std::ranges::all_of(offers, [&](const Offer& other) {
        const int count = other.goods->getCount();
        return cards.isMonth(count) || cards.isSupreme(count) || getShare(*other.goods) <= getShare(goods);
    });
}

}  // namespace

bool RechargeLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_RECHARGE);
    uiAddPage(this, {.title = TranslateUI(Text::Recharge), .board = Board::None});
    MenuItem* vip = uiAddButton(this,
                                makeButton({.normal = "SecondUIBtn/chakantequann.png", .pressedOpacity = 153},
                                           {this, &RechargeLayer::callGetVipInfo}),
                                0.8f, 0.85f);
    setCaption(vip, TranslateUI(Text::VipBenefits), 24);
    add(VipProgress::create());
    m_pDoubles =
        add(Label::create(TranslateUI(Text::FirstPurchaseDoubles),
                          {.font = "Title", .size = 26, .color = kOnPanel.ofQuality(5), .maxWidth = 0.9f * getWidth()}),
            {.at = at(0.5f, 0.695f)});
    // Comes after m_pDoubles is set, since the answer to load's request shows or hides that label.
    keepLoaded(this, &RechargeLayer::load);
    observe(this, "event_recharge_refresh", &RechargeLayer::eventRecharged);
    return true;
}

// Also runs again after a supreme card was bought. addGoods may then keep its cards, but the bonus
// marks are asked for anew each time.
void RechargeLayer::load() {
    addGoods();
    reqFirstRecharge();
}

void RechargeLayer::addGoods() {
    // In the pixels of pictures.
    constexpr float kGap = 8;
    constexpr float kHigherNiche = 60;
    // Of the page.
    constexpr float kCardsWidth = 0.9f;
    constexpr float kViewHeight = 0.655f;
    constexpr float kLowest = 0.88f;
    constexpr size_t kMostNiches = 4;
    std::vector<Offer> offers = listOffers();
    // The same number of offers is taken as no change, and the cards and the scrolled position
    // stay. When the supreme card drops out, nine become eight and all is built anew.
    if (m_pCards != nullptr && m_pCards->getChildren().size() == offers.size()) return;
    // The cards live inside m_pGoods, so both pointers are cleared together, and before the return
    // for an empty list; findCard then finds null.
    remove(m_pGoods);
    m_pGoods = nullptr;
    m_pCards = nullptr;
    if (offers.empty()) return;
    // The best pack comes first, then the cards that pay day by day, then shelves with all others.
    const auto greatest = std::ranges::find_if(offers.rbegin(), offers.rend(), [&](const Offer& offer) {
        return !isDailyCard(offer) && isBestValue(*offer.goods, offers);
    });
    std::vector<std::vector<Offer>> rows;
    if (greatest != offers.rend()) {
        greatest->look.shape = GoodsCard::Shape::Greatest;
        greatest->look.ground = "vista/treasury_cave.png";
        rows.push_back({*greatest});
        // base() of a reverse iterator points one behind its element, so the iterator is advanced
        // first to erase the pack itself. It was copied into rows before.
        offers.erase(std::next(greatest).base());
    }
    const auto packs = std::ranges::find_if_not(offers, isDailyCard);
    rows.emplace_back(offers.begin(), packs);
    offers.erase(offers.begin(), packs);
    // Rounded up: 4 packs need one shelf, 5 need two, and none need none.
    const size_t shelves = (offers.size() + kMostNiches - 1) / kMostNiches;
    for (size_t shelf = 0; shelf < shelves; ++shelf) {
        // Spreads the packs evenly instead of filling the first shelf: 7 on two shelves are split
        // at 7 / 2 = 3, into 3 and 4.
        const auto from = static_cast<std::ptrdiff_t>(shelf * offers.size() / shelves);
        const auto to = static_cast<std::ptrdiff_t>((shelf + 1) * offers.size() / shelves);
        rows.emplace_back(offers.begin() + from, offers.begin() + to);
    }
    // Without daily cards their row is empty, and the code below reads the first offer of every
    // row.
    std::erase_if(rows, [](const std::vector<Offer>& row) { return row.empty(); });
    const Size view{getWidth(), kViewHeight * getHeight()};
    float height = 0;
    for (const std::vector<Offer>& row : rows) height += BMLayout::toUnits(getLeastHeight(row));
    // What is a little too high is pressed together; what is left over makes the shelves higher.
    const float scale = std::clamp(view.height / height, kLowest, 1.0f);
    // With a view of 1000, rows of 900 keep scale 1, and two shelves get 50 more each if the limit
    // allows it. Rows of 1100 shrink by 0.91 and get nothing. Rows of 1250 stop at 0.88, stay
    // higher than the view and have to be scrolled.
    const float more = std::clamp((view.height - height) / static_cast<float>(std::max<size_t>(shelves, 1)), 0.0f,
                                  BMLayout::toUnits(kHigherNiche));
    const auto getRowHeight = [&](const std::vector<Offer>& row) {
        const bool isShelf = row.front().look.shape == GoodsCard::Shape::Niche;
        return scale * BMLayout::toUnits(getLeastHeight(row)) + (isShelf ? more : 0);
    };
    height = 0;
    for (const std::vector<Offer>& row : rows) height += getRowHeight(row);
    const auto cards = Node::create();
    // At least as high as the view, so that rows laid out from the top down begin at the view's
    // upper edge even when they are few.
    cards->setContentSize({view.width, std::max(height, view.height)});
    const float gap = BMLayout::toUnits(kGap);
    float top = cards->getHeight();
    for (const std::vector<Offer>& row : rows) {
        // The greatest one lies open from edge to edge, and a shelf goes on.
        const GoodsCard::Shape shape = row.front().look.shape;
        const float width = (shape == GoodsCard::Shape::Greatest ? 1 : kCardsWidth) * view.width;
        const float between = shape == GoodsCard::Shape::Broad ? gap : 0;
        // With n cards there are n - 1 gaps, so one is added before dividing. Two cards in 900
        // with a gap of 10 give a step of 455 and a width of 445, and 445 + 10 + 445 is 900 again.
        const float step = (width + between) / static_cast<float>(row.size());
        const Size size{step - between, getRowHeight(row) - gap};
        // The middle of the first card. In a view of 1000, the row above starts at (100 + 445) / 2
        // = 272.5, which puts the card's left edge at 50.
        float x = (view.width - width + size.width) / 2;
        for (const Offer& offer : row) {
            // Captures the Ref by value, since the offers end with this method and the button
            // needs its goods later.
            const Callback<> buy{this, [this, goods = offer.goods] { callRecharge(*goods); }};
            GoodsCard* card = cards->add(GoodsCard::create(offer.goods, offer.look, size, buy),
                                         {.at = {x, top - getRowHeight(row) / 2}});
            if (card != nullptr && offer.look.shape == GoodsCard::Shape::Greatest) card->praise();
            x += step;
        }
        top -= getRowHeight(row);
    }
    m_pCards = cards.get();
    m_pGoods = add(ScrollView::create({.size = view, .container = cards}), {.at = at(0, 0.012f)});
    m_pGoods->scrollToTop();
}

// The cards are looked up by a number of diamonds. Null if there are none or none matches, so
// callers have to check.
GoodsCard* RechargeLayer::findCard(int diamonds) const {
    return m_pCards != nullptr ? m_pCards->child<GoodsCard>(diamonds) : nullptr;
}

void RechargeLayer::reqFirstRecharge() {
    request(this, "getFirstRechargeAmount", {getMyRoleId()}, &RechargeLayer::respFirstRecharge);
}

// A failed answer leaves the marks as they were.
void RechargeLayer::respFirstRecharge(const getFirstRechargeAmount& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    if (m_pCards == nullptr) return;
    // The answer names only packs that have a bonus, so all marks are cleared before the named
    // ones are set.
    for (const Ref<Node>& card : m_pCards->getChildren()) {
        if (auto* goods = dynamic_cast<GoodsCard*>(card.get())) goods->showBonus(false);
    }
    m_pDoubles->setVisible(!result.firstrechargeamount().empty());
    for (const auto& bonus : result.firstrechargeamount()) {
        // An id that has no card on this page is passed over.
        if (GoodsCard* card = findCard(bonus.basebuydiamondid())) card->showBonus(true);
    }
}

// After a supreme card the whole list is loaded again, as listOffers leaves that card out once the
// role has it. For any other pack it is enough to take the mark off its card, without a new
// request.
void RechargeLayer::eventRecharged() {
    const int pack = DailyRecharge::sharedInstance()->getLastPack();
    // Nobody needs a second one.
    if (getCardCounts().isSupreme(pack)) return load();
    if (GoodsCard* card = findCard(pack)) card->showBonus(false);
}

// Only starts the order; a finished recharge comes back to this page as event_recharge_refresh.
void RechargeLayer::callRecharge(const GoodsCfg& goods) {
    RoleInfoMgr::sharedInstance()->setIsPurchasing(true);
    Responser::sharedInstance()->reqCreateOrderForm(SdkMgr::sharedInstance().getPaymentType(), goods);
}

// If the page stands inside the VIP page, closing it uncovers that one, instead of stacking a
// second VIP page on top.
void RechargeLayer::callGetVipInfo() {
    // Either one opens over the other, and leads back to it.
    if (getParent()->getTag() == iTAG_VIP) return closeScreen(this, ExitDirection::None);
    openScreen("VipManagerLayer", {.in = this, .covers = true});
}
