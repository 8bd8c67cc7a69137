#pragma once

#include <vector>

#include "sandbox/painter/land/Chart.h"
#include "sandbox/painter/land/LandGround.h"
#include "sandbox/painter/land/LandModels.h"
#include "sandbox/painter/town/Settlement.h"

namespace scenery {

/// What a town stands on, in the morning sun: cobbles, trodden earth, gardens behind hedges, a hill, and water below
/// its banks. Beyond its wall lies open country up to the horizon.
class TownGround {
public:
    struct Hill {
        Point middle;
        Size reach;
        float height;
        bool isPaved;
    };
    struct Plan {
        float horizon;
        Hill hill;
        /// Paved is red, trodden earth green and water blue.
        Chart surface;
        /// How high walls and roofs rise is red, from 0 to `kHighest`; inside the town's wall it is green, and
        /// blue as well where nothing but a lawn lies.
        Chart built;
    };
    explicit TownGround(Plan plan);

    void paint(Brush& brush) const;
    const Hill& getHill() const { return m_oPlan.hill; }

private:
    Terrain::Spot getSpot(Point place) const;
    Terrain::Spot getCountry(Point place) const;
    uint32_t earthAt(Point place) const;
    /// Gardens or country, below streets and what feet have trodden.
    Terrain::Spot getGround(Point place, const Chart::Shares& surface, const Chart::Shares& built) const;
    Terrain::Spot getGarden(Point place, float lawn) const;
    void raiseHill(Terrain::Spot& spot, Point place) const;

    Plan m_oPlan;
    const land::Climate& m_oLand = land::climateOf(2);
    land::Ground m_oFields{m_oLand, {1200, 1000}};
    land::Ground m_oGardens;
    land::model::Waves m_oBends{{1152, 1024}, 60, 501};
    land::model::Waves m_oRagged{{1152, 1024}, 9, 502};
    land::model::Waves m_oGrains{{1152, 1024}, 3, 503};
};

}  // namespace scenery
