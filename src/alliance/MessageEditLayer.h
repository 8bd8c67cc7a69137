/*
 * Keeps hold of the alliance from init on, since its id is needed only later, when the player
 * sends his text.
 */
#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "model/alliance/Alliance.h"

class commentAlliance;

/// Writes on the board of another alliance.
class MessageEditLayer final : public Layer {
public:
    static Ref<MessageEditLayer> create(const Ref<Alliance>& alliance) { return make<MessageEditLayer>(alliance); }
    bool init(const Ref<Alliance>& alliance);

private:
    void reqAddMessage(const std::string& text);
    void respAddMessage(const commentAlliance& reply);

    Ref<Alliance> m_pAlliance;
};
