#include "alliance/GoodsList.h"

#include "alliance/Membership.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/alliance/MyAlliance.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/RewardIcon.h"

namespace {

constexpr float kGoodsText = 0.2f;
constexpr float kGoodsWidth = 0.48f;
constexpr float kBuyX = 0.845f;
/// Of a row's height.
constexpr float kGoodsIcon = 0.92f;

}  // namespace

std::vector<GoodsList::Purse> GoodsList::getFunds() {
    return {{TranslateUI(Text::AllianceCoins), [](const Alliance& one) -> int64_t { return one.getCoin(); }},
            {TranslateUI(Text::AllianceDiamonds), [](const Alliance& one) -> int64_t { return one.getDiamond(); }}};
}

GoodsList* GoodsList::addTo(Node* page, const std::vector<Purse>& purses, const RowListOptions& rows) {
    return page->add(make<GoodsList>(purses, rows, page->getContentSize()));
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
    m_pRows = RowList::addTo(board, rows);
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

void addGoods(Node* row, const BaseAllianceShopGoods& goods, const GoodsOffer& offer) {
    const Ref<RewardIcon> icon = RewardIcon::create({goods.getGoodsid(), 1});
    if (icon != nullptr) {
        row->add(icon, {.at = row->at(0.1f, 0.5f), .scale = kGoodsIcon * row->getHeight() / icon->getHeight()});
    }
    const float width = kGoodsWidth * row->getWidth();
    Label* name = uiAddLbl(row, getNameOf(goods), kGoodsText, 0.77f, kOnBoard.value);
    name->setFont("Title", 26);
    name->setMaxWidth(width);
    if (const BaseProperty* prop = rowsOf<BaseProperty>().find(goods.getGoodsid())) {
        const TextStyle style{.size = 23, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left};
        row->add(Label::create(prop->getDesc(), style), {.at = row->at(kGoodsText, 0.62f), .anchor = {0, 1}});
    }
    const bool isScarce = offer.left > 0;
    if (isScarce) {
        row->add(
            Label::create(formatStr(TranslateUI(Text::GoodsLeft), offer.left), {.size = 21, .color = kOnBoard.caption}),
            {.at = row->at(kBuyX, 0.17f)});
    }
    MenuItem* buy = uiAddButton(row, "", kBuyX, isScarce ? 0.58f : 0.5f, offer.buy, ButtonSize::LL);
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
