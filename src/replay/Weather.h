#pragma once

#include "engine/scene/Node.h"
#include "uikit/maps/WildLook.h"

/// What moves in the air over a battlefield: leaves, mist, rain, sparks or fireflies, as it suits the place and its
/// hour. Some days are clear.
class Weather final : public Node {
public:
    /// The day is any number: battles for the same place differ by it.
    static Ref<Weather> create(FieldLook look, int day) { return make<Weather>(look, day); }
    bool init(FieldLook look, int day);

private:
    struct Kind;
    static const Kind& getKind(FieldLook look, int day);
    void addBits(const Kind& kind);
};
