#include "map/Duel.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "map/Leader.h"
#include "model/DataModel.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Team.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/FoesWords.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/Saying.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"

namespace {

constexpr Point kPrize{0.5f, 0.16f};
constexpr float kPrizeSize = 0.66f;

// Whoever fights, by the scene's width from his own edge, and by its height.
struct Stature {
    float height;
    /// His feet, above the window's edge.
    float foot = 0;
};
constexpr Stature kFighter{0.6f};
/// He would rather not be seen.
constexpr Stature kCoward{0.54f};
/// He needs nobody's help.
constexpr Stature kBully{0.68f, -0.03f};
/// Some of his men, behind him.
constexpr Point kMen[] = {{0.33f, 0.03f}, {0.39f, 0.08f}, {0.27f, 0.13f}};
constexpr float kManHeight = 0.46f;
constexpr float kEngineHeight = 0.6f;

constexpr float kHeroHeight = 0.8f;
constexpr Point kNamePlace{0.135f, 0.02f};
constexpr float kNameLetters = 27;

/// Of what their leader says: before his mouth.
constexpr Point kBeforeMouth{0.68f, 0.83f};
constexpr float kWordsWidth = 0.4f;
/// In pixels.
constexpr float kBelowEdge = 10;
constexpr float kUntilHeLaughs = 0.7f;
/// The player has just read who has joined him.
constexpr float kUntilHeWorries = 3.5f;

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
    {Text::CostlyWin, kWaits, kLaughs, kLaughs, kBully},     {Text::CloseDefeat, kTrembles, kLaughs, kLaughs, kBully},
    {Text::SureDefeat, kTrembles, kLaughs, kLaughs, kBully}, {Text::Ambush, kWaits, kWaits, kWaits}};

/// Whom the player attacks, and who attacks him.
class Duel {
public:
    Duel(Node& scene, Text verdict, Color light)
        : m_oScene(scene), m_oSpirits(*std::ranges::find(kSpirits, verdict, &Spirits::verdict)), m_oLight(light) {}

    void addPrize(const std::string& picture) { stand(picture, BattleSide::Attack, kPrize, kPrizeSize, 0); }
    /// Without a hero one of them leads.
    void addOwn(int looks, bool hasLeader) {
        if (looks == 0) return;
        addMen(BattleSide::Attack, looks, m_oSpirits.ownMen);
        if (!hasLeader) addSoldier(BattleSide::Attack, looks, kStrikes, {kLeaderX, 0}, kFighter.height, 4);
    }
    /// What he thinks of so many men. Something else takes a part of the sky before him.
    void addWords(int hero, int men, float taken) {
        const bool laughs = m_oSpirits.verdict == Text::CloseDefeat || m_oSpirits.verdict == Text::SureDefeat;
        const FoesWords words = getFoesWords(hero);
        const Text text = laughs ? words.laughs : words.worries;
        if (text == Text::None) return;
        Node* said = m_oScene.add(
            createSaying(formatStr(TranslateUI(text), men),
                         std::min(kWordsWidth, kBeforeMouth.x - taken) * m_oScene.getWidth(), SpeaksFrom::Right),
            {.at = m_oScene.at(kBeforeMouth.x, kBeforeMouth.y), .z = 6, .anchor = {1, 0.5f}});
        if (said == nullptr) return;
        // Where there is little room it has more lines.
        const float highest = m_oScene.getHeight() - BMLayout::toUnits(kBelowEdge) - said->getHeight() / 2;
        said->setPositionY(std::min(said->getPosition().y, highest));
        popUp(*said, laughs ? kUntilHeLaughs : kUntilHeWorries);
    }
    /// Without a hero the strongest of them stands before the others.
    void addFoes(int champion, int men, int hero) {
        if (hero == kPaleMonk) m_oLight = kMoonlight;
        addMen(BattleSide::Defence, men, m_oSpirits.foes);
        if (hero != 0) return addFoesHero(hero);
        const Stature& stature = m_oSpirits.foesStature;
        addSoldier(BattleSide::Defence, champion, m_oSpirits.foesChampion, {kLeaderX, stature.foot}, stature.height, 4);
        if (m_oSpirits.verdict == Text::Ambush) addBush();
    }

    /// Lord Varn's captain, in his nightcap beside his horses.
    void addSleeper() {
        const HeroLook look(kVarnsCaptain, getLivery("", kWolves, Colours::Foe));
        stand("guide/horses.png", BattleSide::Defence, kHorses, kHorsesHeight, 1);
        Sprite* captain = stand(look.roused().getLeader(), BattleSide::Defence, {kLeaderX, 0}, kFighter.height, 4);
        if (captain != nullptr) captain->run(forever(nodOff()));
    }

private:
    void addFoesHero(int hero) {
        const HeroLook look(hero, getLivery("", kWolves, Colours::Foe));
        stand(look.getLeader(), BattleSide::Defence, {kLeaderX, 0}, kHeroHeight, 4);
        m_oScene.add(NamePlate::create(getHeroName(hero), {.size = kNameLetters}),
                     {.at = m_oScene.at(1 - kNamePlace.x, kNamePlace.y), .z = 6, .anchor = {1, 0}});
    }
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
        // One catapult tells of all.
        if (SoldierKind{looks}.grade() == 3) return addSoldier(side, looks, kWaits, kMen[0], kEngineHeight, 3);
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

}  // namespace

void addDuel(Node* panel, const Troop& troop, const WildNode& wild, Text verdict, const MarchPlan& plan,
             const Callback<>& chosen) {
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
    const std::vector<WildGuard> guards = getWildGuards(wild);
    duel.addPrize(getBattlePlace(wild));
    const auto& teams = troop.getTeamArray();
    const int own = teams.empty() ? 0 : getLooks(getMyRole()->getName(), teams.front()->getSoldierType(), Colours::Own);
    duel.addOwn(own, troop.getHeroId() != 0);
    addLeader(*scene, troop, getLight(field));
    const float taken = addGoers(*scene, troop, plan, chosen);
    if (getRebelMission() == kWinThirdBattle && isWanted(wild.getWildId()) && sleepsCaptain(wild.getLevel()))
        return duel.addSleeper();
    if (guards.empty()) return;
    const int leader = getRebelLeader(wild);
    // Before a hero of theirs most of them are seen, and else one of these before the others.
    const WildGuard& men = leader != 0 ? guards.front() : guards.back();
    duel.addFoes(getLooks("", guards.front().soldierType, Colours::Foe), getLooks("", men.soldierType, Colours::Foe),
                 leader);
    duel.addWords(leader, countSoldiers(troop), taken);
}
