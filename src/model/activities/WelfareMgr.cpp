/*
 * Creates the singletons that WelfareMgr forwards to, and purges them with it.
 */
#include "model/activities/WelfareMgr.h"

namespace {

template <class... Room>
struct Rooms {
    // The comma fold runs left to right, here and in end().
    static void make() { (Room::createInstance(), ...); }
    static void end() { (Room::purge(), ...); }
};
using AllRooms = Rooms<SensitiveWords, DailyMissions, UpgradeNeeds, Backpack, DailyRecharge, TreasureDraw, Achievements,
                       CopyRun, WaitingRequests>;

}  // namespace

WelfareMgr::WelfareMgr() {
    AllRooms::make();
}

WelfareMgr::~WelfareMgr() {
    AllRooms::end();
}
