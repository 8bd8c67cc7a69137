#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"

class Finder;
struct Candidate;
class searchAlliance;
class systemCommendAlliance;

/// Where a lord without alliance finds one, and asks to be taken in.
class AllianceSearchLayer final : public Layer {
public:
    static Ref<AllianceSearchLayer> create() { return make<AllianceSearchLayer>(); }
    bool init() override;

private:
    void reqCommendAlliance();
    void respCommendAlliance(const systemCommendAlliance& result);
    void reqAllianceSearch(const std::string& name);
    void respAllianceSearch(const searchAlliance& result);
    /// With their leaders, whom the list doesn't tell.
    void show(const std::vector<Candidate>& found);
    void reqAllianceRequest(int64_t allianceId);
    void respAllianceRequest(int64_t allianceId, int status, bool isMember);

    Finder* m_pFinder = nullptr;
};
