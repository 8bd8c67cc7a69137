#pragma once

#include "engine/scene/Node.h"
#include "uikit/TextLook.h"

class Label;
class ReverseTimeLayer;

/// Which queue takes the next work, and how long it still has to do: green when it takes more, red while it is full. It
/// sits by the middle of its left edge, and follows its queue by itself.
class QueueLine final : public Node {
public:
    enum class Kind { Build, Tech };
    static Ref<QueueLine> create(Kind kind, const ValueLook& ground, Color caption) {
        return make<QueueLine>(kind, ground, caption);
    }
    bool init(Kind kind, const ValueLook& ground, Color caption);

private:
    void refresh();

    Kind m_eKind = Kind::Build;
    ValueLook m_oGround;
    Label* m_pCaption = nullptr;
    ReverseTimeLayer* m_pTime = nullptr;
};
