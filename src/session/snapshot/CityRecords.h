/*
 * Declares the read() overloads that readList picks by the types of entry and record; setting a
 * WildNode's fields needs its full type, which CityRecords.cpp includes itself.
 */
#pragma once

#include "model/city/City.h"
#include "model/city/Tech.h"
#include "protocol/VLProtocol.pb.h"

void read(const loginToCp_CityInfo& entry, City& city);
void read(const loginToCp_BuildingInfo& entry, Building& building);
void read(const loginToCp_TechInfo& entry, Tech& tech);
void read(const loginToCp_WildInfo& entry, WildNode& wild);
void read(const getWildMapInfo_WildInfo& entry, WildNode& wild);
