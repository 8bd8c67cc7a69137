#include "replay/OrderScene.h"

#include <algorithm>
#include <span>

#include "replay/Arms.h"

namespace {

/// Where somebody stands, how tall his picture is, and which of his neighbours he is.
struct Place {
    Point feet;
    float height;
    int neighbour;
};
// The farthest one first, and in front whoever is seen whole.
constexpr Place kMen[] = {{{0.2f, 0.16f}, 0.84f, 0}, {{0.44f, 0.09f}, 0.92f, 1}, {{0.68f, 0.02f}, 1, 2}};
constexpr Place kRiders[] = {{{0.28f, 0.1f}, 0.9f, 0}, {{0.62f, 0.02f}, 1, 1}};
/// Those who kneel: little but their shields is seen.
constexpr Place kShields[] = {{{0.14f, -0.24f}, 1.7f, 4}, {{0.42f, -0.3f}, 1.75f, 1}, {{0.7f, -0.5f}, 1.75f, 0}};
/// Far on the left, so that there is room for what they hold.
constexpr Place kSpears[] = {{{0.26f, -0.14f}, 1.5f, 0}, {{0.18f, -0.34f}, 1.6f, 2}, {{0.1f, -0.68f}, 1.7f, 3}};

std::span<const Place> arrange(int soldierType, Fighter::Pose pose) {
    if (isOnHorse(soldierType)) return kRiders;
    if (pose == Fighter::kParries) return kShields;
    if (pose == Fighter::kStrikes && fightsHandToHand(soldierType)) return kSpears;
    return kMen;
}

}  // namespace

bool OrderScene::init(int looks, Fighter::Pose pose, FieldLook ground, Size size) {
    setContentSize(size);
    setClipping(true);
    if (Sprite* land = add(Sprite::create(getOutlook(ground)), {.at = at(0.5f, 0.5f)}))
        land->setScale(std::max(getWidth() / land->getWidth(), getHeight() / land->getHeight()));
    for (const auto& [feet, height, neighbour] : arrange(looks % kNeighbour, pose))
        add(Sprite::create(Fighter::getPicture(asNeighbour(looks, neighbour), pose)),
            {.at = at(feet.x, feet.y), .anchor = Fighter::kFeet, .height = height * getHeight()});
    return true;
}
