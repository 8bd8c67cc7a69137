/*
 * Registers the five screens of the friends' folder under fixed names.
 */
#include "friends/FriendScreens.h"

#include "friends/AddFriendLayer.h"
#include "friends/AnswerFriend.h"
#include "friends/EnemyLayer.h"
#include "friends/FriendLayer.h"
#include "friends/MessageDisposelLayer.h"
#include "uikit/Screens.h"

void registerFriendScreens() {
    // Each string repeats its class name. Whoever opens a screen by name must use the same
    // spelling, as in MessageDisposelLayer.
    registerScreen<FriendLayer>("FriendLayer");
    registerScreen<AddFriendLayer>("AddFriendLayer");
    registerScreen<AnswerFriend>("AnswerFriend");
    registerScreen<EnemyLayer>("EnemyLayer");
    registerScreen<MessageDisposelLayer>("MessageDisposelLayer");
}
