#pragma once

#include <functional>
#include <memory>

#include "engine/core/Ref.h"

class Node;

/// How a running action stands.
struct Course {
    /// Set as soon as it is stopped, also by its own calls: nothing more may happen then.
    bool isStopped = false;
    /// Only the first instant is shown, so that the node is drawn rightly; calls wait for the next frame.
    bool isFirstInstant = false;
};

/// An action at work on one node. It may refer to what its action holds.
class Motion {
public:
    static constexpr int64_t kGoesOn = -1;

    virtual ~Motion() = default;
    /// Goes on by so many microseconds. Gives what is left of them when it has ended, otherwise kGoesOn.
    virtual int64_t advance(int64_t microseconds, const Course& course) = 0;
};

/// Something that happens to a node over time. It keeps nothing of its runs: one action may be run at any time, by
/// anybody, and on several nodes at once. Actions.h makes them.
class Action final : public Object {
public:
    using Start = std::function<std::unique_ptr<Motion>(Node&)>;
    static constexpr int64_t kEndless = int64_t{1} << 60;

    Action(int64_t microseconds, Start start) : m_lLength(microseconds), m_oStart(std::move(start)) {}

    int64_t length() const { return m_lLength; }
    std::unique_ptr<Motion> start(Node& node) const { return m_oStart(node); }

    /// For Node::stopActionByTag.
    int getTag() const { return m_iTag; }
    void setTag(int tag) { m_iTag = tag; }

private:
    int64_t m_lLength;
    Start m_oStart;
    int m_iTag = -1;
};

inline Ref<Action> makeAction(int64_t microseconds, Action::Start start) {
    return Ref<Action>::adopt(new Action(microseconds, std::move(start)));
}
