#pragma once

#include <algorithm>
#include <vector>

#include "sandbox/painter/Hills.h"
#include "sandbox/painter/land/LandPieces.h"
#include "sandbox/painter/outdoors/Terrain.h"

/// Pieces of landscape that rise, or hold water: their pictures show nothing but them and their shadow.
namespace land::model {

/// Keeps to the two colours, however far the waves go.
uint32_t blend(uint32_t from, uint32_t to, float share);

/// What makes each piece another one. Waves are about so long.
class Waves {
public:
    Waves(const Size& size, float length, int seed)
        : m_oSize(size),
          m_oHills(std::max(static_cast<int>(size.width / length), 2),
                   std::max(static_cast<int>(size.height / length), 2), seed) {}
    float at(Point at) const { return m_oHills.at(at.x / m_oSize.width, at.y / m_oSize.height); }

private:
    Size m_oSize;
    Hills m_oHills;
};

/// A tree of this climate; the choice from 0 to 1 tells which.
Terrain::Crown tree(const Climate& climate, Point foot, float size, bool isPointed, float choice);

/// Mountains with gullies between their ridges. One rules, others lean on it.
class Massif {
public:
    Massif(const Climate& climate, const Size& size, int number);
    /// Places count from its upper left corner.
    Terrain::Spot getSpot(Point at) const;

private:
    struct Peak {
        Point foot;
        float reach;
        float height;
    };
    /// Rock lies in layers, and each ends in a ledge.
    float breakOff(float height, Point at) const;

    Climate m_oClimate;
    float m_fSnowline;
    std::vector<Peak> m_vecPeaks;
    Waves m_oBends;
    Waves m_oRidges;
    Waves m_oSpurs;
    Waves m_oRagged;
};

/// Ash with fire in its crater, and where that runs down. The way leads from its middle, which is raised by so much.
void raiseVolcano(Terrain::Spot& spot, Point way, float size = 1);
Grain volcano(const Climate& climate, const Size& size, int number);
Grain mountains(const Climate& climate, const Size& size, int number);
/// A ledge of the ground, with cliffs where it breaks off.
Grain ridge(const Climate& climate, const Size& size, int number);
Grain wood(const Climate& climate, const Size& size, int number);
Grain lake(const Climate& climate, const Size& size, int number);
/// A tile's brook, which may be empty, and its roads.
Grain ways(const Climate& climate, const Size& size, const settlement::Line& brook,
           const std::vector<settlement::Line>& roads);

}  // namespace land::model
