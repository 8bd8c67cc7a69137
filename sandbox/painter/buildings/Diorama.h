#pragma once

#include <array>
#include <cmath>
#include <cstdint>
#include <functional>
#include <limits>
#include <utility>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/render/Stir.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Ink.h"

class Brush;

namespace diorama {

/// What a building is put up of, in this order.
enum class Part : uint8_t { Walls, Roof, Ornament };

/// Buildings and rocks of simple bodies, which stand on level ground in the land's low sun: they throw their shadows on
/// each other and on the ground. Lengths are the brush's units.
class Diorama {
public:
    /// To the right of the middle, towards whoever looks, and above the ground.
    struct Place {
        float x = 0;
        float near = 0;
        float up = 0;

        friend Place operator+(Place a, Place b) { return {a.x + b.x, a.near + b.near, a.up + b.up}; }
        friend Place operator-(Place a, Place b) { return {a.x - b.x, a.near - b.near, a.up - b.up}; }
        friend Place operator*(Place a, float factor) { return {a.x * factor, a.near * factor, a.up * factor}; }
        /// As long as one's shadow on the other, where that is 1 long.
        friend float operator*(Place a, Place b) { return a.x * b.x + a.near * b.near + a.up * b.up; }
    };
    struct Matter {
        enum class Kind : uint8_t {
            Plain,
            Stones,
            Tiles,
            Leaves,
            Ice,
            Metal,
            Rock,
            Planks,
            Panes,
            Straw,
            Stripes,
            /// Rafters and laths, with gaps in between.
            Rafters,
            /// Only hides what is behind it.
            Unseen
        };
        Ink ink;
        Kind kind = Kind::Plain;
        /// Light of its own, from 0 to 1.
        float glow = 0;
        /// Between its stripes.
        Ink between{0xfffaec, 0xeadcc4, 0x8c7c6c};

        bool isRoof() const { return kind == Kind::Tiles || kind == Kind::Straw; }
    };

    /// Snow of this colour lies on whatever is level enough; 0 is none.
    explicit Diorama(uint32_t snow = 0) : m_iSnow(snow) {}

    /// What is added from now on belongs to it. Returns what was added to before.
    Part goOnWith(Part part) { return std::exchange(m_ePart, part); }
    /// One looks down on the land from a height, unless told otherwise: so many degrees.
    void lookDown(float degrees);
    /// One stands before it, so far away, and sees the horizon there, around its foot.
    void standBefore(float far, Point horizon);

    /// Something round between two places, as thick as told at each of them.
    void round(Place foot, float thick, Place tip, float thin, const Matter& matter);
    void ball(Place middle, Place reach, const Matter& matter);
    /// What grows around a place: many tufts, which the sun lights as one crown.
    void crown(Place middle, Place reach, const Matter& matter);
    /// Stands on the middle of its foot, turned by some degrees. Its top may be narrower, across and in depth.
    void block(Place foot, Place size, const Matter& matter, float turn = 0, float across = 1, float deep = 1);
    /// A straight board between two places, whose edges lie so far to both of its sides.
    void board(Place from, Place to, Place aside, float thick, const Matter& matter);
    /// A column with six sides and a pointed end.
    void crystal(Place foot, Place tip, float thick, const Matter& matter);

    /// What is added meanwhile turns about a hub, as far as told, where the picture lets it.
    void turnAround(Place hub, float reach, const std::function<void()>& add);
    /// What stands between two corners moves while it is shown, from its root on.
    void stir(Stir::Kind kind, Place from, Place to, Place root) { m_vecStirs.push_back({kind, from, to, root}); }

    /// All of it by some degrees, around the middle. Balls stay as they are: flat ones would look to where they did.
    void turn(float degrees);
    /// What stood on the left stands on the right; the light stays as it is.
    void mirror();

    /// Snow lies on it where the brush paints winter.
    void followSeason(const Brush& brush);

    // What is seen of it before it is finished.

    /// From where its walls reach how far, where it was turned by some degrees.
    struct Extent {
        Place from;
        Place to;
    };
    Extent measureWalls(float turn) const;
    /// Nothing stands above a height yet; floors lie on what does.
    void buildUpTo(float height, const Matter& floors);
    /// Roofs have no tiles yet.
    void openRoofs(const Matter& rafters);
    /// Its roofs and tents. All else only hides what is behind it, as it does around ornaments alone.
    void keepRoofs();
    void keepOrnaments();

