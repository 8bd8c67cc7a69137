#include "shop/GoodsCard.h"

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/shop/CardCounts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kBonusTag = 10;
/// Of the card's width.
constexpr float kWordsWidth = 0.8f;

std::string writePrice(float price) {
    return GameConfigs::shareConfigs().isEnglish() ? formatStr("$%0.2f", price) : formatStr("%0.f元", price);
}

}  // namespace

bool GoodsCard::init(const Ref<GoodsCfg>& goods, std::string_view picture, const Callback<>& buy) {
    const Ref<Sprite> card = Sprite::create(picture);
    if (goods == nullptr || card == nullptr) return false;
    setContentSize(card->getContentSize());
    setAnchor({0.5f, 0.5f});
    setTag(goods->getCount());
    add(card, {.at = at(0.5f, 0.5f)});
    add(Label::create(num2str(goods->getCount()), {.font = "Helvetica-Bold", .size = 26}), {.at = at(0.6f, 0.85f)});
    addWords(*goods);
    MenuItem* button =
        uiAddButton(this, writePrice(goods->getPrice()), 0.5f, 0, {this, [buy] { buy(); }}, ButtonSize::S);
    button->setPositionY(-0.2f * button->getHeight());
    setCaption(button, writePrice(goods->getPrice()), 22);
    return true;
}

void GoodsCard::addWords(const GoodsCfg& goods) {
    const CardCounts cards = getCardCounts();
    if (cards.isMonth(goods.getCount())) {
        addBanner(formatStr(TranslateUI(Text::DiamondsADayForMonth), goods.getAddition()));
    } else if (cards.isSupreme(goods.getCount())) {
        addBanner(formatStr(TranslateUI(Text::DiamondsEachDayForEver), goods.getAddition()));
    } else if (goods.getAddition() != 0) {
        add(Label::create(formatStr(TranslateUI(Text::PlusFree), goods.getAddition()),
                          {.size = 26, .color = kOnCloth.caption, .maxWidth = kWordsWidth * getWidth()}),
            {.at = at(0.5f, 0.2f)});
    }
}

void GoodsCard::addBanner(const std::string& text) {
    const Ref<Sprite> banner = Sprite::create("SpecialUI/buduiyingxiongkuangyatiao.png");
    if (banner != nullptr) {
        banner->setScale(0.9f * getWidth() / banner->getWidth(), 2);
        add(banner, {.at = {getWidth() / 2, 1.5f * banner->getHeight()}});
    }
    const TextStyle style{
        .font = "Helvetica-Bold", .size = 20, .color = kOnBoard.good, .box = {kWordsWidth * getWidth(), 0}};
    add(Label::create(text, style), {.at = at(0.5f, 0.18f)});
}

void GoodsCard::showBonus(bool isShown) {
    removeByTag(kBonusTag);
    if (!isShown) return;
    const Point corner{getWidth() - BMLayout::toUnits(4), getHeight() - BMLayout::toUnits(3)};
    add(Sprite::create("SecondUIIcon/chongzhi_jiaobiao_jianti.png"),
        {.at = corner, .tag = kBonusTag, .anchor = {1, 1}});
}
