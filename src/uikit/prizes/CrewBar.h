#pragma once

#include "model/city/CoolingQueues.h"
#include "uikit/widgets/HeldHint.h"

class Label;
class ProgressBar;

/// The builders or the scholars: who does the next work stands before the others, and a bar tells what all of them have
/// left before they must sleep. What the work takes of it blinks. Work is done at once, and they rest by themselves. It
/// sits by the middle of its left edge.
class CrewBar final : public HeldHint {
public:
    /// One whose words would find no room shows who does the work, and his bar.
    enum class Form : uint8_t { Told, Short };
    static Ref<CrewBar> create(QueueKind kind, float width, Form form = Form::Told) {
        return make<CrewBar>(kind, width, form);
    }
    bool init(QueueKind kind, float width, Form form);

    /// What such a work takes shows on the bar; 0 for none.
    void setWork(int seconds);

protected:
    /// What it takes of their time.
    Ref<Node> makeHint() const override;

private:
    void refresh();
    /// Those who are too tired sleep.
    void showFaces(const CoolingQueues::Strength& strength);
    void addBar();
    void tell(const CoolingQueues::Strength& strength);

    QueueKind m_eKind = QueueKind::Build;
    Form m_eForm = Form::Told;
    int m_iSeconds = 0;
    /// The pictures of all, the foremost first.
    std::vector<std::string> m_vecFaces;
    Node* m_pFaces = nullptr;
    Node* m_pTold = nullptr;
    Label* m_pReady = nullptr;
    Label* m_pAfter = nullptr;
    Node* m_pGroove = nullptr;
    ProgressBar* m_pLeft = nullptr;
    ProgressBar* m_pLeftThen = nullptr;
};
