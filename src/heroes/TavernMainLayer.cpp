/*
 * Shows the tavern's guests and lets the player recruit them or send for others. Everything on
 * view comes from refresh: it reads the offers from the city's tavern, rebuilds the cards if the
 * space below them has changed, fills them, and then updates the strip with the refreshes. Notices
 * and successful answers lead back to it. A tap on a button goes through checks of room and price
 * to a request, whose answer either refreshes the layer or tells what went wrong.
 */
#include "heroes/TavernMainLayer.h"

#include <algorithm>
#include <utility>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/ProgressBar.h"
#include "heroes/GuestLayer.h"
#include "heroes/HeroMoment.h"
#include "heroes/LevelUpSparks.h"
#include "heroes/RecruitItemLayer.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Recruitment.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Guards.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// With this many the bar is full and the clock for the next one stands still.
constexpr int kMostFreeRefreshes = 6;
/// Refreshing heroes of this grade away takes a second thought.
constexpr int kEpic = 4;
// The status for a lack of room. The layer also passes it to respRecruitHero itself, before any
// request, so that both cases end in the same message.
constexpr int kNoRoom = 16013;

/// Of the window, of which a third is each hero's.
constexpr float kCardWidth = 0.32f;
// In pixels: the title's height, and that of the strip below the cards.
constexpr float kTitleHeight = 84;
constexpr float kFootHeight = 112;
/// Where the adviser speaks: the guests are heard, too.
constexpr float kAdviserFoot = 190;
// Where neither the strip nor the adviser needs the space.
constexpr float kLowestFoot = 16;
constexpr float kStampUp = 50;
/// Of the seal's height, below it.
constexpr float kStampCaption = 0.19f;
// Of the strip with what a refresh takes.
constexpr float kTavernLeft = 0.04f;
constexpr float kCountY = 0.7f;
constexpr float kTimeY = 0.32f;
constexpr float kGap = 0.02f;
constexpr float kBarWidth = 0.2f;
constexpr float kCaptionWidth = 0.37f;
constexpr float kRefreshX = 0.83f;

// May be null: init then fails and refresh closes the screen, and the other methods count on that.
// They fetch it anew for each use instead of keeping it.
const Tavern* getTavern() {
    return getMyCity()->getTavern().get();
}

/// Who has no room for another hero reads on the button when he will; who can't pay, that he can't; who lacks coins
/// only, what it takes in their place.
void showPayable(MenuItem& button, const RecruitPrice& price) {
    // Room comes before price: without it no payment helps. The level is 0 as long as he may have
    // more heroes.
    if (const int level = getLevelForMoreHeroes(); level > 0) {
        setPale(button, true);
        nameThing(button, Thing::None);
        return setPricedCaption(&button, formatStr(TranslateUI(Text::NeedsLordLevel), level), RsType::Diamond, 0);
    }
    const bool isPayable = canPay(price);
    setPale(button, !isPayable);
    nameThing(button, isPayable ? Thing::Recruit : Thing::None);
    const bool lacksCoins = price.coins > getHeld(RsType::Coin);
    // With a price of 5000 coins or 50 diamonds, who holds 6000 coins sees no diamonds here; who
    // holds 3000 but can pay otherwise sees the 50.
    setPricedCaption(&button, TranslateUI(isPayable ? Text::Recruit : Text::TooCostly), RsType::Diamond,
                     isPayable && lacksCoins ? price.diamonds : 0);
}

/// Whoever chooses his first heroes takes one of those who sit there.
bool offersOthers() {
    // Missions are compared by their ids, so a greater one counts as a later one.
    if (Mission::getMissionPrimary()->getId() > kSecondHero) return true;
    for (int i = 0; i < kTavernOffers; ++i) {
        // An empty seat has id 0. A single guest who is still to be had is enough to keep the
        // refresh away; once all are recruited or gone, it is offered after all.
        if (const TavernOffer offer = getOffer(*getTavern(), i); offer.heroId != 0 && !offer.isRecruited) return false;
    }
    return true;
}

