#include "localdb/rows/BaseTech.h"

Ref<BaseTech> BaseTech::createByUnlockLevel(int seminaryLevel) {
    return readRow<BaseTech>("SELECT * FROM base_tech WHERE unlockLevel=?;", {seminaryLevel});
}
