/*
 * Compares gains with the room left in the storage and asks the player before a loss of grain or
 * iron that matters. Both entry points work out the losses first; if nothing stands in the way,
 * they run the callback at once and return null. Otherwise a message box names the losses, keeps
 * the callback for its button, and may lead to a larger storage.
 */
#include "uikit/boxes/StorageWarning.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "localdb/Texts.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceChange.h"
#include "model/city/Storage.h"
#include "model/city/UpgradeCost.h"
#include "uikit/Missing.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

/// So small a part of what the storage holds nobody misses.
constexpr int64_t kTrifle = 50;

/// Grain and iron for which there is no room.
Rewards findLost(const Rewards& gains) {
    Rewards lost;
    for (const Reward& gain : gains) {
        const auto* resource = std::get_if<RsType>(&gain.what);
        if (resource == nullptr || !checkStorageOverbrim(*resource, gain.amount)) continue;
        // With 900 of 1000 held, a gain of 300 finds room for 100 and loses 200. Stock above the
        // limit counts as no room, so the whole gain is lost.
        const int64_t room = std::max<int64_t>(getStorageMax() - getHeld(*resource), 0);
        lost.push_back({*resource, gain.amount - room});
    }
    return lost;
}

std::string describe(const Rewards& lost) {
    std::string text;
    for (const Reward& one : lost) text += (text.empty() ? "" : ", ") + getRewardName(one) + " " + num2str(one.amount);
    return formatStr(TranslateUI(Text::LostOf), text);
}

/// What the next level has room for and costs, and the way to it; or what is missing for that.
void offerLargerStorage(BMMessageBox& box) {
    const Ref<Building> storage(CityHelper::getBuildingByType(iTYPE_TOWN_STORAGE));
    const int level = storage != nullptr ? storage->getNextLevel() : 0;
    const auto* next = dynamic_cast<const TownStorage*>(getBuildings(iTYPE_TOWN_STORAGE, level));
    const auto cost = storage != nullptr ? getUpgradeCost(*storage) : std::nullopt;
    // The box gets no extra button unless there is a storage building, a known cost and a next
    // level that holds more than now.
    if (next == nullptr || !cost || next->getStorageMax() <= getStorageMax()) return;
    const Missing missing = findMissing(*storage);
    if (!missing.what.empty()) {
        if (missing.way) box.addWay(missing.why, missing.way);
        return;
    }
    // The callback holds a Ref, so the building stays alive as long as the box can open its
    // upgrade.
    box.addWay(formatStr(TranslateUI(Text::LargerStorage), level, num2str(next->getStorageMax() - getStorageMax()),
                         num2str(cost->grain), num2str(cost->iron)),
               {getPopupLayer(), [storage] { openScreen("BuildUpgradeLayer", storage); }}, TranslateUI(Text::Upgrade),
               ButtonRank::Main);
}

}  // namespace

BMMessageBox* takeIntoStorage(const Rewards& gains, const Callback<>& take, const std::string& warning) {
    const Rewards lost = findLost(gains);
    if (lost.empty()) {
        take();
        return nullptr;
    }
    // The list isn't empty here and findLost() fills it with RsType alone, so front() and std::get
    // both succeed.
    BMMessageBox* box = BMMessageBox::show({.title = TranslateUI(Text::StorageFull),
                                            .emblem = getResourceEmblem(std::get<RsType>(lost.front().what)),
                                            .text = describe(lost) + "\n" + warning,
                                            .button = TranslateUI(Text::TakeAnyway),
                                            .rank = ButtonRank::Act,
                                            .ok = {take.owner(), [take] { take(); }}});
    if (box != nullptr) offerLargerStorage(*box);
    return box;
}

BMMessageBox* claimIntoStorage(const Rewards& gains, const Callback<>& take) {
    const Rewards lost = findLost(gains);
    // With room for 10000 in all, a loss of 200 is a trifle and 201 is not; a single greater loss
    // brings up the question.
    const auto isTrifle = [](const Reward& one) { return kTrifle * one.amount <= getStorageMax(); };
    if (!std::ranges::all_of(lost, isTrifle)) return takeIntoStorage(gains, take);
    take();
    return nullptr;
}
