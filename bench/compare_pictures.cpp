// Tells which pictures of two folders differ, where and by how much. So two builds are compared that should look the
// same:
//     PICTURES=/tmp/before build/debug/journeys_tests --gtest_filter='Newcomer*'    (and so on in the other one)
//     build/release/bench/compare_pictures /tmp/before /tmp/after
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <set>
#include <string>

#include "engine/io/Files.h"
#include "engine/render/Bitmap.h"

namespace {

// Gives an empty bitmap when nothing can be read; compare() takes that for a picture that the
// folder lacks.
Bitmap read(const std::filesystem::path& path) {
    const auto bytes = files().read(std::filesystem::absolute(path).string());
    return bytes ? Bitmap::decode(*bytes) : Bitmap();
}

/// Empty when both look the same.
std::string compare(const Bitmap& before, const Bitmap& after) {
    if (before.isEmpty() || after.isEmpty()) return "is in one folder only";
    // Has to come before the loops, which use one pair of coordinates for both bitmaps.
    if (before.width != after.width || before.height != after.height) return "has another size";
    int count = 0;
    int widest = 0;
    Rect place;
    for (int y = 0; y < before.height; ++y) {
        for (int x = 0; x < before.width; ++x) {
            int difference = 0;
            for (int part = 0; part < 4; ++part) {
                // A pixel's difference is that of its worst channel: 10, 20, 30, 255 against 12,
                // 20, 25, 255 gives 5.
                difference = std::max(difference, std::abs(before.at(x, y)[part] - after.at(x, y)[part]));
            }
            if (difference == 0) continue;
            const Rect pixel{static_cast<float>(x), static_cast<float>(y), 1, 1};
            // The first differing pixel starts the box, as uniting it with the empty one could
            // stretch it to the origin. Pixels at 3,4 and 10,6 give a box from 3,4 to 11,7.
            place = count++ > 0 ? place.united(pixel) : pixel;
            widest = std::max(widest, difference);
        }
    }
    if (count == 0) return {};
    char text[128];
    std::snprintf(text, sizeof text, "%d pixels differ, by %d at most, within %.0f,%.0f to %.0f,%.0f", count, widest,
                  static_cast<double>(place.x), static_cast<double>(place.y), static_cast<double>(place.right()),
                  static_cast<double>(place.top()));
    return text;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("compare_pictures BEFORE AFTER\n", stderr);
        return 2;
    }
    // Collects the names from both folders, so a picture that only one of them has is still
    // reported. The set drops doubles and sorts the output.
    std::set<std::string> names;
    for (const char* folder : {arguments[1], arguments[2]}) {
        for (const auto& entry : std::filesystem::directory_iterator(folder)) {
            if (entry.path().extension() == ".png") names.insert(entry.path().filename());
        }
    }
    int different = 0;
    for (const std::string& name : names) {
        const std::filesystem::path before = arguments[1];
        const std::filesystem::path after = arguments[2];
        const std::string difference = compare(read(before / name), read(after / name));
        if (difference.empty()) continue;
        ++different;
        std::printf("%s: %s\n", name.c_str(), difference.c_str());
    }
    std::printf("%d of %zu pictures differ\n", different, names.size());
    // Two folders without pictures count as a failure, so that an empty comparison doesn't pass
    // for a match. A wrong call ends with 2 instead.
    return different > 0 || names.empty() ? 1 : 0;
}
