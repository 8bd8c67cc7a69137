#pragma once

#include <vector>

#include "sandbox/painter/Hills.h"
#include "sandbox/painter/land/LandPieces.h"
#include "sandbox/painter/outdoors/Terrain.h"

namespace land {

/// The open country of a land: folds and ledges, farmland between hedges, copses and lone trees. It goes on in all
/// directions, again and again.
class Ground {
public:
    Ground(const Climate& climate, const Size& size) : m_oClimate(climate), m_oSize(size) {}

    /// Nobody farms around this place, as far as told.
    void clear(Point middle, Size reach);
    Terrain::Spot getSpot(Point at) const;
    void paint(Brush& brush, const Rect& area) const;

private:
    float wave(const Hills& hills, Point at) const { return hills.at(at.x / m_oSize.width, at.y / m_oSize.height); }
    /// Fields lie in rows that follow the ground.
    Point bend(Point at) const;
    /// What somebody grows there, if anybody does.
    bool plough(Point at, Terrain::Spot& spot) const;
    void growGrass(Point at, Terrain::Spot& spot) const;
    void plant(Terrain& terrain, const Rect& area) const;

    Climate m_oClimate;
    Size m_oSize;
    Rect m_oClearing;
    Hills m_oFolds{4, 3, 31};
    Hills m_oPlateaus{4, 4, 32};
    Hills m_oBends{14, 12, 33};
    Hills m_oRagged{46, 40, 34};
    Hills m_oSteepness{6, 5, 35};
    Hills m_oMoisture{6, 6, 36};
    Hills m_oPatches{26, 20, 37};
    Hills m_oBlades{150, 170, 38};
    Hills m_oFarms{5, 4, 39};
    Hills m_oWoods{7, 6, 40};
};

}  // namespace land
