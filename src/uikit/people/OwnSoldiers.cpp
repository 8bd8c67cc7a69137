#include "uikit/people/OwnSoldiers.h"

#include <algorithm>
#include <utility>

#include "base/Lifetime.h"
#include "engine/actions/Actions.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/moments/Announcement.h"
#include "uikit/people/Livery.h"

namespace {

/// For whom the player trains some; 0 for nobody.
int64_t& promised() {
    static int64_t& hero = ofSession<int64_t>();
    return hero;
}

bool& isAsking() {
    static bool& asks = ofSession<bool>();
    return asks;
}

bool hasSoldiersAtHome() {
    const Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    return home != nullptr && std::ranges::any_of(home->getTeamArray(), [](const Ref<Team>& team) {
               return team->getQuantity() > 0 && SoldierKind{team->getSoldierType()}.isFighter();
           });
}

Node* showWish(int64_t heroId) {
    isAsking() = false;
    const Hero* hero = HeroHelper::getHeroById(heroId);
    if (hero == nullptr || hero->getIsGroup() || !TroopHelper::hasPlaceForTroop()) return nullptr;
    const bool areThere = hasSoldiersAtHome();
    const auto help = [=] {
        if (areThere) return void(openScreen("TroopGroupLayer", {.covers = true}));
        promised() = heroId;
        openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP));
    };
    const std::string figure = getOwnLook(*hero).getLeader();
    return BMMessageBox::show({.title = getHeroName(hero->getNewId()),
                               .emblem = figure.c_str(),
                               .text = TranslateUI(Text::HeroHasNoSoldiers),
                               .button = TranslateUI(areThere ? Text::GiveSoldiers : Text::TrainForHero),
                               .ok = {getPopupLayer(), help}});
}

void ask(int64_t heroId) {
    isAsking() = true;
    announce(Rank::Letter, [heroId](Node& /*popup*/) { return showWish(heroId); });
}

}  // namespace

void askForSoldiers(int variant) {
    // The guide knows what the first two are for.
    const int mission = Mission::getMissionPrimary()->getId();
    if (mission == kFirstHero || mission == kSecondHero || getMyRole()->getLevel() > kLastGuidedLevel) return;
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto comer = std::ranges::find_if(
        heroes, [variant](const Ref<Hero>& hero) { return hero->getNewId() == variant && !hero->getIsGroup(); });
    if (comer != heroes.end()) ask((*comer)->getId());
}

void recallPromise() {
    Node* popup = getPopupLayer();
    if (promised() == 0 || popup == nullptr || !hasSoldiersAtHome()) return;
    // The player looks at them first.
    constexpr float kLooks = 2.5f;
    Node* arrival = popup->add(Node::create());
    tell(Rank::Moment, arrival, Spot::InPlace);
    arrival->run(sequence(delay(kLooks), removeSelf()));
    ask(std::exchange(promised(), 0));
}

bool isHeroAsking() {
    return isAsking();
}
