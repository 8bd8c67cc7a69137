/*
 * Keeps the alliance's technologies in the same array of DataModel as the player's own. A loaded
 * list adds or updates entries, a push sets the level of one, and leaving the alliance takes them
 * out by their numbers. Whatever changes a level or status must also call refreshHarvest, or the
 * harvest would go on with the old values.
 */
#include "model/alliance/AllianceTechs.h"

#include "base/BMLog.h"
#include "model/Records.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Tech.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kFirstOfAlliance = 20000;
constexpr int kLastOfAlliance = 20008;

/// What a technology adds to the harvest follows its level and status.
void refreshHarvest(const Tech& tech) {
    if (ResourceMgr* resources = ResourceMgr::sharedInstance()) resources->refreshAllianceTech(tech);
}

/// Null when the player lacks it.
Tech* findTech(int id) {
    return findFirst(all<Tech>(&DataModel::getTechArray), [id](const Tech& tech) { return tech.getTechId() == id; });
}

}  // namespace

void reqAllianceTechs() {
    request(nullptr, "getAllianceTechInfo", {getMyRoleId()}, {.wait = false});
}

void readAllianceTechs(const getAllianceTechInfo& reply) {
    // He may have left since he asked.
    if (getMyRole()->getAllianceId() == 0) return;
    for (const auto& info : reply.alliancetechinfo()) {
        // Skips just this entry; the others of the reply still count.
        if (!info.has_techid() || !info.has_techlevel() || !info.has_techstatus()) {
            LOG_DEBUG("A technology of the alliance lacks its id, level or status");
            continue;
        }
        // A known technology is updated in place, so no id gets a second entry. Entries that the
        // reply doesn't name stay as they are.
        Ref<Tech> tech = findTech(info.techid());
        if (tech == nullptr) {
            tech = Tech::create();
            tech->setTechId(info.techid());
            DataModel::sharedInstance()->getTechArray().push_back(tech);
        }
        tech->setTechLevel(info.techlevel());
        tech->setTechStatus(info.techstatus());
        refreshHarvest(*tech);
        LOG_DEBUG("Alliance Tech[%d] update status[%d]", info.techid(), info.techstatus());
    }
    post("event_alliance_changed");
}

bool raiseAllianceTech(int id, int level) {
    Tech* tech = findTech(id);
    if (tech == nullptr) return false;
    // Takes the level as given, not one more than before, so a repeated push does no harm. The
    // status stays.
    tech->setTechLevel(level);
    refreshHarvest(*tech);
    LOG_DEBUG("Alliance tech[%d] be upgrade to level[%d]!", id, level);
    post("event_alliance_changed");
    return true;
}

void forgetAllianceTechs() {
    // The predicate does the work too, once for each entry. Both bounds belong to the alliance:
    // 20000 and 20008 go, 19999 and 20009 stay.
    std::erase_if(DataModel::sharedInstance()->getTechArray(), [](const Ref<Tech>& tech) {
        if (tech->getTechId() < kFirstOfAlliance || tech->getTechId() > kLastOfAlliance) return false;
        // Must come before the refresh: the harvest has to hear that the technology is out of
        // force while the object is still there.
        tech->setTechStatus(0);
        refreshHarvest(*tech);
        return true;
    });
}
