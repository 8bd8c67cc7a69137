/*
 * Shows a fountain with a card for each wish, and carries a wish from the tap to the answer.
 * refresh is the centre: from the number of free wishes and m_bPays it tells whether wishes are
 * free, cost diamonds or rest until tomorrow, and showWish redraws each card to match. A tap goes
 * through wishOnClick, which checks again and may ask first, then through reqMakeAWish to the
 * request. The answer comes to respMakeAWish, which refreshes the page and plays the fountain's
 * scene.
 */
#include "welfare/WishPage.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/role/Role.h"
#include "model/shop/TreasureDraw.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/StorageWarning.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"
#include "welfare/FountainScene.h"
#include "welfare/PageScene.h"

namespace {

// By this tag showWish finds what it put on a card the last time, and removes it.
constexpr int kPriceTag = 89;

// Below the page's upper edge, in the pixels of pictures.

constexpr float kTitleDown = 34;
constexpr float kAboutDown = 58;
constexpr float kMoreDown = 106;

// Of a card: the thing on its left, all else beside it.

constexpr float kPictureColumn = 0.19f;
constexpr float kPictureHeight = 0.78f;
constexpr float kTextColumn = 0.66f;
constexpr float kTextWidth = 0.6f;
constexpr float kWishNameRow = 0.84f;
constexpr float kGainRow = 0.6f;
constexpr float kButtonRow = 0.26f;

// Of the page. The cards lie below the fountain.
constexpr Size kWishSize{0.478f, 0.176f};
// Centres of the cards. With a width of 0.478 this leaves 0.015 at each edge and 0.014 between the
// two.
constexpr float kColumns[] = {0.254f, 0.746f};
constexpr float kRows[] = {0.292f, 0.108f};

/// The water in the fountain, of the page.
constexpr Point kWater{0.5f, 0.5f};
constexpr float kWaterWidth = 0.28f;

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
    // The count is asked for this one wish, so each kind has its own price.
    return getWishPrice(CoolingManager::sharedInstance()->getWishCount(static_cast<int>(wish)));
}

}  // namespace

bool WishPage::init(Size size) {
    setContentSize(size);
    addPageScene(this, "vista/fountain.png");
    m_pTitle = add(Label::create("", {.font = "Title", .size = 40, .color = kOnCloth.caption}),
                   {.at = at(0.5f, 1) - Point{0, BMLayout::toUnits(kTitleDown)}});
    m_pAbout = add(Label::create(TranslateUI(Text::AboutWishes), {.size = 25, .box = {0.9f * getWidth(), 0}}),
                   {.at = at(0.5f, 1) - Point{0, BMLayout::toUnits(kAboutDown)}, .anchor = {0.5f, 1}});
    // The button wants its place as a fraction of the page, so the distance from the upper edge is
    // divided by the height.
    m_pMore = uiAddButton(this, TranslateUI(Text::MoreWishes), 0.5f, 1 - BMLayout::toUnits(kMoreDown) / getHeight(),
                          {this, &WishPage::callMore}, ButtonSize::LL);
    // Two to a row: index 2 comes to the left column of the lower row. refresh reaches into all
    // the cards, so they are made before it is called.
    for (size_t i = 0; i < m_arrWishes.size(); ++i) addWish(static_cast<Wish>(i), {kColumns[i % 2], kRows[i / 2]});
    // A new day brings new free wishes.
    observe(this, "event_refresh_gifts", &WishPage::refresh);
    refresh();
    return true;
}

void WishPage::addWish(Wish wish, Point place) {
    const Ref<NineSlice> ground = NineSlice::create(formatStr("uiEffects/wish_%d.png", wish),
                                                    {kWishSize.width * getWidth(), kWishSize.height * getHeight()});
    // The whole card can be tapped, but that makes no wish: it only points to the button that
    // does.
    MenuItem* card = uiAddButton(this, makeButton({.normal = ground}, {this, [this, wish] { showWhereToTap(wish); }}),
                                 place.x, place.y);
    const Place left{.at = card->at(kPictureColumn, 0.5f), .height = kPictureHeight * card->getHeight()};
    const Ref<Sprite> picture = Sprite::create(getResourceEmblem(getWished(wish)));
    const Reward wished{getWished(wish), 1};
    const std::string meaning = getRewardDescription(wished);
    // Everybody knows what grain is.
    if (meaning.empty())
        card->add(picture, left);
    else
        card->add(Explained::create(picture, getRewardName(wished), meaning), left)->setHolder(this);
    m_arrWishes[static_cast<size_t>(wish)] = card;
}

