/*
 * Asks the server for the player's diamond ores, keeps them in m_vecOres and has a HoldingList
 * draw them by index through fillOre and fillButtons. The answer and both events change the ores
 * first and call showOres afterwards, so that the indices of the list fit the vector again.
 * Between such changes, a function scheduled for every second works out anew how long an ore has
 * been giving and whether its diamonds may be collected.
 */
#include "empire/HeldOres.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "empire/HoldingList.h"
#include "empire/PlaceButtons.h"
#include "engine/render/Pictures.h"
#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Roots.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/OreBar.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int64_t kHour = OreBar::kHour;

constexpr float kOreText = HoldingList::kTextX;
/// Between the buttons.
constexpr float kWaitX = 0.57f;
constexpr float kWaitWidth = 0.23f;

// The rate is cast from a number in the local tables without a check, so the default also catches
// values that have no name.
Text getTitle(AddRate rate) {
    switch (rate) {
        case AddRate::Normal:
            return Text::DiamondOre;
        case AddRate::Precious:
            return Text::PreciousDiamondOre;
        case AddRate::Rare:
            return Text::RareDiamondOre;
        default:
            return Text::UnknownOre;
    }
}

/// The seconds that it has been giving diamonds.
int64_t getWorkTime(const Diamond& ore) {
    return OreBar::getWorkTime(ore.getMillis());
}

/// Why nothing can be collected yet.
std::string getWait(const Diamond& ore) {
    // Whole minutes, rounded up: 61 missing seconds give (61 + 59) / 60 = 2, and 60 give 1. Thus
    // it does not say 0 while something is still missing. Empty once the hour is full.
    const int64_t missing = kHour - getWorkTime(ore);
    return missing > 0 ? formatStr(TranslateUI(Text::FirstDiamondsIn), (missing + 59) / 60) : "";
}

}  // namespace

bool HeldOres::init(Size size) {
    setContentSize(size);
    pictures().loadSheet("BattleMap/battle_not_city.plist", "BattleMap/battle_not_city.pvr.ccz");
    m_pList = add(HoldingList::create({.size = size,
                                       .none = Text::NoOresHeld,
                                       .fill = {this, &HeldOres::fillOre},
                                       .fillButtons = {this, &HeldOres::fillButtons},
                                       .goOut = {this, [this] {
                                                     // The screens above the map go away only if the map
                                                     // could be shown.
                                                     if (showLand(getLandIdOfMyCity())) uncoverRoot(this);
                                                 }}}));
    observe(this, "event_refresh_diamond_occupied", &HeldOres::eventRefreshDiamondOccupied);
    observe(this, "event_rm_occupy_info", &HeldOres::eventRmOccupyInfo);
    keepLoaded(this, &HeldOres::reqGetOccupyDiamondOre);
    return true;
}

void HeldOres::refresh() {
    // Only a successful answer sets the flag, so after a failed one the next call asks again.
    if (!m_bKnown) reqGetOccupyDiamondOre();
}

void HeldOres::reqGetOccupyDiamondOre() {
    request(this, "getOccupyDiamondOre", {getMyRoleId()}, &HeldOres::respGetOccupyDiamondOre);
}

void HeldOres::respGetOccupyDiamondOre(const getOccupyDiamondOre& result) {
    // A failed answer leaves the ores of the last good one on show.
    if (result.operatestatus() != iSUCCESS) {
        LOG_DEBUG("get not has occupy diamond");
        return alertRespInfo(result.operatestatus());
    }
    m_bKnown = true;
    // The answer brings the whole list, so without this the ores would pile up with each load.
    m_vecOres.clear();
    for (const auto& info : result.diamondinfo()) {
        const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(info.orenodeid());
        // The rate of an ore comes from its local node, not from the answer. Without a node there
        // is nothing to show, and the ore is missing from the count as well.
        if (node == nullptr) {
            LOG_ERROR("Failed to getNodeInfo(%d)", info.orenodeid());
            continue;
        }
        const auto ore = Diamond::create();
        ore->setNodeId(info.orenodeid());
        ore->setAddRate(AddRate{node->additionRate});
        // The start of production, from which the time worked is counted.
        ore->setMillis(info.producestarttime());
        m_vecOres.push_back(ore);
    }
    showOres();
}

