/*
 * Runs the town hall's screen: levies in a treasury above, the city's name and two switches below.
 * init builds the treasury first, because addLevy returns the space left for the rows. refresh
 * then runs every second and on two notices, and chooses between the view of free levies and the
 * wait for the next. A tap on the levy button goes to callTax, which takes the free levies or
 * turns to a paid one; both answers arrive in respTax. The switches go through callStatus and are
 * redrawn when the server has answered.
 */
#include "buildings/HallMainLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/SceneTable.h"
#include "buildings/Till.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/HallOrders.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/SettingRow.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"

namespace {

// Full stock, for the text and the bar alike: 3 levies read "3 / 12" and fill 25 percent.
constexpr int kMostLevies = 12;
/// Of the board, where the treasury has no picture.
constexpr float kPlainTreasury = 0.5f;
// Of the treasury: a dark band at its foot tells of the levies.
constexpr float kTreasuryBand = 0.4f;
constexpr float kWarningY = 0.46f;
/// Beside the way of the coins.
constexpr Point kTillPlace{0.81f, 0.93f};
constexpr float kChestY = 0.68f;
constexpr float kLevyLeft = 0.045f;
constexpr float kLevyWidth = 0.555f;
constexpr float kLevyX = 0.8f;
constexpr float kLevyScale = 1.25f;
/// Behind its caption.
constexpr float kNextYieldX = 0.36f;
/// Beside its price it needs more room.
constexpr float kForcedX = 0.765f;
constexpr float kForcedScale = 0.9f;
constexpr float kNewName = 1.6f;
constexpr float kSaluted = 1.2f;
/// Between two texts, in pixels.
constexpr float kLevyGap = 10;

// Of what the vista leaves free.
constexpr float kRowsTop = 0.985f;
constexpr float kRowsFoot = 0.035f;
constexpr int kRows = 3;
/// In pixels.
constexpr float kPlainRow = 70;
constexpr float kBetweenRowsOfHall = 12;
constexpr float kTallestRowOfHall = 2;

// Puts the file name together from the screen's shape, the pose and the player's house. addLevy
// and salute both take it from here, so the two poses match in shape and house.
std::string getTreasury(bool isSaluted) {
    const char* size = BMLayout::choose<const char*>("", "", "low_");
    return formatStr("raise/%s%s_%d.png", size, isSaluted ? "salute" : "treasury", static_cast<int>(getMyHouse()));
}

/// The rows fill what there is, each so many times as tall as elsewhere.
float getTallness(const Node& rest) {
    // A free height of 300 pixels gives steps of 95. Less the gap of 12 that leaves 83, about 1.19
    // times a plain row. From 480 pixels on, the limit of 2 holds.
    const float step = (kRowsTop - kRowsFoot) * rest.getHeight() / kRows;
    return std::min((step - BMLayout::toUnits(kBetweenRowsOfHall)) / BMLayout::toUnits(kPlainRow), kTallestRowOfHall);
}

// Row 0 is the uppermost. The middles of the three rows lie at about 0.83, 0.51 and 0.19 of the
// free height.
float getRow(int row) {
    return kRowsTop - (kRowsTop - kRowsFoot) * (static_cast<float>(row) + 0.5f) / kRows;
}

/// The coins of a levy, up to this share of the band.
Label* addYield(Node* group, Point place, float size, float end) {
    Label* yield = uiAddSpIconText(group, IconType::Coin, "", place.x, place.y);
    yield->setFont("Title", size);
    yield->setColor(kOnPanel.good);
    yield->setMaxWidth(end * group->getWidth() - yield->getBoundingBox().x);
    return yield;
}

/// As large as the band.
Node* addGroup(Node* band) {
    // Groups of the band's size lie upon each other, so fractions mean the same in all of them and
    // each can be hidden as a whole.
    Node* group = band->add(Node::create());
    group->setContentSize(band->getContentSize());
    return group;
}

}  // namespace

