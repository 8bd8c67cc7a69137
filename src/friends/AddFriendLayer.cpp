/*
 * Offers lords whom the player can ask for friendship, either proposed by the server or searched
 * by name. Both kinds of answer are turned into Candidates by readStranger and shown by one
 * Finder, which calls back into this layer to refresh, search and ask. The Finder has to exist
 * before an answer arrives, since the answers write to it directly. After a request for
 * friendship, the lord's entry is marked by his id.
 */
#include "friends/AddFriendLayer.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/world/Friendship.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Finder.h"

namespace {

// Tell the server that it is for a friendship, not for the alliance.
constexpr int kProposedAsFriends = 0;
constexpr int kSearchedAsFriend = 2;

/// Short names are searched for, too. The limit is one of bytes.
bool isLordsName(std::string_view name) {
    // Counted in bytes because size() is. In UTF-8, 18 bytes hold 18 Latin letters but only six
    // characters of three bytes each.
    constexpr size_t kLongest = 18;
    const bool isOne = !name.empty() && name.size() <= kLongest;
    if (!isOne) showWarning(TranslateUI(Text::EnterNameToSearch));
    return isOne;
}

/// The server tells of lords whom it proposes as it does of those that were searched.
template <class Info>
Candidate readStranger(const Info& info) {
    // A template, because the two answers carry different message types with the same accessors. A
    // request type of 1 means that this lord has been asked already; other values leave him open
    // to be asked.
    return {info.roleid(), info.name(), std::to_string(info.level()),
            info.requesttype() == 1 ? Candidate::WasAsked : Candidate::CanBeAsked};
}

}  // namespace

bool AddFriendLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::AddFriends)}).board;
    m_pFinder =
        Finder::addTo(board, {.note = TranslateUI(Text::LevelColumn),
                              .placeholder = TranslateUI(Text::EnterAName),
                              .nothing = {TranslateUI(Text::NoLordFound), TranslateUI(Text::LookForAnotherLord)},
                              .ask = TranslateUI(Text::AddFriend),
                              .asked = TranslateUI(Text::Requested),
                              .named = Thing::AskForFriendship,
                              .refresh = {this, &AddFriendLayer::reqUpdateSystem},
                              .isSearchable = isLordsName,
                              .search = {this, &AddFriendLayer::reqSearchFriend},
                              .act = {this, &AddFriendLayer::reqApplyFriend}});
    // Without a finder the page has nothing to show, so init fails.
    return m_pFinder != nullptr;
}

void AddFriendLayer::reqUpdateSystem() {
    request(this, "systemCommendRole", {getMyRoleId(), kProposedAsFriends}, &AddFriendLayer::respUpdateSystem);
}

void AddFriendLayer::respUpdateSystem(const systemCommendRole& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    // Collected first and shown in one go, so the finder gets the whole proposal at once.
    std::vector<Candidate> found;
    for (const auto& info : result.commendroleinfo()) found.push_back(readStranger(info));
    m_pFinder->show(found);
}

void AddFriendLayer::reqSearchFriend(const std::string& name) {
    request(this, "searchRole", {getMyRoleId(), name, kSearchedAsFriend}, &AddFriendLayer::respSearchFriend);
}

void AddFriendLayer::respSearchFriend(const searchRole& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    // Success with an empty result still means that nobody was found. Returning here keeps the
    // list as it was and protects the access to element 0 below.
    if (result.searchroleinfo().empty()) return showWarning(TranslateUI(Text::NoLordFound));
    // Takes the first hit alone, even if the answer holds more.
    m_pFinder->show({readStranger(result.searchroleinfo(0))});
}

void AddFriendLayer::reqApplyFriend(int64_t roleId) {
    // The status alone does not tell who was asked, so the id travels along in the lambda.
    askForFriendship(roleId, {this, [this, roleId](int status) { respApplyFriend(roleId, status); }});
}

void AddFriendLayer::respApplyFriend(int64_t roleId, int status) {
    // kAskedAlready marks the lord too, since a request to him exists either way. It is still
    // reported by the next line, and the toast is kept for a request that has just been sent.
    if (status == iSUCCESS || status == kAskedAlready) m_pFinder->markAsked(roleId);
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::Sent));
}
