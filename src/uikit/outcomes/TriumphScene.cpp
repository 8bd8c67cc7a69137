/*
 * Puts together the picture of a won battle from its Outcome. chooseJoy decides how the hero
 * celebrates and getWinner finds the picture for it. init then either fills the window with one
 * picture of the whole company, or builds a scene of sun, place, men, hero, prisoner and finds
 * around the spots that compose gives. readAhead asks for the hero's and the prisoner's pictures
 * beforehand by the same choices, so these must come out alike each time they are made for one
 * battle; chooseFeast keeps a record for that.
 */
#include "uikit/outcomes/TriumphScene.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <utility>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/world/RebelFight.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/BurningCity.h"
#include "uikit/outcomes/VictoryParts.h"
#include "uikit/people/FoesWords.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/LordParts.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/PopUp.h"

namespace {

// All are shares of the window, from its lower left corner.
constexpr float kSunY = 0.74f;
/// In the pixels of pictures.
constexpr float kSunWidth = 1100;
constexpr float kSunTurns = 20;
/// A ribbon hides his belt.
constexpr float kHeroFoot = 0.475f;

constexpr float kMenFoot = 0.5f;
constexpr float kManHeight = 0.19f;
/// The men beside him, and the next ones, up to the window's edge.
constexpr float kFirstWinner = 0.15f;
constexpr float kBetweenWinners = 0.104f;
// How far the outermost man on the left may stand from the middle of the window, which leaves
// 0.025 to its edge. addMenBeside counts from it how many fit there.
constexpr float kLastWinner = 0.475f;

/// The picture of all who celebrate; a ribbon hides its foot.
constexpr float kCompanyFoot = 0.437f;
/// On that of those who throw him, and in its heights.
constexpr Point kThrown{0.65f, 0.53f};
constexpr float kThrownUp = 0.075f;
constexpr float kThrowSeconds = 0.5f;
/// Behind him, in his heights.
constexpr float kFlagBeside = 0.25f;

constexpr Point kCaptive{0.155f, 0.43f};
constexpr float kCaptiveHeight = 0.37f;
/// The top of his head.
constexpr float kCaptivesCrown = 0.685f;
constexpr float kCatHeight = 0.095f;
constexpr Point kSheep{0.88f, 0.49f};
constexpr float kSheepHeight = 0.15f;
/// On what his men carry him.
constexpr Point kCarried{0.61f, 0.485f};
constexpr Point kFlagBehind{0.78f, 0.49f};
constexpr float kFlagHeight = 0.3f;
constexpr float kCarriedHeight = 0.435f;
constexpr float kCarriedSways = 1.6f;
/// Of what he says, between the window's edge and the hero's weapon.
constexpr Point kWords{0.165f, 0.79f};
constexpr Size kBubble{0.3f, 0.1f};
constexpr float kUntilWords = 0.3f;
constexpr float kUntilNextOffer = 1.5f;

/// The foot of the player's own wall, and of the wall in its picture.
constexpr Point kOwnGate{0.5f, 0.49f};
constexpr float kWallsFoot = 0.24f;
// Wider than the window and centred in it, so the wall runs from -0.1 to 1.1 and its ends are
// never seen.
constexpr float kOwnWallWidth = 1.2f;
/// Who looks over it stands higher left of the gate, and lower on the other side.
constexpr float kLeftWall = 0.034f;
constexpr float kRightWall = -0.012f;

// From the back to the front. The men stand between kPlaceZ and kWallZ, so that at home the town
// is behind them and the wall hides their feet; a prisoner stands before the hero, and words are
// over all.
enum TriumphOrder : int { kRaysZ, kPlaceZ, kMenZ, kWallZ, kFlagZ, kFindZ, kHeroZ, kNearZ, kWordsZ };

/// Where the hero stands, and what he fought for, on the other side.
struct Composition {
    float hero;
    float heroHeight;
    Point place;
    float placeHeight;
};

// The first case that fits wins: a beaten lord counts before a captive, and a captive before the
// land. The compositions are static, so the reference stays good after the call.
const Composition& compose(const Outcome& outcome) {
    static constexpr Composition kBeforeTheCamp{0.36f, 0.495f, {0.64f, 0.475f}, 0.47f};
    static constexpr Composition kBeforeTheCity{0.6f, 0.45f, {0.36f, 0.475f}, 0.42f};
    static constexpr Composition kWithCaptive{0.6f, 0.45f, {0.39f, 0.475f}, 0.38f};
    // There is something to see on his right.
    static constexpr Composition kWithFriends{0.525f, 0.45f, {0.18f, 0.49f}, 0.4f};
    static constexpr Composition kOnTheLeft{0.34f, 0.495f, {0.79f, 0.49f}, 0.38f};
    static constexpr Composition kInTheMiddle{0.5f, 0.495f, {}, 0};
    if (outcome.isAtOwnGate) return kInTheMiddle;
    if (!outcome.lord.empty()) return kBeforeTheCity;
    if (outcome.captive != 0) return outcome.captive == kVarnsCaptain ? kWithCaptive : kWithFriends;
    if (outcome.place.empty()) return kInTheMiddle;
    return outcome.land == FieldLook::VarnsCamp ? kBeforeTheCamp : kOnTheLeft;
}

constexpr std::string_view kThrownByAll = "catchers";
constexpr std::string_view kOnBed = "bed";

/// How they celebrate where nothing is special about a battle but its place, as pictures of heroes are called.
std::string_view chooseFeast(const Outcome& outcome) {
    if (outcome.hasFreed) return "freed";
    static constexpr std::pair<FieldLook, std::string_view> kFeasts[] = {
        {FieldLook::Ruins, "wall"},    {FieldLook::Rocks, "chest"}, {FieldLook::Tombs, "fire"},
        {FieldLook::Snow, "fire"},     {FieldLook::Woods, "freed"}, {FieldLook::Corn, "freed"},
        {FieldLook::VarnsCamp, kOnBed}};
    // What he takes is most often a village, and many look the same. Its people stand below.
    static constexpr std::string_view kInVillages[] = {"fire", kThrownByAll};
    // Nobody sees the same after two battles in a row.
    struct Seen {
        int64_t battle = 0;
        std::string_view now;
        std::string_view before;
        size_t villages = 0;
    };
    // Bound once, so the record lasts from one call to the next.
    static auto& seen = ofSession<Seen>();
    // Only a new battle moves the record on. readAhead, init and getWinner may all ask about the
    // same one, and without this check the second call would take the first one's answer for that
    // of the battle before, and choose another picture than was read ahead.
    if (outcome.battle != seen.battle)
        seen = {.battle = outcome.battle, .before = seen.now, .villages = seen.villages + (outcome.conquest ? 1 : 0)};
    const auto* found = std::ranges::find(kFeasts, outcome.land, &std::pair<FieldLook, std::string_view>::first);
    // A conquest counts before the land. The number of villages goes up before it is used, so the
    // first gives "catchers", the second "fire", and so on in turn.
    const std::string_view own = outcome.conquest             ? kInVillages[seen.villages % std::size(kInVillages)]
                                 : found != std::end(kFeasts) ? found->second
                                                              : kThrownByAll;
    // If the battle before had the same feast, another takes its place: snow after tombs would be
    // "fire" twice, so the second becomes "catchers". Where "catchers" itself would come twice, it
    // is "fire". A third battle in the snow has "fire" again, as only the last one counts.
    seen.now = own != seen.before ? own : own == kThrownByAll ? "fire" : kThrownByAll;
    return seen.now;
}

// A lord goes before a captive, whose number isn't looked at then. In the camp the captive is
// shown buried, whether he was asleep or not; elsewhere one who was asleep has his roused look.
std::string getPrisoner(const Outcome& outcome) {
    if (!outcome.lord.empty()) return getBeaten(outcome.lord);
    const HeroLook look(outcome.captive, getLivery("", kWolves, Colours::Foe));
    if (outcome.land == FieldLook::VarnsCamp) return look.getBuried();
    return (outcome.wasAsleep ? look.roused() : look).getCaptive();
}

// At his own gate the player's lord takes the hero's place, so there is somebody to show even
// where hero is 0.
bool hasLeader(const Outcome& outcome) {
    return outcome.hero != 0 || outcome.isAtOwnGate;
}

bool hasPrisoner(const Outcome& outcome) {
    return outcome.captive != 0 || !outcome.lord.empty();
}

/// The first of three sentences. No lord repeats the one before him.
Text chooseGrumbling() {
    constexpr Text kAll[] = {Text::LordGrumbles, Text::LordMissesCarrots, Text::LordMissesCheese};
    // Each call moves the turn on, and the fourth lord begins again with the first sentence. So it
    // is asked just once for a scene, when the words are added, and not while reading ahead.
    static size_t& turn = ofSession<size_t>(0);
    return kAll[turn++ % std::size(kAll)];
}

}  // namespace

