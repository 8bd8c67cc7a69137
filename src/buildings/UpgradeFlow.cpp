/*
 * Takes a tap on an upgrade button through to its result. callUpgrade checks the queue, the
 * hindrances and the stores in this order, and ends in a request, a hint, or an offer to pay with
 * diamonds. The server's answer reaches respUpgrade, which notes what is new and may clear the
 * view of the city. Whether the building was raised here is remembered for findNext, which screens
 * ask for what to show next. Screen and offer are held weakly, as either may go before the flow
 * does.
 */
#include "buildings/UpgradeFlow.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/SceneTable.h"
#include "buildings/NewPlaces.h"
#include "buildings/QueueOffer.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/UpgradeCost.h"
#include "model/city/UpgradeNeeds.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/SoldierKinds.h"
#include "net/Request.h"
#include "uikit/Earning.h"
#include "uikit/Missing.h"
#include "uikit/NextBuilding.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Novelties.h"
#include "uikit/Roots.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/QueueHelp.h"

namespace {

/// The panel of queues in the top bar; null where there is none.
QueueHelp* findQueueHelp() {
    const Node* root = stage().getRootLayer();
    const Node* bar = root != nullptr ? root->getChildByTag(iTAG_TOP_BAR) : nullptr;
    return bar != nullptr ? bar->child<QueueHelp>(iTAG_QUEUES) : nullptr;
}

/// Behind all screens.
bool standsInSight(const Building& building) {
    // Farms and smelters count as outer city, all other types as inner city.
    const bool isField = building.getType() == iTYPE_RES_FARM || building.getType() == iTYPE_RES_SMELT;
    return getTagOfRootLayer() == (isField ? iTAG_LAYER_OUTER_CITY : iTAG_LAYER_INNER_CITY);
}

/// The player has come to it straight from his city, and not from a page to which he wants to return.
bool liesAlone(const Node& screen) {
    // Any other modal node on the root layer counts as a page to return to, except one that
    // contains this screen.
    return std::ranges::none_of(stage().getRootLayer()->getChildren(), [&screen](const Ref<Node>& one) {
        return one->isModal() && one != &screen && !screen.isInside(one.get());
    });
}

// Needs a loaded city. It doesn't look at the queue, which findNext checks before.
bool canRaiseNow(const Building& building) {
    const std::optional<UpgradeCost> cost = getUpgradeCost(building);
    const City& city = *getMyCity();
    return cost && city.getTotalGrain() >= cost->grain && city.getTotalIron() >= cost->iron &&
           findHindrance(building) == Text::None;
}

/// The newest of a kind; null without any.
const Building* findNewest(int type) {
    const Building* newest = nullptr;
    for (const Ref<Building>& one : getMyCity()->getBuildingArray()) {
        // The highest id counts as the newest: of 12 and 15 it is 15.
        if (one->getType() == type && (newest == nullptr || one->getId() > newest->getId())) newest = one.get();
    }
    return newest;
}

/// What the level has brought waits for the player where it is.
void noteNews(const Building& raised) {
    // The level read below must already be the new one, so this runs after the server has agreed.
    const int type = raised.getType();
    if (type == iTYPE_TOWN_SEMINARY) {
        if (const Ref<BaseTech> tech = BaseTech::create(raised.getLevel())) addNovelty(type, tech->getTechId());
    } else if (type == iTYPE_MILITARY_CAMP || type == iTYPE_MILITARY_WALL) {
        if (const Soldier* soldier = findUnlocked(type, raised.getLevel())) addNovelty(type, soldier->getType());
    } else if (const auto* hall = dynamic_cast<const TownHall*>(getBuildings(type, raised.getLevel()))) {
        // A hall level opens up to two kinds, and 0 stands for none. A kind that has no building
        // in the city yet is passed over as well.
        for (const int opened : {hall->getUnlockID1(), hall->getUnlockID2()}) {
            if (const Building* newest = opened != 0 ? findNewest(opened) : nullptr)
                addNovelty(opened, newest->getId());
        }
        tellOfNewPlaces();
    }
}

/// Whoever is new spends no diamonds on what he can have for nothing.
bool isGiven(Errand errand) {
    constexpr Errand kGifts[] = {Errand::WishForGrain, Errand::WishForIron, Errand::UseSupplies};
    // Both must hold: a level up to kLastGuidedLevel and one of the three gifts.
    return getMyRole()->getLevel() <= kLastGuidedLevel && std::ranges::find(kGifts, errand) != std::end(kGifts);
}

void askForHelp() {
    if (QueueHelp* queues = findQueueHelp()) queues->setClearCooling();
}

}  // namespace

bool UpgradeFlow::init(const Ref<Building>& building, Node* screen, const Options& options) {
    m_pBuilding = building;
    m_pScreen = screen;
    m_oOptions = options;
    return true;
}

UpgradeFlow::~UpgradeFlow() {
    // The offer's buttons call back into this flow, so it must not outlive it.
    if (m_pOffer) m_pOffer->removeFromParent();
}

