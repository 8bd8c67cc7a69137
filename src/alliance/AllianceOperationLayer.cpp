/*
 * Builds the foot of the alliance's home screen: two lines of picture buttons from one table, and
 * a bubble with further actions from another. A door either opens a screen by name or calls a
 * method, and the bubble offers what the player's office allows at that moment. The lines are
 * built first, because they store the buttons on which the counts are shown later. Two events keep
 * those counts up to date, and closing a screen opened from here posts a third that asks for a
 * refresh of the alliance.
 */
#include "alliance/AllianceOperationLayer.h"

#include <optional>
#include <span>
#include <utility>
#include <vector>

#include "alliance/Membership.h"
#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "model/alliance/WaitingRequests.h"
#include "uikit/Addressee.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/EvenLetters.h"

namespace {

constexpr int kHighestAllianceLevel = 10;
/// The state of an alliance that is about to end.
constexpr int kDisbandRuns = 1;

// In the pixels of pictures, from the window's foot.
/// The ways that matter most are gates, in the upper line. Whoever needs help comes first.
constexpr size_t kGates = 3;
// Shares of the screen's width that add up to 1, one for each gate. Whoever changes kGates has to
// change them too.
constexpr float kGateShares[kGates] = {0.26f, 0.48f, 0.26f};
struct Line {
    float foot;
    float height;
    /// What is left between two of them.
    float gap;
};
// Gates reach from 104 to 268 and doors from 4 to 100, so 4 stay free below, between and above
// them within the 272 of kDoorsTop.
constexpr Line kGateLine{104, 164, 6};
constexpr Line kDoorLine{4, 96, 0};
// Of a door.
constexpr float kSignHeight = 0.58f;
constexpr float kSignMiddle = 0.64f;
constexpr float kDoorName = 0.18f;
constexpr float kGateName = 0.155f;
/// Side by side in the bubble.
constexpr size_t kOperationsInLine = 2;

/// A gate shows its own picture all over, and a door a sign on the beam.
Ref<Node> makeDoor(const char* picture, Size size, bool isGate) {
    const Ref<Node> door = Node::create();
    door->setContentSize(size);
    const Ref<Sprite> sign = Sprite::create(picture);
    // A missing picture leaves an empty door of full size, so the button keeps its place and its
    // name.
    if (sign == nullptr) return door;
    if (isGate) {
        // Width and height are stretched separately, so the picture fills the gate whatever its
        // proportions are; a door's sign keeps its own.
        sign->setScale(size.width / sign->getWidth(), size.height / sign->getHeight());
        door->add(sign, {.at = door->at(0.5f, 0.5f)});
    } else {
        door->add(sign, {.at = door->at(0.5f, kSignMiddle), .scale = kSignHeight * size.height / sign->getHeight()});
    }
    return door;
}

}  // namespace

/// A door of the hall, and the screen that lies behind it.
struct AllianceOperationLayer::Entry {
    Text caption;
    const char* picture;
    // Used only where act is null; an entry needs one of the two.
    const char* screen = nullptr;
    /// What else it does, and where the button is kept.
    void (AllianceOperationLayer::*act)() = nullptr;
    // Names the member of the layer that shall point to this door, for those that show a count
    // later.
    MenuItem* AllianceOperationLayer::*button = nullptr;
};
// Order matters: the first kGates entries become the gates and the others the doors, from left to
// right.
const AllianceOperationLayer::Entry AllianceOperationLayer::kEntries[] = {
    {Text::Members, "alliance/gate_members.png", "AllianceMemberLayer"},
    {Text::AllianceHelpEntry, "alliance/gate_help.png", "AllianceHelpLayer", nullptr, &AllianceOperationLayer::m_pHelp},
    {Text::AllianceMilitary, "alliance/gate_battles.png", "AllianceMilitaryInfoLayer"},
    {Text::Technology, "emblem/book.png", "AllianceTechLayer"},
    {Text::AllianceShopEntry, "vista/contribution.png", "AllianceMarket"},
    {Text::ManageAlliance, "emblem/crown.png", nullptr, &AllianceOperationLayer::callOperation,
     &AllianceOperationLayer::m_pOperations},
    {Text::AllianceMessages, "emblem/speech.png", "AllianceMessageLayer"},
    {Text::AllianceEventsEntry, "emblem/scroll.png", "AllianceEventLayer"},
};

