/*
 * Sends the player's friend requests and his answers to those of others. An answer also takes the
 * request out of the message centre and refreshes the badges.
 */
#include "model/world/Friendship.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/guide/MissionManager.h"
#include "model/social/Badges.h"
#include "model/social/MessageCentre.h"

void askForFriendship(int64_t roleId, const Callback<int>& answered) {
    requestChange("applyAddFriend", {getMyRoleId(), roleId}, answered, [] {
        if (MissionManager* missions = MissionManager::sharedInstance()) missions->testFinish("applyAddFriend");
    });
}

void answerFriendRequest(int64_t roleId, bool accepts, const Callback<int>& answered) {
    const auto settle = [roleId] {
        MessageCentre::sharedInstance().removeFriendApply(roleId);
        refreshBadges();
    };
    // The number sent runs against the flag: 0 accepts, 1 refuses.
    requestChange("confirmAddFriend", {getMyRoleId(), roleId, accepts ? 0 : 1}, answered, settle, kRequestIsGone);
}