/// Below the cards, in pixels.
float getFoot() {
    if (offersOthers()) return kFootHeight;
    const Ref<Mission> mission = Mission::getMissionPrimary();
    // The adviser needs his space only while one of these two missions is still open.
    const bool isAsked = mission->getId() == kFirstHero || mission->getId() == kSecondHero;
    return isAsked && mission->getStatus() != MissionStatus::Finished ? kAdviserFoot : kLowestFoot;
}

bool isEpic(const TavernOffer& offer) {
    // The grade is the tens digit of the id: 1243 / 10 % 10 = 4 is epic, 1233 isn't. Whoever is
    // recruited already can't be lost, and an empty seat gives 0.
    return !offer.isRecruited && offer.heroId / 10 % 10 >= kEpic;
}

}  // namespace

bool TavernMainLayer::init() {
    if (!Layer::init()) return false;
    // Checked before anything is built, since refresh and the cards need the offers.
    if (getTavern() == nullptr) {
        LOG_ERROR("Missing tavern hero message");
        return false;
    }
    setTag(iTAG_TAVERN);
    const Text help = offersOthers() ? Text::HelpOnTavern : Text::HelpOnFirstHeroes;
    uiAddPage(this, {.title = TranslateUI(Text::Tavern), .help = help, .board = Board::None});
    showHeldBehindTitle(*this, RsType::Coin);
    // A node of its own for room and cards, so that addRows can empty it without touching the
    // title or the strip. Added before the strip, it lies beneath it.
    m_pRoom = add(Node::create());
    m_pRoom->setContentSize(getContentSize());
    // Must come before refresh, which uses the strip, its button, count and clock without asking
    // whether they exist.
    addRefresh();
    refresh();
    observe(this, "event_refresh_event_hint", &TavernMainLayer::refresh);
    observe(this, "refresh_main_task_finish", &TavernMainLayer::refresh);
    constexpr float kBetweenTurns = 1.8f;
    setTouchEnabled(true);
    // The cards exist by now, since refresh has made them; entertain relies on that.
    schedule({this, &TavernMainLayer::entertain}, {.every = kBetweenTurns});
    CoolingManager::sharedInstance()->setUpdateTimeTarget({this, &TavernMainLayer::refreshFreeRefreshes});
    return true;
}

void TavernMainLayer::addRows(float foot) {
    m_fFoot = foot;
    // All the old cards go, with their buttons and seals. The loop below must therefore fill every
    // row again, and nobody may hold a card across a call of refresh.
    m_pRoom->removeAll();
    const Size size{kCardWidth * getWidth(), getHeight() - BMLayout::toUnits(kTitleHeight) - foot};
    m_pRoom->add(Sprite::create("tavern/room.png"),
                 {.at = {getWidth() / 2, foot + size.height}, .anchor = {0.5f, 1}, .width = getWidth()});
    // Its upper edge is the line on which the cards stand; it hangs down from there behind the
    // strip.
    m_pRoom->add(Sprite::create("vista/counter.png"),
                 {.at = {getWidth() / 2, foot}, .anchor = {0.5f, 1}, .width = getWidth()});
    for (int i = 0; i < kTavernOffers; ++i) {
        Row& row = m_arrRows.at(static_cast<size_t>(i));
        // With three seats the middles lie at 1/6, 3/6 and 5/6 of the width.
        const float middle = static_cast<float>(2 * i + 1) / (2 * kTavernOffers);
        row.card = m_pRoom->add(RecruitItemLayer::create(size, static_cast<RecruitItemLayer::Seat>(i)),
                                {.at = {middle * getWidth(), foot}, .anchor = {0.5f, 0}});
        const Point place = row.card->getFoot();
        // The button keeps the seat and not the hero: who sits there is looked up at the tap, so a
        // refresh needs no new buttons.
        row.recruit = uiAddButton(row.card, TranslateUI(Text::Recruit), 0.5f, place.y / size.height,
                                  {this, [this, i] { callRecuritHero(i); }}, ButtonSize::LL);
        // The seal takes the place of button and price.
        const Point seal = place + Point{0, BMLayout::toUnits(kStampUp)};
        row.stamp = row.card->add(Sprite::create("SpecialUI/yinzhangyizhaomu.png"), {.at = seal, .scale = 0.62f});
        row.stamp->add(Label::create(TranslateUI(Text::HasBeenRecruited), {.size = 38, .color = kOnPanel.good}),
                       {.at = row.stamp->at(0.5f, -kStampCaption)});
    }
}

