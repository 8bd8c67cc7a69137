#include "welfare/WishPage.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CoolingManager.h"
#include "model/role/Role.h"
#include "model/shop/TreasureDraw.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/StorageWarning.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kPriceTag = 89;
constexpr int kGrantedTag = 999;
/// A price that the player shouldn't overlook.
constexpr int kDear = 50;

// Of a card, which is the button as a whole.

constexpr float kPictureRow = 0.7f;
constexpr float kGainRow = 0.41f;
constexpr float kFreeGainRow = 0.36f;
constexpr float kPriceRow = 0.28f;
constexpr float kButtonRow = 0.135f;
constexpr float kTextLeft = 0.14f;
constexpr float kValueColumn = 0.52f;

Text getNameOf(Wish wish) {
    switch (wish) {
        case Wish::Grain:
            return Text::Grain;
        case Wish::Iron:
            return Text::Iron;
        case Wish::Soul:
            return Text::Souls;
        default:
            return Text::Exploit;
    }
}

int getPriceOf(Wish wish) {
    return getWishPrice(CoolingManager::sharedInstance()->getWishCount(static_cast<int>(wish)));
}

}  // namespace

bool WishPage::init(Size size) {
    setContentSize(size);
    Vista* fountain = Vista::addTo(this, "vista/strip_shrine.png", 1);
    fountain->setAnchor({0.5f, 1});
    m_pTitle = fountain->writeOnStrip("", TranslateUI(Text::AboutWishes));
    addWish(Wish::Grain, {0.265f, 0.585f});
    addWish(Wish::Iron, {0.735f, 0.585f});
    addWish(Wish::Soul, {0.265f, 0.2f});
    addWish(Wish::Exploit, {0.735f, 0.2f});
    // A new day brings new free wishes.
    observe(this, "event_refresh_gifts", &WishPage::refresh);
    refresh();
    return true;
}

void WishPage::addWish(Wish wish, Point place) {
    const Ref<NineSlice> ground = NineSlice::create("uiEffects/wish.png", {0.44f * getWidth(), 0.365f * getHeight()});
    MenuItem* card = uiAddButton(
        this, makeButton({.normal = ground, .pressedOpacity = 200}, {this, [this, wish] { wishOnClick(wish); }}),
        place.x, place.y);
    const Point picture = card->at(0.5f, kPictureRow);
    card->add(Sprite::create("moment/burst6.png"), {.at = picture, .scale = 0.4f});
    card->add(Sprite::create("SpecialUI/choujiangtubiaokuang02.png"), {.at = picture, .scale = 1.1f});
    card->add(Sprite::create(getResourceIcon(getWished(wish))), {.at = picture, .scale = 1.9f});
    m_arrWishes[static_cast<size_t>(wish)] = card;
}

void WishPage::refresh() {
    const int free = CoolingManager::sharedInstance()->getFreeWishCount();
    m_pTitle->setText(free > 0 ? TranslateUI(Text::FreeWishes) + std::to_string(free) : TranslateUI(Text::WishTab));
    for (int i = 0; i < kWishes; ++i) {
        const auto wish = static_cast<Wish>(i);
        MenuItem* card = m_arrWishes[static_cast<size_t>(i)];
        card->removeByTag(kPriceTag);
        Node* texts = card->add(Node::create(), {.tag = kPriceTag});
        texts->setContentSize(card->getContentSize());
        const float gain = free > 0 ? kFreeGainRow : kGainRow;
        uiAddValue(texts, TranslateUI(getNameOf(wish)), "+" + std::to_string(getMyWishAmount(wish)), kTextLeft, gain,
                   kOnCloth, kValueColumn);
        if (free == 0) {
            uiAddLbl(texts, TranslateUI(Text::WishPrice), kTextLeft, kPriceRow, kOnCloth.caption)
                ->setMaxWidth(0.34f * card->getWidth());
            const int diamonds = getPriceOf(wish);
            const auto price = ResTagLayer::create(RsType::Diamond, diamonds, 26);
            if (diamonds >= kDear) price->setColor(kOnBoard.ofQuality(5));
            if (getMyRole()->getMoney() < diamonds) price->setColor(kOnCloth.bad);
            texts->add(price, {.at = texts->at(kValueColumn, kPriceRow) + Point{price->getWidth() / 2, 0}});
        }
        Sprite* button =
            texts->add(Sprite::create("SecondUIBtn/tongyonganniumn.png"), {.at = texts->at(0.5f, kButtonRow)});
        if (button == nullptr) continue;
        button->add(Label::create(TranslateUI(Text::WishTab),
                                  {.font = "Title", .size = 26, .maxWidth = 0.8f * button->getWidth()}),
                    {.at = button->at(0.5f, 0.5f)});
    }
}

void WishPage::wishOnClick(Wish wish) {
    if (CoolingManager::sharedInstance()->getFreeWishCount() > 0) return reqMakeAWish(wish);
    const int price = getPriceOf(wish);
    if (!checkDiamonds(price)) return;
    TreasureDraw& choices = *TreasureDraw::sharedInstance();
    if (!choices.getShopWish()) return reqMakeAWish(wish);
    DialogBoxLayer::ask(
        {.before = TranslateUI(Text::SpendOnChance), .amount = price, .after = TranslateUI(Text::OnAWish)},
        {this, [this, wish] { reqMakeAWish(wish); }},
        {this, [&choices](bool isSilent) { choices.setShopWish(!isSilent); }});
}

void WishPage::reqMakeAWish(Wish wish) {
    takeIntoStorage({{getWished(wish), getMyWishAmount(wish)}}, {this, [this, wish] {
                                                                     makeWish(wish, {this, &WishPage::respMakeAWish});
                                                                 }});
}

void WishPage::respMakeAWish(int status, const WishGranted& granted) {
    refresh();
    if (status != iSUCCESS) return alertRespInfo(status);
    setToast(granted);
}

void WishPage::setToast(const WishGranted& granted) {
    removeByTag(kGrantedTag);
    Node* panel = add(Sprite::create("SecondUIBG/tanchukuang04.png"),
                      {.at = at(0.5f, 0.64f), .z = 1, .tag = kGrantedTag, .scale = 0});
    if (panel == nullptr) return;
    panel->add(Sprite::create(getResourceIcon(getWished(granted.wish))), {.at = panel->at(0.35f, 0.5f)});
    const std::string text =
        granted.times == 1 ? std::to_string(granted.portion) : formatStr("%d × %d", granted.portion, granted.times);
    panel->add(Label::create(text, {.font = "Helvetica-Bold", .size = 30, .color = kOnBoard.good}),
               {.at = panel->at(0.42f, 0.5f), .anchor = {0, 0.5f}});
    panel->run(sequence(sineOut(scaleTo(0.5f, 1)), delay(0.8f), removeSelf()));
}
