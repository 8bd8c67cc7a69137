#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "session/CtrlFunc.h"

class loginToCp;

/// Connects to the chosen game server, logs in, and goes on into the game. It shows nothing but why it can't; the scene
/// around it stays until the player has read it.
class CtrlSyncLayer final : public Layer {
public:
    static Ref<CtrlSyncLayer> create() { return make<CtrlSyncLayer>(); }
    bool init() override;
    void onEnter() override;

private:
    /// Also when the connection was lost before the reply came.
    void reqLoginToCp();
    void respLoginToCp(const loginToCp& login);
    /// Whether the server lets the player in, be it with or without a role.
    bool checkReply(const loginToCp& login);
    /// Tells why, and takes the player back: to the choice of the server, unless told otherwise.
    void refuse(const std::string& reason, void (*leave)() = change);
    static void callTooMany();
    void begin(const loginToCp& login);
    /// A new player, or one who left it half-way.
    static void showProlusion(int scene);

    bool m_bIsFirst = false;
    /// The connection that the request went out over.
    int m_iSeries = -1;
};
