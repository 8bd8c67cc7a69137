#include "map/CityMoveOffer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/NodeId.h"
#include "localdb/TextConfig.h"
#include "model/EntityHelper.h"
#include "model/activities/WelfareMgr.h"
#include "model/city/CityMove.h"
#include "model/guide/MissionIds.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"

namespace {

/// The mission of the main line that must be fulfilled first.

// Texts of the interface.
constexpr int kNotYet = 256;
constexpr int kInBattle = 103027;
constexpr int kBurning = 103028;
constexpr int kProtected = 103029;
constexpr int kLeaveTroops = 103030;
constexpr int kTroopsAway = 103031;
constexpr int kUseCard = 103032;
constexpr int kNoCard = 103033;
constexpr int kPay = 103034;
constexpr int kTooPoor = 103035;

bool isAllowedYet() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    return mission->getId() > kMayMoveCity ||
           (mission->getId() == kMayMoveCity && mission->getStatus() == MissionStatus::Finished);
}

/// The text that tells why the city must stay; 0 when it can go.
int findObstacle(const City& city, int nodeId) {
    if (EntityHelper::isCityStatusBattling(city)) return kInBattle;
    if ((city.getStatus() & kCityBurning) != 0) return kBurning;
    if (getMillisServer() < std::max(city.getNewbieProtectEndTime(), city.getMoveProtectEndTime())) return kProtected;
    return checkTroopAtMoveCity(city) || isSameLandNodeID(city.getNodeId(), nodeId) ? 0 : kTroopsAway;
}

void choosePayment(int nodeId, const Callback<>& asked) {
    const auto move = [nodeId, asked](bool inDiamonds) {
        reqMoveCity(nodeId, inDiamonds);
        asked();
    };
    if (WelfareMgr::sharedInstance()->getPropertyCount(kMoveCard) > 0) {
        BMMessageBox::show({.text = TranslateUI(kUseCard), .ok = {asked.owner(), [move] { move(false); }}});
    } else if (getMyRole()->getMoney() >= kMovePrice) {
        offerDiamonds({.price = kMovePrice, .after = TranslateUI(kPay), .reason = TranslateUI(kNoCard)},
                      {asked.owner(), [move] { move(true); }});
    } else if (BMMessageBox* box = BMMessageBox::show({.text = TranslateUI(kTooPoor)})) {
        box->setOpenRecharge();
    }
}

}  // namespace

void offerCityMove(int nodeId, const Callback<>& asked) {
    if (!isAllowedYet()) return showToast(TranslateUI(kNotYet));
    const City* city = getMyCity();
    if (city == nullptr) return LOG_WARN("There is no city to move");
    if (const int obstacle = findObstacle(*city, nodeId)) return showToast(TranslateUI(obstacle));
    if (checkTroopAtMoveCity(*city)) return choosePayment(nodeId, asked);
    BMMessageBox::show(
        {.text = TranslateUI(kLeaveTroops), .ok = {asked.owner(), [=] { choosePayment(nodeId, asked); }}});
}
