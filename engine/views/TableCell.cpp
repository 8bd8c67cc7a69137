#include "engine/views/TableCell.h"

Ref<TableCell> TableCell::create() {
    return make<TableCell>();
}
