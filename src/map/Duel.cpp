#include "map/Duel.h"

#include "engine/scene/Mirror.h"
#include "engine/visuals/NineSlice.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/troops/Team.h"
#include "model/troops/Troop.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/BattleSides.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroLook.h"

namespace {

/// For the odds.
constexpr float kOddsStrip = 0.39f;
constexpr Point kPrize{0.5f, 0.4f};
constexpr float kPrizeSize = 0.56f;

// Whoever fights, by the scene's width from his own edge, and by its height.
constexpr float kChampionX = 0.17f;
constexpr float kChampionHeight = 0.76f;
constexpr float kFighterHeight = 0.6f;
/// Soldiers stand farther in than heroes, whose weapons need room.
constexpr float kFighterX = 0.17f;
/// Some of his men, behind him.
constexpr Point kMen[] = {{0.3f, 0.4f}, {0.37f, 0.43f}, {0.26f, 0.47f}};
constexpr float kManHeight = 0.3f;

std::string getFighter(const char* pose, int looks) {
    return formatStr("battle/%s_%d.png", pose, looks);
}

}  // namespace

Duel* Duel::addToTallWindow(Node* panel, const Troop& troop, const WildNode& wild) {
    return panel->add(make<Duel>(troop, wild), {.at = getTitleFoot(*panel), .anchor = {0.5f, 1}});
}

bool Duel::init(const Troop& troop, const WildNode& wild) {
    const Ref<Sprite> field = Sprite::create("siege/duel.png");
    if (field == nullptr) return false;
    setContentSize(field->getContentSize());
    // The player comes from the left in all languages, but the odds are read.
    Node* scene = add(Node::create());
    scene->setContentSize(getContentSize());
    setMirrored(*scene, false);
    scene->add(field, {.at = at(0.5f, 0.5f)});
    const auto stand = [&](const std::string& picture, BattleSide side, Point place, float height, int order) {
        Sprite* figure = scene->add(Sprite::create(picture), {.at = at(mirror(side, place.x), place.y),
                                                              .z = order,
                                                              .anchor = {0.5f, 0.04f},
                                                              .height = height * getHeight()});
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
        stand(HeroLook(hero->getNewId()).getCharge(), BattleSide::Attack, {kChampionX, kOddsStrip}, kChampionHeight, 4);
    } else if (own != 0) {
        stand(getFighter("strike", own), BattleSide::Attack, {kFighterX, kOddsStrip}, kFighterHeight, 4);
    }
    if (!guards.empty()) {
        addMen(BattleSide::Defence, getLooks("", guards.back().soldierType, Colours::Foe));
        stand(getFighter("strike", getLooks("", guards.front().soldierType, Colours::Foe)), BattleSide::Defence,
              {kFighterX, kOddsStrip}, kFighterHeight, 4);
    }
    const Size strip{getWidth(), kOddsStrip * getHeight()};
    m_pPlate = add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", strip),
                   {.at = {strip.width / 2, strip.height / 2}, .z = 1});
    return true;
}
