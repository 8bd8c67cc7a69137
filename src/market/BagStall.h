#pragma once

#include <optional>

#include "engine/scene/Node.h"
#include "model/ModelTypes.h"
#include "model/PropUse.h"

/// What the player has of a resource in his bag: as many props of one kind as his storage has room for.
std::optional<PropUse> findInBag(RsType type);

/// A stall with what he has already: it costs nothing, and a tap brings it into his storage.
class BagStall final : public Node {
public:
    static Ref<BagStall> create(RsType type, const PropUse& held, Size size) {
        return make<BagStall>(type, held, size);
    }
    bool init(RsType type, const PropUse& held, Size size);

private:
    void use();

    PropUse m_oHeld;
};
