#include "welfare/GiftFriends.h"

#include "base/Format.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "welfare/GiftChests.h"

Ref<Sprite> GiftFriends::makePicture(int index) const {
    return createGiftChest(index);
}

std::string GiftFriends::getGoal(int /*index*/, int demand) const {
    return formatStr(TranslateUI(Text::FriendsToInvite), demand);
}

std::string GiftFriends::getIntroduction() const {
    return TranslateUI(Text::YourInvitationCode) + asWritten(getMyRole()->getInviteNo());
}

std::string GiftFriends::getReached(const Gift& progress) const {
    return formatStr(TranslateUI(Text::FriendsInvited), progress.getInvite());
}
