/*
 * Lets callers reach the tavern's separately named fields by an index, through a table of pointers
 * to its getters and setters. getOffer and setOffer use the same row, so what one writes the other
 * reads back.
 */
#include "model/city/TavernOffer.h"

namespace {

struct Slot {
    FieldValue<int> (Tavern::*getId)() const;
    void (Tavern::*setId)(int);
    FieldValue<float> (Tavern::*getGrowth)() const;
    void (Tavern::*setGrowth)(float);
    FieldValue<bool> (Tavern::*getRecruit)() const;
    void (Tavern::*setRecruit)(bool);
};
// The order is the index that callers use, and each row must name the fields of one hero only.
constexpr Slot kSlots[kTavernOffers] = {
    {&Tavern::getFirstId, &Tavern::setFirstId, &Tavern::getFirstGrowth, &Tavern::setFirstGrowth,
     &Tavern::getFirstRecruit, &Tavern::setFirstRecruit},
    {&Tavern::getSecondId, &Tavern::setSecondId, &Tavern::getSecondGrowth, &Tavern::setSecondGrowth,
     &Tavern::getSecondRecruit, &Tavern::setSecondRecruit},
    {&Tavern::getThridId, &Tavern::setThridId, &Tavern::getThirdGrowth, &Tavern::setThirdGrowth,
     &Tavern::getThirdRecruit, &Tavern::setThirdRecruit}};

}  // namespace

TavernOffer getOffer(const Tavern& tavern, int index) {
    // The index must be from 0 to kTavernOffers - 1; it is not checked.
    const Slot& slot = kSlots[index];
    return {(tavern.*slot.getId)(), (tavern.*slot.getGrowth)(), (tavern.*slot.getRecruit)()};
}

void setOffer(Tavern& tavern, int index, const TavernOffer& offer) {
    const Slot& slot = kSlots[index];
    (tavern.*slot.setId)(offer.heroId);
    (tavern.*slot.setGrowth)(offer.growth);
    (tavern.*slot.setRecruit)(offer.isRecruited);
}