bool HallMainLayer::init(const Ref<Building>& hall) {
    if (!Layer::init()) return false;
    setTag(iTAG_TOWN_HALL);
    m_pHall = hall;
    Node* board =
        uiAddPage(this,
                  {.title = TranslateUI(Text::TownHall), .help = Text::HelpOnTownHall, .board = Board::BelowStrip})
            .board;
    add(CompUpgradeLayer::create(hall));
    showHeldBehindTitle(*this, RsType::Diamond);
    // addLevy has to come before the rows, which are measured by the space it returns.
    Node* rest = addLevy(board);
    addName(rest);
    const auto addOption = [&](int row, const char* emblem, Text title, Text caption, CityStatus option) {
        return uiAddSetting(rest, emblem, TranslateUI(title), getRow(row),
                            {this, [this, option] { callStatus(option); }}, TranslateUI(caption), getTallness(*rest));
    };
    m_pRob = addOption(1, "vista/watch.png", Text::Robbers, Text::FightOffRobbers, kCityRobOption);
    m_pWay = addOption(2, "vista/passage.png", Text::Passage, Text::BlockPassage, kCityWayOption);
    // Called after everything is built, since it writes to the labels of the name, the stock and
    // the order alike.
    refresh();
    refreshOptions();
    schedule({this, &HallMainLayer::refresh}, {.every = 1});
    observe(this, "event_refresh_building_level", &HallMainLayer::refresh);
    observe(this, "event_refresh_role_info", &HallMainLayer::refresh);
    return true;
}

void HallMainLayer::addName(Node* rest) {
    // The single space marks a name not yet filled in. showName looks for it, so the two must
    // agree.
    m_pName =
        uiAddSettingRow(rest, "vista/feather.png", TranslateUI(Text::CityName), " ", getRow(0), getTallness(*rest));
    uiAddButton(m_pName->getParent(), TranslateUI(Text::Rename), 0.87f, 0.5f, {this, &HallMainLayer::callCityRename});
}

Node* HallMainLayer::addLevy(Node* board) {
    // Its guards wear the cloth of the player's house.
    const Ref<Sprite> inside = Sprite::create(getTreasury(false));
    // Loaded in advance, so that the change in salute need not wait for the file.
    pictures().readAhead(getTreasury(true));
    // The treasury keeps the size of its picture and is scaled to the board's width, so its
    // children are placed in the picture's own measure. Without a picture it is as wide as the
    // board and half as high.
    Node* treasury = board->add(Node::create(), {.at = board->at(0.5f, 1), .anchor = {0.5f, 1}});
    treasury->setContentSize(inside != nullptr ? inside->getContentSize()
                                               : Size{board->getWidth(), kPlainTreasury * board->getHeight()});
    treasury->setScale(board->getWidth() / treasury->getWidth());
    m_pTreasury = treasury->add(inside, {.at = treasury->at(0.5f, 0.5f)});
    Node* band = treasury->add(Node::create());
    band->setContentSize({treasury->getWidth(), kTreasuryBand * treasury->getHeight()});
    followReading(band);
    // The stock comes first, because addOrder hangs m_pYield on m_pStock.
    addStock(band);
    addOrder(band);
    m_pOccupied =
        treasury->add(NamePlate::create(TranslateUI(Text::LevySharedWithOccupier),
                                        {.size = 24, .color = kOnBoard.bad, .maxWidth = 0.86f * treasury->getWidth()}),
                      {.at = treasury->at(0.5f, kWarningY)});
    m_pTill = treasury->add(Till::create(), {.at = treasury->at(kTillPlace.x, kTillPlace.y)});
    Node* rest = board->add(Node::create());
    // The lower edge is read after scaling, so the rows get what the treasury really leaves free.
    rest->setContentSize({board->getWidth(), treasury->getBoundingBox().y});
    return rest;
}

// Fills two groups in the same place: m_pStock with the count, the bar and a small countdown, and
// m_pWait with a large countdown and the yield of one levy. refresh shows one or the other.
void HallMainLayer::addStock(Node* band) {
    const auto addCaption = [](Node* group, Text caption, float height) {
        const TextStyle style{.size = 27, .color = kOnPanel.caption, .maxWidth = kLevyWidth * group->getWidth()};
        return group->add(Label::create(TranslateUI(caption), style),
                          {.at = group->at(kLevyLeft, height), .anchor = {0, 0.5f}});
    };
    const auto addValue = [](Node* group, Point at, float size) {
        const float room = (kLevyLeft + kLevyWidth) * group->getWidth() - at.x;
        const TextStyle style{.font = "Title", .size = size, .color = kOnPanel.value, .maxWidth = room};
        return group->add(Label::create("", style), {.at = at, .anchor = {0, 0.5f}});
    };
    // The value follows the caption's right edge, wherever that falls in the player's language.
    // addValue then limits it to the room left before the button.
    const auto behind = [](const Label& caption) {
        return Point{caption.getBoundingBox().right() + BMLayout::toUnits(kLevyGap), caption.getPosition().y};
    };
    m_pStock = addGroup(band);
    m_pCount = addValue(m_pStock, behind(*addCaption(m_pStock, Text::FreeLevies, 0.79f)), 36);
    m_pBar = m_pStock->add(
        GroovedBar::create({.groove = "vista/gain.png", .bar = "vista/gain_has.png"}, kLevyWidth * band->getWidth()),
        {.at = band->at(kLevyLeft, 0.5f), .anchor = {0, 0.5f}});
    m_pNext = addValue(m_pStock, behind(*addCaption(m_pStock, Text::NextFreeLevyIn, 0.22f)), 28);
    m_pWait = addGroup(band);
    // The caption may take 0.27 of the width, so that it ends before the yield at 0.36.
    addCaption(m_pWait, Text::NextFreeLevyIn, 0.76f)->setMaxWidth((kNextYieldX - 2 * kLevyLeft) * band->getWidth());
    m_pLeft = addValue(m_pWait, band->at(kLevyLeft, 0.38f), 64);
    m_pNextYield = addYield(m_pWait, {kNextYieldX, 0.76f}, 32, kLevyLeft + kLevyWidth);
}

