#pragma once

#include "engine/controls/MenuItem.h"
#include "model/city/CoolingManager.h"
#include "model/city/Upgrade.h"

class QueueOffer;

/// What follows a tap on a building's upgrade button, wherever that stands: it checks the queues, the levels and the
/// stores, offers diamonds for what is missing, and shows how it went. Screens refresh themselves with
/// "event_refresh_building_level".
class UpgradeFlow final : public Object {
public:
    /// In what the screens differ.
    struct Options {
        /// Events that halve building times count.
        bool heedsEvents = false;
        /// A queue that was cleared for nothing leaves the offer open, ...
        bool keepsFreeOffer = false;
        /// ... and the way to the recharge screen closes it.
        bool closesOfferToRecharge = false;
        /// Can't be tapped while the server is asked.
        Weak<MenuItem> rests = nullptr;
    };
    /// The screen celebrates a new level itself.
    static Ref<UpgradeFlow> create(const Ref<Building>& building, Node* screen, const Options& options) {
        return make<UpgradeFlow>(building, screen, options);
    }
    bool init(const Ref<Building>& building, Node* screen, const Options& options);
    ~UpgradeFlow() override;

    void callUpgrade();
    /// The player has raised the building here, and hardly wants yet another level.
    bool isDone() const { return m_bIsDone; }

private:
    void offerQueue();
    void clearCoolByMoney(const CoolingManager::QueueClear& clear);
    void clearBuildingCoolQueue(int status, int cost);
    void reqUpgrade(bool byDiamonds);
    void respUpgrade(int status);

    Ref<Building> m_pBuilding;
    Weak<Node> m_pScreen;
    Options m_oOptions;
    bool m_bIsDone = false;
    Weak<QueueOffer> m_pOffer;
};
