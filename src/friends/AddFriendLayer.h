#pragma once

#include <string>

#include "engine/scene/Layer.h"

class Finder;
class args;

/// Where the player looks for new friends.
class AddFriendLayer final : public Layer {
public:
    static Ref<AddFriendLayer> create() { return make<AddFriendLayer>(); }
    bool init() override;
    void onEnter() override;

private:
    void reqUpdateSystem();
    void respUpdateSystem(const args& reply);
    void reqSearchFriend(const std::string& name);
    void respSearchFriend(const args& reply);
    void reqApplyFriend(int64_t roleId);
    void respApplyFriend(int64_t roleId, int status);

    Finder* m_pFinder = nullptr;
};
