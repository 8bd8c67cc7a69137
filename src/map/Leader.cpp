/*
 * Shows who leads a march at the left of a scene, and in a row at its top who else could. The
 * candidates are the troops that findGoers gives, and at most one further hero. Each brings along
 * what his tap does, so addGoers only lays out portraits and need not know the kinds apart.
 */
#include "map/Leader.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/world/MarchPlan.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/maps/NewTroop.h"
#include "uikit/maps/Sending.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/HeroPortrait.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// By the scene's height.
constexpr float kSize = 0.84f;
constexpr float kSole = 0.04f;

constexpr Point kNamePlace{0.135f, 0.02f};

// Of those who could go, in pixels.
constexpr float kPortrait = 96;
constexpr float kBetween = 10;
/// Of the scene's width, for all of them.
constexpr float kRoom = 0.94f;
constexpr Color kStaysHome{185, 185, 195};
constexpr float kMenLetters = 22;

// The number of men is only shown under the portrait, while the tap's effect lies wholly in
// choose.
struct Candidate {
    Ref<Hero> hero;
    int men;
    bool isGoer;
    MenuItem::Call choose;
};

/// Whoever could go there, and one more who would lead the men at home, or only lacks soldiers.
std::vector<Candidate> listCandidates(const Troop& goer, const MarchPlan& plan, const Callback<>& chosen) {
    std::vector<Candidate> candidates;
    for (const Ref<Troop>& troop : findGoers(plan)) {
        const Ref<Hero> hero(HeroHelper::getHeroById(troop->getHeroId()));
        const bool isGoer = troop->getId() == goer.getId();
        // Everything is captured by value, the troop as a Ref, because the tap comes long after
        // this list and the plan's reference are gone.
        const auto choose = [=, place = plan.node.nodeid()] {
            if (isGoer) return;
            // The choice is stored before the callback runs, so whoever redraws there already
            // finds the new goer.
            chooseGoer(place, *troop);
            chosen();
        };
        // A troop whose hero is not found gets no portrait. The men shown include the recruits who
        // would join.
        if (hero != nullptr)
            candidates.push_back({hero, countSoldiers(*withRecruits(*troop)), isGoer, {chosen.owner(), choose}});
    }
    // More men than he has are one of their own.
    const Ref<Troop> next = countSoldiers(countGuards()) > countSoldiers(goer) ? findNewTroop() : nullptr;
    // Only strictly more men at home lead here: 500 against a goer's 400 do, 400 against 400 do
    // not, and then an idle hero is looked for instead.
    if (next != nullptr) {
        Node* card = dynamic_cast<Node*>(chosen.owner());
        // Nothing is chosen by this tap itself; the callback goes along to the screen as its
        // closed handler.
        const auto form = [chosen, card] {
            openScreen("TroopGroupLayer", {.in = card, .covers = true, .closed = chosen});
        };
        candidates.push_back({Ref<Hero>(HeroHelper::getHeroById(next->getHeroId())),
                              countSoldiers(*next),
                              false,
                              {chosen.owner(), form}});
    } else if (const Ref<Hero> idle = findIdleHero()) {
        // He is shown with 0 men, and a tap only tells what he lacks, without calling chosen.
        const auto explain = [idle] { tell(missMenFor(idle, getHeroName(idle->getNewId()))); };
        candidates.push_back({idle, 0, false, {chosen.owner(), explain}});
    }
    return candidates;
}

}  // namespace

void addLeader(Node& scene, const Troop& troop, Color light) {
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    // Without a hero there is neither figure nor name plate. If merely his picture is missing, the
    // plate still appears.
    if (hero == nullptr) return;
    Sprite* figure =
        scene.add(Sprite::create(getOwnLook(*hero).getCharge()),
                  {.at = scene.at(kLeaderX, 0), .z = 4, .anchor = {0.5f, kSole}, .height = kSize * scene.getHeight()});
    if (figure != nullptr) figure->setColor(light);
    // In front of all who stand there.
    scene.add(createLeaderPlate(troop), {.at = scene.at(kNamePlace.x, kNamePlace.y), .z = 6, .anchor = {0, 0}});
}

float addGoers(Node& scene, const Troop& goer, const MarchPlan& plan, const Callback<>& chosen) {
    const std::vector<Candidate> candidates = listCandidates(goer, plan, chosen);
    if (candidates.size() < 2) return 0;
    const float gap = BMLayout::toUnits(kBetween);
    // Many candidates shrink the row. In a scene 800 wide with a gap of 10, eight get 752 / 8 - 10
    // = 84 each instead of 96. This reckons with portraits no wider than they are high.
    const float height =
        std::min(BMLayout::toUnits(kPortrait), kRoom * scene.getWidth() / static_cast<float>(candidates.size()) - gap);
    Node* row = scene.add(Node::create(), {.z = 6});
    row->setContentSize(scene.getContentSize());
    float x = gap;
    for (const Candidate& one : candidates) {
        const Ref<Sprite> portrait = createOwnHero(*one.hero);
        if (portrait == nullptr) continue;
        if (!one.isGoer) portrait->setColor(kStaysHome);
        MenuItem* button = uiAddButton(row, makeButton({.normal = portrait}, one.choose), 0, 1);
        button->setScale(height / portrait->getHeight());
        // The scale has to be set before this, as the width on screen is taken from it.
        const float width = portrait->getWidth() * button->getScale();
        button->setPosition({x + width / 2, scene.getHeight() - height / 2});
        if (one.isGoer)
            row->add(NineSlice::create("uiEffects/huodongselect.png", {width + gap, height + gap}),
                     {.at = button->getPosition(), .z = 1});
        row->add(NamePlate::create(std::to_string(one.men), {.size = kMenLetters}),
                 {.at = button->getPosition() - Point{0, height / 2}, .z = 2});
        x += width + gap;
    }
    // The gap after the last portrait counts too: two of width 96 with gaps of 10 end at 222,
    // which is 0.2775 of a scene 800 wide.
    return x / scene.getWidth();
}