void HeldOres::showOres() {
    m_pList->show(formatStr(TranslateUI(Text::OreCount), m_vecOres.size()), m_vecOres.size());
}

void HeldOres::fillOre(Vista* scene, int index) {
    const Ref<Diamond>& ore = m_vecOres[static_cast<size_t>(index)];
    const int land = getLandId(ore->getNodeId());
    HoldingList::addPicture(
        *scene, land, ore->getNodeId(),
        Sprite::create(std::string("vista/") + fillMiracleData(NodeType::Diamond, ore->getAddRate()).picture));
    HoldingList::addName(*scene, TranslateUI(getTitle(ore->getAddRate())));
    HoldingList::addWhere(*scene, getLandNameById(land) + " " + getXYFromTroopNodeId(ore->getNodeId()));
    Node* plate = scene->getPlate();
    // Left empty here; the tick below writes the time.
    Label* time = uiAddValue(plate, TranslateUI(Text::MiningFor), "", kOreText, HoldingList::getLine(1), kOnPanel);
    plate->add(OreBar::createHigh((1 - kOreText) * plate->getWidth(), static_cast<int>(ore->getAddRate()),
                                  ore->getMillis(), kOnPanel.value),
               {.at = plate->at(kOreText, 0.255f), .anchor = {0, 0.5f}});
    // The capture copies the Ref, not the reference into m_vecOres, so the ore outlives a new load
    // for as long as this function exists.
    const auto tick = [=](float) { time->setText(formatTimeLeft(getWorkTime(*ore))); };
    // Called once by hand, so that the time does not have to wait for the first second to pass.
    tick(0);
    plate->schedule({plate, "tick", tick}, {.every = 1});
}

void HeldOres::fillButtons(Node* foot, int index) {
    const Ref<Diamond>& ore = m_vecOres[static_cast<size_t>(index)];
    addPlaceButtons(this, foot, ore->getNodeId(), Text::AskGiveUpOre);
    MenuItem* collect = uiAddButton(foot, TranslateUI(Text::CollectDiamonds), kMainButtonX, 0.5f,
                                    {this, [this, ore] { callCollectDiam(*ore); }}, ButtonSize::L, ButtonRank::Main);
    Label* wait = uiAddLbl(foot, "", kWaitX, 0.5f, kOnPanel.good);
    wait->setAnchor({0.5f, 0.5f});
    wait->setMaxWidth(kWaitWidth * foot->getWidth());
    const auto tick = [=](float) {
        // The button turns from pale to normal while the player looks on, in the same tick that
        // empties the text beside it.
        setPale(*collect, getWorkTime(*ore) < kHour);
        wait->setText(getWait(*ore));
    };
    tick(0);
    foot->schedule({foot, "tick", tick}, {.every = 1});
}

void HeldOres::callCollectDiam(const Diamond& ore) {
    // Tested again at the tap, so that a tap before the hour is full gets a reason and sends no
    // request.
    if (getWorkTime(ore) < kHour) return showWarning(TranslateUI(Text::OreNeedsAnHour));
    // No handler is given for the answer. The time of an ore starts anew in
    // eventRefreshDiamondOccupied.
    request(this, "collectDiamond", {getMyRoleId(), ore.getNodeId()});
}

void HeldOres::eventRefreshDiamondOccupied(int nodeId) {
    for (const Ref<Diamond>& ore : m_vecOres) {
        // The count starts from now, so the hour must pass again before the next collecting. The
        // running ticks share this object and see the new start, but the bar was given the old one
        // when it was made, so the list is drawn again below.
        if (ore->getNodeId() == nodeId) ore->setMillis(getMillisServer());
    }
    showOres();
}

void HeldOres::eventRmOccupyInfo(int nodeId) {
    const auto isIt = [nodeId](const Ref<Diamond>& ore) { return ore->getNodeId() == nodeId; };
    // HeldPlaces listens to the same event, so the node may well be none of these. Then nothing is
    // erased and the list stays as it is.
    if (std::erase_if(m_vecOres, isIt) > 0) showOres();
}
