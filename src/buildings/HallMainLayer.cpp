#include "buildings/HallMainLayer.h"

#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/text/Marks.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/HallOrders.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr int kMostLevies = 12;
constexpr float kHallLeft = 0.05f;
constexpr float kPlateLeft = 0.08f;

// The two answers to each option.
constexpr int kOn = 0;
constexpr int kOff = 1;

/// Its text stands below its title.
constexpr float kRowText = 0.32f;

Node* addRow(Node* board, float height, Text title) {
    Node* row = board->add(Sprite::create("SecondUIBG/di002.png"), {.at = board->at(0.5f, height)});
    uiAddLbl(row, TranslateUI(title), kHallLeft, 0.73f, kWhite)->setFont("Title", 22);
    return row;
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
    addLevy(board);
    addName(board);
    m_pRob = addOption(board, Text::Robbers, Text::FightOffRobbers, 0.2f, kCityRobOption);
    m_pWay = addOption(board, Text::Passage, Text::BlockPassage, 0.08f, kCityWayOption);
    refresh();
    refreshOptions();
    schedule({this, &HallMainLayer::refresh}, {.every = 1});
    observe(this, "event_refresh_building_level", &HallMainLayer::refresh);
    return true;
}

void HallMainLayer::addName(Node* board) {
    Node* row = addRow(board, 0.32f, Text::CityName);
    m_pName = uiAddLbl(row, "", kHallLeft, kRowText, kOnBoard.value);
    uiAddButton(row, TranslateUI(Text::Rename), 0.87f, 0.5f, {this, &HallMainLayer::callCityRename});
}

RadioMenu* HallMainLayer::addOption(Node* board, Text title, Text caption, float height, CityStatus option) {
    Node* row = addRow(board, height, title);
    uiAddLbl(row, TranslateUI(caption), kHallLeft, kRowText, kOnBoard.value)->setMaxWidth(0.5f * row->getWidth());
    auto* menu = row->add(RadioMenu::create());
    const Size size{0.17f * row->getWidth(), 0.9f * row->getHeight()};
    for (const int answer : {kOn, kOff}) {
        menu->add(makeChoice(TranslateUI(answer == kOn ? Text::On : Text::Off), size,
                             {this, [=, this] { callStatus(option, answer == kOn); }}),
                  {.at = row->at(answer == kOn ? 0.66f : 0.86f, 0.5f), .tag = answer});
    }
    return menu;
}

void HallMainLayer::addLevy(Node* board) {
    Node* plate = Vista::addOnTop(board, "vista/treasury.png")->getPlate();
    uiAddLbl(plate, TranslateUI(Text::LevyCoins), kPlateLeft, 0.87f, kWhite)->setFont("Title", 34);
    m_pCount = uiAddValue(plate, TranslateUI(Text::FreeLevies), "", kPlateLeft, 0.72f, kOnBoard);
    Node* groove = plate->add(Sprite::create("vista/gain.png"), {.at = plate->at(0.5f, 0.58f)});
    m_pBar = groove->add(ProgressBar::create("vista/gain_has.png"), {.at = groove->at(0.5f, 0.5f)});
    Label* next = uiAddLbl(plate, TranslateUI(Text::NextFreeLevyIn), kPlateLeft, 0.43f, kOnBoard.caption);
    next->setMaxWidth(0.54f * plate->getWidth());
    m_pNext = uiAddLbl(plate, "", next->getBoundingBox().right() / plate->getWidth() + 0.03f, 0.43f, kOnBoard.value);
    const Label* yield = uiAddLbl(plate, TranslateUI(Text::LevyYield), kPlateLeft, 0.27f, kOnBoard.caption);
    m_pYield = uiAddSpIconText(plate, IconType::Coin, "", yield->getBoundingBox().right() / plate->getWidth(), 0.27f);
    m_pYield->setColor(kWhite);
    m_pOccupied = uiAddLbl(plate, TranslateUI(Text::LevySharedWithOccupier), kPlateLeft, 0.11f, kOnBoard.bad);
    m_pLevy = uiAddButton(board, "", 0.5f, 0.45f, {this, &HallMainLayer::callTax}, ButtonSize::LL, ButtonRank::Main);
    nameThing(*m_pLevy, Thing::Levy);
}

void HallMainLayer::refresh() {
    const City& city = *getMyCity();
    if (CityHelper::getBuildingById(city, m_pHall->getId()) == nullptr) return closeScreen(this);
    const auto levies = CoolingManager::sharedInstance()->getLevyCount();
    const bool isFree = levies.count > 0;
    m_pName->setText(asWritten(city.getName()));
    m_pCount->setText(formatStr("%d/%d", levies.count, kMostLevies));
    m_pBar->setPercent(100.0f * static_cast<float>(levies.count) / kMostLevies);
    m_pNext->setText(formatStr("%02d:%02d:%02d", levies.next.hours, levies.next.minutes, levies.next.seconds));
    m_pYield->setText(std::to_string(getLevyYield(!isFree)));
    m_pOccupied->setVisible(city.getOccupyRoleId() != 0);
    setCaption(m_pLevy, TranslateUI(isFree ? Text::Levy : m_eForceCaption));
}

void HallMainLayer::refreshOptions() {
    showOption(m_pRob, kCityRobOption);
    showOption(m_pWay, kCityWayOption);
}

void HallMainLayer::showOption(RadioMenu* menu, CityStatus option) const {
    // A set bit means off.
    const bool isOff = (getMyCity()->getStatus() & option) != 0;
    menu->setSelectedRadioItem(menu->child<MenuItem>(isOff ? kOff : kOn));
}

void HallMainLayer::callCityRename() {
    openScreen("HallRenameLayer", getMyCity());
}

void HallMainLayer::callStatus(CityStatus option, bool isOn) {
    const bool wasOn = (getMyCity()->getStatus() & option) == 0;
    if (isOn != wasOn) switchCityOption(option, {this, &HallMainLayer::respCityStatus});
}

void HallMainLayer::respCityStatus(int status) {
    alertRespInfo(status);
    refreshOptions();
}

void HallMainLayer::callTax() {
    CoolingManager::sharedInstance()->levyIsFree() ? reqTax(false) : callForceTax();
}

void HallMainLayer::callForceTax() {
    const BaseVip* vip = getMyBaseVip();
    if (vip == nullptr) return showWarning(TranslateUI(Text::ForcedLevyNeedsVip));
    const int done = CoolingManager::sharedInstance()->getForceLevyTimes();
    if (done >= vip->getCountLevy()) return showWarning(TranslateUI(Text::ForcedLeviesUsedUp));
    const int price = getForceLevyPrice();
    if (!checkDiamonds(price)) return;
    offerDiamonds(
        {.price = price, .after = TranslateUI(Text::ForForcedLevy), .reason = TranslateUI(Text::NoFreeLeviesLeft)},
        {this, [this] { reqTax(true); }});
}

void HallMainLayer::reqTax(bool isForced) {
    levyTaxes(*m_pHall, isForced, {this, &HallMainLayer::respTax});
}

void HallMainLayer::respTax(int status, int coins) {
    if (status == iSUCCESS) {
        AudioMgr::sharedInstance().musicGetCoins();
        showToast(formatStr(TranslateUI(Text::CoinsLevied), coins));
    } else {
        alertRespInfo(status);
    }
    m_eForceCaption = Text::ForceLevy;
    refresh();
}
