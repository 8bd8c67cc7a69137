/*
 * Signs the player in and works out what a day brings. The rewards come from the table row of the
 * day in the cycle; the experience for signing in comes from the server's reply.
 */
#include "model/activities/SignIn.h"

#include <algorithm>
#include <cmath>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "protocol/VLProtocol.pb.h"

int getSignInExperience(int serviceDay) {
    // Day 1 gives 100 and day 2 gives 50100. Days below 1 count as day 1, since a negative base
    // has no such power.
    return toInt(std::floor(std::pow(std::max(serviceDay - 1, 0), double{0.8f}) * 50'000 + 100));
}

Rewards getSignInRewards(const BaseGiftSgin& day) {
    return {{RsType::Coin, day.getCoin()},
            {RsType::Diamond, day.getMoney()},
            {RsType::Exploit, day.getExploit()},
            {RsType::Soul, day.getSoul()}};
}

Rewards getTomorrowsRewards(const Gift& progress) {
    // The cycle wraps: after day 3 comes day 4, after day 7 day 1.
    const BaseGiftSgin* row = rowsOf<BaseGiftSgin>().find(progress.getSginDate() % kSignInDays + 1);
    if (row == nullptr) return {};
    Rewards rewards = getSignInRewards(*row);
    std::erase_if(rewards, [](const Reward& reward) { return !isThere(reward); });
    return rewards;
}

void signIn(const Ref<Gift>& progress, const Callback<int, Rewards>& answered) {
    // Kept apart from the progress, so the row matches the day that was sent.
    const int day = progress->getSginDate();
    requestChange("roleSignInGame", {getMyRoleId(), day}, answered, [progress, day](const roleSignInGame& reply) {
        const BaseGiftSgin* row = rowsOf<BaseGiftSgin>().find(day);
        // Without a row the experience is still granted.
        Rewards rewards = row != nullptr ? getSignInRewards(*row) : Rewards{};
        rewards.push_back({RsType::Experience, reply.addexp()});
        grant(rewards, Gain::Quiet);
        progress->setSginProcess(static_cast<int>(GiftStatus::Got));
        return rewards;
    });
}
