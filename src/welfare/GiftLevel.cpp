/*
 * Supplies the page of level gifts with its scene, pictures and texts. Gifts lie ten levels apart,
 * and the table of shown goods has one entry for each, so its length also sets the last level: 12
 * entries end at 120.
 */
#include "welfare/GiftLevel.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/activities/GiftOffers.h"
#include "uikit/people/LordParts.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

/// The finest thing in each gift.
constexpr int kShownProps[] = {15002, 15003, 15051, 15007, 15052, 15006, 15053, 15001, 15030, 15054, 15028, 15031};

}  // namespace

std::string GiftLevel::getScene() const {
    return "vista/gifts_levels_" + getOwnLook() + ".png";
}

Ref<Sprite> GiftLevel::makePicture(int index) const {
    return getGoodsIconSP(kShownProps[index]);
}

// The level follows from the place alone: index 0 is level 10, index 11 is level 120.
std::string GiftLevel::getGoal(int index, int /*demand*/) const {
    return formatStr(TranslateUI(Text::LordLevelOfGift), 10 * (index + 1));
}

std::string GiftLevel::getIntroduction() const {
    return TranslateUI(Text::AboutLevelGifts);
}

// The first gift that can be claimed goes before what is still ahead.
std::string GiftLevel::getReached(const Gift& progress) const {
    const std::vector<GiftOffer> offers = getGiftOffers(GiftKind::Level, progress);
    const auto ready = std::ranges::find(offers, GiftStatus::CanGet, &GiftOffer::status);
    if (ready != offers.end()) return formatStr(TranslateUI(Text::LevelGiftReady), ready->demand);
    // Whole division finds the next step: level 37 gives 40, and 40 gives 50. From 120 on the
    // result exceeds the last gift, and the lord's own level is shown instead.
    const int next = 10 * (progress.getLevel() / 10 + 1);
    const bool isLast = next > 10 * static_cast<int>(std::size(kShownProps));
    return formatStr(TranslateUI(isLast ? Text::LordLevelOfGift : Text::NextLevelGift),
                     isLast ? progress.getLevel() : next);
}
