/*
 * Finds the wonders of the map and carries out the player's daily prayer. canWorship compares the
 * nearest wonder and the time of the last prayer; worshipWonder asks the server without calling
 * it, and on the reply books the gain and sets that time.
 */
#include "model/world/Wonders.h"

#include <algorithm>
#include <limits>

#include "base/BMClock.h"
#include "base/NodeId.h"
#include "base/Search.h"
#include "base/TimeText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/BaseWonderDat.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/role/Role.h"
#include "protocol/VLProtocol.pb.h"

std::vector<Ref<BaseWonderLoc>> getBaseWonderLocArray() {
    auto wonders = rowsOf<BaseWonderLoc>().getRows();
    // The highest position comes first. The land isn't part of the key, so wonders at the same
    // position in different lands keep the order of the table.
    std::stable_sort(wonders.begin(), wonders.end(), [](const auto& left, const auto& right) {
        return combine(left->getThirdX(), left->getThirdY()) > combine(right->getThirdX(), right->getThirdY());
    });
    return wonders;
}

BaseWonderLoc* getBaseWonderLocByNodeId(int nodeId) {
    const NodePlace place = resolve(nodeId);
    return findFirst(rowsOf<BaseWonderLoc>().getRows(), [&place](const BaseWonderLoc& wonder) {
        // The land has to match as well, because the same coordinates can occur in several lands.
        return place == NodePlace{wonder.getLand(), wonder.getThirdX(), wonder.getThirdY()};
    });
}

BaseWonderDat* getBaseWonderDatByNodeId(int nodeId) {
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(nodeId);
    return wonder != nullptr ? rowsOf<BaseWonderDat>().find(wonder->getWonderId()) : nullptr;
}

int getNodeId(const BaseWonderLoc& wonder) {
    return combine(wonder.getLand(), wonder.getThirdX(), wonder.getThirdY());
}

Ref<BaseWonderLoc> findNearestWonder(int cityNodeId, WonderTie tie) {
    const NodePlace city = resolve(cityNodeId);
    Ref<BaseWonderLoc> nearest;
    int64_t shortest = std::numeric_limits<int64_t>::max();
    for (const Ref<BaseWonderLoc>& wonder : getBaseWonderLocArray()) {
        const int64_t x = wonder->getThirdX() - city.x;
        const int64_t y = wonder->getThirdY() - city.y;
        // The square is enough for comparing and needs no root: 3 and 4 steps away give 25. In 64
        // bits it doesn't overflow.
        const int64_t distance = x * x + y * y;
        if (wonder->getLand() != city.land || distance > shortest) continue;
        // At equal distance First keeps the wonder that came earlier in the sorted array;
        // otherwise the later one replaces it.
        if (distance == shortest && tie == WonderTie::First) continue;
        shortest = distance;
        nearest = wonder;
    }
    return nearest;
}

int getWorshipCoins(int level, bool isDoubled) {
    // Level 10 gives 100 * 100 + 8888 = 18'888 coins, or 37'776 when doubled.
    const auto squared = static_cast<float>(level) * static_cast<float>(level);
    return toInt(squared * 100 + 8888) * (isDoubled ? 2 : 1);
}

bool isWorshipDoubled() {
    const BaseVip* vip = getMyBaseVip();
    return vip != nullptr && vip->getWorship();
}

bool canWorship(int nodeId) {
    const Ref<BaseWonderLoc> wonder = findNearestWonder(getNodeIdOfMyCity());
    // Only the nearest wonder will do, and only if the last prayer was before the current game day
    // began; one at its very first moment counts as today's.
    return wonder != nullptr && getNodeId(*wonder) == nodeId &&
           getMyRole()->getLastWorshipTime() < getStartOfGameDay(getMillisServer());
}

void worshipWonder(const Callback<int, WorshipGain>& answered) {
    requestChange("worship", {getMyRoleId()}, answered, [](const worship& reply) {
        // The coins are worked out here from the level and the VIP row, while the diamonds are
        // those of the reply.
        const WorshipGain gain{getWorshipCoins(getMyRole()->getLevel(), isWorshipDoubled()), reply.gainmoney()};
        changeResoure(RsType::Coin, gain.coins);
        changeResoure(RsType::Diamond, gain.diamonds);
        // From now on canWorship says no until the next game day begins.
        getMyRole()->setLastWorshipTime(getMillisServer());
        return gain;
    });
}
