#pragma once

#include "engine/scene/Layer.h"
#include "model/social/Email.h"

/// What a battle came to, which the player has just seen. It closes by itself, and leaves him where he was; the report
/// waits in his mailbox, or opens if he asks for it.
class AftermathLayer final : public Layer {
public:
    static Ref<AftermathLayer> create(const Ref<Email>& report) { return make<AftermathLayer>(report); }
    /// Off where it is told in another way.
    bool init(const Ref<Email>& report);
    void onExit() override;

private:
    void look();

    Ref<Email> m_pReport;
    Weak<Node> m_pOutcome;
    bool m_bAsksForAll = false;
};