/// A button of the bubble, and the right that it takes.
struct AllianceOperationLayer::Operation {
    Text caption;
    const char* emblem;
    void (AllianceOperationLayer::*act)();
    // Empty means that the action takes no special right.
    std::optional<AllianceRight> right = {};
    // False hides it from the leader, as with quitting.
    bool isForLeader = true;
    /// It ends the membership.
    bool isGrave = false;
};
// The bubble shows them in this order. How to join hangs on the same right as disbanding.
const AllianceOperationLayer::Operation AllianceOperationLayer::kOperations[] = {
    {Text::Donate, "emblem/coin.png", &AllianceOperationLayer::callDonate},
    {Text::MailToAll, "emblem/letter.png", &AllianceOperationLayer::callEmail},
    {Text::InviteEntry, "emblem/horn.png", &AllianceOperationLayer::callInvite, AllianceRight::Invite},
    {Text::JoinRequestsEntry, "emblem/people.png", &AllianceOperationLayer::callReqMgr, AllianceRight::AnswerRequests},
    {Text::Bulletin, "emblem/scroll.png", &AllianceOperationLayer::callModNotice, AllianceRight::EditBulletin},
    {Text::UpgradeAlliance, "emblem/star.png", &AllianceOperationLayer::callUpgrade, AllianceRight::Upgrade},
    {Text::HowToJoin, "emblem/lock.png", &AllianceOperationLayer::callSetAutoApply, AllianceRight::Disband},
    {Text::QuitAlliance, "emblem/boots.png", &AllianceOperationLayer::callQuit, {}, false, true},
    {Text::Disband, "emblem/flame.png", &AllianceOperationLayer::callDisband, AllianceRight::Disband, true, true},
};

bool AllianceOperationLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_ALLIANCE_HUB);
    // Has to come before refresh, which shows counts on m_pHelp and m_pOperations; both are null
    // until the doors exist.
    addDoors();
    refresh();
    observe(this, "event_alliance_changed", &AllianceOperationLayer::refresh);
    observe(this, "event_refresh_icon_count", &AllianceOperationLayer::refreshUnreadCount);
    return true;
}

void AllianceOperationLayer::addDoors() {
    // Added before the doors, so that it lies behind them.
    if (const Ref<Sprite> beam = Sprite::create("alliance/beam.png")) {
        beam->setScale(getWidth() / beam->getWidth(), BMLayout::toUnits(kDoorsTop) / beam->getHeight());
        add(beam, {.at = {0, 0}, .anchor = {0, 0}});
    }
    const std::span<const Entry> entries(kEntries);
    addLine(entries.first(kGates), true);
    addLine(entries.subspan(kGates), false);
}

void AllianceOperationLayer::addLine(std::span<const Entry> entries, bool areGates) {
    const Line& line = areGates ? kGateLine : kDoorLine;
    const float height = BMLayout::toUnits(line.height);
    const float y = BMLayout::toUnits(line.foot) + height / 2;
    float left = 0;
    std::vector<Label*> names;
    for (const Entry& entry : entries) {
        // Each pass adds exactly one name, so names.size() is the index of the current entry. On a
        // width of 1000 the gates get 260, 480 and 260, and five doors get 200 each.
        const float share = areGates ? kGateShares[names.size()] : 1 / static_cast<float>(entries.size());
        const float room = share * getWidth();
        const Size size{room - BMLayout::toUnits(line.gap), height};
        // A method wins over a screen. The screen's name is copied into the lambda, which outlives
        // this loop.
        const MenuItem::Call act = entry.act != nullptr
                                       ? MenuItem::Call(this, entry.act)
                                       : MenuItem::Call(this, [this, screen = entry.screen] { open(screen); });
        MenuItem* door = uiAddButton(this, makeButton({.normal = makeDoor(entry.picture, size, areGates)}, act),
                                     (left + room / 2) / getWidth(), y / getHeight());
        door->closeAutoMoveLabel();
        const TextStyle style{.font = "Title", .size = areGates ? 30.0f : 22.0f, .maxWidth = 0.92f * door->getWidth()};
        names.push_back(door->add(Label::create(TranslateUI(entry.caption), style),
                                  {.at = door->at(0.5f, areGates ? kGateName : kDoorName)}));
        // Writes the button into the member that the entry names, m_pHelp or m_pOperations.
        if (entry.button != nullptr) this->*entry.button = door;
        left += room;
    }
    // Called once the line is complete, since it needs all its names together.
    evenLetters(names);
}

