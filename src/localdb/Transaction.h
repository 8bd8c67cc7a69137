#pragma once

#include "localdb/Database.h"

/// Does all of the work or, when any of it fails, nothing. Whether it was done.
template <class Work>
bool transact(const Database& database, const Work& work) {
    if (database.execute("BEGIN;") != 0) return false;
    if (work() && database.execute("COMMIT;") == 0) return true;
    database.execute("ROLLBACK;");
    return false;
}
