/*
 * Sends the player's choice of name, sex and house to the server. The local role is changed in the
 * reply handler, not when the request is made.
 */
#include "model/role/House.h"

#include "model/AccountValues.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/role/Role.h"

void nameLord(const std::string& name, SexType sex, const Callback<int>& answered) {
    constexpr const char* kInvitedByNobody = "0";
    // The handler holds its own copy of the name, as the caller's string may be gone by the time
    // of the reply.
    requestChange("createRole",
                  {sex, name, kInvitedByNobody, AccountValues::sm_oStrTokenKey, AccountValues::sm_oStrGuid}, answered,
                  [name, sex] {
                      getMyRole()->setName(name);
                      getMyRole()->setSexType(sex);
                  });
}

void chooseHouse(RaceType house, const Callback<int>& answered) {
    requestChange("chooseRace", {getMyRoleId(), house}, answered, [house] { getMyRole()->setRaceType(house); });
}
