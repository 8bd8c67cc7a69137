#include "alliance/Hall.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Crest.h"

namespace {

// In the pixels of pictures.
constexpr float kRim = 9;
/// Where the members sit, and how large they are: the first in the middle.
struct Seat {
    float middle;
    float width;
};
constexpr Seat kSeats[] = {{362, 205}, {208, 172}, {516, 172}, {72, 160}, {652, 160}};
/// Of one who has come alone.
constexpr float kAudienceX = 196;
/// Of the room above the table, which hides his hips.
constexpr float kAudience = 1.25f;
constexpr float kHips = 148;
/// The hall's height when they have room.
constexpr float kFullHall = 412;
/// On the banners at the wall.
constexpr float kCrestSize = 104;
constexpr float kCrestDown = 84;
constexpr float kCrests[] = {113, 611};
constexpr Rect kFront{26, 8, 672, 104};

}  // namespace

Hall uiAddHall(Node* board, const HallOptions& options) {
    const Ref<Sprite> wall = Sprite::create("alliance/hall.png");
    const Ref<Sprite> table = Sprite::create("alliance/table.png");
    if (wall == nullptr || table == nullptr) return {};
    const float rim = BMLayout::toUnits(kRim);
    const Size size{board->getWidth() - 2 * rim, options.height * board->getHeight()};
    Node* hall = board->add(Node::create(), {.at = {rim, board->getHeight() - rim - size.height}});
    hall->setContentSize(size);
    hall->setClipping(true);
    const float scale = size.width / wall->getWidth();
    const auto units = [scale](float pixels) { return scale * BMLayout::toUnits(pixels); };
    hall->add(wall, {.at = {size.width / 2, size.height}, .anchor = {0.5f, 1}, .scale = scale});
    for (const float x : kCrests) {
        if (options.isAudience) break;
        const Ref<Sprite> crest = Sprite::create(getCrest(options.alliance));
        if (crest == nullptr) break;
        hall->add(crest,
                  {.at = {units(x), size.height - units(kCrestDown)}, .scale = units(kCrestSize) / crest->getHeight()});
    }
    const float room = size.height - units(kHips);
    const float share = std::min(room / units(kFullHall - kHips), 1.0f);
    // Who sits further away comes first.
    for (size_t i = std::min(std::size(kSeats), options.members.size()); i-- > 0;) {
        const Ref<Sprite> member = Sprite::create(options.members[i]);
        if (member == nullptr) continue;
        if (options.isAudience) {
            hall->add(member, {.at = {units(kAudienceX), size.height},
                               .anchor = {0.5f, 1},
                               .scale = kAudience * room / member->getHeight()});
        } else {
            hall->add(member, {.at = {units(kSeats[i].middle), units(kHips)},
                               .anchor = {0.5f, 0},
                               .scale = share * units(kSeats[i].width) / member->getWidth()});
        }
    }
    hall->add(table, {.at = {size.width / 2, 0}, .anchor = {0.5f, 0}, .scale = scale});
    Node* front = hall->add(Node::create(), {.at = {units(kFront.x), units(kFront.y)}});
    front->setContentSize({units(kFront.width), units(kFront.height)});
    return {hall, front};
}
