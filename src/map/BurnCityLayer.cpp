/*
 * Shows the fire in a city and lets the player feed it or put it out. The server's last answer is
 * kept in m_oFire with the moment it came, and the strength that is left is reckoned from these
 * two between answers. Each answer renews the form, the proposed number of pots and the confirm
 * button; each change in the fields renews the button and its price. A confirmed choice is
 * checked, paid for if tools are missing, and sent by burn. The page closes after success, when
 * the countdown ends, or when the fire in this city is gone.
 */
#include "map/BurnCityLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "map/NodeFacts.h"
#include "map/NodeStatus.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/ResourceChange.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/world/Fires.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/FireForm.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

constexpr float kFireButtons = 0.09f;
constexpr float kFirePrice = 0.155f;

/// From here on the status of a city can't be understood.
constexpr int kNoStatus = 32;
// A city of level 12 thus has a full strength of 120.
constexpr float kStrengthPerLevel = 10;
constexpr float kHour = 3600;
/// So many of a tool the player is offered to use, if he has them.
constexpr int kProposed = 10;

// The check for an empty name matters: without it, two players who have no alliance would pass for
// allies.
bool isOfFriends(const getMapInfo_NodeInfo& node) {
    const std::string& alliance = getMyRole()->getAllianceName();
    return node.roleid() == getMyRoleId() || (!alliance.empty() && node.alliancename() == alliance);
}

}  // namespace

bool BurnCityLayer::init(const NodeInfo& node) {
    if (!Layer::init()) return false;
    m_oNode = node;
    Node* panel =
        uiAddWindow(this, {.title = TranslateUI(Text::Burn), .emblem = nullptr, .tone = WindowTone::War}).panel;
    const Backpack& held = *Backpack::sharedInstance();
    // He feeds the fires of others, and puts out those of his own and of his allies.
    const bool isSaved = (node.citystatus() & kNodeBurning) != 0 && isOfFriends(node);
    // Who has none is offered one to buy.
    const auto propose = [&held](int prop) { return std::clamp(held.getPropertyCount(prop), 1, kProposed); };
    // The fire's power is not known yet, so the pots are first counted for a power of 0, and
    // respGetBurnInfo corrects them. Extinguishers are proposed by what he holds, between 1 and
    // 10: 0 gives 1, 7 gives 7 and 25 gives 10.
    m_pFire = FireForm::addTo(panel, {.place = getNodeTitle(node),
                                      .city = createNodePicture(node),
                                      .pots = held.getPropertyCount(kFirePot),
                                      .extinguishers = held.getPropertyCount(kExtinguisher),
                                      .potsAtFirst = std::max(countPotsNeeded(node.halllevel(), 0), 1),
                                      .extinguishersAtFirst = propose(kExtinguisher),
                                      .saves = isSaved,
                                      .changed = {this, [this](EditBox*) { refreshConfirm(); }}});
    m_pFire->getTimeLeft()->setCallBack({this, [this] { closeScreen(this); }});
    m_pConfirm = uiAddButton(panel, TranslateUI(Text::ConfirmFire), 0.3f, kFireButtons,
                             {this, &BurnCityLayer::callConfirm}, ButtonSize::LL, ButtonRank::Grave);
    uiAddButton(panel, TranslateUI(Text::CancelFire), 0.7f, kFireButtons, {this, [this] { closeScreen(this); }},
                ButtonSize::LL, ButtonRank::Quiet);
    m_pNeed =
        panel->add(Label::create("", {.size = 24, .color = kOnPanel.value, .maxWidth = 0.88f * panel->getWidth()}),
                   {.at = panel->at(0.5f, kFirePrice)});
    // Writes to m_pNeed and m_pConfirm, so both have to be there.
    refreshConfirm();
    // Until the first answer m_oFire is empty, and this shows 0 of 0.
    schedule({this, &BurnCityLayer::showDurability}, {.every = 1});
    // Somebody else does something to the fire.
    const auto isHere = [this](int nodeId) { return nodeId == m_oNode.nodeid(); };
    // The event tells only which city it is, so the new state has to be asked for.
    observe(this, "event_refresh_fire", [this, isHere](int nodeId) {
        if (isHere(nodeId)) reqGetBurnInfo();
    });
    observe(this, "event_rm_burning", [this, isHere](int nodeId) {
        if (isHere(nodeId)) closeScreen(this);
    });
    keepLoaded(this, &BurnCityLayer::reqGetBurnInfo);
    return true;
}

void BurnCityLayer::showNeed() {
    // Text in the extinguishers' field counts as fighting the fire, and then the number of pots to
    // burn the city down is not shown.
    const bool isSaved = !m_pFire->getExtinguishers()->getText().empty();
    const int needed = countPotsNeeded(m_oNode.halllevel(), m_oFire.firepower());
    const bool isToldHowMany = !isSaved && needed > 0;
    m_pNeed->setText(isToldHowMany ? formatStr(TranslateUI(Text::PotsBurnItDown), needed, m_oNode.rolename()) : "");
}

void BurnCityLayer::reqGetBurnInfo() {
    request(this, "getBurnInfo", {getMyRoleId(), m_oNode.nodeid()}, &BurnCityLayer::respGetBurnInfo);
}

