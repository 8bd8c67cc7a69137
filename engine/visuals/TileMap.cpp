/*
 * Draws the layers of a tile map file and tells the type of the tile seen at a place. Reading
 * takes over the parsed file and derives the tile size in units from it; drawing and lookups rest
 * on these two. Rows count down from the top while the node's y grows upwards, so turning one into
 * the other goes through the height. For drawing, the cells in view are picked first, then each
 * cell's number yields its picture and how it is turned.
 */
#include "engine/visuals/TileMap.h"

#include "engine/render/Pictures.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Stage.h"

namespace {

// A tile's number carries how its picture is turned in its highest bits.
constexpr uint32_t kMirrored = 0x80000000;
constexpr uint32_t kUpsideDown = 0x40000000;
constexpr uint32_t kAxesSwapped = 0x20000000;
// What is left without the three flags: 0x80000005 is tile 5, mirrored.
constexpr uint32_t kNumber = 0x1fffffff;

/// Turns a picture about the middle of its target.
Affine turned(uint32_t tile, const Rect& target) {
    Affine turn;
    // The swap has to come first, as the mirrorings act on its result. With y upwards it takes (x,
    // y) to (-y, -x); mirrored after that it is (y, -x), a quarter turn clockwise.
    if (tile & kAxesSwapped) turn = {0, -1, -1, 0, 0, 0};
    if (tile & kMirrored) turn = Affine{-1, 0, 0, 1, 0, 0}.around(turn);
    if (tile & kUpsideDown) turn = Affine{1, 0, 0, -1, 0, 0}.around(turn);
    const Point middle{target.x + target.width / 2, target.y + target.height / 2};
    // Works from right to left: the middle goes to the origin, the turn happens there, and the
    // middle goes back.
    return Affine{1, 0, 0, 1, middle.x, middle.y}.around(turn).around({1, 0, 0, 1, -middle.x, -middle.y});
}

}  // namespace

Ref<TileMap> TileMap::create(std::string_view file) {
    return make<TileMap>(file);
}

bool TileMap::init(std::string_view file) {
    return read(file) && Node::init();
}

bool TileMap::read(std::string_view file) {
    auto map = TileMapFile::read(file);
    // Leaves before any member changes, which is what keeps the old map whole after a failed read.
    if (!map) return false;
    m_oMap = std::move(*map);
    // 64 pixels at a scale factor of 2 are 32 units.
    m_oTile = m_oMap.tile / stage().getContentScaleFactor();
    setContentSize(
        {m_oTile.width * static_cast<float>(m_oMap.columns), m_oTile.height * static_cast<float>(m_oMap.rows)});
    return true;
}

std::string_view TileMap::getTypeAt(Point place) const {
    const float column = place.x / m_oTile.width;
    // In a map 320 high with tiles of 32, y 300 lies 20 below the top, in row 0.
    const float row = (getHeight() - place.y) / m_oTile.height;
    // Checked before the cast, which cuts -0.5 to 0 and would count a place just outside as the
    // first column.
    const bool isInside =
        column >= 0 && column < static_cast<float>(m_oMap.columns) && row >= 0 && row < static_cast<float>(m_oMap.rows);
    if (!isInside) return {};
    const size_t at = static_cast<size_t>(row) * static_cast<size_t>(m_oMap.columns) + static_cast<size_t>(column);
    // Layers are drawn from first to last, so the last one with a tile here is the one seen. If
    // that tile has no type the answer is empty; the layers beneath aren't asked.
    const auto seen = std::find_if(m_oMap.layers.rbegin(), m_oMap.layers.rend(),
                                   [at](const TileMapFile::Layer& layer) { return layer.tiles[at] != 0; });
    if (seen == m_oMap.layers.rend()) return {};
    const auto type = m_oMap.types.find(seen->tiles[at] & kNumber);
    return type != m_oMap.types.end() ? std::string_view(type->second) : std::string_view();
}

void TileMap::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    const Size window = stage().size();
    const Rect view = toWorld.inverse().apply(Rect{0, 0, window.width, window.height});
    // Clamping keeps the index within the tile array even when the view lies beside the map; the
    // nearest border cells are then still drawn.
    const auto column = [this](float x) {
        return static_cast<int>(std::clamp(x / m_oTile.width, 0.0f, static_cast<float>(m_oMap.columns - 1)));
    };
    const auto row = [this](float y) {
        return static_cast<int>(
            std::clamp((getHeight() - y) / m_oTile.height, 0.0f, static_cast<float>(m_oMap.rows - 1)));
    };
    for (const TileMapFile::Layer& layer : m_oMap.layers) {
        const ColorAlpha tint = faded(getColor(), opacity * layer.opacity);
        // Rows grow downwards, so the top of the view gives the first one.
        for (int y = row(view.top()); y <= row(view.y); ++y) {
            for (int x = column(view.x); x <= column(view.right()); ++x) {
                const uint32_t tile =
                    layer.tiles[static_cast<size_t>(y) * static_cast<size_t>(m_oMap.columns) + static_cast<size_t>(x)];
                drawTile(renderer, toWorld, tint, tile,
                         {static_cast<float>(x) * m_oTile.width,
                          getHeight() - static_cast<float>(y + 1) * m_oTile.height, m_oTile.width, m_oTile.height});
            }
        }
    }
}

void TileMap::drawTile(Renderer& renderer, const Affine& toWorld, ColorAlpha tint, uint32_t tile,
                       const Rect& target) const {
    const uint32_t number = tile & kNumber;
    // Searching from the end finds the right set as long as the list rises by first tile. With
    // sets from 1 and from 101, tile 105 is index 4 of the second.
    const auto set = std::find_if(m_oMap.tileSets.rbegin(), m_oMap.tileSets.rend(),
                                  [number](const auto& candidate) { return candidate.firstTile <= number; });
    if (number == 0 || set == m_oMap.tileSets.rend()) return;
    const Texture& texture = *set->texture;
    const Size step{set->tile.width + set->spacing, set->tile.height + set->spacing};
    // No spacing follows the last tile, hence one is added. A side of 100 with margin 2, spacing 2
    // and tiles of 30 gives 98 / 32, so 3 fit.
    const auto fitting = [&set](int pixels, float length) {
        return std::max(0, static_cast<int>((static_cast<float>(pixels) - 2 * set->margin + set->spacing) / length));
    };
    const int perRow = fitting(texture.getPixelsWide(), step.width);
    const int index = static_cast<int>(number - set->firstTile);
    // This also guards the division below: when no tile fits in a row the product is 0, and the
    // index is at least 0.
    if (index >= perRow * fitting(texture.getPixelsHigh(), step.height)) return;
    const int row = index / perRow;
    // A map between two pixels would show at a tile's edges what lies beside it in the picture.
    constexpr float kEdge = 0.5f;
    const Rect texels{set->margin + static_cast<float>(index % perRow) * step.width + kEdge,
                      set->margin + static_cast<float>(row) * step.height + kEdge, set->tile.width - 2 * kEdge,
                      set->tile.height - 2 * kEdge};
    renderer.quad(*set->texture, texels, target, number == tile ? toWorld : toWorld.around(turned(tile, target)), tint,
                  getBlend());
}
