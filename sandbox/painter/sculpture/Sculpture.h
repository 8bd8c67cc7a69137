#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <utility>
#include <vector>

#include "engine/render/Stir.h"
#include "sandbox/painter/sculpture/Shapes.h"

class Brush;

namespace sculpture {

/// What a surface is made of, at one place.
struct Stuff {
    enum class Kind : uint8_t { Skin, Cloth, Leather, Metal, Hair, Eye, Glowing };
    Kind kind = Kind::Cloth;
    Vector colour;
    /// How much it shines, beyond what its kind does; skin doesn't at all at -1.
    float gloss = 0;
    /// How much light shines through it from behind, as it does through an ear.
    float thin = 0;
    /// Which way hairs or threads run; light glides along them.
    Vector grain = {};
    /// Where fine structure turns its surface to, which a relief would tell more slowly.
    Vector lean = {};
    /// How large a dot of the picture is there, in centimetres: dyes leave out what is finer.
    float dot = 0;
};

/// What moves by itself while its picture is shown: it is held at the first place, ends at the last one and reaches all
/// others.
struct Moving {
    Stir::Kind kind;
    std::vector<Vector> places;
};

/// Shapes of one piece, which may melt into each other. Other bodies only touch them.
struct Body {
    /// Changes what the surface is made of; places are the body's own.
    using Dye = std::function<void(const Vector& at, Stuff& stuff)>;
    /// How far the surface stands out there. Light shows it, but its outline stays.
    using Relief = std::function<float(const Vector& at)>;

    Place place;
    Stuff stuff;
    Dye dye = {};
    Relief relief = {};
    std::vector<Shape> shapes = {};
    /// How it moves while its picture is shown, from its place on; a head moves all of a figure.
    std::optional<Stir::Kind> stir = {};
    /// How far it reaches then, where that is less than its shapes might; as seen from the front of its place.
    Rect stirs = {};
    std::vector<Moving> parts = {};
};

/// Adds shapes to a body, or takes them away. Places are those of where it was set down.
class Chisel {
public:
    Chisel(Body& body, const Place& place) : m_pBody(&body), m_oPlace(place) {}
    explicit Chisel(Body& body) : Chisel(body, body.place) {}

    /// What comes next melts so far into what is there; or takes away what lies within it, or outside of it.
    Chisel add(float melt = 0) const { return joining(Shape::Joining::Add, melt); }
    Chisel carve(float melt = 0) const { return joining(Shape::Joining::Carve, melt); }
    Chisel keep(float melt = 0) const { return joining(Shape::Joining::Keep, melt); }
    /// Hollow, with walls of this thickness.
    Chisel hollow(float thickness) const;
    /// At another place, told in the numbers of this one.
    Chisel at(const Vector& origin, const Turn& turn = {}) const;

    /// Sizes are half of what they measure.
    const Chisel& ball(const Vector& middle, const Vector& size, const Turn& turn = {}) const;
    const Chisel& ball(const Vector& middle, float radius) const { return ball(middle, {radius, radius, radius}); }
    const Chisel& limb(const Vector& from, const Vector& to, float radius, float endRadius) const;
    /// Limbs through all places, softly bent; its radius changes evenly.
    const Chisel& lock(const std::vector<Vector>& through, float radius, float endRadius, int pieces = 6) const;
    /// A flat limb through all sections.
    const Chisel& strap(const std::vector<Section>& through) const;
    const Chisel& slab(const Vector& middle, const Vector& size, float round, const Turn& turn = {}) const;
    /// Around the upright axis. The size's y is half the height of what runs around, `thick` half its thickness.
    const Chisel& ring(const Vector& middle, const Vector& size, float thick, const Turn& turn = {}) const;
    /// Upright, with flat ends and rounded edges. Its size is that of the lower end; the upper one is `top` times as
    /// wide.
    const Chisel& cone(const Vector& middle, const Vector& size, float top, float round, const Turn& turn = {}) const;
    /// A flat thing of this outline, half as thick as told.
    const Chisel& plate(const Vector& middle, std::vector<Point> outline, float thick, float round,
                        const Turn& turn = {}) const;
    /// Anything else, within so far from its middle. It takes much longer than the others.
    const Chisel& shape(const Vector& middle, float reach, Shape::Distance distance, const Turn& turn = {}) const;
    /// The same, told for several places at once: nearly as fast as the others. It lies within a box of this half size.
    const Chisel& shape(const Vector& middle, const Vector& reach, Shape::Distances distances,
                        const Turn& turn = {}) const;
    const Chisel& shape(const Vector& middle, float reach, Shape::Distances distances, const Turn& turn = {}) const {
        return shape(middle, {reach, reach, reach}, std::move(distances), turn);
    }

private:
    Chisel joining(Shape::Joining joining, float melt) const;
    const Chisel& put(Shape shape) const;

    Body* m_pBody;
    Place m_oPlace;
    Shape::Joining m_eJoining = Shape::Joining::Add;
    float m_fMelt = 0;
    float m_fShell = 0;
};

/// A small light among the bodies, which shines on them and on the air around it.
struct Lamp {
    Vector place;
    uint32_t color;
    /// It is half as bright there.
    float reach;
    Vector light = colour(color);
};

/// Where light comes from, and how much of each colour.
struct Light {
    Vector towardsSun{-0.42f, 0.52f, 0.75f};
    Vector sun{1.9f, 1.72f, 1.45f};
    Vector sky{0.42f, 0.5f, 0.72f};
    Vector ground{0.3f, 0.24f, 0.22f};
    /// It shines from behind on the edges.
    Vector towardsRim{0.75f, 0.35f, -0.55f};
    Vector rim{0.9f, 0.95f, 1.3f};
    std::vector<Lamp> lamps = {};
};

/// Bodies that stand together in one light.
class Sculpture {
public:
    explicit Sculpture(const Light& light = {}) : m_oLight(light) {}

    Body& add(const Place& place, const Stuff& stuff);
    /// With the body that was added last.
    void stir(Moving part) { m_vBodies.back().parts.push_back(std::move(part)); }
    void add(const Lamp& lamp) { m_oLight.lamps.push_back(lamp); }
    size_t count() const { return m_vBodies.size(); }
    /// Makes all bodies from one on so many times as large; a place keeps still.
    void enlarge(size_t first, const Vector& about, float by);
    /// The same by other amounts along the place's axes.
    void stretch(size_t first, const Place& about, const Vector& by);

    /// Makes all bodies from one on of one matter.
    void cast(size_t first, const Stuff& stuff);

    /// Paints it with its origin at a place of the brush; a centimetre is so many of its units.
    void paint(Brush& brush, Point origin, float scale) const;
    /// Where it touches the ground, at height 0, no light comes below it: a small shadow for each foot or hoof.
    void paintContact(Brush& brush, Point origin, float scale) const;

private:
    Light m_oLight;
    std::deque<Body> m_vBodies;
};

}  // namespace sculpture
