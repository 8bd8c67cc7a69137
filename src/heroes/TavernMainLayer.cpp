#include "heroes/TavernMainLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/visuals/ProgressBar.h"
#include "heroes/HeroMoment.h"
#include "heroes/LevelUpSparks.h"
#include "heroes/RecruitItemLayer.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/heroes/Recruitment.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

constexpr int kMostFreeRefreshes = 6;
/// Refreshing heroes of this grade away takes a second thought.
constexpr int kEpic = 4;
constexpr int kNoRoom = 16013;

constexpr float kTavernLeft = 0.05f;
/// Of the window, of which a third is each hero's.
constexpr float kCardWidth = 0.32f;
/// Of the cards above the window's lower edge, and of the strip above them, in pixels.
constexpr float kCardsFoot = 34;
constexpr float kStripHalf = 97;
constexpr float kStampUp = 50;
/// Of the seal's height, below it.
constexpr float kStampCaption = 0.19f;
// Of the vista's plate.
constexpr float kRefreshX = 0.73f;
constexpr float kRefreshY = 0.28f;
constexpr float kBarWidth = 0.9f;
constexpr float kTimeWidth = 0.38f;

const Tavern* getTavern() {
    return getMyCity()->getTavern().get();
}

/// Diamonds can stand in for coins.
bool canPay(const RecruitPrice& price) {
    const Role& lord = *getMyRole();
    return (price.coins > 0 && lord.getCoin() >= price.coins) || lord.getMoney() >= price.diamonds;
}

/// Who can't pay reads so on the button, below the price.
void showPayable(MenuItem& button, const RecruitPrice& price) {
    const bool isPayable = canPay(price);
    setPale(button, !isPayable);
    setCaption(&button, TranslateUI(isPayable ? Text::Recruit : Text::TooCostly));
}

bool isEpic(const TavernOffer& offer) {
    return !offer.isRecruited && offer.heroId / 10 % 10 >= kEpic;
}

}  // namespace

bool TavernMainLayer::init() {
    if (!Layer::init()) return false;
    if (getTavern() == nullptr) {
        LOG_ERROR("Missing tavern hero message");
        return false;
    }
    setTag(iTAG_TAVERN);
    uiAddPage(
        this,
        {.cover = Cover::Heroes, .title = TranslateUI(Text::Tavern), .help = Text::HelpOnTavern, .board = Board::None});
    addRows();
    addRefresh(Vista::addStrip(this, "vista/strip_tavern.png")->getPlate());
    refresh();
    for (const Row& row : m_arrRows) nameThing(*row.recruit, Thing::Recruit);
    observe(this, "event_refresh_event_hint", &TavernMainLayer::refresh);
    CoolingManager::sharedInstance()->setUpdateTimeTarget({this, &TavernMainLayer::refreshFreeRefreshes});
    return true;
}

void TavernMainLayer::addRows() {
    const float foot = BMLayout::toUnits(kCardsFoot);
    const Size size{kCardWidth * getWidth(), getStripPlace(*this).y - BMLayout::toUnits(kStripHalf) - foot};
    if (Sprite* room =
            add(Sprite::create("tavern/room.png"), {.at = {getWidth() / 2, foot + size.height}, .anchor = {0.5f, 1}}))
        room->setScale(getWidth() / room->getWidth());
    for (int i = 0; i < kTavernOffers; ++i) {
        Row& row = m_arrRows.at(static_cast<size_t>(i));
        const float middle = static_cast<float>(2 * i + 1) / (2 * kTavernOffers);
        row.card = add(RecruitItemLayer::create(size), {.at = {middle * getWidth(), foot}, .anchor = {0.5f, 0}});
        const Point place = row.card->getFoot();
        row.recruit = uiAddButton(row.card, TranslateUI(Text::Recruit), 0.5f, place.y / size.height,
                                  {this, [this, i] { callRecuritHero(i); }}, ButtonSize::LL);
        // The seal takes the place of button and price.
        const Point seal = place + Point{0, BMLayout::toUnits(kStampUp)};
        row.stamp = row.card->add(Sprite::create("SpecialUI/yinzhangyizhaomu.png"), {.at = seal, .scale = 0.62f});
        row.stamp->add(Label::create(TranslateUI(Text::HasBeenRecruited), {.size = 38, .color = kOnBoard.good}),
                       {.at = row.stamp->at(0.5f, -kStampCaption)});
    }
}

void TavernMainLayer::addRefresh(Node* plate) {
    m_pRefresh = uiAddButton(plate, TranslateUI(Text::RefreshForFree), kRefreshX, kRefreshY,
                             {this, &TavernMainLayer::callRefreshHeros}, ButtonSize::LL);
    m_pCount = uiAddValue(plate, TranslateUI(Text::FreeRefreshes), "", kTavernLeft, 0.82f, kOnBoard);
    Sprite* groove = plate->add(Sprite::create("SecondUIBG/jindutiaodi02.png"),
                                {.at = plate->at(kTavernLeft, 0.6f), .anchor = {0, 0.5f}});
    groove->setScaleX(kBarWidth * plate->getWidth() / groove->getWidth());
    m_pBar = groove->add(ProgressBar::create("SecondUIBG/jindutiao02.png"), {.at = groove->at(0.5f, 0.5f)});
    uiAddLbl(plate, TranslateUI(Text::NextRefreshIn), kTavernLeft, 0.38f, kOnBoard.caption)
        ->setMaxWidth(kTimeWidth * plate->getWidth());
    m_pNext = plate->add(ReverseTimeLayer::create(0, {.font = "Helvetica-Bold", .size = 26}),
                         {.at = plate->at(kTavernLeft, 0.17f), .anchor = {0, 0.5f}});
    m_pNext->setCallBack({this, &TavernMainLayer::refreshFreeRefreshes});
}

