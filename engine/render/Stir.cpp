/*
 * Parses text into stirs, one line at a time, with a stream for the words of each, so that a
 * failed line doesn't spoil the next. A name's position in kNames becomes the kind.
 */
#include "engine/render/Stir.h"

#include <algorithm>
#include <array>
#include <sstream>
#include <string>

std::vector<Stir> readStirs(std::string_view list) {
    // In the order of the kinds.
    constexpr std::array<std::string_view, 16> kNames{"flag", "cloth",  "flame",   "smoke", "drift", "water",
                                                      "lamp", "figure", "glitter", "sails", "rest",  "eye",
                                                      "arm",  "beams",  "birds",   "snow"};
    std::vector<Stir> stirs;
    std::istringstream lines{std::string(list)};
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string name;
        Rect place;
        Point root;
        words >> name >> place.x >> place.y >> place.width >> place.height >> root.x >> root.y;
        const auto* const kind = std::ranges::find(kNames, name);
        if (words.fail() || kind == kNames.end() || place.width <= 0 || place.height <= 0) continue;
        Point end;
        words >> end.x >> end.y;
        const bool needsEnd = name == "eye" || name == "arm";
        // Other kinds may leave the end out. Stirring::raised divides by an arm's length, so its
        // two ends must differ.
        if (needsEnd && (words.fail() || end == root)) continue;
        stirs.push_back({static_cast<Stir::Kind>(kind - kNames.begin()), place, root, end});
    }
    return stirs;
}
