#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;

namespace figure {

/// What something is made of.
struct Stuff {
    enum class Kind : uint8_t { Cloth, Leather, Metal };
    Kind kind = Kind::Cloth;
    const Ink* ink = nullptr;

    friend bool operator==(const Stuff&, const Stuff&) = default;
};

/// Round bodies, as a sculptor forms them: what lies before others hides them and throws its shadow on them, and light
/// from the upper left falls on all at once.
class Clay {
public:
    /// A place on a body: how far to the right of its middle line, and how far from its start.
    struct Spot {
        float across;
        float along;
        Stuff stuff;
        /// How far it stands out.
        float out = 0;
    };
    /// Forms a place, and says what it is made of.
    using Carve = std::function<void(Spot&)>;
    /// A limb has its joints in a row. What is nearer to us lies before what isn't.
    struct Joint {
        Point at;
        float near;
        float radius;
    };
    /// Of a trunk: an oval, as seen from above.
    struct Slice {
        float y;
        float middle;
        float width;
        float depth;
    };

    /// Only what is in sight within the area is formed.
    Clay(const Brush& brush, const Rect& area);

    void limb(const std::vector<Joint>& joints, Stuff stuff, const Carve& carve = {});
    /// Around an upright axis, so near to us; its front is turned to the left by an angle of this sine.
    void trunk(const std::vector<Slice>& slices, float near, float sine, Stuff stuff, const Carve& carve = {});

    void paint(Brush& brush) const;

private:
    struct Cell {
        float near = kNowhere;
        uint8_t part = 0;
        uint8_t stuff = 0;
    };
    static constexpr float kNowhere = -1000;

    /// Asks for the surface wherever a part may be.
    template <class Surface>
    void form(const Rect& bounds, Stuff stuff, const Carve& carve, const Surface& surface);
    uint8_t number(Stuff stuff);
    const Cell& at(int x, int y) const;
    uint32_t colorOf(int x, int y, float& shade) const;
    float shadeOf(int x, int y) const;

    Rect m_oArea;
    float m_fScale;
    /// Small pictures show little of what is carved.
    float m_fDetail;
    int m_iColumns = 0;
    int m_iRows = 0;
    uint8_t m_iParts = 0;
    std::vector<Cell> m_vCells;
    std::vector<Stuff> m_vStuffs;
};

}  // namespace figure
