/*
 * A literal name that gets here doesn't compile, as this isn't constexpr; a computed one is
 * logged.
 */
#include "net/Notices.h"

#include "base/BMLog.h"

void Notice::noSuchName(std::string_view name) {
    LOG_ERROR("There is no notification %s", name);
}
