#pragma once

#include <cstddef>
#include <cstdint>

#include "engine/core/Geometry.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/WildLook.h"

struct Staging;

/// How two armies face one another, on open ground or about a wall. A few of each side stand in front, and
/// have a foe of their own; all others stand behind one of them. Whoever strikes runs up to his foe until his weapon is
/// as near as it is long.
class Formation {
public:
    /// Places are counted from these on, row by row.
    static constexpr size_t kFronts = 3;
    /// It is the leader's, where there is one.
    static constexpr size_t kLeadersPlace = 1;
    /// What the defenders stand on.
    struct Wall {
        const char* picture;
        /// Of the middle of its foot, as they see it.
        Point place;
        /// Whoever falls from it lands so far up.
        float foot;
        /// They stand behind it, and not on it.
        bool hidesFeet;
    };

    Formation() : Formation(FieldLook::Meadow, false, 0) {}
    /// Men who shoot may hold a wall there. The attackers may have won some ground, or lost it.
    Formation(FieldLook look, bool isHeld, float won);

    /// Horses need more room, and whoever shoots stands farther away.
    enum class Kind : uint8_t { Men, Riders, Archers };
    Point getHome(BattleSide side, size_t place, Kind kind = Kind::Men) const;
    /// Where somebody strikes who keeps so far from his foe: that one awaits him, or comes to meet him.
    Point getPlaceOfBlow(BattleSide side, Point own, float foe, float apart, bool isMet) const;
    /// Where a blow throws somebody of this place from where he is.
    Point getSeat(BattleSide side, size_t place, Point from) const;
    /// Null on open ground.
    const Wall* getWall() const;

private:
    const Staging* m_pStaging;
    float m_fWon;
};