void TavernMainLayer::addRefresh() {
    Node* strip = m_pStrip = add(Node::create());
    strip->setContentSize({getWidth(), BMLayout::toUnits(kFootHeight)});
    m_pRefresh = uiAddButton(strip, TranslateUI(Text::RefreshForFree), kRefreshX, 0.5f,
                             {this, &TavernMainLayer::callRefreshHeros}, ButtonSize::LL);
    float column = 0;
    for (const auto& [text, y] : {std::pair{Text::FreeRefreshes, kCountY}, {Text::NextRefreshIn, kTimeY}}) {
        Label* caption = uiAddLbl(strip, TranslateUI(text), kTavernLeft, y, kOnBoard.caption);
        caption->setMaxWidth(kCaptionWidth * strip->getWidth());
        // The longer caption decides where bar, count and clock begin, so that they line up in
        // every language: right edges at 0.25 and 0.31 give 0.31 + 0.02 = 0.33.
        column = std::max(column, caption->getBoundingBox().right() / strip->getWidth() + kGap);
    }
    Sprite* groove = strip->add(Sprite::create("SecondUIBG/jindutiaodi02.png"),
                                {.at = strip->at(column, kCountY), .anchor = {0, 0.5f}});
    if (groove != nullptr) {
        // Stretched in width only. The bar is its child and stretches along with it.
        groove->setScaleX(kBarWidth * strip->getWidth() / groove->getWidth());
        m_pBar = groove->add(ProgressBar::create("SecondUIBG/jindutiao02.png"), {.at = groove->at(0.5f, 0.5f)});
    }
    // Put on the strip and not on the groove, whose stretching would distort the digits.
    m_pCount = strip->add(Label::create("", {.font = "Title", .size = 28}),
                          {.at = strip->at(column + kBarWidth / 2, kCountY)});
    m_pNext = strip->add(ReverseTimeLayer::create(0, {.font = "Helvetica-Bold", .size = 26, .color = kOnBoard.value}),
                         {.at = strip->at(column, kTimeY), .anchor = {0, 0.5f}});
    // When the time has run out, the count and the time of the next one are read again.
    m_pNext->setCallBack({this, &TavernMainLayer::refreshFreeRefreshes});
}

void TavernMainLayer::refresh() {
    const Tavern* tavern = getTavern();
    if (tavern == nullptr) return closeScreen(this);
    // m_fFoot starts at 0 and getFoot gives at least kLowestFoot, so the first call builds the
    // rows before showOffer reads them. Later this happens only when the foot changes.
    if (const float foot = BMLayout::toUnits(getFoot()); foot != m_fFoot) addRows(foot);
    m_pStrip->setVisible(offersOthers());
    // Gathered anew over all seats, and needed complete by refreshFreeRefreshes, which ranks its
    // button by it. That call must stay behind the loop.
    m_bHasChoice = false;
    for (int i = 0; i < kTavernOffers; ++i) {
        const TavernOffer offer = getOffer(*tavern, i);
        showOffer(m_arrRows.at(static_cast<size_t>(i)), offer);
        m_bHasChoice |= isAffordable(offer);
    }
    refreshFreeRefreshes();
}

