/*
 * Flattens what the model's singletons hold into lines of text, and lists the differences between
 * two such snapshots. describe() walks from the role through cities, marches, heroes and counters
 * to the possessions, and tell() stores a line made of the current path, a field's name and its
 * value. The path is shared by the tell methods: an Inside object lengthens it for a scope and
 * cuts it back at the end. For compare(), one snapshot has to be taken before a change and one
 * after it.
 */
#pragma once

#include <algorithm>
#include <set>
#include <string>

#include "base/Format.h"
#include "model/DataModel.h"
#include "model/activities/CopyRun.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Tech.h"
#include "model/guide/Mission.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroTraining.h"
#include "model/heroes/Weapon.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/world/ActionStart.h"
#include "model/world/Enemy.h"
#include "model/world/Marching.h"
#include "model/world/WildNode.h"
#include "protocol/VLProtocol.pb.h"

/// All that the session knows of the player, a line for each field: "city 70, troop 11, team 3, quantity = 40".
class ModelText {
public:
    // Reads the live model once and keeps only text, so later changes of the model leave a
    // snapshot as it was. The role, the player's city and the primary mission must exist by then,
    // since they are dereferenced directly.
    static ModelText describe() {
        ModelText text;
        text.tellRole();
        for (const Ref<City>& city : model().getCityArray()) text.tellCity(*city);
        text.tellWorld();
        text.tellHeroes();
        text.tellCounters();
        text.tellPossessions();
        return text;
    }
    /// What one has and the other lacks; empty when they are the same.
    friend std::string compare(const ModelText& before, const ModelText& after) {
        // Lines that are gone come first, then the new ones. When role 7 rises from level 4 to 5,
        // the result is "- role 7, level = 4" and, on the next line, "+ role 7, level = 5".
        return before.listMissing(after, "- ") + after.listMissing(before, "+ ");
    }

private:
    /// Goes one level deeper as long as it lives.
    class Inside {
    public:
        // The length is taken before the path grows. From an empty path, city 70 notes 0 and
        // appends "city 70, ", which has 9 characters; a troop opened within it notes 9.
        Inside(ModelText& text, const char* kind, int64_t id) : m_rText(text), m_iLength(text.m_oStrPath.size()) {
            text.m_oStrPath += formatStr("%s %lld, ", kind, id);
        }
        // Cutting back to the noted length removes this level and whatever was appended after it.
        // Levels must therefore end in the reverse order of their beginning, as local variables
        // do.
        ~Inside() { m_rText.m_oStrPath.resize(m_iLength); }
        // A copy would cut the path once more, at the end of its own life.
        Inside(const Inside&) = delete;
        Inside& operator=(const Inside&) = delete;

    private:
        // The text has to outlive the level, whose destructor still writes to it.
        ModelText& m_rText;
        size_t m_iLength;
    };

    static DataModel& model() { return *DataModel::sharedInstance(); }

    // Picks the notation by the type of the value at compile time and returns the text itself, so
    // that calls can be chained. The path does not change within a chain, so its fields stand at
    // the same level.
    template <class Value>
    ModelText& tell(const char* name, const Value& value) {
        if constexpr (std::is_convertible_v<Value, std::string>) {
            m_setLines.insert(m_oStrPath + name + " = " + value);
        } else if constexpr (std::is_floating_point_v<Value>) {
            // Six decimals are kept: 0.5 becomes "0.500000", and a change too small for the sixth
            // decimal makes no difference.
            m_setLines.insert(m_oStrPath + name + formatStr(" = %f", value));
        } else {
            // What is neither text nor a floating point number ends here and is written as a whole
            // number, as is the result of the comparison told as "fulfilled".
            m_setLines.insert(m_oStrPath + name + formatStr(" = %lld", value));
        }
        return *this;
    }

