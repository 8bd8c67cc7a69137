#pragma once

#include "engine/scene/Layer.h"

/// The message that came last, on one line of the bottom bar. A line that is too long for small
/// letters runs through.
class ChatBarLayer final : public Layer {
public:
    static Ref<ChatBarLayer> create() { return make<ChatBarLayer>(); }
    bool init() override;
    void onEnter() override;

    void refreshChatMessage();
};
