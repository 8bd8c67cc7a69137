#pragma once

#include "engine/core/Ref.h"

/// What concerns the lord and changes between replies.
class RoleInfoMgr : public Object {
public:
    /// Null outside a session.
    static RoleInfoMgr* sharedInstance() { return sm_pInstance.get(); }
    /// Makes the manager when there is none.
    static RoleInfoMgr* createInstance();
    static void purge() { sm_pInstance = nullptr; }

    /// Raises the level as often as the experience suffices; what is left counts for the next one.
    void addRoleExperience(int amount);

private:
    static Ref<RoleInfoMgr> sm_pInstance;
};
