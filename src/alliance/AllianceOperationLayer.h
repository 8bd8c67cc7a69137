#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/Texts.h"

class MenuItem;

/// What a member can do in his alliance. It lies on the alliance's home screen, and all that it opens opens there.
class AllianceOperationLayer final : public Layer {
public:
    /// What the doors need of the screen's foot, in the pixels of pictures.
    static constexpr float kDoorsTop = 272;

    static Ref<AllianceOperationLayer> create() { return make<AllianceOperationLayer>(); }
    bool init() override;

private:
    struct Entry;
    static const Entry kEntries[];
    struct Operation;
    static const Operation kOperations[];
    /// Those that his office allows.
    std::vector<const Operation*> getOperations() const;

    void addDoors();
    /// Side by side, as wide as the hall.
    void addLine(std::span<const Entry> entries, bool areGates);
    /// The alliance, the player's office or what waits for him has changed.
    void refresh();
    void refreshUnreadCount();
    /// A window leaves the home screen in sight.
    void open(const char* screen, bool isWindow = false);
    static void reload();

    /// What its button says, as things stand.
    std::string describe(const Operation& operation, bool isEnding) const;
    void callOperation();
    void callSetAutoApply();
    void respSetAutoApply(bool on, int status);

    void callDonate() { open("AllianceDonate", true); }
    void callEmail();
    void callQuit();
    void callDisband();
    void respAllianceDisband(bool starts, int status);
    void callInvite() { open("AllianceInvite"); }
    void callReqMgr() { open("AllianceRequestList"); }
    void callModNotice() { open("AllianceNoticeMod", true); }
    void callUpgrade();

    int m_iOffice = 0;
    MenuItem* m_pOperations = nullptr;
    MenuItem* m_pHelp = nullptr;
    /// It says something else after the end of the alliance was stopped.
    Text m_eDisbandCaption = Text::Disband;
    /// The alliance has ended: there is nothing left to disband.
    bool m_bHasEnded = false;
};