void HallMainLayer::addOrder(Node* band) {
    m_pOrder = addGroup(band);
    // Hung on the stock and not on the order, so it disappears together with the free levies.
    m_pYield = addYield(m_pStock, {0.655f, 0.78f}, 50, 0.97f);
    m_pLevy =
        uiAddButton(m_pOrder, "", kLevyX, 0.33f, {this, &HallMainLayer::callTax}, ButtonSize::LL, ButtonRank::Main);
    nameThing(*m_pLevy, Thing::Levy);
    m_pVip = m_pOrder->add(Sprite::create("vip1.png"), {.at = band->at(kForcedX, 0.78f)});
}

void HallMainLayer::refresh() {
    const City& city = *getMyCity();
    // The hall can vanish while its screen is open, so this is checked before anything is shown.
    if (CityHelper::getBuildingById(city, m_pHall->getId()) == nullptr) return closeScreen(this);
    const auto levies = CoolingManager::sharedInstance()->getLevyCount();
    const bool isFree = levies.count > 0;
    showName(asWritten(city.getName()));
    m_pCount->setText(formatStr("%d / %d", levies.count, kMostLevies));
    m_pBar->setPercent(100.0f * static_cast<float>(levies.count) / kMostLevies);
    // 1 hour, 2 minutes and 5 seconds make 3725. Both countdowns get the same time, though one of
    // them is hidden.
    const int64_t left = 3600 * levies.next.hours + 60 * levies.next.minutes + levies.next.seconds;
    m_pNext->setText(formatTimeLeft(left));
    m_pLeft->setText(formatTimeLeft(left));
    m_pStock->setVisible(isFree);
    m_pWait->setVisible(!isFree);
    m_pOccupied->setVisible(city.getOccupyRoleId() != 0);
    refreshOrder(isFree);
}

void HallMainLayer::showName(const std::string& name) {
    // refresh comes by every second. Without this return, the sound and the movement below would
    // start again each time.
    if (m_pName->getText() == name) return;
    // The first name replaces the space from addName and appears quietly. A later change is
    // celebrated.
    const bool isNew = m_pName->getText() != " ";
    m_pName->setText(name);
    if (!isNew) return;
    // It is hammered onto the hall's sign.
    AudioMgr::sharedInstance().musicBuildLevelUp();
    m_pName->setScale(kNewName);
    m_pName->run(sineIn(scaleTo(0.2f, 1)));
}

void HallMainLayer::refreshOrder(bool isFree) {
    // With no free levy the button offers a forced one, once the VIP state is known. After callTax
    // has set m_bHasLevied it is hidden instead, so a quick tap after the last free levy does not
    // meet a paid one.
    m_pOrder->setVisible(isFree || (isVipKnown() && !m_bHasLevied));
    const Missing missing = isFree ? Missing{} : findMissingForForce();
    setRank(m_pLevy, isFree ? ButtonRank::Main : ButtonRank::Act, isFree ? ButtonSize::LL : ButtonSize::LLL);
    m_pLevy->setScale(isFree ? kLevyScale : kForcedScale);
    m_pLevy->setPositionX((isFree ? kLevyX : kForcedX) * m_pOrder->getWidth());
    // No price stands on a free levy, nor on a forced one that lacks something; what is missing is
    // told instead.
    const int price = isFree || !missing.what.empty() ? 0 : getForceLevyPrice();
    setPricedCaption(m_pLevy, TranslateUI(isFree ? Text::Levy : Text::ForceLevy), RsType::Diamond, price,
                     getMyRole()->getMoney() >= price);
    setMissing(m_pLevy, missing, kOnPanel);
    setPale(*m_pLevy, !missing.what.empty());
    // What a forced one brings is told with its price.
    m_pNextYield->setText("+" + std::to_string(getLevyYield(false)));
    // All free levies are taken with one tap, so their yields add up: three at 500 show "+1500",
    // while m_pNextYield tells of one.
    m_pYield->setText("+" + std::to_string(getLeviesAtOnce() * getLevyYield(false)));
    m_pVip->setVisible(!isFree && getMyBaseVip() == nullptr);
}

