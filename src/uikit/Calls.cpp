/*
 * Keeps the set of calls that wait. It is sorted by the order of the enum, so its first element
 * matters most: while Land and Mail wait, only Land is calling. Moving a value in the enum changes
 * that rank.
 */
#include "uikit/Calls.h"

#include <set>

#include "base/Lifetime.h"
#include "uikit/people/ItemCards.h"

namespace {

std::set<Call>& getWaiting() {
    static std::set<Call>& waiting = ofSession<std::set<Call>>();
    return waiting;
}

}  // namespace

void setWaiting(Call call, bool isWaiting) {
    isWaiting ? void(getWaiting().insert(call)) : void(getWaiting().erase(call));
}

bool isCalling(Call call) {
    return !getWaiting().empty() && *getWaiting().begin() == call;
}

void showWaiting(Call call, Node* button, int count, float x) {
    setWaiting(call, count > 0);
    // True from Bag to Menu, false for Alliance, Friends and Mail; this too hangs on the enum's
    // order.
    showMessageCount(button, count, x, call < Call::Alliance);
}
