#pragma once

#include <cstdint>
#include <map>
#include <memory>

/// What the main city produces and its troops eat.
class ResourceMgr {
public:
    /// Null outside a session.
    static ResourceMgr* sharedInstance() { return sm_pInstance.get(); }

    void deleteTroopConsume(int64_t troopId) { m_mapTroopConsume.erase(troopId); }

private:
    static std::unique_ptr<ResourceMgr> sm_pInstance;

    std::map<int64_t, float> m_mapTroopConsume;
};
