#pragma once

#include "engine/scene/Layer.h"

/// The page of the player's account. A guest can register here, and who has an account with a name can leave it.
class AccountMgrLayer final : public Layer {
public:
    static Ref<AccountMgrLayer> create() { return make<AccountMgrLayer>(); }
    bool init() override;

private:
    void callLogout();
    void callRegister();
};
