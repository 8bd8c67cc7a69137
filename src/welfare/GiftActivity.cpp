#include "welfare/GiftActivity.h"

#include "base/Format.h"
#include "localdb/TextConfig.h"
#include "welfare/GiftChests.h"

Ref<Sprite> GiftActivity::makePicture(int index) const {
    return createGiftChest(index);
}

std::string GiftActivity::getGoal(int /*index*/, int demand) const {
    return formatStr("%d%%", demand);
}

std::string GiftActivity::getIntroduction() const {
    return TextConfig::getText(TextFile::Gift, 6);
}

std::string GiftActivity::getReached(const Gift& progress) const {
    return TextConfig::getText(TextFile::Gift, 7) + formatStr("%d%%", progress.getActivity());
}
