#pragma once

#include "model/city/CoolingQueues.h"
#include "uikit/widgets/HeldHint.h"

class Label;

/// Which builder or scholar does the next work. Work is done at once, and they rest by themselves: only whoever must
/// sleep after it, or sleeps already, says so. It sits by the middle of its left edge.
class CrewSign final : public HeldHint {
public:
    /// A short one has no room for what comes after the work.
    enum class Form : uint8_t { Told, Short };
    static Ref<CrewSign> create(QueueKind kind, float width, Form form = Form::Told) {
        return make<CrewSign>(kind, width, form);
    }
    bool init(QueueKind kind, float width, Form form);

    /// How much such a work tires him; 0 for none.
    void setWork(int seconds);
    /// What he has to say stands above the rest.
    void say(const std::string& words);

protected:
    /// What it takes of their time.
    Ref<Node> makeHint() const override;

private:
    void refresh();
    void showFace(const std::string& picture);

    QueueKind m_eKind = QueueKind::Build;
    Form m_eForm = Form::Told;
    int m_iSeconds = 0;
    std::string m_oStrFace;
    Node* m_pFace = nullptr;
    Label* m_pReady = nullptr;
    Label* m_pAfter = nullptr;
};
