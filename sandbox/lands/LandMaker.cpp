// Lays out the lands of the region map and that of the war training: meadows, brooks, roads, lakes, mountains and woods
// around the places that the tables know, which are the same in all lands.
#include <fmt/ranges.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>
#include <optional>
#include <queue>
#include <random>
#include <utility>
#include <vector>

#include "localdb/DBConnector.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "sandbox/painter/land/LandTiles.h"
#include "training/WarGround.h"

namespace {

using land::Piece;

/// How a land lies; no two are alike.
struct Lie {
    int land = 2;
    unsigned seed = 0;
    // In cells, from one to the next.
    int brooks = 16;
    int roads = 9;
    int lanes = 13;
    // They are where waves are higher than this.
    float mountains = 0.52f;
    float lakes = 0.5f;
    float woods = 0.12f;
    float farms = 0;
};

/// A map, and where something stands on it before any player acts: on the corners of its tiles.
struct Country {
    int size;
    const StaticNode* (*find)(int x, int y);
    /// Where the first lords live: their troops don't march over peaks.
    Rect heart = {};
    /// Where most troops march: brooks run around it, and no lake lies there.
    Rect dry = {};
    Lie lie = {};

    bool hasPlace(int x, int y) const { return find(x, y) != nullptr; }
};
const StaticNode* findPlace(int x, int y) {
    return NodeMgr::sharedInstance().getNodeInfo(x, y);
}
constexpr int kRegionSize = 240;
const Country kMeadows{kRegionSize, findPlace, {115, 129, 13, 13}, {107, 106, 24, 38}};
/// Between its mountains lie lakes, and few roads lead through the snow.
const Country kNorth{
    kRegionSize,
    findPlace,
    {},
    {},
    {.land = 1, .seed = 47, .brooks = 20, .roads = 11, .lanes = 27, .mountains = 0.4f, .lakes = 0.36f, .farms = 0.6f}};
/// Caravans have trodden many ways through it, but there is hardly a brook.
const Country kSouth{kRegionSize,
                     findPlace,
                     {},
                     {},
                     {.land = 3,
                      .seed = 79,
                      .brooks = 38,
                      .roads = 19,
                      .lanes = 21,
                      .mountains = 0.56f,
                      .lakes = 0.8f,
                      .woods = 0.7f,
                      .farms = 0.66f}};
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
        const Lie& lie = country.lie;
        std::minstd_rand random(3 + lie.seed);
        const auto spread = [&](int apart, int from, const auto& lay) {
            for (int at = from; at < country.size - 3; at += apart + static_cast<int>(random() % 5)) lay(at);
        };
        spread(lie.brooks, 5, [&](int x) { layOut(true, land::kNorth, x); });
        spread(lie.roads, 4, [&](int y) { layOut(false, land::kWest, y); });
        spread(lie.lanes, 12, [&](int x) { layOut(false, land::kNorth, x); });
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
        const Waves waves((isBrook ? 6 : 7) + m_oCountry.lie.seed, 5);
        for (int y = 0; y < m_oCountry.size; ++y) {
            for (int x = 0; x < m_oCountry.size; ++x) {
                int places = 0;
                for (const int right : {0, 1}) {
                    for (const int below : {0, 1}) places += m_oCountry.hasPlace(x + right, y + below) ? 1 : 0;
                }
                const bool isDry = isBrook && m_oCountry.dry.contains({static_cast<float>(x), static_cast<float>(y)});
                const float country = 12 * std::max(waves.at(x, y), 0.0f) + (isDry ? 200.0f : 0.0f);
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
        const Lie& lie = country.lie;
        const int shift = static_cast<int>(lie.seed);
        for (int x = 0; x < country.size; ++x) {
            for (int y = 0; y < country.size; ++y) {
                m_arrLayers[kGround].put(land::groundTile(x + shift / 8, y + shift / 10), x, y);
                if (const int tile = land::wayTile(m_oNetwork.at(x, y), m_oRandom()); tile >= 0)
                    m_arrLayers[kWays].put(tile, x, y);
            }
        }
        const auto wavesOf = [&lie](unsigned kind, float pace) { return Waves(kind + lie.seed, pace); };
        showSights();
        // Ranges come first, then woods and lakes, with open country between them.
        scatter(Piece::Mountains, 20, wavesOf(3, 1.4f), lie.mountains);
        scatter(Piece::Marvel, 20, wavesOf(5, 1.4f), 0);
        scatter(Piece::Lake, 4, wavesOf(2, 2), lie.lakes);
        scatter(Piece::Wood, 20, wavesOf(4, 1.6f), lie.woods);
        // People farm most of it.
        scatter(Piece::Farm, 12, wavesOf(8, 2), lie.farms);
        scatter(Piece::Pasture, 12, wavesOf(8, 2), lie.farms);
        scatter(Piece::Find, 0.6f, wavesOf(9, 2.5f), 0.1f);
    }

    void write(const char* file) const {
        std::ofstream map(file);
        map << fmt::format("<map width='{0}' height='{0}' tilewidth='{1}' tileheight='{1}'>\n", m_oCountry.size,
                           land::kTile)
            << fmt::format("<tileset firstgid='1' tilewidth='{0}' tileheight='{0}'>", land::kTile)
            << fmt::format("<image source='land_tiles_{}.png' width='{}' height='{}'/>", m_oCountry.lie.land,
                           land::kTiles * land::kTile, land::kRows * land::kTile);
        for (size_t i = 0; i < std::size(land::kWays); ++i)
            map << fmt::format("<tile id='{}' type='way_{}_{}'/>", land::kGrounds + i, land::kWays[i].brook,
                               land::kWays[i].road);
        std::map<Piece::Kind, int> numbers;
        for (const Piece& piece : land::kPieces) writeType(map, piece, numbers[piece.kind]++);
        map << "</tileset>\n";
        const char* name = "bg";
        for (const Layer& layer : m_arrLayers) {
            map << fmt::format("<layer name='{}' width='{}' height='{}'><data encoding='csv'>{}</data></layer>\n",
                               std::exchange(name, "pieces"), m_oCountry.size, m_oCountry.size,
                               fmt::join(layer.getTiles(), ","));
        }
        map << "</map>\n";
    }

private:
    enum { kGround, kWays, kPieces, kLayers };

    /// Places may stand before or beside a wood or a sight, and before a pasture. Mountains would rise through a
    /// castle.
    bool suitsPlaces(const Piece& piece, int left, int top) const {
        const auto isOpen = [&piece](int x, int y) {
            const bool isAtSide = x == 0 || x == piece.columns;
            switch (piece.kind) {
                case Piece::Wood:
                case Piece::Sight:
                    return y == piece.rows || (isAtSide && y > 0);
                case Piece::Pasture:
                    return y == piece.rows;
                default:
                    return false;
            }
        };
        const Rect area{static_cast<float>(left), static_cast<float>(top), static_cast<float>(piece.columns),
                        static_cast<float>(piece.rows)};
        const auto liesIn = [&area](const Rect& part) {
            const Size common = part.intersection(area).size();
            return common.width > 0 && common.height > 0;
        };
        if (piece.kind == Piece::Mountains && liesIn(m_oCountry.heart)) return false;
        if (piece.kind == Piece::Lake && liesIn(m_oCountry.dry)) return false;
        for (int x = 0; x <= piece.columns; ++x) {
            for (int y = 0; y <= piece.rows; ++y) {
                if (m_oCountry.hasPlace(left + x, top + y) && !isOpen(x, y)) return false;
            }
        }
        return true;
    }
    /// Of ways, and of other pieces.
    bool isFree(const Piece& piece, int x, int y) const {
        return m_arrLayers[kWays].isFree(piece, x, y) && m_arrLayers[kPieces].isFree(piece, x, y);
    }
    /// Riders go around most of them, and where no lord can send anybody, though it looks like it, each has something
    /// to tell.
    static void writeType(std::ofstream& map, const Piece& piece, int number) {
        static const std::map<Piece::Kind, const char*> kNames = {
            {Piece::Find, "find"},       {Piece::Sight, "sight"}, {Piece::Marvel, "marvel"},
            {Piece::Pasture, "pasture"}, {Piece::Farm, "farm"},   {Piece::Mountains, "mountains"},
            {Piece::Lake, "lake"},       {Piece::Wood, "wood"}};
        const auto name = kNames.find(piece.kind);
        if (name == kNames.end()) return;
        for (int x = piece.x; x < piece.x + piece.columns; ++x) {
            for (int y = piece.y; y < piece.y + piece.rows; ++y)
                map << fmt::format("<tile id='{}' type='{}_{}'/>", y * land::kTiles + x, name->second, number);
        }
    }
    /// Beside each wonder lies something by which one knows its country again. Meadows have none: there all is in
    /// flower.
    void showSights() {
        std::vector<Piece> sights;
        std::ranges::copy_if(land::kPieces, std::back_inserter(sights),
                             [](const Piece& piece) { return piece.kind == Piece::Sight; });
        size_t number = 0;
        for (const Ref<BaseWonderLoc>& wonder : rowsOf<BaseWonderLoc>().getRows()) {
            if (m_oCountry.lie.land == 2 || wonder->getLand() != m_oCountry.lie.land) continue;
            const Piece& sight = sights[number++ % sights.size()];
            if (const auto place = findNear(sight, {wonder->getThirdX(), wonder->getThirdY()}))
                m_arrLayers[kPieces].put(sight, place->x, place->y);
        }
    }
    struct Corner {
        int x;
        int y;
    };
    std::optional<Corner> findNear(const Piece& piece, Corner goal) const {
        constexpr float kNear = 3.4f;
        constexpr float kFar = 14;
        std::optional<Corner> best;
        float way = kFar;
        for (int x = 0; x < m_oCountry.size; ++x) {
            for (int y = 0; y < m_oCountry.size; ++y) {
                const float there = std::hypot(static_cast<float>(2 * (x - goal.x) + piece.columns) / 2,
                                               static_cast<float>(2 * (y - goal.y) + piece.rows) / 2);
                if (there < kNear || there >= way || !isFree(piece, x, y) || !suitsPlaces(piece, x, y)) continue;
                way = there;
                best = Corner{x, y};
            }
        }
        return best;
    }
    /// From one piece to the next one that is the same: nobody sees the same mountain twice at once.
    static float getRoom(const Piece& piece) {
        if (piece.kind == Piece::Mountains || piece.kind == Piece::Marvel) return 13;
        return piece.rows == 1 ? 7 : 5;
    }
    /// So many tries for each ten cells. Large pieces come first, small ones only where most grows.
    void scatter(Piece::Kind kind, float tries, const Waves& waves, float least) {
        const auto pick = [this](size_t end) { return static_cast<int>(m_oRandom() % end); };
        const auto size = static_cast<size_t>(m_oCountry.size);
        const int all = static_cast<int>(tries * static_cast<float>(size * size) / 10);
        for (const Piece& piece : land::kPieces) {
            if (piece.kind != kind) continue;
            const float apart = getRoom(piece);
            std::vector<Point> alike;
            const auto isNearAlike = [&](Point at) {
                return std::ranges::any_of(alike, [&](Point other) { return (other - at).length() < apart; });
            };
            for (int i = 0; i < all; ++i) {
                const int x = pick(size);
                const int y = pick(size);
                if (waves.at(x, y) < least || !isFree(piece, x, y) || !suitsPlaces(piece, x, y)) continue;
                const Point at{static_cast<float>(x), static_cast<float>(y)};
                if (isNearAlike(at)) continue;
                m_arrLayers[kPieces].put(piece, x, y);
                alike.push_back(at);
            }
            if (piece.columns > 1) least += kind == Piece::Mountains ? 0.01f : 0.05f;
        }
    }

    const Country& m_oCountry;
    Network m_oNetwork{m_oCountry};
    std::mt19937 m_oRandom{3 + m_oCountry.lie.seed};
    std::array<Layer, kLayers> m_arrLayers{Layer(m_oCountry.size), Layer(m_oCountry.size), Layer(m_oCountry.size)};
};

}  // namespace

int main(int, char** arguments) {
    if (!database().open(PACKAGED_DATABASE, DATABASE_PASSPHRASE)) return 1;
    const Country* const countries[] = {&kNorth, &kMeadows, &kSouth, &kTraining};
    for (const Country* country : countries) Land(*country).write(*++arguments);
}
