/*
 * Runs the chat window: one input bar shared by two tabs, each with its own list of messages.
 * getChannel tells which tab is chosen and needs m_pPages; getList also needs that page to be
 * filled. A message goes from limitText, which keeps it within its bytes, through callSendMsg to
 * the server, and a good answer in respSendChatMsg starts that channel's cooldown. Each second
 * refreshSending derives from alliance and cooldown whether the box is open. Taps on rows, links
 * and banners come back from the lists, and keyboard notices move bar and list together.
 */
#include "chat/ChatRoomLayer.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "engine/controls/EditBox.h"
#include "engine/core/Utf8.h"
#include "engine/render/Sprite.h"
#include "engine/touch/Keyboard.h"
#include "localdb/Texts.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/social/SensitiveWords.h"
#include "session/Responser.h"
#include "uikit/Addressee.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

/// In bytes, as the server counts.
constexpr size_t kLongestMessage = 132;
// Counted down by ticks that don't start with the answer, so the real wait is between 4 and 5
// seconds.
constexpr int kSecondsBetween = 5;
/// Of the board.
constexpr float kListWidth = 0.96f;
/// In the pixels of pictures.
constexpr float kAboveInput = 12;
/// Of the page: the way to those who talk there.
constexpr float kJoinY = 0.8f;
constexpr int kWorldTab = 0;
constexpr int kAllianceTab = 1;

/// Tells the mission that waits for it, whether the room is open by then or not.
void finishGreeting(int channel) {
    if (MissionManager* missions = MissionManager::sharedInstance()) {
        // The mission learns the channel as a number: 2 for the alliance, 1 for the world.
        missions->testFinish("sendMessage", {.value = channel == MessageScrollLayer::kAlliance ? 2 : 1});
    }
}

}  // namespace

bool ChatRoomLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_CHAT_ROOM);
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Chat), .ground = "ground/camp.png"});
    addMsgEditBox();
    // addList measures the lists against the bar, so the bar must be there before the tabs.
    if (m_pInput == nullptr) return false;
    const auto fill = [this](Channel channel) {
        return Callback<Node*>(this, [this, channel](Node* tab) { addList(tab, channel); });
    };
    const Callback<Node*> back(this, [this](Node*) { eventChannelChosen(); });
    m_pPages =
        TabPages::addTo(page.board, {{TranslateUI(Text::WorldChannel), fill(MessageScrollLayer::kWorld), back},
                                     {TranslateUI(Text::AllianceChannel), fill(MessageScrollLayer::kAlliance), back}});
    if (m_pPages == nullptr) return false;
    // He may have tapped what was said last.
    const Ref<MessageInfo>& last = MessageSequenceMgr::sharedInstance().getCurrentMsgInfo();
    // Chosen before the pointer and the box are set up below, as both depend on the channel.
    if (last != nullptr && last->getType() == MessageScrollLayer::kAlliance) m_pPages->choose(kAllianceTab);
    leadToGreeting();
    refreshSending();
    schedule({this, &ChatRoomLayer::timeUpdate}, {.every = 1});
    return true;
}

void ChatRoomLayer::addMsgEditBox() {
    const Ref<Sprite> bar = Sprite::create("SecondUIBG/liaotianshurudi.png");
    if (bar == nullptr) return;
    m_pInput = add(bar, {.at = {getWidth() / 2, 0.9f * bar->getHeight()}, .z = 1});
    nameThing(*m_pInput, Thing::Writing);
    m_pBox = m_pInput->add(EditBox::create({.size = {0.8f * bar->getWidth(), bar->getHeight()},
                                            .placeholder = TranslateUI(Text::WriteChatMessage),
                                            .placeholderColor = kOnBoard.wanted,
                                            .maxLength = static_cast<int>(kLongestMessage),
                                            .began = {this, [this] { showEdited(true); }},
                                            .changed = {this, &ChatRoomLayer::limitText},
                                            .ended = {this, [this] { showEdited(false); }}}),
                           {.at = bar->at(0.02f, 0.5f), .anchor = {0, 0.5f}});
    m_pSend = uiAddButton(
        m_pInput, makeButton({.normal = "SecondUIBtn/liaotianfasongn.png"}, {this, &ChatRoomLayer::callSendMsg}), 0.91f,
        0.5f);
}

