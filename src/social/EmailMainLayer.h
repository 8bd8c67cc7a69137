#pragma once

#include <array>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "social/EmailScrollViewLayer.h"
#include "uikit/lists/TabPages.h"

class BMMessageBox;
class MenuItem;

/// The mailbox: letters, reports, and what the player has saved of them. All of it lies on this device.
///
/// A mail opens a screen of its own over the mailbox. That one may store or erase the mail as it likes: the mailbox
/// looks when it closes.
class EmailMainLayer final : public Layer {
public:
    static Ref<EmailMainLayer> create() { return make<EmailMainLayer>(); }
    bool init() override;

private:
    using Mails = EmailScrollViewLayer::Mails;
    enum Part : uint8_t { kPersonal, kBattle, kCollected, kParts };
    struct Drawer {
        Mails mails;
        /// Null before its tab was first chosen.
        EmailScrollViewLayer* list = nullptr;
    };
    /// What the buttons are for.
    enum class Mode : uint8_t { Reading, Choosing, AllChosen };

    static Part getPart(const Email& mail);
    TabPages::Tab makeTab(Text caption, Part part);
    void showTab(Part part);
    void addButtons(Node* board);
    /// What there is nothing to do for is pale.
    void refreshButtons();
    void settingEmailMenu(Mode mode);
    bool isEmailAtEditing() const { return m_eMode != Mode::Reading; }
    void finishEditing();

    void callNewEmail();
    void callEmailEdit();
    void callSelectAll();
    void callDeleteEmail();
    void callConfirmDelete();
    void callMarkAllRead();
    void callConfirmRead();

    void openMail(Email* mail);
    void putAway(const Ref<Email>& mail);
    void refreshUnreadCount();
    /// Some have come while he looks.
    void takeNewMails();

    Drawer& getShown() { return m_arrDrawers[m_ePart]; }

    std::array<Drawer, kParts> m_arrDrawers;
    /// The last one that has come.
    int m_iNewest = 0;
    Part m_ePart = kPersonal;
    Mode m_eMode = Mode::Reading;
    TabPages* m_pPages = nullptr;
    MenuItem* m_pNew = nullptr;
    MenuItem* m_pMarkRead = nullptr;
    MenuItem* m_pDelete = nullptr;
    MenuItem* m_pEdit = nullptr;
    MenuItem* m_pSelectAll = nullptr;
    MenuItem* m_pCancel = nullptr;
};
