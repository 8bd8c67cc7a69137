#include "map/Duel.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "model/troops/Team.h"
#include "model/troops/Troop.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr Point kPrize{0.5f, 0.16f};
constexpr float kPrizeSize = 0.66f;

// Whoever fights, by the scene's width from his own edge, and by its height.
constexpr Point kChampion{0.19f, 0};
constexpr float kChampionHeight = 0.84f;
struct Stature {
    float height;
    /// His feet, above the window's edge.
    float foot = 0;
};
constexpr Stature kFighter{0.6f};
/// He would rather not be seen.
constexpr Stature kCoward{0.54f};
/// He needs nobody's help, and comes so near that the window hides his legs.
constexpr Stature kGiant{1, -0.27f};
/// Some of his men, behind him.
constexpr Point kMen[] = {{0.33f, 0.03f}, {0.39f, 0.08f}, {0.27f, 0.13f}};
constexpr float kManHeight = 0.38f;

/// His name, before his feet.
constexpr Point kName{0.135f, 0.08f};
constexpr float kNameLetters = 27;
constexpr float kArrow = 1.25f;

constexpr Point kHorses{0.38f, 0.06f};
constexpr float kHorsesHeight = 0.42f;

// Where more of them hide.
constexpr Point kBush{0.62f, 0.02f};
constexpr float kBushHeight = 0.3f;

/// What somebody does, again and again.
struct Conduct {
    const char* picture;
    Ref<Action> (*move)();
};

Ref<Action> shake() {
    constexpr Point kBy{2.5f, 0};
    return sequence(moveBy(0.05f, kBy), moveBy(0.05f, -kBy));
}
/// All at once, to the beat.
Ref<Action> stamp() {
    constexpr Point kUp{0, 9};
    return sequence(moveBy(0.12f, kUp), moveBy(0.1f, -kUp), delay(0.5f));
}
Ref<Action> shakeWithLaughter() {
    return sequence(repeat(4, sequence(scaleBy(0.09f, 1, 1.025f), scaleBy(0.09f, 1, 1 / 1.025f))), delay(0.7f));
}
Ref<Action> nodOff() {
    constexpr float kBy = 6;
    return sequence(sineInOut(rotateBy(1.3f, kBy)), sineInOut(rotateBy(0.5f, -kBy)));
}
constexpr Conduct kWaits{"warrior", nullptr};
constexpr Conduct kStrikes{"strike", nullptr};
constexpr Conduct kStamps{"cheer", stamp};
constexpr Conduct kTrembles{"tremble", shake};
constexpr Conduct kLaughs{"laugh", shakeWithLaughter};

/// How both sides show what they think of the fight.
struct Spirits {
    Text verdict;
    Conduct ownMen;
    Conduct foes;
    Conduct foesChampion;
    Stature foesStature = kFighter;
};
constexpr Spirits kSpirits[] = {
    {Text::EasyWin, kLaughs, kTrembles, kTrembles, kCoward}, {Text::Win, kStamps, kStamps, kStrikes},
    {Text::CostlyWin, kWaits, kLaughs, kLaughs, kGiant},     {Text::CloseDefeat, kTrembles, kLaughs, kLaughs, kGiant},
    {Text::SureDefeat, kTrembles, kLaughs, kLaughs, kGiant}, {Text::Ambush, kWaits, kWaits, kWaits}};

/// Whom the player attacks, and who attacks him.
class Duel {
public:
    Duel(Node& scene, Text verdict, Color light)
        : m_oScene(scene), m_oSpirits(*std::ranges::find(kSpirits, verdict, &Spirits::verdict)), m_oLight(light) {}

    void addPrize(const std::string& picture) { stand(picture, BattleSide::Attack, kPrize, kPrizeSize, 0); }
    void addOwn(int looks, const Hero* hero) {
        if (looks != 0) addMen(BattleSide::Attack, looks, m_oSpirits.ownMen);
        if (hero != nullptr) {
            stand(getOwnLook(*hero).getCharge(), BattleSide::Attack, kChampion, kChampionHeight, 4);
        } else if (looks != 0) {
            addSoldier(BattleSide::Attack, looks, kStrikes, kChampion, kFighter.height, 4);
        }
    }
    /// Who leads is read there. An arrow tells that somebody else could.
    void addName(const std::string& text, const Callback<>& choose) {
        const Ref<NamePlate> name = NamePlate::create(text, {.size = kNameLetters});
        const Ref<Node> both = Node::create();
        const float arrow = kArrow * name->getHeight();
        both->setContentSize({name->getWidth() + (choose ? 0.7f * arrow : 0), arrow});
        both->add(name, {.at = {name->getWidth() / 2, arrow / 2}});
        if (choose)
            both->add(Sprite::create("SecondUIBtn/turn_onn.png"),
                      {.at = {both->getWidth() - arrow / 2, arrow / 2}, .z = 1, .height = arrow});
        // In front of all who stand there.
        Node* front = m_oScene.add(Node::create(), {.z = 6});
        front->setContentSize(m_oScene.getContentSize());
        if (!choose) return void(front->add(both, {.at = front->at(kName.x, kName.y), .anchor = {0, 0.5f}}));
        uiAddButton(front, makeButton({.normal = both}, {choose.owner(), [choose] { choose(); }}), kName.x, kName.y)
            ->setAnchor({0, 0.5f});
    }
    void addFoes(int champion, int men) {
        addMen(BattleSide::Defence, men, m_oSpirits.foes);
        const Stature& stature = m_oSpirits.foesStature;
        addSoldier(BattleSide::Defence, champion, m_oSpirits.foesChampion, {kChampion.x, stature.foot}, stature.height,
                   4);
        if (m_oSpirits.verdict == Text::Ambush) addBush();
    }

