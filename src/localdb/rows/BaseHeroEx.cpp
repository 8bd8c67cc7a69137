/*
 * Leads from the id of a hero variant to its kind and name.
 */
#include "localdb/rows/BaseHeroEx.h"

#include "localdb/RowTable.h"
#include "localdb/rows/BaseHero.h"

BaseHero* findHeroKind(int newId) {
    // Integer division drops grade and star: 1234 / 100 gives hero 12.
    return rowsOf<BaseHero>().find(newId / 100);
}

std::string getHeroName(int newId) {
    const BaseHero* kind = findHeroKind(newId);
    return kind != nullptr ? kind->getName() : std::string();
}

BaseHero* BaseHeroEx::getBaseHero() const {
    return findHeroKind(getNewId());
}
