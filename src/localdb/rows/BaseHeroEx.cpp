#include "localdb/rows/BaseHeroEx.h"

#include "localdb/RowTable.h"
#include "localdb/rows/BaseHero.h"

BaseHero* BaseHeroEx::getBaseHero() const {
    return rowsOf<BaseHero>().find(getNewId() / 100);
}
