/*
 * Shows the player's friends and leads on to three further screens: looking for new friends,
 * answering requests, and the enemies. The list itself comes from SidekickLayer, set up by the
 * kFriends table; this class adds the row of buttons below it. The list is refreshed when a
 * request is accepted here or when somebody answers the player's own. The number on the requests
 * button follows the MessageCentre.
 */
#include "friends/FriendLayer.h"

#include "friends/AddFriendLayer.h"
#include "friends/AnswerFriend.h"
#include "friends/EnemyLayer.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "model/social/MessageCentre.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/Buttons.h"

namespace {

// Has to fit into the room that kFriends keeps free below the wall: the buttons stand at 0.05, the
// count at 0.12, and the wall begins at 0.15.
constexpr float kFriendButtons = 0.05f;

// Three portraits stand in a line. The face spans 0.12 to 0.88 across, so it is centred, and its
// foot at 0.37 leaves room for the name at 0.255 and the facts at 0.125.
const SidekickKind kFriends{.id = 1,
                            .title = Text::Friends,
                            .help = Text::HelpOnFriends,
                            .none = Text::NoFriendsYet,
                            .hint = Text::HowToGetFriends,
                            .remove = Text::RemoveFriend,
                            .removed = Text::FriendRemoved,
                            .removal = "deleteSidekick",
                            .getExtraRoom = [](const BaseVip& vip) { return vip.getCountFriend(); },
                            .tellsPresence = true,
                            .below = 0.15f,
                            .count = 0.12f,
                            .wall = {.ground = "ground/feast.png",
                                     .frame = "friend/portrait.png",
                                     .inLine = 3,
                                     .face = {0.12f, 0.37f, 0.76f, 0.565f},
                                     .name = 0.255f,
                                     .facts = 0.125f,
                                     .letters = 32}};

}  // namespace

bool FriendLayer::init() {
    // The base must come first, as the buttons below are added to the board that it provides.
    if (!SidekickLayer::init(kFriends)) return false;
    Node* board = getBoard();
    nameThing(*uiAddButton(board, TranslateUI(Text::AddFriendInChat), 0.2f, kFriendButtons,
                           {this, &FriendLayer::addFriendLayer}, ButtonSize::L, ButtonRank::Main),
              Thing::AddFriends);
    // Kept in a member because its number changes later, unlike the other two buttons.
    m_pRequests = uiAddButton(board, TranslateUI(Text::Requests), 0.5f, kFriendButtons,
                              {this, &FriendLayer::callAnswerFriend}, ButtonSize::L);
    uiAddButton(board, TranslateUI(Text::EnemiesOfFriends), 0.8f, kFriendButtons, {this, &FriendLayer::addEnemyLayer},
                ButtonSize::L);
    // Called once by hand, since the event tells only of later changes.
    refershFriendApplyCount();
    observe(this, "event_refresh_icon_count", &FriendLayer::refershFriendApplyCount);
    // Somebody has answered the player's request.
    observe(this, "event_friend_email", [this] { refresh(); });
    return true;
}

void FriendLayer::refershFriendApplyCount() {
    showMessageCount(m_pRequests, MessageCentre::sharedInstance().getFriendApplyCount());
}

void FriendLayer::addFriendLayer() {
    openScreen(AddFriendLayer::create(), {.in = this, .covers = true});
}

void FriendLayer::callAnswerFriend() {
    const Ref<AnswerFriend> requests = AnswerFriend::create();
    // Set before the screen opens, so that a friend accepted there appears in the list behind it.
    requests->setBefriended({this, [this] { refresh(); }});
    openScreen(requests, {.in = this, .covers = true});
}

void FriendLayer::addEnemyLayer() {
    openScreen(EnemyLayer::create(), {.in = this, .covers = true});
}
