#pragma once

#include <vector>

#include "sandbox/painter/Field.h"
#include "sandbox/painter/land/LandGround.h"
#include "sandbox/painter/land/LandModels.h"
#include "sandbox/painter/land/LandPieces.h"
#include "sandbox/painter/outdoors/Terrain.h"
#include "sandbox/painter/town/Settlement.h"

namespace land {

/// A cliff between two levels of the land, seen from below; it runs out at its ends.
struct Ledge {
    float left;
    float right;
    float y;
};

/// How a piece of land lies. Places are pixels of its picture, where they are seen.
struct Lie {
    settlement::Line way;
    /// Where somebody may stop on it.
    settlement::Line stops;
    /// Where something stands that shall be seen: the ground is level there, and nothing grows.
    std::vector<settlement::Site> sites = {};
    /// A lake, which may reach beyond the picture. At sea all is water.
    settlement::Line basin = {};
    bool isSea = false;
    /// Ground in the water.
    std::vector<settlement::Site> isles = {};
    std::vector<settlement::Street> streams = {};
    std::vector<Ledge> ledges = {};
    std::vector<Rect> mountains = {};
    /// So much of it is woods, from 0 to 1; without any no tree stands alone, either.
    float woods = 0.3f;
    /// Above this line lies snow.
    float snowline = -1000;
    bool hasDunes = false;
    /// Floes drift on its water.
    bool hasFloes = false;
    /// Its water is fire, which mirrors nothing.
    bool isBurning = false;
    /// The way leads through halls in the rock.
    bool isCave = false;
};

/// A piece of land that is laid out for one picture, as a model of heights. Its way lies level, and nothing hides it.
class Plot {
public:
    Plot(const Climate& climate, const Lie& lie, const Size& size);

    /// A part of its picture.
    void paint(Brush& brush, const Rect& area) const;
    /// Whether something so large may stand there, and hide neither the way nor what shall be seen.
    bool isFree(Point foot, float size) const;
    /// Below 0 on land, where it is the way to the water.
    float getDepth(Point at) const;
    /// Where a cliff ends below, as far to the right as told, and how high it is there.
    struct Face {
        float foot;
        float height;
    };
    Face getFace(const Ledge& ledge, float x) const;

private:
    struct Step {
        float height = 0;
        bool isRock = false;
    };
    Step getStep(Point at) const;
    float getCaveWall(Point at, float rough) const;
    /// How high a dune is there, from 0 to 1.
    float getDune(Point at) const;
    Terrain::Spot getSpot(Point at) const;
    Terrain::Spot getWater(Point at, float depth, float rough) const;
    /// Molten rock, with a crust on it.
    Terrain::Spot getLava(Point at, float depth, float rough) const;
    void raiseMountains(Terrain::Spot& spot, Point at) const;
    void tread(Terrain::Spot& spot, Point seen, float rough, float pebble) const;
    void plant(Terrain& terrain, const Rect& area) const;

    Climate m_oClimate;
    Lie m_oLie;
    Size m_oSize;
    Ground m_oGround;
    std::vector<model::Massif> m_vecMountains;
    model::Waves m_oRagged;
    model::Waves m_oPebbles;
    Field m_oBends;
    /// From the way, and from all that shall stay free.
    Field m_oWay;
    Field m_oRoom;
    Field m_oDepth;
};

}  // namespace land
