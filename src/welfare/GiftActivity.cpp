/*
 * Gives the page of daily chests its pictures and words; goals and progress are both written as
 * percentages, so a demand of 60 reads "60%".
 */
#include "welfare/GiftActivity.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "welfare/GiftChests.h"

Ref<Sprite> GiftActivity::makePicture(int index) const {
    return createGiftChest(index);
}

std::string GiftActivity::getGoal(int /*index*/, int demand) const {
    return formatStr("%d%%", demand);
}

std::string GiftActivity::getIntroduction() const {
    return TranslateUI(Text::AboutDailyChests);
}

std::string GiftActivity::getReached(const Gift& progress) const {
    return TranslateUI(Text::PointsToday) + formatStr("%d%%", progress.getActivity());
}
