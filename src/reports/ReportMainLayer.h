#pragma once

#include "engine/scene/Layer.h"
#include "model/social/Email.h"

class MenuItem;
class ReportTroops;
struct ReportResult;

/// The report of a battle or of scouts, which opens over the mailbox.
class ReportMainLayer final : public Layer {
public:
    static Ref<ReportMainLayer> create(const Ref<Email>& mail) { return make<ReportMainLayer>(mail); }
    bool init(const Ref<Email>& mail);

private:
    void addButtons();
    void showScouting();
    void showBattle();
    void show(const ReportResult& result, const ReportTroops& troops);

    void callPlayReport();
    void callCollectReport();
    void callDeleteReport();
    void callBack();

    Ref<Email> m_pEmail;
    MenuItem* m_pReplay = nullptr;
};
