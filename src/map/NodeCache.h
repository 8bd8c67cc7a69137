#pragma once

#include <functional>
#include <map>
#include <optional>

#include "base/NodeType.h"
#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "protocol/VLProtocol.pb.h"

struct NameChange;
struct NodeOccupier;

/// What the server has told of the nodes around the view, and what has become of them since.
class NodeCache final : public Object {
public:
    using NodeInfo = getMapInfo_NodeInfo;

    /// One function runs after each change, the second before the player loses a place of this land, and the third
    /// before that if somebody takes it from him.
    static Ref<NodeCache> create(const Callback<>& changed, const Callback<int>& loses = {},
                                 const Callback<int>& robbed = {}) {
        return make<NodeCache>(changed, loses, robbed);
    }
    bool init(const Callback<>& changed, const Callback<int>& loses, const Callback<int>& robbed);

    /// Asks for the nodes around a cell of the current land, where they are not known and not asked for. May be called
    /// as often as one likes: after a refusal, or when no answer came, a later call asks again.
    void requestMapData(Point cell);
    /// The next call of it asks in any case.
    void expire() { m_oAsked.reset(); }
    /// Whether the server has answered at all.
    bool isFilled() const { return m_bFilled; }

    /// Null for a node that the last reply didn't tell of.
    const NodeInfo* getNodeInfoByNodeId(int nodeId) const;

    /// The one that fits and lies nearest to a cell; 0 when the last reply told of none.
    int findNearest(Point cell, const std::function<bool(const NodeInfo&)>& fits) const;

private:
    void reqGetMapInfo(Point cell);
    void respGetMapInfo(const getMapInfo& reply, Point cell);
    void insert(const NodeInfo& node);
    /// After a while the nodes around the cell are asked for again.
    void expireLater(Point cell);

    /// Whether the player holds it.
    bool isOwn(int nodeId) const;
    /// Changes a node, if it is known, and tells of it.
    void change(int nodeId, void (*apply)(NodeInfo& node));
    /// The node has neither an occupier nor fire nor confusion any more.
    void rmNodeMarks(int nodeId);

    // What others have found out.

    void updateNodeOccupyView(const NodeOccupier& occupier);
    void eventFinishBurnCity(int nodeId);
    void eventRmProtectCover();
    void eventMoveMyCity();
    void eventChangeSelfName(const NameChange& change);

    Callback<> m_oChanged;
    Callback<int> m_oLoses;
    Callback<int> m_oRobbed;
    std::map<int, NodeInfo> m_mapNodes;
    /// The cell around which the last request was sent.
    std::optional<Point> m_oAsked;
    bool m_bFilled = false;
    bool m_bHasBoss = false;
    int m_iHome = 0;
};
