#include "map/BurnCityLayer.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "engine/controls/EditBox.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "map/NodeStatus.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/shop/Backpack.h"
#include "model/world/Fires.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Heights on the panel, from its top.

constexpr float kPower = 0.485f;
constexpr float kDurability = 0.44f;
constexpr float kBar = 0.4f;
constexpr float kFireFirstLine = 0.37f;
constexpr float kPots = 0.34f;
constexpr float kFireSecondLine = 0.25f;
constexpr float kExtinguishers = 0.22f;
constexpr float kFireButtons = 0.09f;

constexpr float kTimeX = 0.5f;
constexpr float kFireLeft = 0.13f;
constexpr float kBox = 0.35f;

constexpr int kMostDigits = 4;

/// From here on the status of a city can't be understood.
constexpr int kNoStatus = 32;
constexpr float kStrengthPerLevel = 10;
constexpr float kHour = 3600;

}  // namespace

bool BurnCityLayer::init(const NodeInfo& node) {
    if (!Layer::init()) return false;
    m_oNode = node;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::Burn)}).panel;
    addFire();
    uiAddSpSpliter(m_pPanel, kFireFirstLine);
    m_pPots = addCount(Text::FirePots, Text::UseFirePots, kFirePot, kPots);
    uiAddSpSpliter(m_pPanel, kFireSecondLine);
    m_pExtinguishers = addCount(Text::Extinguishers, Text::UseExtinguishers, kExtinguisher, kExtinguishers);
    m_pConfirm =
        uiAddButton(m_pPanel, TranslateUI(Text::ConfirmFire), 0.3f, kFireButtons, {this, &BurnCityLayer::callConfirm});
    uiAddButton(m_pPanel, TranslateUI(Text::CancelFire), 0.7f, kFireButtons, {this, [this] { closeScreen(this); }});
    schedule({this, &BurnCityLayer::showDurability}, {.every = 1});
    // Somebody else does something to the fire.
    const auto isHere = [this](int nodeId) { return nodeId == m_oNode.nodeid(); };
    observe(this, "event_refresh_fire", [this, isHere](int nodeId) {
        if (isHere(nodeId)) reqGetBurnInfo();
    });
    observe(this, "event_rm_burning", [this, isHere](int nodeId) {
        if (isHere(nodeId)) closeScreen(this);
    });
    keepLoaded(this, &BurnCityLayer::reqGetBurnInfo);
    return true;
}

void BurnCityLayer::addFire() {
    Node* plate = Vista::addToWindow(m_pPanel, "vista/card_siege.png")->getPlate();
    const float width = 0.9f * plate->getWidth();
    const TextStyle style{.size = 20, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left};
    plate->add(Label::create(TranslateUI(Text::HowToBurnOrSave), style), {.at = plate->at(0.5f, 0.35f)});
    m_pState =
        plate->add(Label::create("", {.font = "Helvetica-Bold", .box = {width, 0}}), {.at = plate->at(0.5f, 0.79f)});
    m_pPower = uiAddValue(m_pPanel, TranslateUI(Text::FirePower), "0", kFireLeft, kPower);
    const Label* time = uiAddValue(m_pPanel, TranslateUI(Text::FireTimeLeft), "", kTimeX, kPower);
    m_pTimeLeft =
        m_pPanel->add(ReverseTimeLayer::create(0, {.font = "Helvetica-Bold", .size = 26, .color = kOnPanel.value}),
                      {.at = time->getPosition(), .anchor = {0, 0.5f}});
    m_pTimeLeft->setCallBack({this, [this] { closeScreen(this); }});
    m_pDurability = uiAddValue(m_pPanel, TranslateUI(Text::FireDurability), "0 / 0", kFireLeft, kDurability);
    Node* groove =
        m_pPanel->add(Sprite::create("SecondUIBG/jindutiaodi04.png"), {.at = m_pPanel->at(0.5f, kBar), .scale = 0.95f});
    m_pBar = groove->add(ProgressBar::create("SecondUIBG/jindutiao04.png"), {.at = groove->at(0.5f, 0.5f)});
}

