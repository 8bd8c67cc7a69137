/*
 * Declares the page on which lords are proposed, searched and asked for friendship, with one
 * request and one answer method for each of these steps.
 */
#pragma once

#include <string>

#include "engine/scene/Layer.h"

class Finder;
class searchRole;
class systemCommendRole;

/// Where the player looks for new friends.
class AddFriendLayer final : public Layer {
public:
    static Ref<AddFriendLayer> create() { return make<AddFriendLayer>(); }
    bool init() override;

private:
    void reqUpdateSystem();
    void respUpdateSystem(const systemCommendRole& result);
    void reqSearchFriend(const std::string& name);
    void respSearchFriend(const searchRole& result);
    void reqApplyFriend(int64_t roleId);
    void respApplyFriend(int64_t roleId, int status);

    // Null until init has built the page. The answer methods use it unchecked.
    Finder* m_pFinder = nullptr;
};