    /// With the foot of its middle at a place.
    void paint(Brush& brush, Point foot) const;
    /// What is seen of it around its foot, without its shadow on the ground; so many pixels make a unit.
    Grain drawAlone(const Rect& seen, float pixels) const;

private:
    static constexpr float kNowhere = std::numeric_limits<float>::max();
    /// All that isn't beyond any of these sides.
    struct Side {
        Place out;
        float reach;
    };
    struct Body {
        enum class Form : uint8_t { Round, Ball, Cut };
        Form form;
        Matter matter;
        Place foot;
        Place tip;
        float thick;
        float thin;
        /// A ball's.
        Place reach = {};
        /// The middle of the crown that a tuft is a part of.
        Place heart = {};
        bool isTuft = false;
        std::vector<Side> sides = {};
        std::vector<Place> corners = {};
        Part part = Part::Walls;
        bool turns = false;

        /// As tiles, straw and the cloth of tents do.
        bool coversRoom() const;
        /// From where to where, as told along a way.
        std::pair<float, float> reachAlong(Place way) const;
    };
    struct Hit {
        float way;
        Place out;
        const Body* body = nullptr;
    };
    /// All bodies as they are seen from far away; each cell knows which of them it may show.
    class View;

    /// Whether a way meets it, sooner than what it has hit before.
    static bool meet(const Body& body, Place from, Place along, Hit& hit);
    static bool meetForm(const Body& body, Place from, Place along, Hit& hit);
    static bool meetCut(const Body& body, Place from, Place along, Hit& hit);
    static bool meetBall(const Body& body, Place from, Place along, Hit& hit);
    /// Leaves leave gaps at its edges, and the light on it is that on the whole crown, too.
    static bool meetTuft(const Body& body, Place from, Place along, Hit& hit);
    static bool meetRound(const Body& body, Place from, Place along, Hit& hit);
    /// How near the next edge of what was hit is, from 0 to 1.
    static float edgeAt(const Hit& hit, Place at);
    /// So much of the sun and of the sky reaches it.
    uint32_t colorOf(const Hit& hit, Place at, float sun, float sky) const;
    /// What is seen where snow may lie, turned to the sun so far.
    uint32_t snowOn(uint32_t color, const Hit& hit, Place at, float facing) const;
    /// Snow slides down a roof until its edge hangs there in lobes: how far above it a place lies.
    static float getSnowAbove(const Hit& hit, Place at);
    /// What is seen there: a body, or the shadow on the ground, which ends so far to the right.
    struct Dot {
        uint32_t color;
        float cover;
    };
    /// From where it is seen, where the sun is, and a part of the sky.
    struct Views {
        const View& eye;
        const View& sun;
        const View& sky;
    };
    Dot look(const Views& views, Point seen, int sample, float end) const;
    Grain draw(const Rect& seen, float pixels, float end) const;

    void moveAll(const std::function<void(Place&)>& go);
    void add(Body body);
    uint32_t m_iSnow;
    Part m_ePart = Part::Walls;
    bool m_bThrowsShadows = true;
    /// Where whoever looks stands.
    struct Eye {
        /// The way to him.
        Place towards{0, 0.848f, 0.53f};
        /// Where all ways end that lead away from him, around its foot.
        Point horizon = {};
        /// By such a share things get smaller with each unit of their way there; 0 from very far away.
        float narrowing = 0;
    };
    struct Stirred {
        Stir::Kind kind;
        Place from;
        Place to;
        Place root;
    };
    std::vector<Stirred> m_vecStirs;
    void hideAllBut(const std::function<bool(Body&)>& isKept);
    void show(Brush& brush, Point foot) const;
    /// What is behind its bodies.
    void hide(Brush& brush, Point foot) const;
    void tellStirs(Brush& brush, Point foot) const;
    Eye m_oEye;
    std::vector<Body> m_vecBodies;
};

inline Diorama::Place cross(Diorama::Place a, Diorama::Place b) {
    return {a.near * b.up - a.up * b.near, a.up * b.x - a.x * b.up, a.x * b.near - a.near * b.x};
}

inline Diorama::Place unit(Diorama::Place way) {
    return way * (1 / std::sqrt(way * way));
}

/// What is added to a diorama while this lives belongs to one part.
class Adding {
public:
    Adding(Diorama& art, Part part) : m_oArt(art), m_eBefore(art.goOnWith(part)) {}
    Adding(const Adding&) = delete;
    Adding& operator=(const Adding&) = delete;
    ~Adding() { m_oArt.goOnWith(m_eBefore); }

private:
    Diorama& m_oArt;
    Part m_eBefore;
};

}  // namespace diorama
