/*
 * Builds the celebrations for a hero who joins and for one who gains a star, and hands each to
 * showMoment() as a finished Moment. Both ways first look up the variant and its base hero, and
 * end with a logged error if either is missing. A newcomer gets his scene from arrivalOf(), where
 * leap, shaking ground and splinters are all timed by kLands. For a star, showNewStar() decides
 * between the plain award and riseOf(), which stands for a new quality, and then adds what both
 * have in common.
 */
#include "heroes/HeroMoment.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "heroes/StarAward.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseSkill.h"
#include "model/DataModel.h"
#include "model/heroes/Hero.h"
#include "model/heroes/Skill.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/moments/Moment.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SkillIcon.h"
#include "uikit/widgets/Shake.h"

namespace {

constexpr float kStarsHeight = 50;

Ref<Node> createStars(const HeroLook& look) {
    const Ref<Node> stars = Node::create();
    float x = 0;
    // Goes through all the places up to kMostStars, not just the stars he has; the look decides
    // which picture each place gets.
    for (int i = 1; i <= HeroLook::kMostStars; ++i) {
        const Sprite* star = stars->add(Sprite::create(look.getLargeStar(i)), {.at = {x, 0}, .anchor = {0, 0}});
        if (star == nullptr) continue;
        // Each picture begins where the last one ended: with stars 40 wide the third stands at 80
        // and the row becomes 120 wide. One that can't be added leaves no gap.
        x += star->getWidth();
        stars->setContentSize({x, star->getHeight()});
    }
    return stars;
}

/// Whoever has few heroes reads that the others stay with him; empty without others, and for many.
std::string tellCompany(const BaseHero& comer) {
    constexpr size_t kFew = 3;
    std::vector<std::string> names;
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) {
        const BaseHeroEx* variant = hero->getBaseHeroEx();
        const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
        // The newcomer may already be among the player's heroes. He is left out here and put at
        // the end below, so that he isn't named twice.
        if (kind != nullptr && kind != &comer) names.push_back(kind->getName());
    }
    // With one or two others the line names two or three heroes, the newcomer last. From three
    // others on it is left out.
    if (names.empty() || names.size() >= kFew) return {};
    names.push_back(comer.getName());
    return formatStr(TranslateUI(Text::YourHeroes), fmt::format("{}", fmt::join(names, " + ")));
}

/// It is thrown up from where he lands, and falls behind what is told of him.
void addSplinter(Node& place, const HeroLook& look, int number, float wait) {
    constexpr float kFlies = 0.42f;
    constexpr float kFalls = 0.55f;
    constexpr float kLargest = 84;
    constexpr Point kFrom{0.5f, 0.5f};
    // Scattered, but the same each time.
    const float aside = std::sin(2.4f * static_cast<float>(number));
    // Sine and cosine of the number take the place of chance. This height lies between 0.14 and
    // 0.34 of the window, the size between 42 and 84 pixels, and aside between -1 and 1. Number 0
    // flies straight up, to 0.34, and is 42 large.
    const float high = 0.14f + 0.2f * std::abs(std::cos(1.7f * static_cast<float>(number)));
    const float size = kLargest * (0.5f + 0.5f * std::abs(std::sin(5.1f * static_cast<float>(number))));
    Sprite* splinter = place.add(Sprite::create(look.getSplinter()),
                                 {.at = place.at(kFrom.x, kFrom.y), .height = BMLayout::toUnits(size)});
    if (splinter == nullptr) return;
    splinter->setVisible(false);
    // It stays hidden until he lands, slows down as it rises and gathers speed as it falls. Both
    // moves together carry it 0.46 * aside sideways. After 0.42 + 0.55 = 0.97 seconds in the air
    // it removes itself, so nothing is left lying in the scene.
    splinter->run(
        sequence(delay(wait), show(),
                 together(powerOut(moveBy(kFlies, place.at(0.3f * aside, high)), 2), rotateBy(kFlies, 260 * aside)),
                 together(powerIn(moveBy(kFalls, place.at(0.16f * aside, -0.7f)), 2), rotateBy(kFalls, 340 * aside)),
                 removeSelf()));
}

// The moment that leap, shaking and splinters share, so a change here moves them together. The
// leap takes 0.14 seconds, so it starts 0.01 after kGroundThere.
constexpr float kLands = kGroundThere + 0.15f;

