/*
 * Computes what a wish brings and costs, and makes one. Whether it is paid, and the price, are
 * settled before the request; the reply then books the cost and grants what the server names.
 */
#include "model/shop/Wishes.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseVip.h"
#include "model/Change.h"
#include "model/Grant.h"
#include "model/Records.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr float kDearestWish = 200;

}  // namespace

RsType getWished(Wish wish) {
    switch (wish) {
        case Wish::Grain:
            return RsType::Grain;
        case Wish::Iron:
            return RsType::Iron;
        case Wish::Soul:
            return RsType::Soul;
        // A number from the server that the enum doesn't know ends here as well.
        default:
            return RsType::Exploit;
    }
}

int getWishAmount(Wish wish, const Wisher& wisher) {
    switch (wish) {
        case Wish::Grain:
        case Wish::Iron:
            return wisher.level * 100 + 1000;
        case Wish::Soul:
            return wisher.level * 8 + 30;
        default:
            // At level 10 with an addition of 500 this is 150 * 1.05 = 157.5; it gives 157, or 173
            // with the title. It is rounded down only once, at the end.
            const auto base = static_cast<float>((wisher.level * 10 + 50) * (1 + wisher.additionExploit * 0.0001));
            return toInt(std::floor(base * (wisher.hasTitle ? 1.1f : 1)));
    }
}

int getMyWishAmount(Wish wish) {
    const Role& role = *getMyRole();
    const BaseVip* vip = rowsOf<BaseVip>().find(role.getVipLevel());
    return getWishAmount(
        wish, {role.getLevel(), vip != nullptr ? vip->getAdditionExploit() : 0, role.isTitle(kTitleOfExploit)});
}

// The first costs 2, the second 3 (2.56 rounded up), the nineteenth 171; from the twentieth on it
// is 200. The cap is applied before the cast, as the power soon outgrows an int.
int getWishPrice(int made) {
    const float price = 2 * std::pow(1.28f, static_cast<float>(made));
    return static_cast<int>(std::min(std::ceil(price), kDearestWish));
}

void makeWish(Wish wish, const Callback<int, WishGranted>& answered) {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    const auto option = static_cast<int>(wish);
    const bool isPaid = cooling.getFreeWishCount() <= 0;
    // The price depends on the wishes of this kind alone, so it must be read before addWish is
    // called for this one.
    const int price = isPaid ? getWishPrice(cooling.getWishCount(option)) : 0;
    requestChange("makeAWish", {getMyRoleId(), wish, isPaid}, answered,
                  [=, made = getMillisServer()](const makeAWish& granted) {
                      if (isPaid) {
                          changeResoure(RsType::Diamond, -price);
                          CoolingManager::sharedInstance()->addWish(option, made);
                      } else {
                          CoolingManager::sharedInstance()->reduceFreeWishCount(made);
                      }
                      // What is granted follows the kind in the reply, not the one that was asked
                      // for.
                      const auto kind = static_cast<Wish>(granted.restype());
                      grant({{getWished(kind), granted.rescount()}}, Gain::Quiet);
                      // At least 1, so the division below can't be by zero. The count covers all
                      // portions: 3000 in 3 times is a portion of 1000, while grant gets the 3000.
                      const int times = std::max(granted.times(), 1);
                      return WishGranted{kind, granted.rescount() / times, times};
                  });
}
