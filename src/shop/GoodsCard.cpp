#include "shop/GoodsCard.h"

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/shop/CardCounts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kBonusTag = 10;
/// Of the card's width.
constexpr float kWordsWidth = 0.8f;
constexpr float kWordsLeft = 0.07f;

std::string writePrice(float price) {
    return GameConfigs::shareConfigs().isEnglish() ? formatStr("$%0.2f", price) : formatStr("%0.f元", price);
}

}  // namespace

bool GoodsCard::init(const Ref<GoodsCfg>& goods, std::string_view picture, std::string_view name,
                     const Callback<>& buy) {
    const Ref<Sprite> card = Sprite::create(picture);
    if (goods == nullptr || card == nullptr) return false;
    setContentSize(card->getContentSize());
    setAnchor({0.5f, 0.5f});
    setTag(goods->getCount());
    add(card, {.at = at(0.5f, 0.5f)});
    addStrip(0.84f, 0.29f);
    // The right corner is the badge's.
    add(Label::create(name, {.font = "Title", .size = 24, .maxWidth = 0.68f * getWidth()}),
        {.at = at(kWordsLeft, 0.91f), .anchor = {0, 0.5f}});
    const auto count = ResTagLayer::create(RsType::Diamond, goods->getCount(), 26);
    add(count, {.at = at(kWordsLeft, 0.77f) + Point{count->getWidth() / 2, 0}});
    addWords(*goods);
    MenuItem* button =
        uiAddButton(this, writePrice(goods->getPrice()), 0.5f, 0, {this, [buy] { buy(); }}, ButtonSize::S);
    button->setPositionY(-0.2f * button->getHeight());
    setCaption(button, writePrice(goods->getPrice()), 22);
    return true;
}

void GoodsCard::addWords(const GoodsCfg& goods) {
    const CardCounts cards = getCardCounts();
    const bool isMonth = cards.isMonth(goods.getCount());
    if (isMonth || cards.isSupreme(goods.getCount())) {
        const Text text = isMonth ? Text::DiamondsADayForMonth : Text::DiamondsEachDayForEver;
        addBanner(formatStr(TranslateUI(text), goods.getAddition()),
                  {.font = "Helvetica-Bold", .size = 23, .color = kOnBoard.good}, 0.2f, 0.24f);
    } else if (goods.getAddition() != 0) {
        addBanner(formatStr(TranslateUI(Text::PlusFree), goods.getAddition()), {.size = 24, .color = kOnCloth.caption},
                  0.19f, 0.14f);
    }
}

void GoodsCard::addBanner(const std::string& text, const TextStyle& style, float height, float share) {
    addStrip(height, share);
    TextStyle wrapped = style;
    wrapped.box = {kWordsWidth * getWidth(), 0};
    add(Label::create(text, wrapped), {.at = at(0.5f, height)});
}

void GoodsCard::addStrip(float height, float share) {
    const Ref<Sprite> strip = Sprite::create("SpecialUI/buduiyingxiongkuangyatiao.png");
    if (add(strip, {.at = at(0.5f, height)}) == nullptr) return;
    strip->setScale(0.96f * getWidth() / strip->getWidth(), share * getHeight() / strip->getHeight());
}

void GoodsCard::showBonus(bool isShown) {
    removeByTag(kBonusTag);
    if (!isShown) return;
    const Point corner{getWidth() - BMLayout::toUnits(4), getHeight() - BMLayout::toUnits(3)};
    add(Sprite::create("SecondUIIcon/chongzhi_jiaobiao_jianti.png"),
        {.at = corner, .tag = kBonusTag, .anchor = {1, 1}});
}
