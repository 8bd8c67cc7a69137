#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"

struct TileMapFile;

/// The picture of a region: snow lies in the first land and sand in the third one.
std::string getGroundFile(int land);

/// What stands on a cell, for somebody who rides by.
enum class Obstacle { None, Low, Tall };

/// The ground of a region, tile by tile, with the cells at the corners of its tiles. Riders keep to roads that lead
/// their way, cross brooks on bridges, and go around woods, mountains and other people's walls.
class RidingGround {
public:
    struct Tile {
        /// What it costs to cross it, but on its road.
        float cost = 1.6f;
        /// The sides to which a road leads.
        int road = 0;
    };
    using FindObstacle = std::function<Obstacle(int x, int y)>;

    explicit RidingGround(const TileMapFile& map);

    /// From beside one cell to beside another, on the side where the way lies.
    std::vector<Point> findWay(Point from, Point to, const FindObstacle& findObstacle) const;
    Tile getTile(int x, int y) const;

private:
    int m_iColumns;
    int m_iRows;
    std::vector<Tile> m_vecTiles;
};

/// The way of a march as it is seen on a region's map, for its path from cell to cell.
std::vector<Point> findRide(const std::vector<Point>& path, int land);
