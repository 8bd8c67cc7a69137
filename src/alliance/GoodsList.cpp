#include "alliance/GoodsList.h"

#include <algorithm>

#include "alliance/Membership.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/TableCell.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/alliance/MyAlliance.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

// In the pixels of pictures.
constexpr float kLeastShelf = 262;
constexpr float kBetweenGoods = 6;
constexpr float kClothRim = 6;
// Of a card.
constexpr float kGoodsLeft = 0.04f;
constexpr float kGoodsIcon = 0.46f;
/// What is sold stands before the cloth of its stall.
constexpr float kStallFoot = 0.49f;
constexpr ColorAlpha kClothLight{38, 112, 116, 255};
constexpr ColorAlpha kClothDark{12, 48, 60, 255};
/// Of its width.
constexpr float kIconRoom = 0.36f;
constexpr float kGoodsName = 0.42f;
constexpr float kGoodsEnd = 0.97f;

/// Behind what is sold.
void addCloth(Node* card) {
    const float rim = BMLayout::toUnits(kClothRim);
    const Size size{card->getWidth() - 2 * rim, (1 - kStallFoot) * card->getHeight() - rim};
    card->add(GradientLayer::create(kClothLight, kClothDark, size), {.at = {rim, kStallFoot * card->getHeight()}});
}

}  // namespace

std::vector<GoodsList::Purse> GoodsList::getFunds() {
    return {{TranslateUI(Text::AllianceCoins), [](const Alliance& one) -> int64_t { return one.getCoin(); }},
            {TranslateUI(Text::AllianceDiamonds), [](const Alliance& one) -> int64_t { return one.getDiamond(); }}};
}

GoodsList* GoodsList::addTo(Node* page, const std::vector<Purse>& purses, const RowListOptions& rows) {
    return page->add(make<GoodsList>(purses, rows, page->getContentSize()));
}

GoodsList* GoodsList::addShelves(Node* page, const std::vector<Purse>& purses, const Callback<TableCell*, int>& fill,
                                 const NoRows& nothing) {
    const Ref<GoodsList> list =
        make<GoodsList>(purses, RowListOptions{.hasBar = false, .nothing = nothing}, page->getContentSize());
    if (list == nullptr) return nullptr;
    list->m_oFillCard = fill;
    return page->add(list);
}

void GoodsList::reload(int count) {
    m_iGoods = count;
    m_pRows->reload(m_oFillCard ? (count + 1) / 2 : count);
}

void GoodsList::fillShelf(TableCell* row, int index) {
    const float gap = BMLayout::toUnits(kBetweenGoods);
    for (int i = 2 * index; i < std::min(2 * index + 2, m_iGoods); ++i) {
        const Ref<TableCell> card = TableCell::create();
        card->setContentSize({row->getWidth() / 2 - gap, row->getHeight() - gap});
        card->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", card->getContentSize()),
                  {.at = card->at(0.5f, 0.5f)});
        row->add(card, {.at = {static_cast<float>(i % 2) * row->getWidth() / 2 + gap / 2, gap / 2}});
        m_oFillCard(card.get(), i);
    }
}

bool GoodsList::init(const std::vector<Purse>& purses, const RowListOptions& rows, Size size) {
    setContentSize(size);
    m_vecPurses = purses;
    const Ref<Sprite> strip = Sprite::create("SecondUIBG/liebiaotaitou.png");
    if (strip == nullptr) return false;
    add(strip, {.at = {getWidth() / 2, getHeight() - 0.6f * strip->getHeight()}});
    for (size_t i = 0; i < purses.size(); ++i) {
        const float left = 0.05f + static_cast<float>(i) / static_cast<float>(purses.size());
        m_vecAmounts.push_back(uiAddValue(strip.get(), purses[i].caption, "", left, 0.5f, kOnCloth));
    }
    Node* board = add(Node::create());
    board->setContentSize({getWidth(), getHeight() - 1.2f * strip->getHeight()});
    RowListOptions shown = rows;
    if (!shown.fill) {
        shown.fill = {this, &GoodsList::fillShelf};
        shown.height = [this](int) { return MoreBelow::fitRow(m_pRows->getHeight(), BMLayout::toUnits(kLeastShelf)); };
    }
    m_pRows = RowList::addTo(board, shown);
    observe(this, "event_alliance_changed", &GoodsList::showPurses);
    showPurses();
    return m_pRows != nullptr;
}

void GoodsList::showPurses() {
    const Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
    for (size_t i = 0; i < m_vecPurses.size(); ++i) {
        m_vecAmounts[i]->setText(num2str(m_vecPurses[i].getAmount(*alliance)));
    }
}

void addGoods(Node* card, const BaseAllianceShopGoods& goods, const GoodsOffer& offer) {
    addCloth(card);
    const Ref<RewardIcon> icon = RewardIcon::create({goods.getGoodsid(), 1});
    if (icon != nullptr) {
        const float size = std::min(kGoodsIcon * card->getHeight(), kIconRoom * card->getWidth());
        card->add(icon, {.at = {kGoodsLeft * card->getWidth() + size / 2, 0.745f * card->getHeight()},
                         .scale = size / icon->getHeight()});
    }
    const bool isScarce = offer.left > 0;
    const float width = (kGoodsEnd - kGoodsName) * card->getWidth();
    card->add(
        Label::create(getNameOf(goods),
                      {.font = "Title", .size = 30, .color = kOnBoard.value, .box = {width, 0}, .align = Align::Left}),
        {.at = card->at(kGoodsName, isScarce ? 0.81f : 0.745f), .anchor = {0, 0.5f}});
    if (isScarce) {
        uiAddLbl(card, formatStr(TranslateUI(Text::GoodsLeft), offer.left), kGoodsName, 0.6f, kOnCloth.caption);
    }
    if (const BaseProperty* prop = rowsOf<BaseProperty>().find(goods.getGoodsid())) {
        const TextStyle style{.size = 24,
                              .color = kOnPanel.caption,
                              .box = {(kGoodsEnd - kGoodsLeft) * card->getWidth(), 0},
                              .align = Align::Left};
        card->add(Label::create(prop->getDesc(), style), {.at = card->at(kGoodsLeft, 0.365f), .anchor = {0, 0.5f}});
    }
    MenuItem* buy = uiAddButton(card, "", 0.5f, 0.135f, offer.buy, ButtonSize::LL);
    setPricedCaption(buy, TranslateUI(Text::BuyGoods), offer.icon, offer.price, !offer.isTooDear);
    setPale(*buy, offer.isTooDear);
}

std::string getNameOf(const BaseAllianceShopGoods& goods) {
    const BaseProperty* prop = rowsOf<BaseProperty>().find(goods.getGoodsid());
    return prop != nullptr ? prop->getName() : goods.getName();
}

void askToBuy(Layer* screen, const BaseAllianceShopGoods& goods, const std::string& question,
              const Callback<>& agreed) {
    askIn(screen, {.title = getNameOf(goods), .text = question, .ok = {agreed.owner(), [agreed] { agreed(); }}});
}
