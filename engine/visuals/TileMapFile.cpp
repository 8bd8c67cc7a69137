/*
 * Turns a .tmx file into a TileMapFile and leaves out what it can't use. The map's own measures
 * are checked first, because they decide how many tiles a layer must have. Then the tile sets load
 * their pictures, and the layers their numbers from plain elements, comma-separated text or base64
 * bytes, packed or not. The decoding helpers return less when data is broken, and addLayer
 * compares the count, so a layer that is kept holds exactly columns times rows numbers. TileMap
 * indexes them relying on that.
 */
#include "engine/visuals/TileMapFile.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <charconv>
#include <cstring>
#include <filesystem>
#include <pugixml.hpp>
#include <string>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"

namespace {

// It also bounds the memory: a layer has at most 2,000 * 2,000 numbers of 4 bytes, 16 MB.
constexpr int kLongestSide = 2'000;

// NaN is refused too, since it fails the comparisons.
bool isLength(float length, float least) {
    return length >= least && length <= kLongestSide;
}

// From "maps/a.tmx", "../tiles/b.png" leads to "tiles/b.png".
std::string besideFile(std::string_view file, const char* name) {
    return (std::filesystem::path(file).parent_path() / name).lexically_normal().string();
}

/// Fewer numbers than asked for when the text ends or is broken.
std::vector<uint32_t> readNumbers(std::string_view text, size_t count) {
    std::vector<uint32_t> numbers;
    numbers.reserve(count);
    const char* at = text.data();
    const char* const end = at + text.size();
    while (numbers.size() < count) {
        while (at != end && (*at < '0' || *at > '9')) ++at;
        uint32_t number = 0;
        const auto [next, error] = std::from_chars(at, end, number);
        // At the end of the text from_chars gets an empty range and reports an error, which ends
        // the loop. A number beyond 32 bits does the same.
        if (error != std::errc()) break;
        numbers.push_back(number);
        at = next;
    }
    return numbers;
}

std::string decodeBase64(std::string text) {
    // Line breaks and indentation have to go, as the decoder works on groups of four characters.
    std::erase_if(text, [](unsigned char c) { return std::isspace(c) != 0; });
    std::string bytes(text.size() / 4 * 3, '\0');
    // Padding is counted as zero bytes: 8 characters ending in "==" give 6 bytes where 4 are
    // meant. The surplus is at most 2 bytes, less than a number, so readTiles drops it. Broken
    // text gives -1 and ends as an empty string.
    const int size =
        EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                        reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    bytes.resize(static_cast<size_t>(std::max(size, 0)));
    return bytes;
}

/// Unpacks zlib and gzip data; what comes after the size is dropped.
std::string inflateBytes(std::string packed, size_t size) {
    std::string bytes(size, '\0');
    z_stream stream{};
    // 32 lets the library find out which of the two it is.
    if (inflateInit2(&stream, 32 + MAX_WBITS) != Z_OK) return {};
    stream.next_in = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());
    stream.next_out = reinterpret_cast<Bytef*>(bytes.data());
    stream.avail_out = static_cast<uInt>(size);
    inflate(&stream, Z_FINISH);
    // Cut to what really came out, so that data which ends early shows up as too few tiles.
    bytes.resize(stream.total_out);
    inflateEnd(&stream);
    return bytes;
}

std::vector<uint32_t> readTiles(const pugi::xml_node& data, size_t count) {
    const std::string_view encoding = data.attribute("encoding").as_string();
    if (encoding == "csv") return readNumbers(data.text().as_string(), count);
    std::vector<uint32_t> tiles;
    if (encoding.empty()) {
        // An element without a gid counts as 0, no tile, and still takes its place in the row.
        for (const auto& tile : data.children("tile")) tiles.push_back(tile.attribute("gid").as_uint());
        return tiles;
    }
    std::string bytes = decodeBase64(data.text().as_string());
    if (data.attribute("compression")) bytes = inflateBytes(std::move(bytes), count * sizeof(uint32_t));
    for (size_t at = 0; at + sizeof(uint32_t) <= bytes.size(); at += sizeof(uint32_t)) {
        // The format stores its numbers little-endian and they are copied as they lie, so the
        // machine has to be little-endian too.
        std::memcpy(&tiles.emplace_back(), &bytes[at], sizeof(uint32_t));
    }
    return tiles;
}

