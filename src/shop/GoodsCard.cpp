/*
 * Builds a card that sells one pack of diamonds: a stretched background, a picture, texts, the
 * diamond count and a button with the price. init() checks the goods and pictures, stores the
 * shape and the buy callback, then lays the card out as a niche or as a broad card. Both layouts
 * take their price button from addPrice() and their extra line from getExtra(). The ribbon of
 * praise() and the badge of showBonus() are put on top afterwards, by whoever owns the card.
 */
#include "shop/GoodsCard.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/shop/CardCounts.h"
#include "uikit/BMLayout.h"
#include "uikit/Recharge.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/Buttons.h"

namespace {

// Sought among the card's children, so it doesn't clash with the card's own tag, the diamond
// count.
constexpr int kBonusTag = 10;
/// Where texts begin, in the pixels of pictures.
constexpr float kLeft = 20;
// Of a broad card.
constexpr float kTextWidth = 0.5f;
constexpr float kPictureX = 0.76f;
/// Beside the button.
constexpr float kPaysWidth = 0.41f;

}  // namespace

// Fails when the goods, the background or the picture is missing. The picture is made here just to
// test it, so the layouts can use theirs without a check.
bool GoodsCard::init(const Ref<GoodsCfg>& goods, const Look& look, Size size, const Callback<>& buy) {
    const Ref<Sprite> ground = Sprite::create(look.ground);
    if (goods == nullptr || ground == nullptr || Sprite::create(look.picture) == nullptr) return false;
    m_eShape = look.shape;
    m_oBuy = buy;
    // Size and shape come before the layouts: these place everything by fractions of the size, and
    // addPrice() reads m_eShape.
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setTag(goods->getCount());
    add(ground, {.at = at(0.5f, 0.5f)});
    // Stretches each axis on its own, so the background fills the card whatever its proportions.
    ground->setScale(size.width / ground->getWidth(), size.height / ground->getHeight());
    look.shape == Shape::Niche ? addToNiche(*goods, look) : addBroad(*goods, look);
    return true;
}

MenuItem* GoodsCard::addPrice(int diamonds, Point place) {
    // The button calls m_oBuy through the card, so the callback is looked up when it is pressed.
    return uiAddButton(this, getOfferPrice(diamonds), place.x, place.y, {this, [this] { m_oBuy(); }}, ButtonSize::M,
                       m_eShape == Shape::Greatest ? ButtonRank::Main : ButtonRank::Act);
}

void GoodsCard::addToNiche(const GoodsCfg& goods, const Look& look) {
    const float width = 0.88f * getWidth();
    const auto write = [&](const std::string& text, const char* font, float size, Color color, float y) {
        add(Label::create(text, {.font = font, .size = size, .color = color, .maxWidth = width}), {.at = at(0.5f, y)});
    };
    add(Sprite::create(look.picture),
        {.at = at(0.5f, 0.67f), .anchor = {0.5f, 0.5f}, .width = 0.98f * getWidth(), .height = 0.44f * getHeight()});
    write(look.name, "Title", 24, kOnPanel.value, 0.9f);
    const auto count = ResTagLayer::create(RsType::Diamond, goods.getCount(), 32);
    count->setColor(kOnPanel.value);
    // Shifts by the anchor to centre the tag on the card. With an anchor of 0 and a width of 100
    // it moves 50 to the left; with an anchor of 0.5 it stays.
    add(count, {.at = at(0.5f, 0.38f) + Point{(count->getAnchor().x - 0.5f) * count->getWidth(), 0}});
    write(getExtra(goods), "Arial", 23, kOnPanel.good, 0.272f);
    MenuItem* price = addPrice(goods.getCount(), {0.5f, 0.1f});
    // Whatever the width of its price, the button ends up 86% as wide as the card.
    price->setScale(0.86f * getWidth() / price->getWidth());
}