// Celebrates is the only one that leaves the picture open: chooseFeast picks it by the battle's
// land and by what was shown last.
enum class TriumphScene::Joy : uint8_t { LiftsWeapon, HugsComrade, Rests, IsOnShield, Celebrates };

// The order of the questions decides. Many men make the hero rest even if he has caught the
// greatest foe; a captive who isn't the greatest has him hug his comrade, but after a feat he
// lifts his weapon instead. Celebrates is left for a hero without feat, captive or lord. Without a
// hero it is either Rests or LiftsWeapon, never a joy that init shows without asking hasLeader.
TriumphScene::Joy TriumphScene::chooseJoy(const Outcome& outcome) {
    if (outcome.isAtOwnGate) return Joy::LiftsWeapon;
    if (outcome.men.areMany()) return Joy::Rests;
    const bool isGreatest = outcome.captive == kVarnsCaptain || !outcome.lord.empty();
    if (outcome.hero != 0 && isGreatest) return Joy::IsOnShield;
    if (!outcome.feat.empty() || outcome.hero == 0) return Joy::LiftsWeapon;
    return outcome.captive != 0 ? Joy::HugsComrade : Joy::Celebrates;
}

// Needs a leader: readAhead and addHero ask hasLeader first, and the joys that get here by
// carryHero or addCompany are chosen only where there is a hero.
std::string TriumphScene::getWinner(const Outcome& outcome, Joy joy) {
    if (outcome.isAtOwnGate) return getLordPicture(*getMyRole());
    const HeroLook look = getOwnLook(outcome.hero);
    switch (joy) {
        case Joy::LiftsWeapon:
            return look.getVictor();
        case Joy::HugsComrade:
            return look.getWithComrade();
        case Joy::Rests:
            return look.getWeary();
        case Joy::IsOnShield:
            return look.getInTriumph("shield");
        case Joy::Celebrates:
            return look.getInTriumph(chooseFeast(outcome));
    }
    return {};
}

