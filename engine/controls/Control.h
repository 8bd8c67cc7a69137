#pragma once

#include "engine/controls/Composite.h"

/// What the player touches to act. It hears no touches while it or an ancestor is hidden, or while it is off, and takes
/// those that it claims from everything behind it.
class Control : public Composite {
public:
    static constexpr int kPriority = -128;

    bool init() override;

    /// A disabled control stays in sight, keeps its place, and does nothing with the touches there.
    bool isEnabled() const { return m_bEnabled; }
    virtual void setEnabled(bool enabled);

    bool hearsTouchesWhileHidden() const override { return false; }
    Rect getTouchedPart() const override { return isTouchEnabled() ? Rect{0, 0, getWidth(), getHeight()} : Rect{}; }

private:
    bool m_bEnabled = true;
};
