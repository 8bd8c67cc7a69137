#include "heroes/HeroMoment.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/heroes/Skill.h"
#include "uikit/boxes/Moment.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/SkillIcon.h"

namespace {

constexpr float kCardHeight = 440;
constexpr float kTurnUpSeconds = 0.5f;

/// His portrait, as large as can be, with his stars.
Ref<Sprite> makeCard(int heroId) {
    const HeroLook look(heroId);
    const Ref<Sprite> card = Sprite::create(look.getPortrait());
    if (card == nullptr) return nullptr;
    card->add(Sprite::create("moment/hero0" + std::to_string(look.quality) + ".png"), {.at = card->at(0.5f, 0.5f)});
    for (int i = 1; i <= HeroLook::kMostStars; ++i) {
        card->add(Sprite::create(look.getLargeStar(i)),
                  {.at = card->at(0.5f + 0.12f * static_cast<float>(i - 3), 0.09f), .scale = 1.6f});
    }
    // It is turned up.
    card->run(turn(kTurnUpSeconds, 90, 0));
    return card;
}

}  // namespace

void showHeroMoment(int heroId, Text text, void (AudioMgr::*sound)()) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(heroId);
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    Moment moment{.thing = makeCard(heroId), .text = TranslateUI(text), .sound = sound, .height = kCardHeight};
    if (kind != nullptr) {
        moment.name = kind->getName();
        moment.facts.push_back(kind->getType());
        const Ref<Skill> skill = Skill::createById(variant->getInitSkill1());
        if (skill != nullptr) moment.facts.push_back(describeEffect(*skill, skill->getLevel()));
    }
    showMoment(moment);
}
