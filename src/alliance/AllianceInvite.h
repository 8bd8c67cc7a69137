/*
 * Declares the page for inviting lords, which passes what its Finder is asked for on to the server
 * as requests.
 */
#pragma once

#include <string>

#include "engine/scene/Layer.h"

class Finder;
class searchRole;
class systemCommendRole;

/// Where an officer invites lords into the alliance.
class AllianceInvite final : public Layer {
public:
    static Ref<AllianceInvite> create() { return make<AllianceInvite>(); }
    bool init() override;

private:
    void reqUpdate();
    void respUpdate(const systemCommendRole& result);
    void reqSearch(const std::string& name);
    void respSearch(const searchRole& result);
    void reqInvite(int64_t roleId);

    // Set by init(), which fails without it; the answers rely on that.
    Finder* m_pFinder = nullptr;
};
