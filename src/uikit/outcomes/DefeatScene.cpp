/*
 * Composes the scene of a lost battle from pictures placed by shares of the window. The torn
 * banner and the kneeling men lie at the back, the ground covers their lower edge, and the victor,
 * the hero and his name come before it. init first gives the node its size, because every place
 * and height is worked out from that. Hero and victor are optional, and only the victor's words
 * arrive later.
 */
#include "uikit/outcomes/DefeatScene.h"

#include "base/Format.h"
#include "uikit/people/FoesWords.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/Saying.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"

namespace {

// All are shares of the window, from its lower left corner.
constexpr Point kStandard{0.805f, 0.47f};
constexpr float kStandardHeight = 0.3f;
constexpr float kMenKneel = 0.43f;
constexpr float kKneelingMan = 0.19f;
/// The men beside him, and the next ones, up to the window's edge.
constexpr float kNextToHim = 0.15f;
constexpr float kApart = 0.104f;
constexpr float kHeKneels = 0.4f;
constexpr float kKneelingHero = 0.4f;
/// What he kneels on, with his name.
constexpr float kGround = 0.3f;
constexpr float kLosersName = 0.38f;
constexpr float kLosersNameWidth = 0.2f;
constexpr Point kVictor{0.15f, 0.42f};
constexpr float kVictorsHeight = 0.27f;
constexpr Point kVictorsWords{0.2f, 0.695f};
constexpr float kWordsWidth = 0.36f;
constexpr float kUntilVictorSpeaks = 0.8f;
/// No bright land lies behind them.
constexpr Color kInTheRain{150, 162, 190};

// From back to front: a later entry hides an earlier one. The victor's words share the last level
// with the name.
enum DefeatOrder : int { kMenKneelZ, kGroundZ, kVictorZ, kHeroKneelsZ, kLosersNameZ };

}  // namespace

bool DefeatScene::init(const Outcome& outcome, Size window) {
    setPassesOpacity(true);
    setContentSize(window);
    addPicture(formatStr("victory/standard_%d.png", getOwnLivery()), kStandard, kStandardHeight, kMenKneelZ);
    addMen(outcome.soldiers);
    add(Sprite::create("victory/ground.png"),
        {.at = at(0.5f, kGround), .z = kGroundZ, .anchor = {0.5f, 0}, .width = getWidth()});
    // A number of 0 means that there is nobody to show, here and for the victor.
    if (outcome.hero != 0) addHero(outcome);
    if (outcome.victor != 0) addVictor(outcome.victor);
    return true;
}

// Gives null where the picture can't be made, so callers check before they change it.
Sprite* DefeatScene::addPicture(const std::string& picture, Point foot, float height, int order) {
    return add(Sprite::create(picture),
               {.at = at(foot.x, foot.y), .z = order, .anchor = {0.5f, 0}, .height = height * getHeight()});
}

void DefeatScene::addMen(const std::vector<int>& soldiers) {
    constexpr int kMen = 8;
    // Without soldiers the loop never starts, so the remainder below has no zero divisor. Fewer
    // than eight kinds are repeated in turn.
    for (int i = 0; i < kMen && !soldiers.empty(); ++i) {
        const int looks = asNeighbour(soldiers[static_cast<size_t>(i) % soldiers.size()], i);
        // Every second man is a little higher and smaller, which sets him back in depth.
        const bool isBehind = i % 2 == 1;
        const float side = i < kMen / 2 ? -1 : 1;
        // The first four go left and the last four right, each time from the middle outwards:
        // number 0 is at 0.35 and 3 at 0.038, number 4 at 0.65 and 7 at 0.962.
        const float x = 0.5f + side * (kNextToHim + kApart * static_cast<float>(i % (kMen / 2)));
        Sprite* man = addPicture(formatStr("battle/fallen_%d.png", looks), {x, kMenKneel + (isBehind ? 0.022f : 0)},
                                 kKneelingMan * (isBehind ? 0.92f : 1), kMenKneelZ);
        if (man == nullptr) continue;
        // Replaces the anchor from addPicture, so this spot of the picture now lies on the given
        // foot.
        man->setAnchor({0.46f, 0.05f});
        man->setFlipX(side > 0);
        man->setColor(kInTheRain);
    }
}

void DefeatScene::addHero(const Outcome& outcome) {
    Sprite* hero = addPicture(getOwnLook(outcome.hero).getLoser(), {0.5f, kHeKneels}, kKneelingHero, kHeroKneelsZ);
    if (hero != nullptr) hero->setColor(kInTheRain);
    // Doesn't depend on the hero's picture: the name is shown even where that is missing.
    if (!outcome.name.empty())
        add(NamePlate::create(outcome.name, {.size = 34, .maxWidth = kLosersNameWidth * getWidth()}),
            {.at = at(0.5f, kLosersName), .z = kLosersNameZ});
}

/// He has come to look at them.
void DefeatScene::addVictor(int hero) {
    const HeroLook look(hero, getLivery("", kWolves, Colours::Foe));
    // Nobody speaks where nobody is seen.
    if (addPicture(look.getLeader(), kVictor, kVictorsHeight, kVictorZ) == nullptr) return;
    const Text words = getFoesWords(hero).hasWon;
    // This victor has nothing to say, so no empty bubble is made.
    if (words == Text::None) return;
    Node* said = add(createSaying(TranslateUI(words), kWordsWidth * getWidth()),
                     {.at = at(kVictorsWords.x, kVictorsWords.y), .z = kLosersNameZ, .anchor = {0.5f, 0}});
    if (said != nullptr) popUp(*said, kUntilVictorSpeaks);
}
