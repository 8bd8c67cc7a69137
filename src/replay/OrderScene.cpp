#include "replay/OrderScene.h"

#include <algorithm>
#include <array>

namespace {

/// Where somebody stands, how tall his picture is, and which of his neighbours he is.
struct Place {
    Point feet;
    float height;
    int neighbour;
};
/// Those who kneel: little but their shields is seen.
constexpr std::array kShields{Place{{0.14f, -0.24f}, 1.7f, 4}, Place{{0.42f, -0.3f}, 1.75f, 1},
                              Place{{0.7f, -0.5f}, 1.75f, 0}};
/// Far on the left, so that there is room for what they hold.
constexpr std::array kSpears{Place{{0.26f, -0.14f}, 1.5f, 0}, Place{{0.18f, -0.34f}, 1.6f, 2},
                             Place{{0.1f, -0.68f}, 1.7f, 3}};
/// From head to foot, one after the other.
constexpr std::array kRunners{Place{{0.78f, 0.26f}, 0.72f, 2}, Place{{0.5f, 0.14f}, 0.86f, 1},
                              Place{{0.24f, 0.02f}, 1.02f, 0}};

const std::array<Place, 3>& getPlaces(Fighter::Pose pose) {
    return pose == Fighter::kParries ? kShields : pose == Fighter::kRuns ? kRunners : kSpears;
}

}  // namespace

bool OrderScene::init(int looks, Fighter::Pose pose, FieldLook ground, Size size) {
    setContentSize(size);
    setClipping(true);
    if (Sprite* land = add(Sprite::create(getOutlook(ground)), {.at = at(0.5f, 0.5f)}))
        land->setScale(std::max(getWidth() / land->getWidth(), getHeight() / land->getHeight()));
    for (const auto& [feet, height, neighbour] : getPlaces(pose))
        add(Sprite::create(Fighter::getPicture(asNeighbour(looks, neighbour), pose)),
            {.at = at(feet.x, feet.y), .anchor = Fighter::kFeet, .height = height * getHeight()});
    return true;
}
