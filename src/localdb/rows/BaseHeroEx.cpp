#include "localdb/rows/BaseHeroEx.h"

#include "localdb/RowTable.h"
#include "localdb/rows/BaseHero.h"

BaseHero* findHeroKind(int newId) {
    return rowsOf<BaseHero>().find(newId / 100);
}

BaseHero* BaseHeroEx::getBaseHero() const {
    return findHeroKind(getNewId());
}
