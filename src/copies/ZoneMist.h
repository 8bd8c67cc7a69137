#pragma once

#include <vector>

#include "engine/render/Sprite.h"
#include "uikit/maps/WildLook.h"

/// What hangs low over the places of a zone that nobody has reached yet: mist over a marsh, sand that the wind blows,
/// or smoke. It draws back from whoever comes.
class ZoneMist final : public Node {
public:
    /// All places up to one are clear from the beginning.
    static Ref<ZoneMist> create(Size size, FieldLook land, const std::vector<Point>& places, size_t reached) {
        return make<ZoneMist>(size, land, places, reached);
    }
    bool init(Size size, FieldLook land, const std::vector<Point>& places, size_t reached);

    /// He has come farther.
    void clear(size_t reached);

private:
    /// They cross the whole land.
    void addDrifts(Color color);

    /// By their places; null where it is clear.
    std::vector<Node*> m_vecBanks;
};
