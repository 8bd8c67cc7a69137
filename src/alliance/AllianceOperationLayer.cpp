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
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/RowMenu.h"
#include "uikit/widgets/EvenLetters.h"

namespace {

constexpr int kHighestAllianceLevel = 10;
/// The mail goes to all members.
constexpr int kDisbandRuns = 1;

// Of the window.
constexpr float kGalleryFoot = 0.0305f;
constexpr Size kGallerySize{0.955f, 0.2865f};
/// The doors that matter most are gates, on the upper floor.
constexpr size_t kGates = 3;
struct Floor {
    float middle;
    float step;
    Size door;
};
constexpr Floor kUpperFloor{0.2385f, 0.3175f, {0.31f, 0.146f}};
constexpr Floor kLowerFloor{0.0985f, 0.19f, {0.185f, 0.127f}};
constexpr Point kJoining{0.46f, 0.5535f};
constexpr float kJoiningSign = 0.428f;
constexpr float kJoiningSwitch = 0.63f;
// Of a door.
constexpr float kSignHeight = 0.6f;
constexpr float kSignMiddle = 0.57f;
constexpr float kStep = 0.127f;
/// In the pixels of pictures.
constexpr float kJoiningSignSize = 38;
/// Of the button: it leads to the other choice.
constexpr float kSwitchArrow = 0.87f;

/// Side by side in the bubble.
constexpr size_t kOperationsInLine = 3;

}  // namespace

/// A door of the hall, and the screen that lies behind it.
struct AllianceOperationLayer::Entry {
    Text caption;
    const char* emblem;
    const char* door;
    const char* screen = nullptr;
    /// What else it does, and where the button is kept.
    void (AllianceOperationLayer::*act)() = nullptr;
    MenuItem* AllianceOperationLayer::*button = nullptr;
};
const AllianceOperationLayer::Entry AllianceOperationLayer::kEntries[] = {
    {Text::Members, "emblem/people.png", "alliance/gate_blue.png", "AllianceMemberLayer"},
    {Text::AllianceHelpEntry, "emblem/handshake.png", "alliance/gate_green.png", "AllianceHelpLayer", nullptr,
     &AllianceOperationLayer::m_pHelp},
    {Text::AllianceMilitary, "emblem/swords.png", "alliance/gate_red.png", "AllianceMilitaryInfoLayer"},
    {Text::Technology, "emblem/book.png", "alliance/door_violet.png", "AllianceTechLayer"},
    {Text::AllianceShopEntry, "emblem/coin.png", "alliance/door_turquoise.png", "AllianceMarket"},
    {Text::ManageAlliance, "emblem/crown.png", "alliance/door_amber.png", nullptr,
     &AllianceOperationLayer::callOperation, &AllianceOperationLayer::m_pOperations},
    {Text::AllianceMessages, "emblem/speech.png", "alliance/door_blue.png", "AllianceMessageLayer"},
    {Text::AllianceEventsEntry, "emblem/scroll.png", "alliance/door_brown.png", "AllianceEventLayer"},
};

/// A button of the bubble, and the right that it takes.
struct AllianceOperationLayer::Operation {
    Text caption;
    const char* emblem;
    void (AllianceOperationLayer::*act)();
    std::optional<AllianceRight> right = {};
    bool isForLeader = true;
    /// It ends the membership.
    bool isGrave = false;
};
const AllianceOperationLayer::Operation AllianceOperationLayer::kOperations[] = {
    {Text::Donate, "emblem/coin.png", &AllianceOperationLayer::callDonate},
    {Text::MailToAll, "emblem/letter.png", &AllianceOperationLayer::callEmail},
    {Text::InviteEntry, "emblem/handshake.png", &AllianceOperationLayer::callInvite, AllianceRight::Invite},
    {Text::JoinRequestsEntry, "emblem/people.png", &AllianceOperationLayer::callReqMgr, AllianceRight::AnswerRequests},
    {Text::Bulletin, "emblem/scroll.png", &AllianceOperationLayer::callModNotice, AllianceRight::EditBulletin},
    {Text::UpgradeAlliance, "emblem/star.png", &AllianceOperationLayer::callUpgrade, AllianceRight::Upgrade},
    {Text::QuitAlliance, "emblem/banner.png", &AllianceOperationLayer::callQuit, {}, false, true},
    {Text::Disband, "emblem/banner.png", &AllianceOperationLayer::callDisband, AllianceRight::Disband, true, true},
};

