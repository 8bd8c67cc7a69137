#pragma once

#include "base/Lifetime.h"
#include "engine/core/Ref.h"

/// The base of an object that each session has once. It ends with the session, before whatever was there when it was
/// made.
///
///     class MissionManager : public Object, public SessionSingleton<MissionManager> { ... };
template <class T>
class SessionSingleton {
public:
    /// Null outside a session.
    static T* sharedInstance() { return sm_pInstance.get(); }
    /// Makes it when there is none.
    static T* createInstance() {
        if (sm_pInstance == nullptr) {
            sm_pInstance = Ref<T>::adopt(new T);
            atSessionEnd(&purge);
        }
        return sm_pInstance.get();
    }
    /// Ends it before the session does.
    static void purge() { sm_pInstance = nullptr; }

private:
    inline static Ref<T> sm_pInstance;
};
