#include "localdb/rows/BaseProlusion.h"

std::vector<Ref<BaseProlusion>> BaseProlusion::getAllProlusion() {
    return readRows<BaseProlusion>("SELECT * FROM base_prolusion;");
}
