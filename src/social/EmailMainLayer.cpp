/*
 * Keeps the mails of three tabs in three drawers and holds the lists, buttons and unread badges in
 * step with them. Each list reads its drawer's vector in place, so a change to a drawer has to be
 * followed by a refresh of its list. The buttons work on the drawer of m_ePart, and m_eMode
 * decides which of them can be seen. An opened mail goes to a screen of its own, and putAway sorts
 * it again when that closes. Deleting, marking, putting away and taking in new mails end in
 * refreshUnreadCount.
 */
#include "social/EmailMainLayer.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <utility>

#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "model/social/MailStore.h"
#include "net/Notices.h"
#include "social/EmailSendlayer.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/ItemCards.h"

namespace {

// Of the board, and of the page that the tabs leave of it.
constexpr float kMailboxButtons = 0.055f;
constexpr float kFirstButton = 0.187f;
constexpr float kListBottom = 0.12f;

int64_t countUnread(const std::vector<Ref<Email>>& mails) {
    return std::ranges::count(mails, false, [](const Ref<Email>& mail) { return mail->getRead(); });
}

}  // namespace

bool EmailMainLayer::init() {
    if (!Layer::init()) return false;
    m_arrDrawers[kPersonal].mails = getPersonalEmailArr();
    m_arrDrawers[kBattle].mails = getBattleEmailArr();
    const Page page = uiAddPage(
        this, {.title = TranslateUI(Text::MailWindow), .help = Text::HelpOnMailbox, .ground = "ground/study.png"});
    // Buttons come before tabs: filling or choosing a tab leads through showTab to refreshButtons,
    // which uses them without a check for null.
    addButtons(page.board);
    m_pPages = TabPages::addTo(page.board, {makeTab(Text::PersonalMails, kPersonal), makeTab(Text::Reports, kBattle),
                                            makeTab(Text::SavedMails, kCollected)});
    // The last letters go down behind its edge.
    const Point counter =
        page.board->toNode(m_pPages->toWorld({m_pPages->getWidth() / 2, kListBottom * m_pPages->getHeight()}));
    page.board->add(Sprite::create("vista/counter.png"),
                    {.at = counter, .z = -1, .anchor = {0.5f, 1}, .width = getWidth()});
    // What is new lies on top.
    const bool hasOnlyReports = countUnread(m_arrDrawers[kPersonal].mails) == 0;
    // With no unread letters and 2 unread reports the reports are chosen. With 1 unread letter and
    // 2 unread reports the choice is left alone.
    if (hasOnlyReports && countUnread(m_arrDrawers[kBattle].mails) > 0) m_pPages->choose(kBattle);
    refreshUnreadCount();
    m_iNewest = getNewestMail();
    // By now the drawers, tabs and buttons that takeNewMails works on are all there.
    observe(this, "event_refresh_icon_count", &EmailMainLayer::takeNewMails);
    return true;
}

void EmailMainLayer::takeNewMails() {
    if (std::exchange(m_iNewest, std::max(m_iNewest, getNewestMail())) == m_iNewest) return;
    for (const Part part : {kPersonal, kBattle}) {
        Drawer& drawer = m_arrDrawers[part];
        const Mails all = part == kPersonal ? getPersonalEmailArr() : getBattleEmailArr();
        // Those that he has open stay the same.
        const auto isKnown = [&drawer](const Ref<Email>& mail) {
            // Compared by ID, since the arrays are fetched anew. A drawer with 7 and 5 that is
            // offered 9, 7 and 5 takes in only 9 and becomes 9, 7, 5.
            return std::ranges::find(drawer.mails, mail->getID(), &Email::getID) != drawer.mails.end();
        };
        Mails fresh;
        std::ranges::copy_if(all, std::back_inserter(fresh), std::not_fn(isKnown));
        // Rows move down, but ticks stay with their mails, because the list remembers the mails
        // themselves and not their indexes.
        drawer.mails.insert(drawer.mails.begin(), fresh.begin(), fresh.end());
        if (drawer.list != nullptr) drawer.list->refresh();
    }
    refreshUnreadCount();
}

