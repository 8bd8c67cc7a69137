#include "heroes/HeroMoment.h"

#include <fmt/ranges.h>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/heroes/Hero.h"
#include "model/heroes/Skill.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/Moment.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/Livery.h"
#include "uikit/panels/SkillIcon.h"
#include "uikit/panels/WholePicture.h"

namespace {

constexpr float kStarsHeight = 62;
// Of the window, when he has earned a star.
constexpr float kHeroFoot = 0.36f;
constexpr float kHeroHeight = 0.46f;
constexpr float kNewStarY = 0.89f;
constexpr float kNewStarHeight = 0.14f;
constexpr float kNightBelow = 0.37f;

Ref<Node> createStars(const HeroLook& look) {
    const Ref<Node> stars = Node::create();
    float x = 0;
    for (int i = 1; i <= HeroLook::kMostStars; ++i) {
        const Sprite* star = stars->add(Sprite::create(look.getLargeStar(i)), {.at = {x, 0}, .anchor = {0, 0}});
        if (star == nullptr) continue;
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
        if (kind != nullptr && kind != &comer) names.push_back(kind->getName());
    }
    if (names.empty() || names.size() >= kFew) return {};
    names.push_back(comer.getName());
    return formatStr(TranslateUI(Text::YourHeroes), fmt::format("{}", fmt::join(names, " + ")));
}

/// He comes as he is, with a place of his own.
Moment arrivalOf(int heroId, const BaseHeroEx& variant, const BaseHero& kind) {
    const HeroLook look(heroId, getOwnLivery());
    Moment moment{.thing = createStars(look),
                  .name = kind.getName(),
                  .height = kStarsHeight,
                  .facts = {kind.getType()},
                  .scene = look.getPoster()};
    if (const std::string company = tellCompany(kind); !company.empty()) moment.facts = {company};
    const Ref<Skill> skill = Skill::createById(variant.getInitSkill1());
    if (skill != nullptr) moment.facts.push_back(describeEffect(*skill, skill->getLevel()));
    return moment;
}

/// He stands in the light of his new star, which comes down to him.
Ref<Node> createStarlight(const HeroLook& look) {
    constexpr float kFalls = 0.5f;
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    uiAddWholePicture(*place, "moment/starlight.png");
    place->add(Sprite::create(look.getVictor(HeroLook::Mood::Triumphant)),
               {.at = place->at(0.5f, kHeroFoot), .anchor = {0.5f, 0}, .height = kHeroHeight * place->getHeight()});
    uiAddNightBelow(*place, kNightBelow);
    if (Sprite* star = place->add(Sprite::create("emblem/star.png"),
                                  {.at = place->at(0.5f, 1.1f), .height = kNewStarHeight * place->getHeight()})) {
        const float size = star->getScale();
        star->run(sequence(powerOut(moveTo(kFalls, place->at(0.5f, kNewStarY)), 3), scaleTo(0.12f, 1.3f * size),
                           scaleTo(0.2f, size)));
    }
    return place;
}

}  // namespace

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
    const HeroLook look(heroId, getOwnLivery());
    showMoment({.thing = createStars(look),
                .text = TranslateUI(Text::HeroGainedStar),
                .name = kind != nullptr ? kind->getName() : "",
                .sound = &AudioMgr::musicMoreStarSuccess,
                .height = kStarsHeight,
                .facts = gains,
                .place = createStarlight(look)});
}
