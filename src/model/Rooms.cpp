/*
 * Creates the shared instances that last as long as the session. They are made in the order
 * written, so while one is being made, those further down have not had their turn yet.
 */
#include "model/Rooms.h"

#include "model/activities/Achievements.h"
#include "model/activities/CopyRun.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/UpgradeNeeds.h"
#include "model/guide/DailyMissions.h"
#include "model/shop/Backpack.h"
#include "model/shop/DailyRecharge.h"
#include "model/shop/TreasureDraw.h"
#include "model/social/SensitiveWords.h"

void createRooms() {
    SensitiveWords::createInstance();
    DailyMissions::createInstance();
    UpgradeNeeds::createInstance();
    Backpack::createInstance();
    DailyRecharge::createInstance();
    TreasureDraw::createInstance();
    Achievements::createInstance();
    CopyRun::createInstance();
    WaitingRequests::createInstance();
}