void BurnCityLayer::respGetBurnInfo(const getBurnInfo& fire) {
    if (fire.operatestatus() != iSUCCESS) return alertRespInfo(fire.operatestatus());
    // An answer that lacks one of these is dropped as a whole, and what was told before stays in
    // force.
    if (!fire.has_firepower() || !fire.has_wear() || !fire.has_surplustime() || !fire.has_buildinglevel())
        return LOG_WARN("getburninfo mate lost!");
    // Merging overwrites only the fields that the answer carries; others, such as canburn, keep
    // their earlier value if it is left out.
    m_oFire.MergeFrom(fire);
    // Belongs to m_oFire and has to change with it: the countdown and getDurability both count
    // from this moment.
    m_lToldMillis = getMillisServer();
    // The map may have been read before somebody lit it.
    if (fire.surplustime() > 0) m_oNode.set_citystatus(m_oNode.citystatus() | kNodeBurning);
    const bool isLost = m_oFire.canburn() == 1;
    const Text state = isLost                    ? Text::FireWillBurnCityDown
                       : m_oFire.firepower() > 0 ? Text::CityWillNotBurnDown
                                                 : Text::CityIsNotBurning;
    m_pFire->tell(TranslateUI(state), isLost ? kOnBoard.bad : kOnBoard.good);
    m_pFire->showPower(toInt(double{m_oFire.firepower()}));
    if (m_oFire.surplustime() > 0) m_pFire->getTimeLeft()->setEndTime(m_lToldMillis + m_oFire.surplustime() * 1000);
    showDurability();
    // Set before the pots are proposed, since their number depends on the level.
    m_oNode.set_halllevel(m_oFire.buildinglevel());
    m_pFire->proposePots(std::max(countPotsNeeded(m_oNode.halllevel(), m_oFire.firepower()), 1));
    // With less than one point of strength left there is nothing to confirm. This comes before
    // refreshConfirm, which reads whether the button is enabled and would otherwise give it the
    // wrong paleness.
    setUsable(m_pConfirm, getDurability() >= 1);
    refreshConfirm();
}

void BurnCityLayer::refreshConfirm() {
    showNeed();
    // Whoever taps it all the same is told what is missing.
    const int pots = string2int(m_pFire->getPots()->getText());
    const int extinguishers = string2int(m_pFire->getExtinguishers()->getText());
    // Pale is only a look here and doesn't disable the button, so callConfirm still gets the tap
    // and can explain.
    setPale(*m_pConfirm, pots + extinguishers < 1 || !m_pConfirm->isEnabled());
    const int64_t price = getFirePrice(pots, extinguishers);
    setPricedCaption(m_pConfirm, TranslateUI(Text::ConfirmFire), RsType::Diamond, price,
                     price <= getHeld(RsType::Diamond));
}

// Without a fire it is the wear as told. In a city that will fall, the strength is what the fire
// can still eat, so it reaches 0 just when the time is up. With a power of 360 an hour, 0.1 a
// second, 600 seconds told and 200 gone, 0.1 * 400 = 40 is left. In a city that will stand, the
// loss is taken from the wear: 100 - 0.1 * 200 = 80.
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
    m_pFire->showDurability(shown, toInt(double{most}));
}

void BurnCityLayer::callConfirm() {
    const int pots = string2int(m_pFire->getPots()->getText());
    const int extinguishers = string2int(m_pFire->getExtinguishers()->getText());
    // Without a status that can be read, nobody could tell whether it burns, and the checks below
    // rest on that.
    if (!m_oNode.has_citystatus() || m_oNode.citystatus() >= kNoStatus)
        return LOG_WARN("Get getMapInfo_NodeInfo failed from BattleMapLayer!");
    const bool isBurning = (m_oNode.citystatus() & kNodeBurning) != 0;
    // Pots may be used on a city that doesn't burn yet, as they light it; extinguishers may not.
    if (!isBurning && extinguishers > 0) return showWarning(TranslateUI(Text::NothingToPutOut));
    if (pots + extinguishers < 1) return showWarning(TranslateUI(Text::EnterHowManyToUse));
    if (pots > 0 && extinguishers > 0) return showWarning(TranslateUI(Text::UseEitherPotsOrExtinguishers));
    const int64_t price = getFirePrice(pots, extinguishers);
    // A price of 0 means that nothing has to be bought, so no question is asked.
    if (price == 0) return burn(pots, extinguishers);
    // The numbers are copied, because the box answers after this method has returned. The diamonds
    // are checked only then.
    const auto pay = [=, this] {
        if (checkDiamonds(price)) burn(pots, extinguishers);
    };
    BMMessageBox::show({.text = formatStr(TranslateUI(Text::BuyRestForDiamonds), price), .ok = {this, pay}});
}

void BurnCityLayer::burn(int pots, int extinguishers) {
    // After a failure the page stays open with the numbers as entered, so that the player can try
    // again.
    const auto respBurnCity = [this](int status) {
        if (status != iSUCCESS) return alertRespInfo(status);
        showToast(TranslateUI(Text::FireDone));
        closeScreen(this);
    };
    tendFire(m_oNode.nodeid(), pots, extinguishers, {this, respBurnCity});
}
