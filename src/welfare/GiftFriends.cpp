#include "welfare/GiftFriends.h"

#include "base/Format.h"
#include "engine/text/Marks.h"
#include "localdb/TextConfig.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "welfare/GiftChests.h"

Ref<Sprite> GiftFriends::makePicture(int index) const {
    return createGiftChest(index);
}

std::string GiftFriends::getGoal(int /*index*/, int demand) const {
    return formatStr(TextConfig::getText(TextFile::Gift, 10), demand);
}

std::string GiftFriends::getIntroduction() const {
    return TextConfig::getText(TextFile::Gift, 9) + asWritten(getMyRole()->getInviteNo());
}

std::string GiftFriends::getReached(const Gift& progress) const {
    return formatStr(TextConfig::getText(TextFile::Gift, 32), progress.getInvite());
}
