/*
 * Finds a route by its two numbers in a map built at the first call; of equal pairs the first in
 * the table stays.
 */
#include "net/Routes.h"

#include <unordered_map>

const Route* findRoute(int service, int event) {
    static const auto byId = [] {
        std::unordered_map<int, const Route*> map;
        for (const Route& route : routes::kAll) map.emplace(route.getMessageId(), &route);
        return map;
    }();
    // Otherwise service 1 with event 1005 would give 2005 and find service 2, event 5.
    const auto isKey = [](int number) { return number >= 0 && number < 1000; };
    const auto found = isKey(service) && isKey(event) ? byId.find(service * 1000 + event) : byId.end();
    return found != byId.end() ? found->second : nullptr;
}
