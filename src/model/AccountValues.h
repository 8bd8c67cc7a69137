#pragma once

#include <string>

#include "base/Lifetime.h"

/// What is known of the account. It stays while the player goes from server to server, until he leaves the account.
struct AccountValues {
    inline static std::string& sm_oStrTokenKey = ofAccount<std::string>();
    /// A token that a changed password brought; the next login takes it over.
    inline static std::string& sm_oStrNewTokenKey = ofAccount<std::string>();
    inline static bool& sm_bFixTokenKey = ofAccount(false);
    inline static int& sm_iLoginStatus = ofAccount(0);
    inline static bool& sm_bIsRegistered = ofAccount(false);
    /// What the server calls it, from the login on.
    inline static std::string& sm_oStrGuid = ofSession<std::string>();
};