void addLayer(TileMapFile& map, const pugi::xml_node& node) {
    // A hidden layer isn't kept at all, so it has no say in getTypeAt either.
    if (!node.attribute("visible").as_bool(true)) return;
    const size_t count = static_cast<size_t>(map.columns) * static_cast<size_t>(map.rows);
    std::vector<uint32_t> tiles = readTiles(node.child("data"), count);
    if (tiles.size() == count) {
        map.layers.push_back({std::move(tiles), node.attribute("opacity").as_float(1)});
    } else {
        engineWarning("Layer {} of a map has {} tiles instead of {}", node.attribute("name").as_string(), tiles.size(),
                      count);
    }
}

void addTileSet(TileMapFile& map, std::string file, pugi::xml_node node) {
    const uint32_t first = node.attribute("firstgid").as_uint(1);
    // Lives out here because node may become a handle into it and is used down to the end of the
    // function.
    pugi::xml_document own;
    // A set with a source has a file of its own. The first number still comes from the map, all
    // else from that file, and its picture is sought beside it. If the file can't be read, node is
    // empty, its tile size is 0 and the set is refused below.
    if (const char* source = node.attribute("source").as_string(nullptr)) {
        file = besideFile(file, source);
        own.load_string(files().read(file).value_or("").c_str());
        node = own.child("tileset");
    }
    const Size tile{node.attribute("tilewidth").as_float(), node.attribute("tileheight").as_float()};
    const float spacing = node.attribute("spacing").as_float();
    const float margin = node.attribute("margin").as_float();
    const char* picture = node.child("image").attribute("source").as_string();
    const Ref<Texture> texture = *picture != '\0' ? pictures().texture(besideFile(file, picture)) : nullptr;
    if (texture == nullptr || !isLength(tile.width, 1) || !isLength(tile.height, 1) || !isLength(spacing, 0) ||
        !isLength(margin, 0)) {
        engineWarning("The tiles {} of a map can't be used", picture);
        return;
    }
    map.tileSets.push_back({texture, first, tile, spacing, margin});
    for (const auto& one : node.children("tile")) {
        const char* type = one.attribute("type").as_string();
        // Ids count from 0 within the set: id 4 in a set that starts at 101 is tile 105, the
        // number getTypeAt looks up.
        if (*type != '\0') map.types[first + one.attribute("id").as_uint()] = type;
    }
}

}  // namespace

std::optional<TileMapFile> TileMapFile::read(std::string_view file) {
    std::optional<std::string> text = files().read(file);
    pugi::xml_document document;
    // Parsed in place, so the nodes point into text, which must stay unchanged while they are
    // used. Without a text the document is empty, the measures read as 0, and the check below
    // refuses them.
    if (text) document.load_buffer_inplace(text->data(), text->size());
    const pugi::xml_node node = document.child("map");

    TileMapFile map;
    map.columns = node.attribute("width").as_int();
    map.rows = node.attribute("height").as_int();
    map.tile = {node.attribute("tilewidth").as_float(), node.attribute("tileheight").as_float()};
    const auto fits = [](int side) { return side > 0 && side <= kLongestSide; };
    if (!fits(map.columns) || !fits(map.rows) || !isLength(map.tile.width, 1) || !isLength(map.tile.height, 1)) {
        engineWarning("{} is no map", file);
        return std::nullopt;
    }
    for (const auto& child : node.children("tileset")) addTileSet(map, std::string(file), child);
    for (const auto& child : node.children("layer")) addLayer(map, child);
    return map;
}
