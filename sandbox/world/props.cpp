#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

/// Props for battle wait for the next troop that sets out.
bool isForBattle(int64_t prop) {
    return prop >= 15017 && prop <= 15022;
}

/// The operands: the lord, the prop, how many, his city, and whether diamonds pay for it.
int use(const Ask& ask, useProp&) {
    Lord& lord = ask.lord();
    const int64_t prop = ask.number(1);
    if (!isForBattle(prop)) return kRefused;
    if (!lord.useProp(static_cast<int>(prop), ask.flag(4))) return kTooPoor;
    lord.getLogin().mutable_battlebuffinfo()->append(std::to_string(prop) + ":");
    return kDone;
}

}  // namespace

void addProps(World& world) {
    world.on(use);
}
