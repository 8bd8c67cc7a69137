/*
 * Plays a short scene of a few men walking along a way and vanishing at its end. init picks the
 * pictures from the troop, adds one sprite for each with a growing delay, and gives each a chain
 * of actions that ends in its removal. The node removes itself too, after a fixed time, so the
 * caller needn't clean up.
 */
#include "map/Sally.h"

#include <cmath>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/Steps.h"

namespace {

// Soldiers only; the leader comes on top of these.
constexpr size_t kMen = 4;
/// In pixels.
constexpr float kHeight = 60;
constexpr float kLeap = 4;
constexpr int kSteps = 12;
/// Of each man's way.
constexpr float kSeconds = 2.6f;
/// A man has room before and behind him.
constexpr float kBetween = 0.4f;
constexpr float kFade = 0.2f;
/// Until short marches have arrived.
constexpr float kWatched = 18;

/// Of each kind some, and whoever leads them first.
std::vector<std::string> choosePictures(const Troop& troop) {
    std::vector<std::string> pictures;
    const TroopScene::Leader leader = TroopScene::describe(HeroHelper::getHeroById(troop.getHeroId()));
    if (!leader.picture.empty()) pictures.push_back(leader.picture);
    const auto& teams = troop.getTeamArray();
    for (size_t i = 0; i < kMen && !teams.empty(); ++i) {
        // Spreads the four picks over the teams: eight teams give 0, 2, 4 and 6, two give 0, 0, 1
        // and 1. A troop without teams shows at most its leader.
        const int type = teams[i * teams.size() / kMen]->getSoldierType();
        pictures.push_back(formatStr("battle/run_%d.png", asNeighbour(getUsualLooks(type), static_cast<int>(i))));
    }
    return pictures;
}

Ref<Action> goAlong(const std::vector<Point>& way) {
    std::vector<Ref<Action>> legs;
    // Every leg takes the same time whatever its length: three points make two legs of 1.3
    // seconds.
    for (size_t i = 1; i < way.size(); ++i)
        legs.push_back(moveBy(kSeconds / static_cast<float>(way.size() - 1), way[i] - way[i - 1]));
    return sequence(legs);
}

}  // namespace

bool Sally::init(const Troop& troop, const std::vector<Point>& way) {
    // A way needs two points; the direction below reads way[1], and goAlong divides by the number
    // of legs.
    if (way.size() < 2) return false;
    float wait = 0;
    const Point goal = way.back() - way.front();
    int place = 0;
    for (const std::string& picture : choosePictures(troop)) {
        // Whoever goes down the map walks before those behind him.
        place += goal.y < 0 ? -1 : 1;
        Sprite* man = add(Sprite::create(picture),
                          {.at = way.front(), .z = place, .anchor = {0.5f, 0}, .height = BMLayout::toUnits(kHeight)});
        if (man == nullptr) continue;
        // They look where they go.
        if (way[1].x < way[0].x) man->setScale(-man->getScaleX(), man->getScaleY());
        // Unseen until his turn, or all the men would stand in a heap at the start.
        man->setOpacity(0);
        // Walk, steps and fading run side by side. The fading waits 2.4 seconds and takes 0.2, so
        // it ends with the walk at 2.6.
        man->run(sequence(delay(wait), fadeIn(kFade),
                          together(goAlong(way), takeSteps(kSteps, kSeconds, kLeap),
                                   sequence(delay(kSeconds - kFade), fadeOut(kFade))),
                          removeSelf()));
        // Not reached for a picture that gave no sprite, so a missing man leaves no hole in the
        // row.
        wait += kBetween;
    }
    // With five men the last starts at 1.6 seconds and is gone by 4.4, long before this.
    run(sequence(delay(kWatched), removeSelf()));
    nameThing(*this, Thing::SettingOut);
    return Node::init();
}