EditBox* BurnCityLayer::addCount(Text heading, Text caption, int prop, float height) {
    uiAddCaption(m_pPanel, TranslateUI(heading), kFireLeft, height);
    const float line = height - 0.055f;
    uiAddPlainText(m_pPanel, TranslateUI(caption), kFireLeft, line)
        ->setMaxWidth((kBox - kFireLeft) * m_pPanel->getWidth());
    auto* box = m_pPanel->add(EditBox::create({.background = "SecondUIBG/shurukuang01.png",
                                               .placeholder = "0",
                                               .maxLength = kMostDigits,
                                               .mode = InputMode::Number}),
                              {.at = m_pPanel->at(kBox, line), .anchor = {0, 0.5f}});
    const int held = Backpack::sharedInstance()->getPropertyCount(prop);
    const float behindBox = box->getBoundingBox().right() / m_pPanel->getWidth() + 0.02f;
    uiAddPlainText(m_pPanel, "/ " + num2str(held), behindBox, line);
    return box;
}

void BurnCityLayer::reqGetBurnInfo() {
    request(this, "getBurnInfo", {getMyRoleId(), m_oNode.nodeid()}, &BurnCityLayer::respGetBurnInfo);
}

void BurnCityLayer::respGetBurnInfo(const getBurnInfo& fire) {
    if (fire.operatestatus() != iSUCCESS) return alertRespInfo(fire.operatestatus());
    if (!fire.has_firepower() || !fire.has_wear() || !fire.has_surplustime() || !fire.has_buildinglevel())
        return LOG_WARN("getburninfo mate lost!");
    m_oFire.MergeFrom(fire);
    m_lToldMillis = getMillisServer();
    // The map may have been read before somebody lit it.
    if (fire.surplustime() > 0) m_oNode.set_citystatus(m_oNode.citystatus() | kNodeBurning);
    const bool isLost = m_oFire.canburn() == 1;
    m_pState->setText(TranslateUI(isLost ? Text::FireWillBurnCityDown : Text::CityWillNotBurnDown));
    m_pState->setColor(isLost ? kOnBoard.bad : kOnBoard.good);
    m_pPower->setText(std::to_string(toInt(double{m_oFire.firepower()})));
    if (m_oFire.surplustime() > 0) m_pTimeLeft->setEndTime(m_lToldMillis + m_oFire.surplustime() * 1000);
    showDurability();
    setUsable(m_pConfirm, getDurability() >= 1);
}

float BurnCityLayer::getDurability() const {
    if (m_oFire.surplustime() <= 0) return m_oFire.wear();
    const auto elapsed = static_cast<float>((getMillisServer() - m_lToldMillis) / 1000);
    const auto left = static_cast<float>(m_oFire.surplustime()) - elapsed;
    const float perSecond = m_oFire.firepower() / kHour;
    return m_oFire.canburn() == 1 ? perSecond * left : m_oFire.wear() - perSecond * elapsed;
}

void BurnCityLayer::showDurability() {
    const float most = kStrengthPerLevel * static_cast<float>(m_oFire.buildinglevel());
    const float left = getDurability();
    // What still burns is not lost yet.
    const int shown = std::max(toInt(double{left}), m_oFire.surplustime() > 0 ? 1 : 0);
    m_pDurability->setText(formatStr("%d / %d", shown, toInt(double{most})));
    m_pBar->setPercent(most > 0 ? std::ceil(left * 100 / most) : 0);
}

void BurnCityLayer::callConfirm() {
    const int pots = string2int(m_pPots->getText());
    const int extinguishers = string2int(m_pExtinguishers->getText());
    if (!m_oNode.has_citystatus() || m_oNode.citystatus() >= kNoStatus)
        return LOG_WARN("Get getMapInfo_NodeInfo failed from BattleMapLayer!");
    const bool isBurning = (m_oNode.citystatus() & kNodeBurning) != 0;
    if (!isBurning && extinguishers > 0) return showToast(TranslateUI(Text::NothingToPutOut));
    if (pots + extinguishers < 1) return showToast(TranslateUI(Text::EnterHowManyToUse));
    if (pots > 0 && extinguishers > 0) return showToast(TranslateUI(Text::UseEitherPotsOrExtinguishers));
    const int64_t price = getFirePrice(pots, extinguishers);
    if (price == 0) return burn(pots, extinguishers);
    const auto pay = [=, this] {
        if (checkDiamonds(price)) burn(pots, extinguishers);
    };
    BMMessageBox::show({.text = formatStr(TranslateUI(Text::BuyRestForDiamonds), price), .ok = {this, pay}});
}

void BurnCityLayer::burn(int pots, int extinguishers) {
    const auto respBurnCity = [this](int status) {
        if (status != iSUCCESS) return alertRespInfo(status);
        showToast(TranslateUI(Text::FireDone));
        closeScreen(this);
    };
    tendFire(m_oNode.nodeid(), pots, extinguishers, {this, respBurnCity});
}