void TriumphScene::readAhead(const Outcome& outcome) {
    if (hasLeader(outcome)) pictures().readAhead(getWinner(outcome, chooseJoy(outcome)));
    if (hasPrisoner(outcome)) pictures().readAhead(getPrisoner(outcome));
}

bool TriumphScene::init(const Outcome& outcome, Size window) {
    setPassesOpacity(true);
    setContentSize(window);
    const Joy joy = chooseJoy(outcome);
    // Asked only for Celebrates, so that battles with another joy leave the record of feasts as it
    // is.
    const std::string_view feast = joy == Joy::Celebrates ? chooseFeast(outcome) : "";
    // All feasts but the bed are one picture of everybody, which replaces the whole scene. No
    // prisoner gets lost by returning here, since Celebrates is chosen only where there is none.
    if (!feast.empty() && feast != kOnBed) {
        addCompany(outcome, feast);
        return true;
    }
    const Composition& scene = compose(outcome);
    addSun(scene.hero);
    if (outcome.isAtOwnGate) addOwnGate();
    if (!outcome.place.empty()) {
        Sprite* place = addPicture(outcome.place, scene.place, scene.placeHeight, kPlaceZ);
        setOnFire(place, outcome.land);
        if (place != nullptr && outcome.burns) addFlames(*place);
    }
    if (joy == Joy::IsOnShield) addFlag(kFlagBehind, kFlagHeight);
    // Of the feasts only the bed comes this far. On it, as on the shield, the picture shows him
    // carried, so no men are set beside him.
    if (joy == Joy::IsOnShield || joy == Joy::Celebrates) {
        carryHero(getWinner(outcome, joy));
    } else {
        addMenBeside(outcome, scene.hero);
        addHero(outcome, joy, scene.hero);
    }
    if (hasPrisoner(outcome)) addCaptive(outcome);
    addFind(outcome, joy != Joy::HugsComrade);
    return true;
}

void TriumphScene::addSun(float x) {
    add(makeRays(kSunWidth, kSunTurns), {.at = at(x, kSunY), .z = kRaysZ});
}

Sprite* TriumphScene::addPicture(const std::string& picture, Point foot, float height, int order) {
    return add(Sprite::create(picture),
               {.at = at(foot.x, foot.y), .z = order, .anchor = {0.5f, 0}, .height = height * getHeight()});
}

// The picture is a pattern with one %d for the soldier's looks. The number goes round the kinds of
// soldiers, so with two kinds man 5 is of the second. Null if there are no soldiers or no picture,
// which callers must expect.
Sprite* TriumphScene::addMan(const Outcome& outcome, const char* picture, int number, Point foot, float height) {
    if (outcome.soldiers.empty()) return nullptr;
    const int looks = asNeighbour(outcome.soldiers[static_cast<size_t>(number) % outcome.soldiers.size()], number);
    Sprite* man = addPicture(formatStr(picture, looks), foot, height, kMenZ);
    if (man == nullptr) return nullptr;
    man->setAnchor({0.46f, 0.05f});
    return man;
}

