/*
 * Puts actions together: one after the other, side by side, or on another node. Each builder works
 * out the length first and then makes an action whose motion starts the inner ones. Time is handed
 * down through advance(), and what a finished motion did not use comes back up, so that the next
 * step can go on with it in the same frame. The motions refer to lists and actions that their own
 * action keeps, and so must not outlive it.
 */
#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/actions/Interval.h"
#include "engine/scene/Node.h"

namespace {

using Members = std::vector<Ref<Action>>;

Members withoutNull(Members members) {
    std::erase(members, nullptr);
    return members;
}

int64_t lengthOf(const Members& steps) {
    int64_t sum = 0;
    // Capped at every step, so that an endless step makes the whole endless instead of pushing the
    // sum beyond that.
    for (const Ref<Action>& step : steps) sum = std::min(sum + step->length(), Action::kEndless);
    return sum;
}

/// Steps one after the other, once or more often.
class Series final : public Motion {
public:
    Series(Node& node, const Members& steps, int times, bool hasLength)
        : m_oNode(node), m_vecSteps(steps), m_iTimes(times), m_bHasLength(hasLength) {}

    int64_t advance(int64_t microseconds, const Course& course) override {
        while (m_iTimes != 0) {
            for (; m_iStep < m_vecSteps.size(); ++m_iStep) {
                // Started only when its turn comes, so a step sees the node as the steps before it
                // left it, and each round starts anew.
                if (m_pStep == nullptr) m_pStep = m_vecSteps[m_iStep]->start(m_oNode);
                // Given 350000 microseconds, a step of 300000 hands 50000 on to the next one.
                microseconds = m_pStep->advance(microseconds, course);
                // A step may have stopped this very action, for example through a callback, and
                // then no further step may start.
                if (microseconds == kGoesOn || course.isStopped) return kGoesOn;
                m_pStep = nullptr;
            }
            m_iStep = 0;
            if (m_iTimes != kForever) {
                --m_iTimes;
            } else if (!m_bHasLength) {
                // Rounds without length use up no time, so without this return the loop would
                // never end.
                return kGoesOn;
            }
        }
        return microseconds;
    }

private:
    Node& m_oNode;
    const Members& m_vecSteps;
    std::unique_ptr<Motion> m_pStep;
    size_t m_iStep = 0;
    int m_iTimes;
    bool m_bHasLength;
};

/// Members side by side. Those that are longer than the group are cut off.
class Group final : public Motion {
public:
    Group(Node& node, const Members& members, int64_t length) : m_lLeft(length) {
        for (const Ref<Action>& member : members) m_vecMotions.push_back(member->start(node));
    }

    int64_t advance(int64_t microseconds, const Course& course) override {
        // With 50000 microseconds left and 80000 given, the members get 50000 and the other 30000
        // go back to the caller.
        const int64_t now = std::min(microseconds, m_lLeft);
        m_lLeft -= now;
        bool goesOn = m_lLeft > 0;
        for (std::unique_ptr<Motion>& motion : m_vecMotions) {
            if (motion == nullptr) continue;
            if (motion->advance(now, course) != kGoesOn) {
                motion = nullptr;
            } else if (course.isFirstInstant) {
                // A call() waits out the first instant. A group without length has to wait with
                // it, or the call would be dropped.
                goesOn = true;
            }
            if (course.isStopped) return kGoesOn;
        }
        return goesOn ? kGoesOn : microseconds - now;
    }

private:
    std::vector<std::unique_ptr<Motion>> m_vecMotions;
    int64_t m_lLeft;
};

class OnOther final : public Motion {
public:
    OnOther(const Weak<Node>& node, const Action& action)
        : m_pNode(node), m_oAction(action), m_lLeft(action.length()) {}

    int64_t advance(int64_t microseconds, const Course& course) override {
        m_lLeft -= microseconds;
        const Ref<Node> node = m_pNode.lock();
        // The time is counted here even without the node: with 30000 left and 50000 given, 20000
        // are handed back. Never more than this frame's time is returned, even if the length ran
        // out earlier.
        if (node == nullptr) return m_lLeft > 0 ? kGoesOn : std::min(microseconds, -m_lLeft);
        if (m_pMotion == nullptr) m_pMotion = m_oAction.start(*node);
        return m_pMotion->advance(microseconds, course);
    }

private:
    Weak<Node> m_pNode;
    const Action& m_oAction;
    std::unique_ptr<Motion> m_pMotion;
    int64_t m_lLeft;
};

Ref<Action> series(Members steps, int times) {
    const int64_t once = lengthOf(steps);
    // Dividing keeps the product below from overflowing: for 3 rounds, one that is longer than a
    // third of kEndless already counts as endless. Zero rounds never get to the division.
    const bool isEndless = times == kForever || (times > 0 && once > Action::kEndless / times);
    return makeAction(isEndless ? Action::kEndless : once * times, [steps = std::move(steps), times, once](Node& node) {
        return std::make_unique<Series>(node, steps, times, once > 0);
    });
}

Ref<Action> group(Members members, int64_t length) {
    return makeAction(length, [members = std::move(members), length](Node& node) {
        return std::make_unique<Group>(node, members, length);
    });
}

}  // namespace

Ref<Action> sequence(std::vector<Ref<Action>> steps) {
    return series(withoutNull(std::move(steps)), 1);
}

Ref<Action> together(std::vector<Ref<Action>> members) {
    members = withoutNull(std::move(members));
    int64_t longest = 0;
    for (const Ref<Action>& member : members) longest = std::max(longest, member->length());
    return group(std::move(members), longest);
}

Ref<Action> togetherWithFirst(std::vector<Ref<Action>> members) {
    members = withoutNull(std::move(members));
    // Null has been taken out by now, so the first that is left sets the length.
    const int64_t first = members.empty() ? 0 : members.front()->length();
    return group(std::move(members), first);
}

Ref<Action> repeat(int times, const Ref<Action>& action) {
    return series(withoutNull({action}), std::max(times, 0));
}

Ref<Action> forever(const Ref<Action>& action) {
    // Null leaves an endless action that does nothing, so whatever follows it in a sequence is
    // never reached.
    return series(withoutNull({action}), kForever);
}

Ref<Action> on(Node* other, const Ref<Action>& action) {
    if (action == nullptr) return nullptr;
    return makeAction(action->length(),
                      [other = Weak<Node>(other), action](Node&) { return std::make_unique<OnOther>(other, *action); });
}
