#pragma once

#include "engine/scene/Layer.h"
#include "model/social/Email.h"
#include "uikit/outcomes/Outcome.h"

/// What a battle came to, which the player has just seen: made while he sees it, it has its pictures at hand. It closes
/// by itself, and leaves him where he was; the report waits in his mailbox, or opens if he asks for it.
class AftermathLayer final : public Layer {
public:
    static Ref<AftermathLayer> create(const Ref<Email>& report) { return make<AftermathLayer>(report); }
    /// Off where it is told in another way.
    bool init(const Ref<Email>& report);
    void onEnter() override;
    void onExit() override;

private:
    void look();

    Ref<Email> m_pReport;
    Outcome m_oOutcome;
    Weak<Node> m_pShown;
    bool m_bAsksForAll = false;
};
