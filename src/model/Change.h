#pragma once

#include "engine/core/Callback.h"
#include "net/Request.h"

/// What the template below becomes. Settle hears the status, and the reply that came with it.
bool sendChange(MessageName message, const Operands& operands,
                const std::function<void(int status, const args& reply)>& settle);

/// Asks the server for something that changes the model. The session asks, so that an answer counts also when its
/// screen is closed by then; the screen hears how it went.
///
///     requestChange("declareWar", {getMyRoleId(), roleId}, answered, [=] { addEnemy(roleId, roleName); });
///
/// Apply runs when the server has done it, and takes the reply if it wants to, as a handler of request does. Where a
/// reply may turn out unusable, it returns the status that the screen hears: iSUCCESS or kUnanswered. A callback with a
/// second value hears what apply returns, and an empty one after a refusal.
///
/// The screen tells the player of a refusal, and switches on again what it switched off whatever the status is. After
/// kUnanswered a late answer may follow: it is applied and told like any other.
///
/// An attempt that the server has made, but that failed, may change the model too: its status comes last.
///
/// Tells whether the request went out.
template <class... Value, class Apply>
bool requestChange(MessageNameFor<Apply> message, const Operands& operands, const Callback<int, Value...>& answered,
                   Apply apply, int failed = iSUCCESS) {
    static_assert(sizeof...(Value) <= 1);
    const auto run = readingEnvelope(std::move(apply));
    return sendChange(message, operands, [answered, run, failed](int status, const args& reply) {
        if (status != iSUCCESS && status != failed) {
            answered(status, Value()...);
        } else if constexpr (sizeof...(Value) > 0) {
            answered(status, run(reply));
        } else if constexpr (std::is_void_v<decltype(run(reply))>) {
            run(reply);
            answered(status);
        } else {
            answered(run(reply));
        }
    });
}
