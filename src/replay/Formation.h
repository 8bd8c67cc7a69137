#pragma once

#include <cstddef>
#include <cstdint>

#include "engine/core/Geometry.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/WildLook.h"

struct Staging;

/// How two armies face one another, on open ground or about a wall. There are three lanes, one behind the other: in
/// each of them one man of each side has a foe of his own, with free ground between them. Whoever strikes runs up to
/// his foe until his weapon is as near as it is long.
class Formation {
public:
    /// Each side has a place in each of them, the nearest one first.
    static constexpr size_t kLanes = 3;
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

    struct Options {
        FieldLook look = FieldLook::Meadow;
        /// Its houses stand on flat land.
        bool isVillage = false;
        /// Men who shoot may hold a wall there.
        bool isHeld = false;
        /// On open ground both sides are so much farther apart.
        float apart = 0;
        /// By the attackers, or lost.
        float won = 0;
        /// He strikes alone before his men, and not between them: only where he has room for it.
        bool isLeaderFirst = false;
        /// The blow that decides a round falls in one lane after the other.
        int turn = 0;
    };
    Formation() : Formation(Options()) {}
    explicit Formation(const Options& options);

    /// A leader's horse needs the room of the others, and a mammoth most of it.
    enum class Kind : uint8_t { Men, Riders, Led, Drivers };
    Point getHome(BattleSide side, size_t place, Kind kind) const;
    int getTurn() const { return m_iTurn; }
    /// Nobody else stands there where somebody leads them.
    size_t getLeadersPlace() const { return m_bIsLeaderFirst ? 0 : 1; }
    /// Whoever stands there runs up to his foe, if he can strike him. Their leader takes the room of others.
    bool isInFront(size_t place, bool areLed) const { return place < (areLed ? getLeadersPlace() : kLanes); }
    Point getLeadersHome(BattleSide side) const { return getHome(side, getLeadersPlace(), Kind::Led); }
    /// Others have won ground from them.
    bool isDrivenBack(BattleSide side) const { return forward(side, m_fWon) < 0; }
    /// Where somebody strikes who keeps so far from his foe.
    Point getPlaceOfBlow(BattleSide side, Point own, float foe, float apart) const;
    /// Where a blow throws somebody of this place from where he is.
    Point getSeat(BattleSide side, size_t place, Point from) const;
    /// Null on open ground.
    const Wall* getWall() const;
    /// What stands there in all rounds, also when nobody holds it.
    const Wall* getScenery() const;

private:
    /// Null on open ground.
    const Staging* m_pStaging;
    /// Null where the land is flat.
    const Staging* m_pRise;
    float m_fApart;
    float m_fWon;
    bool m_bIsLeaderFirst;
    int m_iTurn;
};
