#include "model/role/House.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/role/Role.h"

void chooseHouse(RaceType house, const Callback<int>& answered) {
    requestChange("chooseRace", {getMyRoleId(), house}, answered, [house] { getMyRole()->setRaceType(house); });
}
