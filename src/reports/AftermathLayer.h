#pragma once

#include "engine/scene/Layer.h"
#include "model/social/Email.h"
#include "uikit/outcomes/Outcome.h"

/// What a battle came to, which the player has just seen: made while he sees it, it has its pictures at hand. Then he
/// is where he was, or before the place that he has taken; the report is read, or opens if he asks for it. Where nobody
/// sends it away it closes by itself, and the report stays unread.
class AftermathLayer final : public Layer {
public:
    static Ref<AftermathLayer> create(const Ref<Email>& report) { return make<AftermathLayer>(report); }
    /// Off where it is told in another way.
    bool init(const Ref<Email>& report);
    void onEnter() override;
    void onExit() override;

private:
    void markRead();
    void look();

    Ref<Email> m_pReport;
    Outcome m_oOutcome;
    Weak<Node> m_pShown;
    bool m_bAsksForAll = false;
};
