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
        /// What the player raises next may be of another kind.
        bool leadsElsewhere = false;
    };
    /// The screen celebrates a new level itself.
    static Ref<UpgradeFlow> create(const Ref<Building>& building, Node* screen, const Options& options) {
        return make<UpgradeFlow>(building, screen, options);
    }
    bool init(const Ref<Building>& building, Node* screen, const Options& options);
    ~UpgradeFlow() override;

    void callUpgrade();
    /// What a grown lord raises next, once this one is raised: the same again, the lowest of its kind, or something
    /// else. Null when he has done here what he came for. Whatever was raised elsewhere stays what is shown.
    Building* findNext() const;

private:
    void offerQueue();
    void clearCoolByMoney(const CoolingManager::QueueClear& clear);
    void clearBuildingCoolQueue(int status, int cost);
    void reqUpgrade(bool byDiamonds);
    void respUpgrade(int status);

    Ref<Building> m_pBuilding;
    Weak<Node> m_pScreen;
    Options m_oOptions;
    bool m_bIsRaisedHere = false;
    Weak<QueueOffer> m_pOffer;
};
