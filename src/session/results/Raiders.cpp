#include "session/results/Raiders.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/AudioMgr.h"
#include "uikit/moments/Moment.h"
#include "uikit/moments/RidersScene.h"
#include "uikit/people/SoldierLooks.h"

namespace {

struct Raiders {
    int looks = 0;
    int count = 0;
};

Raiders getRaiders(const battleEnd& battle) {
    Raiders raiders;
    for (const auto& troop : battle.roleinfo(0).troopinfo()) {
        for (const auto& team : troop.teaminfo()) {
            raiders.looks = getLooks(battle.roleinfo(0).rolename(), team.soldiertype(), Colours::Foe);
            raiders.count += team.count();
        }
    }
    return raiders;
}

}  // namespace

void showRaiders(const battleEnd& battle) {
    const auto [looks, count] = getRaiders(battle);
    showMoment({.text = formatStr(TranslateUI(Text::VarnsRidersCome), count),
                .sound = &AudioMgr::musicFlight,
                .place = RidersScene::create(looks, count),
                .wordsWait = 0.8f});
}

void readRaidersAhead(const battleEnd& battle) {
    RidersScene::readAhead(getRaiders(battle).looks);
}
