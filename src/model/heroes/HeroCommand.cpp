/*
 * Turns a hero's command and his equipment's bonus into population: 100 + 20 gives 600.
 */
#include "model/heroes/HeroCommand.h"

#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"

int64_t getPopulationLed(const Hero& hero) {
    return (hero.getCommand() + calcEquipmentBonus(getWorn(hero.getId())).command) * kPopulationForCommand;
}