/// He leaps in, and the ground shakes as he lands.
Ref<Node> createArrival(const HeroLook& look) {
    constexpr float kLeaps = 0.14f;
    constexpr float kStrength = 11;
    constexpr int kSplinters = 16;
    /// The ground lies just above what is told of him.
    constexpr float kLarger = 1.22f;
    Ref<Node> place = Node::create();
    // The size has to be set before anything is laid in, since the places of the parts are
    // fractions of it.
    place->setContentSize(BMLayout::size());
    const auto lay = [&place](const std::string& picture) {
        Sprite* part = uiAddWholePicture(*place, picture, {0.5f, 1});
        if (part == nullptr) return part;
        // The picture already has a scale that fits it to the window, so this multiplies it
        // instead of replacing it.
        part->setScale(kLarger * part->getScale());
        // Nobody sees its edge when it shakes.
        part->setPositionY(part->getPosition().y + BMLayout::toUnits(2 * kStrength));
        part->run(sequence(delay(kLands), shake(kStrength)));
        return part;
    };
    lay(look.getDoorstep());
    if (Sprite* hero = lay(look.getPoster())) {
        // Read after lay() has enlarged him, as this is the size he ends with. He starts hidden at
        // 0.55 of it and grows fastest just before he lands.
        const float size = hero->getScale();
        hero->setVisible(false);
        hero->setScale(0.55f * size);
        hero->run(sequence(delay(kLands - kLeaps), show(), powerIn(scaleTo(kLeaps, size), 2),
                           call({hero, [hero] { cheerOn(*hero); }})));
    }
    for (int i = 0; i < kSplinters; ++i) addSplinter(*place, look, i, kLands);
    return place;
}

/// He comes as he is, with a place of his own.
Moment arrivalOf(int heroId, const BaseHeroEx& variant, const BaseHero& kind) {
    const HeroLook look(heroId, getOwnLivery());
    Moment moment{
        .thing = createStars(look), .name = kind.getName(), .height = kStarsHeight, .place = createArrival(look)};
    // The company is assigned first and the skill is appended, so the skill stands below it, or
    // alone if there is no company to tell of.
    if (const std::string company = tellCompany(kind); !company.empty()) moment.facts = {company};
    const Ref<Skill> skill = Skill::createById(variant.getInitSkill1());
    if (skill != nullptr) moment.facts.push_back(describeEffect(*skill, skill->getLevel()));
    return moment;
}

/// He begins anew, as one of the next quality.
Moment riseOf(const BaseHeroEx& variant, const BaseHero& kind, const HeroLook& look) {
    // Qualities count from 1: the first reads Text::QualityCommon itself, the third the text two
    // after it. The texts have to stay in that order.
    const std::string quality = TranslateUI(Text::QualityCommon + (look.quality - 1));
    // Thing, height and place are left open here; showNewStar() fills them for both kinds of star.
    Moment moment{.text = formatStr(TranslateUI(Text::HeroHasNewQuality), kind.getName(), quality),
                  .name = TranslateUI(Text::FiveNewStars),
                  .sound = &AudioMgr::musicWonderWon,
                  .wordsWait = kRiseSeconds};
    for (const int slot : {2, 3}) {
        // A skill is told of just at the quality that equals the grade of its slot, so later rises
        // don't announce it again. If neither slot fits, the facts stay empty.
        if (look.quality != getGradeOfSkill(slot)) continue;
        const BaseSkill* skill =
            rowsOf<BaseSkill>().find(slot == 2 ? variant.getInitSkill2() : variant.getInitSkill3());
        if (skill != nullptr) moment.facts = {formatStr(TranslateUI(Text::HeroLearns), skill->getName())};
    }
    return moment;
}

}  // namespace

std::string tellStar(const HeroLook& look, const std::string& hero) {
    // Honours count from 1 like the qualities, so the first new one reads Text::HonourForStar
    // itself. A star without a new honour gets the general text.
    const Text prize = look.hasNewHonour() ? Text::HonourForStar + (look.countHonours() - 1) : Text::StarForHero;
    return formatStr(TranslateUI(prize), hero);
}

void showNewHero(int heroId) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(heroId);
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    if (kind == nullptr) return LOG_ERROR("There is no hero %d", heroId);
    Moment moment = arrivalOf(heroId, *variant, *kind);
    moment.text = TranslateUI(Text::HeroIsYours);
    moment.sound = &AudioMgr::musicHeroJoins;
    showMoment(moment);
}

void showNewStar(int heroId, const std::vector<std::string>& gains) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(heroId);
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    if (kind == nullptr) return LOG_ERROR("There is no hero %d", heroId);
    const HeroLook look(heroId);
    // A hero who has just gained a star and yet has one has begun again at the next quality. The
    // look is therefore read from the variant he is now, not from the one he was.
    const bool isRise = look.stars == 1;
    Moment moment = isRise ? riseOf(*variant, *kind, look)
                           : Moment{.text = TranslateUI(Text::HeroGainedStar),
                                    .name = tellStar(look, kind->getName()),
                                    .sound = &AudioMgr::musicMoreStarSuccess};
    moment.thing = createStars(look);
    moment.height = kStarsHeight;
    // The gains go in front of what riseOf() may have put there, so a newly learnt skill is read
    // last.
    moment.facts.insert(moment.facts.begin(), gains.begin(), gains.end());
    moment.place = isRise ? createRise(heroId) : createStarAward(heroId);
    showMoment(moment);
}
