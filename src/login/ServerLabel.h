#pragma once

#include "engine/scene/Node.h"
#include "model/role/ServerInfo.h"

/// Number, name and state of a game server, side by side around the node's middle.
class ServerLabel final : public Node {
public:
    /// White letters are for the list, black ones for the light bar that shows the chosen server.
    enum class Look : uint8_t { OnList, OnBar };

    static Ref<ServerLabel> create(const ServerInfo& server, Look look, Size size) {
        return make<ServerLabel>(server, look, size);
    }
    bool init(const ServerInfo& server, Look look, Size size);
};
