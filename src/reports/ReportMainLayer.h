#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/social/Email.h"

class MenuItem;
class ReportTroops;
class getMapInfo_NodeInfo;
struct ReportResult;

/// The report of a battle or of scouts, which opens over the mailbox.
class ReportMainLayer final : public Layer {
public:
    static Ref<ReportMainLayer> create(const Ref<Email>& mail) { return make<ReportMainLayer>(mail); }
    bool init(const Ref<Email>& mail);
    void onExit() override;

private:
    void addButtons();
    /// From what his scouts saw the player goes on to the city itself.
    void addOrders(const getMapInfo_NodeInfo& prey);
    void showScouting();
    void colourTitle(bool isGood);
    void showBattle();
    void show(const ReportResult& result, const ReportTroops& troops);

    void callPlayReport();
    void callCollectReport();
    void callDeleteReport();
    void callBack();
    /// It belongs to this report, and not to what the player sees next.
    void endOutcome();

    Ref<Email> m_pEmail;
    MenuItem* m_pReplay = nullptr;
    Weak<Node> m_pOutcome;
};