// The new office is stored and compared with the old one in a single step. If they differ, an open
// bubble is closed before the counts are shown, because its buttons were chosen by the old rights.
void AllianceOperationLayer::refresh() {
    // Another office has other rights.
    if (std::exchange(m_iOffice, getMyOffice()) != getMyOffice()) RowMenu::closeOf(*this);
    refreshUnreadCount();
}

void AllianceOperationLayer::refreshUnreadCount() {
    const WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    // Who may not answer requests gets 0, however many are waiting.
    const int requests = hasMyOffice(AllianceRight::AnswerRequests) ? waiting.getAllianceRequestCount() : 0;
    // Its sign is small.
    showMessageCount(m_pOperations, requests, 0.72f);
    // The bubble is often closed, and then only the doors are brought up to date.
    if (const RowMenu* menu = RowMenu::of(*this)) {
        const std::vector<const Operation*> operations = getOperations();
        // Button i belongs to operation i because the bubble was built from the same list in the
        // same order. That holds only while getOperations gives what it gave at the opening.
        for (size_t i = 0; i < operations.size(); ++i) {
            if (operations[i]->right == AllianceRight::AnswerRequests) showMessageCount(menu->getButton(i), requests);
        }
    }
    showMessageCount(m_pHelp, waiting.getAllianceCoolingHelpCount());
}

void AllianceOperationLayer::open(const char* screen, bool isWindow) {
    // Opens in the parent, beside this layer and not inside it. Closing the screen calls reload.
    openScreen(screen, {.in = getParent(), .covers = !isWindow, .closed = {this, &AllianceOperationLayer::reload}});
}

void AllianceOperationLayer::reload() {
    // Others have changed it meanwhile, too.
    post("event_refresh_alliance");
}

std::vector<const AllianceOperationLayer::Operation*> AllianceOperationLayer::getOperations() const {
    std::vector<const Operation*> operations;
    for (const Operation& operation : kOperations) {
        // The right is read only if there is one. A member without any of these rights sees
        // donating, mail and quitting; a leader who has them all sees everything but quitting.
        const bool isAllowed = (!operation.right || hasMyOffice(*operation.right)) &&
                               (operation.isForLeader || getMyOffice() != Office::Leader);
        const bool isOver = m_bHasEnded && operation.caption == Text::Disband;
        // Pointers to a static table, so they stay valid however long the caller keeps them.
        if (isAllowed && !isOver) operations.push_back(&operation);
    }
    return operations;
}

std::string AllianceOperationLayer::describe(const Operation& operation, bool isEnding) const {
    if (operation.caption == Text::HowToJoin) {
        // Without an alliance at hand it reads as joining by request.
        const bool takesAll = getMyAlliance() != nullptr && getMyAlliance()->getIsAutoApplyAlliance();
        return TranslateUI(operation.caption) + " " + TranslateUI(takesAll ? Text::OpenToAll : Text::ByRequest);
    }
    if (operation.caption != Text::Disband) return TranslateUI(operation.caption);
    // While the end is running the entry offers to stop it, whatever m_eDisbandCaption says. That
    // one counts only when no end is running.
    return TranslateUI(isEnding ? Text::DontDisband : m_eDisbandCaption);
}

