#include "map/Duel.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/troops/Team.h"
#include "model/troops/Troop.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/BattleSides.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/OpenStage.h"

namespace {

constexpr Point kPrize{0.5f, 0.16f};
constexpr float kPrizeSize = 0.66f;

// Whoever fights, by the scene's width from his own edge, and by its height.
constexpr Point kChampion{0.19f, 0};
constexpr float kChampionHeight = 0.84f;
constexpr float kFighterHeight = 0.7f;
/// Some of his men, behind him.
constexpr Point kMen[] = {{0.33f, 0.03f}, {0.39f, 0.08f}, {0.27f, 0.13f}};
constexpr float kManHeight = 0.38f;

std::string getFighter(const char* pose, int looks) {
    return formatStr("battle/%s_%d.png", pose, looks);
}

}  // namespace

void addDuel(Node* panel, const Troop& troop, const WildNode& wild) {
    OpenStage* stage = OpenStage::addTo(panel, "map/open_land_2.png");
    Node* scene = stage->add(Node::create());
    scene->setContentSize(stage->getContentSize());
    // The player comes from the left in all languages.
    setMirrored(*scene, false);
    const auto stand = [&](const std::string& picture, BattleSide side, Point place, float height, int order) {
        Sprite* figure = scene->add(Sprite::create(picture), {.at = scene->at(mirror(side, place.x), place.y),
                                                              .z = order,
                                                              .anchor = {0.5f, 0.04f},
                                                              .height = height * scene->getHeight()});
        if (figure != nullptr) figure->setFlipX(side == BattleSide::Defence);
    };
    const int wildId = wild.getWildId();
    const std::vector<WildGuard> guards = getWildGuards(wildId, wild.getLevel());
    const bool isVarns = !guards.empty() && isVarnsGuard(guards.front().soldierType);
    const std::string prize = isVarns ? "varns_gate.png" : getWildPicture(wildId, "outer_wild_nongchang.png");
    stand("battle/" + prize, BattleSide::Attack, kPrize, kPrizeSize, 0);
    const auto addMen = [&](BattleSide side, int looks) {
        constexpr int kNeighbour = 1'000'000;
        for (int i = 0; i < static_cast<int>(std::size(kMen)); ++i)
            stand(getFighter("warrior", looks + kNeighbour * (i + 1)), side, kMen[i], kManHeight, 3 - i);
    };
    const auto& teams = troop.getTeamArray();
    const int own = teams.empty() ? 0 : getLooks(getMyRole()->getName(), teams.front()->getSoldierType(), Colours::Own);
    if (own != 0) addMen(BattleSide::Attack, own);
    if (const Hero* hero = HeroHelper::getHeroById(troop.getHeroId())) {
        stand(HeroLook(hero->getNewId()).getCharge(), BattleSide::Attack, kChampion, kChampionHeight, 4);
    } else if (own != 0) {
        stand(getFighter("strike", own), BattleSide::Attack, kChampion, kFighterHeight, 4);
    }
    if (!guards.empty()) {
        addMen(BattleSide::Defence, getLooks("", guards.back().soldierType, Colours::Foe));
        stand(getFighter("strike", getLooks("", guards.front().soldierType, Colours::Foe)), BattleSide::Defence,
              kChampion, kFighterHeight, 4);
    }
}