void HallMainLayer::salute() {
    if (m_pTreasury == nullptr) return;
    m_pTreasury->setPicture(getTreasury(true));
    // A second levy within 1.2 seconds would otherwise be cut short by the first one's return to
    // the plain picture.
    m_pTreasury->stopAllActions();
    m_pTreasury->run(sequence(delay(kSaluted), call({this, [this] { m_pTreasury->setPicture(getTreasury(false)); }})));
}

void HallMainLayer::refreshOptions() {
    // A set bit means off.
    const int status = getMyCity()->getStatus();
    m_pRob->setVisible((status & kCityRobOption) == 0);
    m_pWay->setVisible((status & kCityWayOption) == 0);
}

void HallMainLayer::callCityRename() {
    openScreen("HallRenameLayer", getMyCity());
}

void HallMainLayer::callStatus(CityStatus option) {
    switchCityOption(option, {this, &HallMainLayer::respCityStatus});
}

// The switches are redrawn from the city's status and not from the tap, so after a refusal they
// still show what the city holds.
void HallMainLayer::respCityStatus(int status) {
    alertRespInfo(status);
    refreshOptions();
}

// One button serves both ways. With nothing free to take it goes on to the forced levy, which has
// its own checks and asks before it costs diamonds.
void HallMainLayer::callTax() {
    if (getLeviesAtOnce() == 0) return callForceTax();
    m_pTill->hold();
    // Set before the answer arrives, so a refresh in between already counts this levy.
    m_bHasLevied = true;
    levyAtOnce(m_pHall, {this, &HallMainLayer::respTax});
}

// An empty what means that nothing is missing; refreshOrder and callForceTax both rely on this.
// Lack of VIP comes with a reason and a way to mend it, while used-up levies have neither.
Missing HallMainLayer::findMissingForForce() {
    const BaseVip* vip = getMyBaseVip();
    if (vip == nullptr)
        return {.what = TranslateUI(Text::NeedsVip),
                .why = TranslateUI(Text::ForcedLevyNeedsVip),
                .way = {this, [] { openFromBelow("VipManagerLayer"); }}};
    // The limit itself is already too many: with 3 allowed, a third is possible after 2 but no
    // more after 3.
    const bool isOver = CoolingManager::sharedInstance()->getForceLevyTimes() >= vip->getCountLevy();
    return {.what = isOver ? TranslateUI(Text::ForcedLeviesUsedUp) : ""};
}

// What is missing is looked up again at the tap. Next come the diamonds, then the offer, and
// reqForcedLevy runs from that offer and not directly from the button.
void HallMainLayer::callForceTax() {
    const Missing missing = findMissingForForce();
    if (!missing.what.empty()) return tell(missing);
    const int price = getForceLevyPrice();
    if (!checkDiamonds(price)) return;
    offerDiamonds({.price = price,
                   .after = formatStr(TranslateUI(Text::ForCoinsOfForcedLevy), num2str(getLevyYield(true))),
                   .reason = TranslateUI(Text::NoFreeLeviesLeft)},
                  {this, &HallMainLayer::reqForcedLevy});
}

void HallMainLayer::reqForcedLevy() {
    // As in callTax, the till is held before the request goes out, ahead of any coins that respTax
    // may pour.
    m_pTill->hold();
    levyTaxes(*m_pHall, true, {this, &HallMainLayer::respTax});
}

// Answers free and forced levies alike. Status and coins are looked at separately: an error that
// comes with coins is told, and the coins are poured all the same. The refresh at the end runs in
// either case and brings count and button up to date.
void HallMainLayer::respTax(int status, int coins) {
    if (status != iSUCCESS) alertRespInfo(status);
    if (coins > 0) {
        AudioMgr::sharedInstance().musicGetCoins();
        m_pTill->pour(coins, m_pTill->getParent()->at(0.5f, kChestY), *this);
        salute();
    }
    refresh();
}
