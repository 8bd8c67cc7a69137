/*
 * Lists and unlocks technologies, and raises one through a request. The model changes in apply,
 * once the answer is there: it pays, raises the level, puts the time on a queue, and then updates
 * the resource increase and the missions. Technologies live in the DataModel's array, which
 * getTech extends on demand, so a lookup through it can add an entry.
 */
#include "model/city/Research.h"

#include "base/BMLog.h"
#include "base/Search.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseTech.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResearchCost.h"
#include "model/city/ResourceChange.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Tech.h"
#include "model/city/WorkTime.h"
#include "model/guide/MissionManager.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Adds it, at level 0, when it isn't there yet.
Tech& getTech(int techId) {
    auto& techs = DataModel::sharedInstance()->getTechArray();
    Tech* known = findFirst(techs, [=](const Tech& tech) { return tech.getTechId() == techId; });
    if (known != nullptr) return *known;
    techs.push_back(Tech::create());
    techs.back()->setTechId(techId);
    // Refers to the object that the Ref holds, not to the slot in the array, so it outlives a
    // growth of the array.
    return *techs.back();
}

void pay(const ResearchCost& cost, bool byDiamonds) {
    if (byDiamonds) return changeResoure(RsType::Diamond, -cost.diamonds);
    changeResoure(cost.type, -cost.amount);
}

int apply(int techId, bool byDiamonds, const upgradeTech& result) {
    // Checked before anything is paid, so an incomplete answer leaves the model as it was.
    if (!result.has_index() || !result.has_lasttime()) {
        LOG_WARN("The answer lacks the queue of technology %d, or its time", techId);
        return kUnanswered;
    }
    // The server has raised the level that the technology had when it answered.
    const std::optional<ResearchCost> cost = getResearchCost(techId);
    if (!cost) return kUnanswered;
    pay(*cost, byDiamonds);
    Tech& tech = getTech(techId);
    // Must come after getResearchCost, which prices the current level plus one; raised earlier,
    // the player would pay for the level after this one.
    tech.setTechLevel(tech.getTechLevel() + 1);
    // An activity halves the time, rounded down: 901 s become 450.
    const int seconds = result.isactivity() != 0 ? cost->seconds / 2 : cost->seconds;
    CoolingManager::sharedInstance()->insertCoolingToTechQueue(result.index(), getWorkLeft(seconds, result.lasttime()));
    ResourceMgr::sharedInstance()->updateTechIncrease(techId, CityHelper::getAdditionByTechId(techId));
    MissionManager::sharedInstance()->testFinish("upgradeTech", {.value = tech.getTechLevel(), .kind = techId});
    return iSUCCESS;
}

}  // namespace

std::vector<int> getRoleTechIDArray(int kind) {
    std::vector<int> ids;
    // Other kinds give an empty list.
    if (kind != 1 && kind != 2) return ids;
    for (const Ref<BaseTech>& row : rowsOf<BaseTech>().getRows()) {
        if (row->getTechType() == kind) ids.push_back(row->getTechId());
    }
    return ids;
}

void checkRoleTechByBuilding(const Building& seminary) {
    if (DataModel::sharedInstance() == nullptr) return;
    for (const int kind : {1, 2}) {
        for (const int id : getRoleTechIDArray(kind)) {
            // getTech is called for its side effect, adding the technology at level 0; one that is
            // there already keeps its level.
            if (seminary.getLevel() >= rowsOf<BaseTech>().find(id)->getUnlockLevel()) getTech(id);
        }
    }
}

void raiseTech(int techId, const Building& seminary, bool byDiamonds, const Callback<int>& answered) {
    requestChange("upgradeTech", {getMyRoleId(), techId, seminary.getId(), byDiamonds}, answered,
                  [=](const upgradeTech& reply) { return apply(techId, byDiamonds, reply); });
}
