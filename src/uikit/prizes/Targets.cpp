/*
 * Keeps a list of targets, which one is chosen, and the course of a claim: storage check, request,
 * answer. The options' callbacks do the sending and are told of changes.
 */
#include "uikit/prizes/Targets.h"

#include <algorithm>

#include "model/Front.h"
#include "net/Request.h"
#include "uikit/boxes/StorageWarning.h"

void Targets::set(std::vector<Target> targets) {
    m_vecTargets = std::move(targets);
    // An old index would point into the new list.
    m_iChosen = kNone;
    m_oOptions.changed();
}

void Targets::choose(int index) {
    const bool isThere = index >= 0 && index < static_cast<int>(m_vecTargets.size());
    m_iChosen = isThere ? index : kNone;
    m_oOptions.changed();
}

void Targets::chooseBest(int whenAllAreDone) {
    // Any ready target comes before any locked one, wherever they stand in the list.
    for (const TargetState state : {TargetState::Ready, TargetState::Locked}) {
        const auto found = std::ranges::find(m_vecTargets, state, &Target::state);
        if (found != m_vecTargets.end()) return choose(static_cast<int>(found - m_vecTargets.begin()));
    }
    choose(whenAllAreDone);
}

const Target* Targets::getChosenTarget() const {
    return m_iChosen != kNone ? &m_vecTargets[static_cast<size_t>(m_iChosen)] : nullptr;
}

void Targets::claim() {
    const Target* chosen = getChosenTarget();
    if (chosen == nullptr || chosen->state != TargetState::Ready) return;
    // A copy, as the list can be replaced before the answer arrives.
    const Target target = *chosen;
    claimIntoStorage(target.rewards,
                     {this, [this, target] {
                          m_oOptions.claim(target, {this, [this, target](int status) { answered(target, status); }});
                      }});
}

void Targets::answered(const Target& target, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // The player may have chosen another one meanwhile, and the server may have told of others.
    const auto found = std::ranges::find(m_vecTargets, target.id, &Target::id);
    if (found != m_vecTargets.end()) {
        found->state = TargetState::Done;
        // Searched after the claimed one is marked as done, so it can't find that again.
        const auto next = std::ranges::find(m_vecTargets, TargetState::Ready, &Target::state);
        const bool isChosen = m_iChosen == static_cast<int>(found - m_vecTargets.begin());
        if (isChosen && next != m_vecTargets.end()) m_iChosen = static_cast<int>(next - m_vecTargets.begin());
    }
    m_oOptions.claimed(target);
    m_oOptions.changed();
}

// The first goal is worth half a step, the others a whole one: goals 10, 20, 40 with 15 reached
// give 0.5 + 0.5 + 0 = 1. From the last goal on it is the full count, here 3.
float countSteps(const std::vector<int64_t>& goals, int64_t reached) {
    float steps = 0;
    int64_t before = 0;
    for (const int64_t& goal : goals) {
        const auto share =
            static_cast<float>(reached - before) / static_cast<float>(std::max<int64_t>(goal - before, 1));
        steps += std::clamp(share, 0.0f, 1.0f) * (&goal == &goals.front() ? 0.5f : 1);
        before = goal;
    }
    return reached >= before ? static_cast<float>(goals.size()) : steps;
}
