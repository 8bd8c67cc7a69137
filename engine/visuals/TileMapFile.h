#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Texture.h"

/// What a .tmx file says. Sizes are in pixels.
struct TileMapFile {
    /// A picture cut into tiles, numbered by rows from its upper left corner.
    struct TileSet {
        Ref<Texture> texture;
        uint32_t firstTile = 1;
        Size tile;
        float spacing = 0;
        float margin = 0;
    };
    struct Layer {
        /// Row by row from the top; 0 is no tile.
        std::vector<uint32_t> tiles;
        float opacity = 1;
    };

    int columns = 0;
    int rows = 0;
    Size tile;
    std::vector<TileSet> tileSets;
    std::vector<Layer> layers;
    /// What a tile is, by its number; most are nothing in particular.
    std::map<uint32_t, std::string> types;

    /// None, and a log line, when the file is missing or no map. Layers and pictures that are broken are left out.
    static std::optional<TileMapFile> read(std::string_view file);
};