bool AllianceOperationLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_ALLIANCE_HUB);
    addDoors();
    m_pJoining = uiAddLbl(this, TranslateUI(Text::HowToJoin), kJoining.x, kJoining.y, kOnPanel.caption);
    if (const Ref<Sprite> sign = Sprite::create("emblem/handshake.png")) {
        const Point before{(kJoiningSign - kJoining.x) * getWidth(), m_pJoining->getHeight() / 2};
        m_pJoining->add(sign, {.at = before, .scale = BMLayout::toUnits(kJoiningSignSize) / sign->getHeight()});
    }
    m_pAutoApply = uiAddButton(this, "", kJoiningSwitch, kJoining.y, {this, &AllianceOperationLayer::callSetAutoApply},
                               ButtonSize::LL, ButtonRank::Quiet);
    m_pAutoApply->setAnchor({0, 0.5f});
    if (const Ref<Sprite> arrow = Sprite::create("vista/arrow.png"))
        m_pAutoApply->add(arrow, {.at = m_pAutoApply->at(kSwitchArrow, 0.5f), .scale = 0.5f});
    refresh();
    observe(this, "event_alliance_changed", &AllianceOperationLayer::refresh);
    observe(this, "event_refresh_icon_count", &AllianceOperationLayer::refreshUnreadCount);
    return true;
}

void AllianceOperationLayer::addDoors() {
    if (const Ref<Sprite> gallery = Sprite::create("alliance/gallery.png")) {
        gallery->setScale(kGallerySize.width * getWidth() / gallery->getWidth(),
                          kGallerySize.height * getHeight() / gallery->getHeight());
        add(gallery, {.at = at(0.5f, kGalleryFoot), .anchor = {0.5f, 0}});
    }
    std::vector<Label*> names;
    for (const Entry& entry : kEntries) {
        const bool isGate = names.size() < kGates;
        const Floor& floor = isGate ? kUpperFloor : kLowerFloor;
        const size_t place = isGate ? names.size() : names.size() - kGates;
        const size_t places = isGate ? kGates : std::size(kEntries) - kGates;
        const float x = 0.5f + floor.step * (static_cast<float>(place) - static_cast<float>(places - 1) / 2);
        const MenuItem::Call act = entry.act != nullptr
                                       ? MenuItem::Call(this, entry.act)
                                       : MenuItem::Call(this, [this, screen = entry.screen] { open(screen); });
        MenuItem* door = uiAddButton(this, makeButton({.normal = makeDoor(entry.door, entry.emblem, floor.door)}, act),
                                     x, floor.middle);
        door->closeAutoMoveLabel();
        names.push_back(door->add(
            Label::create(TranslateUI(entry.caption),
                          {.font = "Title", .size = isGate ? 28.0f : 24.0f, .maxWidth = 0.92f * door->getWidth()}),
            {.at = door->at(0.5f, kStep)}));
        if (entry.button != nullptr) this->*entry.button = door;
    }
    evenLetters(std::span(names).first(kGates));
    evenLetters(std::span(names).subspan(kGates));
}

Ref<Node> AllianceOperationLayer::makeDoor(const char* picture, const char* emblem, Size share) const {
    const Ref<Node> door = Node::create();
    door->setContentSize({share.width * getWidth(), share.height * getHeight()});
    if (const Ref<Sprite> arch = Sprite::create(picture)) {
        arch->setScale(door->getWidth() / arch->getWidth(), door->getHeight() / arch->getHeight());
        door->add(arch, {.at = door->at(0.5f, 0.5f)});
    }
    if (const Ref<Sprite> sign = Sprite::create(emblem)) {
        door->add(sign,
                  {.at = door->at(0.5f, kSignMiddle), .scale = kSignHeight * door->getHeight() / sign->getHeight()});
    }
    return door;
}

void AllianceOperationLayer::refresh() {
    const Alliance* alliance = getMyAlliance();
    const bool acceptsAll = alliance != nullptr && alliance->getIsAutoApplyAlliance();
    setCaption(m_pAutoApply, TranslateUI(acceptsAll ? Text::OpenToAll : Text::ByRequest), 22);
    for (Node* part : {static_cast<Node*>(m_pJoining), static_cast<Node*>(m_pAutoApply)})
        part->setVisible(hasMyOffice(AllianceRight::Disband));
    // Another office has other rights.
    if (std::exchange(m_iOffice, getMyOffice()) != getMyOffice()) RowMenu::closeOf(*this);
    refreshUnreadCount();
}

