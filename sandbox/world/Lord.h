#pragma once

#include <string_view>
#include <vector>

#include "protocol/VLProtocol.pb.h"

/// A lord of the world. His state is made of the protocol's own messages, each under its name in one envelope: the
/// login with his city and his troops, his heroes, his friends, and whatever else a client can ask for.
struct Lord {
    args state;
    /// What he was told while he was away, oldest first.
    std::vector<args> missed;

    loginToCp& getLogin() { return *state.mutable_logintocp(); }
    const loginToCp& getLogin() const { return state.logintocp(); }
    loginToCp::RoleInfo& getRole() { return *getLogin().mutable_roleinfo(0); }
    const loginToCp::RoleInfo& getRole() const { return getLogin().roleinfo(0); }
    loginToCp::CityInfo& getCity() { return *getLogin().mutable_cityinfo(0); }
    const loginToCp::CityInfo& getCity() const { return getLogin().cityinfo(0); }

    int64_t getId() const { return getRole().id(); }
    /// The account that plays him; nobody's when empty.
    std::string getAccount() const { return getLogin().inputmeta_size() > 0 ? getLogin().inputmeta(0) : std::string(); }
};
