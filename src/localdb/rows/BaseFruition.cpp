/*
 * Reads one achievement with its own query, binding the id to the placeholder.
 */
#include "localdb/rows/BaseFruition.h"

Ref<BaseFruition> BaseFruition::createWithId(int id) {
    return readRow<BaseFruition>("SELECT * FROM base_fruition WHERE Id=?;", {id});
}
