// The servers around the client, on this machine, until they are told to end: one gives out the resources that small
// builds come without, one keeps the accounts and the list of servers, and one is the game's. The world that it keeps
// is in the folder named as argument. With "tour" behind it time flies there.
#include <signal.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string_view>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "engine/io/Files.h"
#include "localdb/DBConnector.h"
#include "localdb/VarMgr.h"
#include "sandbox/accounts/AccountServer.h"
#include "sandbox/servers/Ports.h"
#include "sandbox/web/WebServer.h"
#include "sandbox/world/World.h"
#include "sandbox/world/WorldServer.h"

namespace {

constexpr int kMillisToWait = 100;

volatile sig_atomic_t isEnding = 0;

int64_t now() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

/// How far from their usual places the servers listen, by what the package tells the client.
int openPackage(const std::string& home) {
    BMLog::setLogLevel(iBMLogW | iBMLogE);
    // The client's: both must call the places of the world by the same names.
    const char* package = std::getenv("GAME_PACKAGE");
    files().setPackageRoot(package != nullptr ? package : PACKAGE);
    files().setSearchPaths({""});
    files().setWritablePath(home);
    GameConfigs::shareConfigs().load("ipad");
    const std::string& accounts = GameConfigs::shareConfigs().getAddrOutNet();
    return std::stoi(accounts.substr(accounts.rfind(':') + 1)) - kAccountPort;
}

void openTables(const std::string& home) {
    if (database().initAndOpenDB() != 1) throw std::runtime_error("The world has no tables in " + home);
    VarMgr::cache();
}

}  // namespace

int main(int count, char** arguments) {
    const std::string home = std::filesystem::absolute(count > 1 ? arguments[1] : "world");
    for (const int ending : {SIGINT, SIGTERM}) signal(ending, [](int) { isEnding = 1; });
    try {
        const int apart = openPackage(home);
        const WebServer resources(RESOURCE_PACK, kResourcePort + apart);
        openTables(home);
        const int pace = count > 2 && std::string_view(arguments[2]) == "tour" ? kTourPace : 1;
        const auto clock = [pace, start = now()] { return start + (now() - start) * pace; };
        World world(
            {.beginning = WORLD, .home = home + "/lords", .clock = clock, .seed = static_cast<unsigned>(now())});
        WorldServer game(world, kGamePort + apart);
        // It sends players to the game, which has to be there by then.
        Bulletin bulletin = makeDemoBulletin(kGamePort + apart);
        // Nothing has happened yet that a newcomer should read before he plays.
        bulletin.notices.clear();
        const AccountServer accounts(bulletin, kAccountPort + apart, home + "/accounts.json");
        while (isEnding == 0) {
            const size_t heard = game.getHeardCount();
            game.step(kMillisToWait);
            if (game.getHeardCount() != heard) world.save();
        }
        world.save();
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
}