void TavernMainLayer::refresh() {
    const Tavern* tavern = getTavern();
    if (tavern == nullptr) return closeScreen(this);
    for (int i = 0; i < kTavernOffers; ++i) showOffer(m_arrRows.at(static_cast<size_t>(i)), getOffer(*tavern, i));
    refreshFreeRefreshes();
}

void TavernMainLayer::showOffer(const Row& row, const TavernOffer& offer) {
    const Ref<BaseHeroEx> hero = rowsOf<BaseHeroEx>().find(offer.heroId);
    if (hero != nullptr) row.card->setHero(hero, offer.growth);
    row.card->setVisible(hero != nullptr);
    if (hero != nullptr) showPayable(*row.recruit, getRecruitPrice(*hero));
    row.card->showPrice(!offer.isRecruited);
    row.recruit->setVisible(!offer.isRecruited);
    row.stamp->setVisible(offer.isRecruited);
}

void TavernMainLayer::refreshFreeRefreshes() {
    const auto [free, next] = CoolingManager::sharedInstance()->getTaverCoolingConfig();
    const int count = std::max(free, 0);
    m_pCount->setText(formatStr("%d/%d", count, kMostFreeRefreshes));
    m_pBar->setPercent(100 * static_cast<float>(count) / kMostFreeRefreshes);
    const bool isRich = getMyRole()->getMoney() >= kTavernRefreshPrice;
    setRank(m_pRefresh, ButtonRank::Act, ButtonSize::LL);
    setPricedCaption(m_pRefresh, TranslateUI(count > 0 ? Text::RefreshForFree : Text::RefreshTavern), RsType::Diamond,
                     count > 0 ? 0 : kTavernRefreshPrice, isRich);
    setPale(*m_pRefresh, count == 0 && !isRich);
    m_pNext->setTime(next.inSeconds());
    count < kMostFreeRefreshes ? m_pNext->startRevrse() : m_pNext->stopRevrse();
}

void TavernMainLayer::callRefreshHeros() {
    const Tavern& tavern = *getTavern();
    bool losesEpic = false;
    for (int i = 0; i < kTavernOffers; ++i) losesEpic |= isEpic(getOffer(tavern, i));
    if (!losesEpic) return reqRefreshHero();
    BMMessageBox::show(
        {.text = TranslateUI(Text::AskRefreshBestHeroes), .ok = {this, &TavernMainLayer::reqRefreshHero}});
}

void TavernMainLayer::reqRefreshHero() {
    const bool byDiamonds = CoolingManager::sharedInstance()->getTaverCoolingConfig().count < 1;
    if (byDiamonds && !checkDiamonds(kTavernRefreshPrice, {this, &TavernMainLayer::refresh})) return;
    refreshTavern(byDiamonds, {this, &TavernMainLayer::respRefreshHero});
}

void TavernMainLayer::respRefreshHero(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    refresh();
}

void TavernMainLayer::callRecuritHero(int index) {
    const Ref<BaseHeroEx> hero = rowsOf<BaseHeroEx>().find(getOffer(*getTavern(), index).heroId);
    if (hero == nullptr) return;
    const RecruitPrice price = getRecruitPrice(*hero);
    const Callback<> payDiamonds{this, [=, this] { reqRecruitHero(index, true); }};
    if (price.coins == 0) {
        if (price.diamonds > 0 && checkDiamonds(price.diamonds, {this, &TavernMainLayer::refresh})) payDiamonds();
    } else if (getMyRole()->getCoin() >= price.coins) {
        reqRecruitHero(index, false);
    } else {
        offerDiamonds({.price = price.diamonds,
                       .after = TranslateUI(Text::ToRecruitAnyway),
                       .reason = TranslateUI(Text::NotEnoughCoins)},
                      payDiamonds);
    }
}

void TavernMainLayer::reqRecruitHero(int index, bool byDiamonds) {
    const auto respond = [this, index](int status) {
        respRecruitHero(status);
        if (status != iSUCCESS) return;
        showHeroMoment(getOffer(*getTavern(), index).heroId, Text::HeroIsYours, &AudioMgr::musicHeroJoins);
        RecruitItemLayer* card = m_arrRows.at(static_cast<size_t>(index)).card;
        showLevelUp(card, {"particles/texiao_shengji_0000%d.png", card->getFace()});
    };
    recruitHero(index, byDiamonds, {this, respond});
}

void TavernMainLayer::respRecruitHero(int status) {
    if (status == kNoRoom) {
        BMMessageBox::show({.text = TranslateUI(Text::CantLeadMoreHeroes)});
    } else if (status != iSUCCESS) {
        alertRespInfo(status);
    } else {
        refresh();
    }
}
