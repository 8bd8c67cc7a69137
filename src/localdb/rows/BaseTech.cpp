#include "localdb/rows/BaseTech.h"

Ref<BaseTech> BaseTech::create(int seminaryLevel) {
    return readRow<BaseTech>("SELECT * FROM base_tech WHERE unlockLevel=?;", {seminaryLevel});
}