void WishPage::refresh() {
    const int free = CoolingManager::sharedInstance()->getFreeWishCount();
    // Paying ends as soon as a wish is free again. When the free ones are used up, more have to be
    // asked for anew.
    m_bPays &= free == 0;
    const bool rests = free == 0 && !m_bPays;
    m_pTitle->setText(free > 0  ? TranslateUI(Text::FreeWishes) + std::to_string(free)
                      : m_bPays ? formatStr(TranslateUI(Text::DiamondsOf), std::to_string(getMyRole()->getMoney()))
                                : TranslateUI(Text::AgainTomorrow));
    // Free wishes cost the same each time: nothing.
    m_pAbout->setVisible(free == 0 && m_bPays);
    m_pMore->setVisible(rests);
    for (int i = 0; i < kWishes; ++i) showWish(static_cast<Wish>(i), free);
    // Merit serves nobody who has no scholars, and souls nobody who has no hero.
    const bool hasScholars = CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY) != nullptr;
    const bool hasHeroes = !DataModel::sharedInstance()->getHeroArray().empty();
    m_arrWishes[static_cast<size_t>(Wish::Exploit)]->setVisible(hasScholars);
    MenuItem* soul = m_arrWishes[static_cast<size_t>(Wish::Soul)];
    soul->setVisible(hasHeroes);
    // Two alone stand in the middle of the room.
    const float row = hasHeroes || hasScholars ? kRows[0] : (kRows[0] + kRows[1]) / 2;
    // With neither of the other cards, the row is (0.292 + 0.108) / 2 = 0.2.
    for (const Wish wish : {Wish::Grain, Wish::Iron})
        m_arrWishes[static_cast<size_t>(wish)]->setPositionY(row * getHeight());
    // Without the card for merit beside it, this one moves to the middle of its row.
    soul->setPositionX((hasScholars ? kColumns[0] : 0.5f) * getWidth());
}

void WishPage::showWish(Wish wish, int free) {
    // Indexed by the wish, so the order must be that of Wish.
    constexpr Thing kNames[] = {Thing::WishForGrain, Thing::WishForIron, Thing::WishForSouls, Thing::None};
    MenuItem* card = m_arrWishes[static_cast<size_t>(wish)];
    setPale(*card, free == 0 && !m_bPays);
    card->removeByTag(kPriceTag);
    Node* texts = card->add(Node::create(), {.tag = kPriceTag});
    texts->setContentSize(card->getContentSize());
    const TextStyle style{.font = "Title", .size = 29, .maxWidth = kTextWidth * card->getWidth()};
    addOutline(
        *texts->add(Label::create(TranslateUI(getNameOf(wish)), style), {.at = texts->at(kTextColumn, kWishNameRow)}));
    texts->add(Label::create("+" + std::to_string(getMyWishAmount(wish)),
                             {.font = "Title", .size = 40, .color = kOnBoard.good, .maxWidth = style.maxWidth}),
               {.at = texts->at(kTextColumn, kGainRow)});
    MenuItem*& button = m_arrButtons[static_cast<size_t>(wish)];
    // The old button went with the texts removed above, so the pointer must not outlive it. It
    // stays null while wishes rest, and showWhereToTap relies on that.
    button = nullptr;
    if (free == 0 && !m_bPays) return;
    button = uiAddButton(texts, "", kTextColumn, kButtonRow, {this, [this, wish] { wishOnClick(wish); }},
                         ButtonSize::LL, free > 0 ? ButtonRank::Main : ButtonRank::Act);
    // Only a free wish gets a name for its button; one that costs diamonds has none.
    if (free > 0) nameThing(*button, kNames[static_cast<size_t>(wish)]);
    // A free wish has price 0, so its caption never shows that diamonds are lacking.
    const int price = free > 0 ? 0 : getPriceOf(wish);
    setPricedCaption(button, TranslateUI(free > 0 ? Text::FreeWish : Text::WishTab), RsType::Diamond, price,
                     getMyRole()->getMoney() >= price);
}

void WishPage::callMore() {
    // If a wish has become free meanwhile, refresh takes this back and shows the free ones
    // instead.
    m_bPays = true;
    refresh();
}

void WishPage::showWhereToTap(Wish wish) {
    // While wishes rest a card has no button, and the one that offers more wishes pops instead.
    MenuItem* button = m_arrButtons[static_cast<size_t>(wish)];
    (button != nullptr ? button : m_pMore)->run(pop());
}

void WishPage::wishOnClick(Wish wish) {
    // The count is asked again at the tap, as it may have changed since the button was drawn. A
    // free wish goes ahead without a question.
    if (CoolingManager::sharedInstance()->getFreeWishCount() > 0) return reqMakeAWish(wish);
    // Its button still says that it is free.
    if (!m_bPays) return refresh();
    const int price = getPriceOf(wish);
    if (!checkDiamonds(price)) return;
    TreasureDraw& choices = *TreasureDraw::sharedInstance();
    // The player is asked only while this choice is on. Choosing silence in the box turns it off,
    // and later wishes are made at once.
    if (!choices.getShopWish()) return reqMakeAWish(wish);
    DialogBoxLayer::ask(
        {.before = TranslateUI(Text::SpendOnChance), .amount = price, .after = TranslateUI(Text::OnAWish)},
        {this, [this, wish] { reqMakeAWish(wish); }},
        {this, [&choices](bool isSilent) { choices.setShopWish(!isSilent); }});
}

void WishPage::reqMakeAWish(Wish wish) {
    // The request is sent from the callback, so nothing goes out before takeIntoStorage calls it.
    takeIntoStorage({{getWished(wish), getMyWishAmount(wish)}}, {this, [this, wish] {
                                                                     makeWish(wish, {this, &WishPage::respMakeAWish});
                                                                 }});
}

void WishPage::respMakeAWish(int status, const WishGranted& granted) {
    // Before the status is looked at, so the cards show the current counts and prices after a
    // failure too.
    refresh();
    if (status != iSUCCESS) return alertRespInfo(status);
    add(FountainScene::create(granted, kWaterWidth * getWidth()), {.at = at(kWater.x, kWater.y), .z = 1});
}
