/*
 * Claims the daily diamonds of both cards in the same way. Only the message differs, and the
 * amount granted is the one the caller passes in, not one from the reply.
 */
#include "model/activities/DailyCard.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"

namespace {

void claimCard(MessageName award, int diamonds, const Callback<int>& answered) {
    requestChange(award, {getMyRoleId()}, answered, [diamonds] { grant({{RsType::Diamond, diamonds}}); });
}

}  // namespace

void claimMonthCard(int diamonds, const Callback<int>& answered) {
    claimCard("getMoonCardAward", diamonds, answered);
}
void claimSupremeCard(int diamonds, const Callback<int>& answered) {
    claimCard("getPreciousCardAward", diamonds, answered);
}
