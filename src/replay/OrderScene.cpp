#include "replay/OrderScene.h"

#include <algorithm>

#include "replay/Arms.h"

bool OrderScene::init(const Side& own, const Side& foe, FieldLook ground, Size size) {
    struct Place {
        Point feet;
        float height;
    };
    // The farthest one first, and in front whoever is seen whole.
    constexpr Place kMen[] = {{{0.1f, 0.16f}, 0.84f}, {{0.26f, 0.09f}, 0.92f}, {{0.44f, 0.02f}, 1}};
    constexpr Place kRiders[] = {{{0.14f, 0.1f}, 0.9f}, {{0.4f, 0.02f}, 1}};
    constexpr Place kFoe{{0.83f, 0.04f}, 0.96f};
    setContentSize(size);
    setClipping(true);
    if (Sprite* land = add(Sprite::create(getOutlook(ground)), {.at = at(0.5f, 0.5f)}))
        land->setScale(std::max(getWidth() / land->getWidth(), getHeight() / land->getHeight()));
    int who = 0;
    const auto places = isOnHorse(own.looks % kNeighbour) ? std::span<const Place>(kRiders) : kMen;
    for (const auto& [feet, height] : places) addMan(asNeighbour(own.looks, who++), own.pose, feet, height, false);
    addMan(foe.looks, foe.pose, kFoe.feet, kFoe.height, true);
    return true;
}

void OrderScene::addMan(int looks, Fighter::Pose pose, Point feet, float height, bool isFoe) {
    Sprite* man = add(Sprite::create(Fighter::getPicture(looks, pose)),
                      {.at = at(feet.x, feet.y), .anchor = Fighter::kFeet, .height = height * getHeight()});
    if (man != nullptr) man->setFlipX(isFoe);
}