void AllianceOperationLayer::callOperation() {
    const Alliance* alliance = getMyAlliance();
    const bool isEnding = alliance != nullptr && alliance->getStatus() == kDisbandRuns;
    std::vector<RowMenuOptions::Action> actions;
    for (const Operation* operation : getOperations()) {
        // The same entry that disbands also calls the end off, and then it isn't marked as grave.
        const bool stopsTheEnd = isEnding && operation->caption == Text::Disband;
        actions.push_back({.caption = describe(*operation, isEnding),
                           .act = {this, operation->act},
                           .isGrave = operation->isGrave && !stopsTheEnd,
                           .emblem = operation->emblem});
    }
    RowMenu::open(this, *m_pOperations,
                  {.actions = actions, .title = TranslateUI(Text::ManageAlliance), .inLine = kOperationsInLine});
    // Only now do the bubble's buttons exist, so the count of requests has to be shown once more.
    refreshUnreadCount();
}

void AllianceOperationLayer::callSetAutoApply() {
    const Alliance* alliance = getMyAlliance();
    // The opposite of the present setting, or off if there is no alliance. The wish is kept for
    // the answer, so the toast tells what was asked for without reading the model again.
    const bool on = alliance != nullptr && !alliance->getIsAutoApplyAlliance();
    switchAutoAccept(on, {this, [this, on](int status) { respSetAutoApply(on, status); }});
}

void AllianceOperationLayer::respSetAutoApply(bool on, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(on ? Text::RequestsNowAccepted : Text::RequestsNowDecided));
}

void AllianceOperationLayer::callEmail() {
    // Doesn't go through open, because the mail screen also has to be told that the whole alliance
    // is addressed.
    openScreen("EmailSendlayer", Addressee{.isAlliance = true},
               {.in = getParent(), .covers = true, .closed = {this, &AllianceOperationLayer::reload}});
}

void AllianceOperationLayer::callQuit() {
    // Runs only after the player has agreed in the box.
    const auto quit = [this] { quitMyAlliance({this, [](int status) { alertRespInfo(status); }}); };
    askIn(this, {.text = checkStrEnter(TranslateUI(Text::AskBeforeQuitting)), .ok = {this, quit}});
}

void AllianceOperationLayer::callDisband() {
    const Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
    // One button for both ways: status 1 means that the end is running, so starts is false and the
    // question is about stopping it. The value is kept for the order and its answer, so the player
    // gets what he was asked about even if the status changes while the box is open.
    const bool starts = alliance->getStatus() != kDisbandRuns;
    // The smallest one ends at once.
    const Text question = !starts                 ? Text::AskBeforeStoppingDisband
                          : endsAtOnce(*alliance) ? Text::AskBeforeDisbandingAtOnce
                                                  : Text::AskBeforeDisbanding;
    const auto disband = [this, starts] {
        disbandMyAlliance(starts, {this, [this, starts](int status) { respAllianceDisband(starts, status); }});
    };
    askIn(this, {.text = checkStrEnter(TranslateUI(question)), .ok = {this, disband}});
}

void AllianceOperationLayer::respAllianceDisband(bool starts, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    const Alliance* alliance = getMyAlliance();
    // An alliance that is gone or ends at once takes the disband entry out of the bubble, as
    // getOperations looks at this flag.
    m_bHasEnded = alliance == nullptr || endsAtOnce(*alliance);
    // After an end was stopped, the entry speaks of disbanding again; after one was started it
    // goes back to the plain caption.
    m_eDisbandCaption = starts ? Text::Disband : Text::DisbandAgain;
    showToast(TranslateUI(Text::AllianceDone));
}

void AllianceOperationLayer::callUpgrade() {
    const Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
    // At level 10 a warning comes instead of the window; at level 9 it still opens.
    if (alliance->getLevel() >= kHighestAllianceLevel) return showWarning(TranslateUI(Text::AllianceAtHighestLevel));
    open("AllianceUpgrade", true);
}