void TavernMainLayer::showOffer(const Row& row, const TavernOffer& offer) {
    const Ref<BaseHeroEx> hero = rowsOf<BaseHeroEx>().find(offer.heroId);
    if (hero != nullptr) row.card->setHero(hero, offer.growth);
    // Without a row for this id, as on an empty seat, the whole card disappears, and button and
    // seal with it, whatever is set on them below.
    row.card->setVisible(hero != nullptr);
    if (hero != nullptr) showPayable(*row.recruit, getRecruitPrice(*hero));
    row.card->showPrice(!offer.isRecruited);
    row.card->showGone(offer.isRecruited);
    row.recruit->setVisible(!offer.isRecruited);
    row.stamp->setVisible(offer.isRecruited);
}

void TavernMainLayer::refreshFreeRefreshes() {
    const auto [free, next] = CoolingManager::sharedInstance()->getTaverCoolingConfig();
    const int count = std::max(free, 0);
    // Only ever set here; reqRefreshHero clears it when it asks about the price.
    m_bWasFree |= count > 0;
    m_pCount->setText(formatStr("%d/%d", count, kMostFreeRefreshes));
    // Two of six fill a third of it.
    if (m_pBar != nullptr) m_pBar->setPercent(100 * static_cast<float>(count) / kMostFreeRefreshes);
    const bool isRich = getMyRole()->getMoney() >= kTavernRefreshPrice;
    // Where nobody can be recruited, others may come.
    setRank(m_pRefresh, !m_bHasChoice && getLevelForMoreHeroes() == 0 ? ButtonRank::Main : ButtonRank::Act,
            ButtonSize::LL);
    // A price of 0 stands for the free refresh.
    setPricedCaption(m_pRefresh, TranslateUI(count > 0 ? Text::RefreshForFree : Text::RefreshTavern), RsType::Diamond,
                     count > 0 ? 0 : kTavernRefreshPrice, isRich);
    // Paid or free, one of the two ways must be open for the button to look usable.
    setPale(*m_pRefresh, count == 0 && !isRich);
    m_pNext->setTime(next.inSeconds());
    count < kMostFreeRefreshes ? m_pNext->startRevrse() : m_pNext->stopRevrse();
}

void TavernMainLayer::callRefreshHeros() {
    const Tavern& tavern = *getTavern();
    bool losesEpic = false;
    for (int i = 0; i < kTavernOffers; ++i) losesEpic |= isEpic(getOffer(tavern, i));
    // With nobody of that grade still to be had, nothing is asked and the request goes out at
    // once.
    if (!losesEpic) return reqRefreshHero();
    BMMessageBox::show(
        {.text = TranslateUI(Text::AskRefreshBestHeroes), .ok = {this, &TavernMainLayer::reqRefreshHero}});
}

void TavernMainLayer::reqRefreshHero() {
    const Callback<int> answered{this, &TavernMainLayer::respRefreshHero};
    // The count is read again at this moment, because a free refresh may have come back or been
    // used since the button was drawn.
    if (CoolingManager::sharedInstance()->getTaverCoolingConfig().count > 0) return refreshTavern(false, answered);
    const Callback<> pay{this, [answered] { refreshTavern(true, answered); }};
    // Where it was free a moment ago nobody pays by mistake.
    if (std::exchange(m_bWasFree, false))
        return void(offerDiamonds({.price = kTavernRefreshPrice, .after = TranslateUI(Text::ToInviteOthers)}, pay));
    if (checkDiamonds(kTavernRefreshPrice, {this, &TavernMainLayer::refresh})) pay();
}

void TavernMainLayer::respRefreshHero(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    refresh();
}

void TavernMainLayer::callRecuritHero(int index) {
    const Ref<BaseHeroEx> hero = rowsOf<BaseHeroEx>().find(getOffer(*getTavern(), index).heroId);
    if (hero == nullptr) return;
    // Answered here without a request, with the message that the server's refusal would bring.
    if (getLevelForMoreHeroes() > 0) return respRecruitHero(kNoRoom);
    const RecruitPrice price = getRecruitPrice(*hero);
    const Callback<> payDiamonds{this, [=, this] { reqRecruitHero(index, true); }};
    // A hero for diamonds only: the button leads to the payment without another offer.
    if (price.coins == 0) {
        if (price.diamonds > 0 && checkDiamonds(price.diamonds, {this, &TavernMainLayer::refresh})) payDiamonds();
    } else if (getMyRole()->getCoin() >= price.coins) {
        reqRecruitHero(index, false);
    } else {
        // Diamonds never replace missing coins silently; he is told why and has to agree first.
        offerDiamonds({.price = price.diamonds,
                       .after = TranslateUI(Text::InsteadOfCoins),
                       .reason = TranslateUI(Text::NotEnoughCoins)},
                      payDiamonds);
    }
}

