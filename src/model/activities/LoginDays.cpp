/*
 * Reads the month of login rewards from the server's message and claims single days. Both the
 * rewards and the price of a claim are booked from the reply, so the client doesn't work them out
 * itself.
 */
#include "model/activities/LoginDays.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/city/ResourceChange.h"
#include "model/shop/Awards.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kIsEquipment = 1;

Reward readReward(const getLoginMsg_LoginAward& award) {
    // An item id alone doesn't tell equipment from other things; the type decides which kind of
    // Reward is built.
    if (award.awardtype() == kIsEquipment) return {EquipmentReward{award.itemid()}, award.awardcount()};
    return {award.itemid(), award.awardcount()};
}

}  // namespace

LoginDays readLoginDays(const getLoginMsg& told) {
    LoginDays month{told.logindaycount(), told.nextbuyawardmoney(), {}};
    for (const auto& award : told.loginaward()) {
        month.days.push_back({award.awardid(), award.awardstatus(), award.doubleneedvip(), readReward(award)});
    }
    return month;
}

void claimLoginDay(int awardId, bool makesUp, const Callback<int, int>& answered) {
    requestChange("getLoginAward", {getMyRoleId(), awardId, makesUp}, answered, [](const getLoginAward& given) {
        grant(readAwards(given));
        // Widened before the sign is turned, so the cost can't wrap around.
        changeResoure(RsType::Diamond, -int64_t{given.moneycost()});
        return given.nextmoneycost();
    });
}
