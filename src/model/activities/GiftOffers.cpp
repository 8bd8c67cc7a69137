/*
 * Builds the offers of three gift pages from the local tables and claims them from the server.
 * Each page reads its rows through readOffers and sets the demand against the player's progress in
 * Gift. Levels and invitations look for the demand in a list of those taken, while liveness takes
 * a box's status from its digit. To claim, the caller passes back the id and rewards of an offer,
 * and these rewards are granted, not ones from the reply.
 */
#include "model/activities/GiftOffers.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseGiftActivity.h"
#include "localdb/rows/BaseGiftInvite.h"
#include "localdb/rows/BaseGiftLevel.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/city/City.h"

namespace {

constexpr size_t kMostBoxes = 4;
constexpr size_t kMostLevelGifts = 12;
constexpr size_t kMostInvitations = 4;

// The demand itself marks a gift as taken. At level 12 with 5 and 10 taken, the gift for 10 is Got
// and the one for 15 is Locked; if only 5 was taken, the one for 10 is CanGet.
GiftStatus judge(int demand, int reached, const std::vector<int>& taken) {
    if (reached < demand) return GiftStatus::Locked;
    return std::ranges::find(taken, demand) != taken.end() ? GiftStatus::Got : GiftStatus::CanGet;
}

/// A digit for each box.
GiftStatus judgeBox(size_t index, int demand, const Gift& progress) {
    const std::vector<int>& boxes = progress.getActivityProcess();
    // Liveness is checked first, so a box out of reach is Locked whatever its digit says.
    if (progress.getActivity() < demand) return GiftStatus::Locked;
    // The digit is used as a GiftStatus directly. A box for which the server sent no digit gets
    // None.
    return index < boxes.size() ? static_cast<GiftStatus>(boxes[index]) : GiftStatus::None;
}

// Takes at most so many rows, in the order of the table. The reader gets the position too, because
// the boxes are matched to their digits by it; an empty table is logged and gives no offers.
template <class Row, class Read>
std::vector<GiftOffer> readOffers(size_t most, const Read& read) {
    const auto& rows = rowsOf<Row>().getRows();
    if (rows.empty()) LOG_ERROR("%s has no rows", Row::kTable);
    std::vector<GiftOffer> offers;
    for (size_t i = 0; i < std::min(rows.size(), most); ++i) offers.push_back(read(i, *rows[i]));
    return offers;
}

}  // namespace

std::vector<GiftOffer> getGiftOffers(GiftKind page, const Gift& progress) {
    switch (page) {
        case GiftKind::Liveness:
            return readOffers<BaseGiftActivity>(kMostBoxes, [&](size_t index, const BaseGiftActivity& box) {
                return GiftOffer{box.getId(),
                                 box.getDemand(),
                                 judgeBox(index, box.getDemand(), progress),
                                 {{RsType::Coin, box.getCoin()},
                                  {RsType::Diamond, box.getMoney()},
                                  {RsType::Grain, box.getGrain()},
                                  {RsType::Iron, box.getIron()}}};
            });
        case GiftKind::Level:
            return readOffers<BaseGiftLevel>(kMostLevelGifts, [&](size_t, const BaseGiftLevel& gift) {
                // The level is both id and demand, so it is also what claimGift sends.
                return GiftOffer{gift.getLevel(),
                                 gift.getLevel(),
                                 judge(gift.getLevel(), progress.getLevel(), progress.getLevelProcess()),
                                 {{gift.getProperty1Id(), gift.getProperty1Count()},
                                  {gift.getProperty2Id(), gift.getProperty2Count()},
                                  {gift.getProperty3Id(), gift.getProperty3Count()},
                                  {gift.getProperty4Id(), gift.getProperty4Count()}}};
            });
        case GiftKind::Invitations:
            return readOffers<BaseGiftInvite>(kMostInvitations, [&](size_t, const BaseGiftInvite& gift) {
                return GiftOffer{gift.getCount(),
                                 gift.getCount(),
                                 judge(gift.getCount(), progress.getInvite(), progress.getInviteProcess()),
                                 {{RsType::Coin, gift.getCoin()},
                                  {RsType::Diamond, gift.getMoney()},
                                  {RsType::Soul, gift.getSoul()}}};
            });
        default:
            return {};
    }
}

void claimGift(GiftKind page, int id, const Rewards& rewards, const Callback<int>& answered) {
    // The rewards are copied, as the answer may come after the caller's list is gone.
    const auto give = [rewards] { grant(rewards, Gain::Quiet); };
    switch (page) {
        case GiftKind::Liveness:
            // This claim names the player's city as well; the other two need only the role and the
            // id.
            requestChange("getLivenessAward", {getMyRoleId(), id, getMyCity()->getId()}, answered, give);
            break;
        case GiftKind::Level:
            requestChange("getRoleLevelAward", {getMyRoleId(), id}, answered, give);
            break;
        case GiftKind::Invitations:
            requestChange("getInviteRoleAward", {getMyRoleId(), id}, answered, give);
            break;
        default:
            LOG_ERROR("Nothing is claimed on page %d", static_cast<int>(page));
    }
}