void UpgradeFlow::callUpgrade() {
    // Clearing the queue doesn't resume the upgrade; the player taps the button again, and all
    // checks run anew.
    if (!CoolingManager::sharedInstance()->buildQueueIsFree()) return offerQueue();
    if (findHindrance(*m_pBuilding) != Text::None) return tell(findMissing(*m_pBuilding));
    const std::optional<UpgradeCost> cost = getUpgradeCost(*m_pBuilding);
    const City* city = getMyCity();
    if (!cost || city == nullptr) return;
    if (city->getTotalGrain() >= cost->grain && city->getTotalIron() >= cost->iron) return reqUpgrade(false);
    LOG_DEBUG("resource short，client neglect the require");
    const Detour detour = findDetour(*m_pBuilding);
    // Newcomers get the hint about what is missing instead of the diamond offer.
    if (isGiven(detour.errand)) return tell(findMissing(*m_pBuilding));
    // The building may lose levels in a fire meanwhile.
    const auto getPrice = [building = m_pBuilding] {
        // Worked out anew from the building as it is now. The closure holds its own reference to
        // it, and -1 stands for no price at all.
        const std::optional<UpgradeCost> now = getUpgradeCost(*building);
        return now ? int64_t{now->diamonds} : -1;
    };
    // If the price has changed, callUpgrade starts over, so stores that have filled up meanwhile
    // lead to a normal upgrade without diamonds.
    offerDiamonds({.price = cost->diamonds,
                   .after = TranslateUI(Text::ToUpgradeAnyway),
                   .title = TranslateUI(Text::NotEnoughResources),
                   .priceNow = getPrice,
                   .priceChanged = {this, &UpgradeFlow::callUpgrade},
                   .instead = detour},
                  {this, [this] { reqUpgrade(true); }});
}

void UpgradeFlow::reqUpgrade(bool byDiamonds) {
    if (m_oOptions.rests) m_oOptions.rests->setEnabled(false);
    // Set before the answer, so a screen that asks findNext while the request runs is already told
    // what comes after this building. A failure takes it back in respUpgrade.
    m_bIsRaisedHere = true;
    raiseBuilding(m_pBuilding, {.byDiamonds = byDiamonds, .heedsEvents = m_oOptions.heedsEvents},
                  {this, &UpgradeFlow::respUpgrade});
}

void UpgradeFlow::respUpgrade(int status) {
    if (m_oOptions.rests) m_oOptions.rests->setEnabled(true);
    m_bIsRaisedHere = status == iSUCCESS;
    if (status != iSUCCESS) return alertRespInfo(status);
    noteNews(*m_pBuilding);
    // With a next building the screen stays, to lead on to it.
    if (findNext() != nullptr) return;
    // The player sees it grow in his city. This ends with the screen.
    Node* screen = m_pScreen.get();
    if (standsInSight(*m_pBuilding) && screen != nullptr && liesAlone(*screen)) uncoverRoot(screen);
}

Building* UpgradeFlow::findNext() const {
    // Without a raise here the shown building stays the answer, also after a failed request.
    if (!m_bIsRaisedHere) return m_pBuilding.get();
    const int type = m_pBuilding->getType();
    const bool isNewcomer = getMyRole()->getLevel() <= kLastGuidedLevel;
    // A town hall, a newcomer or a busy queue ends the chain, whatever else could be raised.
    if (isNewcomer || type == iTYPE_TOWN_HALL || !CoolingManager::sharedInstance()->buildQueueIsFree()) return nullptr;
    Building* lowest = CityHelper::getLowestBuilding(type);
    if (lowest == nullptr) return nullptr;
    // Less than half the hall's level: with a hall of 10, level 4 is far behind (8 < 10) but level
    // 5 isn't.
    const bool isFarBehind = 2 * lowest->getLevel() < CityHelper::getHallLevel();
    // Kinds with many buildings go on with their lowest one; others do so only when far behind.
    // Either way it must be affordable and unhindered now.
    if ((hasMany(type) || isFarBehind) && canRaiseNow(*lowest)) return lowest;
    // Another kind is proposed only if the screen allows it, the city behind doesn't show the
    // building, and no other page waits. The screen is tested before it is dereferenced, as it may
    // be gone.
    const bool isCalled =
        m_oOptions.leadsElsewhere && !standsInSight(*m_pBuilding) && m_pScreen && liesAlone(*m_pScreen.get());
    return isCalled ? findUpgradable() : nullptr;
}

void UpgradeFlow::offerQueue() {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Fixed when the offer opens and copied into its callback, so the price shown is also the one
    // that is checked and passed on.
    const auto clear = cooling.getQueueClear(QueueKind::Build, cooling.getShownQueue(QueueKind::Build).queue);
    const QueueHelp* help = findQueueHelp();
    const bool isHelpable = help != nullptr && help->getClearCount() > 0;
    m_pOffer = QueueOffer::show({.cost = clear.price,
                                 .clear = {this, [=, this] { clearCoolByMoney(clear); }},
                                 .help = isHelpable ? Callback<>{this, askForHelp} : nullptr});
}

void UpgradeFlow::clearCoolByMoney(const CoolingManager::QueueClear& clear) {
    const auto closeOffer = [this] {
        if (m_oOptions.closesOfferToRecharge && m_pOffer) m_pOffer->removeFromParent();
    };
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Checked before the diamonds, so nothing is paid for a queue that is already free.
    if (cooling.buildQueueIsFree()) {
        // It has ended, or somebody has helped, while the player thought about the price.
        if (m_pOffer) m_pOffer->removeFromParent();
        return showToast(TranslateUI(Text::BuildingQueueFree));
    }
    if (!checkDiamonds(clear.price, {this, closeOffer})) return;
    // The price travels along, because the answer alone doesn't tell whether the clearing was
    // free.
    cooling.clearQueue(clear, {this, [=, this](int status) { clearBuildingCoolQueue(status, clear.price); }});
}

void UpgradeFlow::clearBuildingCoolQueue(int status, int cost) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // A paid clearing closes the offer in any case. At cost 0 it stays open if keepsFreeOffer is
    // set. After a failure it stays too, as the return above comes first.
    if (m_pOffer && (cost != 0 || !m_oOptions.keepsFreeOffer)) m_pOffer->removeFromParent();
    showToast(TranslateUI(Text::BuildingQueueFree));
}
