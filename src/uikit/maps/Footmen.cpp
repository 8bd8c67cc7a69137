/*
 * Makes up to four men who stand for a troop on a map. createMan() picks their pictures from the
 * troop's teams; createColumn() sends them along a march's way, and createBesiegers() places them
 * on both sides of a goal. A man without a picture is left out, so the returned node may have no
 * children.
 */
#include "uikit/maps/Footmen.h"

#include <iterator>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "model/troops/Team.h"
#include "model/troops/Troop.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/Marches.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/Steps.h"

namespace {

constexpr int kMen = 4;
/// In pixels.
constexpr float kHeight = 44;
constexpr float kLeap = 3;
/// In cells.
constexpr float kBehindLeader = 0.5f;
constexpr float kBetween = 0.24f;

/// Where they stand before a place, in pixels from its middle: left and right, those below in front.
constexpr Point kBesiegers[] = {{-92, -34}, {92, -34}, {-62, -66}, {62, -66}};
constexpr float kBesieger = 68;

/// Of each kind some.
Ref<Sprite> createMan(const Troop& troop, int number) {
    const auto& teams = troop.getTeamArray();
    if (teams.empty()) return nullptr;
    // Spreads the men evenly over the teams: 8 teams give the indices 0, 2, 4 and 6, two teams 0,
    // 0, 1 and 1. As number stays below kMen, the index stays inside the array.
    const int type = teams[static_cast<size_t>(number) * teams.size() / kMen]->getSoldierType();
    return Sprite::create(formatStr("battle/run_%d.png", asNeighbour(getUsualLooks(type), number)));
}

}  // namespace

Ref<Node> createColumn(const Troop& troop, const MarchWay& way) {
    constexpr float kStep = 0.36f;
    auto column = Node::create();
    for (int i = 0; i < kMen; ++i) {
        // The man steps inside his place while the place itself goes along the way, so the two
        // movements don't fight over one position.
        const Ref<Node> place = Node::create();
        Sprite* man = place->add(createMan(troop, i), {.anchor = {0.5f, 0}, .height = BMLayout::toUnits(kHeight)});
        if (man == nullptr) continue;
        man->setDecoration(true);
        man->run(forever(takeSteps(1, kStep, kLeap)));
        place->setDecoration(true);
        // The four walk 0.5, 0.74, 0.98 and 1.22 cells behind the leader.
        place->run(walkBehind(way, kBehindLeader + kBetween * static_cast<float>(i)));
        column->add(place);
    }
    return column;
}

Ref<Node> createBesiegers(const Troop& troop) {
    auto besiegers = Node::create();
    for (int i = 0; i < kMen; ++i) {
        const Point at = kBesiegers[i] * BMLayout::toUnits(1);
        Sprite* man = besiegers->add(createMan(troop, i),
                                     {.at = at, .anchor = {0.5f, 0}, .height = BMLayout::toUnits(kBesieger)});
        if (man == nullptr) continue;
        // A negative scale mirrors those on the right and keeps the size that the height gave
        // them.
        if (at.x > 0) man->setScale(-man->getScaleX(), man->getScaleY());
        waitOnFeet(*man, i);
    }
    return besiegers;
}
