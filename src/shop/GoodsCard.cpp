#include "shop/GoodsCard.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/shop/CardCounts.h"
#include "uikit/BMLayout.h"
#include "uikit/Recharge.h"
#include "uikit/TextLook.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kBonusTag = 10;
/// Where texts begin, in the pixels of pictures.
constexpr float kLeft = 20;
// Of the card.
constexpr float kTextWidth = 0.5f;
constexpr float kPictureX = 0.76f;
/// Beside the button.
constexpr float kPaysWidth = 0.41f;

constexpr float kButtonScale = 1.06f;
/// Beside what a card pays.
constexpr float kCardButtonScale = 0.97f;

}  // namespace

bool GoodsCard::init(const Ref<GoodsCfg>& goods, const Look& look, Size size, const Callback<>& buy) {
    const Ref<Sprite> ground = Sprite::create(look.ground);
    const Ref<Sprite> picture = Sprite::create(look.picture);
    if (goods == nullptr || ground == nullptr || picture == nullptr) return false;
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setTag(goods->getCount());
    add(ground, {.at = at(0.5f, 0.5f)});
    ground->setScale(size.width / ground->getWidth(), size.height / ground->getHeight());
    const CardCounts cards = getCardCounts();
    const bool isCard = cards.isMonth(goods->getCount()) || cards.isSupreme(goods->getCount());
    add(picture, {.at = at(kPictureX, isCard ? 0.66f : 0.47f),
                  .scale = (isCard ? 0.6f : 0.88f) * size.height / picture->getHeight()});
    const float left = BMLayout::toUnits(kLeft);
    const float width = kTextWidth * size.width;
    add(Label::create(look.name, {.font = "Title", .size = 25, .color = kOnCloth.caption, .maxWidth = width}),
        {.at = {left, 0.865f * size.height}, .anchor = {0, 0.5f}});
    const auto count = ResTagLayer::create(RsType::Diamond, goods->getCount(), isCard ? 38.0f : 34.0f);
    add(count, {.at = Point{left + count->getAnchor().x * count->getWidth(), (isCard ? 0.58f : 0.675f) * size.height}});
    if (isCard) {
        // What it pays day by day takes two lines.
        add(Label::create(
                getExtra(*goods),
                {.size = 24, .color = kOnBoard.good, .box = {kPaysWidth * size.width, 0}, .align = Align::Left}),
            {.at = {left, 0.27f * size.height}, .anchor = {0, 0.5f}});
    } else {
        add(Label::create(getExtra(*goods), {.size = 26, .color = kOnBoard.good, .maxWidth = width}),
            {.at = {left, 0.47f * size.height}, .anchor = {0, 0.5f}});
    }
    MenuItem* button = uiAddButton(this, getOfferPrice(goods->getCount()), 0, 0.2f, {this, [buy] { buy(); }},
                                   ButtonSize::M, ButtonRank::Main);
    const float scale = isCard ? kCardButtonScale : kButtonScale;
    const float half = scale * button->getWidth() / 2;
    button->setScale(scale);
    button->setPositionX(isCard ? size.width - left / 2 - half : left + half);
    return true;
}

std::string GoodsCard::getExtra(const GoodsCfg& goods) {
    const CardCounts cards = getCardCounts();
    if (goods.getAddition() == 0) return "";
    const Text text = cards.isMonth(goods.getCount())     ? Text::DiamondsADayForMonth
                      : cards.isSupreme(goods.getCount()) ? Text::DiamondsEachDayForEver
                                                          : Text::PlusFree;
    return formatStr(TranslateUI(text), goods.getAddition());
}

void GoodsCard::praise() {
    // Between the texts and the picture of a wide card.
    constexpr Point kPlace{0.43f, 0.78f};
    const Ref<Sprite> ribbon = Sprite::create("vista/best_value.png");
    ribbon->add(Label::create(TranslateUI(Text::BestValue),
                              {.font = "Title", .size = 24, .maxWidth = 0.68f * ribbon->getWidth()}),
                {.at = ribbon->at(0.5f, 0.59f)});
    add(ribbon, {.at = at(kPlace.x, kPlace.y)});
}

void GoodsCard::showBonus(bool isShown) {
    removeByTag(kBonusTag);
    if (!isShown) return;
    const Point corner{getWidth() - BMLayout::toUnits(4), getHeight() - BMLayout::toUnits(3)};
    add(Sprite::create("SecondUIIcon/chongzhi_jiaobiao_jianti.png"),
        {.at = corner, .tag = kBonusTag, .anchor = {1, 1}});
}
