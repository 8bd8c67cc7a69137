#pragma once

#include "engine/scene/Layer.h"
#include "model/city/CoolingManager.h"
#include "queues/RunningTimers.h"
#include "uikit/panels/QueueHelp.h"

class Label;
class MenuItem;
class NamePlate;
class TableCell;
class TableView;

/// The panel of all that takes time. It slides in from the left edge and out again, speeds up the queues, and leads to
/// the troops on the map.
class EventCoolingLayer final : public Layer, public QueueHelp {
public:
    static Ref<EventCoolingLayer> create() { return make<EventCoolingLayer>(); }
    bool init() override;

    /// Whatever is touched beside it, the panel goes out of the way.
    bool touchBegan(const Touch& touch) override;

    int getClearCount() const override;
    void setClearCooling() override;

private:
    void updateScrollView();
    /// A queue takes work again or has none any more, or the alliance can't help any longer.
    void followQueues();
    void fillRow(TableCell* row, int index);
    /// How much of the time is left.
    void addBar(TableCell* row, const RunningTimer& timer);
    /// None where nobody has to wait.
    void addCountdown(TableCell* row, const RunningTimer& timer);

    void callScrollSwitch();
    void callGotoTroop(const Ref<Troop>& troop);
    void callClearCooling(RunningTimer::Kind kind, int queue);
    void reqClearCoolQueue(const CoolingManager::QueueClear& clear);
    void respClearCoolQueue(int status);

    Node* m_pFrame = nullptr;
    Node* m_pTitle = nullptr;
    /// Whoever looks at what takes time learns what time it is.
    NamePlate* m_pClock = nullptr;
    Node* m_pNothing = nullptr;
    MenuItem* m_pSwitch = nullptr;
    Node* m_pArrow = nullptr;
    /// On the switch; the open panel has its title.
    Node* m_pName = nullptr;
    TableView* m_pList = nullptr;
    std::vector<RunningTimer> m_vecTimers;
    int m_iHelped = 0;
    int64_t m_lPrices = 0;
    bool m_bOpen = false;
};