    /// Lord Varn's captain, in his nightcap beside his horses.
    void addSleeper() {
        const HeroLook look(kVarnsCaptain, getLivery("", kWolves, Colours::Foe));
        stand("guide/horses.png", BattleSide::Defence, kHorses, kHorsesHeight, 1);
        Sprite* captain = stand(look.roused().getLeader(), BattleSide::Defence, kChampion, kFighter.height, 4);
        if (captain != nullptr) captain->run(forever(nodOff()));
    }

private:
    Sprite* stand(const std::string& picture, BattleSide side, Point place, float height, int order) {
        Sprite* figure = m_oScene.add(Sprite::create(picture), {.at = m_oScene.at(mirror(side, place.x), place.y),
                                                                .z = order,
                                                                .anchor = {0.5f, 0.04f},
                                                                .height = height * m_oScene.getHeight()});
        if (figure == nullptr) return nullptr;
        figure->setFlipX(side == BattleSide::Defence);
        figure->setColor(m_oLight);
        return figure;
    }
    void addSoldier(BattleSide side, int looks, const Conduct& conduct, Point place, float height, int order) {
        Sprite* soldier = stand(formatStr("battle/%s_%d.png", conduct.picture, looks), side, place, height, order);
        if (soldier != nullptr && conduct.move != nullptr) soldier->run(forever(conduct.move()));
    }
    void addMen(BattleSide side, int looks, const Conduct& conduct) {
        for (int i = 0; i < static_cast<int>(std::size(kMen)); ++i)
            addSoldier(side, asNeighbour(looks, i + 1), conduct, kMen[i], kManHeight, 3 - i);
    }
    /// Somebody looks out of it.
    void addBush() {
        Sprite* bush = stand("battle/thicket.png", BattleSide::Attack, kBush, kBushHeight, 5);
        if (bush == nullptr) return;
        Sprite* eyes = bush->add(Sprite::create("battle/eyes.png"), {.at = bush->at(0.5f, 0.5f)});
        if (eyes == nullptr) return;
        eyes->run(forever(sequence(delay(1.6f), scaleTo(0.07f, 1, 0.08f), scaleTo(0.07f, 1, 1), delay(0.2f),
                                   scaleTo(0.07f, 1, 0.08f), scaleTo(0.07f, 1, 1))));
    }

    Node& m_oScene;
    const Spirits& m_oSpirits;
    Color m_oLight;
};

/// He may have taken command only now, since there are riders to lead.
std::string describeLeader(const Hero& hero) {
    constexpr int kCavalry = 3;
    const BaseHero* kind = findHeroKind(hero.getNewId());
    const std::string name = kind != nullptr ? kind->getName() : "";
    const bool isNew = getRebelMission() == kWinWithRiders && leadsWell(hero, kCavalry);
    return isNew ? formatStr(TranslateUI(Text::LeadsRiders), name) : name;
}

}  // namespace

void addDuel(Node* panel, const Troop& troop, const WildNode& wild, Text verdict, const Callback<>& choose) {
    const FieldLook field = getFieldLook(wild);
    OpenStage* stage = OpenStage::addTo(panel, getOutlook(field));
    // Nobody reaches down behind the window.
    const Size room = stage->getContentSize();
    const float side = (BMLayout::size().width - room.width) / 2;
    Node* view = stage->add(Node::create(), {.at = {-side, 0}});
    view->setContentSize({BMLayout::size().width, 2 * room.height});
    view->setClipping(true);
    Node* scene = view->add(Node::create(), {.at = {side, 0}});
    scene->setContentSize(room);
    // The player comes from the left in all languages.
    setMirrored(*scene, false);
    Duel duel(*scene, verdict, getLight(field));
    const std::vector<WildGuard> guards = getWildGuards(wild.getWildId(), wild.getLevel());
    duel.addPrize(getBattlePlace(wild));
    const auto& teams = troop.getTeamArray();
    const int own = teams.empty() ? 0 : getLooks(getMyRole()->getName(), teams.front()->getSoldierType(), Colours::Own);
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    duel.addOwn(own, hero);
    if (hero != nullptr) duel.addName(describeLeader(*hero), choose);
    if (getRebelMission() == kWinThirdBattle && sleepsCaptain(wild.getLevel())) return duel.addSleeper();
    if (guards.empty()) return;
    duel.addFoes(getLooks("", guards.front().soldierType, Colours::Foe),
                 getLooks("", guards.back().soldierType, Colours::Foe));
}
