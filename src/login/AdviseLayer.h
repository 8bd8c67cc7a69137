#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/shop/Reward.h"

class getSystemAwardInfo;

/// Invites the player to do one thing outside the game, and gives him a reward for it: to register his account (1), to
/// rate the game (2), or to join the fan club (3).
class AdviseLayer final : public Layer {
public:
    static Ref<AdviseLayer> create(int kind) { return make<AdviseLayer>(kind); }
    bool init(int kind);
    void onEnter() override;

private:
    void respGetSystemAwardInfo(const getSystemAwardInfo& reply);
    void addTexts();
    void addRewards(const getSystemAwardInfo& reply);
    void addAction();

    void touchUpInside();
    void manageAccount();
    void visitPage();
    void reqGetBindaAccountAward();
    void respGetBindaAccountAward(int status, const Rewards& rewards);

    int m_iKind = 0;
    /// The player has been where he was asked to go.
    bool m_bHasVisited = false;
    Node* m_pPanel = nullptr;
};