    void tellRole() {
        const Role& role = *model().getRole();
        const Inside inside(*this, "role", role.getId());
        tell("name", role.getName()).tell("level", role.getLevel()).tell("experience", role.getExperience());
        tell("vip", role.getVipLevel()).tell("trial vip", role.getExpVipLevel());
        tell("recharged", role.getRechargedDiamond()).tell("supreme card", role.getHasZhiZunCard());
        tell("sex", role.getSexType()).tell("house", role.getRaceType()).tell("invitation", role.getInviteNo());
        tell("diamonds", role.getMoney()).tell("coins", role.getCoin()).tell("souls", role.getSoulCount());
        tell("exploit", role.getExploit()).tell("total exploit", role.getExploitAnd());
        tell("alliance", role.getAllianceId()).tell("alliance name", role.getAllianceName());
        tell("folk costs", role.getCurrFolkLotCosts()).tell("king costs", role.getCurrKindomLotCosts());
        tell("cities", role.getCityCount()).tell("heroes", role.getHeroCount());
        // Numbers 0 to 99 are asked for one by one, and only titles the role has get a line. A
        // title won in between thus shows as a single added line, not as a changed one.
        for (int title = 0; title < 100; ++title) {
            if (role.isTitle(title)) tell("title", title);
        }
        tell("guide step", model().getGuideStep());
    }

    // The level opened here lasts until the method ends, so buildings, trainings and troops are
    // told beneath their city, as in "city 70, building 5, level = 3".
    void tellCity(const City& city) {
        const Inside inside(*this, "city", city.getId());
        tell("name", city.getName()).tell("status", city.getStatus()).tell("node", city.getNodeId());
        tell("grain", city.getTotalGrain()).tell("iron", city.getTotalIron()).tell("number", city.getCityNumer());
        tell("occupier", city.getOccupyRoleId()).tell("occupied", city.getOccupyDate());
        tell("newbie until", city.getNewbieProtectEndTime()).tell("moved until", city.getMoveProtectEndTime());
        tell("last flight", city.getLastFlightDate());
        for (const Ref<Building>& building : city.getBuildingArray()) {
            const Inside one(*this, "building", building->getId());
            // The city is told again from the building's own field. It can differ from the city in
            // the path, which comes from the list that the building is in.
            tell("type", building->getType()).tell("city", building->getCityId()).tell("level", building->getLevel());
        }
        // Beyond its own fields a training has a begin and an end, which tellTimes() adds while
        // the level is still open.
        for (const Ref<Training>& training : city.getTrainingArray()) {
            const Inside one(*this, "training", training->getId());
            tell("building", training->getBuildingId()).tell("city", training->getCityId());
            tell("soldiers", training->getSoldierType()).tell("quantity", training->getQuantity());
            tellTimes(*training);
        }
        for (const Ref<Troop>& troop : city.getTroopArray()) tellTroop(*troop);
        // Wild land opens no level: its whole text is the value. If any part of that text changes,
        // the old line goes and a new one comes.
        for (const Ref<WildNode>& wild : city.getWildNodeArray()) tell("wild land", wild->toString());
    }

    // Serves the troops of a city and the injured troop alike. The caller's path decides whether
    // the lines begin with a city.
    void tellTroop(const Troop& troop) {
        const Inside inside(*this, "troop", troop.getId());
        tell("city", troop.getCityId()).tell("name", troop.getName()).tell("type", troop.getType());
        tell("status", troop.getStatus()).tell("rests as", troop.getInitStatus()).tell("hero", troop.getHeroId());
        tell("node", troop.getNodeId()).tell("node name", troop.getNodeName()).tell("fed by", troop.getSupplyCityId());
        tell("character", troop.getCharactor()).tell("population", troop.getPopulation());
        tell("last move", troop.getLastMoveDate()).tell("last fight", troop.getLastFightDate());
        // Teams are the third level, so a full path reads "city 70, troop 11, team 3, ".
        for (const Ref<Team>& team : troop.getTeamArray()) {
            const Inside one(*this, "team", team->getId());
            tell("troop", team->getTroopId()).tell("soldiers", team->getSoldierType());
            tell("quantity", team->getQuantity());
        }
    }

    // Takes any record with a begin, an end, a counter and a delay: trainings, marches and foreign
    // actions share no base class that this would need.
    template <class Record>
    void tellTimes(const Record& record) {
        tell("begin", record.getMillisBegin());
        tellEnd(record);
    }

