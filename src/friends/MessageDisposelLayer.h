#pragma once

#include <optional>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/social/MessagePush.h"

struct AlertOptions;

/// Asks the player about the first thing that waits for his answer: those who want to be friends, then his alliance,
/// then enemies who want a truce. When nothing waits he is told so, and nothing opens.
class MessageDisposelLayer final : public Layer {
public:
    static Ref<MessageDisposelLayer> create() { return make<MessageDisposelLayer>(); }
    bool init() override;

private:
    std::optional<AlertOptions> messageDispose();
    /// Offers to open a screen of the bottom bar.
    AlertOptions offer(Text text, int entry);
    AlertOptions askForTruce();

    void reqConfirmTruceResponse(bool agrees);
    void respConfirmTruceResponse(bool agrees, int status);
    /// Whether the enemy still does: the war may have ended in another way.
    bool isWaiting() const;
    void callBack();

    Ref<MessagePush> m_pPush;
};
