#pragma once

#include "friends/SidekickLayer.h"

class MenuItem;

/// The player's friends, and the ways to new friends, to those who want to be, and to the enemies.
class FriendLayer final : public SidekickLayer {
public:
    static Ref<FriendLayer> create() { return make<FriendLayer>(); }
    bool init() override;

private:
    void refershFriendApplyCount();

    void addFriendLayer();
    void callAnswerFriend();
    void addEnemyLayer();

    MenuItem* m_pRequests = nullptr;
};
