#include "model/world/PlaceNames.h"

#include "localdb/NodeMgr.h"
#include "localdb/TextConfig.h"
#include "localdb/rows/BaseWonderDat.h"
#include "model/ModelTypes.h"
#include "model/world/Wonders.h"

namespace {

// Entries of the string pool.
constexpr int kVillage = 43;
constexpr int kRebelCamp = 46;
constexpr int kWorldBoss = 47;

int getOreNameAt(int nodeId) {
    const StaticNode* ore = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    return ore != nullptr && ore->nodeType == NodeType::Diamond ? getOreName(ore->additionRate) : 0;
}

}  // namespace

int getOreName(int additionRate) {
    switch (static_cast<AddRate>(additionRate)) {
        case AddRate::Normal:
            return 48;
        case AddRate::Precious:
            return 49;
        case AddRate::Rare:
            return 50;
    }
    return 0;
}

std::string getPlaceName(int nodeId, NodeType type) {
    const auto read = [](int entry) {
        return entry != 0 ? TextConfig::getText(TextFile::StrPool, entry) : std::string();
    };
    if (type == NodeType::RebelCamp) return read(kRebelCamp);
    if (type == NodeType::WorldBoss) return read(kWorldBoss);
    if (type == NodeType::Diamond) return read(getOreNameAt(nodeId));
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(nodeId);
    return wonder != nullptr ? wonder->getWonderName() : read(kVillage);
}
