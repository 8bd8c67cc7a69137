#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "localdb/Texts.h"
#include "model/shop/Reward.h"

class BMMessageBox;

/// Runs the function at once, or when the player agrees to lose what his storage can't hold of the grain and iron. The
/// question leads to a larger storage, too. Gives it back, if any.
///
///     takeIntoStorage({{RsType::Grain, 500}}, {this, &ResourceSellLayer::callConfirmTrade});
BMMessageBox* takeIntoStorage(const Rewards& gains, const Callback<>& take,
                              const std::string& warning = TranslateUI(Text::StorageCantHoldThis));
/// The same for a reward that is his in any case: he is asked only when he would miss what is lost.
BMMessageBox* claimIntoStorage(const Rewards& gains, const Callback<>& take);