    // Apart from tellTimes() so that tellAction() can leave out the begin, which depends on how
    // the client learned of a fight.
    template <class Record>
    void tellEnd(const Record& record) {
        tell("end", record.getMillisEnd());
        tell("asked", record.getCounter()).tell("delay", record.getDelay());
    }

    // Tells what marches and foreign actions have in common. The caller opens the level first, or
    // the lines would lack the id.
    template <class Record>
    void tellAction(const Record& record) {
        tell("type", record.getActionType()).tell("battle", record.getBattleId()).tell("land", record.getLandId());
        tell("alive", record.getIsAlive()).tell("battling", record.getIsBattling());
        // Who comes during a fight is told when the march to it began, and the others when the fight did.
        record.getIsBattling() ? tellEnd(record) : tellTimes(record);
    }

    void tellWorld() {
        // There may be no injured troop. If there is one, its path begins with "troop", as no city
        // is open here.
        if (model().getTroopInjured() != nullptr) tellTroop(*model().getTroopInjured());
        for (const Ref<Marching>& march : model().getMarchingArray()) {
            const Inside one(*this, "march", march->getId());
            tellAction(*march);
            tell("troop", march->getTroopId())
                .tell("path", march->getActionPath())
                .tell("mode", march->getActionMode());
            tell("from", march->getFromNodeName()).tell("to", march->getDestNodeName());
            tell("speed", march->getActionSpeed()).tell("way out", march->getMillisRecord());
            tell("going home", march->getIsGoingHome()).tell("handled", march->getIsHandled());
        }
        for (const Ref<ActionStart>& action : model().getActionStartArray()) {
            const Inside one(*this, "foreign action", action->getId());
            tellAction(*action);
            tell("from", action->getBegin()).tell("to", action->getEnd());
        }
        // The key of the map serves as the id, since the path needs a number and the battle's
        // value is asked only for its end.
        for (const auto& [node, battle] : model().getMapBattleInfo()) {
            const Inside one(*this, "battle at", node);
            tell("end", battle->endtime());
        }
        // An enemy is known by the id of his role, so a renamed one keeps his path and only the
        // line with his name changes.
        for (const Ref<Enemy>& enemy : model().getEnemyArray()) {
            const Inside one(*this, "enemy", enemy->getRoleId());
            tell("name", enemy->getRoleName()).tell("begin", enemy->getMillisBegin());
            tell("in force", enemy->getIsValidated()).tell("truce asked", enemy->getIsRequested());
        }
    }

    void tellHeroes() {
        for (const Ref<Hero>& hero : model().getHeroArray()) {
            const Inside one(*this, "hero", hero->getId());
            tell("kind", hero->getNewId()).tell("level", hero->getLevel()).tell("experience", hero->getExperience());
            tell("leads", hero->getIsGroup()).tell("growth", hero->getInitialGrowth());
            // The three levels share one field name. A hero with three skills of level 1 yields
            // the same line three times, which the multiset keeps.
            tell("skill 1", hero->getSkillId1()).tell("of level", hero->getSkillLv1());
            tell("skill 2", hero->getSkillId2()).tell("of level", hero->getSkillLv2());
            tell("skill 3", hero->getSkillId3()).tell("of level", hero->getSkillLv3());
        }
        for (const Ref<Weapon>& weapon : model().getWeaponArray()) {
            const Inside one(*this, "weapon", weapon->getId());
            tell("kind", weapon->getBaseId()).tell("level", weapon->getLevel()).tell("hero", weapon->getHeroId());
        }
        for (const Ref<HeroTraining>& training : model().getHeroTrainingArray()) {
            const Inside one(*this, "hero in training", training->getId());
            tell("hours", training->getTimeType()).tell("begin", training->getBeganTime());
        }
    }