void AllianceOperationLayer::refreshUnreadCount() {
    const WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    const int requests = hasMyOffice(AllianceRight::AnswerRequests) ? waiting.getAllianceRequestCount() : 0;
    showMessageCount(m_pOperations, requests);
    if (const RowMenu* menu = RowMenu::of(*this)) {
        const std::vector<const Operation*> operations = getOperations();
        for (size_t i = 0; i < operations.size(); ++i) {
            if (operations[i]->right == AllianceRight::AnswerRequests) showMessageCount(menu->getButton(i), requests);
        }
    }
    showMessageCount(m_pHelp, waiting.getAllianceCoolingHelpCount());
}

void AllianceOperationLayer::open(const char* screen, bool isWindow) {
    openScreen(screen, {.in = getParent(), .covers = !isWindow, .closed = {this, &AllianceOperationLayer::reload}});
}

void AllianceOperationLayer::reload() {
    // Others have changed it meanwhile, too.
    post("event_refresh_alliance");
}

std::vector<const AllianceOperationLayer::Operation*> AllianceOperationLayer::getOperations() const {
    std::vector<const Operation*> operations;
    for (const Operation& operation : kOperations) {
        const bool isAllowed = (!operation.right || hasMyOffice(*operation.right)) &&
                               (operation.isForLeader || getMyOffice() != Office::Leader);
        const bool isOver = m_bHasEnded && operation.right == AllianceRight::Disband;
        if (isAllowed && !isOver) operations.push_back(&operation);
    }
    return operations;
}

void AllianceOperationLayer::callOperation() {
    const Alliance* alliance = getMyAlliance();
    const bool isEnding = alliance != nullptr && alliance->getStatus() == kDisbandRuns;
    std::vector<RowMenuOptions::Action> actions;
    for (const Operation* operation : getOperations()) {
        const bool disbands = operation->right == AllianceRight::Disband;
        Text caption = operation->caption;
        if (disbands) caption = isEnding ? Text::DontDisband : m_eDisbandCaption;
        const bool isGrave = operation->isGrave && !(disbands && isEnding);
        actions.push_back({.caption = TranslateUI(caption),
                           .act = {this, operation->act},
                           .isGrave = isGrave,
                           .emblem = operation->emblem});
    }
    RowMenu::open(this, *m_pOperations,
                  {.actions = actions, .title = TranslateUI(Text::ManageAlliance), .inLine = kOperationsInLine});
    refreshUnreadCount();
}

void AllianceOperationLayer::callSetAutoApply() {
    const Alliance* alliance = getMyAlliance();
    const bool on = alliance != nullptr && !alliance->getIsAutoApplyAlliance();
    switchAutoAccept(on, {this, [this, on](int status) { respSetAutoApply(on, status); }});
}

void AllianceOperationLayer::respSetAutoApply(bool on, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    refresh();
    showToast(TranslateUI(on ? Text::RequestsNowAccepted : Text::RequestsNowDecided));
}

void AllianceOperationLayer::callEmail() {
    openScreen("EmailSendlayer", Addressee{.isAlliance = true},
               {.in = getParent(), .covers = true, .closed = {this, &AllianceOperationLayer::reload}});
}

void AllianceOperationLayer::callQuit() {
    const auto quit = [this] { quitMyAlliance({this, [](int status) { alertRespInfo(status); }}); };
    askIn(this, {.text = checkStrEnter(TranslateUI(Text::AskBeforeQuitting)), .ok = {this, quit}});
}

void AllianceOperationLayer::callDisband() {
    const Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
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
    m_bHasEnded = alliance == nullptr || endsAtOnce(*alliance);
    m_eDisbandCaption = starts ? Text::Disband : Text::DisbandAgain;
    showToast(TranslateUI(Text::AllianceDone));
}

void AllianceOperationLayer::callUpgrade() {
    const Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
    if (alliance->getLevel() >= kHighestAllianceLevel) return showToast(TranslateUI(Text::AllianceAtHighestLevel));
    open("AllianceUpgrade", true);
}