void TriumphScene::addOwnGate() {
    const Building* wall = CityHelper::getBuildingByType(iTYPE_MILITARY_WALL);
    // Without a wall it looks like one of level 1.
    const int stage = getStage(wall != nullptr ? wall->getLevel() : 1);
    // All who cheer look over the wall.
    for (const auto& [part, order] :
         {std::pair{std::string("siege/home_town.png"), kPlaceZ}, {formatStr("siege/home_wall_%d.png", stage), kWallZ}})
        add(Sprite::create(inSeason(part)), {.at = at(kOwnGate.x, kOwnGate.y),
                                             .z = order,
                                             .anchor = {0.5f, kWallsFoot},
                                             .width = kOwnWallWidth * getWidth()});
}

void TriumphScene::addFlag(Point foot, float height) {
    const Role* lord = getMyRole();
    if (lord == nullptr) return;
    Sprite* flag = add(createFlags("ensign", Colours::Own, lord->getName(), lord->getRaceType()),
                       {.at = at(foot.x, foot.y), .z = kFlagZ, .anchor = {0.1f, 0}, .height = height * getHeight()});
    // It is never quite still.
    if (flag != nullptr) flag->run(forever(sequence(sineInOut(rotateTo(1.1f, 3)), sineInOut(rotateTo(1.3f, -2)))));
}

void TriumphScene::addMenBeside(const Outcome& outcome, float middle) {
    constexpr int kMen = 8;
    constexpr int kFirstOfFolk = 3;
    // The men on the left are as many as fit, and the others go to the right. With the hero at 0.5
    // it is 1 + int(0.325 / 0.104) = 4, so four on each side; at 0.6 there are five and three, at
    // 0.34 two and six.
    const int left = 1 + static_cast<int>((kLastWinner + middle - 0.5f - kFirstWinner) / kBetweenWinners);
    for (int i = 0; i < kMen; ++i) {
        const bool isBehind = i % 2 == 1;
        const bool isLeft = i < left;
        // Places from the hero, with 0 next to him. With four on the left, men 0 to 3 get 3, 2, 1,
        // 0 and men 4 to 7 get 0, 1, 2, 3, so the first stands at 0.5 - 0.15 - 0.312 = 0.038.
        const auto fromHim = static_cast<float>(isLeft ? left - 1 - i : i - left);
        const float x = middle + (isLeft ? -1.0f : 1.0f) * (kFirstWinner + kBetweenWinners * fromHim);
        const float up = !outcome.isAtOwnGate ? 0 : isLeft ? kLeftWall : kRightWall;
        const Point foot{x, kMenFoot + up + (isBehind ? 0.022f : 0)};
        // Every second man is smaller and a little higher up, which makes him look farther away.
        // At the own gate these are the folk: men 1, 3, 5 and 7 have pictures 3 to 6.
        const float height = kManHeight * (isBehind ? 0.92f : 1);
        // At home others come out to them.
        Sprite* man = outcome.isAtOwnGate && isBehind
                          ? addPicture(formatStr("victory/folk_%d.png", kFirstOfFolk + i / 2), foot, height, kMenZ)
                          : addMan(outcome, "battle/cheer_%d.png", i, foot, height);
        if (man == nullptr) continue;
        // All look at him.
        man->setFlipX(!isLeft);
        leapForJoy(*man, i, isBehind ? 12 : 18);
    }
}

void TriumphScene::addHero(const Outcome& outcome, Joy joy, float middle) {
    if (!hasLeader(outcome)) return;
    // The flag's distance is a share of the hero's height, but places across are shares of the
    // width, hence the factor of height by width. In a window of 1000 by 2000, a hero of 0.495 at
    // 0.5 has it at 0.5 + 0.25 * 0.495 * 2 = 0.7475.
    const float height = compose(outcome).heroHeight;
    // Where the weapon stands on which he leans, there is no room for another shaft.
    if (joy != Joy::Rests && !HeroLook(outcome.hero).bearsBanner())
        addFlag({middle + kFlagBeside * height * getHeight() / getWidth(), kHeroFoot + 0.02f}, 0.87f * height);
    addPicture(getWinner(outcome, joy), {middle, kHeroFoot}, height, kHeroZ);
}

