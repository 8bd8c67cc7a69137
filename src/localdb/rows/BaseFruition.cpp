#include "localdb/rows/BaseFruition.h"

#include "localdb/RowTable.h"

Ref<BaseFruition> BaseFruition::createWithId(int id) {
    return rowsOf<BaseFruition>().find(id);
}
