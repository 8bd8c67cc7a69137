/*
 * Shows how a battle ends for both sides. Beaten men who are left run home over the field with a
 * white flag; otherwise they kneel before the winner, if he is led. The leader, his men and the
 * beaten share one scene node, which rises from below the window as a whole. Places in it are
 * measured in the leader's height and mirrored by the winner's side, so init() sets m_eWinners and
 * m_fTall before it adds anybody.
 */
#include "replay/Ending.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/people/HeroLook.h"
#include "uikit/widgets/Steps.h"

namespace {

// Of the window.
constexpr float kLeaderHeight = 0.5f;
constexpr float kLeaderFoot = 0.2f;
constexpr float kLeaderComes = 0.45f;
constexpr float kRaysWidth = 1000;
constexpr float kRaysTurn = 20;

// In heights of the leader.
/// Where nobody kneels before him, his men are on both sides of him.
constexpr Point kAround[] = {{0.6f, 0.1f}, {-0.58f, 0.1f}, {-0.42f, -0.02f}};
// Used when somebody kneels: both places are behind the leader, which leaves the space before him
// to the beaten.
constexpr Point kBehindHim[] = {{-0.57f, 0.12f}, {-0.48f, -0.02f}};
constexpr float kManHeight = 0.56f;
/// Who carries their banner, which needs room above him.
constexpr Point kBearer{0.39f, -0.02f};
constexpr Point kBearerBehind{0.47f, 0.16f};
constexpr float kBearerHeight = 0.75f;
/// Of him who has somebody before him.
constexpr float kAside = -0.14f;
// One place for each picture in addBeaten().
constexpr Point kYields[] = {{0.36f, 0}, {0.57f, 0.06f}};
constexpr Point kBanner{0.62f, -0.03f};
constexpr float kBannerHeight = 0.54f;
constexpr float kPlateY = -0.065f;
constexpr float kPlateWidth = 0.3f;
constexpr float kPlateHeight = 0.05f;

}  // namespace

// 0 means that there is nobody to draw, as with engines; callers test for it before they build a
// picture's name.
int Ending::Party::getMen() const {
    return isManned(team.soldierType) ? getLooks(team.roleName, team.soldierType, colours) : 0;
}

bool Ending::init(const Party& winners, const Party& beaten, bool isLed, Color light) {
    setContentSize(BMLayout::size());
    m_eWinners = winners.side;
    m_fTall = kLeaderHeight * getHeight();
    if (beaten.areLeft && beaten.getMen() != 0) addRunaways(beaten, light);
    // A leader needs winners.team.hero, which addLeader() reads without a test.
    if (isLed) addLeader(winners, beaten);
    return true;
}

void Ending::addLeader(const Party& winners, const Party& beaten) {
    // Those who run away are drawn by addRunaways(), so they must not kneel here as well.
    const bool hasFoes = !beaten.areLeft && beaten.getMen() != 0;
    const int leader = winners.team.hero->getBaseHeroId();
    Sprite* rays = add(makeRays(kRaysWidth, kRaysTurn), {.at = at(0.5f, kLeaderFoot + kLeaderHeight / 2)});
    if (rays != nullptr) {
        rays->setVisible(false);
        // 2 * 0.45 = 0.9 seconds is when the scene has come to rest; earlier the rays would shine
        // around an empty place.
        rays->run(sequence(delay(2 * kLeaderComes), ::show()));
    }
    // -1.3 * 0.5 puts its foot 0.65 of a window below the edge. The leader is half a window tall,
    // so his head is out of sight too.
    Node* scene = add(Node::create(), {.at = at(0.5f, -1.3f * kLeaderHeight), .z = 1});
    scene->run(sequence(delay(kLeaderComes), sineOut(moveTo(kLeaderComes, at(0.5f, kLeaderFoot)))));
    // With foes before him he steps back by 0.14 of his height; the plate and the name use the
    // same x and stay below him.
    const float x = hasFoes ? forward(m_eWinners, kAside * m_fTall) : 0;
    Sprite* rider = scene->add(Sprite::create(getLook(winners.team, winners.colours).getRider()),
                               {.at = {x, 0}, .z = 1, .anchor = {0.5f, 0}, .height = m_fTall});
    if (rider != nullptr) rider->setFlipX(m_eWinners == BattleSide::Defence);
    // Engines have nobody who cheers.
    if (const int men = winners.getMen(); men != 0) {
        addCompany(*scene, men, hasFoes ? std::span<const Point>(kBehindHim) : kAround);
        Sprite* bearer =
            addMan(*scene, formatStr("battle/leader_%d.png", men), hasFoes ? kBearerBehind : kBearer, true);
        // addMan() has made him as tall as the others, 0.56 of the leader; this makes it 0.75, to
        // go with the banner he carries.
        if (bearer != nullptr) bearer->setScale(kBearerHeight * m_fTall / bearer->getHeight());
    }
    if (hasFoes) addBeaten(*scene, beaten);
    const BaseHero* hero = findHeroKind(leader);
    // The name comes last, so without a known hero just the band and its label are left out.
    if (hero == nullptr) return;
    Sprite* band = scene->add(createInColours("call", winners.colours), {.at = {x, kPlateY * m_fTall}, .z = 3});
    if (band != nullptr)
        band->setScale(kPlateWidth * getWidth() / band->getWidth(), kPlateHeight * getHeight() / band->getHeight());
    const TextStyle style{.font = "Title", .size = 36, .maxWidth = 0.8f * kPlateWidth * getWidth()};
    scene->add(Label::create(hero->getName(), style), {.at = {x, kPlateY * m_fTall}, .z = 4});
}

