/*
 * Turns a place on the map into the text that the player reads for it. Ores are named by their
 * worth, which comes from the node's static row, wonders by their own row, and what is left passes
 * for a village.
 */
#include "model/world/PlaceNames.h"

#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWonderDat.h"
#include "model/ModelTypes.h"
#include "model/world/Wonders.h"

namespace {

Text getOreNameAt(int nodeId) {
    // The node must exist and be a diamond ore, since only then is additionRate read as its worth
    // here.
    const StaticNode* ore = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    return ore != nullptr && ore->nodeType == NodeType::Diamond ? getOreName(ore->additionRate) : Text::None;
}

}  // namespace

Text getOreName(int additionRate) {
    switch (static_cast<AddRate>(additionRate)) {
        case AddRate::Normal:
            return Text::CommonOre;
        case AddRate::Precious:
            return Text::PreciousOre;
        case AddRate::Rare:
            return Text::RareOre;
    }
    return Text::None;
}

std::string getPlaceName(int nodeId, NodeType type) {
    if (type == NodeType::RebelCamp) return TranslateUI(Text::RebelCamp);
    if (type == NodeType::WorldBoss) return TranslateUI(Text::WorldBossPlace);
    if (type == NodeType::Diamond) {
        const Text ore = getOreNameAt(nodeId);
        return ore != Text::None ? TranslateUI(ore) : "";
    }
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(nodeId);
    return wonder != nullptr ? wonder->getWonderName() : TranslateUI(Text::Village);
}
