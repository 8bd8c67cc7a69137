// Lays out the land of the region map and of the war training: meadows, brooks, roads, lakes, mountains and woods
// around the places that the tables know.
#include <fmt/ranges.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <queue>
#include <random>
#include <utility>
#include <vector>

#include "localdb/DBConnector.h"
#include "localdb/NodeMgr.h"
#include "sandbox/painter/LandTiles.h"
#include "training/WarGround.h"

namespace {

using land::Piece;

/// A map, and where something stands on it before any player acts: on the corners of its tiles.
struct Country {
    int size;
    const StaticNode* (*find)(int x, int y);
    /// Where the first lords live: their troops don't march over peaks.
    Rect heart = {};

    bool hasPlace(int x, int y) const { return find(x, y) != nullptr; }
};
const Country kRegion{
    240, [](int x, int y) { return NodeMgr::sharedInstance().getNodeInfo(x, y); }, {115, 129, 13, 13}};
const Country kTraining{
    60, [](int x, int y) {
        static constexpr StaticNode kCity{NodeType::City};
        for (const Point cell : {kAllysCity, kOwnCity, kFoesCity, kFortress, kLakeCity, kVillage, kMarketCity}) {
            // Armies meet before the walls, on dry land.
            const Point way = Point(static_cast<float>(x), static_cast<float>(y)) - cell;
            if (way == Point{} || way == Point{0, 1}) return &kCity;
        }
        return NodeMgr::sharedInstance().getNodeInfoEx(x, y);
    }};

/// Slow waves over the land, from 0 to 1: where they are high, something of one kind grows.
class Waves {
public:
    explicit Waves(unsigned seed, float pace = 1) {
        std::minstd_rand random(seed);
        for (Wave& wave : m_arrWaves) {
            const auto share = [&random] { return std::uniform_real_distribution<float>(0, 1)(random); };
            const float turn = 6.2832f * share();
            const float speed = (0.1f + 0.35f * share()) * pace;
            wave = {std::cos(turn) * speed, std::sin(turn) * speed, 6.2832f * share()};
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

/// Brooks, and roads that join and lead past the places.
class Network {
public:
    explicit Network(const Country& country) : m_oCountry(country) {
        constexpr int kApart = 16;
        std::minstd_rand random(3);
        const auto spread = [&](int apart, int from, const auto& lay) {
            for (int at = from; at < country.size - 3; at += apart + static_cast<int>(random() % 5)) lay(at);
        };
        spread(kApart, 5, [&](int x) { layOut(true, land::kNorth, x); });
        spread(kApart - 7, 4, [&](int y) { layOut(false, land::kWest, y); });
        spread(kApart - 3, 12, [&](int x) { layOut(false, land::kNorth, x); });
    }
    const land::Way& at(int x, int y) const { return m_vecWays[static_cast<size_t>(y * m_oCountry.size + x)]; }

private:
    struct Step {
        float cost;
        int state;
        bool operator<(const Step& other) const { return cost > other.cost; }
    };
    static constexpr int kSides[] = {land::kNorth, land::kEast, land::kSouth, land::kWest};
    static constexpr int kBeside[][2] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};

    /// Roads cross brooks on bridges, where these run straight, and nothing crosses them elsewhere.
    static bool canPass(const land::Way& way, bool isBrook, int mask) {
        if (isBrook) return way == land::Way{};
        const bool isStraight = way.brook == (land::kNorth | land::kSouth) || way.brook == (land::kEast | land::kWest);
        return way.brook == 0 || (isStraight && (way.brook | mask) == 15);
    }
    /// What it costs to cross each cell, but for turns.
    std::vector<float> listCosts(bool isBrook) const {
        std::vector<float> costs;
        const Waves waves(isBrook ? 6 : 7, 5);
        for (int y = 0; y < m_oCountry.size; ++y) {
            for (int x = 0; x < m_oCountry.size; ++x) {
                int places = 0;
                for (const int right : {0, 1}) {
                    for (const int below : {0, 1}) places += m_oCountry.hasPlace(x + right, y + below) ? 1 : 0;
                }
                const float country = 12 * std::max(waves.at(x, y), 0.0f);
                costs.push_back(country + (isBrook ? 1 + 14 * static_cast<float>(places) : places > 0 ? 1.0f : 3.0f));
            }
        }
        return costs;
    }

    /// From one edge of the map to the same place of the opposite one, on the cheapest way.
    void layOut(bool isBrook, int side, int place) {
        const int size = m_oCountry.size;
        const int from = side == land::kNorth ? 0 : 3;
        const int start = from == 0 ? place : place * size;
        const int end = from == 0 ? (size - 1) * size + place : place * size + size - 1;
        const std::vector<float>& crossing = isBrook ? m_vecForBrooks : m_vecForRoads;
        // It winds from side to side, and ends where it began.
        const auto winding = [turns = 6.2832f * static_cast<float>(size / 13) / static_cast<float>(size - 1)](
                                 int done) { return std::sin(turns * static_cast<float>(done)); };
        // A cell, and the side by which it is entered.
        std::vector<float> costs(static_cast<size_t>(size * size * 4), 1e9f);
        std::vector<int> before(costs.size(), -1);
        std::priority_queue<Step> open;
        open.push({0, start * 4 + from});
        costs[static_cast<size_t>(start * 4 + from)] = 0;
        while (!open.empty()) {
            const auto [cost, state] = open.top();
            open.pop();
            if (cost > costs[static_cast<size_t>(state)]) continue;
            const int x = state / 4 % size;
            const int y = state / 4 / size;
            const int entered = state % 4;
            const int along = from == 0 ? y : x;
            const int across = from == 0 ? x : y;
            const float astray = std::abs(static_cast<float>(across - place) - 2.6f * winding(along));
            const float ground =
                (crossing[static_cast<size_t>(state / 4)] + 3 * astray) * (at(x, y).road != 0 ? 0.85f : 1);
            for (int leave = 0; leave < 4; ++leave) {
                if (leave == entered || !canPass(at(x, y), isBrook, kSides[entered] | kSides[leave])) continue;
                const bool isStraight = (leave + 2) % 4 == entered;
                const float next = cost + ground + (isStraight ? 0 : 0.5f);
                if (state / 4 == end && isStraight && entered == from) return follow(before, state, leave, isBrook);
                const int nextX = x + kBeside[leave][0];
                const int nextY = y + kBeside[leave][1];
                if (nextX < 0 || nextY < 0 || nextX >= size || nextY >= size) continue;
                const int to = (nextY * size + nextX) * 4 + (leave + 2) % 4;
                if (next >= costs[static_cast<size_t>(to)]) continue;
                costs[static_cast<size_t>(to)] = next;
                before[static_cast<size_t>(to)] = state;
                open.push({next, to});
            }
        }
    }
    void follow(const std::vector<int>& before, int state, int leave, bool isBrook) {
        while (state >= 0) {
            land::Way& way = m_vecWays[static_cast<size_t>(state / 4)];
            (isBrook ? way.brook : way.road) |= kSides[state % 4] | kSides[leave];
            leave = (state % 4 + 2) % 4;
            state = before[static_cast<size_t>(state)];
        }
    }

    const Country& m_oCountry;
    std::vector<float> m_vecForBrooks = listCosts(true);
    std::vector<float> m_vecForRoads = listCosts(false);
    std::vector<land::Way> m_vecWays = std::vector<land::Way>(static_cast<size_t>(m_oCountry.size * m_oCountry.size));
};

/// Tiles that don't lie on one another.
class Layer {
public:
    explicit Layer(int size) : m_iSize(size), m_vecTiles(static_cast<size_t>(size * size)) {}

    const std::vector<int>& getTiles() const { return m_vecTiles; }

    bool isFree(const Piece& piece, int left, int top) const {
        if (left + piece.columns > m_iSize || top + piece.rows > m_iSize) return false;
        for (int x = 0; x < piece.columns; ++x) {
            for (int y = 0; y < piece.rows; ++y) {
                if (m_vecTiles[index(left + x, top + y)] != 0) return false;
            }
        }
        return true;
    }
    void put(int tile, int x, int y) { m_vecTiles[index(x, y)] = tile + 1; }
    void put(const Piece& piece, int left, int top) {
        for (int x = 0; x < piece.columns; ++x) {
            for (int y = 0; y < piece.rows; ++y) put((piece.y + y) * land::kTiles + piece.x + x, left + x, top + y);
        }
    }

private:
    size_t index(int x, int y) const { return static_cast<size_t>(y * m_iSize + x); }

    int m_iSize;
    std::vector<int> m_vecTiles;
};

class Land {
public:
    explicit Land(const Country& country) : m_oCountry(country) {
        layGround();
        for (int x = 0; x < country.size; ++x) {
            for (int y = 0; y < country.size; ++y) {
                if (const int tile = land::wayTile(m_oNetwork.at(x, y), m_oRandom()); tile >= 0)
                    m_arrLayers[kWays].put(tile, x, y);
            }
        }
        // Each village has its fields; then come ranges, woods and lakes, with meadows between them.
        scatter(Piece::Fields, kFields, 0.8f, Waves(8, 2), 0.25f);
        scatter(Piece::Mountains, kPieces, 20, Waves(3, 1.4f), 0.52f);
        scatter(Piece::Hills, kPieces, 16, Waves(3, 1.4f), 0.2f);
        scatter(Piece::Lake, kPieces, 4, Waves(2, 2), 0.5f);
        scatter(Piece::Meadow, kPieces, 4, Waves(8, 2), 0.34f);
        // Woods may lie on woods, but on nothing else.
        scatter(Piece::Wood, kAbove, 20, Waves(4, 1.6f), 0.12f);
        scatter(Piece::Wood, kPieces, 20, Waves(4, 1.6f), 0.12f);
        scatter(Piece::Find, kPieces, 0.6f, Waves(9, 2.5f), 0.1f);
        scatter(Piece::Growth, kPieces, 6, Waves(5, 2.5f), 0.05f);
    }

    void write(const char* file) const {
        constexpr int kPixels = land::kTiles * land::kTile;
        std::ofstream map(file);
        map << fmt::format("<map width='{0}' height='{0}' tilewidth='{1}' tileheight='{1}'>\n", m_oCountry.size,
                           land::kTile)
            << fmt::format("<tileset firstgid='1' tilewidth='{0}' tileheight='{0}'>", land::kTile)
            << fmt::format("<image source='land_tiles_2.png' width='{0}' height='{0}'/></tileset>\n", kPixels);
        const char* name = "bg";
        for (const Layer& layer : m_arrLayers) {
            map << fmt::format("<layer name='{}' width='{}' height='{}'><data encoding='csv'>{}</data></layer>\n",
                               std::exchange(name, "pieces"), m_oCountry.size, m_oCountry.size,
                               fmt::join(layer.getTiles(), ","));
        }
        map << "</map>\n";
    }

private:
    enum { kGround, kFields, kWays, kPieces, kAbove, kLayers };

    /// Hollows and rises lie apart.
    void layGround() {
        const Waves waves(1, 2.4f);
        const Waves ragged(10, 9);
        // What lies below the last row is seen above the first one.
        const auto heightAt = [&](int x, int y) {
            return waves.at(x, y % m_oCountry.size) + 0.3f * ragged.at(x, y % m_oCountry.size) - 0.15f;
        };
        const auto levelAt = [&](int x, int y) {
            const float height = heightAt(x, y);
            if (height > 0.36f && height < 0.64f) return 1;
            const int level = height > 0.5f ? 2 : 0;
            for (int beside = -1; beside <= 1; ++beside) {
                for (int below = -1; below <= 1; ++below) {
                    const float other = heightAt(x + beside, y + below + m_oCountry.size);
                    if (level == 2 ? other <= 0.36f : other >= 0.64f) return 1;
                }
            }
            return level;
        };
        for (int x = 0; x < m_oCountry.size; ++x) {
            for (int y = 0; y < m_oCountry.size; ++y) {
                const land::Levels levels{levelAt(x, y), levelAt(x + 1, y), levelAt(x, y + 1), levelAt(x + 1, y + 1)};
                m_arrLayers[kGround].put(land::groundTile(levels, m_oRandom()), x, y);
            }
        }
    }

    /// Places may stand before a wood, beside fields, and at the sides and the foot of mountains. Fields need one.
    bool suitsPlaces(const Piece& piece, int left, int top) const {
        const auto isOpen = [&piece](int x, int y) {
            const bool isAtSide = x == 0 || x == piece.columns;
            switch (piece.kind) {
                case Piece::Fields:
                    return isAtSide || y == 0 || y == piece.rows;
                case Piece::Mountains:
                    return isAtSide || y == piece.rows;
                case Piece::Wood:
                    return y == piece.rows || (isAtSide && y > 0);
                case Piece::Growth:
                    return y == piece.rows;
                default:
                    return false;
            }
        };
        const Rect area{static_cast<float>(left), static_cast<float>(top), static_cast<float>(piece.columns),
                        static_cast<float>(piece.rows)};
        const Size inHeart = m_oCountry.heart.intersection(area).size();
        if (piece.kind == Piece::Mountains && inHeart.width > 0 && inHeart.height > 0) return false;
        int beside = 0;
        for (int x = 0; x <= piece.columns; ++x) {
            for (int y = 0; y <= piece.rows; ++y) {
                if (!m_oCountry.hasPlace(left + x, top + y)) continue;
                if (!isOpen(x, y)) return false;
                ++beside;
            }
        }
        return piece.kind != Piece::Fields || beside > 0;
    }
    /// In its own layer, and in those of fields, ways and all other pieces.
    bool isFree(const Piece& piece, size_t layer, int x, int y) const {
        if (!m_arrLayers[kFields].isFree(piece, x, y)) return false;
        if (layer == kFields) return suitsWays(piece, x, y);
        return m_arrLayers[layer].isFree(piece, x, y) && m_arrLayers[kWays].isFree(piece, x, y) &&
               m_arrLayers[kPieces].isFree(piece, x, y);
    }
    /// Roads lead past fields.
    bool suitsWays(const Piece& fields, int left, int top) const {
        for (int x = 0; x < fields.columns; ++x) {
            for (int y = 0; y < fields.rows; ++y) {
                if (m_oNetwork.at(left + x, top + y) != land::Way{}) return false;
            }
        }
        return true;
    }
    /// So many tries for each ten cells. Large pieces come first, small ones only where most grows.
    void scatter(Piece::Kind kind, size_t layer, float tries, const Waves& waves, float least) {
        const auto pick = [this](size_t end) { return static_cast<int>(m_oRandom() % end); };
        const auto size = static_cast<size_t>(m_oCountry.size);
        const int all = static_cast<int>(tries * static_cast<float>(size * size) / 10);
        for (const Piece& piece : land::kPieces) {
            if (piece.kind != kind) continue;
            // Small ones that are alike lie apart.
            std::vector<std::pair<int, int>> alike;
            const auto isNearAlike = [&alike](int x, int y) {
                return std::ranges::any_of(
                    alike, [x, y](const auto& other) { return std::hypot(other.first - x, other.second - y) < 4; });
            };
            for (int i = 0; i < all; ++i) {
                const int x = pick(size);
                const int y = pick(size);
                if (waves.at(x, y) < least || !isFree(piece, layer, x, y) || !suitsPlaces(piece, x, y)) continue;
                if (isNearAlike(x, y)) continue;
                m_arrLayers[layer].put(piece, x, y);
                if (piece.columns == 1) alike.emplace_back(x, y);
            }
            if (piece.columns > 1) least += 0.05f;
        }
    }

    const Country& m_oCountry;
    Network m_oNetwork{m_oCountry};
    std::mt19937 m_oRandom{11};
    std::array<Layer, kLayers> m_arrLayers{Layer(m_oCountry.size), Layer(m_oCountry.size), Layer(m_oCountry.size),
                                           Layer(m_oCountry.size), Layer(m_oCountry.size)};
};

}  // namespace

int main(int, char** arguments) {
    if (!database().open(PACKAGED_DATABASE, DATABASE_PASSPHRASE)) return 1;
    Land(kRegion).write(arguments[1]);
    Land(kTraining).write(arguments[2]);
}
