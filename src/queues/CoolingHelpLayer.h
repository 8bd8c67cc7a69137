#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "queues/MemberHelp.h"

class MenuItem;
class RowList;
class TableCell;
class getCoolingClearInfo;

/// The members who wait for a building, and the player's own requests below them.
class CoolingHelpLayer final : public Layer {
public:
    static Ref<CoolingHelpLayer> create(Size size) { return make<CoolingHelpLayer>(size); }
    bool init(Size size);

private:
    void reqGetAllCoolingHelpInfo();
    void respGetAllCoolingHelpInfo(const getCoolingClearInfo& result);
    void initScrollView();
    void fillRow(TableCell* row, int index);
    /// Takes out what has ended.
    void refreshCoolingHelp();

    void reqPostCoolingHelp();
    void respPostCoolingHelp(int queue, int status);
    void callCoolingHelp(const CoolingHelpRequest& request);
    void callCoolingHelpAll();
    /// Those who have been helped say thanks, and leave the list.
    void thank(int64_t queueId);
    void endThanks();

    /// Those of others come first.
    std::vector<CoolingHelpRequest> m_vecRequests;
    RowList* m_pList = nullptr;
    MenuItem* m_pHelpAll = nullptr;
    MenuItem* m_pAsk = nullptr;
};