    void tellCounters() {
        const CoolingManager& cooling = *CoolingManager::sharedInstance();
        // Queues are counted from 1, and the last number is kCount itself.
        for (int queue = 1; queue <= CoolingQueues::kCount; ++queue) {
            const Inside one(*this, "queue", queue);
            tell("build end", cooling.getBuildCoolingTimeByIndex(queue));
            tell("build help", cooling.getBuildCoolingHelpPermission(queue));
            tell("tech free", cooling.applyUpgradeTech(queue));
        }
        // Only the count is taken from what these getters return.
        tell("tavern", cooling.getTaverCoolingConfig().count).tell("levies", cooling.getLevyCount().count);
        tell("trainings", cooling.getTrainingCoolingCount().count).tell("copies", cooling.getAttCopyCount());
        tell("force levies", cooling.getForceLevyTimes()).tell("trials", cooling.getTryBattleCount());
        tell("speed trainings", cooling.getSpeedTrainingByMoneyCount()).tell("wishes", cooling.getFreeWishCount());
        tell("build helps", cooling.getBuildCoolingHelpCount()).tell("helps", cooling.getResourceTransHelpCount());
        tell("folk draws", cooling.getMoneyFlokRewardUsedCount()).tell("free draws", cooling.getFreeRewardCount());
        tell("king draws", cooling.getMoneyKingRewardUsedCount()).tell("paid wishes", cooling.getDiamondWishCount());
        // Without a resource manager these five lines are left out. If it appears between two
        // snapshots, all five are listed as new.
        if (const ResourceMgr* resources = ResourceMgr::sharedInstance()) {
            tell("grain growing", resources->getGrainProduceTotalPerHour());
            tell("grain from wild land", resources->getGrainWildProduceTotalPerHour());
            tell("iron growing", resources->getIronProduceTotalPerHour());
            tell("iron from wild land", resources->getIronWildProduceTotalPerHour());
            tell("grain eaten", resources->getTroopConsumeTotalPerHour());
        }
    }

    void tellPossessions() {
        for (const Ref<Tech>& tech : model().getTechArray()) {
            const Inside one(*this, "technology", tech->getTechId());
            tell("level", tech->getTechLevel()).tell("status", tech->getTechStatus());
        }
        for (const Ref<Property>& prop : Backpack::sharedInstance()->getMyAllProperty()) {
            // A prop that is used up but still listed with 0 reads the same as one that is gone.
            // Going from 2 to 0, prop 9 gives only "- prop 9, count = 2".
            if (prop->getCount() == 0) continue;
            const Inside one(*this, "prop", prop->getId());
            tell("count", prop->getCount());
        }
        const Ref<Mission> mission = Mission::getMissionPrimary();
        // No level is open here, so these lines have no path: "mission = 12".
        tell("mission", mission->getId()).tell("fulfilled", mission->getStatus() == MissionStatus::Finished);
        tell("done", mission->getLastTime());
        // The state of the copy is a single text and is compared as a whole.
        tell("copy", CopyRun::sharedInstance()->profileToString())
            .tell("last worship", getMyRole()->getLastWorshipTime());
        tell("days away", getMyRole()->getBackGameDays());
        // A city without a tavern gets no lines about guests.
        if (const Tavern* tavern = getMyCity()->getTavern()) {
            tell("first guest", tavern->getFirstId()).tell("first hired", tavern->getFirstRecruit());
            tell("second guest", tavern->getSecondId()).tell("second hired", tavern->getSecondRecruit());
            tell("third guest", tavern->getThridId()).tell("third hired", tavern->getThirdRecruit());
        }
    }

    // Called once in each direction by compare(). The lines come out in the order of the multiset,
    // sorted as text, and not in the order they were told.
    std::string listMissing(const ModelText& other, const char* sign) const {
        std::string lines;
        for (const std::string& line : m_setLines) {
            // Numbers of copies are compared, not mere presence: a line held twice here and once
            // there counts as missing, and both copies are listed.
            if (m_setLines.count(line) > other.m_setLines.count(line)) lines += sign + line + "\n";
        }
        return lines;
    }

    // Empty outside of any level; otherwise it ends with ", ", so that a field's name can follow
    // directly.
    std::string m_oStrPath;
    // Not a plain set, because equal lines can occur and their number matters to listMissing().
    std::multiset<std::string> m_setLines;
};
