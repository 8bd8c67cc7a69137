#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/buildings/DioramaParts.h"

class Brush;

/// Halls, streets and gates built in space, which fill a page and lie in the light of its hour.
namespace room {

/// A fire, a candle or a window. It reaches so far in the picture.
struct Lamp {
    Point at;
    float reach;
    uint32_t color;
};
/// What lies beyond all lamps is seen in this colour; white is full daylight.
struct Mood {
    uint32_t dusk;
    std::vector<Lamp> lamps = {};
};

inline constexpr diorama::Matter kBars{{0xa4acba, 0x565e6e, 0x1c202c}, diorama::Kind::Metal};
inline constexpr diorama::Matter kPavement{{0xc8b290, 0x8e7a66, 0x3a3038}, diorama::Kind::Stones};
inline constexpr diorama::Matter kNightStones{{0xb4a69c, 0x786c74, 0x2c2834}, diorama::Kind::Stones};

/// How a diorama lies on a page.
struct Stage {
    /// Where the middle of its ground is seen, and how many units of the page make one of it.
    Point foot;
    float size;

    Point see(diorama::Place at) const { return foot + Point{at.x, 0.53f * at.near - 0.848f * at.up} * size; }
};
void show(Brush& brush, const diorama::Diorama& art, const Stage& stage, const Mood& mood);

/// An opening with a round top: from the middle of its foot so far to both sides, and up to where it gets round.
struct Opening {
    diorama::Place foot;
    float half;
    float height;

    float topAt(float x) const;
};
/// As broad, as thick and as high as told, with a way through; its stones lie around it.
void wallAround(diorama::Diorama& art, const Opening& way, diorama::Place size, const diorama::Matter& walls,
                const diorama::Matter& trim);

/// Old books on a shelf, from its middle so far to both sides.
void books(diorama::Diorama& art, diorama::Place middle, float half);

// What lies on tables.
void letter(diorama::Diorama& art, diorama::Place at, float turn);
void book(diorama::Diorama& art, diorama::Place at, float turn, const Ink& cloth);
void scroll(diorama::Diorama& art, diorama::Place at, float turn);
void inkpot(diorama::Diorama& art, diorama::Place at);
void loaf(diorama::Diorama& art, diorama::Place at, float turn);
/// A goose on its plate.
void roast(diorama::Diorama& art, diorama::Place at);
/// A bowl of them.
void fruits(diorama::Diorama& art, diorama::Place at, const diorama::Matter& fruit);

/// All that burns in a room: its light falls on what is around it.
class Fires {
public:
    explicit Fires(const Stage& stage) : m_oStage(stage) {}

    void torch(diorama::Diorama& art, diorama::Place at);
    void candle(diorama::Diorama& art, diorama::Place foot, float height);
    /// Of this width; its light reaches so far in the picture.
    void add(diorama::Place foot, float width, float reach);
    /// Light whose flame isn't seen.
    void shine(diorama::Place at, float reach, uint32_t color);
    void paint(Brush& brush, const diorama::Diorama& art, uint32_t dusk) const;

private:
    struct Flame {
        Point foot;
        float width;
    };
    Stage m_oStage;
    std::vector<Lamp> m_vecLamps = {};
    std::vector<Flame> m_vecFlames = {};
};

/// The sky of a picture by day, down to a line.
void daylight(Brush& brush, float wide, float horizon, Point sun);

/// Hangs down from its upper edge, with a golden hem and a sign.
void hanging(diorama::Diorama& art, diorama::Place top, Size size, const Ink& cloth);

}  // namespace room