// Being saved outweighs the type: a saved report belongs to the saved mails, not to the reports.
EmailMainLayer::Part EmailMainLayer::getPart(const Email& mail) {
    if (mail.getCollect()) return kCollected;
    const bool isReport = mail.getType() == EmailType::Report || mail.getType() == EmailType::BattleNotice;
    return isReport ? kBattle : kPersonal;
}

TabPages::Tab EmailMainLayer::makeTab(Text caption, Part part) {
    const auto fill = [this, part](Node* page) {
        Drawer& drawer = m_arrDrawers[part];
        // Saved mails are first read here. putAway counts on this and adds nothing to that drawer
        // as long as it has no list.
        if (part == kCollected) drawer.mails = getCollectEmailArr();
        const float bottom = kListBottom * page->getHeight();
        const Size size{page->getWidth(), page->getHeight() - bottom};
        // The list keeps the address of drawer.mails. That holds because the drawers are members
        // of this layer and stay where they are.
        drawer.list = page->add(EmailScrollViewLayer::create(drawer.mails, size, {this, &EmailMainLayer::openMail}),
                                {.at = {0, bottom}});
        showTab(part);
    };
    return {TranslateUI(caption), {this, fill}, {this, [this, part] { showTab(part); }}};
}

void EmailMainLayer::showTab(Part part) {
    // Must come before m_ePart changes, for it ends the editing in the list that is being left.
    // Afterwards getShown would give the new one.
    finishEditing();
    m_ePart = part;
    refreshButtons();
}

void EmailMainLayer::refreshButtons() {
    const Mails& mails = getShown().mails;
    setPale(*m_pMarkRead, countUnread(mails) == 0);
    // Where nothing lies there is nothing to do but write.
    m_pMarkRead->setVisible(!mails.empty());
    // settingEmailMenu shows this button by the mode alone, so after a change of mode in an empty
    // drawer this has to run to hide it again.
    m_pEdit->setVisible(!mails.empty() && m_eMode == Mode::Reading);
    // On a board 800 wide the button stands at 400 when the drawer is empty, and otherwise at
    // about 150.
    m_pNew->setPositionX((mails.empty() ? 0.5f : kFirstButton) * m_pNew->getParent()->getWidth());
}

// New and Delete share one place, and Edit, Select all and Cancel another. That works only because
// settingEmailMenu shows one of each group at a time, which is why it is called at the end.
void EmailMainLayer::addButtons(Node* board) {
    const auto add = [this, board](Text caption, float x, void (EmailMainLayer::*call)(),
                                   ButtonRank rank = ButtonRank::Act) {
        return uiAddButton(board, TranslateUI(caption), x, kMailboxButtons, {this, call}, ButtonSize::L, rank);
    };
    m_pNew = add(Text::NewMail, kFirstButton, &EmailMainLayer::callNewEmail, ButtonRank::Main);
    m_pDelete = add(Text::Delete, kFirstButton, &EmailMainLayer::callDeleteEmail, ButtonRank::Grave);
    m_pMarkRead = add(Text::MarkRead, 0.5f, &EmailMainLayer::callMarkAllRead);
    m_pEdit = add(Text::EditMails, 0.81f, &EmailMainLayer::callEmailEdit);
    m_pSelectAll = add(Text::SelectAll, 0.81f, &EmailMainLayer::callSelectAll);
    m_pCancel = add(Text::Cancel, 0.81f, &EmailMainLayer::finishEditing, ButtonRank::Quiet);
    settingEmailMenu(Mode::Reading);
}

// Reading shows New and Edit, Choosing shows Delete and Select all, AllChosen shows Delete and
// Cancel. The button that marks mails as read is left to refreshButtons.
void EmailMainLayer::settingEmailMenu(Mode mode) {
    m_eMode = mode;
    m_pNew->setVisible(mode == Mode::Reading);
    m_pEdit->setVisible(mode == Mode::Reading);
    m_pDelete->setVisible(mode != Mode::Reading);
    m_pSelectAll->setVisible(mode == Mode::Choosing);
    m_pCancel->setVisible(mode == Mode::AllChosen);
}

void EmailMainLayer::finishEditing() {
    // Also keeps showTab from reaching for a list that may still be null: editing can only have
    // begun in a list that exists.
    if (!isEmailAtEditing()) return;
    getShown().list->setEditing(false);
    settingEmailMenu(Mode::Reading);
}

