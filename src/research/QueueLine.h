#pragma once

#include "engine/scene/Node.h"
#include "uikit/TextLook.h"

class Label;
class Sprite;

/// Whether builders or scholars are free, take more work, or are busy, behind a sign. It
/// sits by the middle of its left edge, and follows its queue by itself.
class QueueLine final : public Node {
public:
    enum class Kind { Build, Tech };
    static Ref<QueueLine> create(Kind kind, const ValueLook& ground, Color caption) {
        return make<QueueLine>(kind, ground, caption);
    }
    bool init(Kind kind, const ValueLook& ground, Color caption);

    /// A longer text gets smaller.
    void setMaxWidth(float width);

private:
    struct State;
    State getState() const;
    void refresh();

    Kind m_eKind = Kind::Build;
    ValueLook m_oGround;
    Color m_oColor;
    Sprite* m_pSign = nullptr;
    Label* m_pText = nullptr;
};
