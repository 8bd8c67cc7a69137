#pragma once

#include <string_view>

#include "engine/scene/Node.h"
#include "engine/visuals/TileMapFile.h"

/// A map of tiles. They lie behind its children, except those with a negative z-order; only tiles in view are drawn.
class TileMap : public Node {
public:
    /// Reads a .tmx file; null and a log line when there is none or it is broken.
    static Ref<TileMap> create(std::string_view file);
    bool init(std::string_view file);

    /// Shows what another file tells. False, and all stays as it is, when there is none or it is broken.
    bool read(std::string_view file);
    /// What is seen at a place of the map, as its file tells; empty for nothing in particular.
    std::string_view getTypeAt(Point place) const;

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    void drawTile(Renderer& renderer, const Affine& toWorld, ColorAlpha tint, uint32_t tile, const Rect& target) const;

    TileMapFile m_oMap;
    /// In units.
    Size m_oTile;
};
