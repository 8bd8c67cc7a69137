/*
 * Searches the player's heroes and trainings in the shared DataModel, and keeps the role's hero
 * count in step with the list. A training carries the id of its hero, which is how
 * hasEndedTraining gets from one to the other.
 */
#include "model/heroes/HeroHelper.h"

#include <algorithm>

#include "base/BMClock.h"
#include "model/Records.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroTraining.h"
#include "net/Notices.h"

Hero* HeroHelper::getHeroById(int64_t heroId) {
    return findFirst(all<Hero>(&DataModel::getHeroArray),
                     [heroId](const Hero& hero) { return hero.getId() == heroId; });
}

HeroTraining* HeroHelper::getTrainingById(int64_t slotId) {
    return findFirst(all<HeroTraining>(&DataModel::getHeroTrainingArray),
                     [slotId](const HeroTraining& slot) { return slot.getId() == slotId; });
}

bool HeroHelper::hasEndedTraining(const Hero& hero) {
    const HeroTraining* training = getTrainingById(hero.getId());
    // A hero without a training counts as not ended; an end time equal to the server's time counts
    // as ended.
    return training != nullptr && training->getEndTime() <= BMClock::sharedInstance().getMillisServer();
}

void HeroHelper::removeTrainingById(int64_t slotId) {
    DataModel* model = DataModel::sharedInstance();
    if (model == nullptr) return;
    auto& slots = model->getHeroTrainingArray();
    const auto last =
        std::find_if(slots.rbegin(), slots.rend(), [=](const auto& slot) { return slot->getId() == slotId; });
    // The search runs backwards, so base() alone would point one past the match; stepping on first
    // makes it point at the match itself.
    if (last != slots.rend()) slots.erase(std::next(last).base());
}

void HeroHelper::heroesChanged() {
    getMyRole()->setHeroCount(static_cast<int>(DataModel::sharedInstance()->getHeroArray().size()));
    post("event_refresh_heroes");
}
