/*
 * Copies the server's entries for cities, buildings, techs and wild nodes into the model's
 * records, field by field. Apart from a fixed city number and a default for the tech status, the
 * values are taken as they come. Wild nodes arrive in two messages with different field names, and
 * both overloads fill the same fields.
 */
#include "session/snapshot/CityRecords.h"

#include "model/world/WildNode.h"

void read(const loginToCp_CityInfo& entry, City& city) {
    city.setId(entry.id());
    city.setName(entry.name());
    city.setStatus(entry.status());
    city.setNodeId(entry.nodeid());
    // Every city gets the number 1, whatever the entry says.
    city.setCityNumer(1);
    city.setTotalGrain(entry.totalgrain());
    city.setTotalIron(entry.totaliron());
    city.setLastFlightDate(entry.lastflightdate());
    city.setOccupyRoleId(entry.occupyroleid());
    city.setOccupyDate(entry.occupydate());
    city.setNewbieProtectTime(entry.newprotecttime());
    city.setMoveProtectTime(entry.moveprotecttime());
}

void read(const loginToCp_BuildingInfo& entry, Building& building) {
    building.setId(entry.id());
    building.setType(entry.type());
    building.setCityId(entry.cityid());
    // The level goes in as the server's, through another setter than the one that makePlaza uses
    // for the square.
    building.setServerLevel(entry.level());
}

// No id is set besides the tech id, which is why applySnapshot has to pass getTechId as the key to
// readList.
void read(const loginToCp_TechInfo& entry, Tech& tech) {
    tech.setTechId(entry.techid());
    tech.setTechLevel(entry.techlevel());
    // A status that was not sent becomes 1, not protobuf's default.
    tech.setTechStatus(entry.has_techstatus() ? entry.techstatus() : 1);
}

void read(const loginToCp_WildInfo& entry, WildNode& wild) {
    wild.setId(entry.id());
    wild.setNodeId(entry.nodeid());
    wild.setBaseWildId(entry.basewildid());
    wild.setMillisBorn(entry.millisborn());
    wild.setMillisLife(entry.lifeperiod());
    wild.setIsOccupied(entry.isoccupied());
}

void read(const getWildMapInfo_WildInfo& entry, WildNode& wild) {
    wild.setId(entry.wildid());
    wild.setNodeId(entry.nodeid());
    wild.setBaseWildId(entry.basewildid());
    wild.setMillisBorn(entry.generatetime());
    wild.setMillisLife(entry.lifeperiod());
    wild.setIsOccupied(entry.isoccupy());
}
