#pragma once

#include "engine/core/Object.h"

/// Tells the player that the connection is lost: one dialog, whose only button leads back to the login.
class Decouple final : public Object {
public:
    /// It listens from then on. The end of a session silences it, so each login asks for it again.
    static Decouple& getInstance();

private:
    void respNetBrokenReLogin();
    void respNetOutTime();
    /// The end of the session calls it off.
    void tellIn(float seconds);
    void callReloading();
};
