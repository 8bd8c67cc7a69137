/*
 * Sends the code and turns each prop of the reply into a reward. The same list is granted and
 * handed on, so the caller can show what came.
 */
#include "model/activities/GiftCode.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "protocol/VLProtocol.pb.h"

void useGiftCode(const std::string& code, const Callback<int, Rewards>& answered) {
    requestChange("useActivationCode", {getMyRoleId(), code}, answered, [](const useActivationCode& reply) {
        Rewards rewards;
        for (const auto& prop : reply.props()) rewards.push_back({prop.propid(), prop.quantity()});
        grant(rewards, Gain::Quiet);
        return rewards;
    });
}