void ChatRoomLayer::addList(Node* page, Channel channel) {
    const float top = 0.99f * page->getHeight();
    // The bar's upper edge is brought into the page's coordinates, as the two hang in different
    // nodes.
    const float bottom = page->toNode(m_pInput->toWorld(m_pInput->at(0, 1))).y + BMLayout::toUnits(kAboveInput);
    // The callbacks go in the order of ChatMsgItemLayer::Calls: tapped, located, met.
    page->add(
        MessageScrollLayer::create(
            channel, {kListWidth * page->getWidth(), top - bottom},
            {{this, &ChatRoomLayer::callMessage}, {this, &ChatRoomLayer::callLink}, {this, &ChatRoomLayer::showLord}}),
        {.at = {(1 - kListWidth) / 2 * page->getWidth(), bottom}});
    if (channel == MessageScrollLayer::kAlliance) {
        m_pJoin = uiAddButton(page, TranslateUI(Text::FindAlliance), 0.5f, kJoinY, {this, openAlliance},
                              ButtonSize::LLL, ButtonRank::Main);
    }
    // A page filled while TabPages::addTo still runs finds m_pPages unset, and getChannel would
    // follow a null pointer; init does this work itself afterwards. A page filled later is set up
    // here.
    if (m_pPages != nullptr) eventChannelChosen();
}

// The pointer is made when first needed and then kept; once nothing is wanted, it points at
// nothing. In the alliance channel it shows the send button, elsewhere the way to that tab.
void ChatRoomLayer::leadToGreeting() {
    const bool isWanted = isMissionOpen(kGreetOthers) && getMyRole()->getAllianceId() != 0;
    if (isWanted && m_pPointer == nullptr) m_pPointer = add(RookieGuide::create(), {.z = 2});
    if (m_pPointer == nullptr) return;
    const bool isThere = getChannel() == MessageScrollLayer::kAlliance;
    m_pPointer->pointAt(!isWanted ? nullptr : isThere ? m_pSend : m_pPages->getTab(kAllianceTab));
    // He can send it as it is, or write something else.
    if (!isWanted || !isThere || !m_pBox->getText().empty()) return;
    m_pBox->setText(TranslateUI(Text::HelloEverybody));
    // Kept in step by hand, as limitText goes back to this text when an insertion is too long.
    m_oStrText = m_pBox->getText();
}

ChatRoomLayer::Channel ChatRoomLayer::getChannel() const {
    return m_pPages->getChosen() == kAllianceTab ? MessageScrollLayer::kAlliance : MessageScrollLayer::kWorld;
}

// Finds the list by the tag that MessageScrollLayer::init gives it. The chosen page must have been
// filled by addList before.
MessageScrollLayer& ChatRoomLayer::getList() const {
    const int tag = getChannel() == MessageScrollLayer::kAlliance ? iTAG_ALLIANCE_CHAT : iTAG_WORLD_CHAT;
    return *m_pPages->getPage(m_pPages->getChosen())->child<MessageScrollLayer>(tag);
}

void ChatRoomLayer::eventChannelChosen() {
    leadToGreeting();
    // The keyboard may have come or gone while another list was chosen. liftEdge takes the whole
    // height, not a step, so an edge that stands right already doesn't move.
    getList().liftEdge(m_fLifted);
    refreshSending();
}

// What the player reads.

void ChatRoomLayer::callMessage(ChatMsgItemLayer* row) {
    MessageScrollLayer& list = getList();
    list.choose(row);
    const int64_t roleId = row->getMessage()->getRoleId();
    // Any row can be lit, but the menu is only for what another lord has said.
    if (!row->isChat() || roleId == getMyRoleId()) return;
    // While it is held the list takes in no news, so the row stays beside its menu until release
    // lets go.
    list.hold(true);
    const auto befriend = [roleId] { Responser::createInstance()->reqApplyFriend(roleId); };
    const auto showCard = [this, roleId] { showLord(roleId); };
    const auto write = [this, name = row->getMessage()->getRoleName()] { callMail(name); };
    const auto release = [&list] {
        list.choose(nullptr);
        list.hold(false);
    };
    RowMenu::open(this, *row,
                  {.actions = {{TranslateUI(Text::AddFriendInChat), {this, befriend}},
                               {TranslateUI(Text::Profile), {this, showCard}},
                               {TranslateUI(Text::Mail), {this, write}}},
                   .closed = {&list, release}});
}

void ChatRoomLayer::showLord(int64_t roleId) {
    Responser::reqGetRoleInfo(this, roleId);
}

void ChatRoomLayer::callMail(const std::string& name) {
    closeScreen(this);
    openScreen("EmailSendlayer", Addressee{name});
}

void ChatRoomLayer::callLink(int64_t nodeId) {
    // On another map the room goes with its scene.
    if (showNode(nodeId)) closeScreen(this);
}

// What he writes.

void ChatRoomLayer::limitText() {
    const std::string& typed = m_pBox->getText();
    if (typed.size() > kLongestMessage) {
        // At its end a long text is cut; in its middle nothing more fits in.
        const bool isLonger = typed.starts_with(m_oStrText);
        m_pBox->setText(isLonger ? std::string(utf8::cut(typed, kLongestMessage)) : m_oStrText);
    }
    m_oStrText = m_pBox->getText();
}

