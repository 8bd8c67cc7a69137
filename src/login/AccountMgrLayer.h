#pragma once

#include "engine/scene/Layer.h"

class Role;

/// The page of the player's account. A guest can register here, and who has an account with a name can leave it.
class AccountMgrLayer final : public Layer {
public:
    static Ref<AccountMgrLayer> create() { return make<AccountMgrLayer>(); }
    bool init() override;

private:
    void showLord();
    void addFacts(const Role& lord);
    void callLogout();
    void callRegister();

    /// What is told of the lord.
    Node* m_pLord = nullptr;
};
