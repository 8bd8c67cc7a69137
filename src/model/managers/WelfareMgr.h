#pragma once

#include "engine/core/Ref.h"

class TownStorage;

/// State of the player that belongs to no single record.
class WelfareMgr : public Object {
public:
    WelfareMgr();
    ~WelfareMgr() override;

    /// Null outside a session.
    static WelfareMgr* sharedInstance() { return sm_pInstance.get(); }
    /// Makes the manager when there is none.
    static WelfareMgr* createInstance();
    static void purge() { sm_pInstance = nullptr; }

    /// What a city without a storage keeps.
    static constexpr int kStorageWithoutLimit = 999'999'999;
    /// The most grain, and the most iron, that the main city keeps.
    int getStorageMax();

private:
    void updateTownStorage();

    static Ref<WelfareMgr> sm_pInstance;

    /// Of the last level that the tables know.
    Ref<TownStorage> m_pTownStorage;
    int m_iStorageLevel = 0;
};