void TriumphScene::addCompany(const Outcome& outcome, std::string_view feast) {
    addSun(0.5f);
    // From edge to edge: there those who stand outside are cut.
    Sprite* company = add(Sprite::create(getWinner(outcome, Joy::Celebrates)),
                          {.at = at(0.5f, kCompanyFoot), .z = kHeroZ, .anchor = {0.5f, 0}, .width = getWidth()});
    // The other feasts already have the hero in their picture. Here he is one of his own, so that
    // he can fly.
    if (company == nullptr || feast != kThrownByAll) return;
    // A child of the company, so that his place and the height of the throw keep to that picture,
    // whatever size the window gives it.
    Sprite* hero = company->add(Sprite::create(getOwnLook(outcome.hero).getInTriumph("thrown")),
                                {.at = company->at(kThrown.x, kThrown.y)});
    if (hero == nullptr) return;
    const Point up{0, kThrownUp * company->getHeight()};
    // Up and down cancel out, so he doesn't drift however long it runs. He slows towards the top
    // and falls faster and faster, as thrown things do.
    hero->run(forever(sequence(sineOut(moveBy(kThrowSeconds, up)), sineIn(moveBy(kThrowSeconds, up * -1)))));
    // Runs beside the throws, with a whole throw of one second for each lean, so that he comes
    // down tilted now to one side and now to the other.
    hero->run(forever(sequence(sineInOut(rotateTo(2 * kThrowSeconds, 5)), sineInOut(rotateTo(2 * kThrowSeconds, -6)))));
}

void TriumphScene::carryHero(const std::string& picture) {
    Sprite* carried = addPicture(picture, kCarried, kCarriedHeight, kHeroZ);
    if (carried != nullptr)
        carried->run(
            forever(sequence(sineInOut(rotateTo(kCarriedSways, 1.6f)), sineInOut(rotateTo(kCarriedSways, -1.6f)))));
}

void TriumphScene::addCaptive(const Outcome& outcome) {
    addPicture(getPrisoner(outcome), kCaptive, kCaptiveHeight, kNearZ);
}

void TriumphScene::addFind(const Outcome& outcome, bool hasRoom) {
    if (const Text words = getFoesWords(outcome.captive).isCaught; words != Text::None) addWords(words);
    if (!outcome.lord.empty()) addWords(chooseGrumbling());
    // Its eyes were seen in the dark. It leaves whoever talks too much.
    if (outcome.land == FieldLook::Tombs && outcome.captive != 0 && outcome.captive != kVarnsCaptain)
        addPicture("victory/cat.png", {kCaptive.x, kCaptivesCrown}, kCatHeight, kNearZ);
    if (hasRoom && outcome.land == FieldLook::Woods) addPicture("victory/sheep.png", kSheep, kSheepHeight, kFindZ);
}

// Needs the first of three sentences that follow each other in Text, as the other two are found by
// counting on from it.
void TriumphScene::addWords(Text first) {
    const Size size{kBubble.width * getWidth(), kBubble.height * getHeight()};
    Node* bubble = add(NineSlice::create("speech/bubble.png", size), {.at = at(kWords.x, kWords.y), .z = kWordsZ});
    if (bubble == nullptr) return;
    const TextStyle style{.size = 30, .color = kOnPanel.value, .box = {0.86f * size.width, 0}};
    std::array<Node*, 3> offers{};
    for (size_t i = 0; i < offers.size(); ++i) {
        offers[i] = bubble->add(makeFittingLabel(TranslateUI(first + static_cast<int>(i)), style, 0.8f * size.height),
                                {.at = bubble->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
        // All three lie on the same spot, and just one may be seen at a time.
        offers[i]->setVisible(i == 0);
    }
    if (const Ref<Sprite> tail = Sprite::create("speech/tail.png")) {
        tail->setRotation(-90);
        bubble->add(tail, {.at = {0.27f * size.width, BMLayout::toUnits(5)}, .anchor = {1, 0.5f}});
    }
    bubble->setScale(0.2f);
    bubble->setVisible(false);
    // Takes 1 or 2, as it hides the sentence before. The bubble comes after 0.3 s, and each next
    // offer 1.5 s after the last pop; the third one stays.
    const auto offer = [offers](size_t next) {
        return together(on(offers[next - 1], ::hide()), on(offers[next], ::show()));
    };
    bubble->run(sequence(delay(kUntilWords), ::show(), pop(), delay(kUntilNextOffer), offer(1), pop(),
                         delay(kUntilNextOffer), offer(2), pop()));
}
