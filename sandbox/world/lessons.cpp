/*
 * Keeps, with each lord, the lessons he has been through, and pays a fixed pair of props for each
 * of them once. learn stores a lesson as waiting, award turns it to taken and hands out the props,
 * and tellLessons sends the stored list as it is. All three work on the same training message in
 * the lord's state, so a lesson must be learned before it can be paid.
 */
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kLessons = 5;
constexpr int kAwardWaits = 0;
constexpr int kAwardTaken = 1;

/// What a lesson teaches to need.
struct Award {
    int prop;
    int count;
};
// The row is the lesson's number: lesson 2 brings 20 of prop 15013 and one of 15018.
constexpr Award kAwards[kLessons][2] = {{{15012, 2000}, {15026, 2}},
                                        {{15012, 3000}, {15017, 2}},
                                        {{15013, 20}, {15018, 1}},
                                        {{15004, 3}, {15005, 5}},
                                        {{15013, 30}, {15007, 1}}};

auto* findLesson(Lord& lord, int64_t lesson) {
    return findIn(lord.state.mutable_getnewertraininginfo()->mutable_traininginfo(),
                  [lesson](const auto& known) { return known.trainingstep() == lesson; });
}

/// The operands: the lord, and the lesson that he has been through.
int learn(const Ask& ask, commitTraining&) {
    const int64_t lesson = ask.number(1);
    // award uses the stored number as an index into kAwards without another check, so nothing but
    // 0 to 4 may get in.
    if (lesson < 0 || lesson >= kLessons) return kUnknown;
    if (findLesson(ask.lord(), lesson) != nullptr) return kDone;
    auto& known = *ask.lord().state.mutable_getnewertraininginfo()->add_traininginfo();
    known.set_trainingstep(static_cast<int>(lesson));
    known.set_awardstatus(kAwardWaits);
    return kDone;
}

int award(const Ask& ask, getTrainingAward& reply) {
    auto* known = findLesson(ask.lord(), ask.number(1));
    if (known == nullptr || known->awardstatus() != kAwardWaits) return kRefused;
    // From here on a repeated request is refused, so the props come only once.
    known->set_awardstatus(kAwardTaken);
    for (const Award& part : kAwards[known->trainingstep()]) {
        auto& told = *reply.add_awardinfo();
        told.set_propid(part.prop);
        told.set_count(part.count);
        ask.lord().addProps(part.prop, part.count);
    }
    return kDone;
}

/// The lessons that he has been through are kept with him.
int tellLessons(const Ask& ask, getNewerTrainingInfo& reply) {
    reply = ask.lord().state.getnewertraininginfo();
    return kDone;
}

}  // namespace

void addLessons(World& world) {
    world.on(learn);
    world.on(award);
    world.on(tellLessons);
}
