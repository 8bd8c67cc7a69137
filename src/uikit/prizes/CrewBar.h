#pragma once

#include "engine/scene/Node.h"
#include "model/city/CoolingQueues.h"

class Label;
class ProgressBar;

/// The strength of all builders or all scholars, what a work takes of it, and what can follow. Work is done at once and
/// tires them; they rest by themselves. It sits by the middle of its left edge.
class CrewBar final : public Node {
public:
    static Ref<CrewBar> create(QueueKind kind, float width) { return make<CrewBar>(kind, width); }
    bool init(QueueKind kind, float width);

    /// What such a work takes shows on the bar; 0 for none.
    void setWork(int seconds);

private:
    void refresh();

    QueueKind m_eKind = QueueKind::Build;
    int m_iSeconds = 0;
    Label* m_pWork = nullptr;
    Label* m_pAnswer = nullptr;
    ProgressBar* m_pLeft = nullptr;
    ProgressBar* m_pLeftThen = nullptr;
};
