#include "replay/OrderScene.h"

#include <algorithm>

#include "replay/Arms.h"

bool OrderScene::init(int looks, Fighter::Pose pose, FieldLook ground, Size size) {
    struct Place {
        Point feet;
        float height;
    };
    // The farthest one first, and in front whoever is seen whole.
    constexpr Place kMen[] = {{{0.2f, 0.16f}, 0.84f}, {{0.44f, 0.09f}, 0.92f}, {{0.68f, 0.02f}, 1}};
    constexpr Place kRiders[] = {{{0.28f, 0.1f}, 0.9f}, {{0.62f, 0.02f}, 1}};
    setContentSize(size);
    setClipping(true);
    if (Sprite* land = add(Sprite::create(getOutlook(ground)), {.at = at(0.5f, 0.5f)}))
        land->setScale(std::max(getWidth() / land->getWidth(), getHeight() / land->getHeight()));
    int who = 0;
    for (const auto& [feet, height] : isOnHorse(looks % kNeighbour) ? std::span<const Place>(kRiders) : kMen)
        add(Sprite::create(Fighter::getPicture(asNeighbour(looks, who++), pose)),
            {.at = at(feet.x, feet.y), .anchor = Fighter::kFeet, .height = height * getHeight()});
    return true;
}
