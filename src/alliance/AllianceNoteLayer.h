#pragma once

#include "engine/scene/Layer.h"

/// Tells a lord without alliance what one would bring him.
class AllianceNoteLayer final : public Layer {
public:
    static Ref<AllianceNoteLayer> create() { return make<AllianceNoteLayer>(); }
    bool init() override;

private:
    /// Whoever shall join one and isn't invited sees at once which there are.
    void goOn();
};
