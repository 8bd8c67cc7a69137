#include "heroes/HeroMoment.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/heroes/Skill.h"
#include "uikit/boxes/Moment.h"
#include "uikit/panels/HeroPortrait.h"
#include "uikit/panels/SkillIcon.h"

namespace {

constexpr float kCardHeight = 440;
constexpr float kTurnUpSeconds = 0.5f;

}  // namespace

void showHeroMoment(int heroId, Text text, void (AudioMgr::*sound)(), const std::vector<std::string>& gains) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(heroId);
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    const Ref<Sprite> card = createHeroPortrait(heroId);
    // It is turned up.
    if (card != nullptr) card->run(turn(kTurnUpSeconds, 90, 0));
    Moment moment{.thing = card, .text = TranslateUI(text), .sound = sound, .height = kCardHeight, .facts = gains};
    if (kind != nullptr) {
        moment.name = kind->getName();
    }
    if (kind != nullptr && gains.empty()) {
        moment.facts.push_back(kind->getType());
        const Ref<Skill> skill = Skill::createById(variant->getInitSkill1());
        if (skill != nullptr) moment.facts.push_back(describeEffect(*skill, skill->getLevel()));
    }
    showMoment(moment);
}
