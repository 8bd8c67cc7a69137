#pragma once

#include <optional>

#include "engine/scene/Layer.h"
#include "model/social/Email.h"
#include "social/MailText.h"

/// One mail, and what can be done with it. It opens over the mailbox.
class EmailContentLayer final : public Layer {
public:
    static Ref<EmailContentLayer> create(const Ref<Email>& mail) { return make<EmailContentLayer>(mail); }
    bool init(const Ref<Email>& mail);

private:
    void addHeader(Node* paper);
    void addGifts(Node* paper, float top);
    void addPlace(Node* paper, float top);
    Ref<Node> makeBody(Size room);
    void addButtons(Node* board);

    void callReplyEmail();
    void callCollection();
    void deleteEmail();
    /// Shows the place on the map, and no mails any more.
    void callBattlingHelp(int64_t nodeId);

    Ref<Email> m_pEmail;
    std::optional<CallToArms> m_oCall;
};
