/*
 * Carries out the player's dealings with other lords: war, truce, tribute and the giving up of
 * held places. The enemies in the model and the truce offers in the message centre must agree, so
 * settleTruce and dropSettledOffers bring both into line. Three collections of cities and battles
 * are kept for the session and shared by reference.
 */
#include "model/world/Neighbours.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "base/ToInt.h"
#include "localdb/rows/BaseVip.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/role/RoleHelper.h"
#include "model/social/MessageCentre.h"
#include "model/world/Enemy.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

void rememberRequest(int64_t roleId) {
    Enemy* enemy = RoleHelper::getEnemyByRoleId(roleId);
    // The war can end between the request and its reply; then there is nothing left to mark.
    if (enemy == nullptr) return LOG_WARN("The war with %d is over", roleId);
    enemy->setIsRequested(true);
}

void settleTruce(const Ref<MessagePush>& offer, bool accepts, int status) {
    // Without an answer the outcome is unknown, so offer and enemy stay as they are.
    if (status == kUnanswered) return;
    MessageCentre& centre = MessageCentre::sharedInstance();
    centre.removeFormPushArray(offer.get());
    // The reference keeps the enemy alive after the model has let go of him, as his id is still
    // read for the post.
    if (const Ref<Enemy> enemy(RoleHelper::getEnemyByRoleId(offer->getId())); enemy != nullptr) {
        // The war goes on and the answer failed, so the offer goes back for another try. When
        // there is no such enemy any more, it stays removed whatever the status.
        if (status != iSUCCESS) return centre.insertPushArray(offer);
        if (accepts) {
            DataModel::sharedInstance()->remove(enemy.get());
            post("event_change_name_color", enemy->getRoleId());
        } else {
            enemy->setIsRequested(false);
        }
    }
    post("refresh_MESSAGE_PUSH");
}

}  // namespace

std::set<int>& beatenCities() {
    // The reference is bound at the first call; from then on all callers read and change the same
    // set.
    static auto& cities = ofSession<std::set<int>>();
    return cities;
}

std::set<int64_t>& fightsByForce() {
    static auto& battles = ofSession<std::set<int64_t>>();
    return battles;
}

std::map<int, int64_t>& burntCities() {
    static auto& cities = ofSession<std::map<int, int64_t>>();
    return cities;
}

void addEnemy(int64_t roleId, const std::string& roleName) {
    // An existing war keeps its start and its flags.
    if (RoleHelper::getEnemyByRoleId(roleId) != nullptr) return;
    const auto enemy = Enemy::create();
    enemy->setRoleId(roleId);
    enemy->setRoleName(roleName);
    enemy->setMillisBegin(getMillisServer());
    DataModel::sharedInstance()->add(enemy);
}

void declareWarOn(int64_t roleId, const std::string& roleName, const Callback<int>& answered) {
    requestChange("declareWar", {getMyRoleId(), roleId}, answered, [=] { addEnemy(roleId, roleName); });
}

void askForTruce(int64_t roleId, const Callback<int>& answered) {
    requestChange("truceRequest", {getMyRoleId(), roleId}, answered, [=] { rememberRequest(roleId); });
}

void answerTruce(const Ref<MessagePush>& offer, bool accepts, const Callback<int>& answered) {
    // The handler takes every status itself, because settleTruce must also act when the server
    // refuses.
    sendChange("conformTruceReponse", {getMyRoleId(), offer->getId(), accepts}, [=](int status, const args& /*reply*/) {
        settleTruce(offer, accepts, status);
        answered(status);
    });
}

void dropSettledOffers() {
    MessageCentre& centre = MessageCentre::sharedInstance();
    // The list is copied because removals change the centre's own while the loop runs. The copy's
    // size also shows at the end whether something went.
    const std::vector<Ref<MessagePush>> offers = centre.getPushArray();
    for (const Ref<MessagePush>& offer : offers) {
        const bool isOfTruce = offer->getType() == 0;
        // Only truce offers, type 0, depend on a war; other messages stay.
        if (isOfTruce && RoleHelper::getEnemyByRoleId(offer->getId()) == nullptr)
            centre.removeFormPushArray(offer.get());
    }
    if (centre.getPushArray().size() < offers.size()) post("refresh_MESSAGE_PUSH");
}

int getTribute(int hallLevel, const BaseVip* vip) {
    const int more = vip != nullptr ? vip->getAdditionLevy() : 0;
    // Level 1 gives 6000 - 5000 = 1000 coins, and an addition of 2000 ten-thousandths makes it
    // 1200. Level 0 would give -5000, which the last line lifts to 0. The exponent is a float
    // widened to double; a plain 0.85 differs slightly and could shift a result by a coin.
    const auto levy = static_cast<float>(std::pow(hallLevel, double{0.85f}) * 6000 - 5000);
    return std::max(toInt(std::floor(levy + levy * static_cast<float>(more) / 10000)), 0);
}

int getTribute(int hallLevel) {
    return getTribute(hallLevel, getMyBaseVip());
}

void levyHeldCity(int nodeId, const Callback<int, int>& answered) {
    requestChange("levyOccupyCity", {getMyRoleId(), nodeId}, answered, [](const levyOccupyCity& reply) {
        const int coins = reply.gcoin();
        changeResoure(RsType::Coin, coins);
        // The coins are handed back so that the caller's function can hear them beside the status.
        return coins;
    });
}

void abandonPlace(int nodeId, const Callback<int>& answered) {
    requestChange("abandonOccupy", {getMyRoleId(), nodeId}, answered, [=] { post("event_rm_occupy_info", nodeId); });
}