Sprite* Ending::addMan(Node& scene, const std::string& picture, Point place, bool looksBack) const {
    // For a leader 400 tall, {0.6, 0.1} becomes 240 to the side and 40 up. As 0.1 is above 0.05
    // such a man gets z 0, behind the leader at 1; one at -0.02 gets 2 and stands before him.
    const Point at = Point{forward(m_eWinners, place.x), place.y} * m_fTall;
    // Whoever is farther away stands behind the leader.
    Sprite* man =
        scene.add(Sprite::create(picture),
                  {.at = at, .z = place.y > 0.05f ? 0 : 2, .anchor = {0.5f, 0.05f}, .height = kManHeight * m_fTall});
    // Flipped if he looks back among attackers, or looks ahead among defenders: the two conditions
    // undo each other when both change.
    if (man != nullptr) man->setFlipX(looksBack == (m_eWinners == BattleSide::Attack));
    return man;
}

void Ending::addCompany(Node& scene, int men, std::span<const Point> places) const {
    int who = men;
    for (const Point place : places) {
        // They look at him.
        addMan(scene, formatStr("battle/cheer_%d.png", who), place, place.x > 0);
        // Another look for the next man, so that they are not all alike.
        who += kNeighbour;
    }
}

void Ending::addBeaten(Node& scene, const Party& beaten) const {
    dropBanner(scene, beaten);
    std::string pictures[] = {formatStr("battle/fallen_%d.png", beaten.getMen()),
                              formatStr("battle/fallen_%d.png", beaten.getMen() + kNeighbour)};
    // A beaten leader takes the first place, nearest to the winner, instead of one of his men.
    if (beaten.team.hero != nullptr) pictures[0] = getLook(beaten.team, beaten.colours).getBeaten();
    for (size_t i = 0; i < std::size(pictures); ++i) addMan(scene, pictures[i], kYields[i], true);
}

void Ending::dropBanner(Node& scene, const Party& beaten) const {
    constexpr float kFall = 0.5f;
    constexpr float kLies = 82;
    /// It lies on the ground, and is seen from the side.
    constexpr float kFlat = 0.6f;
    Sprite* banner = scene.add(createFlags("banner", beaten.colours, beaten.team),
                               {.at = Point{forward(m_eWinners, kBanner.x), kBanner.y} * m_fTall,
                                .z = 1,
                                .anchor = {0.1f, 0},
                                .height = kBannerHeight * m_fTall});
    if (banner == nullptr) return;
    // Its cloth falls towards us.
    banner->setScaleX(forward(m_eWinners, -kFlat) * banner->getScaleY());
    // Stands until 0.9 + 0.2 = 1.1 seconds, when the scene has arrived, and then tips over by 82
    // degrees about its anchor near the foot of the pole.
    banner->run(sequence(delay(2 * kLeaderComes + 0.2f), sineIn(rotateTo(kFall, forward(m_eWinners, -kLies)))));
}

void Ending::addRunaways(const Party& beaten, Color light) {
    constexpr int kMen = 7;
    constexpr float kY = 0.475f;
    constexpr float kStep = 0.12f;
    constexpr float kSeconds = 9;
    constexpr float kHop = 6;
    // Makes a new action at each call. The men and the flag all cover 0.2 of the window in 9
    // seconds, so they stay together.
    const auto runHome = [&] { return moveBy(kSeconds, {forward(beaten.side, -0.2f) * getWidth(), 0}); };
    for (int i = 0; i < kMen; ++i) {
        const auto place = static_cast<float>(i);
        // i % 5 gives five looks, and the sixth and seventh man repeat the first two. They stand
        // from 0.04 to 0.04 + 6 * 0.045 = 0.31 of the window, in turn a little higher and lower.
        Sprite* man = add(Sprite::create(formatStr("battle/warrior_%d.png", beaten.getMen() + kNeighbour * (i % 5))),
                          {.at = at(mirror(beaten.side, 0.04f + 0.045f * place), kY + (i % 2 == 0 ? 0.008f : -0.008f)),
                           .anchor = {0.46f, 0.05f},
                           .scale = 0.42f * kSoldierSize});
        if (man == nullptr) return;
        // Home lies behind them.
        man->setFlipX(beaten.side == BattleSide::Attack);
        man->setColor(light);
        man->run(runHome());
        // Each starts 0.03 seconds after the one before, so they do not hop in step. A leap takes
        // 0.24 seconds, and their number is chosen to last for about the whole run.
        man->run(sequence(delay(0.03f * place), repeat(toInt(kSeconds / kStep / 2), leap(2 * kStep, kHop))));
    }
    Sprite* flag =
        add(Sprite::create("shot/whiteFlag.png"), {.at = at(mirror(beaten.side, 0.2f), kY + 0.045f), .scale = 0.7f});
    if (flag != nullptr) flag->run(runHome());
}