void ChatRoomLayer::showEdited(bool isEdited) {
    // The box is made before the tabs are.
    if (m_pPages == nullptr) return;
    // What is meant for one channel doesn't get into the other one.
    m_pPages->getTab(m_pPages->getChosen() == kWorldTab ? kAllianceTab : kWorldTab)->setEnabled(!isEdited);
    if (isEdited) getList().scrollToNewest();
}

void ChatRoomLayer::callSendMsg() {
    const std::string text = m_pBox->getText();
    if (text.empty()) return showWarning(TranslateUI(Text::EnterChatText));
    const std::string clean = SensitiveWords::sharedInstance()->filterSensitiveWord(text);
    const Channel channel = getChannel();
    // The answer carries the text as typed, not the filtered one, because respSendChatMsg compares
    // it with the box.
    const Callback<int> answered(this, [this, channel, text](int status) { respSendChatMsg(channel, text, status); });
    // Cut once more, since the filter may have changed the length. The last call holds the channel
    // but not the room, so it doesn't need the room to be open.
    requestChange("sendMessage", {getMyRoleId(), channel, std::string(utf8::cut(clean, kLongestMessage))}, answered,
                  [channel] { finishGreeting(channel); });
}

void ChatRoomLayer::respSendChatMsg(Channel channel, const std::string& typed, int status) {
    // On failure text and cooldown stay as they are, so he can try again.
    if (status != iSUCCESS) return alertRespInfo(status);
    // After a late answer he may have begun another one.
    if (m_pBox->getText() == typed) {
        m_pBox->setText("");
        m_oStrText.clear();
    }
    leadToGreeting();
    // The channel written to must wait, even if he has gone to the other tab since. The comparison
    // serves as index: false is 0, the world, and true is 1, the alliance.
    m_arrCooldown[channel == MessageScrollLayer::kAlliance] = kSecondsBetween;
    // Stands until the next timeUpdate, which takes the 5 down to 4 and shows that.
    if (channel == getChannel()) setSendMsgSwitch(false, TranslateUI(Text::Sending));
}

void ChatRoomLayer::timeUpdate() {
    for (int& seconds : m_arrCooldown) seconds = std::max(0, seconds - 1);
    refreshSending();
}

// Looks at the alliance before the cooldown, as waiting doesn't help whoever has none. Since
// timeUpdate comes here each second, joining one shows without reopening the room.
void ChatRoomLayer::refreshSending() {
    const bool isAlliance = getChannel() == MessageScrollLayer::kAlliance;
    // Taken back first; only the case without an alliance sets it again.
    m_pSend->setRefusal({});
    const bool isStranger = getMyRole()->getAllianceId() == 0;
    if (m_pJoin != nullptr) m_pJoin->setVisible(isStranger);
    if (isAlliance && isStranger) {
        setSendMsgSwitch(false, TranslateUI(Text::JoinAllianceToChat));
        return refuse(*m_pSend, missAlliance(Text::JoinAllianceToChat));
    }
    const int seconds = m_arrCooldown[isAlliance];
    if (seconds > 0) return setSendMsgSwitch(false, formatStr(TranslateUI(Text::CanWriteAgainIn), seconds));
    setSendMsgSwitch(true, TranslateUI(Text::WriteChatMessage));
}

void ChatRoomLayer::setSendMsgSwitch(bool isOn, const std::string& placeholder) {
    // Box and button are switched together, so the box's state speaks for both. As this is asked
    // each second, only what differs is set.
    if (m_pBox->isEnabled() != isOn) {
        m_pBox->setEnabled(isOn);
        setUsable(m_pSend, isOn);
    }
    if (m_pBox->getPlaceholder() != placeholder) m_pBox->setPlaceholder(placeholder);
}

void ChatRoomLayer::keyboardWillShow(const KeyboardNotice& notice) {
    // Where the bar stands without any lift. With its edge at 20 and a keyboard of 300 it rises by
    // 280; if the keyboard then grows to 340, 300 - 280 gives 20 again, and the lift becomes 320.
    const float bottom = m_pInput->getBoundingBox().y - m_fLifted;
    lift(std::max(notice.height - bottom, 0.0f), notice.seconds);
}

void ChatRoomLayer::keyboardWillHide(const KeyboardNotice& notice) {
    lift(0, notice.seconds);
}

void ChatRoomLayer::lift(float height, float seconds) {
    // Moves by the difference between new and old lift: from 280 to 0 is a step of -280. The bar
    // glides, while the list's edge jumps at once.
    m_pInput->run(moveBy(seconds, {0, height - std::exchange(m_fLifted, height)}));
    getList().liftEdge(height);
}