void GoodsCard::addBroad(const GoodsCfg& goods, const Look& look) {
    const bool isGreatest = look.shape == Shape::Greatest;
    const CardCounts cards = getCardCounts();
    // Month and supreme cards are known by their diamond count alone, and this choice goes before
    // isGreatest in the sizes and heights below.
    const bool isCard = cards.isMonth(goods.getCount()) || cards.isSupreme(goods.getCount());
    const Ref<Sprite> picture = Sprite::create(look.picture);
    // The greatest one doesn't fit into its frame.
    add(picture, {.at = at(kPictureX, isCard       ? 0.66f
                                      : isGreatest ? 0.54f
                                                   : 0.47f),
                  .scale = (isCard       ? 0.6f
                            : isGreatest ? 0.96f
                                         : 0.88f) *
                           getHeight() / picture->getHeight()});
    const float left = BMLayout::toUnits(isGreatest ? 2.2f * kLeft : kLeft);
    const float width = kTextWidth * getWidth();
    const auto write = [&](const std::string& text, TextStyle style, float y) {
        style.align = Align::Left;
        add(Label::create(text, style), {.at = {left, y * getHeight()}, .anchor = {0, 0.5f}});
    };
    write(look.name,
          {.font = "Title", .size = isGreatest ? 34.0f : 25.0f, .color = kOnCloth.caption, .maxWidth = width},
          isGreatest ? 0.84f : 0.83f);
    const auto count = ResTagLayer::create(RsType::Diamond, goods.getCount(), isGreatest ? 58 : isCard ? 38 : 34);
    const float countY = isCard ? 0.57f : isGreatest ? 0.62f : 0.65f;
    // The tag's left edge meets that of the texts: its position is moved right by the part of its
    // width that lies before the anchor.
    add(count, {.at = Point{left + count->getAnchor().x * count->getWidth(), countY * getHeight()}});
    if (isCard) {
        // What it pays day by day takes two lines.
        write(getExtra(goods), {.size = 24, .color = kOnBoard.good, .box = {kPaysWidth * getWidth(), 0}}, 0.27f);
    } else {
        write(getExtra(goods), {.size = isGreatest ? 32.0f : 26.0f, .color = kOnBoard.good, .maxWidth = width},
              isGreatest ? 0.425f : 0.46f);
    }
    // The x of 0 is provisional, because the final one depends on the button's width after
    // scaling.
    MenuItem* price = addPrice(goods.getCount(), {0, isGreatest ? 0.18f : 0.2f});
    const float scale = isGreatest ? 1.5f : isCard ? 0.97f : 1.06f;
    const float half = scale * price->getWidth() / 2;
    price->setScale(scale);
    // On a month or supreme card the button's right edge stays 10 picture pixels from the card's;
    // otherwise its left edge lines up with the texts.
    price->setPositionX(isCard ? getWidth() - BMLayout::toUnits(kLeft) / 2 - half : left + half);
}

std::string GoodsCard::getExtra(const GoodsCfg& goods) {
    const CardCounts cards = getCardCounts();
    // Goods without an addition get an empty line, whichever card they are.
    if (goods.getAddition() == 0) return "";
    const Text text = cards.isMonth(goods.getCount())     ? Text::DiamondsADayForMonth
                      : cards.isSupreme(goods.getCount()) ? Text::DiamondsEachDayForEver
                                                          : Text::PlusFree;
    return formatStr(TranslateUI(text), goods.getAddition());
}

// Call it once for a card, since nothing here takes an earlier ribbon away.
void GoodsCard::praise() {
    // Between the texts and the picture.
    constexpr Point kPlace{0.46f, 0.84f};
    const Ref<Sprite> ribbon = Sprite::create("vista/best_value.png");
    ribbon->add(Label::create(TranslateUI(Text::BestValue),
                              {.font = "Title", .size = 22, .maxWidth = 0.52f * ribbon->getWidth()}),
                {.at = ribbon->at(0.5f, 0.59f)});
    add(ribbon, {.at = at(kPlace.x, kPlace.y), .scale = 1.15f});
}

void GoodsCard::showBonus(bool isShown) {
    // Removing first lets this be called again and again without stacking badges, and is all that
    // hiding takes.
    removeByTag(kBonusTag);
    if (!isShown) return;
    // In a niche the name stands on top.
    const float top = m_eShape == Shape::Niche ? 0.835f * getHeight() : getHeight() - BMLayout::toUnits(3);
    const Point corner{getWidth() - BMLayout::toUnits(4), top};
    add(Sprite::create("SecondUIIcon/chongzhi_jiaobiao_jianti.png"),
        {.at = corner, .tag = kBonusTag, .anchor = {1, 1}});
}
