#pragma once

#include <vector>

#include "sandbox/painter/Field.h"
#include "sandbox/painter/land/LandGround.h"
#include "sandbox/painter/land/LandModels.h"
#include "sandbox/painter/land/LandPieces.h"
#include "sandbox/painter/outdoors/Terrain.h"
#include "sandbox/painter/town/Settlement.h"

/// Lands in the sea, seen from so high up that each is seen as a whole.
namespace atlas {

/// A part of a land where it is so cold or so hot that the country is another one.
struct Clime {
    Point middle;
    Size reach;
    land::Ground ground;
};

class Isle {
public:
    Isle(const settlement::Line& coast, const land::Climate& climate, const std::vector<Rect>& mountains,
         std::vector<Point> volcanoes, std::vector<Clime> climes, std::vector<Terrain::Crown> trees,
         const std::vector<settlement::Line>& rivers);

    /// How far it is to the coast: below 0 on the sea, and never farther out than told.
    float getInland(Point at) const;
    static constexpr float kFarthest = 90;
    const Rect& getArea() const { return m_oArea; }
    const std::vector<Terrain::Crown>& getTrees() const { return m_vecTrees; }
    const land::Climate& getClimate() const { return m_oClimate; }
    Terrain::Spot getSpot(Point at, float inland) const;

private:
    struct Range {
        Rect area;
        land::model::Massif massif;
    };

    /// Water between low banks, where a river is.
    void flow(Terrain::Spot& spot, Point at) const;

    /// With the sea around it.
    Rect m_oArea;
    land::Climate m_oClimate;
    land::Ground m_oGround;
    std::vector<Range> m_vecRanges;
    std::vector<Point> m_vecVolcanoes;
    std::vector<Clime> m_vecClimes;
    std::vector<Terrain::Crown> m_vecTrees;
    Field m_oInland;
    /// How far it is to the next bank; below 0 in a river.
    Field m_oBanks;
};

/// The sea is left out where something else lies below the lands. Its picture has so many pixels for each unit.
Grain look(const Rect& area, const std::vector<const Isle*>& isles, bool hasSea, float fineness);

}  // namespace atlas
