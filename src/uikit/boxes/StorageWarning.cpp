#include "uikit/boxes/StorageWarning.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceChange.h"
#include "model/city/Storage.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

/// Grain and iron for which there is no room, with their names.
std::string describeLost(const Rewards& gains) {
    std::string lost;
    for (const Reward& gain : gains) {
        const auto* resource = std::get_if<RsType>(&gain.what);
        if (resource == nullptr || !checkStorageOverbrim(*resource, gain.amount)) continue;
        const int64_t room = std::max<int64_t>(getStorageMax() - getHeld(*resource), 0);
        lost += (lost.empty() ? "" : ", ") + getRewardName(gain) + " " + std::to_string(gain.amount - room);
    }
    return lost;
}

}  // namespace

BMMessageBox* takeIntoStorage(const Rewards& gains, const Callback<>& take, const std::string& warning) {
    const std::string lost = describeLost(gains);
    if (lost.empty()) {
        take();
        return nullptr;
    }
    BMMessageBox* box = BMMessageBox::show({.title = TranslateUI(Text::StorageFull),
                                            .text = formatStr(TranslateUI(Text::LostOf), lost) + "\n" + warning,
                                            .ok = {take.owner(), [take] { take(); }}});
    const Ref<Building> storage(CityHelper::getBuildingByType(iTYPE_TOWN_STORAGE));
    if (box != nullptr && storage != nullptr && findMissing(*storage).what.empty())
        box->addWay(TranslateUI(Text::EnlargeStorage),
                    {getPopupLayer(), [storage] { openScreen("BuildUpgradeLayer", storage, {}); }});
    return box;
}
