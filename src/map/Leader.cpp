#include "map/Leader.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/HeroPortrait.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// By the scene's height.
constexpr float kSize = 0.84f;
constexpr float kSole = 0.04f;

constexpr Point kNamePlace{0.135f, 0.02f};

// Of those who could go, in pixels.
constexpr float kPortrait = 96;
constexpr float kBetween = 10;
/// Of the scene's width, for all of them.
constexpr float kRoom = 0.94f;
constexpr Color kStaysHome{185, 185, 195};

}  // namespace

void addLeader(Node& scene, const Troop& troop, Color light) {
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    if (hero == nullptr) return;
    Sprite* figure =
        scene.add(Sprite::create(getOwnLook(*hero).getCharge()),
                  {.at = scene.at(kLeaderX, 0), .z = 4, .anchor = {0.5f, kSole}, .height = kSize * scene.getHeight()});
    if (figure != nullptr) figure->setColor(light);
    // In front of all who stand there.
    scene.add(createLeaderPlate(troop), {.at = scene.at(kNamePlace.x, kNamePlace.y), .z = 6, .anchor = {0, 0}});
}

float addGoers(Node& scene, const Troop& goer, const MarchPlan& plan, const Callback<>& chosen) {
    const std::vector<Ref<Troop>> goers = findGoers(plan);
    if (goers.size() < 2) return 0;
    const float gap = BMLayout::toUnits(kBetween);
    const float height =
        std::min(BMLayout::toUnits(kPortrait), kRoom * scene.getWidth() / static_cast<float>(goers.size()) - gap);
    Node* row = scene.add(Node::create(), {.z = 6});
    row->setContentSize(scene.getContentSize());
    float x = gap;
    for (const Ref<Troop>& troop : goers) {
        const Hero* hero = HeroHelper::getHeroById(troop->getHeroId());
        const Ref<Sprite> portrait = hero != nullptr ? createOwnHero(*hero) : nullptr;
        if (portrait == nullptr) continue;
        const bool isGoer = troop->getId() == goer.getId();
        if (!isGoer) portrait->setColor(kStaysHome);
        const auto choose = [=, place = plan.node.nodeid()] {
            if (isGoer) return;
            chooseGoer(place, *troop);
            chosen();
        };
        MenuItem* button = uiAddButton(row, makeButton({.normal = portrait}, {chosen.owner(), choose}), 0, 1);
        button->setScale(height / portrait->getHeight());
        const float width = portrait->getWidth() * button->getScale();
        button->setPosition({x + width / 2, scene.getHeight() - height / 2});
        if (isGoer)
            row->add(NineSlice::create("uiEffects/huodongselect.png", {width + gap, height + gap}),
                     {.at = button->getPosition(), .z = 1});
        x += width + gap;
    }
    return x / scene.getWidth();
}
