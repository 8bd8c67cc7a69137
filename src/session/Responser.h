#pragma once

#include "base/SessionSingleton.h"

/// Applies what the server sends unasked, and the copies of what other players do, whether a screen shows it or not.
/// Each subject in pushes/ observes its own notifications for as long as this object lives.
class Responser final : public Object, public SessionSingleton<Responser> {
public:
    Responser();
};
