#pragma once

#include <array>
#include <map>

#include "engine/scene/Node.h"
#include "training/WarGround.h"

class TileMap;

/// The land of the war training, with all that stands, fights and burns on it.
class WarLand final : public Node {
public:
    /// What a cell can be marked with.
    enum Sign {
        kLights,
        kPlaces,
        kCities,
        kTroops,
        kFlags,
        kShields,
        kFights,
        kPlates,
        kCovers,
        kChaos,
        kFires,
        kNames,
        kSigns
    };

    static Ref<WarLand> create() { return make<WarLand>(); }
    bool init() override;

    /// Where a cell lies on this node, and the cell that lies nearest to a point of it.
    Point toPoint(Point cell) const;
    Point toCell(Point point) const;

    /// Shows the villages, ores and woods around the middle of the view.
    void showAround(Point cell);

    void addCity(const WarCity& city);
    /// With its name and its level.
    void removeCity(Point cell);
    bool isCity(Point cell) const;
    bool isPortal(Point cell) const;
    /// Of what stands there.
    static Point getCell(int tag);

    /// Puts a sign onto a cell; null takes it away.
    void mark(Sign sign, Point cell, const Ref<Node>& shown, Point anchor = {0.5f, 0.5f});
    bool isMarked(Sign sign, Point cell) const;
    /// Soldiers of a side fight with those of a city, before its walls.
    void showFight(Point cell, FlagType attackers);
    void setFlag(Point cell, FlagType flag);
    /// Who holds the cell of another, as his flag tells; yellow for nobody.
    FlagType getFlag(Point cell) const;

    /// The player shall look at a cell, or tap it. There is one such at the most.
    void point(Point cell, bool toBeTapped);
    void stopPointing();

    /// The function runs when he arrives, and the figures go.
    void march(const MarchOrder& order, const Callback<>& arrived);

private:
    void addGround();
    void addPortals();
    void addTitle();
    static int getTag(Point cell);

    /// The cells lie on it.
    TileMap* m_pLand = nullptr;
    std::array<Node*, kSigns> m_arrSigns{};
    Weak<Node> m_pPointed;
    Point m_oShown{-1, -1};
    /// By the tags of cells, also of flags that are gone.
    std::map<int, FlagType> m_mapFlags;
};
