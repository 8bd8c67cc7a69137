/*
 * Keeps two kinds of functions: ends, which run once, and beginnings, which stay registered and
 * run each time their lifetime is over.
 */
#include "base/Lifetime.h"

#include <array>
#include <vector>

namespace {

using Functions = std::vector<std::function<void()>>;

Functions& partsOfSession() {
    // Made on first use, so that static initializers of other files can register in any order.
    static auto* ends = new Functions;
    return *ends;
}

Functions& valuesOf(Lifetime lifetime) {
    static auto* values = new std::array<Functions, 2>;
    return (*values)[static_cast<size_t>(lifetime)];
}

void beginAnew(Lifetime lifetime) {
    for (const auto& begin : valuesOf(lifetime)) begin();
}

}  // namespace

void atSessionEnd(std::function<void()> end) {
    partsOfSession().push_back(std::move(end));
}

void beginAnewAfter(Lifetime lifetime, std::function<void()> begin) {
    valuesOf(lifetime).push_back(std::move(begin));
}

void endSession() {
    while (!partsOfSession().empty()) {
        // Taken out before it runs, so that an end may register another, which this loop then runs
        // too.
        const auto end = std::move(partsOfSession().back());
        partsOfSession().pop_back();
        end();
    }
    beginAnew(Lifetime::Session);
}

void endAccount() {
    beginAnew(Lifetime::Account);
}
