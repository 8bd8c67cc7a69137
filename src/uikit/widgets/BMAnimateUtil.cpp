/*
 * Turns a description of a packed sheet into a one-time animation: it settles the frame numbers,
 * loads the sheet, then builds the pictures' names.
 */
#include "uikit/widgets/BMAnimateUtil.h"

#include <fmt/format.h>

#include <numeric>

#include "engine/render/Pictures.h"
#include "engine/visuals/Animation.h"

Ref<Action> BMAnimateUtil::getAnimatePvrCcz(const SheetAnimation& animation, std::string* firstFrame) {
    std::vector<int> numbers = animation.numbers;
    if (numbers.empty() && animation.last >= animation.first) {
        numbers.resize(static_cast<size_t>(animation.last - animation.first + 1));
        std::iota(numbers.begin(), numbers.end(), animation.first);
    }
    if (numbers.empty()) return nullptr;

    // Cut at the first dot, since the file may have two endings: "pigeon.pvr.ccz" gives "pigeon".
    const std::string base = animation.file.substr(0, animation.file.find('.'));
    pictures().loadSheet(animation.folder + base + ".plist", animation.folder + animation.file);
    std::vector<std::string> names;
    for (const int number : numbers) {
        if (static_cast<int>(std::to_string(number).size()) > animation.digits) return nullptr;
        // With 3 digits, 7 becomes "pigeon007.png", or "pigeon_007.png" without plain names; 1000
        // has been refused above.
        names.push_back(fmt::format("{}{}{:0{}}.png", base, animation.plainNames ? "" : "_", number, animation.digits));
    }
    if (firstFrame != nullptr) *firstFrame = names.front();
    return animate(Animation::create(names, animation.secondsPerFrame));
}
