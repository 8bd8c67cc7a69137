/*
 * Condenses a battle into a leader, a picture and a head count, and shows them as one moment.
 * Reading ahead uses the same summary, so it loads the looks that the later scene asks for.
 */
#include "session/results/Raiders.h"

#include <string>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/AudioMgr.h"
#include "uikit/moments/Moment.h"
#include "uikit/moments/RidersScene.h"
#include "uikit/people/SoldierLooks.h"

namespace {

struct Raiders {
    std::string leader;
    int looks = 0;
    int count = 0;
};

// The battle must name at least one role, because the first is read directly.
Raiders getRaiders(const battleEnd& battle) {
    const std::string& leader = battle.roleinfo(0).rolename();
    Raiders raiders{.leader = leader == kVarnsName ? TranslateUI(Text::LordVarn) : leader};
    for (const auto& troop : battle.roleinfo(0).troopinfo()) {
        for (const auto& team : troop.teaminfo()) {
            // Each team overwrites the looks while the counts add up: teams of 30 and 20 give 50
            // riders who look like the second.
            raiders.looks = getLooks(leader, team.soldiertype(), Colours::Foe);
            raiders.count += team.count();
        }
    }
    return raiders;
}

}  // namespace

void showRaiders(const battleEnd& battle) {
    const auto [leader, looks, count] = getRaiders(battle);
    showMoment({.text = formatStr(TranslateUI(Text::RidersCome), leader, count),
                .sound = &AudioMgr::musicFlight,
                .place = RidersScene::create(looks, count),
                .wordsWait = 0.8f});
}

void readRaidersAhead(const battleEnd& battle) {
    RidersScene::readAhead(getRaiders(battle).looks);
}
