#include "map/Leader.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// By the scene's height.
constexpr float kSize = 0.84f;
constexpr float kSole = 0.04f;

constexpr Point kNamePlace{0.135f, 0.02f};
/// In pixels.
constexpr float kArrow = 42;

}  // namespace

void addLeader(Node& scene, const Troop& troop, Color light, const Callback<>& choose) {
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    if (hero == nullptr) return;
    Sprite* figure =
        scene.add(Sprite::create(getOwnLook(*hero).getCharge()),
                  {.at = scene.at(kLeaderX, 0), .z = 4, .anchor = {0.5f, kSole}, .height = kSize * scene.getHeight()});
    if (figure != nullptr) {
        figure->setColor(light);
        figure->setFlipX(isMirrored(*figure));
    }
    const Ref<NamePlate> name = createLeaderPlate(troop);
    const Ref<Node> both = Node::create();
    const float arrow = choose ? BMLayout::toUnits(kArrow) : 0;
    both->setContentSize({name->getWidth() + 0.7f * arrow, std::max(arrow, name->getHeight())});
    both->add(name, {.at = {name->getWidth() / 2, both->getHeight() / 2}});
    if (choose)
        both->add(Sprite::create("SecondUIBtn/turn_onn.png"),
                  {.at = {both->getWidth() - arrow / 2, both->getHeight() / 2}, .z = 1, .height = arrow});
    // In front of all who stand there.
    Node* front = scene.add(Node::create(), {.z = 6});
    front->setContentSize(scene.getContentSize());
    if (!choose) return void(front->add(both, {.at = front->at(kNamePlace.x, kNamePlace.y), .anchor = {0, 0}}));
    uiAddButton(front, makeButton({.normal = both}, {choose.owner(), [choose] { choose(); }}), kNamePlace.x,
                kNamePlace.y)
        ->setAnchor({0, 0});
}
