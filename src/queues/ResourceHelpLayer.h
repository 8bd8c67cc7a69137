/*
 * Declares a list that fills a given size; loads, removals and rows meet in one vector of
 * requests.
 */
#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "queues/MemberHelp.h"

class RowList;
class TableCell;
// Named here without its definition, so that includers don't need the protocol's header.
class getResourceTransportInfo;

/// The members who need resources, the player among them.
class ResourceHelpLayer final : public Layer {
public:
    static Ref<ResourceHelpLayer> create(Size size) { return make<ResourceHelpLayer>(size); }
    bool init(Size size);

private:
    void reqGetAllResourceHelpInfo();
    void respGetAllResourceHelpInfo(const getResourceTransportInfo& result);
    void initScrollView();
    void fillRow(TableCell* row, int index);
    void remove(const ResourceHelpRequest& request);

    void callPostResourceReq();
    void callResourceHelp(const ResourceHelpRequest& request);
    void callRemoveOwerReq(const ResourceHelpRequest& request);

    // Row n shows element n.
    std::vector<ResourceHelpRequest> m_vecRequests;
    // Set by init before the first load is asked for.
    RowList* m_pList = nullptr;
};