void TavernMainLayer::reqRecruitHero(int index, bool byDiamonds) {
    // Somebody else may sit there when the answer comes.
    const int hero = getOffer(*getTavern(), index).heroId;
    const auto respond = [=, this](int status) {
        // Comes first: it refreshes the cards on success and reports any failure, after which
        // there is nothing to celebrate.
        respRecruitHero(status);
        if (status != iSUCCESS) return;
        showNewHero(hero);
        giveWaitingTroop(hero);
        letPlayerChoose(false);
        gatherSoldiers();
        // Taken only now, because the refresh above may have rebuilt the cards. Recruiting can end
        // the adviser's part, which changes the foot; a pointer from before would then be stale.
        RecruitItemLayer* card = m_arrRows.at(static_cast<size_t>(index)).card;
        showLevelUp(card, {"particles/texiao_shengji_0000%d.png", card->getFace()});
    };
    recruitHero(index, byDiamonds, {this, respond});
}

int TavernMainLayer::findGuest(Point place) const {
    for (int i = 0; i < kTavernOffers; ++i) {
        const RecruitItemLayer* card = m_arrRows.at(static_cast<size_t>(i)).card;
        // Hidden cards don't count, so whoever uses the index can rely on the guest having a row
        // in the table.
        if (card->isVisible() && card->containsWorldPoint(place)) return i;
    }
    return -1;
}

bool TavernMainLayer::touchBegan(const Touch& touch) {
    return findGuest(touch.location) >= 0;
}

void TavernMainLayer::touchEnded(const Touch& touch) {
    const int guest = findGuest(touch.location);
    // The place where the finger is lifted decides. Whoever has dragged farther than a tap allows
    // meets nobody.
    if (guest >= 0 && touch.movedSinceStart().length() <= Touch::kTapLength) meet(guest);
}

void TavernMainLayer::meet(int index) {
    const TavernOffer offer = getOffer(*getTavern(), index);
    if (offer.isRecruited) return;
    const RecruitItemLayer& card = *m_arrRows.at(static_cast<size_t>(index)).card;
    // The row is there, since findGuest passes over guests without one. Recruiting from that
    // screen goes through callRecuritHero, with the same checks as the button on the card.
    openScreen(GuestLayer::create({.variant = rowsOf<BaseHeroEx>().find(offer.heroId),
                                   .growth = offer.growth,
                                   .merit = card.getMerit(),
                                   .words = card.getWords()},
                                  {this, [this, index] { callRecuritHero(index); }}),
               {.in = this});
}

void TavernMainLayer::entertain() {
    const size_t turn = m_uTurn++;
    // Turns 0, 1, 2 let the three guests drink, spin and drink; turn 3 is the first guest's again
    // and he spins. As the number of seats is odd, each of them comes to do both.
    RecruitItemLayer* guest = m_arrRows.at(turn % m_arrRows.size()).card;
    turn % 2 == 0 ? guest->drink() : guest->spinCoin();
}

void TavernMainLayer::respRecruitHero(int status) {
    // Reached by the server's refusal and by callRecuritHero's own check.
    if (status == kNoRoom) {
        // A new lord has neither heroes to dismiss nor VIP levels.
        const bool isNew = getMyRole()->getLevel() <= kLastGuidedLevel;
        BMMessageBox::show({.text = TranslateUI(isNew ? Text::LordLevelTooLow : Text::CantLeadMoreHeroes)});
    } else if (status != iSUCCESS) {
        alertRespInfo(status);
    } else {
        refresh();
    }
}
