#include "map/Sally.h"

#include <cmath>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "uikit/BMLayout.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/Steps.h"

namespace {

constexpr size_t kMen = 4;
/// In pixels.
constexpr float kHeight = 60;
constexpr float kLeap = 4;
constexpr int kSteps = 8;
/// A man has room before and behind him.
constexpr float kBetween = 0.4f;
constexpr float kFade = 0.2f;

/// Of each kind some, and whoever leads them first.
std::vector<std::string> choosePictures(const Troop& troop) {
    std::vector<std::string> pictures;
    const TroopScene::Leader leader = TroopScene::describe(HeroHelper::getHeroById(troop.getHeroId()));
    if (!leader.picture.empty()) pictures.push_back(leader.picture);
    const auto& teams = troop.getTeamArray();
    for (size_t i = 0; i < kMen && !teams.empty(); ++i) {
        const int type = teams[i * teams.size() / kMen]->getSoldierType();
        pictures.push_back(formatStr("battle/run_%d.png", asNeighbour(getUsualLooks(type), static_cast<int>(i))));
    }
    return pictures;
}

}  // namespace

bool Sally::init(const Troop& troop, Point way) {
    float wait = 0;
    const float march = kSeconds - kBetween * kMen;
    int place = 0;
    for (const std::string& picture : choosePictures(troop)) {
        // Whoever goes down the map walks before those behind him.
        place += way.y < 0 ? -1 : 1;
        Sprite* man =
            add(Sprite::create(picture), {.z = place, .anchor = {0.5f, 0}, .height = BMLayout::toUnits(kHeight)});
        if (man == nullptr) continue;
        // They look where they go.
        if (way.x < 0) man->setScale(-man->getScaleX(), man->getScaleY());
        man->setOpacity(0);
        man->run(sequence(delay(wait), fadeIn(kFade),
                          together(moveBy(march, way), takeSteps(kSteps, march, kLeap),
                                   sequence(delay(march - kFade), fadeOut(kFade)))));
        wait += kBetween;
    }
    run(sequence(delay(kSeconds + 2 * kFade), removeSelf()));
    return Node::init();
}