void EmailMainLayer::callNewEmail() {
    openScreen(EmailSendlayer::create(), {.in = this, .covers = true});
}

void EmailMainLayer::callEmailEdit() {
    getShown().list->setEditing(true);
    settingEmailMenu(Mode::Choosing);
}

void EmailMainLayer::callSelectAll() {
    getShown().list->selectAll();
    // Unticking a row later doesn't bring back Choosing, as the list doesn't report its ticks.
    settingEmailMenu(Mode::AllChosen);
}

void EmailMainLayer::callDeleteEmail() {
    BMMessageBox::show({.text = TranslateUI(Text::AskBeforeDeletingMails),
                        .rank = ButtonRank::Grave,
                        .ok = {this, &EmailMainLayer::callConfirmDelete}});
}

void EmailMainLayer::callConfirmDelete() {
    Drawer& drawer = getShown();
    // A copy, because finishEditing empties the list's own selection.
    const Mails chosen = drawer.list->getSelected();
    eraseMails(chosen);
    // Done before finishEditing, whose refresh then already counts the shorter drawer.
    std::erase_if(drawer.mails,
                  [&chosen](const Ref<Email>& mail) { return std::ranges::find(chosen, mail) != chosen.end(); });
    finishEditing();
    refreshUnreadCount();
}

void EmailMainLayer::callMarkAllRead() {
    // Counts the whole drawer, even while only some of its mails are ticked.
    if (countUnread(getShown().mails) == 0) return showToast(TranslateUI(Text::NoUnreadMails));
    BMMessageBox::show(
        {.text = TranslateUI(isEmailAtEditing() ? Text::AskBeforeMarkingChosen : Text::AskBeforeMarkingAll),
         .ok = {this, &EmailMainLayer::callConfirmRead}});
}

void EmailMainLayer::callConfirmRead() {
    Drawer& drawer = getShown();
    // The ticked mails are read before finishEditing clears them.
    markMailsRead(isEmailAtEditing() ? drawer.list->getSelected() : drawer.mails);
    finishEditing();
    // Needed although finishEditing may refresh too: outside editing that one returns at once, and
    // the seals would stay.
    drawer.list->refresh();
    refreshUnreadCount();
}

void EmailMainLayer::openMail(Email* mail) {
    // The closing callback holds this as well, so the mail lives until putAway is done, even if a
    // drawer drops it meanwhile.
    const Ref<Email> opened(mail);
    const ScreenWith<Email> report = "ReportMainLayer";
    const ScreenWith<Email> letter = "EmailContentLayer";
    const Node* screen =
        openScreen(mail->getType() == EmailType::Report ? report : letter, opened,
                   {.in = this, .covers = true, .closed = {this, [this, opened] { putAway(opened); }}});
    // If no screen came up, the mail stays unread.
    if (screen == nullptr) return;
    markMailsRead({opened});
    getShown().list->refresh();
}

void EmailMainLayer::putAway(const Ref<Email>& mail) {
    for (Drawer& drawer : m_arrDrawers)
        std::erase_if(drawer.mails, [](const Ref<Email>& one) { return !one->isStored(); });
    const Part part = getPart(*mail);
    // Moves the mail only if the shown drawer still had it. A letter just saved from the personal
    // tab leaves that drawer here, while one that was erased went in the step above and isn't
    // added anywhere.
    if (part != m_ePart && std::erase(getShown().mails, mail) > 0) {
        // What was saved before is read when its tab is first chosen.
        const bool isLoaded = part != kCollected || m_arrDrawers[part].list != nullptr;
        if (isLoaded) m_arrDrawers[part].mails.push_back(mail);
    }
    for (const Drawer& drawer : m_arrDrawers) {
        if (drawer.list != nullptr) drawer.list->refresh();
    }
    refreshUnreadCount();
}

// Needs the tabs and the buttons, so init calls it after both. Saved mails get no badge. Once init
// is through, the event posted here comes back to takeNewMails as well.
void EmailMainLayer::refreshUnreadCount() {
    for (const Part part : {kPersonal, kBattle}) {
        showMessageCount(m_pPages->getTab(part), static_cast<int>(countUnread(m_arrDrawers[part].mails)));
    }
    refreshButtons();
    post("event_refresh_icon_count");
}
