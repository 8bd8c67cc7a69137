// Lays out the land of the region map: meadows, lakes, mountains and woods, wherever no village, ore or wonder stands.
#include <fmt/ranges.h>

#include <cmath>
#include <fstream>
#include <random>
#include <utility>
#include <vector>

#include "localdb/DBConnector.h"
#include "localdb/NodeMgr.h"
#include "sandbox/painter/LandTiles.h"

namespace {

using land::Piece;

constexpr int kSize = 240;

/// Slow waves over the land, from 0 to 1: where they are high, something of one kind grows.
class Waves {
public:
    explicit Waves(unsigned seed) {
        std::minstd_rand random(seed);
        for (Wave& wave : m_arrWaves) {
            const auto share = [&random] { return std::uniform_real_distribution<float>(0, 1)(random); };
            const float turn = 6.2832f * share();
            const float pace = 0.1f + 0.35f * share();
            wave = {std::cos(turn) * pace, std::sin(turn) * pace, 6.2832f * share()};
        }
    }
    float at(int x, int y) const {
        float sum = 0;
        for (const Wave& wave : m_arrWaves)
            sum += std::sin(wave.x * static_cast<float>(x) + wave.y * static_cast<float>(y) + wave.phase);
        return 0.5f + sum / 8;
    }

private:
    struct Wave {
        float x;
        float y;
        float phase;
    };
    Wave m_arrWaves[6];
};

/// Pieces that don't lie on one another.
class Layer {
public:
    const std::vector<int>& getTiles() const { return m_vecTiles; }

    bool isFree(const Piece& piece, int left, int top) const {
        if (left + piece.columns > kSize || top + piece.rows > kSize) return false;
        for (int x = 0; x < piece.columns; ++x) {
            for (int y = 0; y < piece.rows; ++y) {
                if (m_vecTiles[index(left + x, top + y)] != 0) return false;
            }
        }
        return true;
    }
    void put(const Piece& piece, int left, int top) {
        for (int x = 0; x < piece.columns; ++x) {
            for (int y = 0; y < piece.rows; ++y) {
                m_vecTiles[index(left + x, top + y)] = 1 + (piece.y + y) * land::kTiles + piece.x + x;
            }
        }
    }

private:
    static size_t index(int x, int y) { return static_cast<size_t>(y * kSize + x); }

    std::vector<int> m_vecTiles = std::vector<int>(kSize * kSize);
};

/// Places sit where four tiles meet. They may stand at the edge of a wood, and at the sides and the foot of mountains.
bool hidesPlace(const Piece& piece, int left, int top) {
    const bool hasOpenEdges = piece.kind == Piece::Wood || piece.kind == Piece::Grove;
    const int first = hasOpenEdges || piece.kind == Piece::Mountains ? 1 : 0;
    const int above = hasOpenEdges ? 1 : 0;
    for (int x = first; x <= piece.columns - first; ++x) {
        for (int y = above; y <= piece.rows - first; ++y) {
            if (NodeMgr::sharedInstance().getNodeInfo(left + x, top + y) != nullptr) return true;
        }
    }
    return false;
}

class Land {
public:
    Land() {
        for (int x = 0; x < kSize; x += land::kPieces[0].columns) {
            for (int y = 0; y < kSize; y += land::kPieces[0].rows) m_arrLayers[0].put(land::kPieces[0], x, y);
        }
        scatter(Piece::Patch, 1, 12000, Waves(1), 0);
        scatter(Piece::Lake, 2, 2500, Waves(2), 0.64f);
        scatter(Piece::Mountains, 2, 40000, Waves(3), 0.6f);
        // Woods may lie on woods, but on nothing else.
        scatter(Piece::Wood, 3, 40000, Waves(4), 0.55f);
        scatter(Piece::Wood, 2, 40000, Waves(4), 0.48f);
        scatter(Piece::Grove, 2, 16000, Waves(5), 0.12f);
    }

    void write(const char* file) const {
        constexpr int kPixels = land::kTiles * land::kTile;
        std::ofstream map(file);
        map << fmt::format("<map width='{0}' height='{0}' tilewidth='{1}' tileheight='{1}'>\n", kSize, land::kTile)
            << fmt::format("<tileset firstgid='1' tilewidth='{0}' tileheight='{0}'>", land::kTile)
            << fmt::format("<image source='land_tiles_2.png' width='{0}' height='{0}'/></tileset>\n", kPixels);
        const char* name = "bg";
        for (const Layer& layer : m_arrLayers) {
            map << fmt::format("<layer name='{}' width='{}' height='{}'><data encoding='csv'>{}</data></layer>\n",
                               std::exchange(name, "pieces"), kSize, kSize, fmt::join(layer.getTiles(), ","));
        }
        map << "</map>\n";
    }

private:
    /// In its own layer, and in the one of lakes and mountains.
    bool isFree(const Piece& piece, size_t layer, int x, int y) const {
        return m_arrLayers[layer].isFree(piece, x, y) && m_arrLayers[std::min<size_t>(layer, 2)].isFree(piece, x, y);
    }
    void scatter(Piece::Kind kind, size_t layer, int tries, const Waves& waves, float least) {
        std::vector<Piece> pieces;
        for (const Piece& piece : land::kPieces) {
            if (piece.kind == kind) pieces.push_back(piece);
        }
        const auto pick = [this](size_t end) { return m_oRandom() % end; };
        for (int i = 0; i < tries; ++i) {
            const Piece& piece = pieces[pick(pieces.size())];
            const int x = static_cast<int>(pick(kSize));
            const int y = static_cast<int>(pick(kSize));
            if (waves.at(x, y) < least || !isFree(piece, layer, x, y)) continue;
            if (kind == Piece::Patch || !hidesPlace(piece, x, y)) m_arrLayers[layer].put(piece, x, y);
        }
    }

    std::mt19937 m_oRandom{11};
    Layer m_arrLayers[4];
};

}  // namespace

int main(int, char** arguments) {
    if (!database().open(PACKAGED_DATABASE, DATABASE_PASSPHRASE)) return 1;
    Land().write(arguments[1]);
}
